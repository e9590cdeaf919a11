/*
 * Wraps an input field that can be edited only after its button is clicked, and that filters each
 * change by a letter test and a length limit.
 */
#include "screens/title/GuardedField.h"

#include "engine/ui/Controls.h"
#include "ui/element/UISceneBase.h"

namespace Orvane {

GuardedField::GuardedField(UISceneBase& scene, uint64_t element, uint64_t button, bool (*accepts)(char letter), int limit)
    : field(scene.GetElement(element).GetComponent<InputField>()) {
    if (!field) return;
    field->SetInteractable(false);
    field->onValueChanged.Add(this, [this, accepts, limit](std::string text) {
        std::erase_if(text, [&](char letter) { return !accepts(letter); });
        // A limit of 0 or less means no limit.
        if (limit > 0 && int(text.size()) > limit) text.resize(size_t(limit));
        // With a digits test, "12a4" is written back as "124"; the repeated call finds nothing to
        // change and runs onChanged.
        if (text != field->GetText()) field->SetText(text);  // which comes here again
        else onChanged();
    });
    field->onEndEdit.Add(this, [this](const std::string&) { field->SetInteractable(false); });
    scene.eventDistributor.AddClick(button, this, [this] {
        field->SetInteractable(true);
        field->Focus();
    });
}

std::string GuardedField::GetText() const { return field ? field->GetText() : ""; }

void GuardedField::Clear() {
    if (field) field->SetText("");
}

}  // namespace Orvane
