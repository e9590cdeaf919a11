/*
 * Keeps what the Zenbel wore at Begin beside what it would wear now, and answers its questions by
 * comparing the two. Put changes only `places`, so `before` remains the measure until the next
 * Begin.
 */
#include "screens/zenbel/AbilityPlan.h"

#include "tables/ZenbelAbility.h"

namespace Orvane {

using Data::ZenbelAbility;

void AbilityPlan::Begin(const Data::Zenbel& zenbel) {
    before = {};
    const auto& [special, additional] = std::tie(zenbel.abilities.statusAbilities, zenbel.abilities.itemAbilities);
    // Copies no more than there are places: five learnt abilities fill only 0 to 2, and with one,
    // places 1 and 2 stay empty.
    std::copy_n(special.begin(), std::min(special.size(), size_t(SpecialPlaces)), before.begin());
    std::copy_n(additional.begin(), std::min(additional.size(), size_t(Places - SpecialPlaces)), before.begin() + SpecialPlaces);
    places = before;
}

void AbilityPlan::Put(int place, const ZenbelAbility& ability) {
    const ZenbelAbility former = std::exchange(places[size_t(place)], ability);
    if (!ability.isValid()) return;
    // With A in place 0 and B in place 2, putting an ability of B's category into 0 moves A to 2.
    // A default ability does not move; place 2 is then emptied.
    for (int other = 0; other < Places; ++other) {
        ZenbelAbility& worn = places[size_t(other)];
        if (other != place && IsSpecial(other) == IsSpecial(place) && worn.Row().category == ability.Row().category)
            worn = former.isDefault ? ZenbelAbility() : former;
    }
}

bool AbilityPlan::HasChanged() const { return !std::ranges::equal(places, before, IsSame); }

bool AbilityPlan::BringsNew() const {
    // Searches from the back: if place 1 was filled and place 3 emptied, place 3 decides and the
    // answer is false.
    for (size_t place = Places; place-- > 0;)
        if (!IsSame(places[place], before[place])) return places[place].isValid();
    return false;
}

int AbilityPlan::FindFree() const {
    const auto free =
        std::find_if_not(places.begin(), places.begin() + SpecialPlaces, [](const ZenbelAbility& ability) { return ability.isValid(); });
    return free == places.begin() + SpecialPlaces ? 0 : int(free - places.begin());
}

bool AbilityPlan::Wears(const ZenbelAbility& ability) const {
    return std::ranges::any_of(places, [&](const ZenbelAbility& worn) { return IsSame(worn, ability); });
}

ZenbelStrengthenUtility::Abilities AbilityPlan::GetLost() const {
    ZenbelStrengthenUtility::Abilities lost;
    std::ranges::copy_if(before, std::back_inserter(lost),
                         [this](const ZenbelAbility& ability) { return ability.isDefault && !Wears(ability); });
    return lost;
}

}  // namespace Orvane
