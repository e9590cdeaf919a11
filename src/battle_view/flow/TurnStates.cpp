// Loading, waves and turns.
#include "battle/BattleSave.h"
#include "battle/Controller.h"
#include "battle/Progress.h"
#include "battle/actors/Character.h"
#include "battle/actors/Team.h"
#include "battle/skills/Skill.h"
#include "battle_view/actors/ActorContainer.h"
#include "battle_view/direction/BattleDirection.h"
#include "battle_view/direction/FieldDirection.h"
#include "battle_view/flow/ShownViewModel.h"
#include "battle_view/flow/ViewStates.h"
#include "battle_view/hud/Hud.h"
#include "core/Global.h"
#include "core/TransitionController.h"
#include "data/BattleOptions.h"
#include "data/CharacterResourceCache.h"
#include "data/LocalData.h"
#include "engine/World.h"
#include "engine/ui/Graphics.h"
#include "ui/basic/ScreenMask.h"

namespace Orvane::Battle {
namespace {

// The battle is loaded. An interrupted one runs again to where it was, before anything of it is shown.
class InitializeState final : public BattleStateForView {
    using BattleStateForView::BattleStateForView;

    void Enter(BattleState* previousState) override {
        // Set before the base class enters, because its `ApplySettings` hands this flag to the
        // screen.
        viewModel.isScreenNeverSleep = true;
        BattleStateForView::Enter(previousState);
    }

    Steps Run() override {
        viewModel.LoadCharacterResource();
        while (!viewModel.characterResourceCache->IsLoaded()) co_yield nextFrame;
        // One loaded character on the field is enough to go on; only when none has looks is the
        // battle given up.
        if (std::ranges::none_of(viewModel.characterController->charactersOnField, [this](const Character* one) {
                return viewModel.characterResourceCache->GetResource(one->data->uid) != nullptr;
            }))
            throw std::runtime_error("The looks of those who fight are missing");  // it would wait for them for ever
        // Needs the looks just loaded, and comes before there is a direction, so nothing plays.
        // The answer stays in the machine until `WaveBegin` takes it; a battle that was not
        // interrupted leaves `None` there.
        if (viewModel.isSimulated()) machine.resumedAt = viewModel.CatchUp();
        while (viewModel.beginsAgain) co_yield nextFrame;
        // After the catching up, so that the direction is set up on the mirror as the skipped
        // turns left it.
        viewModel.InitializeForPlay();
        while (!viewModel.IsLoaded() || !viewModel.root.model->isWaitingForInput()) co_yield nextFrame;
        ScreenMask::ScreenMaskOn();
        hud().OnBattleLoaded();
        // Only now are the load waits finished, those of the direction included, so the looks find
        // what they are put on.
        viewModel.MakeStaticVisualChange();
        const Data::LocalDataReBattleOption& repeats = *Global::localData().reBattleOption;
        // All three must hold: the option is on, the battle repeats by itself, and saving power is
        // chosen. The view model's destructor restores the rate.
        if (repeats.enableOption && repeats.isAutoReBattleMode && repeats.isPowerSave())
            GetScreen(viewModel.stage.GetScene().GetWorld()).frameRate = Data::LocalDataReBattleOption::PowerSaveFrameRate;
        Go(StateId::Begin);
    }
};

class BeginState final : public BattleStateForView {
    using BattleStateForView::BattleStateForView;
    Steps Run() override {
        Go(StateId::WaveBegin);
        // There is nothing to wait for, but without this `Run` would not be a coroutine and would
        // have no `Steps` to return.
        co_return;
    }
};

class WaveBeginState final : public BattleStateForView {
    using BattleStateForView::BattleStateForView;

    void Enter(BattleState* previousState) override {
        // The first wave is already in the mirror. For a later one it is filled again from the
        // model before anything else here reads it.
        if (progress().waveIndex != 0) viewModel.modelToViewModel->Initialize();  // with the new enemies
        BattleStateForView::Enter(previousState);
        // Taken out of the machine so that it counts for this wave only; the next one finds `None`
        // and begins normally.
        resumedAt = std::exchange(machine.resumedAt, StateId::None);
        if (progress().waveIndex != 0 && resumedAt == StateId::None) hud().SetInformationLocked(true);
    }

    Steps Run() override {
        // The refill in `Enter` may have brought enemies whose pictures have not been asked for
        // yet.
        viewModel.LoadCharacterResource();
        while (!viewModel.characterResourceCache->IsLoaded()) co_yield nextFrame;
        FieldDirection& staging = *direction().waveChangeDirection;
        staging.Begin();
        while (!direction().actorContainer->IsAllActorReady()) co_yield nextFrame;
        while (PlaysCommands()) co_yield nextFrame;
        while (Plays(&staging)) co_yield nextFrame;
        // Resumed at `SelectCommand`, for example, the flow goes straight there, without the story
        // and without a second `TurnBegin`. Resumed at `WaveBegin`, it goes on like a wave that
        // begins afresh.
        const bool isInTheMiddleOfWave = resumedAt != StateId::None && resumedAt != StateId::WaveBegin;
        if (isInTheMiddleOfWave) {
            Go(resumedAt);
            co_return;
        }
        // Where the quest has no story here, this flow ends at once and the turn begins.
        auto story = PlayStory(PlayTiming::BeginWave);
        co_yield story;
        Go(StateId::TurnBegin);
    }

