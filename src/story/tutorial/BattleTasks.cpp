/*
 * Starts the tutorial's prepared battles, interferes with a running one, and decides whether the
 * tutorial goes on after it. Both ways to start end in Enter, which fills the global battle data
 * before the battle scene is requested. The tasks that touch a running battle get it through
 * FindBattle and do nothing, or stop waiting, when there is none. The branching tasks end in
 * Interrupt, which sends the tutorial back to the phase its table names.
 */
#include "battle/Arena.h"
#include "battle/BattleSave.h"
#include "battle/DummyData.h"
#include "battle/Mirror.h"
#include "battle/Progress.h"
#include "battle/actors/Character.h"
#include "battle/actors/Team.h"
#include "battle/factors/Factor.h"
#include "battle_view/BattleSceneScript.h"
#include "battle_view/flow/ShownViewModel.h"
#include "battle_view/hud/Hud.h"
#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/MsgId.h"
#include "core/SceneController.h"
#include "data/DataUtility.h"
#include "data/LocalData.h"
#include "data/LocalSave.h"
#include "data/QuestList.h"
#include "data/Temporary.h"
#include "data/TutorialGachaData.h"
#include "engine/Files.h"
#include "engine/Paths.h"
#include "net/GlobalData.h"
#include "screens/boot/TransitionUtility.h"
#include "story/tutorial/Tasks.h"
#include "story/tutorial/TutorialBattle.h"
#include "story/tutorial/TutorialTask.h"
#include "tables/Accessor.h"
#include "tables/Scenes.h"
#include "tables/Tutorial.h"

