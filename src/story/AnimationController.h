// Moves pieces of a story as content/motions/story says, by rows of the table `ScenarioAnimation`. What moves is the
// node `moved` below each of its objects.
#pragma once

#include "engine/Object.h"

namespace Orvane {

class Animator;
class SceneObject;

class AnimationController {
public:
    explicit AnimationController(std::initializer_list<SceneObject*> objects);

    void Initialize() { Play(0); }  // as it stands
    void Play(uint32_t newId, float blend = 0, float normalizedTime = 0);  // `blend`: seconds on the way there from where it stands
    void Skip();  // to the end of what it plays, if it has one
    // Nothing but that animation keeps anybody waiting, and one that repeats does not.
    bool IsFinish(uint32_t id) const;

private:
    std::vector<Ref<Animator>> animators;
    uint32_t animationId = 0;
};

}  // namespace Orvane
