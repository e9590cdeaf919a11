// Every scene that is loaded after the boot scene: who holds it, which scenes come and go with it, which
// one is the main screen, and the scripts of them all.
#pragma once

#include "core/Ordered.h"
#include "core/SceneBase.h"
#include "core/Steps.h"
#include "engine/World.h"

namespace Orvane {

class Handle;

class SceneController : public Component {
public:
    using Callback = std::function<void()>;

    // What the tables say of a scene; 0 or empty for what they do not know.
    static uint32_t GetSceneIdBySceneName(std::string_view sceneName);
    static std::string_view GetSceneNameBySceneId(uint32_t sceneId);
    static std::string_view GetAssetBundleNameBySceneId(uint32_t sceneId);
    static uint64_t GetSceneGroupIdBySceneId(uint32_t sceneId);
    static bool IsInRangeBySceneId(uint32_t sceneId);
    // False for a scene whose file is still to come: over another one it counts as loaded, and is empty.
    static bool HasScene(uint32_t sceneId);

    // With `verifyLoaded`, a scene that is still on its way does not count.
    bool IsLoadComplete(uint32_t sceneId, bool verifyLoaded) const;
    bool IsLoading(uint32_t sceneId) const;
    bool IsResetting() const { return resets > 0; }  // all scenes but the protected ones go
    bool IsLoadSceneGroup(uint64_t sceneGroupId) const;
    bool IsMultiScene() const;
    bool IsOwnScene(uint32_t sceneId) const;  // where a main screen lays its own pages

    // Each load is a hold that one unload gives back. `onFinished` runs once for every request, also when
    // the load was cancelled or could not start: ask then whether the scene is there.
    void LoadSceneAdditive(uint32_t sceneId, Owner owner = Owner::Nobody(), Callback onFinished = {});
    // Goes with the main screen.
    void LoadSceneAdditiveAutoUnload(uint32_t sceneId, Owner owner = Owner::Nobody(), Callback onFinished = {});
    // The same, but shared with no other main screen.
    void LoadOwnScene(uint32_t sceneId, Owner owner = Owner::Nobody(), Callback onFinished = {});
    void EnsureLoaded(uint32_t sceneId, Owner owner, Callback then);  // at once when it is there, else it goes with the main screen
    bool UnloadScene(uint32_t sceneId, Callback onFinished = {}, bool force = false);
    bool UnloadSceneArray(const std::vector<uint32_t>& sceneIds);
    void LoadSceneGroup(uint64_t sceneGroupId);
    void UnloadSceneGroup(uint64_t sceneGroupId, bool force = false);

    // The new screen and its companions are loaded before the old ones go. `onFinished` still sees the
    // old main scene's id, or 0. It runs also when the new one could not be loaded, but not after `Cancel`.
    void ChangeScene(uint32_t nextSceneId, Callback onFinished = {}, std::vector<uint32_t> additiveSceneIds = {});
    void ResetScene(uint32_t sceneId, Callback onChangeFinished = {}, Callback onUnloadFinished = {});
    void Cancel();

    void SwitchSceneActive(uint32_t sceneId, bool active);

    template <class T = SceneBase>
    T* FindSceneBase(uint32_t sceneId, size_t index = 0) const {
        const auto& scripts = FindSceneBaseList(sceneId);
        return index < scripts.size() ? dynamic_cast<T*>(scripts[index].Get()) : nullptr;
    }
    const std::vector<Ref<SceneBase>>& FindSceneBaseList(uint32_t sceneId) const;
    // Every registered script that is also a T, such as IDetailScene.
    template <class T>
    std::vector<T*> GetSceneList() const {
        std::vector<T*> found;
        for (const auto& [sceneId, scene] : held)
            for (const Ref<SceneBase>& script : scene.scripts)
                if (T* one = dynamic_cast<T*>(script.Get())) found.push_back(one);
        return found;
    }

    void LoadOutGameCommon();
    void UnloadOutGameCommon();
    bool IsLoadOutGameCommon() const;

    uint32_t currentSceneId = 0;
    bool isChangeSceneRunning = false;
    // How far a change has come.
    int unLoadMaxCount = 0, unLoadedNowCount = 0, loadMaxCount = 0, loadedNowCount = 0;

protected:
    void OnCreate() override;
    void Update() override;
    Schedule WhenToRun() const override { return {.update = Order::Managers + 1}; }
    void OnDestroy() override;

private:
    using SceneIds = std::vector<uint32_t>;
    using Callbacks = std::vector<Callback>;
    enum class Hold { Callers, MainScreens, MainScreensAlone };

    // A scene that somebody holds, from the moment it is on its way until it goes.
    struct Held {
        Steps load;  // brings it, and ends with whoever wants it; none: it is there
        int holds = 1;
        bool isOwn = false;  // its main screen shares it with no other
        Callbacks waiting;   // for it to come
        std::vector<Ref<SceneBase>> scripts;
        std::shared_ptr<Handle> bundle;  // what it is made of
    };
    // Of the main screen.
    struct Change {
        uint32_t nextSceneId = 0;
        SceneIds sceneIds;  // what comes with it, and the screen itself
        Callbacks onFinished;
        Callbacks afterOld;  // what waits until the old screen has gone
    };

    Steps Bring(uint32_t sceneId);
    Steps LoadInTurn(SceneIds sceneIds, uint64_t group);
    Steps LoadAdditive(uint32_t sceneId, Callback onFinished);
    Steps Unload(uint32_t sceneId, Callback onFinished, bool force);
    Steps UnloadInTurn(SceneIds sceneIds, Callback onFinished, bool force);
    Steps RunChanges();

    void Take(uint32_t sceneId);
    void Forget(uint32_t sceneId);
    void LoadAdditiveOrHold(uint32_t sceneId, Hold hold, Owner owner, Callback onFinished);
    bool MustComeAnew(uint32_t sceneId, Hold hold) const;
    void OnSceneLoaded(Scene& scene);
    void CancelLoading(uint32_t sceneId);
    void CancelLoads();
    void RecordCompanion(uint32_t sceneId);
    SceneIds ListToUnload(uint32_t sceneId) const;
    void SetCurrentScene(uint32_t sceneId);
    void FinishChange(uint32_t sceneId, const Callbacks& onFinished);
    void ChangeAsWished();

    EnumeratorController runner, loads;
    OrderedMap<uint32_t, Held> held;
    // Scenes that go with a main scene: by the group it belongs to, else by the scene itself.
    OrderedMap<uint64_t, OrderedSet<uint32_t>> companionsOfGroup;
    OrderedMap<uint32_t, OrderedSet<uint32_t>> companionsOfScene;
    std::deque<std::shared_ptr<Change>> changes;
    int resets = 0;     // that still unload
    int lastReset = 0;  // its number
    Callback wish;      // the change that was asked for last, while it waits for scenes that come or go
};

}  // namespace Orvane