namespace Orvane::Tutorial {
namespace {

using Command = TUTORIALCOMMAND;
using Data::LocalSave, Data::LocalSaveKey;

// The table may have been delivered: it names a file of the client's own, and nothing else.
bool IsInsideClient(std::string_view path) {
    // Each part between slashes is checked by itself, so a single part that is no plain file name
    // rejects the whole path.
    return std::ranges::all_of(std::views::split(path, '/'), [](auto part) { return IsPlainFileName({part.begin(), part.end()}); });
}

// A battle that was prepared, with the party that fights it.
Steps Enter(TaskBase* task, std::string name, std::shared_ptr<Data::Party> party) {
    // A rejected name ends the task before any global battle data is changed.
    if (!IsInsideClient(name)) co_return;
    auto battle = DummyData::ReadBattle(ContentFolder() + "/" + name + ".json");
    // Without a party of its own the battle leaves the player's present one in place.
    if (party) Global::localData().ApplyTutorialPartyData(party);
    Global::SetBattleData(battle);
    // Data and state are set before the scene change below, so the battle scene finds them when it
    // starts.
    Global::battleSaveData().state = BattleSave::State::ReadyToBattle;
    // The alternative party is meant for this battle alone, so it is switched off when the
    // manager's finished callbacks run. This is registered even if no party was given.
    task->manager().AddFinishedCallback(Owner::Nobody(), [] { Global::localData().DisableAlternativeParty(); });
    TransitionUtility::ChangeBattleScene({}, TransitionController::BattleFadeOut);
    while (!Global::sceneController().IsLoadComplete(SCENES::BattleUI, true)) co_yield nextFrame;
}

// A row beyond the end of the table gives an empty path instead of a read past its end.
std::string GetPath(const TaskBase& task) {
    const uint32_t row = task.parameter();
    return row < Accessor::TutorialBattleData.GetSize() ? std::string(Accessor::TutorialBattleData[row].path) : "";
}

// The tutorial cannot go on. It begins again where the table says, else the player goes home. This ends the task.
void Interrupt(TutorialSystemManager& tutorial, bool goesHome) {
    // Phase 0 stands for no phase to begin from.
    const uint32_t phase = RowOrEmpty(Accessor::TutorialPhaseId, tutorial.nowPhaseId).interruptedPhaseId;
    tutorial.RestartPhase(phase);
    // With phase 0 only those callers that ask for it send the player home; the others have
    // already chosen the screen to stay on.
    if (!phase && goesHome) Global::transitionController().ChangeScene(SCENES::HomeNavi);
}

// While there is no quest list the quest counts as not cleared.
bool IsCleared(uint32_t questId) { return Global::questList() && Global::questList()->IsClearedQuest(questId); }

}  // namespace

// Gives the battle only when its root, its view model and the state machine of that model are all
// there, so callers may use these three without asking again. Other parts, such as the direction,
// have to be checked where they are used.
BattleSceneScript* FindBattle() {
    auto* battle = Global::sceneController().FindSceneBase<BattleSceneScript>(SCENES::Battle);
    return battle && battle->battleRoot && battle->viewModel && battle->viewModel->stateMachine ? battle : nullptr;
}

Steps StartBattle(TaskBase* task) {
    auto enter = Enter(task, GetPath(*task), nullptr);
    co_yield enter;
}

// The first is fought by the chosen hero, the second with whom the hero has met since.
Steps StartBattleEpTwo(TaskBase* task) {
    std::string path = GetPath(*task);
    std::shared_ptr<Data::Party> party;
    if (task->parameter() == TUTORIALBATTLEDATA::Ep2_TutorialBattle_First) {
        const int64_t hero = LocalSave::GetInt(LocalSaveKey::TutorialCharacterSelect);
        // Hero 2 turns a path "x" into "x_10010110"; any other number than 1 or 2 leaves the path
        // as the table has it.
        if (hero == 1 || hero == 2) path += hero == 1 ? "_10010010" : "_10010110";
    } else if (task->parameter() == TUTORIALBATTLEDATA::Ep2_TutorialBattle_Second) {
        party = Data::TutorialGachaData::Load();
    }
    auto enter = Enter(task, std::move(path), std::move(party));
    co_yield enter;
}

// On the model alone: the mirror hears of what it does.
void ChangeFactors(TaskBase& task) {
    auto* battle = FindBattle();
    if (!battle) return;
    // The task's own command decides for the whole group whether factors are added or removed.
    const bool adds = task.row.command == Command::AddFactor_Player1;
    const auto& members = battle->battleRoot->model->team(TeamId::Player).members;
    for (const TaskBase::Row& row : task.row.group) {
        // The distance from the task's command is the member's place: a row whose command lies 2
        // above it means the third member. The cap at 3 also catches a smaller command, whose
        // difference would wrap to a huge number.
        const size_t index = std::min<size_t>(row.command - task.row.command, 3);
        Battle::Factor* factor = adds ? Battle::FactorFactory::CreateById(*battle->battleRoot->arena, row.controlId) : nullptr;
        if (index >= members.size() || !members[index]) continue;
        Battle::Status& status = *members[index]->status;
        if (factor) status.AddFactor(factor);
        if (adds) continue;
        for (Battle::Factor* held : status.factors)
            if (held->data.uid == row.controlId) {
                // Removing may change the very list this loop walks, so it has to stop here. Just
                // the first factor with this id goes.
                status.RemoveFactor(held);
                break;
            }
    }
}

void LockSideChange(TaskBase& task) {
    auto* battle = FindBattle();
    if (!battle) return;
    // Unlike the factors, the lock is written to both the rules and the shown model. Any command
    // other than SideChangeLock opens it again.
    for (Battle::Model* model : {battle->battleRoot->model.get(), static_cast<Battle::Model*>(battle->viewModel)})
        model->team(TeamId::Player).status.isReverseRushLocked = task.row.command == Command::SideChangeLock;
}

void TurnAutoModeOff(TaskBase&) {
    if (auto* battle = FindBattle()) battle->viewModel->hud->StopAutomaticSelection();
}

// Whoever wins goes on.
Steps BranchByBattleResult(TaskBase* task) {
    TutorialSystemManager& tutorial = task->manager();
    // Without a saved battle there is nothing to wait for. If the quest is not cleared and no
    // result is at hand either, the battle was left unfinished and the tutorial cannot count on
    // it.
    if (!LocalSave::GetUint(LocalSaveKey::BattleId)) {
        if (!IsCleared(task->parameter()) && !Global::localData().temporary->currentSelectedQuestResult) Interrupt(tutorial, true);
        co_return;
    }
    while (!Global::sceneController().IsLoadComplete(SCENES::BattleUI, true)) co_yield nextFrame;
    while (!FindBattle()) {
        // The scene is there but not yet complete: wait. Once the scene is gone, the task ends
        // without an interruption.
        if (!Global::sceneController().FindSceneBase(SCENES::Battle)) co_return;
        co_yield nextFrame;
    }
    // The rules are ahead of what is shown, and a battle that is given up ends only there.
    auto hasEnded = [](const Battle::Model& model) {
        const Battle::StateId now = model.stateId();
        return now == Battle::StateId::Win || now == Battle::StateId::Lose || now == Battle::StateId::End;
    };
    bool isWon = false;
    // The battle is looked up anew in each frame, since it can disappear between two of them. If
    // it does, isWon stays false and the tutorial is interrupted.
    for (auto* battle = FindBattle(); battle; battle = FindBattle()) {
        const Battle::Model &rules = *battle->battleRoot->model, &shown = *battle->viewModel;
        if (hasEnded(rules) || hasEnded(shown)) {
            // The result is read from the rules, whichever of the two models ended first.
            isWon = rules.progress->hasPlayerWon;
            break;
        }
        co_yield nextFrame;
    }
    if (!isWon) Interrupt(tutorial, false);
}

void BranchByRaidHeld(TaskBase& task) {
    constexpr uint32_t Raid = 6;
    const auto& closed = GlobalData::Instance().maintenance_service_list;
    // No list means that nothing is closed.
    if (closed != nullptr && std::ranges::find(closed, Raid) != closed.end()) Interrupt(task.manager(), true);
}

// Who cannot fight there now is led to the party first.
Steps BranchByInvalidParty(TaskBase* task) {
    if (!DataUtility::IsInvalidCurrentPartyForAnt()) co_return;
    TutorialSystemManager& tutorial = task->manager();
    Word isRead;
    Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonOk, MsgId::UIDialogAntInvalidPartyHeader,
                                                 MsgId::UIDialogAntInvalidParty, task->AsOwner(), {},
                                                 [isRead](DialogButton) { isRead.Say(); });
    // The lambda ignores which button closed the dialog, so closing it is enough to go on.
    co_yield isRead;
    // The party screen is requested before Interrupt, which ends this task. Interrupt gets false,
    // so that it does not send the player home instead.
    Global::transitionController().ChangeSceneForBackToCurrent(SCENES::EditParty);
    Interrupt(tutorial, false);
}

}  // namespace Orvane::Tutorial
