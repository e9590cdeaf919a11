#include "screens/gacha/GachaChoiceListView.h"

#include "scenes/GachaChoiceList.h"
#include "ui/animation/UIAnimationController.h"
#include "ui/lists/RankingRow.h"

namespace Orvane {

using namespace UIElement::GachaChoiceList;

GachaChoiceListView::GachaChoiceListView(UISceneBase& scene) : UIPartsBase(scene, Canvas_Content_uiGachaChoice01) {
    GetElement(Canvas_Content_uiGachaChoice01).SetActive(false);
    GetElement(Canvas_Content_uiGachaChoice02).SetActive(false);
    GetElement(Canvas_uiGachaChoice).SetActive(false);
    auto leave = [this](UIEvent& event) {
        if (IsShow() && event.eventType != UIEventType::Off && onPressReturnButton) onPressReturnButton();
    };
    for (uint64_t id : {Btn_BtnFooter_BtnCloses, Canvas_uiGachaChoice}) scene.eventDistributor.AddListenerById(id, leave);
}

void GachaChoiceListView::SetListMode(bool isRankingMode) {
    rootElementId = isRankingMode ? Canvas_Content_uiGachaChoice02 : Canvas_Content_uiGachaChoice01;
}

void GachaChoiceListView::Open() {
    const UIElementObject screen = GetElement(Canvas_uiGachaChoice);
    screen.SetActive(true);
    screen.PlayAnimation("In");
    backKeys.Add(screen);
    UIPartsBase::Open();
}

void GachaChoiceListView::Close(std::function<void()> whenEnded, bool instantly) {
    onEnd = std::move(whenEnded);
    backKeys.RemoveAll();
    GetElement(Canvas_uiGachaChoice).PlayAnimation("Out");
    UIPartsBase::Close();
    if (instantly) GetRoot().GetAnimationController().Stop(outAnimationKey, true);
}

void GachaChoiceListView::OnClosed() {
    GetElement(Canvas_uiGachaChoice).SetActive(false);
    if (auto callback = std::exchange(onEnd, nullptr)) callback();
}

void GachaChoiceListView::SetHeaderText(std::string_view text) { GetElement(Txt_PanelT2_TextHeadline).SetText(text); }
void GachaChoiceListView::SetAttentionText(std::string_view text) { GetElement(Txt_PanelB_TextAttention).SetText(text); }

void GachaChoiceListView::SetOthersListInRanking(bool isShown) {
    GetElement(Img_Ranking_Panel02).SetActive(isShown);
    GetElement(Node_Ranking_Content02).SetActive(isShown);
}

void GachaChoiceListView::SetAggregatePanelInRanking(bool isShown) {
    GetElement(Node_Ranking_aggregate01).SetActive(isShown);
    GetElement(Node_Ranking_Content01).SetActive(!isShown);
}

void GachaChoiceListView::SetRank(int duplicateId, int rank) {
    ShowRankPanel(*GetParent(), SAtlas_RankIconset_Ranking, TxtLabel_Ranking_TextRank, duplicateId, rank);
}

}  // namespace Orvane
