// Canvases and their groups, and the order in which all is drawn.
#include "engine/ui/Graphics.h"

#include "engine/World.h"
#include "engine/ui/Camera.h"
#include "engine/ui/Fingerprint.h"
#include "engine/ui/Kind.h"

namespace Orvane {

// Keeps its meshes in the world and makes them anew when the number over shape, moves, colour and
// tint differs from the last.
void Graphic::Paint(Painter& painter, Color tint) {
    const SceneObject& object = *GetSceneObject();
    const Matrix4& place = object.GetWorldMatrix();
    const size_t now = Fingerprint(Describe(), object.GetMoves(), color, tint).Get();
    if (built != now) {
        // Set before Build, so that a Rebuild called from within it still counts for the next
        // painting.
        built = now;
        meshes.clear();
        Build(meshes);
        for (Mesh& mesh : meshes) {
            // Modifiers work in the object's space, so they come before the corners are taken into
            // the world.
            for (const auto& component : object.GetComponents())
                if (auto* modifier = dynamic_cast<MeshModifier*>(component.get()); modifier && modifier->IsActive())
                    modifier->Modify(mesh.corners);
            for (Corner& corner : mesh.corners) {
                corner.position = place.TransformPoint(corner.position);
                corner.color = corner.color * tint;
            }
            mesh.SetComplete();
        }
    }
    for (const Mesh& mesh : meshes) painter.Draw(mesh, look.get());
}

namespace {

// What the last painting found, kept in the world for IsVeiled.
struct Veils {
    bool areSeen = false, hideWorld = false;
};

// Takes two opposite corners, which suffices while the sides stay parallel to the screen's. The
// minimum and the absolute values keep it right when mirrored.
Rect GetScreenArea(const SceneObject& object) {
    const Rect rect = object.GetRect();
    const Matrix4& place = object.GetWorldMatrix();
    const Vector3 a = place.TransformPoint({rect.x, rect.y}), b = place.TransformPoint({rect.XMax(), rect.YMax()});
    return {std::min(a.x, b.x), std::min(a.y, b.y), std::abs(a.x - b.x), std::abs(a.y - b.y)};
}

// Answers whether there is a veil.
bool PaintTree(Painter& painter, const SceneObject& object, float alpha) {
    if (!object.IsActive()) return false;
    Graphic* graphic = nullptr;
    const Mask* mask = nullptr;
    bool clips = false, hasVeil = false;
    enum Kind { IsGraphic, IsGroup, IsMask, IsRectMask, IsVeil };
    for (const auto& component : object.GetComponents()) {
        // Gives the place in this list of types, so the enum above must keep the same order.
        const int kind = FindKind<Graphic, CanvasGroup, Mask, RectMask, Veil>(*component);
        if (kind < 0 || !component->IsActive()) continue;
        if (kind == IsGraphic) graphic = static_cast<Graphic*>(component.get());
        // `alpha` is this call's own copy: it reaches the object's graphic and its children, but
        // not its siblings.
        if (kind == IsGroup) alpha *= static_cast<const CanvasGroup&>(*component).alpha;
        if (kind == IsMask) mask = static_cast<const Mask*>(component.get());
        if (kind == IsRectMask) clips = true;
        if (kind == IsVeil) hasVeil = true;
    }
    // A veil in a group that has faded out entirely does not count.
    if (alpha <= 0) return false;
    // Without a graphic a mask has no shape and cuts nothing off.
    const bool masks = mask && graphic;
    if (masks) painter.BeginMaskShape();
    if (graphic) graphic->Paint(painter, {1, 1, 1, alpha});
    if (masks) painter.EndMaskShape(mask->showsGraphic);
    if (clips) painter.BeginClip(GetScreenArea(object));
    // With || instead of |= the children after the first veil would not be painted.
    for (const SceneObject* child : object.GetChildren()) hasVeil |= PaintTree(painter, *child, alpha);
    if (clips) painter.EndClip();
    if (masks) painter.EndMask();
    return hasVeil;
}

}  // namespace

void PaintWorld(World& world, Painter& painter, Vector2 screenSize) {
    const std::vector<Canvas*> canvases = GetCanvases(world);
    // Needs the canvases sorted by order; finds the first that stands in front of the cameras.
    const auto inFront = std::ranges::partition_point(canvases, [](const Canvas* canvas) { return canvas->order < 0; });
    const Matrix4 view = Matrix4::Orthographic(0, screenSize.x, 0, screenSize.y, -10000, 10000);
    auto firstClear = canvases.begin();  // no veil lies over it and those behind it
    Veils veils;
    auto paint = [&](auto from, auto to) {
        for (; from != to; ++from) {
            const SceneObject& canvas = *(*from)->GetSceneObject();
            const Camera* lens = canvas.Get<Camera>();
            painter.SetView(view, lens ? lens->filter : Color{1, 1, 1, 0});
            // A later veil replaces an earlier one. With orders -1, 0 and 5 and a veil in the
            // last, the first two canvases and the world are veiled, while the last itself stays
            // clear.
            if (PaintTree(painter, canvas, 1)) firstClear = from, veils = {.areSeen = true, .hideWorld = from >= inFront};
        }
        painter.SetView(view);
    };
    paint(canvases.begin(), inFront);
    PaintCameras(world, painter, screenSize);
    paint(inFront, canvases.end());
    for (auto canvas = canvases.begin(); canvas != canvases.end(); ++canvas) (*canvas)->isVeiled = canvas < firstClear;
    // Written after all is drawn, so whoever asks during a frame's updates hears of the painting
    // before.
    world.Service<Veils>() = veils;
}

// All that moves asks for it in every frame, mostly in vain.
bool IsVeiled(const SceneObject& object) {
    const Veils& veils = object.GetScene().GetWorld().Service<Veils>();
    if (!veils.areSeen) return false;
    const Canvas* canvas = object.GetAbove<Canvas>();
    if (!canvas) return veils.hideWorld;
    // Climbs from canvas to canvas, as one that is clear may lie within one that is veiled; ends
    // with null if none is.
    for (; canvas && !canvas->isVeiled;
         canvas = canvas->GetSceneObject()->GetParent() ? canvas->GetSceneObject()->GetParent()->GetAbove<Canvas>() : nullptr) {
    }
    return canvas;
}

}  // namespace Orvane
