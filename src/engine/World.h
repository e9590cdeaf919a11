// The open scenes and the frame that runs them. A world has no globals: several can stand side by side.
#pragma once

#include "engine/SceneObject.h"

namespace Orvane {

class Scene {
public:
    const std::string& GetName() const { return name; }
    World& GetWorld() const { return world; }
    const std::vector<SceneObject*>& GetRoots() const { return roots; }
    bool IsLoaded() const { return loaded; }
    SceneObject& AddRoot(std::string name);

private:
    friend class SceneObject;
    friend class World;
    Scene(World& world, std::string name, uint32_t number) : world(world), name(std::move(name)), number(number) {}

    World& world;
    std::string name;
    uint32_t number;  // later scenes lie over earlier ones
    std::vector<SceneObject*> roots;
    bool loaded = false;
    bool created = false;
};

// A scene being loaded or unloaded. Ask once a frame.
struct SceneOperation {
    bool isDone = false;
    bool failed = false;
};

// Where scenes come from: their files, by the scene's name.
struct SceneSource {
    std::function<bool(std::string_view)> has;
    std::function<void(Scene&)> build;  // throws what is wrong with the file
    std::function<void(const std::string& name, std::string text)> add{};  // a file in place of the one that ships
    std::function<bool(const std::string& name)> isReady{};  // what it shows has been read; asked each frame until it opens
};

class World : public Object {
public:
    World();
    ~World() override;

    // Time. Game time runs at `timeScale`; `time` and `deltaTime` are game time, in seconds.
    double time = 0, unscaledTime = 0;
    float deltaTime = 0, unscaledDeltaTime = 0;
    float timeScale = 1;
    int frameCount = 0;
    static constexpr float FixedStep = 0.02f;
    static constexpr float LongestFrame = 0.1f;  // a slower frame slows the game down

    // Runs one frame; `draw` is called when everything has moved.
    void Frame(float seconds, const std::function<void()>& draw = {});

    // What comes from outside, at the start of each frame: touches, keys, finished requests. In order.
    void AddMessageSource(Owner owner, std::function<void()> deliver);
    // Called once, after the frame that runs now has been drawn.
    void AtEndOfFrame(Owner owner, std::function<void()> action);

    SceneSource source;
    std::function<void(Scene&)> onSceneLoaded;  // after its components' OnCreate and OnEnable
    std::shared_ptr<SceneOperation> LoadScene(std::string name);  // none when there is no such scene
    std::shared_ptr<SceneOperation> UnloadScene(std::string_view name);  // one that is still on its way never comes
    Scene& OpenScene(std::string name);  // at once, from its file when there is one
    Scene* FindScene(std::string_view name) const;
    int CountScenes() const;  // without the lasting one
    const std::vector<std::unique_ptr<Scene>>& GetScenes() const { return scenes; }
    // The scene that is never unloaded, for what must outlive the others.
    Scene& GetLastingScene();

    template <class T>
    T* FindComponent() const {
        for (const auto& scene : scenes)
            for (const SceneObject* root : scene->GetRoots())
                if (T* found = root->GetBelow<T>()) return found;
        return nullptr;
    }

    void Pause(bool paused);  // tells every active component
    bool isQuitting = false;  // whoever runs the frames ends after this one

    // What stands once beside a world: its input, its screen. Made on first use.
    template <class T>
    T& Service() {
        std::shared_ptr<void>& service = services[std::type_index(typeid(T))];
        if (!service) service = std::make_shared<T>();
        return *static_cast<T*>(service.get());
    }
    // Ends every scene, the last opened first.
    void Close();

private:
    friend class Component;
    friend class Scene;
    friend class SceneObject;

    // Components that run at one moment of the frame, in their order. A component that is disabled
    // leaves its place void; places are swept when the list is next walked or memory is freed.
    struct Place {
        int order;
        uint32_t scene;
        uint32_t ticket;
        Component* component;
    };
    struct RunList {
        std::vector<Place> places, coming;
        void Merge();
        void Sweep();
        void Run(void (Component::*step)());
    };

    static void Guard(Component& component, void (Component::*step)());
    void Schedule(Component& component);
    void Bury(SceneObject* object) { graveyard.emplace_back(object); }
    void Bury(std::shared_ptr<Component> component) { componentGraveyard.push_back(std::move(component)); }
    void FreeDestroyed();
    void StartComing();
    void FinishSceneOperations();
    void CreateScene(Scene& scene);
    void DestroyScene(Scene& scene);

    struct PendingLoad {
        std::string name;
        std::shared_ptr<SceneOperation> operation;
    };
    struct Hook {
        Owner owner;
        std::function<void()> call;
    };

    std::vector<std::unique_ptr<Scene>> scenes;
    std::vector<PendingLoad> loads, unloads;
    std::vector<Hook> messageSources, endOfFrame;
    std::vector<std::unique_ptr<SceneObject>> graveyard;
    std::vector<std::shared_ptr<Component>> componentGraveyard;
    std::vector<Ref<Component>> starting;
    RunList updates, lateUpdates, fixedUpdates;
    double fixedTime = 0;
    uint32_t nextScene = 1, nextTicket = 1;
    std::map<std::type_index, std::shared_ptr<void>> services;
};

}  // namespace Orvane
