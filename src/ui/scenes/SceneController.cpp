#include "core/SceneController.h"

#include "assets/ResourceSystem.h"
#include "core/FilteredLog.h"
#include "core/Global.h"
#include "core/Promised.h"
#include "core/TransitionController.h"
#include "data/ErrorReport.h"
#include "engine/Guard.h"
#include "engine/ui/Input.h"
#include "tables/Accessor.h"
#include "tables/Scenes.h"

namespace Orvane {
namespace {

void Run(const SceneController::Callback& callback) { Guarded("A callback of a scene change", callback); }

void Run(const std::vector<SceneController::Callback>& callbacks) {
    for (const SceneController::Callback& callback : callbacks) Run(callback);
}

const SCENES* FindRow(uint32_t sceneId) { return sceneId == SCENES::NONE ? nullptr : Accessor::Scenes.Find(sceneId); }

uint64_t GetGroupFlags(uint64_t group) {
    return group < Accessor::SceneGroup.GetSize() ? Accessor::SceneGroup[uint32_t(group)].flagValue : 0;
}

// A group also contains the scenes of every other group that shares a flag with it.
std::vector<uint32_t> ListMembers(uint64_t group) {
    std::vector<uint32_t> members;
    const uint64_t flags = GetGroupFlags(group);
    for (const SCENES& scene : Accessor::Scenes)
        if (scene.sceneGroup != 0 && GetGroupFlags(scene.sceneGroup) & flags) members.push_back(scene.uid);
    return members;
}

// Protected scenes are never unloaded, not even by a reset.
bool IsProtected(const SCENES& scene) {
    if (scene.sceneGroup == 0 || scene.sceneGroup >= Accessor::SceneGroup.GetSize()) return false;
    uint64_t protectedFlags = 0;
    for (const SCENEGROUP& group : Accessor::SceneGroup)
        if (group.DisableUnload == 1) protectedFlags |= group.flagValue;
    const SCENEGROUP group = Accessor::SceneGroup[uint32_t(scene.sceneGroup)];
    return group.DisableUnload == 1 || group.flagValue & protectedFlags;
}

}  // namespace

uint32_t SceneController::GetSceneIdBySceneName(std::string_view sceneName) {
    if (!Accessor::IsValidateInstance() || sceneName.empty()) return 0;
    for (const SCENES& scene : Accessor::Scenes)
        if (scene.sceneName == sceneName) return scene.uid;
    return 0;
}

std::string_view SceneController::GetSceneNameBySceneId(uint32_t sceneId) {
    const SCENES* row = Accessor::Scenes.Find(sceneId);
    return row ? row->sceneName.View() : std::string_view();
}

std::string_view SceneController::GetAssetBundleNameBySceneId(uint32_t sceneId) {
    const SCENES* row = FindRow(sceneId);
    return row ? row->assetBundleName.View() : std::string_view();
}

uint64_t SceneController::GetSceneGroupIdBySceneId(uint32_t sceneId) {
    const SCENES* row = FindRow(sceneId);
    return row ? row->sceneGroup : 0;
}

bool SceneController::IsInRangeBySceneId(uint32_t sceneId) { return Accessor::Scenes.HasUIDRecord(sceneId); }

bool SceneController::HasScene(uint32_t sceneId) {
    const SCENES* row = FindRow(sceneId);
    if (!row || row->sceneName.View().empty()) return false;
    const SceneSource& source = Singleton<World>::Instance().source;
    return !row->assetBundleName.View().empty() || (source.has && source.has(row->sceneName));
}

bool SceneController::IsLoadComplete(uint32_t sceneId, bool verifyLoaded) const {
    const SCENES* row = FindRow(sceneId);
    if (!row) return false;
    if (loaded.Contains(sceneId)) return true;
    const Scene* scene = GetWorld().FindScene(row->sceneName);
    return scene && (!verifyLoaded || scene->IsLoaded());
}

bool SceneController::IsLoading(uint32_t sceneId) const { return loading.Contains(sceneId); }

bool SceneController::IsLoadSceneGroup(uint64_t sceneGroupId) const {
    return sceneGroupId != 0 && std::ranges::all_of(ListMembers(sceneGroupId), [&](uint32_t member) {
               return IsLoadComplete(member, true) && !IsLoading(member);
           });
}

bool SceneController::IsMultiScene() const { return GetWorld().CountScenes() > 1; }

const std::vector<Ref<SceneBase>>& SceneController::FindSceneBaseList(uint32_t sceneId) const {
    static const std::vector<Ref<SceneBase>> none;
    const SCENES* row = FindRow(sceneId);
    const auto* scripts = row ? sceneBases.Find(std::string(row->sceneName.View())) : nullptr;
    return scripts ? *scripts : none;
}

void SceneController::OnCreate() {
    GetWorld().onSceneLoaded = [self = Ref(this)](Scene& scene) {
        if (self) self->OnSceneLoaded(scene);
    };
}

void SceneController::Update() { runner.Update(); }

void SceneController::OnDestroy() { runner.Clear(); }

// Loading.

void SceneController::TakeScene(const Handle& bundle, const std::string& name) {
    if (auto file = std::dynamic_pointer_cast<TextAsset>(bundle.GetResource(name))) GetWorld().source.add(name, file->bytes);
}

// Loads one scene that its caller has marked as loading.
Steps SceneController::LoadStep(uint32_t sceneId) {
    const std::string name(GetSceneNameBySceneId(sceneId));
    Loading* mark = loading.Find(sceneId);
    if (mark && mark->started) {  // another flow loads it: hold what that one brings
        ++mark->extraHolds;
        while (IsLoading(sceneId)) co_yield nextFrame;
        co_return;
    }
    bool isThere = IsLoadComplete(sceneId, true);
    if (!isThere && !name.empty()) {
        const int load = ++lastLoad;
        if (mark) mark->started = load;
        // It may be cancelled at any time, and then be asked for anew.
        auto isCancelled = [&] {
            const Loading* now = loading.Find(sceneId);
            return !now || now->started != load;
        };
        std::shared_ptr<Handle> bundle;
        if (const std::string bundleName(GetAssetBundleNameBySceneId(sceneId)); !bundleName.empty()) {
            ResourceSystem& resources = Global::resourceSystem();
            while (!isCancelled() && !resources.isReady) co_yield nextFrame;
            if (!isCancelled()) {
                const auto handle = resources.Request(bundleName);
                bundle = {handle.get(), [handle](Handle* use) { use->Release(); }};
            }
            while (!isCancelled() && !bundle->isSuccess) co_yield nextFrame;
            if (!isCancelled()) Guarded("A scene from a bundle", [&] { TakeScene(*bundle, name); });
        }
        co_yield nextFrame;
        while (!isCancelled() && (GetWorld().FindScene(name) || GetWorld().IsSceneComing(name))) co_yield nextFrame;  // an old one goes
        if (isCancelled()) {
            co_yield nextFrame;
            co_return;
        }
        const bool isToCome = !HasScene(sceneId);
        auto operation = GetWorld().LoadScene(name);
        while (operation && !operation->isDone) co_yield nextFrame;
        isThere = operation ? !operation->failed : isToCome;
        if (isCancelled()) {
            sceneBases.Remove(name);
            if (isThere) GetWorld().UnloadScene(name);
            co_return;
        }
        if (isThere) {
            loaded.Add(sceneId);
            if (bundle) bundles[sceneId] = bundle;
            ++loadedNowCount;
        }
    }
    mark = loading.Find(sceneId);
    Loading ended = mark ? std::move(*mark) : Loading();
    loading.Remove(sceneId);
    if (isThere) holds[sceneId] += 1 + ended.extraHolds;
    else ForgetCompanion(sceneId);
    Run(ended.waiting);
    if (ended.started) co_yield nextFrame;
}

Steps SceneController::CallLater(Callbacks callbacks) {
    Run(callbacks);
    co_return;
}

void SceneController::CancelLoading(uint32_t sceneId) {
    Loading* mark = loading.Find(sceneId);
    if (!mark) return;
    Callbacks waiting = std::move(mark->waiting);
    loading.Remove(sceneId);
    ForgetCompanion(sceneId);  // else the screen that had asked for it takes it along from the next one that does
    if (!waiting.empty()) runner.Add(CallLater(std::move(waiting)), false);
}

void SceneController::OnSceneLoaded(Scene& scene) {
    const uint32_t sceneId = GetSceneIdBySceneName(scene.GetName());
    if (!IsLoading(sceneId)) return;
    const bool active = Accessor::Scenes[sceneId].loadedActivate == 1;
    for (SceneObject* root : std::vector(scene.GetRoots())) {
        root->ForEach<SceneBase>([&](SceneBase& script) { sceneBases[SceneBase::ConvertTableSceneName(&script)].push_back(&script); });
        root->SetActive(active);
        // The boot scene's stays the only one.
        root->ForEach<PointerSystem>([](PointerSystem& system) { system.GetSceneObject()->Destroy(); });
    }
}

OrderedSet<uint32_t> SceneController::ListCompanions(uint32_t sceneId, const SceneIds& additive) const {
    OrderedSet<uint32_t> companions;
    for (uint32_t other : additive) companions.Add(other);
    for (uint32_t member : ListMembers(GetSceneGroupIdBySceneId(sceneId)))
        if (member != sceneId) companions.Add(member);
    return companions;
}

Steps SceneController::LoadWithCompanions(uint32_t sceneId, OrderedSet<uint32_t> companions) {
    companions.Remove(sceneId);
    SceneIds order(companions.begin(), companions.end());
    order.push_back(sceneId);
    for (uint32_t one : order) {
        loading[one];
        auto load = LoadStep(one);
        co_yield load;
    }
    if (const uint64_t group = GetSceneGroupIdBySceneId(sceneId))
        for (uint32_t one : order | std::views::reverse) companionsOfGroup[group].Add(one);
}

Steps SceneController::LoadAdditive(uint32_t sceneId, OrderedSet<uint32_t> companions, Callback onFinished) {
    Global::transitionController().SetSystemActiveLoading(true);
    auto load = LoadWithCompanions(sceneId, std::move(companions));
    co_yield load;
    Run(onFinished);
    Global::transitionController().SetSystemActiveLoading(false);
}

void SceneController::LoadSceneAdditive(uint32_t sceneId, Owner owner, Callback onFinished) {
    LoadAdditiveOrHold(sceneId, Hold::Callers, std::move(owner), std::move(onFinished));
}

void SceneController::LoadSceneAdditiveAutoUnload(uint32_t sceneId, Owner owner, Callback onFinished) {
    LoadAdditiveOrHold(sceneId, Hold::MainScreens, std::move(owner), std::move(onFinished));
}

void SceneController::LoadOwnScene(uint32_t sceneId, Owner owner, Callback onFinished) {
    LoadAdditiveOrHold(sceneId, Hold::MainScreensAlone, std::move(owner), std::move(onFinished));
}

void SceneController::EnsureLoaded(uint32_t sceneId, Owner owner, Callback then) {
    if (!IsLoadComplete(sceneId, true) || MustComeAnew(sceneId, Hold::MainScreens)) return LoadSceneAdditiveAutoUnload(sceneId, std::move(owner), std::move(then));
    if (!changes.empty()) RecordCompanion(sceneId);  // it may be there for the screen that leaves
    if (then && owner.IsAlive()) then();
}

// What screens lend each other stays for the next one. Where a screen's own pages live, its listeners, texts and hidden buttons
// would stay, too: the next one waits until that scene has gone with it.
bool SceneController::MustComeAnew(uint32_t sceneId, Hold hold) const {
    const auto* leaving = changes.empty() ? nullptr : companionsOfScene.Find(currentSceneId);
    return leaving && leaving->Contains(sceneId) && (hold == Hold::MainScreensAlone || ownScenes.Contains(sceneId));
}

void SceneController::LoadAdditiveOrHold(uint32_t sceneId, Hold hold, Owner owner, Callback onFinished) {
    onFinished = Promised(std::move(owner), std::move(onFinished));
    const SCENES* row = FindRow(sceneId);
    if (!row) return Run(onFinished);
    const bool autoUnload = hold != Hold::Callers;
    if (autoUnload && MustComeAnew(sceneId, hold)) {
        changes.front()->afterOld.push_back([=, this] { LoadAdditiveOrHold(sceneId, hold, Owner::Nobody(), onFinished); });
        return;
    }
    if (hold == Hold::MainScreensAlone) ownScenes.Add(sceneId);
    if (autoUnload) RecordCompanion(sceneId);
    if (Loading* mark = loading.Find(sceneId)) {
        if (!autoUnload) ++mark->extraHolds;
        mark->waiting.push_back(std::move(onFinished));
        if (sceneId == SCENES::IconSet) {
            ErrorReport::Error("Multiple Scene Load!");
            ErrorReport::Log("MainScene:" + std::to_string(currentSceneId));
        }
        return;
    }
    if (IsLoadComplete(sceneId, true)) {
        if (!autoUnload) ++holds[sceneId];
        Run(onFinished);
        return;
    }
    const bool active = row->loadedActivate == 1;
    auto finish = [this, sceneId, active, onFinished = std::move(onFinished)] {
        SwitchSceneActive(sceneId, active);
        Run(onFinished);
    };
    runner.Add(LoadAdditive(sceneId, ListCompanions(sceneId, {}), std::move(finish)), true);
}

// Where a scene without a group of its own belongs: to the main screen, or to the one that is coming. That holds it once, however
// often it asks.
void SceneController::RecordCompanion(uint32_t sceneId) {
    auto hold = [&](OrderedSet<uint32_t>& companions) {
        if (!companions.Add(sceneId)) return;
        if (Loading* mark = loading.Find(sceneId)) ++mark->extraHolds;
        else if (IsLoadComplete(sceneId, true)) ++holds[sceneId];
    };
    if (const uint64_t own = GetSceneGroupIdBySceneId(sceneId)) return hold(companionsOfGroup[own]);
    const uint32_t mainScene = changes.empty() ? currentSceneId : changes.front()->nextSceneId;
    if (mainScene == 0) return;
    const uint64_t group = GetSceneGroupIdBySceneId(mainScene);
    hold(group ? companionsOfGroup[group] : companionsOfScene[mainScene]);
}

Steps SceneController::LoadGroup(SceneIds members) {
    for (uint32_t member : members) {
        if (IsLoadComplete(member, false) && !IsLoading(member)) {
            ++holds[member];
            continue;
        }
        loading[member];
        auto load = LoadStep(member);
        co_yield load;
    }
}

void SceneController::LoadSceneGroup(uint64_t sceneGroupId) {
    if (sceneGroupId == 0 || sceneGroupId >= Accessor::SceneGroup.GetSize() || IsLoadSceneGroup(sceneGroupId)) return;
    runner.Add(LoadGroup(ListMembers(sceneGroupId)), true);
}

void SceneController::UnloadSceneGroup(uint64_t sceneGroupId, bool force) {
    if (sceneGroupId >= Accessor::SceneGroup.GetSize() || !IsLoadSceneGroup(sceneGroupId)) return;
    runner.Add(UnloadList(ListMembers(sceneGroupId), {}, force), true);
}

// Unloading.

bool SceneController::IsUnloadable(uint32_t sceneId) const {
    const SCENES* row = FindRow(sceneId);
    if (!row || IsProtected(*row)) return false;
    if (loaded.Contains(sceneId)) return true;
    const auto* companions = row->sceneGroup ? companionsOfGroup.Find(row->sceneGroup) : nullptr;
    return companions && std::ranges::any_of(*companions, [&](uint32_t one) { return loaded.Contains(one); });
}

// The scene and all that goes with it, the last to come first. Its group keeps them in its record.
SceneController::SceneIds SceneController::ListToUnload(uint32_t sceneId) {
    const uint64_t group = GetSceneGroupIdBySceneId(sceneId);
    OrderedSet<uint32_t> own;
    auto* record = group ? companionsOfGroup.Find(group) : nullptr;
    OrderedSet<uint32_t>& together = record ? *record : own;
    if (const auto* companions = companionsOfScene.Find(sceneId))
        for (uint32_t one : *companions) together.Add(one);
    together.Add(sceneId);
    SceneIds list(together.begin(), together.end());
    std::ranges::reverse(list);
    return list;
}

void SceneController::ForgetCompanion(uint32_t sceneId) {
    auto forget = [&](auto& records) {
        for (auto place = records.begin(); place != records.end();) {
            place->second.Remove(sceneId);
            place = place->second.IsEmpty() ? records.Remove(place) : std::next(place);
        }
    };
    forget(companionsOfGroup);
    forget(companionsOfScene);
}

bool SceneController::UnloadScene(uint32_t sceneId, Callback onFinished, bool force) {
    if (!FindRow(sceneId)) return false;
    if (Loading* mark = loading.Find(sceneId)) {
        if (force || mark->extraHolds-- < 1) CancelLoading(sceneId);  // else somebody still waits for it
        return true;
    }
    runner.Add(UnloadOne(sceneId, std::move(onFinished), force), true);
    return true;
}

bool SceneController::UnloadSceneArray(const SceneIds& sceneIds) {
    bool all = !sceneIds.empty();
    for (uint32_t sceneId : sceneIds) all = UnloadScene(sceneId) && all;
    return all;
}

Steps SceneController::UnloadOne(uint32_t sceneId, Callback onFinished, bool force) {
    if (!IsUnloadable(sceneId) && !companionsOfScene.Contains(sceneId)) co_return;  // one that never came may have brought others
    auto unload = ExecuteUnload(sceneId, std::move(onFinished), force);
    co_yield unload;
}

Steps SceneController::UnloadList(SceneIds sceneIds, Callback onFinished, bool force) {
    for (uint32_t sceneId : sceneIds) {
        SwitchSceneActive(sceneId, false);
        auto unload = ExecuteUnload(sceneId, {}, force);
        co_yield unload;
    }
    Run(onFinished);
}

Steps SceneController::ExecuteUnload(uint32_t sceneId, Callback onFinished, bool force) {
    const SceneIds going = ListToUnload(sceneId);
    for (uint32_t one : std::exchange(companionsOfScene[sceneId], {}))
        if (IsLoading(one)) UnloadScene(one);  // it must not come for nobody
    companionsOfScene.Remove(sceneId);
    std::vector<std::shared_ptr<SceneOperation>> operations;
    for (uint32_t one : going) {
        if (!IsUnloadable(one)) continue;
        if (int* held = holds.Find(one)) {
            if (!force && --*held > 0) continue;
            holds.Remove(one);
        }
        const std::string name(GetSceneNameBySceneId(one));
        if (SceneBase* script = FindSceneBase(one)) Guarded("Leaving a scene", [&] { script->UnloadEventPre(); });
        SwitchSceneActive(one, false);
        loaded.Remove(one);
        ownScenes.Remove(one);
        ForgetCompanion(one);
        companionsOfScene.Remove(one);
        sceneBases.Remove(name);
        bundles.Remove(one);
        if (one == currentSceneId) currentSceneId = 0;
        if (auto operation = GetWorld().UnloadScene(name)) operations.push_back(std::move(operation));
    }
    for (const auto& operation : operations) {
        while (!operation->isDone) co_yield nextFrame;
        ++unLoadedNowCount;
    }
    Global::RequestLowMemoryCallback();
    Run(onFinished);
}

// The main screen.

void SceneController::SetCurrentScene(uint32_t sceneId) {
    if (sceneId != currentSceneId && sceneId != 0) {
        const SceneBase* script = FindSceneBase(sceneId);
        ErrorReport::KeyValue::SetString(ErrorReportKey::CurrentScene, script ? script->GetSceneObject()->name : "NONE");
    }
    currentSceneId = sceneId;
    Debug::Log(LogFilter::Scene, LogLevel::Info, "The screen is " + std::string(GetSceneNameBySceneId(sceneId)));
}

void SceneController::FinishChange(uint32_t sceneId, const Callbacks& onFinished) {
    Run(onFinished);
    SetCurrentScene(sceneId);
    if (SceneBase* script = FindSceneBase(sceneId)) Guarded("Entering a scene", [&] { script->OnLoadedEventPost(); });
}

void SceneController::ChangeScene(uint32_t nextSceneId, Callback onFinished, SceneIds additiveSceneIds) {
    if (!FindRow(nextSceneId) && nextSceneId != SCENES::Title) return ResetScene(SCENES::Title, std::move(onFinished));
    wish = nullptr;
    const bool isComing = IsLoading(nextSceneId);
    const bool isAhead = std::ranges::any_of(changes, [&](const auto& change) { return change->nextSceneId == nextSceneId; });
    // What is there now is about to go, or it was to lie over the screen that it now follows.
    if (resets > 0 || (isComing && !isAhead)) {
        wish = [=, this] { ChangeScene(nextSceneId, onFinished, additiveSceneIds); };
        if (resets == 0) loading.Find(nextSceneId)->waiting.push_back([this] { ChangeAsWished(); });
        return;
    }
    if (isComing && changes.back()->nextSceneId == nextSceneId) {
        changes.back()->onFinished.push_back(std::move(onFinished));
        return;
    }
    // Nothing is unloaded: the old screen stays, unseen. While another one is on its way, it follows that.
    if (changes.empty() && IsLoadComplete(nextSceneId, true)) {
        const uint32_t oldSceneId = currentSceneId;
        if (nextSceneId != oldSceneId) runner.Add(LoadAdditive(nextSceneId, ListCompanions(nextSceneId, {}), {}), true);  // one that lay over it
        SwitchSceneActive(oldSceneId, false);
        FinishChange(nextSceneId, {std::move(onFinished)});
        SwitchSceneActive(nextSceneId, true);
        return;
    }
    changes.push_back(std::make_shared<Change>(Change{nextSceneId, ListCompanions(nextSceneId, additiveSceneIds), {std::move(onFinished)}, {}}));
    if (isChangeSceneRunning) return;
    unLoadedNowCount = loadedNowCount = 0;
    unLoadMaxCount = int(ListToUnload(currentSceneId).size());
    loadMaxCount = changes.back()->companions.Count() + 1;
    runner.Add(RunChanges(), true);
}

void SceneController::ChangeAsWished() {
    if (const Callback change = std::exchange(wish, nullptr)) change();
}

Steps SceneController::RunChanges() {
    isChangeSceneRunning = true;
    while (!changes.empty()) {
        // It counts as coming until it has finished, so that what it loads itself goes with it.
        const std::shared_ptr<Change> change = changes.front();
        const uint32_t nextSceneId = change->nextSceneId;
        if (currentSceneId != nextSceneId || !IsLoadComplete(nextSceneId, true)) {  // it may have been asked for twice
            auto load = LoadWithCompanions(nextSceneId, change->companions);
            co_yield load;
        }
        if (currentSceneId != 0 && currentSceneId != nextSceneId) {  // a change that was cancelled may have led here
            auto unload = UnloadOne(currentSceneId, {}, false);
            co_yield unload;
        }
        Run(std::exchange(change->afterOld, {}));
        FinishChange(nextSceneId, std::exchange(change->onFinished, {}));
        std::erase(changes, change);
        co_yield nextFrame;  // and no further, if one of them has cancelled it
        Global::RequestLowMemoryCallback();
        unLoadMaxCount = unLoadedNowCount = loadMaxCount = loadedNowCount = 0;
    }
    isChangeSceneRunning = false;
}

void SceneController::ResetScene(uint32_t sceneId, Callback onChangeFinished, Callback onUnloadFinished) {
    if (sceneId == 0) sceneId = SCENES::Title;
    OrderedSet<uint32_t> all;
    for (const auto& [one, mark] : loading) all.Add(one);
    for (uint32_t one : loaded) all.Add(one);
    while (!loading.IsEmpty()) CancelLoading(loading.begin()->first);
    for (const auto& overtaken : changes) overtaken->afterOld.clear();
    SceneIds going;
    for (uint32_t one : all)
        if (IsUnloadable(one)) going.push_back(one);
    ++resets;
    wish = [this, sceneId, onChangeFinished = std::move(onChangeFinished)] { ChangeScene(sceneId, onChangeFinished); };
    auto change = [this, onUnloadFinished = std::move(onUnloadFinished)] {
        const bool isLast = --resets == 0;
        Run(onUnloadFinished);
        if (isLast) ChangeAsWished();
    };
    const bool now = runner.Count() == 0;
    runner.Add(UnloadList(std::move(going), std::move(change), true), now);
}

void SceneController::Cancel() {
    isChangeSceneRunning = false;
    resets = 0;
    wish = nullptr;
    changes.clear();
    runner.Clear();
    for (const auto& [sceneId, mark] : loading) GetWorld().UnloadScene(GetSceneNameBySceneId(sceneId));
    while (!loading.IsEmpty()) CancelLoading(loading.begin()->first);
}

void SceneController::SwitchSceneActive(uint32_t sceneId, bool active) {
    if (!IsLoadComplete(sceneId, true)) return;
    Scene* scene = GetWorld().FindScene(GetSceneNameBySceneId(sceneId));
    if (!scene) return;
    for (SceneObject* root : std::vector(scene->GetRoots())) root->SetActive(active);
}

void SceneController::LoadOutGameCommon() {
    LoadSceneAdditive(SCENES::OutGameBottomMenu);
    LoadSceneGroup(SCENEGROUP::OUTGAME_COMMON);
}

// However often they were asked for while they came.
void SceneController::UnloadOutGameCommon() {
    if (IsLoadComplete(SCENES::OutGameBottomMenu, true)) UnloadScene(SCENES::OutGameBottomMenu, {}, true);
    UnloadSceneGroup(SCENEGROUP::OUTGAME_COMMON, true);
}

bool SceneController::IsLoadOutGameCommon() const {
    return IsLoadComplete(SCENES::OutGameBottomMenu, true) && IsLoadSceneGroup(SCENEGROUP::OUTGAME_COMMON);
}

}  // namespace Orvane
