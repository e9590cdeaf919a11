// Achievements.
#pragma once

#include "tables/Record.h"

namespace Orvane {

// A row of 80 bytes: 4 for `uid`, 4 of padding, 24 for `parameters`, 40 for the ten four-byte
// fields after them and 1 for `isNumerator` make 73, rounded up to a multiple of 8.
struct ACHIEVEMENT {
    CONSTANTS(None = 0);

    uint32_t uid = 0;
    // These 64-bit numbers need an address divisible by 8, which causes the gap after `uid`.
    std::array<int64_t, 3> parameters{};
    uint32_t sortId = 0;
    uint32_t termType = 0;
    uint32_t category = 0;
    uint32_t descriptionMessageId = 0;
    uint32_t trophy = 0;
    // A `TableText` takes four bytes in the row, however long the text is.
    TableText startDate;
    TableText endDate;
    uint32_t itemId = 0;
    uint32_t itemNum = 0;
    uint32_t translation = 0;
    uint8_t isNumerator = 0;
};
// Stops the build when a change alters the size of the row. It doesn't notice one that fits into
// the padding: another `uint8_t` at the end would still give 80.
static_assert(sizeof(ACHIEVEMENT) == 80);

struct ACHIEVEMENTCATEGORY {
    // The numbers run from 0 to 105 without a gap but aren't sorted by subject:
    // `MorvaSuppressedByMorvaType` is 26 and `MorvaSuppressed` is 43. A range of numbers therefore
    // can't stand for a subject.
    CONSTANTS(None = 0, LoginDays = 1, PlayerRank = 2, PlayerProfileComment = 3, CharacterKnown = 4, SymbolKnownBySymbolCategory = 5,
              FollowState = 6, SkyledgeChatByChatRoomType = 7, CharacterBuild = 8, CharacterRarelityUp = 9, CharacterPotentialUp = 10,
              CharacterAbilityUp = 11, CharacterBondMax = 12, CharacterFateBranch = 13, CharacterFateBranchByCharacterBase = 14,
              EnemyDestroy = 15, EnemyDestroyByCharacter = 16, QuestClear = 17, QuestClearByCategory = 18, QuestClearByArea = 19,
              ChapterClear = 20, MorvaBattle = 21, MorvaBattleByMorvaType = 22, MorvaCreate = 23, MorvaCreateByMorvaType = 24,
              MorvaCreateWithRareParts = 25, MorvaSuppressedByMorvaType = 26, MorvaSuppressedWithRareParts = 27, MorvaSuppressedScore = 28,
              MorvaRepelChallenger = 29, MorvaStageRank = 30, GuildCreate = 31, GuildParticipate = 32, SymbolCreate = 33, SymbolBuild = 34,
              SymbolFragmentRecruit = 35, SymbolFragmentTransfer = 36, GranWarsEntry = 37, GranWarsGetPointByTeam = 38,
              GranWarsSuppressedForceByTeam = 39, AchievementTrophy = 40, AchievementComplete = 41, EnemyDestroyByEnemyGroup = 42,
              MorvaSuppressed = 43, MorvaCreateByGroup = 44, MorvaSuppressedByGroup = 45, SymbolBuildByGroup = 46,
              CharacterBuildByGroup = 47, LoginDaysByGroup = 48, CharacterLevelUpByTargetLevel = 49, CharacterPotentialUpByTargetLevel = 50,
              CharacterAbilityUpByTargetLevel = 51, SymbolBuildByTargetLevel = 52, MorvaCreateByRank = 53, MorvaCreateByElement = 54,
              AntVictoryCount = 55, AntBreakCharacterNum = 56, AntCourceClearCount = 57, AntTotalScore = 58, AntVictoryCountByGroup = 59,
              AntBreakCharacterNumByGroup = 60, AntCourceClearCountByGroup = 61, AntTotalScoreByGroup = 62, QuestClearCountByGroup = 63,
              ZenbelNaming = 64, ZenbelPartySet = 65, ZenbelPartySetByArmy = 66, ZenbelSpecialAbilitySet = 67,
              ZenbelAdditionalAbilitySet = 68, ZenbelKnown = 69, ZenbelGiveFood = 70, ZenbelGiveFragment = 71,
              ZenbelGiveFragmentByRarity = 72, ZenbelLevelUp = 73, GachaPlayCount = 74, PlayAnyGachaCount = 75, ClearAnyQuestCount = 76,
              MorvaSuppressionScoreTotal = 77, MorvaCreatorScoreTotal = 78, DestinyBonusLevel = 79, DestinyBonusLevelTargetCharacter = 80,
              DestinyBonusEnableCharacterNum = 81, DestinyBonusEnableTargetCharacter = 82, MorvaSuppressionScoreMax = 83,
              MorvaCreatorScoreMax = 84, CharacterFateBranchByGroup = 85, CharacterLevelUpTargetByGroup = 86, SymbolBuildByTarget = 87,
              CharacterRarelityUpByTarget = 88, AntBattleScoreMax = 89, AntCourseBattle = 90, SymbolBuildByTargetType = 91,
              CharacterPotentialUpByTargetSetting = 92, CharacterKnownByTargetCharacter = 93, SymbolKnownBySymbolTarget = 94,
              CharacterAbilityUpByTargetCharacter = 95, CharacterRarelityUpByTargetCharacter = 96, AntCourseScore = 97,
              SymbolBuildCountByTargetType = 98, MorvaCreateScore = 99, CharacterLevelUpByTargetCharacter = 100,
              AchievementCompleteByGroup = 101, GuildParticipateGroup = 102, SkyledgeChatByGuildChatMemberNumGroup = 103,
              RodBattleAttackGroup = 104, RodWinGroup = 105);

