/*
 * Carries out the tutorial's steps that concern the account: name, login, download, progress and
 * the first draws. Each is a coroutine that starts a request or a screen and yields until its end
 * is reported, usually through a Word that a callback says. Many requests give the same Word to
 * reply and failure, so a lost connection does not hold the tutorial up; login goes back to the
 * title instead. Drawn results reach the coroutine through an object it shares with the callback.
 */
#include "assets/DownloadManager.h"
#include "chat/SkyledgeChatController.h"
#include "core/Advertise.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "core/SkyledgeAnalyticsController.h"
#include "core/TransitionController.h"
#include "data/LocalData.h"
#include "data/LocalSave.h"
#include "data/LoginData.h"
#include "data/MessageManager.h"
#include "data/QuestList.h"
#include "data/Temporary.h"
#include "engine/Random.h"
#include "net/NetworkManager.h"
#include "net/api/Gacha.h"
#include "net/api/Quest.h"
#include "net/api/Tutorial.h"
#include "net/api/Zenbel.h"
#include "screens/common/FeatureReleaseNotificationSceneScript.h"
#include "screens/gacha/GachaRoot.h"
#include "screens/gacha/GachaStagingSceneScript.h"
#include "screens/title/LoginFunctionUtility.h"
#include "screens/title/UserCreateSceneScript.h"
#include "story/tutorial/Tasks.h"
#include "story/tutorial/TutorialGachaSceneScript.h"
#include "story/tutorial/TutorialTask.h"
#include "tables/Accessor.h"
#include "tables/Ant.h"
#include "tables/Scenes.h"
#include "tables/Tutorial.h"
#include "tables/Zenbel.h"

