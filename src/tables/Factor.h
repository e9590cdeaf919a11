// Factors, the atoms of every effect in battle, with the conditions and lasting effects that they name.
#pragma once

#include "tables/Record.h"

namespace Orvane {

// What a factor does.
struct FACTORCATEGORY {
    // The numbers run from 0 to 250 but skip 74, 134, 141 and 248, so an array indexed by category
    // needs 251 places. Rows store these numbers, so changing one would give a new meaning to
    // every row that uses it. Similar names are separate cases: DamageBoost is 37 and
    // DamageBoostStatusEffect is 38, and handling one does not cover the other.
    CONSTANTS(None = 0, HealFixedAmount = 1, HealRate = 2, HealStatusBased = 3, HealPowerByStatisticsValue = 4, ContinuousHealRate = 5,
              ContinuousHealByPower = 6, HealPowerBoostRateStatusEffect = 7, HealPowerReductionRateStatusEffect = 8,
              HealTakenAmountBoostStatusEffect = 9, HealTakenAmountReductionStatusEffect = 10, HealRateByStatusValue = 11,
              HealRateByStatusValueRate = 12, ContinuousHealRateBoost = 13, BuffFixed = 14, BuffRate = 15, DebuffFixed = 16,
              DebuffRate = 17, DynamicBuffFixedByStatusValue = 18, DynamicBuffRateByStatusValue = 19, BuffFixedByStatisticsValue = 20,
              BuffRateByStatisticsValue = 21, BuffFixedByStatusEffect = 22, BuffRateByStatusEffect = 23, BuffFixedByTeamStatus = 24,
              BuffRateByTeamStatus = 25, BuffFixedByCharacterData = 26, BuffRateByCharacterData = 27, BuffFixedBoost = 28,
              BuffRateBoost = 29, BadCondition = 30, BadConditionByStatusValue = 31, BadConditionByStatusValueRate = 32,
              BadConditionByStatisticsValue = 33, BadConditionByStatusEffect = 34, CureBadCondition = 35, BadConditionDamageBoost = 36,
              DamageBoost = 37, DamageBoostStatusEffect = 38, ReceivingDamageReductionStatusEffect = 39,
              ReceivingDamageReductionStatusEffectByStatusValueRate = 40, ReceivingDamageReductionByTeamStatusValueStatusEffect = 41,
              ReceivingDamageReductionStatusEffectByStatusEffect = 42, ReceivingDamageReductionStatusEffectOverlappable = 43,
              ReceivingDamageReductionOneTimeStatusEffectOverlappable = 44,
              ReceivingDamageReductionOverlappableStatusEffectOverlappedReduction = 45, ReceivingDamageBoostStatusEffect = 46,
              ArmorIgnore = 47, ArmorIgnoreStatusEffect = 48, Invincible = 49, SkillPowerBoost = 50, SkillPowerBoostByStatusValue = 51,
              SkillPowerBoostByStatusValueRate = 52, SkillPowerBoostByStatisticsValue = 53, SkillPowerBoostByStatusEffectCount = 54,
              SkillPowerBoostByTeamStatusValue = 55, SkillPowerBoostByTeamStatusValueRate = 56, SkillPowerBoostStatusEffect = 57,
              SkillPowerBoostStatusEffectByStatusValue = 58, SkillPowerBoostStatusEffectByStatusValueRate = 59,
              SkillPowerBoostByStatisticsValueStatusEffect = 60, SkillPowerBoostByStatusEffectCountStatusEffect = 61,
              SkillPowerBoostByTeamStatusValueStatusEffect = 62, SkillPowerBoostByTeamStatusValueRateStatusEffect = 63,
              SkillPowerBoostStatusEffectOverlappable = 64, SkillPowerReductionStatusEffect = 65, FixedCriticalAttack = 66,
              CriticalRateBoost = 67, CriticalRateBoostStatusEffect = 68, CriticalRateBoostByStatusValue = 69,
              CriticalRateBoostByStatusValueRate = 70, CriticalRateReductionStatusEffect = 71, CriticalDamageRateBoost = 72,
              CriticalDamageRateBoostStatusEffect = 73, GainElementAmount = 75, RandomGainElementAmount = 76, ReduceElementAmount = 77,
              GainTeamElementAmount = 78, ReduceTeamElementAmount = 79, ModifyElementAmountToTargetValue = 80, ModifyAttackEffectivity = 81,
              ModifyAttackEffectivityStatusEffect = 82, ChangeElement = 83, ChangeElementAtRandom = 84, ChangeTeamElementAtRandom = 85,
              GainElementAmountByStatusEffect = 86, ReduceElementAmountByStatusEffect = 87, GainTeamElementAmountByStatusEffect = 88,
              ReduceTeamElementAmountByStatusEffect = 89, GainElementAmountByTeamStatusValue = 90,
              ReduceElementAmountByTeamStatusValue = 91, GainTeamElementAmountByTeamStatusValue = 92,
              ReduceTeamElementAmountByTeamStatusValue = 93, GainTeamElementAmountByStatisticsValue = 94,
              ReduceTeamElementAmountByStatisticsValue = 95, GainElementAmountLimit = 96, ReduceElementAmountLimit = 97,
              ConsumeElementAmount = 98, ConsumeTeamElementAmount = 99, GainTeamElementAmountWithCondition = 100,
              ReduceTeamElementAmountWithCondition = 101, ElementGainRateBoost = 102, ElementGainRateReduction = 103,
              ElementGainValueBoost = 104, ElementGainValueReduction = 105, ElementGainConversion = 106, PublishAction = 107,
              SkillCharge = 108, ContinuousPublishActionWithSkillId = 109, ContinuousPublishActionEquippedSkillByIndex = 110,
              ContinuousPublishActionEquippedSkillByCondition = 111, Commander = 112, PublishReaction = 113, AppendNumberOfHits = 114,
              AppendNumberOfHitsAtRandom = 115, AppendNumberOfHitsByStatusValue = 116, AppendNumberOfHitsByStatusValueRate = 117,
              AppendNumberOfHitsByStatusEffect = 118, ModifySkillTarget = 119, ModifySkillTargetStatusEffect = 120, RandomTargetBoost = 121,
              RandomTargetReduction = 122, RandomTargetBoostStatusEffect = 123, RandomTargetReductionStatusEffect = 124,
              RandomTargetBoostAtRandom = 125, RandomTargetBoostByStatusEffect = 126, FilterSkillTarget = 127, ChangeDirectionPattern = 128,
              ChangeDirectionPatternStatusEffect = 129, PlayCommonEffect = 130, PlayUniqueEffect = 131, ChangeVisual = 132,
              ChangeStaticVisual = 133, ChangeIdleConditionStatusEffect = 135, ExpGainRateBoost = 136, BondGainRateBoost = 137,
              QuestItemDropBoost = 138, EventQuestItemDropBoost = 139, AntCoinGainRateBoost = 140, RaidScoreGainRateBoost = 142,
              EventQuestItemDropValueBoost = 143, RodCoinGainRateBoost = 144, ContractSkillCooldownTurn = 145,
              ContractSkillCooldownTurnByStatisticsValue = 146, ContinuousContractSkillCooldownTurn = 147, ExtendSkillCooldownTurn = 148,
              IgnoreSkillRecast = 149, StatusEffectInhibition = 150, StatusEffectInhibitionOverlappable = 151, ExtendStatusEffect = 152,
              ExtendStatusEffectDurationTurnOnTaken = 153, ExtendStatusEffectDurationTurnOnCaused = 154, ContractStatusEffect = 155,
              RemoveStatusEffect = 156, RemoveStatusEffectByType = 157, RemoveStatusEffectByFactorCategory = 158,
              RemoveStatusEffectByStatisticsValue = 159, ContinuousRemoveStatusEffect = 160, StatusEffectProtection = 161,
              StatusEffectProtectionOverlappable = 162, GainSkillDataRequiredElementAmountStatusEffect = 163,
              ReduceSkillDataRequiredElementAmountStatusEffect = 164, GainSkillDataCooldownTurnStatusEffect = 165,
              ReduceSkillDataCooldownTurnStatusEffect = 166, GainSkillDataConsumeElementAmountStatusEffect = 167,
              ReduceSkillDataConsumeElementAmountStatusEffect = 168, IgnoreSkillDataRequiredElementAmountStatusEffectOverlappable = 169,
              IgnoreSkillDataCooldownTurnStatusEffectOverlappable = 170, IgnoreSkillDataConsumeElementAmountStatusEffectOverlappable = 171,
              GainSkillDataElementGainValueStatusEffect = 172, ReduceSkillDataElementGainValueStatusEffect = 173,
              GainSkillDataElementGainRateStatusEffect = 174, ReduceSkillDataElementGainRateStatusEffect = 175,
              ModifySkillDataRequiredLevelStatusEffect = 176, RepeatAttakOnKill = 177, RepeatAttakOnWeak = 178,
              FactorSuccessRateBoost = 179, FactorSuccessRateBoostByStatusEffect = 180, FactorSuccessRateBoostStatusEffect = 181,
              FactorResistanceRateBoostStatusEffect = 182, FactorResistanceRateReductionStatusEffect = 183,
              FactorSuccessRateBoostStatusEffectOverlappable = 184, ActivateFactorsByStatusEffect = 185, ContinuousDamage = 186,
              DamageByRate = 187, DamageByRateWithDecision = 188, DamageOnTakenHealStatusEffect = 189, EquipFactorStatusEffect = 190,
              EquipSkillWithFactorStatusEffect = 191, EquipFactorStatusEffectOverlappable = 192,
              EquipSkillWithFactorStatusEffectOverlappable = 193, Counter = 194, CounterOnActionWithoutAttack = 195, AttackLink = 196,
              CoverSingle = 197, CoverSingleTargeted = 198, CoverTeam = 199, Mark = 200, Unmark = 201, Attack = 202, FatalWound = 203,
              SideChangeLock = 204, ConditionalBranch = 205, Avoidance = 206, RemoveAvoidance = 207, Taunt = 208, Guts = 209,
              ContinuousGuts = 210, DamageReflection = 211, Dance = 212, Clone = 213, Inactivation = 214, Imitation = 215,
              UniqueStatusEffect = 216, Escape = 217, Plumble = 218, ChangeMode = 219, ElementBlastLock = 220, ReverseRushLevelBoost = 221,
              ReverseRushLevelReduction = 222, SetOptionalCharacter = 223, InstantDeathResistance = 224, ExtendDeadlineTurn = 225,
              FatalWoundWithCondition = 226, OverlapedMark = 227, FactorActivation = 228, Resurrection = 229, Curse = 230, Bloom = 231,
              StatusEffectSwitch = 232, NotifyStatusEffectSwitch = 233, Drain = 234, DownloadInformation = 235, FactorInvalidation = 236,
              StatusEffectInvalidation = 237, ModifyActionTimingStatusEffect = 238, ModifyActionTimingOneTimeStatusEffect = 239,
              SkillLock = 240, Illusion = 241, InstantDeath = 242, FactorActivationAtRandom = 243, SkillLockStatusEffect = 244,
              FactorActivationCountBoostStatusEffect = 245, DamageAccumulationStatusEffect = 246, AttackByAccumulatedDamage = 247,
              FixedAttackStatusEffect = 249, IgnoreFactorCondition = 250);
};

// One general shape serves every kind of factor: category picks the kind, and the ten parameters
// carry its numbers. Because the slots have no names, a parameter can be read correctly only after
// category is known.
struct FACTOR {
    // These ids are above 2147483647, the limit of int32_t, but below the limit of uint32_t. Held
    // in a signed 32-bit variable, 4000900001 would turn into -294067295. The names do not follow
    // the numbers either: CHEAT_GodWeapon1 + 2 is 4000900003, which is CHEAT_GodArmor1, while
    // CHEAT_GodWeapon3 is 4000900018. Use the names and never count from the first.
    CONSTANTS(None = 0, CHEAT_GodWeapon1 = 4000900001, CHEAT_GodWeapon2 = 4000900002, CHEAT_GodArmor1 = 4000900003,
              CHEAT_GodArmor2 = 4000900004, CHEAT_GodWeapon4 = 4000900005, CHEAT_GodWeapon5 = 4000900006, CHEAT_GodArmor3 = 4000900007,
              CHEAT_GodArmor4 = 4000900008, CHEAT_CriticalRateBoost = 4000900009, CHEAT_CriticalRateReduction = 4000900010,
              CHEAT_Buff_Attack = 4000900011, CHEAT_Buff_Defence = 4000900012, CHEAT_Buff_Agility = 4000900013,
              CHEAT_Debuff_Attack = 4000900014, CHEAT_Debuff_Defence = 4000900015, CHEAT_Debuff_Agility = 4000900016,
              CHEAT_ContinuousHeal = 4000900017, CHEAT_GodWeapon3 = 4000900018, CHEAT_GodWeapon6 = 4000900019,
              CHEAT_IgnoreSkillRecast = 4000900020, CHEAT_Flame = 4000900021, CHEAT_Frostbite = 4000900022, CHEAT_Paralysis = 4000900023,
              CHEAT_Dizziness = 4000900024, CHEAT_Poison = 4000900025, CHEAT_Sleepiness = 4000900026, CHEAT_ElementBlock = 4000900027,
              CHEAT_ActionCancel = 4000900028, CHEAT_RagingFlame = 4000900029, CHEAT_DeadlyPoison = 4000900030,
              CHEAT_Confusion = 4000900031, CHEAT_DarkFlame = 4000900032, CHEAT_Fear = 4000900033, CHEAT_Pain = 4000900034,
              CHEAT_AbsoluteZero = 4000900035, CHEAT_Avoidance = 4000900036, CHEAT_Buff_Avoidance = 4000900037,
              CHEAT_ExtendDeadline = 4000900038, CHEAT_RemoveStatusEffect = 4000900039, CHEAT_Resurrection = 4000900040,
              CHEAT_FactorSuccessRateBoost = 4000900041, CHEAT_ExtendBuff = 4000900042, CHEAT_ExtendDebuff = 4000900043,
              CHEAT_GainElementAmountLimit = 4000900044, CHEAT_Guts = 4000900045);

