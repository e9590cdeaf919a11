// How an actor stands while it does nothing, and which lasting effects it bears.
#pragma once

#include "battle_view/effects/BadConditionPlayer.h"

namespace Orvane::Battle {

class BattleActor;
class Character;
class StatusEffect;

// Lasting effects that an actor's looks and reactions depend on. One kind may be laid on several times.
class ActorStatusEffect {
public:
    enum class Type {
        None,
        Avoidance,
        Clone,
        Imitation,
        Guard,
        EquipFactor,
        Counter,
        CoverTeam,
        AttackLink,
        BlueFlame,
        Awakening,
        Command,
        Max
    };
    void SetStatusEffect(Type type, bool isEnabled);
    bool IsEnabled(Type type) const { return activationCounts[size_t(type)] > 0; }

private:
    std::array<int, size_t(Type::Max)> activationCounts{};
};

// Lays on an actor what the status effects of its character ask its looks for, and takes that back when they end: what
// it bears, how many of a kind, and how it stands meanwhile.
class StatusEffectsOnActor {
public:
    explicit StatusEffectsOnActor(BattleActor& actor) : actor(actor) {}
    void Update();  // each frame

private:
    struct Shown {
        const StatusEffect* effect;
        ActorStatusEffect::Type type;
        int partIndex;  // -1: not of one part alone
        bool operator==(const Shown&) const = default;
    };
    void Collect(const Character& character, std::vector<Shown>& now, std::vector<const StatusEffect*>& posesNow,
                 std::vector<CommonEffectType>& aurasNow, int& pattern) const;
    void ShowPoses(std::vector<const StatusEffect*> now, bool isStatic);

    BattleActor& actor;
    std::vector<Shown> shown;
    std::vector<const StatusEffect*> poses;
    std::vector<CommonEffectType> auras;
    int shownPattern = 0;
    int seenChanges = -1;  // none: what it finds then was there before the battle was seen
};

class ActorCondition {
public:
    // A later one comes before an earlier one.
    enum class Condition { None, Normal, Bad, Idle, Down, DownSmall };
    explicit ActorCondition(BattleActor& actor) : badCondition(actor), actor(actor) {}

    Condition currentCondition = Condition::Normal;
    BadConditionPlayer badCondition;
    ActorStatusEffect statusEffect;
    bool isIgnoreOneTimeCondition = false;
    std::string GetMotionName() const;  // how it stands

    bool isDown() const { return currentCondition == Condition::Down || currentCondition == Condition::DownSmall; }
    bool isUniqueIdle() const { return currentCondition == Condition::Idle; }
    bool Has(ActorStatusEffect::Type type) const { return statusEffect.IsEnabled(type); }

    void SetBadCondition(BadConditionType type);
    // Without an event's name the state graph hears "Normal" or "Abnormal".
    void SetCondition(bool isBegin, Condition condition, std::string_view eventName = {});
    void ChangeCondition(Condition newCondition, std::string_view eventName = {});
    // Laid over the present one, until it is taken back or something else changes.
    void SetOneTimeCondition(Condition newCondition);
    void ResetOneTimeCondition();

private:
    void Change(Condition newCondition, std::string_view eventName);

    BattleActor& actor;
    Condition tempCondition = Condition::None;
    std::string idleEvent;  // that brought its unique idle
};

}  // namespace Orvane::Battle
