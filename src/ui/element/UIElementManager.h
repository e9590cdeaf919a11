// The elements of one screen and their copies, and the register of all screens' elements.
//
// A copy is a new scene object made from its template, under the template's id and a duplicate index. What
// stands inside the template is found in the copy by its own id and the same index.
#pragma once

#include "core/Singleton.h"
#include "engine/Event.h"
#include "ui/element/UIElementObject.h"

namespace Orvane {

class UISceneBase;

class UIElementManager : public Object {
public:
    UIElementManager(const UIElementDataContainer& container, std::shared_ptr<UISceneBase> screen);
    ~UIElementManager() override;

    uint32_t GetSceneId() const { return sceneId; }
    UISceneBase* GetScreen() const { return screen.get(); }
    bool IsActiveRoot() const { return bool(root); }

    UIElementObject GetElement(uint64_t uniqueId) const;
    UIElementObject GetDuplicateElement(uint64_t uniqueId, int duplicateIndex);
    UIElementObject DuplicateElement(uint64_t uniqueId, int duplicateIndex);  // makes it unless it is there
    void DeleteDuplicateElement(uint64_t uniqueId, int duplicateIndex);       // with the whole copy that holds it

    void Update();
    void Release();

private:
    using Node = UIElementObject::Node;
    Node* Find(UIElement::Key key) const;
    Node& Add(const UIElementData& data, int duplicateIndex, SceneObject& object);
    Node* FindInsideCopy(const UIElementData& data, int duplicateIndex);
    void Delete(Node& copy);
    void Forget(Node& node);

    Ref<SceneObject> root;
    uint32_t sceneId;
    std::shared_ptr<UISceneBase> screen;  // outlives its scene until its last call
    std::vector<UIElementData> data;
    std::unordered_map<UIElement::Key, std::shared_ptr<Node>> nodes;
    std::vector<Node*> order;  // in which they are updated; nothing where one has gone
    std::unordered_map<int, std::vector<Node*>> copies;  // the tops of those that were made, by their duplicate index
};

class UIElementGlobalManager : public Singleton<UIElementGlobalManager> {
public:
    // Attaches a scene's elements. The register owns the manager.
    UIElementManager& Create(const UIElementDataContainer& container, std::shared_ptr<UISceneBase> screen);
    UIElementManager* Find(uint32_t sceneId) const;
    UISceneBase* FindScreen(uint32_t sceneId) const;

    UIElementObject GetElement(uint64_t uniqueId) const;
    UIElementObject GetDuplicateElement(uint64_t uniqueId, int duplicateIndex) const;

    void Update();

    Event<uint32_t> screenGone;  // what it borrowed can go, too
    std::vector<std::shared_ptr<void>> released;  // what may still be running

private:
    std::vector<std::shared_ptr<UIElementManager>> managers;
};

}  // namespace Orvane
