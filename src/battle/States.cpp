// What a battle does from its start through waves and turns to its end.
#include "battle/BattleSave.h"
#include "battle/Controller.h"
#include "battle/Model.h"
#include "battle/Progress.h"
#include "battle/actors/Character.h"
#include "battle/actors/Elements.h"
#include "battle/actors/Morva.h"
#include "battle/actors/Team.h"
#include "battle/ai/TeamAI.h"
#include "battle/command/Effect.h"
#include "battle/factors/Factor.h"
#include "battle/results/BattleLog.h"
#include "battle/skills/Skill.h"
#include "core/ListUtility.h"
#include "data/ErrorReport.h"
#include "data/Symbol.h"

namespace Orvane::Battle {

// The value of the state is the index, so the table must keep the order of StateId in Types.h:
// WaveEnd is 4 and finds the fifth entry. A state added to the one needs its name at the same
// place in the other.
std::string_view NameOf(StateId state) {
    static constexpr std::string_view names[] = {
        "None",
        "Initialize",
        "Begin",
        "WaveBegin",
        "WaveEnd",
        "TurnBegin",
        "TurnEnd",
        "SelectCommand",
        "RunCommand",
        "Win",
        "Lose",
        "WipedOut",
        "Continue",
        "Resign",
        "Result",
        "SymbolActivate",
        "GranSkillActivate",
        "AntBonusActivate",
        "RodBonusActivate",
        "End",
    };
    return names[size_t(state)];
}

// --- What every state does with its command

BattleState::BattleState(BattleStateMachine& stateMachine, StateId id) : State(stateMachine, id), model(stateMachine.model) {
    // A model for the view gets no command here, so command stays null and EnqueueCommand must
    // allow for that.
    if (!model.isForView()) CreateCommand();
}
void BattleState::Exit(BattleState*) { EnqueueCommand(); }
void BattleState::CreateCommand() { command = model.arena.New<Command>(id); }

// An empty command is kept and can still be filled; a published one leaves null behind. A state
// that publishes several therefore calls CreateCommand between them.
void BattleState::EnqueueCommand() {
    if (command && (!command->effectList.empty() || command->currentLinkedCommand())) EnqueueCommandInternal();
}

// Publishes even an empty command, but needs one to exist. Deaths are processed while the state
// still owns the command; the exchange to null then keeps Exit from publishing it a second time.
void BattleState::EnqueueCommandInternal() {
    command->ProcessDeaths();
    command->FixCurrentEffect();
    model.commandContainer.EnqueueCommand(std::exchange(command, nullptr));
}

// The name is set before the change, so an error report made during it already shows the state
// being entered.
bool BattleStateMachine::ChangeState(StateId next) {
    ErrorReport::KeyValue::SetString(ErrorReportKey::BattleState, std::string(NameOf(next)));
    return StateMachine::ChangeState(next);
}

namespace {

void FinalizeEvent(Model& model) {
    for (Team* team : model.teams()) team->FinalizeEvent();
}

// Most only pass on in their first update.
class PassingState : public BattleState {
public:
    PassingState(BattleStateMachine& machine, StateId id, StateId next) : BattleState(machine, id), next(next) {}
    void Update(float) override { stateMachine.ChangeState(next); }

private:
    const StateId next;
};

class WaitingState : public BattleState {
    using BattleState::BattleState;
};

class BeginState : public PassingState {
public:
    BeginState(BattleStateMachine& machine, StateId id) : PassingState(machine, id, StateId::WaveBegin) {}
    void Enter(BattleState*) override {
        static constexpr const char* names[] = {"Invalid", "Quest", "Raid", "GranWars", "Ant", "Rod"};
        ErrorReport::KeyValue::SetString(ErrorReportKey::BattleType, names[size_t(model.battleType())]);
    }
};

class WaveBeginState : public PassingState {
public:
    WaveBeginState(BattleStateMachine& machine, StateId id) : PassingState(machine, id, StateId::TurnBegin) {}
    void Enter(BattleState*) override {
        model.root.log->OnWaveBegin();
        // The player's team is set up here only in the first wave; each later wave sets up just
        // the enemy and its AI.
        if (model.progress->waveIndex == 0) {
            for (Team* team : model.teams()) team->OnInitialized();
        } else {
            model.team(TeamId::Enemy).OnInitialized();
            model.characterController->aiRoot->InitializeTeam(TeamId::Enemy);
        }
        command->ProcessOnDamaged();
        EnqueueCommand();
    }
};

class TurnBeginState : public BattleState {
public:
    using BattleState::BattleState;

