// One of the two teams: who stands on the field, who waits behind, and what they share.
#pragma once

#include "battle/Types.h"
#include "core/MtRandom.h"
#include "data/Character.h"

namespace Orvane::Data {
struct BattleWave;
class Party;
class PartyMember;
class Zenbel;
}  // namespace Orvane::Data

namespace Orvane::Battle {

// Factors that act once for a team, through its team character: an Ant bonus card, a Rod bonus flag, a Gran
// skill.
struct TeamBonus {
    uint32_t uid = 0;
    std::vector<Factor*> factors;
    Condition* overwriteTargetCondition = nullptr;
};

class TeamStatus {
public:
    explicit TeamStatus(Team& team) : team(team) {}

    Team& team;
    std::vector<TeamStatusEffect*> statusEffects;  // as they began
    bool isReverseRushLocked = false;

    void OnTurnEnd();
    void OnStatusChangedWithoutAction();
    TeamStatusEffect* FindStatusEffectByFactor(const Factor* factor) const;

    // Those who cover the team, and those who cover one member; the one with the most hit points does.
    std::vector<Character*> scapegoatSortedByHp;
    std::vector<std::pair<Character*, std::vector<Character*>>> singleScapegoatsByTarget;
    Character* GetScapegoat();
    std::vector<std::pair<Character*, Character*>> GetScapegoatByTarget();
    void RegisterScapegoatWithTarget(Character* scapegoat, Character* target);
    void UnregisterScapegoatWithTarget(Character* scapegoat, Character* target);
};

namespace TeamStatusUtility {
int32_t GetCurrentTeamStatusValueIntByType(const Team& team, TeamStatusType type, Condition* condition);
float GetCurrentTeamStatusValueRateByType(const Team& team, TeamStatusType type);
float GetTotalElementAmount(const Team& team);
}  // namespace TeamStatusUtility

// Supports one side without standing on the field: its factors act through the team character.
class Zenbel {
public:
    Zenbel(std::shared_ptr<Data::Zenbel> data, Team& team);

    std::shared_ptr<Data::Zenbel> data;
    std::vector<Factor*> factors;
};

// The side change as an attack. Its level grows while a side stays on the field.
class ReverseRush {
public:
    ReverseRush(Team& team, uint32_t data);

    Team& team;
    const uint32_t data;  // row of `ReverseRush`
    Skill* skill;
    void Run();
};

class ReverseRushContainer {
public:
    static constexpr int32_t LevelMax = 3;
    explicit ReverseRushContainer(Team& team) : team(team) {}

    int32_t level = 0;
    std::vector<ReverseRush*> rushesOnField, rushesOnBackup;  // by level, from 1; empty: that side has none
    int32_t turnCurrentMembersStayOnField = 0;
    bool isSelected = false;
    bool isMemberSwappedOnThisTurn = false;
    bool isEmpty = true;

    void Initialize(uint32_t dataOnField, uint32_t dataOnBackup);
    void Select();
    void Run();
    void OnUsed() { level = 0; }
    int32_t ModifyLevel(int32_t difference);  // the change that was made
    void OnMemberSwapped();
    void OnTurnEnd();

private:
    std::vector<ReverseRush*> CreateListByData(uint32_t data, const Zenbel* zenbel);
    Team& team;
};

class Team {
public:
    Team(Controller& controller, TeamId id);

    Controller& controller;
    Model& model;
    const TeamId id;
    bool isInitialized = false;
    std::vector<Character*> members;  // the field side first, then the backups
    std::vector<Character*> membersOnField, survivorsOnField, backupMembers;
    bool hasBackupSide = false;
    Team* opposingTeam = nullptr;
    int targetEnemyIndex = 0;
    bool isTargetSelected = false;
    TeamStatus status{*this};
    std::vector<Elements*> elementsList;  // one for all, or one for each member
    ArmyId sideIdOnField = ArmyId::Neutral, startingSideId = ArmyId::Neutral;
    Morva* morva = nullptr;
    Data::CharacterSize maxMemberSize = Data::CharacterSize::SizeS;
    bool isAllDeadOnField = false, isAllDeadOnBackup = false, isAllDead = false;
    MtRandom random;
    Character* teamCharacter;  // acts for the team as a whole
    ReverseRushContainer reverseRushes{*this};
    Zenbel* zenbelOnField = nullptr;
    Zenbel* zenbelOnBackup = nullptr;
    std::optional<TeamBonus> granSkill, bonusCard, bonusFlag;

    std::vector<std::function<void(Character& member, bool isDead, Command* command)>> onMemberDiedOrResurrectedEvent;
    std::vector<std::function<void(Character& targeted, Action& action)>> onSingleTargetedEvent;

    bool isPlayerTeam() const { return id == TeamId::Player; }
    bool hasMorva() const { return morva != nullptr; }
    Character* targetCharacter() const;
    void SetTargetCharacter(const Character* target);

    // Building it.
    void Initialize(const Data::Party& party, ArmyId startingSide, ArmyId availableArmyId, bool isElementsShared);
    void UpdateEnemiesInChangeWave(const Data::Party& party, bool isElementsShared);
    void ChangeStartingSide();  // when nobody of it lives

    void OnInitialized();
    void OnEnterToBattle();
    void OnZenbelTurnBegin();
    void OnTurnBegin();
    void OnCommandSelectionEnd();
    void OnTurnEnd();
    void FinalizeEvent(Action* action = nullptr);
    void FinalizeTurn();
    void OnWaveEnd();
    void OnConstructWave();

    bool SelectTarget(int memberIndex);
    void UnselectTarget() { isTargetSelected = false; }
    Character* GetTopTargetableMember() const;
    void UpdateTargetCharacter();
    bool SwapMembersToBackup();
    bool CanSideChange() const { return hasBackupSide && !isAllDeadOnBackup; }
    bool CanReverseRush() const { return reverseRushes.level >= 1 && !status.isReverseRushLocked && CanSideChange(); }
    int GetNumberOfSurvivors() const;
    bool IsAllHpEmptyOnField() const;
    void CloseStatusEffectAddition();
    void OpenStatusEffectAddition();
    Character* GetCharacterBehavingMorva() const;
    Data::CharacterSize GetMinMemberSize() const;  // on the field
    std::string ToString() const;

private:
    using Members = std::vector<std::shared_ptr<Data::PartyMember>>;
    void UpdateMembers(const Members& data, bool isOnField);
    void InitializeElementsList(bool isShared);
    bool CheckAllMemberDied();
    void OnMemberDiedOrResurrected(Character& member, bool isDead, Command* command);
    void RestBackup();
    void MergeDropItemsOnVorgathSecond();
    void RunZenbelFactors(const Zenbel* zenbel, bool isOnField, bool (Factor::*hook)(Character& self));
};

}  // namespace Orvane::Battle
