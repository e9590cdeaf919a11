/*
 * Moves a factor between 0 and 1 at the speed `amountPerDelta`, whose sign is the direction, and
 * shapes it by easing and curve into what OnUpdate receives. Play and the frame updates both go
 * through Step; a tween that runs once leaves it through Finish, which disables it and tells its
 * listeners. While `started` is false, the next Step sets the start time anew, delay included.
 */
#include "ui/animation/UITweener.h"

#include "engine/World.h"
#include "engine/ui/Graphics.h"

namespace Orvane {
namespace {

constexpr float HalfPi = 1.5707964f, TwoPi = 6.2831855f;

// Pieces of parabolas: each arc is lowest at its middle, and the last one reaches 1 at v = 1.
float Bounce(float v) {
    auto arc = [&](float middle, float height) { return 7.5625f * (v - middle) * (v - middle) + height; };
    if (v < 0.363636f) return 7.5685f * v * v;
    if (v < 0.727272f) return arc(0.545454f, 0.75f);
    if (v < 0.90909f) return arc(0.818181f, 0.9375f);
    return arc(0.9545454f, 0.984375f);
}

}  // namespace

UITweener* UITweener::current = nullptr;

double UITweener::GetClock() const { return ignoreTimeScale ? GetWorld().unscaledTime : GetWorld().time; }

float UITweener::GetAmountPerDelta() {
    if (duration == 0) return 1000;
    if (duration != amountDuration) {
        amountDuration = duration;
        // The speed follows a new duration while the direction stays: -2 at 0.5 seconds becomes
        // -0.25 at 4.
        amountPerDelta = std::copysign(1 / duration, amountPerDelta);
    }
    return amountPerDelta;
}

void UITweener::Play(bool forward) {
    amountPerDelta = std::abs(GetAmountPerDelta()) * (forward ? 1.f : -1.f);
    SetEnabled(true);
    Step();
}

void UITweener::Toggle() {
    amountPerDelta = factor > 0 ? -GetAmountPerDelta() : std::abs(GetAmountPerDelta());
    SetEnabled(true);
}

void UITweener::ResetToBeginning() {
    started = false;
    factor = GetAmountPerDelta() < 0 ? 1 : 0;
    Sample(factor, false);
}

void UITweener::Restart(float newDuration) {
    started = false;
    duration = newDuration;
    factor = 0;
    amountPerDelta = std::abs(GetAmountPerDelta());
    style = Style::Once;
    animationCurve = Curve::Straight();
    SetEnabled(true);
}

void UITweener::Step() {
    const double clock = GetClock();
    float delta = ignoreTimeScale ? GetWorld().unscaledDeltaTime : GetWorld().deltaTime;
    if (!std::exchange(started, true)) {
        startTime = clock + double(delay);
        // The first step adds no time, as the frame's delta lies before the start.
        delta = 0;
    }
    // Repeating tweens stand still while veiled; one that runs once goes on, since a group may
    // wait for its end.
    if (clock < startTime || (style != Style::Once && IsVeiled(*GetSceneObject()))) return;
    factor += duration == 0 ? 1 : GetAmountPerDelta() * delta;

    if (style == Style::Once) {
        if (duration == 0 || factor > 1 || factor < 0) return Finish();
    } else if (factor > 1) {
        // From 1.25 a loop goes on at 0.25, while ping-pong turns round at 0.75 and runs back.
        factor -= std::floor(factor);
        if (style == Style::PingPong) {
            factor = 1 - factor;
            amountPerDelta = -amountPerDelta;
        }
    } else if (factor < 0 && style == Style::PingPong) {
        factor = -factor - std::floor(-factor);
        amountPerDelta = -amountPerDelta;
    }
    Sample(factor, false);
}

void UITweener::Finish() {
    factor = Clamp01(factor);
    Sample(factor, true);
    // Disabled before the telling, so that a listener can play the tween again without being
    // undone.
    SetEnabled(false);
    // A listener may replay a tween without duration, which then ends in here again; it is not
    // told a second time from within.
    if (current == this || onFinished.IsEmpty()) return;
    struct Telling {
        UITweener* before;
        ~Telling() { current = before; }
    } telling{std::exchange(current, this)};
    const Event<> finished = onFinished.Take();
    finished();
}

float UITweener::Ease(float v) const {
    switch (method) {
        case Method::Linear: return v;
        case Method::EaseIn: v = 1 - std::sin(HalfPi * (1 - v)); return steeperCurves ? v * v : v;
        case Method::EaseOut: v = std::sin(HalfPi * v); return steeperCurves ? 1 - (1 - v) * (1 - v) : v;
        // At 0.25 this gives about 0.091, and about 0.017 with steeper curves.
        case Method::EaseInOut: {
            v -= std::sin(TwoPi * v) / TwoPi;
            if (!steeperCurves) return v;
            v = 2 * v - 1;
            const float rest = 1 - std::abs(v);
            return std::copysign(1 - rest * rest, v) * 0.5f + 0.5f;
        }
        case Method::BounceIn: return Bounce(v);
        case Method::BounceOut: return 1 - Bounce(1 - v);
    }
    return v;
}

void UITweener::Sample(float at, bool isFinished) {
    float value = Ease(Clamp01(at));
    // What has finished stands at the curve's end, also after playing backward.
    if (animationCurve) value = animationCurve->Evaluate(isFinished ? 1 : value);
    OnUpdate(value, isFinished);
}

void UITweener::SynchronizeThisWith(UITweener& source) {
    SetEnabled(source.IsEnabled());
    const float later = delay - source.delay;
    startTime = source.startTime + double(later);
    // With equal timing the state is copied as it is; otherwise it is worked out from the time
    // since this tween's own start.
    if (later == 0 && style == source.style && duration == source.duration) {
        started = source.started;
        factor = source.factor;
        amountPerDelta = source.GetAmountPerDelta();
        return;
    }
    const double clock = GetClock();
    started = clock > startTime;
    if (!started) return;
    factor = duration == 0 ? 1 : GetAmountPerDelta() * float(clock - startTime);
    const float passes = std::floor(factor);
    if (style == Style::Loop && factor > 1) factor -= passes;
    // An odd number of full passes means the way back: 3.25 gives 3 passes, a factor of 0.75 and a
    // negative speed.
    if (style == Style::PingPong) {
        const bool back = std::fmod(passes, 2.f) != 0;
        factor = back ? 1 - (factor - passes) : factor - passes;
        amountPerDelta = std::abs(amountPerDelta) * (back ? -1.f : 1.f);
    }
}

}  // namespace Orvane
