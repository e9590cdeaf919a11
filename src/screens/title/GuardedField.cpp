#include "screens/title/GuardedField.h"

#include "engine/ui/Controls.h"
#include "ui/element/UISceneBase.h"

namespace Orvane {

GuardedField::GuardedField(UISceneBase& scene, uint64_t element, uint64_t button, bool (*accepts)(char letter), int limit)
    : field(scene.GetElement(element).GetComponent<InputField>()) {
    if (!field) return;
    field->characterLimit = limit;
    field->SetInteractable(false);
    field->onValueChanged.Add(this, [this, accepts](const std::string& text) {
        if (std::ranges::all_of(text, accepts)) accepted = text;
        else field->SetText(accepted);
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
