/*
 * Moves an existing account to this device, by account id or by player id and transfer password.
 * Both ways run through the same steps: a check request, a confirmation that names the player
 * found, and an execute request whose reply replaces the session and the local save. The check's
 * template argument fixes the matching execute request at compile time. The steps share newUuid,
 * which OpenChoice must prepare first, and the session id that the check returns. End closes the
 * visit and reports isInherited to the caller.
 */
#include "screens/title/TitleInheritanceSelectSceneScript.h"

#include "battle/BattleSave.h"
#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/Promised.h"
#include "data/ErrorReport.h"
#include "data/GeneralUtility.h"
#include "data/KitraManeger.h"
#include "data/LocalData.h"
#include "data/LocalSave.h"
#include "data/MessageManager.h"
#include "data/StringUtility.h"
#include "engine/Device.h"
#include "engine/Random.h"
#include "net/GlobalData.h"
#include "net/NetworkManager.h"
#include "net/TolmekIDPassUtility.h"
#include "net/api/Takeover.h"
#include "scenes/TitleInheritanceSelect.h"
#include "screens/title/DialogOneTimePassSceneScript.h"
#include "screens/title/GuardedField.h"
#include "tables/Accessor.h"
#include "tables/System.h"
#include "ui/parts/DialogScene.h"
#include "ui/parts/OpenOver.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::TitleInheritanceSelect;
using Data::LocalSave, Data::LocalSaveKey;

SCENE_SCRIPT(TitleInheritanceSelectSceneScript);

namespace {

void ShowFormatError(int message) {
    Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonClose, MsgId::InterlockIDHeader, message);
}

// Limits the password field and also decides when its check button is enabled, so both take the
// length from the same table entry.
size_t PasswordLength() { return size_t(Accessor::Constant[CONSTANT::TakeoverPasswordLength].value); }

// A list that has not arrived counts as closed, and it is tested first so that nothing is counted
// over null. Otherwise the number has to be in the list: {3, 5} closes the service, {3} or an
// empty list does not.
bool IsAccountServiceClosed() {
    constexpr uint32_t AccountService = 5;
    const List<uint32_t>& closed = GlobalData::Instance().maintenance_service_list;
    return closed == nullptr || std::ranges::count(closed, AccountService) > 0;
}

}  // namespace

void TitleInheritanceSelectSceneScript::ShowDialog(uint32_t parentSceneId, Owner owner,
                                                   std::function<void(bool isInherited)> onDialogClose) {
    const auto end = Promised(std::move(owner), std::move(onDialogClose), false);
    OpenOver<TitleInheritanceSelectSceneScript>(SceneId, parentSceneId, [end](TitleInheritanceSelectSceneScript& screen) {
        // Reset for each visit, since a screen used again after a transfer would otherwise report
        // that one once more.
        screen.isInherited = false;
        screen.onDialogClose = end;
        screen.OpenChoice();
    });
}

