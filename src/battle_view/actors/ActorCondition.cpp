#include "battle_view/actors/ActorCondition.h"

#include "battle/actors/Character.h"
#include "battle/actors/Morva.h"
#include "battle/factors/StatusEffectFactor.h"
#include "battle_view/actors/BattleActor.h"
#include "battle_view/effects/EffectPlayer.h"

namespace Orvane::Battle {

void ActorStatusEffect::SetStatusEffect(Type type, bool isEnabled) {
    if (type <= Type::None || type >= Type::Max) return;
    int& count = activationCounts[size_t(type)];
    count = std::max(count + (isEnabled ? 1 : -1), 0);
}

void StatusEffectsOnActor::Collect(const Character& character, std::vector<Shown>& now, std::optional<int>& pattern) const {
    for (const StatusEffect* effect : character.status->statusEffects()) {
        StatusEffectFactor* factor = effect->sourceFactor;
        if (!effect->enabled || !factor) continue;
        const bool hasDirection = factor->places.hasDirection >= 0 && factor->data.GetBoolParameter(factor->places.hasDirection);
        if (hasDirection) pattern = StatusUtility::CountStatusEffectByFactor(*factor, character);
        const auto type = ActorStatusEffect::Type(effect->data->directionType);
        if ((hasDirection || factor->places.notifiesActor) && type != ActorStatusEffect::Type::None)
            now.push_back({effect, type, effect->appliesTo.character ? GetPartIndex(*effect->appliesTo.character) : -1});
    }
}

void StatusEffectsOnActor::Update() {
    std::vector<Shown> now;
    std::optional<int> pattern;
    if (const MorvaPart* part = actor.character->morvaPart) {
        for (const MorvaPart* each : part->morva->parts) Collect(each->character, now, pattern);
    } else {
        Collect(*actor.character, now, pattern);
    }
    const bool isStatic = std::exchange(isFirst, false);
    if (const auto before = std::exchange(shownPattern, pattern); before != pattern) actor.effectPlayer->SetDirectionPattern(pattern.value_or(0));
    if (now == shown) return;
    const auto before = std::exchange(shown, now);
    const auto has = [](const std::vector<Shown>& list, const Shown& one) { return std::ranges::find(list, one) != list.end(); };
    for (const Shown& one : before)
        if (!has(now, one)) actor.SetStatusEffect(one.type, false, isStatic, one.partIndex);
    for (const Shown& one : now)
        if (!has(before, one)) actor.SetStatusEffect(one.type, true, isStatic, one.partIndex);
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
    if (newCondition == Condition::Idle && !eventName.empty()) idleEvent = eventName;
    if (eventName.empty())
        eventName = OrvaneEventUtility::ToEventName(newCondition == Condition::Normal ? OrvaneEvent::ConditionNormal : OrvaneEvent::ConditionAbnormal);
    actor.SendFsmEvent(eventName);
}

std::string ActorCondition::GetMotionName() const {
    if (isDown()) return "Down";
    const ActorAnimator* animator = actor.GetAnimator(false);
    if (isUniqueIdle()) return animator && animator->Knows(idleEvent) ? idleEvent : "Sing";
    return currentCondition == Condition::Bad ? "Abnormal" : "Stay";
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
