/*
 * Interpolates between two outputs by where an input lies between two limits, and picks indexes by
 * weight. The ranged functions answer an input at or beyond a limit first, so equal limits never
 * reach the division. Between the limits a Calculate function gives the rate and Lerp or Lerpf
 * applies it. Integer differences wrap instead of overflowing, and integer results are cut by
 * Truncate.
 */
#include "core/MathUtility.h"

#include "engine/Random.h"

namespace Orvane::MathUtility {

// The change is cut toward zero before it is added, so the result leans toward `from`: Lerp(0, 10,
// 0.25) gives 2, but Lerp(10, 0, 0.25) cuts -2.5 to -2 and gives 8.
int32_t Lerp(int32_t from, int32_t to, float rate) { return WrappingAdd(from, Truncate(float(WrappingSubtract(to, from)) * rate)); }

float Lerpf(float from, float to, float rate) { return (to - from) * rate + from; }

float LerpWithRateRange(int32_t input, int32_t inputMin, int32_t inputMax, float outputMin, float outputMax) {
    if (input <= inputMin) return outputMin;
    if (input >= inputMax) return outputMax;
    return Lerpf(outputMin, outputMax, CalculateRateWithRange(input, inputMin, inputMax));
}

float LerpWithRateRangeF(float input, float inputMin, float inputMax, float outputMin, float outputMax) {
    if (input <= inputMin) return outputMin;
    if (input >= inputMax) return outputMax;
    return Lerpf(outputMin, outputMax, CalculateRateWithRangeF(input, inputMin, inputMax));
}

int32_t LerpWithValueRange(int32_t input, int32_t inputMin, int32_t inputMax, int32_t outputMin, int32_t outputMax) {
    if (input <= inputMin) return outputMin;
    if (input >= inputMax) return outputMax;
    return Lerp(outputMin, outputMax, CalculateRateWithRange(input, inputMin, inputMax));
}

int32_t LerpWithValueRangeF(float input, float inputMin, float inputMax, int32_t outputMin, int32_t outputMax) {
    if (input <= inputMin) return outputMin;
    if (input >= inputMax) return outputMax;
    return Lerp(outputMin, outputMax, CalculateRateWithRangeF(input, inputMin, inputMax));
}

float CalculateRateWithRange(int32_t value, int32_t min, int32_t max) {
    return float(WrappingSubtract(value, min)) / float(WrappingSubtract(max, min));
}

float CalculateRateWithRangeF(float value, float min, float max) { return (value - min) / (max - min); }

float CalculateValueOnLerpWithRateRange(int32_t inputMin, int32_t inputMax, float outputMin, float outputMax) {
    return (outputMax - outputMin) / float(WrappingSubtract(inputMax, inputMin));
}

float CalculateValueOnLerpWithRateRangeF(float inputMin, float inputMax, float outputMin, float outputMax) {
    return (outputMax - outputMin) / (inputMax - inputMin);
}

// Anything below 10 gives 1, negative numbers included; 1234 is divided three times and gives 4.
int32_t CalculateDigit(int32_t number) {
    int32_t digits = 1;
    for (; number >= 10; number /= 10) ++digits;
    return digits;
}

// The nudge away from zero makes up for rounding before the cut: a product of 28.99998 becomes 29
// and not 28, and -28.99998 becomes -29.
int32_t GetPercentageFromFloat(float rate) { return Truncate(rate * 100 + std::copysign(0.0001f, rate)); }

int32_t GetRandomIndex(std::span<const int32_t> weights) {
    int64_t total = std::accumulate(weights.begin(), weights.end(), int64_t(0));
    if (total <= 0) return -1;
    int64_t left = RandomBetween(1, total);
    for (size_t i = 0; i < weights.size(); ++i) {
        // With weights 2, 0, 3 a draw of 3 passes the first, leaving 1, passes the 0 and stops at
        // index 2. What is left is at least 1, so a weight of 0 is not chosen.
        if (weights[i] >= left) return int32_t(i);
        left -= weights[i];
    }
    return -1;
}

}  // namespace Orvane::MathUtility
