// The way from a chosen quest into its battle, and from its end into the next one like it.
#pragma once

#include "engine/Std.h"

namespace Orvane::Data {
class SupportCharacter;
}

namespace Orvane::QuestUtility {

int32_t CountRuns(uint32_t questId);                 // how often at once the player wants it, as a start request says it; 0: once
void StartQuest(uint32_t questId);                   // its story, then the battle, which the start request has brought
bool IsScenarioOnStartQuestExist(uint32_t questId);  // there is such a story

// The same quest again, at once, with those who fought. Their server ids, by their sides.
enum class RestartCondition { Ok, ItemCapacityOver, LackOfStamina };
RestartCondition CheckEnableRestart();
void RestartQuest(uint32_t battleIdForRestart, std::vector<int32_t> law, std::vector<int32_t> chaos,
                  std::shared_ptr<Data::SupportCharacter> supportCharacter);

void RefleshTemporaryQuestData(bool skipCashClear);  // forgets the selected quest, and unless told otherwise whose biography it is from

}  // namespace Orvane::QuestUtility
