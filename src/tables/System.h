// Numbers and switches of the client itself.
#pragma once

#include "tables/Record.h"

namespace Orvane {

// Numbers that several tables and the server share.
struct ENUMERATION {
    // A number has a meaning only within its group: 1 is MatchCategoryArmy, MatchTypeOr and
    // GenderMale alike, and BoostCategoryMorvaTypeCreator shares its 1 with BoostCategoryQuest in
    // spite of the common prefix. Zero isn't always "none": a missing row reads as zeros, which
    // would be CharacterSpeciesHuman or EventCharacterDrop. Species jump from 7 to 10 and match
    // categories from 5 to 100, so the count of names is no upper bound. FriendStateMutualFollow,
    // 3, is the sum of Follow and Follower.
    CONSTANTS(MatchCategoryNone = 0, MatchCategoryArmy = 1, MatchCategoryCharacterClass = 2, MatchCategoryCharacterBase = 3,
              MatchCategoryCharacter = 4, MatchCategoryElement = 5, MatchCategoryMultiple = 100, MatchTypeAnd = 0, MatchTypeOr = 1,
              GenderNone = 0, GenderMale = 1, GenderFemale = 2, CharacterSpeciesHuman = 0, CharacterSpeciesElf = 1,
              CharacterSpeciesGnome = 2, CharacterSpeciesDemonic = 3, CharacterSpeciesWildkin = 4, CharacterSpeciesMachina = 5,
              CharacterSpeciesTrindle = 6, CharacterSpeciesPlumble = 7, CharacterSpeciesUnknown = 10, CharacterBaseRelationTypeNone = 0,
              CharacterBaseRelationTypeEx = 1, CharacterBaseRelationTypeLink = 2, CharacterBaseRelationTypeExRoot = 101,
              CharacterBaseRelationTypeLinkRoot = 102, EventCharacterDrop = 0, EventCharacterAdvent = 1, EventCharacterRod = 2,
              BoostCategoryNone = 0, BoostCategoryQuest = 1, BoostCategoryMorva = 2, BoostCategoryAnt = 3, BoostCategoryZenbel = 4,
              BoostCategoryRod = 5, BoostCategoryMorvaTypeCreator = 1, BoostCategoryMorvaTypeSuppression = 2, BoostTargetSelectQuest = 1,
              BoostTargetSelectEvent = 2, BoostTargetSelectCharacter = 3, BoostTargetSelectClass = 4, BoostTargetSelectArmy = 5,
              BoostTargetSelectElement = 6, BoostEffectCategoryStamina = 1, BoostEffectCategoryExperience = 2,
              BoostEffectCategorySulmet = 3, BoostEffectCategoryBond = 4, BoostEffectCategoryItemDrop = 5, BoostEffectCategoryAntReward = 6,
              BoostEffectCategoryZenbelGrowthExp = 7, BoostEffectCategoryZenbelGrowthAbility = 8, BoostEffectCategoryZenbelMealQuest = 9,
              BoostEffectCategoryZenbelMealMorva = 10, BoostEffectCategoryZenbelMealAnt = 11, BoostEffectCategoryRodRewardAll = 12,
              BoostEffectCategoryRodRewardAttack = 13, BoostEffectCategoryRodRewardGuild = 14, BoostEffectCategoryRodRewardIndividual = 15,
              BoostEffectCategoryRodScore = 16, FriendStateNone = 0, FriendStateFollow = 1, FriendStateFollower = 2,
              FriendStateMutualFollow = 3, ChatMessageTypeSystem = 0, ChatMessageTypeNormal = 1, ChatMessageTypeStamp = 2,
              ChatMessageTypeSymbolRecruit = 3, ChatMessageTypeGuildRescue = 4, ChatMessageTypeGranWarsSystem = 5,
              ChatMessageTypeRodCommand = 6, ElementDependsOnBirthday = 100);
};

struct CONSTANT {
    // Uids of rows, not the values themselves: PasswordMinLength is 22002, and the length is the
    // value of that row. The uids have gaps, such as 21001 between 21000 and 21002, so look each
    // up by name rather than by counting.
    CONSTANTS(PartyNumMax = 1000, UserStaminaHealTime = 2000, UserRaidStaminaHealTime = 2001, UserStaminaAnimationTime = 2002,
              DefaultCharacterBoxMax = 3000, DefaultSymbolBoxMax = 3001, TotalCharacterBoxMax = 3002, TotalSymbolBoxMax = 3003,
              DefaultSymbolRecruitMax = 3004, TotalSymbolRecruitBoxMax = 3005, UserNumMaxStamina = 3006, UserNumMaxRaidStamina = 3007,
              DefaultZenbelBoxMax = 3008, UserStaminaRecoveryExecuteLimit = 3009, FriendListPageLimit = 4000,
              FriendFollowerUpperLimit = 4001, CharacterLevelUpGreatSuccessCoefficient = 6001,
              CharacterLevelUpSuperSuccessCoefficient = 6003, CharacterLevelUpElementMatchBonus = 6004,
              CharacterPotentialUpUpperLimit = 7000, CharacterPotentialUpRequiredUniversalItemNum = 7001,
              CharacterPotentialUpRequiredPlatinumdollNum = 7002, PresentListMax = 8000, PresentHistoryListMax = 8001,
              PresentPageMax = 8002, IconItemCountMax = 9000, MorvaScoreGradeGood = 13000, MorvaScoreGradeGreat = 13001,
              MorvaScoreGradeExcellent = 13002, QuestSelectRequiredCP = 15000, QuestSelectGemRecovery = 15001,
              BattleOptionSpecDispDuration = 16000, ChatMessageCountMax = 17000, MorvaCreateSetMax = 18000, GachaHistoryListMax = 19000,
              TakeoverPasswordLength = 21000, TakeoverPasswordReissueWaitTime = 21002, TolmekIDMinLength = 22000, TolmekIDMaxLength = 22001,
              PasswordMinLength = 22002, PasswordMaxLength = 22003, CommonPointLogin = 24000, CommonPointResidentQuest = 24001,
              CommonPointRaidQuest = 24002, TimeZoneSecond = 25000, CharacterBulkDepartureMaxNum = 26000,
              SymbolBulkDisassemblyMaxNum = 26001, SymbolBulkSaleMaxNum = 26002, ZenbelMultiSelectMaxNum = 26003,
              RaidStaminaRequiredGem = 27000, RaidStaminaRecoveryRate = 27001, RankCalculateHpStatusDenominator = 30000,
              RankCalculatePartyMemberDecreaseValue = 30001, RankCalculateHpOffsetValue = 30002, LoginBonusVipDays = 40000,
              LoginBonusVipReminderDays = 40001, DestinyBonusLevelUpperLimit = 50000, AchievementGachaDigitUidType = 60000,
              BGChangeTimeNoon = 70000, BGChangeTimeNight = 70001, TypeBoostLevelUpperLimit = 80000,
              PartyUseRateRankingDisplayNumber = 90000, PartyUseRateRankingTopElementsCount = 90001,
              PartyUseRateRankingOtherElementsCount = 90002);

