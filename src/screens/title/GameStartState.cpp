// From the touch on the title into the game: the terms, the login, what an interrupted session left, and the
// downloads.
#include "assets/DownloadManager.h"
#include "battle/BattleSave.h"
#include "chat/SkyledgeChatController.h"
#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/MsgId.h"
#include "core/TransitionController.h"
#include "data/DataUtility.h"
#include "data/LocalData.h"
#include "data/LocalSave.h"
#include "data/LoginData.h"
#include "data/Temporary.h"
#include "data/TutorialSystemManager.h"
#include "net/GlobalData.h"
#include "net/NetworkManager.h"
#include "net/api/Quest.h"
#include "screens/boot/TransitionUtility.h"
#include "screens/common/StartBattle.h"
#include "screens/shop/Shop.h"
#include "screens/title/BattleResumption.h"
#include "screens/title/LoginFunctionUtility.h"
#include "screens/title/TermsDialogSceneScript.h"
#include "screens/title/TitleState.h"
#include "tables/Accessor.h"
#include "tables/Scenes.h"
#include "tables/Tutorial.h"

namespace Orvane {
namespace {

using Data::LocalSave, Data::LocalSaveKey;

// Both values are needed: with only one of them the player is treated as new.
bool IsUserCreated() {
    return !LocalSave::GetString(LocalSaveKey::Uuid).empty() && !LocalSave::GetString(LocalSaveKey::AuthentificationToken).empty();
}
bool IsTermsVersionChanged() {
    // Any difference counts, a lower number too. Widening both sides to 64 bits keeps a signed -1
    // from equalling an unsigned 4294967295.
    return int64_t(LocalSave::GetInt(LocalSaveKey::TermsVersion)) != int64_t(GlobalData::Instance().terms_version);
}

// A known player passes through PreLogin, LoadTables, the login from Update, the purchase check,
// FinishQuest and ResumeBattle, then the downloads and Leave. Each step starts the next from its
// callback, and refusals or lost connections before the battle is offered lead back to the
// entrance. A new player goes to the agreement scene or straight into the tutorial instead.
class GameStartState : public TitleState {
public:
    explicit GameStartState(TitleStateMachine& machine) : TitleState(machine, TitleStateId::GameStart) {}

    void Enter(TitleState*) override {
        Global::localData().LoadSaveData();
        if (IsUserCreated()) {
            if (IsTermsVersionChanged()) OpenTermsDialog();
            else PreLogin();
            return;
        }
        if (!LocalSave::GetBool(LocalSaveKey::TermsAgreed) || IsTermsVersionChanged()) {
            LocalSave::SetBool(LocalSaveKey::EpisodeSecondStartUser, true);
            Global::transitionController().ChangeScene(SCENES::Agreement, {}, TransitionController::Fade, {SCENES::AttentionDialog});
        } else {
            StartTutorial();
        }
        // Set for new players on both branches, so ContinueTutorial will not announce the second
        // episode to them later.
        LocalSave::SetBool(LocalSaveKey::EpisodeSecondStart, true);
        LocalSave::Save();
    }

    void Update(float) override {
        // The end of the table load is polled here. The flag is cleared before the login call, so
        // later updates do not log in again.
        if (!waitsForTables || !Accessor::IsLoadComplete()) return;
        waitsForTables = false;
        auto refused = std::bind_front(&GameStartState::Refused, this);
        LoginFunctionUtility::CallApiLogin(this, [this] { OnLogin(); }, refused, [this] { BackToEntrance(); });
    }

private:
    void BackToEntrance() { stateMachine.ChangeState(TitleStateId::Entrance); }
    // The dialog is given no owner because this state is left right after it opens.
    void Refused(int32_t result, std::string_view apiCode) {
        Global::dialogManger().OpenErrorDialogByMessageId(ErrorDialogType::ButtonClose, MsgId::CommonErrorHeader, MsgId::CommonError,
                                                          Owner::Nobody(), {}, {}, {result, std::string(apiCode)});
        BackToEntrance();
    }

