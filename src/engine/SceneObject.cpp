/*
 * Keeps a tree of objects and their components in step: who is active, where each stands and which
 * callback is told when. Activity passes from parent to child through RefreshActive, which hands
 * it to the components' Refresh. Places are worked out late: a change marks the object and all
 * below it stale, and the next read computes from the root down. Parents own their children
 * through plain pointers, so a destroyed tree is first taken from its list and then given to the
 * world to bury.
 */
#include "engine/SceneObject.h"

#include "engine/World.h"

namespace Orvane {

Object* CopyMap::Find(const Object* original) const {
    auto found = copies.find(original);
    return found == copies.end() ? nullptr : found->second;
}

World& Component::GetWorld() const { return sceneObject->GetScene().GetWorld(); }

void Component::SetEnabled(bool enable) {
    if (enabled == enable) return;
    enabled = enable;
    if (sceneObject) Refresh(sceneObject->IsActive());
}

void Component::Destroy() {
    if (!IsAlive() || !sceneObject) return;
    // Holds the component, since erasing it below may drop its last owner while this still runs.
    // sceneObject is cleared at the end, so OnDisable and OnDestroy can still reach the object.
    std::shared_ptr<Component> self = shared_from_this();
    SceneObject& object = *sceneObject;
    SetEnabled(false);
    if (created) World::Guard(*this, &Component::OnDestroy);
    std::erase(object.components, self);
    EndLife();
    object.GetScene().GetWorld().Bury(std::move(self));
    sceneObject = nullptr;
}

// Brings `active` in line with what it depends on.
void Component::Refresh(bool objectActive) {
    bool should = objectActive && enabled && created;
    if (should == active) return;
    // Set before the callbacks, so that a change made inside one is compared with the new state.
    active = should;
    if (active) {
        GetWorld().Schedule(*this);
        World::Guard(*this, &Component::OnEnable);
    } else {
        ticket = 0;
        World::Guard(*this, &Component::OnDisable);
    }
}

SceneObject::~SceneObject() {
    for (SceneObject* child : children) delete child;
}

std::vector<SceneObject*>& SceneObject::Siblings() const { return parent ? parent->children : scene->roots; }

int SceneObject::GetSiblingIndex() const { return int(std::ranges::find(Siblings(), this) - Siblings().begin()); }

void SceneObject::SetSiblingIndex(int index) {
    // The index counts without the object itself: in A, B, C, moving A to 2 gives B, C, A. Higher
    // numbers are clamped to the end.
    auto& siblings = Siblings();
    std::erase(siblings, this);
    index = std::clamp(index, 0, int(siblings.size()));
    siblings.insert(siblings.begin() + index, this);
    MarkContentChanged();
    MarkMoved();
}

SceneObject& SceneObject::AddChild(std::string childName) {
    auto* child = new SceneObject(*scene, std::move(childName));
    child->parent = this;
    child->placement.hasRect = placement.hasRect;
    // Taken over directly, as there are no components to tell yet. Without it, components added
    // later would wait for a creation that has already passed.
    child->created = created;
    child->active = active;
    children.push_back(child);
    ++contentChanges;
    return *child;
}

void SceneObject::SetParent(SceneObject* newParent, bool worldPositionStays) {
    if (newParent == parent || !IsAlive()) return;
    for (const SceneObject* above = newParent; above; above = above->parent)
        if (above == this) throw std::logic_error("an object cannot stand below itself");
    auto turn = [](const SceneObject* object) {
        Quaternion all;
        for (; object; object = object->parent) all = object->placement.rotation * all;
        return all;
    };
    auto stretch = [](const SceneObject* object) {
        Vector3 all{1, 1, 1};
        for (; object; object = object->parent) all = all * object->placement.scale;
        return all;
    };
    const Vector3 position = GetPosition(), scale = stretch(this);
    const Quaternion rotation = turn(this);

    // Siblings() follows `parent`, so the object must leave the old list before `parent` changes
    // and join the new one after. The two marks count the change for the old and the new parent.
    std::erase(Siblings(), this);
    MarkContentChanged();
    parent = newParent;
    if (newParent && newParent->scene != scene) MoveToScene(*newParent->scene);
    Siblings().push_back(this);
    MarkContentChanged();
    MarkMoved();
    if (worldPositionStays) {
        Quaternion above = turn(parent);
        Vector3 size = stretch(parent);
        placement.rotation = above.Inverse() * rotation;
        // A world scale of 2 below a parent of 4 becomes 0.5; a parent of 0 leaves the value as it
        // is.
        auto divide = [](float value, float by) { return by == 0 ? value : value / by; };
        placement.scale = {divide(scale.x, size.x), divide(scale.y, size.y), divide(scale.z, size.z)};
        SetPosition(position);
    }
    RefreshActive();
}

void SceneObject::MoveToScene(Scene& newScene) {
    scene = &newScene;
    for (SceneObject* child : children) child->MoveToScene(newScene);
}

SceneObject* SceneObject::Find(std::string_view path) const {
    size_t slash = path.find('/');
    std::string_view first = path.substr(0, slash);
    for (SceneObject* child : children) {
        if (child->name != first) continue;
        if (slash == std::string_view::npos) return child;
        // A miss further down does not end the search: of two children named Row, the second is
        // tried when the first has no Button.
        if (SceneObject* found = child->Find(path.substr(slash + 1))) return found;
    }
    return nullptr;
}

std::string SceneObject::GetPath() const { return parent ? parent->GetPath() + "/" + name : name; }

SceneObject& SceneObject::GetRoot() {
    SceneObject* object = this;
    while (object->parent) object = object->parent;
    return *object;
}

void SceneObject::SetActive(bool activate) {
    if (activeSelf == activate) return;
    activeSelf = activate;
    MarkContentChanged();
    RefreshActive();
}

void SceneObject::SetHidden(bool hide) {
    if (std::exchange(isHidden, hide) == hide) return;
    MarkContentChanged();
    RefreshActive();
}

// Callbacks may change the tree, so its lists are walked from copies. Lists scroll by this every frame: the
// copies share one place, which soon is large enough.
template <class T, class Visit>
static void WalkCopy(const std::vector<T>& list, Visit&& visit) {
    static std::vector<T> copies;
    // Nested calls put their stretch behind this one and cut it off again, as on a stack. Elements
    // are reached by index and handed over as copies, since growth may move the vector.
    const size_t begin = copies.size(), end = begin + list.size();
    copies.insert(copies.end(), list.begin(), list.end());
    for (size_t i = begin; i < end; ++i) visit(T(copies[i]));
    copies.resize(begin);
}

void SceneObject::RefreshActive() {
    bool should = activeSelf && !isHidden && created && IsAlive() && (!parent || parent->active);
    // Nothing below depends on more of this object than `active`, so the walk can end when that
    // stays the same.
    if (should == active) return;
    active = should;
    MarkMoved();
    WalkCopy(components, [this](const std::shared_ptr<Component>& component) {
        // Passes over components that an earlier callback destroyed, and reads `active` afresh in
        // case one has switched the object.
        if (component->sceneObject == this) component->Refresh(active);
    });
    WalkCopy(children, [](SceneObject* child) { child->RefreshActive(); });
}

template <class Visit>
void SceneObject::VisitTree(Visit&& visit) {
    visit(*this);
    for (SceneObject* child : std::vector(children)) child->VisitTree(visit);
}

void SceneObject::Attach(std::shared_ptr<Component> component) {
    Component& added = *component;
    added.sceneObject = this;
    components.push_back(std::move(component));
    // An object still being built only collects its components; CreateComponents tells them later.
    if (!created) return;
    added.created = true;
    World::Guard(added, &Component::OnCreate);
    // OnCreate may have destroyed the component, which then has no object.
    if (added.sceneObject == this) added.Refresh(active);
}

void SceneObject::CreateComponents() {
    // Every object is marked before the first OnCreate, so what a callback adds is created by
    // Attach at once. The exchange keeps a component from being told twice.
    std::vector<std::shared_ptr<Component>> all;
    VisitTree([&](SceneObject& object) {
        object.created = true;
        all.insert(all.end(), object.components.begin(), object.components.end());
    });
    for (const auto& component : all) {
        if (!component->sceneObject || std::exchange(component->created, true)) continue;
        World::Guard(*component, &Component::OnCreate);
    }
}

void SceneObject::Destroy() {
    if (!IsAlive()) return;
    activeSelf = false;
    // OnDisable runs through the whole tree before the first OnDestroy, both while parents and
    // children are still linked.
    RefreshActive();
    VisitTree([](SceneObject& object) {
        for (const auto& component : std::vector(object.components))
            if (component->created) World::Guard(*component, &Component::OnDestroy);
    });
    if (!IsAlive()) return;  // one of them destroyed it in turn
    std::erase(Siblings(), this);
    MarkContentChanged();
    EndTree();
    scene->GetWorld().Bury(this);
}

// Tells nobody. Children stay in their lists, so deleting the top object later deletes them all.
void SceneObject::EndTree() {
    EndLife();
    for (const auto& component : components) {
        component->EndLife();
        component->sceneObject = nullptr;
    }
    for (SceneObject* child : children) child->EndTree();
}

SceneObject& SceneObject::CopyBelow(SceneObject* newParent, CopyMap& map) const {
    // The copy starts neither created nor active, and being hidden is not carried over. Components
    // whose Copy gives none are left out.
    auto* copy = new SceneObject(*scene, name);
    copy->parent = newParent;
    copy->placement = placement;
    copy->activeSelf = activeSelf;
    map.copies[this] = copy;
    for (const auto& component : components) {
        std::shared_ptr<Component> own = component->Copy();
        if (!own) continue;
        own->sceneObject = copy;
        map.copies[component.get()] = own.get();
        copy->components.push_back(std::move(own));
    }
    for (const SceneObject* child : children) copy->children.push_back(&child->CopyBelow(copy, map));
    return *copy;
}

SceneObject& SceneObject::Copy() const {
    // The whole tree must stand before OnCopied, so that the map knows every copy. OnCreate then
    // finds the references already followed, and RefreshActive comes last because nothing becomes
    // active uncreated.
    CopyMap map;
    SceneObject& copy = CopyBelow(parent, map);
    Siblings().push_back(&copy);
    copy.MarkContentChanged();
    copy.VisitTree([&](SceneObject& object) {
        for (const auto& component : object.components) component->OnCopied(map);
    });
    copy.CreateComponents();
    copy.RefreshActive();
    return copy;
}

void SceneObject::MarkMoved() {
    if (stale) return;  // then all below it are stale too, since reading one refreshes all above it
    stale = true;
    ++moves;
    for (SceneObject* child : children) child->MarkMoved();
}

Vector2 SceneObject::GetAnchorPoint() const {
    if (!placement.hasRect || !parent || !parent->placement.hasRect) return {};
    const Rect area = parent->GetRect();
    // A parent of 1280x720 with its pivot in the middle has its corner at -640, -360, so both
    // anchors at 1, 1 give the point 640, 360.
    const Vector2 between = placement.anchorMin + (placement.anchorMax - placement.anchorMin) * placement.pivot;
    return Vector2{area.x, area.y} + area.Size() * between;
}

void SceneObject::UpdatePlace() const {
    if (!stale) return;
    // Must come first: it refreshes the parent, whose size is then read directly. It also keeps
    // the rule that nothing fresh stands below something stale.
    const Matrix4* above = parent ? &parent->GetWorldMatrix() : nullptr;
    size = placement.sizeDelta;
    if (parent && parent->placement.hasRect) size += parent->size * (placement.anchorMax - placement.anchorMin);
    Matrix4 own = Matrix4::Compose(Vector3(GetAnchorPoint()) + placement.position, placement.rotation, placement.scale);
    worldMatrix = above ? *above * own : own;
    stale = false;
}

const Matrix4& SceneObject::GetWorldMatrix() const {
    UpdatePlace();
    return worldMatrix;
}

Rect SceneObject::GetRect() const {
    UpdatePlace();
    return {-placement.pivot.x * size.x, -placement.pivot.y * size.y, size.x, size.y};
}

Vector3 SceneObject::GetLocalPosition() const { return Vector3(GetAnchorPoint()) + placement.position; }

void SceneObject::SetLocalPosition(Vector3 position) {
    placement.position = position - Vector3(GetAnchorPoint());
    MarkMoved();
}

void SceneObject::SetPosition(Vector3 position) {
    SetLocalPosition(parent ? parent->GetWorldMatrix().Inverse().TransformPoint(position) : position);
}

void SceneObject::SetSize(Vector2 newSize) {
    Vector2 stretched;
    // The reverse of what UpdatePlace adds: 300 wide in a parent of 400 with anchors 0 and 1 gives
    // a sizeDelta of -100.
    if (parent && parent->placement.hasRect) stretched = parent->GetRect().Size() * (placement.anchorMax - placement.anchorMin);
    Place([&](Placement& own) { own.sizeDelta = newSize - stretched; });
}

}  // namespace Orvane
