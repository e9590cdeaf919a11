// The tips that the player may see while something loads.
#pragma once

#include "engine/Std.h"

namespace Orvane {

struct Tips {
    uint32_t uid = 0;

    int titleId() const;
    int textId() const;
    bool IsValid() const { return uid != 0; }
};

class TipsContainer {
public:
    static constexpr uint32_t InvalidUid = 0;
    static constexpr uint32_t DefaultUid = 1;  // shown when no other may be

    TipsContainer() { Update(); }
    void Update();
    Tips GetTipsAtRandom() const;

    std::vector<uint32_t> displayableTipsUids;
};

}  // namespace Orvane