    // Publishes in a fixed order: entry into battle, Zenbel, one command for each team, then what
    // FinalizeEvent adds. Each step asks for a new command, because the one before may have been
    // given away.
    void Enter(BattleState*) override {
        Progress& progress = *model.progress;
        // The player's team enters once per battle, the enemy once per wave. With turnCount 4 and
        // turnCountOnCurrentWave 1, only the enemy enters.
        if (progress.turnCount == 1) model.team(TeamId::Player).OnEnterToBattle();
        if (progress.turnCountOnCurrentWave == 1) model.team(TeamId::Enemy).OnEnterToBattle();
        EnqueueCommand();

        CreateCommand();
        command->directionId = 1;
        for (Team* team : model.teams()) team->OnZenbelTurnBegin();
        EnqueueCommand();

        // Stored before OnTurnBegin, so that its changes are not in the stored values.
        model.characterController->StoreCharacters(StorageTiming::TurnBegin);
        for (Team* team : model.teams()) {
            CreateCommand();
            team->OnTurnBegin();
            command->agent = team->teamCharacter;
            EnqueueCommand();
        }
        CreateCommand();
        FinalizeEvent(model);
        EnqueueCommand();
        if (!command) CreateCommand();  // for what the actions published until now leave outside themselves
        actions().SkipEmptyTiming();
    }

    // At most one timing is passed in an update. The end of all actions is checked first, so no
    // further timing is asked for after the last.
    void Update(float) override {
        actions().Update();
        if (actions().isAllActionDone) stateMachine.ChangeState(model.progress->GetStateAfterTurnBegin());
        else if (actions().isCurrentTimingDone) actions().ToNextTiming();
    }

    // RunCommandState uses the same container, so the lists must not outlive this state.
    void Exit(BattleState* next) override {
        actions().ClearActionLists();
        BattleState::Exit(next);
    }

private:
    ActionContainer& actions() { return model.characterController->actionContainer; }
};

// The Gran skills, the Ant bonus card or the Rod bonus flags of the first turn.
class BonusState : public BattleState {
public:
    using BattleState::BattleState;

    // Runs entirely on entering: it publishes and moves on to SymbolActivate without waiting for
    // an update.
    void Enter(BattleState*) override {
        if (id != StateId::GranSkillActivate) model.characterController->UpdateSkillContinuousUseCount();
        bool isShown = false;  // also what helps nobody at once
        for (Team* team : model.teams()) {
            // A team without a morva still uses its Gran skill; only a morva that is down prevents
            // it. The |= calls Activate for each team, where a short-circuiting || could skip the
            // second once the first was shown.
            if (id == StateId::GranSkillActivate && !(team->morva && team->morva->isDown()))
                isShown |= Activate(*team, team->granSkill, FactorTriggerType::GranSkillActivate);
            if (id == StateId::AntBonusActivate && team->isPlayerTeam())
                isShown |= Activate(*team, team->bonusCard, FactorTriggerType::BonusCardActivate);
            if (id == StateId::RodBonusActivate) isShown |= Activate(*team, team->bonusFlag, FactorTriggerType::BonusFlagActivate);
        }
        // Goes around the emptiness check of EnqueueCommand, which would hold back a bonus that
        // has no effect yet.
        if (isShown) EnqueueCommandInternal();
        stateMachine.ChangeState(StateId::SymbolActivate);
    }

private:
    bool Activate(Team& team, std::optional<TeamBonus>& bonus, FactorTriggerType trigger) {
        if (!bonus) return false;
        for (Factor* factor : bonus->factors) factor->OnTeamBonusActivate(trigger, *team.teamCharacter);
        if (trigger == FactorTriggerType::BonusFlagActivate) {
            auto* complex = model.arena.New<EffectComplex>(*command);
            command->AddEffect(complex);
            for (Character* member : team.members)
                if (!bonus->overwriteTargetCondition || bonus->overwriteTargetCondition->IsCharacterDataMatched(*member->data))
                    model.NewEffect<EffectPlayCommonEffect>(*complex, member, member)->type = CommonEffectType::BonusBuff;
        }
        if (trigger != FactorTriggerType::GranSkillActivate) team.FinalizeEvent();
        return true;
    }
};

class SymbolActivateState : public BattleState {
public:
    using BattleState::BattleState;

