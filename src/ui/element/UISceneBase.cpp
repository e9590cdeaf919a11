#include "ui/element/UISceneBase.h"

#include "ui/background/UIBackGroundManager.h"
#include "ui/common/UICommonController.h"
#include "ui/element/UIElementManager.h"

namespace Orvane {

UIElementObject UISceneBase::GetElement(uint64_t uniqueId, int duplicateIndex) const {
    if (!elements) return {};
    return duplicateIndex == OriginalObject ? elements->GetElement(uniqueId) : elements->GetDuplicateElement(uniqueId, duplicateIndex);
}

SceneObject* UISceneBase::GetObject(uint64_t uniqueId, int duplicateIndex) const {
    return GetElement(uniqueId, duplicateIndex).GetSceneObject();
}

UIElementObject UISceneBase::DuplicateObject(uint64_t uniqueId, int duplicateIndex) {
    return elements ? elements->DuplicateElement(uniqueId, duplicateIndex) : UIElementObject();
}

void UISceneBase::DeleteDuplicateObject(uint64_t uniqueId, int duplicateIndex) {
    if (elements) elements->DeleteDuplicateElement(uniqueId, duplicateIndex);
}

void UISceneBase::SetActiveRegisterChilds(bool active) {
    for (const Ref<SceneObject>& child : children)
        if (child) child->SetActive(active);
}

void UISceneBase::OnPostAwake() {
    SceneBase::OnPostAwake();
    UIBackGroundManager::Instance().Load(sceneId);
    for (SceneObject* child : GetSceneObject()->GetChildren()) children.push_back(child);
}

void UISceneBase::OnFinalizeInternal() {
    UIBackGroundManager::Instance().Unload(sceneId);
    SceneBase::OnFinalizeInternal();
}

void UISceneBase::OnEnable() {
    const auto* container = GetSceneObject()->GetRoot().Get<UIElementDataContainer>();
    if (elements || !container) return;
    elements = &UIElementGlobalManager::Instance().Create(*container, std::static_pointer_cast<UISceneBase>(shared_from_this()));
    OnInitialize();
    isInitialized = true;
}

void UISceneBase::Update() {
    if (isInitialized) OnUpdate();
}

void UISceneBase::ElementsReleased() {
    if (isInitialized) OnRelease();
    isInitialized = false;
}

void UISceneBase::CommonInEventPreStart() {
    SceneBase::CommonInEventPreStart();
    UIBackGroundManager::Instance().SetupBackGround();
    UICommonController::Instance().ProcessInEventPreStart(sceneId);
}

void UISceneBase::CommonInEventPost() {
    SceneBase::CommonInEventPost();
    UICommonController::Instance().ProcessInEventPost(sceneId);
}

void UISceneBase::CommonOutEvent() {
    UICommonController::Instance().ProcessOutEvent(sceneId);
    SceneBase::CommonOutEvent();
    CloseTitleAndGuide();
}

}  // namespace Orvane
