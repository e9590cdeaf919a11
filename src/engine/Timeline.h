// Timelines: what happens when, as text. content/timelines/README.md has the words.
//
//     timeline 3.2                          // seconds
//
//     Attacker
//       0           Animate Cast            // from here to the end
//       0.8 to 1.5  Effect flame, node hand
//     Sounds muted                          // a group that stays silent
//       0.8         Sound fire
//
// What clips do is registered by the game: a word, and what makes the clip. Groups may hold groups.
#pragma once

#include "engine/SceneObject.h"
#include "engine/Words.h"

namespace Orvane {

class TimelineDirector;

// One clip of one play.
class TimelineClip : public Object {
public:
    TimelineDirector* director = nullptr;
    size_t group = 0;  // where it stands in the timeline
    double start = 0, end = 0;
    SceneObject* GetBound() const;  // whom its group is about, or one that holds this group; none: nobody

    virtual void OnPlay() {}   // the timeline begins, before any clip of it
    virtual void OnEnter() {}  // its time has come; also when it goes on after a pause
    virtual void OnFrame(double /*seconds*/) {}  // since its start; each frame while it lasts
    virtual void OnLeave() {}  // its time is over, or the timeline pauses or stops within it
    virtual void OnStop() {}   // the timeline has stopped, after all clips have been left
};

struct TimelineClipKind {
    std::string_view word;
    std::shared_ptr<TimelineClip> (*make)(const ActionWords& words);  // throws what is wrong with them
};
template <class Clip>
std::shared_ptr<TimelineClip> MakeTimelineClip(const ActionWords& words) {
    if constexpr (std::is_constructible_v<Clip, const ActionWords&>) return std::make_shared<Clip>(words);
    else return std::make_shared<Clip>();
}

struct Timeline {
    struct Group {
        std::string name;
        int parent = -1;  // an earlier one
        bool isMuted = false;
    };
    struct Clip {
        size_t group;
        double start, end;
        const TimelineClipKind* kind;
        ActionWords words;
    };
    double duration = 0;
    ActionWords words;  // what follows the seconds: "timeline 3.2, silent 101"
    std::vector<Group> groups;
    std::vector<Clip> clips;  // by start
};

// Throws std::runtime_error with the damaged line. The kinds must outlive the timeline.
Timeline ReadTimeline(std::string_view text, std::span<const TimelineClipKind> kinds);

class TimelineDirector : public Component {
public:
    TimelineDirector() = default;
    explicit TimelineDirector(std::shared_ptr<const Timeline> timeline) : timeline(std::move(timeline)) {}

    std::shared_ptr<const Timeline> timeline;
    // Chosen for one play, before it begins: groups that stay silent, or that do not, whatever the text says.
    std::map<std::string, bool, std::less<>> mutes;
    // Whom the clips of a group are about.
    std::map<std::string, Ref<SceneObject>, std::less<>> bound;
    bool holdsAtEnd = false;  // stays in its last moment until it is stopped; else it stops there by itself
    bool isManual = false;    // moves by `SetTime` alone

    // From where it stands, or anew when it had ended. Its first clips begin in the frame's step for timelines.
    void Play();
    void Pause();
    void Stop();
    bool IsPlaying() const { return run && !isPaused; }
    double GetTime() const { return time; }  // kept when it ends
    double GetDuration() const { return timeline ? timeline->duration : 0; }
    // At once. Clips that it passes on the way forward begin and end.
    void SetTime(double newTime);

protected:
    void Update() override;
    void OnDisable() override { Stop(); }
    Schedule WhenToRun() const override { return {.update = Order::Timelines}; }

private:
    struct Run {
        struct Entry {
            std::shared_ptr<TimelineClip> clip;
            bool isInside = false;
        };
        std::vector<Entry> entries;  // by start
        bool hasBegun = false;
    };
    bool IsMuted(size_t group) const;
    void MoveTo(double newTime);
    void LeaveAll(Run& left);

    std::shared_ptr<Run> run;
    bool isPaused = false;
    double time = 0;
};

}  // namespace Orvane
