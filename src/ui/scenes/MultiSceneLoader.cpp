/*
 * Passes loads on to the scene controller and remembers which scenes it has to give back. Each
 * load shares the state in which it began. UnloadAll marks that state as disposed and goes on with
 * a new one, so a late arrival finds the mark, gives its own hold back and tells nobody.
 */
#include "ui/scenes/MultiSceneLoader.h"

#include "core/Global.h"
#include "core/SceneController.h"
#include "core/SceneObjectSingleton.h"

namespace Orvane {

MultiSceneLoader::MultiSceneLoader() : state(std::make_shared<State>()) {}

MultiSceneLoader::~MultiSceneLoader() { UnloadAll(); }

bool MultiSceneLoader::isLoading() const { return !state->loading.IsEmpty(); }

// Whoever asks for a scene that is on its way already is told with the first.
void MultiSceneLoader::Load(uint32_t sceneId, bool holds, Owner owner, Callback onSceneLoad) {
    const bool isComing = state->loading.Contains(sceneId);
    // The index creates the entry that marks the scene as loading, also without a callback, so
    // isComing has to be read before it.
    Event<>& arrival = state->loading[sceneId];
    if (onSceneLoad) arrival.Add(std::move(owner), std::move(onSceneLoad));
    if (isComing) return;
    auto arrive = [state = state, sceneId, holds] {
        // Taken out before it is called, so a callback can ask for the same scene again.
        const Event<> arrived = state->loading[sceneId].Take();
        state->loading.Remove(sceneId);
        const bool isHeld = holds && Global::sceneController().IsLoadComplete(sceneId, true);
        if (isHeld && state->isDisposed) Global::sceneController().UnloadScene(sceneId);
        if (state->isDisposed) return;
        if (isHeld) state->loaded.Add(sceneId);
        arrived();
    };
    if (holds) Global::sceneController().LoadSceneAdditive(sceneId, Owner::Nobody(), arrive);
    else Global::sceneController().LoadSceneAdditiveAutoUnload(sceneId, Owner::Nobody(), arrive);
}

void MultiSceneLoader::UnloadScene(uint32_t sceneId) {
    if (state->loaded.Remove(sceneId)) Global::sceneController().UnloadScene(sceneId);
}

void MultiSceneLoader::UnloadAll() {
    auto* scenes = SceneObjectSingleton<SceneController>::Find();  // none: the client ends, and every scene with it
    const auto left = std::exchange(state, std::make_shared<State>());
    left->isDisposed = true;
    for (uint32_t sceneId : left->loaded)
        if (scenes) scenes->UnloadScene(sceneId);
}

}  // namespace Orvane
