// The server's clock as far as its replies tell, how long requests may take, and the key that proves who sends them.
#pragma once

#include "core/DateTime.h"

namespace Orvane::WebNetwork::Utility {

void SetServerTime(int64_t serverTime);  // with every reply, in Unix seconds; 0 says nothing
DateTime NowServerDateTime();            // UTC
// Ahead of Unix time by the device's time zone, so that `FromUnixTime` shows it as a local clock would.
int64_t NowServerUnixTime();

inline DateTime FromUnixTime(int64_t seconds) { return {seconds}; }
DateTime ToLocalTime(int64_t seconds);  // as a clock in the device's zone shows it
inline int64_t ToUnixTime(DateTime dateTime) { return dateTime.seconds; }

// Seconds without progress before a request is given up: more with each retry by the player.
struct TimeoutLimits {
    std::vector<float> seconds;
    float At(int32_t retryCount) const;
    void Replace(const std::vector<uint32_t>& fromServer);  // zeros would make every request fail: they are ignored
};
TimeoutLimits& TimeoutLimit();
TimeoutLimits& BannerTimeoutLimit();
TimeoutLimits& AssetTimeoutLimit();

inline constexpr int32_t AUTO_RETRY_COUNT_FOR_SERVER_API = 3;
inline constexpr int32_t AUTO_RETRY_COUNT_FOR_BANNER_TEXTURE = 3;
inline constexpr int32_t AUTO_RETRY_COUNT_FOR_ASSETBUNDLE = 3;

std::string GetAuthKey(std::string_view sessionKey, std::string_view tokenKey);
std::string Authenticate(std::string_view user, std::string_view password);  // for HTTP's basic authorisation

}  // namespace Orvane::WebNetwork::Utility
