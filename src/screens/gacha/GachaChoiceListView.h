// What a summoning lets the player choose from: a plain list, or a ranking with its first places and the others.
// Its screen fills the grids.
#pragma once

#include "ui/event/InputBackKeyController.h"
#include "ui/parts/UIPartsBase.h"

namespace Orvane {

class GachaChoiceListView : public UIPartsBase {
public:
    explicit GachaChoiceListView(UISceneBase& scene);
    std::function<void()> onPressReturnButton;

    void SetListMode(bool isRankingMode);  // before it opens
    void Open() override;
    void Close(std::function<void()> onEnd, bool instantly);

    void SetHeaderText(std::string_view text);
    void SetAttentionText(std::string_view text);
    void SetOthersListInRanking(bool isShown);
    void SetAggregatePanelInRanking(bool isShown);  // in place of the first ranks, while they are being counted
    void SetRank(int duplicateId, int rank);        // of a copy of the ranking's frame

protected:
    void OnClosed() override;

private:
    std::function<void()> onEnd;
    BackKeyElementRegister backKeys;
};

}  // namespace Orvane
