// What screens show around their content.
#pragma once

#include "tables/Record.h"

namespace Orvane {

struct ICONLISTSETTING {
    // The hundreds tell the screens apart and the last digits the lists within one:
    // SymbolSaleWeapon = 201200 and SymbolSaleSoul = 201201. The last digit means nothing alone,
    // because it depends on which lists the screen has: a weapon list ends in 0 there, but in 1 in
    // EditPartyWeapon = 200001, where the characters come first.
    CONSTANTS(None = 0, CommonHeaderAvatar = 100000, CommonHeaderFavorite = 100001, EditPartyCharacter = 200000, EditPartyWeapon = 200001,
              EditPartySoul = 200002, EditPartyZenbel = 200003, CharacterForFriendUseCharacter = 200100,
              CharacterForFriendUseWeapon = 200101, CharacterForFriendUseSoul = 200102, EditRaidPreset = 200200,
              CharacterStrengthenLevelUp = 200300, CharacterStrengthenAbilityUp = 200301, CharacterStrengthenPotentialUp = 200302,
              CharacterStrengthenPotentialUpResource = 200303, CharacterStrengthenRarityUp = 200304, CharacterFateBranch = 200400,
              CharacterGoodBye = 200500, CharacterList = 200600, ZenbelStrengthenZenbel = 200700, ZenbelSetAbilityZenbelSet = 200701,
              SymbolBuildWeapon = 201000, SymbolBuildSoul = 201001, SymbolDisassemblyWeapon = 201100, SymbolDisassemblySoul = 201101,
              SymbolSaleWeapon = 201200, SymbolSaleSoul = 201201, SymbolPossessionWeapon = 201300, SymbolPossessionSoul = 201301,
              SymbolPossessionFragment = 201302, QuestFateBranch = 300000, RecollectionFateBranch = 400000, MorvaMemberSelectQuest = 500000,
              MorvaMemberSelectRaid = 500001, MorvaMemberSelectGranwars = 500002, UseRateRankingListCharacter = 600000,
              UseRateRankingListWeapon = 600001, UseRateRankingListSoul = 600002);

    // The key of the table. It starts as 0, which is None above, so a row built by default does
    // not pass for one of the named lists.
    uint32_t uid = 0;
    uint32_t scene = 0;
    uint32_t defaultSort = 0;
};
static_assert(sizeof(ICONLISTSETTING) == 12);

struct UIATTENDANTCHARACTER {
    // These count from 1, while TableRows::At counts rows from 0, and the record has no field that
    // holds such a number. The two counts must not be mixed up: At(1) is the second row.
    CONSTANTS(ACHIEVEMENT = 1, FELLOW_PARTY = 2, FELLOW_CHARACTER = 3, FELLOW_SYMBOL = 4, SHOP = 5);

