/*
 * Shows whether the game is linked with an account and lets the player make that link. On entry
 * the server is asked, and its answer selects one of two panels through ShowPanel, which also
 * records the choice in `haveTolmekID` for the closing animation. Linking runs from Link through
 * Send, perhaps by way of a one-time password and a second Send, and ends in ShowSuccess or
 * ShowFailure. Success leads back to the camp's Option page, while a failure leaves the player
 * here.
 */
#include "screens/camp/OptionTolmekCollaborationSceneScript.h"

#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/MsgId.h"
#include "data/GeneralUtility.h"
#include "data/MessageManager.h"
#include "net/GlobalData.h"
#include "net/NetworkManager.h"
#include "net/TolmekIDPassUtility.h"
#include "net/api/Takeover.h"
#include "scenes/OptionTolmekCollaboration.h"
#include "screens/camp/CampSceneScript.h"
#include "screens/common/WebViewDialogSceneScript.h"
#include "screens/title/DialogOneTimePassSceneScript.h"
#include "screens/title/GuardedField.h"
#include "tables/UI.h"
#include "ui/event/InputBackKeyController.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::OptionTolmekCollaboration;

SCENE_SCRIPT(OptionTolmekCollaborationSceneScript);

void OptionTolmekCollaborationSceneScript::OnInitialize() {
    // The two fields accept different sets of characters. Both are kept as members, since Link
    // reads them when the button is pressed and ShowSuccess reads the id once more after the
    // answer.
    id = std::make_shared<GuardedField>(*this, Img_Link_Id, Btn_Link_EditId, GuardedField::DigitsAndLetters);
    password = std::make_shared<GuardedField>(*this, Img_Link_Password, Btn_Link_EditPassword, GuardedField::PasswordLetters);
    OnClick(Btn_Link_BtnLink, [this] { Link(); });
    OnClick(Btn_Link_BtnForgotten, [] { GeneralUtility::OpenBrowser(GlobalData::Instance().weburl_forget_password); });
    OnClick(Btn_Create_BtnCreate, [] { WebViewDialogSceneScript::Show(GlobalData::Instance().weburl_id_registration); });
    OnClick(Btn_Linked_BtnPoints, [] { WebViewDialogSceneScript::Show(GlobalData::Instance().weburl_acquired_point); });
}

void OptionTolmekCollaborationSceneScript::OnInEventPreStart() { OpenTitleAndGuide(UICOMMONTITLEGUIDESETTINGS::TitleGuideOptionAccount); }

void OptionTolmekCollaborationSceneScript::OnInEventPost() {
    // This code switches neither panel on before the answer is there, as it cannot know which one
    // is right.
    Global::networkManager().Connect(
        ApiCollaborateaccountGet(), this,
        [this](ApiCollaborateaccountGet& done) {
            if (done.Result() != ApiCore::SUCCESS) return ShowFailure(done);
            // Points are filled in first, so the linked panel does not come up with old or blank
            // numbers. Without a link there are none to show.
            if (done.response->replace.present) ShowPoints(done.response->replace.common_point);
            ShowPanel(done.response->replace.present);
        },
        [this] { OnBackEvent(); });  // nobody knows whether there is a link
}

void OptionTolmekCollaborationSceneScript::OnOutEventPre() {
    // Must name the same animation group that ShowPanel played in, hence the stored flag.
    GetElement(haveTolmekID ? AnimGrp_uiLinked01_Linked : AnimGrp_uiNotLinked01_NotLinked).PlayAnimation("Out");
}

void OptionTolmekCollaborationSceneScript::OnBackEvent() { CampSceneScript::ReturnTo(CampPage::Option); }

void OptionTolmekCollaborationSceneScript::ShowPanel(bool isLinked) {
    haveTolmekID = isLinked;
    GetElement(isLinked ? Canvas_uiLinked01 : Canvas_uiNotLinked01).SetActive(true);
    GetElement(isLinked ? AnimGrp_uiLinked01_Linked : AnimGrp_uiNotLinked01_NotLinked).PlayAnimation("In");
}

