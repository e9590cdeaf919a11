/*
 * Reads and writes the values that the tweens move: alpha, colour, scale, rotation and a whole
 * placement. Alpha and colour look for their target through a shared search that prefers the
 * object's own graphic. Values close to zero are treated as zero for alpha and for the scale's x
 * and y.
 */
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
    if (CanvasGroup* found = group.In(*this)) found->alpha = alpha;
    else if (Graphic* found = GetGraphic()) found->color.a = alpha;
    // Comes after the value is written, because Show may replace it: a group at 0.0005 ends at
    // exactly 0, while a graphic keeps its alpha but is disabled.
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
    // Switches off what starts out transparent, before any step has run. Without a target the
    // value reads 1, so nothing happens.
    if (GetValue() <= AlphaThreshold) Show(false);
}

Color TweenColor::GetValue() const {
    Graphic* found = graphic.Find([&] { return FindGraphic(*GetSceneObject()); });
    return found ? found->color : Color::Black();
}

void TweenColor::SetValue(Color color) {
    if (Graphic* found = graphic.Find([&] { return FindGraphic(*GetSceneObject()); })) found->color = color;
}

void TweenScale::SetValue(Vector3 scale) {
    auto flatten = [](float& length) {
        // Compares the absolute length, so a mirrored scale such as -0.0005 becomes 0 too.
        if (std::abs(length) < ScaleThreshold) length = 0;
    };
    flatten(scale.x);
    flatten(scale.y);
    GetSceneObject()->SetLocalScale(scale);
}

void TweenRotation::OnUpdate(float factor, bool) {
    // From 0 to 350 degrees around one axis, Slerp turns back by 10, while the angles by
    // themselves run through all 350.
    if (quaternionLerp) GetSceneObject()->SetLocalRotation(Slerp(Quaternion::FromEuler(from), Quaternion::FromEuler(to), factor));
    else SetValue(Lerp(from, to, Clamp01(factor)));
}

TweenTransform::Place TweenTransform::GetPlace(const SceneObject& object) {
    Place place{object.GetPosition(), object.GetPlacement().scale, {}};
    for (const SceneObject* above = &object; above; above = above->GetParent())
        place.rotation = above->GetPlacement().rotation * place.rotation;
    return place;
}

void TweenTransform::OnUpdate(float factor, bool isFinished) {
    if (!to) return;
    SceneObject& object = *GetSceneObject();
    // Kept from the first step on, since later steps would otherwise start from where the tween
    // has already moved the object.
    if (!first) first = GetPlace(object);
    // Both ends are read again at each step, so the path follows them if they move.
    const Place start = from ? GetPlace(*from) : *first, end = GetPlace(*to);
    object.SetPosition(Lerp(start.position, end.position, factor));
    object.SetLocalScale(Lerp(start.scale, end.scale, factor));
    Quaternion above;
    if (object.GetParent()) above = GetPlace(*object.GetParent()).rotation;
    // Takes the parents' rotation out again: below a parent turned by 30 degrees, a world angle of
    // 90 around the same axis needs a local 60.
    object.SetLocalRotation(above.Inverse() * Slerp(start.rotation, end.rotation, factor));
    if (isFinished && parentWhenFinished) object.SetParent(to.Get());
}

void TweenTransform::OnCopied(const CopyMap& copies) {
    copies.Follow(from);
    copies.Follow(to);
    // A copy has to note its own starting place at its first step.
    first.reset();
}

}  // namespace Orvane
