/*
 * Turns what the controls report into UI events, with the animations and sounds that go with them.
 * `Create` picks a publisher by element type; its constructor hooks into the control, and later
 * callbacks or `Update` send events through `EnqueueEvent`, which lets through only the active
 * kinds. Clicks on buttons and toggles take an input lock that travels inside the animation's
 * callback, so input can stay off until the animation ends. Custom controls also need a touch
 * place, and long presses are timed in `Update`.
 */
#include "ui/event/UIEventPublisher.h"

#include "assets/sound/SoundManager.h"
#include "engine/World.h"
#include "engine/ui/Controls.h"
#include "tables/Sound.h"
#include "ui/animation/UIAnimationController.h"
#include "ui/event/EventSystemController.h"
#include "ui/event/UIEventController.h"
#include "ui/event/UISoundComponent.h"
#include "ui/widgets/CustomButton.h"
#include "ui/widgets/Swipe.h"

namespace Orvane {
namespace {

constexpr double LongPressTime = 0.7f;  // seconds

bool IsInputEnabled() { return EventSystemController::Instance().Enabled(); }
std::shared_ptr<void> LockInput(const UIElementObject& clicked) { return EventSystemController::Instance().AddEvent(clicked); }

class ButtonPublisher : public UIEventPublisher {
public:
    explicit ButtonPublisher(const UIElementObject& target) : UIEventPublisher(target) {
        Button* button = element.GetButton();
        if (!button) return;
        // Drops all earlier listeners, so a second publisher on the same button does not make one
        // click count twice.
        button->onClick.Clear();
        button->onClick.Add(this, [this] { OnClick(); });
    }

private:
    void OnClick() {
        if (!IsInputEnabled()) return;
        auto lock = LockInput(element);
        EnqueueEvent(UIEventType::On);
        // The callback owns the lock. Without a "Push" animation `PlayAnim` runs it at once, and
        // the lock ends with this call.
        PlayAnim("Push", [this, lock = std::move(lock)] { EnqueueEvent(UIEventType::OnAnimationEnd); });
        PlayClickSound(false);
    }
};

class TogglePublisher : public UIEventPublisher {
public:
    explicit TogglePublisher(const UIElementObject& target) : UIEventPublisher(target) {
        Toggle* toggle = element.GetToggle();
        if (!toggle) return;
        toggle->onValueChanged.Clear();
        toggle->onValueChanged.Add(this, [this](bool isOn) { OnChange(isOn); });
    }

private:
    void OnChange(bool isOn) {
        if (!IsInputEnabled()) return;
        auto lock = LockInput(element);
        // Muting holds back the event alone; the lock, the animation and the sound still come.
        if (!muted) EnqueueEvent(isOn ? UIEventType::On : UIEventType::Off);
        // The empty callback is there only to keep the lock until the animation is over.
        PlayAnim(isOn ? "On" : "Off", [lock = std::move(lock)] {});
        PlayClickSound(true);
    }
};

class SliderPublisher : public UIEventPublisher {
public:
    explicit SliderPublisher(const UIElementObject& target) : UIEventPublisher(target) {
        auto* slider = element.GetComponent<Slider>();
        if (!slider) return;
        slider->onValueChanged.Clear();
        // Values are passed on even while input is off.
        slider->onValueChanged.Add(this, [this](float value) { EnqueueEvent(UIEventType::OnValueChanged, value); });
    }
};

class SwipePublisher : public UIEventPublisher {
public:
    explicit SwipePublisher(const UIElementObject& target) : UIEventPublisher(target) {
        // Nothing is cleared here, so other listeners of the swipe stay.
        if (auto* swipe = element.GetComponent<Swipe>()) swipe->action.Add(this, [this](Swipe::SwipeType type) { OnSwipe(type); });
    }

private:
    void OnSwipe(Swipe::SwipeType type) {
        using enum Swipe::SwipeType;
        EnqueueEvent(type == Up     ? UIEventType::SwipeUp
                     : type == Down ? UIEventType::SwipeDown
                     : type == Left ? UIEventType::SwipeLeft
                                    : UIEventType::SwipeRight);
        if (type == Left || type == Right) PlayTriggerSound(PointerKind::Drag);
    }
};

class CustomButtonPublisher : public UIEventPublisher {
public:
    explicit CustomButtonPublisher(const UIElementObject& target) : UIEventPublisher(target), button(element.GetComponent<CustomButton>()) {
        if (!button) return;
        button->onPress.Clear();
        button->onPress.Add(this, [this](PressEvent event) { OnPress(event); });
        // Brings the look in line with the button's present state, as no change has been reported
        // yet.
        OnChangeInteractable(button->IsInteractable());
    }

