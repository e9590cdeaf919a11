/*
 * Carries a story from request to end as a chain of states. Idle waits until the player has a
 * story, Init loads it, Prepared waits for leave to start, and Play runs its pages. From Play the
 * log and the skip dialog open and return; a page may also lead to Pause, which closes the windows
 * and goes on to Hide until the scene's Resume. End closes the screen and returns to Idle, which
 * reports the end. Enter and Exit keep the shared things in step: the screen mask, the loading
 * sign and the back key.
 */
#include "story/ScenarioStates.h"

#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/TransitionController.h"
#include "data/Enumerations.h"
#include "data/MessageManager.h"
#include "scenes/Event.h"
#include "story/ScenarioActor.h"
#include "story/ScenarioBranch.h"
#include "story/ScenarioClient.h"
#include "story/ScenarioMessage.h"
#include "story/ScenarioMessageLog.h"
#include "story/ScenarioPlayer.h"
#include "story/ScenarioResourceManager.h"
#include "story/ScenarioScreenParts.h"
#include "story/ScenarioSound.h"
#include "ui/basic/ScreenMask.h"
#include "ui/event/InputBackKeyController.h"
#include "ui/event/OrvaneTouch.h"

namespace Orvane {

using namespace UIElement::Event;

namespace {

// Stories that a screen follows, or that have a screen of their own, end in the dark.
bool FadesOut(PlayTiming timing) {
    using enum PlayTiming;
    constexpr PlayTiming fading[] = {StartQuest,        FinishQuest,         PlayTiming::ScenarioOnly, TutorialFade,
                                     TutorialSkippable, SpecialQuestOpening, ScenarioOnlyInMenu};
    return std::ranges::find(fading, timing) != std::end(fading);
}

// True for the tutorial timings that fade and for all that belong to neither tutorial nor battle.
bool FadesIn(PlayTiming timing) { return IsTutorialFadeTiming(timing) || (!IsTutorialTiming(timing) && !IsBattleTiming(timing)); }

ScenarioPlayer& Player() { return Global::scenarioPlayer(); }

// Its pages, its log and its way out.
class ScenarioStatePlay : public ScenarioState {
public:
    using ScenarioState::ScenarioState;

    void Enter(ScenarioState* previous) override {
        // The dialog and the log leave the screen standing, so coming back from them must not open
        // it again or tell the player of a second start. Coming from Prepared or Hide does both.
        if (previous->id == ScenarioStateId::SkipDialog || previous->id == ScenarioStateId::Log) return;
        script().SetEnable(true);
        script().systemUI->Open();
        Player().StartCall();
    }

    void Update(float deltaTime) override {
        ScenarioSceneScript& scene = script();
        // Ends the rush even if no PressExit event arrives for the lifted finger.
        if (!OrvaneTouch::IsTouch()) scene.messagePlayer->fastMode = false;
        scene.client->Update(deltaTime);
        if (stateMachine.currentState.get() != this) return;  // the next page has paused the story
        scene.messagePlayer->Update(deltaTime);
        scene.actorController->Update(deltaTime);
        if (scene.client->IsComplete()) return ChangeState(ScenarioStateId::End);
        // While the screen is held down, the page is hurried on as soon as its text has stopped
        // playing.
        if (scene.messagePlayer->fastMode && !scene.messagePlayer->IsPlaying()) RushOn();
    }

    void Exit(ScenarioState*) override { script().messagePlayer->fastMode = false; }

    void DeliverUIEvents(const UIEvent& event) override {
        switch (event.uniqueId) {
            case Btn_UIEventMain_BtnToushScreen:
                // A long press starts the rush and letting go ends it; any other event of this
                // button counts as a tap.
                if (event.eventType == UIEventType::PressLong) script().messagePlayer->fastMode = true;
                else if (event.eventType == UIEventType::PressExit) script().messagePlayer->fastMode = false;
                else Tap();
                return;
            case Btn_Textwindow_BtnLog: return ChangeState(ScenarioStateId::Log);
            case Btn_UIEventMain_BtnSkip:
            // The back key arrives as this node, which Init registered, and so asks for the same
            // dialog as the button.
            case Node_UIEvent:
                if (script().systemUI->CanSkip()) ChangeState(ScenarioStateId::SkipDialog);
                return;
            default: return script().branch->Selected(event.uniqueId);
        }
    }

private:
    void Tap() {
        script().messagePlayer->fastMode = false;
        ScenarioInvoker* page = script().client->GetPage();
        if (!page || page->isHolding) return;
        // The first tap completes the page, the next one turns it. RushOn does both in one call if
        // the page is complete by then.
        if (page->IsComplete()) script().client->NextPage();
        else script().SkipPresentation();
    }

