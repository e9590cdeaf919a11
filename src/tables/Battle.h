// Numbers of the battle rules, the computer's way of playing, the field and what enemies carry.
#pragma once

#include "tables/Record.h"

namespace Orvane {

// A rule number kept as data: uid tells which rule the row is for, and value holds the number
// itself, so balance can change in the table without touching code.
struct BATTLECONSTANT {
    // These are row ids, not the numbers of the rules. TurnLimitOnRaidBattle = 6001 names the row
    // whose value gives the limit; it does not mean 6001 turns. Damage rates and their caps are
    // separate rows eight ids apart: PoisonDamageRate is 3005 and PoisonMaximumDamage is 3013, and
    // the same step links the Flame, RagingFlame, DarkFlame, DeadlyPoison and Pain pairs.
    CONSTANTS(ElementAmountDefault = 1001, ElementEffectRateNormal = 1002, ElementEffectRateGood = 1003, ElementEffectRateBad = 1004,
              ElementGainBonusOnAttackEffectivityWeak = 1005, ElementGainBonusOnAttackEffectivityResist = 1006,
              ElementGainOnKillEnemy = 1007, ElementGainOnOverGLine = 1008, DamageBoostRateFromMorvaToMorva = 2001,
              DamageBoostRateFromCharacterToSubCore = 2002, DamageBoostRateFromMorvaToMainCore = 2003,
              DamageBoostRateFromMorvaOnMorvaDown = 2004, DamageBoostRateFromCharacterOnMorvaDown = 2005,
              DamageBoostRateBonusOnAllSubPartsBroken = 2006, DamageBoostRateOfNormalAttackOnPartBroken = 2007,
              SuccessRatePenaltyByBadConditionHitCount = 3001, FlameDamageRate = 3002, RagingFlameDamageRate = 3003,
              DarkFlameDamageRate = 3004, PoisonDamageRate = 3005, DeadlyPoisonDamageRate = 3006, PainDamageRate = 3007,
              SleepinessDamageBoostRate = 3008, DizzinessHitRatePenalty = 3009, FlameMaximumDamage = 3010, RagingFlameMaximumDamage = 3011,
              DarkFlameMaximumDamage = 3012, PoisonMaximumDamage = 3013, DeadlyPoisonMaximumDamage = 3014, PainMaximumDamage = 3015,
              FearHitRatePenalty = 3016, AbsoluteZeroDamageBoostRate = 3017, BattleCoefficient = 4001, HealRateOnBackupPerTurn = 4002,
              HealRateOnBackupPerTurnForQuestEnemy = 4003, CriticalRate = 4004, CriticalDamageBoostRate = 4005,
              ActionSpeedRandomMinimumRate = 4006, CashPointRequiredToContinue = 4007, SkillCooldownMaximumTurn = 4008,
              StatusEffectMessageDisplayPositionYOffsetForCharacter = 4009, StatusEffectMessageDisplayPositionYOffsetForMorwa = 5001,
              TurnLimitOnRaidBattle = 6001, EngravedMarkDamageBoostRateMorvaMainPart = 7001, EngravedMarkDamageBoostRateMorvaSubPart = 7002,
              EngravedMarkDamageBoostRateMorvaMainPartOnMorvaDown = 7003, TurnLimitOnAntBattle = 8001,
              ElementGainOnFriendKilledOnAntBattle = 8002, ElementGainOnKillEnemyOnAntBattle = 8003, SkillDetailDuration = 10001,
              RareDropRarity = 10002, TotalDamageDuration = 10003, SecondsToSkipElementBlastAutomatically = 20001,
              SecondsToShowCardOnSoulSymbolActivation = 20002, SecondsToWaitStatusEffectDirectionOnTurnBegin = 20003,
              SecondsToWaitZenbelDirectionOnTurnBegin = 20004, SecondsToWaitZenbelAnimationOnReverseRush = 20005);

