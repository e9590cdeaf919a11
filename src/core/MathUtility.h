// The exact arithmetic of the rules: single precision, each operation rounded on its own.
#pragma once

#include "engine/Std.h"

namespace Orvane {

// Cuts a fraction off. Defined for every input: what is too large for the type gives its nearest value,
// what is not a number gives 0. Every conversion from a float to an integer goes through here.
template <std::integral Int = int32_t>
constexpr Int Truncate(double value) {
    constexpr double end = double(std::numeric_limits<Int>::max() / 2 + 1) * 2;
    if (value != value) return 0;
    if (value >= end) return std::numeric_limits<Int>::max();
    if (value <= double(std::numeric_limits<Int>::min())) return std::numeric_limits<Int>::min();
    return Int(value);
}

// Sums that may leave the range of their type.
template <std::integral Int>
constexpr Int WrappingAdd(Int a, std::type_identity_t<Int> b) {
    return Int(std::make_unsigned_t<Int>(a) + std::make_unsigned_t<Int>(b));
}
template <std::integral Int>
constexpr Int WrappingSubtract(Int a, std::type_identity_t<Int> b) {
    return Int(std::make_unsigned_t<Int>(a) - std::make_unsigned_t<Int>(b));
}
template <std::integral Int>
constexpr Int WrappingMultiply(Int a, std::type_identity_t<Int> b) {
    return Int(std::make_unsigned_t<Int>(a) * std::make_unsigned_t<Int>(b));
}

namespace MathUtility {

// With min above max, max wins.
constexpr int32_t Clamp(int32_t value, int32_t min, int32_t max) { return std::min(std::max(value, min), max); }
constexpr float ClampF(float value, float min, float max) { return std::min(std::max(value, min), max); }
constexpr float Clamp01(float value) { return ClampF(value, 0, 1); }
constexpr int32_t ClampInt(int64_t value) { return int32_t(std::clamp<int64_t>(value, INT32_MIN, INT32_MAX)); }

int32_t Lerp(int32_t from, int32_t to, float rate);
float Lerpf(float from, float to, float rate);

// Where an input lies between two others, carried over to the outputs; beyond them, the nearer output.
float LerpWithRateRange(int32_t input, int32_t inputMin, int32_t inputMax, float outputMin, float outputMax);
float LerpWithRateRangeF(float input, float inputMin, float inputMax, float outputMin, float outputMax);
int32_t LerpWithValueRange(int32_t input, int32_t inputMin, int32_t inputMax, int32_t outputMin, int32_t outputMax);
int32_t LerpWithValueRangeF(float input, float inputMin, float inputMax, int32_t outputMin, int32_t outputMax);

// Unbounded; equal limits give an infinity or no number.
float CalculateRateWithRange(int32_t value, int32_t min, int32_t max);
float CalculateRateWithRangeF(float value, float min, float max);
// The change of the output for each unit of the input.
float CalculateValueOnLerpWithRateRange(int32_t inputMin, int32_t inputMax, float outputMin, float outputMax);
float CalculateValueOnLerpWithRateRangeF(float inputMin, float inputMax, float outputMin, float outputMax);

int32_t CalculateDigit(int32_t number);
int32_t GetPercentageFromFloat(float rate);
constexpr float AdjustFloatingPointPrecision(float value) { return value + 0.0001f; }

// By chance, each index as often as its weight says; -1 when there is nothing to choose.
int32_t GetRandomIndex(std::span<const int32_t> weights);

}  // namespace MathUtility

}  // namespace Orvane
