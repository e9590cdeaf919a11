/*
 * Takes the title from the first logo to the page that waits for a touch. OnInitialize hides all
 * pages, builds the support menu, the touch prompt and the state machine, and asks for the
 * Initialize state. The states defined here then hand control on by ChangeState, either when an
 * animation ends or in Update: Initialize, the two logos, the notice, Entrance. They work on
 * pages, menu and server start through the scene reference they share, while OnUpdate drives the
 * flows and the current state each frame.
 */
#include "screens/title/TitleSceneScript.h"

#include "assets/sound/SoundManager.h"
#include "chat/SkyledgeChatController.h"
#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/GeneralUtility.h"
#include "data/KitraManeger.h"
#include "data/LocalData.h"
#include "data/LocalSave.h"
#include "data/MessageManager.h"
#include "engine/World.h"
#include "scenes/Title.h"
#include "screens/title/TitleState.h"
#include "tables/Scenes.h"
#include "tables/Sound.h"
#include "ui/animation/UIAnimationController.h"
#include "ui/event/EventSystemController.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::Title;

namespace {

// Lifts the screen block that OnOutEventPre puts up when the title is left, so a second visit is
// visible again. Dialogs stay suppressed from here, at the latest until the scene is left.
class InitializeState : public TitleState {
public:
    using TitleState::TitleState;
    void Enter(TitleState*) override {
        Global::transitionController().ScreenBlockVisible = false;
        Global::dialogManger().suppressesDialog = true;
        SoundManager::Instance().StopBGM();
        scene.InitializeApplication();
    }
    // Goes on with the first tick, whatever has become of the server request: serviceStart may
    // still be Running while the logos play.
    void Update(float) override { stateMachine.ChangeState(TitleStateId::CorporateLogo); }
};

// Shows one picture until its animation has ended.
class LogoState : public TitleState {
public:
    LogoState(TitleStateMachine& machine, TitleStateId id, uint64_t logo, uint32_t sound, TitleStateId next)
        : TitleState(machine, id), logo(logo), sound(sound), next(next) {}
    void Enter(TitleState*) override {
        const UIElementObject root = scene.GetElement(logo);
        root.SetActive(true);
        // Zero stands for a silent logo, which is how CreateState sets up the second one.
        if (sound != 0) SoundManager::Instance().PlaySound(sound);
        // The end of this animation is the one thing that leads on from a logo. The element stays
        // active afterwards; NoticeState::Exit switches both logos off.
        root.PlayAnimation("Hide01", this, [this] { stateMachine.ChangeState(next); });
    }

private:
    const uint64_t logo;
    const uint32_t sound;
    const TitleStateId next;
};

class TrackingPermissionState : public TitleState {
public:
    using TitleState::TitleState;
    // Passes straight on to the notice, so no permission is asked for in this step.
    void Enter(TitleState*) override { stateMachine.ChangeState(TitleStateId::Notice); }
};

class NoticeState : public TitleState {
public:
    using TitleState::TitleState;
    void Enter(TitleState*) override {
        notice.SetActive(true);
        // Without a touch, the end of this animation leads on. Once a touch has set `skips`,
        // Hide03 has that duty, and the check keeps the state from being changed twice.
        notice.PlayAnimation("Hide02", this, [this] {
            if (!skips) stateMachine.ChangeState(TitleStateId::Entrance);
        });
    }
    void Update(float) override {
        // Only the first touch counts; a later one would start Hide03 again and put off the
        // entrance.
        if (skips || EventSystemController::Instance().TouchCount() == 0) return;
        skips = true;
        notice.GetAnimationController().Pause();
        notice.PlayAnimation("Hide03", this, [this] { stateMachine.ChangeState(TitleStateId::Entrance); });
    }
    void Exit(TitleState*) override {
        // The logos are switched off here too, because LogoState leaves its picture active.
        for (uint64_t page : {Canvas_MakerLogo, Canvas_SecondLogo, CanvasGroup_NoticePage}) scene.GetElement(page).SetActive(false);
    }

private:
    const UIElementObject notice = scene.GetElement(CanvasGroup_NoticePage);
    // Needs no reset, since every entry makes a new state object.
    bool skips = false;
};

class SupportMenuState : public TitleState {
public:
    using TitleState::TitleState;
    void Enter(TitleState*) override {
        scene.supportMenu->Open();
        scene.supportMenu->WhenClosed(this, [this] { stateMachine.ChangeState(TitleStateId::Entrance); });
    }
};

}  // namespace

