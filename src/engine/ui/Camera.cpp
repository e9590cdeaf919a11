/*
 * Paints what the cameras of a world see. PaintCameras walks the scenes once and gathers cameras
 * and things, a thing being a group of graphics or a single one; each camera, lowest depth first,
 * then sorts the things it sees and paints them from back to front, with background, veil and lens
 * at their places. The gathered lists hold plain pointers, so the objects must stay as they are
 * until the painting is done. The camera's own methods share the same matrix and distance, so that
 * a projected point lies where it is painted.
 */
#include "engine/ui/Camera.h"

#include "engine/World.h"
#include "engine/ui/Graphics.h"
#include "engine/ui/Kind.h"
#include "engine/ui/Lens.h"

namespace Orvane {
namespace {

Vector3 GetForward(const Camera& camera) {
    // The matrix carries the object's scale, so the length is taken out again; distances along
    // this direction rely on its being 1.
    const Vector3 forward = camera.GetSceneObject()->GetWorldMatrix().TransformVector({0, 0, 1});
    return forward * (1 / forward.Length());
}

float Dot(Vector3 a, Vector3 b) { return a.x * b.x + a.y * b.y + a.z * b.z; }

// Moves every point along `forward` to the depth of `root`.
Matrix4 MakeFlat(Vector3 forward, Vector3 root) {
    const Vector3& f = forward;
    const float depth = Dot(f, root);
    // Takes away a point's own depth and adds the root's, written column by column. With forward
    // (0, 0, 1) and a root at z 5, the point (3, 4, 9) lands on (3, 4, 5).
    return {{1 - f.x * f.x, -f.y * f.x, -f.z * f.x, 0, -f.x * f.y, 1 - f.y * f.y, -f.z * f.y, 0,  //
             -f.x * f.z, -f.y * f.z, 1 - f.z * f.z, 0, f.x * depth, f.y * depth, f.z * depth, 1}};
}

// On the object of a camera that works on its picture.
class Lens : public Component {
public:
    Look look{"Lens", {}, nullptr};
    Rect window{0, 0, 1, 1};
};

Rect GetSeen(const Camera& camera) {
    const auto* lens = camera.GetSceneObject()->Get<Lens>();
    const Rect &area = camera.viewport, window = lens ? lens->window : Rect{0, 0, 1, 1};
    // The part common to viewport and window, both in fractions of the screen: 0 to 0.5 and 0.25
    // to 1 leave 0.25 to 0.5. Without a common part the width or height is not above 0, and
    // `Paint` stops there.
    const float x = std::max(area.x, window.x), y = std::max(area.y, window.y);
    return {x, y, std::min(area.XMax(), window.XMax()) - x, std::min(area.YMax(), window.YMax()) - y};
}

// What is sorted as one. A rank of 0 means that only layer, distance and order decide.
struct Thing {
    int layer, rank, order;
    bool isBeforeVeil, isFlat;
    Vector3 root;
    float distance = 0;
    std::vector<Graphic*> graphics;
};

class Sight {
public:
    Sight(Painter& painter, Vector2 screen) : painter(painter), screen(screen) {}

    void Find(const SceneObject& object, size_t thing = None);
    void Paint();

private:
    static constexpr size_t None = SIZE_MAX;
    void Paint(const Camera& camera);
    void PaintPlane(const Camera& camera, Color color, const Look* look);
    void PaintLens(const Camera& camera);
    void Sort(const Camera& camera);

