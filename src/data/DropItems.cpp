/*
 * Picks the icon of a dropped item, tells whether the drop is rare, and sorts result lists by
 * worth. The icon is either the item's own texture or a format filled with category and number.
 * Both sort overloads rank through ValueOf, so they follow the same order.
 */
#include "data/DropItems.h"

#include "data/Growth.h"
#include "data/ItemUtility.h"
#include "tables/Accessor.h"
#include "tables/Battle.h"
#include "tables/Item.h"
#include "tables/Symbol.h"
#include "tables/UISprite.h"
#include "tables/ZenbelAbility.h"

namespace Orvane::Data {
namespace ItemDropIcon {
namespace {

// Fills "{0}" and "{1}".
std::string Format(uint32_t category, uint32_t number) {
    std::string name(RowOrEmpty(Accessor::Texture, TEXTURE::BattleDropItemIconFormat).spriteName);
    // Each placeholder is three characters long and filled once, where it first occurs; one that
    // the format lacks is skipped. With 5 and 2, "{0}_{1}" would become "5_2".
    for (auto [place, value] : {std::pair("{0}", category), std::pair("{1}", number)})
        if (size_t at = name.find(place); at != name.npos) name.replace(at, 3, std::to_string(value));
    return name;
}

bool IsRareAbility(uint32_t kitId) {
    return RowOrEmpty(Accessor::ZenbelAbilityBase, RowOrEmpty(Accessor::ItemZenbelAbilityKit, kitId).abilityBaseId).isRare;
}

}  // namespace

std::string GenerateSpriteName(uint32_t itemId) {
    ItemCategory category = ItemCategoryUtility::GetItemCategoryFromUid(itemId);
    if (category == ItemCategory::ZenbelAbilityKit) return Format(uint32_t(category), IsRareAbility(itemId) ? 2 : 1);
    // A symbol borrows the icon of its fragment, so this must come before the tests below.
    if (ItemUtility::IsSymbol(itemId)) return GenerateSpriteName(RowOrEmpty(Accessor::Symbol, itemId).fragment);
    // The number starts at 1: rarity 5 gives 4, while rarities 1 and 2 both give 1.
    if (ItemUtility::IsSymbolFragment(itemId)) return Format(uint32_t(category), uint32_t(std::max(1, ItemUtility::GetRarity(itemId) - 1)));
    if (!ItemUtility::IsItem(category) || category == ItemCategory::ItemSpecial) return {};
    std::string_view own = ItemUtility::GetDropItemTextureName(itemId);
    return own.empty() ? Format(uint32_t(category), ItemCategoryUtility::RemoveCategory(itemId)) : std::string(own);
}

bool IsRareDrop(uint32_t itemId) {
    if (ItemCategoryUtility::GetItemCategoryFromUid(itemId) == ItemCategory::ZenbelAbilityKit) return IsRareAbility(itemId);
    return (ItemUtility::IsSymbol(itemId) || ItemUtility::IsSymbolFragment(itemId)) &&
           ItemUtility::GetRarity(itemId) >= RowOrEmpty(Accessor::BattleConstant, BATTLECONSTANT::RareDropRarity).value;
}

}  // namespace ItemDropIcon

namespace DropItemListUtility {

int32_t GetComparativeValue(ItemCategory category, int32_t rarity) {
    // Weights differ by tens, so a rarity below 10 cannot lift an item over a heavier category:
    // index 5 with rarity 1 makes 81, index 1 with rarity 5 makes 75. Codes outside the table
    // weigh 0.
    constexpr int32_t weights[] = {0, 70, 60, 50, 20, 80, 10, 0, 40, 30};
    return rarity + (size_t(category) < std::size(weights) ? weights[size_t(category)] : 0);
}

template <class Item>
static std::pair<int32_t, int64_t> ValueOf(const Item& item, int64_t count) {
    return {GetComparativeValue(item.category(), item.rarity()), count};
}

std::vector<DataItem> DropItemListSort(std::vector<DataItem> list) {
    // Descending by value, then by count; the stable sort keeps full ties in their incoming order.
    std::ranges::stable_sort(list, std::greater(), [](const DataItem& item) { return ValueOf(item, item.num); });
    return list;
}

std::vector<std::shared_ptr<DataItemAll>> DropItemListSort(std::vector<std::shared_ptr<DataItemAll>> list) {
    std::ranges::stable_sort(list, std::greater(), [](const auto& item) { return ValueOf(*item, item->num()); });
    return list;
}

}  // namespace DropItemListUtility
}  // namespace Orvane::Data
