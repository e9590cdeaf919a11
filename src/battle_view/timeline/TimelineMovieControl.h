// Keeps a timeline in step with its film, which has thirty pictures a second. Both begin when the film is ready; without
// one that can be played, the timeline goes its own way.
#pragma once

#include "engine/Timeline.h"

namespace Orvane {

class Jitter;
class Movie;

// On the object of a timeline within another.
class TimelineWithin : public Component {
public:
    TimelineWithin(TimelineDirector& parent, double start) : parent(&parent), start(start) {}
    const Ref<TimelineDirector> parent;
    const double start;  // in the other one
};

class TimelineMovieControl : public Component {
public:
    TimelineMovieControl(TimelineDirector& director, Movie& movie, bool frameSync, int offsetFrame);

protected:
    void OnCreate() override;
    void Update() override;
    void OnDisable() override { Release(); }
    Schedule WhenToRun() const override { return {.update = Order::Timelines - 1}; }

private:
    enum class State { Preparing, Playing, Ended };
    void SetTime(double seconds);
    void Release();  // from here on the timelines run by themselves

    const Ref<TimelineDirector> director;
    Ref<TimelineDirector> parent;
    double startInParent = 0;
    const Ref<Movie> movie;
    std::vector<Ref<Jitter>> jitterMotions;  // below it, which keep in step
    const bool frameSync;
    const int offsetFrame;
    State state = State::Preparing;
};

}  // namespace Orvane
