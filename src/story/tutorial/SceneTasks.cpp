/*
 * Plays the parts of the tutorial that happen on screens: scene changes, stories, dialogs,
 * questions and stagings. Each task is a coroutine that asks for something and then yields, either
 * frame by frame until a scene is loaded or until a Word is said. Where a scene cannot be entered
 * or its script is not found, the tasks mostly return at once, so the tutorial is not held up.
 * Stories are the exception in their length: their state is kept in the manager and can outlast
 * the task that began them.
 */
#include "core/Global.h"
#include "core/MsgId.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/Enumerations.h"
#include "data/LocalData.h"
#include "data/LocalSave.h"
#include "data/Temporary.h"
#include "net/NetworkManager.h"
#include "net/api/Tutorial.h"
#include "screens/boot/TransitionUtility.h"
#include "screens/customize/CharacterCustomizeSceneScript.h"
#include "screens/title/GameTitleSceneScript.h"
#include "story/ChapterTitleSceneScript.h"
#include "story/PrologueSceneScript.h"
#include "story/ScenarioPlayer.h"
#include "story/tutorial/CharacterSelectSceneScript.h"
#include "story/tutorial/Tasks.h"
#include "story/tutorial/TutorialFinalTimeLineSceneScript.h"
#include "story/tutorial/TutorialSceneScript.h"
#include "story/tutorial/TutorialTask.h"
#include "tables/Scenes.h"
#include "tables/Tutorial.h"
#include "ui/basic/ScreenMask.h"

