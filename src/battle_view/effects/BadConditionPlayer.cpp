/*
 * Remembers an actor's bad condition and, if it is a real one and the effects have come, plays the
 * effect and sound that belong to it.
 */
#include "battle_view/effects/BadConditionPlayer.h"

#include "assets/BattleResources.h"
#include "assets/sound/SoundManager.h"
#include "battle_view/actors/BattleActor.h"
#include "battle_view/direction/BattleDirection.h"
#include "battle_view/effects/EffectPlayer.h"

namespace Orvane::Battle {

void BadConditionPlayer::SetBadCondition(BadConditionType type) {
    // Set first, since isBadCondition below judges the new type; None is therefore stored and
    // plays nothing.
    badConditionType = type;
    BattleDirection* direction = BattleDirection::Instance();
    const auto* resource = direction && isBadCondition() ? direction->effect->GetBadConditionEffectResource() : nullptr;
    if (!resource) return;
    const Resource::Effect& effect = resource->GetEffectResource(type);
    actor.effectPlayer->PlayBadCondition(effect);
    SoundManager::PlaySound(effect.cueName);
}

}  // namespace Orvane::Battle
