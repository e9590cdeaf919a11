/*
 * Finds the elements of open scenes by id, makes and deletes copies of them, and updates them in
 * the order they were added. A `UIElementManager` owns the nodes of one scene by key, beside a
 * list for their order and one of the copies under each duplicate index. The global manager reads
 * the scene from an id, updates the managers, and releases those whose root is no longer active.
 * Forgotten nodes wait in its `released` list until the next update, so that pointers to them
 * outlast the call that removed them.
 */
#include "ui/element/UIElementManager.h"

#include "ui/element/UIElementNode.h"
#include "ui/element/UISceneBase.h"

namespace Orvane {
namespace {

// The way from one node down to another: empty for itself, none when it does not stand below.
std::optional<std::string_view> GetPathBelow(std::string_view parent, std::string_view path) {
    if (!path.starts_with(parent)) return {};
    path.remove_prefix(parent.size());
    if (path.empty()) return path;
    // Keeps a mere common beginning from counting: below "Dialog", "Dialog/BtnClose" gives
    // "BtnClose", but "DialogBox" gives none.
    if (path.front() != '/') return {};
    return path.substr(1);
}

bool RaisesEvents(uint64_t uniqueId) {
    using enum UIElement::Type;
    constexpr UIElement::Type types[] = {Button, Toggle, Slider, EventTrigger, Swipe, CustomButton, CustomToggle};
    return std::ranges::find(types, UIElement::Utility::ParseTypeId(uniqueId)) != std::end(types);
}

}  // namespace

UIElementManager::UIElementManager(const UIElementDataContainer& container, std::shared_ptr<UISceneBase> screen)
    : root(&container.GetSceneObject()->GetRoot()), sceneId(container.sceneId), screen(std::move(screen)), data(container.data) {
    for (const UIElementData& one : data)
        if (SceneObject* object = root->Find(one.nodePath); object && !Find({one.uniqueId}))
            Add(one, UIElement::Key::OriginalObject, *object);
}

UIElementManager::~UIElementManager() = default;

UIElementManager::Node* UIElementManager::Find(UIElement::Key key) const {
    auto found = nodes.find(key);
    return found == nodes.end() ? nullptr : found->second.get();
}

// The key has to be free, as callers check: replacing a node in the map would leave its old
// pointer in `order`.
UIElementManager::Node& UIElementManager::Add(const UIElementData& one, int duplicateIndex, SceneObject& object) {
    auto node = std::make_shared<Node>(one, duplicateIndex, object);
    node->publisher = UIEventPublisher::Create(UIElementObject(node.get()));
    // The node's index in `order`, by which `Forget` finds its slot without a search.
    node->place = order.size();
    order.push_back(node.get());
    return *(nodes[node->GetKey()] = std::move(node));
}

UIElementObject UIElementManager::GetElement(uint64_t uniqueId) const { return UIElementObject(Find({uniqueId})); }

UIElementObject UIElementManager::GetDuplicateElement(uint64_t uniqueId, int duplicateIndex) {
    if (Node* copy = Find({uniqueId, duplicateIndex})) {
        if (copy->sceneObject) return UIElementObject(copy);
        // The object was destroyed elsewhere, so the copy is dropped with all nodes inside it, and
        // the caller gets an empty element.
        Delete(*copy);
        return {};
    }
    const Node* element = Find({uniqueId});
    // Parts of a copy get their nodes when first asked for.
    return element ? UIElementObject(FindInsideCopy(element->data, duplicateIndex)) : UIElementObject();
}

UIElementManager::Node* UIElementManager::FindInsideCopy(const UIElementData& wanted, int duplicateIndex) {
    auto made = copies.find(duplicateIndex);
    if (made == copies.end()) return nullptr;
    for (Node* copy : std::vector(made->second)) {
        // For a copy of "List/Item", the wanted "List/Item/Btn" leaves "Btn", which is then looked
        // up below the copied object.
        const auto path = GetPathBelow(copy->data.nodePath, wanted.nodePath);
        if (!path) continue;
        if (!copy->sceneObject) {
            Delete(*copy);
            return nullptr;
        }
        SceneObject* object = path->empty() ? copy->sceneObject.Get() : copy->sceneObject->Find(*path);
        if (!object) return nullptr;
        Node& node = Add(wanted, duplicateIndex, *object);
        // Ties the part to its copy, so that deleting either takes both.
        node.inside = copy->GetKey();
        return &node;
    }
    return nullptr;
}

UIElementObject UIElementManager::DuplicateElement(uint64_t uniqueId, int duplicateIndex) {
    // Asking twice for the same index gives the same copy, not a second one.
    if (UIElementObject existing = GetDuplicateElement(uniqueId, duplicateIndex)) return existing;
    const Node* element = Find({uniqueId});
    if (!element || !element->sceneObject || duplicateIndex == UIElement::Key::OriginalObject) return {};
    Node& copy = Add(element->data, duplicateIndex, element->sceneObject->Copy());
    // Only whole copies are listed here, not the parts inside them; `FindInsideCopy` searches from
    // these.
    copies[duplicateIndex].push_back(&copy);
    // Its controls raise events before anyone asks for them.
    for (const UIElementData& one : data)
        if (RaisesEvents(one.uniqueId) && GetPathBelow(copy.data.nodePath, one.nodePath)) GetDuplicateElement(one.uniqueId, duplicateIndex);
    return UIElementObject(&copy);
}

void UIElementManager::DeleteDuplicateElement(uint64_t uniqueId, int duplicateIndex) {
    if (duplicateIndex == UIElement::Key::OriginalObject) return;
    // The lookup may create the node of a part or drop a dead copy, so `Find` is safe to
    // dereference only after it succeeded.
    if (GetDuplicateElement(uniqueId, duplicateIndex)) Delete(*Find({uniqueId, duplicateIndex}));
}

void UIElementManager::Delete(Node& target) {
    // A part stands for the copy it is in: the whole copy goes, not the part alone.
    Node* copy = target.inside.uniqueId ? Find(target.inside) : &target;
    const UIElement::Key key = copy->GetKey();
    for (Node* node : std::vector(order))
        if (node && node->inside == key) Forget(*node);
    // Held here because the object is destroyed last, after all nodes of the copy are forgotten.
    const Ref<SceneObject> object = copy->sceneObject;
    Forget(*copy);
    if (object) object->Destroy();
}

void UIElementManager::Forget(Node& node) {
    // The slot is emptied, not erased, so a running `Update` and the `place` of other nodes stay
    // right.
    order[node.place] = nullptr;
    if (auto made = copies.find(node.duplicateIndex); made != copies.end() && std::erase(made->second, &node) && made->second.empty())
        copies.erase(made);
    auto entry = nodes.extract(node.GetKey());
    entry.mapped()->Release();
    // Keeps the node alive until the next global update, as it may be forgotten in the middle of
    // its own work.
    UIElementGlobalManager::Instance().released.push_back(std::move(entry.mapped()));
}

void UIElementManager::Update() {
    // Goes by index, because an update may add nodes and make the list move; those are updated in
    // the same pass.
    for (size_t i = 0; i < order.size(); ++i)
        if (order[i]) order[i]->Update();
    if (std::erase(order, nullptr) == 0) return;
    // Closing the gaps has moved the nodes, so each learns its new index.
    for (size_t i = 0; i < order.size(); ++i) order[i]->place = i;
}

void UIElementManager::Release() {
    // Only the nodes are forgotten; the scene objects are not destroyed here.
    for (Node* node : std::vector(order))
        if (node) Forget(*node);
    order.clear();
    sceneId = 0;
    // The member is emptied before the screen is told, and by then its elements are gone.
    if (screen) std::exchange(screen, nullptr)->ElementsReleased();
}

UIElementManager& UIElementGlobalManager::Create(const UIElementDataContainer& container, std::shared_ptr<UISceneBase> screen) {
    managers.push_back(std::make_shared<UIElementManager>(container, std::move(screen)));
    return *managers.back();
}

// A scene that is going may still be listed when it opens anew.
UIElementManager* UIElementGlobalManager::Find(uint32_t sceneId) const {
    for (const auto& manager : managers)
        if (manager->GetSceneId() == sceneId && manager->IsActiveRoot()) return manager.get();
    return nullptr;
}

UISceneBase* UIElementGlobalManager::FindScreen(uint32_t sceneId) const {
    const UIElementManager* elements = Find(sceneId);
    return elements ? elements->GetScreen() : nullptr;
}

UIElementObject UIElementGlobalManager::GetElement(uint64_t uniqueId) const {
    UIElementManager* manager = Find(UIElement::Utility::ParseSceneId(uniqueId));
    return manager ? manager->GetElement(uniqueId) : UIElementObject();
}

UIElementObject UIElementGlobalManager::GetDuplicateElement(uint64_t uniqueId, int duplicateIndex) const {
    UIElementManager* manager = Find(UIElement::Utility::ParseSceneId(uniqueId));
    return manager ? manager->GetDuplicateElement(uniqueId, duplicateIndex) : UIElementObject();
}

void UIElementGlobalManager::Update() {
    // Comes first, so nodes forgotten during this pass last until the next one.
    released.clear();
    for (size_t i = 0; i < managers.size();) {
        // This reference keeps the manager alive after it is taken off the list.
        const std::shared_ptr<UIElementManager> manager = managers[i];
        if (manager->IsActiveRoot()) {
            manager->Update();
            ++i;
        } else {
            // Taken off before `Release`, so lookups made meanwhile no longer meet it. The next
            // manager moves into this index, so `i` stays.
            managers.erase(managers.begin() + std::ptrdiff_t(i));
            // Read now, because `Release` sets it to 0.
            const uint32_t sceneId = manager->GetSceneId();
            manager->Release();
            if (!Find(sceneId)) screenGone(sceneId);  // else the same screen has opened anew
        }
    }
}

}  // namespace Orvane
