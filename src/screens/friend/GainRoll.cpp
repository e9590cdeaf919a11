/*
 * Counts a gain up over time and tells the level and gauge fill for the points reached so far; an
 * update moves the points, then climbs from the current level.
 */
#include "screens/friend/GainRoll.h"

namespace Orvane {

GainRoll::GainRoll(Levels newLevels, int64_t start, int32_t gain, float firstSpeed, bool leaps)
    : levels(std::move(newLevels)),
      start(start),
      gain(std::max(gain, 0)),
      speed(firstSpeed > 0 ? firstSpeed : float(gain)),
      leaps(leaps),
      hasEnded(false) {
    level = FindLevel();
}

int32_t GainRoll::FindLevel() const {
    int32_t found = level;
    while (found < levels.highest && levels.begins(found + 1) <= GetPoints()) ++found;
    return found;
}

void GainRoll::Update(float deltaTime) {
    hasEnded = rolled >= float(gain);
    if (hasEnded) return;
    rolled = std::min(float(gain), rolled + speed * deltaTime);
    const int32_t before = std::exchange(level, FindLevel());
    if (level == before || !leaps) return;
    // Leaps to the final level and backs up by the points gained within it, which then take one
    // second: ending at 1030 in a level begun at 1000, it resumes at 1000.
    rolled = float(gain);
    level = FindLevel();
    speed = float(GetPoints() - levels.begins(level));
    rolled -= speed;
}

float GainRoll::GetFill() const {
    if (level >= levels.highest || !levels.begins) return 1;
    const int64_t begin = levels.begins(level), length = levels.begins(level + 1) - begin;
    return length > 0 ? std::clamp((float(start - begin) + rolled) / float(length), 0.f, 1.f) : 1;
}

}  // namespace Orvane
