// What lists and details of symbols look up, beside the rules of `SymbolUtility.h`.
#pragma once

#include "engine/Std.h"

namespace Orvane::Data {
struct DataItem;
}

namespace Orvane::SymbolUtility {

int64_t GetPossessionFragmentNumBySymbolUserId(int32_t symbolUserId);  // of the fragments that make this symbol of the player's

struct DetailItemList {
    std::shared_ptr<Data::DataItem> item;
    uint32_t rarity = 0, type = 0;  // 8: of weapons, 9: of souls
};
std::vector<DetailItemList> GetDetailItemList(const std::vector<std::shared_ptr<Data::DataItem>>& items);  // the fragments among them

// The row of `SymbolGrowth` that holds there; 0: none yet.
uint32_t GetAbilityIndexSymbolGrowthTable(uint32_t symbolId, int32_t symbolLevel);

}  // namespace Orvane::SymbolUtility
