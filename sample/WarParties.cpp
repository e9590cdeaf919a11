// Who fights in a guild war, as the player sees them: their teams, what they bring, and which Morva they become.
#include "data/Growth.h"
#include "sample/Courses.h"
#include "sample/GuildWar.h"
#include "sample/Morva.h"
#include "sample/Rivals.h"
#include "sample/Tables.h"
#include "tables/Character.h"
#include "tables/CharacterGrowth.h"
#include "tables/Symbol.h"

namespace Orvane::Sample {
namespace {

// Builds what the player is shown of those who fight in a guild war. The player's own teams come
// from saved state, anyone else's from the Person found by number, and both become an NwoAntParty
// first, so one path fills in members, symbols and hit points. From there the data turns into an
// ordinary party, which can carry wounds, or a Morva party, which is given none. The player's
// Morva is sought among the presets before the chosen party is used, while a rival's first unit
// decides who leads.
int32_t GetHealth(const NwoCharacter& unit, const Maybe<NwoSymbol>& weapon, const Maybe<NwoSymbol>& soul) {
    auto table = Rows(Accessor::CharacterGrowth);
    int32_t health = 0;
    // Growth is found by the growthId in the character's row and by level. Without a match the
    // base stays 0 and just the worn symbols count.
    if (auto rows = FindGrowth(table, table.begin() + Row(Accessor::Character, uint32_t(unit.char_id)).growthId, unit.level))
        health = rows.Value(&CHARACTERGROWTH::hp);
    auto symbols = Rows(Accessor::SymbolGrowth);
    for (const Maybe<NwoSymbol>* worn : {&weapon, &soul})
        if (worn->present)
            if (auto rows = FindGrowth(symbols, symbols.begin() + Row(Accessor::Symbol, uint32_t(worn->symbol_id)).growthId, worn->level))
                health += rows.Value(&SYMBOLGROWTH::hp);
    return health;
}

// The side has to come in empty, because its size serves as the member's index. A caller that
// tells two sides of one fighter must pass in first where the second begins.
void TellSide(const List<NwoAntPartyMember>& source, List<NwoGranWarsPartyMember>& side, const WarFighter& fighter = {}, size_t first = 0) {
    side.present = true;
    for (const NwoAntPartyMember& member : source) {
        NwoGranWarsPartyMember& sent = side.emplace_back();
        sent.number = member.number;
        // An empty place is still sent with its number. As it was added before this test, it also
        // keeps the wounds of later members at the right index.
        if (!member.character.present) continue;
        sent.character = member.character;
        sent.weapon_symbol = member.weapon_symbol;
        sent.soul_symbol = member.soul_symbol;
        // The hit points below are this maximum times what GetLeft returns, divided by FullHealth
        // and rounded up, so a unit with a sliver left does not show 0. Were FullHealth 100, a
        // maximum of 999 with 50 left would give (49950 + 99) / 100 = 500. The product is taken in
        // 64 bits to keep it from overflowing.
        sent.max_hp = uint32_t(GetHealth(member.character, member.weapon_symbol, member.soul_symbol));
        // Wounds stay.
        sent.hp = uint32_t((int64_t(sent.max_hp) * GetLeft(fighter, first + side.size() - 1) + FullHealth - 1) / FullHealth);
    }
}

// The number 1 and the player's name are defaults, which TellWarPresets replaces with those of the
// preset.
NwoGranWarsOrganizeMorvaParty TellMorvaParty(const NwoAntParty& source) {
    NwoGranWarsOrganizeMorvaParty party;
    party.morva_party_number = 1;
    party.morva_party_name = source.player_name;
    party.leader_army = source.side_priority;
    TellSide(source.law, party.law_core_character_list);
    TellSide(source.chaos, party.chaos_core_character_list);
    return party;
}

}  // namespace

NwoGranWarsUserProfile GetWarProfile(const Player& player, uint32_t number) {
    NwoGranWarsUserProfile profile;
    const bool isSelf = number == Self(player);
    // The player gets an empty Person. Each conditional below evaluates just the branch it takes,
    // so units.at(0) is not reached on it.
    const Person person = isSelf ? Person() : GetPerson(number);
    profile.name = isSelf ? player.state.user_data.name : person.name;
    profile.rank = isSelf ? player.state.user_data.rank : person.rank;
    profile.avator_character_id = isSelf ? uint32_t(GetPicture(player)) : person.units.at(0).unit;
    profile.last_login_at = isSelf ? Now() : person.GetLastLogin();
    return profile;
}

NwoGranWarsTeam TellWarTeam(const Player& player, uint32_t id) {
    const NwoGuildData guild = GetGuild(player, GetGuildOf(id)).data;
    // Even ids are told as team 1 and odd ones as team 2: 6 gives 6 % 2 + 1 = 1, and 7 gives 2.
    return {id, id % 2 + 1, uint32_t(guild.picture_id), uint32_t(guild.frame_id), guild.guild_name};
}

// The partyNumber matters for the player alone, and one without a party throws a validation
// refusal. A rival's party is made from the Person whatever number is asked.
NwoAntParty FindWarParty(const Player& player, uint32_t number, int32_t partyNumber) {
    if (number != Self(player)) return MakeRivalParty(GetPerson(number));
    const NwoParty* party = player.FindParty(partyNumber);
    if (!party) throw Refusal{ApiCore::ERROR_VALIDATION};
    return MakeOwnParty(player, *party);
}

NwoGranWarsParty TellWarParty(const NwoAntParty& source, const WarFighter& fighter) {
    NwoGranWarsParty party;
    party.party_number = uint32_t(source.party_no);
    party.teamAI = source.teamAI;
    party.side_priority = source.side_priority;
    party.party_name = source.player_name;
    TellSide(source.law, party.law, fighter);
    // Wounds of both sides lie in one run, law first. Without this shift chaos units would show
    // the wounds of law units.
    TellSide(source.chaos, party.chaos, fighter, PlacesOfASide);
    return party;
}

List<NwoGranWarsParty> TellWarParties(const Player& player) {
    List<NwoGranWarsParty> told;
    told.present = true;
    const WarDeeds& deeds = GetWarDeeds(player);
    auto hasUnit = [](const List<NwoPartyMember>& side) {
        return std::ranges::any_of(side, [](const NwoPartyMember& member) { return member.user_character_id != 0; });
    };
    for (const NwoParty& party : player.state.party_list) {
        if (!hasUnit(party.law) || !hasUnit(party.chaos)) continue;
        told.push_back(TellWarParty(MakeOwnParty(player, party)));
        told.back().party_name = party.party_name;
        // The side chosen for the war overrides the saved one, but just in the party that the
        // deeds name. A side of 0 leaves the saved one.
        if (deeds.side && party.party_number == deeds.party) told.back().side_priority = uint32_t(deeds.side);
    }
    return told;
}

List<NwoGranWarsOrganizeMorvaParty> TellWarPresets(const Player& player) {
    List<NwoGranWarsOrganizeMorvaParty> told;
    told.present = true;
    for (const NwoFavoriteMorvaCreateSet& preset : player.state.morva_create_set_list) {
        NwoParty party;
        // Presets hold bare unit ids, so a temporary party is built for MakeOwnParty to work on.
        // Numbers start at 1, as the size is read after the member is added.
        auto fill = [](const List<int32_t>& from, List<NwoPartyMember>& side) {
            for (int32_t unit : from) {
                NwoPartyMember& member = side.emplace_back();
                member.number = int32_t(side.size());
                member.user_character_id = unit;
            }
        };
        fill(preset.law_character_id_list, party.law);
        fill(preset.chaos_character_id_list, party.chaos);
        party.side_priority = preset.side_priority;
        NwoGranWarsOrganizeMorvaParty& one = told.emplace_back(TellMorvaParty(MakeOwnParty(player, party)));
        one.morva_party_number = uint32_t(preset.create_set_number);
        one.morva_party_name = preset.name;
    }
    return told;
}

NwoGranWarsOrganizeMorvaParty TellWarMorva(const Player& player, uint32_t number) {
    const WarDeeds& deeds = GetWarDeeds(player);
    if (number == Self(player))
        for (NwoGranWarsOrganizeMorvaParty& preset : TellWarPresets(player)) {
            if (preset.morva_party_number != uint32_t(deeds.morva)) continue;
            preset.leader_army = uint32_t(deeds.leaderSide);
            const auto& side = deeds.leaderSide == 1 ? preset.law_core_character_list : preset.chaos_core_character_list;
            // With nobody in the leading side's first place the preset is passed over, and the
            // party named in the deeds is told instead.
            if (!side.empty() && side[0].character.present) return preset;
        }
    NwoGranWarsOrganizeMorvaParty party = TellMorvaParty(FindWarParty(player, number, deeds.party));
    if (number == Self(player)) return party;
    const uint32_t leader = GetPerson(number).units.at(0).unit;  // decides what they become
    for (List<NwoGranWarsPartyMember>* side : {&party.law_core_character_list, &party.chaos_core_character_list}) {
        const auto place =
            std::ranges::find(*side, leader, [](const NwoGranWarsPartyMember& one) { return uint32_t(one.character.char_id); });
        // If the leader stands on neither side, the order and leader_army stay as they were.
        if (place == side->end()) continue;
        // Numbers belong to places, so they are swapped back after the members. With A as number 1
        // and the leader as number 3, the first swap puts the leader in front with 3, and the
        // second gives it 1 and A 3.
        std::swap(*place, side->front());
        std::swap(place->number, side->front().number);
        party.leader_army = side == &party.law_core_character_list ? 1 : 2;
    }
    return party;
}

uint32_t GetWarMorva(const Player& player, uint32_t number) {
    if (number == Self(player)) {
        const WarDeeds& deeds = GetWarDeeds(player);
        uint32_t leader = 0;
        for (const NwoFavoriteMorvaCreateSet& preset : player.state.morva_create_set_list) {
            const List<int32_t>& side = deeds.leaderSide == 1 ? preset.law_character_id_list : preset.chaos_character_id_list;
            if (preset.create_set_number != deeds.morva || side.empty()) continue;
            // Presets name a unit by its id among the player's characters, while the Morva depends
            // on its char_id. If no preset matches or the unit is not found, leader stays 0.
            const auto unit = std::ranges::find(player.state.char_list, side[0], &NwoCharacter::id);
            if (unit != player.state.char_list.end()) leader = uint32_t(unit->char_id);
        }
        return GetMorvaOf(player, leader);
    }
    // This is the same unit that TellWarMorva moves to the front for a rival.
    return GetMorvaOf(GetPerson(number).units.at(0).unit);
}

}  // namespace Orvane::Sample