    void Enter(BattleState*) override {
        model.characterController->UpdateSkillContinuousUseCount();
        // Closes the addition of status effects while the symbols work. Both calls also put an
        // effect for each team into the command, so closing and opening enclose the activations
        // there too.
        SetAdditionClosed(true);
        // Walks a copy, since an activation may change the list of survivors.
        for (Team* team : model.teams())
            for (Character* member : std::vector(team->survivorsOnField))
                if (member->memberData->soulSymbol && member->OnActivateSoulSymbol(IsActivatedWithoutActivateEffect(*member)))
                    activatedCharacters.push_back(member);
        SetAdditionClosed(false);
        FinalizeEvent(model);
        EnqueueCommand();
        stateMachine.ChangeState(StateId::SelectCommand);
    }

private:
    void SetAdditionClosed(bool isClosed) {
        for (Team* team : model.teams()) {
            if (isClosed) team->CloseStatusEffectAddition();
            else team->OpenStatusEffectAddition();
            auto* effect = model.NewEffect<EffectStatusEffectAddition>(*command, nullptr, nullptr);
            effect->team = team;
            effect->isClosed = isClosed;
        }
    }

    // Of several that carry a symbol that works once, it works for the highest level, then for the first.
    bool IsActivatedWithoutActivateEffect(const Character& owner) const {
        // Tells whether the owner has to give way to another carrier of the same symbol. Take
        // levels 3 and 5 in this order: the first passes itself, finds the higher level behind it
        // and yields if that one can still be activated; the second skips the lower level and gets
        // false. With 4 and 4 the first ignores its equal behind it, and the second yields if the
        // first is in activatedCharacters.
        const auto& own = owner.memberData->soulSymbol;
        if (!own->forbidsMultipleActivation) return false;
        bool isOwnerPassed = false;
        for (Character* member : owner.team.survivorsOnField) {
            const auto& other = member->memberData->soulSymbol;
            if (!other || other->uid != own->uid || other->level < own->level) continue;
            if (member == &owner) isOwnerPassed = true;
            else if (!isOwnerPassed ? ListUtility::Contains(activatedCharacters, member)
                                    : other->level != own->level && member->status->IsSoulSymbolActivatable())
                return true;
        }
        return false;
    }

    std::vector<Character*> activatedCharacters;
};

// Waits for the player. When it is left, the enemy chooses too.
class SelectCommandState : public BattleState {
public:
    using BattleState::BattleState;
    void Enter(BattleState*) override { model.characterController->UpdateSkillContinuousUseCount(); }
    // The enemy selects before OnCommandSelectionEnd, so both teams are closed with their choice
    // made, and the save is written after that. A simulated battle writes nothing here, as its
    // choices may themselves come from the save.
    void Exit(BattleState* next) override {
        model.characterController->aiRoot->GetTeamAIById(TeamId::Enemy).SelectCommands();
        for (Team* team : model.teams()) team->OnCommandSelectionEnd();
        if (!model.isSimulated()) model.saveData->Write(model);
        BattleState::Exit(next);
    }

protected:
    void EnqueueCommand() override { command = nullptr; }  // what it holds is shown to nobody
};

class RunCommandState : public BattleState {
public:
    using BattleState::BattleState;

