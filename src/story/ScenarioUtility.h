// Which story belongs to a quest and when, and who plays the player's own hero in it.
#pragma once

#include "engine/Std.h"

namespace Orvane {

enum class PlayTiming;

namespace ScenarioUtility {

constexpr int32_t NotBattleTiming = -1;  // any wave

bool IsValidId(uint32_t scenarioId);
std::vector<uint32_t> GetScenarioIdListInQuest(uint32_t questId);
uint32_t GetPlayableScenarioIdInQuest(uint32_t questId, PlayTiming timing, int32_t waveCount = NotBattleTiming);  // 0: there is none
std::vector<uint32_t> GetRecollectionScenarioIdListInQuest(uint32_t questId);  // those that can be played again
uint32_t GetHeroActorId(uint32_t baseActorId);  // others stay who they are

}  // namespace ScenarioUtility
}  // namespace Orvane
