// What cameras see of the world, and in which order it covers one another. A fighter, an effect, a stage:
// each is one thing, drawn as a whole between what stands behind it and what stands before it.
#pragma once

#include "engine/SceneObject.h"

namespace Orvane {

struct Look;
class Painter;

// Draws all below its object as one thing. Things lie over one another by layer, then by how near they are,
// then by order; within a thing, its graphics lie by their own order. A graphic without a group above it
// is a thing of its own.
class WorldGroup : public ComponentOf<WorldGroup> {
public:
    static constexpr int UsualLayer = 2;
    int layer = UsualLayer;  // 0 to 31
    int order = 0;
    // Those that have a rank share their places in the layer by it, however near they are.
    int rank = 0;
    bool isBeforeVeil = false;
    // Looks as one flat picture that faces the camera, at the depth of its root: what it hangs on, or its own
    // object. Else each point has its own depth, as a stage needs.
    bool isFlat = true;
    Ref<SceneObject> root;

protected:
    void OnCopied(const CopyMap& map) override { map.Follow(root); }
};

// Sees the world along its own z axis. Without one, only canvases are drawn. Lower `depth` first.
class Camera : public ComponentOf<Camera> {
public:
    bool orthographic = true;
    float orthographicSize = 5;  // half the height
    float fieldOfView = 45;      // between below and above, in degrees
    float zoom = 1;              // of the finished picture
    float zNear = 0.1f, zFar = 1000;
    float depth = 0;
    uint32_t layers = ~0u;  // those that it sees, a bit for each
    Color background{0, 0, 0, 0};
    Rect viewport{0, 0, 1, 1};  // its part of the screen, where all that it sees is drawn
    Color filter{1, 1, 1, 0};   // turns all into shades of this colour, as far as its alpha says

    // A colour over all that it sees up to a layer, but for the things before the veil. Its look finds its
    // places measured in heights of the picture, from the middle.
    struct Veil {
        Color color{0, 0, 0, 0};
        int layer = WorldGroup::UsualLayer;
        std::shared_ptr<const Look> look;
    } veil;

    Matrix4 GetWorldToScreen(Vector2 screenSize) const;  // to -1 … 1
    float GetDistance(Vector3 point) const;              // along its view; below 0: behind it
    // Where the screen shows a point, in pixels from the lower left; z is its distance.
    Vector3 Project(Vector3 point) const;
    // The same point of the picture at the distance of `root`: where a flat thing that stands there shows it.
    Vector3 Flatten(Vector3 point, Vector3 root) const;
};

// Draws what the world's cameras see.
void PaintCameras(const World& world, Painter& painter, Vector2 screenSize);

}  // namespace Orvane
