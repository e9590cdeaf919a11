#include "screens/title/SupportMenu.h"

#include "assets/LocalFileManager.h"
#include "assets/ResourceSystem.h"
#include "core/Global.h"
#include "core/MsgId.h"
#include "core/dialog/DialogManager.h"
#include "engine/Log.h"
#include "net/GlobalData.h"
#include "scenes/Title.h"
#include "screens/title/TitleSceneScript.h"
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
    if (state == State::WaitInput && isPressed) Pending("opens the account transfer");
}

void SupportMenu::OpenMaintenanceDialog() {
    Global::dialogManger().OpenErrorDialog(ErrorDialogType::ButtonClose, scene.serviceStart.maintenanceTitle,
                                           scene.serviceStart.maintenanceMessage, this, {}, [this](DialogButton) {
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
                                                     if (button == DialogButton::Positive) Pending("opens the support's contact page");
                                                 });
}

void SupportMenu::OnPrivacyPolicy() { Pending("shows the privacy policy in the web view"); }
void SupportMenu::OnLicence() { Pending("shows the licences in the web view"); }
void SupportMenu::OnReduceCache() { Pending("opens the dialog that deletes old downloads"); }

}  // namespace Orvane
