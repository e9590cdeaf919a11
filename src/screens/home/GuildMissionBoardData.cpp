/*
 * Turns the server's records of a season into boards, splitting off the mission that stands for
 * each whole board, and finds the board being worked on.
 */
#include "screens/home/GuildMissionBoardData.h"

#include "screens/home/HomeMissionData.h"

namespace Orvane {

GuildMissionBoardData::GuildMissionBoardData(const NwoGuildMissionBoard& record) : boardUid(record.mission_board_uid) {
    for (const NwoGuildBoardMission& mission : record.missions) {
        // Should a board hold several of these, the last one stays.
        if (mission.condition_category == BOARDENUMERATION::MissionConditionComplete) completeMissionData = GuildMissionData{mission};
        else missions.push_back({mission});
    }
}

GuildMissionBoardDataList::GuildMissionBoardDataList(bool currentSeason, int64_t startDate, int64_t endDate, int64_t memberJoinDate,
                                                     const List<NwoGuildMissionBoard>& boardMissionList)
    : currentSeason(currentSeason), startDate(startDate), endDate(endDate), memberJoinDate(memberJoinDate) {
    for (const NwoGuildMissionBoard& board : boardMissionList)
        if (board.missions != nullptr) list.emplace_back(board);
    // The first board not completed is the current one. With three boards, two of them completed,
    // that is index 2; with all three completed, 3 is held down to 2. An empty list gives min(0,
    // -1), hence -1.
    const auto open = std::ranges::find_if_not(list, &GuildMissionBoardData::isCompleted);
    currentBoardIndex = std::min(int(open - list.begin()), int(list.size()) - 1);
}

}  // namespace Orvane
