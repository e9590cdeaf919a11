// The edges of all that is drawn below an object, over its picture: how many triangles it has, and where they lie.
//
//     Wireframe::Show(*actor.GetSceneObject(), true);
#pragma once

#include "engine/ui/Graphics.h"

namespace Orvane {

class Wireframe : public ComponentOf<Wireframe, Graphic> {
public:
    static void Show(SceneObject& object, bool isShown);

    void Paint(Painter& painter, Color tint) override;
};

}  // namespace Orvane
