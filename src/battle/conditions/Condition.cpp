/*
 * Decides whether a condition holds, builds conditions from their rows, and finds the characters,
 * teams and hit points they compare. IsTargetMatched is the widest way in: it stores owner, target
 * and action in the condition, then asks the skill, the battle or the compared characters.
 * IsMatched, IsCharacterMatched and IsCharacterDataMatched do not set that context, so tests
 * reached through them see what an earlier call left. The test itself comes from KindOf, while
 * complex conditions pass the question on to the parts that CreateById built with them.
 */
#include "battle/Arena.h"
#include "battle/actions/Action.h"
#include "battle/actors/Character.h"
#include "battle/actors/Team.h"
#include "battle/conditions/Kinds.h"
#include "battle/effects/StatusEffect.h"
#include "battle/skills/Skill.h"

namespace Orvane::Battle {

namespace {

using Kind = BATTLECONDITIONCATEGORY;

// Every combination of tests ends like this: some of them, or all of them, then the row's not.
template <class Range, class Test>
bool Combine(const Condition& condition, const Range& range, Test test) {
    bool result =
        condition.data.isOrCondition() ? std::any_of(range.begin(), range.end(), test) : std::all_of(range.begin(), range.end(), test);
    return result != condition.data.isNotCondition();
}

// The parts of a complex condition are turned around by its not, and their combination once more.
template <class Test>
bool CombineParts(const Condition& condition, Test test) {
    // With the not, "or" and "and" change places. Parts true and false under "or" become false and
    // true, any_of gives true, and the last turn makes it false: all parts were needed. The parts
    // are dereferenced unchecked, because CreateById keeps no null among those of a complex
    // condition.
    return Combine(condition, condition.conditions, [&](Condition* part) { return test(*part) != condition.data.isNotCondition(); });
}

}  // namespace

// Needs the categories from SkillType to ReactableSkill to stay together in the enumeration, each
// with a skill test in its kind: IsSkillMatched calls that test without checking for it.
bool Condition::isSkillCondition() const { return category >= Kind::SkillType && category <= Kind::ReactableSkill; }

bool Condition::shouldMatchedOnFinalizeEvent() const {
    return (category == Kind::StatusValue || category == Kind::StatusValueRate) && StatusType(data.GetIntParameter(0)) == StatusType::HP;
}

bool Condition::IsMatched(const Subject& subject) {
    if (category == Kind::Complex) return CombineParts(*this, [&](Condition& part) { return part.IsMatched(subject); });
    const ConditionKind& kind = KindOf(category);
    return kind.subject && kind.subject(*this, subject);
}

bool Condition::IsCharacterMatched(Character* character) {
    if (!character) return false;
    const ConditionKind& kind = KindOf(category);
    // A kind's own character test goes first. Otherwise the character is wrapped as a subject,
    // which is how BadCondition or Marked, having only a subject test, answer for characters.
    return kind.character ? kind.character(*this, *character) : IsMatched({.character = character});
}

bool Condition::IsCharacterDataMatched(const Data::Character& character) {
    const ConditionKind& kind = KindOf(category);
    return kind.characterData && kind.characterData(*this, character);
}

bool Condition::IsSkillMatched(Action* currentAction, Skill* skill) {
    if (category == Kind::Complex) return CombineParts(*this, [&](Condition& part) { return part.IsSkillMatched(currentAction, skill); });
    if (!isSkillCondition()) return false;
    // Stored before the test, because skill tests such as CurrentActionSkill read it from the
    // condition. Owner and target stay as they were.
    action = currentAction;
    // No skill counts as no match, so a row with not accepts it. A category that is no skill
    // condition was refused above, whatever the not.
    return (skill && KindOf(category).skill(*this, *skill)) != data.isNotCondition();
}

bool Condition::IsTargetMatched(Character* newOwner, Character* newTarget, Action* currentAction) {
    if (category == Kind::Complex)
        return CombineParts(*this, [&](Condition& part) { return part.IsTargetMatched(newOwner, newTarget, currentAction); });
    if (isSkillCondition()) return IsSkillMatched(currentAction, currentAction ? currentAction->skill : nullptr);
    owner = newOwner;
    target = newTarget;
    action = currentAction;
    // A battle test goes before any character test, and its answer is returned as it is, without
    // the row's or and not. Morva has both tests: here it asks the team, through
    // IsCharacterMatched the character.
    if (const ConditionKind& kind = KindOf(category); kind.battle) return kind.battle(*this);

    auto compared = ComparisonUtility::GetComparisonCharacters(comparisonTargetType, owner, target, action);
    // With nobody to compare the answer is no, even with not. Combine alone would say yes to an
    // empty "or" with not, since any_of gives false and the not turns it.
    return !compared.empty() && Combine(*this, compared, [&](Character* character) { return IsCharacterMatched(character); });
}

std::optional<std::string> Condition::CreateParameterText(int index) const {
    const ConditionKind& kind = KindOf(category);
    if (kind.text) return kind.text(*this, index);
    // Bit n of numberTexts stands for parameter n: 0b110 gives texts for 1 and 2 only. A negative
    // index becomes a huge size_t and fails the bound, so the shift stays between 0 and 7.
    return size_t(index) < 8 && (kind.numberTexts >> index & 1) ? std::optional(std::to_string(data.GetIntParameter(index))) : std::nullopt;
}

Condition* ConditionFactory::CreateById(Arena& arena, uint32_t uid) {
    Data::BattleCondition row(uid);
    const ConditionKind& kind = KindOf(row->category);
    if (!kind.exists) return nullptr;
    UnderConstruction guard(arena, &Accessor::BattleCondition, uid);
    // Must come before the parts are built below, so that a repeated uid ends in no condition
    // instead of another descent.
    if (guard.isRepeated) return nullptr;

    Condition* condition = arena.New<Condition>(row);
    // Zero parameters are left out: 3, 0, 7, 0, 0 read from parameter 0 on become a list of 3 and
    // 7. StatusEffectId alone keeps a zero, in parameter 0, and so can match a factor whose
    // statusEffect is 0.
    for (int i = kind.listFrom; i < 5; ++i)
        if (int64_t value = row.GetInt64Parameter(i); value || (i == 0 && row->category == Kind::StatusEffectId))
            condition->list.push_back(int32_t(value));
    // Kinds with AllParts get a list without nulls. The others get five slots, so that Part finds
    // a condition by its parameter: with parts 0b1000 only slot 3 can be filled and the rest stay
    // null.
    condition->conditions.resize(kind.parts == AllParts ? 0 : 5);
    for (int i = 0; i < 5; ++i) {
        if (!(kind.parts >> i & 1)) continue;
        Condition* part = CreateById(arena, row.GetUint32Parameter(i));
        if (kind.parts != AllParts) condition->conditions[size_t(i)] = part;
        else if (part) condition->conditions.push_back(part);
    }
    return condition;
}

// --- Whom a comparison names

std::vector<Character*> ComparisonUtility::GetComparisonCharacters(ComparisonTarget type, Character* owner, Character* target,
                                                                   Action* action) {
    switch (type) {
        case ComparisonTarget::ActionTargets: {
            auto* list = action && action->targetInfo ? action->targetInfo->GetTargetList() : nullptr;
            return list ? *list : std::vector<Character*>();
        }
        case ComparisonTarget::OwnerTeam:
        case ComparisonTarget::TargetTeam:
        case ComparisonTarget::OwnerOpposingTeam:
        case ComparisonTarget::TargetOpposingTeam: {
            Team* team = GetComparisonTeam(type, owner, target, action);
            return team ? team->membersOnField : std::vector<Character*>();
        }
        default:
            if (Character* character = GetComparisonCharacter(type, owner, target, action)) return {character};
            return {};
    }
}

Character* ComparisonUtility::GetComparisonCharacter(ComparisonTarget type, Character* owner, Character* target, Action* action) {
    switch (type) {
        case ComparisonTarget::Owner: return owner;
        case ComparisonTarget::Target: return target;
        case ComparisonTarget::ActionAgent: return action && !action->publisher.isTeamCharacter() ? &action->publisher : nullptr;
        case ComparisonTarget::ActionTarget: return action && action->targetInfo ? action->targetInfo->GetActionTarget() : nullptr;
        default: return nullptr;
    }
}

// Names of a single character give that character's team, so Owner and OwnerTeam are the same
// here. ActionTarget and ActionTargets name no team.
Team* ComparisonUtility::GetComparisonTeam(ComparisonTarget type, Character* owner, Character* target, Action* action) {
    switch (type) {
        case ComparisonTarget::Owner:
        case ComparisonTarget::OwnerTeam: return owner ? &owner->team : nullptr;
        case ComparisonTarget::Target:
        case ComparisonTarget::TargetTeam: return target ? &target->team : nullptr;
        case ComparisonTarget::ActionAgent: return action && !action->publisher.isTeamCharacter() ? &action->publisher.team : nullptr;
        case ComparisonTarget::OwnerOpposingTeam: return owner ? owner->team.opposingTeam : nullptr;
        case ComparisonTarget::TargetOpposingTeam: return target ? target->team.opposingTeam : nullptr;
        default: return nullptr;
    }
}

int32_t ComparisonUtility::CountStatusEffectMatchedConditionByComparisonTargets(ComparisonTarget type, Character* owner, Character* target,
                                                                                Action* action, Condition* condition) {
    auto compared = GetComparisonCharacters(type, owner, target, action);
    int32_t count = 0;
    if (compared.size() < 2 || !compared.front()->isMorva()) {
        for (Character* character : compared) count += character->status->CountStatusEffectMatchedCondition(condition);
        return count;
    }
    // The parts of a Morva share their effects: what all of them have counts once.
    for (StatusEffect* effect : compared.front()->status->statusEffects()) {
        if (!effect->isEnabled() || !effect->IsMatch(condition)) continue;
        // For three parts, a shared effect adds 1, while one with individuality that targets two
        // of them adds 2.
        count += effect->hasIndividuality()
                     ? int32_t(std::count_if(compared.begin(), compared.end(), [&](Character* part) { return effect->Targets(part); }))
                     : 1;
    }
    return count;
}

// --- Hit points during an action's hits are those from before them

int32_t ConditionUtility::GetCurrentStatusValueIntByType(const Character& character, StatusType type, const Action* action) {
    return type == StatusType::HP && action && action->isCalculatingHit ? character.status->hpBeforeHitOnSkill
                                                                        : StatusUtility::GetCurrentStatusValueIntByType(character, type);
}

float ConditionUtility::GetStatusValueRateByType(const Character& character, StatusType type, const Action* action) {
    return type == StatusType::HP && action && action->isCalculatingHit
               ? GetHpRateByType(character, ReferenceHPType::BeforeHitOnSkill, action)
               : StatusUtility::GetStatusValueRateByType(character, type);
}

int32_t ConditionUtility::GetHpIntByType(const Character& character, ReferenceHPType type, const Action* action) {
    switch (type) {
        case ReferenceHPType::TurnBegin: return character.status->hpOnTurnBegin;
        case ReferenceHPType::BeforeHitOnSkill: return character.status->hpBeforeHitOnSkill;
        default: return GetCurrentStatusValueIntByType(character, StatusType::HP, action);
    }
}

float ConditionUtility::GetHpRateByType(const Character& character, ReferenceHPType type, const Action* action) {
    const int32_t hpMax = character.status->hpMax();
    // Without a maximum the rate is 0 instead of a division by zero. The clamp matters when a
    // remembered value exceeds the present maximum: 900 of 800 gives 1, not 1.125.
    return hpMax > 0 ? MathUtility::Clamp01(float(GetHpIntByType(character, type, action)) / float(hpMax)) : 0.0f;
}

}  // namespace Orvane::Battle