namespace Orvane::Tutorial {
namespace {

using Command = TUTORIALCOMMAND;

bool IsLoaded(uint32_t scene) { return Global::sceneController().IsLoadComplete(scene, true); }

// The quest screen has its own transition; the others share the plain one.
void GoTo(uint32_t scene) {
    if (scene == SCENES::Quest) TransitionUtility::ChangeQuestScene();
    else Global::transitionController().ChangeScene(scene);
}

// A screen that shows something once, and tells when it is over.
template <class Screen>
Steps PlayStaging(uint32_t scene) {
    Word isThere, hasPlayed;
    // If the change were refused later, nobody might say isThere and the task would wait on; so it
    // is asked first.
    if (!Global::transitionController().CanChangeTo(scene)) co_return;
    Global::transitionController().ChangeScene(scene, isThere);
    co_yield isThere;
    auto* screen = Global::sceneController().FindSceneBase<Screen>(scene);
    if (!screen) co_return;
    screen->PlayTimeline(hasPlayed);
    co_yield hasPlayed;
}

// What the two buttons say, and where the right one leads.
struct Question {
    uint32_t command;
    int right, left;
    uint32_t scene = 0;
};
// PlayTutorialQuestion takes its row from here without testing for a miss, so each command that
// leads to it needs one.
constexpr Question Questions[] = {
    {Command::TutorialSkipGuide, MsgId::UIDialogTutorialGuideSkipDialogRightButtonText,
     MsgId::UIDialogTutorialGuideSkipDialogLeftButtonText},
    {Command::PlayDialogCharacterStrengthen, MsgId::UIDialogTutorialCharacterStrengthenDialogRightButtonText,
     MsgId::UIDialogTutorialCharacterStrengthenDialogLeftButtonText, SCENES::CharacterStrengthen},
    {Command::PlayDialogEditPartyNotice, MsgId::UIDialogTutorialEditPartyNoticeDialogRightButtonText,
     MsgId::UIDialogTutorialEditPartyNoticeDialogLeftButtonText, SCENES::EditParty},
    {Command::PlayDialogMorvaBattleNotice, MsgId::UIDialogTutorialMorvaBattleNoticeDialogRightButtonText,
     MsgId::UIDialogTutorialMorvaBattleNoticeDialogLeftButtonText, SCENES::RaidTop},
};

}  // namespace

Steps ChangeScene(TaskBase* task) {
    const uint32_t scene = task->parameter();
    // If the scene is already the current one, nothing is requested, but the loop below still
    // waits until it is loaded.
    if (Global::sceneController().currentSceneId != scene) {
        if (!Global::transitionController().CanChangeTo(scene)) co_return;
        GoTo(scene);
    }
    while (!IsLoaded(scene)) co_yield nextFrame;
}

Steps ChangeToCharacterCustomize(TaskBase* task) {
    // A parameter beyond the last page leaves the start page alone. The page has to be set before
    // the change, since the screen reads it when it starts.
    if (task->parameter() <= uint32_t(CustomizePage::Symbol))
        CharacterCustomizeSceneScript::SetStartPageType(CustomizePage(task->parameter()));
    if (!Global::transitionController().CanChangeTo(SCENES::CharacterCustomize)) co_return;
    GoTo(SCENES::CharacterCustomize);
    while (!IsLoaded(SCENES::CharacterCustomize)) co_yield nextFrame;
}

// Requests nothing itself: another step has to load the scene.
Steps WaitLoadScene(TaskBase* task) {
    const uint32_t scene = task->parameter();
    while (true) {
        if (auto* script = Global::sceneController().FindSceneBase<SceneBase>(scene)) {
            const auto* screen = dynamic_cast<const UISceneBase*>(script);
            // A UI screen must also be initialized before the next task may use its elements; for
            // other scenes the script alone is enough.
            if (!screen || screen->IsInitialized()) co_return;
        }
        co_yield nextFrame;
    }
}

// After an interruption the title leads back to the quest; otherwise its battle does.
Steps WaitLoadQuestFromBattle(TaskBase* task) {
    Data::LocalData& player = Global::localData();
    // Only if all three hold, no saved battle, no selected quest and the title on screen, does the
    // task go to the quest itself. Otherwise it just waits for the quest scene.
    if (!Data::LocalSave::GetUint(Data::LocalSaveKey::BattleId) && !player.temporary->currentSelectedQuestId() &&
        Global::sceneController().currentSceneId == SCENES::Title) {
        // Set before the change, because the quest screen is to open on this quest.
        player.temporary->SetCurrentSelectedQuestId(task->parameter());
        GoTo(SCENES::Quest);
    }
    while (!IsLoaded(SCENES::Quest)) co_yield nextFrame;
}

Steps WaitFinishedTransition(TaskBase*) {
    while (Global::transitionController().isTransitioning) co_yield nextFrame;
}

Steps LoadSceneGroup(TaskBase* task) {
    SceneController& scenes = Global::sceneController();
    const uint32_t group = task->parameter();
    const bool isCommon = group == SCENEGROUP::OUTGAME_COMMON;
    // The common group has its own pair of load and check. The check is asked first, so a group
    // that is there is not loaded again, and then in each frame until it holds.
    auto isThere = [&] { return isCommon ? scenes.IsLoadOutGameCommon() : scenes.IsLoadSceneGroup(group); };
    if (isCommon && !isThere()) scenes.LoadOutGameCommon();
    else if (!isThere()) scenes.LoadSceneGroup(group);
    while (!isThere()) co_yield nextFrame;
}

// A story may hide itself for a step of the tutorial, which ends this task; a later one goes on with it. So what the
// story tells concerns whichever task plays it then.
Steps PlayScenario(TaskBase* task) {
    TutorialSystemManager& tutorial = task->manager();
    using enum TutorialSystemManager::Story;
    const uint32_t id = task->parameter(), command = task->row.command;
    // Locked until the story begins, which opens the lock through `begin`.
    task->SetLock(true);
    co_yield nextFrame;
    ScenarioPlayer& player = Global::scenarioPlayer();
    // All must hold to go on with a hidden story: it is the same one, and its screen still exists.
    // Otherwise it starts from the beginning.
    if (tutorial.story == IsHidden && player.playableId() == id && player.sceneScript()) {  // which leaves with its screen
        tutorial.story = Plays;
        player.Resume();
    } else {
        const bool canBeSkipped = command == Command::PlayScenarioSkippable;
        const bool fades = command == Command::PlayScenarioFade || command == Command::PlayScenarioFadeIgnoreMask;
        const bool fillsScreen = command == Command::PlayScenarioIgnoreMask || command == Command::PlayScenarioFadeIgnoreMask;
        // Forgets a skip from an earlier playing, so that only a skip in this one counts.
        if (canBeSkipped) tutorial.SetSkipScenario(id, false);
        // The callbacks ask the manager for the running task, because `task` may be gone when they
        // come. A running task of another kind is left alone.
        auto lock = [&tutorial](bool isLocked) {
            if (const auto running = tutorial.taskManager().runTask(); running && running->kind.run == PlayScenario)
                running->SetLock(isLocked);
        };
        // Changing the story's state ends the loop at the bottom; the lock bridges the time until
        // the next task.
        auto leave = [&tutorial, lock](TutorialSystemManager::Story next) {
            tutorial.story = next;
            lock(true);
        };
        const auto timing = canBeSkipped ? PlayTiming::TutorialSkippable : fades ? PlayTiming::TutorialFade : PlayTiming::Tutorial;
        auto begin = [lock, fillsScreen] {
            lock(false);
            if (fillsScreen) ScreenMask::IgnoreSideMask();
        };
        // Set before the story is started, since a callback that comes during the call must not
        // have its state overwritten afterwards.
        tutorial.story = Plays;
        const bool isPlaying = player.PlayOnCurrentScene(id, timing, true,
                                                         {.begin = begin,
                                                          .end = [leave] { leave(Ended); },
                                                          .pause = [leave] { leave(IsHidden); },
                                                          .skip = [&tutorial, id] { tutorial.SetSkipScenario(id, true); }});
        if (!isPlaying) {
            // The story did not start, so the state set above is taken back and the task ends.
            tutorial.story = None;
            co_return;
        }
    }
    while (tutorial.story == Plays) co_yield nextFrame;
}

Steps PlayTutorialDialog(TaskBase* task) {
    auto* scene = TutorialSceneScript::Find();
    if (!scene) co_return;
    Word isClosed;
    scene->OpenTutorialDialog(task->parameter(), isClosed);
    co_yield isClosed;
    task->SetLock(true);  // until the next task has begun
}

Steps PlayTutorialQuestion(TaskBase* task) {
    auto* scene = TutorialSceneScript::Find();
    if (!scene) co_return;
    const Question question = *std::ranges::find(Questions, task->row.command, &Question::command);
    Word says, declines;
    scene->OpenTutorialDialogYesNo(task->parameter(), question.right, says, question.left, declines);
    if (declines) co_return;  // nobody was asked
    while (!says && !declines) co_yield nextFrame;
    // In the question about the guide the right button has no scene, so the task ends here and
    // nothing is sent.
    if (says) {
        if (question.scene) GoTo(question.scene);
        co_return;
    }
    // Left in any other question means no more than to go on; the lock holds until the next task.
    if (question.command != Command::TutorialSkipGuide) {
        task->SetLock(true);
        co_return;
    }
    // No screen explains itself any more.
    ApiTutorialProgress api;
    api.request.progress_id = TUTORIALPHASEID::Ep2_FirstScreenSkipPhaseId;
    // All 32 bits are set, so each flag in it counts as skipped.
    api.request.skip_flag = UINT32_MAX;
    Word isSent;
    // isSent is said on failure as well, so a lost connection does not stop the tutorial here.
    Global::networkManager().Connect(api, task->AsOwner(), [isSent](ApiTutorialProgress&) { isSent.Say(); }, isSent);
    co_yield isSent;
}

Steps PlayChapterTitle(TaskBase* task) {
    Word hasPlayed;
    ChapterTitleSceneScript::ChangeChapterTitleScene(task->parameter(), task->AsOwner(), hasPlayed);
    co_yield hasPlayed;
}

Steps PlayGameTitle(TaskBase*) {
    auto staging = PlayStaging<GameTitleSceneScript>(SCENES::GameTitle);
    co_yield staging;
}

Steps PlayPrologue(TaskBase* task) {
    // Unlike the other stagings this one does not change the scene: the prologue has to be loaded
    // already, or it is passed over.
    auto* screen = Global::sceneController().FindSceneBase<PrologueSceneScript>(SCENES::Prologue);
    if (!screen) co_return;
    Word hasPlayed;
    screen->PlayTimeline(task->AsOwner(), hasPlayed);
    co_yield hasPlayed;
}

Steps PlayFinalTimeLine(TaskBase*) {
    auto staging = PlayStaging<TutorialFinalTimeLineSceneScript>(SCENES::TutorialFinalTimeLine);
    co_yield staging;
}

Steps SelectCharacter(TaskBase*) {
    // The screen saves and sends the choice itself, so nothing is read from it here.
    auto hero = AskPlayer<CharacterSelectSceneScript>(SCENES::CharacterSelect);
    co_yield hero;
}

}  // namespace Orvane::Tutorial
