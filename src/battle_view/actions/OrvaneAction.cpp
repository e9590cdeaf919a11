#include "battle_view/actions/OrvaneAction.h"

#include "battle_view/direction/BattleDirection.h"

namespace Orvane::Battle {

namespace {
std::vector<StateActionKind>& Kinds() {
    static std::vector<StateActionKind> kinds;
    return kinds;
}
}  // namespace

ActorActions::ActorActions(std::initializer_list<StateActionKind> kinds) { Kinds().insert(Kinds().end(), kinds); }
std::span<const StateActionKind> ActorActions::GetAll() { return Kinds(); }

void OrvaneAction::OnEnter() {
    actor = dynamic_cast<BattleActor*>(&player->owner);
    direction = BattleDirection::Instance();
    isInTheStateOfChangingStaticVisual = actor && actor->isInTheStateOfChangingStaticVisual;
    if (!actor || (isInTheStateOfChangingStaticVisual && !isChangingStaticVisualEnabled())) return Finish();
    Enter();
}

void OrvaneActionWithDelay::OnUpdate(float deltaTime) {
    if (isInTheStateOfChangingStaticVisual) {
        Act(deltaTime);
        Finish();
    } else if (!WaitDelay(deltaTime)) {
        Act(deltaTime);
    }
}

bool OrvaneActionWithDelay::WaitDelay(float deltaTime) {
    if (delayFrame) {
        const float frame = actor->GetCurrentAnimatorFrame(false);
        return frame >= 0 && frame < *delayFrame;
    }
    if (delayTime <= 0) return false;
    delayTime -= deltaTime;
    return true;
}

bool FsmActionUtility::IsEnabledPermitDeadDirection() {
    const BattleDirection* direction = BattleDirection::Instance();
    return direction && !direction->IsReverseRushDirection();
}

OrvaneEvent FsmActionUtility::ConvertDamageEvent(OrvaneEvent event, const TargetInformation& targetInfo, bool permitDeadDirection) {
    const BattleActor* target = targetInfo.originalActor.Get();
    if (!target) return event;
    using Type = ActorStatusEffect::Type;
    const bool covers = target->guardTarget || ((target->teamScapegoat || target->singleScapegoat) && target->condition.Has(Type::CoverTeam));
    const bool isGuarded = !(targetInfo.causer && targetInfo.causer->fsm.isPlayingElementBlast()) && (covers || target->condition.Has(Type::Guard));
    if (isGuarded && !(target->isDead && permitDeadDirection && target->fsm.hasInitialFsm())) return OrvaneEvent::StartGuard;
    if (!targetInfo.isHit && targetInfo.isAttacked() && target->condition.Has(Type::Avoidance)) return OrvaneEvent::Avoidance;
    if (targetInfo.isHit && !targetInfo.isAttacked()) return event;
    return (targetInfo.isHit && targetInfo.isDamaged()) || OrvaneEventUtility::IsForce(event) ? event : OrvaneEvent::None;
}

OrvaneEvent FsmActionUtility::ConvertDeadEvent(OrvaneEvent event, const BattleActor* receiver) {
    const bool covers = receiver && (receiver->teamScapegoat == receiver || receiver->singleScapegoat == receiver);
    return covers ? OrvaneEvent::EndGuard : event;
}

}  // namespace Orvane::Battle
