/*
 * Decides which bundles are fetched and carries the work out as coroutine tasks, which Update
 * drives. A run starts the resource system, picks the names, waits for the bundles, then reloads
 * tables and texts before its last callback. Bundles wanted beside the game skip the tasks: their
 * names stay in a set, and Update asks for them again until they are there. The helpers at the end
 * join runs to the loading scene and the size dialog.
 */
#include "assets/DownloadManager.h"

#include "assets/AssetBundleManager.h"
#include "assets/AssetMap.h"
#include "assets/ResourceSystem.h"
#include "assets/sound/SoundManager.h"
#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "core/SkyledgeAnalyticsController.h"
#include "core/TransitionController.h"
#include "data/Character.h"
#include "data/MessageManager.h"
#include "data/MessageUtility.h"
#include "data/TutorialSystemManager.h"
#include "engine/Guard.h"
#include "engine/World.h"
#include "engine/ui/Graphics.h"
#include "net/GlobalData.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/Scenes.h"
#include "tables/Symbol.h"

namespace Orvane {
namespace {

AssetBundleManager& Bundles() { return AssetBundleManager::Instance(); }

// The result is cut at 63 characters. A format with a single placeholder simply ignores the second
// number.
std::string Format(const char* format, uint32_t first, uint32_t second = 0) {
    char text[64];
    std::snprintf(text, sizeof text, format, first, second);
    return text;
}

void Call(const DownloadManager::Callback& callback) { Guarded("What follows a download", callback); }

}  // namespace

void DownloadManager::Update() {
    enumeratorControllerSync.Update();
    ResourceSystem& resources = Global::resourceSystem();
    for (auto name = downloadHashAsync.begin(); name != downloadHashAsync.end();) {
        // A name that the asset map lacks counts as gone only once the resource system is ready;
        // before that, its absence proves nothing.
        const bool isGone = resources.isReady && !AssetMapManager::Instance().ExistsByAssetBundleName(*name);
        if (isGone || resources.IsDownloaded(*name)) {
            name = downloadHashAsync.erase(name);
        } else {
            resources.DownloadOnlyRequest(*name);  // again, when a reset has dropped it
            ++name;
        }
    }
}

// Dropping the tasks can cut a run off in the middle, so its own clean-up never happens and is
// done here. The bundles fetched beside the game stay in their set, and Update asks for them
// again.
void DownloadManager::Reset() {
    enumeratorControllerSync.Clear();
    SetHurry(false);
    filter = nullptr;
    downloadMaxCount = downloadedNowCount = 0;
}

void DownloadManager::Pause(bool pause) { Bundles().Pause(pause); }
void DownloadManager::CancelResourceRequestAll() { Global::resourceSystem().CancelDownloadRequestAll(); }

Steps DownloadManager::InitializeResourceSystemInternal(Callback onFinish) {
    auto start = Global::resourceSystem().CoInitialize();
    co_yield start;
    Call(onFinish);
}

// A run.

void DownloadManager::StartDownload(Callback onPostDownloadFinished, uint32_t downloadType, Callback onDownloadFinished) {
    // All bits of HOME must be set in the type, not just one of them. The filter chosen here
    // replaces one that was set beforehand.
    if ((downloadType & ASSETBUNDLEDOWNLOADTYPE::HOME) == ASSETBUNDLEDOWNLOADTYPE::HOME) filter = DownloadUtility::OnAddHoldCharacter;
    // The filter is handed over when the run is queued, not when it begins, and the member is
    // emptied so that the next run does not inherit it.
    AddTask(
        DownloadResource(std::move(onPostDownloadFinished), downloadType, std::move(onDownloadFinished), std::exchange(filter, nullptr)));
}

Steps DownloadManager::DownloadResource(Callback onPostDownloadFinished, uint32_t downloadType, Callback onDownloadFinished,
                                        Filter runFilter) {
    auto start = Global::resourceSystem().CoInitialize();
    co_yield start;
    // The names are gathered only after the resource system has started, because the choice reads
    // the asset map.
    auto download = Download(GetNames(downloadType, runFilter));
    co_yield download;
    Call(onDownloadFinished);
    auto finish = FinishedPostLoad(std::move(onPostDownloadFinished));
    co_yield finish;
}

std::vector<std::string> DownloadManager::GetNames(uint32_t downloadType, const Filter& runFilter) const {
    const std::vector<std::string> missing = Bundles().GetDownloadAssetBundleNameArray(downloadType);
    // With nothing missing, the filter is not even asked, so its additions alone never cause a
    // download.
    if (missing.empty()) return {};
    OrderedSet<std::string> names;
    for (const std::string& name : missing) names.Add(name);
    if (runFilter) Guarded("The choice of bundles", runFilter, names);
    std::vector<std::string> known;
    // A filter may add names made up from a pattern; those that the asset map does not know are
    // dropped here.
    for (const std::string& name : names)
        if (AssetMapManager::Instance().ExistsByAssetBundleName(name)) known.push_back(name);
    return known;
}

// While a run goes on, more bundles get on at once, and the screen does not go dark.
void DownloadManager::SetHurry(bool isDownloading) {
    Global::resourceSystem().DownloadOneShotMax = isDownloading ? DownloadOneShotMax : ResourceSystem::DefaultOneShotMax;
    GetScreen(Singleton<World>::Instance()).neverSleeps = isDownloading;
}

// Progress counts bundles in the order in which they were asked for.
Steps DownloadManager::Download(std::vector<std::string> names) {
    ResourceSystem& resources = Global::resourceSystem();
    SetHurry(true);
    // Names whose request is refused leave the list, so that the total counts only bundles that
    // were really asked for.
    std::erase_if(names, [&](const std::string& name) { return !resources.DownloadOnlyRequest(name); });
    downloadMaxCount = int(names.size());
    downloadedNowCount = 0;
    while (true) {
        // The count stops at the first bundle that is not there yet. If the first and third of
        // three have arrived it stays at 1, and it jumps to 3 when the second comes.
        const int before = downloadedNowCount;
        while (downloadedNowCount < downloadMaxCount && resources.IsDownloaded(names[size_t(downloadedNowCount)])) ++downloadedNowCount;
        if (downloadedNowCount != before) Global::RequestLowMemoryCallback();
        if (downloadedNowCount >= downloadMaxCount) break;
        co_yield nextFrame;
    }
    SetHurry(false);
}

// Tables come before texts, and each step waits for the one before it. The last wait holds until
// the loading scene is gone, so whoever put that scene up must have it unloaded from the callback
// that runs when the bundles are there.
Steps DownloadManager::FinishedPostLoad(Callback action) {
    Accessor::Reload(Accessor::LoadType::AssetBundle);
    while (!Accessor::IsLoadComplete()) co_yield nextFrame;
    SoundManager::Instance().InitializeVolume();
    MessageManager::Instance().replacement.Initialize();
    MessageUtility::LoadAfterDownload();
    while (!MessageUtility::IsLoadComplete()) co_yield nextFrame;
    while (Global::sceneController().IsLoadComplete(SCENES::Loading, true)) co_yield nextFrame;
    Call(action);
    // The counts outlive the fetching itself, so progress stays at 100 while tables and texts
    // load, and the callback above can still read it.
    downloadMaxCount = downloadedNowCount = 0;
}

Steps DownloadManager::WaitDownloadConfirmDialog(Callback onFinish, uint32_t downloadType) {
    auto start = Global::resourceSystem().CoInitialize();
    co_yield start;
    const float size = Bundles().GetDownloadSizeWithMB(Bundles().GetDownloadAssetBundleNameArray(downloadType));
    constexpr float Smallest = 1;  // nobody need be asked for less
    if (size >= Smallest) {
        // The flag lives on the heap and this coroutine keeps a reference while it waits, so the
        // bare pointer in the lambda stays valid until the answer.
        auto isAnswered = std::make_shared<bool>(false);
        // Whichever button is pressed counts as the answer, and the callback follows once no
        // dialog is open.
        Global::dialogManger().OpenDialogForDownloadConfirm(size, isAnswered,
                                                            [answered = isAnswered.get()](DialogButton) { *answered = true; });
        while (!*isAnswered || Global::dialogManger().IsOpenDialog()) co_yield nextFrame;
    }
    Call(onFinish);
}

// Beside the game.

bool DownloadManager::StartDownloadInternal(const std::string& bundleName) {
    ResourceSystem& resources = Global::resourceSystem();
    // The order matters: a name enters the set only after its request was accepted. The result is
    // false for a bundle that is already in the set, although it has been requested once more.
    return AssetMapManager::Instance().ExistsByAssetBundleName(bundleName) && !resources.IsDownloaded(bundleName) &&
           resources.DownloadOnlyRequest(bundleName) && downloadHashAsync.insert(bundleName).second;
}

bool DownloadManager::StartDownloadCharacter(uint32_t characterUId) {
    // The last two digits are the variation: 12301 splits into 123 and 1, which gives
    // "ch_event000123_01_Set" and "ch_000123.ab".
    const uint32_t base = characterUId / 100, variation = characterUId % 100;
    const CHARACTER& row = RowOrEmpty(Accessor::Character, characterUId);
    OrderedSet<std::string> names;
    for (std::string_view resource :
         {row.wholeResourceName.View(), row.cardResourceName.View(), row.partyResourceName.View(), row.topResourceName.View()})
        DownloadUtility::Add(names, resource);
    DownloadUtility::Add(names, Format("ch_event%06u_%02u_Set", base, variation));
    DownloadUtility::Add(names, Format("G1_%06u_01a.bytes", base));
    // This is a bundle's name already, so it skips the lookup by resource that the others need.
    names.Add(Format("ch_%06u.ab", base));
    for (const std::string& name : names) StartDownloadInternal(name);
    return true;
}

bool DownloadManager::StartDownloadSymbol(uint32_t uid) {
    const SYMBOL* symbol = Accessor::Symbol.Find(uid);
    const SYMBOLICON* icon = symbol ? Accessor::SymbolIcon.Find(symbol->iconId) : nullptr;
    // False means only that a table row is missing; a bundle that is already there still gives
    // true.
    if (!icon) return false;
    StartDownloadInternal(AssetMapManager::Instance().GetAssetBundleNameByResourceName(icon->cardSpriteName.View()));
    return true;
}

// The usual ways in.

namespace DownloadUtility {
namespace {

void UnloadLoadingScene() {
    if (!Global::sceneController().IsLoadComplete(SCENES::Loading, true)) return;
    Global::transitionController().FadeOut([] { Global::sceneController().UnloadScene(SCENES::Loading); });
}

void WithLoadingScene(std::function<void()> action) {
    if (Global::sceneController().IsLoadComplete(SCENES::Loading, true)) return action();
    Global::sceneController().LoadSceneAdditive(SCENES::Loading, Owner::Nobody(), std::move(action));
}

// Unloading the scene as soon as the bundles are there is what lets the run get past its wait for
// that scene and reach the last callback.
void StartDownloadFinishedUnloadScene(std::function<void()> onFinished, uint32_t downloadType) {
    Global::downloadManager().StartDownload(std::move(onFinished), downloadType, UnloadLoadingScene);
}

}  // namespace

void LoadingSceneAndOpenConfirmDialog(std::function<void()> onFinishedCallback, uint32_t downloadType) {
    Global::downloadManager().InitializeResourceSystem([=] {
        // Even with nothing to fetch a run is started, because it also loads the tables and texts
        // and calls back.
        if (!Bundles().IsNeedDownloadAssetBundles(downloadType))
            return Global::downloadManager().StartDownload(onFinishedCallback, downloadType);
        WithLoadingScene([=] {
            Global::downloadManager().OpenDownloadSizeConfirmDialog(
                [=] { StartDownloadFinishedUnloadScene(onFinishedCallback, downloadType); }, downloadType);
        });
    });
}

void LoadingSceneAndDonwload(std::function<void()> onFinishedCallback, uint32_t downloadType) {
    // The need is tested at once, without starting the resource system first as the function above
    // does.
    if (!Bundles().IsNeedDownloadAssetBundles(downloadType))
        return Global::downloadManager().StartDownload(onFinishedCallback, downloadType);
    WithLoadingScene([=] { StartDownloadFinishedUnloadScene(onFinishedCallback, downloadType); });
}

void Add(OrderedSet<std::string>& bundleNames, std::string_view resourceName) {
    const std::string name = AssetMapManager::Instance().GetAssetBundleNameByResourceName(resourceName);
    if (!name.empty()) bundleNames.Add(name);
}

void OnAddHoldCharacter(OrderedSet<std::string>& bundleNames) {
    for (const NwoCharacter& character : GlobalData::Instance().char_list) {
        const CHARACTER& row = RowOrEmpty(Accessor::Character, character.char_id);
        for (std::string_view resource :
             {row.wholeResourceName.View(), row.cardResourceName.View(), row.partyResourceName.View(), row.topResourceName.View()})
            Add(bundleNames, resource);
        // The name is built without asking whether such a bundle exists; GetNames sorts out the
        // unknown ones afterwards.
        bundleNames.Add(
            Format("se_%06u_%02u.ab", Data::Character::GetCharacterRelatedBaseIdFromUid(character.char_id), character.char_id % 100));
    }
}

}  // namespace DownloadUtility

void SkyledgeAnalyticsDownloadSender::Process(State requestState) {
    // Only the next state in order is accepted: None to Begin, then Begin to End. A repeated
    // Begin, or an End without a Begin, changes nothing.
    if (int(requestState) != int(currentState) + 1) return;
    SkyledgeAnalyticsController::SetAnalyticsFlag(requestState == State::Begin ? AnalyticsFlag::AB_FIRST_DOWNLOAD_BEGIN
                                                                               : AnalyticsFlag::AB_FIRST_DOWNLOAD_COMPLETE);
    currentState = requestState;
}

}  // namespace Orvane
