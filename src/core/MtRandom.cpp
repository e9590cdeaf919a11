/*
 * Draws random numbers with the Mersenne Twister MT19937. The state of 624 words is filled from
 * the seed when first needed, and a key is mixed into it at once by the constructor. Each call of
 * Rand renews one word and steps on, and the other draws are built on Rand, so the order and
 * number of calls decide what follows.
 */
#include "core/MtRandom.h"

#include "core/MathUtility.h"

namespace Orvane {

namespace {

constexpr uint32_t MT_RANDOM_N = 624;
constexpr uint32_t MT_RANDOM_M = 397;
constexpr uint32_t MT_MATRIX_A = 0x9908B0DF;
constexpr uint32_t MT_UPPER_MASK = 0x80000000;
constexpr uint32_t MT_LOWER_MASK = 0x7FFFFFFF;
constexpr double MT_RANDOM_MAX_INV = 0x1p-32;

uint32_t Mix(uint32_t word) { return word ^ (word >> 30); }

}  // namespace

MtRandom::MtRandom(std::span<const uint32_t> key) : seed(19650218) {
    if (key.empty()) throw std::out_of_range("a random source needs a key");
    State& word = Words();
    uint32_t i = 1;
    auto next = [&] {
        if (++i < MT_RANDOM_N) return;
        // Word 0 takes over the last word before the round starts again at 1, because each step
        // mixes in the word before it.
        word[0] = word[MT_RANDOM_N - 1];
        i = 1;
    };
    for (size_t step = 0; step < std::max<size_t>(MT_RANDOM_N, key.size()); ++step) {
        size_t at = step % key.size();
        word[i] = (word[i] ^ (Mix(word[i - 1]) * 1664525)) + key[at] + uint32_t(at);
        next();
    }
    for (uint32_t step = 1; step < MT_RANDOM_N; ++step) {
        word[i] = (word[i] ^ (Mix(word[i - 1]) * 1566083941)) - i;
        next();
    }
    // Sets the top bit so that the state cannot be all zeros, from which only zeros would follow.
    word[0] = 0x80000000;
}

MtRandom& MtRandom::operator=(const MtRandom& other) {
    if (this == &other) return *this;
    // Copies the state itself, so both sources go on with the same numbers without disturbing each
    // other.
    words = other.words ? std::make_unique<State>(*other.words) : nullptr;
    seed = other.seed;
    index = other.index;
    return *this;
}

uint32_t MtRandom::GetSeed() const { return words ? (*words)[0] : seed; }

MtRandom::State& MtRandom::Words() {
    if (!words) {
        // The words can start unset because the lines below fill each of them.
        words = std::make_unique_for_overwrite<State>();
        State& word = *words;
        word[0] = seed;
        for (uint32_t i = 1; i < MT_RANDOM_N; ++i) word[i] = 1812433253 * Mix(word[i - 1]) + i;
    }
    return *words;
}

uint32_t MtRandom::Rand() {
    State& word = Words();
    uint32_t i = index;
    uint32_t j = i + 1 < MT_RANDOM_N ? i + 1 : 0;
    // The word 397 places on, around the end: from 227 it is word 0.
    uint32_t k = i < MT_RANDOM_N - MT_RANDOM_M ? i + MT_RANDOM_M : i + MT_RANDOM_M - MT_RANDOM_N;
    uint32_t y = (word[i] & MT_UPPER_MASK) | (word[j] & MT_LOWER_MASK);
    uint32_t drawn = word[i] = word[k] ^ (y >> 1) ^ (y & 1 ? MT_MATRIX_A : 0);
    index = j;
    // From here on only the result is scrambled; the state keeps the word as it was stored.
    drawn ^= drawn >> 11;
    drawn ^= (drawn << 7) & 0x9D2C5680;
    drawn ^= (drawn << 15) & 0xEFC60000;
    return drawn ^ (drawn >> 18);
}

// Can reach 1: the largest draws round up to 2^32 as a float.
float MtRandom::Unit() { return float(Rand()) * float(MT_RANDOM_MAX_INV); }

float MtRandom::RandF(float max) { return Unit() * max; }

bool MtRandom::RandBool() { return (Rand() & 1) == 0; }

// Rates of 1 and more, of 0 and less, and what is not a number are answered without a draw, so
// they leave the sequence where it was.
bool MtRandom::RandBoolWithRate(float trueRate) {
    if (trueRate >= 1) return true;
    if (!(trueRate > 0)) return false;
    return Unit() <= trueRate;
}

float MtRandom::RangeF(float min, float max) {
    float scaled = (max - min) * Unit();
    return scaled + min;
}

// Leaves `max` out, as the factor stays below 1 in double precision: Range(0, 6) gives 0 to 5.
// Equal limits give `min` but still use up a draw.
int32_t MtRandom::Range(int32_t min, int32_t max) {
    int32_t width = WrappingSubtract(max, min);
    return WrappingAdd(min, Truncate(width * (Rand() * MT_RANDOM_MAX_INV)));
}

}  // namespace Orvane
