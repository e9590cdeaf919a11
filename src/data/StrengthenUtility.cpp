/*
 * Tells whether a unit can be raised in ability, rarity or potential, what that costs, and what
 * releasing it gives back. The checks on a unit look at its own state, while prices come from
 * table rows picked by its current level or rarity. What the player owns is compared only in
 * `Price`, in `FindPotentialUpType` and in the search for a second unit. The functions only read:
 * no unit is changed and nothing is spent.
 */
#include "data/StrengthenUtility.h"

#include "data/Character.h"
#include "data/DataUtility.h"
#include "data/ItemUtility.h"
#include "data/LocalData.h"
#include "tables/Character.h"
#include "tables/CharacterGrowth.h"

namespace Orvane::StrengthenUtility {
namespace {

constexpr int32_t LowestRarityToRaise = 3;

// The rows stand in the order of the rarities, from 1 on.
const CHARACTERRARELITY* FindRarity(int32_t rarity) {
    // Rarity 3 is found at index 2. Zero and below are turned away first, since the unsigned
    // subtraction would wrap around to a huge index.
    return rarity > 0 ? Accessor::CharacterRarelity.Find(uint32_t(rarity) - 1) : nullptr;
}

bool IsValid(const Character* unit) { return unit && unit->isValid(); }

// Comparing `serverId` keeps a unit from counting as its own material. Locked units and those in a
// set do not count either.
bool HasSecondUnit(const Character& unit) {
    return std::ranges::any_of(Data::LocalData::Instance().characters, [&](const auto& entry) {
        const Character& other = *entry.second;
        return other.serverId != unit.serverId && other.baseId() == unit.baseId() && !other.sellLock &&
               !DataUtility::IsSetCharacterAtLeast(uint32_t(other.serverId));
    });
}

}  // namespace

// An empty list counts as owned, so a price of sulmet alone depends only on the currency.
bool Price::HasItems() const {
    return std::ranges::all_of(items, [](const DataItem& item) { return ItemUtility::GetItemCount(item.itemId) >= item.num; });
}
bool Price::IsAffordable() const { return HasItems() && ItemUtility::GetGameCurrency() >= sulmet; }

bool CanAbilityUpCharacter(const Character* unit) { return IsValid(unit) && unit->abilityLevel < Character::MaxAbility; }
bool CanPotentialUpCharacter(const Character* unit) { return IsValid(unit) && unit->potential < Character::MaxPotential; }
bool CanRarityUpCharacter(const Character* unit) { return IsValid(unit) && FindNextRarity(*unit) && unit->isMaxLevel(); }

std::optional<Price> GetAbilityUpPrice(const Character& unit) {
    // Level 1 reads entry 0 of `abilityUp`. Both bounds are checked before the lookup, because a
    // level below 1 would wrap the index.
    if (unit.abilityLevel < 1 || !CanAbilityUpCharacter(&unit)) return {};
    const CHARACTERABILITYUPITEM* row = Accessor::CharacterAbilityUpItem.Find(unit.Row().abilityUp[size_t(unit.abilityLevel) - 1]);
    if (!row) return {};
    Price price{.items = {}, .sulmet = row->needSulmet};
    // Slots with item id 0 are empty and do not become part of the price.
    for (const auto& item : row->needItems)
        if (item.itemId) price.items.emplace_back(item.itemId, item.num);
    return price;
}

const CHARACTERRARELITY* FindNextRarity(const Character& unit) {
    // A unit of rarity 3 with a maximum of 5 gets the row of rarity 4; at 5, or below 3, it gets
    // none.
    return unit.rarity >= LowestRarityToRaise && unit.rarity < unit.maxRarity() ? FindRarity(unit.rarity + 1) : nullptr;
}

std::optional<Price> GetRarityUpPrice(const Character& unit) {
    const CHARACTERRARELITY* next = FindNextRarity(unit);
    // The cost of a step stands in the row of the rarity it leads to. Without a first item there
    // is no price, even if `CanRarityUpCharacter` is true.
    if (!next || next->needItems[0].ItemId == 0) return {};
    return Price{{{next->needItems[0].ItemId, next->needItems[0].num}}, next->needSulmet};
}

int64_t GetPotentialUpSulmet(const Character& unit, int32_t ofMaterial) {
    const CHARACTERRARELITY* row = FindRarity(unit.rarity);
    int64_t sum = 0;
    // Each step costs its own entry. Potential 1 with a material of 1 rises to 3, so entries 1 and
    // 2 are added up. At potential 4 no step is left and the sum is 0.
    for (int32_t step = std::max(unit.potential, 0); row && step < GetRaisedPotential(unit.potential, ofMaterial); ++step)
        sum += row->potentialSulmetList[size_t(step)];
    return sum;
}

std::optional<int32_t> FindPotentialUpType(const Character& unit) {
    // The currency is checked for a material of potential 0, which means a single step.
    if (!CanPotentialUpCharacter(&unit) || ItemUtility::GetGameCurrency() < GetPotentialUpSulmet(unit)) return {};
    // A second unit goes before the other ways, whatever items the player has.
    if (HasSecondUnit(unit)) return 0;
    const auto& types = Accessor::CharacterPotentialUp;
    const auto usable =
        std::ranges::find_if(types, [&](const auto& type) { return ItemUtility::CheckConditionExecutablePotentialUp(type.item, &unit); });
    return usable == types.end() ? std::nullopt : std::optional(int32_t(usable - types.begin()));
}

bool CanRelease(const Character& unit) {
    return !unit.sellLock && unit.Row().forbidSale != 1 && !DataUtility::IsSetCharacterAtLeast(uint32_t(unit.serverId));
}

std::vector<DataItem> GetReleaseItems(const std::vector<std::shared_ptr<Character>>& units) {
    std::vector<DataItem> items;
    for (const auto& unit : units) {
        const CHARACTERRARELITY* row = unit ? FindRarity(unit->rarity) : nullptr;
        if (!row) continue;
        for (const auto& part : row->breakItems) {
            if (part.ItemId == 0) continue;
            // Amounts of the same item are added up: two units that leave 5 each give one entry of
            // 10. Entries keep the order in which the items first appear.
            const auto known = std::ranges::find(items, part.ItemId, &DataItem::itemId);
            if (known == items.end()) items.emplace_back(part.ItemId, part.num);
            else known->num += part.num;
        }
    }
    return items;
}

}  // namespace Orvane::StrengthenUtility
