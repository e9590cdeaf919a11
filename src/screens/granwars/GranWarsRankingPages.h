// The lobby's honours: how the guilds stand, and what a team's wins bring.
#pragma once

#include "net/records/GranWars.h"
#include "ui/lists/UIListView.h"
#include "ui/parts/UIPartsBase.h"

namespace Orvane {

class GranWarsRankingListPage : public UIPartsBase {
public:
    GranWarsRankingListPage(UISceneBase& screen, UISceneBase& scene);

protected:
    void OnOpen() override;

private:
    void ShowGuild(int step);
    void ShowList(bool isAround);
    void ShowRow(int index, int copy);

    List<NwoGranWarsRankingGuildData> guilds;  // the player's
    List<NwoGranWarsRankingData> top, shown;
    int currentGuildIdx = 0;
    bool isAround = false;
    std::optional<UIListView> rows;
};

class GranWarsRewardListPage : public UIPartsBase {
public:
    GranWarsRewardListPage(UISceneBase& screen, UISceneBase& scene);

protected:
    void OnOpen() override;
};

}  // namespace Orvane
