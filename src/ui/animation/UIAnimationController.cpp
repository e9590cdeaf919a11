/*
 * Collects an element's tweens and changers into named groups, starts each group together and
 * reports its end. Start copies the tweens that take part into `started`, puts the group into
 * `running` and answers whether any tween began; Update later sees that none of these still moves,
 * tells the finished callbacks and takes the group out. Skip and Stop pose the tweens and mark the
 * group with `leaves`, which leaves the callbacks to Update. Groups are held by shared_ptr and
 * lists are walked as copies, because listeners may start, stop or release groups meanwhile.
 */
#include "ui/animation/UIAnimationController.h"

#include "engine/Log.h"
#include "engine/Mistake.h"
#include "ui/animation/UIChanger.h"
#include "ui/animation/UIGroupContainer.h"
#include "ui/animation/UITweener.h"

namespace Orvane {

// `tweeners` and `changers` are what is registered, `started` is what the latest start took of the
// tweens; they differ when something was out of sight or ResetAnimations has emptied the lists. A
// group with changers alone sits in `running` with `runs` false, just until Update clears
// `changed`.
struct UIAnimationController::Group {
    std::string groupID;
    Tweens tweeners;
    std::vector<Ref<UIChanger>> changers;
    Event<> finished;
    Tweens started;        // by the latest start
    bool runs = false;     // its tweens
    bool changed = false;  // its changers, since the last update
    bool leaves = false;   // ends with the next update
};

namespace {

// Those that repeat do not count.
bool Moves(const std::vector<Ref<UITweener>>& tweens) {
    return std::ranges::any_of(
        tweens, [](const Ref<UITweener>& tween) { return tween && tween->IsActive() && tween->style == UITweener::Style::Once; });
}

// From a copy, since tweens tell their own listeners.
template <class Action>
void ForEach(std::vector<Ref<UITweener>> tweens, Action&& action) {
    for (const Ref<UITweener>& tween : tweens)
        if (tween) action(*tween);
}

// Null and duplicates are dropped, so a tween listed twice is begun once per start.
template <class T>
void AddOnce(std::vector<Ref<T>>& list, T* one) {
    if (one && std::ranges::find(list, one) == list.end()) list.push_back(one);
}

// This goes past Finish, so the tween's own onFinished is not told, and its stored factor stays
// where it was.
void ShowEnd(UITweener& tween) {
    tween.Sample(1, true);
    tween.SetEnabled(false);
}

void Halt(UITweener& tween) { tween.SetEnabled(false); }

// Resetting samples at once, which matters with a delay: Step returns before it samples until the
// delay is over, so the old pose would stay in view.
void Begin(UITweener& tween) {
    tween.ResetToBeginning();
    tween.PlayForward();
}

// Not a motion, which has to be seen.
bool IsLook(const UITweener& tween) { return tween.duration == 0 || tween.style != UITweener::Style::Once; }

}  // namespace

UIAnimationController::UIAnimationController() = default;
UIAnimationController::~UIAnimationController() = default;

// A container's lists decide alone: with one present, tweenGroup and changeGroup are not looked
// at. Entries that share a groupID flow into one group.
UIAnimationController::UIAnimationController(SceneObject& element) : element(&element) {
    const auto* container = element.Get<UIGroupContainer>();
    if (!container) {
        RegisterAnimations(element);
        return;
    }
    for (const UIGroupContainer::Group& listed : container->groups) {
        Group& group = FindOrAdd(listed.groupID);
        for (const auto& tween : listed.tweeners) AddOnce(group.tweeners, tween.Get());
        for (const auto& changer : listed.changers) AddOnce(group.changers, changer.Get());
    }
}

void UIAnimationController::RegisterAnimations(const SceneObject& target) {
    target.ForEach<UITweener>([&](UITweener& tween) {
        if (!tween.tweenGroup.empty()) AddOnce(FindOrAdd(tween.tweenGroup).tweeners, &tween);
    });
    target.ForEach<UIChanger>([&](UIChanger& changer) {
        if (!changer.changeGroup.empty()) AddOnce(FindOrAdd(changer.changeGroup).changers, &changer);
    });
}

// The Group objects stay, with their callbacks and `started`, so Update can still end what runs.
// For IsContainsGroupId and Start an emptied group counts as missing.
void UIAnimationController::ResetAnimations() {
    for (const auto& group : groups) {
        group->tweeners.clear();
        group->changers.clear();
    }
}

void UIAnimationController::Release() {
    groups.clear();
    running.clear();
}

UIAnimationController::Group* UIAnimationController::Find(std::string_view groupID) const {
    auto found = std::ranges::find(groups, groupID, &Group::groupID);
    return found == groups.end() ? nullptr : found->get();
}

UIAnimationController::Group& UIAnimationController::FindOrAdd(std::string_view groupID) {
    if (Group* found = Find(groupID)) return *found;
    groups.push_back(std::make_shared<Group>());
    groups.back()->groupID = groupID;
    return *groups.back();
}

// AddFinishedCallback can create a group without content, so finding the name is not enough.
bool UIAnimationController::IsContainsGroupId(std::string_view groupID) const {
    const Group* group = Find(groupID);
    return group && (!group->tweeners.empty() || !group->changers.empty());
}

std::vector<Ref<UITweener>> UIAnimationController::GetTweeners(std::string_view groupID) const {
    const Group* group = Find(groupID);
    return group ? group->tweeners : Tweens();
}

bool UIAnimationController::Play(std::string_view groupID) { return Start(groupID, false); }
bool UIAnimationController::DelayPlay(std::string_view groupID) { return Start(groupID, true); }

void UIAnimationController::NoteMissing(std::string_view groupID) const {
    constexpr std::string_view MayLack[] = {"", "In", "Out", "Wait", "Press", "Release"};
    if (element && std::ranges::find(MayLack, groupID) == std::end(MayLack))
        LogMistake(element->GetPath() + " has no animation \"" + std::string(groupID) + "\"");
}

bool UIAnimationController::Start(std::string_view groupID, bool allowDelay) {
    auto found = std::ranges::find(groups, groupID, &Group::groupID);
    if (found == groups.end() || ((*found)->tweeners.empty() && (*found)->changers.empty())) {
        NoteMissing(groupID);
        return false;
    }
    // Held here because a listener may call Release while the tweens begin.
    const std::shared_ptr<Group> group = *found;
    auto takesPart = [&](const auto& one) {
        return one && (one->GetSceneObject()->IsActive() || (allowDelay && one->GetSceneObject()->IsActiveSelf()));
    };
    auto enlist = [&] {
        if (std::ranges::find(running, group) == running.end()) running.push_back(group);
    };

    if (group->changers.empty() &&
        std::ranges::none_of(group->tweeners, [&](const auto& tween) { return tween && (takesPart(tween) || IsLook(*tween)); }))
        LogInfo((element ? element->GetPath() : "An element") + " is out of sight and does not play \"" + group->groupID + "\"");
    bool starts = false;
    // A group that still runs keeps its `started`, and `starts` stays false: its tweens are not
    // thrown back, and the caller's callback comes at once.
    if (!group->runs) {
        group->started.clear();
        std::ranges::copy_if(group->tweeners, std::back_inserter(group->started), takesPart);
        starts = group->runs = !group->started.empty();
    }
    if (starts) {
        enlist();
        // Tweens on the same property overwrite each other's first pose, and the last one written
        // stays. With delays of 0 and 0.5, the one at 0.5 begins first and the one at 0 then sets
        // the look.
        Tweens lastFirst = group->started;  // until then, what begins first says how all looks
        std::ranges::stable_sort(lastFirst, std::greater(), [](const auto& tween) { return tween->delay; });
        ForEach(lastFirst, [&](UITweener& tween) {
            if (takesPart(&tween)) Begin(tween);
        });
    }
    // The flag lets changers in sight act once between two updates, however often the group is
    // played. The group is enlisted even without tweens, since Update clears the flag just for
    // groups in `running`.
    if (std::ranges::any_of(group->changers, takesPart) && !std::exchange(group->changed, true)) {
        enlist();
        for (const Ref<UIChanger>& changer : std::vector(group->changers))
            if (takesPart(changer)) changer->Execute();
    }
    // What lies out of sight keeps nobody waiting, and is no repetition.
    ForEach(group->tweeners, [&](UITweener& tween) {
        if (!takesPart(&tween) && IsLook(tween)) Begin(tween);
    });
    for (const Ref<UIChanger>& changer : std::vector(group->changers))
        if (changer && !takesPart(changer)) changer->Execute();
    // True also when tweens without duration have already ended inside their Play; the group's
    // callback still waits for Update.
    return starts;
}

void UIAnimationController::Play(std::string_view groupID, Owner owner, std::function<void()> callback, bool allowDelay) {
    if (Start(groupID, allowDelay)) AddFinishedCallback(groupID, std::move(owner), std::move(callback));
    else if (callback && owner.IsAlive()) callback();
}

int UIAnimationController::AddFinishedCallback(std::string_view groupID, Owner owner, std::function<void()> callback) {
    return callback ? FindOrAdd(groupID).finished.Add(std::move(owner), std::move(callback)) : 0;
}

void UIAnimationController::RemoveFinishedCallback(std::string_view groupID, int number) {
    if (Group* group = Find(groupID)) group->finished.Remove(number);
}

void UIAnimationController::ResetFinishedCallback(std::string_view groupID) {
    if (Group* group = Find(groupID)) group->finished.Clear();
}

template <class Action>
void UIAnimationController::ForStarted(Action&& action) {
    for (const auto& group : std::vector(running))
        if (group->runs) ForEach(group->started, action);
}

// Takes what is registered now, running or not, so tweens that the start left out are reached too.
template <class Action>
void UIAnimationController::ForRegistered(std::string_view groupID, Action&& action) {
    ForEach(GetTweeners(groupID), action);
}

void UIAnimationController::Pause() { ForStarted(Halt); }
void UIAnimationController::Pause(std::string_view groupID) { ForRegistered(groupID, Halt); }

void UIAnimationController::Resume() {
    ForStarted([](UITweener& tween) {
        if (tween.GetSceneObject()->IsActive()) tween.SetEnabled(true);
    });
}

void UIAnimationController::Skip() { ForStarted(ShowEnd); }

void UIAnimationController::Skip(std::string_view groupID) {
    ForRegistered(groupID, ShowEnd);
    // `started` may hold tweens that are no longer registered and still move; the mark ends the
    // group regardless. A group that does not run gets no mark, or its next run would end at the
    // first Update.
    if (Group* group = Find(groupID)) group->leaves = group->runs;
}

void UIAnimationController::SkipAll() {
    for (const auto& group : std::vector(groups)) Skip(group->groupID);
}

void UIAnimationController::StopTweens(Group& group, const Tweens& tweens, bool isEnd, bool excludeCallback) {
    group.leaves = group.runs;
    if (excludeCallback) group.finished.Clear();
    const float factor = isEnd ? 1 : 0;
    ForEach(tweens, [&](UITweener& tween) {
        tween.SetEnabled(false);
        tween.SetFactor(factor);
        tween.Sample(factor, isEnd);
    });
}

void UIAnimationController::Stop(bool isEnd, bool excludeCallback) {
    // Groups with changers alone may stand in front, so the first with `runs` is searched for.
    auto first = std::ranges::find(running, true, &Group::runs);
    if (first == running.end()) return;
    const std::shared_ptr<Group> group = *first;
    StopTweens(*group, group->started, isEnd, excludeCallback);
}

void UIAnimationController::Stop(std::string_view groupID, bool isEnd, bool excludeCallback) {
    if (Group* group = Find(groupID)) StopTweens(*group, group->tweeners, isEnd, excludeCallback);
}

void UIAnimationController::StopAll(bool isEnd, bool excludeCallback) {
    for (const auto& group : std::vector(running))
        if (group->runs) StopTweens(*group, group->started, isEnd, excludeCallback);
}

void UIAnimationController::ResetBeginning() { ForStarted(std::mem_fn(&UITweener::ResetToBeginning)); }

// From a factor of 1 upward the tween is posed as finished, at its curve's end. `runs` and
// `running` are untouched, so posing does not make the group count as started.
void UIAnimationController::Sample(std::string_view groupID, float factor, bool pauses) {
    ForRegistered(groupID, [&](UITweener& tween) {
        tween.SetEnabled(!pauses);
        tween.SetFactor(factor);
        tween.Sample(factor, factor >= 1);
    });
}

void UIAnimationController::SynchronizeTweenerWith(std::string_view groupID, UITweener& source) {
    ForRegistered(groupID, [&](UITweener& tween) { tween.SynchronizeThisWith(source); });
}

bool UIAnimationController::IsPlaying() const {
    return std::ranges::any_of(running, [](const auto& group) { return group->runs && Moves(group->started); });
}

void UIAnimationController::Update() {
    if (running.empty()) return;
    const Ref<UIAnimationController> self = this;  // a callback may end the whole element
    const size_t count = running.size();           // what it starts is looked at from the next frame on
    // The second bound is for a callback that calls Release and empties the list.
    for (size_t i = 0; i < count && i < running.size(); ++i) {
        const std::shared_ptr<Group> group = running[i];
        if (!group->runs || (!group->leaves && Moves(group->started))) continue;
        // The mark makes the erasing below drop this group. `runs` stays true until then, so a
        // callback that plays the same group again does not restart it and is answered at once.
        group->leaves = true;
        const Event<> finished = group->finished.Take();  // a callback may wait for the next play
        finished();
        // With the controller gone, `running` must not be touched any more.
        if (!self) return;
    }
    // Groups started by a callback have no mark and stay; those with changers alone go, as their
    // `runs` is false.
    std::erase_if(running, [](const auto& group) {
        group->changed = false;
        if (std::exchange(group->leaves, false)) group->runs = false;
        return !group->runs;
    });
}

}  // namespace Orvane