    uint32_t uid = 0;
    // Signed 64-bit slots, wide enough to carry an unsigned 32-bit id as well as a negative
    // amount. They start at offset 8, after four bytes of padding.
    std::array<int64_t, 10> parameters{};
    uint32_t messageOnBegin = 0;
    // The two condition ids are kept apart, so a factor can have one without the other. Zero is
    // the same number as MATCHCONDITION::UNCONDITIONAL.
    uint32_t triggerCondition = 0;
    uint32_t targetCondition = 0;
    // Takes the numbers of FACTORCATEGORY. A fresh row has 0, which is None there.
    uint16_t category = 0;
    // Half as wide as STATUSEFFECT::uid. Only effects numbered up to 65535 can be named here;
    // 65536 would wrap to 0, which is STATUSEFFECT::None.
    uint16_t statusEffect = 0;
    // Three separate limits of 16 bits each, so none can be above 65535. They take six bytes, from
    // offset 104 to 110.
    std::array<uint16_t, 3> activationCountLimits{};
    uint8_t target = 0;
    uint8_t activationConditionOfHit = 0;
    // Four single bytes in a fixed order. Zero in a slot is also what an unfilled row has.
    std::array<uint8_t, 4> overwriteTriggerType{};
};
// The fields end at byte 116, and the 64-bit parameters round the row up to 120. Up to four more
// bytes could be added at the end without this check noticing, so a matching size does not prove a
// matching layout.
static_assert(sizeof(FACTOR) == 120);

struct STATUSEFFECT {
    // Zero is kept for no effect, so Etcetera has to be 1 to count as a real one.
    CONSTANTS(None = 0, Etcetera = 1);

