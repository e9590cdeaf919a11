// The life of a scene, on one page.
//
// A scene is a tree of objects; what an object is and does comes from its components. A component is
// told in this order:
//
//     OnCreate    once, when its object and all that stands below it have been built
//     OnEnable    whenever it becomes active: it is enabled, and its object and all above it are active
//     OnStart     once, in the frame in which it first runs, before anything of that frame runs
//     FixedUpdate every 0.02 s of game time, Update once a frame, LateUpdate after every Update
//     OnDisable   whenever it ceases to be active
//     OnDestroy   once, last; from then on every Ref to it reads as absent
//
// It runs only what it asks for in `WhenToRun`. What it throws is logged and ends that one call.
// A destroyed object stays in memory until the frame ends, so code that is running may finish. Who
// holds a component by shared_ptr keeps its memory beyond that.
#pragma once

#include "engine/Math.h"
#include "engine/Object.h"

namespace Orvane {

class Component;
class Scene;
class SceneObject;
class World;

// Finds the copy of what was copied together: the references inside a copied tree stay inside it.
class CopyMap {
public:
    template <class T>
    void Follow(Ref<T>& ref) const {
        if (Object* copy = ref ? Find(ref.Get()) : nullptr) ref = dynamic_cast<T*>(copy);
    }

private:
    friend class SceneObject;
    Object* Find(const Object* original) const;
    std::unordered_map<const Object*, Object*> copies;
};

// When a component runs within a frame: lower numbers first, and within a number the components of a
// scene laid over another before those of the scene beneath.
namespace Order {
inline constexpr int Never = INT32_MIN;
inline constexpr int Tweens = 0;
inline constexpr int Animators = 100;
inline constexpr int Particles = 200;
inline constexpr int Timelines = 300;
inline constexpr int Managers = 1000;
inline constexpr int Scripts = 2000;
// Late updates.
inline constexpr int Actors = 0;
inline constexpr int Cameras = 100;
inline constexpr int LateManagers = 200;
inline constexpr int LateScripts = 300;
inline constexpr int Scrolling = 400;
inline constexpr int Lists = 500;
inline constexpr int Layout = 600;
}  // namespace Order

struct Schedule {
    int update = Order::Never;
    int lateUpdate = Order::Never;
    bool fixedUpdate = false;
};

class Component : public Object, public std::enable_shared_from_this<Component> {
public:
    Component() = default;
    Component(const Component& other) : Object(other), std::enable_shared_from_this<Component>(other), enabled(other.enabled) {}
    Component& operator=(const Component&) = delete;

    SceneObject* GetSceneObject() const { return sceneObject; }  // none once it is destroyed
    World& GetWorld() const;
    bool IsEnabled() const { return enabled; }
    void SetEnabled(bool enable);
    bool IsActive() const { return active; }
    void Destroy();

protected:
    virtual void OnCreate() {}
    virtual void OnEnable() {}
    virtual void OnStart() {}
    virtual void FixedUpdate() {}
    virtual void Update() {}
    virtual void LateUpdate() {}
    virtual void OnDisable() {}
    virtual void OnDestroy() {}
    virtual void OnPause(bool) {}
    virtual Schedule WhenToRun() const { return {}; }

    // Derive from ComponentOf to be copied with an object. References to the copied tree are followed
    // in `OnCopied`.
    virtual std::shared_ptr<Component> Copy() const { return nullptr; }
    virtual void OnCopied(const CopyMap&) {}

private:
    friend class SceneObject;
    friend class World;
    void Refresh(bool objectActive);

    SceneObject* sceneObject = nullptr;
    bool enabled = true;
    bool active = false;
    bool created = false;
    bool started = false;
    uint32_t ticket = 0;  // of its places in the lists of what runs
};

// A component that is copied with its object:  class Image : public ComponentOf<Image, Graphic> { … };
template <class Self, class Base = Component>
class ComponentOf : public Base {
public:
    using Base::Base;

protected:
    std::shared_ptr<Component> Copy() const override { return std::make_shared<Self>(static_cast<const Self&>(*this)); }
};

// Where an object stands. Objects of the user interface have a rectangle, placed by anchors (fractions
// of the parent's rectangle); the others have a position alone.
struct Placement {
    Vector3 position;  // of the pivot: from its place between the anchors, or from a parent without rectangle
    Quaternion rotation;
    Vector3 scale{1, 1, 1};
    bool hasRect = false;
    Vector2 anchorMin{0.5f, 0.5f}, anchorMax{0.5f, 0.5f};
    Vector2 pivot{0.5f, 0.5f};
    Vector2 sizeDelta;  // the size, or what is added to the stretched span where the anchors differ
};

class SceneObject final : public Object {
public:
    std::string name;