    void Update() override {
        if (touch.isTouched && button && !button->IsActive()) LetGo();
        // `sent` lets a press become long only once. A press at 10.0 is not yet long at 10.5, but
        // is at 10.75.
        if (!touch.isTouched || sent != UIEventType::None || Now() - pressedAt <= LongPressTime) return;
        // While input is off the time runs on, so an overdue long press is sent in the first
        // update after input is back.
        if (!button || button->longPressStatus == CustomButton::LongPress::None || !IsInputEnabled()) return;
        Raise(IsInteractable() ? UIEventType::PressLong : UIEventType::DisablePressLong);
        // A one-shot press ends here; in the other modes it lasts until the finger is lifted.
        if (button && button->longPressStatus == CustomButton::LongPress::Oneshot) button->EndPress();
    }

private:
    bool IsInteractable() const { return button && button->IsActive() && button->IsInteractable(); }

    void Raise(UIEventType eventType) {
        EnqueueEvent(eventType);
        // Noted even if `EnqueueEvent` filtered the event out: a long press that nobody listens
        // for still prevents the click.
        sent = sent | eventType;
    }

    void OnPress(PressEvent event) {
        switch (event) {
            case PressEvent::Down: return OnDown();
            case PressEvent::Up: return OnUp();
            // Needs `Up` to have come first: only `Release` sets `isClicked`, and it does so only
            // if this press had a place.
            case PressEvent::Click:
            case PressEvent::DisableClick:
                // No click follows a long press.
                if (!touch.isClicked || !IsInputEnabled() || sent != UIEventType::None) return;
                return event == PressEvent::Click ? OnClick() : Raise(UIEventType::DisableOn);
            case PressEvent::OnActive:
            case PressEvent::OnDisable: return OnChangeInteractable(event == PressEvent::OnActive);
        }
    }

    void OnDown() {
        // Without a place the whole press is lost: `OnUp` finds nothing to release, and the click
        // finds `isClicked` false.
        if (!touch.Press()) return;
        if (IsInteractable()) {
            StopAnim("Release");
            PlayAnim("Press");
        }
        sent = UIEventType::None;
        pressedAt = Now();
    }

    void OnUp() {
        const bool interactable = IsInteractable();
        if (!touch.Release()) return;
        // Matches both kinds of long press, as `DisablePressLong` is 17 and contains the 16 of
        // `PressLong`. A short press gets no exit event.
        if ((sent & UIEventType::PressLong) == UIEventType::PressLong)
            Raise(interactable ? UIEventType::PressExit : UIEventType::DisablePressExit);
        if (!interactable) return;
        StopAnim("Press");
        PlayAnim("Release", [this] { StopAnim("Release"); });
    }

    // Nobody holds what has been hidden, nor does it look so when it is seen again.
    void LetGo() {
        // Gives the place back without setting `isClicked`, so no click can follow.
        touch.Clear();
        if (!button->IsInteractable()) return;
        StopAnim("Press");
        PlayAnim("Release");
        StopAnim("Release");
    }

    void OnClick() {
        std::shared_ptr<void> lock;
        // Buttons with this flag leave input on during the animation, so the next click need not
        // wait for it.
        if (!button->suppressesExclusionControlOnClickAnimation) lock = LockInput(element);
        // `Raise` rather than `EnqueueEvent`: with `sent` set, a second click report for the same
        // press is ignored.
        Raise(UIEventType::On);
        PlayAnim("Decide", [this, lock = std::move(lock)] {
            EnqueueEvent(UIEventType::OnAnimationEnd);  // the next press may have begun, and has sent nothing yet
            StopAnim("Decide");
        });
        PlayClickSound(false);
    }