namespace Orvane::Tutorial {
namespace {

using Data::LocalSave, Data::LocalSaveKey;

// Both values are needed. DrawFirstGacha saves a Uuid by itself, so a Uuid without a token does
// not yet mean that there is a user.
bool IsUserCreated() {
    return !LocalSave::GetString(LocalSaveKey::Uuid).empty() && !LocalSave::GetString(LocalSaveKey::AuthentificationToken).empty();
}

// From where the tutorial goes on.
void ReturnToTitle() { Global::transitionController().ResetScene(SCENES::Title); }

// The step that a phase belongs to; 0: none.
template <class Table>
uint32_t FindStep(const Table& table, uint32_t phaseId) {
    // The rows have to be searched, since the table is keyed by uid and not by phase. The first
    // row that fits wins.
    for (const auto& row : table)
        if (row.tutorialPhaseId == phaseId) return row.uid;
    return 0;
}

}  // namespace

Steps CreateUser(TaskBase*) {
    // Whoever goes through the tutorial again with an account is not asked for a name.
    if (IsUserCreated()) co_return;
    auto name = AskPlayer<UserCreateSceneScript>(SCENES::UserCreate);
    co_yield name;
}

Steps LogIn(TaskBase* task) {
    const Owner owner = task->AsOwner();
    auto fail = [](int32_t, std::string_view) { ReturnToTitle(); };
    // Each request waits for the Word of the one before, so chat is set up only after the login.
    // The failure callback says no Word: it resets the scene instead of letting the task go on.
    Word isAllowed, isIn, canChat;
    LoginFunctionUtility::CallApiPrelogin(owner, isAllowed, fail, ReturnToTitle);
    co_yield isAllowed;
    LoginFunctionUtility::CallApiLogin(owner, isIn, fail, ReturnToTitle);
    co_yield isIn;
    SkyledgeChatController::Instance().UserSetSkyledge(owner, canChat);
    co_yield canChat;
}

Steps Download(TaskBase*) {
    SkyledgeAnalyticsController::SetAnalyticsFlag(AnalyticsFlag::AB_TUTORIAL_DOWNLOAD_BEGIN);
    // The fade-in comes before the dialog, which the player must see in order to confirm it.
    Global::transitionController().FadeIn();
    Word isComplete;
    DownloadUtility::LoadingSceneAndOpenConfirmDialog(isComplete, ASSETBUNDLEDOWNLOADTYPE::HOME);
    co_yield isComplete;
    SkyledgeAnalyticsController::SetAnalyticsFlag(AnalyticsFlag::AB_TUTORIAL_DOWNLOAD_COMPLETE);
}

// Its reply marks the phase as done, and with it where the tutorial goes on after a restart.
Steps SendProgress(TaskBase* task) {
    const TutorialSystemManager& tutorial = task->manager();
    ApiTutorialProgress api;
    api.request.progress_id = task->parameter();
    api.request.scenario_condition_id = tutorial.skipScenarioId;
    api.request.skip_flag = tutorial.isSkip ? 1 : UINT32_MAX;
    Word isSent;
    // For most phases a failure says isSent too and the tutorial goes on. For EP2_Finished it
    // leads back to the title, and isSent stays unsaid.
    Global::networkManager().Connect(
        api, task->AsOwner(),
        [isSent](ApiTutorialProgress& done) {
            // Sent from the reply, so a last phase that failed to get through is not counted as
            // finished.
            if (done.request.progress_id == TUTORIALPHASEID::EP2_Finished) Global::advertise().SendToken(Milestone::FINISH_TUTORIAL);
            isSent.Say();
        },
        task->parameter() == TUTORIALPHASEID::EP2_Finished ? std::function<void()>(ReturnToTitle)
                                                           : isSent);  // else all would begin anew one day
    co_yield isSent;
}

Steps SendAntProgress(TaskBase* task) {
    Word isSent;
    task->manager().RequestAntTutorialProgress(FindStep(Accessor::AntTutorial, task->parameter()), task->AsOwner(), isSent);
    co_yield isSent;
}

Steps SendZenbelProgress(TaskBase* task) {
    const uint32_t step = FindStep(Accessor::ZenbelTutorial, task->parameter());
    // A phase without a step in this table sends nothing and shows nothing.
    if (!step) co_return;
    ApiZenbelTutorialprogress api;
    api.request.zenbel_progress_id = step;
    Word isSent, isRead;
    // Reply and failure say the same Word, so the notice below is shown in both cases.
    Global::networkManager().Connect(api, task->AsOwner(), [isSent](ApiZenbelTutorialprogress&) { isSent.Say(); }, isSent);
    co_yield isSent;
    // The row surely exists, as step was taken from this very table; no fallback is needed.
    const uint32_t message = Accessor::ZenbelTutorial[step].message;
    if (!message) co_return;
    task->SetFixedLock(false);  // the notice is there to be touched
    FeatureReleaseNotificationSceneScript::ShowMessage(task->AsOwner(), isRead, {MessageManager::GetMessage(int(message))});
    co_yield isRead;
    // The way out for a step without a message lies before the unlocking, so each unlocking that
    // is followed by a read notice is paired with a lock.
    task->SetFixedLock(true);
}

Steps ClearPrologue(TaskBase* task) {
    ApiQuestRead api;
    api.request.quest_id = int32_t(Global::localData().temporary->currentSelectedQuestId());
    Word isRead;
    Global::networkManager().Connect(
        api, task->AsOwner(),
        [isRead](ApiQuestRead& done) {
            // Said before anything is tested, so that a reply without a response or without
            // SUCCESS does not leave the task waiting.
            isRead.Say();
            if (!done.response || done.Result() != ApiCore::SUCCESS) return;
            Global::localData().temporary->currentSelectedQuestResult = true;
            if (Data::QuestList* quests = Global::questList()) {
                // Either part may be absent from the reply, and the list that belongs to it then
                // stays as it was.
                if (done.response->update.quest_info.present) quests->updatequestList = {done.response->update.quest_info};
                if (done.response->insert.quest_list != nullptr) quests->insertquestList = done.response->insert.quest_list;
            }
            Global::ApplyQuestResult(done);
        },
        isRead);
    co_yield isRead;
}

// Until the player has seen whom it brought. Then the tutorial goes on, without the screen of results.
static Steps Stage(GachaData draw) {
    // Without a valid draw no staging is started, and there would be no end to wait for.
    if (!draw.IsValid()) co_return;
    GachaRoot::ExecuteGachaStaging(std::move(draw));
    while (!GachaStagingSceneScript::HasEnded()) co_yield nextFrame;
}

// An account that exists keeps its identity: with another one it would be lost.
Steps DrawFirstGacha(TaskBase* task) {
    // A new Uuid replaces an old one as long as no token has been saved with it. It is stored
    // before the request, which reads it back from there.
    if (!IsUserCreated()) {
        LocalSave::SetString(LocalSaveKey::Uuid, MakeGuid());
        LocalSave::Save();
    }
    ApiGachaTutorial api;
    api.request.uuid = LocalSave::GetString(LocalSaveKey::Uuid);
    Word isDrawn;
    // Shared with the callback, which may run after this coroutine has gone.
    auto draw = std::make_shared<GachaData>();
    Global::networkManager().Connect(
        api, task->AsOwner(),
        [isDrawn, draw](ApiGachaTutorial& done) {
            // Characters and symbols stand under replace in this reply, but under insert in that
            // of ShowTutorialGachaResult. They are stored before isDrawn is said, so whoever wakes
            // finds them complete.
            if (done.response)
                *draw = ToGachaData(done.response->replace, done.response->replace.character_list, done.response->replace.symbol_list);
            isDrawn.Say();
        },
        isDrawn);
    co_yield isDrawn;
    // Tested here although Stage tests it too: otherwise both analytics flags would be set for a
    // draw that nobody saw.
    if (!draw->IsValid()) co_return;
    SkyledgeAnalyticsController::SetAnalyticsFlag(AnalyticsFlag::FIRST_GACHA_BEGIN);
    auto staging = Stage(*draw);
    co_yield staging;
    SkyledgeAnalyticsController::SetAnalyticsFlag(AnalyticsFlag::FIRST_GACHA_COMPLETE);
}

// Whom the player has drawn on the tutorial's own screen, else now.
Steps ShowTutorialGachaResult(TaskBase* task) {
    auto draw = std::make_shared<GachaData>();
    if (const auto* screen = Global::sceneController().FindSceneBase<TutorialGachaSceneScript>(SCENES::TutorialGacha))
        *draw = screen->GetGachaData();
    // A request goes out only if the screen is gone or holds no valid draw; what it already holds
    // is not drawn a second time.
    if (!draw->IsValid()) {
        Word isDrawn;
        Global::networkManager().Connect(
            ApiGachaTutorialep2(), task->AsOwner(),
            [isDrawn, draw](ApiGachaTutorialep2& done) {
                if (done.response)
                    *draw = ToGachaData(done.response->replace, done.response->insert.character_list, done.response->insert.symbol_list);
                isDrawn.Say();
            },
            isDrawn);
        co_yield isDrawn;
    }
    // If the request has failed as well, the draw is still invalid and Stage ends at once.
    auto staging = Stage(*draw);
    co_yield staging;
}

}  // namespace Orvane::Tutorial
