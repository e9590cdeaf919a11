// Loads a set of additive scenes for an owner, and gives back in one call those that it holds.
#pragma once

#include "core/Ordered.h"
#include "engine/Event.h"

namespace Orvane {

class MultiSceneLoader {
public:
    using Callback = std::function<void()>;

    MultiSceneLoader();
    ~MultiSceneLoader();
    MultiSceneLoader(const MultiSceneLoader&) = delete;
    MultiSceneLoader& operator=(const MultiSceneLoader&) = delete;

    // Calls back also for a scene that cannot be loaded.
    void LoadSceneAdditive(uint32_t sceneId, Owner owner = Owner::Nobody(), Callback onSceneLoad = {}) {
        Load(sceneId, true, std::move(owner), std::move(onSceneLoad));
    }
    // Goes with the main screen, not with this loader.
    void LoadSceneAdditiveAutoUnload(uint32_t sceneId) { Load(sceneId, false, Owner::Nobody(), {}); }
    void UnloadScene(uint32_t sceneId);
    void UnloadAll();  // also those on their way, of which nobody hears any more

    bool isLoading() const;

private:
    void Load(uint32_t sceneId, bool holds, Owner owner, Callback onSceneLoad);

    // Shared with the loads on their way: one that ends too late gives its hold back.
    struct State {
        OrderedMap<uint32_t, Event<>> loading;
        OrderedSet<uint32_t> loaded;
        bool isDisposed = false;
    };
    std::shared_ptr<State> state;
};

}  // namespace Orvane
