// Everything about one effect to be played: which, on whom, where, for how long, and what switches it off meanwhile.
//
//     EffectPlayInfo info(target, morvaPartIndex, "hit_fire");         // where that part is hit
//     info.SetParameter(offset, rotation, scale, &attacker);
//     target.PlayEffect(info);
#pragma once

#include "battle_view/actors/ActorCondition.h"
#include "engine/SceneObject.h"

namespace Orvane {
enum class LoopEffectType { None, Individuality, Skill, Part };
}

namespace Orvane::Battle {

// What makes a loop disappear while it lasts.
enum class EffectPause {
    None,
    ElementBlast,
    ReverseRush,
    Action,
    Down,
    PlayingExceptDamage,
    StatusEffect,
    ElementBlastTimeline,
    AppearanceTimeline,
};
std::vector<EffectPause> ReadEffectPauses(const std::string& names);  // with blanks between them; throws where one is unknown

class EffectPlayInfo {
public:
    enum class EffectType {
        OneShot,  // ends by itself, and nobody keeps it; the actor keeps all others
        BadCondition,
        IdleCondition,
        Pattern,
        Attach,        // for a time
        WithDuration,  // for a time
        Individuality,
        StatusEffect,
        WithManagement,  // until it is stopped
        FixedIndividuality,
    };
    enum class CancelCondition { None, AllFieldEnemyDefeated };
    enum class PositionType { None, Hit, Transform, Fix, Core, HipsAndSpineCenter };

    EffectPlayInfo(BattleActor* target, int morvaPartIndex, std::string effectName);        // where it is hit
    EffectPlayInfo(BattleActor* target, SceneObject* attachTransform, std::string effectName);  // on a node
    EffectPlayInfo(BattleActor* target, Vector3 position, std::string effectName);
    EffectPlayInfo(BattleActor* target, std::string effectName, PositionType positionType);

    std::string effectName;
    Ref<BattleActor> agent, target;  // whose side mirrors it, and who bears it
    PositionType positionType;
    int morvaPartIndex = 0;
    Ref<SceneObject> attachTransform;
    float modelNodeOffsetY = 0;
    Vector3 position, offset, rotation, scale{1, 1, 1};
    bool isFlip = false;
    bool isRotationDisabled = false;  // it does not turn with its node

    EffectType effectType = EffectType::OneShot;
    CommonEffectType commonEffect{};  // that it shows; none: something of its own
    float attachTime = 0, duration = 0;  // seconds; 0: no end
    bool isDestroyedAtParticleEnd = false;  // it fades out
    std::string effectNameOnFinish;         // played when the status effect that it shows has ended
    CancelCondition cancelCondition = CancelCondition::None;

    std::vector<EffectPause> pauses;
    ActorStatusEffect::Type statusEffectType = ActorStatusEffect::Type::None;  // of the pause `StatusEffect`
    int statusEffectTargetedPartIndex = 0;

    std::vector<std::string> patternEffectNames, patternEffectNamesOnFinish;  // by the actor's direction pattern
    int finishIndex = 0;

    bool needsManagement() const { return effectType != EffectType::OneShot; }
    static bool IsLoop(EffectType type);
    static bool IsIndividual(EffectType type) { return type == EffectType::Individuality || type == EffectType::FixedIndividuality; }
    static bool IsSystem(EffectType type) { return type == EffectType::BadCondition || type == EffectType::FixedIndividuality; }

    void SetParameter(Vector3 newOffset, Vector3 newRotation, Vector3 newScale, BattleActor* newAgent = nullptr);
    void AddPauses(const std::vector<EffectPause>& added);
    void SetPausesByLoopEffectType(LoopEffectType type);
    void SetStatusEffect(ActorStatusEffect::Type type, int targetedPartIndex);
    void SetAttach(float seconds);
    void SetDuration(float seconds);

    Vector3 CalcPosition() const;
    Vector3 CalcRotation() const;  // degrees
    bool IsPauseEnabled(EffectPause pause) const;
};

}  // namespace Orvane::Battle
