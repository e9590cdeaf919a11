/*
 * Loads a figure, and a second one for the right side if it is named, then builds an Actor from
 * the one that fits and passes calls on to it. Without an actor most calls do nothing, but a
 * visibility and a camera are kept and handed over in InstantiateActor. ReplaceModel destroys the
 * actor and builds another, so a pointer from GetActor or ChangeMaterial must not be held across
 * it. Colours, material, scale and rank live in the actor and start afresh with the new one.
 */
#include "battle_view/graphics/ActorProxy.h"

#include "battle_view/actors/Placement.h"
#include "engine/ui/Camera.h"
#include "engine/ui/Figure.h"

namespace Orvane {

// --- Its model

void ActorProxy::Initialize() {
    resource = CreateResource(actorResourceName + ".ab", actorResourceName);
    if (!actorFlipResourceName.empty()) flipResource = CreateResource(actorFlipResourceName + ".ab", actorFlipResourceName);
    isLoadEnd = false;
}

std::shared_ptr<const Figure> ActorProxy::ReadModel(const Resource& resource) {
    const auto asset = std::dynamic_pointer_cast<FigureAsset>(resource.GetResource());
    // A resource of another kind gives no figure, and Show then builds no actor.
    return asset ? asset->figure : nullptr;
}

void ActorProxy::Show() {
    figure = ReadModel(*resource);
    if (flipResource) flipFigure = ReadModel(*flipResource);
    if (auto own = GetFigure(isFlipped)) InstantiateActor(std::move(own));
    // Set even if no figure was found, so that whoever waits for the end of loading can go on.
    isLoadEnd = true;
}

void ActorProxy::InstantiateActor(std::shared_ptr<const Figure> shown) {
    // Read before the old actor is destroyed, because it is the old actor that knows it.
    const Vector3 place = GetInitialPos();
    const bool isFirst = !actor;
    if (actor) actor->GetSceneObject()->Destroy();
    actor = &GetSceneObject()->AddChild(actorResourceName).Add<Actor>(std::move(shown));
    actor->targetCamera = actorCamera;
    actor->Initialize(isFlipped);
    // Initialize notes where the actor stands now, which may be in the middle of a move; a
    // replaced model keeps the earlier starting place.
    if (!isFirst) actor->initialPos = place;
    ApplyModelOffsetY();
    if (onCreatedCallback) onCreatedCallback();
    // Comes after the callback, so a visibility asked for during loading wins over one set there.
    // It is used up here and does not touch later models.
    if (const auto isEnabled = std::exchange(reservedVisible, std::nullopt)) SetVisible(*isEnabled);
}

// It goes on with what it did.
void ActorProxy::ReplaceModel(std::shared_ptr<const Figure> other) {
    if (!actor || !other) return;
    const auto* before = actor->animator.Get();
    // Copied, since the old animator goes away with its actor in InstantiateActor.
    const std::string motion = before ? before->GetState() : "";
    const float time = before ? before->GetNormalizedTime() : 0;
    InstantiateActor(std::move(other));
    // Goes straight to the animator: the name came from an animator's state, so
    // GetAnimatorStateName must not translate it again.
    if (actor->animator) actor->animator->CrossFade(motion, 0, time);
}

std::string_view ActorProxy::GetKind() const { return actor ? actor->GetKind() : ""; }

float ActorProxy::GetModelOffsetY() const {
    const auto* offset = GetSceneObject()->GetAbove<Battle::ModelOffset>();
    return offset ? offset->y : 0;
}

void ActorProxy::ApplyModelOffsetY() {
    // An offset of nearly 0 changes nothing, so this does not bring a raised model down;
    // ResetModelOffsetY does.
    if (actor && std::abs(GetModelOffsetY()) > 0.001f) actor->SetOffsetY(GetModelOffsetY());
}
void ActorProxy::ResetModelOffsetY() {
    if (actor) actor->SetOffsetY(0);
}

// --- Its looks

void ActorProxy::SetVisible(bool isEnabled) {
    if (!actor) {
        // The last wish before the model is there counts.
        reservedVisible = isEnabled;
        return;
    }
    actor->SetVisible(isEnabled);
    for (auto& part : actor->morvaParts) part.SetVisible(isEnabled);
    // A second loop, so that no part is finalized before all of them have been told.
    for (auto& part : actor->morvaParts) part.OnFinalizeVisiblity();
}

void ActorProxy::ChangeSide(bool isRight) {
    if (actor) actor->ChangeSide(isRight);
}
void ActorProxy::SetControlColor(Color color) {
    if (actor) actor->controlColor = {color.r, color.g, color.b, actor->controlColor.a};
}
void ActorProxy::SetFadeColor(Color color) {
    if (actor) actor->fadeColor = {color.r, color.g, color.b, actor->fadeColor.a};
}
void ActorProxy::SetFadeColorAlpha(float alpha) {
    // Both are set because UpdateLook takes the fade's alpha below 1 and the control's otherwise:
    // after 0.3, a 1 in the fade alone would leave the model at 0.3.
    if (actor) actor->fadeColor.a = actor->controlColor.a = alpha;
}
void ActorProxy::MoveInitialPosition(Vector3 difference) {
    // Moves the remembered starting place, not the actor itself.
    if (actor) actor->initialPos += difference;
}

MaterialControl* ActorProxy::ChangeMaterial(MaterialType type) {
    if (!actor) return nullptr;
    actor->materialType = type;
    return &actor->materialControl;
}

void ActorProxy::SetRenderMode(ActorRenderMode mode) {
    if (!actor) return;
    switch (mode) {
        // Default resets the rank but leaves the actor before the veil if it was there;
        // ExcludeFromFadeEnd is what takes it back. The Related modes also keep that flag, and
        // change the rank from 1 at the back to 3 in front.
        case ActorRenderMode::Default: return actor->SetRank(0, actor->IsBeforeVeil());
        case ActorRenderMode::ExcludeFromFade: return actor->SetRank(0, true);
        case ActorRenderMode::ExcludeFromFadeEnd: return actor->SetRank(0, false);
        case ActorRenderMode::RelatedBack: return actor->SetRank(1, actor->IsBeforeVeil());
        case ActorRenderMode::RelatedMiddle: return actor->SetRank(2, actor->IsBeforeVeil());
        case ActorRenderMode::RelatedFront: return actor->SetRank(3, actor->IsBeforeVeil());
    }
}

void ActorProxy::SetGrayScaleMode(bool enable) {
    if (MaterialControl* control = ChangeMaterial(MaterialType::CharacterDrawGray)) control->grayScaleMode = enable;
}

void ActorProxy::SetActorScaleXY(float value) {
    if (actor) actor->SetActorScale(value);
}
void ActorProxy::SetActorCamera(Camera* camera) {
    // Kept here too, for a model that is still to come or that replaces this one.
    actorCamera = camera;
    if (actor) actor->targetCamera = camera;
}
void ActorProxy::SetDisableLookAt(bool disable) {
    if (actor) actor->disableLookAt = disable;
}
void ActorProxy::SetStayAnimationNameOnElementBlastTimeline(const std::string& name) {
    if (actor) actor->animationNameOnElementBlastTimeline = name;
}

void ActorProxy::SetMorvaPartRarity(int partIndex, bool isRare) {
    if (IsMorvaPartValid(partIndex)) actor->morvaParts[size_t(partIndex)].isRare = isRare;
}
void ActorProxy::ApplyAlreadyMorvaPartBroken(int partIndex) {
    if (IsMorvaPartValid(partIndex)) actor->morvaParts[size_t(partIndex)].ApplyAlreadyBroken();
}

// --- Its motions

ActorAnimator* ActorProxy::GetAnimator(bool isOffset) const { return actor && !isOffset ? actor->animator.Get() : nullptr; }

void ActorProxy::AnimatorCrossFade(bool isOffset, std::string_view stateName, float transitionDuration, int, float normalizedTime) {
    // There is no animator for an offset here, so such calls do nothing unless a derived class
    // supplies one. The layer is ignored.
    if (ActorAnimator* animator = GetAnimator(isOffset))
        animator->CrossFade(GetAnimatorStateName(stateName), transitionDuration, normalizedTime);
}

float ActorProxy::GetCurrentAnimatorFrame(bool isOffset) const {
    const ActorAnimator* animator = GetAnimator(isOffset);
    return animator ? animator->GetCurrentFrame() : -1;
}

void ActorProxy::ResetMotionSpeed() {
    if (ActorAnimator* animator = GetAnimator(false)) animator->speed = 1;
}

}  // namespace Orvane
