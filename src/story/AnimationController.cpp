/*
 * Plays one motion of a story on several objects together, with its name looked up by id in
 * ScenarioAnimation. Play drives all of them, while only the first is asked whether the motion has
 * ended.
 */
#include "story/AnimationController.h"

#include "engine/ui/Animator.h"
#include "tables/Accessor.h"
#include "tables/Scenario.h"

namespace Orvane {
namespace {

std::string_view GetName(uint32_t id) { return RowOrEmpty(Accessor::ScenarioAnimation, id).animName; }

}  // namespace

AnimationController::AnimationController(std::initializer_list<SceneObject*> objects) {
    for (SceneObject* object : objects)
        if (object) animators.push_back(&object->Add<Animator>(GetMotions("story")));
}

void AnimationController::Skip() {
    // One that repeats counts as finished and is left running; any other jumps to its end without
    // a blend.
    if (!IsFinish(animationId)) Play(animationId, 0, 1);
}

void AnimationController::Play(uint32_t newId, float blend, float normalizedTime) {
    animationId = newId;
    for (const Ref<Animator>& animator : animators) {
        if (!animator) continue;
        animator->CrossFade(GetName(newId), blend, normalizedTime);
        animator->Advance(0);  // not one frame as it was
    }
}

bool AnimationController::IsFinish(uint32_t id) const {
    const Animator* animator = animators.empty() ? nullptr : animators.front().Get();
    if (!animator || !animator->GetMotion() || animator->IsInState(GetName(SCENARIOANIMATION::NONE))) return true;
    // An id of 0 asks about whatever is playing. Any other id that is not playing counts as
    // finished.
    if (id != 0 && !animator->IsInState(GetName(id))) return true;
    return animator->GetNormalizedTime() >= 1 || animator->GetMotion()->end == Motion::End::Repeats;
}

}  // namespace Orvane
