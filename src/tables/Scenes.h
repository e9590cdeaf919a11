// Scenes, what loads with them and what goes with them.
#pragma once

#include "tables/Record.h"

namespace Orvane {

// One row per scene, found by uid. The other records in this header refer to scenes by number, so
// a scene's id must stay the same once rows elsewhere use it.
struct SCENES {
    // Names for scene ids, with gaps: 37 is followed by 40, 190 by 199 and 339 by 920. The numbers
    // therefore can't serve as a dense array index, and counting from 0 to the highest id would
    // pass many values that have no name here. The order of the list has no effect, since each
    // name is given its value explicitly.
    CONSTANTS(
        NONE = 0, Root = 1, BasicUI = 2, CommonDialog = 3, ErrorDialog = 4, ActorManager = 5, Loading = 6, LoadingTips = 7,
        LoadingCommon = 8, Download = 9, Title = 10, Home = 11, CommonGlobalMenu = 12, CommonHeader = 13, PresentBox = 14, PartyTop = 15,
        PartySelect = 16, PartyChange = 17, QuestSelect = 18, QuestMain = 19, QuestExplore = 20, QuestDialogShortage = 21,
        QuestDialogNotAction = 22, QuestDialogNotice = 23, QuestDialogBuy = 24, QuestMapView = 25, RaidTop = 26, RaidResult = 27,
        RaidRankUp = 28, RaidChange = 29, RaidChangeDirection = 30, RaidProgress = 31, FriendSelect = 32, FriendSelectDebug = 33,
        Event = 34, Battle = 35, BattleUI = 36, Result = 37, Friend = 40, DebugMenu = 41, SymbolCreation = 42, SymbolBuild = 43,
        SymbolPossession = 44, EditParty = 45, SymbolSale = 46, Shop = 47, Prologue = 48, Achievement = 49, HomeWebViewDialogNotice = 53,
        FriendBonus = 54, UpProduction = 56, PartySet = 57, QuestDialogShortage_CP = 58, QuestDialogShortage_Item = 59,
        MorvaAppearance = 62, CallRescue = 63, FirstClearQuest = 64, QuestReward = 65, Tutorial = 66, UserCreate = 67, AutoSetDialog = 68,
        CharacterCustomize = 69, CharacterDetail = 70, CharacterForFriendUse = 71, CharacterList = 72, CharacterStrengthen = 73,
        CharacterStrengthenLevelUp = 74, CharacterStrengthenAbilityUp = 75, CharacterStrengthenPotentialUp = 76,
        CharacterStrengthenRarityUp = 77, CharacterStrengthenLevelEffect = 78, CharacterFateBranch = 79, ChapterTitle = 80,
        QuestBiographyView = 81, QuestBiographyBg = 82, AgeAuthenticationDialog = 83, ShopDialogExpansion = 84, ShopDialogItemPurchase = 85,
        CommonLineBasis = 86, Chat = 87, IconList = 88, PlayerDetail = 91, GuildManager = 92, GuildManagerDetail = 93,
        GuildSearchDialog = 95, GuildCreateDialog = 96, GuildManagerEmblem = 97, GuildManagerSetStyleDialog = 98,
        GuildManagerRecruitmentSymbol = 99, GuildSymbolDonation = 100, BackGroundDefault = 101, BackGroundGuild = 102, BackGroundCamp = 103,
        SortDialog = 104, QuestTitle = 107, GameTitle = 108, ActiveCharacter = 109, CommonFateBranch = 110, CommonCompletionBranch = 111,
        CharacterCard = 112, DebugEntry = 113, HomeNavi = 114, Agreement = 115, DebugApiMenu = 116, DebugApiUpdateparameter = 117,
        DebugChangeBond = 118, DebugApiQuestRelease = 119, DebugApiAddSymbol = 120, DebugApiUpdateConsumedItem = 121,
        DebugApiAddConsumedItem = 122, DebugAddCharacter = 123, NetworkTest = 124, TestScenario = 125, MorvaMemberSelect = 126,
        CharacterGoodBye = 127, LoginBonus = 128, FriendReward = 129, Camp = 130, RaidCommon = 131, AttentionDialog = 132,
        CampRecollect = 133, GuildSymbolAssignment = 134, BattleOption = 135, SkillDetail = 136, DebugBattleCheat = 137,
        DebugChatTest = 138, GachaSelect = 139, IconSet = 140, GachaStaging = 141, GachaResult = 142, GranWarsMain = 143,
        GranWarsCommonMenuTeamList = 144, GranWarsCommonMenuMemberList = 145, GranWarsStrategy = 146, GachaMenu = 147,
        GuildManagerSymbolConfirmDialog = 148, QuestMorvaMemberSelect = 149, QuestDaily = 150, QuestLimited = 151, GranWarsCommonMenu = 152,
        BattleDetails = 153, GachaHistory = 154, OptionInheritancePassword = 156, GachaShortageDialog = 157, EditPartyTopSubScene = 158,
        CashPointDialog = 159, SymbolPossessionDetail = 160, WebViewDialog = 161, StaminaRecoveryDialog = 162, FriendChat = 163,
        GachaRatio = 164, SymbolCard = 165, GranWarsSetBattleType = 166, CampOption = 167, FateBranchDialog = 168, SymbolDetail = 169,
        FeatureReleaseNotification = 170, BattleContinueDialog = 171, GranWarsFight = 172, RaidRanking = 173, CampPossessionItem = 174,
        GranWarsListCells = 175, GranWarsFightMap = 176, GranWarsFightTeamList = 177, GranWarsHeaderAndChatBtnUI = 178,
        GranWarsPartyContent = 179, Recollection = 180, TouchEffect = 181, TitleInheritanceSelect = 182, GranWarsFightHeader = 183,
        OptionTolmekCollaboration = 184, DialogOneTimePass = 185, BattleReverseRushDetail = 186, GranWarsFightConfirmAttack = 187,
        EditRaidPreset = 188, GranwarsIntoBanner = 189, OutGameBottomMenu = 190, CommonTitleGuide = 199, PartyCopyDialog = 200,
        PartyNameDialog = 201, RaidPreview = 202, PreviewMovie = 203, GranwarsBattleResultDL = 204, GranWarsRewardList = 205,
        MorvaChangeDirection = 206, Blank = 207, Quest = 208, GranSkillDialog = 209, GranWarsRankingRewardList = 210, GranWarsResult = 211,
        FateBranch = 212, GranSkillListDialog = 213, SimpleSkillDetail = 214, GranWarsRankingList = 215, MorvaSituation = 216,
        SkillDetailDialog = 217, QuestBiography = 218, BackGroundNeutral = 219, BackGroundLaw = 220, BackGroundChaos = 221,
        RaidRankingRewardList = 222, ItemConfirmDialog = 223, SymbolDisassembly = 224, FateBranchStaging = 225, QuestComplete = 226,
        DebugQuestMap = 227, ChargePanel = 228, BondingEventBG = 229, RaidGetRewardDialog = 230, RaidRecord = 231,
        GranWarsBattleResult = 232, DebugParameterChange = 233, IconInfoDialog = 234, GuildSetAcceptModeDialog = 235, BackGroundShop = 236,
        UpProductionTimeLine = 237, BackGroundInTheTent = 238, BoostInfoDialog = 239, ResultCharacterSet = 240, BiographyTitle = 241,
        TermsDialog = 242, UnitPlayScenario = 243, ItemShortageDialog = 244, RaidSpecialMissionDialog = 245, MorvaLoading = 246,
        ConfirmationDialog = 247, ReturnToHomeNavi = 248, WebViewDialogFirstNotice = 249, CommonDialogAtText = 250, DebugBattleAnt = 251,
        RankingRewardList = 252, AntTop = 253, AntScore = 254, AntMissionDialog = 255, AntSeriesOfBattleResult = 256,
        PrePlayersBattle = 257, PlayersBattlePartyInfo = 258, BonusCardCheck = 259, BonusCardSelect = 260, AntBattleResult = 261,
        BackGroundColosseum = 262, BoxGachaRatioDialog = 263, RewardNoticeDialog = 264, BonusCardSet = 265, DebugBattleAntCheck = 266,
        CharacterPromotion = 267, DebugCharacterPromotion = 268, EvaluationDetailDialog = 269, StrengthDetailDialog = 270,
        DebugAntGacha = 271, AchievementProgress = 272, RaidQuickBattleDialog = 273, RaidQuickBattle = 274, ZenbelStrengthen = 275,
        ZenbelRoom = 276, ZenbelDetail = 277, ZenbelSet = 278, ZenbelAllocateSkillInfoDialog = 279, ZenbelResetSkillInfoDialog = 280,
        ZenbelSetAbility = 281, ZenbelFoodDialog = 282, ZenbelAbilityEffectInfoDialog = 283, ZenbelLevelReleaseInfoDialog = 284,
        BackGroundZenbel = 285, ZenbelConfirmationPassDialog = 286, ZenbelEnegummiesPurchaseDialog = 287, ZenbelAbilitySet = 288,
        DebugZenbel = 289, ZenbelAbilityUpProduction = 290, DestinyBonusProduction = 291, RankingDialog = 292, GachaChoiceList = 293,
        GachaChoiceConfirmDialog = 294, StepupGachaRatioDialog = 295, GachaStepupInfoDialog = 296, ZenbelResetAbilityInfoDialog = 297,
        QuestRuleHeader = 298, DebugLog = 299, HomeMissionDialog = 300, AntBoostDialog = 301, ReBattleOptionDialog = 302,
        ShopRecommendDialog = 303, EpisodeOneEnding = 304, FateBranchResultDialog = 305, CharacterSelect = 306, FateBranchPerformance = 307,
        BirthdaySetDialog = 308, PlayerSetDialog = 309, TutorialGacha = 310, BackGroundTutorial = 311, ChapterTitleEpisodeTwo = 312,
        TutorialFinalTimeLine = 313, RodTop = 314, RodResult = 315, BackGroundRodTop = 316, RodBattlePhase = 317, RodBattleResult = 318,
        RodPreBattle = 319, DebugRod = 320, RodSelectParty = 321, BonusFlagSet = 322, SelectBonusFlag = 323, RodFormationParty = 324,
        RodGuildParty = 325, RodRankRewardDialog = 326, FateBranchTypeBoostTop = 327, FateBranchTypeBoostDialog = 328,
        RodGuildMemberList = 329, UnitIconBonusFlagSet = 330, UseRateRankingList = 331, QuestTower = 332, RemunerationDialog = 333,
        CacheReduction = 334, ReviewGuidanceDialog = 335, TogetherOptionDialog = 336, ConfirmationNotEnougthDialog = 337, EmblemSet = 338,
        RodSeasonResultDialog = 339, BattleActorViewer = 920, DebugPurchase = 921, ToolBoot = 922);

