// Where on an actor things are shown or aimed at. Asked anew each time, since all of it moves with the model.
#pragma once

#include "engine/SceneObject.h"

namespace Orvane {
struct ActorMark;
}

namespace Orvane::Battle {

class BattleActor;

class ActorPositions {
public:
    explicit ActorPositions(BattleActor& actor) : actor(actor) {}
    enum class Type { Hit, Head, Foot, Model, HipsAndSpineCenter };

    Vector3 GetHitEffectPosition(int partIndex, const BattleActor* causer) const;
    Vector3 GetDamageDisplayPosition(int partIndex, const BattleActor* causer) const;
    Vector3 GetTargetCursorDisplayPosition(int partIndex) const;
    Vector3 GetStatusEffectMessageDisplayPosition() const;
    Vector3 GetSpineAndHipsCenter() const;  // on the ground
    // A giant that is down is approached at its core.
    Vector3 GetActiveInitialPosition() const;
    float GetActiveRadius() const;
    Vector3 GetCorePosition() const;
    SceneObject* GetTransformByType(Type type) const;
    Vector3 GetOffsetByType(Type type) const;

private:
    const ActorMark* FindMark(std::string_view name, int partIndex = 0) const;
    const ActorMark* FindOfMode(std::string_view name) const;          // who has two modes may have "meleeMode0" as well
    const ActorMark* FindCore() const;                          // while it is exposed
    const ActorMark* FindMelee(const BattleActor* causer) const;  // where a small one can reach a giant
    Vector3 At(const ActorMark* mark) const;                    // none: where the actor stands

    BattleActor& actor;
};

}  // namespace Orvane::Battle
