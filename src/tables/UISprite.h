// Pictures by their number, and the frames of cards and icons.
#pragma once

#include "tables/Record.h"

namespace Orvane {

// Ties a picture number to the text of its sprite name, and is reached by uid through
// Accessor::Texture. The other records in this header carry sprite text directly, next to an army
// or symbol kind and a rarity. None of them has a uid, and they are held in a RowTable where this
// one is held in a KeyedTable. Each record is plain data with zero defaults, followed by an
// assertion that pins its size.
struct TEXTURE {
    // Numbers are grouped by thousands, but parallel groups don't always line up. IconRankD to
    // IconRankS (2000 to 2008) reach their small icons by adding 100, yet IconRankSmallNone takes
    // 2109, so IconRankSPlus 2009 pairs with 2110, an offset of 101. SpecialQuest buttons 26000 to
    // 26004 reach their Eff form by adding 5, while Advent, Reward and Tower add 1. Guild styles
    // do shift evenly: ChatGuildPlayStyleLively 16008 plus 1000 is GuildPlayStyleLively 17008.
    // Check both ends of a group before computing a number from an offset.
    CONSTANTS(None = 0, QuestTopListButtonDaily = 1000, QuestTopListButtonTutorial = 1001, QuestAreaMapReservation = 1002,
              QuestAreaMapQuest = 1003, QuestAreaMapNoQuest = 1004, QuestAreaMapSpace = 1005, QuestAreaMapIcons = 1006,
              QuestTopListButtonMaterial = 1007, QuestTopListButtonBeginner = 1008, QuestTopListButtonAdvent = 1009,
              QuestTopListButtonBond = 1010, IconRankD = 2000, IconRankDPlus = 2001, IconRankC = 2002, IconRankCPlus = 2003,
              IconRankB = 2004, IconRankBPlus = 2005, IconRankA = 2006, IconRankAPlus = 2007, IconRankS = 2008, IconRankSPlus = 2009,
              IconRankSS = 2010, IconRankSSPlus = 2011, IconRankSmallD = 2100, IconRankSmallDPlus = 2101, IconRankSmallC = 2102,
              IconRankSmallCPlus = 2103, IconRankSmallB = 2104, IconRankSmallBPlus = 2105, IconRankSmallA = 2106, IconRankSmallAPlus = 2107,
              IconRankSmallS = 2108, IconRankSmallNone = 2109, IconRankSmallSPlus = 2110, IconRankSmallSS = 2111,
              IconRankSmallSSPlus = 2112, IconElementFire = 3000, IconElementAir = 3001, IconElementWater = 3002, IconElementEarth = 3003,
              IconElementIndefinite = 3004, BattleElementGaugeFire = 4000, BattleElementGaugeAir = 4001, BattleElementGaugeWater = 4002,
              BattleElementGaugeEarth = 4003, IconFriendStateNone = 5000, IconFriendStateFollow = 5001, IconFriendStateFollower = 5002,
              IconFriendStateMutualFollow = 5003, IconArmyNeutral = 6000, IconArmyLaw = 6001, IconArmyChaos = 6002,
              IconArmyLargeNeutral = 6100, IconArmyLargeLaw = 6101, IconArmyLargeChaos = 6102, FriendSelectWeaponBGNone = 7000,
              FriendSelectSoulBGNone = 7001, IconTrophyNone = 8000, IconTrophyCopper = 8001, IconTrophySilver = 8002, IconTrophyGold = 8003,
              BoostEffectIconBonds = 9000, BoostEffectIconDrop = 9001, BoostEffectIconExp = 9002, BoostEffectIconExpBonds = 9003,
              BoostEffectIconMoney = 9004, BoostEffectIconStamina = 9005, BoostEffectIconAntReward = 9006, BoostEffectIconZenbelFood = 9007,
              BoostEffectIconZenbelExp = 9008, BoostEffectIconRodReward = 9009, IconSkillUnknown = 10000,
              WeaponSymbolBGNotAttachable = 11000, WeaponSymbolBGAttachable = 11001, SoulSymbolBGNotAttachable = 11002,
              SoulSymbolBGAttachable = 11003, WeaponSymbolCardHighGoldRareFrame = 12000, WeaponSymbolCardGoldRareFrame = 12001,
              WeaponSymbolCardSilverRareFrame = 12002, WeaponSymbolCardFrame = 12003, SoulSymbolCardHighGoldRareFrame = 12004,
              SoulSymbolCardGoldRareFrame = 12005, SoulSymbolCardSilverRareFrame = 12006, SoulSymbolCardFrame = 12007,
              WeaponSymbolCardHighGoldRareBG = 12008, WeaponSymbolCardGoldRareBG = 12009, WeaponSymbolCardSilverRareBG = 12010,
              WeaponSymbolCardBG = 12011, SoulSymbolCardGoldRareBGNeutral = 12012, SoulSymbolCardBGNeutral = 12013,
              SoulSymbolCardGoldRareBGLaw = 12014, SoulSymbolCardBGLaw = 12015, SoulSymbolCardGoldRareBGChaos = 12016,
              SoulSymbolCardBGChaos = 12017, SymbolCardStarDefault = 12018, SymbolCardStarRaritySurpass5 = 12019,
              RaidRankingGoldPanelBG = 13000, RaidRankingSilverPanelBG = 13001, RaidRankingCopperPanelBG = 13002,
              RaidRankingDefaultPanelBG = 13003, RaidRankingGoldRankPanelBG = 13004, RaidRankingSilverRankPanelBG = 13005,
              RaidRankingCopperRankPanelBG = 13006, RaidRankingDefaultRankPanelBG = 13007, RaidRankingGoldRankIcon = 13008,
              RaidRankingSilverRankIcon = 13009, RaidRankingCopperRankIcon = 13010, RaidTopMorvaDiscoverPanel = 14000,
              RaidTopMorvaReliefPanel = 14001, ItemIconBG = 15000, ItemIconFrame = 15001, ItemIconEffect = 15002, FragmentIconBG = 15003,
              FragmentIconFrame = 15004, FragmentIconEffect = 15005, SymbolIconDisableCover = 15006, ItemIconDisableCover = 15007,
              FragmentIconDisableCover = 15008, SymbolIconStarDefault = 15018, SymbolIconStarRaritySurpass5 = 15019, ZenbelIconBG = 15020,
              ZenbelIconFrame = 15021, ZenbelIconDisableCover = 15022, ZenbelIconEffect = 15023, ChatGuildTimeStyleNoSet = 16000,
              ChatGuildTimeStyleAnyTime = 16001, ChatGuildTimeStyleNoon = 16002, ChatGuildTimeStyleNight = 16003,
              ChatGuildPlayStyleNoSet = 16004, ChatGuildPlayStyleWelcomeBeginer = 16005, ChatGuildPlayStyleNeedHighLevel = 16006,
              ChatGuildPlayStyleNoWordOK = 16007, ChatGuildPlayStyleLively = 16008, ChatGuildPlayStyleMainExchange = 16009,
              ChatGuildEventStyleNoSet = 16010, ChatGuildEventStyleMypace = 16011, ChatGuildEventStyleAimHighRank = 16012,
              GuildTimeStyleNoSet = 17000, GuildTimeStyleAnyTime = 17001, GuildTimeStyleNoon = 17002, GuildTimeStyleNight = 17003,
              GuildPlayStyleNoSet = 17004, GuildPlayStyleWelcomeBeginer = 17005, GuildPlayStyleNeedHighLevel = 17006,
              GuildPlayStyleNoWordOK = 17007, GuildPlayStyleLively = 17008, GuildPlayStyleMainExchange = 17009,
              GuildEventStyleNoSet = 17010, GuildEventStyleMypace = 17011, GuildEventStyleAimHighRank = 17012, RaidBoostGageIconOn = 18000,
              RaidBoostGageIconOff = 18001, MorvaAppearanceNamePrefix = 19000, MorvaAppearanceEpithetPrefix = 19001,
              MorvaAppearanceNormalSymbol = 19002, MorvaAppearanceZodiacalSymbolFormat = 19003, MorvaAppearanceZodiacSignFormat = 19004,
              MorvaAppearanceNormalSymbolBase = 19005, MorvaAppearanceOrvelaSymbolBase = 19006, BattleDropItemIconFormat = 20000,
              RecollectionMovieBG = 21000, RecollectionEndingBG = 21001, RecollectionMoviePanelBG = 21002,
              RecollectionEndingPanelBG = 21003, MorvaUpperBodyDefault = 22000, MorvaUpperBodyGvG = 22001, AntRankingGoldPanelBG = 23000,
              AntRankingSilverPanelBG = 23001, AntRankingCopperPanelBG = 23002, AntRankingDefaultPanelBG = 23003,
              AntRankingGoldRankPanelBG = 23004, AntRankingSilverRankPanelBG = 23005, AntRankingCopperRankPanelBG = 23006,
              AntRankingDefaultRankPanelBG = 23007, BattleAntCharacterBuffIcon = 24000, BattleAntCharacterDebuffIcon = 24001,
              BattleAntCharacterBuffIconSmasll = 24002, BattleAntCharacterDebuffIconSmall = 24003, GachaStarDefault = 25000,
              GachaStarRaritySurpass5 = 25001, GachaBoxAntBG = 25002, GachaBoxAnniversaryBG = 25003, SpecialQuestButtonTraining = 26000,
              SpecialQuestButtonTreasure = 26001, SpecialQuestButtonTrial = 26002, SpecialQuestButtonBreakthrough = 26003,
              SpecialQuestButtonAreaMap = 26004, SpecialQuestEffButtonTraining = 26005, SpecialQuestEffButtonTreasure = 26006,
              SpecialQuestEffButtonTrial = 26007, SpecialQuestEffButtonBreakthrough = 26008, SpecialQuestEffButtonAreaMap = 26009,
              SpecialQuestShadowDefault = 26010, SpecialQuestShadowAreaMap = 26011, SpecialQuestButtonAdvent = 26012,
              SpecialQuestEffButtonAdvent = 26013, SpecialQuestButtonReward = 26014, SpecialQuestEffButtonReward = 26015,
              SpecialQuestButtonTower = 26016, SpecialQuestEffButtonTower = 26017, AbilityBG = 27000, AbilityBGGold = 27001,
              DestinyBonusLevel0 = 28000, DestinyBonusLevel1 = 28001, DestinyBonusLevel2 = 28002, DestinyBonusLevel3 = 28003,
              DestinyBonusLevel4 = 28004, DestinyBonusLevel5 = 28005, DestinyBonusLevel6 = 28006, DestinyBonusLevel7 = 28007,
              DestinyBonusLevelMAX = 28008, CommonGoldPanelBG = 29000, CommonSilverPanelBG = 29001, CommonCopperPanelBG = 29002,
              CommonDefaultPanelBG = 29003, CommonGoldRankPanelBG = 29004, CommonSilverRankPanelBG = 29005, CommonCopperRankPanelBG = 29006,
              CommonDefaultRankPanelBG = 29007, BattleTutorial1 = 30000, ShopRecommendSale = 31000, ShopRecommendFirstLimited = 31001,
              ShopRecommendMonthly = 31002, ShopRecommendWeekly = 31003, ShopRecommendDaily = 31004, ShopRecommendRecommendation = 31005,
              TypeBoostAttack = 32000, TypeBoostDefence = 32001, TypeBoostAgility = 32002, TypeBoostPower = 32003, TypeBoostSupport = 32004,
              TypeBoostSkill = 32005, TypeBoostSpecialAttack = 32006, TypeBoostSpecialDefence = 32007, TypeBoostSpecialAgility = 32008,
              TypeBoostSpecialPower = 32009, TypeBoostSpecialSupport = 32010, TypeBoostSpecialSkill = 32011, TypeBoostRodReward = 32012,
              QuestResultCashPointFree = 33000, QuestResultAdventMedal = 33001, BonusFlagTypeBoostAttack = 34000,
              BonusFlagTypeBoostDefence = 34001, BonusFlagTypeBoostAgility = 34002, BonusFlagTypeBoostPower = 34003,
              BonusFlagTypeBoostSupport = 34004, BonusFlagTypeBoostSkill = 34005, ChoiceRankingGoldPanel = 35000,
              ChoiceRankingSilverPanel = 35001, ChoiceRankingCopperPanel = 35002, ChoiceListGoldPanel = 35003,
              ChoiceListSilverPanel = 35004, ChoiceListCopperPanel = 35005, ChoiceListDefaultPanel = 35006);

