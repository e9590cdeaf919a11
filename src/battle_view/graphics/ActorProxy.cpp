#include "battle_view/graphics/ActorProxy.h"

#include "battle_view/actors/Placement.h"

namespace Orvane {

// --- Its model

void ActorProxy::Initialize() {
    resource = CreateResource(actorResourceName + ".ab", actorResourceName);
    if (!actorFlipResourceName.empty()) flipResource = CreateResource(actorFlipResourceName + ".ab", actorFlipResourceName);
    isLoadEnd = false;
}

void ActorProxy::Show() {
    auto asset = isFlipped && flipResource ? flipResource->GetResource() : nullptr;
    if (!asset) asset = resource->GetResource();
    if (const auto* found = dynamic_cast<const FigureAsset*>(asset.get())) InstantiateActor(figure = found->figure);
    isLoadEnd = true;
}

void ActorProxy::InstantiateActor(std::shared_ptr<const Figure> shown) {
    const Vector3 place = GetInitialPos();
    if (actor) actor->GetSceneObject()->Destroy();
    const bool isFirst = !actor;
    actor = &GetSceneObject()->AddChild(actorResourceName).Add<Actor>(std::move(shown));
    actor->Initialize(isFlipped);
    if (!isFirst) actor->initialPos = place;
    if (onCreatedCallback) onCreatedCallback();
    if (const auto isEnabled = std::exchange(reservedVisible, std::nullopt)) SetVisible(*isEnabled);
}

void ActorProxy::ReplaceModel(const ActorProxy& source) {
    if (source.figure) InstantiateActor(source.figure);
}
void ActorProxy::RestoreModel() {
    if (figure) InstantiateActor(figure);
}

Quaternion ActorProxy::GetRotationNotFlipped(const SceneObject&) const { return {}; }

float ActorProxy::GetModelOffsetY() const {
    const auto* offset = GetSceneObject()->GetAbove<Battle::ModelOffset>();
    return offset ? offset->y : 0;
}

// --- Its looks

void ActorProxy::SetVisible(bool isEnabled) {
    if (!actor) {
        reservedVisible = isEnabled;
        return;
    }
    actor->SetVisible(isEnabled);
    for (auto& part : actor->morvaParts) part.SetVisible(isEnabled);
    for (auto& part : actor->morvaParts) part.OnFinalizeVisiblity();
}

void ActorProxy::ChangeSide(bool isRight) {
    if (actor) actor->ChangeSide(isRight);
}
void ActorProxy::SetControlColor(Color color) {
    if (actor) actor->controlColor = color;
}
void ActorProxy::SetFadeColor(Color color) {
    if (actor) actor->fadeColor = {color.r, color.g, color.b, actor->fadeColor.a};
}
void ActorProxy::SetFadeColorAlpha(float alpha) {
    if (actor) actor->fadeColor.a = actor->controlColor.a = alpha;
}
void ActorProxy::MoveInitialPosition(Vector3 difference) {
    if (actor) actor->initialPos += difference;
}

MaterialControl* ActorProxy::ChangeMaterial(MaterialType type) {
    if (!actor) return nullptr;
    actor->materialType = type;
    return &actor->materialControl;
}

// --- Its motions

ActorAnimator* ActorProxy::GetAnimator(bool isOffset) const { return actor && !isOffset ? actor->animator.get() : nullptr; }

void ActorProxy::AnimatorCrossFade(bool isOffset, std::string_view stateName, float transitionDuration, int, float normalizedTime) {
    if (ActorAnimator* animator = GetAnimator(isOffset)) animator->CrossFade(GetAnimatorStateName(stateName), transitionDuration, normalizedTime);
}

float ActorProxy::GetCurrentAnimatorFrame(bool isOffset) const {
    const ActorAnimator* animator = GetAnimator(isOffset);
    return animator ? animator->GetCurrentFrame() : -1;
}

void ActorProxy::ResetMotionSpeed() {
    if (ActorAnimator* animator = GetAnimator(false)) animator->SetSpeed(1);
}

}  // namespace Orvane
