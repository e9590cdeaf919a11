/*
 * Decides from the formation and from who attacks whom which actors block the view, then darkens,
 * fades, hides or moves them. SetParameter first notes the attacker and its targets;
 * EnableObstacleControl picks actors by strategy and treats them, and DisableObstacleControl
 * undoes it. Colour and fading are remembered in flags on the actors themselves, so they can be
 * undone for the whole field. Hiding and stepping aside keep no such record: their actors are
 * looked up a second time, from the same parameters.
 */
#include "battle_view/camera/Obstacles.h"

#include "battle_view/actors/ActorContainer.h"
#include "battle_view/actors/Placement.h"
#include "battle_view/direction/BattleDirection.h"
#include "battle_view/effects/EffectPlayer.h"

namespace Orvane::Battle {
namespace {

using enum BattleObstacleManager::Strategy;
using Actors = std::vector<Ref<BattleActor>>;

constexpr float GradientTime = 0.1f;
constexpr Color Usual{0.5f, 0.5f, 0.5f, 1}, Dark{0.25f, 0.25f, 0.25f, 1};

// A team's formation: two rows, each with a place near the camera and one far from it.
enum class Place { None, FrontNear, FrontFar, BackNear, BackFar };
bool IsFar(Place place) { return place == Place::FrontFar || place == Place::BackFar; }
bool IsNear(Place place) { return place == Place::FrontNear || place == Place::BackNear; }

// Slots number the places of a side, but VG2 orders the enemy's differently: slot 1 is FrontFar as
// a rule and FrontNear there. A slot above 3 makes at() throw.
Place ToPlace(TeamId side, size_t slot, bool isVG2) {
    static constexpr std::array usual{Place::FrontNear, Place::FrontFar, Place::BackNear, Place::BackFar};
    static constexpr std::array ofVG2{Place::BackNear, Place::FrontNear, Place::FrontFar, Place::BackFar};
    return (isVG2 && side == TeamId::Enemy ? ofVG2 : usual).at(slot);
}

struct Spot {
    TeamId side = TeamId::None;
    Place place = Place::None;
};

// Null, or an actor not on the field, gives Place::None, which is neither near nor far, so such an
// actor brings no obstacles.
Spot FindSpot(const BattleActor* actor, bool isVG2) {
    for (TeamId side : {TeamId::Player, TeamId::Enemy}) {
        const auto& slots = BattleDirection::Instance()->actorContainer->GetActorsOnField(side);
        for (size_t i = 0; actor && i < slots.size(); ++i)
            if (slots[i] == actor) return {side, ToPlace(side, i, isVG2)};
    }
    return {};
}

void AddFrom(Actors& found, TeamId side, std::initializer_list<Place> places, bool isVG2) {
    if (side == TeamId::None) return;
    const auto& slots = BattleDirection::Instance()->actorContainer->GetActorsOnField(side);
    for (Place place : places)
        for (size_t i = 0; i < slots.size(); ++i)
            if (ToPlace(side, i, isVG2) == place && slots[i]) {
                AddOnce(found, slots[i].Get());
                break;
            }
}

bool Contains(const Actors& actors, const Ref<BattleActor>& actor) { return std::ranges::find(actors, actor) != actors.end(); }

// The flag makes repeated calls harmless: only a real change starts a gradient. An inactive actor
// returns before the exchange, so its flag still tells the state it was left in.
void Treat(BattleActor& actor, bool isColor, bool isEnabled) {
    bool& isTreated = isColor ? actor.isDark : actor.isClear;
    if (!actor.GetSceneObject()->IsActive() || std::exchange(isTreated, isEnabled) == isEnabled) return;
    if (isColor) return actor.GradationColor(isEnabled ? std::vector{Usual, Dark} : std::vector{Dark, Usual}, GradientTime);
    actor.effectPlayer->SetPlayEnabled(!isEnabled);
    actor.GradationAlpha(isEnabled, GradientTime);
}

// Everyone on the field but these.
void Release(bool isColor, const Actors& kept) {
    // The flags in Treat show who needs releasing, so actors that were not treated are passed
    // over.
    for (TeamId side : {TeamId::Player, TeamId::Enemy})
        for (const auto& actor : BattleDirection::Instance()->actorContainer->GetActorsOnField(side))
            if (actor && !Contains(kept, actor)) Treat(*actor, isColor, false);
}

// To the side of the target on which the obstacle is, clear of both who fight.
Vector3 StepAside(const BattleActor& obstacle, const BattleActor& attacker, const BattleActor& target) {
    const Vector3 place = obstacle.GetSceneObject()->GetPosition();
    const float targetX = target.GetSceneObject()->GetPosition().x, ahead = attacker.isFlipped ? -1 : 1;
    // Whichever way the attacker faces, way ends up pointing from the target to the obstacle. With
    // a flipped attacker, the target at x = -3 and the obstacle at -4, it is -1; if all radii are
    // 0.5 and both stand on the same line, room is 2 and the obstacle goes to x = -5. Its y and z
    // stay.
    const bool isBeyond = attacker.isFlipped ? targetX > place.x : targetX < place.x;
    const float way = ahead * (isBeyond ? 1 : -1);
    const Place a = FindSpot(&target, false).place, b = FindSpot(&obstacle, false).place;
    const bool isSameLine = (IsNear(a) && IsNear(b)) || (IsFar(a) && IsFar(b));
    const float attackerRadius = attacker.ActorProxy::GetRadius();
    const float room =
        attackerRadius + target.ActorProxy::GetRadius() + (isSameLine ? attackerRadius : 0) + obstacle.ActorProxy::GetRadius();
    return {targetX + way * room, place.y, place.z};
}

}  // namespace

// --- Who is in the way

BattleActor* BattleObstacleManager::GetTarget() const { return targets.empty() ? nullptr : targets.front().Get(); }

BattleObstacleManager::Actors BattleObstacleManager::FindOnFarSide(bool isVG2) const {
    Actors found;
    const auto addNear = [&](const BattleActor* seen) {
        // Somebody on a far place is covered by the near places of the same side; somebody on a
        // near place is covered by nobody.
        if (const Spot spot = FindSpot(seen, isVG2); IsFar(spot.place))
            AddFrom(found, spot.side, {Place::FrontNear, Place::BackNear}, isVG2);
    };
    if (!attacker) return found;
    addNear(attacker.Get());
    BattleActor* target = GetTarget();
    if (!target || !isSingleTarget || attacker->isRightSide() == target->isRightSide()) return found;
    // If another stands in for the target, that one's place counts, and the target itself is taken
    // off the list so that it does not fade.
    addNear(target->guardTarget ? target->guardTarget.Get() : target);
    if (target->guardTarget) std::erase(found, Ref<BattleActor>(target));
    return found;
}

BattleObstacleManager::Actors BattleObstacleManager::FindOnMeleeAttack() const {
    Actors found;
    const BattleActor* target = GetTarget();
    if (!attacker || !target || targets.size() != 1 || attacker->isRightSide() == target->isRightSide()) return found;
    const Spot spot = FindSpot(target, false);
    // What blocks the way depends on the target's place: BackFar has two in front, BackNear one,
    // FrontFar both near ones. For FrontNear the list stays empty.
    if (spot.place == Place::BackFar) AddFrom(found, spot.side, {Place::BackNear, Place::FrontFar}, false);
    if (spot.place == Place::BackNear) AddFrom(found, spot.side, {Place::FrontNear}, false);
    if (spot.place == Place::FrontFar) AddFrom(found, spot.side, {Place::FrontNear, Place::BackNear}, false);
    return found;
}

BattleObstacleManager::Actors BattleObstacleManager::FindAmongFriends() const {
    Actors found;
    if (!attacker) return found;
    const ObjectReference& reference = *BattleDirection::Instance()->view.objectReference;
    const int usable = attacker->isRightSide() ? reference.rightSideEnabledNumber : reference.leftSideEnabledNumber;
    const Spot spot = FindSpot(attacker.Get(), false);
    if (usable == int(SlotNum) && spot.place == Place::FrontFar) AddFrom(found, spot.side, {Place::BackNear}, false);
    return found;
}

BattleObstacleManager::Actors BattleObstacleManager::FindObstacles(Strategy strategy) const {
    const auto getSide = [](TeamId side) {
        const auto& slots = BattleDirection::Instance()->actorContainer->GetActorsOnField(side);
        return Actors(slots.begin(), slots.end());
    };
    switch (strategy) {
        case ColorClear: return FindOnFarSide(false);
        case ColorClearVG2: return FindOnFarSide(true);
        case ColorClearAnotherSide: return GetTarget() ? getSide(GetTarget()->isFlipped ? TeamId::Player : TeamId::Enemy) : Actors();
        case ColorClearTeam: {
            const Actors side = teamId == TeamId::None ? Actors() : getSide(teamId);
            // A side with a Morva in it does not fade at all.
            return std::ranges::any_of(side, [](const auto& actor) { return actor && actor->isMorva(); }) ? Actors() : side;
        }
        case AvoidanceForFriendSide: return FindAmongFriends();
        default: return FindOnMeleeAttack();
    }
}

// --- What is done about them

void BattleObstacleManager::SetParameter(BattleActor* newAttacker) {
    *this = {};
    // The reset just above clears teamId too, so SetTeamAlphaParameter has to come after this
    // call. Without an attacker everything stays empty.
    if (!newAttacker) return;
    attacker = newAttacker;
    targets = newAttacker->targetInfo.directionTargets;
    isSingleTarget = newAttacker->targetInfo.hitTargets.size() == 1;
    const BattleActor* mainTarget = newAttacker->targetInfo.mainTarget.Get();
    const Ref<BattleActor> guard = mainTarget ? mainTarget->guardTarget : nullptr;
    // A guard that cannot move back loses its place among the lit, though it is a target.
    if (guard && !guard->fsm.canMoveBack && Contains(targets, guard)) bystander = guard;
}

void BattleObstacleManager::EnableObstacleControl(Strategy strategy) {
    if (!BattleDirection::Instance()) return;
    if (strategy == ColorDarken) {
        Actors lit = targets;
        lit.push_back(attacker);
        if (bystander) std::erase(lit, bystander);
        // Those to be lit need not stand on the field, so they are treated one by one instead of
        // through Release.
        for (const auto& actor : lit)
            if (actor) Treat(*actor, true, false);
        for (TeamId side : {TeamId::Player, TeamId::Enemy})
            for (const auto& actor : BattleDirection::Instance()->actorContainer->GetActorsOnField(side))
                if (actor && !Contains(lit, actor)) Treat(*actor, true, true);
        return;
    }
    const Actors obstacles = FindObstacles(strategy);
    const bool isClearing = strategy != Invisible && strategy != Avoidance && strategy != AvoidanceForFriendSide;
    // Whoever an earlier strategy faded and this one does not need comes back here, so one
    // clearing strategy can follow another directly.
    if (isClearing) Release(false, obstacles);
    for (const auto& obstacle : obstacles) {
        // Lists of a whole side keep its empty slots.
        if (!obstacle) continue;
        if (isClearing) Treat(*obstacle, false, true);
        else if (strategy == Invisible) obstacle->SetVisible(false);
        else if (attacker && GetTarget()) obstacle->Move(StepAside(*obstacle, *attacker, *GetTarget()));
    }
}

void BattleObstacleManager::DisableObstacleControl(Strategy strategy) {
    if (!BattleDirection::Instance()) return;
    // Relies on the order of Strategy: the colour strategies come first, up to
    // ColorClearAnotherSide. A new one put elsewhere would take the wrong branch.
    if (strategy <= ColorClearAnotherSide) return Release(strategy == ColorDarken, {});
    // The attacker, targets and slots must still be those of the enabling call, or others are
    // brought back. The search goes by slots and not by positions, so having stepped aside does
    // not change its result.
    for (const auto& obstacle : FindObstacles(strategy)) {
        if (!obstacle) continue;
        if (strategy == Invisible) obstacle->SetVisible(true);
        else obstacle->Move(obstacle->GetInitialPos());
    }
}

}  // namespace Orvane::Battle
