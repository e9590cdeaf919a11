// A film that takes the whole screen for a page.
#pragma once

#include "core/Steps.h"
#include "story/ScenarioParts.h"

namespace Orvane {

class Movie;

// Waits until a film can be played. One that cannot, or not in time, counts as played.
struct MovieWait {
    static constexpr double MOVIE_TIMEOUT = 180;
    explicit MovieWait(const Movie* movie);
    enum class State { Waiting, Ready, Failed };
    State Ask() const;

private:
    Ref<const Movie> movie;
    double start;
};

class ScenarioMovie : public ScenarioUIParts {
public:
    explicit ScenarioMovie(ScenarioSceneScript& parent);
    void Initialize() override { Stop(); }
    void Release() override { Stop(), music = nullptr; }
    void Setup(uint32_t movieId);
    void Play() { isStarting = !isComplete; }
    void Stop();
    void Update();  // each frame, in every state of the scene

    bool isComplete = true;

private:
    Ref<Movie> movieController;
    std::optional<MovieWait> wait;
    bool isStarting = false;
    std::shared_ptr<void> music;  // is silent from a film on, until the story is over or wants some
};

}  // namespace Orvane
