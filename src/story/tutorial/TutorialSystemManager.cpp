/*
 * Holds the state of the running tutorial and stands between its tasks and the rest of the game.
 * The starting methods pick a phase and hand it to the task manager; screens report what happened
 * through TutorialTriggerFinished. Update polls the current trigger and then lets the tasks run.
 * TutorialPhaseFinish closes one phase and leads to the next, whereas Reset drops everything. The
 * quit dialog, the skipping of stories and the Ant progress request are handled here too.
 */
#include "data/TutorialSystemManager.h"

#include "assets/sound/SoundManager.h"
#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/MsgId.h"
#include "core/Owned.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/DataUtility.h"
#include "data/ItemUtility.h"
#include "data/LocalData.h"
#include "data/LocalSave.h"
#include "data/MessageManager.h"
#include "engine/World.h"
#include "net/NetworkManager.h"
#include "net/api/Ant.h"
#include "screens/common/FeatureReleaseNotificationSceneScript.h"
#include "story/tutorial/TriggerEvents.h"
#include "story/tutorial/TutorialDialogManagerEpisodeSecond.h"
#include "story/tutorial/TutorialSceneScript.h"
#include "story/tutorial/TutorialTask.h"
#include "tables/Accessor.h"
#include "tables/Ant.h"
#include "tables/Quest.h"
#include "tables/Scenes.h"
#include "tables/Tutorial.h"
#include "tables/Zenbel.h"

