/*
 * Hands out the first copy that is not out, and makes a new one only when there is none.
 * `firstDuplicateIndex` therefore matters only for new copies.
 */
#include "ui/parts/UIElementObjectPool.h"

namespace Orvane {

UIElementObject UIElementObjectPool::Get(int firstDuplicateIndex) {
    if (!parent) return {};
    for (Item& item : items)
        if (!std::exchange(item.isOut, true)) return item.copy;
    // With a base of 100 and two copies made, the next is 102; a constant base keeps the numbers
    // distinct.
    const UIElementObject copy = parent->DuplicateObject(elementId, firstDuplicateIndex + int(items.size()));
    items.push_back({copy, true});
    if (attach) attach(*parent, copy);
    return copy;
}

void UIElementObjectPool::Release(const UIElementObject& element) {
    auto item = std::ranges::find(items, element, &Item::copy);
    // What did not come from this pool is ignored.
    if (item == items.end() || !element || !parent) return;
    const UIElementObject pattern = parent->GetElement(elementId);
    element.GetSceneObject()->SetParent(pattern.GetSceneObject());
    element.SetLocalPos(pattern.GetLocalPos());
    item->isOut = false;
}

}  // namespace Orvane