    // The default 0 equals None, so a row that was never filled can be told from one that names a
    // picture.
    uint32_t uid = 0;
    // Four bytes wide, as the assertion below implies: 8 in total less 4 for uid.
    TableText spriteName;
};
// Stops the build when a field is added or changes width. It can't notice two fields of equal
// width trading places, so the order still has to be compared with the RECORD list by hand.
static_assert(sizeof(TEXTURE) == 8);

// Pairs an army and a rarity with the four sprite texts of a character card. With no uid, a row
// can't be found by one number as a TEXTURE row can; army and rarity are the only numeric fields
// that tell rows apart.
struct UICHARACTERCARDSPRITE {
    // Armies are 3 apart here and in UIPARTYSETSPRITE, but 4 apart in UIUNITICONSPRITE. Law is
    // therefore 3 for a card and 4 for a unit icon, so take the constant from the record whose
    // table is being read.
    CONSTANTS(Newtral = 0, Law = 3, Chaos = 6);

    // The default 0 equals Newtral, so an unfilled row looks like a real army and not like an
    // absent one.
    int32_t army = 0;
    uint32_t rarity = 0;
    // Has the same type as TEXTURE::spriteName: it is text, not a number from the TEXTURE
    // constants.
    TableText spriteFrame;
    TableText materialFrame;
    TableText spriteRover;
    TableText spriteBackgrond;
};
// Two numbers and four texts of 4 bytes each: 8 + 16 = 24, with no padding.
static_assert(sizeof(UICHARACTERCARDSPRITE) == 24);

// Starts like UICHARACTERCARDSPRITE and shares its army constants, but the layouts part after
// spriteFrame: the fourth field is materialFrame there and spriteFriendReword here. One record
// can't be read as the other.
struct UIPARTYSETSPRITE {
    CONSTANTS(Newtral = 0, Law = 3, Chaos = 6);

