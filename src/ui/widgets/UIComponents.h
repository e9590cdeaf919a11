// Groups of a screen's elements with one meaning. Each takes its screen and the elements; those that a screen
// lacks stay 0.
#pragma once

#include "ui/element/UISceneBase.h"

namespace Orvane {

template <class Elements>
class UIComponent {
public:
    UIComponent(UISceneBase& owner, const Elements& id) : owner(&owner), id(id) {}

protected:
    UIElementObject GetElement(uint64_t elementId) const { return owner && elementId ? owner->GetElement(elementId) : UIElementObject(); }
    Ref<UISceneBase> owner;
    Elements id;
};

// Toggles of which one is on, as a number.
class UIToggleMulti : public UIComponent<std::vector<uint64_t>> {
public:
    using UIComponent::UIComponent;
    void SetValue(int value) const;
    int GetValue() const;
};
class UIToggle : public UIToggleMulti {  // "off" and "on"
public:
    UIToggle(UISceneBase& owner, uint64_t toggleOff, uint64_t toggleOn) : UIToggleMulti(owner, {toggleOff, toggleOn}) {}
    void SetBool(bool isOn) const { SetValue(isOn); }
    bool GetBool() const { return GetValue() == 1; }
};

}  // namespace Orvane