namespace Orvane {

using Phase = TUTORIALPHASEID;

TutorialSystemManager::TutorialSystemManager() : tasks(std::make_unique<Tutorial::TutorialTaskManager>(*this)) {}
TutorialSystemManager::~TutorialSystemManager() = default;

bool TutorialSystemManager::IsRunningTutorial() const { return tasks->IsReamingTask(); }

void TutorialSystemManager::Startup() {
    nowPhaseId = 0;
    tasks->Startup();
}

void TutorialSystemManager::StartGreaterPhase(uint32_t phaseId) {
    constexpr uint32_t Music = 20200000;
    SoundManager::Instance().PlayBGM(Music);
    // Resumes at whichever is later: asked for 3 with a saved phase that returns to 5, it starts
    // 5; asked for 7, it stays at 7. A saved 0 means there is nothing to resume.
    if (const uint32_t saved = DataUtility::GetTutorialPhase())
        phaseId = std::max(phaseId, DataUtility::GetInterruptedReturnPhaseId(saved));
    // These begin with whom the player has chosen.
    if (phaseId == Phase::GachaPhaseId || phaseId == Phase::BattlePhaseId) phaseId = Phase::TutorialStartPhaseId;
    StartPhase(phaseId);
}

void TutorialSystemManager::StartPhase(uint32_t phaseId) { tasks->StartPhase(phaseId); }

void TutorialSystemManager::RestartPhase(uint32_t phaseId) {
    // Reset has to come before the start, or it would wipe the new phase. With phaseId 0 this only
    // stops the tutorial and clears the saved phase.
    Reset();
    DataUtility::SaveTutorialPhaseId(phaseId);
    if (phaseId) StartPhase(phaseId);
}

bool TutorialSystemManager::StartFirstScreenPhase(uint32_t phaseId) {
    // True is returned only if the phase really starts. Phases of the first tutorial, finished
    // ones and anything asked for during a running tutorial are refused.
    if (DataUtility::IsFirstTutorial(phaseId) || Global::localData().IsTutorialFinished(phaseId) || IsRunningTutorial()) return false;
    StartPhase(phaseId);
    return true;
}

void TutorialSystemManager::StartPhaseByQuestId(uint32_t questId) {
    if (const uint32_t phase = RowOrEmpty(Accessor::Quest, questId).tutorialPhaseId) StartFirstScreenPhase(phase);
}

void TutorialSystemManager::StartPhaseByQuestIdEpTwo(uint32_t questId) {
    if (const uint32_t phase = RowOrEmpty(Accessor::Quest, questId).tutorialPhaseId)
        TutorialDialogManagerEpisodeSecond::OpenFirstScreenPhase(phase);
}

bool TutorialSystemManager::StartPhaseByAntTutorial(uint32_t step) {
    const uint32_t phase = RowOrEmpty(Accessor::AntTutorial, step).tutorialPhaseId;
    // Unlike StartFirstScreenPhase, this does not ask whether the phase was finished before, so it
    // can be played again.
    if (!phase || IsRunningTutorial()) return false;
    StartPhase(phase);
    return true;
}

bool TutorialSystemManager::StartPhaseByZenbelTutorial(uint32_t step) {
    const uint32_t phase = RowOrEmpty(Accessor::ZenbelTutorial, step).tutorialPhaseId;
    if (!phase || IsRunningTutorial()) return false;
    StartPhase(phase);
    return true;
}

void TutorialSystemManager::CancelTasks() { tasks->CancelTasks(); }

// Callbacks still waiting for a phase to end are dropped without being run. The saved phase is
// left as it is, so that a later start can resume from it; FinishedAllTask clears that as well.
void TutorialSystemManager::Reset() {
    if (auto* scene = Tutorial::TutorialSceneScript::Find()) scene->ResetUI();
    nowPhaseId = 0;
    finishedCallbacks.clear();
    tasks->Reset();
    FinishTrigger();
    observers.clear();
    Global::localData().DisableAlternativeParty();  // of a prepared battle
    takesBackKey = false;
    quitDialog = QuitDialog::Closed;
    story = Story::None;
    skipScenarioId = 0;
    isSkip = false;
}

void TutorialSystemManager::FinishedAllTask() {
    Reset();
    DataUtility::SaveTutorialPhaseId(0);
}

void TutorialSystemManager::TutorialPhaseFinish(uint32_t nextPhaseId) {
    story = Story::None;
    skipScenarioId = 0;
    isSkip = false;
    FinishTrigger();
    observers.clear();
    // They may begin something else in place of it, which is then what goes on.
    const auto ending = tasks->runTask();
    // The callbacks are taken out of the map before they run, so they may add new ones or call
    // Reset without disturbing the loop.
    if (auto ended = finishedCallbacks.extract(nowPhaseId))
        for (const auto& callback : ended.mapped()) callback();
    // The earlier task is still held by the local variable, so a new one cannot sit at the same
    // address and be mistaken for it.
    if (nextPhaseId && tasks->runTask() == ending) StartPhase(nextPhaseId);
}

void TutorialSystemManager::AddFinishedCallback(Owner owner, std::function<void()> callback, uint32_t phaseId) {
    // Phase 0 stands for the current phase, as it is at the time of this call.
    finishedCallbacks[phaseId ? phaseId : nowPhaseId].push_back(Owned(std::move(owner), std::move(callback)));
}

void TutorialSystemManager::AddFinishedCallbackOnCurrentScene(Owner owner, std::function<void()> callback, uint32_t sceneId,
                                                              uint32_t phaseId) {
    if (!callback) return;
    AddFinishedCallback(
        std::move(owner),
        [sceneId, callback = std::move(callback)] {
            // The scene is compared when the phase ends, not when the callback is added; if the
            // player has moved elsewhere by then, nothing is called.
            if (Global::sceneController().currentSceneId == sceneId) callback();
        },
        phaseId);
}

// --- What it waits for.

void TutorialSystemManager::SetupTrigger(int32_t triggerId) {
    eventTrigger = Tutorial::CreateEventTrigger(triggerId);
    // The local copy keeps the trigger alive should Setup replace or clear the member.
    if (const auto event = eventTrigger) event->Setup();
}

void TutorialSystemManager::FinishTrigger() {
    // The member is cleared first, so code reached from FinishEvent sees no trigger and cannot
    // finish it twice.
    if (const auto event = std::exchange(eventTrigger, nullptr)) event->FinishEvent();
}

bool TutorialSystemManager::IsTriggerType(uint32_t trigger) const { return eventTrigger && eventTrigger->row.triggerIndex == trigger; }

void TutorialSystemManager::TutorialTriggerFinished(uint32_t trigger) {
    if (!IsRunningTutorial()) return;
    // A signal for another trigger is ignored, but the tasks still get a pass at once instead of
    // waiting for the next frame.
    if (IsTriggerType(trigger)) eventTrigger->OnSignal();
    UpdateTaskInternal();
}

void TutorialSystemManager::UpdateTaskInternal() {
    if (const auto event = eventTrigger) {
        event->Update();
        // Update may have put a new trigger in place already; only the finished one may be
        // cleared. Doing this before Execute lets the tasks react in the same pass.
        if (event->isFinished && eventTrigger == event) eventTrigger = nullptr;
    }
    tasks->Execute();
}

void TutorialSystemManager::Update() {
    // One observer reporting an interruption is enough to reset. The list is copied because an
    // observer may change it while being asked.
    if (std::ranges::any_of(std::vector(observers), [](const auto& isInterrupted) { return isInterrupted(); })) Reset();
    UpdateTaskInternal();
    if (quitDialog != QuitDialog::Closed && Global::transitionController().isTransitioning) CloseCommonDialogByTutorial();
}

// --- The back key.

bool TutorialSystemManager::EnabledBackEvent() {
    // Once the panel has been seen, the back key stays taken until Reset, also between two
    // controls while the panel is hidden.
    if (const auto* scene = Tutorial::TutorialSceneScript::Find(); scene && scene->IsPanelEnabled()) takesBackKey = true;
    return takesBackKey && IsRunningTutorial();
}

void TutorialSystemManager::OnBackEvent() {
    // A further press does nothing while the dialog is open or still closing, so dialogs do not
    // pile up.
    if (Global::transitionController().isTransitioning || quitDialog != QuitDialog::Closed) return;
    quitDialog = QuitDialog::Open;
    Global::dialogManger().OpenDialogByMessageId(
        CommonDialogType::ButtonDecidePrev, MsgId::UICommonConfirm, MsgId::UiConfirmExitGame, Owner::Nobody(),
        [this](DialogButton button) {
            // Only an open dialog moves on to Closing; if it was marked Closed in the meantime, it
            // has to stay that way.
            if (quitDialog == QuitDialog::Open) quitDialog = QuitDialog::Closing;
            if (button == DialogButton::Positive) Singleton<World>::Instance().isQuitting = true;
        },
        [this](DialogButton) { quitDialog = QuitDialog::Closed; });
}

void TutorialSystemManager::CloseCommonDialogByTutorial() {
    if (std::exchange(quitDialog, QuitDialog::Closed) != QuitDialog::Closed)
        Global::dialogManger().CloseDialog(DialogManager::Kind::Common);
}

// --- Stories, other modes, players.

void TutorialSystemManager::SetSkipScenario(uint32_t scenarioId, bool isSkipped) {
    // The first scenario to report keeps the slot until the phase ends or Reset runs. After 501, a
    // call for 502 is ignored, while 501 may still change its flag.
    if (skipScenarioId && skipScenarioId != scenarioId) return;
    skipScenarioId = scenarioId;
    isSkip = isSkipped;
}

void TutorialSystemManager::RequestAntTutorialProgress(uint32_t step, Owner owner, std::function<void()> onFinished) {
    // Only the final callback is bound to the owner; the request and the notice belong to nobody.
    // Step 0 finishes without a request, and a failed request finishes too.
    auto finish = Owned(owner, std::move(onFinished));
    if (!step) return finish();
    ApiAntTutorialprogress api;
    api.request.ant_progress_id = step;
    Global::networkManager().Connect(
        api, Owner::Nobody(),
        [this, step, owner, finish](ApiAntTutorialprogress& done) {
            const uint32_t message = RowOrEmpty(Accessor::AntTutorial, step).functionReleaseMessage;
            if (!message) return finish();
            std::vector<Variable> variables;
            if (done.response && done.response->replace.tutorial_reward_item.present) {
                const NwoItem& reward = done.response->replace.tutorial_reward_item;
                variables = ItemUtility::GetVariablesFromItem(reward.item_id, reward.num, "Name1", "Num1", "Unit1");
            }
            // Held weakly, so the notice does not keep a task alive that has ended meanwhile. The
            // lock is put back before finish runs, and only if the task still exists.
            const std::weak_ptr<Tutorial::TaskBase> task = tasks->runTask();
            if (const auto running = task.lock()) running->SetFixedLock(false);  // the notice is there to be touched
            FeatureReleaseNotificationSceneScript::ShowMessage(Owner::Nobody(),
                                                               [task, finish] {
                                                                   if (const auto running = task.lock()) running->SetFixedLock(true);
                                                                   finish();
                                                               },
                                                               {MessageManager::GetMessageWithVariables(int(message), variables)});
        },
        finish);
}

TutorialSystemManager::UserType TutorialSystemManager::GetUserType() {
    // The flag for starting with the second episode is looked at first and outweighs a cleared
    // Episode 1 tutorial.
    if (Data::LocalSave::GetBool(Data::LocalSaveKey::EpisodeSecondStartUser)) return UserType::New;
    return DataUtility::IsEpisode1TutorialCleared() ? UserType::Episode1EndTutorial : UserType::Episode1;
}

}  // namespace Orvane
