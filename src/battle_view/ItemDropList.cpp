/*
 * Merges a battle's drops into one entry for each item id, sorts the entries and shows each as an
 * icon below the given root.
 */
#include "battle_view/ItemDropList.h"

#include "battle/Progress.h"
#include "battle/actors/Character.h"
#include "data/DropItems.h"
#include "data/Symbol.h"
#include "screens/icons/IconSetSceneScript.h"

namespace Orvane {

// A symbol's icon is made from its id alone, so the number that has been stacked does not reach
// it; other items take theirs along.
static IconData ToIcon(const Data::DataItem& item) {
    const bool isSymbol = item.category() == ItemCategory::WeaponSymbol || item.category() == ItemCategory::SoulSymbol;
    if (isSymbol) return std::make_shared<Data::Symbol>(item.itemId, 1);
    return std::make_shared<Data::DataItem>(item);
}

void ShowItemDropList(UISceneBase& scene, uint64_t contentRoot, const Battle::Progress& progress) {
    std::vector<Data::DataItem> items;
    for (const Battle::DropItem* drop : progress.dropItems) {
        const Data::DataItem item(drop->itemId, drop->num);
        // Two drops of the same item, of 2 and 3, become one entry: the first is appended and the
        // second stacked on it.
        auto known = std::ranges::find(items, item.itemId, &Data::DataItem::itemId);
        if (known == items.end()) items.push_back(item);
        else known->Stack(item);
    }
    items = Data::DropItemListUtility::DropItemListSort(std::move(items));
    for (int i = 0; i < int(items.size()); ++i) IconSetSceneScript::Show(scene.GetElement(contentRoot), i, ToIcon(items[size_t(i)]));
}

}  // namespace Orvane
