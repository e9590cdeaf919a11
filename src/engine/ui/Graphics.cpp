// Canvases, groups and cameras, and the order in which they draw the world.
#include "engine/ui/Graphics.h"

#include "engine/World.h"
#include "engine/ui/Fingerprint.h"

namespace Orvane {

void Graphic::Paint(Painter& painter, Color tint) {
    const SceneObject& object = *GetSceneObject();
    const Matrix4& place = object.GetWorldMatrix();
    const size_t now = Fingerprint(Describe(), object.GetMoves(), color, tint).Get();
    if (built != now) {
        built = now;
        meshes.clear();
        Build(meshes);
        for (Mesh& mesh : meshes) {
            for (const auto& component : object.GetComponents())
                if (auto* modifier = dynamic_cast<MeshModifier*>(component.get()); modifier && modifier->IsActive())
                    modifier->Modify(mesh.corners);
            for (Corner& corner : mesh.corners) {
                corner.position = place.TransformPoint(corner.position);
                corner.color = corner.color * tint;
            }
        }
    }
    for (const Mesh& mesh : meshes) painter.Draw(mesh, look.get());
}

Matrix4 Camera::GetWorldToScreen(Vector2 screenSize) const {
    // The camera looks along its z axis, the picture's depth grows against it.
    const Matrix4& own = GetSceneObject()->GetWorldMatrix();
    Matrix4 facing;
    facing.m[10] = -1;
    const Vector2 size = screenSize * viewport.Size();
    const float aspect = size.y > 0 ? size.x / size.y : 1;
    const Matrix4 lens = orthographic ? Matrix4::Orthographic(-orthographicSize * aspect, orthographicSize * aspect, -orthographicSize,
                                                              orthographicSize, zNear, zFar)
                                      : Matrix4::Perspective(fieldOfView, aspect, zNear, zFar);
    const Vector2 centre = viewport.Center() * 2 - Vector2{1, 1};
    const Matrix4 frame = Matrix4::Compose({centre.x, centre.y, 0}, {}, {viewport.width, viewport.height, 1});
    return frame * lens * facing * own.Inverse();
}

namespace {

enum class Role : uint8_t { None, Canvas, Group, Graphic, RectMask, Mask, Camera };

// Asked for every component of a frame, so each type is looked up once.
Role GetRole(const Component& component) {
    static std::unordered_map<const std::type_info*, Role> roles;
    auto [found, isNew] = roles.try_emplace(&typeid(component), Role::None);
    if (isNew) {
        auto is = [&]<class T>(std::type_identity<T>) { return dynamic_cast<const T*>(&component) != nullptr; };
        if (is(std::type_identity<Graphic>())) found->second = Role::Graphic;
        if (is(std::type_identity<Canvas>())) found->second = Role::Canvas;
        if (is(std::type_identity<CanvasGroup>())) found->second = Role::Group;
        if (is(std::type_identity<RectMask>())) found->second = Role::RectMask;
        if (is(std::type_identity<Mask>())) found->second = Role::Mask;
        if (is(std::type_identity<Camera>())) found->second = Role::Camera;
    }
    return found->second;
}

Rect GetScreenArea(const SceneObject& object) {
    const Rect rect = object.GetRect();
    const Matrix4& place = object.GetWorldMatrix();
    const Vector3 a = place.TransformPoint({rect.x, rect.y}), b = place.TransformPoint({rect.XMax(), rect.YMax()});
    return {std::min(a.x, b.x), std::min(a.y, b.y), std::abs(a.x - b.x), std::abs(a.y - b.y)};
}

class Drawing {
public:
    Drawing(Painter& painter, Vector2 screen) : painter(painter), screen(screen) {}

    void PaintTree(const SceneObject& object, float alpha);
    // What stands outside of canvases.
    void FindSeen(const SceneObject& object);
    void PaintCameras();

private:
    Painter& painter;
    Vector2 screen;
    std::vector<Camera*> cameras;
    std::vector<Graphic*> seen;
};

void Drawing::PaintTree(const SceneObject& object, float alpha) {
    if (!object.IsActive()) return;
    Graphic* graphic = nullptr;
    const Mask* mask = nullptr;
    bool clips = false;
    for (const auto& component : object.GetComponents()) {
        const Role role = GetRole(*component);
        if (role == Role::None || !component->IsActive()) continue;
        if (role == Role::Graphic) graphic = static_cast<Graphic*>(component.get());
        if (role == Role::Group) alpha *= static_cast<const CanvasGroup&>(*component).alpha;
        if (role == Role::Mask) mask = static_cast<const Mask*>(component.get());
        if (role == Role::RectMask) clips = true;
    }
    if (alpha <= 0) return;
    const bool masks = mask && graphic;
    if (masks) painter.BeginMaskShape();
    if (graphic) graphic->Paint(painter, {1, 1, 1, alpha});
    if (masks) painter.EndMaskShape(mask->showsGraphic);
    if (clips) painter.BeginClip(GetScreenArea(object));
    for (const SceneObject* child : object.GetChildren()) PaintTree(*child, alpha);
    if (clips) painter.EndClip();
    if (masks) painter.EndMask();
}

void Drawing::FindSeen(const SceneObject& object) {
    if (!object.IsActive()) return;
    for (const auto& component : object.GetComponents()) {
        const Role role = GetRole(*component);
        if (role == Role::None || !component->IsActive()) continue;
        if (role == Role::Canvas) return;
        if (role == Role::Camera) cameras.push_back(static_cast<Camera*>(component.get()));
        if (role == Role::Graphic) seen.push_back(static_cast<Graphic*>(component.get()));
    }
    for (const SceneObject* child : object.GetChildren()) FindSeen(*child);
}

void Drawing::PaintCameras() {
    if (cameras.empty()) return;
    std::ranges::stable_sort(cameras, {}, &Camera::depth);
    std::ranges::stable_sort(seen, {}, [](const Graphic* graphic) {
        const auto* sprite = dynamic_cast<const SpriteRenderer*>(graphic);
        return sprite ? sprite->order : 0;
    });
    for (const Camera* camera : cameras) {
        if (camera->background.a > 0) {
            Mesh ground;
            const Rect& area = camera->viewport;
            ground.AddQuad({area.x * 2 - 1, area.y * 2 - 1, area.width * 2, area.height * 2}, {}, camera->background);
            painter.SetView({});
            painter.Draw(ground, nullptr);
        }
        painter.SetView(camera->GetWorldToScreen(screen));
        for (Graphic* graphic : seen) graphic->Paint(painter, {});
    }
}

}  // namespace

void PaintWorld(World& world, Painter& painter, Vector2 screenSize) {
    Drawing drawing(painter, screenSize);
    for (const auto& scene : world.GetScenes())
        for (const SceneObject* root : scene->GetRoots()) drawing.FindSeen(*root);
    const std::vector<Canvas*> canvases = GetCanvases(world);
    const auto inFront = std::ranges::partition_point(canvases, [](const Canvas* canvas) { return canvas->order < 0; });
    auto paint = [&](auto from, auto to) {
        painter.SetView(Matrix4::Orthographic(0, screenSize.x, 0, screenSize.y, -10000, 10000));
        for (; from != to; ++from) drawing.PaintTree(*(*from)->GetSceneObject(), 1);
    };
    paint(canvases.begin(), inFront);
    drawing.PaintCameras();
    paint(inFront, canvases.end());
}

}  // namespace Orvane
