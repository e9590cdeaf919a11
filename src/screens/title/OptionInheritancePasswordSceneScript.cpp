/*
 * Offers, issues and shows the transfer password in two dialogs, with error dialogs for the rest.
 * The server's first reply decides whether the offer, the password or an error comes up, or
 * whether a new password is requested straight away. Passwords from both requests pass through
 * ShowPassword, which fills the labels and opens the dialog. The requests share issueTime, from
 * which the remaining wait is worked out when the server refuses to issue another password.
 */
#include "screens/title/OptionInheritancePasswordSceneScript.h"

#include "core/DialogManager.h"
#include "data/GeneralUtility.h"
#include "data/MessageManager.h"
#include "data/StringUtility.h"
#include "net/NetworkManager.h"
#include "net/api/Takeover.h"
#include "scenes/OptionInheritancePassword.h"
#include "tables/Accessor.h"
#include "tables/System.h"
#include "ui/parts/DialogScene.h"
#include "ui/parts/OpenOver.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::OptionInheritancePassword;

SCENE_SCRIPT(OptionInheritancePasswordSceneScript);

void OptionInheritancePasswordSceneScript::ShowDialog(uint32_t parentSceneId, Owner page) {
    using Screen = OptionInheritancePasswordSceneScript;
    OpenOver<Screen>(SceneId, parentSceneId, [page](Screen& screen) { screen.RequestPassword(page); });
}

void OptionInheritancePasswordSceneScript::OnInitialize() {
    // The issue and reissue buttons close their own dialog and send the same request; what opens
    // next depends on the reply.
    issuance = std::make_shared<DialogPartsBase>(*this, Canvas_Issuance, 0, Btn_Offer_Close);
    issuance->CloseOnClick(Btn_Offer_Issue, [this] { IssuePassword(); });
    issuance->CloseOnClick(Btn_Offer_Close);
    issued = std::make_shared<DialogPartsBase>(*this, Canvas_Issued, 0, Btn_Password_Close);
    issued->CloseOnClick(Btn_Password_Reissue, [this] { IssuePassword(); });
    for (uint64_t close : {Btn_Password_Close, Btn_Password_CloseNew}) issued->CloseOnClick(close);
}

// The order of the checks matters, as the first match returns: failed results, an account linked
// already, no password yet, an expired one, a used one, and last one that can be shown. A password
// that is both expired and used is therefore offered anew, not issued at once.
void OptionInheritancePasswordSceneScript::RequestPassword(Owner page) {
    using Api = ApiTakeoverpasswordGet;
    Global::networkManager().Connect(Api(), this, [this, page](Api& done) {
        if (!page.IsAlive()) return;  // the player has gone back
        const auto& reply = done.response->replace;
        const NwoTakeoverPassword password = reply.password_data;
        const int32_t result = done.Result();
        // Kept before the branches, because several of them can lead to IssuePassword, which
        // counts the wait from this time.
        issueTime = password.active_from_at;
        auto issue = [this] { IssuePassword(); };
        // For a used password, closing the error dialog requests a new one. The other failures
        // below end with their dialog.
        if (result == Api::ERROR_PASSWORD_USED) return ShowError(done, result, done.ErrorTitle(), done.ErrorText(), issue);
        if (result != ApiCore::SUCCESS) return ShowError(done, result, done.ErrorTitle(), done.ErrorText());
        if (!reply.tolmek_id.empty()) {  // that account moves the data already
            const std::vector<Variable> id{{"TOLMEKID", std::string(reply.tolmek_id)}};
            return ShowError(done, result, MessageManager::GetMessage(MsgId::TakeOverPassAlreadyLinkTOLMEKIDHeader),
                             MessageManager::GetMessageWithVariables(MsgId::TakeOverPassAlreadyLinkTOLMEKID, id));
        }
        // No password exists yet, so the player is asked before one is made.
        if (password.password.empty()) return issuance->Open();
        // The difference is the time left, so 0 and negative values count as expired. The request
        // itself succeeded, which is why the error code is passed by hand; closing the dialog
        // leads to the offer.
        if (GeneralUtility::CalculateTimeDifferenceLong(password.active_to_at, false) < 1)
            return ShowError(done, Api::ERROR_PASSWORD_EXPIRED, MessageManager::GetMessage(MsgId::TakeOverPassReissueHeader),
                             MessageManager::GetMessage(MsgId::TakeOverPassExpired), [this] { issuance->Open(); });
        // A used password is replaced without asking, while a usable one is shown as not new.
        if (password.used_at > 0) issue();
        else ShowPassword(password, false);
    });
}

