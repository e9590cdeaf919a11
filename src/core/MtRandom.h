// The reproducible random source of battles: a 32-bit Mersenne twister. A battle is replayed from its
// seed, so each call must draw as often as it says, on every machine.
#pragma once

#include "engine/Std.h"

namespace Orvane {

class MtRandom {
public:
    explicit MtRandom(uint32_t seed) : seed(seed) {}
    explicit MtRandom(std::span<const uint32_t> key);  // std::out_of_range when empty
    MtRandom(const MtRandom& other) { *this = other; }
    MtRandom(MtRandom&&) noexcept = default;
    MtRandom& operator=(const MtRandom& other);
    MtRandom& operator=(MtRandom&&) noexcept = default;

    void SetSeed(uint32_t newSeed) { *this = MtRandom(newSeed); }
    uint32_t GetSeed() const;  // the seed until the first draw, then the first word of the state

    // One draw each.
    uint32_t Rand();
    float RandF(float max);
    bool RandBool();
    float RangeF(float min, float max);
    int32_t Range(int32_t min, int32_t max);  // without max; `Range(n, n)` is n

    // Draws only for rates between 0 and 1.
    bool RandBoolWithRate(float trueRate);

private:
    using State = std::array<uint32_t, 624>;
    State& Words();
    float Unit();

    // Most sources are copied or dropped undrawn, so the words are made by the first draw.
    std::unique_ptr<State> words;
    uint32_t seed = 0;
    uint32_t index = 0;
};

}  // namespace Orvane
