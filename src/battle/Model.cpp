/*
 * Brings a battle to life and moves it on. BattleRoot makes the logical model and initializes it,
 * which reads or starts the save, seeds the random source and enters the first state. Each root
 * update then drives that model until it waits for input, and gives the mirror, if there is one, a
 * single step. The ModelMediator functions carry selections between the two models, whose
 * characters and skills are separate objects and have to be converted.
 */
#include "battle/Model.h"

#include "battle/BattleSave.h"
#include "battle/Controller.h"
#include "battle/Mirror.h"
#include "battle/Progress.h"
#include "battle/actors/Character.h"
#include "battle/actors/Team.h"
#include "battle/ai/TeamAI.h"
#include "battle/results/BattleLog.h"
#include "battle/skills/Skill.h"
#include "core/Global.h"
#include "data/Battle.h"
#include "data/LocalSave.h"
#include "data/LocalSaveKey.h"
#include "data/Party.h"
#include "engine/Clock.h"

namespace Orvane::Battle {

// Binds to what the root already owns, so the root's arena and command container must exist first.
// The order of BattleRoot's members sees to that.
Model::Model(BattleRoot& root) : root(root), arena(*root.arena), commandContainer(*root.commandContainer) {}
Model::~Model() = default;

// Kept apart from the constructor because it calls virtual methods, which would not reach a
// derived class from there. The save comes first: battleData is taken from it, and Progress reads
// battleData as it is built.
void Model::Initialize() {
    if (isInitialized) return;
    ReadSaveData();
    battleData = saveData->battleData;
    partyData = saveData->partyData;
    if (!stateMachine) stateMachine = std::make_unique<BattleStateMachine>(*this);
    characterController = std::make_unique<Controller>(*this);
    progress = std::make_unique<Progress>(*this);
    InitializeFields();
    isInitialized = true;
}

// A battle that was interrupted begins with its own seed again, and runs over the turns that were recorded.
void Model::ReadSaveData() {
    if (root.ownSave) {
        saveData = root.ownSave;
        random.emplace(saveData->randomSeed);
        return;
    }
    saveData = BattleSave::Battle::Current();
    uint32_t storedId = Data::LocalSave::GetUint(Data::LocalSaveKey::BattleId);
    // An id of 0 is refused even if the stored one is 0 too. Failing any of the three tests starts
    // a new battle.
    if (saveData->id() != 0 && saveData->id() == storedId && saveData->state == BattleSave::State::Battle) {
        saveData->OnRead();
        random.emplace(saveData->randomSeed);
        return;
    }
    // The local clock in steps of 100 ns since the year 1.
    constexpr int64_t untilUnix = 62'135'596'800;
    // The sum is in milliseconds and 10'000 turns it into steps of 100 ns. The cast keeps the low
    // 32 bits, so a millisecond later the seed is 10'000 higher, wrapping about every 430 seconds.
    uint32_t seed = uint32_t((Clock::UnixMilliseconds() + (Clock::LocalOffset(Clock::UnixSeconds()) + untilUnix) * 1000) * 10'000);
    saveData->OnBattleBegin(seed);
    saveData->Save();
    random.emplace(seed);
}

void Model::InitializeFields() {
    characterController->Initialize();
    stateMachine->ChangeState(StateId::Initialize);
}

void Model::Update(float deltaTime) {
    if (isInitialized) stateMachine->Update(deltaTime);
}

bool Model::isSimulated() const { return saveData && saveData->isInSimulation; }

bool Model::isWaitingForInput() const {
    switch (stateId()) {
        case StateId::SelectCommand:
        case StateId::Win:
        case StateId::Lose:
        case StateId::WipedOut:
        case StateId::End: return true;
        default: return false;
    }
}

Command* Model::stateCommand() const { return stateMachine && stateMachine->currentState ? stateMachine->currentState->command : nullptr; }
Team& Model::team(TeamId id) const { return characterController->GetTeamById(id); }
const std::array<Team*, 2>& Model::teams() const { return characterController->teams; }
BattleType Model::battleType() const { return battleData->type; }
bool Model::isPlayerVersusPlayer() const { return battleData->isPlayerVersusPlayer(); }

// --- The root

BattleRoot::BattleRoot(std::shared_ptr<BattleSave::Battle> ownSave)
    : ownSave(std::move(ownSave)),
      arena(std::make_shared<Arena>()),
      commandContainer(std::make_unique<CommandContainer>()),
      model(std::make_unique<Model>(*this)) {
    model->Initialize();
    log = std::make_unique<BattleLog>(*model);
}
BattleRoot::~BattleRoot() = default;

void BattleRoot::Update(float deltaTime) {
    // At most 10'000 updates a call, so a turn that never comes to wait cannot hang the caller;
    // the next call goes on from there. A model that already waits still gets one update.
    constexpr int StepsOfAnyTurn = 10'000;
    int steps = 0;
    do model->Update(deltaTime);
    while (!model->isWaitingForInput() && ++steps < StepsOfAnyTurn);
    if (viewModel) viewModel->Update(deltaTime);
}

// --- Between the model and its mirror

void ModelMediator::SendCommandSelection(ViewModel& viewModel) {
    Model& model = *viewModel.root.model;
    Team& team = model.team(TeamId::Player);
    Team& shown = viewModel.team(TeamId::Player);
    if (shown.reverseRushes.isSelected) team.reverseRushes.Select();
    // Clearing matters as much as setting: a target left from before would otherwise stay on the
    // model.
    if (shown.isTargetSelected) team.SelectTarget(shown.targetEnemyIndex);
    else team.UnselectTarget();
    for (Character* member : team.membersOnField) {
        const Character* twin = viewModel.modelToViewModel->ConvertCharacter(member);
        if (!member->IsActive() || !twin->selectedSkill) continue;
        // The converter leads only from model to mirror, so the way back goes by the equipped
        // index. at() throws if that is outside the member's skills.
        member->skills.at(size_t(twin->selectedSkill->equippedIndex))->SelectBySkill(*twin->selectedSkill);
    }
    // Comes last, so that the whole selection is in place when the state changes.
    model.stateMachine->ChangeState(StateId::RunCommand);
}

void ModelMediator::SendDecisionToContinue(ViewModel& viewModel, bool continues) {
    Model& model = *viewModel.root.model;
    viewModel.progress->continues = model.progress->continues = continues;
    model.stateMachine->ChangeState(continues ? StateId::Continue : StateId::Lose);
}

void ModelMediator::SelectByAI(ViewModel& viewModel) {
    // The AI chooses on the logical model, and only then is its choice copied to the mirror.
    viewModel.root.model->characterController->aiRoot->GetTeamAIById(TeamId::Player).SelectCommands();
    SynchronizeSkillSelection(viewModel);
    SynchronizeTargetSelection(viewModel);
}

void ModelMediator::SynchronizeTargetSelection(ViewModel& viewModel) {
    const Team& team = viewModel.root.model->team(TeamId::Player);
    Team& shown = viewModel.team(TeamId::Player);
    if (team.isTargetSelected) shown.SelectTarget(team.targetEnemyIndex);
    else shown.UnselectTarget();
}

void ModelMediator::SynchronizeSkillSelection(ViewModel& viewModel) {
    for (Character* member : viewModel.root.model->team(TeamId::Player).membersOnField) {
        Character* twin = viewModel.modelToViewModel->ConvertCharacter(member);
        // A member without a selection clears its twin's, so no earlier choice stays on the
        // mirror.
        if (member->selectedSkill) twin->SelectSkill(viewModel.modelToViewModel->ConvertSkill(member->selectedSkill));
        else twin->UnselectSkill();
    }
}

}  // namespace Orvane::Battle
