// The battle itself. The logical model decides everything and runs ahead; a mirror of the same class, built
// from the same setup, follows it by the commands that it leaves.
#pragma once

#include "battle/Arena.h"
#include "battle/Types.h"
#include "core/MtRandom.h"
#include "core/StateMachine.h"

namespace Orvane::BattleSave {
class Battle;
}
namespace Orvane::Data {
class Battle;
class Party;
}  // namespace Orvane::Data

namespace Orvane::Battle {

class BattleStateMachine;

class BattleState : public State<StateId, BattleState, BattleStateMachine> {
public:
    BattleState(BattleStateMachine& stateMachine, StateId id);
    void Exit(BattleState* nextState) override;

    Model& model;
    Command* command = nullptr;  // being filled; none once it was queued

protected:
    void CreateCommand();
    virtual void EnqueueCommand();
    void EnqueueCommandInternal();
};

class BattleStateMachine : public StateMachine<StateId, BattleState, BattleStateMachine> {
public:
    explicit BattleStateMachine(Model& model) : model(model) {}
    Model& model;
    bool ChangeState(StateId next) override;

protected:
    std::shared_ptr<BattleState> CreateState(StateId id) override;
};

class Model {
public:
    explicit Model(BattleRoot& root);
    virtual ~Model();
    Model(const Model&) = delete;
    void Initialize();
    virtual void Update(float deltaTime);

    BattleRoot& root;
    Arena& arena;
    CommandContainer& commandContainer;
    std::shared_ptr<BattleSave::Battle> saveData;
    std::shared_ptr<Data::Battle> battleData;
    std::shared_ptr<Data::Party> partyData;
    std::optional<MtRandom> random;
    std::unique_ptr<BattleStateMachine> stateMachine;
    std::unique_ptr<Progress> progress;
    std::unique_ptr<Controller> characterController;
    bool isInitialized = false;
    Action* actingAction = nullptr;  // the innermost that runs now

    // Rows that lead back to themselves would go on for ever, or nearly so.
    int32_t changesBeingTold = 0;          // without an action, each brought about by those before
    int32_t repetitionsLeft = MostHits;  // of one factor by others, those within others included

    virtual bool isForView() const { return false; }
    virtual std::string_view ToString() const { return "[M]"; }
    bool isSimulated() const;  // a resumed battle runs again over its saved turns
    bool isWaitingForInput() const;  // it runs ahead to there before anything is shown

    StateId stateId() const { return stateMachine ? stateMachine->currentStateId() : StateId::None; }
    Command* stateCommand() const;  // takes what happens outside actions; none when it was just queued
    Team& team(TeamId id) const;
    const std::array<Team*, 2>& teams() const;
    BattleType battleType() const;
    bool isPlayerVersusPlayer() const;

    // A source of its own for a team, a character, a skill or a team's AI. Each takes one draw, so the order
    // in which these are made is part of the battle.
    MtRandom CreateRandom() { return MtRandom(random->Rand()); }

    template <class T>
    T* NewEffect(IEffectContainer& container, Character* agent, Character* target);

protected:
    virtual void ReadSaveData();
    virtual void InitializeFields();
};

// How the player watches and leads the battle. Whoever shows it keeps this up to date.
struct Presentation {
    bool isFastMode = false;
    bool skipsElementBlasts = false;
    bool isAutomatic = false;  // commands are selected for the player
    bool isAssisted = false;   // or suggested
};

// Owns one battle. Whatever outlives it keeps the arena.
class BattleRoot {
public:
    // With a save of its own it leaves alone what the device keeps of the player's battle: a tool plays in it.
    explicit BattleRoot(std::shared_ptr<BattleSave::Battle> ownSave = nullptr);
    ~BattleRoot();
    void Update(float deltaTime);  // the model first, then its mirror

    const std::shared_ptr<BattleSave::Battle> ownSave;
    std::shared_ptr<Arena> arena;
    std::unique_ptr<CommandContainer> commandContainer;
    std::unique_ptr<Model> model;
    std::unique_ptr<Model> viewModel;
    std::unique_ptr<BattleLog> log;
    Presentation presentation;
    // Whether a unit's graphics have no fall at a G-line. None without a screen.
    std::function<bool(const Character& character)> isIgnoreDownOnOverGLine;
};

// What the player chose on the mirror reaches the model here alone.
namespace ModelMediator {
void SendCommandSelection(ViewModel& viewModel);
void SendDecisionToContinue(ViewModel& viewModel, bool continues);
void SynchronizeTargetSelection(ViewModel& viewModel);  // and back, what the automatic mode chose
void SynchronizeSkillSelection(ViewModel& viewModel);
void SelectByAI(ViewModel& viewModel);  // for the player, on both
}  // namespace ModelMediator

template <class T>
T* Model::NewEffect(IEffectContainer& container, Character* agent, Character* target) {
    T* effect = arena.New<T>();
    effect->Set(agent, target);
    container.AddEffect(effect);
    return effect;
}

}  // namespace Orvane::Battle
