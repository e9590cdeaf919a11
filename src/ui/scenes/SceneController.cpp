/*
 * Loads, counts and unloads scenes by the id of their table row, and changes the main screen. An
 * entry in held counts who keeps a scene and has the steps that bring it; loads runs those steps,
 * and runner the longer sequences that wait for them. A change waits in changes, loads what it
 * needs, unloads the old screen and then makes the new one current. The companion records tell
 * what goes along with a screen or a group. A reset unloads what is not protected and then carries
 * out the latest wish.
 */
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
    // The group is an index into the table. One beyond its end has no flags and so shares none.
    return group < Accessor::SceneGroup.GetSize() ? Accessor::SceneGroup[uint32_t(group)].flagValue : 0;
}

// A group also contains the scenes of every other group that shares a flag with it.
std::vector<uint32_t> ListMembers(uint64_t group) {
    // Flags are compared bit by bit. With flags 1, 3 and 2 for three groups, the first one's
    // members include the scenes of the second (1 & 3 = 1), but not those of the third (1 & 2 =
    // 0).
    std::vector<uint32_t> members;
    const uint64_t flags = GetGroupFlags(group);
    for (const SCENES& scene : Accessor::Scenes)
        if (scene.sceneGroup != 0 && GetGroupFlags(scene.sceneGroup) & flags) members.push_back(scene.uid);
    return members;
}

// What comes with a scene, and the scene itself at last.
std::vector<uint32_t> ListToLoad(uint32_t sceneId, const std::vector<uint32_t>& additive) {
    OrderedSet<uint32_t> all;
    for (uint32_t other : additive) all.Add(other);
    for (uint32_t member : ListMembers(SceneController::GetSceneGroupIdBySceneId(sceneId))) all.Add(member);
    // Removed and added again to stand last, even if its group listed it earlier: additive 7,
    // group 9 and 5, scene 9 gives 7, 9, 5 and then 7, 5, 9.
    all.Remove(sceneId);
    all.Add(sceneId);
    return {all.begin(), all.end()};
}

// Protected scenes are never unloaded, not even by a reset.
bool IsProtected(uint32_t sceneId) {
    const uint64_t own = SceneController::GetSceneGroupIdBySceneId(sceneId);
    if (own == 0 || own >= Accessor::SceneGroup.GetSize()) return false;
    // Protection spreads by shared flags. If the groups that disable unloading have flags 2 and 4,
    // the mask is 6: a group with flags 3 is protected (3 & 6 = 2), one with flags 1 is not.
    uint64_t protectedFlags = 0;
    for (const SCENEGROUP& group : Accessor::SceneGroup)
        if (group.DisableUnload == 1) protectedFlags |= group.flagValue;
    const SCENEGROUP group = Accessor::SceneGroup[uint32_t(own)];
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
    // A scene with a bundle counts as available without asking the source, since Bring adds it
    // there when the bundle has come.
    return !row->assetBundleName.View().empty() || (source.has && source.has(row->sceneName));
}

bool SceneController::IsLoadComplete(uint32_t sceneId, bool verifyLoaded) const {
    const SCENES* row = FindRow(sceneId);
    if (!row) return false;
    // A held scene without a pending load counts as there, even if the world has none of that
    // name, as Bring may keep such a hold. Otherwise the world is asked, which also knows scenes
    // that nobody holds here.
    if (const Held* known = held.Find(sceneId); known && !known->load) return true;
    const Scene* scene = GetWorld().FindScene(row->sceneName);
    return scene && (!verifyLoaded || scene->IsLoaded());
}

bool SceneController::IsLoading(uint32_t sceneId) const {
    const Held* scene = held.Find(sceneId);
    return scene && scene->load;
}

bool SceneController::IsOwnScene(uint32_t sceneId) const {
    const Held* scene = held.Find(sceneId);
    return scene && scene->isOwn;
}

