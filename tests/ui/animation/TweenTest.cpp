/*
 * Runs the tweens frame by frame and checks their values, their ends and what they change.
 * TweenNumber makes the bare course of a tween visible, and the fixture supplies a world and one
 * object to put tweens on. The common rules come first: delay, end, repetition, easing and reuse.
 * After them come the tweens for sizes, positions, particles, timelines and scroll views, and
 * finally the exact number of frames a run takes.
 */
#include "engine/World.h"
#include "engine/ui/Particles.h"
#include "ui/animation/TweenParticle.h"
#include "ui/animation/TweenPosition.h"
#include "ui/animation/TweenScrollHold.h"
#include "ui/animation/TweenTimeline.h"
#include "ui/animation/Tweens.h"

using namespace Orvane;

namespace {

struct Tweens : testing::Test {
    World world;
    // Made from the world, so it has to be declared after it.
    SceneObject& object = world.OpenScene("One").AddRoot("Root");
    void Frames(int count, float seconds = 0.1f) {
        while (count-- > 0) world.Frame(seconds);
    }
};

// Shows the factor that a tween has reached.
class TweenNumber : public ValueTween<TweenNumber, float> {
public:
    TweenNumber() : ValueTween(0) { to = 1; }
    float GetValue() const { return value; }
    void SetValue(float newValue) { value = newValue; }
    // Lies outside the way from 0 to 1, so -1 proves that no value has been set yet.
    float value = -1;
};

}  // namespace

TEST_F(Tweens, WaitsRunsEndsAndTellsOnce) {
    auto& tween = object.Add<TweenNumber>();
    Frames(2);
    EXPECT_EQ(tween.value, -1);  // idle until somebody plays it
    tween.delay = 0.25f;
    tween.duration = 0.4f;
    int ends = 0;
    // A listener hears one end and is then forgotten, which is why the way back below leaves the
    // count at 1.
    tween.onFinished.Add(&tween, [&] { ++ends; });
    tween.ResetToBeginning();
    tween.PlayForward();
    Frames(2);
    EXPECT_EQ(tween.value, 0);
    Frames(2);
    // The two frames after the delay add a whole step each, 0.1 / 0.4 = 0.25, which makes 0.5. The
    // part of a frame that the delay still covered is not taken off.
    EXPECT_NEAR(tween.value, 0.5f, 0.001f);
    Frames(3);
    EXPECT_TRUE(tween.value == 1 && !tween.IsEnabled() && ends == 1);
    tween.PlayReverse();
    Frames(12);
    // What has ended stands at its curve's end, whatever its direction.
    EXPECT_TRUE(tween.value == 1 && tween.GetFactor() == 0 && !tween.IsEnabled() && ends == 1);
}

TEST_F(Tweens, WithoutDurationItEndsInsidePlay) {
    auto& tween = object.Add<TweenNumber>();
    tween.duration = 0;
    int ends = 0;
    tween.onFinished.Add(&tween, [&] {
        // Points to the tween while its listeners are called, and is null again afterwards.
        EXPECT_EQ(UITweener::current, &tween);
        if (++ends > 1) return;
        // Added during the end that is being told, so it has to wait for a later one: neither this
        // end nor the nested one may reach it, and Play(true) below does.
        tween.onFinished.Add(&tween, [&] { ++ends; });
        tween.Play(false);  // ends inside its own end, which tells nobody
        EXPECT_EQ(ends, 1);
    });
    tween.Play(false);
    EXPECT_TRUE(tween.value == 1 && !tween.IsEnabled() && ends == 1);
    tween.Play(true);
    EXPECT_EQ(ends, 2);
    EXPECT_EQ(UITweener::current, nullptr);
}

