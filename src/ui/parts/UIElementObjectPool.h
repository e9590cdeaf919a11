// Copies of an element that a screen hands out and takes back. What is given back goes to its template's place, and
// is handed out again as it was.
#pragma once

#include "ui/element/UISceneBase.h"

namespace Orvane {

class UIElementObjectPool {
public:
    using Attach = std::function<void(UISceneBase&, const UIElementObject& copy)>;  // once for each new copy
    UIElementObjectPool(UISceneBase& parent, uint64_t elementId, Attach attach = {})
        : parent(&parent), elementId(elementId), attach(std::move(attach)) {}

    UIElementObject Get(int firstDuplicateIndex = 0);
    void Release(const UIElementObject& item);

private:
    struct Item {
        UIElementObject copy;
        bool isOut;
    };
    Ref<UISceneBase> parent;
    uint64_t elementId;
    Attach attach;
    std::vector<Item> items;
};

}  // namespace Orvane