bool SceneController::IsLoadSceneGroup(uint64_t sceneGroupId) const {
    // A member may be loaded in the world while its steps have not ended yet, so both are asked. A
    // group without members counts as loaded.
    return sceneGroupId != 0 && std::ranges::all_of(ListMembers(sceneGroupId),
                                                    [&](uint32_t member) { return IsLoadComplete(member, true) && !IsLoading(member); });
}

bool SceneController::IsMultiScene() const { return GetWorld().CountScenes() > 1; }

const std::vector<Ref<SceneBase>>& SceneController::FindSceneBaseList(uint32_t sceneId) const {
    static const std::vector<Ref<SceneBase>> none;
    const Held* scene = held.Find(sceneId);
    return scene ? scene->scripts : none;
}

void SceneController::OnCreate() {
    GetWorld().onSceneLoaded = [self = Ref(this)](Scene& scene) {
        if (self) self->OnSceneLoaded(scene);
    };
}

// Whoever waits for a scene goes on in the frame after it has come.
void SceneController::Update() {
    runner.Update();
    loads.Update();
}

void SceneController::OnDestroy() {
    runner.Clear();
    loads.Clear();
}

// Loading.

// Takes a hold on a scene, which comes for it if it must.
void SceneController::Take(uint32_t sceneId) {
    // A scene that the world has loaded without a hold here gets no entry, so nothing is counted
    // for it. A new entry is in place before its steps are added, because Bring writes its result
    // there. Callers ask IsLoading afterwards to learn whether there is something to wait for.
    if (Held* scene = held.Find(sceneId)) ++scene->holds;
    else if (!GetSceneNameBySceneId(sceneId).empty() && !IsLoadComplete(sceneId, true))
        loads.Add(held[sceneId].load = Bring(sceneId), true);
}

Steps SceneController::Bring(uint32_t sceneId) {
    const std::string name(GetSceneNameBySceneId(sceneId)), bundleName(GetAssetBundleNameBySceneId(sceneId));
    std::shared_ptr<Handle> bundle;
    if (!bundleName.empty()) {
        ResourceSystem& resources = Global::resourceSystem();
        while (!resources.isReady) co_yield nextFrame;
        const auto handle = resources.Request(bundleName);
        // The deleter gives the bundle back when the last copy of this pointer goes: with the
        // entry in held, or with these steps if they are dropped earlier.
        bundle = {handle.get(), [handle](Handle* use) { use->Release(); }};
        while (!bundle->isSuccess) co_yield nextFrame;
        Guarded("A scene from a bundle", [&] {
            if (auto file = std::dynamic_pointer_cast<TextAsset>(bundle->GetResource(name))) GetWorld().source.add(name, file->bytes);
        });
    }
    co_yield nextFrame;
    while (GetWorld().FindScene(name)) co_yield nextFrame;  // an old one goes
    // A row that neither a bundle nor the source can serve still counts as loaded if it gets no
    // operation, so what depends on it goes on. An operation that failed, or none for an available
    // scene, makes the controller forget the scene.
    const bool isToCome = !HasScene(sceneId);
    auto operation = GetWorld().LoadScene(name);
    while (operation && !operation->isDone) co_yield nextFrame;

    // Needs no check: Forget removes these steps from loads together with the entry.
    Held& scene = *held.Find(sceneId);
    scene.load = {};
    scene.bundle = std::move(bundle);
    // Moved out while the entry exists, since Forget or a callback may remove it. They run last,
    // when the load no longer counts as pending.
    const Callbacks waiting = std::exchange(scene.waiting, {});
    if (operation ? !operation->failed : isToCome) ++loadedNowCount;
    else Forget(sceneId);
    Run(waiting);
}

// Whoever waits for it is told all the same.
void SceneController::CancelLoading(uint32_t sceneId) {
    Held& scene = *held.Find(sceneId);
    // Moved out before Forget destroys the entry, and run at the end of the frame, so that they
    // cannot change held in the midst of the caller's work.
    if (!scene.waiting.empty()) GetWorld().AtEndOfFrame(this, [waiting = std::move(scene.waiting)] { Run(waiting); });
    Forget(sceneId);
    GetWorld().UnloadScene(GetSceneNameBySceneId(sceneId));
}

