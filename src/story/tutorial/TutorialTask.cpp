/*
 * Turns the rows of the tutorial table into tasks and runs them phase by phase. `Startup` sorts
 * the rows by phase, and `StartPhase` picks those meant for this player, finds the kind of each in
 * `Kinds` and registers a task for it, with a waiting task before it where the row has a delay. A
 * task then calls its kind's `act` and steps its `run` flow from `Execute` until it is done.
 * `Startup` has to come first, since phases are looked up in the map it builds.
 */
#include "story/tutorial/TutorialTask.h"

#include "core/Global.h"
#include "core/SceneController.h"
#include "data/DataUtility.h"
#include "data/LocalData.h"
#include "data/Temporary.h"
#include "engine/Mistake.h"
#include "engine/World.h"
#include "story/tutorial/Tasks.h"
#include "tables/Accessor.h"
#include "tables/Tutorial.h"
#include "ui/event/EventSystemController.h"

namespace Orvane::Tutorial {
namespace {

using Command = TUTORIALCOMMAND;

void BeginPhase(TaskBase& task) {
    // Zero leaves the saved phase as it is, while `SaveProgress` below stores its parameter even
    // if it is zero.
    if (task.parameter()) DataUtility::SaveTutorialPhaseId(task.parameter());
}
void EndPhase(TaskBase& task) { task.manager().TutorialPhaseFinish(task.parameter()); }
void SaveProgress(TaskBase& task) { DataUtility::SaveTutorialPhaseId(task.parameter()); }
void SelectQuest(TaskBase& task) { Global::localData().temporary->SetCurrentSelectedQuestId(task.parameter()); }
// Serves two commands: a row with `DisabledTutorialBackEvent` fails the comparison and so passes
// false.
void SetEnabledBackEvent(TaskBase& task) { task.manager().SetEnabledBackEvent(task.kind.command == Command::EnabledTutorialBackEvent); }
void CloseCommonDialog(TaskBase& task) { task.manager().CloseCommonDialogByTutorial(); }

// The tutorial is over for whoever goes elsewhere.
void ObserveCurrentScene(TaskBase& task) {
    // The scene is captured by value when the task acts, and the current one is read again at each
    // call. Registered in scene 5, the observer answers false while 5 is current and true once it
    // is 7.
    task.manager().AddObserver(
        [scene = Global::sceneController().currentSceneId] { return Global::sceneController().currentSceneId != scene; });
}

// Takes at least one frame, since the time is tested after the yield. A delay of 0.05 with frames
// of 0.02 leaves 0.03, 0.01, then less than zero: three frames.
Steps Wait(TaskBase* task) {
    float left = task->row.startDelay;
    do {
        co_yield nextFrame;
        left -= Singleton<World>::Instance().deltaTime;
    } while (left > 0);
}

// The trigger is set up before the first question about it, and is then asked about once a frame.
// One that is finished at once costs no frame.
Steps WaitTrigger(TaskBase* task) {
    task->manager().SetupTrigger(int32_t(task->parameter()));
    while (!task->manager().IsFinishedTrigger()) co_yield nextFrame;
}

// Names for the bare flags in the table below. `Stays` fills `isCancelable`; entries that leave it
// out can be cancelled.
constexpr bool Locks = true, Open = false, Stays = false;
// The first column is the key of the search, the third the command whose settings `Initialize`
// consults for the input lock. They differ where commands share settings:
// `PlayDialogEditPartyNotice` carries `PlayDialog`. Each entry has either an `act` or a `run`, not
// both.
constexpr TaskKind Kinds[] = {
    {Command::Start, "TaskPhaseStart", Command::Start, Locks, BeginPhase},
    {Command::Finish, "TaskPhaseEnd", Command::Finish, Locks, EndPhase, nullptr, Stays},
    {Command::ChangeScene, "TaskChangeScene", Command::ChangeScene, Open, nullptr, ChangeScene},
    {Command::WaitLoadScene, "TaskWaitLoadScene", Command::WaitLoadScene, Open, nullptr, WaitLoadScene},
    {Command::LoadSceneGroup, "TaskLoadSceneGroup", Command::LoadSceneGroup, Open, nullptr, LoadSceneGroup},
    {Command::PlayScenario, "TaskPlayScenario", Command::PlayScenario, Open, nullptr, PlayScenario},
    {Command::PlayScenarioFade, "TaskPlayScenario", Command::PlayScenarioFade, Open, nullptr, PlayScenario},
    {Command::PlayScenarioIgnoreMask, "TaskPlayScenario", Command::PlayScenarioIgnoreMask, Open, nullptr, PlayScenario},
    {Command::PlayScenarioFadeIgnoreMask, "TaskPlayScenario", Command::PlayScenarioFadeIgnoreMask, Open, nullptr, PlayScenario},
    {Command::PlayScenarioSkippable, "TaskPlayScenario", Command::PlayScenarioSkippable, Open, nullptr, PlayScenario},
    {Command::PlayDialog, "TaskPlayTutorialDialog", Command::PlayDialog, Open, nullptr, PlayTutorialDialog},
    {Command::PlayDialogCharacterStrengthen, "TaskPlayTutorialCharacterStrengthenDialog", Command::PlayDialog, Open, nullptr,
     PlayTutorialQuestion},
    {Command::PlayDialogEditPartyNotice, "TaskPlayTutorialEditPartyNoticeDialog", Command::PlayDialog, Open, nullptr, PlayTutorialQuestion},
    {Command::PlayDialogMorvaBattleNotice, "TaskPlayTutorialMorvaBattleNoticeDialog", Command::PlayDialog, Open, nullptr,
     PlayTutorialQuestion},
    {Command::SaveProgress, "TaskSaveProgress", Command::SaveProgress, Locks, SaveProgress, nullptr, Stays},
    {Command::SendProgress, "TaskSendProgress", Command::SendProgress, Open, nullptr, SendProgress, Stays},
    {Command::SendProgressAnt, "TaskSendProgressAnt", Command::SendProgressAnt, Locks, nullptr, SendAntProgress},
    {Command::SendProgressZenbel, "TaskSendProgressZenbel", Command::SendProgressZenbel, Locks, nullptr, SendZenbelProgress},
    {Command::WaitTrigger, "TaskWaitTrigger", Command::WaitTrigger, Open, nullptr, WaitTrigger},
    {Command::WaitTapTrigger, "TaskWaitTrigger", Command::WaitTrigger, Open, nullptr, WaitTrigger},
    {Command::BattleStart, "TaskBattleStart", Command::BattleStart, Open, nullptr, StartBattle},
    {Command::BattleStartEpTwo, "TaskBattleStartEpTwo", Command::BattleStart, Open, nullptr, StartBattleEpTwo},
    {Command::ChapterTitle, "TaskChapterTitle", Command::ChapterTitle, Open, nullptr, PlayChapterTitle},
    {Command::UserCreate, "TaskUserCreate", Command::UserCreate, Open, nullptr, CreateUser},
    {Command::PrologueStart, "TaskPrologueStart", Command::PrologueStart, Open, nullptr, PlayPrologue},
    {Command::PrologueClear, "TaskPrologueClear", Command::PrologueClear, Open, nullptr, ClearPrologue},
    {Command::CallApiLogin, "TaskLogin", Command::CallApiLogin, Open, nullptr, LogIn},
    {Command::PlayGameTitle, "TaskPlayGameTitle", Command::PlayGameTitle, Open, nullptr, PlayGameTitle},
    {Command::AddFactor_Player1, "TaskAddFactor", Command::AddFactor_Player1, Open, ChangeFactors},
    {Command::RemoveFactor_Player1, "TaskRemoveFactor", Command::RemoveFactor_Player1, Open, ChangeFactors},
    {Command::ProgressBranch_BattleResult_IsWon, "TaskProgressBranchBattleResult", Command::ProgressBranch_BattleResult_IsWon, Open,
     nullptr, BranchByBattleResult},
    {Command::SettingQuestId, "TaskSettingQuestId", Command::SettingQuestId, Open, SelectQuest},
    {Command::FirstGacha, "TaskFirstGacha", Command::FirstGacha, Open, nullptr, DrawFirstGacha},
    {Command::Download, "TaskDownload", Command::Download, Open, nullptr, Download},
    {Command::EnabledTutorialBackEvent, "TaskSetEnabledTutorialBackEvent", Command::EnabledTutorialBackEvent, Locks, SetEnabledBackEvent},
    {Command::DisabledTutorialBackEvent, "TaskSetEnabledTutorialBackEvent", Command::DisabledTutorialBackEvent, Locks, SetEnabledBackEvent},
    {Command::ChangeScene_CharacterCustomize, "TaskChangeSceneCharacterCustomize", Command::ChangeScene_CharacterCustomize, Open, nullptr,
     ChangeToCharacterCustomize},
    {Command::WaitLoadScene_QuestFormBattle, "TaskWaitLoadSceneQuestFromBattle", Command::WaitLoadScene_QuestFormBattle, Open, nullptr,
     WaitLoadQuestFromBattle},
    {Command::WaitFinishedTransition, "TaskWaitFinishedTransition", Command::WaitFinishedTransition, Locks, nullptr,
     WaitFinishedTransition},
    {Command::ProgressBranch_IsRaidHeld, "TaskProgressBranchIsRaidHeld", Command::ProgressBranch_IsRaidHeld, Open, BranchByRaidHeld},
    {Command::ProgressBranch_CheckInvalidParty, "TaskProgressBranchCheckInvalidParty", Command::ProgressBranch_CheckInvalidParty, Open,
     nullptr, BranchByInvalidParty},
    {Command::CloseCommonDialog, "TaskCloseCommonDialog", Command::CloseCommonDialog, Locks, CloseCommonDialog},
    {Command::CharacterSelect, "TaskCharacterSelect", Command::CharacterSelect, Open, nullptr, SelectCharacter},
    {Command::SideChangeLock, "TaskSideChangeLock", Command::SideChangeLock, Locks, LockSideChange},
    {Command::SideChangeUnLock, "TaskSideChangeUnLock", Command::SideChangeLock, Locks, LockSideChange},
    {Command::AutoModeOFF, "TaskAutoModeOff", Command::AutoModeOFF, Open, TurnAutoModeOff},
    {Command::TutorialSkipGuide, "TaskPlayTutorialGuideSkipDialog", Command::PlayDialog, Open, nullptr, PlayTutorialQuestion},
    {Command::TutorialFinalTimeLine, "TaskFinalTimeLine", Command::TutorialFinalTimeLine, Open, nullptr, PlayFinalTimeLine},
    {Command::TutorialGachaResult, "TaskTutorialGachaResult", Command::TutorialGachaResult, Open, nullptr, ShowTutorialGachaResult},
    {Command::AddObserve_ChangedCurrentScene, "TaskAddObserveChangedCurrentScene", Command::AddObserve_ChangedCurrentScene, Open,
     ObserveCurrentScene},
};
// Kept out of `Kinds`, so a table row with the command `Wait` finds no kind and is skipped;
// waiting comes from a row's `startDelay` instead.
constexpr TaskKind Waiting = {Command::Wait, "TaskWait", Command::Wait, Locks, nullptr, Wait};

bool ChangesFactors(uint32_t command) {
    // Whole-number division drops the last digit: if a group began at 120, then 123 / 10 * 10
    // would give 120 and belong to it. This works only for groups that begin at a multiple of ten.
    const uint32_t group = command / 10 * 10;
    return group == Command::AddFactor_Player1 || group == Command::RemoveFactor_Player1;
}

// Some is for those who are new.
bool IsForPlayer(const TaskBase::Row& row) {
    // Type 0 is for everyone, type 1 only until the tutorial of episode 1 is cleared, and anything
    // higher for nobody. A command without a kind is refused here too, which is what lets
    // `StartPhase` dereference the kind it finds.
    return FindTaskKind(row.command) && row.progressType <= (DataUtility::IsEpisode1TutorialCleared() ? 0u : 1u);
}

}  // namespace

const TaskKind* FindTaskKind(uint32_t command) {
    const auto* found = std::ranges::find(Kinds, command, &TaskKind::command);
    // The pointer leads into a constant table that lives as long as the program, so a task can
    // keep a reference to its kind.
    return found == std::end(Kinds) ? nullptr : found;
}

void TaskBase::Initialize() {
    // Any setting but 1 locks the input. The lock is taken before the first step, so the player
    // can't get in between.
    if (kind.locksInput && RowOrEmpty(Accessor::TutorialCommand, kind.carries).enabledEventSystem != 1) SetFixedLock(true);
    if (kind.run) flow = kind.run(this);
    // Must be set before `Execute`, which otherwise reports the task as done without doing
    // anything. The first step runs right here, so a short task may be over when `Initialize`
    // returns.
    isRunning = true;
    Execute();
}

// What it calls may end it, or signal what steps all tasks at once: it is not done before it has returned.
bool TaskBase::Execute() {
    // True means done, which also holds for a task that was freed or not yet initialized.
    if (!isRunning) return true;
    // A call from within the task's own step changes nothing and reports that it still runs.
    if (isInside) return false;
    isInside = true;
    // The deleter of a `shared_ptr` runs even for a null pointer, so the flag is cleared on every
    // way out, exceptions included.
    const std::shared_ptr<void> inside(nullptr, [this](void*) { isInside = false; });
    // `Free` may empty `flow` during the step, and this copy keeps the running coroutine alive
    // until it returns. Only the copy is advanced, so copies have to share their progress.
    const Steps held = flow;
    // Runs at each call of `Execute`, not just the first. A kind with both an `act` and a longer
    // flow would repeat its `act` every frame.
    if (kind.act) kind.act(*this);
    const bool goesOn = held.Advance();
    // `Free` may have cleared the flag during the step; assigning `goesOn` alone would bring a
    // freed task back to life.
    isRunning = isRunning && goesOn;
    return !isRunning;
}

void TaskBase::Free() {
    // From here on `Execute` returns at once. Dropping the locks releases them, so a task that is
    // cancelled halfway doesn't leave the input locked by `fixedLock`.
    isRunning = false;
    flow = {};
    fixedLock = lock = nullptr;
    Task::Free();
}

// The new lock is taken before the old one is dropped, unlike in `SetFixedLock`.
void TaskBase::SetLock(bool isLocked) { lock = isLocked ? EventSystemController::Instance().Lock(kind.name) : nullptr; }

void TaskBase::SetFixedLock(bool isLocked) {
    // The old lock goes first, because its deleter enables the input under the same key. Dropped
    // after the call below, it would undo the lock just made.
    fixedLock = nullptr;
    if (!isLocked) return;
    auto& events = EventSystemController::Instance();
    events.FixedEnabled(false, kind.name);
    // Holds no object, only the deleter that enables the input again. The controller may be gone
    // by then, hence the checked reference.
    fixedLock = {nullptr, [events = Ref(&events), key = kind.name](void*) {
                     if (events) events->FixedEnabled(true, key);
                 }};
}

void TutorialTaskManager::Startup() {
    isUpdating = false;
    rowsOfPhase.clear();
    uint32_t groupBefore = 0;
    // Row 0 is passed over, so a table with one row or none gives no phases.
    for (size_t i = 1; i < Accessor::Tutorial.GetSize(); ++i) {
        const TUTORIAL& source = Accessor::Tutorial[i];
        const TaskBase::Row row{source.command, source.controlId, source.startDelay, source.progressType};
        auto& rows = rowsOfPhase[source.phaseId];
        const uint32_t group = row.command / 10 * 10;
        if (!ChangesFactors(row.command)) {
            rows.push_back(row);
        } else {
            // A run of rows of one group becomes a single task: add, add, remove gives two tasks,
            // with two rows and one. Another command in between or the start of another phase's
            // list opens a new one. The outer row takes its delay and progress type from the
            // first, and those are what `StartPhase` looks at.
            if (group != groupBefore || rows.empty() || rows.back().group.empty())
                rows.push_back({group, 0, row.startDelay, row.progressType});
            rows.back().group.push_back(row);
        }
        groupBefore = group;
    }
}

// Whoever asks for a phase waits for what it does. One in which there is nothing to do has its `Finish` alone.
const std::vector<TaskBase::Row>& TutorialTaskManager::GetRows(uint32_t phaseId) const {
    // Outlives the call, so that a reference can be returned for an unknown phase.
    static const std::vector<TaskBase::Row> none;
    if (const auto rows = rowsOfPhase.find(phaseId); rows != rowsOfPhase.end()) return rows->second;
    // Silent while the map is empty, as it is before `Startup`, when every phase would be missing.
    if (!rowsOfPhase.empty()) LogMistake("The table Tutorial has no steps for phase " + std::to_string(phaseId));
    return none;
}

// Applies the same test as `StartPhase`, so false means that starting the phase would register no
// task.
bool TutorialTaskManager::HasTasks(uint32_t phaseId) const { return std::ranges::any_of(GetRows(phaseId), IsForPlayer); }

void TutorialTaskManager::StartPhase(uint32_t phaseId) {
    for (const TaskBase::Row& row : GetRows(phaseId)) {
        if (!IsForPlayer(row)) continue;
        // The delay is a task of its own, placed before the real one: a row with a delay of 1.5
        // registers two tasks, a row with 0 only one.
        if (row.startDelay > 0) RegisterTask(std::make_shared<TaskBase>(owner, Waiting, TaskBase::Row{Command::Wait, 0, row.startDelay}));
        RegisterTask(std::make_shared<TaskBase>(owner, *FindTaskKind(row.command), row));
    }
    owner.nowPhaseId = phaseId;
    // Comes before the tasks are run below, so that a task which switches the back event in its
    // first step isn't overruled by the setting of the phase.
    owner.SetEnabledBackEvent(RowOrEmpty(Accessor::TutorialPhaseId, phaseId).hookBackKeyEvent == 1);
    isUpdating = true;
    // If `runTask` answers false, the manager is stepped now instead of at the next call from
    // outside. `isUpdating` must already be true, or `Execute` would do nothing.
    if (!runTask()) Execute();
}

void TutorialTaskManager::Execute() {
    // Nothing is stepped before the first phase starts, nor after `Reset` or `Startup`.
    if (isUpdating) TaskManager::Execute();
}

void TutorialTaskManager::Reset() {
    // The sorted rows stay, so a phase can be started again without another `Startup`.
    ResetTask();
    isUpdating = false;
}

}  // namespace Orvane::Tutorial
