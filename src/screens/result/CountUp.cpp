/*
 * Counts points from `start` up to `start` plus `gain`. Advance moves `progress` from 0 to 1, and
 * points, gauge and remainder are derived from it, while Enter fetches the bounds of each level
 * reached.
 */
#include "screens/result/CountUp.h"

namespace Orvane {

CountUp::CountUp(int32_t level, int64_t start, int64_t gained, GetPoints getPoints, int32_t highestLevel)
    : currentLevel(level),
      getPoints(std::move(getPoints)),
      start(start),
      gain(std::max<int64_t>(gained, 0)),
      highestLevel(highestLevel),
      progress(gain > 0 ? 0 : 1) {
    Enter(level);
}

void CountUp::Enter(int32_t level) {
    revisedLevel = level;
    levelPoints = getPoints(level);
    nextLevelPoints = getPoints(level + 1);
}

bool CountUp::Advance(float seconds) {
    if (IsEnd()) return false;
    progress = IsMax() ? 1 : std::min(progress + seconds, 1.0f);
    const int32_t before = revisedLevel;
    // A loop, since one step can pass several levels, as Skip does with a large gain. Where the
    // next level begins no higher than this one, the climb stops instead of running on.
    while (!IsMax() && revisedLevel < highestLevel && GetPointsNow() >= nextLevelPoints && nextLevelPoints > levelPoints)
        Enter(revisedLevel + 1);
    return revisedLevel != before;
}

float CountUp::CalculateGaugeRate() const {
    const int64_t span = nextLevelPoints - levelPoints;
    if (IsMax() || span <= 0) return 1;
    return float(std::clamp<double>(double(GetPointsNow() - levelPoints) / double(span), 0, 1));
}

int64_t CountUp::GetRemaining() const { return IsMax() ? 0 : std::max<int64_t>(nextLevelPoints - GetPointsNow(), 0); }

}  // namespace Orvane
