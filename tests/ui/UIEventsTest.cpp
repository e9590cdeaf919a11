/*
 * Presses, holds and swipes on single controls, and checks which events reach the screen and in
 * which order. Input goes into a stage, frames pass, and the noted events come back as a string
 * that is compared with one built by Names. Other tests look at what hangs on the same input: the
 * locks that switch it off, the looks of a button, and who gets the back key. A stage has managers
 * of its own, so locks do not carry over to the next.
 */
#include "core/SceneObjectSingleton.h"
#include "ui/ScreenStage.h"
#include "ui/animation/UIAnimationController.h"
#include "ui/event/InputBackKeyController.h"
#include "ui/widgets/CustomButton.h"
#include "ui/widgets/Swipe.h"

using namespace Orvane;

namespace {

// One control, and what the screen hears when a finger stays on it for a while.
template <class Control>
struct PressStage : ScreenStage {
    // The control has to be put before the next member looks for it, and both come before Open.
    uint64_t id = Put<Control>("Control", {0, 0, 100, 100});
    Control* control = canvas.Find("Control")->template Get<Control>();

    PressStage() { Open(); }
    UIElementObject Element() const { return screen->GetElement(id); }
    // Gives what was heard while the finger lay on the control, a bar, and what lifting it
    // brought: `| ` and On for a plain click.
    std::string Hold(float seconds) {
        input.FingerDown(0, {50, 50});
        Pass(seconds);
        std::string held = Said();
        input.FingerUp(0, {50, 50});
        Frame();
        return held + "| " + Said();
    }
};

std::string Names(std::initializer_list<UIEventType> types) {
    std::string names;
    for (UIEventType type : types) names += std::to_string(uint32_t(type)) + " ";
    return names;
}
using enum UIEventType;

}  // namespace

TEST(UIEvents, AreOfferedInFifteenFramesUnlessTaken) {
    PressStage<CustomButton> stage;
    stage.screen->ignores = true;
    stage.Tap({50, 50});
    for (int i = 0; i < 20; ++i) stage.Frame();
    // Tap has already taken the first offer away, so 14 of the 15 are left; the 20 frames go past
    // the last.
    EXPECT_EQ(stage.Said().size(), 14 * std::string("offered ").size());

    // What a handler raises comes in the next frame; what waits for a sleeping screen is dropped.
    stage.screen->ignores = false;
    stage.screen->onEvent = [&](UIEvent& event) {
        if (event.eventType == On) UIEventController::Instance().EnqueueUIEvent(stage.Element(), Off);
    };
    EXPECT_EQ(stage.Tap({50, 50}), Names({On}));
    stage.Frame();
    EXPECT_EQ(stage.Said(), Names({Off}));
    UIEventController::Instance().EnqueueUIEvent(stage.Element(), Off);
    stage.root.SetActive(false);
    stage.Frame();
    stage.root.SetActive(true);
    stage.Frame();
    EXPECT_EQ(stage.Said(), "");
}

TEST(UIEvents, OfAHeldButton) {
    using enum CustomButton::LongPress;
    // A disabled button reports its steps under Disable names if it was set with the Ex call;
    // without Ex it says nothing, as `silent` shows. Oneshot ends the press itself, so lifting the
    // finger adds nothing.
    for (auto [mode, interactable, expected] : {
             std::tuple{None, true, "| " + Names({On})},
             std::tuple{Keep, true, Names({PressLong}) + "| " + Names({PressExit})},
             std::tuple{Oneshot, true, Names({PressLong, PressExit}) + "| "},
             std::tuple{Keep, false, Names({DisablePressLong}) + "| " + Names({DisablePressExit})},
             std::tuple{None, false, "| " + Names({DisableOn})},
         }) {
        PressStage<CustomButton> stage;
        stage.control->longPressStatus = mode;
        stage.Element().SetButtonInteractableEx(interactable);
        EXPECT_EQ(stage.Hold(1), expected) << int(mode) << interactable;
    }
    PressStage<CustomButton> silent;
    silent.Element().SetButtonInteractable(false);
    EXPECT_EQ(silent.Hold(0.1f), "| ");

    PressStage<CustomButton> hidden;  // under the finger
    hidden.control->longPressStatus = Keep;
    hidden.input.FingerDown(0, {50, 50});
    hidden.Frame();
    // Hiding ends the press. If it were kept, the button would report a long press once it is
    // shown again for a second.
    hidden.Element().SetActive(false);
    hidden.input.FingerUp(0, {50, 50});
    hidden.Frame();
    hidden.Element().SetActive(true);
    hidden.Pass(1);
    EXPECT_EQ(hidden.Said(), "");
}

