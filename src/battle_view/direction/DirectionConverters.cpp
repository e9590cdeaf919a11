/*
 * Picks the look and sound of a blow from the target information gathered for its agent. The
 * convert functions filter the names a state graph asks for: a common hit name is kept, emptied
 * or, for a sound, swapped for the miss cue, and other names pass through. The play functions then
 * add the core or critical variant that fills the gap. All of them read the same parameters, and
 * without a battle direction they convert and play nothing.
 */
#include "battle_view/direction/DirectionConverters.h"

#include "assets/BattleResources.h"
#include "assets/sound/SoundManager.h"
#include "battle_view/actors/BattleActor.h"
#include "battle_view/direction/BattleDirection.h"
#include "battle_view/effects/BattleEffect.h"

namespace Orvane::Battle {
namespace {

const Resource::FsmParametersBattleResource* GetParameters() {
    const BattleDirection* direction = BattleDirection::Instance();
    return direction ? direction->effect->GetFsmParameters() : nullptr;
}

bool IsOneOf(const std::vector<Text>& names, std::string_view name) {
    return std::ranges::any_of(names, [&](const Text& one) { return one == name; });
}
bool HasExposedCore(const Ref<BattleActor>& actor) { return actor && actor->condition.isDown(); }

}  // namespace

std::string DirectionConverters::ConvertEffect(const std::string& effectName, const TargetInformation* target) {
    const auto* parameters = GetParameters();
    if (!parameters || !target || !IsOneOf(parameters->commonEffectNameOnHit, effectName)) return effectName;
    // Judged by who takes the blow, not by who is aimed at, so a covered actor's own state does
    // not matter here.
    const bool isSpecial = HasExposedCore(target->originalActor) || target->isCritical;
    return target->isHit && !isSpecial ? effectName : "";
}

std::string DirectionConverters::ConvertSound(const std::string& cueName, const BattleActor& agent) {
    const auto* parameters = GetParameters();
    const auto& targets = agent.targetInfo.infoList;
    // The empty list must be caught first: none_of is true for no targets, and the miss cue would
    // play for a blow at nobody.
    if (!parameters || targets.empty() || !IsOneOf(parameters->commonCueNameOnHit, cueName)) return cueName;
    // One hit is enough to avoid the miss cue: with two misses and one plain hit the common cue
    // stays.
    if (std::ranges::none_of(targets, &TargetInformation::isHit)) return parameters->cueNameOnMiss;
    return std::ranges::any_of(targets, [](const auto& target) { return HasExposedCore(target.actor) || target.isCritical; }) ? ""
                                                                                                                              : cueName;
}

void DirectionConverters::PlayEffect(const TargetInformation& target) {
    const auto* parameters = GetParameters();
    BattleActor* actor = target.originalActor.Get();
    // Parameters that are not null prove that the direction exists, so Instance() needs no check
    // of its own here.
    if (!parameters || !target.isHit || !actor || BattleDirection::Instance()->IsReverseRushDirection()) return;
    BattleEffect& store = *BattleDirection::Instance()->effect;
    if (HasExposedCore(target.originalActor))
        store.PlayEffect(EffectPlayInfo(actor, actor->positions.GetCorePosition(), parameters->effectNameOnAttackedCore));
    else if (target.isCritical) store.PlayEffect(EffectPlayInfo(actor, target.GetHitEffectPosition(), parameters->effectNameOnCritical));
}

void DirectionConverters::PlaySound(const BattleActor& agent) {
    const auto* parameters = GetParameters();
    const auto& targets = agent.targetInfo.infoList;
    if (!parameters || std::ranges::none_of(targets, &TargetInformation::isHit)) return;
    // One cue serves the whole list, and an exposed core outranks a critical hit.
    if (std::ranges::any_of(targets, [](const auto& target) { return HasExposedCore(target.actor); }))
        SoundManager::PlaySound(parameters->cueNameOnAttackedCore);
    else if (std::ranges::any_of(targets, &TargetInformation::isCritical)) SoundManager::PlaySound(parameters->cueNameOnCritical);
}

}  // namespace Orvane::Battle
