// A round of the guild war: both teams, and everybody who fights in it. Each fights with a party or as a Morva; a force is
// a Morva and the parties that stand before it.
#pragma once

#include "net/records/GranWars.h"

namespace Orvane {

enum class PartyStatus { None, AllSideAlive, LawSideAlive, ChaosSideAlive, AllDestroyed, HalfSideAlive = LawSideAlive };
enum class MorwaStatus { None, AllCoreAlived, SubCoreDestroyed, AllSubCoreDestroyed, MainCoreDestroyed };

struct GranWarsPlayerData {
    bool isAlly = false, isSelf = false;
    int64_t battleFinishTime = 0;  // of the fight that this one is in; past: its end was never told
    uint32_t teamMemberId = 0;
    int32_t teamNumber = 0;        // within the force: 1 is the Morva
    std::string playerName;
    int32_t playerRank = 0;
    uint32_t playerCharacterID = 0;
    uint32_t forceNumber = 0;      // from 1
    uint32_t partyRank = 0, partyRemainPoint = 0;
    bool isMorwa = false;
    uint32_t morvaType = 0;
    uint32_t mainMorwaCharacterID = 0, lawMorwaCharacterID = 0, chaosMorwaCharacterID = 0;
    uint32_t mainCoreRemainPoint = 0, lawCoreRemainPoint = 0, chaosCoreRemainPoint = 0;
    PartyStatus partyStatus = PartyStatus::None;
    MorwaStatus morvaStatus = MorwaStatus::None;
    int32_t maxMorwaCount = 0;     // forces of the team

    GranWarsPlayerData() = default;
    explicit GranWarsPlayerData(const NwoGranWarsOrganizeTeamMember& member);  // who has entered
    GranWarsPlayerData(const NwoGranWarsFightMorvaMember& member, int32_t forces, bool isAlly, uint32_t selfTeamMemberId);
    GranWarsPlayerData(const NwoGranWarsFightPartyMember& member, int32_t forces, bool isAlly, uint32_t selfTeamMemberId);

    bool isBattleing() const;
    int32_t forShowForceNumber() const { return maxMorwaCount - int32_t(forceNumber) + 1; }  // players count from the front
    bool isAlive() const { return partyRemainPoint || mainCoreRemainPoint || lawCoreRemainPoint || chaosCoreRemainPoint; }
};

// Screens keep the people whom they show, and replies fill them anew.
using GranWarsPlayers = std::vector<std::shared_ptr<GranWarsPlayerData>>;

struct GranWarsRoundData {
    uint32_t selfTeamMemberId = 0;
    int32_t roundIndex = 0;
    uint32_t ownTeamId = 0, enemyTeamId = 0;
    uint32_t ownPoint = 0, enemyPoint = 0;
    uint32_t ownAttackedTime = 0, enemyAttackedTime = 0;
    std::string ownTeamName, enemyTeamName;
    uint32_t ownTeamEmblemFrame = 0, ownTeamEmblemMark = 0, enemyTeamEmblemFrame = 0, enemyTeamEmblemMark = 0;
    GranWarsPlayers ownMorvaDataList, enemyMorvaDataList, ownPartyDataList, enemyPartyDataList;

    GranWarsRoundData(int32_t roundIndex, uint32_t selfTeamMemberId) : selfTeamMemberId(selfTeamMemberId), roundIndex(roundIndex) {}

    void SetTeamData(const NwoGranWarsTeam& own, const NwoGranWarsTeam& enemy);
    // Both sides have equally many; else nobody is shown.
    void SetTeamMorwaData(const List<NwoGranWarsFightMorvaMember>& own, const List<NwoGranWarsFightMorvaMember>& enemy);
    void SetTeamPartyData(const List<NwoGranWarsFightPartyMember>& own, const List<NwoGranWarsFightPartyMember>& enemy, int32_t forces);
    void ResetAllOwnPartyForceID(const List<NwoGranWarsForcePosition>& positions);
    void ApplyPlayerData(const GranWarsPlayerData& data);  // to whom it is about, if they are there

    std::shared_ptr<GranWarsPlayerData> GetPlayerData(bool isOwn, uint32_t teamMemberId) const;  // none: nobody has this number
    std::shared_ptr<GranWarsPlayerData> GetMorvaPlayerDataByForceId(int32_t forceNumber, bool isOwn) const;
    GranWarsPlayers GetPlayerListOtherByForceId(bool isOwn) const;  // force by force, its Morva first
    GranWarsPlayers GetPlayerListInSameForceId(uint32_t forceId, bool isOwn) const;
    bool GetForceAlive(uint32_t forceId, bool isOwn) const;

private:
    const GranWarsPlayers& Morvas(bool isOwn) const { return isOwn ? ownMorvaDataList : enemyMorvaDataList; }
    const GranWarsPlayers& Parties(bool isOwn) const { return isOwn ? ownPartyDataList : enemyPartyDataList; }
};

}  // namespace Orvane
