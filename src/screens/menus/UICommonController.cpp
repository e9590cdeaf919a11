/*
 * Passes the coming and going of screens on to the loaded common menus, each of which answers
 * through `IsActive`, `IsOpen` and `IsClose` whether it takes part. A screen that comes first sets
 * who is active, then opens those that want it; one that goes closes them and releases all that
 * are loaded. No pointers are kept: the scripts are looked up again for each call.
 */
#include "screens/menus/UICommonController.h"

#include "core/Global.h"
#include "core/SceneController.h"
#include "screens/boot/TransitionUtility.h"
#include "screens/menus/CommonGlobalMenuSceneScript.h"
#include "screens/menus/CommonHeaderSceneScript.h"
#include "tables/Scenes.h"

namespace Orvane {

std::vector<UICommonSceneBase*> UICommonController::GetScripts() {
    std::vector<UICommonSceneBase*> scripts;
    for (uint32_t sceneId : {SCENES::CommonHeader, SCENES::CommonGlobalMenu, SCENES::OutGameBottomMenu})
        if (auto* script = Global::sceneController().FindSceneBase<UICommonSceneBase>(sceneId)) scripts.push_back(script);
    return scripts;
}

void UICommonController::RunningAction(const std::function<void(UICommonSceneBase&)>& action) const {
    for (UICommonSceneBase* script : GetScripts()) action(*script);
}

void UICommonController::ProcessInEventPreStart(uint32_t sceneId) {
    if (!Global::sceneController().IsLoadOutGameCommon()) return;
    RunningAction([&](UICommonSceneBase& script) { script.SetActive(script.IsActive(sceneId)); });
}

void UICommonController::ProcessInEventPost(uint32_t sceneId) {
    if (!Global::sceneController().IsLoadOutGameCommon()) return;
    RunningAction([&](UICommonSceneBase& script) {
        if (!script.IsOpen(sceneId)) return;
        // `IsOpen` is asked apart from `IsActive`, so a menu that was switched off before the fade
        // may have to be switched on before it opens.
        script.SetActive(true);
        script.Open(sceneId, {});
    });
}

void UICommonController::ProcessOutEvent(uint32_t sceneId) {
    if (!Global::sceneController().IsLoadOutGameCommon()) return;
    RunningAction([&](UICommonSceneBase& script) {
        if (script.IsClose(sceneId)) script.Close(sceneId, {});
    });
    // Reaches every loaded menu, also one whose `IsClose` has just said no.
    Release();
}

bool UICommonController::LeaveScreen(uint32_t nextSceneId, std::function<void()> change) const {
    // Asked first, so that a refused change leaves the menus open.
    if (!Global::transitionController().CanChangeTo(nextSceneId)) return false;
    const uint32_t current = Global::sceneController().currentSceneId;
    auto close = [&](UICommonSceneBase* common) {
        if (common && common->IsClose(current)) common->Close(current, {});
    };
    // `GetAs` gives null for a menu that is not loaded, which `close` passes over. The bottom menu
    // is left alone here.
    close(GetAs<CommonHeaderSceneScript>());
    close(GetAs<CommonGlobalMenuSceneScript>());
    TransitionUtility::LeaveFor(nextSceneId, std::move(change));
    return true;
}

void UICommonController::RefleshItemCount() {
    if (auto* header = GetAs<CommonHeaderSceneScript>()) header->RefleshItemCount();
}

void UICommonController::Release() {
    RunningAction([](UICommonSceneBase& script) { script.Release(); });
}

void UICommonController::Destroy() {
    // Each script is released before it is destroyed, and one is finished before the next begins.
    RunningAction([](UICommonSceneBase& script) {
        script.Release();
        script.Destroy();
    });
}

}  // namespace Orvane
