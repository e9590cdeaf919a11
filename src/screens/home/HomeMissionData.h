// The mission boards of the home screen. A board has one or more pages; each page is a group of missions with
// a reward for all of them together. Pages stay the same objects when a reply renews them, so that a dialog
// that shows one sees what has changed.
#pragma once

#include "core/Ordered.h"
#include "net/records/Notice.h"

namespace Orvane {

struct ApiBoardCurrentinfo;

// What the server's mission records say in numbers.
namespace BOARDENUMERATION {
enum : uint32_t { BoardTypeComeback, BoardTypeWelcome, BoardTypeLimited };
enum : uint32_t { StateNone, StateBoardRelease, StateAchievement, StateReceived, StateComplete, StateBeforeTermAchievement };
enum : uint32_t { MissionConditionComplete = 1, MissionConditionQuest = 6, QuestClearBySpecific = 3 };
}  // namespace BOARDENUMERATION

// The progress is never above the target, and the unit is 0 where the progress is shown beside the target.
struct HomeMissionData : NwoBoardMission {
    explicit HomeMissionData(const NwoBoardMission& record);

    uint32_t questId = 0;         // of a mission to clear that quest
    bool isNewlyCleared = false;  // to be stamped before the player's eyes

    bool IsCleared() const { return state >= BOARDENUMERATION::StateAchievement && state <= BOARDENUMERATION::StateComplete; }
    void ApplyProgress(uint32_t newProgress);  // it never falls
};

struct HomeMissionDataList {
    std::optional<HomeMissionData> completeMissionData;  // the reward for the whole page
    std::vector<HomeMissionData> missionDataList;        // by their ids
    bool isAllCleared = false;
    bool isExistNewlyCleared = false;
    int64_t endDate = 0;  // of the board
    int64_t missionStartDate = 0, missionEndDate = 0;
    uint32_t missionType = 0;  // of the board
    uint32_t pageNo = 0;
    bool isHiddenReleased = false;  // its hidden part is about to be shown

    void RepraceData(const std::vector<NwoBoardMission>& records);
    void UpdateData(const std::vector<NwoBoardMission>& records);  // progress alone, of the missions that are there
    std::vector<uint32_t> GetNewlyMissionIds() const;              // those that the player is about to see
    std::vector<uint32_t> GetClearMissionIds() const;
    void ResetNewlyClearedFlag();
    void UpdateMissionState();  // when the hidden part is shown, what was achieved before its term counts

private:
    void AdjustListData();
};

using HomeMissionPages = OrderedMap<uint32_t, std::shared_ptr<HomeMissionDataList>>;  // by their numbers

class HomeMissionAllDataList {
public:
    void ApplyEventNotice(uint32_t boardType, int64_t start, int64_t end) { dates[boardType] = {start, end}; }
    int64_t GetStartDate(uint32_t boardType) const;
    int64_t GetEndDate(uint32_t boardType) const;
    void ApplyEventinfo(const ApiBoardCurrentinfo& reply);

    std::shared_ptr<HomeMissionDataList> GetDataList(uint32_t groupId) const;
    HomeMissionPages GetPageDataList(uint32_t boardType) const;

    // By the `Board` table.
    static uint32_t GetPageNo(uint32_t groupId);
    static uint32_t GetBoardType(uint32_t groupId);
    static std::string GetBoardSpriteName(uint32_t groupId);

private:
    void Apply(const List<NwoBoardMission>& records, void (HomeMissionDataList::*apply)(const std::vector<NwoBoardMission>&));

    void ForgetEnded(const List<NwoBoardMission>& listed);  // the next board of their type has pages of the same numbers

    OrderedMap<uint32_t, std::shared_ptr<HomeMissionDataList>> missionDataDict;  // by group
    std::map<uint32_t, std::pair<int64_t, int64_t>> dates;                       // start and end, by board type
};

}  // namespace Orvane
