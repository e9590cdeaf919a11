// Leaves images of a moving actor behind, which fade.
#pragma once

#include "engine/SceneObject.h"

namespace Orvane {

class ActorProxy;

class AfterImage : public Component {
public:
    Color color;
    float updateFrequency = 0.05f;  // seconds from one image to the next
    float fadeParameter = 0;        // how many of these spans an image outlives the next four

    void SetAfterImage(bool isEnabled);  // off: those that are there still fade

protected:
    void LateUpdate() override;
    void OnDestroy() override;
    Schedule WhenToRun() const override { return {.lateUpdate = Order::Actors + 2}; }

private:
    struct Ghost {
        Ref<SceneObject> object;
        float age = 0;
    };
    void Freeze(const ActorProxy& actor, Ghost& ghost) const;
    void Clear();

    std::array<Ghost, 4> ghosts;
    size_t currentIndex = 0;
    float deltaTime = 0;
    bool requestStop = false;
};

}  // namespace Orvane
