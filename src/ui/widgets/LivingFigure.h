// Somebody who stands in a rectangle of a screen, breathes and blinks.
#pragma once

#include "engine/SceneObject.h"

namespace Orvane {

class Animator;

class LivingFigure : public ComponentOf<LivingFigure> {
public:
    // In place of whoever stood there. None: the client ships no figure of this name, and nobody stands there.
    static LivingFigure* Show(SceneObject& place, std::string_view name, bool looksLeft);

    void Play(std::string_view motion);  // once

protected:
    void Update() override;
    Schedule WhenToRun() const override { return {.update = Order::Animators + 1}; }
};

}  // namespace Orvane
