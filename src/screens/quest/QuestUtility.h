// The rules of quests that other screens ask for.
#pragma once

#include "core/Ordered.h"
#include "engine/Object.h"

namespace Orvane {
enum class DialogButton;
struct ConfirmationParam;
}

namespace Orvane::QuestUtility {

void ShowNotSystemReleasedDialog(uint32_t systemReleaseFlagId);  // tells what opens a feature
bool IsLastChapterCleared();                                     // of the story
bool IsSpecialStoryChapterId(uint32_t chapterId);
void RefleshTemporaryQuestData(bool skipCashClear);  // forgets the selected quest
// Plays the event's opening story when it is due, else goes on at once.
void MoveToSpecialQuestList(uint32_t eventId, Owner owner, std::function<void()> onScenarioSkipped);
bool IsScenarioOnStartQuestExist(uint32_t questId);  // a story before its battle
void StartQuest(uint32_t questId);                   // that story, then the battle

// Leaves those bundles of maps and titles that the quests need which the player can open.
void ApplyQuestDownloadFilter(OrderedSet<std::string>& bundleNames);

std::string GetRuleText(uint32_t questId);  // what a quest demands of a party
// A quest's three missions, from 0.
bool IsQuestMissionExist(uint32_t questId);
bool IsQuestMissionCleared(uint32_t questId, int index);
std::string GetQuestMissionMessage(uint32_t questId, int index);

// Playing the selected quest several times at once.
bool ConfirmOverAdventBoostSetting(uint32_t questId);  // there is enough for as many as the player chose
int32_t GetMaxQuestBoostCount(uint32_t questId);
bool ConfirmItemEnough(uint32_t questId);  // to play it once
std::vector<ConfirmationParam> GetConfirmationNotEnougthParams(uint32_t questId);  // what as many as chosen would consume
// The dialogs that ask before it starts: with enough, and with less than was chosen.
void OpenQuestConfirmationDialog(uint32_t questId, std::function<void(DialogButton)> onClick);
void OpenQuestConfirmationNotEnougthDialog(uint32_t questId, std::function<void(DialogButton)> onClick);

}  // namespace Orvane::QuestUtility
