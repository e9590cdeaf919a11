// The enumerations that tables, saves and the server share, and the rules that need nothing else.
#pragma once

#include "engine/Std.h"

namespace Orvane {

enum class ArmyId { Neutral, Law, Chaos, All, Other };

// Any army other than Law gives Law, Neutral and All included.
constexpr ArmyId ToOppositeSide(ArmyId army) { return army == ArmyId::Law ? ArmyId::Chaos : ArmyId::Law; }
// All is a wildcard only as the condition; an army of All matches no condition but All.
constexpr bool IsMatch(ArmyId army, ArmyId condition) { return army == condition || condition == ArmyId::All; }

// The four real elements must stay 1 to 4 without gaps, since IsValid, ToIndex and the tables
// below rely on it. The codes from 10 on go through GetElementFromElementType first.
enum class Element {
    None,
    Fire,
    Water,
    Air,
    Earth,
    // What skills and factors say instead of an element.
    SameAsSelf = 10,
    SameAsTarget,
    SameAsActionAgent,
    SameAsActionTarget,
    Advantage = 20,
    Disadvantage,
    Indefinite = 254,
    All,
};

constexpr int ElementNum = 4;
constexpr bool IsValid(Element element) { return element >= Element::Fire && element <= Element::Earth; }
// Fire is 0 and Earth 3. None gives -1, so check IsValid before using the result as an index.
constexpr int ToIndex(Element element) { return int(element) - 1; }
constexpr Element GetElementFromIndex(int index) { return Element(index + 1); }

// Which element it is effective against, and which is effective against it.
constexpr Element GetDisadvantageElementAgainst(Element element) {
    // Indexed by the element's number, with slot 0 for None: Fire yields Air, Water yields Fire,
    // Air yields Water.
    constexpr Element against[] = {Element::None, Element::Air, Element::Fire, Element::Water, Element::None};
    return IsValid(element) ? against[int(element)] : Element::None;
}
constexpr Element GetAdvantageElementAgainst(Element element) {
    // The opposite direction: Fire yields Water, Water yields Air, Air yields Fire.
    constexpr Element against[] = {Element::None, Element::Water, Element::Air, Element::Fire, Element::Earth};
    return IsValid(element) ? against[int(element)] : Element::None;
}

enum class AttackEffectivity { Normal, Weak, Resist };  // how the target takes the attack

// Fire against Air is Weak, because Air's advantage element is Fire. Air against Fire fails that
// test, but Fire is the attacker's own advantage element, which makes it Resist. None or a code on
// either side gives Normal.
constexpr AttackEffectivity GetAttackEffectivityAgainst(Element attacker, Element target) {
    if (!IsValid(attacker) || !IsValid(target)) return AttackEffectivity::Normal;
    if (attacker == GetAdvantageElementAgainst(target)) return AttackEffectivity::Weak;
    return target == GetAdvantageElementAgainst(attacker) ? AttackEffectivity::Resist : AttackEffectivity::Normal;
}

// What a skill's or factor's element code means; `None` stands for a unit that is missing.
constexpr Element GetElementFromElementType(Element type, Element self, Element target, Element agent, Element actionTarget) {
    switch (type) {
        case Element::SameAsSelf: return self;
        case Element::SameAsTarget: return target;
        case Element::SameAsActionAgent: return agent;
        case Element::SameAsActionTarget: return actionTarget;
        // Advantage asks for the element that self is effective against, hence the call with the
        // opposite name: a Fire self gives Air here and Water for Disadvantage.
        case Element::Advantage: return GetDisadvantageElementAgainst(self);
        case Element::Disadvantage: return GetAdvantageElementAgainst(self);
        // Real elements and All pass through; Indefinite and unknown codes become None.
        default: return IsValid(type) || type == Element::All ? type : Element::None;
    }
}

enum class StatusEffectType { None, Buff, Debuff, BadCondition, Other };
constexpr bool IsBadEffect(StatusEffectType type) { return type == StatusEffectType::Debuff || type == StatusEffectType::BadCondition; }

// Flame to AbsoluteZero are 1 to 15, in step with the resistance rates 101 to 115 of StatusType. A
// condition added before MaxPlusOne needs that range to grow with it.
enum class BadConditionType {
    None,
    Flame,
    Frostbite,
    Paralysis,
    Dizziness,
    Poison,
    Sleepiness,
    ElementBlock,
    ActionCancel,
    RagingFlame,
    DeadlyPoison,
    Confusion,
    DarkFlame,
    Fear,
    Pain,
    AbsoluteZero,
    MaxPlusOne,
    All = 100,
};

enum class ResistanceType { None, Curse, MaxPlusOne };
constexpr bool IsValid(ResistanceType type) { return type == ResistanceType::Curse; }
constexpr int ToIndex(ResistanceType type) { return int(type) - 1; }

// GetFixedStatusValueString takes a type up to ElementEffectRateBadReduction for a rate unless its
// switch names it, so the place of a new type matters.
enum class StatusType {
    None,
    HP,
    Attack,
    Defense,
    Agility,
    ElementPower,
    ElementGainRate,
    ElementAmount,
    ElementAmountTotal,
    Avoidance,
    Hit,
    DealingDamageBoostRate,
    ReceivingDamageReductionRate,
    CriticalRateBoost,
    CriticalPowerBoostRate,
    BadConditionSuccessRateBoost,
    BadConditionResistanceRateBoost,
    ElementGainValue,
    ElementEffectRateGoodBoost,
    ElementEffectRateGoodReduction,
    ElementEffectRateBadBoost,
    ElementEffectRateBadReduction,
    // One for each bad condition, then one for each resistance type.
    FlameResistanceRate = 101,
    AbsoluteZeroResistanceRate = 115,
    CurseResistanceRate = 200,
};

// Values between the two named ends count although they have no enumerator: 103 is the rate for
// Paralysis, as 103 - 100 = 3.
constexpr bool IsBadConditionResistanceRate(StatusType type) {
    return type >= StatusType::FlameResistanceRate && type <= StatusType::AbsoluteZeroResistanceRate;
}
constexpr bool IsResistanceRate(StatusType type) { return type == StatusType::CurseResistanceRate; }
constexpr BadConditionType ConvertToBadConditionType(StatusType type) {
    return IsBadConditionResistanceRate(type) ? BadConditionType(int(type) - 100) : BadConditionType::None;
}
constexpr ResistanceType ConvertToResistanceType(StatusType type) {
    // 200 - 199 = 1, which is Curse.
    return IsResistanceRate(type) ? ResistanceType(int(type) - 199) : ResistanceType::None;
}
// How a buff of a fixed value is shown; none for those that have no number.
std::optional<std::string> GetFixedStatusValueString(StatusType type, int32_t value);

enum class CommonEffectType {
    None,
    Buff,
    Debuff,
    Heal,
    Mark,
    FatalWound,
    Voltage,
    PartBroken,
    EngravedMark,
    Hit,
    ContinuousDamageBoost,
    Curse,
    Shield,
    DarkAura,
    Floating,
    ValorArmor,
    BlueFlame,
    AwakeningDarkAura,
    BonusBuff,
    BonusDebuff,
    BrokenShield,
    AwakeningGoldenAura,
    Num,
};
// None and Num lie outside, which leaves indices 0 to 20 for the 21 real types.
constexpr bool IsValid(CommonEffectType type) { return type > CommonEffectType::None && type < CommonEffectType::Num; }
constexpr int ToIndex(CommonEffectType type) { return int(type) - 1; }

enum class Period { None, Turn, Wave, Battle, TurnResetOnActionPublished, Action, PreviousTurn };
constexpr int ToIndex(Period period) { return int(period) - 1; }

// When a story plays.
enum class PlayTiming {
    None,
    StartQuest,
    FinishQuest,
    BeginWave,
    EndWave,
    ScenarioOnly,
    Retreat,
    TestMode,
    Tutorial,
    TutorialFade,
    TutorialSkippable,
    Gacha,
    SpecialQuestOpening,
    Bonding,
    ScenarioOnlyInMenu,
    // This name and the next share the number of ScenarioOnlyInMenu, so code cannot tell the three
    // apart and a switch may list just one.
    Recollection = ScenarioOnlyInMenu,
    GranWars = ScenarioOnlyInMenu,
};
// Relies on StartQuest to EndWave standing next to each other in the enumeration.
constexpr bool IsQuestTiming(PlayTiming timing) { return timing >= PlayTiming::StartQuest && timing <= PlayTiming::EndWave; }
constexpr bool IsBattleTiming(PlayTiming timing) { return timing == PlayTiming::BeginWave || timing == PlayTiming::EndWave; }
constexpr bool IsTutorialFadeTiming(PlayTiming timing) {
    return timing == PlayTiming::TutorialFade || timing == PlayTiming::TutorialSkippable;
}
constexpr bool IsTutorialTiming(PlayTiming timing) { return timing == PlayTiming::Tutorial || IsTutorialFadeTiming(timing); }

// Counted from Capricorn as 1. GetAriesOriginNumber turns the circle: Aries 4 - 3 = 1, Sagittarius
// 12 - 3 = 9, Capricorn 1 + 9 = 10, Pisces 3 + 9 = 12.
enum class ZodiacSign {
    None,
    Capricorn,
    Aquarius,
    Pisces,
    Aries,
    Taurus,
    Gemini,
    Cancer,
    Leo,
    Virgo,
    Libra,
    Scorpio,
    Sagittarius,
};
// Its place in the circle that starts with Aries as 1.
constexpr int GetAriesOriginNumber(ZodiacSign sign) { return sign >= ZodiacSign::Aries ? int(sign) - 3 : int(sign) + 9; }

}  // namespace Orvane
