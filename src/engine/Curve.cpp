/*
 * Draws a cubic between the two keys around a time, from their values and slopes.
 */
#include "engine/Curve.h"

namespace Orvane {

float Curve::Evaluate(float time) const {
    if (keys.empty()) return 0;
    auto next = std::ranges::upper_bound(keys, time, {}, &Key::time);
    if (next == keys.begin()) return keys.front().value;
    if (next == keys.end()) return keys.back().value;
    // `b` is the first key later than `time`, so `span` is above 0 even where keys share a time.
    const Key &a = next[-1], &b = *next;
    const float span = b.time - a.time, rise = b.value - a.value;
    const float out = a.outSlope * span, in = b.inSlope * span;
    if (!std::isfinite(out) || !std::isfinite(in)) return a.value;
    const float t = (time - a.time) / span;
    // At t = 1 the slopes cancel out and `rise` is left, which gives `b.value`.
    return a.value + t * (out + t * (3 * rise - 2 * out - in + t * (out + in - 2 * rise)));
}

const std::shared_ptr<const Curve>& Curve::Straight() {
    static const auto curve = std::make_shared<const Curve>(Curve{{{0, 0, 0, 1}, {1, 1, 1, 0}}});
    return curve;
}

}  // namespace Orvane
