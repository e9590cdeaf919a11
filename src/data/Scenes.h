#pragma once

#include "engine/Log.h"
#if __has_include("core/SceneController.h")
#include "core/Global.h"
#include "core/SceneController.h"
#endif

namespace Orvane::Scenes {

#if __has_include("core/SceneController.h")
inline uint32_t Current() { return Global::sceneController().currentSceneId; }
inline bool IsOpen(uint32_t sceneId) {
    return Global::sceneController().IsLoadComplete(sceneId, false) || Global::sceneController().IsLoading(sceneId);
}
#else
inline uint32_t Current() {
    Pending("knows the current scene");
    return 0;
}
inline bool IsOpen(uint32_t) { return false; }
#endif

}  // namespace Orvane::Scenes
