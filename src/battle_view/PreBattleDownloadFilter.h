// Which bundles a battle needs: those of its units and fields, and no others of these kinds.
#pragma once

#include "core/Ordered.h"

namespace Orvane {

namespace Data {
class Battle;
class Party;
}  // namespace Data

// Everyone on both sides and in all waves, with those whom their factors may bring in, and whose core a Morva bears. `own`: the
// party that fights, which is not the current one when the battle was resumed.
OrderedSet<uint32_t> GetCharactersOfBattle(const Data::Battle& battle, const Data::Party* own);

class PreBattleDownloadFilter {
public:
    PreBattleDownloadFilter(const Data::Battle& battle, const Data::Party* own)
        : battle(battle), characters(GetCharactersOfBattle(battle, own)) {}

    void Remove(OrderedSet<std::string>& bundleNames) const;  // films of units and fields that are not in the battle
    void Add(OrderedSet<std::string>& bundleNames) const;     // all that its units look and sound like

private:
    bool IsOwnFilm(std::string_view bundleName) const;

    const Data::Battle& battle;
    const OrderedSet<uint32_t> characters;
};

}  // namespace Orvane
