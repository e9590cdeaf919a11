// A skill by its id, with what follows from its rows: its power, its next levels, the skills that follow it.
#pragma once

#include "data/BattleEnumerations.h"
#include "data/TableRow.h"
#include "tables/Skill.h"

namespace Orvane::Data {

class Skill : public TableRow<Accessor::Skill> {
public:
    using TableRow::TableRow;

    SkillType type() const { return SkillType((*this)->type); }
    SkillEffectType effectType() const { return SkillEffectType((*this)->effectType); }
    SkillAIType aiType() const { return SkillAIType((*this)->aiType); }
    TargetType targetType() const { return TargetType((*this)->target); }
    float selectionProbaility() const { return (*this)->selectionProbability / 100.0f; }

    std::string name() const;
    std::string textOnReady() const;
    std::string GetTargetMessage() const;

    Skill nextLevelSkill() const;  // invalid at the last level
    Skill LevelUp(int characterLevel) const;
    Skill LevelUpByAbilityLevel(int abilityLevel) const;
    int GetSkillLevel(int characterLevel) const;

    int CalculateContinuousUseCount() const;  // of the chain that starts here
    int CalculateTotalPower() const;
    int CalculateTotalHealPower() const;
    int CalculateFollowingSkillTotalPower() const;
    int CountFactor() const;
    Skill GetFollowingSkill() const;  // which the detail of this one shows

private:
    std::vector<Skill> FindFollowingSkills(bool areShown) const;
    std::pair<Skill, int> Climb(int steps, int characterLevel) const;
};

}  // namespace Orvane::Data
