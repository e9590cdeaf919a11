/*
 * Keeps a number within bounds and a list of rows to tick in step with the controls that show
 * them. The counter's buttons all go through one function that clamps and writes both controls,
 * while typing takes a path that leaves the field alone. The list copies a row from the scene for
 * each entry and learns of ticks through the copies' own events, from which it builds the
 * selection. A last function writes the names for lists of characters.
 */
#include "debug/DebugWidgets.h"

#include "core/Format.h"
#include "data/Character.h"
#include "data/MessageUtility.h"
#include "engine/EnumNames.h"
#include "engine/ui/Graphics.h"

namespace Orvane {

DebugIndexCounter::DebugIndexCounter(InputField& counterInputField, TextGraphic& counterText)
    : field(&counterInputField), label(&counterText) {}

void DebugIndexCounter::Show(int64_t value) {
    // The sum arrives in 64 bits, so a step beyond the int32 range is clamped instead of
    // overflowing. The upper bound is raised to `minValue` if it lies below it, since std::clamp
    // needs them in order: 5 to 3 gives 5.
    currentValue = int32_t(std::clamp(value, int64_t(minValue), int64_t(std::max(minValue, maxValue))));
    if (field) field->SetTextSilently(std::to_string(currentValue));
    if (label) label->SetText(std::to_string(currentValue));
}

// An empty field counts as 0, and what is no number leaves the value as it was. With a range of 1
// to 50, typing 70 sets the value to 50 while field and label still say 70.
void DebugIndexCounter::OnUpdateValue() {
    if (!field) return;
    const std::string& text = field->GetText();
    const auto typed = text.empty() ? 0 : ParseNumber<int32_t>(text);
    if (!typed) return;
    currentValue = std::clamp(*typed, minValue, std::max(minValue, maxValue));
    if (label) label->SetText(text);
}

ScrollViewManager::ScrollViewManager(Toggle& baseToggle, bool isSingleSelect)
    : baseToggle(&baseToggle), group(isSingleSelect ? baseToggle.GetSceneObject()->GetParent()->Get<ToggleGroup>() : nullptr) {}

void ScrollViewManager::Setup(const std::vector<ScrollToggle>& rows) {
    RemoveAll();
    for (const auto& [uid, name] : rows) {
        if (!baseToggle) return;
        SceneObject& copy = baseToggle->GetSceneObject()->Copy();
        auto& toggle = *copy.Get<Toggle>();
        toggle.group = group;
        copy.SetActive(true);
        if (auto* text = copy.GetBelow<TextGraphic>()) text->SetText(name);
        // `uid` is captured by value, as the rows passed in needn't outlive Setup.
        toggle.onValueChanged.Add(this, [this, uid](bool isOn) { OnValueChanged(uid, isOn); });
        toggleList.push_back(&toggle);
    }
}

void ScrollViewManager::RemoveAll() {
    // The list is emptied before the rows are destroyed, so nothing that reacts to it meets a row
    // that is going.
    for (const auto& toggle : std::exchange(toggleList, {}))
        if (toggle) toggle->GetSceneObject()->Destroy();
    selectedList.clear();
}

void ScrollViewManager::SelectAll(bool isOn) {
    // Walks a copy, because each change calls `selectedPostProcess`, which might set up the list
    // anew.
    for (const auto& toggle : std::vector(toggleList))
        if (toggle) toggle->SetOn(isOn);
}

void ScrollViewManager::OnValueChanged(uint32_t uid, bool isOn) {
    // Taken out first, so a uid stands there once at most: ticking 3 in {3, 5} again gives {5, 3}.
    std::erase(selectedList, uid);
    if (isOn) selectedList.push_back(uid);
    if (selectedPostProcess) selectedPostProcess();
}

std::string NameInList(const Data::Character& unit, bool isLong) {
    const std::string_view side = NameOf(unit.armyId());
    const std::string name = unit.name() + MessageUtility::GetElementString(unit.element());
    // The uid holds two numbers: 102 is written as 000001 and 02. The long form cuts the side to
    // three letters, the short one writes it out.
    return name + (isLong ? Format("[{0:000000}:{1:00}:{2}]", {unit.uid / 100, unit.uid % 100, side.substr(0, 3)})
                          : Format("[{0:00}:{1}]", {unit.uid % 100, side}));
}

}  // namespace Orvane
