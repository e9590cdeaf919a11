// The fragments with which the player feeds a Zenbel: a tap takes one, the button on the card gives it back.
#pragma once

#include "core/Record.h"
#include "net/records/Item.h"
#include "ui/lists/ReusingLayoutController.h"

namespace Orvane {

class ItemIcon;
namespace Data {
struct DataItem;
}

class ZenbelFoodList : public Object {
public:
    // `fixedItems` stand before the fragments, and `explanation` tells how to choose.
    ZenbelFoodList(UISceneBase& owner, uint64_t viewContentId, const std::vector<uint64_t>& fixedItems = {}, uint64_t explanation = 0);

    struct Food {
        std::shared_ptr<Data::DataItem> item;
        int64_t count = 0;  // chosen
    };
    std::vector<Food> foods;
    int foodGauge = 0, foodMax = 0;  // how full the Zenbel is
    int foodSupplyDelta = 0;         // what the chosen ones add
    bool forceDisabled = false;
    void Redraw();

    bool AddItemNum(int index, int addValue);
    List<NwoItem> GetSelectedItems() const;

    // While a finger stays on a card, its step is to be repeated.
    struct Repeat {
        int index, addValue;
    };
    std::optional<Repeat> repeat;
    std::function<void()> onChanged;

private:
    bool IsFull() const { return foodGauge + foodSupplyDelta >= foodMax; }
    void Show(int index, ItemIcon& icon);
    void Step(int copy, int addValue, bool holds);

    Ref<UISceneBase> owner;
    ReusingLayoutController reusingLayout;
};

}  // namespace Orvane
