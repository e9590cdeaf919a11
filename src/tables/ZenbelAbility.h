// What Zenbel can do, and how they feel.
#pragma once

#include "tables/Record.h"

namespace Orvane {

// Describes one ability: its category, its texts, three factors and the range of its effect value.
// isRare and isFixed take a full 4 bytes here, unlike the one-byte flags of other records.
struct ZENBELABILITYBASE {
    CONSTANTS(None = 0);

    uint32_t uid = 0;
    uint32_t sortId = 0;
    uint32_t category = 0;
    uint32_t categoryNameId = 0;
    uint32_t descriptionId = 0;
    uint32_t effectSize = 0;
    uint32_t isRare = 0;
    uint32_t isFixed = 0;
    std::array<uint32_t, 3> factors{};
    int32_t thumbnailId = 0;
    uint32_t minEffectValue = 0;
    uint32_t maxEffectValue = 0;
    uint32_t maxStageNum = 0;
};
// Fifteen 4-byte slots, counting the three factors: 15 * 4 = 60, with no padding.
static_assert(sizeof(ZENBELABILITYBASE) == 60);

// Has no uid, so it is the one record here kept in a RowTable.
struct ZENBELABILITYICON {
    CONSTANTS(NONE = 0);

    TableText iconSpriteName;
    TableText miniIconSpriteName;
    int32_t iconOverlayText = 0;
};
static_assert(sizeof(ZENBELABILITYICON) == 12);

// Built like ZENBELSORT but with three keys instead of six, and with its own key numbers.
struct ZENBELABILITYKITSORT {
    CONSTANTS(None = 0, Id = 1, Rarity = 2, Possession = 3);

    uint32_t uid = 0;
    std::array<uint32_t, 3> multiSort{};
    int32_t messageId = 0;
    uint8_t isDescending = 0;
};
static_assert(sizeof(ZENBELABILITYKITSORT) == 24);

struct ZENBELREVERSERUSHABILITY_PARAMETERTEXTS {
    uint16_t parameterText = 0;
    uint8_t factorNumber = 0;
};
// Two bytes and one byte make 3; the 2-byte alignment of parameterText rounds this to 4.
static_assert(sizeof(ZENBELREVERSERUSHABILITY_PARAMETERTEXTS) == 4);

// factors and parameterTexts both have five entries, and each text entry carries a factorNumber
// beside its text.
struct ZENBELREVERSERUSHABILITY {
    CONSTANTS(None = 0);

    uint32_t uid = 0;
    uint32_t description = 0;
    std::array<uint32_t, 5> factors{};
    std::array<ZENBELREVERSERUSHABILITY_PARAMETERTEXTS, 5> parameterTexts{};
    uint8_t isGoodEffect = 0;
};
// 8 + 5 * 4 + 5 * 4 = 48, and the flag byte pads out to 52.
static_assert(sizeof(ZENBELREVERSERUSHABILITY) == 52);

struct ZENBELANIMATIONPATTERN {
    // Stay is 2, and 1 has no name, so don't treat these as a dense range.
    CONSTANTS(None = 0, Stay = 2);

    uint32_t uid = 0;
    TableText animationName;
};
static_assert(sizeof(ZENBELANIMATIONPATTERN) == 8);

struct ZENBELEFFECTPATTERN {
    CONSTANTS(None = 0);

    uint32_t uid = 0;
    TableText effectAnimationName;
};
static_assert(sizeof(ZENBELEFFECTPATTERN) == 8);

struct ZENBELEMOTION_PATTERN {
    uint32_t animation = 0;
    uint32_t effect = 0;
    uint32_t se = 0;
};
static_assert(sizeof(ZENBELEMOTION_PATTERN) == 12);

struct ZENBELEMOTION {
    CONSTANTS(None = 0);

    uint32_t uid = 0;
    // Eight entries, as many as emotionRate has and as ZENBELEMOTIONTYPE has constants (0 to 7).
    // Adding an emotion type means looking at both arrays and their size assertions.
    std::array<ZENBELEMOTION_PATTERN, 8> pattern{};
    uint32_t reverseRush = 0;
};
// 4 + 8 * 12 + 4 = 104.
static_assert(sizeof(ZENBELEMOTION) == 104);

struct ZENBELEMOTIONCONDITION {
    CONSTANTS(None = 0, MoveToRoomLessFood = 1, MoveToRoom = 2, RegularLessFood = 3, Regular = 4, FeedNormal = 5, FeedSpecial = 6,
              SetToRoom = 7, Strengthen = 8);

    uint32_t uid = 0;
    int32_t targetMin = 0;
    int32_t targetMax = 0;
    std::array<int32_t, 8> emotionRate{};
};
static_assert(sizeof(ZENBELEMOTIONCONDITION) == 44);

// Hunger is 0 and there is no None, so a zeroed uid reads as Hunger, not as no emotion.
struct ZENBELEMOTIONTYPE {
    CONSTANTS(Hunger = 0, Joy = 1, GreatJoy = 2, Anger = 3, Sad = 4, Happy = 5, Flash = 6, Unique = 7);

    uint32_t uid = 0;
};
static_assert(sizeof(ZENBELEMOTIONTYPE) == 4);

namespace Accessor {
extern const KeyedTable<ZENBELABILITYBASE> ZenbelAbilityBase;
extern const RowTable<ZENBELABILITYICON> ZenbelAbilityIcon;
extern const KeyedTable<ZENBELABILITYKITSORT> ZenbelAbilityKitSort;
extern const KeyedTable<ZENBELANIMATIONPATTERN> ZenbelAnimationPattern;
extern const KeyedTable<ZENBELEFFECTPATTERN> ZenbelEffectPattern;
extern const KeyedTable<ZENBELEMOTIONCONDITION> ZenbelEmotionCondition;
extern const KeyedTable<ZENBELEMOTIONTYPE> ZenbelEmotionType;
extern const KeyedTable<ZENBELEMOTION> ZenbelEmotion;
extern const KeyedTable<ZENBELREVERSERUSHABILITY> ZenbelReverseRushAbility;
}  // namespace Accessor

}  // namespace Orvane