    uint32_t uid = 0;
    TableText iconSpriteName;
    uint32_t messageOnBegin = 0;
    uint32_t description = 0;
    // Four 16-bit numbers, not TableText. EVENTCHARACTERGROWTH_PARAMETERTEXTS also keeps its
    // parameterText in 16 bits.
    std::array<uint16_t, 4> parameterTexts{};
    // The lower and upper limits are independent fields, and the struct does not keep them in
    // order. Code that picks a turn count between them relies on the data for that. Equal limits
    // leave just one possible count.
    uint16_t lowerLimitOfDurationTurn = 0;
    uint16_t upperLimitOfDurationTurn = 0;
    // Has one byte, as do the three fields after it, so a number above 255 cannot be stored in any
    // of the four.
    uint8_t type = 0;
    uint8_t commonEffectType = 0;
    uint8_t directionType = 0;
    // Zero, the default, means that the effect is not excluded. The name is negative, so a test
    // for effects that do count has to be turned round.
    uint8_t isExcludedFromCalculation = 0;
};
// 16 + 8 + 4 + 4 = 32 with no padding anywhere, so here any added field changes the size and is
// caught.
static_assert(sizeof(STATUSEFFECT) == 32);

// What a condition tests.
struct BATTLECONDITIONCATEGORY {
    // The numbers run from 0 to 83 without a break. Several names also occur in FACTORCATEGORY
    // with other values: BadCondition is 6 here and 30 there, Avoidance is 56 and 206, FatalWound
    // is 82 and 203. Both end up as plain integers in the rows, so a mix-up would compile without
    // a word.
    CONSTANTS(None = 0, Element = 1, ElementAmount = 2, ElementAmountTidemark = 3, ElementAmountComparison = 4, ElementShared = 5,
              BadCondition = 6, StatusValue = 7, StatusValueRate = 8, TeamStatusValue = 9, TeamStatusValueRate = 10, StatisticsValue = 11,
              TeamStatisticsValue = 12, Marked = 13, OverlapedMark = 14, Unacted = 15, Alive = 16, Dead = 17, Critical = 18, SkillType = 19,
              SkillEffectType = 20, AttackSkill = 21, ActionTiming = 22, SkillFactors = 23, NormalSkillLevel = 24,
              NumberOfSkillTargets = 25, ReverseRushLevel = 26, CurrentActionSkill = 27, CooldownSkill = 28, SourceSkill = 29,
              SkillTargetType = 30, SkillCooldownTurnModifiable = 31, SkillRequiredElementAmount = 32, ReactableSkill = 33, ArmyId = 34,
              CurrentSideOnField = 35, FactorCategory = 36, FactorOwnerInformation = 37, FactorTriggerType = 38, FactorTargetType = 39,
              FactorTargetTypeEnemy = 40, InnerFactor = 41, StatusEffectType = 42, StatusEffectCount = 43, StatusEffectRemovable = 44,
              StatusEffectId = 45, StatusEffectDurationTurn = 46, StatusEffectContinuationTurn = 47,
              StatusEffectDurationTurnModifiable = 48, StatusEffectLinked = 49, Morva = 50, MorvaDown = 51, MorvaPart = 52,
              MorvaPartType = 53, MorvaPartRare = 54, ModeLibra = 55, Avoidance = 56, Clone = 57, CharacterId = 58, ElapsedTurn = 59,
              FinalWave = 60, Complex = 61, ElementAmountElementBlast = 62, BattleType = 63, OnField = 64, Backup = 65, Hit = 66, Miss = 67,
              StatusStorage = 68, DownCount = 69, OverGLineCount = 70, SlaveCharacter = 71, SlaveCharacterCount = 72, CharacterClass = 73,
              StatusValueRankOrder = 74, StatusValueRateRankOrder = 75, CharacterSize = 76, FateBranchType = 77, StatusType = 78,
              EffectType = 79, NumberOfTargets = 80, Skills = 81, FatalWound = 82, ActionPublisher = 83);
};

// Built on the same plan as FACTOR, with category naming the test and unnamed parameters feeding
// it, but with five slots instead of ten.
struct BATTLECONDITION {
    CONSTANTS(None = 0);