    // The player has agreed to older terms.
    void OpenTermsDialog() {
        // Withdrawn before asking, so that going back from the dialog does not leave the old
        // agreement standing.
        LocalSave::SetBool(LocalSaveKey::TermsAgreed, false);
        TermsDialogSceneScript::Open(
            this,
            [this] {
                TermsDialogSceneScript::SaveAgreement();
                PreLogin();
            },
            [this] { BackToEntrance(); });
    }

    void PreLogin() {
        Singleton<TutorialSystemManager>::Instance().Startup();
        checksPurchases = true;
        auto refused = std::bind_front(&GameStartState::Refused, this);
        LoginFunctionUtility::CallApiPrelogin(this, [this] { LoadTables(); }, refused, [this] { BackToEntrance(); });
    }

    void LoadTables() {
        // Reload waits until the resource system is ready, as it loads from asset bundles. The
        // flag is set after it, so Update does not ask about the load before it was requested.
        Global::downloadManager().InitializeResourceSystem([self = Ref(this)] {
            if (!self) return;
            Accessor::Reload(Accessor::LoadType::AssetBundle);
            self->waitsForTables = true;
        });
    }

    void OnLogin() {
        SkyledgeChatController::Instance().UserSetSkyledge(this, [this] {
            // Lets the purchase check start once for each PreLogin, even if this callback runs
            // again.
            if (!std::exchange(checksPurchases, false)) return;
            // The second callback starts over from PreLogin, which sets checksPurchases again.
            CashPointChargeManager::CheckQueryInventory(this, [this] { FinishQuest(); }, [this] { PreLogin(); });
        });
    }

    // The tutorial was left while it told the server that a battle was won.
    void FinishQuest() {
        BattleSave::Battle& save = Global::battleSaveData();
        // Earlier versions kept a battle with a lesson beside the tutorial so, too: it runs to its end again.
        if (!DataUtility::IsTutorial() && save.state == BattleSave::State::WaitingBattleFinish) save.state = BattleSave::State::Battle;
        // After the line above, WaitingBattleFinish can remain only in the tutorial. A save marked
        // as cheated is not reported as won, and other states have no victory to report.
        if (save.isCheatDetected || save.state != BattleSave::State::WaitingBattleFinish) return ResumeBattle();
        ApiQuestFinish api;
        api.request.battle_id = save.id();
        api.request.enemy_destroy_list = save.destroyList;
        api.request.battle_log = save.questLog;
        Global::networkManager().Connect(
            api, this,
            [this](ApiQuestFinish& done) {
                // The saved battle is closed and the result set on any reply that gets here; only
                // applying the server's result depends on success.
                BattleSave::Battle::ResumeEndApiQuestFinish();
                Global::localData().temporary->currentSelectedQuestResult = true;
                if (done.Result() == ApiCore::SUCCESS) Global::ApplyQuestResult(done);
                ResumeBattle();
            },
            [this] { BackToEntrance(); });
    }

    void ResumeBattle() {
        // The limit on resuming is checked first, because the ordinary offer does not look at
        // resumeCount.
        if (resumption.OpenCancelResumeBattleDialogByResumeCount()) return;
        // Kept from before the offer, which may delete the save and with it the state that tells
        // whether there was a battle.
        const BattleSave::State stateBefore = Global::battleSaveData().state;
        if (resumption.OpenResumeBattleDialog()) return;
        // Without a battle there is nothing to tell. If resuming is allowed in general, a save
        // dropped for a wrong id is passed over in silence too.
        if (stateBefore == BattleSave::State::Invalid || Global::localData().canResumesBattle) return DownloadBundles();
        // A rod start that was not offered is still in the save here; it is deleted without a
        // message.
        if (Global::battleSaveData().state == BattleSave::State::RequestRodBattlestart) {
            BattleSave::Battle::Delete();
            return DownloadBundles();
        }
        // An interrupted battle may no longer be resumed, so the player is told before the
        // downloads go on.
        Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonClose, MsgId::InterruptedQuestDisabledDialogTitle,
                                                     MsgId::InterruptedQuestDisabledDialogMessage, this, [this](DialogButton) {
                                                         BattleSave::Battle::Delete();
                                                         DownloadBundles();
                                                     });
    }