    // Reverse rushes go first: they swap who is on the field, and PublishActions asks those on the
    // field.
    void Enter(BattleState*) override {
        ErrorReport::KeyValue::SetString(ErrorReportKey::BattleAction, "Enter");
        RunReverseRush();
        PublishActions();
        controller().actionContainer.SkipEmptyTiming();
    }

    void Update(float) override {
        ActionContainer& actions = controller().actionContainer;
        actions.Update();
        if (actions.isAllActionDone) {
            stateMachine.ChangeState(StateId::TurnEnd);
        } else if (actions.isCurrentTimingDone) {
            // Sorted again before each timing, so that a speed changed by earlier actions counts
            // in the next.
            controller().SortCharactersOnFieldByActionSpeed();
            actions.ToNextTiming();
        }
    }

    void Exit(BattleState* next) override {
        controller().actionContainer.ClearActionLists();
        BattleState::Exit(next);
        ErrorReport::KeyValue::SetString(ErrorReportKey::BattleAction, "Exit");
    }

private:
    Controller& controller() { return *model.characterController; }

    void RunReverseRush() {
        for (Team* team : model.teams()) {
            if (!team->reverseRushes.isSelected || !team->CanReverseRush()) continue;
            team->SwapMembersToBackup();
            team->reverseRushes.Run();
            model.root.log->OnSideChange(*team, true);
        }
    }

