// Which units a quest's rule, a campaign or a symbol is meant for: a row of the `MatchCondition` table.
#pragma once

#include "engine/Std.h"

namespace Orvane {
enum class Element;
}

namespace Orvane::Data {

class Character;

struct MatchCondition {
    uint32_t tableId = 0;

    bool isValid() const;
    bool IsMatch(const Character& target) const;
    bool IsMatch(uint32_t characterId, Element element) const { return IsMatch(characterId, element, 0); }

private:
    bool IsMatch(uint32_t characterId, Element element, int depth) const;
};

}  // namespace Orvane::Data
