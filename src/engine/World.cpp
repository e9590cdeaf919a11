/*
 * Runs the frames of a game world and owns its scenes from opening to destruction. `Frame` sets
 * the clocks, finishes queued scene loads and unloads, delivers messages, starts new components,
 * runs the fixed, normal and late updates, frees what was destroyed, draws, and then calls the
 * end-of-frame actions. Scheduling hands a component a fresh ticket that is copied into its places
 * in the run lists, and a place whose ticket no longer matches is void. Destroyed objects wait in
 * graveyards until the lists have been swept, because places hold bare pointers.
 */
#include "engine/World.h"

#include "engine/Guard.h"
#include "engine/TypeName.h"

namespace Orvane {
namespace {

constexpr const char* LastingScene = "Lasting";

// As `Guarded`, but looks the component's name up only when it is needed.
template <class Step>
void RunGuarded(const Component& component, Step&& step) {
    try {
        step();
    } catch (const std::exception& error) {
        LogError(ShortTypeName(typeid(component)) + " failed: " + error.what());
    }
}

}  // namespace

SceneObject& Scene::AddRoot(std::string rootName) {
    auto* root = new SceneObject(*this, std::move(rootName));
    // Roots made while a scene is being built stay inert until `CreateScene` wakes them; once the
    // scene is created, new roots are active at once.
    root->created = created;
    root->active = created;
    roots.push_back(root);
    return *root;
}

World::World() = default;
World::~World() { Close(); }

void World::Guard(Component& component, void (Component::*step)()) {
    RunGuarded(component, [&] { (component.*step)(); });
}

void World::Frame(float seconds, const std::function<void()>& draw) {
    ++frameCount;
    unscaledDeltaTime = std::max(seconds, 0.f);
    unscaledTime += double(unscaledDeltaTime);
    // A frame of half a second moves game time by 0.1 at a time scale of 1, but `unscaledTime` by
    // the whole 0.5.
    deltaTime = std::min(unscaledDeltaTime, LongestFrame) * timeScale;
    time += double(deltaTime);

    FinishSceneOperations();
    // Goes by index and calls a copy, since a delivery may add sources and so move the list.
    for (size_t i = 0; i < messageSources.size(); ++i)
        if (messageSources[i].owner.IsAlive()) Guarded("What comes from outside", std::function(messageSources[i].call));
    std::erase_if(messageSources, [](const Hook& hook) { return !hook.owner.IsAlive(); });

    StartComing();
    // Whole steps only; the remainder waits for later frames. With 0.05 s outstanding it runs
    // twice and leaves 0.01.
    for (; time - fixedTime >= double(FixedStep); fixedTime += double(FixedStep)) fixedUpdates.Run(&Component::FixedUpdate);
    updates.Run(&Component::Update);
    lateUpdates.Run(&Component::LateUpdate);
    FreeDestroyed();
    if (draw) draw();
    // The list is taken out first, so an action that asks for the end of the frame again gets that
    // of the next one.
    for (const Hook& hook : std::exchange(endOfFrame, {}))
        if (hook.owner.IsAlive()) Guarded("A step at the end of a frame", hook.call);
}

void World::AddMessageSource(Owner owner, std::function<void()> deliver) {
    messageSources.push_back({std::move(owner), std::move(deliver)});
}

void World::AtEndOfFrame(Owner owner, std::function<void()> action) { endOfFrame.push_back({std::move(owner), std::move(action)}); }

std::shared_ptr<SceneOperation> World::LoadScene(std::string name) {
    if (!source.has || !source.has(name)) return nullptr;
    auto operation = std::make_shared<SceneOperation>();
    loads.push_back({std::move(name), operation});
    return operation;
}

std::shared_ptr<SceneOperation> World::UnloadScene(std::string_view name) {
    std::erase_if(loads, [&](const PendingLoad& load) { return load.name == name; });
    Scene* scene = FindScene(name);
    if (!scene) return nullptr;
    // No longer counts as loaded from now on, although it lives until `FinishSceneOperations`
    // runs.
    scene->loaded = false;
    auto operation = std::make_shared<SceneOperation>();
    unloads.push_back({std::string(name), operation});
    return operation;
}

void World::FinishSceneOperations() {
    auto isLate = [&](const PendingLoad& load) { return source.isReady && !source.isReady(load.name); };
    // Those behind a late one wait as well: later scenes lie over earlier ones. One that opens may end others.
    for (size_t count = loads.size(); count > 0 && !loads.empty() && !isLate(loads.front()); --count) {
        // Taken off the list before it opens, because opening a scene can change `loads`.
        const PendingLoad load = std::move(loads.front());
        loads.erase(loads.begin());
        try {
            OpenScene(load.name);
        } catch (const std::exception& error) {
            LogError("Scene " + load.name + " cannot be opened: " + error.what());
            load.operation->failed = true;
        }
        load.operation->isDone = true;
    }
    // Unloads come after loads. If a scene is unloaded and loaded again under one name,
    // `FindScene` meets the older one first, so the new one stays.
    for (const PendingLoad& unload : std::exchange(unloads, {})) {
        if (Scene* scene = FindScene(unload.name)) DestroyScene(*scene);
        unload.operation->isDone = true;
    }
}

Scene& World::OpenScene(std::string name) {
    scenes.emplace_back(new Scene(*this, std::move(name), nextScene++));
    Scene& scene = *scenes.back();
    if (source.has && source.has(scene.name)) {
        try {
            source.build(scene);
        } catch (...) {
            DestroyScene(scene);
            throw;
        }
    }
    CreateScene(scene);
    return scene;
}

void World::CreateScene(Scene& scene) {
    scene.created = true;
    // All components are created before any root is made active. Both loops walk copies, as those
    // steps may add or remove roots.
    for (SceneObject* root : std::vector(scene.roots)) root->CreateComponents();
    for (SceneObject* root : std::vector(scene.roots)) root->RefreshActive();
    scene.loaded = true;
    if (onSceneLoaded) onSceneLoaded(scene);
}

void World::DestroyScene(Scene& scene) {
    while (!scene.roots.empty()) scene.roots.back()->Destroy();
    std::erase_if(scenes, [&](const auto& one) { return one.get() == &scene; });
}

Scene* World::FindScene(std::string_view name) const {
    for (const auto& scene : scenes)
        if (scene->name == name) return scene.get();
    return nullptr;
}

Scene& World::GetLastingScene() {
    Scene* lasting = FindScene(LastingScene);
    return lasting ? *lasting : OpenScene(LastingScene);
}

int World::CountScenes() const {
    return int(std::ranges::count_if(scenes, [](const auto& scene) { return scene->name != LastingScene; }));
}

void World::Pause(bool paused) {
    for (const auto& scene : scenes)
        for (SceneObject* root : std::vector(scene->roots))
            root->ForEach<Component>([&](Component& component) {
                if (component.active) RunGuarded(component, [&] { component.OnPause(paused); });
            });
}

void World::Close() {
    while (!scenes.empty()) DestroyScene(*scenes.back());
    FreeDestroyed();
}

void World::Schedule(Component& component) {
    // A new ticket makes void whatever places the component still holds from before.
    component.ticket = nextTicket++;
    if (!component.started) starting.emplace_back(&component);
    const Orvane::Schedule schedule = component.WhenToRun();
    const uint32_t scene = component.sceneObject->GetScene().number;
    auto add = [&](RunList& list, int order) {
        if (order != Order::Never) list.coming.push_back({order, scene, component.ticket, &component});
    };
    add(updates, schedule.update);
    add(lateUpdates, schedule.lateUpdate);
    add(fixedUpdates, schedule.fixedUpdate ? 0 : Order::Never);
}

void World::StartComing() {
    for (const Ref<Component>& component : std::exchange(starting, {})) {
        // `started` is set before the call, so an `OnStart` that throws is not tried again.
        if (!component || !component->active || std::exchange(component->started, true)) continue;
        Guard(*component, &Component::OnStart);
    }
    for (RunList* list : {&updates, &lateUpdates, &fixedUpdates}) list->Merge();
}

void World::FreeDestroyed() {
    while (!graveyard.empty() || !componentGraveyard.empty()) {  // destructors may destroy more
        // The sweep reads the component behind each place, so it must come before the memory goes.
        for (RunList* list : {&updates, &lateUpdates, &fixedUpdates}) list->Sweep();
        auto objects = std::exchange(graveyard, {});
        auto components = std::exchange(componentGraveyard, {});
    }
}

void World::RunList::Merge() {
    if (coming.empty()) return;
    // Lower orders run first; within one order the later scene goes first, and equal ones keep the
    // order in which they were scheduled, as both the sort and the merge are stable.
    auto before = [](const Place& a, const Place& b) { return a.order != b.order ? a.order < b.order : a.scene > b.scene; };
    Sweep();
    std::ranges::stable_sort(coming, before);
    auto middle = std::ptrdiff_t(places.size());
    places.insert(places.end(), coming.begin(), coming.end());
    std::inplace_merge(places.begin(), places.begin() + middle, places.end(), before);
    coming.clear();
}

void World::RunList::Sweep() {
    auto isVoid = [](const Place& place) { return place.component->ticket != place.ticket; };
    std::erase_if(places, isVoid);
    std::erase_if(coming, isVoid);
}

void World::RunList::Run(void (Component::*step)()) {
    // An earlier step may have disabled a later component, hence the check of the ticket before
    // each call.
    for (size_t i = 0; i < places.size(); ++i)
        if (places[i].component->ticket == places[i].ticket) Guard(*places[i].component, step);
}

}  // namespace Orvane