    uint32_t character = 0;
};
static_assert(sizeof(UIATTENDANTCHARACTER) == 4);

// Has neither a uid nor constants: nothing here keeps two rows from naming the same scene, and
// NamedNumbers() gives an empty list for the type.
struct UICOMMONGLOBALMENUSETTINGS {
    uint32_t visibleSceneId = 0;
    uint32_t statusFlag = 0;
};
static_assert(sizeof(UICOMMONGLOBALMENUSETTINGS) == 8);

// A single number for each row, so the table works as a plain list of scenes. It stays a type
// apart from the menu settings, which also begin with visibleSceneId, so that the two tables
// cannot be confused.
struct UICOMMONHEADERSETTINGS {
    uint32_t visibleSceneId = 0;
};
static_assert(sizeof(UICOMMONHEADERSETTINGS) == 4);

struct UICOMMONTITLEGUIDESETTINGS {
    // Names that start alike do not always have numbers that lie together, so neither can be
    // worked out from the other. TitleGuideSymbolOwnedDetail = 3106 follows TitleGuideSymbolOwned
    // = 3105, but TitleGuideCharacterOwned = 3009 has its detail at 900008. The Morva names are
    // spread over 7000 to 7005, 101100 to 101200 and 900005 to 900006. A test by range would miss
    // some of them. There is no None: 0 has no name here.
    CONSTANTS(TitleGuideQuest = 1, TitleGuideQuestMain = 2, TitleGuideQuestFree = 3, TitleGuideQuestDaily = 4, TitleGuideQuestSpecial = 5,
              TitleGuideQuestSearch = 6, TitleGuideQuestTutorial = 7, TitleGuideQuestMaterial = 8, TitleGuideQuestBeginner = 9,
              TitleGuideQuestAdvent = 10, TitleGuideQuestBond = 11, TitleGuideQuestSpecialStory = 50, TitleGuideQuestSpecialFree = 51,
              TitleGuideQuestStory = 52, TitleGuideQuestBiographyTop = 100, TitleGuideQuestBiographySelect = 101,
              TitleGuideQuestReward = 102, TitleGuideQuestTowerTop = 151, TitleGuidePrepareSupport = 1000, TitleGuidePrepareMorva = 1001,
              TitleGuidePrepareMorvaExpectation = 1002, TitleGuideFriend = 2000, TitleGuideFriendFollower = 2001,
              TitleGuideFriendSearch = 2002, TitleGuideAchievementDaily = 2100, TitleGuideAchievementAccumulation = 2101,
              TitleGuideAchievementPeriodLimited = 2102, TitleGuidePresent = 2200, TitleGuidePresentHistory = 2201,
              TitleGuideCustomizeTop = 3000, TitleGuideParty = 3001, TitleGuidePartySupport = 3002, TitleGuidePartyMorva = 3003,
              TitleGuideCharacterLevelUp = 3004, TitleGuideCharacterElementalBlast = 3005, TitleGuideCharacterPotential = 3006,
              TitleGuideCharacterRarity = 3007, TitleGuideCharacterSecede = 3008, TitleGuideCharacterOwned = 3009,
              TitleGuideCharacterFateBranch = 3010, TitleGuideSymbolTop = 3100, TitleGuideSymbolCreate = 3101, TitleGuideSymbolBuild = 3102,
              TitleGuideSymbolDisassembly = 3103, TitleGuideSymbolSale = 3104, TitleGuideSymbolOwned = 3105,
              TitleGuideSymbolOwnedDetail = 3106, TitleGuideSymbolSelect = 3107, TitleGuideWeaponSymbolCreate = 3108,
              TitleGuideWeaponSymbolBuild = 3109, TitleGuideSoulSymbolCreate = 3110, TitleGuideSoulSymbolBuild = 3111,
              TitleGuideZenbelTop = 3200, TitleGuideFateBranchTypeBoost = 4100, TitleGuideShopSymbol = 5000,
              TitleGuideShopExchangeTop = 5001, TitleGuideShopExchangeEvent = 5002, TitleGuideShopExchangePlumble = 5003,
              TitleGuideShopExchangeMorva = 5004, TitleGuideShopExchangeGuild = 5005, TitleGuideShopExchangeGachaPoint = 5006,
              TitleGuideShopCashPoint = 5007, TitleGuideShopExpansion = 5008, TitleGuideShopExchangeAnt = 5009,
              TitleGuideShopExchangeAdvent = 5010, TitleGuideCampTop = 6000, TitleGuideCampCheck = 6001,
              TitleGuideItemOwnedValuables = 6002, TitleGuideItemOwnedStrengthen = 6003, TitleGuideItemOwnedPeriodLimited = 6004,
              TitleGuideCampAvater = 6005, TitleGuideRecollectionMainTop = 6101, TitleGuideRecollectionMain = 6102,
              TitleGuideRecollectionBiographyTop = 6103, TitleGuideRecollectionBiography = 6104, TitleGuideRecollectionSpecialTop = 6105,
              TitleGuideRecollectionSpecial = 6106, TitleGuideRecollectionMovieTop = 6107, TitleGuideRecollectionMovie = 6108,
              TitleGuideHelp = 6200, TitleGuideOption = 6201, TitleGuideOptionSetting = 6202, TitleGuideOptionAccount = 6203,
              TitleGuideMorvaTop = 7000, TitleGuideMorvaTopRescue = 7001, TitleGuideMorvaRanking = 7002, TitleGuideMorvaRecord = 7003,
              TitleGuideMorvaDetail = 7004, TitleGuideMorvaTopQuick = 7005, TitleGuideGuildListParticipated = 8000,
              TitleGuideGuildListPending = 8001, TitleGuideGuildCreate = 8002, TitleGuideGuildSearch = 8003, TitleGuideGuildDetail = 8004,
              TitleGuideGuildDetailLeader = 8005, TitleGuideGuildMemberList = 8006, TitleGuideGuildPending = 8007,
              TitleGuideGuildExpul = 8008, TitleGuideGuildChangeLeader = 8009, TitleGuideGuildChat = 8010, TitleGuideSymbolExchange = 8100,
              TitleGuideSymbolRecruit = 8101, TitleGuideSymbolDonation = 8102, TitleGuideResult = 10000, TitleGuideResultDropItem = 10001,
              TitleGuideResultCallRescue = 10002, TitleGuideAntScore = 11000, TitleGuideAntPartyInfo = 11001,
              TitleGuideZenbelStrengthenStatus = 12000, TitleGuideZenbelStrengthenLevelLimit = 12001, TitleGuideDetailCharacter = 100000,
              TitleGuideDetailWeaponSymbol = 100001, TitleGuideDetailSoulSymbol = 100002, TitleGuideDetailFragment = 100003,
              TitleGuideDetailZenbel = 100004, TitleGuideCharacterSelectParty = 101000, TitleGuideCharacterSelectSupport = 101001,
              TitleGuideCharacterSelectStrengthen = 101002, TitleGuideCharacterSelectFateBranch = 101003,
              TitleGuideCharacterSelectSecede = 101004, TitleGuideCharacterSelectOwned = 101005,
              TitleGuideCharacterSelectPotentialSelect = 101006, TitleGuideMorvaMemberSelectQuest = 101100,
              TitleGuideMorvaMemberSelectMorva = 101101, TitleGuideMorvaExpectation = 101200, TitleGuidePlayerDetailFavorite = 101300,
              TitleGuidePlayerDetailDisplayToHome = 101301, TitleGuideSymbolSelectEquip = 102000, TitleGuideSymbolSelectStrengthen = 102001,
              TitleGuideSymbolSelectOwned = 102002, TitleGuideSymbolSelectDisassembly = 102003, TitleGuideSymbolSelectSale = 102004,
              TitleGuideZenbelSelectParty = 103000, TitleGuideZenbelSelectRoom = 103001, TitleGuideZenbelSelectStrengthen = 103002,
              TitleGuideCharacterSelect = 900000, TitleGuideShop = 900001, TitleGuideShopExchangeConstant = 900002, TitleGuideCamp = 900003,
              TitleGuideRecollection = 900004, TitleGuideMorvaChange = 900005, TitleGuideMorvaPreview = 900006, TitleGuideGuild = 900007,
              TitleGuideCharacterOwnedDetail = 900008, TitleGuideWeaponSymbolDetail = 900009, TitleGuideSoulSymbolDetail = 900010);

