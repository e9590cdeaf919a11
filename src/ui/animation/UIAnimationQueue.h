// Plays animation groups one entry after another. Its owner updates it once a frame.
#pragma once

#include "ui/animation/UIAnimationController.h"

namespace Orvane::UI::Common {

class UIAnimationQueue {
public:
    // The groups of one entry play together. The next entry follows when its controller plays nothing
    // more. Without a controller or groups the entry has ended at once.
    void EnqueueAnimationData(UIAnimationController* controller, std::vector<std::string> groupIds, Owner owner,
                              std::function<void()> onFinished = {}, std::function<void()> onStart = {});

    void Update();
    bool IsPlaying() const { return current || !waiting.empty(); }
    bool IsPlayingCurrentAnimation() const;
    bool ContainsGroupIdInQueue(std::string_view groupId) const;

    void SkipCurrentAnimation();
    void Skip();                          // all; their callbacks run
    void Skip(std::string_view groupId);  // up to the first waiting entry that has this group
    void Clear();                         // no callback runs

private:
    struct Animation;
    std::shared_ptr<Animation> Next();

    std::shared_ptr<Animation> current;
    std::deque<std::shared_ptr<Animation>> waiting;
};

}  // namespace Orvane::UI::Common