    uint32_t uid = 0;
    // Signed, so a row can hold a negative number. 0 is also what operator[] returns for a missing
    // uid; Find or HasUIDRecord tells the two apart.
    int32_t value = 0;
};
// The loader copies rows byte for byte, so a change of size here means rows that no longer match
// the file.
static_assert(sizeof(CONSTANT) == 8);

struct WEBAPICONTROLCODE {
    // Each code is a uid of its own: 1003 and 2003 do not fall back to the row of
    // ControlCodeCallErrorAction, 3, when theirs is missing.
    CONSTANTS(ControlCodeReturnToTitle = 1, ControlCodeReturnToHome = 2, ControlCodeCallErrorAction = 3, ControlCodeReturnToHomeNavi = 4,
              ControlCodeReturnCharacterCustomize = 5, ControlCodeReturnEditParty = 6, ControlCodeReturnEditMorwa = 7,
              ControlCodeOffline = 8, ControlCodeOnlyShowErrorDialog = 9, ControlCodeNetworkError = 10, ControlCodeTimeoutError = 11,
              ControlCodeResponseError = 12, ControlCodeCallErrorActionHideErrorCode = 1003,
              ControlCodeCallErrorActionShowErrorCode = 2003);

    uint32_t uid = 0;
    uint16_t sceneId = 0;
    // The only signed field here, so keep it signed when copying it out: as uint16_t, -1 would
    // read as 65535.
    int16_t errorDialogType = 0;
    uint8_t isErrorCodeVisible = 0;
};
// The fields fill 9 bytes, and the alignment of uid rounds the row up to 12.
static_assert(sizeof(WEBAPICONTROLCODE) == 12);

// Has no uid, so a row is known only by its place: putting a row in the middle of the file
// renumbers all that follow.
struct SYSTEMRELEASEFLAG {
    // Near names are different numbers: ReleaseFunctionExplore is 2 but ReleaseExplore 6, and
    // ReleaseGuildGranWars is 4 but ReleaseGuild 10 and ReleaseGranWars 11.
    CONSTANTS(ReleaseFunctionNone = 0, ReleaseQuestSelect = 1, ReleaseFunctionExplore = 2, ReleaseRaidMorvaPreset = 3,
              ReleaseGuildGranWars = 4, ReleaseFateQuest = 5, ReleaseExplore = 6, ReleaseRaid = 7, ReleaseMorvaPreset = 8,
              ReleaseIlvane = 9, ReleaseGuild = 10, ReleaseGranWars = 11, ReleaseZenbel = 12, ReleaseMorvaTypeChangeRerirav = 13,
              ReleaseEpisodeSelect = 14, ReleaseBeginnerQuest = 15, ReleaseAnt = 16);

