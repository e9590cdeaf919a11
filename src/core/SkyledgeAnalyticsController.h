// Six moments that an analytics service counts, each once in a player's life.
#pragma once

#include "engine/Std.h"

namespace Orvane {

enum class AnalyticsFlag {
    AB_FIRST_DOWNLOAD_BEGIN,
    AB_FIRST_DOWNLOAD_COMPLETE,
    AB_TUTORIAL_DOWNLOAD_BEGIN,
    AB_TUTORIAL_DOWNLOAD_COMPLETE,
    FIRST_GACHA_BEGIN,
    FIRST_GACHA_COMPLETE,
    ANALYTICS_FLAG_END,
};

namespace SkyledgeAnalyticsController {

void InitializeSkyledgeAnalytics(const std::string& uuid);
bool SetAnalyticsFlag(AnalyticsFlag flag);  // false: nothing was sent, since the service is not there yet

}  // namespace SkyledgeAnalyticsController

}  // namespace Orvane
