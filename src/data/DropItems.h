// What enemies drop: the icon that the battle shows, and the order in which the results list it.
#pragma once

#include "data/DataItem.h"

namespace Orvane::Data {

namespace ItemDropIcon {
std::string GenerateSpriteName(uint32_t itemId);  // "": it has none
bool IsRareDrop(uint32_t itemId);
}  // namespace ItemDropIcon

namespace DropItemListUtility {
int32_t GetComparativeValue(ItemCategory category, int32_t rarity);
// The most valuable first.
std::vector<DataItem> DropItemListSort(std::vector<DataItem> list);
std::vector<std::shared_ptr<DataItemAll>> DropItemListSort(std::vector<std::shared_ptr<DataItemAll>> list);
}  // namespace DropItemListUtility

}  // namespace Orvane::Data
