// Points that rise before the player's eyes: in a second to the next level, then at once to the last one, and in another
// second through that.
#pragma once

#include "engine/Std.h"

namespace Orvane {

class GainRoll {
public:
    struct Levels {
        std::function<int64_t(int32_t level)> begins = {};  // with so many points
        int32_t highest = INT32_MAX;
    };
    GainRoll() = default;
    // `speed` is what the first second brings; 0: all.
    GainRoll(Levels levels, int64_t start, int32_t gain, float speed = 0, bool leaps = true);

    void Update(float deltaTime);
    bool HasEnded() const { return hasEnded; }  // a frame after the last point
    int32_t GetLevel() const { return level; }
    float GetFill() const;  // of the level

private:
    int32_t FindLevel() const;
    int64_t GetPoints() const { return start + int64_t(rolled); }

    Levels levels;
    int64_t start = 0;
    int32_t gain = 0, level = 1;
    float speed = 0, rolled = 0;
    bool leaps = true, hasEnded = true;
};

}  // namespace Orvane