    Scene& GetScene() const { return *scene; }
    SceneObject* GetParent() const { return parent; }
    const std::vector<SceneObject*>& GetChildren() const { return children; }
    int GetSiblingIndex() const;
    void SetSiblingIndex(int index);
    void SetParent(SceneObject* newParent, bool worldPositionStays = true);  // none: a root of its scene
    SceneObject& AddChild(std::string name);
    SceneObject* Find(std::string_view path) const;  // "Row/Button", below this one
    std::string GetPath() const;                     // from the root, joined by "/"
    SceneObject& GetRoot();

    bool IsActiveSelf() const { return activeSelf; }
    bool IsActive() const { return active; }  // and all above it
    void SetActive(bool activate);
    void SetHidden(bool hide);  // as if it were not active, whatever it is told meanwhile

    void Destroy();
    SceneObject& Copy() const;  // beside the original, with everything below it

    // Components, in the order in which they were added.
    template <class T, class... Arguments>
    T& Add(Arguments&&... arguments) {
        auto made = std::make_shared<T>(std::forward<Arguments>(arguments)...);
        Attach(made);
        return *made;
    }
    void Attach(std::shared_ptr<Component> component);
    template <class T>
    T* Get() const {
        for (const auto& component : components)
            if (T* found = dynamic_cast<T*>(component.get())) return found;
        return nullptr;
    }
    template <class T>
    T& GetOrAdd() {
        T* found = Get<T>();
        return found ? *found : Add<T>();
    }
    // Itself first, then all below it in their order, inactive ones too.
    template <class T, class Visit>
    void ForEach(Visit&& visit) const {
        std::vector<T*> found;
        Collect(found);
        for (T* component : found)
            if (component->IsAlive()) visit(*component);
    }
    template <class T>
    void Collect(std::vector<T*>& found) const {
        for (const auto& component : components)
            if (T* one = dynamic_cast<T*>(component.get())) found.push_back(one);
        for (const SceneObject* child : children) child->Collect(found);
    }
    template <class T>
    T* GetBelow(bool inactiveToo = true) const {
        if (!inactiveToo && !active) return nullptr;
        if (T* found = Get<T>()) return found;
        for (const SceneObject* child : children)
            if (T* found = child->GetBelow<T>(inactiveToo)) return found;
        return nullptr;
    }
    template <class T>
    T* GetAbove() const {  // itself first
        for (const SceneObject* object = this; object; object = object->parent)
            if (T* found = object->Get<T>()) return found;
        return nullptr;
    }
    const std::vector<std::shared_ptr<Component>>& GetComponents() const { return components; }

    // Place. Change it by `Place`, which also moves what stands below.
    const Placement& GetPlacement() const { return placement; }
    template <class Change>
    void Place(Change&& change) {
        const Vector2 before = placement.sizeDelta;
        change(placement);
        if (!(placement.sizeDelta == before)) MarkContentChanged();
        MarkMoved();
    }
    Vector3 GetLocalPosition() const;
    void SetLocalPosition(Vector3 position);
    Vector3 GetPosition() const { return GetWorldMatrix().TransformPoint({}); }
    void SetPosition(Vector3 position);
    void SetLocalScale(Vector3 scale) {
        Place([&](Placement& place) { place.scale = scale; });
    }
    void SetLocalRotation(Quaternion rotation) {
        Place([&](Placement& place) { place.rotation = rotation; });
    }
    void SetSize(Vector2 size);  // whatever the anchors
    Rect GetRect() const;        // in its own space: the pivot is at 0, 0
    const Matrix4& GetWorldMatrix() const;
    uint32_t GetMoves() const { return moves; }  // changes whenever it or anything above it has moved
    // Changes whenever a child comes, goes, changes its place in the row, its size or whether it is active.
    uint32_t GetContentChanges() const { return contentChanges; }
    void MarkContentChanged() {  // also for what is shown inside, such as a new text
        ++contentChanges;
        if (parent) ++parent->contentChanges;
    }

    ~SceneObject() override;

private:
    friend class Component;
    friend class Scene;
    friend class World;

    SceneObject(Scene& scene, std::string name) : name(std::move(name)), scene(&scene) {}
    void MarkMoved();
    void UpdatePlace() const;
    Vector2 GetAnchorPoint() const;  // where position 0, 0 is, in the parent's space
    std::vector<SceneObject*>& Siblings() const;
    void RefreshActive();
    void CreateComponents();
    void EndTree();
    void MoveToScene(Scene& newScene);
    SceneObject& CopyBelow(SceneObject* newParent, CopyMap& map) const;
    template <class Visit>
    void VisitTree(Visit&& visit);

    Scene* scene;
    SceneObject* parent = nullptr;
    std::vector<SceneObject*> children;
    std::vector<std::shared_ptr<Component>> components;
    Placement placement;
    mutable Matrix4 worldMatrix;
    mutable Vector2 size;
    mutable bool stale = true;
    uint32_t moves = 0;
    uint32_t contentChanges = 0;
    bool activeSelf = true;
    bool isHidden = false;
    bool active = false;
    bool created = false;
};

}  // namespace Orvane
