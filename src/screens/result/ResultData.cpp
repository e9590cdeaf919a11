/*
 * Turns the outcome of a battle, or the server's answer to raids fought at once, into the one
 * record that the result screen counts up from. A ResultDataSetupParameter is filled first; the
 * ResultData constructor then compares the old values in it with the new ones and derives the
 * counts of both ranks and of the units. For quick raids, SetupPreApiRaidQuick must run before the
 * request and ApplyApiRaidQuick after it. The player's rank is read from the live user data, so
 * that must already be up to date when a ResultData is made.
 */
#include "screens/result/ResultData.h"

#include "core/Global.h"
#include "data/Battle.h"
#include "data/ErrorReport.h"
#include "data/ItemUtility.h"
#include "data/LocalData.h"
#include "data/Temporary.h"
#include "net/api/Raid.h"
#include "screens/result/ResultUtility.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/Morva.h"

namespace Orvane {

// --- What it is made from

void ResultDataSetupParameter::ApplyBattleResult(const Battle::Result& result) {
    // Copies only the part shared with the battle's result. The three flags belong to this struct
    // and are set one by one.
    Gains::operator=(result);
    isRaidBattle = result.IsRaidBattle();
    isRaidBattleAndNotWon = result.IsRaidBattleAndNotWon();
    isTotalDamageAndTurnVisible = true;
}

void ResultDataSetupParameter::SetupPreApiRaidQuick() {
    Data::LocalData& player = Global::localData();
    // Has to be copied before the answer changes the user data, because CountRank later takes the
    // difference between the two as the gain.
    userDataOld = player.userData();
    player.temporary->SetCurrentSelectedQuestId(0);
    player.temporary->supportCharacter = nullptr;  // that of the last battle
    player.temporary->PreserveBattleMember();
    Battle::ResultUtility::PreservePartyCharacterData(partyCharactersLaw, partyCharactersChaos);
}

void ResultDataSetupParameter::ApplyApiRaidQuick(const ApiRaidQuick& api) {
    // The names refer to the parts of the answer and copy nothing, so they are valid only as long
    // as the answer is.
    const auto& [replace, update, insert] = std::tie(api.response->replace, api.response->update, api.response->insert);
    attackScore = replace.attack_score;
    attackBonusScore = replace.bonus_score;
    stageRankExpBefore = replace.before_stage_rank_exp;
    stageRankExpAfter = replace.total_stage_rank_exp;
    dropItemList = ItemUtility::ConvertToDataItemAllList(replace.drop, true);
    bondRewardItemList = {replace.bond_reward_list.begin(), replace.bond_reward_list.end()};
    updatePartyBonds = Battle::ResultUtility::ConvertToResultBondUpdateData(replace.character_get_bond_point_list);
    zenbelDataList = replace.zenbel_meter_consume_result;
    updatedPartyCharacters = DataUtility::CreateCharacterTotalInfoDictionary(update.character_list, update.character_base_list)
                                 .value_or(DataUtility::TotalInfos());
    newItemList = {insert.item_list.begin(), insert.item_list.end()};
    newSymbolList = insert.symbol_list;
    isRaidBattle = true;
    // With these two off, ResultChoices offers no call for help, and the screen hides damage and
    // turns, which stay at 0 on this path.
    isRaidBattleAndNotWon = isTotalDamageAndTurnVisible = false;
    // Without a support unit, CreateUnit leaves the ninth place invalid.
    partyCharacterSupport = updatedPartyCharacterSupport = nullptr;
    lastRescueRequestAt = 0;
}

// --- What counts up

static CountUp CountRank(const NwoUser& before, const NwoUser& now) {
    // The function is asked for the points at which a rank is reached. If the rank below is
    // already the highest, there are none, and PointAtMax says so: with a top rank of 100, that
    // happens from 101 on.
    return {before.rank, before.sum_exp, int64_t(now.sum_exp) - before.sum_exp, [](int32_t rank) {
                return DataUtility::IsPlayerRankMax(rank - 1) ? CountUp::PointAtMax : DataUtility::GetPlayerRankExpForRankUp(rank);
            }};
}

static CountUp CountStageRank(int64_t before, int64_t now) {
    return {DataUtility::GetMorvaRankFromExp(before), before, now - before, [](int32_t rank) {
                // The rank below 0 would wrap to a huge row number once it is unsigned, so it is
                // held at 0.
                const bool isBeyond = RowOrEmpty(Accessor::MorvaStageRank, uint32_t(std::max(rank - 1, 0))).isMaxStageRank;
                return isBeyond ? CountUp::PointAtMax : DataUtility::GetPlayerStageRankExpForRankUp(rank);
            }};
}

static CountUp CountExp(std::shared_ptr<const Data::CharacterTotalInfo> old, const Data::CharacterTotalInfo& now) {
    const int32_t before = old->characterTotalExp;
    // The function holds its own share of old, which therefore lives as long as the count that
    // asks it.
    return {old->level, before, int64_t(now.characterTotalExp) - before,
            [old](int32_t level) { return level > old->GetMaxLevel() ? CountUp::PointAtMax : old->CalculateTotalExp(level); }};
}

// At the end of the gauge, each turn round it has brought a reward, and whoever has one is seen to earn it.
static CountUp CountBond(const Data::CharacterTotalInfo& old, const Data::CharacterTotalInfo& now, int32_t rewardCount) {
    constexpr int32_t HighestBeforeEvolution = 4;
    // The bond gauge starts again after each full turn, so the turns have to be added back. With a
    // turn of 1000, from 900 before to 100 now and one reward, the gain is 100 + 1000 - 900 = 200.
    const int64_t gained = now.GetBondPoint() + int64_t(rewardCount) * DataUtility::GetExpForMaxBondLevelLoop() - old.GetBondPoint();
    // The count starts at level 1 at the lowest. It stops at level 4 unless the unit has evolved
    // or has earned a reward.
    return {std::max(old.bond, 1), old.GetBondPoint(), gained, DataUtility::GetExpForBondLevelUp,
            now.evolution || rewardCount ? INT32_MAX : HighestBeforeEvolution};
}

static void ReportBond(std::string_view who, const Data::CharacterTotalInfo& unit) {
    ErrorReport::Log(std::string(who) + " player info \nserverId: " + std::to_string(unit.serverId) +
                     "\nbaseId: " + std::to_string(unit.baseId()) + "\ntotalExp: " + std::to_string(unit.characterTotalExp) +
                     "\ncurrentExp: " + std::to_string(unit.characterExp) + "\nbondPoint: " + std::to_string(unit.GetBondPoint()) + "\n");
}

ResultCharacterData ResultData::CreateUnit(int unitIndex) const {
    const bool isSupport = unitIndex == SupporterUnitIndex;
    // Places 0 to 3 are law and 4 to 7 chaos, so 6 is slot 2 of chaos. The supporter's 8 would
    // give slot 0 of chaos, which is why isSupport is asked before the slot is used.
    const auto& side = unitIndex < UnitCountPerSide ? partyCharactersLaw : partyCharactersChaos;
    const auto slot = size_t(unitIndex % UnitCountPerSide);
    ResultCharacterData unit;
    unit.old = isSupport ? partyCharacterSupport : slot < side.size() ? side[slot] : nullptr;
    if (!unit.old) return unit;
    const auto updated = updatedPartyCharacters.find(unit.old->serverId);
    // The server may say nothing of them.
    const auto helper = updatedPartyCharacterSupport ? updatedPartyCharacterSupport : partyCharacterSupport;
    const auto now = isSupport ? helper : updated != updatedPartyCharacters.end() ? updated->second : nullptr;
    // Here old is already set while isValid is still false: the unit can be shown, but has nothing
    // to count up.
    if (!now) return unit;
    // Bond points that have not grown are reported, except at their maximum or where the
    // supporter's old record stands in for a new one. The unit is still counted afterwards.
    if (now != partyCharacterSupport && unit.old->GetBondPoint() >= now->GetBondPoint() && !now->IsMaxBondPoint()) {
        ErrorReport::Error("Quest Result Warning");
        ReportBond("old", *unit.old);
        ReportBond("result", *now);
    }
    unit.isValid = true;
    if (!isSupport) unit.exp = CountExp(unit.old, *now);
    unit.bond = CountBond(*unit.old, *now, GetBondRewardCount(now->relatedBaseId()));
    const auto bondGained = updatePartyBonds.find(now->baseId());
    if (bondGained != updatePartyBonds.end()) unit.bondGainedForDisp = uint32_t(bondGained->second);
    return unit;
}

int32_t ResultData::GetBondRewardCount(uint32_t characterBaseId) const {
    return int32_t(std::ranges::count(bondRewardItemList, characterBaseId, &Data::DataItem::parameter));
}

ResultData::ResultData(const ResultDataSetupParameter& parameter)
    : ResultDataSetupParameter(parameter),
      rank(CountRank(userDataOld, Global::localData().userData())),
      stageRank(CountStageRank(stageRankExpBefore, stageRankExpAfter)) {
    // Runs in the body, when the lists that CreateUnit searches have been copied into the base.
    for (int i = 0; i < UnitCountAll; ++i) units[size_t(i)] = CreateUnit(i);
}

static ResultDataSetupParameter From(const Battle::Result& result) {
    ResultDataSetupParameter parameter;
    parameter.ApplyBattleResult(result);
    return parameter;
}

ResultData::ResultData(const Battle::Result& result) : ResultData(From(result)) {
    turnCount = result.data.turnCount;
    totalDamage = result.data.totalDamage;
    clearMissionListOld = result.clearMissionListOld;
    startingSideId = result.startingSideId;
    updateSupportBond = result.updateSupportBond;
    supportUserName = result.supportUserName;
    supportFollow = result.supportFollow;
    // Otherwise the id stays 0, and ResultChoices does not offer the repeat.
    if (result.isRestartable && ResultUtility::IsPossibleToRestartAtResult()) battleIdForRestart = result.battleData().id;
}

}  // namespace Orvane