void OptionTolmekCollaborationSceneScript::ShowPoints(const NwoCommonPoint& points) {
    // The id comes from the global data and not from this answer, which is read for the points
    // only.
    GetElement(TxtLabel_Linked_Id).SetText(GlobalData::Instance().tolmek_id);
    GetElement(TxtLabel_Points_Held).SetNumberToText(points.point, true);
    GetElement(TxtLabel_Points_Week).SetNumberToText(points.weekly_total_point, true);
    GetElement(TxtLabel_Points_Limit).SetNumberToText(points.weekly_limit_point, true);
}

// --- Linking

void OptionTolmekCollaborationSceneScript::Link() {
    ApiCollaborateaccountRegister api;
    api.request.tolmek_id = id->GetText();
    api.request.tolmek_id_password = password->GetText();
    // Both checks have to pass before anything is sent; the password is checked together with the
    // id. On a mismatch the dialog opens and the request, already filled, is dropped with the
    // function.
    if (!TolmekIDPassUtility::CheckTolmekId(id->GetText()) || !TolmekIDPassUtility::CheckPassword(password->GetText(), id->GetText()))
        return Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonClose, MsgId::InterlockIDHeader,
                                                            MsgId::InterlockIDAuthentication);
    Send(api);
}

// The account's service may want a one-time password before it agrees.
template <class Api>
void OptionTolmekCollaborationSceneScript::Send(const Api& api) {
    // A second press while a request of the same type is still running does nothing. The types
    // count separately, so the confirmation below is not held up by a registration.
    if (Global::networkManager().HasRequestApi<Api>()) return;
    // The player stays until it is known what came of it.
    Global::networkManager().Connect(api, this, [this, backKey = Global::inputBackKeyController().Hold()](Api& done) {
        // `backKey` is held by this callback, so the back key stays blocked for as long as the
        // callback exists.
        if (done.Result() != ApiCore::SUCCESS) return ShowFailure(done);
        // Only the registration's answer is searched for a credential. For the confirmation this
        // branch is not compiled at all, so its answer needs no such field, and a second one-time
        // password cannot be asked for.
        if constexpr (std::is_same_v<Api, ApiCollaborateaccountRegister>)
            if (const auto& credential = done.response->replace.credential; done.response->replace.present && credential.present)
                return DialogOneTimePassSceneScript::ShowDialog(SceneId, this,
                                                                [this, id = credential.id, token = credential.token](std::string code) {
                                                                    // In this lambda `id` is the credential's id and
                                                                    // hides the input field of the same name. Id and
                                                                    // token were copied out of the answer, because the
                                                                    // player types the code long after that answer has
                                                                    // been handled.
                                                                    ApiCollaborateaccountRegisterotp confirmation;
                                                                    confirmation.request.credential_id = id;
                                                                    confirmation.request.credential_token = token;
                                                                    confirmation.request.otp = std::move(code);
                                                                    // Goes through the same function again, now with the
                                                                    // other type: a failure is shown in the same way,
                                                                    // and success falls through to ShowSuccess.
                                                                    Send(confirmation);
                                                                });
        // Reached by a registration that needed no password and by a confirmed one.
        ShowSuccess();
    });
}

void OptionTolmekCollaborationSceneScript::ShowFailure(ApiCore& api) {
    Global::dialogManger().OpenErrorDialog(ErrorDialogType::ButtonClose, api.ErrorTitle(), api.ErrorText());
}

void OptionTolmekCollaborationSceneScript::ShowSuccess() {
    constexpr int Header = 1366, Text = 1370;
    // Stored first, as the message below reads it from there and the linked panel will show it on
    // a later visit.
    GlobalData::Instance().tolmek_id = id->GetText();
    const std::vector<Variable> account{{"TOLMEKID", GlobalData::Instance().tolmek_id}};
    Global::dialogManger().OpenDialog(CommonDialogType::ButtonClose, MessageManager::GetMessage(Header),
                                      MessageManager::GetMessageWithVariables(Text, account), this, {},
                                      [this](DialogButton) { OnBackEvent(); });
}

}  // namespace Orvane