void TitleInheritanceSelectSceneScript::OnInitialize() {
    // The three panels take turns: a button closes its own panel, then opens the next one or sends
    // a check. The back buttons go through OpenChoice rather than opening the choice directly, so
    // that the passwords are cleared; closing the choice ends the visit.
    choice = std::make_shared<DialogPartsBase>(*this, Canvas_ChoosePanel, 0, Btn_Choose_Close);
    account = std::make_shared<DialogPartsBase>(*this, Canvas_AccountPanel, 0, Btn_Account_Back);
    password = std::make_shared<DialogPartsBase>(*this, Canvas_PasswordPanel, 0, Btn_Password_Back);

    choice->CloseOnClick(Btn_Choose_UseAccount, [this] { account->Open(); });
    choice->CloseOnClick(Btn_Choose_UsePassword, [this] { password->Open(); });
    choice->CloseOnClick(Btn_Choose_Close, [this] { End(); });

    accountId = std::make_shared<GuardedField>(*this, Img_Account_Id, Btn_Account_EditId, GuardedField::DigitsAndLetters);
    accountPassword = std::make_shared<GuardedField>(*this, Img_Account_Password, Btn_Account_EditPassword, GuardedField::PasswordLetters);
    account->OnClick(Btn_Account_Forgotten, [] { GeneralUtility::OpenBrowser(GlobalData::Instance().weburl_forget_tolmekid); });
    account->CloseOnClick(Btn_Account_Back, [this] { OpenChoice(); });
    account->CloseOnClick(Btn_Account_Check, [this] { CheckAccount(); });
    // The password is checked against the id as well, so a change in either field has to run the
    // test again.
    EnableWhenFilled(Btn_Account_Check, {accountId, accountPassword}, MsgId::InterlockIDAuthentication, [this] {
        const std::string id = accountId->GetText();
        return TolmekIDPassUtility::CheckTolmekId(id) && TolmekIDPassUtility::CheckPassword(accountPassword->GetText(), id);
    });

    playerId = std::make_shared<GuardedField>(*this, Img_Password_Id, Btn_Password_EditId, GuardedField::Digits);
    transferPassword = std::make_shared<GuardedField>(*this, Img_Password_Password, Btn_Password_EditPassword, GuardedField::Digits,
                                                      int(PasswordLength()));
    password->CloseOnClick(Btn_Password_Back, [this] { OpenChoice(); });
    password->CloseOnClick(Btn_Password_Check, [this] { CheckPassword(); });
    // The password needs its exact length, while the player id only must not be empty. With a
    // length of 8, seven digits leave the button disabled.
    EnableWhenFilled(Btn_Password_Check, {playerId, transferPassword}, MsgId::InterlockIDPublicationAuthentication,
                     [this] { return transferPassword->GetText().size() == PasswordLength() && !playerId->GetText().empty(); });
}

// Ties a button to a test over several fields. The test reads the fields itself; the list only
// says whose changes run it again.
void TitleInheritanceSelectSceneScript::EnableWhenFilled(uint64_t button, const std::vector<std::shared_ptr<GuardedField>>& fields,
                                                         int whatIsWrong, std::function<bool()> isFilled) {
    const auto update = [this, button, isFilled = std::move(isFilled)] { GetElement(button).SetButtonInteractableEx(isFilled()); };
    for (const auto& field : fields) field->onChanged.Add(this, update);
    // Sets the state at the start, before any field has reported a change.
    update();
    // A press on the disabled button arrives as DisableOn and brings up the format message instead
    // of the check.
    eventDistributor.AddListenerById(button, [whatIsWrong](UIEvent& event) {
        if (event.eventType == UIEventType::DisableOn) ShowFormatError(whatIsWrong);
    });
}

// Runs at the start of a visit and on each way back from a panel. Passwords are cleared every
// time, while the ids stay for another try.
void TitleInheritanceSelectSceneScript::OpenChoice() {
    accountPassword->Clear();
    transferPassword->Clear();
    // The device keeps this name until a transfer succeeds, so that the server knows one that was tried again.
    newUuid = LocalSave::GetString(LocalSaveKey::InheritanceUuid);
    // Made only when the save holds none, and saved before a request carries it, so the same name
    // is found again if the game is closed midway.
    if (newUuid.empty()) {
        newUuid = MakeGuid();
        LocalSave::SetString(LocalSaveKey::InheritanceUuid, newUuid);
        LocalSave::Save();
    }
    choice->Open();
    // A store review hides the button, a closed service only disables it. Both are judged anew on
    // each return.
    GetElement(Btn_Choose_UseAccount).SetActive(!GlobalData::Instance().storeReviewFlag);
    GetElement(Btn_Choose_UseAccount).SetButtonInteractable(!IsAccountServiceClosed());
}

