// Groups of a screen's elements with one meaning. Each takes its screen and the elements; those that a screen
// lacks stay 0.
#pragma once

#include "ui/element/UISceneBase.h"

namespace Orvane {

struct NwoItem;

template <class Elements>
class UIComponent {
public:
    UIComponent(UISceneBase& owner, const Elements& id) : owner(&owner), id(id) {}

protected:
    UIElementObject GetElement(uint64_t elementId) const { return owner && elementId ? owner->GetElement(elementId) : UIElementObject(); }
    Ref<UISceneBase> owner;
    Elements id;
};

struct GaugeId {
    uint64_t gaugeNodeId = 0, gaugeMaskId = 0, backGaugeMaskId = 0;  // the root, its length, and that of one behind it
};
class UIGauge : public UIComponent<GaugeId> {
public:
    using UIComponent::UIComponent;
    float minValue = 0, maxValue = 0;
    void SetValue(float value) const { Apply(id.gaugeMaskId, value); }
    void SetBackGaugeValue(float value) const { Apply(id.backGaugeMaskId, value); }
    void SetActive(bool isActive) const { GetElement(id.gaugeNodeId).SetActive(isActive); }

private:
    void Apply(uint64_t gauge, float value) const;
};

struct TextTimeId {
    uint64_t controlNode = 0, hour = 0, minute = 0, second = 0;
};
class UITextTime : public UIComponent<TextTimeId> {
public:
    using UIComponent::UIComponent;
    enum class TextColor { White, Orange, Red, Blue };
    void SetTimeSeconds(int seconds) const;  // -1: unknown
    void SetColor(TextColor color) const;
    void SetActive(bool isActive) const { GetElement(id.controlNode).SetActive(isActive); }
};

// So many of an item that the player feeds to a Zenbel.
struct EnegummyIconId {
    uint64_t textStatus = 0, iconButton = 0, counterButton = 0, purchaseButton = 0, iconStar = 0;
};
class UIEnegummyIcon : public UIComponent<EnegummyIconId> {
public:
    UIEnegummyIcon(UISceneBase& owner, const EnegummyIconId& id, uint32_t itemId);
    void SetNum(int64_t owned);
    int AddValue(int value);  // what could be added
    std::optional<NwoItem> GetSelectedItem() const;
    void SetForceDisabled(bool isDisabled);
    int count = 0;  // chosen
    int64_t num = 0;
    const uint32_t itemId;

private:
    void Refresh() const;
    bool forceDisabled = false;
};

// How long the player's subscription lasts; there are two of them.
struct VipDaysId {
    struct Set {
        uint64_t vipIconNodeId = 0, textDaysId = 0;
    };
    uint64_t extensionButtonId = 0;
    Set vipIdSet{}, vipNbIdSet{};
};
class UIPanelVipDays : public UIComponent<VipDaysId> {
public:
    UIPanelVipDays(UISceneBase& owner, const VipDaysId& id, bool showsZeroDay) : UIComponent(owner, id), showsZeroDay(showsZeroDay) {}
    void SetDays(int vipDays, bool showExtensionButtonInZeroDay = true) const;

private:
    bool showsZeroDay;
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
