// The first screen of those who have no account on this device: the terms of use, then the first downloads
// and the tutorial. Whoever has done with the tutorial already gets an account here.
#include "assets/DownloadManager.h"
#include "assets/sound/SoundManager.h"
#include "chat/SkyledgeChatController.h"
#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "data/TutorialSystemManager.h"
#include "engine/Random.h"
#include "net/NetworkManager.h"
#include "net/api/Gacha.h"
#include "net/api/Tutorial.h"
#include "net/api/User.h"
#include "screens/common/AttentionDialogSceneScript.h"
#include "screens/title/AccountCreation.h"
#include "screens/title/LoginFunctionUtility.h"
#include "screens/title/TermsDialogSceneScript.h"
#include "tables/Scenes.h"
#include "tables/Tutorial.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {
namespace {

constexpr int DeclineHeader = 7049, DeclineText = 7050;
constexpr uint32_t Music = 10010000;

bool IsTutorialFinished() { return Global::localData().IsTutorialFinished(TUTORIALPHASEID::EP2_Finished); }
void ReturnToTitle() { Global::sceneController().ResetScene(SCENES::Title); }

}  // namespace

// Consent leads to Download and from there to Login, which starts the tutorial or signs in. Where
// the tutorial is done already, an account is made before the download, since the login after it
// needs one. Failures on the way to the login go back to the title.
class AgreementSceneScript : public UISceneBase, public IDialogAttention {
public:
    void OnPressDialogAttentionButtonPositive() override {
        // The consent is saved before anything else starts, so it remains even if making the
        // account or the download fails.
        TermsDialogSceneScript::SaveAgreement();
        // The finished tutorial decides what is downloaded. With an account to make, the download
        // waits until the chat user exists as well; otherwise it starts at once and no account is
        // made here.
        if (IsTutorialFinished())
            CreateAccount(
                this, MakeGuid(), nullptr, 1, [this] { Download(ASSETBUNDLEDOWNLOADTYPE::HOME); }, [](ApiUserCreate&) { ReturnToTitle(); },
                ReturnToTitle);
        else Download(ASSETBUNDLEDOWNLOADTYPE::FIRST);
    }

    void OnPressDialogAttentionButtonNegative() override {
        // Declining is asked about once more: a positive answer shows the terms again, any other
        // leaves for the title.
        auto answer = [this](DialogButton button) {
            if (button == DialogButton::Positive) OpenTerms();
            else ReturnToTitle();
        };
        Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonDecidePrev, DeclineHeader, DeclineText, this, {}, answer);
    }

protected:
    // OpenTerms looks this scene up and shows nothing if it is not found, so it is requested
    // before the screen starts.
    void OnPreAwake() override { Needs({SCENES::AttentionDialog}); }

    void OnInEventPost() override {
        SoundManager::Instance().PlaySound(Music);
        // Comes before the terms open, so that the dialog scene already has this screen as its
        // owner when a button is pressed.
        SetOwnerSceneIdToChild(SCENES::AttentionDialog);
        OpenTerms();
    }

private:
    void OpenTerms() {
        if (auto* scene = Global::sceneController().FindSceneBase<AttentionDialogSceneScript>(SCENES::AttentionDialog))
            scene->dialog->OpenDialog(DialogAttention::ButtonType::ButtonYesNo,
                                      MessageManager::GetMessage(TermsDialogSceneScript::TermsHeader),
                                      MessageManager::GetMessage(TermsDialogSceneScript::TermsText));
    }

    void Download(uint32_t type) {
        // Begin is matched by End at the start of Login, so the two enclose the confirmation and
        // the download.
        downloadState.Process(SkyledgeAnalyticsDownloadSender::State::Begin);
        DownloadUtility::LoadingSceneAndOpenConfirmDialog(
            [self = Ref(this)] {
                // A download can outlast this screen. The Ref turns empty then and nothing more
                // happens, where a plain this would dangle.
                if (self) self->Login();
            },
            type);
    }

    void Login() {
        downloadState.Process(SkyledgeAnalyticsDownloadSender::State::End);
        auto& tutorial = Singleton<TutorialSystemManager>::Instance();
        tutorial.Startup();
        // Without a finished tutorial the path ends here: the tutorial takes over, and none of the
        // calls below are made. Startup has to come before this.
        if (!IsTutorialFinished()) return tutorial.StartGreaterPhase(TUTORIALPHASEID::TutorialStartPhaseId);
        // The code and text of the failure are dropped, as each one has the same result: back to
        // the title.
        auto fail = [](int32_t, std::string_view) { ReturnToTitle(); };
        // Runs after the prelogin. The calls are nested because each needs the one before it:
        // prelogin, login, chat, and then FinishTutorial.
        auto login = [this, fail] {
            LoginFunctionUtility::CallApiLogin(
                this, [this] { SkyledgeChatController::Instance().UserSetSkyledge(this, [this] { FinishTutorial(); }); }, fail,
                ReturnToTitle);
        };
        LoginFunctionUtility::CallApiPrelogin(this, login, fail, ReturnToTitle);
    }

    // What the tutorial gives, and that it is over. Neither answer matters.
    void FinishTutorial() {
        constexpr uint32_t Companion = 10000201;
        ApiGachaTutorialep2 companion;
        companion.request.specify_discharge_id = Companion;
        auto enter = [] { Global::transitionController().ChangeScene(SCENES::HomeNavi, {}, TransitionController::FadeOutAtStart); };
        // Passed below for success and for failure alike, so the progress is reported whatever
        // became of the companion. It is defined after enter because it captures it.
        auto report = [this, enter] {
            ApiTutorialProgress progress;
            progress.request.progress_id = TUTORIALPHASEID::EP2_Finished;
            progress.request.skip_flag = UINT32_MAX;
            // Here too both outcomes go on to the home screen, so a failed report does not hold
            // the player back.
            Global::networkManager().Connect(progress, this, [enter](ApiTutorialProgress&) { enter(); }, enter);
        };
        // The companion is requested first and the progress reported after its answer, so the two
        // requests do not overlap.
        Global::networkManager().Connect(companion, this, [report](ApiGachaTutorialep2&) { report(); }, report);
    }

    SkyledgeAnalyticsDownloadSender downloadState;
};
SCENE_SCRIPT(AgreementSceneScript);

}  // namespace Orvane