void SceneController::CancelLoads() {
    // Collected first, because CancelLoading removes entries from the map that is walked here.
    SceneIds coming;
    for (const auto& [sceneId, scene] : held)
        if (scene.load && !IsProtected(sceneId)) coming.push_back(sceneId);
    for (uint32_t sceneId : coming) CancelLoading(sceneId);
}

void SceneController::OnSceneLoaded(Scene& scene) {
    const uint32_t sceneId = GetSceneIdBySceneName(scene.GetName());
    // Scenes that this controller is not bringing are left as they are, and their scripts are not
    // recorded.
    if (!IsLoading(sceneId)) return;
    std::vector<Ref<SceneBase>>& scripts = held.Find(sceneId)->scripts;
    const std::vector<SceneObject*> roots = scene.GetRoots();
    // Recorded before the roots are switched, so the scripts can already be found while SetActive
    // runs.
    for (SceneObject* root : roots) root->ForEach<SceneBase>([&](SceneBase& script) { scripts.push_back(&script); });
    const bool active = Accessor::Scenes[sceneId].loadedActivate == 1;
    for (SceneObject* root : roots) {
        root->SetActive(active);
        // The boot scene's stays the only one.
        root->ForEach<PointerSystem>([](PointerSystem& system) { system.GetSceneObject()->Destroy(); });
    }
}

// Those that come with a scene of a group go with that group, the last one first.
Steps SceneController::LoadInTurn(SceneIds sceneIds, uint64_t group) {
    // Remembered to notice a reset that comes during a wait. The next scene is asked for when the
    // one before has arrived, failed or been cancelled, as each of these calls those who wait.
    const int reset = lastReset;
    for (uint32_t one : sceneIds) {
        Take(one);
        if (!IsLoading(one)) continue;
        Word hasEnded;
        held.Find(one)->waiting.push_back(hasEnded);
        co_yield hasEnded;
        if (reset != lastReset && !IsProtected(one)) co_return;  // all goes: the others must not come after it
    }
    // Only the record is made here, since Take has counted the holds already. Group 0 leaves no
    // record.
    if (group)
        for (uint32_t one : sceneIds | std::views::reverse) companionsOfGroup[group].Add(one);
}

Steps SceneController::LoadAdditive(uint32_t sceneId, Callback onFinished) {
    Global::transitionController().SetSystemActiveLoading(true);
    auto load = LoadInTurn(ListToLoad(sceneId, {}), GetSceneGroupIdBySceneId(sceneId));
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
    // A scene that is there and may stay needs no load, so the callback runs before this returns,
    // provided that its owner still lives.
    if (!IsLoadComplete(sceneId, true) || MustComeAnew(sceneId, Hold::MainScreens))
        return LoadSceneAdditiveAutoUnload(sceneId, std::move(owner), std::move(then));
    if (!changes.empty()) RecordCompanion(sceneId);  // it may be there for the screen that leaves
    if (then && owner.IsAlive()) then();
}

// What screens lend each other stays for the next one. Where a screen's own pages live, its listeners, texts and hidden buttons
// would stay, too: the next one waits until that scene has gone with it.
bool SceneController::MustComeAnew(uint32_t sceneId, Hold hold) const {
    const auto* leaving = changes.empty() ? nullptr : companionsOfScene.Find(currentSceneId);
    // Either side can demand it: the new screen asks for the scene as its own, or the old one had
    // it as its own. Without a change under way nothing is leaving, and the answer is no.
    return leaving && leaving->Contains(sceneId) && (hold == Hold::MainScreensAlone || IsOwnScene(sceneId));
}

