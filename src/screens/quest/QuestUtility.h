// The rules of quests, which all screens share that lead to one, choose for one or come from one.
#pragma once

#include "screens/quest/BiographyQuests.h"
#include "screens/quest/BoostEffects.h"
#include "screens/quest/QuestChecks.h"
#include "screens/quest/QuestCost.h"
#include "screens/quest/QuestDownloads.h"
#include "screens/quest/QuestMissions.h"
#include "screens/quest/QuestProgress.h"
#include "screens/quest/QuestRules.h"
#include "screens/quest/QuestStart.h"
