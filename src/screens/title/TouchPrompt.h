// Asks the player to touch the title.
#pragma once

#include "ui/element/UIElementObject.h"

namespace Orvane {

// Show and FadeIn differ only in the animation group they play, as do FadeOut and Touch.
class TouchPrompt : public Object {
public:
    explicit TouchPrompt(UIElementObject element);

    void Show() { Appear("In"); }
    void FadeIn() { Appear("FadeIn"); }
    void FadeOut() { Disappear("FadeOut"); }
    void Touch() { Disappear("TouchScreen"); }

private:
    void Appear(std::string_view group);
    void Disappear(std::string_view group);
    void Play(std::string_view group);

    const UIElementObject element;
    // Show lasts until the entry animation has ended, then Wait begins; so only Wait has a "Wait"
    // animation to pause.
    enum class State { Hide, Show, Wait } state = State::Hide;
};

}  // namespace Orvane