void SceneController::LoadAdditiveOrHold(uint32_t sceneId, Hold hold, Owner owner, Callback onFinished) {
    // The owner is bound to the callback here, which is why the postponed call below passes
    // Nobody. An unknown id is answered at once.
    onFinished = Promised(std::move(owner), std::move(onFinished));
    const SCENES* row = FindRow(sceneId);
    if (!row) return Run(onFinished);
    const bool autoUnload = hold != Hold::Callers;
    if (autoUnload && MustComeAnew(sceneId, hold)) {
        // RunChanges calls this after it has unloaded the old screen. By then the scene can be
        // loaded afresh, in the same way and with the same callback.
        changes.front()->afterOld.push_back([=, this] { LoadAdditiveOrHold(sceneId, hold, Owner::Nobody(), onFinished); });
        return;
    }
    // A caller's hold grows with each request for a held scene and has to be given back as often.
    // A main screen's hold is counted once, by its record. If nothing is held yet, Take makes the
    // first hold in both cases.
    if (autoUnload) RecordCompanion(sceneId);
    else if (Held* scene = held.Find(sceneId)) ++scene->holds;
    // Both are read before a load is started that could alter them, so the callback goes exactly
    // one way: to those who wait, into finish, or straight to Run at the end.
    const bool isComing = IsLoading(sceneId), isThere = !isComing && IsLoadComplete(sceneId, true);
    if (isComing) {
        held.Find(sceneId)->waiting.push_back(onFinished);
        if (sceneId == SCENES::IconSet) {
            ErrorReport::Error("Multiple Scene Load!");
            ErrorReport::Log("MainScene:" + std::to_string(currentSceneId));
        }
    } else if (!isThere) {
        auto finish = [this, sceneId, active = row->loadedActivate == 1, onFinished] {
            SwitchSceneActive(sceneId, active);
            Run(onFinished);
        };
        runner.Add(LoadAdditive(sceneId, std::move(finish)), true);
    }
    // Marked only now, as the entry may not have existed before the load was added.
    if (Held* scene = held.Find(sceneId); scene && hold == Hold::MainScreensAlone) scene->isOwn = true;
    if (isThere) Run(onFinished);
}

// Where a scene without a group of its own belongs: to the main screen, or to the one that is coming. That holds it once, however
// often it asks.
void SceneController::RecordCompanion(uint32_t sceneId) {
    // Add tells whether the scene is new in the record, and only then does the count rise. A scene
    // that is not held yet gets the record alone; its hold comes from Take.
    auto hold = [&](OrderedSet<uint32_t>& companions) {
        Held* scene = held.Find(sceneId);
        if (companions.Add(sceneId) && scene) ++scene->holds;
    };
    if (const uint64_t own = GetSceneGroupIdBySceneId(sceneId)) return hold(companionsOfGroup[own]);
    // The first change in the queue is the one under way, so what is asked for meanwhile goes with
    // the screen that comes.
    const uint32_t mainScene = changes.empty() ? currentSceneId : changes.front()->nextSceneId;
    if (mainScene == 0) return;
    const uint64_t group = GetSceneGroupIdBySceneId(mainScene);
    hold(group ? companionsOfGroup[group] : companionsOfScene[mainScene]);
}

void SceneController::LoadSceneGroup(uint64_t sceneGroupId) {
    if (sceneGroupId == 0 || sceneGroupId >= Accessor::SceneGroup.GetSize() || IsLoadSceneGroup(sceneGroupId)) return;
    SceneIds members = ListMembers(sceneGroupId);
    std::erase(members, uint32_t(SCENES::Root));  // asks while it opens
    // Passing 0 records no companions: the group stays until UnloadSceneGroup is called for it.
    runner.Add(LoadInTurn(std::move(members), 0), true);
}

void SceneController::UnloadSceneGroup(uint64_t sceneGroupId, bool force) {
    if (sceneGroupId >= Accessor::SceneGroup.GetSize() || !IsLoadSceneGroup(sceneGroupId)) return;
    runner.Add(UnloadInTurn(ListMembers(sceneGroupId), {}, force), true);
}

