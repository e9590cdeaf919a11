// What players have done, counted in one place: boards, daily and weekly goals and whatever else rewards deeds read it.
// Deeds are named as achievements name them.
//
//     Count(player, ACHIEVEMENTCATEGORY::CharacterBuild, unit.char_id);
//     GetProgress(player, ACHIEVEMENTCATEGORY::QuestClearByCategory, QUESTENUMERATION::TypeDaily, GetToday());
#pragma once

#include "sample/Player.h"

namespace Orvane::Sample {

void Count(Player& player, uint32_t deed, uint32_t what = 0, int64_t times = 1);  // `what`: a quest, a character
int64_t GetProgress(const Player& player, uint32_t category, uint32_t what = 0, int64_t since = 0);

NwoSidemenuNotice SumUpAchievements(const Player& player);

inline int64_t GetToday() { return Now() / Day * Day; }
inline int64_t GetThisWeek() { return Now() / Week * Week; }  // campaigns and raids change with it

}  // namespace Orvane::Sample
