// What developers' pages are made of, beside the usual controls: numbers within bounds, and lists to tick.
#pragma once

#include "engine/Object.h"
#include "engine/ParseNumber.h"
#include "engine/ui/Controls.h"

namespace Orvane {

namespace Data {
class Character;
}

// A number that buttons change; what is typed counts as far as it may.
class DebugIndexCounter {
public:
    DebugIndexCounter(InputField& counterInputField, TextGraphic& counterText);

    int32_t currentValue = 0;
    void SetRange(int32_t newMinValue, int32_t newMaxValue) { minValue = newMinValue, maxValue = newMaxValue; }
    void OnReset() { Show(minValue); }
    void Increment(int32_t step = 1) { Show(int64_t(currentValue) + step); }
    void Decrement(int32_t step = 1) { Show(int64_t(currentValue) - step); }
    void SetMaxValue() { Show(maxValue); }
    void OnUpdateValue();  // after somebody has typed; the label repeats it as it was typed

private:
    void Show(int64_t value);
    Ref<InputField> field;
    Ref<TextGraphic> label;
    int32_t minValue = 0, maxValue = 0;
};

// Rows that can be ticked, copies of one that stands in the scene.
class ScrollViewManager : public Object {
public:
    struct ScrollToggle {
        uint32_t uid = 0;
        std::string name;
    };

    // With `isSingleSelect` the group that stands on the rows' parent lets one be on, if there is one.
    ScrollViewManager(Toggle& baseToggle, bool isSingleSelect);
    void Setup(const std::vector<ScrollToggle>& rows);
    void RemoveAll();
    void SelectAll(bool isOn);

    std::vector<uint32_t> selectedList;  // in the order in which they were ticked
    std::vector<Ref<Toggle>> toggleList;
    std::function<void()> selectedPostProcess;  // after each change

private:
    void OnValueChanged(uint32_t uid, bool isOn);
    Ref<Toggle> baseToggle;
    Ref<ToggleGroup> group;
};

// As lists of characters name them: "Wren火[000001:02:Law]", or shorter.
std::string NameInList(const Data::Character& unit, bool isLong);

}  // namespace Orvane