// Unloading.

// The scene and all that goes with it, the last to come first.
SceneController::SceneIds SceneController::ListToUnload(uint32_t sceneId) const {
    const uint64_t group = GetSceneGroupIdBySceneId(sceneId);
    const auto* companions = group ? companionsOfGroup.Find(group) : companionsOfScene.Find(sceneId);
    // For a screen 4 without a group that recorded 8 and then 6, the set becomes 8, 6, 4 and the
    // list 4, 6, 8. A scene with a group takes the record of the whole group.
    OrderedSet<uint32_t> together = companions ? *companions : OrderedSet<uint32_t>();
    together.Add(sceneId);
    SceneIds list(together.begin(), together.end());
    std::ranges::reverse(list);
    return list;
}

// Nobody holds it any more, nor needs what still brings it.
void SceneController::Forget(uint32_t sceneId) {
    if (const Held* scene = held.Find(sceneId)) loads.Remove(scene->load);
    held.Remove(sceneId);
    auto forget = [&](auto& records) {
        for (auto place = records.begin(); place != records.end();) {
            place->second.Remove(sceneId);
            // Removing a record ends its iterator, so the loop goes on from the one that Remove
            // returns.
            place = place->second.IsEmpty() ? records.Remove(place) : std::next(place);
        }
    };
    forget(companionsOfGroup);
    forget(companionsOfScene);
}

bool SceneController::UnloadScene(uint32_t sceneId, Callback onFinished, bool force) {
    if (!FindRow(sceneId)) return false;
    if (!IsLoading(sceneId)) runner.Add(Unload(sceneId, std::move(onFinished), force), true);
    else if (force || --held.Find(sceneId)->holds < 1) CancelLoading(sceneId);  // else somebody still waits for it
    return true;
}

bool SceneController::UnloadSceneArray(const SceneIds& sceneIds) {
    bool all = !sceneIds.empty();
    // The call stands before the &&, so one failure does not keep the rest from being unloaded. An
    // empty list gives false.
    for (uint32_t sceneId : sceneIds) all = UnloadScene(sceneId) && all;
    return all;
}

Steps SceneController::UnloadInTurn(SceneIds sceneIds, Callback onFinished, bool force) {
    for (uint32_t sceneId : sceneIds) SwitchSceneActive(sceneId, false);  // a screen would go on without what has left before it
    for (uint32_t sceneId : sceneIds) {
        auto unload = Unload(sceneId, {}, force);
        co_yield unload;
    }
    Run(onFinished);
}

// What has come for the scene goes with it, unless others hold it. Also one that never came may have brought some, and may
// be on its way for somebody else by now.
Steps SceneController::Unload(uint32_t sceneId, Callback onFinished, bool force) {
    // Listed before the record is removed in the next line, as that names the companions.
    SceneIds going = ListToUnload(sceneId);
    companionsOfScene.Remove(sceneId);
    std::erase_if(going, [&](uint32_t one) { return !held.Find(one) || IsProtected(one) || (one == sceneId && IsLoading(one)); });
    if (going.empty()) co_return;
    std::vector<std::shared_ptr<SceneOperation>> operations;
    for (uint32_t one : going) {
        Held* scene = held.Find(one);  // a script that leaves may have let go of it
        // Each scene loses one hold. One that another screen shares goes from 2 to 1 and stays,
        // unless force is set.
        if (!scene || (--scene->holds > 0 && !force)) continue;
        if (scene->load) {  // it must not come for nobody
            CancelLoading(one);
            continue;
        }
        // The script is told while its scene is still held. It may change held itself, so the
        // entry found above is not used after this.
        if (SceneBase* script = FindSceneBase(one)) Guarded("Leaving a scene", [&] { script->UnloadEventPre(); });
        SwitchSceneActive(one, false);
        Forget(one);
        // Forget took the scene out of the records of others; this removes the record kept under
        // its own id.
        companionsOfScene.Remove(one);
        if (one == currentSceneId) currentSceneId = 0;
        if (auto operation = GetWorld().UnloadScene(GetSceneNameBySceneId(one))) operations.push_back(std::move(operation));
    }
    // The unloads have all been started before the first is waited for.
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
    // The callbacks still see the previous value of currentSceneId, or 0 if that screen has been
    // unloaded. The script is told last, when its screen is the current one.
    Run(onFinished);
    SetCurrentScene(sceneId);
    if (SceneBase* script = FindSceneBase(sceneId)) Guarded("Entering a scene", [&] { script->OnLoadedEventPost(); });
}