    uint32_t uid = 0;
    // This and guideMsgId are numbers of messages, not texts: unlike guideAnimName, they cannot be
    // turned into characters through TextPool.
    uint32_t titleMsgId = 0;
    uint32_t guideMsgId = 0;
    // Can be missing or empty. TableText::empty() is true for both, as it accepts the pool numbers
    // 0 and 1, so it is the test to use when the difference does not matter.
    TableText guideAnimName;
};
// Three numbers and one pool number of four bytes each, without padding. Holding a
// std::string_view in place of the TableText would break this size.
static_assert(sizeof(UICOMMONTITLEGUIDESETTINGS) == 16);

struct UISHORTAGEDIALOG {
    // Zero is a real entry, ScrollOfTheFate, so a test against 0 cannot stand for "none" as it can
    // with ICONLISTSETTING.
    CONSTANTS(ScrollOfTheFate = 0, MorvaCore = 1, StaminaItem = 2, UsetoStamina = 3);

    uint32_t titleId = 0;
    uint32_t topId = 0;
    // A number in spite of its name: it has no characters and no missing state, and 0 is just its
    // default.
    uint32_t changeEffectName = 0;
    uint32_t unitTitleMessage = 0;
    uint32_t unitMessage = 0;
};
// Five fields of the same type, so any two of them could change places without this check
// noticing. Their order has to be kept by hand, here and in the RECORD line.
static_assert(sizeof(UISHORTAGEDIALOG) == 20);

namespace Accessor {
// Defined in TableList.cpp, with the table numbers taken from List.inc and not from the order
// here. The two records with a uid are in a KeyedTable; the other four can be told apart only by
// row number or by their fields.
extern const KeyedTable<ICONLISTSETTING> IconListSetting;
extern const RowTable<UIATTENDANTCHARACTER> UIAttendantCharacter;
extern const RowTable<UICOMMONGLOBALMENUSETTINGS> UICommonGlobalMenuSettings;
extern const RowTable<UICOMMONHEADERSETTINGS> UICommonHeaderSettings;
extern const KeyedTable<UICOMMONTITLEGUIDESETTINGS> UICommonTitleGuideSettings;
extern const RowTable<UISHORTAGEDIALOG> UIShortageDialog;
}  // namespace Accessor

}  // namespace Orvane
