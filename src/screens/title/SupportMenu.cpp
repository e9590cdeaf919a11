/*
 * Runs the support menu as a dialog over the title, fading the title out while it is open and in
 * again when it closes. The buttons lead to further dialogs, screens or web pages. Transfer and
 * cache reduction hide the menu instead of closing it and show it again when their screen calls
 * back. The menu closes itself after a finished transfer and after the dialog for a service that
 * has not started. It works directly on the title scene's animation, touch prompt, service start
 * and flows.
 */
#include "screens/title/SupportMenu.h"

#include "assets/LocalFileManager.h"
#include "assets/ResourceSystem.h"
#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/StreamingAssetsReader.h"
#include "data/MessageManager.h"
#include "engine/Files.h"
#include "engine/Paths.h"
#include "net/GlobalData.h"
#include "scenes/Title.h"
#include "screens/camp/CacheReductionSceneScript.h"
#include "screens/common/ContactDialog.h"
#include "screens/common/WebViewDialogSceneScript.h"
#include "screens/title/TitleInheritanceSelectSceneScript.h"
#include "screens/title/TitleSceneScript.h"
#include "tables/Scenes.h"

namespace Orvane {

using namespace UIElement::Title;

// The scene is kept as a reference and the click handlers keep this, so the menu must not outlive
// the scene.
SupportMenu::SupportMenu(TitleSceneScript& scene) : DialogPartsBase(scene, Canvas_SupportMenu, 0, Btn_Window_Back), scene(scene) {
    inAnimationKey = "FadeIn";
    outAnimationKey = "FadeOut";
    OnClick(Btn_Choices_Transfer, [this] { OnTransfer(); });
    OnClick(Btn_Choices_ClearCache, [this] { OnClearCache(); });
    OnClick(Btn_Choices_SupportSite, [this] { OnSupportSite(); });
    OnClick(Btn_Choices_PrivacyPolicy, [this] { OnPrivacyPolicy(); });
    OnClick(Btn_Choices_Licence, [this] { OnLicence(); });
    OnClick(Btn_Choices_ReduceCache, [this] { OnReduceCache(); });
}

// Mirrors OnClose: a part of the title that is faded out here has to be faded in there, or it
// stays hidden after the menu is gone.
void SupportMenu::OnOpen() {
    GetElement(Btn_Choices_SupportSite).SetActive(!GlobalData::Instance().storeReviewFlag);  // hidden while a store looks at the game
    scene.titleRoot.PlayAnimation("FadeOut");
    scene.touchPrompt->FadeOut();
}

void SupportMenu::OnClose() {
    DialogPartsBase::OnClose();
    scene.titleRoot.PlayAnimation("FadeIn");
    scene.touchPrompt->FadeIn();
}

void SupportMenu::OnTransfer() {
    // Null is not the same as an empty list here: null means that the list has not arrived, so no
    // transfer can begin, while an empty list lets it go on.
    if (GlobalData::Instance().maintenance_service_list == nullptr) return OpenMaintenanceDialog();
    // Closing the menu here would run OnClose and fade the title in behind the transfer screen.
    GetRoot().SetVisible(false);
    TitleInheritanceSelectSceneScript::ShowDialog(SCENES::Title, this, [this](bool isInherited) {
        // Runs for both outcomes. If nothing was transferred the player is back in the menu;
        // otherwise the title's player id is refreshed before the menu closes.
        GetRoot().SetVisible(true);
        if (!isInherited) return;
        scene.UpdateUserProfileId();
        Close();
    });
}

// The service has not started: it is in maintenance, or out of reach.
void SupportMenu::OpenMaintenanceDialog() {
    std::string title = scene.serviceStart.maintenanceTitle, text = scene.serviceStart.maintenanceMessage;
    // An empty message means that the service start gave no reason, so the title and the text are
    // both replaced, which keeps them from being mixed.
    if (text.empty()) {
        title = MessageManager::GetMessage(MsgId::err_NOTICE_NOTREACHABLE_Header);
        text = MessageManager::GetMessage(MsgId::err_NOTICE_NOTREACHABLE);
    }
    Global::dialogManger().OpenErrorDialog(ErrorDialogType::ButtonClose, title, text, this, {}, [this](DialogButton) {
        // The menu closes first, so the title is fading in again when the service start is run
        // once more.
        Close();
        scene.serviceStart.Initialize();
    });
}

void SupportMenu::OnClearCache() {
    Global::dialogManger().OpenDialogByMessageId(
        CommonDialogType::ButtonDecidePrev, MsgId::UiClearCache, MsgId::UiClearCacheMessage, this, [](DialogButton button) {
            // Any other button leaves the caches as they are.
            if (button != DialogButton::Positive) return;
            Global::localFileManager().DeleteAll();
            Global::resourceSystem().DeleteAll();
            // Comes after both deletions have returned. It has no handler, as the menu stays open
            // behind it.
            Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonClose, MsgId::UiClearCacheCompleteTitle,
                                                         MsgId::UiClearCacheCompleteMessage);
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
    // The page is read, written to the persistent folder and opened from there by its file path.
    // The copy is written again on each press, so it follows the page that ships with the game. If
    // writing fails, no web view opens.
    scene.flows.Add(StreamingAssetsReader::ReadBytes("license.html",
                                                     [](std::string page) {
                                                         const std::string path = JoinPath(Storage().persistent, "license.html");
                                                         if (WriteFile(path, page)) WebViewDialogSceneScript::Show("file://" + path);
                                                     }),
                    true);
}

void SupportMenu::OnReduceCache() {
    // The callback is what makes the menu visible again, so the reduction screen has to call it
    // when it ends.
    GetRoot().SetVisible(false);
    CacheReductionSceneScript::Show(SCENES::Title, this, [this] { GetRoot().SetVisible(true); });
}

}  // namespace Orvane
