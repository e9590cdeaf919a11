// Quests, their missions and rules.
#pragma once

#include "tables/Record.h"

namespace Orvane {

// Named numbers for many unrelated kinds of value, without a data field and so without a table.
// Counting starts afresh in each group: TypeStory, TrendFire, StatusDisable and RulePartyLaw are
// all 1. Some groups have gaps, as TypeBeginner = 11 comes right after TypeMaterial = 9, so code
// that uses them as indexes must allow for numbers without a name.
struct QUESTENUMERATION {
    // The SpecialQuestType group is split: 0 and 8 stand near the start, 1 to 7 at the very end.
    // Look at both places before giving out a new number. BondLevel = 2 has no prefix and is not
    // QUEST's field bondLevel, which differs only in its first letter.
    CONSTANTS(TypeFree = 0, TypeStory = 1, TypeDaily = 2, TypeBiography = 3, TypeRaid = 4, TypeExplore = 5, TypePeriodLimit = 6,
              TypeDebug = 7, TypeLearning = 8, TypeMaterial = 9, TypeBeginner = 11, TypeBond = 12, TypeReward = 13, TypeTower = 14,
              SpecialQuestTypeNone = 0, SpecialQuestTypeReward = 8, TrendNone = 0, TrendFire = 1, TrendWater = 2, TrendAir = 3,
              TrendEarth = 4, TrendWildCard = 5, StatusNone = 0, StatusDisable = 1, StatusNew = 2, StatusNotClear = 3, StatusClear = 4,
              StatusClearedNotSelectable = 5, StatusLock = 6, StatusDebug = 99, StoryTypeNone = 0, StoryTypeLegend = 1,
              StoryTypeHistory = 2, BattleTypeNone = 0, BattleTypeNormal = 1, BattleTypeMorva = 2, EnemyTypeDefault = 0, EnemyTypeMorva = 1,
              RuleNone = 0, RulePartyLaw = 1, RulePartyChaos = 2, CostTypeStamina = 1, CostTypeItem = 2, CostTypeFlg = 3,
              ItemConsumedTypeUsually = 1, ItemConsumedTypeFirst = 2, ItemConsumedTypeCleared = 3, ItemConsumedTimingNone = 1,
              ItemConsumedTimingStart = 2, ItemConsumedTimingFinish = 3, BiographyBonusNone = 0, BiographyBonusFateBranch1 = 4,
              BiographyBonusFateBranch2 = 5, BiographyBonusFateBranchRoot = 6, BiographyBonusUnlockTypeChange = 7,
              QuestTransformMorvaLeaderTypeNone = 0, QuestTransformMorvaLeaderTypeNpc = 1, QuestTransformMorvaLeaderTypeHero = 2,
              QuestTransformMorvaEP2_LeaderTypeHero = 3, QuestMapEventNone = 0, QuestMapEventOpen = 1, QuestMapEventClose = 2,
              QuestMapEventOpenRoad = 3, QuestMapEventCloseRoad = 4, QuestMapEventSetViewArea = 5, QuestMapEventSetViewCenter = 6,
              QuestMapEventChangeTarget = 7, QuestMapEventMoveCamera = 8, QuestMapEventZoomIn = 9, QuestMapEventZoomOut = 10,
              QuestMapEventMoveCameraAsync = 11, QuestMapEventOpenAsync = 12, QuestMapEventOpenRoadAsync = 13, QuestBoundStatusNone = 0,
              QuestBoundStatusPointOfFailure = 1, QuestBoundStatusLocked = 2, QuestBoundStatusNotClear = 3, QuestBoundStatusClear = 4,
              QuestBoundStatusAllClear = 5, NotReleaseOption = 0, ReleaseOption = 1, BondLevel = 2, ReleaseOptionBondLevel = 3,
              CharacterPromotionStartDate = 4, SpecialQuestTypeTraining = 1, SpecialQuestTypeTreasure = 2, SpecialQuestTypeTrial = 3,
              SpecialQuestTypeBreakthrough = 4, SpecialQuestTypeAreaMap = 5, SpecialQuestTypeAdvent = 6, SpecialQuestTypeTower = 7);
};

// QUEST holds two of these by value, so a change of size here moves the fields after conditions by
// twice as much.
struct QUEST_CONDITIONS {
    uint32_t id = 0;
    uint32_t consumeType = 0;
    uint32_t timing = 0;
    uint16_t num = 0;
    uint8_t type = 0;
};
// 4 + 4 + 4 + 2 + 1 = 15 bytes, padded to 16. In an array the padding follows each element.
static_assert(sizeof(QUEST_CONDITIONS) == 16);

struct QUEST_FIRSTCLEARBONUS {
    uint32_t itemId = 0;
    uint32_t num = 0;
    uint8_t category = 0;
};
// Nine bytes of fields and three of padding, which the rows in the files must contain as well.
static_assert(sizeof(QUEST_FIRSTCLEARBONUS) == 12);

struct QUEST_BOOSTPARAM {
    uint32_t boostType = 0;
    uint16_t effect = 0;
};
static_assert(sizeof(QUEST_BOOSTPARAM) == 8);

struct QUEST {
    // None is also the default of uid and of the slots of completedQuestId, so a slot that was not
    // filled equals None.
    CONSTANTS(None = 0, PrologueQuest01 = 11000100, PrologueQuest02 = 11000200, PrologueQuest03 = 11000300, PrologueQuest04 = 11010100,
              QuestFirstTransformMorva = 11010700, EpisodeOneFinal = 11151300, EP2TutorialQuest = 1200100, EP2First2 = 12010200,
              EP2First6 = 12010600, EP2First7 = 12010700, BegginerExpTicket = 72000100, BegginerStarScroll = 72000200,
              BegginerStackEnemy = 72000300, BegginerSymbolFragment = 72000400);

