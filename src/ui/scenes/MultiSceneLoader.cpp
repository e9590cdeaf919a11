#include "ui/scenes/MultiSceneLoader.h"

#include "core/Global.h"
#include "core/SceneController.h"

namespace Orvane {

MultiSceneLoader::MultiSceneLoader() : state(std::make_shared<State>()) {}

MultiSceneLoader::~MultiSceneLoader() {
    state->isDisposed = true;
    UnloadAll();
}

bool MultiSceneLoader::isLoading() const { return !state->loading.IsEmpty(); }

void MultiSceneLoader::LoadSceneAdditive(uint32_t sceneId, std::function<void()> onSceneLoad) {
    if (!SceneController::IsInRangeBySceneId(sceneId) || !state->loading.Add(sceneId)) return;
    Global::sceneController().LoadSceneAdditive(sceneId, [state = state, sceneId, onSceneLoad = std::move(onSceneLoad)] {
        state->loading.Remove(sceneId);
        if (!Global::sceneController().IsLoadComplete(sceneId, true)) return;
        if (state->isDisposed) {
            Global::sceneController().UnloadScene(sceneId);
            return;
        }
        state->loaded.Add(sceneId);
        if (onSceneLoad) onSceneLoad();
    });
}

void MultiSceneLoader::LoadSceneAdditiveAutoUnload(uint32_t sceneId) {
    if (!SceneController::IsInRangeBySceneId(sceneId) || !state->loading.Add(sceneId)) return;
    Global::sceneController().LoadSceneAdditiveAutoUnload(sceneId, [state = state, sceneId] { state->loading.Remove(sceneId); });
}

void MultiSceneLoader::UnloadScene(uint32_t sceneId) {
    if (state->loaded.Remove(sceneId)) Global::sceneController().UnloadScene(sceneId);
}

void MultiSceneLoader::UnloadAll() {
    for (uint32_t sceneId : std::exchange(state->loaded, {})) Global::sceneController().UnloadScene(sceneId);
}

}  // namespace Orvane