TEST(UIEvents, OfAHeldTrigger) {
    PressStage<EventTrigger> stage;
    EXPECT_EQ(stage.Hold(0.5f), "| " + Names({On}));
    EXPECT_EQ(stage.Hold(2), Names({PressLong}) + "| " + Names({PressExit}));
    // Repeats take the place of PressLong: 1.2 seconds bring three.
    stage.Element().SetActiveUIEvent(PressRepeat, true);
    EXPECT_EQ(stage.Hold(1.2f), Names({PressRepeat, PressRepeat, PressRepeat}) + "| " + Names({PressExit}));
    stage.input.FingerDown(0, {50, 50});
    stage.Frame();
    // 150 is outside the control, which ends at 100, so the press is left and lifting is no click.
    stage.input.FingerMove(0, {150, 50});
    stage.Frame();
    stage.input.FingerUp(0, {150, 50});
    stage.Frame();
    EXPECT_EQ(stage.Said(), Names({PressExit}));
}

TEST(UIEvents, OfTogglesSlidersAndSwipes) {
    PressStage<CustomToggle> custom;
    EXPECT_EQ(custom.Tap({50, 50}), Names({On}));
    // Raises no event, but does turn the toggle off, so the next tap turns it on again.
    custom.Element().ToggleSilently(false);
    EXPECT_EQ(custom.Tap({50, 50}), Names({On}));
    EventSystemController::Instance().SetEnabled(false, "test");
    EXPECT_EQ(custom.Tap({50, 50}), "");
    EXPECT_TRUE(custom.control->IsOn()) << "a refused tap leaves it as it is";

    PressStage<Toggle> plain;
    EXPECT_EQ(plain.Tap({50, 50}), Names({On}));
    plain.Element().ToggleSilently(false);
    plain.Frame();
    EXPECT_EQ(plain.Said(), "");

    PressStage<Slider> slider;
    float value = 0;
    slider.screen->onEvent = [&](UIEvent& event) { value = event.value; };
    EXPECT_EQ(slider.Tap({25, 50}), Names({OnValueChanged}));
    // A tap at 25 of a width of 100.
    EXPECT_EQ(value, 0.25f);

    PressStage<Swipe> swipe;
    swipe.input.FingerDown(0, {90, 50});
    swipe.input.FingerMove(0, {10, 50});
    swipe.Frame();
    EXPECT_EQ(swipe.Said(), Names({SwipeLeft}));
}

TEST(UIEvents, InputWaitsForTheAnswerToAClick) {
    PressStage<CustomButton> stage;
    // Added before the copy is made, so the copy has the tween too. Its 0.5 seconds are how long
    // the input stays off.
    stage.AddTween("Control", "Decide", 0.5f);
    UIElementObject copy = stage.screen->DuplicateObject(stage.id, 0);
    // The copy now covers 300 to 400 in height, so a tap at 350 meets it and one at 50 the first
    // control.
    copy.SetPos({0, 300});
    copy.SetActiveUIEvent(OnAnimationEnd, true);
    EXPECT_EQ(stage.Tap({50, 350}), "2#0 ");
    EXPECT_FALSE(stage.IsInputOn());
    EXPECT_EQ(stage.Tap({50, 50}), "");
    stage.Pass(0.6f);
    EXPECT_EQ(stage.Said(), "8#0 ");
    EXPECT_TRUE(stage.IsInputOn());

    stage.Tap({50, 350});
    EXPECT_FALSE(stage.IsInputOn());
    // The copy goes in the middle of its animation, and its lock has to go with it at once, with
    // no frame between.
    stage.screen->DeleteDuplicateObject(stage.id, 0);
    EXPECT_TRUE(stage.IsInputOn()) << "nobody is left to give it back";
}

TEST(InputLocks, AreCountedAndCanBePutAside) {
    ScreenStage stage;
    auto& input = EventSystemController::Instance();
    input.SetEnabled(false, "a");
    input.SetEnabled(false, "a");
    // One of two locks is given back, so the other still holds.
    input.SetEnabled(true, "a");
    EXPECT_FALSE(input.Enabled());
    input.FixedEnabled(false, "t");
    input.RecordReference();
    EXPECT_TRUE(input.Enabled());
    input.SetEnabled(false, "b");
    input.RecordReference();
    EXPECT_TRUE(input.Enabled());
    input.ResetEvent(9);
    // Locks a and b are gone with the reset. What comes back is t alone, so giving that back is
    // enough.
    input.RestoreReference();
    EXPECT_FALSE(input.Enabled());
    input.FixedEnabled(true, "t");
    EXPECT_TRUE(input.Enabled()) << "a change of the screen gives back all but the fixed keys";
}

