// Skills and what their descriptions say.
#pragma once

#include "tables/Record.h"

namespace Orvane {

struct SKILL_PARAMETERTEXTS {
    // 16 bits, so it can name nothing above 65535, although PARAMETERTEXT::uid has 32 bits.
    uint16_t parameterText = 0;
    uint8_t factorNumber = 0;
};
static_assert(sizeof(SKILL_PARAMETERTEXTS) == 4);

struct SKILL {
    CONSTANTS(None = 0);

    uint32_t uid = 0;
    TableText iconName;
    uint32_t name = 0;
    uint32_t textOnReady = 0;
    uint32_t text = 0;
    // next, nextLevelSkill and baseSkill are plain numbers that the type does not check; 0 is
    // SKILL::None.
    uint32_t next = 0;
    uint32_t nextLevelSkill = 0;
    uint32_t baseSkill = 0;
    float elementGain = 0;
    // Room for 20 hits, while numberOfHits is a byte and can hold up to 255. A loop over the hits
    // must also stop at the size of this array.
    std::array<int32_t, 20> powerOnHits{};
    std::array<uint32_t, 7> factors{};
    std::array<SKILL_PARAMETERTEXTS, 10> parameterTexts{};
    uint8_t type = 0;
    uint8_t level = 0;
    uint8_t requiredCharecterLevelToLevelUp = 0;
    uint8_t requiredElementAmount = 0;
    uint8_t elementConsumption = 0;
    uint8_t cooldownTurn = 0;
    uint8_t target = 0;
    uint8_t timing = 0;
    uint8_t directionActionId = 0;
    uint8_t numberOfHits = 0;
    uint8_t effectType = 0;
    uint8_t aiType = 0;
    uint8_t allowsMultipleActsOnTurn = 0;
    uint8_t selectionProbability = 0;
    uint8_t allowsOnOwnerAlone = 0;
};
// Nine 4-byte fields, 80 bytes of powerOnHits, 28 of factors, 40 of parameterTexts and 15 single
// bytes make 199, padded to 200. One more byte field would slip in unnoticed; a second would raise
// the size to 204.
static_assert(sizeof(SKILL) == 200);

struct PARAMETERTEXT {
    // None and TypeNone are both 0, but TypeNoneText is 13, so a test against zero does not catch
    // it.
    CONSTANTS(None = 0, TypeNone = 0, TypeSkill = 1, TypeSkillPowerTotalOfHits = 2, TypeSkillPowerTotalOfOptionalHits = 3, TypeFactor = 4,
              TypeFactorParameter = 5, TypeFactorTriggerConditionParameter = 6, TypeFactorTargetConditionParameter = 7,
              TypeFactorInnerConditionParameter = 8, TypeSequence = 9, TypeStatusEffectParameter = 10,
              TypeFactorInnerCalculationParameter = 11, TypeFactorActivationCountLimitParameter = 12, TypeNoneText = 13);

    uint32_t uid = 0;
    std::array<uint16_t, 6> parameters{};
    std::array<uint16_t, 8> applicableFactorCategories{};
    uint8_t type = 0;
};
static_assert(sizeof(PARAMETERTEXT) == 36);

// Same layout as SKILL_PARAMETERTEXTS yet a different type, so an array of one can't be passed
// where the other is expected.
struct GRANSKILL_PARAMETERTEXTS {
    uint16_t parameterText = 0;
    uint8_t factorNumber = 0;
};
static_assert(sizeof(GRANSKILL_PARAMETERTEXTS) == 4);

struct GRANSKILL {
    CONSTANTS(None = 0);

    uint32_t uid = 0;
    uint32_t characterId = 0;
    std::array<uint32_t, 6> inAttackFactorId{};
    std::array<uint32_t, 6> inDefenceFactorId{};
    uint32_t nameId = 0;
    uint32_t SkillDescription = 0;
    std::array<GRANSKILL_PARAMETERTEXTS, 7> parameterTexts{};
};
static_assert(sizeof(GRANSKILL) == 92);

struct REVERSERUSH {
    // Two starting rows, ten apart: ids 1 to 10 lie before ChaosDefault, so a run of consecutive
    // ids from LawDefault has room for ten rows.
    CONSTANTS(Invalid = 0, LawDefault = 1, ChaosDefault = 11);

    uint32_t uid = 0;
    uint32_t next = 0;
    float elementGain = 0;
    uint32_t skill = 0;
    uint16_t power = 0;
};
static_assert(sizeof(REVERSERUSH) == 20);

namespace Accessor {
extern const KeyedTable<GRANSKILL> GranSkill;
extern const KeyedTable<PARAMETERTEXT> ParameterText;
extern const KeyedTable<REVERSERUSH> ReverseRush;
extern const KeyedTable<SKILL> Skill;
}  // namespace Accessor

}  // namespace Orvane
