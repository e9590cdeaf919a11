/*
 * Shows a paged list of past draws with a tab for each of two kinds. Opening the dialog, choosing
 * a tab and turning a page all end in RequestGachaHistory, whose answer sets the page buttons and
 * hands its lines to ShowLines. The list then calls FillLine, which reads from the stored lines,
 * so those have to be in place before the list learns their number. A running request number ties
 * an answer to the latest question.
 */
#include "screens/gacha/GachaHistorySceneScript.h"

#include "core/Global.h"
#include "data/Character.h"
#include "data/MessageManager.h"
#include "net/NetworkManager.h"
#include "net/api/Gacha.h"
#include "scenes/GachaHistory.h"
#include "screens/common/PageButtons.h"
#include "screens/gacha/GachaUtility.h"
#include "screens/icons/IconSetSceneScript.h"
#include "tables/Accessor.h"
#include "tables/Gacha.h"
#include "tables/Scenes.h"
#include "ui/lists/UIListView.h"
#include "ui/parts/OpenOver.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::GachaHistory;

SCENE_SCRIPT(GachaHistorySceneScript);

void GachaHistorySceneScript::ShowDialog(uint32_t ownerSceneId, bool showBoxHistory) {
    // An open dialog is left as it is, with its tab and page; Show runs only where none is open
    // yet.
    OpenOver<GachaHistorySceneScript>(SceneId, ownerSceneId, [showBoxHistory](GachaHistorySceneScript& screen) {
        screen.WhenReady(&screen, [&screen, showBoxHistory] {
            if (!screen.dialog->IsShow()) screen.dialog->Show(showBoxHistory ? GachaHistoryView::BoxGacha : GachaHistoryView::NormalGacha);
        });
    });
}

// FillLine draws the prizes with the icon set's scene, so it has to be there before the first line
// is filled.
void GachaHistorySceneScript::OnPreAwake() { Needs({SCENES::IconSet}); }

GachaHistoryView::GachaHistoryView(UISceneBase& scene)
    : DialogPartsBase(scene, Canvas_uiDialogGachaHistory, AnimGrp_uiDialogGachaHistory_Dialogset, Btn_Dialog_BtnCLOSE) {
    auto choose = [this](HistoryType type) {
        historyType = type;
        RequestGachaHistory(0);
    };
    OnClick(Tog_Tabs_ToggleGet, [choose] { choose(NormalGacha); });
    OnClick(Tog_Tabs_ToggleBox, [choose] { choose(BoxGacha); });
    const PageButtons::Elements buttons{HLayout_Dialog_Pageset,          Btn_Pageset_BtnTop,  Btn_Pageset_BtnBack,
                                        TxtLabel_BtnText_Textpagenumber, Btn_Pageset_BtnNext, Btn_Pageset_BtnEnd,
                                        MsgId::UIGachaHistoryPageNumber};
    // The old lines go at once when a page is turned, so they do not stand under the new page
    // while its answer is on the way.
    pages = std::make_shared<PageButtons>(scene, buttons, this, [this](int page) {
        ShowLines({});
        RequestGachaHistory(page);
    });
}

void GachaHistoryView::Show(HistoryType type) {
    historyType = type;
    GetElement(type == BoxGacha ? Tog_Tabs_ToggleBox : Tog_Tabs_ToggleGet).ToggleSilently(true);
    GetElement(type == BoxGacha ? Tog_Tabs_ToggleGet : Tog_Tabs_ToggleBox).ToggleSilently(false);
    Open();
    // The list is made on the first Show and kept for later ones. It has to exist before
    // ShowLines, which uses it unchecked.
    if (!rows)
        rows = std::make_shared<UIListView>(*GetParent(),
                                            UIListView::Ids{ScrRect_Dialog_ScrollView, VLayout_Viewport_Content, Img_Content_Presentset},
                                            [this](int index, int copy) { FillLine(lines[size_t(index)], copy); });
    ShowLines({});
    // One page is assumed until the answer tells how many there are.
    pages->Show(0, 1);
    RequestGachaHistory(0);
}

void GachaHistoryView::RequestGachaHistory(int page) {
    ApiGachaHistory api;
    api.request.page_no = uint32_t(page);
    api.request.history_type = historyType;
    // Each request takes the next number along. If page 1 goes out as request 5 and page 2 as
    // request 6, the answer to 5 finds 6 here and is dropped. A failed answer changes nothing on
    // the screen.
    Global::networkManager().Connect(api, this, [this, page, now = ++request](ApiGachaHistory& done) {
        if (done.Result() != ApiCore::SUCCESS || !done.response->replace.present || now != request) return;
        // At least 1, so that a missing or zero table value cannot end up as a page size of zero.
        const int perPage = std::max(1, int(RowOrEmpty(Accessor::GachaConstant, GACHACONSTANT::HistoryListMax).value));
        pages->Show(page, PageButtons::Count(int(done.response->replace.history_count), perPage));
        ShowLines(GachaUtility::ConvertToHistoryData(done.response->replace.history_list));
        // This comes after ShowLines, which hides the text. It thus appears only when an answer
        // has really come back empty, not while one is awaited.
        GetElement(Txt_Dialog_TextNothing).SetActive(lines.empty());
    });
}

void GachaHistoryView::ShowLines(std::vector<GachaHistoryData> newLines) {
    lines = std::move(newLines);
    rows->SetItemNum(int(lines.size()));
    GetElement(Txt_Dialog_TextNothing).SetActive(false);
}

void GachaHistoryView::FillLine(const GachaHistoryData& line, int copy) const {
    GetElement(TxtLabel_Presentset_TextTitle, copy).SetText(line.name);
    GetElement(TxtLabel_Presentset_Textday, copy).SetText(line.date);
    IconSetSceneScript::Show(GetElement(Img_Presentset_UnitSetpos, copy), copy, ToIconData(line.prize));
    if (IconSetSceneScript* icons = IconSetSceneScript::Find(); line.prize.item && line.prize.item->itemId == ItemId::GachaOnechance)
        icons->FindIcon(SceneId, copy)->GetItemIcon().SetMark(IconMark::LuckyChance, true);
}

}  // namespace Orvane
