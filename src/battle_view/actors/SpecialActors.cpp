/*
 * Adapts the common actor to units that need a second actor, a second set of points and motions,
 * or a separately drawn piece. The overrides mostly let BattleActor do its work and then carry the
 * result over to the extra object. That object can be absent, when a resource or node is not found
 * or before it has been made, so it is tested before most uses. Doubles are actors of the same
 * class, told apart by isChild.
 */
#include "battle_view/actors/SpecialActors.h"

#include "engine/World.h"
#include "engine/draw/Painter.h"
#include "engine/ui/Figure.h"

namespace Orvane::Battle {

// --- Doubles

void BattleActorClone::Initialize() {
    BattleActor::Initialize();
    // The double runs this same method; without the return it would make a double of its own, and
    // so on.
    if (isChild) return;
    // The double becomes a sibling below the slot, not a child of the unit, which is why OnDestroy
    // has to remove it explicitly.
    SceneObject& slot = *GetSceneObject()->GetParent();
    auto& made = slot.AddChild(GetSceneObject()->name + " (double)").Add<BattleActorClone>();
    made.isChild = true;  // before it initialises itself
    made.cloneParent = this;
    made.actorResourceName = actorResourceName;
    made.actorFlipResourceName = actorFlipResourceName;
    made.isFlipped = isFlipped;
    made.fsmResourceId = fsmResourceId;
    made.character = character;
    made.shownUid = shownUid;
    made.size = size;
    made.teamSize = teamSize;
    made.GetSceneObject()->SetLocalPosition(GetSceneObject()->GetLocalPosition() + Vector3(isFlipped ? -1 : 1, 0, -0.7f));
    made.SetVisible(false);
    clone = &made;
}

void BattleActorClone::Ready() {
    // Unit and double may get ready in either order. If the unit is first, it notes isShown and
    // waits; the double then calls the unit's Ready again, which now finds isReady set and goes
    // through. If the double is first, the unit's own call goes through at once. A double marks
    // itself ready without running BattleActor::Ready.
    if (isChild) {
        isReady = true;
        SetFadeColorAlpha(GetAlpha());
        if (cloneParent && cloneParent->isShown) cloneParent->Ready();
        return;
    }
    isShown = true;
    if (!clone || clone->isReady) BattleActor::Ready();
}

// It never becomes more opaque than its share.
void BattleActorClone::LateUpdate() {
    BattleActor::LateUpdate();
    // Runs after the base update, so a fade that has brought either alpha to 0.8 is taken back to
    // 0.5.
    if (isChild && GetActor() && std::max(GetActor()->fadeColor.a, GetActor()->controlColor.a) > GetAlpha()) SetFadeColorAlpha(GetAlpha());
}

void BattleActorClone::OnDestroy() {
    if (clone) clone->GetSceneObject()->Destroy();
    BattleActor::OnDestroy();
}

void BattleActorClone::SetVisible(bool isEnable) {
    BattleActor::SetVisible(isEnable);
    // Hiding the unit hides both, but showing it brings the double back only while the clone
    // effect lasts.
    if (clone) clone->SetVisible(isEnable && isClonal());
}

void BattleActorClone::SetStatusEffect(ActorStatusEffect::Type type, bool isEnabled, bool isStatic, int partIndex) {
    BattleActor::SetStatusEffect(type, isEnabled, isStatic, partIndex);
    if (!clone) return;
    clone->SetStatusEffect(type, isEnabled, isStatic, partIndex);
    if (type != ActorStatusEffect::Type::Clone) return;
    clone->SetVisible(isVisible && isEnabled);
    // The beginning is played by the double that appears; the end goes to the unit, since the
    // double has just been hidden.
    BattleActor& told = isEnabled ? static_cast<BattleActor&>(*clone) : *this;
    // Puts the double at its own initial place before it receives the begin event.
    if (isEnabled) clone->BattleActor::Move(clone->GetInitialPos());
    const std::string_view eventName = OrvaneEventUtility::ToEventName(isEnabled ? OrvaneEvent::BeginClone : OrvaneEvent::EndClone);
    isStatic ? told.SendFsmEventInTheStateOfChangingStaticVisual(eventName) : told.SendFsmEvent(eventName);
}

bool BattleActorClone::SendFsmEventWithCallback(std::string_view eventName, const std::function<void()>& onSentEvent) {
    // The double follows 0.1 seconds later. The name is copied because the view may no longer be
    // valid by then, and clone is tested again because the double may be gone. The callback is
    // handed on with both sends, while the result returned is the unit's alone.
    if (clone && isClonal())
        delayActions.Add(
            [this, name = std::string(eventName), onSentEvent] {
                if (clone) clone->SendFsmEventWithCallback(name, onSentEvent);
            },
            0.1f);
    return BattleActor::SendFsmEventWithCallback(eventName, onSentEvent);
}

void BattleActorClone::OnFinalHit() {
    BattleActor::OnFinalHit();
    if (!clone) return;
    // A dead unit's double is hidden first, but still gets its final hit so that its state keeps
    // up.
    if (isDead) clone->SetVisible(false);
    clone->OnFinalHit();
}

void BattleActorClone::Move(Vector3 position) {
    BattleActor::Move(position);
    // The target is shifted by moveOffset, so the double arrives beside the unit and not on top of
    // it.
    if (clone) clone->Move(position + moveOffset());
}

void BattleActorClone::GradationColor(std::vector<Color> gradient, float gradientTime) {
    // The double has to be served first, with a copy: the base call below moves the gradient away.
    if (clone && isClonal()) clone->GradationColor(gradient, gradientTime);
    BattleActor::GradationColor(std::move(gradient), gradientTime);
}
void BattleActorClone::GradationAlpha(bool toInvisible, float gradientTime) {
    BattleActor::GradationAlpha(toInvisible, gradientTime);
    if (clone && isClonal()) clone->GradationAlpha(toInvisible, gradientTime);
}

// Told to both alike.
#define TO_BOTH(operation, parameters, arguments)             \
    void BattleActorClone::operation parameters {             \
        BattleActor::operation arguments;                     \
        if (clone) clone->operation arguments;                \
    }
// These go to the double even while the clone effect is off, so its state is up to date when it
// appears. Forwarding ends there, as a double's own clone stays null.
TO_BOTH(SetActive, (bool isEnable), (isEnable))
TO_BOTH(SetFsmBoolByName, (std::string_view name, bool value), (name, value))
TO_BOTH(SetBadCondition, (BadConditionType type), (type))
TO_BOTH(SetIdleCondition, (bool isBegin, std::string_view eventName), (isBegin, eventName))
TO_BOTH(SetMainTarget, (BattleActor * target), (target))
TO_BOTH(UpdateMainTarget, (), ())
TO_BOTH(AddTargetInformation, (const TargetInformation& information), (information))
TO_BOTH(ClearTargetInformationList, (), ())
TO_BOTH(SetGuardTarget, (BattleActor * target, GuardTargetType type), (target, type))
TO_BOTH(ResetActor, (), ())
TO_BOTH(MoveInitialPosition, (Vector3 difference), (difference))
#undef TO_BOTH

// --- Two bodies in one

int BattleActorGemini::OfMode(int partIndex) const { return modeIndex == AttackIndex ? partIndex : partIndex + PartsOfAttack; }

std::string BattleActorGemini::GetAnimatorStateName(std::string_view source) const {
    static constexpr std::array<std::string_view, 6> changing{"Stay", "Damage", "Down", "DownLoop", "DownEnd", "Dead"};
    // Only exact names from the list have a second version: "Down" becomes "Down_Type2", while a
    // name not listed is the same in both modes.
    const bool isChanging = modeIndex != AttackIndex && std::ranges::find(changing, source) != changing.end();
    return std::string(source) + (isChanging ? "_Type2" : "");
}

// --- One that is partly sky

void BattleActorStar::Show() {
    BattleActor::Show();
    SceneObject* model = GetModelTransform();
    auto* whole = model ? model->Get<FigureGraphic>() : nullptr;
    const SceneObject* node = SearchNode("wing");
    auto* part = node ? node->Get<FigurePart>() : nullptr;
    // Without a figure or a wing node, the model stays in one piece and LateUpdate has nothing to
    // copy.
    if (!whole || !part) return;
    // Taken out of the whole figure, or the wing would be drawn twice, once with the ordinary
    // look.
    std::erase(whole->parts, Ref(part));
    wing = &model->Add<FigureGraphic>();
    wing->parts = {part};
    wing->order = whole->order + 1;
    wing->look = std::make_shared<Look>(Look{"Star", {}, nullptr});
}

void BattleActorStar::LateUpdate() {
    BattleActor::LateUpdate();
    const auto* whole = wing ? wing->GetSceneObject()->Get<FigureGraphic>() : nullptr;
    if (!whole) return;
    // The wing is a graphic of its own now, so colour and visibility given to the figure have to
    // be copied to it at every update.
    wing->color = whole->color;
    wing->SetEnabled(whole->IsEnabled());
}

// --- One that pretends

void BattleActorPlumble::Initialize() {
    BattleActor::Initialize();
    std::string name = actorResourceName;  // "en_300016_1" pretends as "en_300016_91"
    const size_t third = name.rfind('_');
    // Needs two underscores; a name with fewer has no numbered ending to change, and the unit goes
    // without a second model.
    if (third == name.npos || name.find('_') == third) return;
    const int number = std::atoi(name.c_str() + third + 1) + 90;
    // Results above 99 fall back to 93: an ending of 12 would give 102 and so becomes 93.
    name.replace(third + 1, name.npos, std::to_string(number <= 99 ? number : 93));
    deadResource = CreateResource(name + ".ab", name);
}

void BattleActorPlumble::Show() {
    BattleActor::Show();
    const auto figure = deadResource ? std::dynamic_pointer_cast<FigureAsset>(deadResource->GetResource()) : nullptr;
    if (!figure) return;
    deadActor = &GetSceneObject()->AddChild("dead").Add<Actor>(figure->figure);
    deadActor->Initialize(isFlipped);
    // Stays inactive until ChangeState swaps it in.
    deadActor->GetSceneObject()->SetActive(false);
}

void BattleActorPlumble::SetVisible(bool isEnable) {
    BattleActor::SetVisible(isEnable);
    if (deadActor) deadActor->SetVisible(isEnable);
}

void BattleActorPlumble::ChangeState(bool pretends) {
    // The caller makes sure that deadActor exists. Exactly one of the two models is active
    // afterwards.
    isPretendingDead = pretends;
    deadActor->GetSceneObject()->SetActive(pretends);
    GetActor()->GetSceneObject()->SetActive(!pretends);
}

void BattleActorPlumble::AnimatorCrossFade(bool isOffset, std::string_view stateName, float transitionDuration, int layer,
                                           float normalizedTime) {
    // Without a second model, or while invisible, the request is dropped whole and the current
    // motion goes on.
    if (stateName == "EB" && (!deadActor || !isVisible)) return;
    // "EB" swaps the second model in, and the next other state swaps it out. This comes before the
    // base call so that GetAnimator already answers for the model now shown.
    if (deadActor && isPretendingDead != (stateName == "EB")) ChangeState(!isPretendingDead);
    BattleActor::AnimatorCrossFade(isOffset, stateName, transitionDuration, layer, normalizedTime);
}

ActorAnimator* BattleActorPlumble::GetAnimator(bool isOffset) const {
    // The offset animator remains the unit's own, even while the second model is shown.
    return isPretendingDead && !isOffset ? deadActor->animator.Get() : BattleActor::GetAnimator(isOffset);
}

void BattleActorPlumble::ChangeSide(bool isRightSide) {
    BattleActor::ChangeSide(isRightSide);
    if (deadActor) deadActor->ChangeSide(isRightSide);
}

void BattleActorPlumble::SetControlColor(Color color) {
    BattleActor::SetControlColor(color);
    if (deadActor) deadActor->controlColor = color;
}

void BattleActorPlumble::SetFadeColor(Color color) {
    BattleActor::SetFadeColor(color);
    // Takes over the tint only; the second model keeps its own fade alpha.
    if (deadActor) deadActor->fadeColor = {color.r, color.g, color.b, deadActor->fadeColor.a};
}

}  // namespace Orvane::Battle
