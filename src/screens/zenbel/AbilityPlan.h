// What the player is about to put into the places of a Zenbel. The first three are for abilities that it has learnt, the others for kits:
//
//     plan.Begin(*zenbel);
//     plan.Put(0, ability);
//     plan.Put(3, {});       // takes out what is there
#pragma once

#include "data/ZenbelStrengthenUtility.h"

namespace Orvane {

class AbilityPlan {
public:
    static constexpr int SpecialPlaces = 3, Places = 5;
    static constexpr bool IsSpecial(int place) { return place < SpecialPlaces; }

    void Begin(const Data::Zenbel& zenbel);  // nothing has changed

    // No two places of a kind hold abilities of one category: what stood here changes places with it.
    void Put(int place, const Data::ZenbelAbility& ability);

    const Data::ZenbelAbility& operator[](int place) const { return places[size_t(place)]; }
    bool HasChanged() const;
    bool BringsNew() const;  // into the last place that has changed: what takes more than it brings is no feast
    int FindFree() const;    // a place for what it has learnt; the first one when all are taken
    bool Wears(const Data::ZenbelAbility& ability) const;
    ZenbelStrengthenUtility::Abilities GetLost() const;  // what it was born with cannot be set again

private:
    using List = std::array<Data::ZenbelAbility, Places>;
    static bool IsSame(const Data::ZenbelAbility& a, const Data::ZenbelAbility& b) {
        return a.uid == b.uid && a.abilityKitId == b.abilityKitId;
    }

    List before, places;
};

}  // namespace Orvane
