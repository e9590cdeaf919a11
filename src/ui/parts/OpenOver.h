// Opens a screen that lies over the main one, and loads it first when it is not there:
//
//     OpenOver<SortDialogSceneScript>(SCENES::SortDialog, sceneId, [](SortDialogSceneScript& dialog) { dialog.Open(); });
#pragma once

#include "core/Global.h"
#include "core/SceneController.h"
#include "ui/element/UISceneBase.h"

namespace Orvane {

// Where there is nothing to open, or it is on its way already, `open` is let go of: what it has `Promised` is told.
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
    else if (!scenes.IsLoading(sceneId)) scenes.LoadSceneAdditiveAutoUnload(sceneId, Owner::Nobody(), std::move(openLoaded));
}

// Uses what a scene lends to others, and loads it first when it is not there, with all it needs. Everyone who asks meanwhile gets it.
//
//     Borrow<SymbolCardSceneScript>(SCENES::SymbolCard, this, [this](SymbolCardSceneScript& cards) { … });
template <class Screen>
void Borrow(uint32_t sceneId, Owner owner, std::function<void(Screen& screen)> use) {
    SceneController& scenes = Global::sceneController();
    scenes.EnsureLoaded(sceneId, owner, [=, &scenes, use = std::move(use)] {
        auto* screen = scenes.FindSceneBase<Screen>(sceneId);
        if (screen && screen->IsInitialized()) screen->WhenReady(owner, [screen, use] { use(*screen); });
    });
}

}  // namespace Orvane