void TitleInheritanceSelectSceneScript::CheckAccount() {
    ApiTakeovertolmekidCheck api;
    api.request.tolmek_id = accountId->GetText();
    api.request.tolmek_id_password = accountPassword->GetText();
    // A failure ends the visit here, whereas CheckPassword opens its panel again for another try.
    Ask<ApiTakeovertolmekidExecute>(api, [this] { End(); });
}

// Answers the credential of the first check and goes through Ask again, so its reply leads to the
// same confirmation.
void TitleInheritanceSelectSceneScript::CheckOneTimePassword(const NwoQeltCredential& credential, std::string code) {
    ApiTakeovertolmekidCheckotp api;
    api.request.credential_id = credential.id;
    api.request.credential_token = credential.token;
    api.request.otp = std::move(code);
    Ask<ApiTakeovertolmekidExecute>(api, [this] { End(); });
}

void TitleInheritanceSelectSceneScript::CheckPassword() {
    const std::string typed = playerId->GetText();
    int64_t number = 0;
    if (std::from_chars(typed.data(), typed.data() + typed.size(), number).ec == std::errc()) userId = uint32_t(number);
    ApiTakeoverpasswordCheck api;
    // The number stays in userId after the check, because Execute makes the profile id text from
    // it.
    api.request.profile_id = userId;
    api.request.password = transferPassword->GetText();
    Ask<ApiTakeoverpasswordExecute>(api, [this] { password->Open(); });
}

// Which account would come. The server may want a one-time password before it tells.
template <class Execute, class Check>
void TitleInheritanceSelectSceneScript::Ask(Check api, Action onFailure) {
    // Execute sends the same uuid, so the check and the transfer name the same new device.
    api.request.new_uuid = newUuid;
    Global::networkManager().Connect(
        api, this,
        [this, onFailure](Check& done) {
            if (done.Result() != ApiCore::SUCCESS) return ShowError(done, onFailure);
            const auto& reply = done.response->replace;
            // Execute has to send this back, which ties the transfer to the account checked here.
            sessionId = reply.session_id;
            // Compiled only for replies that have a credential, so one template serves all the
            // checks. Type 100 opens the one-time password dialog and returns before the
            // confirmation: a code leads to CheckOneTimePassword, calling it off leads back to the
            // account panel. The credential is copied because the dialog's handler needs it after
            // this reply has been handled.
            if constexpr (requires { reply.credential; }) {
                constexpr int32_t OTP_REQUEST = 100;
                const NwoQeltCredential credential = reply.credential;
                if (credential.type == OTP_REQUEST)
                    return DialogOneTimePassSceneScript::ShowDialog(
                        SceneId, this, [this, credential](std::string code) { CheckOneTimePassword(credential, std::move(code)); },
                        [this] { account->Open(); });
            }
            // A success that names no player leaves nothing to confirm, so the visit ends with
            // isInherited still false.
            if (reply.user_data.present) Confirm<Execute>(reply.user_data);
            else End();
        },
        onFailure);
}

template <class Execute>
void TitleInheritanceSelectSceneScript::Confirm(const NwoUser& user) {
    // The name is text chosen by a player, so line breaks are removed and rich text is ignored
    // below; otherwise it could change the layout of the dialog.
    const std::vector<Variable> who{{"Rank", user.rank}, {"Name", StringSurrogateUtility::DeleteCrLf(user.name)}};
    Global::dialogManger().OpenDialog(CommonDialogType::ButtonNextPrev, MessageManager::GetMessage(MsgId::UiInheritanceData),
                                      MessageManager::GetMessageWithVariables(MsgId::UiDialogInheritanceContent1, who), this,
                                      [this](DialogButton button) {
                                          // Only the positive button sends the transfer. The other
                                          // one ends the visit with the session as it was.
                                          if (button == DialogButton::Positive) this->Execute<Execute>();
                                          else End();
                                      },
                                      {}, {.ignoreRichText = true});
}

