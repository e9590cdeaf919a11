// What the cells of all lists of quests show.
#pragma once

#include "ui/element/UIElementObject.h"

namespace Orvane::QuestUtility {

bool IsNamedByCampaign(uint32_t questId);                                           // one runs for this very quest
void ShowFirstClearBonus(const UIElementObject& place, int copy, uint32_t questId);  // grey once it has been received

}  // namespace Orvane::QuestUtility
