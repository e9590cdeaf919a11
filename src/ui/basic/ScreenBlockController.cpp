/*
 * Shows or hides one waiting block according to two sets of keys, and stretches its touch surface
 * over the whole parent when it is set up. Requests change the sets alone; the block follows when
 * one of the update methods or SetActive is called. Before Initialize, SetActive has no effect.
 */
#include "ui/basic/ScreenBlockController.h"

#include "engine/ui/Controls.h"
#include "ui/animation/UIGroupContainer.h"

namespace Orvane {

void ScreenBlockController::Initialize(UIElementObject block) {
    if (element) return;
    element = block;
    element.SetActive(false);
    // What catches the touches covers the block, whatever the shape of the screen.
    SceneObject* const object = element.GetSceneObject();
    if (const Button* surface = object ? object->GetBelow<Button>() : nullptr)
        surface->GetSceneObject()->Place([](Placement& place) {
            place.anchorMin = {0, 0};
            place.anchorMax = {1, 1};
            place.position = {};
            place.sizeDelta = {};
        });
}

void ScreenBlockController::SetRequest(Keys& keys, std::string_view key, bool active) {
    if (key.empty()) return;
    // Keys are not counted: one asked for twice is gone after a single release.
    if (active) keys.emplace(key);
    else if (auto found = keys.find(key); found != keys.end()) keys.erase(found);
}

void ScreenBlockController::SetActive(bool activate) {
    // Acts on a change alone, so that an update each frame does not restart the animation.
    if (!element || active == activate) return;
    active = activate;
    element.SetActive(active);
    if (active) element.PlayAnimation(UIGroupContainer::Wait);
}

void ScreenBlockController::Reset() {
    SetActive(false);
    requests.clear();
    systemRequests.clear();
}

}  // namespace Orvane