void OptionInheritancePasswordSceneScript::IssuePassword() {
    using Api = ApiTakeoverpasswordIssue;
    Global::networkManager().Connect(Api(), this, [this](Api& done) {
        if (done.Result() == ApiCore::SUCCESS) return ShowPassword(done.response->replace.password_data, true);
        std::string text = done.ErrorText();
        if (done.Result() == Api::ERROR_PASSWORD_ISSUED) {
            // With an issueTime of 1000 and a wait of 600 the end is 1600; at 1500 the text is
            // given the remaining 100 as a rough time. Other errors keep their text unchanged.
            const int64_t end = issueTime + Accessor::Constant[CONSTANT::TakeoverPasswordReissueWaitTime].value;
            const int32_t rest = GeneralUtility::CalculateTimeDifference(end, false);
            text = MessageManager::AssignValueToVariables(text, {{"restTime", GeneralUtility::ToRoughlyEstimatedTimeText(rest)}});
        }
        ShowError(done, done.Result(), done.ErrorTitle(), text);
    });
}

void OptionInheritancePasswordSceneScript::ShowPassword(const NwoTakeoverPassword& password, bool isNew) {
    // RequestPassword has ruled out an empty password before it calls this, so the test matters
    // for the reply to an issue: the offer comes back instead of a dialog with a blank password.
    if (password.password.empty()) return issuance->Open();
    issueTime = password.active_from_at;
    // The date pattern is a message itself, so the deadline is formatted first and then put into
    // its label's text as a variable.
    const std::string pattern = MessageManager::GetMessage(MsgId::UiDialogPassIssue02DeadlineDate);
    const std::string deadline = GeneralUtility::UnixTimeToDateTime(password.active_to_at).ToString(pattern);
    GetElement(TxtLabel_Password_Deadline).SetMessageId(MsgId::UiDialogPassIssue02Deadline, {{"Deadline", deadline}});
    GetElement(TxtLabel_Password_Note).SetMessageId(isNew ? MsgId::UiDialogPassIssue02Content_1 : MsgId::UiDialogPassIssue02Content_2);
    GetElement(TxtLabel_PlayerIdGround_PlayerId).SetText(StringUtility::GetProfileIdText(password.profile_id));
    GetElement(TxtLabel_PasswordGround_Password).SetText(password.password);
    issued->Open();
    // A new password gets the extra close button and no reissue button; one that existed before
    // gets the reverse.
    GetElement(Btn_Password_CloseNew).SetActive(isNew);
    GetElement(Btn_Password_Reissue).SetActive(!isNew);
}

// The result is passed apart from the api, since a caller may report an error that the request did
// not return. The handler is empty by default and is therefore tested before the call.
void OptionInheritancePasswordSceneScript::ShowError(ApiCore& api, int32_t result, std::string title, std::string text,
                                                     std::function<void()> onClose) {
    Global::dialogManger().OpenErrorDialog(ErrorDialogType::ButtonClose, std::move(title), std::move(text), this, {},
                                           [onClose = std::move(onClose)](DialogButton) {
                                               if (onClose) onClose();
                                           },
                                           {result, std::string(api.ApiCode())});
}

}  // namespace Orvane
