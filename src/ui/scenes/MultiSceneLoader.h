// Loads a set of additive scenes for an owner, and gives back in one call those that it holds.
#pragma once

#include "core/Ordered.h"

namespace Orvane {

class MultiSceneLoader {
public:
    MultiSceneLoader();
    ~MultiSceneLoader();
    MultiSceneLoader(const MultiSceneLoader&) = delete;
    MultiSceneLoader& operator=(const MultiSceneLoader&) = delete;

    void LoadSceneAdditive(uint32_t sceneId, std::function<void()> onSceneLoad = {});
    void LoadSceneAdditiveAutoUnload(uint32_t sceneId);  // goes with the main screen, not with this loader
    void UnloadScene(uint32_t sceneId);
    void UnloadAll();

    bool isLoading() const;

private:
    // Shared with the loads on their way: one that ends after its loader gives its hold back.
    struct State {
        OrderedSet<uint32_t> loading, loaded;
        bool isDisposed = false;
    };
    std::shared_ptr<State> state;
};

}  // namespace Orvane
