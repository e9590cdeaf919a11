// The tweens of single values. Without the component that they change they read a neutral value and
// change nothing.
#pragma once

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

class TweenScale : public ValueTween<TweenScale, Vector3> {
public:
    TweenScale() : ValueTween({1, 1, 1}) {}
    Vector3 GetValue() const { return GetSceneObject()->GetPlacement().scale; }
    void SetValue(Vector3 scale);

protected:
    void OnCreate() override { SetValue(GetValue()); }
};

}  // namespace Orvane
