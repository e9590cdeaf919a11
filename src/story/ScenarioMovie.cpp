/*
 * Shows a film over the screen and reports through `isComplete` when the page may go on. `Setup`
 * hands over the film's bytes and starts the waiting time, `Play` only notes the wish, and
 * `Update` starts the film once it is ready. A film that fails ends like one that was played.
 */
#include "story/ScenarioMovie.h"

#include "assets/sound/SoundManager.h"
#include "engine/Clock.h"
#include "scenes/Event.h"
#include "story/ScenarioBgManeger.h"
#include "story/ScenarioResourceAnalyzer.h"
#include "story/ScenarioResourceManager.h"
#include "story/ScenarioSceneScript.h"
#include "ui/widgets/ExternalMovie.h"
#include "ui/widgets/Movie.h"

namespace Orvane {

using namespace UIElement::Event;

MovieWait::MovieWait(const Movie* movie) : movie(movie), start(Clock::RealSeconds()) {}

// A stopped film is waited for only while its resource is being requested. With a start at 10
// seconds, 189 still waits and 190 has failed.
MovieWait::State MovieWait::Ask() const {
    const Movie::Status status = movie ? movie->GetStatus() : Movie::Status::Error;
    if (status == Movie::Status::Ready || status == Movie::Status::Playing) return State::Ready;
    const bool isComing = status == Movie::Status::Stop && ExternalMovie::IsMovieResourceRequesting();
    return isComing && Clock::RealSeconds() - start < MOVIE_TIMEOUT ? State::Waiting : State::Failed;
}

ScenarioMovie::ScenarioMovie(ScenarioSceneScript& parent) : ScenarioUIParts(parent) {
    if (SceneObject* screen = GetObject(Node_Cover_Movie)) movieController = &screen->Add<Movie>();
    if (SceneObject* cover = GetObject(Node_Screen_Cover)) cover->Add<ScenarioBgManeger>().verticalSide = 0.5f;
}

void ScenarioMovie::Setup(uint32_t movieId) {
    Stop();
    const std::string bytes = parent.resourceManager->GetMovie(movieId);
    // `isComplete` stays true here, so a later `Play` does nothing and nobody waits for a film
    // that is not there.
    if (bytes.empty() || !movieController) return;
    isComplete = false;
    GetElement(Node_Film_Screen).SetActive(true);
    ExternalMovie::ChangeScenarioMoviePath(movieController.Get(), ScenarioResourceAnalyzer::GetResourceAssetName(movieId), bytes);
    wait.emplace(movieController.Get());
}

void ScenarioMovie::Stop() {
    isComplete = true;
    isStarting = false;
    if (movieController) movieController->Stop();
    GetElement(Node_Film_Screen).SetActive(false);
}

void ScenarioMovie::Update() {
    if (isComplete || !movieController) return;
    if (movieController->GetStatus() == Movie::Status::PlayEnd) return Stop();
    // `isStarting` is only set after `Setup` has filled `wait`. Once the film plays it is false,
    // so the time limit no longer touches it.
    if (!isStarting || wait->Ask() == MovieWait::State::Waiting) return;
    if (wait->Ask() == MovieWait::State::Failed) return Stop();
    isStarting = false;
    SoundManager& sounds = SoundManager::Instance();
    movieController->SetVolume(sounds.GetCategoryVolume(SoundManager::BGM));
    // `Stop` leaves this handle alone, so it outlasts the film; `Release` drops it.
    music = sounds.PauseBGM();
    movieController->Play();
}

}  // namespace Orvane
