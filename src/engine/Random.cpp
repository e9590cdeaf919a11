/*
 * Draws numbers for everyday chance from one shared counter, and identifiers straight from the
 * system. StartChance therefore makes the former repeat, but not the latter.
 */
#include "engine/Random.h"

#include <random>

#include <sys/random.h>

namespace Orvane {

namespace {

// A number that strides, and is scattered when it is read: every thread may take the next.
struct Chance {
    using result_type = uint64_t;
    static constexpr uint64_t min() { return 0; }
    static constexpr uint64_t max() { return UINT64_MAX; }

    uint64_t operator()() {
        // The one step that touches shared state; the scattering works on this thread's own copy.
        uint64_t bits = (stride += Stride);
        bits = (bits ^ bits >> 30) * 0xBF58476D1CE4E5B9;
        bits = (bits ^ bits >> 27) * 0x94D049BB133111EB;
        return bits ^ bits >> 31;
    }

    // Being odd, it leads the counter through all 64-bit values before one returns.
    static constexpr uint64_t Stride = 0x9E3779B97F4A7C15;
    std::atomic<uint64_t> stride{uint64_t(std::random_device{}()) << 32 | std::random_device{}()};
} chance;

}  // namespace

// The range must not be empty: first may equal last, but not exceed it.
int64_t RandomBetween(int64_t first, int64_t last) { return std::uniform_int_distribution<int64_t>(first, last)(chance); }

void StartChance(uint64_t from) { chance.stride = from; }

std::string MakeGuid() {
    std::array<uint8_t, 16> bytes;
    if (getrandom(bytes.data(), bytes.size(), 0) != ssize_t(bytes.size())) throw std::runtime_error("The system gives no random numbers.");
    // Only the upper half changes: 0x9B becomes 0x4B.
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