TEST_F(Tweens, TurnAndRepeat) {
    auto& back = object.Add<TweenNumber>();
    auto& again = object.Add<TweenNumber>();
    for (TweenNumber* tween : {&back, &again}) tween->duration = 0.08f;
    back.style = UITweener::Style::PingPong;
    again.style = UITweener::Style::Loop;
    back.Play(true);
    again.Play(true);
    // Time stands still while the tweens start, so the next frame is their first real step.
    world.timeScale = 0;
    Frames(1);  // the first frame starts them
    world.timeScale = 1;
    Frames(1);
    // A step of 0.1 / 0.08 = 1.25 overshoots by 0.25. PingPong turns back to 0.75, and Loop goes
    // on from 0.25.
    EXPECT_NEAR(back.value, 0.75f, 0.001f);
    EXPECT_NEAR(again.value, 0.25f, 0.001f);
    EXPECT_LT(back.GetAmountPerDelta(), 0);
    Frames(1, 0.08f);
    // A whole step back from 0.75 gives -0.25, which is reflected to 0.25 and turns the direction
    // forward again.
    EXPECT_NEAR(back.value, 0.25f, 0.001f);
    EXPECT_GT(back.GetAmountPerDelta(), 0);
    EXPECT_NEAR(again.value, 0.25f, 0.001f);
}

TEST_F(Tweens, EaseAsTheirMethodSays) {
    using enum UITweener::Method;
    auto& tween = object.Add<TweenNumber>();
    // EaseIn is 1 - sin of the remaining quarter turn: at 0.5 it is 1 - 0.707107 = 0.292893, and
    // the steeper form squares that to 0.085786. EaseOut mirrors it, 1 - 0.085786 = 0.914214.
    // BounceOut is likewise 1 - BounceIn: 1 - 0.765625 = 0.234375.
    struct {
        UITweener::Method method;
        bool steeper;
        float at, value;
    } const cases[] = {
        {Linear, false, 0.3f, 0.3f},
        {EaseIn, false, 0.5f, 0.292893f},
        {EaseIn, true, 0.5f, 0.085786f},
        {EaseOut, false, 0.5f, 0.707107f},
        {EaseOut, true, 0.5f, 0.914214f},
        {EaseInOut, false, 0.25f, 0.090845f},
        {EaseInOut, true, 0.25f, 0.016506f},
        {EaseInOut, true, 0.75f, 0.983494f},
        {BounceIn, false, 0.3f, 0.681165f},
        {BounceIn, false, 0.5f, 0.765625f},
        {BounceIn, false, 1, 1},
        {BounceOut, false, 0.5f, 0.234375f},
    };
    for (const auto& one : cases) {
        tween.method = one.method;
        tween.steeperCurves = one.steeper;
        tween.Sample(one.at, false);
        // The tolerance is tight on purpose of the bounce at 0.3: it expects 7.5685 * 0.09 =
        // 0.681165, and the common factor 7.5625 would give 0.680625.
        EXPECT_NEAR(tween.value, one.value, 0.00002f) << int(one.method) << " at " << one.at;
    }
}

TEST_F(Tweens, MoveInPhaseWithAnother) {
    auto& first = object.Add<TweenNumber>();
    auto& second = object.Add<TweenNumber>();
    for (TweenNumber* tween : {&first, &second}) tween->style = UITweener::Style::PingPong;
    second.delay = 0.1f;
    first.Play(true);
    Frames(13);
    second.SynchronizeThisWith(first);
    // The first frame just starts the tween, so it has run for 1.2 of the 1.3 seconds. On its way
    // back it stands at 2 - 1.2 = 0.8.
    const double run = world.time - 0.1;
    EXPECT_NEAR(second.GetFactor(), 2 - run, 0.001);
    // The direction must be taken over too, or the two would part at once. The delay of the second
    // must not hold it back.
    EXPECT_TRUE(second.IsEnabled() && second.GetAmountPerDelta() < 0);
}

TEST_F(Tweens, BeginTakesATweenWithoutAGroup) {
    auto& in = object.Add<TweenScale>();
    in.tweenGroup = "In";
    auto& own = UITweener::Begin<TweenScale>(object, 0.2f, {2, 2, 2});
    // A tween that belongs to a group is left alone, and a new one is added.
    EXPECT_NE(&own, &in);
    // The second call takes up the tween that the first one made. Without duration it ends at
    // once, so the value can be read straight away.
    EXPECT_EQ(&UITweener::Begin<TweenScale>(object, 0, {0.0005f, -0.0009f, 0.0001f}), &own);
    // Tiny scales across and up are rounded to 0, here 0.0005 and -0.0009, while the depth is kept
    // as it is.
    EXPECT_EQ(own.GetValue(), Vector3(0, 0, 0.0001f));
}

