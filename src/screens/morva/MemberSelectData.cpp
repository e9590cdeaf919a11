/*
 * Keeps one party under edit, made of two sides, and applies the player's choices to it under the
 * rules for leaders. `Initialize` finds out whether a quest imposes a leader and otherwise fills
 * the party from a preset; selecting, trading, removing and automatic filling then change the same
 * `editParty`. An imposed leader is either `npcLeader`, who is kept outside the party and laid
 * over its place when read, or `limitLeader`, a unit of the player's own that stands in the party.
 * The leading side is `startingSideId` of the party, so whatever changes it also moves the
 * leader's place.
 */
#include "screens/morva/MemberSelectData.h"

#include "core/Global.h"
#include "core/ListUtility.h"
#include "data/DataUtility.h"
#include "data/LocalData.h"
#include "data/Temporary.h"
#include "net/records/GranWars.h"
#include "screens/party/AutoOrganizer.h"
#include "screens/party/EditPartyUtility.h"
#include "screens/quest/QuestRules.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/Quest.h"

namespace Orvane {
namespace {

using Slot = MemberSelectData::Slot;
using Unit = MemberSelectData::Unit;

// The order counts: `FindNextEmptySlot` numbers the places of Law 0 to 3 and those of Chaos 4 to
// 7.
constexpr ArmyId Sides[] = {ArmyId::Law, ArmyId::Chaos};

// Gives the first match in the order of the player's collection, or null if the player has none of
// them.
Unit FindOwnCharacter(std::initializer_list<uint32_t> baseIds) {
    for (const auto& [id, unit] : Global::localData().characters)
        if (unit && std::ranges::count(baseIds, unit->baseId())) return unit;
    return nullptr;
}

}  // namespace

MemberSelectData::MemberSelectData() : editParty(std::make_shared<Data::Party>()) { editParty->startingSideId = ArmyId::Law; }

void MemberSelectData::Initialize(ExecType newType) {
    type = newType;
    selectSlot = npcLeaderSlot = {};
    npcLeader = nullptr;
    limitLeader = nullptr;
    // For a brigade, the presets and the index come from `InitializeForGranWarsBrigade`, which
    // must have run before; clearing them here would lose them.
    if (type != ExecType::GranWarsBrigade) {
        presetIndex = 0;
        presetData = Global::localData().morvaPresetList;
    }
    const uint32_t questId = Global::localData().temporary->currentSelectedQuestId();
    if (type == ExecType::Quest && DataUtility::IsMorvaBattleQuest(questId)) {
        const QUEST& quest = RowOrEmpty(Accessor::Quest, questId);
        switch (quest.transformMorvaLeaderType) {
            case QUESTENUMERATION::QuestTransformMorvaLeaderTypeNpc:
                npcLeader = std::make_shared<Data::PartyMember>();
                npcLeader->ApplyQuestNPCCharacter(quest.transformMorvaNpcId);
                npcLeaderSlot = {ArmyId(quest.transformMorvaLeaderArmy), LeaderIndex};
                // The party's own member in that place is emptied, since the leader of the quest
                // is laid over it and must not hide somebody.
                if (const auto own = GetPartyMember(npcLeaderSlot)) own->character = nullptr;
                break;
            case QUESTENUMERATION::QuestTransformMorvaLeaderTypeHero:
                // Both hero cases return before a preset is loaded, as `SetMorvaLeader` chooses
                // the side and the selected place itself.
                return SetMorvaLeader(FindOwnCharacter({Data::GetCharacterBaseIdFromUid(CHARACTER::Rerirav)}), ArmyId::Law);
            case QUESTENUMERATION::QuestTransformMorvaEP2_LeaderTypeHero:
                return SetMorvaLeader(FindOwnCharacter({CHARACTERBASE::EP2_Hero, CHARACTERBASE::EP2_Heroine}), ArmyId::Law);
        }
    }
    // The preset first: it may set the leading side, from which the default place is derived.
    SetPresetData(presetIndex);
    SetDefaultSelectSlot();
}

void MemberSelectData::InitializeForGranWarsBrigade(const List<NwoGranWarsOrganizeMorvaParty>& parties, int currentPresetIndex) {
    presetData.clear();
    for (const auto& record : parties) presetData.emplace_back(std::make_shared<Data::Party>())->ApplyMorvaGranWarsParty(record);
    presetIndex = currentPresetIndex;
}

// --- Who stands where

std::shared_ptr<Data::PartyMember> MemberSelectData::GetPartyMember(Slot slot) const {
    const Data::Side* side = editParty->GetSideById(slot.sideId);
    // A default `Slot` has index -1 and therefore gives null, so callers may pass one without
    // asking.
    return side && ListUtility::IsInRange(side->memberData, slot.index) ? side->memberData[size_t(slot.index)] : nullptr;
}

std::shared_ptr<Data::PartyMember> MemberSelectData::GetEditMember(Slot slot) const {
    return IsNpcLeader(slot) ? npcLeader : GetPartyMember(slot);
}

Unit MemberSelectData::GetEditCharacter(Slot slot) const {
    const auto member = GetEditMember(slot);
    // A member without a valid unit counts as an empty place.
    return member && member->isValid() ? member->character : nullptr;
}

std::vector<Unit> MemberSelectData::GetEditCharacterList(ArmyId sideId) const {
    std::vector<Unit> units;
    for (ArmyId side : Sides)
        for (int i = 0; IsMatch(side, sideId) && i < Data::Side::MemberCapacity; ++i) units.push_back(GetEditCharacter({side, i}));
    return units;
}

// --- The selected place

bool MemberSelectData::IsSelectable(Slot slot) const {
    return GetPartyMember(slot) && !IsNpcLeader(slot) && !(limitLeader && slot == Slot{leaderSide(), LeaderIndex});
}

void MemberSelectData::SetDefaultSelectSlot() {
    // Must come before `leaderSide()` is read below. The side of a quest's leader overrides what a
    // preset or the automatic choice has set.
    if (npcLeader) editParty->startingSideId = npcLeaderSlot.sideId;
    // Place 0 is taken when the leader is imposed, so the selection starts at place 1.
    selectSlot = {leaderSide(), npcLeader || limitLeader ? LeaderIndex + 1 : LeaderIndex};
}

std::optional<Slot> MemberSelectData::FindNextEmptySlot() const {
    constexpr int SlotCount = std::size(Sides) * Data::Side::MemberCapacity;
    const Slot from = selectSlot ? selectSlot : Slot{leaderSide(), LeaderIndex};
    // With Chaos 2 selected this is 4 + 2 = 6. The loop runs from 6 to 13: Chaos 2 and 3, then 8 %
    // 8 = 0 is Law 0, and so on until Chaos 1, so each place is tried once, the selected one
    // first.
    const int first = (from.sideId == ArmyId::Chaos ? Data::Side::MemberCapacity : 0) + from.index;
    for (int i = first; i < first + SlotCount; ++i) {
        const Slot slot{Sides[i % SlotCount / Data::Side::MemberCapacity], i % Data::Side::MemberCapacity};
        if (IsSelectable(slot) && !GetEditCharacter(slot)) return slot;
    }
    return std::nullopt;
}

// --- Changing the party

bool MemberSelectData::IsSettable(const Data::Character& unit, Slot slot) {
    // A unit with `morvaChangeRestriction` is refused at place 0 of either side, not just the
    // leading one, because the leading side can change later.
    return EditPartyUtility::IsSettableCharacter(&unit, slot.sideId) && !(slot.index == LeaderIndex && unit.Row().morvaChangeRestriction);
}

bool MemberSelectData::SetCharacterData(Slot slot, Unit unit) {
    const auto member = IsNpcLeader(slot) ? nullptr : GetPartyMember(slot);
    if (!member) return false;
    // A refused unit still clears the place, and the answer then tells whether somebody was
    // removed. A null unit clears it too, but answers true even if it was empty.
    if (unit && !IsSettable(*unit, slot)) return RemoveUnit(slot);
    member->character = std::move(unit);
    return true;
}

bool MemberSelectData::RemoveUnit(Slot slot) {
    const auto member = IsNpcLeader(slot) ? nullptr : GetPartyMember(slot);
    const Unit removed = member ? std::exchange(member->character, nullptr) : nullptr;
    return removed && removed->isValid();
}

bool MemberSelectData::SelectCharacter(const Unit& unit) {
    if (!selectSlot) return false;
    // With X in Chaos 2 and Y in the selected Law 1, Y goes to Chaos 2 and X to Law 1. If Y may
    // not stand in Chaos 2, that place is left empty.
    if (const auto place = EditPartyUtility::TryGetMatchCharacter(*editParty, unit.get())) {
        const Slot current{place->armyId, place->index};
        if (!IsSelectable(current)) return false;  // whoever must lead stays there
        // Has to happen before the last step, which overwrites the selected place.
        SetCharacterData(current, GetEditCharacter(selectSlot));
    }
    return SetCharacterData(selectSlot, unit);
}

void MemberSelectData::RemoveUnitAll() {
    for (Data::Side& side : editParty->sides)
        for (const auto& member : side.memberData)
            if (!limitLeader || !member->character || member->character->baseId() != limitLeader->baseId()) member->Clear();
}

bool MemberSelectData::IsPresetEnabled(const Data::Party& preset) const {
    const auto leader = preset.GetMorvaLeader();
    return leader && leader->isValid() && (!limitLeader || leader->character->baseId() == limitLeader->baseId());
}

void MemberSelectData::SetPresetData(int index) {
    // An index out of range, as with an empty list, leaves the party and `presetIndex` as they
    // were.
    if (!ListUtility::IsInRange(presetData, index)) return;
    const Data::Party& preset = *presetData[size_t(index)];
    presetIndex = index;
    // Just the units are taken over into the party's own members, so later changes to the party do
    // not reach the preset. The place of a quest's leader stays empty.
    for (ArmyId side : Sides)
        for (int i = 0; i < Data::Side::MemberCapacity; ++i)
            GetPartyMember({side, i})->character = IsNpcLeader({side, i}) ? nullptr : preset.GetSideById(side)->GetCharacter(i);
    if (type == ExecType::GranWarsBrigade) editParty->number = preset.number;
    // Any side but Chaos counts as Law, so the party has a definite leading side.
    if (!npcLeader) editParty->startingSideId = preset.startingSideId == ArmyId::Chaos ? ArmyId::Chaos : ArmyId::Law;
}

void MemberSelectData::SetMorvaLeader(Unit hero, ArmyId sideId) {
    // A hero whom the player does not own changes nothing, not even the limit.
    if (!hero) return;
    // Copied before the move below, which leaves `hero` empty.
    limitLeader = hero;
    GetPartyMember({sideId, LeaderIndex})->character = std::move(hero);
    selectSlot = {sideId, LeaderIndex + 1};
    editParty->startingSideId = sideId;
}

void MemberSelectData::ChangeLeaderSide() {
    const ArmyId other = ToOppositeSide(leaderSide());
    if (limitLeader) {
        // With the hero in Law 0 and Z in Chaos 0, the hero moves to Chaos 0 and Z to Law 0, where
        // Z stays if neutral and is dropped otherwise. Without a limit nobody moves: whoever
        // stands at place 0 of the other side becomes the leader.
        const auto from = GetPartyMember({leaderSide(), LeaderIndex}), to = GetPartyMember({other, LeaderIndex});
        std::swap(from->character, to->character);
        if (from->character && from->character->armyId() != ArmyId::Neutral) from->character = nullptr;
        // Place 0 would be the hero's on the new side, so the selection moves on to place 1.
        if (selectSlot.index == LeaderIndex) ++selectSlot.index;
    }
    editParty->startingSideId = other;
}

void MemberSelectData::ExecAutomaticOrganize(const std::vector<Element>& elements, CharacterSortType sortType,
                                             const std::vector<Data::FateBranchType>& fateBranchTypes) {
    using namespace AutoOrganizer;
    // An imposed leader is skipped in both cases, and a leader brought by a quest takes precedence
    // over a hero of the player's.
    const uint32_t options = npcLeader     ? Zodiatial | SkipLeader | SkipSymbol
                             : limitLeader ? SkipLeader | SkipSymbol | ExclusionLeader
                                           : Zodiatial | SkipSymbol;
    Execute(*editParty, elements, sortType, {ArmyId::Law, ArmyId::Chaos, ArmyId::Neutral}, fateBranchTypes, options);
    // Puts the hero back at the head of the leading side, whatever the automatic choice has done
    // with that place.
    if (limitLeader) SetMorvaLeader(FindOwnCharacter({limitLeader->baseId()}), leaderSide());
    if (!GetLeaderCharacter()) ChangeLeaderSide();  // only one side has found somebody
    // The leading side may have changed, so the selection is derived anew.
    SetDefaultSelectSlot();
}

bool MemberSelectData::IsAllowCreateDecide() const {
    // The list includes the leader a quest brings, so that one alone is enough to fill a side.
    const bool isEverySideFilled = std::ranges::all_of(Sides, [this](ArmyId side) {
        return std::ranges::any_of(GetEditCharacterList(side), [](const Unit& unit) { return unit != nullptr; });
    });
    const uint32_t questId = Global::localData().temporary->currentSelectedQuestId();
    // Quest id 0 means that no quest is selected, and then no rules are checked.
    return isEverySideFilled && GetLeaderCharacter() &&
           (questId == 0 || QuestUtility::IsRuleConditionPassedParty(editParty.get(), questId, false));
}

}  // namespace Orvane