    uint32_t uid = 0;
    // Signed and whole, so a rate cannot be stored here as a fraction.
    int32_t value = 0;
};
// Two four-byte fields make 8, which also shows that the constants above add nothing to an object.
// The check catches a changed size, but not two fields of equal width that trade places.
static_assert(sizeof(BATTLECONSTANT) == 8);

// Laid out like BATTLECONSTANT, yet a type of its own with its own numbering, so an id from one
// list must not be used with the other table.
struct AICONSTANT {
    // Some ids can be reached by counting, but the base differs. Reverse rush levels start at 0,
    // so level 3 is 101 + 3 = 104. Attack ranks start at 1, so rank 4 is 105 + 4 = 109, and a rank
    // of 0 would land on 105, which is BuffSkillSelectionRateLongStayOnField. Ranges take two
    // rows, such as ReverseRushLimitOnBuffMin and ReverseRushLimitOnBuffMax, and need two reads.
    CONSTANTS(TurnOfLongStay = 1, HealSkillTargetHPRateThreshold = 2, DebuffSkillTargetHPRateThreshold = 3,
              DebuffSkillTargetMorvaHPRateThreshold = 4, UnattackedSkillSelectionRateOnEnemyMorvaDown = 5,
              UnattackedSkillSelectionRateOnActivatedAttackBuffBySoulSymbol = 6, BuffSkillSelectionRateOnReverseRushLevel0 = 101,
              BuffSkillSelectionRateOnReverseRushLevel1 = 102, BuffSkillSelectionRateOnReverseRushLevel2 = 103,
              BuffSkillSelectionRateOnReverseRushLevel3 = 104, BuffSkillSelectionRateLongStayOnField = 105,
              BuffSkillTargetSelectionCoefficientAttackRank1 = 106, BuffSkillTargetSelectionCoefficientAttackRank2 = 107,
              BuffSkillTargetSelectionCoefficientAttackRank3 = 108, BuffSkillTargetSelectionCoefficientAttackRank4 = 109,
              BuffSkillTargetSelectionCoefficientDurationTurn1OnTargetedSelf = 110,
              BuffSkillTargetSelectionCoefficientDurationTurn2OnTargetedSelf = 111,
              BuffSkillTargetSelectionCoefficientDurationTurn3OnTargetedSelf = 112,
              BuffSkillTargetSelectionCoefficientDurationTurn4OnTargetedSelf = 113,
              BuffSkillTargetSelectionCoefficientOnTargetedExceptSelf = 114, ReverseRushRateOnEffectMatch = 201,
              ReverseRushLimitOnBadConditionMin = 202, ReverseRushLimitOnBadConditionMax = 203, ReverseRushRateOnBadConditionMin = 204,
              ReverseRushRateOnBadConditionMax = 205, ReverseRushLimitOnDebuffMin = 206, ReverseRushLimitOnDebuffMax = 207,
              ReverseRushRateOnDebuffMin = 208, ReverseRushRateOnDebuffMax = 209, ReverseRushLimitOnBuffMin = 210,
              ReverseRushLimitOnBuffMax = 211, ReverseRushRateOnBuffMin = 212, ReverseRushRateOnBuffMax = 213,
              ReverseRushLimitOnDeadMin = 214, ReverseRushLimitOnDeadMax = 215, ReverseRushRateOnDeadMin = 216,
              ReverseRushRateOnDeadMax = 217, ReverseRushRateOnMorvaCoreExposed = 218, AttackElementBlastDamageRank1 = 301,
              AttackElementBlastDamageRank2 = 302, AttackElementBlastDamageRank3 = 303, AttackElementBlastDamageRank4 = 304,
              PretendingDeadSkillUnselectionRateActionSpeedRank1 = 401, PretendingDeadSkillUnselectionRateActionSpeedRank2 = 402,
              PretendingDeadSkillUnselectionRateActionSpeedRank3 = 403, PretendingDeadSkillUnselectionRateActionSpeedRank4 = 404,
              PretendingDeadSkillUnselectionRateActionSpeedRank1OnTargetedOther = 405,
              PretendingDeadSkillUnselectionRateActionSpeedRank2OnTargetedOther = 406,
              PretendingDeadSkillUnselectionRateActionSpeedRank3OnTargetedOther = 407,
              PretendingDeadSkillUnselectionRateActionSpeedRank4OnTargetedOther = 408);