    uint32_t uid = 0;
    // 64 bits wide, the same type as SCENEGROUP::flagValue. Passing it through a 32-bit variable
    // would drop the upper half.
    uint64_t sceneGroup = 0;
    TableText sceneName;
    TableText assetBundleName;
    uint8_t loadedActivate = 0;
};
// The 64-bit group needs 8-byte alignment, so four bytes of padding follow uid and the fields end
// at byte 25, rounded up to 32. The last seven bytes are padding too, which means another uint8_t
// at the end would not trip this check, while another uint64_t would.
static_assert(sizeof(SCENES) == 32);

// Has no uid, so its table is a RowTable and not a KeyedTable; what tells the groups apart is
// flagValue.
struct SCENEGROUP {
    // These count up by one and are not single bits, so they can't be combined with OR as they
    // stand: DEBUG | COMMON is 1 | 2 = 3, which is LOADING.
    CONSTANTS(NONE = 0, DEBUG = 1, COMMON = 2, LOADING = 3, PARTY = 4, QUEST = 5, RAIDTOP = 6, RAIDCHANGE = 7, RAIDDIRECTION = 8,
              RAIDPROGRESS = 9, RAIDRANKING = 10, RAIDPREVIEW = 11, RAIDRECORD = 12, FRIEND = 13, BATTLE = 14, AGREEMENT = 15,
              GACHASELECT = 16, GACHARESULT = 17, OUTGAME_COMMON = 18, RAIDCOMMON = 19, GACHACOMMON = 20);

