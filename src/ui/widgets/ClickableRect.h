// An area that cannot be seen and tells where it was tapped.
#pragma once

#include "engine/Event.h"
#include "engine/ui/Graphics.h"
#include "engine/ui/Input.h"

namespace Orvane {

class ClickableRect : public ComponentOf<ClickableRect, Graphic>, public PointerHandler {
public:
    bool interactable = false;
    Event<Vector2> onClickEvent;  // in pixels

    // Its place among the children of its parent, which decides what a tap meets first.
    enum class SiblingType { First, Last, BeforeObject, AfterObject } siblingType = SiblingType::First;
    std::string siblingBaseObjectName;
    void SetSiblingIndex(const SceneObject& parent);

    void Paint(Painter&, Color) override {}
    bool Takes(PointerKind kind) const override { return kind == PointerKind::Click; }
    void OnPointer(PointerEvent& event) override {
        if (interactable) onClickEvent(event.position);
    }
};

// Switches all that is drawn below an object, but for what was off from the start.
class MaskableGraphicController {
public:
    MaskableGraphicController(const SceneObject& target, bool initialEnabled);
    void SetEnabled(bool enabled) const;

private:
    std::vector<Ref<Graphic>> graphics;
};

}  // namespace Orvane
