/*
 * Keeps up to four frozen copies of the actor's model in a ring and fades them by age.
 * SetAfterImage starts it afresh or asks it to stop; LateUpdate then goes on until the last copy
 * has faded and switches the component off itself. It works on the ActorProxy of its own scene
 * object.
 */
#include "battle_view/graphics/AfterImage.h"

#include "battle_view/graphics/ActorProxy.h"
#include "battle_view/graphics/SortingLayer.h"
#include "engine/World.h"
#include "engine/ui/Figure.h"

namespace Orvane {

void AfterImage::SetAfterImage(bool isEnabled) {
    requestStop = !isEnabled;
    if (!isEnabled) return;
    Clear();
    deltaTime = 0;
    currentIndex = 0;
    SetEnabled(true);
}

void AfterImage::Clear() {
    for (Ghost& ghost : ghosts)
        if (ghost.object) ghost.object->Destroy();
}
// The images hang on the parent, so they would outlive this object.
void AfterImage::OnDestroy() { Clear(); }

void AfterImage::LateUpdate() {
    ActorProxy* actor = GetSceneObject()->Get<ActorProxy>();
    if (!actor) return;
    // With the default values this is 0.05 * (0 + 4) = 0.2 seconds, about the time until a slot is
    // used again. An image aged 0.1 then has alpha 0.375.
    const float step = GetWorld().deltaTime, life = updateFrequency * (fadeParameter + float(ghosts.size()));
    bool isAnyLeft = false;
    for (Ghost& ghost : ghosts) {
        if (!ghost.object) continue;
        ghost.age += step;
        const float alpha = life > 0 ? 0.75f * (1 - ghost.age / life) : 0;
        if (alpha <= 0) {
            ghost.object->Destroy();
            continue;
        }
        isAnyLeft = true;
        for (SceneObject* model : ghost.object->GetChildren())
            if (auto* graphic = model->Get<FigureGraphic>()) graphic->color = {color.r, color.g, color.b, alpha};
    }
    if (requestStop) {
        if (isAnyLeft) return;
        actor->SetRenderMode(ActorRenderMode::Default);
        return SetEnabled(false);
    }
    // Repeated each frame, so a model replaced meanwhile also gets its rank.
    actor->SetRenderMode(ActorRenderMode::RelatedFront);
    if ((deltaTime += step) < updateFrequency) return;
    // The excess is dropped: frames of 0.03 seconds make an image every second frame, and never
    // two in one.
    deltaTime = 0;
    Freeze(*actor, ghosts[currentIndex]);
    currentIndex = (currentIndex + 1) % ghosts.size();
}

void AfterImage::Freeze(const ActorProxy& actor, Ghost& ghost) const {
    SceneObject* model = actor.GetModelTransform();
    if (!model || !GetSceneObject()->GetParent()) return;
    if (ghost.object) ghost.object->Destroy();
    // A sibling of the actor, so that the image stays behind when the actor moves on.
    SceneObject& place = GetSceneObject()->GetParent()->AddChild("after image");
    place.SetPosition(GetSceneObject()->GetPosition());
    place.Add<WorldGroup>().layer = SortingLayer::Default;
    SceneObject& frozen = model->Copy();
    frozen.SetParent(&place);
    // Otherwise the copy would go on moving instead of holding its pose.
    if (auto* animator = frozen.Get<ActorAnimator>()) animator->SetEnabled(false);
    ghost = {&place, 0};
}

}  // namespace Orvane
