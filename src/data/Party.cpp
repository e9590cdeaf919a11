/*
 * Holds a party of two sides and converts it from and to the server's records. Each kind of record
 * has its own `Apply` method, which fills the slots of both sides through one of the `Fill`
 * helpers and then sets the party's own fields and `isValid`. `sides[0]` is Law and `sides[1]`
 * Chaos, whichever side starts; `startingSideId` tells that. The slots are shared objects that are
 * never null, while the character in a slot may be, so searches and bulk updates test for it.
 * Questions of strength go to `DataUtility`, partly with values the server sent.
 */
#include "data/Party.h"

#include "data/DataUtility.h"
#include "data/Growth.h"
#include "data/LocalData.h"
#include "net/records/Ant.h"
#include "net/records/GranWars.h"
#include "net/records/Party.h"
#include "net/records/Quest.h"
#include "net/records/Rod.h"
#include "tables/Ant.h"
#include "tables/Skill.h"

namespace Orvane {
RECORD(Data::Side, id, memberData, supportMember, reverseRush, zenbel);
RECORD(Data::Party, sides, startingSideId, teamAI, granSkillId, bonusCardId, bonusFlagId, isValid, name, number, partyRankList,
       strengthValueList, zenbelStrengthValueLaw, zenbelStrengthValueChaos);
}  // namespace Orvane

