/*
 * Opens a page of prize icons, either as one grid or as ranked places with the rest beneath them.
 * Show borrows the scene and stores the choice, then Open sets the texts, picks the layout and
 * fills the grids through ShowIcon. The stored choice stays in use while the page is open, as each
 * press reads its `onChosen`. Requests for a prize's details go to the owner's screen first and
 * then to this one.
 */
#include "screens/gacha/GachaChoiceListSceneScript.h"

#include "core/Global.h"
#include "core/SceneController.h"
#include "data/MessageManager.h"
#include "scenes/GachaChoiceList.h"
#include "screens/icons/IconListModule.h"
#include "screens/ranking/UseRateRankingListSceneScript.h"
#include "tables/Scenes.h"
#include "ui/lists/RankingRow.h"
#include "ui/parts/OpenOver.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::GachaChoiceList;
using Self = GachaChoiceListSceneScript;

SCENE_SCRIPT(GachaChoiceListSceneScript);

void Self::Show(uint32_t ownerSceneId, GachaChoice choice) {
    Borrow<Self>(SceneId, Owner::Nobody(), [ownerSceneId, choice = std::move(choice)](Self& screen) {
        // An open page keeps its choice, and a second request is dropped.
        if (screen.page->IsShow()) return;
        screen.ownerSceneId = ownerSceneId;
        screen.choice = choice;
        screen.Open();
    });
}

// Gives null if the scene is not found, its page has not been made yet or the page is not shown,
// so callers need only one check.
Self* Self::FindOpen() {
    auto* screen = Global::sceneController().FindSceneBase<Self>(SceneId);
    return screen && screen->page && screen->page->IsShow() ? screen : nullptr;
}

// ShowIcon copies its icons from this scene.
void Self::OnPreAwake() { Needs({SCENES::IconSet}); }

void Self::OnInitialize() {
    page = std::make_shared<DialogPartsBase>(*this, Canvas_uiGachaChoice, 0, Btn_BtnFooter_BtnCloses);
    page->Initialize();
}

void Self::Open() {
    // The presence of `onChosen` alone decides between the words for choosing and those for
    // looking.
    const bool isRanking = !choice.ranking.empty(), isChoice = bool(choice.onChosen);
    auto say = [](const std::string& own, int usual) { return own.empty() ? MessageManager::GetMessage(usual) : own; };
    GetElement(Txt_PanelT2_TextHeadline)
        .SetText(say(choice.header, isChoice ? MsgId::UIStepupGachaChoiceListHeadline : MsgId::UIStepupGachaChoiceViewListHeadline));
    GetElement(Txt_PanelB_TextAttention)
        .SetText(say(choice.attention, isChoice ? MsgId::UIStepupGachaChoiceListAttention : MsgId::UIStepupGachaChoiceViewListAttention));
    page->closeCallback = choice.onClosed;
    page->Open();
    GetElement(Canvas_Content_uiGachaChoice01).SetActive(!isRanking);
    GetElement(Canvas_Content_uiGachaChoice02).SetActive(isRanking);

    // Runs on through both lists while the copy index starts again at 0: after three ranked prizes
    // numbered 0 to 2, the first of the others is copy 0 with number 3.
    int number = 0;
    FillList(Node_Content01_RankIconset, choice.ranking.size(), [&](int i) {
        ShowRankPanel(*this, SAtlas_RankIconset_Ranking, TxtLabel_Ranking_TextRank, i, i + 1);
        ShowIcon(Node_RankIconset_IconSetPosition, i, number++, choice.ranking[size_t(i)]);
    });
    GetElement(Img_Ranking_Panel02).SetActive(!choice.prizes.empty());
    GetElement(Node_Ranking_Content02).SetActive(!choice.prizes.empty());
    // The two layouts have separate grids, so the prizes must go into the one that was switched on
    // above.
    const uint64_t list = isRanking ? Node_Content02_Icon : Node_Content_Icon;
    FillList(list, choice.prizes.size(), [&](int i) { ShowIcon(list, i, number++, choice.prizes[size_t(i)]); });
    for (uint64_t view : {ScrRect_uiGachaChoice01_ScrollView, ScrRect_uiGachaChoice02_ScrollView}) GetElement(view).ScrollToTop();
}

void Self::ShowIcon(uint64_t place, int copy, int number, const IconData& prize) {
    IconSetSceneScript* icons = IconSetSceneScript::Find();
    if (!icons) return;
    IconBase& icon = icons->Duplicate(GetObject(place, copy), SceneId, number).Setup(prize);
    ShowEventMarks(icon);
    icon.SetMark(IconMark::PossessionPanel, !UseRateRankingListSceneScript::GetStatus(prize).isPossessed);
    // Only an ItemIcon has these two settings; other icons are left as Setup made them.
    if (auto* thing = dynamic_cast<ItemIcon*>(&icon)) {
        thing->detailStatusButtonActive = true;
        thing->detailStatusButtonDefaultMax = choice.showsHighest;
    }
    // Handlers already on the icon are dropped, so that a press leads only to the one added here.
    icon.onClick.Clear();
    icon.onClick.Add(this, [this, prize](UIEvent& event) {
        if (!page->IsShow()) return;
        // With nobody to tell, the short press is turned into a long one, which opens the details.
        if (choice.onChosen) choice.onChosen(prize);
        else event.eventType = UIEventType::PressLong;
    });
}

// The owner is asked with an empty function because only its consent is wanted; the real
// `openDetail` goes to this screen's own base. If the page is hidden the owner is not asked at
// all, and if the owner refuses nothing opens.
bool Self::RequestOpenDetail(std::function<void()> openDetail) {
    auto* host = GetOwnerAs<IUsingDetail>();
    if (!page->IsShow() || (host && !host->RequestOpenDetail([] {}))) return false;
    return IUsingDetail::RequestOpenDetail(std::move(openDetail));
}

// Undoes both halves of RequestOpenDetail, this screen first and then the owner, if the owner
// takes part in details.
void Self::ClosedDetail() {
    IUsingDetail::ClosedDetail();
    if (auto* host = GetOwnerAs<IUsingDetail>()) host->ClosedDetail();
}

}  // namespace Orvane
