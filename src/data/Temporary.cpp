/*
 * Holds what one screen leaves for a later one: the selected quest, the raid target, the members
 * sent to battle and a destiny bonus that is about to change. Two orders matter. The quest has to
 * be selected before `PreserveBattleMember`, which reads its side, and
 * `SetDestinyBonusProductionDataPre` has to run before the bonus changes, so that
 * `SetDestinyBonusProductionData` can compare afterwards.
 */
#include "data/Temporary.h"

#include "core/ListUtility.h"
#include "data/DataUtility.h"
#include "data/DestinyBonusUtility.h"
#include "data/LocalData.h"
#include "data/Party.h"
#include "net/records/Quest.h"
#include "tables/Morva.h"

namespace Orvane::Data {

void Temporary::SetCurrentSelectedQuestId(uint32_t questId) {
    selectedQuestId = questId;
    // The result belonged to the quest selected before.
    currentSelectedQuestResult = false;
}

void Temporary::SetRaidTargetMorvaId(int32_t morvaId) {
    targetMorvaId = morvaId;
    // A raid target takes the place of a quest, so the selection and its result are dropped.
    SetCurrentSelectedQuestId(0);
}

uint32_t Temporary::GetMorvaRankFromNwoMorvaDetailInfo() const {
    if (!raidTargetMorvaDetail) return 0;
    // Turns the rank number from the server into the uid of its table row. A rank that the table
    // lacks gives 0, the same as no detail at all.
    auto row =
        std::ranges::find(Accessor::MorvaRank, raidTargetMorvaDetail->morva_rank, [](const MORVARANK& rank) { return int32_t(rank.rank); });
    return row != Accessor::MorvaRank.end() ? row->uid : 0;
}

void Temporary::PreserveBattleMember() {
    const LocalData& local = LocalData::Instance();
    ArmyId entry = DataUtility::GetQuestEntryArmyId(selectedQuestId);
    // Comes before the check of the party, so that without one both lists end up empty instead of
    // keeping earlier members.
    ResetBattleMemberServerIds();
    auto party = ListUtility::IsInRange(local.parties, local.currentPartyIndex) ? local.parties[size_t(local.currentPartyIndex)] : nullptr;
    if (!party) return;
    // Side 0 is law and side 1 is chaos. A quest bound to neither fills both lists.
    if (entry != ArmyId::Chaos) battleMemberServerIdsLaw = party->sides[0].CreateServerIdList(false);
    if (entry != ArmyId::Law) battleMemberServerIdsChaos = party->sides[1].CreateServerIdList(false);
}

void Temporary::ResetBattleMemberServerIds() {
    battleMemberServerIdsLaw.clear();
    battleMemberServerIdsChaos.clear();
}

void Temporary::SetDestinyBonusProductionDataPre(uint32_t characterBaseId) {
    // Base id 0 leaves an earlier snapshot as it was.
    if (characterBaseId == 0) return;
    destinyBonusProductionCharacterBaseId = characterBaseId;
    destinyBonusProductionCharacterPreviousStatus = DestinyBonusUtility::GetDestinyBonusStatusFromBaseId(characterBaseId);
    destinyBonusProductionCharacterPreviousLevel = DestinyBonusUtility::GetDestinyBonusLevelFromBaseId(characterBaseId);
}

void Temporary::SetDestinyBonusProductionData(uint32_t characterBaseId, DestinyBonusProductionTiming timing) {
    // A bonus that isn't enabled ranks as -1, below level 0, so enabling one counts as a raise
    // even at level 0.
    auto rank = [](int32_t status, int32_t level) { return status == CharacterDestinyBonus::StatusEnable ? level : -1; };
    int32_t now = rank(DestinyBonusUtility::GetDestinyBonusStatusFromBaseId(characterBaseId),
                       DestinyBonusUtility::GetDestinyBonusLevelFromBaseId(characterBaseId));
    int32_t before = rank(destinyBonusProductionCharacterPreviousStatus, destinyBonusProductionCharacterPreviousLevel);
    // The snapshot has to be of the same character, or the two ranks can't be compared.
    bool isRaised = characterBaseId != 0 && characterBaseId == destinyBonusProductionCharacterBaseId && now > before;
    // After a raise the snapshot stays, with the old level still readable; otherwise everything is
    // cleared.
    if (isRaised) destinyBonusProductionTiming = timing;
    else ResetDestinyBonusProductionData();
}

void Temporary::ResetDestinyBonusProductionData() {
    destinyBonusProductionTiming = DestinyBonusProductionTiming::None;
    destinyBonusProductionCharacterBaseId = 0;
    destinyBonusProductionCharacterPreviousStatus = 0;
    destinyBonusProductionCharacterPreviousLevel = 0;
}

}  // namespace Orvane::Data