    Ref<CustomButton> button;
    TouchExclusiveControl touch;
    UIEventType sent = UIEventType::None;  // since the press began
    double pressedAt = 0;
};

class CustomTogglePublisher : public UIEventPublisher {
public:
    explicit CustomTogglePublisher(const UIElementObject& target) : UIEventPublisher(target), toggle(element.GetComponent<CustomToggle>()) {
        if (!toggle) return;
        toggle->onPress.Clear();
        toggle->onPress.Add(this, [this](PressEvent event) { OnPress(event); });
        toggle->onValueChanged.Clear();
        toggle->onValueChanged.Add(this, [this](bool isOn) { OnChange(isOn); });
        OnChangeInteractable(toggle->IsInteractable());
    }

private:
    void OnPress(PressEvent event) {
        // Worked out before the switch, so a click is judged by what the `Up` before it left
        // behind.
        const bool counts = touch.isClicked && IsInputEnabled();
        switch (event) {
            case PressEvent::Down: touch.Press(); break;
            case PressEvent::Up: touch.Release(); break;
            case PressEvent::Click:
                // The toggle is told as well, not just the event withheld.
                if (!counts) return toggle->IgnoresCurrentClick();
                clickedIn = toggle->GetWorld().frameCount;
                // The toggle has not changed yet, so the event names the state it is going to: one
                // that is on sends `Off`.
                EnqueueEvent(toggle->IsOn() ? UIEventType::Off : UIEventType::On);
                PlayClickSound(true);
                break;
            case PressEvent::DisableClick:
                if (counts) EnqueueEvent(UIEventType::DisableOn);
                break;
            case PressEvent::OnActive:
            case PressEvent::OnDisable: OnChangeInteractable(event == PressEvent::OnActive); break;
        }
    }

    // Comes right after the click, or from code.
    void OnChange(bool isOn) {
        std::shared_ptr<void> lock;
        // Only a change in the frame of its click takes the lock. The exchange uses the click up,
        // so a later change from code finds -1 and leaves input on.
        if (std::exchange(clickedIn, -1) == toggle->GetWorld().frameCount) lock = LockInput(element);
        PlayAnim(isOn ? "On" : "Off", [lock = std::move(lock)] {});
    }

    Ref<CustomToggle> toggle;
    TouchExclusiveControl touch;
    int clickedIn = -1;  // frame
};

class EventTriggerPublisher : public UIEventPublisher {
public:
    explicit EventTriggerPublisher(const UIElementObject& target)
        : UIEventPublisher(target), trigger(element.GetComponent<EventTrigger>()) {
        if (!trigger) return;
        trigger->entries.clear();
        // The entries were cleared first, so the publisher is the only listener for these three
        // kinds at this point.
        trigger->entries[PointerKind::Down].Add(this, [this](const PointerEvent&) { OnDown(); });
        trigger->entries[PointerKind::Up].Add(this, [this](const PointerEvent&) { OnUp(); });
        trigger->entries[PointerKind::Drag].Add(this, [this](const PointerEvent& event) { OnDrag(event.position); });
    }

    void Update() override {
        // Once the finger has left the element, the press neither repeats nor becomes long, even
        // if the finger returns.
        if (!isPressed || !isInside) return;
        // A trigger that is hidden or gone ends the press without any event.
        if (!trigger || !trigger->IsActive()) return End();
        if (state == UIEventType::PressRepeat && Now() - since > GetRepeatTime()) {
            EnqueueEvent(UIEventType::PressRepeat);
            ++repeats;
            // Moves on by one step, not to the present, so a late frame does not slow the rhythm:
            // with a step of 0.2, a repeat due after 5.2 but sent at 5.25 is followed by one due
            // after 5.4.
            since += GetRepeatTime();
        } else if (state == UIEventType::None && Now() - since > LongPressTime) {
            // Where both kinds are active, repeating wins and `PressLong` is not sent.
            const bool repeatsNow = (activeEvents & UIEventType::PressRepeat) == UIEventType::PressRepeat;
            state = repeatsNow ? UIEventType::PressRepeat : UIEventType::PressLong;
            EnqueueEvent(state);
            // The first repeat counts too, and the steps are measured from here.
            if (repeatsNow) ++repeats, since = Now();
        }
    }

private:
    // Holding on speeds it up: 0.2 seconds up to the 10th repeat, 0.15 up to the 20th, then 0.1.
    double GetRepeatTime() const { return repeats > 20 ? 0.1 : repeats > 10 ? 0.15 : 0.2; }

    void End() {
        isPressed = false;
        state = UIEventType::None;
    }

    void OnDown() {
        // Another finger cannot restart a press that is already long, repeating or left; `End`
        // must come first.
        if (state == UIEventType::None) {
            since = Now();
            isPressed = isInside = true;
            repeats = 0;
        }
        PlayTriggerSound(PointerKind::Down);
    }