    void RushOn() {
        ScenarioInvoker* page = script().client->GetPage();
        if (!page || page->isHolding) return;
        script().SkipPresentation();
        if (page->IsComplete()) script().client->NextPage();
    }
};

class ScenarioStateIdle : public ScenarioState {
public:
    using ScenarioState::ScenarioState;
    void Enter(ScenarioState* previous) override;
    void Update(float) override {
        if (Player().isPlayable()) ChangeState(ScenarioStateId::Init);
    }
};

class ScenarioStateInit : public ScenarioState {
    static constexpr const char* LoadingKey = "ScenarioLoading";

public:
    using ScenarioState::ScenarioState;

    void Enter(ScenarioState*) override {
        hasFailed = false;
        script().InitializeAll();
        script().resourceManager->Load(Player().playableId());
        Global::inputBackKeyController().Add(script().GetElement(Node_UIEvent));
        Global::transitionController().SetActiveLoading(LoadingKey, true);
    }

    void Update(float) override {
        using State = ScenarioResourceManager::State;
        ScenarioResourceManager& resources = *script().resourceManager;
        resources.Update();
        if (resources.state == State::Completed) {
            // The client is filled before the story can reach Play, which works on its pages from
            // the first frame.
            script().client->Setup(resources.editor());
            return ChangeState(ScenarioStateId::Prepared);
        }
        // The state may stay at Error in the following frames, and exchange lets the dialog open
        // in the first of them only. Closing it goes to End without Prepared or Play, so no start
        // is reported, but the end is.
        if (resources.state != State::Error || std::exchange(hasFailed, true)) return;
        constexpr int Header = 1234, Text = 1236;
        Global::transitionController().SetActiveLoading(LoadingKey, false);
        Global::dialogManger().OpenErrorDialogByMessageId(ErrorDialogType::ButtonClose, Header, Text, this, {},
                                                          [this](DialogButton) { ChangeState(ScenarioStateId::End); });
    }

    // Done on every way out, a Stop during loading included, or the sign would stay on the screen.
    void Exit(ScenarioState*) override { Global::transitionController().SetActiveLoading(LoadingKey, false); }

private:
    bool hasFailed = false;
};

class ScenarioStatePrepared : public ScenarioState {
public:
    using ScenarioState::ScenarioState;
    void Update(float) override {
        if (Player().isAllowPlay()) ChangeState(ScenarioStateId::Play);
    }
    void Exit(ScenarioState* next) override {
        // A story stopped before it began must neither turn the mask on nor fade in.
        if (next->id != ScenarioStateId::Play) return;
        ScreenMask::ScreenMaskOnEvent();
        if (FadesIn(Player().timing())) Global::transitionController().FadeIn({}, true);
    }
};

class ScenarioStateHide : public ScenarioState {
public:
    using ScenarioState::ScenarioState;
    // The client and the loaded resources are kept, so Resume goes on where the story paused.
    void Enter(ScenarioState*) override {
        script().SetEnable(false);
        script().actorController->Initialize();  // they come again
        ScreenMask::ScreenMaskOffEvent();
    }
    void Exit(ScenarioState* next) override {
        // Makes up for the mask turned off in Enter; towards Idle it stays off.
        if (next->id == ScenarioStateId::Play) ScreenMask::ScreenMaskOnEvent();
    }
};

class ScenarioStatePause : public ScenarioState {
public:
    using ScenarioState::ScenarioState;
    void Enter(ScenarioState* previous) override {
        isSkipped = previous->id == ScenarioStateId::SkipDialog;
        script().PlayClosingAnimation();
    }
    void Update(float) override {
        if (!script().IsFinishClosingAnimation()) return;
        // Hide has to be current before the player is told: Resume does nothing in Pause, and a
        // listener that resumes at once would be ignored.
        ChangeState(ScenarioStateId::Hide);
        Player().PausedPlaying(isSkipped);  // who hears it may go on at once
    }

private:
    bool isSkipped = false;
};

class ScenarioStateSkipDialog : public ScenarioState {
public:
    using ScenarioState::ScenarioState;

