/*
 * Keeps the status effects of a character, passes battle events on to them and answers from the
 * registries whether it can act, be hurt or die. Two gates shape additions: one delays the listing
 * of new effects, the other hides the running action from them. Turn, death and resurrection hooks
 * stop at once for sub parts of a Morva, so effects in a shared container hear them through the
 * main part. Where ending one entry may call back into this code, the entry leaves its slot or
 * registry before its end is called.
 */
#include "battle/Model.h"
#include "battle/actors/Character.h"
#include "battle/command/Effect.h"
#include "battle/effects/StatusEffect.h"
#include "core/ListUtility.h"

namespace Orvane::Battle {

bool StatusEffectContainer::isBadCondition() const { return badCondition && badCondition->isEnabled(); }

// The note for the running action is made before the check for duplicates, so an effect that
// resumes is also kept from hearing that action. The same effect may get into the waiting list
// twice; when the list opens, the second one finds the first already listed and is dropped.
void StatusEffectHandler::AddStatusEffect(StatusEffect* effect) {
    auto lists = [&](const std::vector<StatusEffect*>& list) { return ListUtility::Contains(list, effect); };
    if (container.isActionEffectListenerListClosed && !lists(container.statusEffectsIgnoresActionEffect))
        container.statusEffectsIgnoresActionEffect.push_back(effect);
    // Also those that may stand several times are listed once each: one that resumes is still there.
    if (lists(container.statusEffects)) return;
    (container.isStatusEffectAdditionClosed ? container.statusEffectsOnAddtionClosed : container.statusEffects).push_back(effect);
}

void StatusEffectHandler::OpenStatusEffectAddition() {
    // The flag must fall first, or AddStatusEffect would put each effect straight back into the
    // waiting list. The exchange empties that list before the loop, so it can be filled anew
    // meanwhile.
    container.isStatusEffectAdditionClosed = false;
    for (StatusEffect* effect : std::exchange(container.statusEffectsOnAddtionClosed, {})) AddStatusEffect(effect);
}

void StatusEffectHandler::OpenActionEffectListenerList() {
    container.isActionEffectListenerListClosed = false;
    // From the next action on, the effects noted here hear of actions like all others.
    container.statusEffectsIgnoresActionEffect.clear();
}

// Hooks reach effects that are added meanwhile, or only those that were there: the rules differ by event.
void StatusEffectHandler::OnTurnBegin() {
    if (isMorvaSubPart) return;
    // Runs over a copy, because a hook may add effects and so move the vector's storage. Those
    // added here are not told of this turn's beginning.
    for (StatusEffect* effect : std::vector(container.statusEffects)) effect->OnTurnBegin();
}

void StatusEffectHandler::OnTurnEnd() {
    if (isMorvaSubPart) return;
    auto& effects = container.statusEffects;
    // Fixes how many are told: with 3 effects, a fourth added by a hook is left out of both loops.
    // The minimum with the current size guards against a list that has become shorter.
    const size_t count = effects.size();
    for (size_t i = 0; i < std::min(count, effects.size()); ++i) effects[i]->OnTurnEnd();
    // A pass of its own, so that every effect has had its turn end before the first one is checked
    // for expiry.
    for (size_t i = 0; i < std::min(count, effects.size()); ++i) effects[i]->CheckExpiration();
    // An effect that is suspended is not enabled either, but it stays listed because it may
    // resume.
    std::erase_if(effects, [](const StatusEffect* effect) { return !effect->isEnabled() && !effect->isSuspending; });
    std::erase_if(container.actionPublishers.entries, [](const IActionPublishable* publisher) { return !publisher->isEnabled(); });
    container.actionCanceler.entries.clear();
}

void StatusEffectHandler::OnConstructWave() {
    // The copy lets an effect change the list while it ends. Nothing is spared here, suspended
    // effects included. Parts of a Morva that share the container may all call this: after the
    // first, the list is empty.
    for (StatusEffect* effect : std::vector(container.statusEffects)) effect->End(nullptr);
    container.statusEffects.clear();
}

void StatusEffectHandler::OnDied(Command* command) {
    if (isMorvaSubPart) return;
    // Twice: one that ends may wake another that was told before it.
    const std::vector effects = container.statusEffects;
    // Both rounds use the copy made above, so the same effects are told in the same order.
    // OnCharacterDied must therefore stand being called twice for one death.
    for (int round = 0; round < 2; ++round)
        for (StatusEffect* effect : effects) effect->OnCharacterDied(command);
}

void StatusEffectHandler::OnResurrected(Command* command) {
    if (isMorvaSubPart) return;
    for (StatusEffect* effect : std::vector(container.statusEffects)) effect->OnCharacterResurrected(command);
}

void StatusEffectHandler::FinalizeEvent(Action* action) {
    for (StatusEffect* effect : std::vector(container.statusEffects)) effect->FinalizeEvent(action);
}

void StatusEffectHandler::OnCharacterAffectedByAction(Action& action, ActionEffect& effect) {
    // Counts against the current size, so effects added during the loop are reached too, unless
    // they were noted as made by this action. An index stays valid when the vector grows, which an
    // iterator would not.
    for (size_t i = 0; i < container.statusEffects.size(); ++i)
        if (StatusEffect* told = container.statusEffects[i]; !ListUtility::Contains(container.statusEffectsIgnoresActionEffect, told))
            told->OnCharacterAffectedByAction(action, effect);
}

void StatusEffectHandler::OnActionDone(Action& action, Character& self) {
    for (size_t i = 0; i < container.statusEffects.size(); ++i)
        if (StatusEffect* told = container.statusEffects[i]; !ListUtility::Contains(container.statusEffectsIgnoresActionEffect, told))
            told->OnActionDone(action, self);
}

void StatusEffectHandler::OnChangedWithoutAction() {
    // The null stands for the missing action, so OnStatusChanged has to cope with it.
    for (size_t i = 0; i < container.statusEffects.size(); ++i) container.statusEffects[i]->OnStatusChanged(nullptr);
}

void StatusEffectHandler::OnDown(bool isBegin, Command* command) {
    for (size_t i = 0; i < container.statusEffects.size(); ++i) container.statusEffects[i]->OnDown(isBegin, command);
}

void StatusEffectHandler::OnTakenDamage(Character& victim, int32_t damageAmount, Character* causer, Action* action, bool isAccumulable) {
    for (size_t i = 0; i < container.statusEffects.size(); ++i)
        container.statusEffects[i]->OnTakenDamage(victim, damageAmount, causer, action, isAccumulable);
}

void StatusEffectHandler::OnTakenHeal(int32_t healAmount, Character* healer, Action* action) {
    for (size_t i = 0; i < container.statusEffects.size(); ++i) container.statusEffects[i]->OnTakenHeal(healAmount, healer, action);
}

void StatusEffectHandler::BeginBadCondition(BadCondition* badCondition) {
    // The old condition has to go before the new one is stored: EndBadContidtion ends whatever is
    // in the slot, which would otherwise be the newcomer.
    EndBadContidtion(nullptr);
    container.badCondition = badCondition;
}

void StatusEffectHandler::EndBadContidtion(IEffectContainer* effectContainer) {
    // The slot is emptied before End is called, so that a call back into this method finds null
    // and does not end the same condition twice.
    BadCondition* ending = std::exchange(container.badCondition, nullptr);
    if (ending && ending->isEnabled()) ending->End(effectContainer);
}

void StatusEffectHandler::AddInactivator(IInactivator* inactivator) {
    // One that is already known is left entirely alone, so adding it again does not cancel the
    // action a second time.
    if (container.inactivators.Contains(inactivator)) return;
    if (inactivator->isEnabled()) container.actionCanceler.Add(inactivator);
    container.inactivators.Add(inactivator);
}

void StatusEffectHandler::AddImmortality(IImmortality* immortality) {
    // The comparison is turned round to sort downwards: priority 10 comes before 5. Sorting is
    // needed only if Add took the entry in.
    if (container.immortalities.Add(immortality))
        InsertionSort(container.immortalities.entries, [](auto* a, auto* b) { return b->priority() - a->priority(); });
}

void StatusEffectHandler::AddStatusEffectProtector(IStatusEffectProtectable* protector) {
    if (container.statusEffectProtectors.Add(protector))
        InsertionSort(container.statusEffectProtectors.entries, [](auto* a, auto* b) { return b->priority() - a->priority(); });
}

void StatusEffectHandler::AddStatusEffectOverwriter(IStatusEffectOverwritable* overwriter, IEffectContainer* effectContainer) {
    // The former holder of the key is out, and ended if still enabled, before the new one enters.
    // Without a former holder the search gives null, which the removal accepts.
    RemoveStatusEffectOverwriter(FindStatusEffectOverwriter(overwriter->uniqueKey()), effectContainer);
    container.statusEffectOverwriters.Add(overwriter);
}

void StatusEffectHandler::RemoveStatusEffectOverwriter(IStatusEffectOverwritable* overwriter, IEffectContainer* effectContainer) {
    if (!overwriter || !container.statusEffectOverwriters.Remove(overwriter)) return;  // its end comes back here
    if (overwriter->isEnabled()) overwriter->End(effectContainer);
}

IStatusEffectOverwritable* StatusEffectHandler::FindStatusEffectOverwriter(uint32_t uniqueKey) const {
    return container.statusEffectOverwriters.Find(
        [&](IStatusEffectOverwritable& overwriter) { return overwriter.uniqueKey() == uniqueKey; });
}

bool StatusEffectHandler::CanOverwriteStatusEffect(uint32_t uniqueKey, int32_t groupId, int32_t priority) const {
    const IStatusEffectOverwritable* current = FindStatusEffectOverwriter(uniqueKey);
    // Equal priority is enough: against a holder of the same group with priority 5, a newcomer
    // with 5 passes and one with 4 does not. A free key or another group passes regardless.
    return !current || current->groupId() != groupId || priority >= current->overwritePriority();
}

void StatusEffectHandler::RemoveSkillSelect(ISkillModifiable* modifier) {
    // A modifier that has already been replaced must not clear the one that came after it.
    if (container.skillModifiable == modifier) container.skillModifiable = nullptr;
}

bool StatusEffectHandler::IsActive(const IInactivator* ignored) const {
    return !container.inactivators.Any([&](IInactivator& inactivator) {
        // Three tests for each entry: not the one to ignore, still enabled, and aimed at this
        // character or at all who share the container.
        return &inactivator != ignored && inactivator.isEnabled() && inactivator.individuality().Targets(&character);
    });
}

bool StatusEffectHandler::IsActionCanceled() const {
    return container.actionCanceler.Any([&](IIndividuality& canceler) { return canceler.individuality().Targets(&character); });
}

bool StatusEffectHandler::IsImmortal(bool isIgnoreImmortal) const {
    return container.immortalities.Any(
        [&](IImmortality& immortality) { return !(isIgnoreImmortal && immortality.isIgnorable()) && immortality.isImmortal(); });
}

bool StatusEffectHandler::DetermineImmortal(IEffectContainer* effectContainer, bool isIgnoreImmortal) {
    // Standing immortality is tried first, so the decisions below, which may have effects of their
    // own, are not asked for when it already holds.
    if (IsImmortal(isIgnoreImmortal)) {
        // What saved one part of a Morva saves the others.
        if (character.isMorva() && character.status->hp > 1 && !character.model.isForView()) TellSaved(character, effectContainer);
        return true;
    }
    return container.immortalities.Any([&](IImmortality& immortality) {
        return !(isIgnoreImmortal && immortality.isIgnorable()) && immortality.DetermineImmortality(character, effectContainer);
    });
}

// Builds a side effect from the saver to this handler's character and gives it to the command of
// the effect container, or to the model's current command if there is no container.
void StatusEffectHandler::TellSaved(Character& saver, IEffectContainer* effectContainer) {
    auto* effect = character.model.arena.New<EffectModifyImmortality>();
    effect->Set(&saver, &character);
    effect->isImmortal = true;
    (effectContainer ? &effectContainer->command() : character.model.stateCommand())->AddSideEffect(effect);
}

bool StatusEffectHandler::IsInvincible() const {
    return container.invincibles.Any([](IInvincible& invincible) { return invincible.isEnabled(); });
}

bool StatusEffectHandler::HasInstantDeathResistance() const {
    return container.instantDeathResistances.Any(
        [](IInstantDeathResistance& resistance) { return resistance.hasInstantDeathResistance(); });
}

Character* StatusEffectHandler::SelectTaunter(MtRandom& random) const {
    std::vector<Character*> taunters;
    container.taunts.ForEach([&](ITaunt& taunt) {
        if (taunt.taunter()->IsTargetable()) taunters.push_back(taunt.taunter());
    });
    // No number is drawn for a single taunter, so the sequence of the random generator moves on
    // only when there is a real choice.
    if (taunters.size() < 2) return taunters.empty() ? nullptr : taunters.front();
    return taunters[size_t(random.Range(0, int32_t(taunters.size())))];
}

}  // namespace Orvane::Battle
