/*
 * Turns the flags left on one part of a giant into motions of the whole actor and into the choice
 * of pieces shown. OnFinalHit compares the flags with directionState, which remembers the stage
 * already played, so a break or a crossed line starts its motion once. ResetActor later clears the
 * variables that such a motion may have set. Initialize has to come before both, since they use
 * the actor unchecked.
 */
#include "battle_view/actors/MorvaPartActor.h"

#include "battle_view/actors/BattleActor.h"

namespace Orvane::Battle {

void BattleActorMorvaPart::Initialize(BattleActor& newActor, int newPartIndex) {
    actor = &newActor;
    partIndex = newPartIndex;
    statusEffect = {};
    isSmallDownEnded = false;
}

BoolDefinition BattleActorMorvaPart::GetBoolTypeOnBroken() const {
    static constexpr std::array types{BoolDefinition::IsStartDeadMotion, BoolDefinition::IsStartPartBrokenDirection2,
                                      BoolDefinition::IsStartPartBrokenDirection3};
    // Index 1 gives IsStartPartBrokenDirection2. A negative index becomes a huge size_t and ends
    // as None, like one past the end.
    return size_t(partIndex) < types.size() ? types[size_t(partIndex)] : BoolDefinition::None;
}

void BattleActorMorvaPart::OnFinalHit() {
    // The small down plays once: isSmallDownEnded stays set until Initialize. A part already
    // broken or over the full line skips it for the stronger reaction below.
    if (isSmallGLineOver && !isGLineOver && !isBroken && !isSmallDownEnded) {
        actor->SetFsmBool(BoolDefinition::IsStartSmallDownDirection, true);
        actor->condition.ChangeCondition(ActorCondition::Condition::DownSmall);
        actor->fsm.currentState = ActorFsm::State::Down;
        isSmallDownEnded = true;
    } else if (isBroken && directionState != DirectionState::Broken) {
        actor->SetFsmBool(GetBoolTypeOnBroken(), true);
        directionState = DirectionState::Broken;
        if (partIndex != BattleActor::MainPartIndex) Down();  // the main part's break is the end of all
    } else if (isGLineOver && directionState == DirectionState::Normal) {
        // The stage advances even when the actor ignores the down, so a later hit does not try it
        // again.
        directionState = DirectionState::GLineOver;
        if (!actor->isIgnoredDownOnOverGLine) Down();
    }
}

void BattleActorMorvaPart::Down() {
    const BattleActorMorvaPart* mainPart = actor->GetMorvaPart(BattleActor::MainPartIndex);
    if (mainPart && mainPart->isBroken) return;
    actor->SetFsmBool(BoolDefinition::IsStartDownDirection, true);
    // Relies on the order of Condition: a state from DownSmall upwards is kept, not replaced by
    // Down.
    if (actor->condition.currentCondition < ActorCondition::Condition::DownSmall)
        actor->condition.ChangeCondition(ActorCondition::Condition::Down);
    actor->fsm.currentState = ActorFsm::State::Down;
}

void BattleActorMorvaPart::ResetActor() {
    actor->SetFsmBool(BoolDefinition::IsStartSmallDownDirection, false);
    // Down() runs only for a part that has left Normal, so a Normal one has no such variable of
    // its own to clear.
    if (directionState != DirectionState::Normal) actor->SetFsmBool(BoolDefinition::IsStartDownDirection, false);
    if (directionState == DirectionState::Broken) actor->SetFsmBool(GetBoolTypeOnBroken(), false);
}

void BattleActorMorvaPart::ApplyAlreadyBroken() {
    isBroken = isBrokenPartEnabled = true;
    // With the stage already at Broken, OnFinalHit plays no break motion for this part.
    directionState = DirectionState::Broken;
}

void BattleActorMorvaPart::Resurrect() {
    isBroken = isBrokenPartEnabled = false;
    // Not back to Normal: crossing the line causes no second down, while a new break is still
    // played.
    directionState = DirectionState::GLineOver;
}

namespace {
void SetObjectsVisible(const BattleActorMorvaPart::Objects& objects, bool isVisible) {
    for (const auto& object : objects)
        if (object) object->SetActive(isVisible);
}
}  // namespace

void BattleActorMorvaPart::SetVisible(bool isVisible) {
    const bool showsBroken = directionState == DirectionState::Broken;
    SetObjectsVisible(isRare ? normalObjects : rareObjects, false);
    SetObjectsVisible(isRare ? brokenObjects : brokenRareObjects, false);
    SetObjectsVisible(isRare ? rareObjects : normalObjects, isVisible && !showsBroken);
    // Between the break and isBrokenPartEnabled neither set is shown, as the normal pieces are
    // already hidden.
    SetObjectsVisible(isRare ? brokenRareObjects : brokenObjects, isVisible && showsBroken && isBrokenPartEnabled);
}

void BattleActorMorvaPart::OnFinalizeVisiblity() {
    // Needs to follow SetVisible of all parts, or another part sharing a piece could show it
    // again.
    if (directionState == DirectionState::Broken) SetObjectsVisible(inactiveObjectsOnBroken, false);
}

}  // namespace Orvane::Battle