    void Enter(ScenarioState*) override {
        constexpr int Header = 511, Text = 512;
        Global::dialogManger().OpenDialogByMessageId(
            CommonDialogType::ButtonDecidePrev, Header, Text, this, {},
            [this](DialogButton button) { button == DialogButton::Positive ? Decide() : ChangeState(ScenarioStateId::Play); });
    }
    void Update(float deltaTime) override { script().messagePlayer->Update(deltaTime); }

private:
    void Decide() {
        const auto self = stateMachine.currentState;  // the page that it leads to may pause the story
        if (ScenarioInvoker* page = script().client->GetPage()) page->Skip();
        // False ends the story, which End records as skipped because it comes from this state.
        if (!script().client->SkipPage()) return ChangeState(ScenarioStateId::End);
        // If the new page has paused the story, that must stand; going to Play would undo it.
        if (stateMachine.currentState == self) ChangeState(ScenarioStateId::Play);
    }
};

class ScenarioStateLog : public ScenarioState {
public:
    using ScenarioState::ScenarioState;

    void Enter(ScenarioState*) override { script().messageLog->Open(); }
    // Pages, text and actors stand still while the log is open.
    void Update(float) override { script().messageLog->Update(); }

    void DeliverUIEvents(const UIEvent& event) override {
        const bool closes = event.uniqueId == Btn_Window_BtnRETURN || event.uniqueId == Node_UIEvent;
        // While the log is playing, presses are dropped, so that a second one cannot close it
        // again.
        if (!closes || script().messageLog->IsPlaying()) return;
        script().messageLog->Close(this, [this] { ChangeState(ScenarioStateId::Play); });
    }
};

class ScenarioStateEnd : public ScenarioState {
public:
    using ScenarioState::ScenarioState;
    bool isSkipped = false;

    void Enter(ScenarioState* previous) override {
        isSkipped = previous->id == ScenarioStateId::SkipDialog;
        waitExitAnimation = false;
        script().soundPlayer->StopAll();
        // Removed at once, so the back key does not reach the story while it closes.
        Global::inputBackKeyController().Remove(script().GetElement(Node_UIEvent));
        const PlayTiming timing = Player().timing();
        // There are three ways to end: fade to dark and then Idle; Idle at once for None, Bonding
        // and TestMode; otherwise the closing animation, which Update waits for.
        if (FadesOut(timing)) {
            // One that ends late must not close the story that has replaced this one.
            return Global::transitionController().FadeOut([self = Ref(this)] {
                if (self) self->ChangeState(ScenarioStateId::Idle);
            });
        }
        if (timing == PlayTiming::None || timing == PlayTiming::Bonding || timing == PlayTiming::TestMode)
            return ChangeState(ScenarioStateId::Idle);
        waitExitAnimation = true;
        script().PlayClosingAnimation();
    }
    void Update(float deltaTime) override {
        // The actors must go on moving, or their closing animation would not finish.
        script().actorController->Update(deltaTime);
        if (waitExitAnimation && script().IsFinishClosingAnimation()) ChangeState(ScenarioStateId::Idle);
    }
    void Exit(ScenarioState*) override {
        // Not done in Enter, since the fade and the closing animation still show the parts.
        script().ReleaseAll();
        ScreenMask::ScreenMaskOffEvent();
    }

private:
    bool waitExitAnimation = false;
};

// The story counts as over before anybody hears of its end, since they may ask for the next one.
void ScenarioStateIdle::Enter(ScenarioState* previous) {
    script().SetEnable(false);
    if (!previous) return;
    // End has removed it already, but Stop comes here from other states too.
    Global::inputBackKeyController().Remove(script().GetElement(Node_UIEvent));
    // Only a story that passed through End is reported; one cut off by Stop during Play is not.
    if (const auto* end = dynamic_cast<const ScenarioStateEnd*>(previous)) Player().ClosedCall(end->isSkipped);
}

}  // namespace

std::shared_ptr<ScenarioState> ScenarioStateMachine::CreateState(ScenarioStateId id) {
    // A new id needs a case here, or the caller gets nullptr.
    switch (id) {
        case ScenarioStateId::Idle: return std::make_shared<ScenarioStateIdle>(*this, id);
        case ScenarioStateId::Init: return std::make_shared<ScenarioStateInit>(*this, id);
        case ScenarioStateId::Prepared: return std::make_shared<ScenarioStatePrepared>(*this, id);
        case ScenarioStateId::Play: return std::make_shared<ScenarioStatePlay>(*this, id);
        case ScenarioStateId::Hide: return std::make_shared<ScenarioStateHide>(*this, id);
        case ScenarioStateId::Pause: return std::make_shared<ScenarioStatePause>(*this, id);
        case ScenarioStateId::SkipDialog: return std::make_shared<ScenarioStateSkipDialog>(*this, id);
        case ScenarioStateId::Log: return std::make_shared<ScenarioStateLog>(*this, id);
        case ScenarioStateId::End: return std::make_shared<ScenarioStateEnd>(*this, id);
    }
    return nullptr;
}

}  // namespace Orvane
