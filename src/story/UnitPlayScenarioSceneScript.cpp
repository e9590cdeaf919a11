/*
 * Plays a story on a screen of its own by means of one coroutine, flow, which OnUpdate advances.
 * Run waits for the story scene, then for this screen's entry to end, shows a title if one is due
 * and asks the player to begin. Two flags join it to the scene's events: isReady lets the entry
 * start, and passedInEventPost tells that it is over. Leaving the screen unloads the story again.
 */
#include "story/UnitPlayScenarioSceneScript.h"

#include "core/Global.h"
#include "core/Promised.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/Enumerations.h"
#include "data/LocalData.h"
#include "data/QuestList.h"
#include "data/Temporary.h"
#include "story/BiographyTitleSceneScript.h"
#include "story/ScenarioPlayer.h"
#include "tables/Accessor.h"
#include "tables/Quest.h"
#include "tables/Scenes.h"
#include "ui/parts/OpenOver.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

SCENE_SCRIPT(UnitPlayScenarioSceneScript);

void UnitPlayScenarioSceneScript::OnPreAwake() {
    UISceneBase::OnPreAwake();
    flow = Run();
    Global::scenarioPlayer().Load();
}

void UnitPlayScenarioSceneScript::OnInEventPost() {
    UISceneBase::OnInEventPost();
    passedInEventPost = true;
}

void UnitPlayScenarioSceneScript::OnUpdate() {
    // The copy is advanced, not the member, so a step that changes flow does not take the running
    // coroutine away. Once it has ended, flow is emptied and later updates do nothing.
    const Steps running = flow;
    if (running && !running.Advance()) flow = {};
}

void UnitPlayScenarioSceneScript::OnUnloadEventPre() {
    UISceneBase::OnUnloadEventPre();
    Global::scenarioPlayer().Unload();
}

Steps UnitPlayScenarioSceneScript::Run() {
    while (!Global::sceneController().IsLoadComplete(SCENES::Event, true)) co_yield nextFrame;
    // This must come before the next wait: the entry does not start without isReady, and
    // passedInEventPost does not come without the entry.
    isReady = true;
    while (!passedInEventPost) co_yield nextFrame;
    if (HasBiographyTitle()) {
        auto title = ShowBiographyTitle();
        co_yield title;
    }
    Global::scenarioPlayer().PlayRequest();
}

// The dark that came with this screen lifts for it, and comes back for the story, which lifts it itself.
Steps UnitPlayScenarioSceneScript::ShowBiographyTitle() {
    // Shared, because the callbacks may still hold it when this coroutine is gone.
    auto isOver = std::make_shared<bool>(false);
    Borrow<BiographyTitleSceneScript>(SCENES::BiographyTitle, this,
                                      [end = Promised(Owner::Nobody(), [isOver] { *isOver = true; })](auto& screen) {
                                          // Only the end of the fade-out sets isOver, so the story
                                          // is asked for when the screen is already dark.
                                          screen.Play(Global::localData().temporary->currentSelectedQuestId(), Owner::Nobody(),
                                                      [end] { Global::transitionController().FadeOut(end); });
                                          Global::transitionController().FadeIn({}, true);
                                      });
    while (!*isOver) co_yield nextFrame;
}

// When somebody's quest is played for the first time.
bool UnitPlayScenarioSceneScript::HasBiographyTitle() {
    const uint32_t questId = Global::localData().temporary->currentSelectedQuestId();
    const PlayTiming timing = Global::scenarioPlayer().timing();
    // Without a quest list there is no title; the list is tested before its status is read.
    return (timing == PlayTiming::StartQuest || timing == PlayTiming::ScenarioOnly) && Global::questList() &&
           RowOrEmpty(Accessor::Quest, questId).questType == QUESTENUMERATION::TypeBiography &&
           Global::questList()->GetQuestStatus(questId) == QUESTENUMERATION::StatusNew;
}

}  // namespace Orvane
