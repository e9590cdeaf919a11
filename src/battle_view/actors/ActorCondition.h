// How an actor stands while it does nothing, and which lasting effects it bears.
#pragma once

#include "battle_view/effects/BadConditionPlayer.h"

namespace Orvane::Battle {

class BattleActor;

// Lasting effects that an actor's looks and reactions depend on. One kind may be laid on several times.
class ActorStatusEffect {
public:
    enum class Type { None, Avoidance, Clone, Imitation, Guard, EquipFactor, Counter, CoverTeam, AttackLink, BlueFlame, Awakening, Command, Max };
    void SetStatusEffect(Type type, bool isEnabled);
    bool IsEnabled(Type type) const { return activationCounts[size_t(type)] > 0; }

private:
    std::array<int, size_t(Type::Max)> activationCounts{};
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
};

}  // namespace Orvane::Battle
