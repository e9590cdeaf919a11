/*
 * Leads a screen through its life and gives it access to its elements. OnEnable attaches them and
 * then runs OnInitialize; from there until ElementsReleased, each Update reaches OnUpdate. Before
 * the elements are attached, lookups give empty handles. Whether the content is seen depends on
 * the screen's own flag and a count of covers, which ShowContent applies to the children gathered
 * in OnPostAwake.
 */
#include "ui/element/UISceneBase.h"

#include "core/Global.h"
#include "core/SceneController.h"
#include "ui/background/UIBackGroundManager.h"
#include "ui/element/UIElementManager.h"
#include "ui/event/ApplicationResumeManager.h"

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

// Copies left from an earlier call are used again. With 3 after 5, copies 0 to 2 are shown and
// filled, then 3 and 4 are hidden, and the search stops at 5, which is absent. So the indexes must
// have no gaps.
void UISceneBase::FillList(uint64_t templateId, size_t count, const std::function<void(int)>& fill) {
    constexpr size_t Most = 1000;  // nobody scrolls further, and a reply may say anything
    GetElement(templateId).SetActive(false);
    int index = 0;
    // The limit is applied before the cast, so a huge count cannot become a negative int.
    for (; index < int(std::min(count, Most)); ++index) {
        DuplicateObject(templateId, index).SetActive(true);
        fill(index);
    }
    while (const UIElementObject unused = GetElement(templateId, index++)) unused.SetActive(false);
}

bool UISceneBase::IsSceneScriptAvailable(uint32_t otherSceneId) const {
    if (!SceneBase::IsSceneScriptAvailable(otherSceneId)) return false;
    const auto* screen = Global::sceneController().FindSceneBase<UISceneBase>(otherSceneId);
    return !screen || screen->isInitialized || !screen->GetSceneObject()->IsActive();  // it begins when somebody shows it
}

bool IUsingDetail::RequestOpenDetail(std::function<void()> openDetail) {
    if (auto* screen = dynamic_cast<UISceneBase*>(this)) screen->SetCovered(true);
    openDetail();
    return true;
}

void IUsingDetail::ClosedDetail() {
    if (auto* screen = dynamic_cast<UISceneBase*>(this)) screen->SetCovered(false);
}

void UISceneBase::SetActiveRegisterChilds(bool active) {
    isContentActive = active;
    ShowContent();
}

// Covered twice and uncovered once, the count is 1 and the content stays hidden. The floor of 0
// keeps a surplus uncovering from cancelling the next cover.
void UISceneBase::SetCovered(bool isCovered) {
    covers = std::max(covers + (isCovered ? 1 : -1), 0);
    ShowContent();
}

// What is opened or closed meanwhile is so when the content is seen again.
void UISceneBase::ShowContent() const {
    for (const Ref<SceneObject>& child : children)
        if (child) child->SetHidden(!isContentActive || covers > 0);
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

// May run at every activation, but attaches once. The elements are set before OnInitialize, which
// uses them; the flag follows it, so OnUpdate cannot come earlier.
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

UIBackGroundSceneScript* UISceneBase::GetBackGround() { return UIBackGroundManager::Instance().GetCurrentView(); }
UIBackGroundSceneScript* UISceneBase::GetBackGroundFromSceneId(uint32_t backGroundId) {
    return UIBackGroundManager::Instance().GetBackGroundFromSceneId(backGroundId);
}

// OnRelease answers a finished OnInitialize, and a second call does nothing.
void UISceneBase::ElementsReleased() {
    if (isInitialized) OnRelease();
    isInitialized = false;
}

}  // namespace Orvane
