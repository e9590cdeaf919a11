// Chooses once a turn what each member of a team does, or that the whole team rushes.
#pragma once

#include "battle/ai/CharacterAI.h"

namespace Orvane::Battle::AI {

class TeamAI {
public:
    using Members = std::vector<CharacterAI*>;
    using Candidates = std::vector<Candidate*>;

    TeamAI(const Data::TeamAI& data, Team& team);
    virtual ~TeamAI() = default;

    const Data::TeamAI data;
    Team& team;
    MtRandom random{0};  // of every decision of this team
    Members members, membersOnField;
    Members unactedMembers, actedMembers;  // in this selection
    std::vector<Character*> lowHPMembers;  // that still need a heal

    void SelectCommands();
    void SelectCommandsOnlySkillSelection();  // neither the team's target nor a rush
    Character* GetTeamTarget(const Character& agent);  // for an action that names no target
    void ToNextTurn(Progress& progress);
    void UpdateMembersOnField();

    virtual void Initialize();
    virtual void RecreateMember(int memberId);  // when its character became another

    virtual bool EvaluateSkillSelectablity(Candidate& skill);
    const Team& opposingTeam() const;

protected:
    virtual bool EvaluateReverseRushSelectablity() { return true; }
    virtual void InitializeOnBeginSelection();
    virtual void SelectSkills();
    virtual bool EvaluateHealSkillSelectablity() { return true; }
    virtual bool IsMatchUnusableSkill(const Candidate& skill, const Candidate& selected) const;
    virtual void OnSkillSelect(Candidate& skill);
    virtual bool EvaluateSkillTargetByEffectRateSelectablity();

    Candidates LineUpSkillCandidates(Candidates CharacterAI::* skills);  // of those who have not chosen yet
    void SelectByPriority(Candidates candidates, const std::function<bool(const Candidate& skill)>& isValid = nullptr);
    void SelectSkill(Candidate& selected, Candidates& candidates);

    // By the level of the team's rush; none: it never rushes.
    std::optional<std::array<float, 4>> reverseRushRatesByLevel;
    float reverseRushRateOffsetLongStayOnField = 0;

private:
    void SelectTeamTarget();
    void SelectFinishBlowSkills();
    void SelectAttackElementBlast();
    void SelectHealSkills();
    Candidate* FindHealer(Candidates& candidates);
    void SelectBuffSkills();
    void SelectDebuffSkills();
    void SelectAttackSkills();
    bool UnselectAgainstPretendingDead();
    Character* GetTeamTargetByEffectRate(const Character& agent) const;

    float GetRateByReverseRushLevel(const std::array<float, 4>& ratesByLevel, float longStayOffset) const;
    bool DetermineReverseRush();

    bool isEstimatedToKillAllEnemyThisTurn = false;
    bool isSelectedAttackElementBlastThisTurn = false;
};

TeamAI* CreateTeamAI(Team& team);  // of the kind that the party's or the wave's row names

}  // namespace Orvane::Battle::AI