void SceneController::ChangeScene(uint32_t nextSceneId, Callback onFinished, SceneIds additiveSceneIds) {
    // An unknown id leads to the title by a reset. The title itself is let through, or the wish of
    // that reset would come back here and start another one.
    if (!FindRow(nextSceneId) && nextSceneId != SCENES::Title) return ResetScene(SCENES::Title, std::move(onFinished));
    wish = nullptr;
    const bool isComing = IsLoading(nextSceneId);
    const bool isAhead = std::ranges::any_of(changes, [&](const auto& change) { return change->nextSceneId == nextSceneId; });
    // What is there now is about to go, or it was to lie over the screen that it now follows.
    if (resets > 0 || (isComing && !isAhead)) {
        wish = [=, this] { ChangeScene(nextSceneId, onFinished, additiveSceneIds); };
        // Without a reset, the end of the load that is under way grants the wish. During a reset
        // the last of its unloads does so.
        if (resets == 0) held.Find(nextSceneId)->waiting.push_back([this] { ChangeAsWished(); });
        return;
    }
    if (isComing && changes.back()->nextSceneId == nextSceneId) {
        // The same screen is already last in the queue, so the callback joins that change instead
        // of starting a second one.
        changes.back()->onFinished.push_back(std::move(onFinished));
        return;
    }
    // Nothing is unloaded: the old screen stays, unseen. While another one is on its way, it follows that.
    if (changes.empty() && IsLoadComplete(nextSceneId, true)) {
        const uint32_t oldSceneId = currentSceneId;
        // This gives the screen a hold of its own and brings what its group lacks; the lines below
        // do not wait for it.
        if (nextSceneId != oldSceneId) runner.Add(LoadAdditive(nextSceneId, {}), true);  // one that lay over it
        SwitchSceneActive(oldSceneId, false);
        FinishChange(nextSceneId, {std::move(onFinished)});
        SwitchSceneActive(nextSceneId, true);
        return;
    }
    changes.push_back(
        std::make_shared<Change>(Change{nextSceneId, ListToLoad(nextSceneId, additiveSceneIds), {std::move(onFinished)}, {}}));
    // The running sequence takes the new change from the queue when its turn comes.
    if (isChangeSceneRunning) return;
    unLoadedNowCount = loadedNowCount = 0;
    unLoadMaxCount = int(ListToUnload(currentSceneId).size());
    // An upper bound: loadedNowCount rises only for scenes that Bring has to fetch, not for those
    // already there.
    loadMaxCount = int(changes.back()->sceneIds.size());
    runner.Add(RunChanges(), true);
}

void SceneController::ChangeAsWished() {
    // Emptied before the call, because the change may leave a new wish.
    if (const Callback change = std::exchange(wish, nullptr)) change();
}

