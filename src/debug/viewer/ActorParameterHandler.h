// What the viewer's user has set on single actors: what they bear, which of their looks show, and how their parts are.
#pragma once

#include "battle_view/actors/ActorCondition.h"
#include "core/Ordered.h"
#include "data/Enumerations.h"
#include "engine/Object.h"

namespace Orvane::Battle::Graphic {

// Plays common effects, also several times. Those that last end with `Stop`.
class CommonEffectPlayer {
public:
    void Play(BattleActor& actor, CommonEffectType type, int pattern, int count, float seconds);
    void Stop(BattleActor& actor);
    void Update(float deltaTime);

private:
    struct Data {
        Ref<BattleActor> actor;
        CommonEffectType type;
        int pattern, count;  // of the plays still due
        float time, originalTime;
        bool isLoop;
        void Play();
    };
    std::vector<Data> playerData;
};

class ActorParameterHandler {
public:
    struct Changed {
        static constexpr int MorvaPartNumMax = 3;
        Ref<BattleActor> actor;
        BadConditionType badConditionType = BadConditionType::None;
        bool isIdled = false;  // stands as some effect lets it
        std::vector<ActorStatusEffect::Type> statusEffects;
        int directionPattern = 0, skillDirectionPattern = 0;
        std::array<bool, MorvaPartNumMax> rarityByPart{}, brokenByPart{};
        CommonEffectType commonEffect = CommonEffectType::None;
    };
    std::vector<Changed> changedByActors;  // in their order

    void SetBadCondition(BattleActor& actor, BadConditionType type);
    void SetIdleCondition(BattleActor& actor, bool isIdleStart, std::string_view eventName);
    void SetDirectionPattern(BattleActor& actor, int pattern);
    void SetSkillDirectionPattern(BattleActor& actor, int pattern);
    void SetMorvaPartVisible(BattleActor& actor, int partIndex, bool isRare, bool isBroken);
    void SetStatusEffect(BattleActor& actor, ActorStatusEffect::Type type);
    void SetCommonEffect(BattleActor& actor, CommonEffectType type, int pattern, int count, float seconds);
    // Each takes it back from everybody.
    void ResetBadCondition();
    void ResetIdleCondition();
    void ResetDirectionPattern();
    void ResetSkillDirectionPattern();
    void ResetMorvaPartVisible();
    void ResetStatusEffect();
    void ResetCommonEffect();

    static void ChangeMode(BattleActor& actor);  // of a unit with two
    static void SetClone(BattleActor& actor);    // its double comes or goes

    void ApplySkillDirectionPatterns() const;  // a play ends with its own
    void UpdateActors();                       // forgets those that are gone
    void Update(float deltaTime) { commonEffectPlayer.Update(deltaTime); }
    std::string GenerateText() const;
    static std::string NameOf(const BattleActor& actor);

private:
    Changed& GetChanged(BattleActor& actor);
    template <class Reset>
    void ForEach(Reset reset);

    CommonEffectPlayer commonEffectPlayer;
};

}  // namespace Orvane::Battle::Graphic
