/*
 * Builds a standing figure with a shadow inside a rectangle, and brings it back to its resting
 * motion after any other that ends. Show makes the objects and starts "Stay"; Play fades to
 * another motion, and Update watches for its end.
 */
#include "ui/widgets/LivingFigure.h"

#include "engine/draw/Pictures.h"
#include "engine/ui/Animator.h"
#include "engine/ui/Figure.h"

namespace Orvane {
namespace {

constexpr const char* ObjectName = "Figure";
constexpr float Height = 1.95f;     // of a person with a hat, in units of figures
constexpr float ShadowWidth = 1.1f;
constexpr float FadeSeconds = 0.15f;

}  // namespace

LivingFigure* LivingFigure::Show(SceneObject& place, std::string_view name, bool looksLeft) {
    if (SceneObject* former = place.Find(ObjectName)) former->Destroy();
    const auto figure = GetFigure(name);
    if (!figure) return nullptr;
    SceneObject& object = place.AddChild(ObjectName);
    // A place 390 high gives a scale of 200, so that 1.95 units fill it.
    const float scale = place.GetRect().height / Height;
    object.Place([&](Placement& at) {
        at.anchorMin = at.anchorMax = {0.5f, 0};
        // A negative width mirrors the figure, which turns it to the left.
        at.scale = {looksLeft ? -scale : scale, scale, 1};
    });
    SceneObject& ground = object.AddChild("Shadow");
    auto& shadow = ground.Add<SpriteRenderer>();
    shadow.sprite = GetPicture("light/glow");
    shadow.color = {0, 0, 0, 0.6f};
    // Dividing by the picture's width in units makes the shadow 1.1 wide whatever picture is used:
    // 220 pixels at 100 per unit need a scale of 0.5.
    ground.SetLocalScale(Vector3{1, 0.16f, 1} * (ShadowWidth * shadow.sprite->pixelsPerUnit / shadow.sprite->area.width));
    SceneObject& body = object.AddChild("Body");
    AddFigure(body, *figure);
    body.Get<FigureGraphic>()->catchesTouches = false;
    shadow.catchesTouches = false;
    body.Add<Animator>(GetMotions(figure->kind)).CrossFade("Stay", 0, looksLeft ? 0.4f : 0);  // two who face each other do not blink as one
    return &object.Add<LivingFigure>();
}

void LivingFigure::Play(std::string_view motion) {
    if (auto* animator = GetSceneObject()->GetBelow<Animator>()) animator->CrossFade(motion, FadeSeconds);
}

void LivingFigure::Update() {
    auto* animator = GetSceneObject()->GetBelow<Animator>();
    if (!animator || !animator->GetMotion()) return;
    // A motion that repeats has no end and goes on until the next Play.
    const bool repeats = animator->GetMotion()->end == Motion::End::Repeats;
    if (!repeats && animator->GetNormalizedTime() >= 1) Play("Stay");
}

}  // namespace Orvane
