#include "battle_view/actors/ActorCondition.h"

#include "battle_view/actors/BattleActor.h"
#include "battle_view/effects/EffectPlayer.h"

namespace Orvane::Battle {

void ActorStatusEffect::SetStatusEffect(Type type, bool isEnabled) {
    if (type <= Type::None || type >= Type::Max) return;
    int& count = activationCounts[size_t(type)];
    count = std::max(count + (isEnabled ? 1 : -1), 0);
}

void ActorCondition::SetBadCondition(BadConditionType type) {
    if (type == badCondition.badConditionType) return;
    actor.effectPlayer->StopEffect(EffectPlayInfo::EffectType::BadCondition);
    badCondition.SetBadCondition(type);
    SetCondition(true, Condition::Bad);
}

void ActorCondition::SetCondition(bool isBegin, Condition condition, std::string_view eventName) {
    if (!isBegin) actor.effectPlayer->StopEffect(EffectPlayInfo::EffectType::IdleCondition);
    if (currentCondition > condition) return;  // it neither gives way to a lower one nor ends with it
    const Condition usual = badCondition.isBadCondition() ? Condition::Bad : Condition::Normal;
    ChangeCondition(isBegin && condition > Condition::Bad ? condition : usual, eventName);
}

void ActorCondition::ChangeCondition(Condition newCondition, std::string_view eventName) {
    tempCondition = Condition::None;
    Change(newCondition, eventName);
}

void ActorCondition::Change(Condition newCondition, std::string_view eventName) {
    if (std::exchange(currentCondition, newCondition) == newCondition) return;
    if (eventName.empty())
        eventName = OrvaneEventUtility::ToEventName(newCondition == Condition::Normal ? OrvaneEvent::ConditionNormal : OrvaneEvent::ConditionAbnormal);
    actor.SendFsmEvent(eventName);
}

void ActorCondition::SetOneTimeCondition(Condition newCondition) {
    if (newCondition == currentCondition || isDown() || isIgnoreOneTimeCondition) return;
    tempCondition = currentCondition;
    Change(newCondition, {});
}

void ActorCondition::ResetOneTimeCondition() {
    if (tempCondition != Condition::None) ChangeCondition(tempCondition);
}

}  // namespace Orvane::Battle
