// Units: who they are, how lists sort them, how they change their class.
#pragma once

#include "tables/Record.h"

namespace Orvane {

struct CHARACTER_FACTORS {
    uint32_t id = 0;
    uint32_t unlock = 0;
};
static_assert(sizeof(CHARACTER_FACTORS) == 8);

struct CHARACTER {
    // The leading digit of an id gives its type. Whole-number division by TypeDevisor turns
    // Orvela, 50001400, into 5, which is TypeMorva, and VG_First_Party, 60000101, into 6, which is
    // TypeVorgath. Within a family the endings repeat: law adds 11 and chaos adds 12, so EP2_Hero
    // 10010000 gives 10010011 and 10010012.
    CONSTANTS(TypeDevisor = 10000000, TypePlayableFriend = 1, TypeNonPlayableFriend = 2, TypeEnemy = 3, TypeEnemyWithCore = 4,
              TypeMorva = 5, TypeVorgath = 6, None = 0, Rerirav = 10000100, Rerirav_law = 10000111, Rerirav_chaos = 10000112,
              Mirela = 10000201, Varozavev = 10000701, Corvessin = 10001802, EP2_Hero = 10010000, EP2_Hero_law = 10010011,
              EP2_Hero_chaos = 10010012, EP2_Heroine = 10010100, EP2_Heroine_law = 10010111, EP2_Heroine_chaos = 10010112,
              EP2_Hero_Tutorial = 10010010, EP2_Heroine_Tutorial = 10010110, EP2_Mirela = 10010201, Orvela = 50001400,
              VG_First_Party = 60000101);

    uint32_t uid = 0;
    // Stored in the row, so the base need not be worked out from the digits of uid.
    uint32_t baseId = 0;
    uint32_t nameId = 0;
    uint32_t cardExplainId = 0;
    uint32_t characterVoicemId = 0;
    uint32_t characterIllustrator = 0;
    uint32_t eventId = 0;
    uint32_t epithetId = 0;
    uint32_t sortId = 0;
    uint32_t characterClass = 0;
    uint32_t evolutionBase = 0;
    // Up to three targets. Zero equals None, so an unfilled slot names no unit.
    std::array<uint32_t, 3> evolutionTo{};
    // Signed, unlike the ids above it. A negative number turned into uint32_t becomes a huge one:
    // -1 is 4294967295.
    int32_t growthId = 0;
    int32_t resistanceGrowthId = 0;
    uint32_t fateBranchType = 0;
    int32_t typeGrowthId = 0;
    int32_t typeBoostGrowthId = 0;
    // Four bytes wide, while the yes-or-no fields of CHARACTERBASE take one byte each.
    uint32_t forbidSale = 0;
    TableText modelResourceName;
    TableText flipModelResourceName;
    TableText fsmName;
    TableText elementBlastResourceName;
    // Two names only, next to the single elementBlastResourceName above, so an index taken from a
    // level must be brought into 0 to 1 first.
    std::array<TableText, 2> elementBlastResourceNamesByLevel{};
    TableText battleResourceName;
    TableText iconTextureName;
    TableText wholeResourceName;
    TableText cardResourceName;
    TableText partyResourceName;
    TableText topResourceName;
    int32_t wholeOffset = 0;
    uint32_t elementBlastSE = 0;
    uint32_t sound = 0;
    uint32_t voiceList = 0;
    // Twenty-five fixed slots, which take 100 of the 472 bytes of the row.
    std::array<uint32_t, 25> skills{};
    // Each entry pairs an id with its own unlock value, so moving an id to another slot means
    // moving the pair.
    std::array<CHARACTER_FACTORS, 10> factors{};
    uint32_t coreEnemyId = 0;
    uint32_t morva_type = 0;
    uint32_t updated_morva_type = 0;
    uint32_t autoCreateMorvaParmission = 0;
    uint32_t ai = 0;
    uint32_t enemyLevelLotteryGroupId = 0;
    std::array<uint32_t, 5> enemyDropCategory{};
    std::array<uint32_t, 5> extraEnemyDropCategory{};
    std::array<uint32_t, 4> potential{};
    std::array<uint32_t, 4> abilityUp{};
    // A float, so it can hold part of a second. The BATTLECONSTANT row of the same name has only a
    // whole number.
    float secondsToSkipElementBlastAutomatically = 0;
    uint32_t morvaAttackVoice = 0;
    TableText morvaPreviewResourceName;
    TableText morvaChangeWholeResourceName;
    std::array<uint32_t, 4> morvaElementBlastSE{};
    uint32_t specialCharacterType = 0;
    // Sixteen single bytes start here and close the row without padding. One more byte field would
    // raise the size from 472 to 476.
    uint8_t minRarelity = 0;
    uint8_t maxRarelity = 0;
    uint8_t partyCost = 0;
    uint8_t size = 0;
    uint8_t army = 0;
    uint8_t species = 0;
    uint8_t sex = 0;
    uint8_t element = 0;
    uint8_t rover = 0;
    uint8_t instantDeathResistance = 0;
    // Three one-byte entries, so an index stored here can be no higher than 255.
    std::array<uint8_t, 3> initSkillindex{};
    uint8_t morvaChangeRestriction = 0;
    uint8_t enemyDropLotteryNum = 0;
    uint8_t extraEnemyDropLotteryNum = 0;
};
static_assert(sizeof(CHARACTER) == 472);

struct CHARACTERBASE_BIOGRAPHY {
    uint32_t quest = 0;
    uint32_t bondingScenario = 0;
};
static_assert(sizeof(CHARACTERBASE_BIOGRAPHY) == 8);

struct CHARACTERBASE {
    // These are base ids, not unit ids. They match CHARACTER::EP2_Hero and EP2_Heroine without the
    // last two digits: 10010000 / 100 = 100100 and 10010100 / 100 = 100101.
    CONSTANTS(EP2_Hero = 100100, EP2_Heroine = 100101);

