#include "engine/Random.h"

#include <random>

#include <sys/random.h>

namespace Orvane {

int64_t RandomBetween(int64_t first, int64_t last) {
    static std::mt19937_64 source{std::random_device{}()};
    return std::uniform_int_distribution<int64_t>(first, last)(source);
}

std::string MakeGuid() {
    std::array<uint8_t, 16> bytes;
    if (getrandom(bytes.data(), bytes.size(), 0) != ssize_t(bytes.size())) throw std::runtime_error("The system gives no random numbers.");
    bytes[6] = uint8_t((bytes[6] & 0x0F) | 0x40);  // marks it as random
    bytes[8] = uint8_t((bytes[8] & 0x3F) | 0x80);
    std::string text;
    for (size_t i = 0; i < bytes.size(); ++i) {
        if (i == 4 || i == 6 || i == 8 || i == 10) text += '-';
        for (int digit : {bytes[i] >> 4, bytes[i] & 15}) text += "0123456789abcdef"[digit];
    }
    return text;
}

}  // namespace Orvane
