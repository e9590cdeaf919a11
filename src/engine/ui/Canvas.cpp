/*
 * Fits canvases to the screen, gathers them sorted by their order, and sums up the groups above an
 * object. Fitting reads the size held by the world's Screen and does its work only when that
 * differs from the last size fitted, or after enabling. Only an outermost canvas is fitted or
 * listed; those within it are left to it.
 */
#include "engine/World.h"
#include "engine/ui/Graphics.h"

namespace Orvane {

Screen& GetScreen(World& world) { return world.Service<Screen>(); }

void Canvas::OnEnable() {
    fitted = {};
    LateUpdate();
}

void Canvas::LateUpdate() {
    const SceneObject& object = *GetSceneObject();
    if (object.GetParent() && object.GetParent()->GetAbove<Canvas>()) return;
    const Vector2 screen = GetScreen(GetWorld()).size;
    if (screen == fitted) return;
    fitted = screen;
    // The smaller factor keeps the whole reference in sight: 800 by 600 on a screen of 1600 by 900
    // gives 1.5, so the canvas is 1066.7 units wide and 600 high.
    const float factor = std::min(screen.x / reference.x, screen.y / reference.y);
    const Vector2 size = screen * (1 / factor);
    GetSceneObject()->Place([&](Placement& own) {
        own.hasRect = true;
        own.anchorMin = own.anchorMax = own.pivot = {0.5f, 0.5f};
        own.sizeDelta = size;
        own.scale = {factor, factor, 1};
    });
    GetSceneObject()->SetPosition(screen * 0.5f);
}

static void CollectCanvases(const SceneObject& object, std::vector<Canvas*>& found) {
    if (!object.IsActive()) return;
    if (Canvas* canvas = object.Get<Canvas>()) {
        if (canvas->IsActive()) found.push_back(canvas);
        return;
    }
    for (const SceneObject* child : object.GetChildren()) CollectCanvases(*child, found);
}

std::vector<Canvas*> GetCanvases(const World& world) {
    std::vector<Canvas*> found;
    for (const auto& scene : world.GetScenes())
        for (const SceneObject* root : scene->GetRoots()) CollectCanvases(*root, found);
    std::ranges::stable_sort(found, {}, &Canvas::order);
    return found;
}

// Alphas multiply, so 0.5 below 0.5 gives 0.25, while a single enabled group that forbids touches
// or interaction is enough to forbid them.
CanvasGroup CombineGroups(const SceneObject& object) {
    CanvasGroup all;
    for (const SceneObject* above = &object; above; above = above->GetParent()) {
        const auto* group = above->Get<CanvasGroup>();
        if (!group || !group->IsEnabled()) continue;
        all.alpha *= group->alpha;
        all.interactable &= group->interactable;
        all.blocksTouches &= group->blocksTouches;
    }
    return all;
}

}  // namespace Orvane
