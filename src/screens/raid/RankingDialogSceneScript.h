// The first places of a past season, over the ranking (scene 292).
#pragma once

#include "net/records/Raid.h"
#include "ui/lists/UIListView.h"
#include "ui/parts/DialogScene.h"

namespace Orvane {

class RankingDialogSceneScript : public UISceneBase {
public:
    // `raidType` as the server calls it. `onOpened` runs also when there is nothing to show.
    static void Open(uint32_t season, uint32_t seasonId, int32_t raidType, std::function<void()> onOpened);

protected:
    void OnInitialize() override;

private:
    void Show(uint32_t season, int32_t raidType, List<NwoRaidRanker> ranking);

    std::shared_ptr<DialogPartsBase> dialog;
    std::optional<UIListView> rows;
    List<NwoRaidRanker> rankingList;
    int scoreTitle = 0;
};

}  // namespace Orvane
