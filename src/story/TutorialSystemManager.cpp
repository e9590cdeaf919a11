/*
 * Takes a new player from the screen that asks for a name to the home screen. StartGreaterPhase
 * loads that screen on top of the present one, hangs LogIn on its end and lifts the dark. LogIn
 * then goes through prelogin, login, chat and download, each handed the next as its callback. If
 * prelogin or login fails, the game goes back to the title.
 */
#include "data/TutorialSystemManager.h"

#include "assets/DownloadManager.h"
#include "battle/LoginFunctionUtility.h"
#include "chat/SkyledgeChatController.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "engine/Log.h"
#include "screens/title/UserCreateSceneScript.h"
#include "tables/Scenes.h"

namespace Orvane {
namespace {

void ReturnToTitle(int32_t, std::string_view) { Global::transitionController().ResetScene(SCENES::Title); }

void LogIn() {
    // The chain belongs to no screen, since the one that started it may be unloaded while requests
    // are still under way.
    const Owner owner = Owner::Nobody();
    // The steps are written from last to first, because each captures the next by value. So they
    // live on after this function has returned.
    auto enter = [] { Global::transitionController().ChangeScene(SCENES::HomeNavi); };
    auto download = [enter] { DownloadUtility::LoadingSceneAndDonwload(enter, ASSETBUNDLEDOWNLOADTYPE::HOME); };
    auto chat = [owner, download] { SkyledgeChatController::Instance().UserSetSkyledge(owner, download); };
    auto login = [owner, chat] { LoginFunctionUtility::CallApiLogin(owner, chat, ReturnToTitle); };
    LoginFunctionUtility::CallApiPrelogin(owner, login, ReturnToTitle);
}

}  // namespace

void TutorialSystemManager::Startup() { nowPhaseId = 0; }

void TutorialSystemManager::StartGreaterPhase(uint32_t) {
    Pending("plays the tutorial");
    // Of all that it teaches, a game needs the player's name.
    Global::sceneController().LoadSceneAdditiveAutoUnload(SCENES::UserCreate, [] {
        // If the screen is not found, no callback is hung on it, but the fade-in still comes and
        // nobody is left in the dark.
        if (auto* screen = Global::sceneController().FindSceneBase<UserCreateSceneScript>(SCENES::UserCreate)) screen->AddFinishedCallback(LogIn);
        Global::transitionController().FadeIn({}, true);
    });
}

void TutorialSystemManager::Reset() { Pending("drops the tutorial's state"); }
void TutorialSystemManager::StartPhase(uint32_t) { Pending("starts a phase of the tutorial"); }
void TutorialSystemManager::StartPhaseByQuestIdEpTwo(uint32_t) { Pending("explains a quest that teaches something"); }
bool TutorialSystemManager::EnabledBackEvent() {
    Pending("asks whether the tutorial takes the back key");
    return false;
}
void TutorialSystemManager::SetEnabledBackEvent(bool) { Pending("lets the tutorial take the back key, or not"); }
void TutorialSystemManager::OnBackEvent() { Pending("answers the back key in the tutorial"); }
void TutorialSystemManager::CancelTasks() { Pending("drops what the tutorial still wants to show"); }
bool TutorialSystemManager::IsTriggerType(Trigger) const {
    if (IsRunningTutorial()) Pending("tells what the tutorial waits for");
    return false;
}
void TutorialSystemManager::TutorialTriggerFinished(Trigger) { Pending("goes on with the tutorial"); }

}  // namespace Orvane
