// The score of the courses (scene 254): how the player stands in this season, who else plays, and the champions of past ones. It is a
// tab of the courses' top screen.
#pragma once

#include "screens/ant/AntSubScene.h"
#include "screens/common/EventPeriod.h"
#include "ui/lists/UIListView.h"
#include "ui/parts/DialogScene.h"

namespace Orvane {

namespace Data {
struct AntScoreData;
}
class AntScoreSceneScript;

class AntPartsScore : public UIPartsBase {
public:
    explicit AntPartsScore(AntScoreSceneScript& screen);
    void Update(float deltaTime) override;

    bool keepsLists = false;  // it was left for a closer look

protected:
    void OnOpen() override;
    void OnClose() override;

private:
    enum class Tab { Top, AroundMe, Champion };

    void AskForRecord();
    void AskForRanking();
    void AskForChampions();
    void AskForMore(int offset, std::function<void(int itemNum)> arrived);
    void ShowAll();
    void SelectTab(Tab newTab);
    void ShowList();
    void ShowRow(int index, int row) const;
    void OpenRewards();
    void OpenSeason(int index);
    void OpenParty(int index);
    const List<NwoAntRankingInfo>& GetPlaces() const;

    AntScoreSceneScript& screen;
    Data::AntScoreData& data;
    UIListView rows;
    PeriodCountdown countdown;
    Tab tab = Tab::Top;
    bool hasPlaces = false, hasChampions = false;  // of this season; the server has told them
};

class AntPartsSeasonRankingDialog : public DialogPartsBase {
public:
    explicit AntPartsSeasonRankingDialog(AntScoreSceneScript& screen);
    void Open(uint32_t season);

private:
    const List<NwoAntRanker>& GetPlaces() const;

    Data::AntScoreData& data;
    UIListView rows;
    uint32_t season = 0;
};

class AntScoreSceneScript : public AntSubScene {
public:
    UIPartsBase* GetParts(AntTopSceneScript::Parts) const override { return partsScore.get(); }
    void OpenSeasonRankingDialog(uint32_t season) { partsDialog->Open(season); }

    // The party with which somebody has reached a place.
    void OpenParty(const NwoAntRanker& ranker, int32_t rank);
    void OpenPartyInfo(const NwoAntParty& party);

    bool RequestOpenDetail(std::function<void()> openDetail) override;
    void ClosedDetail() override;

protected:
    void OnInitialize() override;
    void OnRelease() override;

private:
    std::shared_ptr<AntPartsScore> partsScore;
    std::shared_ptr<AntPartsSeasonRankingDialog> partsDialog;
};

}  // namespace Orvane
