// One part of a giant: which of its pieces are shown, and what the running command did to it.
#pragma once

#include "battle_view/actors/ActorCondition.h"
#include "battle_view/actors/OrvaneEvent.h"
#include "engine/SceneObject.h"

namespace Orvane::Battle {

class BattleActorMorvaPart {
public:
    enum class DirectionState { Normal, GLineOver, Broken };
    using Objects = std::vector<Ref<SceneObject>>;

    // Of the model.
    Objects normalObjects, rareObjects, brokenObjects, brokenRareObjects, inactiveObjectsOnBroken;
    float radius = 0;

    bool isBroken = false, isGLineOver = false, isSmallGLineOver = false, isRare = false;
    DirectionState directionState = DirectionState::Normal;
    bool isBrokenPartEnabled = false;  // the break has been shown
    ActorStatusEffect statusEffect;

    void Initialize(BattleActor& newActor, int newPartIndex);
    void OnFinalHit();  // what the command did to it now shows
    void ResetActor();
    BoolDefinition GetBoolTypeOnBroken() const;
    void ApplyAlreadyBroken();
    void Resurrect();

    // The model calls these when its own visibility changes: all parts, then all of them again.
    void SetVisible(bool isVisible);
    void OnFinalizeVisiblity();

private:
    void Down();

    BattleActor* actor = nullptr;
    int partIndex = 0;
    bool isSmallDownEnded = false;
};

}  // namespace Orvane::Battle
