// The keys of the local save. They are written by name, so a name once shipped stays.
#pragma once

#include "engine/Std.h"

namespace Orvane::Data {

// Name and number; then, where they are not empty and false, what the key reads as before anything was
// saved, and whether the preferences hold a copy. That is for the player's identity alone: a copy outlives
// the file, and so the deletion of a key.
#define LOCAL_SAVE_KEYS(KEY) \
    KEY(Uuid, 1, "", true) \
    KEY(AuthentificationToken, 2, "", true) \
    KEY(UserProfileId, 3) \
    KEY(WebApiServerUrl, 4) \
    KEY(SkyledgeUserId, 5, "", true) \
    KEY(SkyledgePassword, 6, "", true) \
    KEY(SkyledgeUuid, 7, "", true) \
    KEY(TermsVersion, 8) \
    KEY(TermsAgreed, 9) \
    KEY(EpisodeSecondStart, 10) \
    KEY(EpisodeSecondStartUser, 11) \
    KEY(TutorialPhaseId, 101) \
    KEY(FirstScreenTutorialPhaseId, 102) \
    KEY(TutorialCharacterSelect, 103) \
    KEY(FateBranchTutorialPhaseId, 104) \
    KEY(AgeAuthenticationCompleted, 110) \
    KEY(IconListSortData, 120) \
    KEY(AppEvaluatedDialog, 130) \
    KEY(Battle_IsSkillDetailOnSelectionDisabled, 200) \
    KEY(Battle_IsAssistCommandSelectionByAI, 201) \
    KEY(Battle_IsElementBlastSkippable, 202) \
    KEY(VolumeBGM, 203, "100") \
    KEY(VolumeSE, 204, "100") \
    KEY(VolumeVoice, 205, "100") \
    KEY(Battle_IsAutomaticTargetSelectionEnabled, 206) \
    KEY(Battle_IsElementIndicatorDisabled, 207) \
    KEY(Battle_IsMorvaAppearanceSkippable, 208) \
    KEY(BattleId, 1001) \
    KEY(Battle_IsAutomaticCommandSelectionEnabled_Quest, 1002) \
    KEY(Battle_IsFastMode_Quest, 1003) \
    KEY(Battle_IsAutomaticCommandSelectionEnabled_Raid, 1004) \
    KEY(Battle_IsFastMode_Raid, 1005) \
    KEY(Battle_IsAutomaticCommandSelectionEnabled_Gran, 1006) \
    KEY(Battle_IsFastMode_Gran, 1007) \
    KEY(Battle_IsAutomaticCommandSelectionEnabled_Ant, 1008) \
    KEY(Battle_IsFastMode_Ant, 1009) \
    KEY(Battle_IsAutomaticCommandSelectionEnabled_Rod, 1010) \
    KEY(Battle_IsFastMode_Rod, 1011) \
    KEY(BattleMemberServerIdsLaw, 1100) \
    KEY(BattleMemberServerIdsChaos, 1101) \
    KEY(ReBattle_Switch, 1110) \
    KEY(ReBattle_PowerSave, 1111) \
    KEY(ReBattle_Defeated, 1112) \
    KEY(ReBattle_MaxLevel, 1113) \
    KEY(ReBattle_MaxBondLevel, 1114) \
    KEY(RodEncryptKey, 1120) \
    KEY(RodExpiredAt, 1121) \
    KEY(RodEnemyPlayerName, 1122) \
    KEY(RodStateFinishedAt, 1130) \
    KEY(BattleType, 1140) \
    KEY(LoginBonus, 1200) \
    KEY(LendResult, 1201) \
    KEY(SystemReleaseNotice, 1202) \
    KEY(SystemLevelReleaseNotice, 1203) \
    KEY(LoginMessage, 1204) \
    KEY(QuestId, 2001) \
    KEY(BiographyCharacterId, 2002) \
    KEY(BiographyCharacterServerId, 2003) \
    KEY(QuestFlagPointUid, 2004) \
    KEY(QuestTopTabIndex, 2005) \
    KEY(BiographyFilter, 2006) \
    KEY(RecollectionFilter, 2007) \
    KEY(GranwarsEventId, 3001) \
    KEY(GranwrasCurrentFomationRound, 3004) \
    KEY(GranwrasCurrentBattleRound, 3005) \
    KEY(GranwarsResultRound, 3006) \
    KEY(ShopNewItemDate, 4001) \
    KEY(ShopNewItemSymbolList, 4002) \
    KEY(ShopNewItemChangeList, 4003) \
    KEY(ShopNewItemPackageList, 4004) \
    KEY(StamienaLocalPush, 4101) \
    KEY(RadeStamienaLocalPush, 4102) \
    KEY(MorvaCreateTreasureBoxCount, 5001) \
    KEY(CurrentPartyIndex, 6000) \
    KEY(CurrentRaidPresetIndex, 6001) \
    KEY(InheritanceUuid, 7001) \
    KEY(AntBoostNum, 8001) \
    KEY(BonusSetChanged, 9001) \
    KEY(QuestAdventBoostNum, 10001) \
    KEY(IsRodMockMatchingPhaseCallAttention, 11001)

// The enum and the table below both expand `LOCAL_SAVE_KEYS`, so a key is added there once and the
// two stay in step. The numbers do not reach the file, but each must be unique: lookups by key
// stop at the first row that fits, so the second of two equal keys would be saved under the first
// one's name.
enum class LocalSaveKey : int32_t {
    // Has no row in the table. `ParseKey` returns it for an unknown name and `GetSetting` throws
    // for it, so a real key numbered 0 would be skipped when the file is read.
    None = 0,
// The variadic part swallows the default and the backup flag: KEY(VolumeBGM, 203, "100") becomes
// VolumeBGM = 203.
#define KEY(name, number, ...) name = number,
    LOCAL_SAVE_KEYS(KEY)
#undef KEY
};

// Rows are filled by position, so the order of the members matters. The flag can be given only
// after a default, which is why Uuid spells out its empty one. The views point at string literals
// and stay valid for the whole run.
struct LocalSaveSetting {
    LocalSaveKey key;
    std::string_view name;
    std::string_view defaultValue = {};
    bool needsBackup = false;
};

// `#name` makes the saved text from the identifier, so renaming a key loses what was stored under
// the old name, in the file and in the preferences. `__VA_OPT__` adds a comma only where further
// arguments follow: BattleId becomes a row of key and name, VolumeSE one of key, name and "100".
inline constexpr LocalSaveSetting localSaveSettings[] = {
#define KEY(name, number, ...) {LocalSaveKey::name, #name __VA_OPT__(, ) __VA_ARGS__},
    LOCAL_SAVE_KEYS(KEY)
#undef KEY
};

}  // namespace Orvane::Data
