/*
 * Passes screen changes on to those of the three common scenes that can be found, looking them up
 * anew on each call instead of keeping pointers. Before a start each scene is switched on or off
 * by its own `IsActive`; after it, those whose `IsOpen` agrees are activated and opened.
 */
#include "ui/common/UICommonController.h"

#include "core/Global.h"
#include "core/SceneController.h"
#include "tables/Scenes.h"

namespace Orvane {

std::vector<UICommonSceneBase*> UICommonController::GetScenes() const {
    std::vector<UICommonSceneBase*> found;
    for (uint32_t sceneId : {SCENES::CommonHeader, SCENES::CommonGlobalMenu, SCENES::OutGameBottomMenu})
        if (auto* scene = Global::sceneController().FindSceneBase<UICommonSceneBase>(sceneId)) found.push_back(scene);
    return found;
}

void UICommonController::ProcessInEventPreStart(uint32_t sceneId) {
    if (!Global::sceneController().IsLoadOutGameCommon()) return;
    for (UICommonSceneBase* scene : GetScenes()) scene->SetActive(scene->IsActive(sceneId));
}

void UICommonController::ProcessInEventPost(uint32_t sceneId) {
    if (!Global::sceneController().IsLoadOutGameCommon()) return;
    for (UICommonSceneBase* scene : GetScenes()) {
        if (!scene->IsOpen(sceneId)) continue;
        scene->SetActive(true);
        scene->Open(sceneId, {});
    }
}

void UICommonController::ProcessOutEvent(uint32_t sceneId) {
    if (!Global::sceneController().IsLoadOutGameCommon()) return;
    const auto scenes = GetScenes();
    for (UICommonSceneBase* scene : scenes)
        if (scene->IsClose(sceneId)) scene->Close(sceneId, {});
    // A second pass, so that each scene that wants to close has been told before the first is
    // released; scenes that stay open are released too.
    for (UICommonSceneBase* scene : scenes) scene->Release();
}

void UICommonController::RefleshItemCount() {
    for (UICommonSceneBase* scene : GetScenes()) scene->RefleshItemCount();
}

}  // namespace Orvane
