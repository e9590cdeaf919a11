// Applies the replies that make the model of the player: the login's, and those that keep its roots current.
// What a reply's lists mean for single collections is applied before, with every reply.
#pragma once

#include "engine/Std.h"

namespace Orvane {

struct ApiHomeNotice;
struct ApiHomePolling;
struct ApiQuestFinish;
struct ApiQuestRead;
struct ApiQuestSupportlist;
struct ApiRaidSupportlist;
struct ApiUserLogin;

namespace Global {

void ApplyLocalDataByApiUserLogin(const ApiUserLogin& api);
void ApplyBoostInfoByApiHomeNotice(const ApiHomeNotice& api);
void ApplyBoostInfoByApiHomePolling(const ApiHomePolling& api);
void ApplyQuestResult(const ApiQuestFinish& api);  // of a quest that was won
void ApplyQuestResult(const ApiQuestRead& api);    // of a story that was read
void ApplyLocalDataByApiQuestSupportList(const ApiQuestSupportlist& api);
void ApplyLocalDataByApiRaidSupportList(const ApiRaidSupportlist& api);

}  // namespace Global
}  // namespace Orvane
