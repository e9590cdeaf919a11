// Where a screen meets the menus that stand over it.
#include "ui/element/UISceneBase.h"

#include "core/Global.h"
#include "core/SceneController.h"
#include "data/MessageManager.h"
#include "screens/menus/CommonGlobalMenuSceneScript.h"
#include "screens/menus/CommonTitleGuideSceneScript.h"
#include "screens/menus/UICommonController.h"
#include "tables/Accessor.h"
#include "tables/Scenes.h"
#include "tables/UI.h"
#include "ui/background/UIBackGroundManager.h"

namespace Orvane {

void UISceneBase::CommonInEventPreStart() {
    SceneBase::CommonInEventPreStart();
    UIBackGroundManager::Instance().SetupBackGround();
    UICommonController::Instance().ProcessInEventPreStart(sceneId);
}

void UISceneBase::CommonInEventPost() {
    SceneBase::CommonInEventPost();
    UICommonController::Instance().ProcessInEventPost(sceneId);
}

// The menus hear that the screen leaves before the base class does its part. The title bar goes
// last, along with a request that is still waiting for it.
void UISceneBase::CommonOutEvent() {
    UICommonController::Instance().ProcessOutEvent(sceneId);
    SceneBase::CommonOutEvent();
    CloseTitleAndGuide();
}

static CommonTitleGuideSceneScript* FindTitleBar() {
    return Global::sceneController().FindSceneBase<CommonTitleGuideSceneScript>(SCENES::CommonTitleGuide);
}

static std::string GetTitleMessage(uint32_t messageId) {
    // Id 0 stands for no text and is never looked up.
    return messageId ? MessageManager::GetMessage(int(messageId), MessageType::Download) : "";
}

void UISceneBase::OpenTitle(uint32_t tableId, bool isStore) {
    RequestOpenTitleAndGuide(GetTitleMessage(Accessor::UICommonTitleGuideSettings[tableId].titleMsgId), "", isStore);
}

void UISceneBase::OpenTitleAndGuide(uint32_t tableId, uint32_t overwriteGuideTableId, bool isStore) {
    const UICOMMONTITLEGUIDESETTINGS row = Accessor::UICommonTitleGuideSettings[tableId];
    // The other row lends its guide text alone; title and animation name still come from the row
    // of `tableId`.
    const uint32_t guideId =
        overwriteGuideTableId ? Accessor::UICommonTitleGuideSettings[overwriteGuideTableId].guideMsgId : row.guideMsgId;
    // Without a guide text the animation name is dropped too, even if the row has one.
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
    // Captures by value, since it may run when the bar has been loaded, long after the arguments
    // are gone.
    auto show = [=](CommonTitleGuideSceneScript& bar) {
        bar.SetTitleAndGuideText(title, guide, isStore, guideAnimName);
        bar.RefleshTitleAndGuide();
    };
    SceneController& scenes = Global::sceneController();
    if (scenes.IsLoadComplete(SCENES::CommonTitleGuide, true)) {
        if (CommonTitleGuideSceneScript* bar = FindTitleBar()) show(*bar);
        return;
    }
    // While the bar loads, a request for "A" followed by one for "B" shows "A". If
    // `CloseTitleAndGuide` comes between the two, the place is free again and "B" is shown.
    if (!TheWaitingTitle()) TheWaitingTitle() = show;
    // The load that is under way picks up the waiting request when it ends, so a second load is
    // not started.
    if (scenes.IsLoading(SCENES::CommonTitleGuide)) return;
    scenes.LoadSceneAdditiveAutoUnload(SCENES::CommonTitleGuide, Owner::Nobody(), [] {
        // Emptied before use, or the next request that has to wait for a load would find the place
        // taken and be dropped. It can be empty here when the screen has left meanwhile, and
        // calling an empty function would throw.
        auto waiting = std::exchange(TheWaitingTitle(), nullptr);
        if (CommonTitleGuideSceneScript* bar = FindTitleBar(); bar && waiting) waiting(*bar);
    });
}

void UISceneBase::RestoreTitleAndGuide() {
    if (auto* bar = FindTitleBar()) bar->RestoreTitleAndGuideMessage();
}

void UISceneBase::CloseTitleAndGuide() {
    // Needed even when there is no bar yet: otherwise a load that ends later would show the title
    // of a screen that has gone.
    TheWaitingTitle() = nullptr;
    if (auto* bar = FindTitleBar()) bar->Close();
}

bool UISceneBase::IsTitleAndGuideAnimationEnd() const {
    const CommonTitleGuideSceneScript* bar = FindTitleBar();
    // A bar that is not there counts as finished, so nobody waits for it in vain.
    return !bar || bar->IsAnimationEnd();
}

void UISceneBase::SetApiHomePollingActive(bool isActive, std::string_view key) {
    if (auto* menu = Global::sceneController().FindSceneBase<CommonGlobalMenuSceneScript>(SCENES::CommonGlobalMenu))
        menu->SetApiHomePollingActiveImpl(isActive, key);
}

}  // namespace Orvane
