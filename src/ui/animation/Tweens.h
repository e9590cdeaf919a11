// The tweens of single values. Without the component that they change they read a neutral value and
// change nothing.
#pragma once

#include "engine/ui/Camera.h"
#include "engine/ui/Graphics.h"
#include "ui/animation/UITweener.h"

namespace Orvane {

// Fades the canvas group of its object, else its graphic, else the first graphic seen below it. A graphic
// that cannot be seen is switched off, so that it catches no touches.
class TweenAlpha : public ValueTween<TweenAlpha, float, true> {
public:
    TweenAlpha() : ValueTween(1) {}
    float GetValue() const;
    void SetValue(float alpha);

protected:
    void OnCreate() override;

private:
    Graphic* GetGraphic() const;
    void Show(bool visible);
    mutable Target<CanvasGroup> group;
    mutable Target<Graphic> graphic;
};

// Colours its object's graphic, else the first graphic seen below it.
class TweenColor : public ValueTween<TweenColor, Color, true> {
public:
    TweenColor() : ValueTween(Color{}) {}
    Color GetValue() const;
    void SetValue(Color color);

private:
    mutable Target<Graphic> graphic;
};

class TweenScale : public ValueTween<TweenScale, Vector3> {
public:
    TweenScale() : ValueTween({1, 1, 1}) {}
    Vector3 GetValue() const { return GetSceneObject()->GetPlacement().scale; }
    void SetValue(Vector3 scale);

protected:
    void OnCreate() override { SetValue(GetValue()); }
};

class TweenRotation : public ValueTween<TweenRotation, Vector3> {
public:
    TweenRotation() : ValueTween({}) {}
    bool quaternionLerp = false;  // the short way round; else each angle by itself

    Vector3 GetValue() const { return GetSceneObject()->GetPlacement().rotation.ToEuler(); }  // in degrees
    void SetValue(Vector3 angles) { GetSceneObject()->SetLocalRotation(Quaternion::FromEuler(angles)); }

protected:
    void OnUpdate(float factor, bool isFinished) override;
};

// Whole units of a rectangle's width or height; the other side stays.
template <float Vector2::* side>
class SizeTween : public ValueTween<SizeTween<side>, float> {
public:
    SizeTween() : ValueTween<SizeTween, float>(100) {}
    float GetValue() const { return std::trunc(this->GetSceneObject()->GetRect().Size().*side); }
    void SetValue(float value) {
        Vector2 size = this->GetSceneObject()->GetRect().Size();
        size.*side = std::nearbyint(value);
        this->GetSceneObject()->SetSize(size);
    }
};
using TweenWidth = SizeTween<&Vector2::x>;
using TweenHeight = SizeTween<&Vector2::y>;

// A plain number of another component on its object.
template <class Part, float Part::* number, int rest, bool clamped = false>
class NumberTween : public ValueTween<NumberTween<Part, number, rest, clamped>, float, clamped> {
public:
    NumberTween() : ValueTween<NumberTween, float, clamped>(rest) {}
    float GetValue() const {
        const Part* found = part.In(*this);
        return found ? found->*number : 0;
    }
    void SetValue(float value) {
        if (Part* found = part.In(*this)) found->*number = value;
    }

private:
    mutable Target<Part> part;
};
using TweenFOV = NumberTween<Camera, &Camera::fieldOfView, 45>;
using TweenOrthoSize = NumberTween<Camera, &Camera::orthographicSize, 1>;
using TweenFill = NumberTween<Image, &Image::fillAmount, 1, true>;

// Brings its object to where another one stands, turned and scaled like that.
class TweenTransform : public ComponentOf<TweenTransform, UITweener> {
public:
    Ref<SceneObject> from, to;  // without `from`, from where it stands at first
    bool parentWhenFinished = false;

protected:
    void OnUpdate(float factor, bool isFinished) override;
    void OnCopied(const CopyMap& copies) override;

private:
    struct Place {
        Vector3 position, scale;
        Quaternion rotation;
    };
    static Place GetPlace(const SceneObject& object);
    std::optional<Place> first;
};

}  // namespace Orvane
