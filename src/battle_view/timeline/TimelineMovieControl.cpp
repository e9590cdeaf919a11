/*
 * Lets a film drive the time of a timeline. The timeline is held until the film can start; then
 * each update turns the film's picture number into seconds and sets them, for a surrounding
 * timeline as well. Release hands the time back once the film ends, cannot play or need not be
 * followed.
 */
#include "battle_view/timeline/TimelineMovieControl.h"

#include "engine/ui/Effect.h"
#include "ui/widgets/ExternalMovie.h"
#include "ui/widgets/Movie.h"

namespace Orvane {

TimelineMovieControl::TimelineMovieControl(TimelineDirector& director, Movie& movie, bool frameSync, int offsetFrame)
    : director(&director), movie(&movie), frameSync(frameSync), offsetFrame(offsetFrame) {
    if (const auto* within = director.GetSceneObject()->Get<TimelineWithin>()) {
        parent = within->parent;
        startInParent = within->start;
    }
}

void TimelineMovieControl::OnCreate() {
    director->Pause();
    if (parent) parent->isManual = true;
    GetSceneObject()->ForEach<Jitter>([&](Jitter& jitter) { jitterMotions.push_back(&jitter); });
}

void TimelineMovieControl::SetTime(double seconds) {
    // The outer timeline gets its own time: for one that starts at 3, second 0.5 here is 3.5
    // there.
    if (parent) parent->SetTime(seconds + startInParent);
    if (director) director->SetTime(seconds);
}

void TimelineMovieControl::Release() {
    // Acts only once, so a later OnDisable does not touch isManual again.
    if (std::exchange(state, State::Ended) == State::Ended) return;
    if (parent) parent->isManual = false;
    if (director) director->isManual = false;
}

void TimelineMovieControl::Update() {
    if (!director || !movie || state == State::Ended) return;
    const Movie::Status status = movie->GetStatus();
    if (state == State::Preparing) {
        // A stopped film whose resource is still on its way is waited for; any other status starts
        // the play.
        if (status == Movie::Status::Stop && ExternalMovie::IsMovieResourceRequesting()) return;
        state = State::Playing;
        movie->Play();
        director->isManual = frameSync;
        director->Play();
        if (!frameSync || movie->GetStatus() != Movie::Status::Playing) Release();
        return;
    }
    // The timeline lies one picture behind.
    const int number = movie->GetFrame(), frame = number < 0 ? 0 : std::max(offsetFrame + 2 * number - 2, 0);
    // One picture of the film is two steps of 1/60 second, and the 2 taken off is the lag: without
    // an offset, picture 16 gives 30 steps, or 0.5 seconds. Before the first picture it is 0,
    // whatever the offset.
    SetTime(double(float(frame) / 60));
    // These follow the film itself, with neither lag nor offset: picture 16 is 32/60.
    for (const auto& jitter : jitterMotions)
        if (jitter) jitter->absoluteTime = float(2 * std::max(number, 0)) / 60;
    if (status != Movie::Status::Playing) Release();
}

}  // namespace Orvane
