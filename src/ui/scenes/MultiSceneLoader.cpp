#include "ui/scenes/MultiSceneLoader.h"

#include "core/Global.h"
#include "core/SceneController.h"
#include "core/SceneObjectSingleton.h"
#include "engine/Guard.h"

namespace Orvane {

MultiSceneLoader::MultiSceneLoader() : state(std::make_shared<State>()) {}

MultiSceneLoader::~MultiSceneLoader() {
    state->isDisposed = true;
    UnloadAll();
}

bool MultiSceneLoader::isLoading() const { return !state->loading.IsEmpty(); }

// Whoever asks for a scene that is on its way already is told with the first.
void MultiSceneLoader::Load(uint32_t sceneId, bool holds, Callback onSceneLoad) {
    const bool isComing = state->loading.Contains(sceneId);
    state->loading[sceneId].push_back(std::move(onSceneLoad));
    if (isComing) return;
    auto arrive = [state = state, sceneId, holds] {
        const auto callbacks = std::exchange(state->loading[sceneId], {});
        state->loading.Remove(sceneId);
        const bool isHeld = holds && Global::sceneController().IsLoadComplete(sceneId, true);
        if (isHeld && state->isDisposed) Global::sceneController().UnloadScene(sceneId);
        if (state->isDisposed) return;
        if (isHeld) state->loaded.Add(sceneId);
        for (const Callback& callback : callbacks) Guarded("What follows a scene's loading", callback);
    };
    if (holds) Global::sceneController().LoadSceneAdditive(sceneId, arrive);
    else Global::sceneController().LoadSceneAdditiveAutoUnload(sceneId, arrive);
}

void MultiSceneLoader::UnloadScene(uint32_t sceneId) {
    if (state->loaded.Remove(sceneId)) Global::sceneController().UnloadScene(sceneId);
}

void MultiSceneLoader::UnloadAll() {
    auto* scenes = SceneObjectSingleton<SceneController>::Find();  // none: the client ends, and every scene with it
    for (uint32_t sceneId : std::exchange(state->loaded, {}))
        if (scenes) scenes->UnloadScene(sceneId);
}

}  // namespace Orvane
