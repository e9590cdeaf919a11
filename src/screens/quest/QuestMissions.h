// The three further goals that a quest may have, and what reaching them brings. The fourth reward is for all three.
#pragma once

#include "engine/Std.h"

namespace Orvane::QuestUtility {

constexpr int QuestMissionCount = 3;
constexpr int AllQuestMissions = -1;  // as an index

bool IsQuestMissionExist(uint32_t questId);
bool IsQuestMissionCleared(uint32_t questId, int index);
std::string GetQuestMissionMessage(uint32_t questId, int index);  // "": there is none
struct QuestMissionReward {
    uint32_t item = 0;  // 0: none
    uint32_t num = 0;
};
QuestMissionReward GetQuestMissionReward(uint32_t questId, int index);

}  // namespace Orvane::QuestUtility
