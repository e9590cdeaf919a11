/*
 * Reads timelines from their text and plays them, clip by clip. ReadTimeline turns lines into
 * groups and clips sorted by start; Play makes fresh clips for one run, and MoveTo carries the
 * time on and calls their OnEnter, OnFrame and OnLeave. Clips may stop, pause or restart the
 * director from within these calls, so each loop works on its own hold of the run, and Play and
 * MoveTo check that it is still the current one.
 */
#include "engine/Timeline.h"

#include "engine/Guard.h"
#include "engine/ParseNumber.h"
#include "engine/World.h"

namespace Orvane {
namespace {

// Takes 0 up to, but not including, 10000; a NaN fails the comparisons too. ReadTimeline also uses
// an empty result to tell a group's name from a clip's start.
std::optional<double> ReadSeconds(std::string_view text) {
    const auto number = ParseNumber<double>(text);
    return number && *number >= 0 && *number < 10000 ? number : std::nullopt;
}

}  // namespace

Timeline ReadTimeline(std::string_view text, std::span<const TimelineClipKind> kinds) {
    Timeline timeline;
    std::vector<size_t> open;  // the groups above the line, from the outermost
    while (!text.empty()) {
        const size_t end = std::min(text.find('\n'), text.size());
        const std::string_view line = text.substr(0, std::min(text.find("//"), end));
        text.remove_prefix(std::min(end + 1, text.size()));
        std::string_view rest = Trim(line);
        if (rest.empty()) continue;
        const auto fail = [&](const std::string& reason) {
            throw std::runtime_error("Breakage Data: a timeline has the line \"" + std::string(line) + "\": " + reason);
        };
        std::string_view word = TakeUntil(rest, ' ');
        // A duration of 0 means that the first line is still to come, which is why that line may
        // not give 0 seconds.
        if (timeline.duration == 0) {
            const auto seconds = ReadSeconds(TakeUntil(rest, ','));
            if (word != "timeline" || !seconds || *seconds == 0) fail("the first line must be: timeline SECONDS");
            timeline.duration = *seconds;
            timeline.words = ActionWords::Read(rest);
            continue;
        }
        const size_t indent = line.find_first_not_of(' '), depth = indent / 2;
        if (indent % 2 || depth > open.size()) fail("indent by two blanks below the group");
        // Closes the groups that are as deep as this line or deeper. With two groups open, a line
        // indented by two blanks has depth 1 and keeps only the outer one.
        open.resize(depth);
        const auto start = ReadSeconds(word);
        if (!start) {
            if (!rest.empty() && rest != "muted") fail("a group has no \"" + std::string(rest) + "\"");
            timeline.groups.push_back({std::string(word), open.empty() ? -1 : int(open.back()), !rest.empty()});
            open.push_back(timeline.groups.size() - 1);
            continue;
        }
        if (open.empty()) fail("it belongs to no group");
        word = TakeUntil(rest, ' ');
        double stop = timeline.duration;
        if (word == "to") {
            // An unreadable end becomes -1, which is before any start, so the check below refuses
            // it.
            stop = ReadSeconds(TakeUntil(rest, ' ')).value_or(-1);
            word = TakeUntil(rest, ' ');
        }
        if (*start >= stop || stop > timeline.duration) fail("it ends before it begins, or after the timeline");
        const auto kind = std::ranges::find(kinds, word, &TimelineClipKind::word);
        if (kind == kinds.end()) fail("nobody knows the clip " + std::string(word));
        timeline.clips.push_back({open.back(), *start, stop, &*kind, ActionWords::Read(rest)});
        try {
            // This clip is made only to be dropped: what is wrong with its words shows up now,
            // with the line, and not first when it is played.
            kind->make(timeline.clips.back().words);
            timeline.clips.back().words.RefuseUnread();
        } catch (const std::exception& error) {
            fail(error.what());
        }
    }
    if (timeline.duration == 0) throw std::runtime_error("Breakage Data: a timeline is empty");
    // Stable, so clips with the same start keep the order of the text, and are entered and updated
    // in it.
    std::ranges::stable_sort(timeline.clips, {}, &Timeline::Clip::start);
    return timeline;
}

// Climbs from the clip's own group outwards; the innermost group with an entry in `bound` decides.
SceneObject* TimelineClip::GetBound() const {
    const auto& groups = director->timeline->groups;
    for (int at = int(group); at >= 0; at = groups[size_t(at)].parent)
        if (const auto found = director->bound.find(groups[size_t(at)].name); found != director->bound.end()) return found->second.Get();
    return nullptr;
}

// One muted group on the way up is enough. A choice of false in `mutes` lifts only that group's
// own mute, not that of a group around it.
bool TimelineDirector::IsMuted(size_t group) const {
    for (int at = int(group); at >= 0; at = timeline->groups[size_t(at)].parent) {
        const Timeline::Group& one = timeline->groups[size_t(at)];
        const auto chosen = mutes.find(one.name);
        if (chosen != mutes.end() ? chosen->second : one.isMuted) return true;
    }
    return false;
}

void TimelineDirector::Play() {
    if (!timeline || !IsActive()) return;
    // Going on after a pause needs no more: the pause left the clips, so the next MoveTo enters
    // those that lie around the time.
    if (run) {
        isPaused = false;
        return;
    }
    if (time >= timeline->duration) time = 0;
    isPaused = false;
    const auto begun = run = std::make_shared<Run>();
    for (const Timeline::Clip& written : timeline->clips) {
        // Mutes count at this moment only; the clips of a muted group are not made for this run at
        // all.
        if (IsMuted(written.group)) continue;
        const auto clip = begun->entries.emplace_back(written.kind->make(written.words)).clip;
        clip->director = this;
        clip->group = written.group;
        clip->start = written.start;
        clip->end = written.end;
    }
    for (size_t i = 0; i < begun->entries.size() && run == begun; ++i) Guarded("A clip", [&] { begun->entries[i].clip->OnPlay(); });
}

void TimelineDirector::LeaveAll(Run& left) {
    // The flag is cleared before the call, so an OnLeave that stops the director does not have the
    // same clip left twice.
    for (size_t i = 0; i < left.entries.size(); ++i)
        if (std::exchange(left.entries[i].isInside, false)) Guarded("A clip", [&] { left.entries[i].clip->OnLeave(); });
}

void TimelineDirector::Pause() {
    if (!run || std::exchange(isPaused, true)) return;
    // The copied pointer keeps the run alive if a clip stops the director while it is being left.
    LeaveAll(*std::shared_ptr(run));
}

void TimelineDirector::Stop() {
    // The run is taken out first: a Stop from within a clip then finds nothing to do, and a Play
    // from there begins a new run.
    const auto left = std::exchange(run, nullptr);
    if (!left) return;
    LeaveAll(*left);
    for (const Run::Entry& entry : left->entries) Guarded("A clip", [&] { entry.clip->OnStop(); });
}

void TimelineDirector::Update() {
    if (!run || isPaused) return;
    const bool isFirst = !run->hasBegun;
    if (isManual && !isFirst) return;
    // The first step adds no time, so clips that start just where Play began get a frame at that
    // very moment. It happens even when isManual is set.
    MoveTo(isFirst ? time : time + double(GetWorld().deltaTime));
}

void TimelineDirector::SetTime(double newTime) {
    // Without a running play only the place is kept. Clips skipped over during a pause are not
    // entered and left later.
    if (run && !isPaused) MoveTo(newTime);
    else time = std::clamp(newTime, 0., GetDuration());
}

void TimelineDirector::MoveTo(double newTime) {
    const auto running = run;
    const double before = time, duration = timeline->duration, now = std::clamp(newTime, 0., duration);
    const bool isFirst = !std::exchange(running->hasBegun, true);
    time = now;
    const auto isInside = [&](const TimelineClip& clip) {
        // A clip lasts up to its end but not at it, except at the end of the timeline: of 3.2
        // seconds, a clip to 1.5 is over at 1.5, but one to 3.2 still gets its frame at 3.2.
        return clip.start <= now && (now < clip.end || (now >= duration && clip.end >= duration));
    };
    const auto isRunning = [&] { return run == running && !isPaused; };
    // Leaving comes before entering, so of two clips that meet at 1.0 the earlier one ends before
    // the later one begins.
    for (size_t i = 0; i < running->entries.size() && isRunning(); ++i) {
        Run::Entry& entry = running->entries[i];
        if (!entry.isInside || isInside(*entry.clip)) continue;
        entry.isInside = false;
        Guarded("A clip", [&] { entry.clip->OnLeave(); });
    }
    for (size_t i = 0; i < running->entries.size() && isRunning(); ++i) {
        Run::Entry& entry = running->entries[i];
        TimelineClip& clip = *entry.clip;
        const bool comes = !entry.isInside && isInside(clip);
        // A step from 0.7 to 1.6 passes a clip from 0.8 to 1.5, which is entered and left without
        // a frame. In the first step a clip starting exactly at `before` counts too, since no
        // earlier step can have entered it. Going back passes nothing.
        const bool isPassed = !entry.isInside && !comes && clip.start <= now && (isFirst ? clip.start >= before : clip.start > before);
        if (!comes && !isPassed) continue;
        entry.isInside = true;
        Guarded("A clip", [&] { clip.OnEnter(); });
        // If OnEnter paused or stopped the director, the clip has already been left and its flag
        // is down.
        if (isPassed && std::exchange(entry.isInside, false)) Guarded("A clip", [&] { clip.OnLeave(); });
    }
    for (size_t i = 0; i < running->entries.size() && isRunning(); ++i)
        if (TimelineClip& clip = *running->entries[i].clip; running->entries[i].isInside)
            Guarded("A clip", [&] { clip.OnFrame(now - clip.start); });
    if (isRunning() && now >= duration && !holdsAtEnd && !isManual) Stop();
}

}  // namespace Orvane