    uint32_t uid = 0;
    uint32_t evoRootCharacterID = 0;
    uint32_t biographyMainTitleId = 0;
    // Five pairs of quest and bondingScenario, kept together so that one index serves both.
    std::array<CHARACTERBASE_BIOGRAPHY, 5> biography{};
    uint32_t evolutionToCharacterId1 = 0;
    uint32_t evolutionToCharacterId2 = 0;
    uint32_t bondsRewardId = 0;
    uint32_t destinyBonus = 0;
    uint32_t relatedBaseId = 0;
    uint8_t isLimitedCharacter = 0;
    uint8_t disallowPlatinumdoll = 0;
    uint8_t npcLimited = 0;
    uint8_t isCollaboCharacter = 0;
    uint8_t disallowFateBranch = 0;
    uint8_t relationType = 0;
    uint8_t targetEpisode = 0;
};
// Seven flags and small numbers bring the row to 79 bytes, and one byte of padding makes it 80. An
// eighth byte field would go unnoticed by this check.
static_assert(sizeof(CHARACTERBASE) == 80);

struct CHARACTERCLASS {
    CONSTANTS(None = 0, PR = 33);

    uint32_t uid = 0;
    int32_t sortId = 0;
    TableText name;
    TableText iconTextureName;
    uint32_t nameId = 0;
    uint16_t iconIndex = 0;
};
static_assert(sizeof(CHARACTERCLASS) == 24);

struct CHARACTERPROMOTION {
    uint32_t uid = 0;
    uint32_t baseCharacterId = 0;
    std::array<int32_t, 2> baseCharacterPosition{};
    // A default row has a scale of 0, not 1, so it cannot stand in for an unscaled picture.
    float baseCharacterScale = 0;
    std::array<int32_t, 2> evolutionCharacterPosition1{};
    float evolutionCharacterScale1 = 0;
    std::array<int32_t, 2> evolutionCharacterPosition2{};
    float evolutionCharacterScale2 = 0;
    uint32_t voiceId = 0;
};
static_assert(sizeof(CHARACTERPROMOTION) == 48);

struct CHARACTERSORT {
    // The automatic orders come in two blocks exactly 1000 apart: AutoSetAttack is 1001 and
    // AutoMorvaSetAttack is 2001, and the other four pairs keep the same distance.
    CONSTANTS(None = 0, Id = 1, Army = 2, Element = 3, Class = 4, Level = 5, Rarity = 6, Potential = 7, ReceiveDate = 8, HP = 9,
              Attack = 10, Defense = 11, Agility = 12, ElementPower = 13, Total = 14, Zodiacal = 15, Type = 16, AutoSetTotal = 1000,
              AutoSetAttack = 1001, AutoSetDefense = 1002, AutoSetElement = 1003, AutoSetAgility = 1004, AutoMorvaSetTotal = 2000,
              AutoMorvaSetAttack = 2001, AutoMorvaSetDefense = 2002, AutoMorvaSetElement = 2003, AutoMorvaSetAgility = 2004);

    uint32_t uid = 0;
    // Seven slots in a fixed order, where zero equals None.
    std::array<uint32_t, 7> mulchSort{};
    int32_t messageId = 0;
    // One flag for the whole row; the slots of mulchSort have no direction of their own.
    uint8_t isDescending = 0;
};
static_assert(sizeof(CHARACTERSORT) == 40);

namespace Accessor {
// Every row in this group has a uid, so all five tables are KeyedTable. The type is written in
// capitals and its table in mixed case, as with CHARACTER and Character.
extern const KeyedTable<CHARACTERBASE> CharacterBase;
extern const KeyedTable<CHARACTERCLASS> CharacterClass;
extern const KeyedTable<CHARACTERPROMOTION> CharacterPromotion;
extern const KeyedTable<CHARACTERSORT> CharacterSort;
extern const KeyedTable<CHARACTER> Character;
}  // namespace Accessor

}  // namespace Orvane