// From here on the account answers to this device alone, and nothing of another one may stay here.
template <class Api>
void TitleInheritanceSelectSceneScript::Execute() {
    Api api;
    api.request.new_uuid = newUuid;
    api.request.session_id = sessionId;
    api.request.device_id = Singleton<Device>::Instance().uniqueId;
    api.request.device_token = KitraManeger::Instance().deviceToken;
    Global::networkManager().Connect(
        api, this,
        [this](Api& done) {
            // Up to here neither the session nor the save has been changed, so a failure, or a
            // success without a reply block, leaves the old account in place on this device.
            if (done.Result() != ApiCore::SUCCESS) return ShowError(done, [this] { End(); });
            const auto& reply = done.response->replace;
            if (!reply.present) return End();
            // Set as soon as the reply is known to be good, so that End reports the transfer when
            // the closing dialog is answered.
            isInherited = true;
            GlobalData& session = GlobalData::Instance();
            // The session is filled first and is then the source for the save, which is wiped in
            // between.
            session.token_key = reply.token_key;
            session.skyledge_user = reply.skyledge_user;
            session.skyledge_passward = reply.skyledge_password;
            session.skyledge_uuid = reply.skyledge_uuid;
            session.uuid = newUuid;
            ManagerStore::Current().Drop<Data::PlayerStatus>();  // a login makes them
            ManagerStore::Current().Drop<Data::QuestList>();
            BattleSave::Battle::Delete();
            LocalSave::DeleteBackup();
            // Has to run before the new keys are written below, or they would be deleted with the
            // old ones. The stored inheritance uuid goes too, so a later transfer makes a fresh
            // one; newUuid itself has been copied into the session by now.
            LocalSave::DeleteAll();
            Data::LocalData& player = Global::localData();
            player.ForgetAntData();
            player.UpdateTutorialProgress(reply.tutorial_progress_key);  // also where they know nothing yet, which a login leaves out
            player.UpdateTutorialProgress2(reply.tutorial_progress_key2);
            player.antTutorialProgress = player.zenbelTutorialProgress = 0;
            LocalSave::SetString(LocalSaveKey::AuthentificationToken, session.token_key);
            LocalSave::SetString(LocalSaveKey::SkyledgeUserId, session.skyledge_user);
            LocalSave::SetString(LocalSaveKey::SkyledgePassword, session.skyledge_passward);
            LocalSave::SetString(LocalSaveKey::SkyledgeUuid, session.skyledge_uuid);
            LocalSave::SetString(LocalSaveKey::Uuid, session.uuid);
            LocalSave::SetUint(LocalSaveKey::TutorialPhaseId, 0);
            // Only this way has the player typed the player id, so only here can the profile id be
            // stored now. After a transfer by account id, the next successful login writes it.
            if constexpr (std::is_same_v<Api, ApiTakeoverpasswordExecute>) {
                const std::string profileId = StringUtility::GetProfileIdText(userId);
                LocalSave::SetString(LocalSaveKey::UserProfileId, profileId);
                ErrorReport::SetUserIdentifier(profileId);
            }
            // One save covers all the keys above. It comes before the dialog, so the new account
            // is kept even if the game is closed while the dialog is open.
            LocalSave::Save();
            Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonClose, MsgId::UiInheritanceData,
                                                         MsgId::UiDialogInheritanceContent2, this, {}, [this](DialogButton) { End(); });
        },
        [this] { End(); });
}

// The handler is called without a test, so callers have to pass one.
void TitleInheritanceSelectSceneScript::ShowError(ApiCore& api, Action onClose) {
    Global::dialogManger().OpenErrorDialog(ErrorDialogType::ButtonClose, api.ErrorTitle(), api.ErrorText(), this, {},
                                           [onClose](DialogButton) { onClose(); });
}

// The callback is taken out before it is called, so a second End does nothing, and a callback that
// opens this screen again keeps its new one.
void TitleInheritanceSelectSceneScript::End() {
    if (auto call = std::exchange(onDialogClose, {})) call(isInherited);
}

}  // namespace Orvane
