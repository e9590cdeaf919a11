// What moves in the user interface: a tween carries one property of its object from one value to another.
// Tweens lie idle (disabled) until somebody plays them; most belong to a group, which
// UIAnimationController plays by its name.
#pragma once

#include "engine/Curve.h"
#include "engine/Event.h"
#include "engine/SceneObject.h"

namespace Orvane {

// What a scene says about a tween. Its copies keep this, and not how far the tween has come.
struct TweenSettings {
    enum class Method { Linear, EaseIn, EaseOut, EaseInOut, BounceIn, BounceOut };
    enum class Style { Once, Loop, PingPong };

    std::string tweenGroup;
    float delay = 0, duration = 1;  // in seconds; without duration it ends inside `Play`
    Method method = Method::Linear;
    Style style = Style::Once;
    bool steeperCurves = false;
    bool ignoreTimeScale = false;
    std::shared_ptr<const Curve> animationCurve = Curve::Straight();  // applied after the method; may be none
};

class UITweener : public Component, public TweenSettings {
public:
    UITweener() { SetEnabled(false); }
    UITweener(const UITweener& other) : Component(other), TweenSettings(other) {}

    Event<> onFinished;  // told once: listeners that want the next end too come again
    static UITweener* current;  // the one whose listeners are being told

    virtual void Play(bool forward);
    void PlayForward() { Play(true); }
    void PlayReverse() { Play(false); }
    void Toggle();  // back when it has left its start, else forward
    virtual void ResetToBeginning();  // of its present direction

    void Sample(float factor, bool isFinished);
    float GetFactor() const { return factor; }
    void SetFactor(float newFactor) { factor = Clamp01(newFactor); }  // does not sample
    float GetAmountPerDelta();  // change of the factor in a second, negative on the way back

    // Takes over how far another one has come, so that both move in phase.
    void SynchronizeThisWith(UITweener& source);

    // Starts a tween that belongs to no group, which is added when there is none.
    template <class T>
    static T& Begin(SceneObject& object, float duration) {
        T* tween = nullptr;
        for (const auto& component : object.GetComponents())
            if (T* found = dynamic_cast<T*>(component.get()); found && found->tweenGroup.empty()) {
                tween = found;
                break;
            }
        if (!tween) tween = &object.Add<T>();
        tween->Restart(duration);
        return *tween;
    }
    // From the present value:  UITweener::Begin<TweenAlpha>(object, 0.3f, 0);
    template <class T>
    static T& Begin(SceneObject& object, float duration, const typename T::Value& to) {
        T& tween = Begin<T>(object, duration);
        tween.from = tween.GetValue();
        tween.to = to;
        if (duration <= 0) {
            tween.Sample(1, true);
            tween.SetEnabled(false);
        }
        return tween;
    }

protected:
    virtual void OnUpdate(float factor, bool isFinished) = 0;

    void OnStart() override { Step(); }
    void Update() override { Step(); }
    void OnDisable() override { started = false; }
    Orvane::Schedule WhenToRun() const override { return {.update = Order::Tweens}; }
    void Step();

private:
    void Restart(float newDuration);
    void Finish();
    double GetClock() const;
    float Ease(float value) const;

    bool started = false;
    double startTime = 0;  // when the delay is over
    float factor = 0;
    float amountPerDelta = 1000;
    float amountDuration = 0;  // for which it was computed
};

// The component that an animation changes, looked up on first use. A copy looks up its own.
template <class T>
class Target {
public:
    Target() = default;
    Target(const Target&) {}
    Target& operator=(const Target&) = delete;

    T* In(const Component& owner) {
        return Find([&] { return owner.GetSceneObject()->Get<T>(); });
    }
    template <class Look>
    T* Find(Look&& look) {
        if (!found) found = look();
        return found.Get();
    }

private:
    Ref<T> found;
};

// A tween between two values; `Self` has GetValue() and SetValue(value). A curve may carry the value
// beyond both ends, unless it is `clamped`.
template <class Self, class T, bool clamped = false>
class ValueTween : public ComponentOf<Self, UITweener> {
public:
    using Value = T;
    explicit ValueTween(T rest) : from(rest), to(rest) {}
    T from, to;

protected:
    void OnUpdate(float factor, bool) override { static_cast<Self&>(*this).SetValue(Lerp(from, to, clamped ? Clamp01(factor) : factor)); }
};

}  // namespace Orvane
