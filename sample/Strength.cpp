// What units and symbols are worth: the sum of their values, a quarter of their hit points among them. Each has
// one number for all battles, one for Ant courses and one against Morva.
#include "data/Growth.h"
#include "sample/Player.h"
#include "sample/Tables.h"
#include "tables/Character.h"
#include "tables/CharacterGrowth.h"
#include "tables/Symbol.h"

namespace Orvane::Sample {

// Adds up levels, growth values and bonuses into single numbers and stores them in the player's
// state. Player::UpdateStrengths goes through units, symbols and parties; for a party it looks up
// the two Zenbels by id. The stored numbers stand until it runs again, so it has to follow a
// change of levels or bonuses. Units and symbols without a growth row get three zeros.
List<uint32_t> GetStrengths(const NwoCharacter& unit) {
    constexpr int32_t ForStar = 40, ForPotential = 60, ForAbility = 25;
    const CHARACTER& kind = Row(Accessor::Character, uint32_t(unit.char_id));
    auto table = Rows(Accessor::CharacterGrowth);
    // growthId is an offset at which the search begins, not a key.
    auto rows = FindGrowth(table, table.begin() + kind.growthId, unit.level);
    if (!rows) return {0, 0, 0};
    // Whole numbers: 103 hit points count 25.
    int32_t sum = rows.Value(&CHARACTERGROWTH::hp) / 4 + rows.Value(&CHARACTERGROWTH::attack) + rows.Value(&CHARACTERGROWTH::defense) +
                  rows.Value(&CHARACTERGROWTH::elementPower) + rows.Value(&CHARACTERGROWTH::agility) + unit.rarelity * ForStar +
                  unit.potential * ForPotential + unit.ability * ForAbility;
    using Boost = CHARACTERTYPEGROWTH;
    auto boosts = Rows(Accessor::CharacterTypeGrowth);
    // Without a row for boost_level the sum stays as it is.
    if (auto boost = FindGrowth(boosts, boosts.begin() + kind.typeBoostGrowthId, unit.boost_level))
        sum += boost.Value(&Boost::hp) / 4 + boost.Value(&Boost::attack) + boost.Value(&Boost::defense) + boost.Value(&Boost::agility);
    return {uint32_t(sum), uint32_t(sum), uint32_t(sum)};
}

List<uint32_t> GetStrengths(const NwoSymbol& symbol) {
    using Growth = SYMBOLGROWTH;
    auto table = Rows(Accessor::SymbolGrowth);
    auto rows = FindGrowth(table, table.begin() + Row(Accessor::Symbol, uint32_t(symbol.symbol_id)).growthId, symbol.level);
    if (!rows) return {0, 0, 0};
    auto sum = [&](auto hp, auto... others) { return uint32_t(rows.Value(hp) / 4 + (rows.Value(others) + ...)); };
    uint32_t base = sum(&Growth::hp, &Growth::attack, &Growth::defense, &Growth::agility, &Growth::elementPower);
    for (const NwoSymbolOptionBonus& bonus : symbol.option_bonus_list) {
        using Kind = SYMBOLOPTIONBONUS;
        // Other kinds of bonus add nothing. The test needs the kinds from Hp to Agility to be
        // neighbours in value.
        const bool isValue = bonus.option_bonus_id >= Kind::Hp && bonus.option_bonus_id <= Kind::Agility;
        if (isValue) base += uint32_t(bonus.option_bonus_id == Kind::Hp ? bonus.value / 4 : bonus.value);
    }
    // With a base of 500 and Ant bonuses of 40 hit points, 5 attack, 3 defense and 2 agility, the
    // second number is 500 + 10 + 10 = 520.
    return {base, base + sum(&Growth::hpAntBonus, &Growth::attackAntBonus, &Growth::defenseAntBonus, &Growth::agilityAntBonus),
            base + sum(&Growth::hpMorvaBonus, &Growth::attackMorvaBonus, &Growth::defenseMorvaBonus, &Growth::agilityMorvaBonus)};
}

// A Zenbel helps its whole side.
uint32_t GetStrength(const NwoZenbel& zenbel) {
    constexpr int32_t ForLevel = 15, ForPoint = 5;
    // Level 10 with four points spent gives 150 + 20 = 170.
    return uint32_t(zenbel.level * ForLevel +
                    (zenbel.attack_point + zenbel.defense_point + zenbel.agility_point + zenbel.special_point) * ForPoint);
}

void Player::UpdateStrengths() {
    for (NwoCharacter& unit : state.char_list) {
        // Must come before GetStrengths, which counts 25 for each ability.
        unit.ability = std::max(unit.ability, 1);
        unit.strength_value_list = GetStrengths(unit);
    }
    for (NwoSymbol& symbol : state.symbol_list) symbol.strength_value_list = GetStrengths(symbol);
    for (NwoParty& party : state.party_list) UpdateStrengths(party);
}

void Player::UpdateStrengths(NwoParty& party) const {
    auto count = [this](uint32_t id) {
        // An id that the player has no Zenbel for counts 0.
        const auto zenbel = std::ranges::find(state.zenbel_list, id, &NwoZenbel::zenbel_id);
        return zenbel == state.zenbel_list.end() ? 0 : GetStrength(*zenbel);
    };
    party.law_zenbel_strength_value = count(party.law_zenbel);
    party.chaos_zenbel_strength_value = count(party.chaos_zenbel);
}

}  // namespace Orvane::Sample
