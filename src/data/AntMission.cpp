/*
 * Keeps the event's missions and flags those that have reached their target. Both replies put
 * their progress into newProgress, but only ApplyEventinfo merges it into the missions and works
 * out the flags, so what a battle brought waits there until the next event info.
 */
#include "data/AntMission.h"

#include "net/api/Ant.h"

namespace Orvane::Data {

void AntMissionDataList::ApplyEventinfo(const ApiAntEventinfo& api) {
    if (api.response) {
        const auto& reply = api.response->replace;
        if (reply.ant_event_info.present) endDate = reply.ant_event_info.end_data;
        // A reply without a list keeps the old missions, while an empty list clears them.
        if (reply.mission_list != nullptr) {
            completeMissionData.reset();
            missionDataList.clear();
            for (const NwoAntMission& mission : reply.mission_list) {
                // The entry with id 0 stays out of missionDataList, so it does not count towards
                // isAllCleared.
                if (mission.mission_id == 0) completeMissionData = {mission};
                else missionDataList.push_back({mission});
            }
        }
        Advance(api.response->update.mission_list);
    }
    std::ranges::stable_sort(missionDataList, {}, &AntMissionData::mission_id);
    // The exchange empties newProgress before the loop, so each entry is used once, and one
    // without a matching mission is dropped.
    for (const auto& [id, progress] : std::exchange(newProgress, {})) {
        auto mission =
            std::ranges::find(missionDataList, id, [](const AntMissionData& one) { return std::pair(one.group_id, one.mission_id); });
        if (mission == missionDataList.end()) continue;
        // Progress does not go back: a list that says 7 and waiting news of 5 leave 7.
        mission->progress = std::max(mission->progress, progress);
        mission->isNewlyCleared = mission->progress >= mission->target_value;
    }
    isExistNewlyCleared = std::ranges::any_of(missionDataList, &AntMissionData::isNewlyCleared);
    // The check for an empty list is needed because all_of is true when there is nothing to test.
    isAllCleared = !missionDataList.empty() && std::ranges::all_of(missionDataList, [](const AntMissionData& mission) {
        return mission.progress >= mission.target_value;
    });
}

void AntMissionDataList::ApplyAntBattlefinish(const ApiAntBattlefinish& api) {
    if (api.response) Advance(api.response->update.mission_list);
}

void AntMissionDataList::Advance(const List<NwoAntMission>& missions) {
    for (const NwoAntMission& mission : missions) {
        if (mission.mission_id == 0) continue;
        uint32_t& progress = newProgress[{mission.group_id, mission.mission_id}];
        // A new key starts at 0, and of several reports the highest stays.
        progress = std::max(progress, mission.progress);
    }
}

void AntMissionDataList::ResetNewlyClearedFlag() {
    for (AntMissionData& mission : missionDataList) mission.isNewlyCleared = false;
    isExistNewlyCleared = false;
}

}  // namespace Orvane::Data