    uint32_t uid = 0;
    int32_t value = 0;
};
static_assert(sizeof(AICONSTANT) == 8);

struct CHARACTERAI {
    // Two kinds of number share this list: row ids without a prefix, and values for category that
    // start with Category_. None and Category_Invalid are both 0, so one switch cannot have a case
    // for each.
    CONSTANTS(None = 0, PlayerDefault = 10000001, EnemyDefault = 30000001, Category_Invalid = 0, Category_Normal = 1, Category_Plumble = 2,
              Category_Guardian = 3, Category_VorgathFirstAI = 4, Category_VorgathSecondAI = 5, Category_Cetus = 6,
              Category_SingleBuffTarget = 7);

    uint32_t uid = 0;
    // Twelve plain 64-bit slots without names of their own. Eight-byte alignment puts them at
    // offset 8, leaving four bytes of padding after uid.
    std::array<int64_t, 12> parameters{};
    // Zero is Category_Invalid, so a row that was never filled in does not pass for
    // Category_Normal.
    uint8_t category = 0;
};
// 8 + 12 * 8 = 104, then the category byte, rounded up to 112. A platform that aligns int64_t to
// four bytes would get 104 and stop here at compile time.
static_assert(sizeof(CHARACTERAI) == 112);

struct TEAMAI {
    // The category numbers are not those of CHARACTERAI. Category_VorgathFirstAI is 6 here and 4
    // there, where 6 means Category_Cetus. PlayerDefault and EnemyDefault have the same ids in
    // both structs, so an id alone does not tell which table it belongs to.
    CONSTANTS(None = 0, PlayerDefault = 10000001, EnemyDefault = 30000001, AntEnemyDefault = 30000002, Category_Invalid = 0,
              Category_Normal = 1, Category_Gemini = 2, Category_Ant = 3, Category_ElementBlast = 4, Category_Libra = 5,
              Category_VorgathFirstAI = 6);

    uint32_t uid = 0;
    // Eight slots against the twelve of CHARACTERAI, so code that walks both must take the length
    // from the array.
    std::array<int64_t, 8> parameters{};
    uint8_t category = 0;
};
static_assert(sizeof(TEAMAI) == 80);

struct BATTLEFIELD {
    // Default is 3, not 0. A zeroed id therefore means None and does not fall back to the default
    // field.
    CONSTANTS(None = 0, Default = 3, Ant = 9, GranWars = 20, ElevatorFirst = 64, ElevatorSecond = 78, ElevatorThird = 79, ep2 = 81);

    uint32_t uid = 0;
    // TableText is four bytes wide, too small to hold a name of free length in the row itself.
    TableText fileName;
};
static_assert(sizeof(BATTLEFIELD) == 8);

struct POSITIONPATTERN_POSITION {
    float x = 0;
    float y = 0;
    float z = 0;
};
static_assert(sizeof(POSITIONPATTERN_POSITION) == 12);

struct POSITIONPATTERN {
    // Places in the list follow no formula: S4Default is 4 and M1Default is 5, while S1M1Default
    // is 6. Use the names rather than working out an id from sizes and counts.
    CONSTANTS(None = 0, S1Default = 1, S2Default = 2, S3Default = 3, S4Default = 4, M1Default = 5, S1M1Default = 6, S2M1Default = 7,
              M2Default = 8, L1Default = 9, XL1Default = 10, MorvaVersusMorva = 1000, SizeSOffset = 10000, SizeMOffset = 10001,
              SizeLOffset = 10002, SizeXLOffset = 10003);

