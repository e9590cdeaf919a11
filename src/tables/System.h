// Numbers and switches of the client itself.
#pragma once

#include "tables/Record.h"

namespace Orvane {

struct CONSTANT {
    CONSTANTS(
        PartyNumMax = 1000, UserStaminaHealTime = 2000, UserRaidStaminaHealTime = 2001,
        UserStaminaAnimationTime = 2002, DefaultCharacterBoxMax = 3000, DefaultSymbolBoxMax = 3001,
        TotalCharacterBoxMax = 3002, TotalSymbolBoxMax = 3003, DefaultSymbolRecruitMax = 3004,
        TotalSymbolRecruitBoxMax = 3005, UserNumMaxStamina = 3006, UserNumMaxRaidStamina = 3007,
        DefaultZenbelBoxMax = 3008, UserStaminaRecoveryExecuteLimit = 3009,
        FriendListPageLimit = 4000, FriendFollowerUpperLimit = 4001,
        CharacterLevelUpGreatSuccessCoefficient = 6001,
        CharacterLevelUpSuperSuccessCoefficient = 6003, CharacterLevelUpElementMatchBonus = 6004,
        CharacterPotentialUpUpperLimit = 7000, CharacterPotentialUpRequiredUniversalItemNum = 7001,
        CharacterPotentialUpRequiredPlatinumdollNum = 7002, PresentListMax = 8000,
        PresentHistoryListMax = 8001, PresentPageMax = 8002, IconItemCountMax = 9000,
        MorvaScoreGradeGood = 13000, MorvaScoreGradeGreat = 13001, MorvaScoreGradeExcellent = 13002,
        QuestSelectRequiredCP = 15000, QuestSelectGemRecovery = 15001,
        BattleOptionSpecDispDuration = 16000, ChatMessageCountMax = 17000,
        MorvaCreateSetMax = 18000, GachaHistoryListMax = 19000, TakeoverPasswordLength = 21000,
        TakeoverPasswordReissueWaitTime = 21002, TolmekIDMinLength = 22000,
        TolmekIDMaxLength = 22001, PasswordMinLength = 22002, PasswordMaxLength = 22003,
        CommonPointLogin = 24000, CommonPointResidentQuest = 24001, CommonPointRaidQuest = 24002,
        TimeZoneSecond = 25000, CharacterBulkDepartureMaxNum = 26000,
        SymbolBulkDisassemblyMaxNum = 26001, SymbolBulkSaleMaxNum = 26002,
        ZenbelMultiSelectMaxNum = 26003, RaidStaminaRequiredGem = 27000,
        RaidStaminaRecoveryRate = 27001, RankCalculateHpStatusDenominator = 30000,
        RankCalculatePartyMemberDecreaseValue = 30001, RankCalculateHpOffsetValue = 30002,
        LoginBonusVipDays = 40000, LoginBonusVipReminderDays = 40001,
        DestinyBonusLevelUpperLimit = 50000, AchievementGachaDigitUidType = 60000,
        BGChangeTimeNoon = 70000, BGChangeTimeNight = 70001, TypeBoostLevelUpperLimit = 80000,
        PartyUseRateRankingDisplayNumber = 90000, PartyUseRateRankingTopElementsCount = 90001,
        PartyUseRateRankingOtherElementsCount = 90002);

    uint32_t uid = 0;
    int32_t value = 0;
};
static_assert(sizeof(CONSTANT) == 8);

struct WEBAPICONTROLCODE {
    CONSTANTS(
        ControlCodeReturnToTitle = 1, ControlCodeReturnToHome = 2, ControlCodeCallErrorAction = 3,
        ControlCodeReturnToHomeNavi = 4, ControlCodeReturnCharacterCustomize = 5,
        ControlCodeReturnEditParty = 6, ControlCodeReturnEditMorwa = 7, ControlCodeOffline = 8,
        ControlCodeOnlyShowErrorDialog = 9, ControlCodeNetworkError = 10,
        ControlCodeTimeoutError = 11, ControlCodeResponseError = 12,
        ControlCodeCallErrorActionHideErrorCode = 1003,
        ControlCodeCallErrorActionShowErrorCode = 2003);

    uint32_t uid = 0;
    uint16_t sceneId = 0;
    int16_t errorDialogType = 0;
    uint8_t isErrorCodeVisible = 0;
};
static_assert(sizeof(WEBAPICONTROLCODE) == 12);

struct SYSTEMRELEASEFLAG {
    CONSTANTS(
        ReleaseFunctionNone = 0, ReleaseQuestSelect = 1, ReleaseFunctionExplore = 2,
        ReleaseRaidMorvaPreset = 3, ReleaseGuildGranWars = 4, ReleaseFateQuest = 5,
        ReleaseExplore = 6, ReleaseRaid = 7, ReleaseMorvaPreset = 8, ReleaseIlvane = 9,
        ReleaseGuild = 10, ReleaseGranWars = 11, ReleaseZenbel = 12,
        ReleaseMorvaTypeChangeRerirav = 13, ReleaseEpisodeSelect = 14, ReleaseBeginnerQuest = 15,
        ReleaseAnt = 16);

    uint32_t releaseMessageId = 0;
    uint16_t releaseLevel = 0;
};
static_assert(sizeof(SYSTEMRELEASEFLAG) == 8);

struct OUTGAMETEXTUREASSETBUNDLE {
    CONSTANTS(None = 0, LoginBonusBG1 = 1, LoginBonusBG2 = 2, LoginBonusBG3 = 3);

    uint32_t uid = 0;
    TableText assetBundleName;
};
static_assert(sizeof(OUTGAMETEXTUREASSETBUNDLE) == 8);

struct MOVIETYPE {
    uint32_t movieTypeMessageId = 0;
};
static_assert(sizeof(MOVIETYPE) == 4);

struct MOVIE {
    uint32_t uid = 0;
    uint32_t titleName = 0;
    TableText resourceName;
    int32_t movieType = 0;
};
static_assert(sizeof(MOVIE) == 16);

}  // namespace Orvane
