// The skill points that the player is about to give a Zenbel. Nothing is spent before the player says so:
//
//     plan.Begin(*zenbel);
//     plan.Change(ZenbelPath::Attack, 1);
//     plan.Distribute(seed);
#pragma once

#include "data/ZenbelStrengthenUtility.h"

namespace Orvane {

class SkillPointPlan {
public:
    struct Path {
        int32_t given = 0, added = 0, limit = 0;
        int32_t Sum() const { return given + added; }
    };

    void Begin(const Data::Zenbel& newZenbel);  // nothing is planned yet

    bool CanAdd(ZenbelPath path) const { return free > 0 && (*this)[path].Sum() < (*this)[path].limit; }
    int32_t Change(ZenbelPath path, int32_t by);  // as far as it goes; answers how far that was
    void Distribute(uint32_t seed);               // all that are free, each to where it does the most good

    const Path& operator[](ZenbelPath path) const { return paths[size_t(path)]; }
    int32_t Count() const;  // planned
    int32_t free = 0;       // neither given nor planned

private:
    ZenbelPath FindBest(uint32_t seed) const;

    Data::Zenbel zenbel;
    std::array<Path, SkillPointPaths.size()> paths;
};

}  // namespace Orvane