    Painter& painter;
    Vector2 screen;
    std::vector<Camera*> cameras;
    std::vector<Thing> things;
    // Points into `things`, which must not grow any more once a camera sorts.
    std::vector<const Thing*> seen;  // by the present camera, the rearmost first
};

void Sight::Find(const SceneObject& object, size_t thing) {
    if (!object.IsActive()) return;
    enum Kind { IsCanvas, IsGroup, IsGraphic, IsCamera };
    const auto getKind = [](const Component& component) {
        const int kind = FindKind<Canvas, WorldGroup, Graphic, Camera>(component);
        return kind == IsCanvas || component.IsActive() ? kind : -1;
    };
    // Groups are looked for before graphics, so a group also takes the graphics of its own object,
    // whichever component was added first.
    for (const auto& component : object.GetComponents()) {
        const int kind = getKind(*component);
        if (kind == IsCanvas) return;  // also one that is switched off: what is on it belongs to no camera
        if (kind != IsGroup) continue;
        const auto& group = static_cast<const WorldGroup&>(*component);
        // An index and not a pointer, since the list grows further down. It is passed on by value:
        // children come under the nearest group above them, and siblings do not notice.
        thing = things.size();
        things.push_back({group.layer,
                          group.rank,
                          group.order,
                          group.isBeforeVeil,
                          group.isFlat,
                          (group.root ? *group.root : object).GetPosition(),
                          0,
                          {}});
    }
    for (const auto& component : object.GetComponents()) {
        const int kind = getKind(*component);
        if (kind == IsCamera) cameras.push_back(static_cast<Camera*>(component.get()));
        if (kind != IsGraphic) continue;
        auto* graphic = static_cast<Graphic*>(component.get());
        if (thing != None) things[thing].graphics.push_back(graphic);
        else things.push_back({WorldGroup::UsualLayer, 0, graphic->order, false, false, object.GetPosition(), 0, {graphic}});
    }
    for (const SceneObject* child : object.GetChildren()) Find(*child, thing);
}

void Sight::Sort(const Camera& camera) {
    seen.clear();
    for (Thing& thing : things) {
        // Each layer is one bit of the mask: layer 3 is seen when bit 3 is set. A group may have
        // stayed without graphics.
        if (thing.graphics.empty() || !(camera.layers >> thing.layer & 1)) continue;
        thing.distance = camera.GetDistance(thing.root);
        // Flattening puts the whole thing at its root's depth, so the root alone tells whether it
        // lies in front of the camera.
        if (!thing.isFlat || thing.distance > camera.zNear) seen.push_back(&thing);
    }
    std::ranges::stable_sort(seen, [](const Thing* a, const Thing* b) {
        // Lower layers first, then the farther before the nearer, so 10 away is painted before 4;
        // the order decides between equal distances.
        return std::tuple(a->layer, -a->distance, a->order) < std::tuple(b->layer, -b->distance, b->order);
    });
    // Those with a rank change places with one another.
    std::vector<size_t> places;
    std::vector<const Thing*> ranked;
    for (size_t i = 0; i < seen.size(); ++i)
        if (seen[i]->rank != 0) places.push_back(i), ranked.push_back(seen[i]);
    // Ranked things swap only the places that ranked things had. With ranks 2, 0, 1 in one layer,
    // the first and the third change places and the middle one stays. Sorting by layer first keeps
    // each within its layer, on which the search for the veil's place depends.
    std::ranges::stable_sort(ranked, {}, [](const Thing* thing) { return std::pair(thing->layer, thing->rank); });
    for (size_t i = 0; i < places.size(); ++i) seen[places[i]] = ranked[i];
}

// Over all of the camera's part of the screen.
void Sight::PaintPlane(const Camera& camera, Color color, const Look* look) {
    const Vector2 size = screen * camera.viewport.Size();
    // The plane is 1 high and as wide as the picture's proportions ask. The height is above 0, as
    // `Paint` has left before for an empty area.
    const float halfWidth = size.x / size.y / 2;
    const Rect& area = camera.viewport;
    const Vector2 middle = area.Center() * 2 - Vector2{1, 1};
    // Scales the half width to the viewport's width, as the screen runs from -1 to 1: a viewport
    // over the left half has its middle at -0.5 and reaches from -1 to 0.
    painter.SetView(Matrix4::Compose({middle.x, middle.y}, {}, {area.width / halfWidth, area.height * 2, 1}), camera.filter);
    Mesh plane;
    plane.AddQuad({-halfWidth, -0.5f, halfWidth * 2, 1}, {}, color);
    painter.Draw(plane, look);
}

// Its part of the screen once more.
void Sight::PaintLens(const Camera& camera) {
    const Rect& area = camera.viewport;
    painter.SetView(Matrix4::Orthographic(0, 1, 0, 1, -1, 1));
    Mesh plane;
    plane.AddQuad(area, {area.x, 1 - area.y, area.width, -area.height}, {1, 1, 1, 1});
    painter.Draw(plane, GetLens(camera));
}

void Sight::Paint(const Camera& camera) {
    const Rect area = GetSeen(camera);
    if (area.width <= 0 || area.height <= 0) return;
    const bool isCut = !(area == Rect{0, 0, 1, 1});
    if (isCut) painter.BeginClip({area.x * screen.x, area.y * screen.y, area.width * screen.x, area.height * screen.y});
    // A clear background paints nothing, so what earlier cameras drew there stays visible.
    if (camera.background.a > 0) PaintPlane(camera, camera.background, nullptr);

    const Matrix4 view = camera.GetWorldToScreen(screen);
    const Vector3 forward = GetForward(camera);
    const auto paint = [&](const Thing& thing) {
        // Set anew for each thing, because a flat one has a matrix that depends on its own root.
        painter.SetView(thing.isFlat ? view * MakeFlat(forward, thing.root) : view, camera.filter);
        for (Graphic* graphic : thing.graphics) graphic->Paint(painter, {});
    };
    Sort(camera);
    const Camera::Veil& veil = camera.veil;
    // Things up to the veil's layer come below it, except those marked as before the veil, which
    // are painted right after it. Higher layers follow last. With no veil the marks have no
    // effect.
    const auto above = std::ranges::partition_point(seen, [&](const Thing* thing) { return thing->layer <= veil.layer; });
    const bool isVeiled = veil.color.a > 0;
    for (auto next = seen.begin(); next != above; ++next)
        if (!isVeiled || !(*next)->isBeforeVeil) paint(**next);
    if (isVeiled) {
        PaintPlane(camera, veil.color, veil.look.get());
        for (auto next = seen.begin(); next != above; ++next)
            if ((*next)->isBeforeVeil) paint(**next);
    }
    for (auto next = above; next != seen.end(); ++next) paint(**next);
    // Comes after everything this camera paints but before the clip ends, so the lens stays inside
    // the window.
    if (GetLens(camera)) PaintLens(camera);
    if (isCut) painter.EndClip();
}

void Sight::Paint() {
    // Cameras with a greater depth paint later and so cover the others; equal ones keep the order
    // they were found in.
    std::ranges::stable_sort(cameras, {}, &Camera::depth);
    for (Thing& thing : things) std::ranges::stable_sort(thing.graphics, {}, &Graphic::order);
    for (const Camera* camera : cameras) Paint(*camera);
}

}  // namespace

void SetLens(Camera& camera, std::string_view name, const std::array<float, 4>& value) {
    // Having a value is what switches the lens on; GetLens gives none while there are no values.
    camera.GetSceneObject()->GetOrAdd<Lens>().look.values.insert_or_assign(std::string(name), value);
}

void ResetLens(Camera& camera, std::string_view name) {
    auto* lens = camera.GetSceneObject() ? camera.GetSceneObject()->Get<Lens>() : nullptr;
    if (!lens) return;
    if (const auto set = lens->look.values.find(name); set != lens->look.values.end()) lens->look.values.erase(set);
}

// A window alone narrows what is seen, without a lens being painted.
void SetWindow(Camera& camera, const Rect& part) { camera.GetSceneObject()->GetOrAdd<Lens>().window = part; }

const Look* GetLens(const Camera& camera) {
    const auto* lens = camera.GetSceneObject()->Get<Lens>();
    return lens && !lens->look.values.empty() ? &lens->look : nullptr;
}

Matrix4 Camera::GetWorldToScreen(Vector2 screenSize) const {
    // The camera looks along its z axis, the picture's depth grows against it.
    const Matrix4& own = GetSceneObject()->GetWorldMatrix();
    Matrix4 facing;
    facing.m[10] = -1;
    const Vector2 size = screenSize * viewport.Size();
    // A picture without height counts as square, which avoids dividing by 0.
    const float aspect = size.y > 0 ? size.x / size.y : 1;
    // orthographicSize is half the height: 5 at an aspect of 2 shows 20 by 10 units.
    const Matrix4 lens = orthographic ? Matrix4::Orthographic(-orthographicSize * aspect, orthographicSize * aspect, -orthographicSize,
                                                              orthographicSize, zNear, zFar)
                                      : Matrix4::Perspective(fieldOfView, aspect, zNear, zFar);
    const Vector2 centre = viewport.Center() * 2 - Vector2{1, 1};
    const Matrix4 frame = Matrix4::Compose({centre.x, centre.y, 0}, {}, {viewport.width * zoom, viewport.height * zoom, 1});
    // Read from the right: into the camera's space, turned to face along z, through the lens, and
    // last into the viewport. The zoom comes after the lens and so enlarges about the viewport's
    // middle.
    return frame * lens * facing * own.Inverse();
}

// Measured along the view and not straight to the point: from (0, 0, -10) looking along z, (3, 4,
// 0) is 10 away. Behind the camera it is negative.
float Camera::GetDistance(Vector3 point) const { return Dot(GetForward(*this), point - GetSceneObject()->GetPosition()); }

Vector3 Camera::Project(Vector3 point) const {
    const Vector2 screen = GetScreen(GetWorld()).size;
    const Vector3 place = GetWorldToScreen(screen).TransformPoint(point);
    // From -1 to 1 into pixels: 0 on a screen 1000 wide becomes 500. The third value is the
    // distance in the world, not the picture's depth.
    return {(place.x + 1) / 2 * screen.x, (place.y + 1) / 2 * screen.y, GetDistance(point)};
}

Vector3 Camera::Flatten(Vector3 point, Vector3 root) const {
    const Vector3 forward = GetForward(*this);
    // The same move as MakeFlat makes, for a single point.
    return point + forward * Dot(forward, root - point);
}

void PaintCameras(const World& world, Painter& painter, Vector2 screenSize) {
    Sight sight(painter, screenSize);
    for (const auto& scene : world.GetScenes())
        for (const SceneObject* root : scene->GetRoots()) sight.Find(*root);
    sight.Paint();
}

}  // namespace Orvane