    uint64_t flagValue = 0;
    uint8_t DisableUnload = 0;
};
// Eight bytes of flagValue and one of DisableUnload, padded to 16 so that the next row's 64-bit
// field stays aligned.
static_assert(sizeof(SCENEGROUP) == 16);

// Pairs a scene with a piece of music by number alone. Nothing in the type keeps a scene from
// appearing in more than one row, so code that looks one up has to decide which row counts.
struct PLAYBGMSCENETRANSITION {
    uint32_t sceneId = 0;
    uint32_t bgmId = 0;
};
static_assert(sizeof(PLAYBGMSCENETRANSITION) == 8);

struct UIBACKGROUNDENABLED {
    // Numbers for kinds of background, not scene ids, although some names occur in both lists:
    // RodTop is 7 here but 314 in SCENES, and Camp is 2 here but 130 there. enabledSceneId below
    // is a scene id and must not be compared with these.
    CONSTANTS(Default = 0, Guild = 1, Camp = 2, Shop = 3, InTheTent = 4, Colosseum = 5, Zenbel = 6, RodTop = 7);

    uint32_t enabledSceneId = 0;
};
static_assert(sizeof(UIBACKGROUNDENABLED) == 4);

struct UIBACKGROUNDSETTINGS {
    uint32_t sceneId = 0;
    // Signed, while sceneId above is not. Comparing the two directly converts this one to
    // unsigned, so a -1 would turn into 4294967295 rather than stay below every id.
    int32_t bgSceneId = 0;
    uint32_t status = 0;
};
static_assert(sizeof(UIBACKGROUNDSETTINGS) == 12);

// The row holds nothing but the scene's id, so being listed is the whole setting: a scene is
// switched on by adding a row and off by removing it.
struct REFRESHONRESUMESETTINGS {
    uint32_t sceneId = 0;
};
static_assert(sizeof(REFRESHONRESUMESETTINGS) == 4);

struct SPRITEATLASRELEASESETTINGS {
    uint32_t sceneId = 0;
    TableText spriteAtlasName;
    // Holds an ExecuteType value from the operations below, narrowed to one byte; InScene (1) and
    // OutScene (2) fit easily.
    uint8_t executeType = 0;
};
static_assert(sizeof(SPRITEATLASRELEASESETTINGS) == 12);

// Adds lookups that belong to this table alone. An explicit specialization has to be declared
// before anything makes the compiler instantiate the general template for the same type, so it
// stays here beside its record.
template <>
struct OwnOperations<SPRITEATLASRELEASESETTINGS> {
    // The two values are separate bits, so 1 | 2 = 3 can express both moments at once. As a plain
    // enum it converts to the int that GetSpriteAtlasNameArray takes without a cast.
    enum ExecuteType { InScene = 1, OutScene = 2 };
    // What to release when the scene is entered, left, or both.
    std::vector<std::string_view> GetSpriteAtlasNameArray(uint32_t sceneId, int executeType) const;
    // Const, like the table object declared for this type in Accessor; a member that wasn't const
    // could not be called through a const object.
    void LoadTableAdditive() const;
};

// What a change of scene downloads, and when.
struct ASSETBUNDLEDOWNLOADTYPE {
    // Mostly bit flags, with some names covering several bits: HOME is 4 | 2 = 6, BATTLE_BEGIN is
    // 16 | 4 = 20, and ALL is the low eight bits, 255. A test of such a name must compare the
    // masked result with the whole mask, because FIRST & HOME is 4 and not zero though the
    // POST_TUTORIAL bit is missing. SEQUENTIAL_ONLY is 256, outside ALL, so ALL & SEQUENTIAL_ONLY
    // gives 0.
    CONSTANTS(NONE = 0, SEQUENTIAL = 1, POST_TUTORIAL = 2, FIRST = 4, HOME = 6, GRANWARS = 8, BATTLE = 16, BATTLE_BEGIN = 20,
              PREVIEW_MOVIE = 32, GUILD = 64, QUEST = 128, ALL = 255, SEQUENTIAL_ONLY = 256);
};

// In and Out have the same numbers as InScene and OutScene of the sprite atlas settings, but the
// two lists are declared separately, so a new value in one does not appear in the other.
struct DOWNLOADEXECUTETYPE {
    CONSTANTS(None = 0, In = 1, Out = 2);
};

struct DOWNLOADSETTINGS {
    uint32_t sceneId = 0;
    // Needs more than a byte: SEQUENTIAL_ONLY is 256 and would become 0, the same as NONE, if it
    // were stored in a uint8_t such as executeType.
    uint32_t downloadType = 0;
    uint8_t executeType = 0;
};
static_assert(sizeof(DOWNLOADSETTINGS) == 12);

namespace Accessor {
// The choice of table type follows the record: SCENES has a uid and gets a KeyedTable, while the
// others here have none and get a RowTable. The extern matters, since a const object at namespace
// scope is otherwise private to each source file; with it, all files share one table.
extern const RowTable<DOWNLOADSETTINGS> DownloadSettings;
extern const RowTable<PLAYBGMSCENETRANSITION> PlayBGMSceneTransition;
extern const RowTable<REFRESHONRESUMESETTINGS> RefreshOnResumeSettings;
extern const RowTable<SCENEGROUP> SceneGroup;
extern const KeyedTable<SCENES> Scenes;
extern const RowTable<SPRITEATLASRELEASESETTINGS> SpriteAtlasReleaseSettings;
extern const RowTable<UIBACKGROUNDENABLED> UIBackgroundEnabled;
extern const RowTable<UIBACKGROUNDSETTINGS> UIBackgroundSettings;
}  // namespace Accessor

}  // namespace Orvane
