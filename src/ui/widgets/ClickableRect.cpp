/*
 * Puts an object in its chosen place among its siblings, and switches a remembered set of graphics
 * together.
 */
#include "ui/widgets/ClickableRect.h"

namespace Orvane {

void ClickableRect::SetSiblingIndex(const SceneObject& parent) {
    SceneObject& own = *GetSceneObject();
    if (siblingType == SiblingType::First) return own.SetSiblingIndex(0);
    if (siblingType == SiblingType::Last) return own.SetSiblingIndex(int(parent.GetChildren().size()));
    const SceneObject* base = parent.Find(siblingBaseObjectName);
    if (!base) return;
    const int at = base->GetSiblingIndex() + (siblingType == SiblingType::AfterObject ? 1 : 0);
    // Taking it out moves later siblings down by one: from 1 to behind a base at 3, the target 4
    // becomes 3.
    own.SetSiblingIndex(own.GetSiblingIndex() < at ? at - 1 : at);  // it leaves its own place first
}

MaskableGraphicController::MaskableGraphicController(const SceneObject& target, bool initialEnabled) {
    target.ForEach<Graphic>([&](Graphic& graphic) {
        // What is off now is not remembered, so a later SetEnabled(true) leaves it off.
        if (graphic.IsEnabled()) graphics.emplace_back(&graphic);
    });
    SetEnabled(initialEnabled);
}

void MaskableGraphicController::SetEnabled(bool enabled) const {
    for (const Ref<Graphic>& graphic : graphics)
        if (graphic) graphic->SetEnabled(enabled);
}

}  // namespace Orvane
