/*
 * Shows the foods in a grid of reused icons and keeps count of how many of each are chosen. The
 * owner fills foods, foodGauge and foodMax and then calls Redraw, which has the layout call Show
 * for the visible cells. Taps and holds go through Step to AddItemNum, which checks the limits,
 * keeps foodSupplyDelta in line with the counts, redraws and calls onChanged. The list only sets
 * and clears repeat while a finger is held; it does not carry out the repeated steps itself.
 */
#include "screens/zenbel/ZenbelFoodList.h"

#include "assets/sound/SoundManager.h"
#include "core/ListUtility.h"
#include "data/ItemUtility.h"
#include "data/MessageManager.h"
#include "data/StringUtility.h"
#include "screens/icons/IconSetSceneScript.h"
#include "tables/Accessor.h"
#include "tables/Symbol.h"
#include "ui/layout/LayoutUtility.h"

namespace Orvane {
namespace {

constexpr uint32_t HoldSound = 1000000;
constexpr int CountText = 2862, ExplanationText = 7425;

// The rarity is checked before the table is read. An item that is no fragment, or lies outside
// rarity 1 to 4, counts as 0: it can be chosen but does not fill the gauge.
int GetMeterValue(const Data::DataItem& food) {
    const int rarity = food.rarity();
    return ItemUtility::IsSymbolFragment(food.itemId) && rarity >= 1 && rarity <= 4 ? int(Accessor::SymbolRarelity[uint32_t(rarity)].zenbelMeterValue)
                                                                                    : 0;
}

}  // namespace

ZenbelFoodList::ZenbelFoodList(UISceneBase& owner, uint64_t viewContentId, const std::vector<uint64_t>& fixedItems, uint64_t explanation)
    : owner(&owner) {
    owner.GetElement(explanation).SetMessageId(ExplanationText);
    IconSetSceneScript* pool = IconSetSceneScript::Find();
    const UIElementObject content = owner.GetElement(viewContentId);
    // Without the icon scene or the content element the list stays without cells.
    if (!pool || !content) return;
    std::vector<UIElementObject> cells;
    // There are only as many icons as the grid can show. The number i comes back as event.index
    // and names the cell, not the food, so Step has to translate it.
    for (int i = 0; i < LayoutGroupUtility::CalcShowableNumInGridLayout(content).showableNum; ++i) {
        IconSet& place = pool->Duplicate(content.GetSceneObject(), owner.sceneId, i);
        ItemIcon& icon = place.GetItemIcon();
        icon.SetLongPressStatus(CustomButton::LongPress::Keep);
        icon.SetEvent(UIEventType::On, this, [this](UIEvent& event) { Step(event.index, 1, false); });
        icon.SetEvent(UIEventType::PressLong, this, [this](UIEvent& event) {
            if (event.eventType == UIEventType::PressLong) Step(event.index, 1, true);
            event.eventType = UIEventType::None;  // holding it opens no details here
        });
        icon.SetEvent(UIEventType::PressExit, this, [this](UIEvent&) { repeat.reset(); });
        // The counter button on the card takes the opposite step, one piece back.
        icon.onClickCounter.Add(this, [this](UIEvent& event) { Step(event.index, -1, false); });
        icon.onLongPressCounter.Add(this, [this](UIEvent& event) { Step(event.index, -1, true); });
        icon.onLongPressExitCounter.Add(this, [this](UIEvent&) { repeat.reset(); });
        cells.push_back(place.node);
    }
    // Called for a cell that is to show another food. The icon scene is looked up anew each time,
    // and an index beyond foods is skipped, which Show relies on.
    reusingLayout.RegisterCallback(this, [this](ReusingLayoutController::UpdateData update) {
        IconSetSceneScript* icons = IconSetSceneScript::Find();
        IconSet* place = icons ? icons->FindIcon(this->owner->sceneId, UIElement::Utility::ConvertKeyToIndex(update.duplicateIndex)) : nullptr;
        if (place && ListUtility::IsInRange(foods, update.index)) Show(update.index, place->GetItemIcon());
    });
    reusingLayout.Setup(content, cells);
    for (uint64_t id : fixedItems)
        if (SceneObject* object = owner.GetObject(id)) reusingLayout.AddTopFixedObject(*object);
}

// The position is saved and put back around the reset; otherwise the list would lose its place
// after each tap, since AddItemNum redraws.
void ZenbelFoodList::Redraw() {
    const Vector2 position = reusingLayout.GetPosition();
    reusingLayout.SetLimited(int(foods.size()));
    reusingLayout.ResetPosition();
    reusingLayout.SetPosition(position);
}

void ZenbelFoodList::Step(int copy, int addValue, bool holds) {
    const int index = reusingLayout.GetIndex(copy);
    if (holds) SoundManager::Instance().PlaySound(HoldSound);
    // A refused step starts no repeat, though the sound of holding has been played by then.
    if (AddItemNum(index, addValue) && holds) repeat = Repeat{index, addValue};
}

bool ZenbelFoodList::AddItemNum(int index, int addValue) {
    if (!ListUtility::IsInRange(foods, index) || !foods[size_t(index)].item) return false;
    Food& food = foods[size_t(index)];
    // A full gauge refuses only further pieces; giving back still works. Fullness is tested before
    // adding, so the last piece may overshoot: at 90 of 100 a piece worth 20 is taken and makes
    // 110, and the next is refused.
    if (food.count + addValue < 0 || food.count + addValue > food.item->num || (addValue > 0 && IsFull())) return false;
    food.count += addValue;
    foodSupplyDelta += addValue * GetMeterValue(*food.item);
    // At either end of the range, or when full, a held finger has nothing more to do.
    if (food.count == 0 || food.count == food.item->num || IsFull()) repeat.reset();
    Redraw();
    if (onChanged) onChanged();
    return true;
}

void ZenbelFoodList::Show(int index, ItemIcon& icon) {
    const Food& food = foods[size_t(index)];
    icon.Setup(food.item);
    auto text = [](int64_t number) { return StringUtility::NumberToCommaSeparateStringMax(number, StringUtility::MaxDigit::Digit6); };
    icon.SetStatusText(MessageManager::GetMessageWithVariables(CountText, {{"Num", text(food.count)}, {"MaxNum", text(food.item->num)}}));
    icon.GetCounterButton().SetActive(food.count > 0);
    // The card is disabled once all held pieces are chosen. A full gauge does not disable it; such
    // a tap is refused in AddItemNum.
    icon.SetIntalactable(!forceDisabled && food.count < food.item->num);
}

// Entries without an item or with a count of 0 are left out, and the choice itself stays as it is.
List<NwoItem> ZenbelFoodList::GetSelectedItems() const {
    List<NwoItem> selected;
    for (const Food& food : foods)
        if (food.item && food.count > 0)
            selected.push_back(
                {.category = int32_t(food.item->category()), .item_id = food.item->itemId, .num = food.count, .parameter = food.item->parameter});
    return selected;
}

}  // namespace Orvane
