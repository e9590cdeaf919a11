/*
 * Keeps the copies that screens take of one template, in a list for each asking screen, where the
 * place in the list is the copy's number. Screen and number are packed into one key, which becomes
 * the copy's duplicate index, so an event that carries this index finds its way back to its copy.
 * Copies are made when asked for and released when their screen is reported gone or this scene is
 * released.
 */
#include "ui/parts/UISubPartsSceneBase.h"

#include "engine/World.h"
#include "ui/element/UIElementManager.h"

namespace Orvane {

using namespace UIElement::Utility;

SubParts::SubParts(UISceneBase& scene, uint64_t templateId, int duplicateIndex) : UIPartsBase(scene, templateId, duplicateIndex) {
    scene.DuplicateObject(templateId, duplicateIndex).SetActive(false);
}

void SubParts::OnRelease() {
    if (UISceneBase* scene = GetParent()) scene->DeleteDuplicateObject(rootElementId, duplicateIndex);
}

SubPartsScene::SubPartsScene() {
    UIElementGlobalManager::Instance().screenGone.Add(this, [this](uint32_t screen) { DeleteDuplicateObject(screen); });
}

UIPartsBase& SubPartsScene::Duplicate(uint32_t requestingSceneId) {
    return Duplicate(nullptr, requestingSceneId, int(partsDict[requestingSceneId].size()));
}

UIPartsBase& SubPartsScene::Duplicate(SceneObject* parent, uint32_t requestingSceneId, int position) {
    List& list = partsDict[requestingSceneId];
    // Position 3 in an empty list makes it 4 long, and 0 to 2 stay null until somebody asks for
    // them.
    list.resize(std::max(list.size(), size_t(position) + 1));
    std::shared_ptr<UIPartsBase>& part = list[size_t(position)];
    if (part && !part->GetRoot()) std::exchange(part, nullptr)->Release();
    if (!part) part = MakeCopy(ConvertToKey(requestingSceneId, position));
    if (SceneObject* root = part->GetRoot().GetSceneObject(); root && parent) root->SetParent(parent, false);
    return *part;
}

UIPartsBase* SubPartsScene::GetDuplicateObject(uint32_t requestingSceneId, int position) const {
    const List* list = partsDict.Find(requestingSceneId);
    return list && position >= 0 && position < int(list->size()) ? (*list)[size_t(position)].get() : nullptr;
}

void SubPartsScene::DeleteDuplicateObject(uint32_t requestingSceneId) {
    // The list is emptied before its parts are released, but its entry stays, so OnRelease can
    // walk the dictionary while it calls this.
    if (List* list = partsDict.Find(requestingSceneId))
        for (const auto& part : std::exchange(*list, {}))
            if (part) part->Release();
}

void SubPartsScene::DeliverUIEvents(UIEventManagement events) {
    for (UIEvent& event : events) {
        if (UIPartsBase* part = GetDuplicateObject(uint32_t(ConvertKeyToSceneId(event.index)), ConvertKeyToIndex(event.index)))
            part->OnUIEvent(event);
        eventDistributor.Distribute(event);
    }
}

// Parts may be made and deleted meanwhile.
void SubPartsScene::OnUpdate() {
    const float deltaTime = GetWorld().deltaTime;
    // Index and held pointer keep this loop valid when an update lengthens the list or deletes the
    // part itself.
    for (auto& [sceneId, list] : partsDict)
        for (size_t i = 0; i < list.size(); ++i)
            if (const auto part = list[i]) part->Update(deltaTime);
}

void SubPartsScene::OnRelease() {
    for (auto& [sceneId, list] : partsDict) DeleteDuplicateObject(sceneId);
    partsDict.Clear();
}

}  // namespace Orvane
