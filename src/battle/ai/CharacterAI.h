// One member of a team as the computer sees it: the skills that it may choose, sorted by what they bring.
#pragma once

#include "battle/ai/AI.h"
#include "battle/skills/Skill.h"
#include "core/MtRandom.h"

namespace Orvane::Battle::AI {

class Candidate {
public:
    Candidate(Skill& skill, const Data::Skill& triggered, CharacterAI& ownerAI);

    Skill& skill;
    const Data::Skill triggered;  // the skill that this one only starts; it counts in its place
    CharacterAI& ownerAI;
    int32_t priority = 0;  // the highest is chosen first
    bool isSelectableOnSelectionBegin = false;
    int32_t damageAmount = 0;  // that an element blast would do

    const Data::Skill& data() const { return triggered.IsValid() ? triggered : skill.data; }
    TargetType targetType() const { return data().targetType(); }
    SkillAIType aiType() const { return data().aiType(); }
    bool isElementBlast() const { return data().type() == SkillType::ElementBlast; }
    bool isAttack() const { return aiType() == SkillAIType::Attack; }

    void InitializeOnBeginSelection();
    bool EvaluateSelectablity();  // draws, so it is asked once
    bool CanTarget(const Character& target) const;
    int32_t CalculateDamage(const std::vector<Character*>& targets) const;
    bool IsEffectGoingOn(bool isFollowingSkillEnabled) const;
    Character* GetSingleBuffTarget() const;

private:
    int32_t CalculatePriority() const;
    MtRandom& random() const;

    bool isAttackParameterBuff = false;
    int32_t durationTurn = 0;
};

class CharacterAI {
public:
    CharacterAI(uint32_t data, TeamAI& teamAI, Character& character) : data(data), teamAI(teamAI), character(character) {}
    virtual ~CharacterAI() = default;

    const Data::CharacterAI data;
    TeamAI& teamAI;
    Character& character;
    using Candidates = std::vector<Candidate*>;
    Candidates skills;  // all of them: heals, buffs, debuffs, attacks, the element blast that attacks
    Candidates healSkills, buffSkills, debuffSkills, attackSkills, normalAttackSkills, attackCharacterSkills;
    Candidate* attackElementBlast = nullptr;
    Candidate* elementBlast = nullptr;  // whatever it does
    Candidate* selectedSkill = nullptr;
    bool canAct = false;
    std::vector<uint32_t> ignoreSkillIds;
    bool isActivatedAttackBuffBySoulSymbol = false;  // once; then for good

    virtual void Initialize();
    virtual void InitializeOnBeginSelection();
    virtual bool EvaluateSkillSelectablity(Candidate& skill);
    virtual void ToNextTurn(Progress&) {}
    virtual std::optional<std::vector<Character*>> GetOverwriteSingleBuffTargetCandidates() const { return std::nullopt; }
};

CharacterAI* CreateCharacterAI(TeamAI& teamAI, Character& character);  // of the kind that its row names

}  // namespace Orvane::Battle::AI
