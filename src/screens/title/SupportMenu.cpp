#include "screens/title/SupportMenu.h"

#include "assets/LocalFileManager.h"
#include "assets/ResourceSystem.h"
#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/StreamingAssetsReader.h"
#include "data/MessageManager.h"
#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/Paths.h"
#include "net/GlobalData.h"
#include "scenes/Title.h"
#include "screens/common/ContactDialog.h"
#include "screens/common/WebViewDialogSceneScript.h"
#include "screens/title/TitleInheritanceSelectSceneScript.h"
#include "screens/title/TitleSceneScript.h"
#include "tables/Scenes.h"
#include "ui/event/InputBackKeyController.h"

namespace Orvane {

using namespace UIElement::Title;

SupportMenu::SupportMenu(TitleSceneScript& scene)
    : scene(scene), root(scene.GetElement(Canvas_SupportMenu)), back(scene.GetElement(Btn_Window_Back)) {
    root.SetActive(false);
    scene.eventDistributor.AddListenerByElement(back, [this](UIEvent& event) {
        if (event.eventType == UIEventType::On || event.eventType == UIEventType::BackKey) OnBack();
    });
    // The menu must be open and idle for most of them.
    auto listen = [&](uint64_t button, void (SupportMenu::*act)()) {
        scene.eventDistributor.AddListenerById(button, [this, act](UIEvent& event) {
            if (state == State::WaitInput && event.eventType == UIEventType::On) (this->*act)();
        });
    };
    scene.eventDistributor.AddListenerById(Btn_Choices_Transfer, [this](UIEvent& event) { OnTransfer(event.eventType == UIEventType::On); });
    listen(Btn_Choices_ClearCache, &SupportMenu::OnClearCache);
    listen(Btn_Choices_SupportSite, &SupportMenu::OnSupportSite);
    listen(Btn_Choices_PrivacyPolicy, &SupportMenu::OnPrivacyPolicy);
    listen(Btn_Choices_Licence, &SupportMenu::OnLicence);
    listen(Btn_Choices_ReduceCache, &SupportMenu::OnReduceCache);
}

void SupportMenu::Show(std::function<void()> whenHidden) {
    state = State::WaitInput;
    onHide = std::move(whenHidden);
    root.SetActive(true);
    ShowChoices(true);
    root.PlayAnimation("FadeIn");
    scene.titleRoot.PlayAnimation("FadeOut");
    scene.touchPrompt->FadeOut();
    Global::inputBackKeyController().Add(back);
}

void SupportMenu::Hide() {
    state = State::Hide;
    scene.titleRoot.PlayAnimation("FadeIn");
    scene.touchPrompt->FadeIn();
    Global::inputBackKeyController().Remove(back);
    root.PlayAnimation("FadeOut", this, [this] {
        state = State::Idle;
        root.SetActive(false);
        if (auto call = std::exchange(onHide, {})) call();
    });
}

// The support page is hidden while a store looks at the game.
void SupportMenu::ShowChoices(bool show) {
    for (uint64_t choice : {Btn_Choices_Transfer, Btn_Choices_ClearCache, Btn_Choices_PrivacyPolicy, Btn_Choices_Licence, Btn_Choices_ReduceCache})
        scene.GetElement(choice).SetActive(show);
    scene.GetElement(Btn_Choices_SupportSite).SetActive(show && !GlobalData::Instance().storeReviewFlag);
}

void SupportMenu::OnBack() {
    if (state != State::WaitInput) return;
    if (auto instead = overrideBackButtonEvent)
        instead();
    else
        Hide();
}

void SupportMenu::OnTransfer(bool isPressed) {
    if (GlobalData::Instance().maintenance_service_list == nullptr) return OpenMaintenanceDialog();
    if (state != State::WaitInput || !isPressed) return;
    state = State::Dialog;
    root.SetVisible(false);
    TitleInheritanceSelectSceneScript::ShowDialog(SCENES::Title, this, [this](bool isInherited) {
        root.SetVisible(true);
        state = State::WaitInput;
        if (!isInherited) return;
        scene.UpdateUserProfileId();
        Hide();
    });
}

// The service has not started: it is in maintenance, or out of reach.
void SupportMenu::OpenMaintenanceDialog() {
    std::string title = scene.serviceStart.maintenanceTitle, text = scene.serviceStart.maintenanceMessage;
    if (text.empty()) {
        title = MessageManager::GetMessage(MsgId::err_NOTICE_NOTREACHABLE_Header);
        text = MessageManager::GetMessage(MsgId::err_NOTICE_NOTREACHABLE);
    }
    Global::dialogManger().OpenErrorDialog(ErrorDialogType::ButtonClose, title, text, this, {}, [this](DialogButton) {
        Hide();
        scene.serviceStart.Initialize();
    });
}

void SupportMenu::OnClearCache() {
    state = State::Dialog;
    Global::dialogManger().OpenDialogByMessageId(
        CommonDialogType::ButtonDecidePrev, MsgId::UiClearCache, MsgId::UiClearCacheMessage, this, [this](DialogButton button) {
            if (button != DialogButton::Positive) {
                state = State::WaitInput;
                return;
            }
            Global::localFileManager().DeleteAll();
            Global::resourceSystem().DeleteAll();
            Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonClose, MsgId::UiClearCacheCompleteTitle,
                                                         MsgId::UiClearCacheCompleteMessage, this,
                                                         [this](DialogButton) { state = State::WaitInput; });
        });
}

void SupportMenu::OnSupportSite() {
    Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonYesNo, MsgId::UserSupportDialogTitle,
                                                 MsgId::UserSupportDialogMessage, this, {}, [](DialogButton button) {
                                                     if (button == DialogButton::Positive) ContactDialog::OpenContactDialog();
                                                 });
}

void SupportMenu::OnPrivacyPolicy() { WebViewDialogSceneScript::Show(GlobalData::Instance().weburl_privacy_policy); }

// The web view reads files only where the client may write.
void SupportMenu::OnLicence() {
    scene.flows.Add(StreamingAssetsReader::ReadBytes("license.html", [](std::string page) {
        const std::string path = JoinPath(Storage().persistent, "license.html");
        if (WriteFile(path, page)) WebViewDialogSceneScript::Show("file://" + path);
    }), true);
}

void SupportMenu::OnReduceCache() { Pending("opens the dialog that deletes old downloads"); }

}  // namespace Orvane