    void PublishActions() {
        Command* statusEffectCommand = nullptr;  // of all that status effects publish in a turn
        controller().SortCharactersOnFieldByActionSpeed();
        // A copy, because publishing may change the controller's list.
        for (Character* character : std::vector(controller().charactersOnFieldSortedByActionSpeed)) {
            StatusEffectContainer& effects = character->status->effects();
            if (character->selectedSkill) {
                // Null leaves the selection as it is. Otherwise the modified skill replaces it
                // before publishing, which reads selectedSkill again.
                Skill* modified = effects.skillModifiable
                                      ? effects.skillModifiable->ModifySkill(character->selectedSkill, ActionTiming::Invalid)
                                      : nullptr;
                if (modified) character->SelectSkill(modified);
                character->selectedSkill->PublishActionWithSelection();
            }
            // Status effects publish after the character's own skill, and also for a character
            // that selected none.
            effects.actionPublishers.ForEach([&](IActionPublishable& publisher) {
                if (!publisher.isEnabled() || !publisher.individuality().Targets(character)) return;
                if (!statusEffectCommand) statusEffectCommand = model.arena.New<Command>(StateId::RunCommand);
                publisher.PublishAction(*character, *statusEffectCommand);
            });
        }
        // This one is not the state's own command, so Exit does not publish it; it goes in ahead
        // of that command.
        if (statusEffectCommand && !statusEffectCommand->effectList.empty()) model.commandContainer.EnqueueCommand(statusEffectCommand);
    }
};

class TurnEndState : public BattleState {
public:
    using BattleState::BattleState;
    void Update(float) override {
        if (!model.progress->isBattleFinished) {
            model.characterController->StoreCharacters(StorageTiming::TurnEnd);
            for (Team* team : model.teams()) team->OnTurnEnd();
            FinalizeEvent(model);
            // EnqueueCommand would do this only on leaving, after ToNextTurn has already decided.
            if (command) command->ProcessDeaths();  // they may end the wave
            model.root.log->OnTurnEnd();
            for (Team* team : model.teams()) team->FinalizeTurn();
            // Only a team with nobody standing on the field but someone left elsewhere swaps, and
            // the change is logged only if the swap took place. The false tells it from the change
            // made by a reverse rush.
            for (Team* team : model.teams())
                if (team->isAllDeadOnField && !team->isAllDead && team->SwapMembersToBackup()) model.root.log->OnSideChange(*team, false);
        } else {
            model.root.log->OnTurnEnd();
        }
        // Simulator::EndTurn takes these two steps in the same order. ToNextTurn runs before
        // ChangeState, so progress has moved on by the time this state is left.
        model.progress->EndContinue();
        stateMachine.ChangeState(model.progress->ToNextTurn());
    }
};

class WaveEndState : public BattleState {
public:
    using BattleState::BattleState;
    void Update(float) override {
        model.root.log->OnWaveEnd();
        for (Team* team : model.teams()) team->OnWaveEnd();
        stateMachine.ChangeState(model.progress->ToNextWave());
    }
};

class ContinuingState : public PassingState {
public:
    ContinuingState(BattleStateMachine& machine, StateId id) : PassingState(machine, id, StateId::TurnEnd) {}
    // The resurrection goes into the command first, because passing on to TurnEnd leaves the state
    // and publishes it.
    void Update(float deltaTime) override {
        model.progress->Continue();
        Resurrect(model.team(TeamId::Player));
        PassingState::Update(deltaTime);
    }

private:
    void Resurrect(Team& team) {
        for (Character* member : team.members) {
            member->Resurrect(command);
            model.NewEffect<EffectResurrect>(*command, nullptr, member);
        }
        Elements& pool = *team.elementsList.front();
        // 10 is the value to reach, not an amount to add.
        ElementProcessor::ModifyElementAmountToTargetValue(pool, Element::All, 10, pool.owners.front(), pool.owners.front(), *command,
                                                           false);
        // A team at level 3 or above keeps its level. The effect carries the difference that
        // ModifyLevel returned, not the number passed to it.
        if (team.reverseRushes.level <= 2) {
            int32_t difference = team.reverseRushes.ModifyLevel(3);
            model.NewEffect<EffectModifyReverseRushLevel>(*command, nullptr, team.teamCharacter)->difference = difference;
        }
        command->agent = team.members.front();
    }
};

}  // namespace

// Makes a new object at each call, so fields such as activatedCharacters start empty. States that
// share a class are told apart by the id they get. There is no default case, so a compiler can
// warn when a new StateId is not handled here.
std::shared_ptr<BattleState> BattleStateMachine::CreateState(StateId id) {
    switch (id) {
        case StateId::Initialize: return std::make_shared<PassingState>(*this, id, StateId::Begin);
        case StateId::Begin: return std::make_shared<BeginState>(*this, id);
        case StateId::WaveBegin: return std::make_shared<WaveBeginState>(*this, id);
        case StateId::WaveEnd: return std::make_shared<WaveEndState>(*this, id);
        case StateId::TurnBegin: return std::make_shared<TurnBeginState>(*this, id);
        case StateId::TurnEnd: return std::make_shared<TurnEndState>(*this, id);
        case StateId::SelectCommand: return std::make_shared<SelectCommandState>(*this, id);
        case StateId::RunCommand: return std::make_shared<RunCommandState>(*this, id);
        // Both go on to End in their first update, while WipedOut stays until the player has
        // decided.
        case StateId::Win:
        case StateId::Lose: return std::make_shared<PassingState>(*this, id, StateId::End);
        case StateId::Continue: return std::make_shared<ContinuingState>(*this, id);
        case StateId::SymbolActivate: return std::make_shared<SymbolActivateState>(*this, id);
        case StateId::GranSkillActivate:
        case StateId::AntBonusActivate:
        case StateId::RodBonusActivate: return std::make_shared<BonusState>(*this, id);
        case StateId::None:
        case StateId::WipedOut:
        case StateId::End: return std::make_shared<WaitingState>(*this, id);
        case StateId::Resign:
        case StateId::Result: return nullptr;  // the view's alone
    }
    return nullptr;
}

}  // namespace Orvane::Battle