    uint32_t uid = 0;
    uint8_t unitType = 0;
};
// Five bytes of data, padded to 8 by the alignment of `uid`.
static_assert(sizeof(ACHIEVEMENTCATEGORY) == 8);

struct ACHIEVEMENTCONSTANT {
    // These are keys of rows, not the amounts themselves: `ListMaxCount` is row 1000, and what it
    // sets is in that row's `value`.
    CONSTANTS(ListMaxCount = 1000, ListCompletedCount = 1001);

    uint32_t uid = 0;
    int32_t value = 0;
};
static_assert(sizeof(ACHIEVEMENTCONSTANT) == 8);

// Has no `uid` and is declared as a `RowTable` below, unlike the other three, which are keyed.
struct ACHIEVEMENTRECEIVEDVOICE {
    // No field of the row holds these numbers, as there is no `uid` here.
    CONSTANTS(Invalid = 0, PermanentlyCopper = 1, PermanentlySilver = 2, PermanentlyGold = 3, DailyReceived = 4, DailyComplete = 5,
              LimitedReceived = 6, LimitedComplete = 7);

    int32_t priority = 0;
    uint32_t termType = 0;
    uint32_t trophy = 0;
    uint32_t voice = 0;
    // Has two entries in every row; one that isn't filled stays 0.
    std::array<uint32_t, 2> randomAppend{};
    uint8_t isComplete = 0;
};
// Four numbers of 4 bytes, two more in the array and one byte make 25, padded to 28.
static_assert(sizeof(ACHIEVEMENTRECEIVEDVOICE) == 28);

namespace Accessor {
// Without `extern`, a constant at namespace scope would be private to each source file that
// includes this header; with it they share one object, defined elsewhere.
extern const KeyedTable<ACHIEVEMENTCATEGORY> AchievementCategory;
extern const KeyedTable<ACHIEVEMENTCONSTANT> AchievementConstant;
extern const RowTable<ACHIEVEMENTRECEIVEDVOICE> AchievementReceivedVoice;
extern const KeyedTable<ACHIEVEMENT> Achievement;
}  // namespace Accessor

}  // namespace Orvane
