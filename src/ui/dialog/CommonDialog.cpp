/*
 * Chooses which buttons a message or question shows and how its text is laid out, and leaves
 * display, answers and closing to `MessageDialogBase`. The two scripts differ in the scene
 * elements they hand to the shared base and in the kind they register under. `OpenDialog` turns a
 * dialog type into a row of labels, notes who has to stay alive for a question, and sets scrolling
 * before the message is shown. From then on `OnUpdate` watches the asker and closes the dialog
 * once it is gone.
 */
#include "ui/dialog/CommonDialog.h"

#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/MsgId.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Graphics.h"
#include "engine/ui/Layout.h"
#include "scenes/CommonDialog.h"
#include "scenes/CommonDialogAtText.h"
#include "tables/Sound.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {
namespace {

using namespace MsgId;

}  // namespace

SCENE_SCRIPT(CommonDialogSceneScript);
SCENE_SCRIPT(CommonDialogAtTextSceneScript);

CommonDialogSceneScript::CommonDialogSceneScript()
    : CommonDialogBase(
          [] {
              using namespace UIElement::CommonDialog;
              // The buttons stand in the order of `Place`: left, center, right, outer left, outer
              // right. Labels and answers are matched to them by position alone, so another order
              // would move both to the wrong button.
              return Elements{Canvas_uiDialog01,
                              AnimGrp_uiDialog01_Dialogset,
                              TxtLabel_Dialog_TextHeadline,
                              TxtLabel_Content_TextContent,
                              {{{Btn_Dialog_BtnL02, TxtLabel_L_TextL_1},
                                {Btn_Dialog_BtnCenter, TxtLabel_Center_TextCenter},
                                {Btn_Dialog_BtnR02, TxtLabel_R_TextR_1},
                                {Btn_Dialog_BtnL01, TxtLabel_L_TextL},
                                {Btn_Dialog_BtnR01, TxtLabel_R_TextR}}},
                              {Btn_Dialog_BtnClose}};
          }(),
          {UIElement::CommonDialog::Img_ScrollView_ScrollbarVertical, UIElement::CommonDialog::ScrRect_Dialog_ScrollView,
           UIElement::CommonDialog::VLayout_Viewport_Content}) {}

CommonDialogAtTextSceneScript::CommonDialogAtTextSceneScript()
    : CommonDialogBase(
          [] {
              using namespace UIElement::CommonDialogAtText;
              // The content is a Text element here and a TextLabel in the twin; headline and
              // buttons are TextLabels in both.
              return Elements{Canvas_uiDialog01AtText,
                              AnimGrp_uiDialog01AtText_Dialogset,
                              TxtLabel_Dialog_TextHeadline,
                              Txt_Content_TextContent,
                              {{{Btn_Dialog_BtnL02, TxtLabel_L_TextL_1},
                                {Btn_Dialog_BtnCenter, TxtLabel_Center_TextCenter},
                                {Btn_Dialog_BtnR02, TxtLabel_R_TextR_1},
                                {Btn_Dialog_BtnL01, TxtLabel_L_TextL},
                                {Btn_Dialog_BtnR01, TxtLabel_R_TextR}}},
                              {Btn_Dialog_BtnClose}};
          }(),
          {UIElement::CommonDialogAtText::Img_ScrollView02_ScrollbarVertical, UIElement::CommonDialogAtText::ScrRect_Dialog_ScrollView02,
           UIElement::CommonDialogAtText::VLayout_Viewport_Content}) {}

void CommonDialogSceneScript::OnPreAwake() { Global::dialogManger().Register(DialogManager::Kind::Common, *this); }
void CommonDialogAtTextSceneScript::OnPreAwake() { Global::dialogManger().Register(DialogManager::Kind::CommonAtText, *this); }

