// The effects of one actor: it keeps those that last, and holds back what shall show when the blow lands.
#pragma once

#include "assets/BattleResources.h"
#include "battle/Types.h"
#include "battle_view/effects/BattleEffect.h"

namespace Orvane::Battle {

// An effect that lasts.
class EffectPlay {
public:
    using EffectType = EffectPlayInfo::EffectType;
    explicit EffectPlay(EffectPlayInfo info);

    EffectPlayInfo info;
    bool isEnabled;
    bool isAborted = false;  // it is over

    void Play();
    void Update(float deltaTime);
    void DestroyObject();
    void OnDirectionPatternChanged(int previous, int current);
    void SetSortingLayer(std::string_view sortingLayer);

private:
    void UpdateTimed(float deltaTime);
    void UpdateLoop();
    void UpdatePosition();
    bool IsPause();
    void PlayOtherEffect(const std::string& name);
    void ChangePattern();

    std::optional<EffectInstance> instance;
    float duration, attachTime;
    std::optional<bool> wasStatusEffectOff;
    bool isFinishEffectPlayable = false;
    float patternWaitTime = 0;
    int previousPattern = 0, currentPattern = 0;
};

class EffectPlayer {
public:
    explicit EffectPlayer(BattleActor& actor) : actor(actor) {}
    using EffectType = EffectPlayInfo::EffectType;

    int directionPattern = 0;
    std::vector<Resource::Effect> uniqueEffectList;

    void PlayEffect(EffectPlayInfo info);
    void UpdateEffect(float deltaTime);
    void SetPlayEnabled(bool isEnabled);
    void StopEffect(EffectType type);
    void StopAllEffect();
    void StopAllEffectWithoutIndividual();
    void OnAllFieldEnemyDefeated();
    bool IsPlaying(std::string_view effectName) const;
    void SetDirectionPattern(int pattern);
    void SetSortingLayer(std::string_view sortingLayer);

    // --- Common effects: reserved when a command is read, shown when its blow lands.
    struct Reservation {
        CommonEffectType type;
        EffectPlayInfo info;
        bool isSuccess;
        std::string cueName;
    };
    std::optional<Reservation> reservedEffectInfo;
    void ReserveDirectionEffect(CommonEffectType type, bool isSuccess);
    void CancelDirectionEffect(CommonEffectType type);
    void ActivateDirectionEffect(CommonEffectType type, int pattern);
    void ActivateDirectionEffectWithoutReserved(CommonEffectType type, int pattern);
    void ActivateDirectionEffectByResource(const Resource::Effect& effect, int pattern);
    void ReserveDirectionEffectWithTiming(CommonEffectType type, CommonEffectTiming timing);
    void OnFinalHit();
    void BeginAura(CommonEffectType type);  // of a status effect; most have none
    void EndAura(CommonEffectType type);
    void PlayBadCondition(const Resource::Effect& effect);
    void SetUniqueDirectionEffect(const Resource::Effect& uniqueEffect);

    // What else shall switch off the loops that the game itself lays on the actor.
    std::vector<EffectPause> additionalPausesForSystemEffects;
    void AddAdditionalPause(const std::vector<EffectPause>& pauses);
    void RemoveAdditionalPause();

private:
    static bool IsAura(const EffectPlayInfo& info);
    std::optional<EffectPlayInfo> CreateEffectPlayInfo(const Resource::Effect& effect) const;
    void ActivateDirectionEffectInternal(EffectPlayInfo info, const Resource::Effect& effect, int pattern);
    template <class Match>
    void StopWhere(Match match);

    BattleActor& actor;
    std::vector<std::unique_ptr<EffectPlay>> effectList;
    std::vector<CommonEffectType> typesOnFinalHit;
};

}  // namespace Orvane::Battle
