/*
 * Plays effects on an activator and moves them over to a mirror. Activate runs an effect's own
 * operation and then its side effects; a group sends its members through the same loop. Convert
 * swaps the characters that an effect points to, down through side effects and groups, and the
 * overrides add the further characters, teams and skills of their kind.
 */
#include "battle/command/Effect.h"

#include "battle/Mirror.h"
#include "battle/effects/StatusEffect.h"
#include "data/EffectDescription.h"
#include "data/MessageManager.h"

namespace Orvane::Battle {

bool EffectActivator::ActivateComplex(EffectComplex& complex) { return ActivateEffects(complex.effectList); }

bool EffectActivator::ActivateEffects(const std::vector<Effect*>& effects) {
    bool isSuccess = true;
    // The &= does not short-circuit: after one false the rest still run. An empty list gives true.
    for (Effect* effect : effects) isSuccess &= effect->Activate(*this);
    return isSuccess;
}

bool Effect::Activate(EffectActivator& activator) {
    bool isActivated = ActivateInternal(activator);
    // The side effects stand left of the &&, so an operation that answered false does not skip
    // them.
    return activator.ActivateEffects(sideEffects) && isActivated;
}

std::string Effect::GetMessageOnActivate() const {
    return messageOnActivate ? MessageManager::GetMessage(int(messageOnActivate), MessageType::Download) : std::string();
}

void Effect::Convert(ObjectConverter& converter) {
    for (Character** character : {&agent, &target, &originalTarget}) *character = converter.ConvertCharacter(*character);
    for (Effect* effect : sideEffects) effect->Convert(converter);
}

void EffectComplex::Convert(ObjectConverter& converter) {
    Effect::Convert(converter);
    for (Effect* effect : effectList) effect->Convert(converter);
}

void EffectAttack::Convert(ObjectConverter& converter) {
    publisher = converter.ConvertCharacter(publisher);
    Effect::Convert(converter);
}

std::string EffectStatusEffectBegin::GetMessageOnActivate() const {
    // The generated name of the twin goes first, then the effect's own message, then the one in
    // the status effect's row; with neither message set, the text is empty.
    if (statusEffectForView) return StatusEffectDescriptionGenerator().GenerateName(*statusEffectForView);
    if (std::string message = Effect::GetMessageOnActivate(); !message.empty()) return message;
    uint32_t onBegin = Data::StatusEffect(statusEffectId)->messageOnBegin;
    return onBegin ? MessageManager::GetMessage(int(onBegin), MessageType::Download) : std::string();
}

void EffectStatusEffectBegin::Convert(ObjectConverter& converter) {
    Effect::Convert(converter);
    // refreshed, overlapped and linked are left as they are, since they are twins already.
    if (statusEffectForView) statusEffectForView->Convert(converter);
}

void EffectChangeStatusEffectCharacter::Convert(ObjectConverter& converter) {
    Effect::Convert(converter);
    character = converter.ConvertCharacter(character);
}

void EffectTeamStatusEffectBegin::Convert(ObjectConverter& converter) {
    targetTeam = converter.ConvertTeam(targetTeam);
    Effect::Convert(converter);
    for (Character*& shown : directionTargets) shown = converter.ConvertCharacter(shown);
}

void EffectTeamStatusEffectEnd::Convert(ObjectConverter& converter) {
    targetTeam = converter.ConvertTeam(targetTeam);
    Effect::Convert(converter);
}

void EffectStatusEffectAddition::Convert(ObjectConverter& converter) {
    Effect::Convert(converter);
    team = converter.ConvertTeam(team);
}

void EffectModifySkillCooldownTurn::SetSkill(Skill* skill) {
    // Keeps the list free of duplicates, so going through it meets a skill once.
    if (std::find(skills.begin(), skills.end(), skill) == skills.end()) skills.push_back(skill);
}

void EffectModifySkillCooldownTurn::Convert(ObjectConverter& converter) {
    for (Skill*& skill : skills) skill = converter.ConvertSkill(skill);
    Effect::Convert(converter);
}

void EffectModifyReverseRushLevel::Convert(ObjectConverter& converter) {
    Effect::Convert(converter);
    for (Character*& shown : directionTargets) shown = converter.ConvertCharacter(shown);
}

}  // namespace Orvane::Battle
