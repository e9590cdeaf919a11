/*
 * Shows prepared tables of chances page by page. ShowDialog checks the page and opens the dialog,
 * Show stores the tables and builds the list once, and ShowPage sets everything that belongs to
 * the page before the list fills its rows through FillRow. FillRow looks up the current page by
 * itself, so the page number has to be set before the list is told how many rows there are.
 */
#include "screens/gacha/GachaRatioSceneScript.h"

#include "scenes/GachaRatio.h"
#include "tables/Scenes.h"
#include "ui/lists/UIListView.h"
#include "ui/parts/OpenOver.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::GachaRatio;

SCENE_SCRIPT(GachaRatioSceneScript);

void GachaRatioSceneScript::ShowDialog(uint32_t ownerSceneId, GachaRatios ratios, int page) {
    // Pages count from 1 here and from 0 inside the dialog: page 3 of 3 becomes index 2. Tables
    // without pages open nothing, which is how an incomplete set of steps is turned away.
    if (page < 1 || size_t(page) > ratios.pages.size()) return;
    OpenOver<GachaRatioSceneScript>(SceneId, ownerSceneId, [=, ratios = std::move(ratios)](GachaRatioSceneScript& screen) {
        if (!screen.dialog->IsShow()) screen.dialog->Show(ratios, size_t(page) - 1);
    });
}

GachaRatioDialog::GachaRatioDialog(UISceneBase& scene)
    : DialogPartsBase(scene, Canvas_uiDialogGachaRatio, AnimGrp_uiDialogGachaRatio_Dialogset, Btn_Dialog_BtnCLOSE) {
    OnClick(Btn_Btnset_ButtonMinus1Set, [this] { ShowPage(page - 1); });
    OnClick(Btn_Btnset_ButtonPlus1Set, [this] { ShowPage(page + 1); });
}

void GachaRatioDialog::Show(GachaRatios shown, size_t first) {
    ratios = std::move(shown);
    GetElement(TxtLabel_Dialog_TextHeadline).SetText(ratios.headline);
    GetElement(TxtLabel_Dialog_TextNotes).SetText(ratios.note);
    Open();
    if (!rows)
        rows = std::make_shared<UIListView>(*GetParent(),
                                            UIListView::Ids{ScrRect_Dialog_ScrollView, VLayout_Viewport_Content, Img_Content_bgband01},
                                            [this](int index, int copy) { FillRow(ratios.pages[page].rows[size_t(index)], copy); });
    ShowPage(first);
}

void GachaRatioDialog::ShowPage(size_t next) {
    // This also stops a step back from the first page: 0 - 1 wraps round to the largest size_t and
    // fails the test.
    if (next >= ratios.pages.size()) return;
    // From here on FillRow reads the new page. Were the number set after SetItemNum, rows would be
    // taken from the page before.
    page = next;
    const GachaRatios::Page& now = ratios.pages[page];
    GetElement(Btn_Btnset_ButtonMinus1Set).SetActive(page > 0);
    GetElement(Btn_Btnset_ButtonPlus1Set).SetActive(page + 1 < ratios.pages.size());
    GetElement(Node_Dialog_Btnset).SetActive(ratios.pages.size() > 1);
    GetElement(TxtLabel_Btnset_NumText).SetText(now.number);
    GetElement(TxtLabel_Dialog_Sum).SetText(now.sum);
    constexpr uint64_t Headings[] = {TxtLabel_Head_One, TxtLabel_Head_Two, TxtLabel_Head_Three};
    for (size_t i = 0; i < GachaRatios::Columns; ++i) GetElement(Headings[i]).SetText(now.headings[i]);
    rows->SetItemNum(int(now.rows.size()));
}

// The index chose the row, the copy is the element that shows it. Both backgrounds, the colours
// and the panel are set either way, so a copy filled before keeps nothing of its former row.
void GachaRatioDialog::FillRow(const GachaRatios::Row& row, int copy) const {
    constexpr Color Special{1, 0.82f, 0.34f, 1};
    constexpr uint64_t Cells[] = {Txt_bgband01_TextOne, Txt_bgband01_TextEleven01, Txt_bgband01_TextEleven02};
    GetElement(Img_bgband01_Category, copy).SetActive(row.isCategory);
    GetElement(Img_bgband01_Ground, copy).SetActive(!row.isCategory);
    GetElement(Txt_bgband01_Text, copy).SetText(row.label);
    GetElement(Txt_bgband01_Charanam, copy).SetText(row.name);
    GetElement(Txt_bgband01_TextElement, copy).SetText(row.element);
    for (size_t i = 0; i < GachaRatios::Columns; ++i) {
        const UIElementObject cell = GetElement(Cells[i], copy);
        // A column without a heading stays blank even where the row holds a value for it, such as
        // the hyphen that AddRows puts in for a missing chance.
        cell.SetText(ratios.pages[page].headings[i].empty() ? "" : row.cells[i]);
        cell.SetColor(row.isSpecial[i] ? Special : Color{});
    }
    GetElement(Img_bgband01_DisablePanel, copy).SetActive(row.isGone);
}

}  // namespace Orvane