    uint32_t uid = 0;
    uint32_t nameId = 0;
    uint32_t chapter = 0;
    uint32_t chapterMessageId = 0;
    // Signed, like sectionParam, requiredPlayerRank and continueLimit, so these four can hold
    // negative numbers.
    int32_t section = 0;
    int32_t sectionParam = 0;
    uint32_t lv = 0;
    uint32_t recommended_min_lv = 0;
    uint32_t recommended_max_lv = 0;
    int32_t requiredPlayerRank = 0;
    uint32_t requiredStrengthValue = 0;
    TableText dailyQuestIcon;
    uint32_t releaseOperator = 0;
    // A row carries all four slots, filled or not. A longer list makes the row itself longer, so
    // the table files have to change together with this number.
    std::array<uint32_t, 4> releaseFlg{};
    std::array<uint32_t, 3> disallowQuest{};
    uint32_t targetCharacterBaseId = 0;
    // Starts at byte 84 and takes 2 x 16 bytes, so ruleMessageId follows at byte 116.
    std::array<QUEST_CONDITIONS, 2> conditions{};
    uint32_t ruleMessageId = 0;
    uint32_t ruleCondition = 0;
    int32_t continueLimit = 0;
    std::array<uint32_t, 5> eventId{};
    std::array<uint32_t, 4> completedQuestId{};
    uint32_t movieId = 0;
    std::array<QUEST_FIRSTCLEARBONUS, 2> firstClearBonus{};
    // The default of 0 equals QUESTMISSIONSET::EmptySet.
    uint32_t missionSet = 0;
    std::array<uint32_t, 3> npcIdList{};
    uint32_t transformMorvaNpcId = 0;
    uint32_t tutorialPhaseId = 0;
    uint32_t specialBoostCondition = 0;
    std::array<QUEST_BOOSTPARAM, 2> boostParam{};
    uint32_t specialQuestCondition = 0;
    uint32_t mapData = 0;
    uint32_t clearEvent = 0;
    uint32_t friendSupportListBlind = 0;
    // From here the fields narrow to 16 and then to 8 bits, so no padding falls between them:
    // sortId ends at byte 254, trendList at 262 and the last single byte at 278.
    uint16_t sortId = 0;
    std::array<uint16_t, 4> trendList{};
    // The Type constants are uint32_t and go up to 14, so they fit. A comparison widens the field
    // by itself, but storing a constant here narrows it to 8 bits.
    uint8_t questType = 0;
    uint8_t storyType = 0;
    uint8_t battleType = 0;
    uint8_t enemyType = 0;
    uint8_t precondition = 0;
    uint8_t bondLevel = 0;
    uint8_t biographyBonusIndex = 0;
    // An array in spite of its single slot, so the value is read as rules[0].
    std::array<uint8_t, 1> rules{};
    std::array<uint8_t, 4> functionReleaseFlagList{};
    uint8_t npcForced = 0;
    uint8_t transformMorvaLeaderType = 0;
    uint8_t transformMorvaLeaderArmy = 0;
    uint8_t bossQuest = 0;
};
// 278 bytes of fields and two of padding. One or two more single bytes at the end would leave the
// size at 280, so this check alone does not show that the row has changed.
static_assert(sizeof(QUEST) == 280);

struct QUESTTYPE {
    // The ten types named here have the same numbers as their Type counterparts in
    // QUESTENUMERATION, so a change belongs in both lists. None is 100, since 0 is taken by Free:
    // a default record, with uid 0, reads as Free and not as None.
    CONSTANTS(Free = 0, Story = 1, Daily = 2, Biography = 3, Raid = 4, Explore = 5, PeriodLimit = 6, Learning = 8, Material = 9, Bond = 12,
              None = 100);

