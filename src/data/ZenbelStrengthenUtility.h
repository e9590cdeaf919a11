// What a Zenbel learns as it grows. Its levels lead along one path, and the skill points that the player gives it along four others; each path has
// thresholds at which it learns an ability.
//
//     for (const ZENBELSTATUS_ABILITIES& next : ZenbelStrengthenUtility::GetThresholds(zenbel, ZenbelPath::Attack))
//         if (zenbel.abilityPointAttack < int64_t(next.required_point)) …  // still to come
#pragma once

#include "core/Ordered.h"
#include "data/Zenbel.h"

namespace Orvane {

struct ZENBELSTATUS_ABILITIES;

enum class ZenbelPath { Attack, Defense, Agility, Special, Level };
inline constexpr std::array SkillPointPaths = {ZenbelPath::Attack, ZenbelPath::Defense, ZenbelPath::Agility, ZenbelPath::Special};

namespace ZenbelStrengthenUtility {

using Data::Zenbel, Data::ZenbelAbility;
using Abilities = std::vector<ZenbelAbility>;

// --- The paths
int32_t GetPoints(const Zenbel& zenbel, ZenbelPath path);  // how far it has come: its level, or the points that it was given
int32_t GetPointLimit(const Zenbel& zenbel, ZenbelPath path);
int32_t GetFreePoints(const Zenbel& zenbel);  // not given to any path
int32_t GetTotalPoints(int32_t level);
std::span<const ZENBELSTATUS_ABILITIES> GetThresholds(const Zenbel& zenbel, ZenbelPath path);  // ascending

// --- What it can do. Abilities that it owns come with the values that they have reached, others with those that they begin with.
Abilities GetZenbelAbilityList(const Zenbel& zenbel);  // now and ever, by their ids
Abilities GetUnableAbilityList(const Zenbel& zenbel);  // not yet
Abilities GetLevelAbilityList(const Zenbel& zenbel);  // not yet, for want of levels
Abilities GetEnableAbilityList(const Zenbel& zenbel);  // by its skill points
Abilities GetNewAbility(const Zenbel& zenbel);  // gained, and not yet seen by the player
Abilities GetUpdateAbility(const Zenbel& zenbel);  // raised, and not yet seen by the player
OrderedMap<uint32_t, int32_t> GetOtherZenbelAbilityKitIds(const Zenbel& zenbel);  // how many of each the player's others wear

// --- The stages in which an ability rises
uint32_t GetStageStep(uint32_t abilityUid);
bool IsAtMaximum(const ZenbelAbility& ability);
bool HasLearntAll(const Zenbel& zenbel);  // and each ability is at its maximum

float CalcFillAamount(float current, float limit);  // of a gauge; one without a limit is full

}  // namespace ZenbelStrengthenUtility
}  // namespace Orvane
