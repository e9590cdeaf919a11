// A world with one canvas as large as its screen, and a finger to touch it with.
#pragma once

#include "engine/World.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Graphics.h"

namespace Orvane {

struct Stage {
    World world;
    SceneObject& root = world.OpenScene("Stage").AddRoot("Root");
    PointerSystem& pointers = root.Add<PointerSystem>();
    SceneObject& canvas = root.AddChild("Canvas");
    Input& input = GetInput(world);

    Stage() {
        canvas.Add<Canvas>();
        Frame();
    }

    // `area` is measured from the lower left of the parent's rectangle.
    SceneObject& Put(SceneObject& parent, std::string name, Rect area) {
        SceneObject& object = parent.AddChild(std::move(name));
        object.Place([&](Placement& place) {
            place.hasRect = true;
            place.anchorMin = place.anchorMax = place.pivot = {0, 0};
            place.position = {area.x, area.y};
            place.sizeDelta = area.Size();
        });
        object.Add<EmptyGraphic>();
        return object;
    }
    void Frame(float seconds = 0.016f) { world.Frame(seconds); }
    void Tap(Vector2 position) {
        input.FingerDown(0, position);
        input.FingerUp(0, position);
        Frame();
    }
    void Drag(std::initializer_list<Vector2> path, bool releases = true) {
        input.FingerDown(0, *path.begin());
        for (Vector2 position : path) {
            input.FingerMove(0, position);
            Frame();
        }
        if (releases) input.FingerUp(0, *(path.end() - 1)), Frame();
    }
};

}  // namespace Orvane
