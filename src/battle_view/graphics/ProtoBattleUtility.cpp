/*
 * Switches the stage and the actors of both teams on or off in one call, and does nothing without
 * a running battle.
 */
#include "battle_view/graphics/ProtoBattleUtility.h"

#include "battle/actors/Character.h"
#include "battle_view/actors/ActorContainer.h"
#include "battle_view/actors/SpecialActors.h"
#include "battle_view/direction/BattleDirection.h"
#include "battle_view/graphics/FieldProxy.h"

namespace Orvane::Battle {

void ProtoBattleUtility::SetActiveScene(bool isFieldActive, bool isCharacterActive, const std::vector<Ref<BattleActor>>& ignoreActors) {
    const BattleDirection* direction = BattleDirection::Instance();
    if (!direction) return;
    if (direction->field) direction->field->SetVisible(isFieldActive);
    for (TeamId team : {TeamId::Player, TeamId::Enemy})
        for (const auto& actor : direction->actorContainer->GetActorsOnField(team)) {
            if (!actor) continue;
            // An actor without a character counts as alive.
            const bool isSeen = isCharacterActive && (!actor->character || actor->character->IsAlive());
            // An ignored actor keeps its state, but if it is a BattleActorClone, its clone is
            // switched like everybody else, so the clone does not stay behind in the cut-in.
            if (std::ranges::find(ignoreActors, actor) == ignoreActors.end()) actor->SetVisible(isSeen);
            else if (auto* several = dynamic_cast<BattleActorClone*>(actor.Get()); several && several->clone)
                several->clone->SetVisible(isSeen);
        }
}

}  // namespace Orvane::Battle