    uint32_t uid = 0;
    // Room for four places whatever memberCount says; unfilled ones stay at 0, 0, 0.
    std::array<POSITIONPATTERN_POSITION, 4> position{};
    float offsetFromCenter = 0;
    // Signed and independent of the array length, so a loop that uses it to index position has to
    // stay within 0 to 4.
    int32_t memberCount = 0;
};
// 4 + 4 * 12 + 4 + 4 = 60, with no padding, since every part is aligned to four bytes.
static_assert(sizeof(POSITIONPATTERN) == 60);

// The row holds nothing but a name, so a number such as BeginDown = 31 cannot be checked against a
// field of the row.
struct BATTLEDIRECTIONACTION {
    CONSTANTS(None = 0, DamageReflection = 30, BeginDown = 31, EndDown = 32, BeginDownSmall = 37, EndDownSmall = 38);

    TableText name;
};
static_assert(sizeof(BATTLEDIRECTIONACTION) == 4);

struct ENEMYSYMBOL_OPTIONBONUS {
    // The widest field comes first on purpose of size: with parameter ahead of it the struct would
    // grow from 16 to 24 bytes, and the three copies in ENEMYSYMBOL would grow with it.
    int64_t value = 0;
    uint32_t parameter = 0;
    uint8_t isFixed = 0;
};
static_assert(sizeof(ENEMYSYMBOL_OPTIONBONUS) == 16);

struct ENEMYSYMBOL {
    CONSTANTS(None = 0);

    uint32_t uid = 0;
    // Always three entries, used or not. They begin at offset 8, because the 64-bit value inside
    // each one needs that alignment.
    std::array<ENEMYSYMBOL_OPTIONBONUS, 3> optionBonus{};
    uint32_t symbolId = 0;
    uint8_t level = 0;
};
// 8 + 3 * 16 + 4 + 1 = 61, rounded up to 64 by the eight-byte alignment that the nested struct
// passes on.
static_assert(sizeof(ENEMYSYMBOL) == 64);

struct ENEMYZENBEL_DEFAULTABILITY {
    uint32_t abilityBase = 0;
    uint32_t value = 0;
};
static_assert(sizeof(ENEMYZENBEL_DEFAULTABILITY) == 8);

struct ENEMYZENBEL {
    CONSTANTS(None = 0);

    uint32_t uid = 0;
    uint32_t zenbelId = 0;
    uint32_t settingAbility = 0;
    // Id and value sit together in each entry, whereas defaultItemAbility below has ids alone.
    // Both have three slots, but nothing in the row ties equal indices together.
    std::array<ENEMYZENBEL_DEFAULTABILITY, 3> defaultAbility{};
    std::array<uint32_t, 3> defaultItemAbility{};
    uint8_t level = 0;
    // The four stats from here on are single bytes, so 255 is the highest each can store. Add them
    // in a wider type.
    uint8_t attack = 0;
    uint8_t defense = 0;
    uint8_t agility = 0;
    uint8_t special = 0;
};
// 48 bytes of four-byte parts and five single bytes make 53, padded to 56. Three more byte fields
// would fit in the padding without tripping this check.
static_assert(sizeof(ENEMYZENBEL) == 56);

namespace Accessor {
// The rows with a uid are reached through KeyedTable, and BATTLEDIRECTIONACTION, which has none,
// through RowTable. The word extern matters: a const object at namespace scope would otherwise
// belong to each source file separately.
extern const KeyedTable<AICONSTANT> AIConstant;
extern const KeyedTable<BATTLECONSTANT> BattleConstant;
extern const RowTable<BATTLEDIRECTIONACTION> BattleDirectionAction;
extern const KeyedTable<BATTLEFIELD> BattleField;
extern const KeyedTable<CHARACTERAI> CharacterAI;
extern const KeyedTable<ENEMYZENBEL> EnemyZenbel;
extern const KeyedTable<ENEMYSYMBOL> EnemySymbol;
extern const KeyedTable<POSITIONPATTERN> PositionPattern;
extern const KeyedTable<TEAMAI> TeamAI;
}  // namespace Accessor

}  // namespace Orvane
