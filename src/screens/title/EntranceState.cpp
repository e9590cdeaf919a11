// The title page waits for the service and then for the player.
#include "assets/sound/SoundManager.h"
#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/MsgId.h"
#include "core/TransitionController.h"
#include "engine/World.h"
#include "scenes/Title.h"
#include "screens/title/TitleState.h"
#include "tables/Sound.h"
#include "ui/event/InputBackKeyController.h"

namespace Orvane {
namespace {

using namespace UIElement::Title;

// Update drives this state through its steps, while callbacks from the animation, the dialogs and
// the touches only set the next step or leave the state.
class EntranceState : public TitleState {
public:
    explicit EntranceState(TitleStateMachine& machine) : TitleState(machine, TitleStateId::Entrance) {}

    void Enter(TitleState* previous) override {
        // Asked before the title animates in, so the service can answer during the animation.
        if (!scene.serviceStart.isOnline()) scene.InitializeApplication();
        // Relies on the order of TitleStateId. Coming from an earlier state plays the title's
        // entry; any other way in, including no previous state, only turns the input back on.
        const bool comesFromStart = previous && previous->id < TitleStateId::Entrance;
        if (comesFromStart) Show();
        else step = Step::Return;
    }

    void Update(float) override {
        if (Global::transitionController().isTransitioning) return;  // what has failed may lead away from here
        // Done here and not in Enter, so that the input stays off until a running transition is
        // over.
        if (step == Step::Return) EnableInput();
        // The first answer is also held back until an error dialog can be shown, since the outcome
        // may need one.
        if (step == Step::WaitService && scene.serviceStart.state != WebApiServerInitializer::State::Running &&
            Global::dialogManger().isReadyErrorDialog())
            Answer(false);
        // Runs on each update after a touch; Answer returns at once while the service is still
        // running.
        if (step == Step::WaitServiceToStart) Answer(true);
    }

    void Exit(TitleState*) override { DisableInput(); }

private:
    // WaitService awaits an answer before any touch, WaitServiceToStart one that a touch has asked
    // for. Touches count only in WaitInput.
    enum class Step { None, Return, Appear, WaitService, WaitServiceToStart, WaitInput, Dialog };

    void Show() {
        step = Step::Appear;
        scene.titleRoot.SetActive(true);
        SoundManager::Instance().PlayBGM(SOUNDCUE::BGM_bgm_system_10000);
        Global::transitionController().ScreenBlockVisible = true;
        // Dialogs stay suppressed and the service's answer unread until the animation ends.
        scene.titleRoot.PlayAnimation("In", this, [this] {
            Global::dialogManger().suppressesDialog = false;
            step = Step::WaitService;
        });
    }

    // The service has answered, or not; the player may have touched the title meanwhile.
    void Answer(bool hasTouched) {
        using enum WebApiServerInitializer::State;
        switch (scene.serviceStart.state) {
            case Running: return;
            case Success:
                // A touch that had to wait for this answer goes straight into the game; otherwise
                // the title starts listening for one.
                if (hasTouched) stateMachine.ChangeState(TitleStateId::GameStart);
                else EnableInput();
                return;
            case Maintenance:
                // Leaves the waiting step, or Update would come here again and open another
                // dialog.
                step = Step::Dialog;
                Global::dialogManger().OpenErrorDialog(ErrorDialogType::ButtonClose, scene.serviceStart.maintenanceTitle,
                                                       scene.serviceStart.maintenanceMessage, this,
                                                       [this](DialogButton) { EnableInput(); });
                return;
            case Offline:
                step = Step::Dialog;
                Global::dialogManger().OpenErrorDialogAtOffline(
                    this,
                    [this](DialogButton) {
                        scene.InitializeApplication();
                        // The retry counts as untouched, even if a touch led here: after a success
                        // the player has to touch the title again.
                        step = Step::WaitService;
                    },
                    0, "");
                return;
            case None:
            case Error: EnableInput();  // the next touch asks the service again
        }
    }

    void EnableInput() {
        // Clears earlier listeners first, so that calling this twice does not make one touch act
        // twice.
        DisableInput();
        step = Step::WaitInput;
        scene.SetInteractable(true);
        auto listen = [this](uint64_t element, UIEventType type, void (EntranceState::*act)()) {
            // The listeners stay registered while the exit dialog is open, and the step check is
            // what mutes them. `self` guards against an event that arrives after this state is
            // gone.
            scene.eventDistributor.AddListenerById(element, [self = Ref(this), type, act](UIEvent& event) {
                if (self && self->step == Step::WaitInput && event.eventType == type) (self.Get()->*act)();
            });
        };
        listen(Btn_TitlePage_GameStart, UIEventType::On, &EntranceState::OnGameStart);
        listen(Btn_TitlePage_Support, UIEventType::On, &EntranceState::OnSupport);
        listen(Canvas_TitlePage, UIEventType::BackKey, &EntranceState::OnBackKey);
        backKeys.Add(scene.titleRoot);
        scene.touchPrompt->Show();
    }

    void DisableInput() {
        scene.SetInteractable(false);
        // Must name the same elements that EnableInput listens to, or a listener would outlast
        // this state's input.
        for (uint64_t element : {Btn_TitlePage_GameStart, Btn_TitlePage_Support, Canvas_TitlePage})
            scene.eventDistributor.RemoveListener({element});
        backKeys.RemoveAll();
    }

    void OnGameStart() {
        SoundManager::Instance().PlaySound(SOUNDCUE::SE_TitleTap);
        scene.touchPrompt->Touch();
        if (scene.serviceStart.state == WebApiServerInitializer::State::Success) {
            stateMachine.ChangeState(TitleStateId::GameStart);
            return;
        }
        DisableInput();
        // Remembers the touch, so that a success leads on to GameStart without a second one.
        step = Step::WaitServiceToStart;
        scene.InitializeApplication();
    }

    void OnSupport() { stateMachine.ChangeState(TitleStateId::SupportMenu); }

    void OnBackKey() {
        step = Step::Dialog;
        Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonDecidePrev, MsgId::UiConfirmExitGameTitle,
                                                     MsgId::UiConfirmExitGame, this, [this](DialogButton button) {
                                                         if (button == DialogButton::Positive) scene.GetWorld().isQuitting = true;
                                                         // Either button restores WaitInput; the listeners
                                                         // are still in place and need no new EnableInput.
                                                         step = Step::WaitInput;
                                                     });
    }

    Step step = Step::None;
    BackKeyElementRegister backKeys;
};

}  // namespace

std::shared_ptr<TitleState> MakeEntranceState(TitleStateMachine& machine) { return std::make_shared<EntranceState>(machine); }

}  // namespace Orvane
