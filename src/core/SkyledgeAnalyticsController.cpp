/*
 * Events go straight into the device's list once initialisation has set the ready flag; before
 * that they are refused, not queued.
 */
#include "core/SkyledgeAnalyticsController.h"

#include "core/Singleton.h"
#include "engine/Device.h"

namespace Orvane::SkyledgeAnalyticsController {

void InitializeSkyledgeAnalytics(const std::string& uuid) {
    Device::Analytics& analytics = Singleton<Device>::Instance().analytics;
    analytics.userProperties["sign_up_method"] = "Google";
    analytics.userId = uuid;
    analytics.isReady = true;
}

bool SetAnalyticsFlag(AnalyticsFlag flag) {
    // The flag's value is the index, so both must keep the same order: FIRST_GACHA_BEGIN is 4.
    static constexpr const char* names[] = {
        "ab_first_download_begin",       "ab_first_download_complete", "ab_tutorial_download_begin",
        "ab_tutorial_download_complete", "first_gacha_begin",          "first_gacha_complete",
    };
    Device::Analytics& analytics = Singleton<Device>::Instance().analytics;
    // ANALYTICS_FLAG_END is 6, the size of the table, and is refused here.
    if (!analytics.isReady || size_t(flag) >= std::size(names)) return false;
    analytics.events.push_back({names[size_t(flag)], {}});
    return true;
}

}  // namespace Orvane::SkyledgeAnalyticsController
