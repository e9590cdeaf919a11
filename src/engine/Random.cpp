#include "engine/Random.h"

#include <random>

namespace Orvane {

namespace {

std::mt19937_64& Source() {
    static std::mt19937_64 source{std::random_device{}()};
    return source;
}

}  // namespace

int64_t RandomBetween(int64_t first, int64_t last) {
    return std::uniform_int_distribution<int64_t>(first, last)(Source());
}

void SeedRandom(uint64_t seed) { Source().seed(seed); }

}  // namespace Orvane
