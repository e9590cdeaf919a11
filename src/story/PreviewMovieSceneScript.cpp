// A film that fills the screen. A touch pauses it and asks whether to skip the rest.
#include "assets/sound/SoundManager.h"
#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "core/Steps.h"
#include "core/TransitionController.h"
#include "scenes/PreviewMovie.h"
#include "screens/boot/TransitionUtility.h"
#include "story/MoviePlayer.h"
#include "story/ScenarioBgManeger.h"
#include "story/ScenarioMovie.h"
#include "tables/Accessor.h"
#include "tables/Scenes.h"
#include "tables/System.h"
#include "ui/basic/ScreenMask.h"
#include "ui/event/EventSystemController.h"
#include "ui/event/OrvaneTouch.h"
#include "ui/scenes/SceneScripts.h"
#include "ui/widgets/ExternalMovie.h"
#include "ui/widgets/Movie.h"

namespace Orvane {

using namespace UIElement::PreviewMovie;

// `Start` runs as steps over several frames until the film plays; `OnUpdate` advances it, then
// watches for the end and for touches. Each way out, be it the end, a skip or a failure, leads
// through `GoToNextScene`.
class PreviewMovieSceneScript : public UISceneBase {
    // Of 300 frames, a touch still counts at frame 297 but not from 298 on.
    static constexpr int skipDisableFrame = 3;  // at the end, when a touch comes too late

    void OnInitialize() override {
        LockInput(true);
        GetObject(Node_Canvas_Cover)->Add<ScenarioBgManeger>().verticalSide = 0.5f;
        movieController = &GetObject(Node_Cover_Film)->Add<Movie>();
        ExternalMovie::ChangeMoviePath(movieController.Get(),
                                       std::string(RowOrEmpty(Accessor::Movie, MoviePlayer::Instance().movieId).resourceName));
        // Must exist before `Start` and `IsInEventStart` ask it.
        wait.emplace(movieController.Get());
        GetElement(Canvas_Canvas).SetVisible(false);
        flow = Start();
    }

    // Only waiting holds this back: a film that failed to load lets the screen go on, and `Start`
    // deals with it.
    bool IsInEventStart() override { return UISceneBase::IsInEventStart() && wait->Ask() != MovieWait::State::Waiting; }
    void OnInEventPost() override {
        UISceneBase::OnInEventPost();
        passedInEventPost = true;
    }

    // Waits for the tips screen to go and for the film to be ready or failed. As a main screen it
    // also waits for `OnInEventPost`; over another screen it does not.
    Steps Start() {
        while (Global::sceneController().FindSceneBase(SCENES::LoadingTips) || wait->Ask() == MovieWait::State::Waiting) co_yield nextFrame;
        GetElement(Canvas_Canvas).SetVisible(true);
        ScreenMask::ScreenMaskOnNext();
        while (MoviePlayer::Instance().isMainScene && !passedInEventPost) co_yield nextFrame;
        isActive = true;
        if (wait->Ask() == MovieWait::State::Failed) {
            GoToNextScene();  // as if it had been played
            co_return;
        }
        SoundManager& sounds = SoundManager::Instance();
        movieController->SetVolume(sounds.GetCategoryVolume(SoundManager::BGM));
        // The handle is kept for as long as the film has the sound, and let go in `GoToNextScene`
        // or `OnRelease`.
        music = sounds.PauseBGM();
        movieController->Play();
    }

    void OnUpdate() override {
        // The copy holds the steps while they run, even if `flow` changes meanwhile. Once they are
        // over `flow` is emptied, and later frames pass this by.
        const Steps running = flow;
        if (running && !running.Advance()) flow = {};
        if (!isActive) return;
        if (movieController->GetStatus() == Movie::Status::PlayEnd) return GoToNextScene();
        if (movieController->GetFrame() > movieController->CountFrames() - skipDisableFrame) return;
        // A finger counts once, and not one that has been there before.
        if (!OrvaneTouch::IsTouch()) enableInput = !isAsking;
        else if (std::exchange(enableInput, false)) AskWhetherToSkip();
    }

    // While `isAsking` is set, `enableInput` stays false even in frames without a touch, so
    // touching the dialog opens no second one. After a refusal the finger must be lifted before a
    // touch counts again.
    void AskWhetherToSkip() {
        constexpr int Header = 511, Text = 512;
        isAsking = true;
        movieController->Pause(true);
        // The dialog's buttons need input, which is locked again as soon as one is chosen.
        LockInput(false);
        Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonDecidePrev, Header, Text, this, {},
                                                     [this](DialogButton button) {
                                                         isAsking = false;
                                                         LockInput(true);
                                                         if (button == DialogButton::Positive) GoToNextScene();
                                                         else movieController->Pause(false);
                                                     });
    }

    void GoToNextScene() {
        // Cleared first, so that `OnUpdate` does not come here again while the screen is still
        // closing.
        isActive = false;
        ScreenMask::ScreenMaskOffNext();
        music = nullptr;
        movieController->Stop();
        const uint32_t next = MoviePlayer::Instance().nextSceneId;
        if (next == 0) {
            Global::sceneController().UnloadScene(SCENES::PreviewMovie);
            return;
        }
        // Takes the number by value and nothing of this screen, which need not exist any more when
        // the next change begins.
        auto change = [next] {
            if (next == SCENES::Quest) TransitionUtility::ChangeQuestScene();
            else Global::transitionController().ChangeScene(next, {}, TransitionController::Fade);
        };
        Global::transitionController().ChangeScene(SCENES::Blank, change, TransitionController::FadeOutAtStart);
    }

    // Also covers a screen that is closed before its film has ended.
    void OnRelease() override { inputLock = music = nullptr; }
    // The lock lasts as long as its handle, so dropping the handle is what unlocks.
    void LockInput(bool isLocked) { inputLock = isLocked ? EventSystemController::Instance().Lock("PreviewMovieSceneScript") : nullptr; }

    Ref<Movie> movieController;
    std::optional<MovieWait> wait;
    Steps flow;
    std::shared_ptr<void> inputLock, music;
    bool isActive = false, enableInput = false, isAsking = false, passedInEventPost = false;
};
SCENE_SCRIPT(PreviewMovieSceneScript);

}  // namespace Orvane
