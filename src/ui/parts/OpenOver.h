// Opens a screen that lies over the main one, and loads it first when it is not there:
//
//     OpenOver<SortDialogSceneScript>(SCENES::SortDialog, sceneId, [](SortDialogSceneScript& dialog) { dialog.Open(); });
#pragma once

#include "core/Global.h"
#include "core/SceneController.h"
#include "ui/element/UISceneBase.h"

namespace Orvane {

// While it is on its way, further calls do nothing.
template <class Screen>
void OpenOver(uint32_t sceneId, uint32_t ownerSceneId, std::function<void(Screen& screen)> open) {
    SceneController& scenes = Global::sceneController();
    auto openLoaded = [=, &scenes] {
        auto* screen = scenes.FindSceneBase<Screen>(sceneId);
        if (!screen || !screen->IsInitialized()) return;
        screen->ownerSceneId = ownerSceneId;
        open(*screen);
    };
    if (scenes.IsLoadComplete(sceneId, true)) openLoaded();
    else if (!scenes.IsLoading(sceneId)) scenes.LoadSceneAdditiveAutoUnload(sceneId, std::move(openLoaded));
}

}  // namespace Orvane
