#include "ui/element/UISceneBase.h"

#include "core/ApplicationResumeManager.h"
#include "core/Global.h"
#include "core/MessageManager.h"
#include "core/SceneController.h"
#include "tables/Accessor.h"
#include "tables/Scenes.h"
#include "tables/UI.h"
#include "ui/background/UIBackGroundManager.h"
#include "ui/common/CommonGlobalMenuSceneScript.h"
#include "ui/common/CommonTitleGuideSceneScript.h"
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

void UISceneBase::FillList(uint64_t templateId, size_t count, const std::function<void(int)>& fill) {
    GetElement(templateId).SetActive(false);
    int index = 0;
    for (; index < int(count); ++index) {
        DuplicateObject(templateId, index).SetActive(true);
        fill(index);
    }
    while (const UIElementObject unused = GetElement(templateId, index++)) unused.SetActive(false);
}

bool UISceneBase::IsSceneScriptAvailable(uint32_t otherSceneId) const {
    if (!SceneBase::IsSceneScriptAvailable(otherSceneId)) return false;
    const auto* screen = Global::sceneController().FindSceneBase<UISceneBase>(otherSceneId);
    return !screen || screen->isInitialized;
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

void UISceneBase::OnPause(bool pause) {
    if (!pause) Global::applicationResumeManager().RequestGetNowOnCurrentScene(sceneId);
    OnApplicationPauseCalled(pause);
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

static CommonTitleGuideSceneScript* FindTitleBar() {
    return Global::sceneController().FindSceneBase<CommonTitleGuideSceneScript>(SCENES::CommonTitleGuide);
}

static std::string GetTitleMessage(uint32_t messageId) {
    return messageId ? MessageManager::GetMessage(int(messageId), MessageType::Download) : "";
}

void UISceneBase::OpenTitle(uint32_t tableId, bool isStore) {
    RequestOpenTitleAndGuide(GetTitleMessage(Accessor::UICommonTitleGuideSettings[tableId].titleMsgId), "", isStore);
}

void UISceneBase::OpenTitleAndGuide(uint32_t tableId, uint32_t overwriteGuideTableId, bool isStore) {
    const UICOMMONTITLEGUIDESETTINGS row = Accessor::UICommonTitleGuideSettings[tableId];
    const uint32_t guideId = overwriteGuideTableId ? Accessor::UICommonTitleGuideSettings[overwriteGuideTableId].guideMsgId : row.guideMsgId;
    RequestOpenTitleAndGuide(GetTitleMessage(row.titleMsgId), GetTitleMessage(guideId), isStore,
                             guideId ? std::string(row.guideAnimName) : "");
}

void UISceneBase::OpenTitleMessage(std::string titleText, bool isStore) { RequestOpenTitleAndGuide(std::move(titleText), "", isStore); }

// What the bar shows as soon as it has been loaded. Requests that come after the first are dropped, but a
// screen that leaves takes its own back.
struct WaitingTitle {
    std::function<void(CommonTitleGuideSceneScript&)> show;
};
static std::function<void(CommonTitleGuideSceneScript&)>& TheWaitingTitle() { return Singleton<WaitingTitle>::Instance().show; }

void UISceneBase::RequestOpenTitleAndGuide(std::string title, std::string guide, bool isStore, std::string guideAnimName) {
    auto show = [=](CommonTitleGuideSceneScript& bar) {
        bar.SetTitleAndGuideText(title, guide, isStore, guideAnimName);
        bar.RefleshTitleAndGuide();
    };
    SceneController& scenes = Global::sceneController();
    if (scenes.IsLoadComplete(SCENES::CommonTitleGuide, true)) {
        if (CommonTitleGuideSceneScript* bar = FindTitleBar()) show(*bar);
        return;
    }
    if (!TheWaitingTitle()) TheWaitingTitle() = show;
    if (scenes.IsLoading(SCENES::CommonTitleGuide)) return;
    scenes.LoadSceneAdditiveAutoUnload(SCENES::CommonTitleGuide, [] {
        auto waiting = std::exchange(TheWaitingTitle(), nullptr);
        if (CommonTitleGuideSceneScript* bar = FindTitleBar(); bar && waiting) waiting(*bar);
    });
}

void UISceneBase::RestoreTitleAndGuide() {
    if (auto* bar = FindTitleBar()) bar->RestoreTitleAndGuideMessage();
}

void UISceneBase::CloseTitleAndGuide() {
    TheWaitingTitle() = nullptr;
    if (auto* bar = FindTitleBar()) bar->Close();
}

bool UISceneBase::IsTitleAndGuideAnimationEnd() const {
    const CommonTitleGuideSceneScript* bar = FindTitleBar();
    return !bar || bar->IsAnimationEnd();
}

void UISceneBase::SetApiHomePollingActive(bool isActive, std::string_view key) {
    if (auto* menu = Global::sceneController().FindSceneBase<CommonGlobalMenuSceneScript>(SCENES::CommonGlobalMenu))
        menu->SetApiHomePollingActiveImpl(isActive, key);
}

}  // namespace Orvane
