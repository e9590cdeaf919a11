// A gain that counts up before the player's eyes within a second, past all the levels that it reaches. The player
// is told of those afterwards, or on the way.
#pragma once

#include "engine/Std.h"

namespace Orvane {

class CountUp {
public:
    static constexpr int64_t PointAtMax = INT32_MAX;  // where a level would begin that there is not
    using GetPoints = std::function<int64_t(int32_t level)>;  // at which a level begins

    CountUp() = default;
    CountUp(int32_t level, int64_t start, int64_t gained, GetPoints getPoints, int32_t highestLevel = INT32_MAX);

    bool Advance(float seconds);  // true: a level was reached
    bool Skip() { return Advance(1); }
    bool IsEnd() const { return progress >= 1; }
    bool IsMax() const { return nextLevelPoints == PointAtMax; }

    int32_t currentLevel = 0;  // that the player knows of
    int32_t revisedLevel = 0;  // that the count has reached
    bool IsLevelUp() const { return currentLevel != revisedLevel; }

    int64_t gained() const { return gain; }
    float CalculateGaugeRate() const;
    int64_t GetRemaining() const;  // to the next level; 0 at the highest

private:
    int64_t GetPointsNow() const { return start + int64_t(double(gain) * double(progress)); }
    void Enter(int32_t level);

    GetPoints getPoints;
    int64_t start = 0, gain = 0, levelPoints = 0, nextLevelPoints = PointAtMax;
    int32_t highestLevel = INT32_MAX;  // the gauge still fills there
    float progress = 1;
};

}  // namespace Orvane
