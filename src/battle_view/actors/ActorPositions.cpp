/*
 * Finds where on an actor effects, numbers, cursors and attackers belong, by looking up named
 * marks on its present model. A query prefers the exposed core where that applies, then for blows
 * a melee mark if a small attacker strikes a giant, then the mark of the part. A missing mark ends
 * in At, which gives the place of the actor's scene object instead.
 */
#include "battle_view/actors/ActorPositions.h"

#include "battle/Progress.h"
#include "battle_view/actors/BattleActor.h"
#include "tables/Battle.h"

namespace Orvane::Battle {

const ActorMark* ActorPositions::FindMark(std::string_view name, int partIndex) const {
    const Actor* model = actor.GetActor();
    return model && partIndex >= 0 ? model->FindMark(name, partIndex) : nullptr;
}

// With modeIndex 1, "head" is sought as "headMode1" first, then as plain "head".
const ActorMark* ActorPositions::FindOfMode(std::string_view name) const {
    const ActorMark* own = FindMark(std::string(name) + "Mode" + std::to_string(actor.modeIndex));
    return own ? own : FindMark(name);
}

const ActorMark* ActorPositions::FindCore() const { return actor.condition.isDown() ? FindMark("core") : nullptr; }

// A causer that merely behaves like a Morva still counts as small here, since only isMorva is
// asked of it.
const ActorMark* ActorPositions::FindMelee(const BattleActor* causer) const {
    const bool isReached = actor.isFixedMorva() && causer && !causer->isMorva() && causer->fsm.isMeleeAttacking();
    return isReached ? FindOfMode("melee") : nullptr;
}

Vector3 ActorPositions::At(const ActorMark* mark) const { return mark ? mark->GetPosition() : actor.GetSceneObject()->GetPosition(); }

Vector3 ActorPositions::GetHitEffectPosition(int partIndex, const BattleActor* causer) const {
    if (const ActorMark* core = FindCore()) return At(core);
    const ActorMark* melee = FindMelee(causer);
    return At(melee ? melee : FindMark("hit", partIndex));
}

Vector3 ActorPositions::GetDamageDisplayPosition(int partIndex, const BattleActor* causer) const {
    // Stricter than for hit effects: without a causer, or during its element blast, the number
    // passes over the core.
    if (const ActorMark* core = FindCore(); core && causer && !causer->fsm.isPlayingElementBlast()) return At(core);
    if (const ActorMark* melee = FindMelee(causer)) return At(melee);
    const ActorMark* ownPlace = FindMark("damage", partIndex);
    return At(ownPlace ? ownPlace : FindMark("hit", partIndex));
}

Vector3 ActorPositions::GetTargetCursorDisplayPosition(int partIndex) const {
    const ActorMark* core = FindCore();
    return At(core ? core : FindMark("cursor", partIndex));
}

Vector3 ActorPositions::GetStatusEffectMessageDisplayPosition() const {
    const float raised = Constant::Rate(actor.isMorva() ? BATTLECONSTANT::StatusEffectMessageDisplayPositionYOffsetForMorwa
                                                        : BATTLECONSTANT::StatusEffectMessageDisplayPositionYOffsetForCharacter);
    return actor.GetSceneObject()->GetPosition() + Vector3(0, raised, 0);
}

// Hips at (1, 2, 3) and body at (3, 4, 5) give (2, 0, 4). Without hips the object's own place is
// blended instead.
Vector3 ActorPositions::GetSpineAndHipsCenter() const {
    const SceneObject *hips = actor.SearchNode("hips"), *body = actor.SearchNode("body");
    Vector3 center = hips ? hips->GetPosition() : actor.GetSceneObject()->GetPosition();
    if (body) center = Lerp(center, body->GetPosition(), 0.5f);
    return {center.x, 0, center.z};
}

Vector3 ActorPositions::GetActiveInitialPosition() const {
    const ActorMark* core = FindCore();
    if (!core) return actor.GetInitialPos();
    const Vector3 place = core->GetPosition();
    return {place.x, 0, place.z};
}

// Switches to the core under the same condition as GetActiveInitialPosition, so place and radius
// belong together. The qualified call is needed because BattleActor's GetRadius(int) hides the one
// without arguments.
float ActorPositions::GetActiveRadius() const {
    const ActorMark* core = FindCore();
    return core ? core->radius : actor.ActorProxy::GetRadius();
}

Vector3 ActorPositions::GetCorePosition() const {
    const ActorMark* core = FindMark("core");
    return core ? core->GetPosition() : actor.GetInitialPos();
}

// Null for Hit and HipsAndSpineCenter, and for a missing mark; GetOffsetByType gives a zero offset
// then.
SceneObject* ActorPositions::GetTransformByType(Type type) const {
    const ActorMark* mark = type == Type::Head ? FindOfMode("head") : type == Type::Foot ? FindOfMode("foot") : nullptr;
    return type == Type::Model ? actor.GetModelTransform() : mark ? mark->node.Get() : nullptr;
}

Vector3 ActorPositions::GetOffsetByType(Type type) const {
    const ActorMark* mark = type == Type::Head ? FindOfMode("head") : type == Type::Foot ? FindOfMode("foot") : nullptr;
    return mark ? mark->offset : Vector3();
}

}  // namespace Orvane::Battle