// Also those that nobody saw when it began.
TEST(CustomButtons, LookUnusableWhenTheyAre) {
    ScreenStage stage;
    const uint64_t id = stage.Put<CustomButton>("Button", {0, 0, 100, 100});
    stage.AddTween("Button", "Disabled", 0.1f);
    SceneObject& object = *stage.canvas.Find("Button");
    object.Get<TweenAlpha>()->from = 1;
    object.Get<TweenAlpha>()->to = 0.5f;
    stage.Open();
    const UIElementObject button = stage.screen->GetElement(id);
    // Hidden, the button must still stand at the end of its tween, 0.5, when it is shown again.
    for (const bool isSeen : {true, false}) {
        button.SetActive(isSeen);
        button.SetButtonInteractable(false);
        stage.Pass(0.3f);
        button.SetActive(true);
        stage.Frame();
        EXPECT_EQ(object.Get<EmptyGraphic>()->color.a, 0.5f);
        button.SetButtonInteractable(true);
        EXPECT_EQ(object.Get<EmptyGraphic>()->color.a, 1);
    }
}

TEST(CustomButtons, LookFreeOnceTheyWereHiddenUnderAFinger) {
    ScreenStage stage;
    const uint64_t id = stage.Put<CustomButton>("Button", {0, 0, 100, 100});
    SceneObject& object = *stage.canvas.Find("Button");
    // Press ends at 0.5 and Release at 1, so the alpha tells whether the button still looks
    // pressed.
    for (const auto& [group, from, to] : {std::tuple("Press", 1.f, 0.5f), {"Release", 0.5f, 1.f}}) {
        auto& tween = object.Add<TweenAlpha>();
        tween.tweenGroup = group;
        tween.duration = 0.1f;
        tween.from = from;
        tween.to = to;
    }
    stage.Open();
    stage.input.FingerDown(0, {50, 50});
    stage.Pass(0.3f);
    EXPECT_EQ(object.Get<EmptyGraphic>()->color.a, 0.5f);
    stage.screen->GetElement(id).SetActive(false);
    stage.Frame();
    stage.input.FingerUp(0, {50, 50});
    stage.Frame();
    stage.screen->GetElement(id).SetActive(true);
    stage.Frame();
    EXPECT_EQ(object.Get<EmptyGraphic>()->color.a, 1);
}

TEST(BackKey, GoesToWhatWasOpenedLast) {
    PressStage<CustomButton> stage;
    auto& keys = SceneObjectSingleton<InputBackKeyController>::Instance();
    const uint64_t dialog = stage.id;
    // The index tells the two apart in the notes: none for `below`, #0 for `above`.
    UIElementObject below = stage.Element(), above = stage.screen->DuplicateObject(dialog, 0);
    auto press = [&](int frames = 1) {
        stage.input.KeyDown(Key::Back);
        for (int i = 0; i < frames; ++i) stage.Frame();
        stage.input.KeyUp(Key::Back);
        stage.Frame();
        stage.Frame();
        return stage.Said();
    };
    const std::string back = std::to_string(uint32_t(UIEventType::BackKey));
    EXPECT_EQ(press(), "");
    BackKeyElementRegister screen;
    screen.Add(below);
    {
        BackKeyElementRegister opened;
        opened.Add(above);
        EXPECT_EQ(press(), back + "#0 ");
        // `below` is registered already; adding it again moves it to the top. The key, held for 30
        // frames, still counts once.
        keys.Add(below);
        EXPECT_EQ(press(30), back + " ");
    }
    // `opened` took `above` with it at the end of its block.
    EXPECT_EQ(press(), back + " ");
    {
        const auto opened = keys.Hold(above);
        keys.Remove(above);  // another's
        EXPECT_EQ(press(), back + "#0 ");
        auto paused = keys.Hold();
        // A hold without an element stops the key, also for what is added after it, but not for a
        // later hold such as `question`.
        keys.Add(below);
        EXPECT_EQ(press(), "");
        const auto question = keys.Hold(above);
        EXPECT_EQ(press(), back + "#0 ");
        paused = nullptr;
        keys.Add(below);
        EXPECT_EQ(press(), back + " ") << "a screen that was opened from a dialog";
        const int place = keys.TakePlace();
        const auto later = keys.Hold(above);
        // The place was taken before `later`, so `below` goes in under it although it is added
        // afterwards.
        keys.Add(below, place);
        EXPECT_EQ(press(), back + "#0 ") << "a menu that came back below the dialog";
    }
    EXPECT_EQ(press(), back + " ");
    EventSystemController::Instance().SetEnabled(false, "a");
    EXPECT_EQ(press(), "");
}