TEST_F(Tweens, ACopyStartsAfresh) {
    object.Add<TweenScale>().Play(true);
    Frames(5);
    SceneObject& copy = object.Copy();
    // The original has run for five frames. Its copy is still playing, but from the start.
    EXPECT_EQ(copy.Get<TweenScale>()->GetFactor(), 0);
    EXPECT_TRUE(copy.Get<TweenScale>()->IsEnabled());
}

TEST_F(Tweens, PositionsFollowTheEdgesOfTheScreen) {
    GetScreen(world).size = {1600, 720};
    object.Add<Canvas>();
    SceneObject& panel = object.AddChild("Panel");
    // Stretched over the canvas, so that the panel's right edge is the screen's and the button
    // fixed to it moves along.
    panel.Place([](Placement& place) { place.anchorMin = {0, 0}, place.anchorMax = {1, 1}; });
    SceneObject& button = panel.AddChild("Button");
    button.Place([](Placement& place) { place.anchorMin = place.anchorMax = {1, 0.5f}; });
    auto& tween = button.Add<TweenPosition>();
    tween.from = {700, 0};
    tween.to = {600, 0};
    tween.duration = 0.2f;
    tween.ResetToBeginning();
    // The screen is 320 wider than 1280, and half of that lies on the right: 700 + 160 = 860. The
    // end moves likewise, from 600 to 760.
    EXPECT_EQ(button.GetLocalPosition(), Vector3(860, 0));
    tween.PlayForward();
    Frames(4);
    EXPECT_EQ(button.GetLocalPosition(), Vector3(760, 0));
}

TEST_F(Tweens, ChangeWhatTheyAreNamedAfter) {
    object.Place([](Placement& place) {
        place.hasRect = true;
        place.sizeDelta = {100, 50};
    });
    auto sample = [&](auto& tween, auto from, auto to, float factor) {
        tween.from = from;
        tween.to = to;
        tween.Sample(factor, false);
        return tween.GetValue();
    };
    EXPECT_EQ(sample(object.Add<TweenHeight>(), 100, 101, 0.5f), 100);  // halves go to the even side
    EXPECT_EQ(sample(object.Add<TweenWidth>(), 100, 101, 0.6f), 101);
    // Both tweens have written to the same rectangle, and neither has undone the other's side.
    EXPECT_EQ(object.GetRect().Size(), Vector2(101, 100));

    auto& fieldOfView = object.Add<TweenFOV>();
    EXPECT_EQ(sample(fieldOfView, 10, 30, 0.5f), 0);  // there is no camera
    // Added after the tween, which must find it without being made anew.
    object.Add<Camera>();
    EXPECT_EQ(sample(fieldOfView, 10, 30, 0.5f), 20);

    auto& turn = object.Add<TweenRotation>();
    // Angles are blended as numbers, the long way round: 10 + 340 / 4 = 95. With quaternionLerp
    // the short way of -20 degrees is taken: 10 - 5 = 5.
    EXPECT_NEAR(sample(turn, Vector3(0, 0, 10), Vector3(0, 0, 350), 0.25f).z, 95, 0.01f);
    turn.quaternionLerp = true;
    EXPECT_NEAR(sample(turn, Vector3(0, 0, 10), Vector3(0, 0, 350), 0.25f).z, 5, 0.01f);

    SceneObject& goal = object.AddChild("Goal");
    SceneObject& moved = object.AddChild("Moved");
    goal.SetLocalPosition({30, 40});
    auto& transform = moved.Add<TweenTransform>();
    transform.to = &goal;
    transform.parentWhenFinished = true;
    transform.Sample(0.5f, false);
    // No start was given, so the way begins where the object stands, at 0, and its middle is half
    // of {30, 40}.
    EXPECT_NEAR((moved.GetLocalPosition() - Vector3(15, 20)).Length(), 0, 0.001f);
    // Passing true marks the end, which is what hangs the object below its goal.
    transform.Sample(1, true);
    EXPECT_EQ(moved.GetParent(), &goal);
    EXPECT_NEAR(moved.GetLocalPosition().Length(), 0, 0.001f);
}