    void OnDrag(Vector2 position) {
        if (!isPressed) return;
        if (isInside && !element.IsInside(position)) {
            isInside = false;
            EnqueueEvent(UIEventType::PressExit);
            // Keeps `OnDown` from starting a new press until the finger is up.
            state = UIEventType::PressExit;
        }
        PlayTriggerSound(PointerKind::Drag);
    }

    void OnUp() {
        // A press that is still short gives `On`, a long or repeated one its exit. One that was
        // left has sent its exit in `OnDrag` and gets no second.
        if (isPressed && isInside) EnqueueEvent(state == UIEventType::None ? UIEventType::On : UIEventType::PressExit);
        PlayTriggerSound(PointerKind::Up);
        End();
    }

    Ref<EventTrigger> trigger;
    UIEventType state = UIEventType::None;  // what the press has become
    double since = 0;                       // the press began, or last repeated
    bool isPressed = false, isInside = false;
    int repeats = 0;
};

}  // namespace

// Gives null for every other type, so the caller must be ready for an element without a publisher.
std::unique_ptr<UIEventPublisher> UIEventPublisher::Create(const UIElementObject& element) {
    using enum UIElement::Type;
    switch (element.GetType()) {
        case Button: return std::make_unique<ButtonPublisher>(element);
        case Toggle: return std::make_unique<TogglePublisher>(element);
        case Slider: return std::make_unique<SliderPublisher>(element);
        case Swipe: return std::make_unique<SwipePublisher>(element);
        case EventTrigger: return std::make_unique<EventTriggerPublisher>(element);
        case CustomButton: return std::make_unique<CustomButtonPublisher>(element);
        case CustomToggle: return std::make_unique<CustomTogglePublisher>(element);
        default: return nullptr;
    }
}

void UIEventPublisher::EnqueueEvent(UIEventType eventType, float value) {
    // All bits of the type must be active: `DisableOn` is 3, so an element with only `On` (2)
    // active does not send it.
    if (element && (activeEvents & eventType) == eventType) UIEventController::Instance().EnqueueUIEvent(element, eventType, value);
}

void UIEventPublisher::PlayAnim(std::string_view name, std::function<void()> onFinished) {
    if (!element.GetAnimationController().IsContainsGroupId(name)) {
        // A missing animation counts as finished at once. Otherwise the end event would not come,
        // and what the callback holds would not be let go here.
        if (onFinished) onFinished();
        return;
    }
    // What changes out of sight is to look so when it is seen.
    element.PlayAnimation(name, this, std::move(onFinished), !element.GetSceneObject()->IsActive());
}

void UIEventPublisher::StopAnim(std::string_view name, bool isEnd) { element.GetAnimationController().Stop(name, isEnd); }

void UIEventPublisher::OnChangeInteractable(bool isInteractable) {
    // The opposite animation is stopped first, so that the two do not work on the element
    // together.
    StopAnim(isInteractable ? "Disabled" : "Wait", false);
    PlayAnim(isInteractable ? "Wait" : "Disabled");
    // A slow one would begin only when it is seen.
    if (const SceneObject* object = element.GetSceneObject(); object && !object->IsActiveSelf() && !isInteractable)
        element.GetAnimationController().Sample("Disabled", 1, true);
}

void UIEventPublisher::PlayClickSound(bool isToggle) {
    const UISoundComponent* own = nullptr;
    const auto target = isToggle ? UISoundComponent::PlayTarget::Toggle : UISoundComponent::PlayTarget::Button;
    // Of several matching components the last one is played; the default sound is only for
    // elements that have none.
    if (SceneObject* object = element.GetSceneObject())
        for (const auto& component : object->GetComponents())
            if (auto* sound = dynamic_cast<UISoundComponent*>(component.get()); sound && sound->playTarget == target) own = sound;
    if (own) own->Play(1);
    else SoundManager::Instance().PlaySound(isToggle ? SOUNDCUE::SE_cursormove : SOUNDCUE::SE_ButtonTapDefault);
}

void UIEventPublisher::PlayTriggerSound(PointerKind kind) {
    SceneObject* object = element.GetSceneObject();
    if (!object) return;
    // Here the first match is played, and without one there is silence.
    for (const auto& component : object->GetComponents())
        if (auto* sound = dynamic_cast<UISoundComponent*>(component.get());
            sound && sound->playTarget == UISoundComponent::PlayTarget::EventTrigger && sound->eventId == int(kind))
            return sound->Play(1);
}

double UIEventPublisher::Now() const { return Singleton<World>::Instance().time; }

}  // namespace Orvane