    void DownloadBundles() {
        downloadSender.Process(SkyledgeAnalyticsDownloadSender::State::Begin);
        if (DataUtility::IsPrologueTutorial()) downloadType = ASSETBUNDLEDOWNLOADTYPE::FIRST;
        // Loading can outlast this state, so the callback checks `self` before it touches a
        // member.
        DownloadUtility::LoadingSceneAndOpenConfirmDialog(
            [self = Ref(this)] {
                if (!self) return;
                self->downloadSender.Process(SkyledgeAnalyticsDownloadSender::State::End);
                self->Leave();
            },
            downloadType);
    }

    // Home is opened only when the tutorial is finished and no battle is to be resumed.
    void Leave() {
        const bool isTutorialFinished = Global::localData().IsTutorialFinished(TUTORIALPHASEID::EP2_Finished);
        if (!isTutorialFinished) ContinueTutorial();
        else if (DataUtility::IsFirstTutorial(DataUtility::GetTutorialPhase()))
            DataUtility::SaveTutorialPhaseId(0);  // it was left in its last moment
        if (resumesBattle) {
            EnterBattle();
        } else if (isTutorialFinished) {
            Global::transitionController().ChangeScene(SCENES::HomeNavi);
        }
    }

    // Those who began before the second episode are told of it first.
    void ContinueTutorial() {
        if (LocalSave::GetBool(LocalSaveKey::EpisodeSecondStart)) return StartTutorial();
        auto start = [this](DialogButton) {
            // Saved before the tutorial starts, so the announcement does not come again after an
            // interruption.
            LocalSave::SetBool(LocalSaveKey::EpisodeSecondStart, true);
            LocalSave::Save();
            StartTutorial();
        };
        // The dialog opens only after the fade has ended, when the player can see it.
        Global::transitionController().FadeIn(
            [self = Ref(this), start] {
                if (self)
                    Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonOk, MsgId::UIDialogTutorialDialogStartConfirm,
                                                                 MsgId::UIDialogTutorialDialogStartMessage, self.Get(), start);
            },
            true);
    }

    void StartTutorial() {
        downloadSender.Process(SkyledgeAnalyticsDownloadSender::State::Begin);
        // The callback captures nothing and works on the singleton alone, so it does not depend on
        // this state still existing. Startup comes before the phase is started.
        DownloadUtility::LoadingSceneAndOpenConfirmDialog(
            [] {
                auto& tutorial = Singleton<TutorialSystemManager>::Instance();
                tutorial.Startup();
                tutorial.StartGreaterPhase(TUTORIALPHASEID::TutorialStartPhaseId);
            },
            ASSETBUNDLEDOWNLOADTYPE::FIRST);
    }

    uint32_t downloadType = ASSETBUNDLEDOWNLOADTYPE::HOME;
    bool waitsForTables = false;
    bool checksPurchases = false;  // once after each pre-login
    // Set by the resumption's answer and read in Leave; stays false when no battle was offered.
    bool resumesBattle = false;
    SkyledgeAnalyticsDownloadSender downloadSender;
    // The answer is stored before loading begins, because Leave reads it from the loading
    // callback.
    BattleResumption resumption{[this](bool resumes) {
        resumesBattle = resumes;
        DownloadUtility::LoadingSceneAndOpenConfirmDialog(
            [self = Ref(this)] {
                if (self) self->Leave();
            },
            downloadType);
    }};
};

}  // namespace

std::shared_ptr<TitleState> MakeGameStartState(TitleStateMachine& machine) { return std::make_shared<GameStartState>(machine); }

}  // namespace Orvane
