// What it costs to play a quest, once or several times at once, and whether the player has that much.
#pragma once

#include "engine/Std.h"

namespace Orvane {
struct NwoBoostInfo;
struct QUEST_CONDITIONS;
}  // namespace Orvane

namespace Orvane::QuestUtility {

uint32_t GetQuestCostStamina(uint32_t questId);      // with the campaigns that run
float GetBoostStaminaReduceRate(uint32_t questId);   // by those campaigns, at most 1
bool IsBoostTargetQuest(const NwoBoostInfo& boostInfo, uint32_t questId);
bool IsNamedByCampaign(uint32_t questId);  // one runs for this very quest

// Those that can be played several times at once, as often as the player has chosen.
bool IsBoostQuest(uint32_t questId);
bool IsWantedSeveralTimes(uint32_t questId);               // by somebody who has cleared it
bool ConfirmOverAdventBoostSetting(uint32_t questId);      // there is enough for as many as chosen
bool ConfirmOverAdventBoostSettingOnce(uint32_t questId);  // for one
int32_t GetMaxQuestBoostCount(uint32_t questId);           // that can be paid

// Kinds of events.
bool IsAdventQuest(uint32_t questId);
bool IsRewardQuest(uint32_t questId);
bool IsPeriodLimitTreasureBossQuest(uint32_t questId);

// Items. Some are only consumed until the quest is cleared.
struct QuestItem {
    uint32_t id = 0;  // 0: none
    uint32_t num = 0;
};
QuestItem GetConfirmItem(uint32_t questId);
uint32_t FindMissingItem(uint32_t questId);  // 0: all are there
inline bool ConfirmItemEnough(uint32_t questId) { return FindMissingItem(questId) == 0; }
bool IsConsumeItem(uint32_t questId, const QUEST_CONDITIONS& condition);
uint32_t GetConsumedItem(uint32_t questId);  // the last that it would take now; 0: none

}  // namespace Orvane::QuestUtility
