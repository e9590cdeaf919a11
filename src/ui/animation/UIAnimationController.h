// Plays the animation groups of one element and tells when they have ended. Three rules keep screens from
// waiting for ever:
//
//   - A group that is missing, out of sight or already running calls back inside `Play`.
//   - The end of a group is noticed by `Update`, once a frame, also when it was stopped, skipped, paused or
//     hidden meanwhile.
//   - Tweens that repeat keep nobody waiting: a group of these alone ends in the next `Update`, and they
//     go on.
//
// Until that `Update` is over, the group counts as running and cannot be started again.
//
// Whoever plays a group by a name of its own means one that is there: where it is missing, tests fail. Only those that
// screens play by themselves (`MayLack`) may be left out.
//
// Out of sight, only looks take hold: changers, and tweens that take no time or repeat. Motion has to be seen; `DelayPlay`
// keeps it until it is.
#pragma once

#include "engine/Event.h"

namespace Orvane {

class SceneObject;
class UIChanger;
class UITweener;

class UIAnimationController : public Object {
public:
    UIAnimationController();  // of nothing: every callback comes at once
    explicit UIAnimationController(SceneObject& element);
    ~UIAnimationController() override;

    // Adds the tweens and changers on and below an object, by the groups that they name.
    void RegisterAnimations(const SceneObject& target);
    void ResetAnimations();  // forgets them; what runs goes on
    void Release();          // and forgets its callbacks too
    bool IsContainsGroupId(std::string_view groupID) const;
    std::vector<Ref<UITweener>> GetTweeners(std::string_view groupID) const;

    // Starts a group's tweens from their beginning, and applies its changers at once. Tells whether any
    // tween has started.
    bool Play(std::string_view groupID);
    // Also takes tweens that stand below something inactive; they run once that is active.
    bool DelayPlay(std::string_view groupID);
    void Play(std::string_view groupID, Owner owner, std::function<void()> callback, bool allowDelay = false);

    // Told once, when the group ends next. The answer is what `RemoveFinishedCallback` takes.
    int AddFinishedCallback(std::string_view groupID, Owner owner, std::function<void()> callback);
    void RemoveFinishedCallback(std::string_view groupID, int number);
    void ResetFinishedCallback(std::string_view groupID);

    // Without a name: all groups that run.
    void Pause();
    void Pause(std::string_view groupID);
    void Resume();
    void Skip();  // to their last pose
    void Skip(std::string_view groupID);
    void SkipAll();                                                 // also those that do not run
    void Stop(bool isEnd = true, bool excludeCallback = false);  // the first that runs; at its last pose, else at its first
    void Stop(std::string_view groupID, bool isEnd = true, bool excludeCallback = false);
    // A literal would else be taken for a bool.
    void Stop(const char* groupID, bool isEnd = true, bool excludeCallback = false) {
        Stop(std::string_view(groupID), isEnd, excludeCallback);
    }
    void StopAll(bool isEnd = true, bool excludeCallback = false);
    void ResetBeginning();
    void Sample(std::string_view groupID, float factor, bool pauses);  // poses a group without starting it
    void SynchronizeTweenerWith(std::string_view groupID, UITweener& source);

    bool IsPlaying() const;

    void Update();

private:
    struct Group;
    using Tweens = std::vector<Ref<UITweener>>;

    Group* Find(std::string_view groupID) const;
    Group& FindOrAdd(std::string_view groupID);
    bool Start(std::string_view groupID, bool allowDelay);
    void NoteMissing(std::string_view groupID) const;
    template <class Action>
    void ForStarted(Action&& action);
    template <class Action>
    void ForRegistered(std::string_view groupID, Action&& action);
    void StopTweens(Group& group, const Tweens& tweens, bool isEnd, bool excludeCallback);

    Ref<const SceneObject> element;
    std::vector<std::shared_ptr<Group>> groups;
    std::vector<std::shared_ptr<Group>> running;  // in the order of their starts
};

}  // namespace Orvane
