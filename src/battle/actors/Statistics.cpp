/*
 * Tallies what a character did and suffered, and answers numeric questions about it for a chosen
 * period. The event methods of the container pass a small change to Record, which applies it to
 * the periods before PreviousTurn, so these differ only in when they are cleared. FinalizeTurn
 * swaps the finished turn into PreviousTurn and starts a new one. A question enters through
 * StatisticsUtility, which ties the condition to the character; GetValue then picks the list by
 * type and filters it by the condition.
 */
#include "battle/actors/Statistics.h"

#include "battle/Model.h"
#include "battle/Progress.h"
#include "battle/actions/Action.h"
#include "battle/actors/Character.h"
#include "battle/actors/Team.h"
#include "battle/conditions/Condition.h"
#include "battle/factors/StatusEffectFactor.h"
#include "battle/skills/Skill.h"

namespace Orvane::Battle {
namespace {

// Counts the records that pass both the condition and the test. One answer serves all records of a
// character: three hits on the same victim ask the condition once, then count three or none.
template <class Record, class Test>
int32_t Count(const Statistics::Records<Record>& records, Condition* condition, Test test) {
    // The condition is asked once for each character, as it may draw random numbers.
    std::vector<std::pair<Character*, bool>> asked;
    int32_t count = 0;
    for (auto& [character, record] : records) {
        bool isMatched = true;
        if (condition) {
            auto known = std::find_if(asked.begin(), asked.end(), [&](auto& entry) { return entry.first == character; });
            if (known == asked.end()) known = asked.insert(asked.end(), {character, condition->IsCharacterMatched(character)});
            isMatched = known->second;
        }
        count += isMatched && test(record);
    }
    return count;
}

// Adds up the tallies of the keys that pass. The test runs only when there is a condition, so the
// callers' lambdas may use it without a null check: tallies of 3 and 2 give 5 without one, and 3
// when only the first key matches.
template <class Key, class Test>
int32_t Count(const Statistics::Counts<Key>& counts, Condition* condition, Test test) {
    int32_t sum = 0;
    for (auto& [counted, count] : counts)
        if (!condition || test(*counted)) sum += int32_t(count);
    return sum;
}

template <class Record>
int32_t SumOfElement(const Statistics::Records<Record>& records, Element element, int32_t Record::* amount) {
    int32_t sum = 0;
    for (auto& [character, record] : records)
        if (record.element == element) sum = WrappingAdd(sum, record.*amount);
    return sum;
}

}  // namespace

// The condition is asked about the other party for damage counts and kills, about the key for
// skills, factors and effects, and about the owner for deaths and actions. The damage totals,
// elapsed turns and soul symbol activations take no notice of it.
int32_t Statistics::GetValue(StatisticsType type, Character& owner, Condition* condition) const {
    auto ofSkill = [&](const Counts<Skill>& counts) {
        return Count(counts, condition, [&](Skill& skill) { return condition->IsSkillMatched(nullptr, &skill); });
    };
    // A skill condition is answered from the tallies by skill. Those leave out heals that came
    // without an action, which the records by character do hold.
    auto heals = [&](const Records<Heal>& byCharacter, const Counts<Skill>& bySkill) {
        if (condition && condition->isSkillCondition()) return ofSkill(bySkill);
        return Count(byCharacter, condition, [](const Heal&) { return true; });
    };
    auto effects = [&](const Counts<StatusEffect>& counts) {
        return Count(counts, condition, [&](StatusEffect& effect) { return effect.IsMatch(condition); });
    };
    auto isAny = [](const Damage&) { return true; };
    auto isCritical = [](const Damage& damage) { return damage.isCritical; };
    auto isWeak = [](const Damage& damage) { return damage.effectivity == AttackEffectivity::Weak; };
    auto isResist = [](const Damage& damage) { return damage.effectivity == AttackEffectivity::Resist; };
    auto ofOwner = [&](uint32_t count) { return !condition || condition->IsCharacterMatched(&owner) ? int32_t(count) : 0; };
    switch (type) {
        case StatisticsType::None: return 0;
        case StatisticsType::TotalDamageCaused: return int32_t(totalDamageCaused);
        case StatisticsType::TotalDamageTaken: return int32_t(totalDamageTaken);
        case StatisticsType::DamageCausedCount: return Count(damagesByVictim, condition, isAny);
        case StatisticsType::DamageTakenCount: return Count(damagesByCauser, condition, isAny);
        case StatisticsType::CriticalCausedCount: return Count(damagesByVictim, condition, isCritical);
        case StatisticsType::CriticalTakenCount: return Count(damagesByCauser, condition, isCritical);
        // OnKilledEnemy lists a victim once per period, so this counts different victims, not
        // kills.
        case StatisticsType::KilledCount:
            return int32_t(std::count_if(killedList.begin(), killedList.end(),
                                         [&](Character* killed) { return !condition || condition->IsCharacterMatched(killed); }));
        case StatisticsType::SkillUsedCount: return ofSkill(usedCountBySkill);
        case StatisticsType::HealCausedCount: return heals(healsByHealee, healCausedCountBySkill);
        case StatisticsType::HealTakenCount: return heals(healsByHealer, healTakenCountBySkill);
        case StatisticsType::TurnElapsed: return int32_t(turnElapsed);
        case StatisticsType::FactorActivationCount:
            return Count(activationCountByFactor, condition, [&](Factor& factor) { return factor.IsMatch(condition); });
        case StatisticsType::StatuEffectCausedCount: return effects(statusEffectCausedCountByStatusEffect);
        case StatisticsType::StatuEffectTakenCount: return effects(statusEffectTakenCountByStatusEffect);
        case StatisticsType::DeadCount: return ofOwner(deadCount);
        case StatisticsType::WeakDamageCausedCount: return Count(damagesByVictim, condition, isWeak);
        case StatisticsType::WeakDamageTakenCount: return Count(damagesByCauser, condition, isWeak);
        case StatisticsType::ResistDamageCausedCount: return Count(damagesByVictim, condition, isResist);
        case StatisticsType::ResistDamageTakenCount: return Count(damagesByCauser, condition, isResist);
        case StatisticsType::SoulSymbolActivationCount: return int32_t(soulSymbolActivationCount);
        case StatisticsType::ActedCount: return ofOwner(actedCount);
    }
    return 0;
}

int32_t Statistics::GetTotalDamageCausedByElement(Element element) const { return SumOfElement(damagesByVictim, element, &Damage::amount); }
int32_t Statistics::GetTotalFixedHealCausedByElement(Element element) const {
    return SumOfElement(healsByHealee, element, &Heal::fixedAmount);
}
int32_t Statistics::GetTotalFixedModifiedHpCausedByElement(Element element) const {
    return SumOfElement(hpModifiersByHealee, element, &Heal::fixedAmount);
}

// Empties a period for reuse. A field added to Statistics has to be reset here too, or its old
// value would leak into the next turn, wave or action.
void Statistics::Clear() {  // the lists keep their room
    for (auto* records : {&damagesByVictim, &damagesByCauser}) records->clear();
    for (auto* records : {&healsByHealee, &healsByHealer, &hpModifiersByHealee}) records->clear();
    for (auto* counts : {&usedCountBySkill, &healTakenCountBySkill, &healCausedCountBySkill}) counts->clear();
    for (auto* counts : {&statusEffectTakenCountByStatusEffect, &statusEffectCausedCountByStatusEffect}) counts->clear();
    activationCountByFactor.clear();
    killedList.clear();
    totalDamageCaused = totalDamageTaken = totalHealCaused = totalHealTaken = 0;
    deadCount = turnElapsed = soulSymbolActivationCount = actedCount = 0;
}

void StatisticsContainer::OnFactorActivate(Factor& factor) {
    Record([&](Statistics& period) { period.activationCountByFactor.Add(&factor); });
}

void StatisticsContainer::OnStatusEffectTaken(StatusEffect& effect) {
    Record([&](Statistics& period) { period.statusEffectTakenCountByStatusEffect.Add(&effect); });
}

// One that applies to a whole Morva lands on every living part.
void StatisticsContainer::OnStatusEffectCaused(StatusEffect& effect) {
    // An effect with individuality counts as 1 even on a Morva. Otherwise four survivors on the
    // field add 4 to its tally.
    uint32_t number =
        effect.character->isMorva() && !effect.hasIndividuality() ? uint32_t(effect.character->team.survivorsOnField.size()) : 1;
    Record([&](Statistics& period) { period.statusEffectCausedCountByStatusEffect.Add(&effect, number); });
}

// Damage without a causer adds to the total but leaves no record, so DamageTakenCount doesn't see
// it. The element kept is that of the causer at this moment.
void StatisticsContainer::OnDamageTaken(int32_t amount, Character* causer, bool isCritical, AttackEffectivity effectivity) {
    Record([&](Statistics& period) {
        period.totalDamageTaken += uint32_t(amount);
        if (causer) period.damagesByCauser.push_back({causer, {amount, isCritical, effectivity, causer->status->element}});
    });
}

void StatisticsContainer::OnDamageCause(int32_t amount, Character& victim, bool isCritical, AttackEffectivity effectivity) {
    Record([&](Statistics& period) {
        period.totalDamageCaused += uint32_t(amount);
        period.damagesByVictim.push_back({&victim, {amount, isCritical, effectivity, owner.status->element}});
    });
}

void StatisticsContainer::OnDead() {
    Record([](Statistics& period) { ++period.deadCount; });
}

// A victim that comes back and is killed again is still listed once. Each period searches its own
// list.
void StatisticsContainer::OnKilledEnemy(Character& victim) {
    Record([&](Statistics& period) {
        if (std::find(period.killedList.begin(), period.killedList.end(), &victim) == period.killedList.end())
            period.killedList.push_back(&victim);
    });
}

void StatisticsContainer::OnSkillUsed(Skill& skill) {
    Record([&](Statistics& period) { period.usedCountBySkill.Add(&skill); });
}

namespace {
// The second amount is the real gain, cut off at hpMax: 300 on a unit with 900 of 1000 gives
// min(1200, 1000) - 900 = 100. The sum is made in 64 bits so that a huge heal can't overflow, and
// hp must still be the value before the heal.
Statistics::Heal HealOf(int32_t amount, const Character& healed, const Character& healer) {
    const Status& status = *healed.status;
    return {amount, int32_t(std::min<int64_t>(int64_t(amount) + status.hp, status.hpMax()) - status.hp), healer.status->element};
}
}  // namespace

// Without a healer nothing is kept, not even the total. Without an action only the tally by skill
// is left out.
void StatisticsContainer::OnHealTaken(Action* action, int32_t amount, Character* healer) {
    if (!healer) return;
    Record([&](Statistics& period) {
        if (action) period.healTakenCountBySkill.Add(action->skill);
        period.totalHealTaken += uint32_t(amount);
        period.healsByHealer.push_back({healer, HealOf(amount, owner, *healer)});
    });
}

void StatisticsContainer::OnHealCaused(Action* action, int32_t amount, Character* healee) {
    if (!healee) return;
    Record([&](Statistics& period) {
        if (action) period.healCausedCountBySkill.Add(action->skill);
        period.totalHealCaused += uint32_t(amount);
        period.healsByHealee.push_back({healee, HealOf(amount, *healee, owner)});
    });
}

// Losses and zero changes are dropped, so hpModifiersByHealee holds gains alone. HealOf measures
// from the hp that the target has at this call.
void StatisticsContainer::OnCauseModifyHp(int32_t difference, Character& target) {
    if (difference <= 0) return;
    Record([&](Statistics& period) { period.hpModifiersByHealee.push_back({&target, HealOf(difference, target, owner)}); });
}

// Called before FinalizeTurn, this turn's count moves to PreviousTurn with the rest; called after
// it, the count would fall to the new turn.
void StatisticsContainer::OnTurnEnd() {
    Record([](Statistics& period) { ++period.turnElapsed; });
}

void StatisticsContainer::OnSoulSymbolActivated() {
    Record([](Statistics& period) { ++period.soulSymbolActivationCount; });
}

void StatisticsContainer::OnActed() {
    Record([](Statistics& period) { ++period.actedCount; });
}

void StatisticsContainer::FinalizeTurn() {
    // Swapping hands the lists over without copying them. Turn then holds the stale turn before
    // last, which is why the clearing has to follow.
    std::swap(GetStatisticsByPeriod(Period::Turn), GetStatisticsByPeriod(Period::PreviousTurn));
    GetStatisticsByPeriod(Period::Turn).Clear();
    GetStatisticsByPeriod(Period::TurnResetOnActionPublished).Clear();
}

// The owner is set on the condition even when the period is refused, and this function leaves it
// set.
int32_t StatisticsUtility::GetStatisticsValueByTypeInPeriodsWithCondition(Character& character, StatisticsType type, Period period,
                                                                          Condition* condition) {
    if (condition) condition->owner = &character;
    // None and values past PreviousTurn read as 0, before at() could throw on them.
    if (period <= Period::None || period > Period::PreviousTurn) return 0;
    return character.statistics.GetStatisticsByPeriod(period).GetValue(type, character, condition);
}

bool StatisticsUtility::IsEnabled(const Team& team, Period period) {
    return period != Period::PreviousTurn || (team.model.progress->turnCount >= 2 && !team.reverseRushes.isMemberSwappedOnThisTurn);
}

}  // namespace Orvane::Battle
