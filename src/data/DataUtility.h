// The rules that many screens share: levels and ranks, strengths, the tutorial's phase, who is in use.
#pragma once

#include "core/Record.h"
#include "data/Enumerations.h"

namespace Orvane {

class Owner;
struct NwoCharacter;
struct NwoCharacterBase;
struct NwoRodPartyMember;
struct NwoZenbel;
namespace Data {
class Character;
class CharacterTotalInfo;
class Party;
class Symbol;
enum class PartyStrengthData;
}  // namespace Data

namespace DataUtility {

// --- Levels, ranks and the experience that they take

int32_t GetPlayerRankExpForRankUp(int32_t playerRank);  // at which the rank is reached
uint32_t GetRankNextExp(uint32_t rank);                 // from there to the next
bool IsPlayerRankMax(int32_t playerRank);
int32_t GetPlayerMaxStamina(int32_t playerRank);
int32_t GetPlayerMaxFollow(int32_t playerRank);
int32_t GetPlayerMaxGuild(int32_t playerRank);

int32_t CalculateTotalExp(uint32_t characterUid, int32_t level);
int32_t CalculateTotalExpZenbel(uint32_t zenbelUid, int32_t level);

int32_t GetMaxBondLevel();  // in the table; beyond it each level costs the same again
int32_t GetExpForMaxBondLevel();
int32_t GetExpForMaxBondLevelLoop();
int32_t GetExpForBondLevelUp(int32_t level);

int32_t GetMorvaRankFromExp(int64_t exp);  // 1 to 10; 0: none
int32_t GetPlayerStageRankExpForRankUp(int32_t stageRank);

// --- The tutorial

// The phase that runs, also right after a restart; 0: none.
uint32_t GetTutorialPhase();
uint32_t GetFateBranchTutorialPhase();
inline bool IsTutorial() { return GetTutorialPhase() != 0; }
bool IsFirstTutorial(uint32_t phaseId);
bool IsAntTutorial(uint32_t phaseId);
bool IsPrologueTutorial();
bool MatchTutorialMainPhaseId(uint32_t phaseId1, uint32_t phaseId2);
bool MatchRunningTutorialMainPhaseId(uint32_t phaseId);
bool IsBattleTutorial();
bool IsBattleTutorialFirst();
bool IsBattleTutorialSecond();
bool IsMorvaBattleTutorial();
bool IsQuestTutorial();
void SaveTutorialPhaseId(uint32_t phaseId);
void SaveFateBranchTutorialPhaseId(uint32_t phaseId);
uint32_t GetInterruptedReturnPhaseId(uint32_t phaseId);
bool IsEpisode1TutorialCleared();

// --- Lines of characters

inline uint32_t CharacterUidToBaseId(uint32_t uid) { return uid / 100; }
bool IsEP2CharacterBase(uint32_t baseId);
inline bool IsEP2Character(uint32_t uid) { return IsEP2CharacterBase(CharacterUidToBaseId(uid)); }
inline bool IsHeroOfEpisode2(uint32_t baseId) { return baseId == 100100 || baseId == 100101; }
inline bool IsRerirav(uint32_t uid) { return uid == 10000100 || uid == 10000111 || uid == 10000112; }  // the first hero
std::vector<uint32_t> GetLinkedCharacterBaseIds(uint32_t baseId);
bool IsCharacterBaseRelationTypeEx(uint32_t baseId);
bool IsCharacterBaseRelationTypeLink(uint32_t baseId);
struct BranchCharacterIds {
    uint32_t law = 0, neutral = 0, chaos = 0;
};
BranchCharacterIds PickupBranchCharacterId(uint32_t baseId);
int32_t GetBoostLevel(const Data::Character& character);

// --- What is owned, and what is in use somewhere

bool IsOwnCharacter(int32_t serverId);
bool IsOwnSymbol(int32_t serverId);
bool IsSetFavoiriteCharacter(uint32_t serverId);
bool IsSetLendCharacter(uint32_t serverId);
bool IsSetPartyCharacter(uint32_t serverId);
bool IsSetRaidPresetCharacter(uint32_t serverId);
bool IsSetAvatorCharacter(uint32_t serverId);
bool IsSetCharacterAtLeast(uint32_t serverId);  // any of these: it can't be given away
bool IsSetCharacterAtSupportIndex(const Data::Party* party);
bool InParty(const Data::Party& party, const Data::Character& target);  // one of the same line
bool IsInvalidCurrentPartyForAnt();
int32_t GetHP(const NwoRodPartyMember& member, const Maybe<NwoZenbel>& zenbel);
// What a battle's reply made of each unit, by server id.
using TotalInfos = std::map<int32_t, std::shared_ptr<Data::CharacterTotalInfo>>;
std::optional<TotalInfos> CreateCharacterTotalInfoDictionary(const List<NwoCharacter>& source, const List<NwoCharacterBase>& bases);

// --- Quests

ArmyId GetQuestEntryArmyId(uint32_t questId);  // whose side may enter
bool IsMorvaBattleQuest(uint32_t questId);
bool IsPartyMorvaBattleQuest(uint32_t questId);
bool IsMorvaBattleQuestLeaderTypeNpc(uint32_t questId);
ArmyId GetMorvaBattleQuestNpcLeaderArmyId(uint32_t questId);
int32_t GetMorvaBattleQuestLeaderTypeHero(uint32_t questId);
uint32_t GetMorvaBattleQuestNpcCharacterId(uint32_t questId);

// --- Strengths, which the server computes and the client adds up

enum class PartyStrengthType { Normal, Special, Advent, Raid, Ant, RodAttack, RodDefence, Other };
PartyStrengthType GetPartyStrengthType();  // which the current screen shows

struct PartyStrength {
    uint32_t character = 0, characterAntBoost = 0, characterMorvaBoost = 0;
    uint32_t symbol = 0, symbolAntBoost = 0, symbolMorvaBoost = 0;
    uint32_t special = 0;  // against the event of the selected quest
};
PartyStrength GetDetailedStrengthFromParty(const Data::Party& party, bool withoutSupport);
uint32_t GetCharacterStrengthFromParty(const Data::Party& party, Data::PartyStrengthData kind, bool withoutSupport);
uint32_t GetSymbolStrengthFromParty(const Data::Party& party, Data::PartyStrengthData kind, bool withoutSupport);
uint32_t GetSpecialStrengthFromParty(const Data::Party& party, uint32_t questId, bool withoutSupport);
uint32_t GetStrengthFromCharacter(const Data::Character* character, const Data::Symbol* weaponSymbol, const Data::Symbol* soulSymbol);
uint32_t GetPartyRankFromStrength(uint32_t strength);  // row of `AntRank`

// Which marks of events a unit shows.
struct CharacterBonusIconVisible {
    uint32_t eventId = 0;
    int64_t endDate = 0;
    uint32_t growthId = 0;
    bool drop = false, morva = false, rod = false;
};
CharacterBonusIconVisible GetBonusIconVisible(uint32_t characterBaseId, uint32_t questId);
CharacterBonusIconVisible GetBonusIconVisibleWithCheckEvent(uint32_t characterBaseId);  // on the current screen

enum class RankingDisplayType { None, Ant, PartyVsPartyQuest, PartyVsMorvaQuest, MorvaVsPartyQuest, MorvaVsMorvaQuest };
RankingDisplayType GetRankingIconDisplayType();
CharacterBonusIconVisible GetBonusIconVisibleInRankingList(uint32_t characterBaseId, RankingDisplayType type);

enum class IconListType { None, Party, PlayerInfo, Support, Morva, MorvaSortie, Other };

}  // namespace DataUtility

namespace RaidUtility {

constexpr int32_t MaxRaidStamina = 4;
constexpr bool isMax(int32_t stamina) { return stamina >= MaxRaidStamina; }
int32_t CalcRaidStamina(int32_t staminaLastChanged, int32_t passedTime, int32_t staminaHealSpan);
int32_t CalcRaidStamina();  // the player's, now

}  // namespace RaidUtility

}  // namespace Orvane
