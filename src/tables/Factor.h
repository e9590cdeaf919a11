// Factors, the atoms of every effect in battle, with the conditions and lasting effects that they name.
#pragma once

#include "tables/Record.h"

namespace Orvane {

struct FACTOR {
    CONSTANTS(
        None = 0, CHEAT_GodWeapon1 = 4000900001, CHEAT_GodWeapon2 = 4000900002,
        CHEAT_GodArmor1 = 4000900003, CHEAT_GodArmor2 = 4000900004, CHEAT_GodWeapon4 = 4000900005,
        CHEAT_GodWeapon5 = 4000900006, CHEAT_GodArmor3 = 4000900007, CHEAT_GodArmor4 = 4000900008,
        CHEAT_CriticalRateBoost = 4000900009, CHEAT_CriticalRateReduction = 4000900010,
        CHEAT_Buff_Attack = 4000900011, CHEAT_Buff_Defence = 4000900012,
        CHEAT_Buff_Agility = 4000900013, CHEAT_Debuff_Attack = 4000900014,
        CHEAT_Debuff_Defence = 4000900015, CHEAT_Debuff_Agility = 4000900016,
        CHEAT_ContinuousHeal = 4000900017, CHEAT_GodWeapon3 = 4000900018,
        CHEAT_GodWeapon6 = 4000900019, CHEAT_IgnoreSkillRecast = 4000900020,
        CHEAT_Flame = 4000900021, CHEAT_Frostbite = 4000900022, CHEAT_Paralysis = 4000900023,
        CHEAT_Dizziness = 4000900024, CHEAT_Poison = 4000900025, CHEAT_Sleepiness = 4000900026,
        CHEAT_ElementBlock = 4000900027, CHEAT_ActionCancel = 4000900028,
        CHEAT_RagingFlame = 4000900029, CHEAT_DeadlyPoison = 4000900030,
        CHEAT_Confusion = 4000900031, CHEAT_DarkFlame = 4000900032, CHEAT_Fear = 4000900033,
        CHEAT_Pain = 4000900034, CHEAT_AbsoluteZero = 4000900035, CHEAT_Avoidance = 4000900036,
        CHEAT_Buff_Avoidance = 4000900037, CHEAT_ExtendDeadline = 4000900038,
        CHEAT_RemoveStatusEffect = 4000900039, CHEAT_Resurrection = 4000900040,
        CHEAT_FactorSuccessRateBoost = 4000900041, CHEAT_ExtendBuff = 4000900042,
        CHEAT_ExtendDebuff = 4000900043, CHEAT_GainElementAmountLimit = 4000900044,
        CHEAT_Guts = 4000900045);

    uint32_t uid = 0;
    std::array<int64_t, 10> parameters{};
    uint32_t messageOnBegin = 0;
    uint32_t triggerCondition = 0;
    uint32_t targetCondition = 0;
    uint16_t category = 0;
    uint16_t statusEffect = 0;
    std::array<uint16_t, 3> activationCountLimits{};
    uint8_t target = 0;
    uint8_t activationConditionOfHit = 0;
    std::array<uint8_t, 4> overwriteTriggerType{};
};
static_assert(sizeof(FACTOR) == 120);

struct STATUSEFFECT {
    CONSTANTS(None = 0, Etcetera = 1);

    uint32_t uid = 0;
    TableText iconSpriteName;
    uint32_t messageOnBegin = 0;
    uint32_t description = 0;
    std::array<uint16_t, 4> parameterTexts{};
    uint16_t lowerLimitOfDurationTurn = 0;
    uint16_t upperLimitOfDurationTurn = 0;
    uint8_t type = 0;
    uint8_t commonEffectType = 0;
    uint8_t directionType = 0;
    uint8_t isExcludedFromCalculation = 0;
};
static_assert(sizeof(STATUSEFFECT) == 32);

struct BATTLECONDITION {
    CONSTANTS(None = 0);

    uint32_t uid = 0;
    std::array<int64_t, 5> parameters{};
    uint32_t category = 0;
    uint8_t comparisonTarget = 0;
    uint8_t isOrCondition = 0;
    uint8_t isNotCondition = 0;
    uint8_t storageTiming = 0;
};
static_assert(sizeof(BATTLECONDITION) == 56);

struct MATCHCONDITION {
    CONSTANTS(UNCONDITIONAL = 0);

    uint32_t uid = 0;
    std::array<uint32_t, 16> conditions{};
    uint32_t targetMessageId = 0;
    uint8_t category = 0;
    uint8_t type = 0;
};
static_assert(sizeof(MATCHCONDITION) == 76);

}  // namespace Orvane