Steps SceneController::RunChanges() {
    isChangeSceneRunning = true;
    while (!changes.empty()) {
        // It counts as coming until it has finished, so that what it loads itself goes with it.
        const std::shared_ptr<Change> change = changes.front();
        const uint32_t nextSceneId = change->nextSceneId;
        if (currentSceneId != nextSceneId || !IsLoadComplete(nextSceneId, true)) {  // it may have been asked for twice
            // The new screen loads before the old one is unloaded. A scene that both use goes from
            // 1 hold to 2 and back to 1, and need not be loaded again.
            auto load = LoadInTurn(change->sceneIds, GetSceneGroupIdBySceneId(nextSceneId));
            co_yield load;
        }
        if (currentSceneId != 0 && currentSceneId != nextSceneId) {  // a change that was cancelled may have led here
            auto unload = Unload(currentSceneId, {}, false);
            co_yield unload;
        }
        // The change is still first in the queue, so RecordCompanion files these loads under the
        // new screen.
        Run(std::exchange(change->afterOld, {}));
        FinishChange(nextSceneId, std::exchange(change->onFinished, {}));
        // Erased by value, not taken from the front, since a callback may have emptied the queue
        // through Cancel.
        std::erase(changes, change);
        co_yield nextFrame;  // and no further, if one of them has cancelled it
        Global::RequestLowMemoryCallback();
        unLoadMaxCount = unLoadedNowCount = loadMaxCount = loadedNowCount = 0;
    }
    isChangeSceneRunning = false;
}

void SceneController::ResetScene(uint32_t sceneId, Callback onChangeFinished, Callback onUnloadFinished) {
    if (sceneId == 0) sceneId = SCENES::Title;
    CancelLoads();
    // What waited for the old screen to leave is not loaded any more.
    for (const auto& overtaken : changes) overtaken->afterOld.clear();
    SceneIds going;
    for (const auto& [one, scene] : held)
        if (!IsProtected(one)) going.push_back(one);
    // The two counters differ: lastReset only rises, so that LoadInTurn sees that a reset came
    // between, while resets falls back to 0 as the unloads end.
    ++lastReset;
    ++resets;
    // A ChangeScene during the reset replaces this wish, so the latest request holds.
    wish = [this, sceneId, onChangeFinished = std::move(onChangeFinished)] { ChangeScene(sceneId, onChangeFinished); };
    auto change = [this, onUnloadFinished = std::move(onUnloadFinished)] {
        // With two resets under way the count goes 2, 1, 0, and only the one that reaches 0
        // carries out the wish.
        const bool isLast = --resets == 0;
        Run(onUnloadFinished);
        if (isLast) ChangeAsWished();
    };
    const bool now = runner.Count() == 0;
    runner.Add(UnloadInTurn(std::move(going), std::move(change), true), now);
}

void SceneController::Cancel() {
    isChangeSceneRunning = false;
    // Set back by hand, as is the running mark above, because the sequences that would do it are
    // dropped by runner.Clear. Loads of protected scenes go on.
    resets = 0;
    wish = nullptr;
    changes.clear();
    runner.Clear();
    CancelLoads();
}

void SceneController::SwitchSceneActive(uint32_t sceneId, bool active) {
    if (!IsLoadComplete(sceneId, true)) return;
    Scene* scene = GetWorld().FindScene(GetSceneNameBySceneId(sceneId));
    if (!scene) return;
    // Walks a copy of the roots, so that code which runs on the switch may add or remove some.
    for (SceneObject* root : std::vector(scene->GetRoots())) root->SetActive(active);
}

void SceneController::LoadOutGameCommon() {
    // Each further call adds a hold on the menu, while a group that is already loaded is left as
    // it is.
    LoadSceneAdditive(SCENES::OutGameBottomMenu);
    LoadSceneGroup(SCENEGROUP::OUTGAME_COMMON);
}

// However often they were asked for while they came.
void SceneController::UnloadOutGameCommon() {
    // Forced, so that three requests, which leave three holds on the menu, are undone by one call.
    if (IsLoadComplete(SCENES::OutGameBottomMenu, true)) UnloadScene(SCENES::OutGameBottomMenu, {}, true);
    UnloadSceneGroup(SCENEGROUP::OUTGAME_COMMON, true);
}

bool SceneController::IsLoadOutGameCommon() const {
    return IsLoadComplete(SCENES::OutGameBottomMenu, true) && IsLoadSceneGroup(SCENEGROUP::OUTGAME_COMMON);
}

}  // namespace Orvane
