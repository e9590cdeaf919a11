// The missions of an event of Ant courses.
#pragma once

#include "net/records/Ant.h"

namespace Orvane {

struct ApiAntBattlefinish;
struct ApiAntEventinfo;

namespace Data {

struct AntMissionData : NwoAntMission {
    bool isNewlyCleared = false;  // until the dialog has shown it
    uint32_t unitType() const { return is_numerator == 1 ? unit_type : 0; }
};

class AntMissionDataList {
public:
    std::optional<AntMissionData> completeMissionData;  // the reward for all of them
    std::vector<AntMissionData> missionDataList;
    bool isAllCleared = false;
    bool isExistNewlyCleared = false;
    int64_t endDate = 0;

    void ApplyEventinfo(const ApiAntEventinfo& api);
    // What a battle advanced waits for the next list, so that it shows as newly cleared there.
    void ApplyAntBattlefinish(const ApiAntBattlefinish& api);
    void ResetNewlyClearedFlag();

private:
    void Advance(const List<NwoAntMission>& missions);

    std::map<std::pair<uint32_t, uint32_t>, uint32_t> newProgress;  // by group, another one each season, and mission
};

}  // namespace Data
}  // namespace Orvane