    uint32_t uid = 0;
    uint32_t questTypeMessageId = 0;
    uint8_t canRetry = 0;
};
static_assert(sizeof(QUESTTYPE) == 12);

struct QUESTMISSION {
    uint32_t uid = 0;
    uint32_t category = 0;
    uint32_t titleMsgId = 0;
    // Slots that are not filled hold 0, which cannot be told from a parameter that really is 0.
    std::array<uint32_t, 10> parameters{};
};
static_assert(sizeof(QUESTMISSION) == 52);

struct QUESTMISSIONCATEGORY {
    // The record consists of its uid alone, so these names carry what sets one category apart from
    // another.
    CONSTANTS(MissionNone = 0, ClearTurnCount = 1, DefeatMemberCount = 2, OrganizeElement = 3, UseElementalBlast = 4, UseReverseRash = 5,
              OrganizeCharacter = 6, UseMorva = 7, OverTotalDamage = 8, CharacterAlive = 9, OrganizeClass = 10, OverMaxDamage = 11);

    uint32_t uid = 0;
};
static_assert(sizeof(QUESTMISSIONCATEGORY) == 4);

struct QUESTMISSIONSET_MISSIONSET {
    uint32_t mission = 0;
    uint32_t item = 0;
    uint32_t num = 0;
};
static_assert(sizeof(QUESTMISSIONSET_MISSIONSET) == 12);

struct QUESTMISSIONSET {
    CONSTANTS(EmptySet = 0);

    uint32_t uid = 0;
    std::array<QUESTMISSIONSET_MISSIONSET, 3> missionSet{};
    // item and num occur on two levels, once for the set and once in each of the three entries
    // above: missionSet[0].item and item are different values.
    uint32_t item = 0;
    uint32_t num = 0;
};
static_assert(sizeof(QUESTMISSIONSET) == 48);

// The 64-bit value gives the struct an alignment of 8, so its 13 bytes grow to 16 and value stays
// aligned in an array.
struct QUESTNPC_WEAPONOPTIONBONUS {
    int64_t value = 0;
    uint32_t parameter = 0;
    uint8_t isFixed = 0;
};
static_assert(sizeof(QUESTNPC_WEAPONOPTIONBONUS) == 16);

struct QUESTNPC_SOULOPTIONBONUS {
    int64_t value = 0;
    uint32_t parameter = 0;
    uint8_t isFixed = 0;
};
static_assert(sizeof(QUESTNPC_SOULOPTIONBONUS) == 16);

// Made of single bytes, it needs no alignment and can lie at byte 122 of QUESTNPC, straight after
// soulLevel.
struct QUESTNPC_DESTINYBONUS {
    uint8_t character1Level = 0;
    uint8_t character1Potential = 0;
    uint8_t character2Level = 0;
    uint8_t character2Potential = 0;
};
static_assert(sizeof(QUESTNPC_DESTINYBONUS) == 4);

struct QUESTNPC {
    CONSTANTS(None = 0);