namespace Orvane::Data {
namespace {

// Replies list all slots of a side; a shorter list leaves the rest empty.
template <class Record, class Fill>
void FillSlots(Side& side, const List<Record>& records, Fill fill) {
    // Runs over the slots, so surplus records are ignored. The member objects are reset and
    // refilled in place, so whoever holds a pointer to a slot sees the new content.
    for (int i = 0; i < int(side.memberData.size()); ++i) {
        PartyMember& member = *side.memberData[size_t(i)];
        member = {};
        if (size_t(i) < records.size()) fill(member, records[size_t(i)], i);
    }
}

void FillFromOwn(Side& side, const List<NwoPartyMember>& records, uint32_t zenbelId) {
    const LocalData& local = LocalData::Instance();
    FillSlots(side, records, [&](PartyMember& member, const NwoPartyMember& record, int) {
        member.character = local.GetOwnCharacter(record.user_character_id);
        member.soulSymbol = local.GetOwnSymbol(record.user_soul_symbol_id);
        member.weaponSymbol = local.GetOwnSymbol(record.user_weapon_symbol_id);
        auto owned = record.restore_info.present ? local.GetOwnCharacter(record.restore_info.user_character_id) : nullptr;
        // `restoreCharacter` stays null here, which is how `ExistsRestoreInfo` tells that there is
        // nothing to restore.
        if (!owned) return;
        // A copy of the state, so that the changes of `uid` and `isNew` do not reach the character
        // the player owns.
        CharacterState former = *owned;
        former.uid = uint32_t(record.restore_info.character_id);
        former.isNew = false;
        member.restoreCharacter = std::make_shared<Character>();
        // `Renew` brings in the copied state first; the boost levels, the status values and the
        // choice of skills are then worked out for it, in this order.
        member.restoreCharacter->Renew(former);
        member.restoreCharacter->UpdateFateBranchTypeBoostLevelFromCaracterBase();
        member.restoreCharacter->UpdateStatusWithCurrentLevel();
        member.restoreCharacter->EquipSkillAutomatically();
    });
    side.zenbel = local.GetOwnZenbel(int32_t(zenbelId));
    // Own parties start from the default again, so a reverse rush chosen before is lost with a new
    // record.
    side.SetDefaultReverseRush();
}

void FillFromIds(Side& side, const List<int32_t>& serverIds) {
    // Only characters are named by these lists; the symbols stay empty, since `FillSlots` has just
    // reset the slot.
    FillSlots(side, serverIds, [](PartyMember& member, int32_t id, int) { member.character = LocalData::Instance().GetOwnCharacter(id); });
}

void FillForGranWars(Side& side, const List<NwoGranWarsPartyMember>& records, std::string_view heroName) {
    FillSlots(side, records, [&](PartyMember& member, const NwoGranWarsPartyMember& record, int) {
        // An empty hero name also switches off the flag passed after it.
        member.ApplyRecord(record, heroName, !heroName.empty());
        if (!member.character) return;
        // The HP come from the record, after `ApplyRecord` has set up the character, so that a
        // wounded unit keeps its wounds.
        member.character->UpdateHp(int32_t(record.hp));
        member.character->totalHpFromServer = int32_t(record.max_hp);
    });
}

void FillZenbel(Side& side, const Maybe<NwoZenbel>& record) {
    // An absent record leaves the side's `zenbel` as it was.
    if (!record.present) return;
    side.zenbel = std::make_shared<Zenbel>();
    side.zenbel->ApplyNwoZenbel(record);
}

void FillForAnt(Side& side, const List<NwoAntPartyMember>& records, const NwoAntParty& party, const Maybe<NwoZenbel>& zenbel,
                const Maybe<NwoAntCharacterCorrection>& zenbelCorrection) {
    FillSlots(side, records, [&](PartyMember& member, const NwoAntPartyMember& record, int) {
        member.ApplyRecord(record, party.player_name, true);
        // The corrections need the character that `ApplyRecord` sets up, and an empty slot has
        // none.
        if (member.character)
            member.character->ApplyNwoAntCharacterCorrection(record.character_correction, record.weapon_symbol_correction,
                                                             record.soul_symbol_correction, zenbelCorrection);
    });
    FillZenbel(side, zenbel);
}

void FillForRod(Side& side, const List<NwoRodPartyMember>& records, const NwoRodParty& party, const Maybe<NwoZenbel>& zenbel) {
    FillSlots(side, records,
              [&](PartyMember& member, const NwoRodPartyMember& record, int) { member.ApplyRecord(record, party.player_name, true); });
    FillZenbel(side, zenbel);
}

void FillFromForm(Side& side, const Party::Form& form) {
    // A form that is too short is ignored as a whole and leaves the side unchanged; this also
    // keeps `form[i]` within bounds for a side of the usual size.
    if (form.size() < size_t(Side::MemberCapacity)) return;
    for (size_t i = 0; i < side.memberData.size(); ++i) {
        // Only these three fields are replaced; the rest of the slot stays.
        side.memberData[i]->character = form[i].character;
        side.memberData[i]->weaponSymbol = form[i].weaponSymbol;
        side.memberData[i]->soulSymbol = form[i].soulSymbol;
    }
}

List<NwoPartyMember> ConvertSide(const Side& side) {
    List<NwoPartyMember> records(std::vector<NwoPartyMember>{});
    for (const auto& member : side.memberData) {
        NwoPartyMember record = member->ConvertToServerData();
        // Taken before the record is added, so the numbers start at 1. Empty slots get a record
        // too, which keeps the places of those behind them.
        record.number = int32_t(records.size()) + 1;
        // The index counts from 0 and the number from 1.
        record.is_sub = record.number == Party::SupportMemberIndex + 1;
        records.push_back(record);
    }
    return records;
}

// 0 stands for no Zenbel.
uint32_t ServerId(const std::shared_ptr<Zenbel>& zenbel) { return zenbel ? uint32_t(zenbel->serverId) : 0; }

}  // namespace

// --- Sides

Side::Side(ArmyId id, int memberCount) : id(id), memberData(size_t(memberCount)) {
    // Fills each slot with an object at once, because the other methods dereference the slots
    // without a test.
    for (auto& member : memberData) member = std::make_shared<PartyMember>();
}

Side::Side(const Side& other) { *this = other; }

Side& Side::operator=(const Side& other) {
    // The slots are copied as objects of their own, so that changing a slot of the copy leaves the
    // original alone; `supportMember` and `zenbel` stay shared. Building the new list before
    // anything is assigned also makes self-assignment work.
    PartyMembers slots;
    for (const auto& member : other.memberData) slots.push_back(std::make_shared<PartyMember>(*member));
    id = other.id;
    memberData = std::move(slots);
    supportMember = other.supportMember;
    reverseRush = other.reverseRush;
    zenbel = other.zenbel;
    return *this;
}

std::shared_ptr<Character> Side::GetCharacter(int index) const {
    // A negative index turns into a huge one by the cast and so gives null as well.
    return size_t(index) < memberData.size() ? memberData[size_t(index)]->character : nullptr;
}

PartyMembers Side::CreatePartyMembersWithSupport() const {
    PartyMembers members;
    bool hasSupport = supportMember && supportMember->isValid();
    // With a valid support the loop ends at its slot, and the support is added last in place of
    // that member. Empty slots are skipped, so a position in the result need not be the slot's
    // index.
    for (size_t i = 0; i < memberData.size() && !(hasSupport && i == Party::SupportMemberIndex); ++i)
        if (memberData[i]->isValid()) members.push_back(memberData[i]);
    if (hasSupport) members.push_back(supportMember->memberData);
    return members;
}

std::vector<int32_t> Side::CreateServerIdList(bool zeroFill) const {
    std::vector<int32_t> ids;
    // With ids 7 and 9 around an empty slot, filling gives 7, 0, 9 and keeps the places; without
    // it the list is 7, 9.
    for (const auto& member : memberData)
        if (member->character || zeroFill) ids.push_back(member->character ? member->character->serverId : 0);
    return ids;
}

void Side::SetDefaultReverseRush() { reverseRush = id == ArmyId::Law ? REVERSERUSH::LawDefault : REVERSERUSH::ChaosDefault; }

void Side::Dissolution() {
    // Empties the slots but keeps their objects. `supportMember` and `reverseRush` are not
    // touched.
    for (auto& member : memberData) member->Clear();
    zenbel = nullptr;
}

bool Side::Equals(const Side& other, bool isZenbelCheck) const {
    // The Zenbels are compared as pointers, so two objects with the same content count as
    // different. The support member and the reverse rush play no part.
    return id == other.id && (!isZenbelCheck || zenbel == other.zenbel) &&
           std::ranges::equal(memberData, other.memberData, [](const auto& a, const auto& b) { return a->Equals(*b); });
}

// --- Building parties

Party::Party() : sides{Side(ArmyId::Law, Side::MemberCapacity), Side(ArmyId::Chaos, Side::MemberCapacity)} {}

void Party::Apply(const NwoParty& source) {
    FillFromOwn(sides[0], source.law, source.law_zenbel);
    FillFromOwn(sides[1], source.chaos, source.chaos_zenbel);
    number = source.party_number;
    name = source.party_name;
    startingSideId = ArmyId(source.side_priority);
    partyRankList = source.party_rank_list;
    strengthValueList = source.strength_value_list;
    zenbelStrengthValueLaw = source.law_zenbel_strength_value;
    zenbelStrengthValueChaos = source.chaos_zenbel_strength_value;
    isValid = true;
}

// Only puts the record aside; `Marge` applies it. A second one before that replaces the first.
void Party::ApplyNwoUpdatePartyList(const NwoParty& source) { updateparty = std::make_shared<NwoParty>(source); }

void Party::Marge() {
    // The stored record is taken out before it is applied, so calling this again without a new one
    // does nothing.
    if (auto update = std::exchange(updateparty, nullptr)) Apply(*update);
}

void Party::ApplyMorvaPreset(const NwoFavoriteMorvaCreateSet& source) {
    FillFromIds(sides[0], source.law_character_id_list);
    FillFromIds(sides[1], source.chaos_character_id_list);
    number = source.create_set_number;
    name = source.name;
    startingSideId = ArmyId(source.side_priority);
    isValid = true;
}

void Party::ApplyGranWarsParty(const NwoGranWarsParty& source, std::string_view heroName) {
    FillForGranWars(sides[0], source.law, heroName);
    FillForGranWars(sides[1], source.chaos, heroName);
    name = source.party_name;
    startingSideId = ArmyId(source.side_priority);
    isValid = true;
}

void Party::ApplyMorvaGranWarsParty(const NwoGranWarsOrganizeMorvaParty& source, std::string_view heroName) {
    FillForGranWars(sides[0], source.law_core_character_list, heroName);
    FillForGranWars(sides[1], source.chaos_core_character_list, heroName);
    number = int32_t(source.morva_party_number);
    name = source.morva_party_name;
    startingSideId = ArmyId(source.leader_army);
    isValid = true;
}

void Party::ApplyAntParty(const NwoAntParty& source) {
    FillForAnt(sides[0], source.law, source, source.law_zenbel, source.law_zenbel_correction);
    FillForAnt(sides[1], source.chaos, source, source.chaos_zenbel, source.chaos_zenbel_correction);
    name.clear();
    startingSideId = ArmyId(source.side_priority);
    isValid = true;
}

void Party::ApplyRodParty(const NwoRodParty& source) {
    FillForRod(sides[0], source.law, source, source.law_zenbel);
    FillForRod(sides[1], source.chaos, source, source.chaos_zenbel);
    name.clear();
    startingSideId = ArmyId(source.start_side_priority);
    bonusFlagId = source.bonus_flag;
    isValid = true;
}

void Party::ApplyQuestEnemy(const NwoQuestWave& source, bool isMorvaQuest) {
    auto fill = [&](Side& side, const List<NwoQuestEnemy>& enemies, size_t zenbelIndex) {
        FillSlots(side, enemies, [&](PartyMember& member, const NwoQuestEnemy& enemy, int index) {
            member.ApplyNwoQuestEnemy(enemy, index, isMorvaQuest);
            // The core character belongs to the whole wave, so each part gets the same id, once
            // `ApplyNwoQuestEnemy` has made the part.
            if (member.character->morvaPart) member.character->morvaPart->coreCharacterId = source.main_core_character_id;
        });
        // The list goes by who starts, not by army: entry 0 is for the starting side, entry 1 for
        // the one behind. A missing entry counts as id 0.
        int32_t zenbelId = zenbelIndex < source.zenbel_list.size() ? source.zenbel_list[zenbelIndex] : 0;
        side.zenbel = LocalData::Instance().GetOwnZenbel(zenbelId);
    };
    ArmyId initial = ArmyId(source.initial_army);
    // A neutral wave has one side only. It is placed on the Law side, and the back enemies are not
    // read.
    startingSideId = initial == ArmyId::Neutral ? ArmyId::Law : initial;
    bool startsWithLaw = startingSideId == ArmyId::Law;
    fill(sides[startsWithLaw ? 0 : 1], source.enemy_list, 0);
    if (initial != ArmyId::Neutral) fill(sides[startsWithLaw ? 1 : 0], source.back_enemy_list, 1);
    name.clear();
    isValid = true;
}

void Party::ApplyNwoMorvaDetailInfo(const NwoMorvaDetailInfo& source, bool ignoresCoreCharacter) {
    // One Morva takes the place of the whole party: its main part and two sub parts are the three
    // slots of the Law side, and the Chaos side has no slots. Code that runs afterwards must not
    // count on `MemberCapacity`.
    sides = {Side(ArmyId::Law, 3), Side(ArmyId::Chaos, 0)};
    uint32_t coreCharacterId = ignoresCoreCharacter ? 0 : source.main_core_character_id;
    int index = 0;
    for (const auto* core : {&source.main_core_param, &source.sub_law_core_param, &source.sub_chaos_core_param}) {
        if (core->present) sides[0].memberData[size_t(index)]->ApplyNwoMorvaCoreParam(*core, index, coreCharacterId);
        // Counts on for an absent part too, so that index 1 remains the Law sub part and 2 the
        // Chaos one.
        ++index;
    }
    startingSideId = ArmyId::Law;
    teamAI = uint32_t(source.teamAI);
    isValid = true;
}

void Party::ApplyFormSource(const Form& law, const Form& chaos, int32_t partyNumber, std::string partyName, ArmyId sidePriority) {
    FillFromForm(sides[0], law);
    FillFromForm(sides[1], chaos);
    number = partyNumber;
    name = std::move(partyName);
    startingSideId = sidePriority;
    isValid = true;
}

// --- To the server

NwoParty Party::ConvertToServerData() const {
    NwoParty data;
    data.party_number = number;
    data.party_name = name;
    data.side_priority = int32_t(startingSideId);
    data.law = ConvertSide(sides[0]);
    data.chaos = ConvertSide(sides[1]);
    // Ranks and strengths go back as the server sent them; they are not worked out again after a
    // change of members.
    data.party_rank_list = partyRankList;
    data.strength_value_list = strengthValueList;
    data.law_zenbel = ServerId(sides[0].zenbel);
    data.chaos_zenbel = ServerId(sides[1].zenbel);
    data.law_zenbel_strength_value = zenbelStrengthValueLaw;
    data.chaos_zenbel_strength_value = zenbelStrengthValueChaos;
    return data;
}

NwoFavoriteMorvaCreateSet Party::ConvertToRaidPresetData() const {
    // Zeros keep the empty places, because the preset is read back by position in `FillFromIds`.
    // Symbols are not part of a preset.
    return {number, name, int32_t(startingSideId), sides[0].CreateServerIdList(true), sides[1].CreateServerIdList(true)};
}

// --- Who is in it

Side* Party::GetSideById(ArmyId army) { return army == ArmyId::Law ? &sides[0] : army == ArmyId::Chaos ? &sides[1] : nullptr; }

std::shared_ptr<PartyMember> Party::GetMorvaLeader() const {
    const Side* side = startingSide();
    // The starting side may have no slots, as the Chaos side after `ApplyNwoMorvaDetailInfo`.
    return side && !side->memberData.empty() ? side->memberData[MorvaLeaderIndex] : nullptr;
}

std::shared_ptr<SupportCharacter> Party::supportMember() const {
    // If both sides have a support, that of Law counts.
    return sides[0].supportMember ? sides[0].supportMember : sides[1].supportMember;
}

PartyMembers Party::GetAllMembers(bool removeSupport) const {
    PartyMembers members;
    // The support's slot is left out on the starting side only; the other side gives all of its
    // members. Empty slots are included.
    for (const Side& side : sides)
        for (size_t i = 0; i < side.memberData.size(); ++i)
            if (!removeSupport || side.id != startingSideId || i != SupportMemberIndex) members.push_back(side.memberData[i]);
    return members;
}

std::vector<std::shared_ptr<Character>> Party::GetAllCharacters() const {
    std::vector<std::shared_ptr<Character>> characters;
    // Empty slots give null entries, which callers must test for.
    for (const auto& member : GetAllMembers()) characters.push_back(member->character);
    return characters;
}

std::vector<std::shared_ptr<Character>> Party::GetAllRestoreCharacters() const {
    std::vector<std::shared_ptr<Character>> characters;
    for (const auto& member : GetAllMembers()) characters.push_back(member->restoreCharacter);
    return characters;
}

// Searches the Law side before the Chaos side and returns the first match. `which` names the field
// to look at, so that present and restorable characters share one search.
static std::optional<Party::Position> Find(const std::array<Side, 2>& sides, std::shared_ptr<Character> PartyMember::* which,
                                           const std::function<bool(const Character&)>& matches) {
    for (const Side& side : sides)
        for (size_t i = 0; i < side.memberData.size(); ++i) {
            const auto& character = (*side.memberData[i]).*which;
            if (character && matches(*character)) return Party::Position{side.id, int(i)};
        }
    return std::nullopt;
}

std::optional<Party::Position> Party::FindCharacter(const CharacterTest& matches) const {
    // An empty test accepts the first valid character. `FindRestoreCharacter` differs in that it
    // does not ask for validity.
    return Find(sides, &PartyMember::character,
                [&](const Character& character) { return character.isValid() && (!matches || matches(character)); });
}

std::optional<Party::Position> Party::FindRestoreCharacter(const CharacterTest& matches) const {
    return Find(sides, &PartyMember::restoreCharacter, [&](const Character& character) { return !matches || matches(character); });
}

bool Party::ExistsRestoreInfo() const { return FindRestoreCharacter({}).has_value(); }

bool Party::Equals(const Party& other, bool isZenbelCheck) const {
    // Number, ranks, strengths and bonus fields are left out of the comparison.
    return name == other.name && startingSideId == other.startingSideId && sides[0].Equals(other.sides[0], isZenbelCheck) &&
           sides[1].Equals(other.sides[1], isZenbelCheck);
}

bool Party::Equals(const NwoParty& other) const {
    auto equals = [](const Side& side, const List<NwoPartyMember>& records) {
        // The lengths must agree as well, so a record that lists fewer members than there are
        // slots counts as different.
        return std::ranges::equal(side.memberData, records, [](const auto& member, const auto& record) { return member->Equals(record); });
    };
    return name == other.party_name && int32_t(startingSideId) == other.side_priority && equals(sides[0], other.law) &&
           equals(sides[1], other.chaos);
}

// --- What it is worth

uint32_t Party::GetPartyStrength(bool withoutSupport, uint32_t* boost) const {
    DataUtility::PartyStrength strength = DataUtility::GetDetailedStrengthFromParty(*this, withoutSupport);
    // `special` counts as part of the boost.
    uint32_t boosted =
        strength.characterAntBoost + strength.symbolAntBoost + strength.characterMorvaBoost + strength.symbolMorvaBoost + strength.special;
    // `boost` may be null. What it receives is already contained in the returned sum.
    if (boost) *boost = boosted;
    return boosted + strength.character + strength.symbol + zenbelStrengthValue();
}

uint32_t Party::GetPartyRank() const { return DataUtility::GetPartyRankFromStrength(GetPartyStrength(false)); }

uint32_t Party::GetPartyStrengthServerValue(PartyStrengthData target) const {
    return size_t(target) < strengthValueList.size() ? strengthValueList[size_t(target)] : 0;
}

uint32_t Party::GetAntOpponentRank(int course, int battleProgress) const {
    uint32_t strength = GetPartyStrength(false);
    // The row is chosen by the party's own rank; its adjustment then shifts the strength, from
    // which the opponent's rank is read.
    const ANTRANK& row = RowOrEmpty(Accessor::AntRank, DataUtility::GetPartyRankFromStrength(strength));
    auto adjusted = [&](const auto& values) {
        // A progress beyond the list adjusts nothing, which leads back to the party's own rank.
        int64_t adjustment = size_t(battleProgress) < values.size() ? int64_t(values[size_t(battleProgress)].min) : 0;
        // Signed 64-bit arithmetic lets the adjustment be negative: a strength of 5000 with -6000
        // gives -1000 and is raised to 0, where unsigned numbers would wrap to a huge strength.
        return DataUtility::GetPartyRankFromStrength(uint32_t(std::max<int64_t>(0, int64_t(strength) + adjustment)));
    };
    switch (course) {
        case 1: return adjusted(row.beginnerAdjustedValue);
        case 2: return adjusted(row.easyAdjustedValue);
        case 3: return adjusted(row.normalAdjustedValue);
        case 4: return adjusted(row.hardAdjustedValue);
        // An unknown course meets the lowest case, rank 1, without a look at the strength.
        default: return 1;
    }
}

// --- All of it at once

void Party::UpdateCharacterStatusWithCurrentLevel() {
    // Characters that are not valid are skipped here, while `EquipSkillAutomatically` below tests
    // only for null.
    for (const auto& character : GetAllCharacters())
        if (character && character->isValid()) character->UpdateStatusWithCurrentLevel();
}

void Party::EquipSkillAutomatically() {
    for (const auto& character : GetAllCharacters())
        if (character) character->EquipSkillAutomatically();
}

void Party::SetDefaultReverseRush() {
    for (Side& side : sides) side.SetDefaultReverseRush();
}

void Party::ClearSupportMember() {
    // Clears both sides, since `supportMember()` would otherwise fall back to the other one.
    for (Side& side : sides) side.supportMember = nullptr;
}

void Party::Dissolution() {
    // The party's name, number, `isValid` and support member outlast this; `ClearSupportMember`
    // removes the last.
    for (Side& side : sides) side.Dissolution();
}

}  // namespace Orvane::Data
