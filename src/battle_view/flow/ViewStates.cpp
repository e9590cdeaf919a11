/*
 * Drives the states of a shown battle: the machine creates them by id, and each runs its flow one
 * step per frame. `Enter` applies speed and sleep settings, the first `Update` creates the flow
 * with `Run`, and each later one advances it. The flow polls `PlaysCommands`, `Plays` and
 * `IsWaiting`, which use the time stored by `Update`, and ends by choosing the next state.
 * `PlayStory` is a flow of its own that others yield to.
 */
#include "battle_view/flow/ViewStates.h"

#include "battle/BattleSave.h"
#include "battle/Progress.h"
#include "battle_view/actors/BattleActor.h"
#include "battle_view/direction/BattleDirection.h"
#include "battle_view/direction/FieldDirection.h"
#include "battle_view/flow/ShownViewModel.h"
#include "battle_view/hud/Hud.h"
#include "core/Global.h"
#include "data/LocalData.h"
#include "data/QuestList.h"
#include "data/Temporary.h"
#include "data/TutorialSystemManager.h"
#include "engine/World.h"
#include "engine/ui/Graphics.h"
#include "story/ScenarioPlayer.h"
#include "story/ScenarioUtility.h"
#include "tables/Accessor.h"
#include "tables/Quest.h"

namespace Orvane::Battle {
namespace {

// Where there is nothing to decide and nothing to read.
bool AllowsFastMode(StateId id) {
    // What is not listed runs at normal speed, among them `SelectCommand`, `WaveBegin` and
    // `Initialize`. A new state has to be added here to be sped up.
    switch (id) {
        case StateId::WaveEnd:
        case StateId::TurnBegin:
        case StateId::TurnEnd:
        case StateId::RunCommand:
        case StateId::SymbolActivate:
        case StateId::GranSkillActivate:
        case StateId::AntBonusActivate:
        case StateId::RodBonusActivate: return true;
        default: return false;
    }
}

// The tutorial waits for this moment to say what the player is to do. In the next frame it waits no more.
bool IsExplained(StateId id) {
    const auto& tutorial = Singleton<TutorialSystemManager>::Instance();
    return (id == StateId::TurnBegin && tutorial.IsTriggerType(TutorialSystemManager::TurnBegin)) ||
           (id == StateId::WaveEnd && tutorial.IsTriggerType(TutorialSystemManager::WaveEnd));
}

}  // namespace

BattleStateMachineForView::BattleStateMachineForView(ShownViewModel& viewModel) : BattleStateMachine(viewModel), viewModel(viewModel) {}

std::shared_ptr<BattleState> BattleStateMachineForView::CreateState(StateId id) {
    auto state = CreateTurnState(*this, id);
    return state ? state : CreateEndState(*this, id);
}

BattleStateForView::BattleStateForView(BattleStateMachineForView& machine, StateId id)
    : BattleState(machine, id), viewModel(machine.viewModel), machine(machine) {}

BattleDirection& BattleStateForView::direction() const { return *viewModel.direction; }
Hud& BattleStateForView::hud() const { return *viewModel.hud; }

void BattleStateForView::Enter(BattleState*) {
    // Needed at every entry, because the speed depends on the id: what was right for the last
    // state may be wrong for this one.
    ApplySettings();
    if (IsExplained(id)) hud().StopAutomaticSelection();
}

void BattleStateForView::Exit(BattleState*) { EndLife(); }

void BattleStateForView::ApplySettings() {
    World& world = viewModel.stage.GetScene().GetWorld();
    // With fast mode on and the default factor, `RunCommand` plays at 2 and `SelectCommand` at 1.
    world.timeScale = viewModel.root.presentation.isFastMode && AllowsFastMode(id) ? viewModel.fastModeTimeScale : 1;
    GetScreen(world).neverSleeps = viewModel.isScreenNeverSleep;
}

void BattleStateForView::Update(float newDeltaTime) {
    // Stored before the flow advances, as the helpers that the flow calls read it.
    deltaTime = newDeltaTime;
    // Made here and not in the constructor: `Run` is virtual, and it may rely on what the derived
    // `Enter` has set up.
    if (!flow) flow = Run();
    flow.Advance();
}

bool BattleStateForView::PlaysCommands() {
    // Each call moves the direction on by a frame, so a flow should ask only once between two
    // yields.
    direction().UpdateDirection(deltaTime);
    return direction().isPlaying;
}

bool BattleStateForView::Plays(FieldDirection* staging) {
    if (staging) staging->Update(deltaTime);
    // No staging counts as ended, so callers may pass null.
    return staging && staging->isPlaying();
}

bool BattleStateForView::IsWaiting() {
    if (!waits.Update(deltaTime)) return true;
    // Emptied once all have finished, so that the same container serves the next wait; `PlayStory`
    // uses it twice.
    waits.Clear();
    return false;
}

void BattleStateForView::Save() { viewModel.saveData->SaveWithBattleStateId(id); }

// The story of the quest that belongs here, if there is one. Special ones are told once.
uint32_t BattleStateForView::FindStory(PlayTiming timing) const {
    const uint32_t questId = Global::localData().temporary->currentSelectedQuestId();
    const bool isSpecial = RowOrEmpty(Accessor::Quest, questId).questType == QUESTENUMERATION::TypePeriodLimit;
    // Without a quest list nothing can be said about earlier wins, and the story is told.
    if (isSpecial && Global::questList() && Global::questList()->IsClearedQuest(questId)) return 0;
    return ScenarioUtility::GetPlayableScenarioIdInQuest(questId, timing, progress().waveCount());
}

Steps BattleStateForView::PlayStory(PlayTiming timing) {
    const uint32_t story = FindStory(timing);
    // Leaves before the HUD is touched: where there is no story, automatic selection goes on.
    if (story == 0) co_return;
    hud().StopAutomaticSelection();
    // The callback is registered before hiding starts, so the loop below has something to wait
    // for.
    hud().Hide(waits.AddCallback("UI.Hide"));
    while (IsWaiting()) co_yield nextFrame;
    const std::function<void()> end = waits.AddCallback("Story");
    // If the player does not take the story, nobody else would call `end`, and the loop below
    // would wait for ever.
    if (!Global::scenarioPlayer().PlayOnCurrentScene(story, timing, true, {.end = end})) end();
    while (IsWaiting()) co_yield nextFrame;
    hud().Show({});
}

}  // namespace Orvane::Battle