    int32_t army = 0;
    uint32_t rarity = 0;
    TableText spriteFrame;
    TableText spriteFriendReword;
    TableText spriteFrameFriendSelect;
    TableText spriteBackgrond;
    TableText spriteFateBranch;
};
// One text more than the character card: 8 + 20 = 28.
static_assert(sizeof(UIPARTYSETSPRITE) == 28);

// Describes a symbol's card by kind, match and rarity together, so army and rarity alone, enough
// for the character card's numeric fields, don't cover this record.
struct UISYMBOLCARDSPRITE {
    // UISYMBOLICONSPRITE gives the same two names other values, Weapon 0 and Soul 66. A constant
    // carried from one record to the other changes meaning: 0 is None here and Weapon there.
    CONSTANTS(None = 0, Weapon = 1, Soul = 10);

    int32_t symbolType = 0;
    int32_t match = 0;
    uint32_t rarity = 0;
    TableText spriteFrame;
    TableText materialFrame;
    TableText spriteRover;
    TableText spriteBackgrond;
    // Being last, this single byte leaves no gap between the 4-byte fields before it; the padding
    // falls at the end of the record.
    uint8_t cardBgType = 0;
};
// Three numbers and four texts take 28 bytes, cardBgType makes 29, and 4-byte alignment rounds
// that up to 32. Up to three more byte fields could follow cardBgType without tripping this check.
static_assert(sizeof(UISYMBOLCARDSPRITE) == 32);

// The icon counterpart of UISYMBOLCARDSPRITE. It calls the kind type instead of symbolType, and
// has spriteEffect but no materialFrame, spriteRover or cardBgType.
struct UISYMBOLICONSPRITE {
    // There is no None here: Weapon is 0, which is also the default of type, so an unfilled row
    // passes for a weapon.
    CONSTANTS(Weapon = 0, Soul = 66);