TEST_F(Tweens, HideWhatCannotBeSeen) {
    auto& graphic = object.AddChild("Picture").Add<EmptyGraphic>();
    auto& fade = object.Add<TweenAlpha>();
    fade.SetValue(0);
    EXPECT_FALSE(graphic.IsEnabled());
    fade.SetValue(0.5f);
    EXPECT_TRUE(graphic.IsEnabled() && graphic.color.a == 0.5f);
    // From here on the tween writes to the group's alpha and no longer switches the graphic off.
    // The tiny 0.0005 becomes 0.
    auto& group = object.Add<CanvasGroup>();
    fade.SetValue(0.0005f);
    EXPECT_TRUE(graphic.IsEnabled() && group.alpha == 0);
}

TEST_F(Tweens, ParticlesFlyWhileItRuns) {
    auto& particles = object.Add<Particles>();
    particles.burst = 3;
    auto& tween = object.Add<TweenParticle>();
    tween.duration = 0.5f;
    Frames(1);
    // The tween keeps the particles off until it is played.
    EXPECT_FALSE(particles.IsEnabled());
    tween.ResetToBeginning();
    tween.PlayForward();
    Frames(2);
    EXPECT_TRUE(particles.IsEnabled() && particles.IsPlaying());
    // Makes 0.8 seconds in all, well past the duration of 0.5.
    Frames(6);
    EXPECT_FALSE(particles.IsEnabled() || particles.IsPlaying() || tween.IsEnabled());
}

TEST_F(Tweens, ATimelineIsSeenWhileItRuns) {
    SceneObject& shown = object.AddChild("Shown");
    auto& director = object.Add<TimelineDirector>(std::make_shared<const Timeline>(ReadTimeline("timeline 0.5\nA", {})));
    auto& tween = object.Add<TweenTimeline>();
    // Taken over from the timeline's own length, not set by the test.
    EXPECT_EQ(tween.duration, 0.5f);
    EXPECT_FALSE(shown.IsActive());
    tween.PlayForward();
    Frames(3);
    EXPECT_TRUE(shown.IsActive());
    EXPECT_NEAR(director.GetTime(), 0.3, 0.01);
    Frames(5);
    EXPECT_TRUE(!shown.IsActive() && !tween.IsEnabled() && !director.IsPlaying());
    // After the end the director is wound back, ready for another run.
    EXPECT_EQ(director.GetTime(), 0);
}

TEST_F(Tweens, AScrollViewIsHeldWhileItRuns) {
    auto& holder = object.Add<ScrollPositionHolder>();
    holder.SetEnabled(false);
    auto& tween = object.Add<TweenScrollHold>();
    tween.duration = 0.2f;
    tween.PlayForward();
    // Held from within PlayForward, before a frame has passed.
    EXPECT_TRUE(holder.IsEnabled());
    Frames(4);
    EXPECT_FALSE(holder.IsEnabled());
}

TEST(TweenFrames, TakeAsManyFramesAsTheyHaveStepsToGo) {
    World world;
    SceneObject& object = world.OpenScene("One").AddRoot("Root");
    bool isTouched = false;
    UITweener* played = nullptr;
    // Plays the tween from inside a frame, as a touch would, rather than between two frames.
    world.AddMessageSource(Owner::Nobody(), [&] {
        if (std::exchange(isTouched, false)) played->PlayForward();
    });
    const auto count = [&](UITweener& tween) {
        tween.duration = 0.25f;
        tween.ResetToBeginning();
        played = &tween;
        isTouched = true;
        int frames = 0;
        // Both 1/64 and 0.25 are exact in binary, so the run is exactly 16 steps and no rounding
        // can shift the counts below.
        do world.Frame(1 / 64.f);
        while (++frames < 100 && tween.IsEnabled());
        return frames;
    };
    auto& scale = object.Add<TweenScale>();
    // The first run of the scale tween needs no extra frame for starting. Its second run takes one
    // more, and the offset tween does so from the beginning.
    EXPECT_EQ(16, count(scale));
    EXPECT_EQ(17, count(scale));
    auto& offset = object.Add<TweenOffsetPosition>();
    EXPECT_EQ(17, count(offset));
    EXPECT_EQ(17, count(offset));
}
