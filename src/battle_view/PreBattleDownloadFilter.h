// Which bundles a battle needs: those of its units and fields, and no others of these kinds.
#pragma once

#include "core/Ordered.h"

namespace Orvane {

namespace Data {
class Battle;
}

class PreBattleDownloadFilter {
public:
    explicit PreBattleDownloadFilter(const Data::Battle& battle) : battle(battle) {}

    void Remove(OrderedSet<std::string>& bundleNames) const;  // films of units and fields that are not in the battle
    void Add(OrderedSet<std::string>& bundleNames) const;     // all that its units look and sound like

private:
    const Data::Battle& battle;
};

}  // namespace Orvane
