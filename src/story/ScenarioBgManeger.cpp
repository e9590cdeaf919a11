/*
 * Measures the child pictures once at the start, then fits the object to its canvas again whenever
 * the canvas changes size.
 */
#include "story/ScenarioBgManeger.h"

#include "engine/ui/Graphics.h"

namespace Orvane {

void ScenarioBgManeger::OnStart() {
    localPosition = GetSceneObject()->GetLocalPosition();
    localScale = GetSceneObject()->GetPlacement().scale;
    for (const SceneObject* child : GetSceneObject()->GetChildren()) {
        if (!child->Get<RawImage>() && !child->Get<Image>()) continue;
        const Vector2 size = child->GetRect().Size();
        // A child replaces the kept size as a whole as soon as it is smaller in either direction.
        if (sizeDelta.x == 0 || sizeDelta.x > size.x || sizeDelta.y > size.y) sizeDelta = size;
    }
}

// The canvas follows the screen, and the background the canvas.
void ScenarioBgManeger::LateUpdate() {
    const Canvas* canvas = GetSceneObject()->GetAbove<Canvas>();
    if (!canvas || sizeDelta.x <= 0 || sizeDelta.y <= 0) return;
    const Vector2 screen = canvas->GetSceneObject()->GetRect().Size();
    if (screen == covered) return;
    covered = screen;
    // The larger ratio leaves no gap. A 1000 by 1000 picture on a 1600 by 900 screen gets 1.6, not
    // 0.9: the width just fits and the height runs over by 700.
    const float fit = std::max(screen.x / sizeDelta.x, screen.y / sizeDelta.y);
    const Vector2 beyond{fit * sizeDelta.x - screen.x * scale, fit * sizeDelta.y - screen.y * scale};
    GetSceneObject()->SetLocalScale({fit * scale, fit * scale, localScale.z});
    GetSceneObject()->SetLocalPosition(
        {localPosition.x + beyond.x * (horizontalSide - 0.5f), localPosition.y + beyond.y * (verticalSide - 0.5f), localPosition.z});
}

}  // namespace Orvane