    uint32_t releaseMessageId = 0;
    uint16_t releaseLevel = 0;
};
static_assert(sizeof(SYSTEMRELEASEFLAG) == 8);

struct OUTGAMETEXTUREASSETBUNDLE {
    CONSTANTS(None = 0, LoginBonusBG1 = 1, LoginBonusBG2 = 2, LoginBonusBG3 = 3);

    uint32_t uid = 0;
    // The row stores the number of the text in the pool, four bytes whatever the length of the
    // name.
    TableText assetBundleName;
};
static_assert(sizeof(OUTGAMETEXTUREASSETBUNDLE) == 8);

struct MOVIETYPE {
    CONSTANTS(None = 0, NextNotice = 1);

    uint32_t movieTypeMessageId = 0;
};
static_assert(sizeof(MOVIETYPE) == 4);

struct MOVIE {
    // The middle part of the name counts in thousands: 400000001 plus 10 times 1000 gives
    // 400010001 for Pv1_0010_001. The names begin at 0002.
    CONSTANTS(None = 0, Pv1_0002_001 = 400002001, Pv1_0003_001 = 400003001, Pv1_0004_001 = 400004001, Pv1_0005_001 = 400005001,
              Pv1_0006_001 = 400006001, Pv1_0007_001 = 400007001, Pv1_0008_001 = 400008001, Pv1_0009_001 = 400009001,
              Pv1_0010_001 = 400010001, Pv1_0011_001 = 400011001, Pv1_0012_001 = 400012001, Pv1_0013_001 = 400013001,
              Pv1_0014_001 = 400014001, Pv1_0015_001 = 400015001);

    uint32_t uid = 0;
    uint32_t titleName = 0;
    TableText resourceName;
    // Signed, unlike the row numbers that a RowTable takes: -1 passed to one would become
    // 4294967295.
    int32_t movieType = 0;
};
static_assert(sizeof(MOVIE) == 16);

namespace Accessor {
extern const KeyedTable<CONSTANT> Constant;
// MovieType and SystemReleaseFlag go by place from 0, the other tables by uid, so the same number
// means different things in their brackets.
extern const RowTable<MOVIETYPE> MovieType;
extern const KeyedTable<MOVIE> Movie;
extern const KeyedTable<OUTGAMETEXTUREASSETBUNDLE> OutGameTextureAssetbundle;
extern const RowTable<SYSTEMRELEASEFLAG> SystemReleaseFlag;
extern const KeyedTable<WEBAPICONTROLCODE> WebApiControlCode;
}  // namespace Accessor

}  // namespace Orvane
