/*
 * Carries a character's status effects over to what its actor shows, and keeps the condition in
 * which the actor stands idle. StatusEffectsOnActor::Update gathers the enabled effects into fresh
 * lists, compares them with those of its last pass and hands the actor just the differences.
 * ActorCondition ranks its conditions by enum order, so a lower one does not displace a higher
 * one, and tells the state graph of each real change by an event. A one-time condition is laid
 * over the present one, which is kept aside until it is taken back.
 */
#include "battle_view/actors/ActorCondition.h"

#include "battle/actors/Character.h"
#include "battle/actors/Morva.h"
#include "battle/factors/StatusEffectFactor.h"
#include "battle/skills/Skill.h"
#include "battle_view/actors/BattleActor.h"
#include "battle_view/direction/BattleDirection.h"
#include "battle_view/effects/EffectPlayer.h"

namespace Orvane::Battle {

// Counts instead of a flag, because several effects of one type may overlap: two begun and one
// ended leave 1, and IsEnabled stays true. An end without a beginning stays at 0, so the next
// beginning still counts. None and Max are turned away before they can serve as an index.
void ActorStatusEffect::SetStatusEffect(Type type, bool isEnabled) {
    if (type <= Type::None || type >= Type::Max) return;
    int& count = activationCounts[size_t(type)];
    count = std::max(count + (isEnabled ? 1 : -1), 0);
}

// Appends to the lists rather than filling them anew, since Update calls it once for each part of
// a Morva. An aura shared by several effects or parts is therefore entered once, while the pattern
// is that of the last effect that counts on it.
void StatusEffectsOnActor::Collect(const Character& character, std::vector<Shown>& now, std::vector<const StatusEffect*>& posesNow,
                                   std::vector<CommonEffectType>& aurasNow, int& pattern) const {
    for (const StatusEffect* effect : character.status->statusEffects()) {
        if (!effect->enabled) continue;
        if (const auto aura = CommonEffectType(effect->data->commonEffectType); std::ranges::find(aurasNow, aura) == aurasNow.end())
            aurasNow.push_back(aura);
        if (effect->looks.countsOnPattern && effect->sourceFactor)
            pattern = StatusUtility::CountStatusEffectByFactor(*effect->sourceFactor, character);
        const auto type = ActorStatusEffect::Type(effect->data->directionType);
        if (effect->looks.isOnActor && type != ActorStatusEffect::Type::None)
            now.push_back({effect, type, effect->appliesTo.character ? GetPartIndex(*effect->appliesTo.character) : -1});
        if (effect->looks.isPose) posesNow.push_back(effect);
    }
}

void StatusEffectsOnActor::Update() {
    const BattleDirection* direction = BattleDirection::Instance();
    const int changes = direction ? direction->statusEffectChanges : 0;
    // The counter seen starts at -1, so the first pass is the static one: what it finds is shown
    // as already there. Later passes return early unless the direction's counter has moved.
    const bool isStatic = seenChanges < 0;
    if (std::exchange(seenChanges, changes) == changes) return;
    std::vector<Shown> now;
    std::vector<const StatusEffect*> posesNow;
    std::vector<CommonEffectType> aurasNow;
    int pattern = 0;
    // The parts of a Morva share one actor, so the effects of all its parts have to be gathered
    // before anything is compared. Otherwise one part's list would take back what another part
    // bears.
    if (const MorvaPart* part = actor.character->morvaPart) {
        for (const MorvaPart* each : part->morva->parts) Collect(each->character, now, posesNow, aurasNow, pattern);
    } else {
        Collect(*actor.character, now, posesNow, aurasNow, pattern);
    }
    const auto aurasBefore = std::exchange(auras, aurasNow);
    for (CommonEffectType aura : aurasBefore)
        if (std::ranges::find(aurasNow, aura) == aurasNow.end()) actor.effectPlayer->EndAura(aura);
    for (CommonEffectType aura : aurasNow)
        if (isStatic) actor.effectPlayer->BeginAura(aura);  // else it has begun with the blow that brought it
    if (std::exchange(shownPattern, pattern) != pattern) actor.effectPlayer->SetDirectionPattern(pattern);
    const auto before = std::exchange(shown, now);
    const auto has = [](const std::vector<Shown>& list, const Shown& one) { return std::ranges::find(list, one) != list.end(); };
    for (const Shown& one : before)
        if (!has(now, one)) actor.SetStatusEffect(one.type, false, isStatic, one.partIndex);
    for (const Shown& one : now)
        if (!has(before, one)) actor.SetStatusEffect(one.type, true, isStatic, one.partIndex);
    ShowPoses(std::move(posesNow), isStatic);
}

// Who gathers strength for a blow stands as its skill's first part leaves them, and moves on when it goes off.
void StatusEffectsOnActor::ShowPoses(std::vector<const StatusEffect*> now, bool isStatic) {
    const auto nameOf = [](int32_t actionId, std::string_view otherwise) {
        return actionId > 0 ? GetActionEventName(actionId) : std::string(otherwise);
    };
    const auto has = [](const auto& list, const StatusEffect* one) { return std::ranges::find(list, one) != list.end(); };
    // Sends the event of the skill's current action; without a skill or a name nothing is sent.
    const auto stand = [this](const Skill* skill) {
        const std::string eventName = skill ? GetActionEventName(skill->GetCurrentActionId()) : "";
        if (!eventName.empty()) actor.SendFsmEventInTheStateOfChangingStaticVisual(eventName);
    };
    const auto before = std::exchange(poses, now);
    for (const StatusEffect* one : before) {
        if (has(now, one)) continue;
        actor.SetIdleCondition(false, nameOf(one->looks.endAction, {}));
        stand(one->looks.charged);
    }
    for (const StatusEffect* one : now) {
        if (has(before, one)) continue;
        actor.SetIdleCondition(true, nameOf(one->looks.beginAction, one->looks.beginEvent));
        // Only on the static pass does a charging actor have to be put into its stance here, by
        // way of the source skill.
        if (isStatic && one->looks.charged) stand(one->looks.charged->GetSourceSkill());
    }
}

void ActorCondition::SetBadCondition(BadConditionType type) {
    if (type == badCondition.badConditionType) return;
    actor.effectPlayer->StopEffect(EffectPlayInfo::EffectType::BadCondition);
    // Stored before SetCondition, which asks badCondition whether the usual state is Bad or
    // Normal. Clearing the bad condition thus takes the same path and ends in Normal. While the
    // actor is Idle or Down the call changes nothing there, and the stored value counts once that
    // ends.
    badCondition.SetBadCondition(type);
    SetCondition(true, Condition::Bad);
}

void ActorCondition::SetCondition(bool isBegin, Condition condition, std::string_view eventName) {
    if (!isBegin) actor.effectPlayer->StopEffect(EffectPlayInfo::EffectType::IdleCondition);
    if (currentCondition > condition) return;  // it neither gives way to a lower one nor ends with it
    // Both the end of a condition and the beginning of one no higher than Bad lead to the usual
    // state. An Idle that ends while a bad condition lasts goes to Bad, not to Normal.
    const Condition usual = badCondition.isBadCondition() ? Condition::Bad : Condition::Normal;
    ChangeCondition(isBegin && condition > Condition::Bad ? condition : usual, eventName);
}

void ActorCondition::ChangeCondition(Condition newCondition, std::string_view eventName) {
    // Forgets what a one-time condition had put aside, so that a later reset cannot bring back a
    // state this change has replaced.
    tempCondition = Condition::None;
    Change(newCondition, eventName);
}

void ActorCondition::Change(Condition newCondition, std::string_view eventName) {
    // Setting the same condition again sends no event, and a second Idle does not replace the
    // first one's idleEvent.
    if (std::exchange(currentCondition, newCondition) == newCondition) return;
    if (newCondition == Condition::Idle && !eventName.empty()) idleEvent = eventName;
    if (eventName.empty())
        eventName = OrvaneEventUtility::ToEventName(newCondition == Condition::Normal ? OrvaneEvent::ConditionNormal
                                                                                      : OrvaneEvent::ConditionAbnormal);
    actor.SendFsmEvent(eventName);
}

std::string ActorCondition::GetMotionName() const {
    if (isDown()) return "Down";
    const ActorAnimator* animator = actor.GetAnimator(false);
    // The event that began the idle doubles as the name of its motion. Without an animator, or if
    // it does not know that name, "Sing" stands in.
    if (isUniqueIdle()) return animator && animator->Knows(idleEvent) ? idleEvent : "Sing";
    return currentCondition == Condition::Bad ? "Abnormal" : "Stay";
}

void ActorCondition::SetOneTimeCondition(Condition newCondition) {
    if (newCondition == currentCondition || isDown() || isIgnoreOneTimeCondition) return;
    // Goes through Change and not ChangeCondition, which would clear the condition just put aside.
    tempCondition = currentCondition;
    Change(newCondition, {});
}

void ActorCondition::ResetOneTimeCondition() {
    if (tempCondition != Condition::None) ChangeCondition(tempCondition);
}

}  // namespace Orvane::Battle
