/*
 * Shows an error with one or two buttons and sets the input locks aside while it is up.
 * `OpenDialog` picks the labels by error type and hands them to `ShowMessage`; the base then calls
 * `OnShow` and `OnHide`, which record and restore the locks as a pair. `GetErrorDialogType` is
 * separate from this and needs no dialog: it looks up which type belongs to a control code.
 */
#include "ui/dialog/ErrorDialog.h"

#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/MsgId.h"
#include "scenes/ErrorDialog.h"
#include "tables/Accessor.h"
#include "tables/Sound.h"
#include "tables/System.h"
#include "ui/event/EventSystemController.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {
namespace {

using namespace MsgId;

}  // namespace

SCENE_SCRIPT(ErrorDialogSceneScript);

ErrorDialogSceneScript::ErrorDialogSceneScript()
    : MessageDialogBase([] {
          using namespace UIElement::ErrorDialog;
          // Only left, center and right are given. The two outer places keep id 0, so they get no
          // press handler, and no layout below may label them.
          return Elements{Canvas_uiDialogError01,
                          AnimGrp_uiDialogError01_Dialogset,
                          TxtLabel_Dialog_TextHeadline,
                          Txt_Dialog_TextContent,
                          {{{Btn_Dialog_BtnDenialL02, TxtLabel_L_TextL_1},
                            {Btn_Dialog_BtnAffirmationCenter, TxtLabel_Center_TextCenter},
                            {Btn_Dialog_BtnAffirmationR02, TxtLabel_Center_TextCenter_3}}},
                          {Btn_Dialog_BtnDenialCenter}};
      }()) {}

void ErrorDialogSceneScript::OnPreAwake() { Global::dialogManger().Register(DialogManager::Kind::Error, *this); }

void ErrorDialogSceneScript::OpenDialog(ErrorDialogType type, const std::string& header, const std::string& message, DialogCallback onClick,
                                        DialogCallback onClose) {
    // clang-format off
    static constexpr Layout Layouts[] = {
        //                                         left               center             right
        {int(ErrorDialogType::ButtonDecide),          {0, UICommonDecide, 0}},
        {int(ErrorDialogType::ButtonNext),            {0, UIButtonTextNext, 0}},
        {int(ErrorDialogType::ButtonReturn),          {0, UICommonReturn, 0}},
        {int(ErrorDialogType::ButtonYesNo),           {UICommonNo, 0, UICommonYes}},
        {int(ErrorDialogType::NetworkError),          {0, UICommonGotoTitle, 0}},
        {int(ErrorDialogType::ReturnToTitle),         {0, UICommonGotoTitle, 0}},
        {int(ErrorDialogType::ReturnToHome),          {0, UICommonDecide, 0}},
        {int(ErrorDialogType::Maintenance),           {UICommonClose, 0, UICommonToOfficialWebsite}},
        {int(ErrorDialogType::ResourceError),         {0, UICommonRetry, 0}},
        {int(ErrorDialogType::OfflineError),          {UICommonGotoTitle, 0, UICommonRetry}},
        {int(ErrorDialogType::Timeout),               {UICommonGotoTitle, 0, UICommonRetry}},
        {int(ErrorDialogType::ButtonClose),           {0, UICommonClose, 0}},
        {int(ErrorDialogType::ReturnToHomeNavi),      {0, UICommonClose, 0}},
        {int(ErrorDialogType::OfflineErrorOnlyRetry), {0, UICommonRetry, 0}},
        {int(ErrorDialogType::ResponseError),         {UICommonGotoTitle, 0, UICommonRetry}},
        {int(ErrorDialogType::ButtonOk),              {0, UICommonOk, 0}},
        {int(ErrorDialogType::GoToStore),             {0, UICommonGotoStore, 0}},
    };
    // clang-format on
    if (!isHide()) return;
    auto layout = std::ranges::find(Layouts, int(type), &Layout::type);
    // An unlisted type gets the first row, a single button to decide.
    if (layout == std::end(Layouts)) layout = Layouts;
    // `backKeyDeclines` is left false in this class, so the back key does nothing on a layout of
    // two buttons such as `ButtonYesNo`, while on a single button it accepts.
    ShowMessage(*layout, header, message, SOUNDCUE::SE_error, std::move(onClick), std::move(onClose));
}

void ErrorDialogSceneScript::OnShow() {
    // Remembers that there is something to restore, for `OnHide`.
    hasSetLocksAside = true;
    EventSystemController::Instance().RecordReference();
}

void ErrorDialogSceneScript::OnHide() {
    // The flag is cleared as it is read, so each record is restored once, and a dialog that ends
    // without having been fully shown restores nothing. `End` calls this before `onClose`, so the
    // locks are back when that callback runs.
    if (std::exchange(hasSetLocksAside, false)) EventSystemController::Instance().RestoreReference();
}

ErrorDialogType ErrorDialogSceneScript::GetErrorDialogType(int64_t controlCode) {
    // The tables may not be loaded yet when an error comes, so they are checked before the search.
    // Only the lower 32 bits of the code count: 4294967301 finds the row of 5.
    const WEBAPICONTROLCODE* row = Accessor::IsValidateInstance() ? Accessor::WebApiControlCode.Find(uint32_t(controlCode)) : nullptr;
    // Without tables or a row it is a single button to decide. A number in the row that has no
    // layout is caught later by the fallback in `OpenDialog`.
    return row ? ErrorDialogType(row->errorDialogType) : ErrorDialogType::ButtonDecide;
}

}  // namespace Orvane
