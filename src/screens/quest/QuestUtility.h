// The rules of quests that other screens ask for.
#pragma once

#include "engine/Object.h"

namespace Orvane::QuestUtility {

void ShowNotSystemReleasedDialog(uint32_t systemReleaseFlagId);  // tells what opens a feature
bool IsLastChapterCleared();                                     // of the story
bool IsSpecialStoryChapterId(uint32_t chapterId);
void RefleshTemporaryQuestData(bool skipCashClear);  // forgets the selected quest
// Plays the event's opening story when it is due, else goes on at once.
void MoveToSpecialQuestList(uint32_t eventId, Owner owner, std::function<void()> onScenarioSkipped);

}  // namespace Orvane::QuestUtility
