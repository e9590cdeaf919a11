/*
 * Keeps the list of actions that actor graphs can use and runs the steps these actions share. On
 * entry an action gets its actor and the current battle direction, then either ends at once or
 * goes on to its own Enter. Delayed actions ask on each update whether their wait is over before
 * they act. The helpers fill actor-specific gaps in motion names and turn the event of a blow or a
 * death into the one its receiver should get.
 */
#include "battle_view/actions/OrvaneAction.h"

#include "battle/actors/Character.h"
#include "battle_view/direction/BattleDirection.h"

namespace Orvane::Battle {

namespace {
// Of the part that acts.
std::string_view GetElementName(const BattleActor& actor) {
    // The order matches the numeric values of element, which are clamped to 0 to 4. A negative
    // part index counts as part 0, and without a character the name is empty.
    static constexpr std::array<std::string_view, 5> names{"", "Fire", "Water", "Air", "Earth"};
    const Character* character = actor.GetCharacter(std::max(actor.fsm.GetActivePartIndex(), 0));
    return names[character ? size_t(std::clamp(int(character->status->element), 0, 4)) : 0];
}

std::vector<StateActionKind>& Kinds() {
    // Made on the first call, so ActorActions objects in different source files can register in
    // whatever order they are initialised.
    static std::vector<StateActionKind> kinds;
    return kinds;
}
}  // namespace

ActorActions::ActorActions(std::initializer_list<StateActionKind> kinds) { Kinds().insert(Kinds().end(), kinds); }
// The span points into the growing list: adding further kinds may move the elements and leave an
// older span dangling.
std::span<const StateActionKind> ActorActions::GetAll() { return Kinds(); }

void OrvaneAction::OnEnter() {
    actor = dynamic_cast<BattleActor*>(&player->owner);
    direction = BattleDirection::Instance();
    isInTheStateOfChangingStaticVisual = actor && actor->isInTheStateOfChangingStaticVisual;
    if (!actor || (isInTheStateOfChangingStaticVisual && !isChangingStaticVisualEnabled())) return Finish();
    Enter();
}

void OrvaneActionWithDelay::OnUpdate(float deltaTime) {
    // A change of looks takes no time: the delay is skipped and Act runs once.
    if (isInTheStateOfChangingStaticVisual) {
        Act(deltaTime);
        Finish();
    } else if (!WaitDelay(deltaTime)) {
        Act(deltaTime);
    }
}

bool OrvaneActionWithDelay::WaitDelay(float deltaTime) {
    // A frame or hit delay takes the place of the seconds. Without a motion there is no wait, nor
    // for "hit" in a motion without hits.
    if (delayFrame || isDelayedToHit) {
        const ActorAnimator* animator = actor->GetAnimator(false);
        const Motion* motion = animator ? animator->GetMotion() : nullptr;
        if (!motion) return false;
        return animator->GetCurrentFrame() < (delayFrame             ? *delayFrame
                                              : motion->hits.empty() ? 0
                                                                     : motion->hits.front() * Motion::FrameRate);
    }
    // Acts on the update after the time is used up: a delay of 0.5 with steps of 0.25 waits twice
    // and acts on the third.
    if (delayTime <= 0) return false;
    delayTime -= deltaTime;
    return true;
}

// Replaces one star and one gap per call, then calls itself on the result, so a filling may hold a
// star or gap too. For a Fire actor of kind "Sword", "{kind}_hit*" becomes "{kind}_hitFire", then
// "Sword_hitFire". An unknown gap is removed.
std::string FsmActionUtility::Fill(std::string name, const BattleActor& actor) {
    if (const size_t star = name.find('*'); star != name.npos) name.replace(star, 1, GetElementName(actor));
    const size_t begin = name.find('{');
    const size_t end = name.find('}', begin);
    if (begin == name.npos || end == name.npos) return name;
    const std::string_view gap = std::string_view(name).substr(begin + 1, end - begin - 1);
    std::string filling;
    if (gap == "event") filling = actor.fsm.GetMotionName();
    if (gap == "idle") filling = actor.condition.GetMotionName();
    if (gap == "kind") filling = actor.GetKind();
    return Fill(name.replace(begin, end + 1 - begin, filling), actor);
}

bool FsmActionUtility::IsEnabledPermitDeadDirection() {
    const BattleDirection* direction = BattleDirection::Instance();
    return direction && !direction->IsReverseRushDirection();
}

OrvaneEvent FsmActionUtility::ConvertDamageEvent(OrvaneEvent event, const TargetInformation& targetInfo, bool permitDeadDirection) {
    const BattleActor* target = targetInfo.originalActor.Get();
    if (!target) return event;
    using Type = ActorStatusEffect::Type;
    const bool covers =
        target->guardTarget || ((target->teamScapegoat || target->singleScapegoat) && target->condition.Has(Type::CoverTeam));
    const bool isGuarded =
        !(targetInfo.causer && targetInfo.causer->fsm.isPlayingElementBlast()) && (covers || target->condition.Has(Type::Guard));
    // Guarding comes before hit and miss, so a guarding target answers even a missed blow with
    // StartGuard.
    if (isGuarded && !(target->isDead && permitDeadDirection && target->isOverwrittenAppearance())) return OrvaneEvent::StartGuard;
    if (!targetInfo.isHit && targetInfo.isAttacked() && target->condition.Has(Type::Avoidance)) return OrvaneEvent::Avoidance;
    if (targetInfo.isHit && !targetInfo.isAttacked()) return event;
    // A hit without damage, or a miss without Avoidance, ends as None unless the event is a forced
    // one.
    return (targetInfo.isHit && targetInfo.isDamaged()) || OrvaneEventUtility::IsForce(event) ? event : OrvaneEvent::None;
}

OrvaneEvent FsmActionUtility::ConvertDeadEvent(OrvaneEvent event, const BattleActor* receiver) {
    // A receiver covers others when it is itself the scapegoat entered in its own fields. Null
    // keeps the event.
    const bool covers = receiver && (receiver->teamScapegoat == receiver || receiver->singleScapegoat == receiver);
    return covers ? OrvaneEvent::EndGuard : event;
}

}  // namespace Orvane::Battle