    uint32_t uid = 0;
    // Same width as the parameters of FACTOR, so values can pass between the two without loss.
    // Index 5 and above is out of range.
    std::array<int64_t, 5> parameters{};
    // Four bytes here, two in FACTOR and one in MATCHCONDITION. Copying a category through the
    // narrowest of them would cut off anything above 255.
    uint32_t category = 0;
    uint8_t comparisonTarget = 0;
    // This flag and isNotCondition are separate bytes, so all four combinations can be stored.
    // Both are 0 by default, which gives neither.
    uint8_t isOrCondition = 0;
    uint8_t isNotCondition = 0;
    uint8_t storageTiming = 0;
};
// Four bytes of padding after uid, then 40 of parameters, then 4 + 4, which ends exactly at 56. A
// single extra byte would push the row to 64.
static_assert(sizeof(BATTLECONDITION) == 56);

// Gathers up to sixteen condition ids under one uid, so another row can refer to the whole set
// with a single number.
struct MATCHCONDITION {
    // Zero has a meaning of its own here, unlike a plain None: the id stands for no condition at
    // all, and code should treat it as such before it looks for a row.
    CONSTANTS(UNCONDITIONAL = 0);

    uint32_t uid = 0;
    // Fixed at sixteen slots. Zero equals BATTLECONDITION::None, so an unfilled slot names no
    // condition and has to be passed over rather than counted as a failed test.
    std::array<uint32_t, 16> conditions{};
    uint32_t targetMessageId = 0;
    // Not a BATTLECONDITIONCATEGORY; that numbering belongs to the single conditions in
    // BATTLECONDITION.
    uint8_t category = 0;
    uint8_t type = 0;
};
// The widest field has four bytes, so 74 is rounded up to 76 and not to 80. Two more byte fields
// would fit into that padding.
static_assert(sizeof(MATCHCONDITION) == 76);

namespace Accessor {
// All four rows have a uid, hence KeyedTable throughout. The objects are const and shared by all
// source files. A global in another file should not read them from its own constructor, since the
// order of dynamic initialization between source files is not fixed.
extern const KeyedTable<BATTLECONDITION> BattleCondition;
extern const KeyedTable<FACTOR> Factor;
extern const KeyedTable<MATCHCONDITION> MatchCondition;
extern const KeyedTable<STATUSEFFECT> StatusEffect;
}  // namespace Accessor

}  // namespace Orvane
