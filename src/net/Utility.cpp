/*
 * Keeps the clock offset and three sets of timeouts in one shared singleton, and builds two
 * credential strings. `SetServerTime` stores the offset, and the time functions add it to the
 * device's clock, so until it is first set they give plain device time. The timeout accessors hand
 * out references into the same state, so a change made through one is seen by later callers.
 */
#include "net/Utility.h"

#include "core/MathUtility.h"
#include "core/Singleton.h"
#include "engine/Clock.h"

#include <openssl/evp.h>
#include <openssl/sha.h>

namespace Orvane::WebNetwork::Utility {

namespace {

struct NetworkState : Singleton<NetworkState> {
    int64_t offset = 0;  // seconds that the server's clock is ahead of the device's
    TimeoutLimits api{{30, 45, 60}};
    TimeoutLimits banner{{30, 45, 60}};
    TimeoutLimits asset{{120, 180, 240}};
};

}  // namespace

// With the device at 1000 and the server at 1060 the offset becomes 60, so at device time 1010 the
// server's time reads 1070. Zero or less leaves the earlier offset in place.
void SetServerTime(int64_t serverTime) {
    if (serverTime > 0) NetworkState::Instance().offset = WrappingSubtract(serverTime, Clock::UnixSeconds());
}

DateTime NowServerDateTime() { return {WrappingAdd(Clock::UnixSeconds(), NetworkState::Instance().offset)}; }
int64_t NowServerUnixTime() { return WrappingAdd(NowServerDateTime().seconds, Clock::LocalOffset(Clock::UnixSeconds())); }

DateTime ToLocalTime(int64_t seconds) { return {WrappingAdd(seconds, Clock::LocalOffset(seconds))}; }

// With the API defaults, retries 0, 1 and 2 give 30, 45 and 60 seconds; higher and negative counts
// give the last entry.
float TimeoutLimits::At(int32_t retryCount) const {
    return retryCount >= 0 && size_t(retryCount) < seconds.size() ? seconds[size_t(retryCount)] : seconds.back();
}

void TimeoutLimits::Replace(const std::vector<uint32_t>& fromServer) {
    std::vector<float> usable;
    for (uint32_t limit : fromServer)
        if (limit > 0) usable.push_back(float(limit));
    // Replaced only if a usable limit is left, because `At` calls `back()`, which needs a list
    // that is not empty.
    if (!usable.empty()) seconds = std::move(usable);
}

TimeoutLimits& TimeoutLimit() { return NetworkState::Instance().api; }
TimeoutLimits& BannerTimeoutLimit() { return NetworkState::Instance().banner; }
TimeoutLimits& AssetTimeoutLimit() { return NetworkState::Instance().asset; }

// The token goes first in the hashed text, the reverse of the parameter order. The 20 bytes of the
// digest become 40 lower-case hex digits.
std::string GetAuthKey(std::string_view sessionKey, std::string_view tokenKey) {
    const std::string text = std::string(tokenKey) + ":" + std::string(sessionKey);
    std::array<uint8_t, SHA_DIGEST_LENGTH> digest;
    SHA1(reinterpret_cast<const uint8_t*>(text.data()), text.size(), digest.data());
    std::string key;
    for (uint8_t byte : digest) key.append({"0123456789abcdef"[byte >> 4], "0123456789abcdef"[byte & 15]});
    return key;
}

std::string Authenticate(std::string_view user, std::string_view password) {
    const std::string text = std::string(user) + ":" + std::string(password);
    std::string encoded((text.size() + 2) / 3 * 4, '\0');
    // One byte more than the text, because `EVP_EncodeBlock` ends its output with a zero byte: 4
    // input bytes give (4 + 2) / 3 * 4 = 8 characters and need 9 bytes.
    std::vector<uint8_t> bytes(encoded.size() + 1);
    EVP_EncodeBlock(bytes.data(), reinterpret_cast<const uint8_t*>(text.data()), int(text.size()));
    std::copy_n(bytes.begin(), encoded.size(), encoded.begin());
    return "Basic " + encoded;
}

}  // namespace Orvane::WebNetwork::Utility