SCENE_SCRIPT(TitleSceneScript);

// Makes the state object for an id. Both logos share LogoState and differ in picture, sound and
// successor. The switch covers every enumerator and has no default, so a compiler can warn when a
// new id is forgotten; nullptr is left for a value outside the enum.
std::shared_ptr<TitleState> TitleStateMachine::CreateState(TitleStateId id) {
    switch (id) {
        case TitleStateId::Initialize: return std::make_shared<InitializeState>(*this, id);
        case TitleStateId::CorporateLogo:
            return std::make_shared<LogoState>(*this, id, Canvas_MakerLogo, SOUNDCUE::SE_TolmekCorporateIdentity,
                                               TitleStateId::BrenvoCorporateLogo);
        case TitleStateId::BrenvoCorporateLogo: return std::make_shared<LogoState>(*this, id, Canvas_SecondLogo, 0, TitleStateId::Notice);
        case TitleStateId::TrackingPermission: return std::make_shared<TrackingPermissionState>(*this, id);
        case TitleStateId::Notice: return std::make_shared<NoticeState>(*this, id);
        case TitleStateId::Entrance: return MakeEntranceState(*this);
        case TitleStateId::SupportMenu: return std::make_shared<SupportMenuState>(*this, id);
        case TitleStateId::GameStart: return MakeGameStartState(*this);
    }
    return nullptr;
}

TitleSceneScript::TitleSceneScript() = default;
TitleSceneScript::~TitleSceneScript() = default;

// The title can be entered again from later scenes, as UserCreateSceneScript does after a lost
// draw, so the globals are reset before anything here builds on them.
void TitleSceneScript::OnPreAwake() {
    Global::Reset();
    Global::sceneController().LoadSceneAdditiveAutoUnload(SCENES::WebViewDialog);
}

void TitleSceneScript::OnInitialize() {
    titleRoot = GetElement(Canvas_TitlePage);
    UpdateUserProfileId();
    GetElement(Txt_TitlePage_Version).SetMessageId(MsgId::UICommonVersion, {{"Ver", Version::GetAppVersion()}});
    for (uint64_t hidden : {CanvasGroup_TitlePage_Banner, Txt_TitlePage_Notice, Canvas_MakerLogo, Canvas_SecondLogo, CanvasGroup_NoticePage,
                            Canvas_TitlePage})
        GetElement(hidden).SetActive(false);
    supportMenu = std::make_unique<SupportMenu>(*this);
    touchPrompt = std::make_unique<TouchPrompt>(GetElement(AnimGrp_TitlePage_TouchPrompt));
    // Keeps the start and support buttons dead while logos and notice run.
    SetInteractable(false);
    // Comes last, because states reach supportMenu, touchPrompt and titleRoot through the scene
    // and must find them made.
    stateMachine = std::make_unique<TitleStateMachine>(*this);
    stateMachine->ChangeState(TitleStateId::Initialize);
}

void TitleSceneScript::OnUpdate() {
    // Flows go first, so the state sees in the same frame what they have done.
    flows.Update();
    stateMachine->Update(GetWorld().deltaTime);
}

// Its page may not have come yet: a developer's tool leads away at any time.
void TitleSceneScript::OnOutEventPre() {
    Global::transitionController().ScreenBlockVisible = true;
    Global::dialogManger().suppressesDialog = false;
}

void TitleSceneScript::SetInteractable(bool isInteractable) {
    for (uint64_t button : {Btn_TitlePage_GameStart, Btn_TitlePage_Support}) GetElement(button).SetButtonInteractable(isInteractable);
}

void TitleSceneScript::InitializeApplication() {
    Global::localData().LoadSaveData();
    serviceStart.Initialize();
    // A request that is still Running counts as online; what skips this is the Offline state that
    // Initialize sets when no network is reachable.
    if (serviceStart.isOnline()) KitraManeger::Instance().Initialize();
    SkyledgeChatController::Instance().Initialize();
}

// Copies the id from the local save at the time of the call, so it has to be called again whenever
// the saved id changes.
void TitleSceneScript::UpdateUserProfileId() {
    GetElement(Txt_TitlePage_ProfileId).SetText(Data::LocalSave::GetString(Data::LocalSaveKey::UserProfileId));
}

}  // namespace Orvane
