// Who has done most in the raid that runs (scene 173): those who strike Morva down, and those who become one. Each ranking shows
// its first places, which come in pages, those around the player's own, and the champions of past seasons.
#pragma once

#include "net/records/Raid.h"
#include "screens/common/EventPeriod.h"
#include "screens/raid/RaidSceneBase.h"
#include "ui/lists/ReusingLayoutController.h"

namespace Orvane {

class RaidRankingSceneScript : public RaidSceneBase, public IUsingDetail {
public:
    bool RequestOpenDetail(std::function<void()> openDetail) override;
    void ClosedDetail() override;

protected:
    void OnPreAwake() override;
    void OnInitialize() override;
    void OnUpdate() override;
    void OnInEventPreStart() override;
    void OnInEventPost() override;

private:
    enum Kind { Creator, Suppression, KindCount };
    enum class Tab { Top, AroundMe, Champion };
    struct Ranking {
        List<NwoRaidRankingInfo> top, aroundMe;
        List<NwoRaidRanker> champions;
        List<NwoMorvaRankingReward> rewards;
        int64_t score = 0;
        int32_t ownRank = 0;
        bool isOffsetEnd = false;  // there are no more pages
    };

    void CallApiRaidRanking();
    void CallApiRaidOffsetRanking();
    void SelectRanking(Kind kind);
    void SelectTab(Tab newTab);
    void ShowList();
    void ShowRow(int index, int row);
    void OpenRewards(Kind kind);
    void OpenSeason(int row);

    Ranking& selected() { return rankings[selectedRanking]; }
    const List<NwoRaidRankingInfo>& places() { return tab == Tab::Top ? selected().top : selected().aroundMe; }

    std::array<Ranking, KindCount> rankings;
    Kind selectedRanking = Suppression;
    Tab tab = Tab::Top;
    ReusingLayoutController rows;
    bool isNetwork = false;   // a page is on its way
    PeriodCountdown countdown{*this};
};

}  // namespace Orvane
