// The header of the raid screens (scene 131), and what the server said last about the raid that runs.
#pragma once

#include "net/records/Raid.h"
#include "ui/parts/UIPartsBase.h"

namespace Orvane {

struct ApiRaidGeteventinfo;

class RaidCommonSceneScript : public UISceneBase {
public:
    enum class Type { Top, Change, Ranking, Progress, Record };  // which screen it is for

    static RaidCommonSceneScript* Find();  // none while it is not there
    void Open(Type type);
    void Close();

    void SetApiRaidGeteventinfoResponse(const ApiRaidGeteventinfo& api);
    NwoRaidEventInfo eventInfoData;  // without a name: none runs
    NwoRaidDailyBuff dailyBuffData;
    int32_t totalStageRankExp = 0;
    List<NwoRaidSpecialMission> raidSpecialMissions;
    bool isWeeklyMission = false;
    std::string GetEventEndTime() const;

    bool CheckSpecialMission() const { return !raidSpecialMissions.empty(); }
    std::vector<uint32_t> UpdateSpecialMissions();  // takes over what the session has heard of them; answers those accomplished

    void SetTitleName(std::string_view title);  // in place of the event; empty: the event again
    void SetDailyBuffActive(bool isActive);     // unless it favours nobody
    void SetBoostCount(int nowCount, int maxCount);

    static std::string GetBuffSprite(const NwoRaidDailyBuff& buff);  // whom it favours; empty: nobody

protected:
    void OnInitialize() override;

private:
    void ShowStageRank();
    void ShowEvent();

    std::shared_ptr<UIPartsBase> page;
};

}  // namespace Orvane