    uint32_t uid = 0;
    // Starts at byte 8 and not at 4, because value has to be aligned: four bytes of padding follow
    // uid.
    std::array<QUESTNPC_WEAPONOPTIONBONUS, 3> weaponOptionBonus{};
    std::array<QUESTNPC_SOULOPTIONBONUS, 3> soulOptionBonus{};
    uint32_t npcCharacterId = 0;
    uint32_t npcWeaponSymbolId = 0;
    uint32_t npcSoulSymbolId = 0;
    uint8_t level = 0;
    uint8_t rarelity = 0;
    uint8_t potential = 0;
    uint8_t abilityLevel = 0;
    uint8_t weaponLevel = 0;
    uint8_t soulLevel = 0;
    QUESTNPC_DESTINYBONUS destinyBonus;
};
// uid with its padding takes 8 bytes, the two bonus arrays 96, the ids 12, the single bytes 6 and
// destinyBonus 4, which makes 126, padded to 128. On a platform that aligns int64_t to 4 bytes the
// sum would be 124, and the build would stop here.
static_assert(sizeof(QUESTNPC) == 128);

struct QUESTTOWER {
    CONSTANTS(None = 0);

    uint32_t uid = 0;
    uint32_t specialQuestUid = 0;
};
static_assert(sizeof(QUESTTOWER) == 8);

struct QUESTCLEAREVENT {
    CONSTANTS(NONE = 0);

    // The default of 0 equals NONE.
    uint32_t nextEvent = 0;
    uint32_t mapPosition = 0;
    uint32_t mapPosition2 = 0;
    uint8_t actionType = 0;
};
static_assert(sizeof(QUESTCLEAREVENT) == 16);

struct QUESTCONSTANT {
    // Uids to look up in QuestConstant: 1000 is not the threshold but the row whose value holds
    // it.
    CONSTANTS(RecommendedLevelWarningThreshold = 1000, RecommendedLevelWarningThresholdMorvaBattle = 1001, QuestSortOrderStory = 2000,
              QuestSortOrderDaily = 2001, QuestSortOrderMaterial = 2002, AdventQuestBulkStartMaxNum = 3000);

    uint32_t uid = 0;
    int32_t value = 0;
};
static_assert(sizeof(QUESTCONSTANT) == 8);

struct SPECIALQUEST {
    // RewardQuest is the number of one special quest, while SpecialQuestTypeReward = 8 is a kind
    // of quest; the two cannot stand in for each other.
    CONSTANTS(NONE = 0, RewardQuest = 82001);

    uint32_t uid = 0;
    uint32_t type = 0;
    uint32_t sortId = 0;
    uint32_t recollectionSortId = 0;
    uint32_t linkButtonSortId = 0;
    uint32_t openingScenario = 0;
    uint32_t openingScenarioName = 0;
    uint32_t nameMessageId = 0;
    TableText questButtonTextureName;
    std::array<uint32_t, 3> eventItemList{};
    uint32_t eventShopId = 0;
    uint32_t chapter = 0;
    uint32_t eventGachaId = 0;
    TableText homeIconName;
    TableText homeIconEffName;
    TableText homeIconShadowName;
    uint8_t ignoreRecollect = 0;
};
// 72 bytes of four-byte fields, each TableText counting as four, then one flag and three bytes of
// padding.
static_assert(sizeof(SPECIALQUEST) == 76);

namespace Accessor {
// The only RowTable in this group, because its record is the only one with a table here that has
// no uid.
extern const RowTable<QUESTCLEAREVENT> QuestClearEvent;
extern const KeyedTable<QUESTCONSTANT> QuestConstant;
extern const KeyedTable<QUESTMISSIONCATEGORY> QuestMissionCategory;
extern const KeyedTable<QUESTMISSIONSET> QuestMissionSet;
extern const KeyedTable<QUESTMISSION> QuestMission;
extern const KeyedTable<QUESTNPC> QuestNpc;
extern const KeyedTable<QUESTTOWER> QuestTower;
extern const KeyedTable<QUESTTYPE> QuestType;
extern const KeyedTable<QUEST> Quest;
extern const KeyedTable<SPECIALQUEST> SpecialQuest;
}  // namespace Accessor

}  // namespace Orvane
