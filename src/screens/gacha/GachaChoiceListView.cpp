/*
 * Wraps the widgets of the choice list in small setters for the layout, texts, panels and rank
 * labels, and passes a press of the close button on to `onPressReturnButton`. It holds no prizes
 * and does not check which layout is active, so the caller picks the mode and then sets the parts
 * that belong to it.
 */
#include "screens/gacha/GachaChoiceListView.h"

#include "scenes/GachaChoiceList.h"
#include "ui/lists/RankingRow.h"

namespace Orvane {

using namespace UIElement::GachaChoiceList;

GachaChoiceListView::GachaChoiceListView(UISceneBase& scene) : DialogPartsBase(scene, Canvas_uiGachaChoice, 0, Btn_BtnFooter_BtnCloses) {
    // Starts as the plain list until the caller asks for the ranking.
    SetListMode(false);
    OnClick(Btn_BtnFooter_BtnCloses, [this] {
        // The function is looked up at the press, so it may be set after construction or left
        // empty.
        if (onPressReturnButton) onPressReturnButton();
    });
}

void GachaChoiceListView::SetListMode(bool isRankingMode) {
    GetElement(Canvas_Content_uiGachaChoice01).SetActive(!isRankingMode);
    GetElement(Canvas_Content_uiGachaChoice02).SetActive(isRankingMode);
}

void GachaChoiceListView::SetHeaderText(std::string_view text) { GetElement(Txt_PanelT2_TextHeadline).SetText(text); }
void GachaChoiceListView::SetAttentionText(std::string_view text) { GetElement(Txt_PanelB_TextAttention).SetText(text); }

void GachaChoiceListView::SetOthersListInRanking(bool isShown) {
    GetElement(Img_Ranking_Panel02).SetActive(isShown);
    GetElement(Node_Ranking_Content02).SetActive(isShown);
}

// The two nodes are always opposites, so showing one hides the other.
void GachaChoiceListView::SetAggregatePanelInRanking(bool isShown) {
    GetElement(Node_Ranking_aggregate01).SetActive(isShown);
    GetElement(Node_Ranking_Content01).SetActive(!isShown);
}

void GachaChoiceListView::SetRank(int duplicateId, int rank) {
    ShowRankPanel(*GetParent(), SAtlas_RankIconset_Ranking, TxtLabel_Ranking_TextRank, duplicateId, rank);
}

}  // namespace Orvane
