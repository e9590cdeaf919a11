// Whom a target type means.
#pragma once

#include "battle/actors/StatusEffectContainer.h"

namespace Orvane::Battle {

bool TargetsEnemy(TargetType type);
bool TargetsFriend(TargetType type);
bool IsSelectable(TargetType type);
bool IsSingleTarget(TargetType type);
int ToMaxNumberOfTargets(TargetType type);
bool Contains(TargetType type, TargetType another);  // what the one reaches, the other would too
TargetType AppendRandomTarget(TargetType type, int32_t number);

namespace TargetUtility {
using Targets = std::vector<Character*>;

// None: it cannot be aimed. An empty list: nobody was left of it.
std::optional<Targets> CreateTargetList(Character& character, TargetType type, Character* mainTarget, Condition* condition,
                                        MtRandom& random, const Targets* actionTargets);
std::optional<Targets> SelectAtRandom(Character& character, const Targets& population, int count, MtRandom& random, Condition* condition);
Character* SelectSingleAtRandom(const Targets& population, MtRandom& random);
bool IsDownedMorvaSubPart(const Character& character);
Targets RemoveOverlappedMorvaCharacterFromList(const Targets& list);  // one part of each Morva

// All parts of the character's Morva, or the character alone.
using Process = std::function<void(Character& character)>;
void ProcessAllMorvaParts(Character& character, const Process& process);
void ProcessActiveMorvaParts(Character& character, Individuality individuality, const Process& process);
void ProcessAllMorvaPartsWithIndividuality(Character& character, Individuality individuality, const Process& process);
}  // namespace TargetUtility

namespace BattleActionTimingUtility {
constexpr bool IsReady(ActionTiming timing) { return timing == ActionTiming::ReadyPlayer || timing == ActionTiming::ReadyEnemy; }
ActionTiming AdjustTimingBySkill(const Skill& skill, ActionTiming timing);
}  // namespace BattleActionTimingUtility

namespace BadConditionUtility {
constexpr bool IsValid(BadConditionType type) { return type > BadConditionType::None && type < BadConditionType::MaxPlusOne; }
bool CanOverwrite(BadConditionType newType, BadConditionType currentType);
}  // namespace BadConditionUtility

}  // namespace Orvane::Battle