// While the dialog is not hidden the call is dropped: neither callback is kept or called, and the
// message on show stays as it is.
void CommonDialogBase::OpenDialog(CommonDialogType type, const std::string& header, const std::string& message, Owner owner,
                                  DialogCallback onClick, DialogCallback onClose, const DialogOptions& options) {
    // clang-format off
    static constexpr Layout Layouts[] = {
        //                                       left             center           right
        {int(CommonDialogType::Invalid),               {0, UICommonClose, 0}},
        {int(CommonDialogType::ButtonClose),           {0, UICommonClose, 0}},
        {int(CommonDialogType::ButtonDecide),          {0, UICommonDecide, 0}},
        {int(CommonDialogType::ButtonDecidePrev),      {UICommonCancel, 0, UICommonDecide}},
        {int(CommonDialogType::ButtonNextPrev),        {UICommonReturn, 0, UICommonDecide}},
        {int(CommonDialogType::ButtonPurchasePrev),    {UICommonCancel, 0, UICommonPurchase}},
        {int(CommonDialogType::ButtonYesNo),           {UICommonNo, 0, UICommonYes}},
        {int(CommonDialogType::ButtonChangeClose),     {UICommonClose, 0, UICommonChange}},
        {int(CommonDialogType::ButtonOk),              {0, UICommonOk, 0}},
        {int(CommonDialogType::ButtonOverBoxCapacity), {0, UIGachaOverDialogLinkFriend, 0, UICommonCancel, UIGachaOverDialogLinkExtend}},
        {int(CommonDialogType::ButtonAgeAuthRegister), {UICommonCancel, 0, AgeAuthenticationRegister}},
        {int(CommonDialogType::ButtonAgeAuthRegistrate), {UICommonCancel, 0, AgeAuthenticationRegisirate}},
        {int(CommonDialogType::ButtonOfficialWebsiteOrClose), {UICommonClose, 0, UICommonToOfficialWebsite}},
        {int(CommonDialogType::ButtonShopPrev),        {UICommonCancel, 0, UICommonGotoShop}},
        {int(CommonDialogType::ButtonOpenFateBranch),  {UICommonCancel, 0, FateBranchInfoDialogRightButton}},
    };
    // clang-format on
    if (!isHide()) return;
    auto layout = std::ranges::find(Layouts, int(type), &Layout::type);
    // A type without a row gets the first one, a single button that closes.
    if (layout == std::end(Layouts)) layout = Layouts;
    // A question has at least two labels and no Close on the left. `ButtonYesNo` has three zeros,
    // fewer than four, so it is one; `ButtonOk` has four zeros, and `ButtonChangeClose` has Close
    // on the left, so both merely tell something and need no asker.
    const bool isQuestion = std::ranges::count(layout->labels, 0) < PlaceCount - 1 && layout->labels[Left] != UICommonClose;
    asker = isQuestion ? std::move(owner) : Owner::Nobody();
    // Has to come before `ShowMessage`, because `FitWindow` reads the fitter set here to learn
    // whether the text scrolls.
    SetScrollBar(options.useScroll);
    backKeyDeclines = !options.needsPress;
    ShowMessage(*layout, header, message, SOUNDCUE::SE_popup, std::move(onClick), std::move(onClose));
}

void CommonDialogBase::OnUpdate() {
    // Asked on each update, because `CloseDialog` does nothing until the dialog is fully shown: if
    // the asker goes while it still opens, a later update closes it. The click callback is not
    // called then, and the close callback gets the negative answer set by `Show`.
    if (!asker.IsAlive()) ForceClose();
}

// A text that scrolls begins at the top and is as high as it needs; another stands in the middle.
void CommonDialogBase::SetScrollBar(bool enable) {
    const UIElementObject bar = GetElement(scroll.bar), body = GetElement(elements.message);
    bar.SetActive(enable);
    if (ScrollRect* view = GetElement(scroll.view).GetComponent<ScrollRect>()) view->vertical = enable;
    if (TextGraphic* text = body.GetText()) {
        text->verticalAlign = enable ? VerticalAlign::Top : VerticalAlign::Middle;
        text->fits = !enable;
    }
    SceneObject* object = body.GetSceneObject();
    if (!object) return;
    // The fitter is added if the text has none, and is set in both cases, since the same dialog
    // may have scrolled for its last message.
    object->GetOrAdd<ContentSizeFitter>().vertical = enable ? ContentSizeFitter::Fit::PreferredSize : ContentSizeFitter::Fit::Unconstrained;
    // Back to the top, where the last reader may have left the content scrolled down.
    if (SceneObject* content = GetObject(scroll.content)) content->Place([](Placement& place) { place.position.y = 0; });
}

}  // namespace Orvane
