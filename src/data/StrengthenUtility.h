// What it takes to raise a unit, and what one leaves that is released.
//
//     if (const auto price = StrengthenUtility::GetAbilityUpPrice(unit))   // none: there is nothing left to raise
//         GetElement(Btn_Content_Decide).SetButtonInteractable(price->HasItems());
#pragma once

#include "data/DataItem.h"

namespace Orvane {
struct CHARACTERRARELITY;
}

namespace Orvane::StrengthenUtility {

using Data::Character;
using Data::DataItem;

struct Price {
    std::vector<DataItem> items;  // how many of each
    int64_t sulmet = 0;

    bool HasItems() const;  // the player owns them
    bool IsAffordable() const;
};

// --- What is left to raise, whatever it costs. Nobody can be raised to anything.
bool CanAbilityUpCharacter(const Character* unit);
bool CanPotentialUpCharacter(const Character* unit);
bool CanRarityUpCharacter(const Character* unit);  // it has also reached its highest level

// --- The element blast
std::optional<Price> GetAbilityUpPrice(const Character& unit);

// --- Rarity, which lets it reach higher levels
const CHARACTERRARELITY* FindNextRarity(const Character& unit);  // none beyond the unit's highest
std::optional<Price> GetRarityUpPrice(const Character& unit);    // also before it has reached its highest level

// --- Potential: by another unit of its kind, which brings its own along, or by a doll
constexpr int32_t GetRaisedPotential(int32_t potential, int32_t ofMaterial) {
    constexpr int32_t Most = 4;
    return std::min(std::clamp(potential, 0, Most) + std::clamp(ofMaterial, 0, Most) + 1, Most);
}
int64_t GetPotentialUpSulmet(const Character& unit, int32_t ofMaterial = 0);
// What would do it now: a row of `CharacterPotentialUp`, whose row 0 stands for another unit.
std::optional<int32_t> FindPotentialUpType(const Character& unit);

// --- Release
bool CanRelease(const Character& unit);
std::vector<DataItem> GetReleaseItems(const std::vector<std::shared_ptr<Character>>& units);  // one entry for each item

}  // namespace Orvane::StrengthenUtility
