/*
 * Plays the prompt's animations and keeps a state that makes repeated calls harmless: showing it
 * twice or hiding it twice does not restart anything.
 */
#include "screens/title/TouchPrompt.h"

#include "ui/animation/UIAnimationController.h"

namespace Orvane {

TouchPrompt::TouchPrompt(UIElementObject element) : element(element) { element.SetActive(false); }

void TouchPrompt::Appear(std::string_view group) {
    element.SetActive(true);
    if (state != State::Hide) return;
    if (group == "In") element.GetAnimationController().Sample("FadeIn", 1, true);
    state = State::Show;
    Play(group);
}

void TouchPrompt::Disappear(std::string_view group) {
    if (state == State::Hide) return;
    if (state == State::Wait) element.GetAnimationController().Pause("Wait");
    state = State::Hide;
    Play(group);
}

void TouchPrompt::Play(std::string_view group) {
    element.PlayAnimation(group, this, [this] {
        // The state is read when the animation ends, not when it began, so a prompt that was
        // hidden meanwhile is switched off and does not go on to Wait.
        if (state == State::Hide) element.SetActive(false);
        if (state != State::Show) return;
        state = State::Wait;
        element.PlayAnimation("Wait");
    });
}

}  // namespace Orvane
