// What a summoning lets the player choose from: a plain list, or a ranking with its first places and the others.
// Its screen fills the grids.
#pragma once

#include "ui/parts/DialogScene.h"

namespace Orvane {

class GachaChoiceListView : public DialogPartsBase {
public:
    explicit GachaChoiceListView(UISceneBase& scene);
    std::function<void()> onPressReturnButton;

    void SetListMode(bool isRankingMode);

    void SetHeaderText(std::string_view text);
    void SetAttentionText(std::string_view text);
    void SetOthersListInRanking(bool isShown);
    void SetAggregatePanelInRanking(bool isShown);  // in place of the first ranks, while they are being counted
    void SetRank(int duplicateId, int rank);        // of a copy of the ranking's frame
};

}  // namespace Orvane
