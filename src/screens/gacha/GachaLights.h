// What the book shows before the prizes are seen. A light may tell less than the prize behind it; then it turns brighter on its
// way down.
#pragma once

#include "engine/Math.h"

namespace Orvane {

struct GachaData;

struct GachaLights {
    enum Tone { Normal, Rare, Rainbow };
    struct Light {
        Tone flying, falling;
    };

    explicit GachaLights(const GachaData& draw);

    std::vector<Light> lights;  // one for each result
    Tone book = Normal;         // what shines out of the pages
    int cheers = 0;             // how much whoever turns them makes of it

    static Color GetColor(Tone tone, float time);  // the brightest one changes with the time
};

}  // namespace Orvane
