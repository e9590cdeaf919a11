#include "ui/parts/UISubPartsSceneBase.h"

#include "engine/World.h"

namespace Orvane {

using namespace UIElement::Utility;

UIPartsBase& SubPartsScene::Duplicate(uint32_t requestingSceneId) {
    List& list = partsDict[requestingSceneId];
    list.push_back(MakeCopy(ConvertToKey(requestingSceneId, int(list.size()))));
    return *list.back();
}

UIPartsBase* SubPartsScene::GetDuplicateObject(uint32_t requestingSceneId, int position) const {
    const List* list = partsDict.Find(requestingSceneId);
    return list && position >= 0 && position < int(list->size()) ? (*list)[size_t(position)].get() : nullptr;
}

void SubPartsScene::DeleteDuplicateObject(uint32_t requestingSceneId) {
    if (List* list = partsDict.Find(requestingSceneId))
        for (const auto& part : std::exchange(*list, {})) part->Release();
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
    for (auto& [sceneId, list] : partsDict)
        for (size_t i = 0; i < list.size(); ++i) std::shared_ptr(list[i])->Update(deltaTime);
}

void SubPartsScene::OnRelease() {
    for (auto& [sceneId, list] : partsDict) DeleteDuplicateObject(sceneId);
    partsDict.Clear();
}

}  // namespace Orvane
