/*
 * Runs queued entries one at a time: Update leaves the current entry alone while its controller
 * still moves, then takes the next from `waiting` and plays its groups together. Entries are
 * shared_ptrs, because the callbacks given to the controller hold them after the queue has let go.
 * `current` is replaced before an entry's callbacks run, so these may call the queue again.
 */
#include "ui/animation/UIAnimationQueue.h"

namespace Orvane::UI::Common {

struct UIAnimationQueue::Animation : std::enable_shared_from_this<Animation> {
    Ref<UIAnimationController> controller;
    std::vector<std::string> groupIds;
    Owner owner;
    std::function<void()> onFinished, onStart;
    size_t groupsLeft = 0;

    Animation(UIAnimationController* controller, std::vector<std::string> groupIds, Owner owner)
        : controller(controller), groupIds(std::move(groupIds)), owner(std::move(owner)) {}

    bool Contains(std::string_view groupId) const { return std::ranges::find(groupIds, groupId) != groupIds.end(); }

    // The slot is emptied before the call, so each callback runs at most once, also when the
    // groups' own end follows a skip.
    void Tell(std::function<void()>& slot) {
        if (auto callback = std::exchange(slot, {}); callback && owner.IsAlive()) callback();
    }

    void Play() {
        Tell(onStart);
        // Counted in full first, since the controller may call back inside Play: with two groups
        // and the first missing, the count goes from 2 to 1 and waits for the second.
        groupsLeft = groupIds.size();
        for (const std::string& groupId : groupIds) {
            auto countDown = [self = shared_from_this()] {
                if (--self->groupsLeft == 0) self->Tell(self->onFinished);
            };
            if (controller) controller->Play(groupId, Owner::Nobody(), countDown);
            else countDown();
        }
    }

    void Skip() {
        Tell(onStart);
        for (const std::string& groupId : groupIds)
            if (controller) controller->Skip(groupId);
        Tell(onFinished);
    }
};

void UIAnimationQueue::EnqueueAnimationData(UIAnimationController* controller, std::vector<std::string> groupIds, Owner owner,
                                            std::function<void()> onFinished, std::function<void()> onStart) {
    auto added = std::make_shared<Animation>(controller, std::move(groupIds), std::move(owner));
    added->onFinished = std::move(onFinished);
    // Such an entry ends here without onStart, and without waiting for those queued before it.
    if (!controller || added->groupIds.empty()) return added->Tell(added->onFinished);
    added->onStart = std::move(onStart);
    waiting.push_back(std::move(added));
}

bool UIAnimationQueue::IsPlayingCurrentAnimation() const { return current && current->controller && current->controller->IsPlaying(); }

std::shared_ptr<UIAnimationQueue::Animation> UIAnimationQueue::Next() {
    if (waiting.empty()) return nullptr;
    auto next = std::move(waiting.front());
    waiting.pop_front();
    return next;
}

void UIAnimationQueue::Update() {
    if (IsPlayingCurrentAnimation()) return;
    current = Next();
    if (const auto starting = current) starting->Play();
}

void UIAnimationQueue::SkipCurrentAnimation() {
    if (const auto skipped = std::exchange(current, nullptr)) skipped->Skip();
}

void UIAnimationQueue::Skip() {
    SkipCurrentAnimation();
    while (const auto skipped = Next()) skipped->Skip();
}

bool UIAnimationQueue::ContainsGroupIdInQueue(std::string_view groupId) const {
    return std::ranges::any_of(waiting, [&](const auto& entry) { return entry->Contains(groupId); });
}

void UIAnimationQueue::Skip(std::string_view groupId) {
    // With A, B and C waiting, a skip to C ends the current entry, A and B; C stays queued until
    // the next Update.
    if ((current && current->Contains(groupId)) || !ContainsGroupIdInQueue(groupId)) return;
    SkipCurrentAnimation();
    while (!waiting.empty() && !waiting.front()->Contains(groupId)) Next()->Skip();
}

void UIAnimationQueue::Clear() {
    // The controller may still hold the countdown, so dropping the entry alone would not keep
    // onFinished quiet.
    if (current) current->onFinished = {};
    current = nullptr;
    waiting.clear();
}

}  // namespace Orvane::UI::Common