    int32_t type = 0;
    int32_t match = 0;
    uint32_t rarity = 0;
    TableText spriteFrame;
    TableText spriteEffect;
    TableText spriteBackgrond;
};
// 12 bytes of numbers and 12 of text. UICHARACTERCARDSPRITE and UIUNITICONSPRITE are 24 bytes too,
// so an equal size says nothing about equal layout.
static_assert(sizeof(UISYMBOLICONSPRITE) == 24);

struct UIUNITICONSPRITE {
    // These values are a third larger than the card's: Chaos is 8 here and 6 in
    // UICHARACTERCARDSPRITE, where 4 and 8 have no name at all.
    CONSTANTS(Newtral = 0, Law = 4, Chaos = 8);

    int32_t army = 0;
    uint32_t rarity = 0;
    TableText spriteFrame;
    TableText spriteElementFrame;
    TableText spriteBackgrond;
    TableText spriteFateBranch;
};
// Two numbers and four texts: 8 + 16 = 24.
static_assert(sizeof(UIUNITICONSPRITE) == 24);

namespace Accessor {
// The only table here looked up by key, matching the uid that only TEXTURE has. The tables are
// const, so code that includes this header can read them but not assign to them.
extern const KeyedTable<TEXTURE> Texture;
extern const RowTable<UICHARACTERCARDSPRITE> UICharacterCardSprite;
extern const RowTable<UIPARTYSETSPRITE> UIPartySetSprite;
extern const RowTable<UISYMBOLCARDSPRITE> UISymbolCardSprite;
extern const RowTable<UISYMBOLICONSPRITE> UISymbolIconSprite;
extern const RowTable<UIUNITICONSPRITE> UIUnitIconSprite;
}  // namespace Accessor

}  // namespace Orvane
