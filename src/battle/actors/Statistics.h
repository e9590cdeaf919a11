// What a character did and what happened to it, counted for several periods at once.
#pragma once

#include "battle/Types.h"

namespace Orvane::Battle {

// The tallies of one period. Records keep an entry for each event beside the other character in
// it, while Counts merge repeats of a key into one number. The pointers are plain and own nothing.
struct Statistics {
    struct Damage {
        int32_t amount = 0;
        bool isCritical = false;
        AttackEffectivity effectivity = AttackEffectivity::Normal;
        Element element = Element::None;  // of who dealt it
    };
    struct Heal {
        int32_t amount = 0;
        int32_t fixedAmount = 0;  // that the healed really gained
        Element element = Element::None;
    };
    template <class Record>
    using Records = std::vector<std::pair<Character*, Record>>;
    // Keys are compared by address, so two equal skills that are separate objects count apart.
    template <class Key>
    struct Counts : std::vector<std::pair<Key*, uint32_t>> {
        uint32_t Of(const Key* key) const {
            for (auto& [counted, count] : *this)
                if (counted == key) return count;
            return 0;
        }
        // Adding the same key twice with the default number leaves one entry of 2.
        void Add(Key* key, uint32_t number = 1) {
            for (auto& [counted, count] : *this)
                if (counted == key) return void(count += number);
            this->push_back({key, number});
        }
    };

    // What the owner dealt is filed under the victim, and what it suffered under the causer.
    Records<Damage> damagesByVictim, damagesByCauser;
    uint32_t totalDamageCaused = 0, totalDamageTaken = 0;
    // Gains from changed hit points are kept apart and don't enter totalHealCaused.
    Records<Heal> healsByHealee, healsByHealer, hpModifiersByHealee;
    uint32_t totalHealCaused = 0, totalHealTaken = 0;
    Counts<Factor> activationCountByFactor;
    Counts<StatusEffect> statusEffectTakenCountByStatusEffect, statusEffectCausedCountByStatusEffect;
    Counts<Skill> usedCountBySkill, healTakenCountBySkill, healCausedCountBySkill;
    std::vector<Character*> killedList;
    uint32_t deadCount = 0, turnElapsed = 0, soulSymbolActivationCount = 0, actedCount = 0;

    // The condition, when there is one, chooses whom, which skill, factor or effect to count.
    int32_t GetValue(StatisticsType type, Character& owner, Condition* condition) const;
    int32_t GetTotalDamageCausedByElement(Element element) const;
    int32_t GetTotalFixedHealCausedByElement(Element element) const;
    int32_t GetTotalFixedModifiedHpCausedByElement(Element element) const;
    void Clear();
};

// Belongs to one character, which it refers to but doesn't own, so the character has to outlive
// it. The event methods write through Record; the Finalize and action methods decide when a period
// starts anew.
class StatisticsContainer {
public:
    explicit StatisticsContainer(Character& owner) : owner(owner) {}

    void OnFactorActivate(Factor& factor);
    void OnStatusEffectTaken(StatusEffect& effect);
    void OnStatusEffectCaused(StatusEffect& effect);
    void OnDamageTaken(int32_t amount, Character* causer, bool isCritical, AttackEffectivity effectivity);
    void OnDamageCause(int32_t amount, Character& victim, bool isCritical, AttackEffectivity effectivity);
    void OnDead();
    void OnKilledEnemy(Character& victim);
    void OnSkillUsed(Skill& skill);
    void OnHealTaken(Action* action, int32_t amount, Character* healer);  // both before the heal applies
    void OnHealCaused(Action* action, int32_t amount, Character* healee);
    void OnCauseModifyHp(int32_t difference, Character& target);
    void OnTurnEnd();
    void OnSoulSymbolActivated();
    void OnActed();

    void FinalizeTurn();
    void FinalizeWave() { GetStatisticsByPeriod(Period::Wave).Clear(); }
    // Clears only the period that restarts with each published action; FinalizeTurn clears it too.
    void OnActionPublished() { GetStatisticsByPeriod(Period::TurnResetOnActionPublished).Clear(); }
    void OnActionDone() { GetStatisticsByPeriod(Period::Action).Clear(); }

    // An index outside the six slots makes at() throw.
    Statistics& GetStatisticsByPeriod(Period period) { return statsList.at(size_t(ToIndex(period))); }

private:
    // The change runs once per period, so it mustn't move from or alter what it captures.
    // PreviousTurn has to be the highest index: its slot isn't written here but filled by the swap
    // in FinalizeTurn.
    template <class Change>
    void Record(Change change) {  // for every period but the previous turn
        for (size_t i = 0; i < size_t(ToIndex(Period::PreviousTurn)); ++i) change(statsList[i]);
    }

    Character& owner;
    std::array<Statistics, 6> statsList;
};

namespace StatisticsUtility {
int32_t GetStatisticsValueByTypeInPeriodsWithCondition(Character& character, StatisticsType type, Period period, Condition* condition);
bool IsEnabled(const Team& team, Period period);  // the previous turn means nothing in the first, or after a swap
}  // namespace StatisticsUtility

}  // namespace Orvane::Battle
