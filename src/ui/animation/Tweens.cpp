#include "ui/animation/Tweens.h"

namespace Orvane {
namespace {

constexpr float AlphaThreshold = 0.001f, ScaleThreshold = 0.001f;

Graphic* FindGraphic(const SceneObject& object) {
    Graphic* own = object.Get<Graphic>();
    return own ? own : object.GetBelow<Graphic>(false);
}

}  // namespace

Graphic* TweenAlpha::GetGraphic() const {
    return graphic.Find([&] { return FindGraphic(*GetSceneObject()); });
}

float TweenAlpha::GetValue() const {
    if (CanvasGroup* found = group.In(*this)) return found->alpha;
    Graphic* found = GetGraphic();
    return found ? found->color.a : 1;
}

void TweenAlpha::SetValue(float alpha) {
    if (CanvasGroup* found = group.In(*this))
        found->alpha = alpha;
    else if (Graphic* found = GetGraphic())
        found->color.a = alpha;
    Show(alpha >= AlphaThreshold);
}

void TweenAlpha::Show(bool visible) {
    // A mask cuts with its graphic, seen or not.
    if (Mask* mask = GetSceneObject()->Get<Mask>(); mask && mask->IsEnabled()) return;
    if (CanvasGroup* found = group.In(*this)) {
        if (!visible) found->alpha = 0;
    } else if (Graphic* found = GetGraphic()) {
        found->SetEnabled(visible);
    }
}

void TweenAlpha::OnCreate() {
    if (GetValue() <= AlphaThreshold) Show(false);
}

void TweenScale::SetValue(Vector3 scale) {
    auto flatten = [](float& length) {
        if (std::abs(length) < ScaleThreshold) length = 0;
    };
    flatten(scale.x);
    flatten(scale.y);
    GetSceneObject()->SetLocalScale(scale);
}

}  // namespace Orvane
