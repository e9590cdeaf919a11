// Parties: who stands where, and which party goes where. And the raid presets, whose members become a Morva.
#include "data/Enumerations.h"
#include "net/api/Party.h"
#include "net/api/User.h"
#include "sample/Game.h"
#include "sample/Tables.h"
#include "tables/Character.h"
#include "tables/Item.h"
#include "tables/Text.h"

namespace Orvane::Sample {
namespace {

// An id of 0 stands for an empty place and passes without a search. Ids are widened to int64_t so
// that one template serves fields of different integer types.
template <class Record, class Id>
bool Owns(const List<Record>& records, Id Record::* id, int64_t wanted) {
    return wanted == 0 || std::ranges::any_of(records, [&](const Record& record) { return int64_t(record.*id) == wanted; });
}

// Asking changes the set: the first call for an id enters it and succeeds, a second call for the
// same id fails. 0 is not entered, so several places can stay empty.
bool IsFree(std::set<int32_t>& taken, int32_t id) { return id == 0 || taken.insert(id).second; }

bool IsOf(const Player& player, int32_t id, ArmyId army) {
    const auto unit = std::ranges::find(player.state.char_list, id, &NwoCharacter::id);
    return unit != player.state.char_list.end() && ArmyId(Row(Accessor::Character, uint32_t(unit->char_id)).army) == army;
}
// An id that the player does not have passes here, as does an empty place; Owns is what refuses
// strangers. Whole-number division gives the category: a symbol_id of 200000015 belongs to
// category 2.
bool IsNothingBut(const Player& player, int32_t id, uint32_t category) {
    constexpr uint32_t PerCategory = 100000000;
    const auto symbol = std::ranges::find(player.state.symbol_list, id, &NwoSymbol::user_symbol_id);
    return symbol == player.state.symbol_list.end() || uint32_t(symbol->symbol_id) / PerCategory == category;
}

// Nobody and nothing stands in two places or on the wrong side, and all of it is the player's own.
void CheckParty(const Player& player, const NwoParty& party) {
    const ApiUserLogin::Replace& state = player.state;
    // Both sets outlast the loop over the sides, so a unit on one side cannot stand on the other
    // as well. Weapons and souls share a set because their ids come from the same symbol_list.
    std::set<int32_t> units, symbols;
    // Each side is paired with the army that may not stand there; neutral units pass on both.
    for (const auto& [foe, side] : {std::pair(ArmyId::Chaos, &party.law), {ArmyId::Law, &party.chaos}}) {
        if (side->size() > 4) throw Refusal{ApiCore::ERROR_VALIDATION};
        for (const NwoPartyMember& member : *side)
            if (IsOf(player, member.user_character_id, foe) ||
                !IsNothingBut(player, member.user_weapon_symbol_id, ITEMCATEGORY::WeaponSymbol) ||
                !IsNothingBut(player, member.user_soul_symbol_id, ITEMCATEGORY::SoulSymbol) ||
                !Owns(state.char_list, &NwoCharacter::id, member.user_character_id) || !IsFree(units, member.user_character_id) ||
                !Owns(state.symbol_list, &NwoSymbol::user_symbol_id, member.user_weapon_symbol_id) ||
                !IsFree(symbols, member.user_weapon_symbol_id) ||
                !Owns(state.symbol_list, &NwoSymbol::user_symbol_id, member.user_soul_symbol_id) ||
                !IsFree(symbols, member.user_soul_symbol_id))
                throw Refusal{ApiCore::ERROR_VALIDATION};
    }
    // Both may be 0, so the duplicate test asks for a nonzero id first.
    if (!Owns(state.zenbel_list, &NwoZenbel::zenbel_id, party.law_zenbel) ||
        !Owns(state.zenbel_list, &NwoZenbel::zenbel_id, party.chaos_zenbel) || (party.law_zenbel && party.law_zenbel == party.chaos_zenbel))
        throw Refusal{ApiCore::ERROR_VALIDATION};
}

void CheckPreset(const Player& player, const NwoFavoriteMorvaCreateSet& preset) {
    std::set<int32_t> units;
    if (preset.side_priority != 1 && preset.side_priority != 2) throw Refusal{ApiCore::ERROR_VALIDATION};
    // The armies count as 1 and 2 here, so 3 - army is the opposite one: 2 for the law list, 1 for
    // the chaos list.
    for (const auto& [army, side] : {std::pair(1, &preset.law_character_id_list), {2, &preset.chaos_character_id_list}}) {
        // A preset's list needs exactly four entries, with 0 for an empty place, while a party's
        // side may be shorter.
        if (side->size() != 4) throw Refusal{ApiCore::ERROR_VALIDATION};
        for (int32_t id : *side) {
            const auto unit = std::ranges::find(player.state.char_list, id, &NwoCharacter::id);
            const bool isOwn = unit != player.state.char_list.end();
            // The order matters: isOwn must hold before unit->char_id is read, because unit is
            // otherwise the end of the list.
            if (id && (!isOwn || !IsFree(units, id) || Row(Accessor::Character, uint32_t(unit->char_id)).army == 3 - army))
                throw Refusal{ApiCore::ERROR_VALIDATION};
        }
    }
}

// A form that one of the parties knew; nobody takes another.
void KeepKnownForms(const Player& player, NwoParty& wanted) {
    auto isKnown = [&](const NwoPartyRestoreInfo& form) {
        return std::ranges::any_of(player.state.party_list, [&](const NwoParty& party) {
            auto has = [&](const NwoPartyMember& member) {
                return member.restore_info.present && member.restore_info.user_character_id == form.user_character_id &&
                       member.restore_info.character_id == form.character_id;
            };
            return std::ranges::any_of(party.law, has) || std::ranges::any_of(party.chaos, has);
        });
    };
    // An unknown form is emptied instead of refusing the request, so the rest of the party can
    // still be saved.
    for (List<NwoPartyMember>* side : {&wanted.law, &wanted.chaos})
        for (NwoPartyMember& member : *side)
            if (member.restore_info.present && !isKnown(member.restore_info)) member.restore_info = {};
}

// Whoever stands where somebody was armed takes up that weapon.
void KeepWeapons(NwoParty known, NwoParty& wanted) {
    // known is a copy, so the swap leaves the stored party alone. When side_priority changes, the
    // old law weapons go to the new chaos side and the other way round.
    if (known.side_priority != wanted.side_priority) std::swap(known.law, known.chaos);
    // Weapons go by place, not by unit, and places beyond the shorter side stay as they are. An
    // unarmed place hands on its 0 too, which loses nothing because the caller comes here only
    // when wanted is unarmed.
    for (const auto& [from, to] : {std::pair(&known.law, &wanted.law), {&known.chaos, &wanted.chaos}})
        for (size_t place = 0; place < std::min(from->size(), to->size()); ++place)
            (*to)[place].user_weapon_symbol_id = (*from)[place].user_weapon_symbol_id;
}

NwoParty& FindParty(Player& player, int32_t number) {
    NwoParty* party = player.FindParty(number);
    if (!party) throw Refusal{ApiCore::ERROR_VALIDATION};
    return *party;
}

}  // namespace

// The text is taken by value because it is lowered in place. A listed word counts even inside a
// longer one. The lambda takes unsigned char because std::tolower is not defined for negative char
// values.
bool IsRude(std::string text) {
    std::ranges::transform(text, text.begin(), [](unsigned char c) { return char(std::tolower(c)); });
    return std::ranges::any_of(Rows(Accessor::NGName), [&](const NGNAME& row) { return text.find(ReadText(row.word)) != text.npos; });
}

static const Feature parties([](Game& game) {
    // Where none has been chosen, the first one goes.
    game.atLogin.push_back([](Player& player) {
        ApiUserLogin::Replace& state = player.state;
        for (int32_t* party : {&state.using_party_number_quest, &state.using_party_number_raid, &state.using_party_number_ant})
            *party = std::max(*party, 1);
    });
    game.On<ApiPartySet>([](Player* player, const ApiPartySet::Request& request, ApiPartySet::Response& reply) {
        NwoParty& party = FindParty(*player, request.party_no);
        NwoParty wanted = request.update_party_info;
        CheckParty(*player, wanted);
        if (IsRude(wanted.party_name)) Refuse(ApiPartySet::ERROR_NGWORD, "Please choose another name.");
        // Has to run before party is overwritten, so that a form known only from this party still
        // counts.
        KeepKnownForms(*player, wanted);
        wanted.party_number = request.party_no;
        // Must be set before KeepWeapons, which compares it with the stored side_priority.
        wanted.side_priority = request.side_priority;
        auto isArmed = [](const NwoParty& one) {
            auto isWorn = [](const NwoPartyMember& member) { return member.user_weapon_symbol_id || member.user_soul_symbol_id; };
            return std::ranges::any_of(one.law, isWorn) || std::ranges::any_of(one.chaos, isWorn);
        };
        // The exchange clears the flag at the first request that gets this far, whatever its
        // number. If that is for party 2, a later one for party 1 is no longer held back.
        if (std::exchange(player->keepsFirstParty, false) && request.party_no == 1 && isArmed(party) && !isArmed(wanted)) {
            const bool isSettled = player->state.user_data.rank > 1;  // whose full parties go on
            // Above rank 1 the stored party replaces the whole request, name and forms included;
            // at rank 1 the new line-up stays and takes over just the weapons.
            if (isSettled) wanted = party;
            else KeepWeapons(party, wanted);
        }
        // Comes after the last change to the members and their weapons, so that the stored party
        // and the reply carry the same result.
        player->UpdateStrengths(wanted);
        party = wanted;
        reply.update.present = true;
        reply.update.party_info = party;
    });
    game.On<ApiPartySetuse>([](Player* player, const ApiPartySetuse::Request& request, ApiPartySetuse::Response& reply) {
        ApiUserLogin::Replace& state = player->state;
        // Called for its refusal alone, before any of the three numbers is changed.
        FindParty(*player, request.party_no);
        switch (request.use) {
            case 1: state.using_party_number_quest = request.party_no; break;
            case 2: state.using_party_number_raid = request.party_no; break;
            case 3: state.using_party_number_ant = request.party_no; break;
            default: throw Refusal{ApiCore::ERROR_VALIDATION};
        }
        reply.replace.present = true;
        reply.replace.using_party_number_quest = state.using_party_number_quest;
        reply.replace.using_party_number_raid = state.using_party_number_raid;
        reply.replace.using_party_number_ant = state.using_party_number_ant;
    });
    game.On<ApiUserFavoritemorvacreateset>(
        [](Player* player, const ApiUserFavoritemorvacreateset::Request& request, ApiUserFavoritemorvacreateset::Response& reply) {
            const NwoFavoriteMorvaCreateSet& wanted = request.update_set_info;
            auto& presets = player->state.morva_create_set_list;
            const auto preset = std::ranges::find(presets, wanted.create_set_number, &NwoFavoriteMorvaCreateSet::create_set_number);
            if (preset == presets.end()) throw Refusal{ApiCore::ERROR_VALIDATION};
            CheckPreset(*player, wanted);
            if (IsRude(wanted.name)) Refuse(ApiUserFavoritemorvacreateset::ERROR_NGWORD, "Please choose another name.");
            *preset = wanted;
            reply.update.present = true;
            reply.update.update_set_info = wanted;
        });
});

}  // namespace Orvane::Sample
