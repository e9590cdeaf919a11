// Before a quest: may the player play it, and do they want to? A check that fails opens the dialog that says why; its
// caller only stops.
#pragma once

#include "core/DialogTypes.h"
#include "engine/Object.h"

namespace Orvane::QuestUtility {

bool ConfirmQuestPlayable(uint32_t questId, bool needCheckItemNum);  // all but the period
bool ConfirmOverRequiredPlayerRank(uint32_t questId);
enum class QuestPlayableCheckType { Default, NextRelease };  // the quest itself, or the next of its kind
bool ConfirmQuestReleased(uint32_t questId, QuestPlayableCheckType checkType = QuestPlayableCheckType::Default);
bool ConfirmOverQuestPeriod(uint32_t questId);  // these two also lead back to the quest screen
bool ConfirmOverSpecialQuestEventPeriod(uint32_t eventId);
void OpenOverQuestPeriodDialog();
int64_t GetSpecialQuestEventEndTime(uint32_t eventId);  // 0: unknown

// What the quest consumes, and whether the player wants it. Without a message it speaks to the current party.
void OpenQuestConfirmationDialog(uint32_t questId, Owner owner, DialogCallback onClick, std::string message = {});
void OpenQuestConfirmationNotEnougthDialog(uint32_t questId, Owner owner, DialogCallback onClick);  // fewer times than was chosen
// The one or the other, by what the player has chosen and can pay.
void OpenQuestStartDialog(uint32_t questId, Owner owner, DialogCallback onClick, std::string message = {});
std::string GetConfirmationMessage(uint32_t questId, int32_t averageLevel);
std::vector<ConfirmationParam> GetConfirmationParams(uint32_t questId);
std::string GetQuestCautionText(uint32_t questId);  // how often a lost battle may go on

// Tells what opens a feature that is still locked.
void ShowNotSystemReleasedDialog(uint32_t systemReleaseFlagId);
uint32_t GetQuestIdForUnlockSystemReleaseFlag(uint32_t systemReleaseFlagId);  // 0: none does

}  // namespace Orvane::QuestUtility
