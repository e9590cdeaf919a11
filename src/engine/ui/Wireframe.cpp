/*
 * Draws the triangles of an object's graphics as thin green lines by letting those graphics paint
 * themselves once more. Show adds or removes a child that carries the component. When that child
 * is painted, it hands its siblings and the object's other graphics an Edges in place of the real
 * painter. Edges turns each mesh it receives into a mesh of lines and passes on nothing else.
 */
#include "engine/ui/Wireframe.h"

namespace Orvane {
namespace {

constexpr const char* ObjectName = "Wireframe";
constexpr Color LineColor{0, 1, 0, 0.4f};

// Hands on the edges of the triangles that it is to draw. Masks and fades would not show them.
class Edges final : public Painter {
public:
    Edges(Painter& painter, float width) : painter(painter), width(width) {}

    void Draw(const Mesh& mesh, const Look*) override {
        Mesh lines;
        // Each triangle gives the sides 0-1, 1-2 and 2-0; the remainder leads the last one back to
        // the first corner.
        for (size_t i = 0; i + 2 < mesh.indices.size(); i += 3)
            for (size_t side = 0; side < 3; ++side)
                AddLine(lines, mesh.corners[mesh.indices[i + side]].position, mesh.corners[mesh.indices[i + (side + 1) % 3]].position);
        if (!lines.indices.empty()) painter.Draw(lines, nullptr);
    }
    void SetView(const Matrix4&, Color) override {}
    void BeginClip(const Rect&) override {}
    void EndClip() override {}
    void BeginMaskShape() override {}
    void EndMaskShape(bool) override {}
    void EndMask() override {}
    void BeginFade() override {}
    void EndFade(float) override {}

private:
    void AddLine(Mesh& lines, Vector3 from, Vector3 to) const {
        constexpr size_t Most = 65'532;  // as far as the indices reach
        const Vector2 way = Vector2(to) - Vector2(from);
        const float length = std::hypot(way.x, way.y);
        // A line without length has no direction to divide by. Once four more corners would pass
        // the 16-bit indices, further lines are left out: a first corner of 65532 still works, as
        // its last is 65535.
        if (length <= 0 || lines.corners.size() > Most) return;
        // Half the width, at a right angle to the line: from (0, 0) to (10, 0) with width 1.5,
        // this is (0, 0.75).
        const Vector3 aside{-way.y / length * width / 2, way.x / length * width / 2, 0};
        const auto first = uint16_t(lines.corners.size());
        for (const Vector3& corner : {from + aside, to + aside, to - aside, from - aside}) lines.corners.push_back({corner, {}, LineColor});
        for (int corner : {0, 1, 2, 0, 2, 3}) lines.indices.push_back(uint16_t(first + corner));
    }

    Painter& painter;
    const float width;
};

}  // namespace

void Wireframe::Show(SceneObject& object, bool isShown) {
    SceneObject* shown = object.Find(ObjectName);
    if (shown && !isShown) shown->Destroy();
    // Showing it twice adds no second child, and hiding what is not shown does nothing.
    if (shown || !isShown) return;
    auto& edges = object.AddChild(ObjectName).Add<Wireframe>();
    edges.order = std::numeric_limits<int>::max();
    edges.catchesTouches = false;
}

void Wireframe::Paint(Painter& painter, Color tint) {
    const bool isOnCanvas = GetSceneObject()->GetAbove<Canvas>();
    Edges edges(painter, isOnCanvas ? 1.5f : 0.012f);  // a pixel, or about one of what a battle's camera sees
    GetSceneObject()->GetParent()->ForEach<Graphic>([&](Graphic& graphic) {
        // Painting itself here would never end.
        if (&graphic != this && graphic.IsActive()) graphic.Paint(edges, tint);
    });
}

}  // namespace Orvane
