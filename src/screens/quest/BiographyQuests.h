// The quests that tell a character's own story: three, then two of the fate branch. They open as the bond grows. And the
// stories with which events begin.
#pragma once

#include "engine/Object.h"

namespace Orvane::QuestUtility {

constexpr int32_t BiographyQuestCount = 5;
constexpr int32_t FateBranchQuestIndex = 3;  // of its first one

std::array<uint32_t, BiographyQuestCount> GetBiographyQuestIds(uint32_t characterBaseId);  // 0: none in that place
uint32_t GetBiographyCharacterBaseId(uint32_t questId);
uint32_t GetBondingScenarioId(uint32_t characterBaseId, uint32_t questId);
uint32_t GetFateBranchQuestId(uint32_t characterBaseId);

// What comes first is cleared and, for a biography, the bond is strong enough.
bool IsPlayableBiographyQuest(uint32_t questId, bool isIgnoreReleaseFlagBiographyQuest = false);
bool IsFateBranchQuestPlayable(uint32_t characterBaseId);
bool IsOverRequiredBondLevel(uint32_t questId);
bool IsBiographyQuestReleased(uint32_t characterBaseId, int32_t biographyQuestIndex);  // the biography is opened, and has that one
bool IsFateBranchQuestReleased(uint32_t characterBaseId);
bool IsBiographyQuestListUpTargetCharacter(uint32_t characterBaseId, bool isGotCharacter);
void ShowBiographyQuestConditionDialog(uint32_t characterBaseId);  // tells what the next one needs

// For whose fate branch a quest was chosen, if for anybody's. The screen that prepares the battle takes this over, and gives it
// back when the player returns.
class FateBranchChoice {
public:
    FateBranchChoice();
    void GiveBack() const;
    explicit operator bool() const { return userId != 0; }

private:
    int32_t userId;
    uint32_t baseIdBefore;
};

// Of these characters, those that wait to be played.
uint32_t GetPlayableBiographyQuestCount(const std::vector<int32_t>& characterBaseIds);

// Plays the event's opening story when it is due; the quest screen then opens anew at the event. Else goes on at once.
void MoveToSpecialQuestList(uint32_t eventId, Owner owner, std::function<void()> onScenarioSkipped);
void CallApiQuestReadSpecialScenario(uint32_t eventId);  // it was seen
bool ExistEventToSpecialQuest(uint32_t specialQuestId);

}  // namespace Orvane::QuestUtility
