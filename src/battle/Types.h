// The names of everything in a battle, and its own enumerations.
#pragma once

#include "core/MathUtility.h"
#include "data/BattleEnumerations.h"

namespace Orvane::Battle {

class Action;
class ActionContainer;
class ActionTarget;
class Arena;
class BadCondition;
class BattleLog;
class BattleRoot;
class Buff;
class Character;
class Command;
class CommandContainer;
class Condition;
class ContinuousSkill;
class Controller;
class DownProcessor;
class EffectActivator;
class Elements;
class Factor;
class IEffectContainer;
class Model;
class Morva;
class MorvaPart;
class ObjectConverter;
class Progress;
class Reaction;
class ReverseRush;
class Skill;
class Status;
class StatusEffect;
class StatusEffectFactor;
class StatusEffectHandler;
class Team;
class TeamStatusEffect;
class TeamStatusEffectFactor;
class ViewModel;
struct IInactivator;
class Zenbel;
struct ActionEffect;
struct ActionParameterCalculatorContainer;
struct Effect;

using Element = Orvane::Element;

// The states of a battle. The view goes through the same ones, later.
enum class StateId {
    None,
    Initialize,
    Begin,
    WaveBegin,
    WaveEnd,
    TurnBegin,
    TurnEnd,
    SelectCommand,
    RunCommand,
    Win,
    Lose,
    WipedOut,
    Continue,
    Resign,
    Result,
    SymbolActivate,
    GranSkillActivate,
    AntBonusActivate,
    RodBonusActivate,
    End,
};
std::string_view NameOf(StateId state);

// How far the offer to continue got when everyone had fallen.
enum class ContinueState { None, ShowDialog, SendRequest, ServerAccepted, PlayerDenied };

enum class StorageTiming { None, TurnBegin, TurnEnd, Slowest, BeforeHitOnSkill };

enum class TeamStatusType {
    None,
    ReverseRushLevel,
    TotalElementAmount,
    SurvivorsCount,
    SurvivorsCountOnField,
    SurvivorsCountOnFieldIncludeClone,
    DeadCount,
    DeadCountOnField,
};

enum class StatisticsType {
    None,
    TotalDamageCaused,
    TotalDamageTaken,
    DamageCausedCount,
    DamageTakenCount,
    CriticalCausedCount,
    CriticalTakenCount,
    KilledCount,
    SkillUsedCount,
    HealCausedCount,
    HealTakenCount,
    TurnElapsed,
    FactorActivationCount,
    StatuEffectCausedCount,
    StatuEffectTakenCount,
    DeadCount,
    WeakDamageCausedCount,
    WeakDamageTakenCount,
    ResistDamageCausedCount,
    ResistDamageTakenCount,
    SoulSymbolActivationCount,
    ActedCount,
};

enum class MarkingType { None, Archer, Wolf };
enum class OverlapedMarkingType { None, Voltage, EngravedMark, ShellMark, ValorArmor };
enum class ArmorType { None, BuffAppendant, DamageReduction, Guts };  // what an attack may ignore
enum class ReactionOrder { None, DamageReflection, AttackLink, Counter };
enum class ReferenceHPType { None, TurnBegin, BeforeHitOnSkill };
enum class ReferenceElementAmountType { None, Tidemark, BeforeHitOnSkill };
enum class FactorOwnerType { None, Skill, Symbol, Character };
enum class EffectType { None, Good, Bad };
enum class CommonEffectTiming { None, FinalHit };
enum class ChangeIdleConditionEvent { None, Heal };  // what ends such a look early

constexpr int32_t Infinity = 65535;  // of turns, limits and counts
constexpr int32_t MostHits = 1000;  // of one action; rows may say anything

// Effects land in a command, or in a group effect of one.
class IEffectContainer {
public:
    virtual void AddEffect(Effect* effect) = 0;
    virtual Command& command() = 0;

protected:
    ~IEffectContainer() = default;
};

}  // namespace Orvane::Battle
