// Stopwatches by name, to find out where time goes.
#pragma once

#include "engine/Std.h"

namespace Orvane::StopWatchUtility {

using Action = std::function<void(int64_t milliseconds)>;

// Starts a stopwatch, or starts it anew; the action is that of the first start.
void Begin(const std::string& key, Action finishAction = {});
void BeginForLimitOver(const std::string& key, int64_t limit, Action limitOverAction = {});
void BeginForProgressTime(const std::string& key);  // lets one that runs go on

void Update(const std::string& key);  // calls the limit's action, once for each start
void End(const std::string& key);

}  // namespace Orvane::StopWatchUtility
