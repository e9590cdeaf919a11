/*
 * Keeps the mission boards as the server reports them, with one shared page object for each group
 * of missions. A reply enters through ApplyEventinfo, which sorts its records by group; a page
 * then rebuilds itself or only raises its progress, and works out its summary flags again in
 * AdjustListData. A page copies its board's end date while a reply is applied, so dates from
 * ApplyEventNotice have to be there first.
 */
#include "screens/home/HomeMissionData.h"

#include "data/GeneralUtility.h"
#include "net/api/Board.h"
#include "tables/Accessor.h"
#include "tables/Guild.h"

namespace Orvane {

using namespace BOARDENUMERATION;

HomeMissionData::HomeMissionData(const NwoBoardMission& record) : NwoBoardMission(record) {
    // For a mission to clear one certain quest the target holds the quest's id: 1203 moves to
    // questId and the target becomes 1. The clamp below needs that new target; against 1203 a
    // progress of 5 would stay 5.
    if (condition_category == MissionConditionQuest && !conditions.empty() && conditions.front() == QuestClearBySpecific)
        questId = std::exchange(target_value, 1);
    progress = std::min(progress, target_value);
    if (is_numerator != 1) unit_type = 0;
    isNewlyCleared = is_new && IsCleared();
}

void HomeMissionData::ApplyProgress(uint32_t newProgress) {
    // With 3 of 10 done, a report of 12 gives 10 and a report of 2 leaves 3. The state is not
    // touched, so reaching the target here does not by itself clear the mission.
    progress = std::max(progress, std::min(newProgress, target_value));
    isNewlyCleared = is_new && IsCleared();
}

void HomeMissionDataList::RepraceData(const std::vector<NwoBoardMission>& records) {
    completeMissionData.reset();
    missionDataList.clear();
    for (const NwoBoardMission& record : records) {
        // Id 0 marks the reward for the whole page, which is kept apart from the list and so does
        // not count for isAllCleared.
        if (record.mission_id == 0) completeMissionData.emplace(record);
        else missionDataList.emplace_back(record);
    }
    AdjustListData();
}

void HomeMissionDataList::UpdateData(const std::vector<NwoBoardMission>& records) {
    for (const NwoBoardMission& record : records) {
        // A record whose id is not in the list is passed over, and so is that of the whole page's
        // reward.
        auto mission = std::ranges::find(missionDataList, record.mission_id, &HomeMissionData::mission_id);
        if (mission != missionDataList.end()) mission->ApplyProgress(record.progress);
    }
    AdjustListData();
}

void HomeMissionDataList::AdjustListData() {
    std::ranges::stable_sort(missionDataList, {}, &HomeMissionData::mission_id);
    isExistNewlyCleared = std::ranges::any_of(missionDataList, &HomeMissionData::isNewlyCleared);
    // all_of is true for an empty list, so the first test keeps a page without missions from
    // counting as cleared.
    isAllCleared = !missionDataList.empty() && std::ranges::all_of(missionDataList, &HomeMissionData::IsCleared);
    missionType = missionDataList.empty() ? 0 : HomeMissionAllDataList::GetBoardType(missionDataList.front().group_id);
}

std::vector<uint32_t> HomeMissionDataList::GetNewlyMissionIds() const {
    const bool hasStarted = GeneralUtility::HasPassed(missionStartDate);
    std::vector<uint32_t> ids;
    // Missions achieved before their term are reported only once the page has started.
    for (const HomeMissionData& mission : missionDataList)
        if (mission.isNewlyCleared || (hasStarted && mission.state == StateBeforeTermAchievement)) ids.push_back(mission.uid);
    if (completeMissionData && completeMissionData->IsCleared() && completeMissionData->is_new) ids.push_back(completeMissionData->uid);
    return ids;
}

std::vector<uint32_t> HomeMissionDataList::GetClearMissionIds() const {
    std::vector<uint32_t> ids;
    for (const HomeMissionData& mission : missionDataList)
        if (mission.IsCleared()) ids.push_back(mission.uid);
    if (completeMissionData && completeMissionData->IsCleared()) ids.push_back(completeMissionData->uid);
    return ids;
}

void HomeMissionDataList::ResetNewlyClearedFlag() {
    for (HomeMissionData& mission : missionDataList) mission.isNewlyCleared = false;
    isExistNewlyCleared = false;
}

void HomeMissionDataList::UpdateMissionState() {
    for (HomeMissionData& mission : missionDataList) {
        // The dialog sets isHiddenReleased when it picks the page. The mission's flag is then
        // raised whatever is_new says, and AdjustListData carries it into isExistNewlyCleared.
        if (!isHiddenReleased || mission.state != StateBeforeTermAchievement) continue;
        mission.state = StateAchievement;
        mission.isNewlyCleared = true;
    }
    AdjustListData();
}

int64_t HomeMissionAllDataList::GetStartDate(uint32_t boardType) const {
    auto found = dates.find(boardType);
    return found == dates.end() ? 0 : found->second.first;
}

int64_t HomeMissionAllDataList::GetEndDate(uint32_t boardType) const {
    auto found = dates.find(boardType);
    return found == dates.end() ? 0 : found->second.second;
}

void HomeMissionAllDataList::ApplyEventinfo(const ApiBoardCurrentinfo& reply) {
    if (!reply.response) return;
    // Replacement goes first, so that progress in the same reply lands on the rebuilt pages.
    if (reply.response->replace.present) {
        Apply(reply.response->replace.board_mission_list, &HomeMissionDataList::RepraceData);
        ForgetEnded(reply.response->replace.board_mission_list);
    }
    if (reply.response->update.present) Apply(reply.response->update.board_mission_list, &HomeMissionDataList::UpdateData);
}

void HomeMissionAllDataList::Apply(const List<NwoBoardMission>& records,
                                   void (HomeMissionDataList::*apply)(const std::vector<NwoBoardMission>&)) {
    // RepraceData clears the page at each call, so the records of a group must reach it together,
    // not one by one.
    OrderedMap<uint32_t, std::vector<NwoBoardMission>> groups;
    for (const NwoBoardMission& record : records) groups[record.group_id].push_back(record);
    for (const auto& [groupId, group] : groups) {
        auto& data = missionDataDict[groupId];
        if (!data) data = std::make_shared<HomeMissionDataList>();
        ((*data).*apply)(group);
        // The type is known only after the call above, since AdjustListData sets it.
        data->endDate = GetEndDate(data->missionType);
        data->pageNo = GetPageNo(groupId);
        data->missionStartDate = group.front().start_date;
        data->missionEndDate = group.front().end_date;
    }
}

void HomeMissionAllDataList::ForgetEnded(const List<NwoBoardMission>& listed) {
    for (auto board = missionDataDict.begin(); board != missionDataDict.end();) {
        const auto& [groupId, data] = *board;
        const bool hasEnded = data->missionEndDate > 0 && GeneralUtility::HasPassed(data->missionEndDate);
        // An ended page goes only when the reply lists its board type but not its group. If groups
        // 21 and 22 have ended and the reply brings 31 of the same type, both go; without a
        // successor they stay.
        const bool isReplaced =
            std::ranges::any_of(listed, [&](const auto& record) { return GetBoardType(record.group_id) == data->missionType; }) &&
            !std::ranges::count(listed, groupId, &NwoBoardMission::group_id);
        board = hasEnded && isReplaced ? missionDataDict.Remove(board) : std::next(board);
    }
}

std::shared_ptr<HomeMissionDataList> HomeMissionAllDataList::GetDataList(uint32_t groupId) const {
    const auto* found = missionDataDict.Find(groupId);
    return found ? *found : nullptr;
}

HomeMissionPages HomeMissionAllDataList::GetPageDataList(uint32_t boardType) const {
    HomeMissionPages pages;
    for (const auto& [groupId, data] : missionDataDict)
        if (data->missionType == boardType) pages.Add(data->pageNo, data);
    return pages;
}

static BOARD FindBoard(uint32_t groupId) {
    for (const BOARD& row : Accessor::Board)
        if (row.uid != 0 && row.groupId == groupId) return row;
    // A group that the table lacks counts as page 1, so its page still has a number to be stored
    // under.
    BOARD none;
    none.pageNo = 1;
    return none;
}

uint32_t HomeMissionAllDataList::GetPageNo(uint32_t groupId) { return FindBoard(groupId).pageNo; }
uint32_t HomeMissionAllDataList::GetBoardType(uint32_t groupId) { return FindBoard(groupId).boardType; }
std::string HomeMissionAllDataList::GetBoardSpriteName(uint32_t groupId) { return std::string(FindBoard(groupId).headerBanner); }

}  // namespace Orvane
