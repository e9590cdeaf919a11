// Leads the events of a screen to one listener for each element.
#pragma once

#include "engine/Event.h"
#include "ui/element/UIElementObject.h"
#include "ui/event/UIEvent.h"

namespace Orvane {

class UIEventDistributor {
public:
    using Listener = std::function<void(UIEvent&)>;

    // A copy has its own listener; that of its element does not hear it. A second one for the same key is
    // an error.
    void AddListenerByKey(UIElement::Key key, Listener listener);
    void AddListenerById(uint64_t elementId, Listener listener) { AddListenerByKey({elementId}, std::move(listener)); }
    void AddListenerByDuplicateIndex(uint64_t elementId, int duplicateIndex, Listener listener) {
        AddListenerByKey({elementId, duplicateIndex}, std::move(listener));
    }
    void AddListenerByElement(const UIElementObject& element, Listener listener) {
        AddListenerByKey(element.GetKey(), std::move(listener));
    }
    bool RemoveListener(UIElement::Key key) { return listeners.erase(key) > 0; }
    bool RemoveListenerByElement(const UIElementObject& element) { return RemoveListener(element.GetKey()); }

    // Presses of an element and of all its copies, with the copy's duplicate index. The back key presses it, too, unless a listener hears that key.
    void AddClick(uint64_t elementId, Owner owner, std::function<void(int copy)> action);
    void AddClick(uint64_t elementId, Owner owner, std::function<void()> action);

    void Distribute(UIEvent& event) const;  // does not mark it
    void DistributeWithManagement(const UIEventManagement& events) const;

private:
    std::unordered_map<UIElement::Key, Listener> listeners;
    std::unordered_map<uint64_t, Event<int>> clicks;
};

}  // namespace Orvane
