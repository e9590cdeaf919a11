/*
 * Runs the story scene: the parts are made once and kept from story to story, while a state
 * machine decides what each frame and each UI event means for them. The machine rests in Idle
 * between stories, and IsPlaying is true in any other state. The states call back here for work
 * that spans several parts: InitializeAll before a story, ReleaseAll after it, the closing
 * animation and the skipping of a page. Pause and Resume only change the state and keep what is
 * loaded.
 */
#include "story/ScenarioSceneScript.h"

#include "core/Global.h"
#include "engine/World.h"
#include "scenes/Event.h"
#include "story/ScenarioActor.h"
#include "story/ScenarioBackGround.h"
#include "story/ScenarioBranch.h"
#include "story/ScenarioClient.h"
#include "story/ScenarioMessage.h"
#include "story/ScenarioMessageLog.h"
#include "story/ScenarioMovie.h"
#include "story/ScenarioPlayer.h"
#include "story/ScenarioResourceManager.h"
#include "story/ScenarioScreenParts.h"
#include "story/ScenarioSepiaEffect.h"
#include "story/ScenarioSound.h"
#include "story/ScenarioStates.h"
#include "ui/basic/ScreenMask.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::Event;

// By the scene's name in the tables.
class EventSceneScript : public ScenarioSceneScript {};
SCENE_SCRIPT(EventSceneScript);

ScenarioSceneScript::ScenarioSceneScript() = default;
ScenarioSceneScript::~ScenarioSceneScript() = default;

void ScenarioSceneScript::OnPreAwake() { resourceManager = std::make_unique<ScenarioResourceManager>(); }

void ScenarioSceneScript::OnInitialize() {
    auto make = [this]<class Part>(std::unique_ptr<Part>& part) { part = std::make_unique<Part>(*this); };
    make(systemUI);
    make(textWindow);
    make(narration);
    make(backGround);
    make(actorController);
    make(sepiaEffect);
    make(movie);
    make(branch);
    make(messageLog);
    make(messagePlayer);
    make(client);
    soundPlayer = std::make_unique<ScenarioSound>();
    // Made last: the states work on the parts above, so the machine must not start before they
    // exist.
    stateMachine = std::make_unique<ScenarioStateMachine>(*this);
    stateMachine->ChangeState(ScenarioStateId::Idle);
}

void ScenarioSceneScript::OnRelease() {
    if (IsPlaying()) {
        // The screen went from under it: nobody waits for its end. One that has not been let begin is the next screen's.
        if (Global::scenarioPlayer().isAllowPlay()) Global::scenarioPlayer().Release();
        Stop();
    }
    resourceManager->Destroy();
}

// What stands on others goes first; actors refer to pages.
std::vector<ScenarioUIParts*> ScenarioSceneScript::GetAllUI() const {
    return {systemUI.get(),    textWindow.get(), narration.get(), backGround.get(), actorController.get(),
            sepiaEffect.get(), movie.get(),      branch.get(),    messageLog.get(), messagePlayer.get()};
}

void ScenarioSceneScript::InitializeAll() {
    for (ScenarioUIParts* part : GetAllUI()) part->Initialize();
    // A wish of the story before must not let this one's music outlive it.
    soundPlayer->continuePlayBGM = false;
    client->Release();
}

void ScenarioSceneScript::ReleaseAll() {
    for (ScenarioUIParts* part : GetAllUI()) part->Release();
    soundPlayer->StopAll();
    client->Release();
    // Comes last, after the parts, sounds and pages that draw on what was loaded.
    resourceManager->Release();
}

void ScenarioSceneScript::OnUpdate() {
    stateMachine->Update(GetWorld().deltaTime);
    movie->Update();
}

// Every event is taken, whatever becomes of it: one that is left comes again.
void ScenarioSceneScript::DeliverUIEvents(UIEventManagement events) {
    // The state is held by a copy of the pointer, so it outlives its own handler when an event
    // changes the state; the next event goes to the new one.
    for (const UIEvent& event : events)
        if (const auto state = stateMachine->currentState) state->DeliverUIEvents(event);
}

// IsInitialized is asked first, because stateMachine is null until OnInitialize has made it.
bool ScenarioSceneScript::IsPlaying() const { return IsInitialized() && stateMachine->currentStateId() != ScenarioStateId::Idle; }

void ScenarioSceneScript::Stop() {
    ScreenMask::ScreenMaskOffEvent();
    ReleaseAll();
    stateMachine->ChangeState(ScenarioStateId::Idle);
}

void ScenarioSceneScript::Pause() { stateMachine->ChangeState(ScenarioStateId::Pause); }

void ScenarioSceneScript::Resume() {
    // During the closing animation the state is still Pause, and a Resume then does nothing.
    if (stateMachine->currentStateId() == ScenarioStateId::Hide) stateMachine->ChangeState(ScenarioStateId::Play);
}

void ScenarioSceneScript::SetEnable(bool isEnable) {
    for (uint64_t canvas : {Canvas_BackGround, Canvas_Film, Canvas_Cast, Canvas_UIEvent, Canvas_Log})
        GetElement(canvas).SetVisible(isEnable);
}

void ScenarioSceneScript::PlayClosingAnimation() {
    actorController->PlayClosingAnimation();
    systemUI->Close();
    textWindow->panel.Close();
    narration->panel.Close();
}

bool ScenarioSceneScript::IsFinishClosingAnimation() const {
    // Asks the same four parts that PlayClosingAnimation started; a part added there must be added
    // here, or the scene hides before it has closed.
    return actorController->IsFinishedClosingAnimation() && !systemUI->IsPlaying() && textWindow->panel.IsAnimationEnd() &&
           narration->panel.IsAnimationEnd();
}

void ScenarioSceneScript::SkipPresentation() {
    messagePlayer->ShowAll();
    actorController->SkipAnimation();
    backGround->SkipAnimation();
    systemUI->animation.Skip();
    const ScenarioInvoker* page = client->GetPage();
    // A page that turns itself loses its voice at once; on any other page the voice speaks on
    // after the text is shown.
    if (page && page->IsAutoPageFeed()) soundPlayer->Stop(ScenarioSound::Category::Voice);
}

}  // namespace Orvane
