/*
 * Adds up what units, symbols and Zenbels promise on top of a reward, and changes nothing in the
 * player. GetGainBoost goes by a party: it sums the abilities of its Zenbels and the limited
 * abilities of the symbols its members wear, both brought to thousandths. GetTokenBoost goes by
 * the units in an open battle and the event's favours for them, and gives a plain number.
 */
#include "sample/GainBoost.h"

#include "data/LimitedEffects.h"
#include "sample/Growth.h"
#include "sample/News.h"
#include "sample/Player.h"
#include "sample/Tables.h"
#include "tables/Character.h"
#include "tables/CharacterGrowth.h"
#include "tables/ZenbelAbility.h"

namespace Orvane::Sample {
namespace {

// An ability is worth its own value, in percent, whatever its factor says.
int32_t GetBoost(const NwoZenbel& zenbel, uint32_t category) {
    int32_t percent = 0;
    auto add = [&](const auto& abilities) {
        for (const auto& ability : abilities)
            for (uint32_t factor : Row(Accessor::ZenbelAbilityBase, ability.ability_id).factors)
                if (factor && Row(Accessor::Factor, factor).category == category) percent += int32_t(ability.value);
    };
    add(zenbel.equip_ability_list);
    add(zenbel.equip_ability_kit_list);
    // From percent to thousandths: abilities of 5 and 3 make 8 percent, which is 80.
    return percent * 10;
}

// Their limited abilities. Of those that teach, the best one counts, however many wear it.
int32_t GetBoost(const std::vector<const NwoSymbol*>& symbols, uint32_t category) {
    int32_t experience = 0;
    LimitedEffects others;
    for (const NwoSymbol* symbol : symbols)
        for (const NwoSymbolLimitedAbility& ability : symbol->limited_ability_list) {
            const FACTOR& factor = Row(Accessor::Factor, uint32_t(ability.overwrite_factor_id));
            if (factor.category != category || Now() < ability.start_date || Now() > ability.end_date) continue;
            // This parameter is in thousandths already and is not multiplied below: of 50 and 30,
            // the result is 50.
            if (category == FACTORCATEGORY::ExpGainRateBoost) experience = std::max(experience, int32_t(factor.parameters[0]));
            else others.Add(factor, symbol->level);
        }
    // All factors that get this far are of the one category asked for, so one of the two parts is
    // 0.
    return experience + others.Sum() * 10;
}

}  // namespace

int32_t GetGainBoost(const Player& player, int32_t partyNumber, uint32_t category) {
    const auto& state = player.state;
    const NwoParty* party = player.FindParty(partyNumber);
    if (!party) return 0;
    int32_t boost = 0;
    // A Zenbel that stands on both sides counts once, as the walk goes over the Zenbels and not
    // over the places.
    for (const NwoZenbel& zenbel : state.zenbel_list)
        if (zenbel.zenbel_id == party->law_zenbel || zenbel.zenbel_id == party->chaos_zenbel) boost += GetBoost(zenbel, category);

    std::vector<const NwoSymbol*> worn;
    for (const List<NwoPartyMember>* side : {&party->law, &party->chaos})
        for (const NwoPartyMember& member : *side)
            for (const NwoSymbol& symbol : state.symbol_list)
                if (symbol.user_symbol_id == member.user_weapon_symbol_id || symbol.user_symbol_id == member.user_soul_symbol_id)
                    worn.push_back(&symbol);
    return boost + GetBoost(worn, category);
}

int32_t GetTokenBoost(const Player& player, const OpenBattle& battle) {
    int32_t boost = 0;
    for (const NwoCharacter& unit : player.state.char_list) {
        const bool isThere = std::ranges::count(battle.law, unit.id) || std::ranges::count(battle.chaos, unit.id);
        const EVENTCHARACTERGROWTH* favour = isThere ? FindFavour(battle.quest, unit) : nullptr;
        if (!favour) continue;
        const uint32_t line = SharedLine(Row(Accessor::Character, uint32_t(unit.char_id)).baseId);
        const auto known = std::ranges::find(player.state.character_base_list, int32_t(line), &NwoCharacterBase::character_base_id);
        // Level 0 with the status set counts as 1. Without the status, or without a record of the
        // shared line, bonds add nothing.
        const int32_t bonds =
            known != player.state.character_base_list.end() && known->destiny_bonus_status ? known->destiny_bonus_level + 1 : 0;
        for (const uint32_t ability : favour->abilities) {
            const FACTOR& factor = Row(Accessor::Factor, ability);
            if (factor.category != FACTORCATEGORY::EventQuestItemDropValueBoost) continue;
            // With parameters 2, 1 and 1, a potential of 3 and bonds of 2, this adds 2 + 3 + 2 =
            // 7.
            boost += int32_t(factor.parameters[0] + factor.parameters[1] * unit.potential + factor.parameters[2] * bonds);
        }
    }
    return boost;
}

}  // namespace Orvane::Sample