    void Exit(BattleState* nextState) override {
        hud().SetInformationLocked(false);
        BattleStateForView::Exit(nextState);
    }

    StateId resumedAt = StateId::None;
};

// Most show what the model left, and go on.
class CommandsState : public BattleStateForView {
    using BattleStateForView::BattleStateForView;

    // One class serves six ids. A turn goes from `TurnBegin` to what the progress chooses, by way
    // of `SymbolActivate` to `SelectCommand`, and after the selection from `RunCommand` to
    // `TurnEnd`.
    Steps Run() override {
        if (id == StateId::TurnBegin) hud().UpdateTurnCount();
        if (id == StateId::AntBonusActivate || id == StateId::RodBonusActivate || id == StateId::SymbolActivate)
            viewModel.characterController->UpdateSkillContinuousUseCount();
        while (PlaysCommands()) co_yield nextFrame;
        Go(GetNext());
    }

    StateId GetNext() const {
        switch (id) {
            case StateId::TurnBegin: return progress().GetStateAfterTurnBegin();
            case StateId::SymbolActivate: return StateId::SelectCommand;
            case StateId::RunCommand: return StateId::TurnEnd;
            // The activations of `GranSkillActivate`, `AntBonusActivate` and `RodBonusActivate`
            // all lead to the symbols.
            default: return StateId::SymbolActivate;
        }
    }
};

// The player, or the computer, selects on the mirror. The model then runs the whole turn before any of it is shown.
class SelectCommandState final : public BattleStateForView {
    using BattleStateForView::BattleStateForView;

    void Enter(BattleState* previousState) override {
        BattleStateForView::Enter(previousState);
        viewModel.characterController->UpdateSkillContinuousUseCount();
        // Everyone who can act starts with the first skill selected, so a choice exists even if
        // the player touches nothing. The check for an empty list must stay, as `front()` needs an
        // element.
        for (Character* character : viewModel.characterController->charactersOnField)
            if (character->IsActive() && !character->skills.empty()) character->SelectSkill(character->skills.front());
    }

    Steps Run() override {
        hud().BeginCommandSelection(viewModel);
        // `Plays` stands first because it also steps the side change; behind another condition it
        // could be passed over. The last condition holds the flow until the model has finished its
        // turn and waits for input again, since `RunCommand` shows what that turn left.
        while (Plays(direction().sideChangeDirection.get()) || hud().IsSelectingCommands() || !viewModel.root.model->isWaitingForInput())
            co_yield nextFrame;
        Go(StateId::RunCommand);
    }

    void Exit(BattleState* nextState) override {
        // Done on leaving, so it comes after the last choice and before the next state is entered.
        for (Team* team : viewModel.teams()) team->OnCommandSelectionEnd();
        BattleStateForView::Exit(nextState);
    }
};

class TurnEndState final : public BattleStateForView {
    using BattleStateForView::BattleStateForView;

    // While damage is playing, `PlaysCommands()` is not even called, so the commands of the turn's
    // end are not stepped until the numbers are gone.
    Steps Run() override {
        while (hud().IsPlayingDamage() || PlaysCommands()) co_yield nextFrame;
        FieldDirection* sideChange = direction().sideChangeDirection.get();
        // `EndTurn` must run in any case, as it changes the mirror; its result only decides
        // whether the change of sides is staged.
        if (!viewModel.EndTurn().empty()) sideChange->Begin();
        while (Plays(sideChange) || hud().IsPlayingDamage()) co_yield nextFrame;
        progress().EndContinue();
        const StateId next = progress().ToNextTurn();
        // Saved after `ToNextTurn`, so the record holds the progress of the coming turn, together
        // with the id of this state. A battle that is over is not saved here.
        if (!progress().isBattleFinished) Save();
        Go(next);
    }
};

class WaveEndState final : public BattleStateForView {
    using BattleStateForView::BattleStateForView;

    Steps Run() override {
        auto story = PlayStory(PlayTiming::EndWave);
        co_yield story;
        // The story comes first and still finds the teams as the wave left them. `ToNextWave`
        // comes last, since it moves the progress on and `PlayStory` reads that progress.
        for (Team* team : viewModel.teams()) team->OnWaveEnd();
        Go(progress().ToNextWave());
    }
};

}  // namespace

std::shared_ptr<BattleState> CreateTurnState(BattleStateMachineForView& machine, StateId id) {
    switch (id) {
        case StateId::Initialize: return std::make_shared<InitializeState>(machine, id);
        case StateId::Begin: return std::make_shared<BeginState>(machine, id);
        case StateId::WaveBegin: return std::make_shared<WaveBeginState>(machine, id);
        case StateId::WaveEnd: return std::make_shared<WaveEndState>(machine, id);
        case StateId::TurnEnd: return std::make_shared<TurnEndState>(machine, id);
        case StateId::SelectCommand: return std::make_shared<SelectCommandState>(machine, id);
        case StateId::TurnBegin:
        case StateId::GranSkillActivate:
        case StateId::AntBonusActivate:
        case StateId::RodBonusActivate:
        case StateId::SymbolActivate:
        case StateId::RunCommand: return std::make_shared<CommandsState>(machine, id);
        // Null is no error: `CreateState` then asks `CreateEndState`. A new id has to be known to
        // one of the two.
        default: return nullptr;
    }
}

}  // namespace Orvane::Battle
