// Which units a quest's rule, a campaign or a symbol is meant for: a row of the `MatchCondition` table.
#pragma once

#include "engine/Std.h"

namespace Orvane::Data {

class Character;

struct MatchCondition {
    uint32_t tableId = 0;

    bool isValid() const;
    bool IsMatch(const Character& target) const { return IsMatch(target, 0); }

private:
    bool IsMatch(const Character& target, int depth) const;
};

}  // namespace Orvane::Data
