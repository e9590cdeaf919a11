// What the player's data asks of the scenes.
#pragma once

#include "core/Global.h"
#include "core/SceneBase.h"
#include "core/SceneController.h"

namespace Orvane::Scenes {

inline uint32_t Current() { return Global::sceneController().currentSceneId; }
// A scene that is still loading counts as open too, so it can be open before it is shown.
inline bool IsOpen(uint32_t sceneId) {
    return Global::sceneController().IsLoadComplete(sceneId, false) || Global::sceneController().IsLoading(sceneId);
}
// Without a script the scene counts as not shown.
inline bool IsShown(uint32_t sceneId) {
    const auto* script = Global::sceneController().FindSceneBase(sceneId);
    return script && script->IsActive();
}

}  // namespace Orvane::Scenes
