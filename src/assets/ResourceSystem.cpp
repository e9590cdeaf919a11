/*
 * Turns names of bundles and assets into loaded assets, a few steps each frame. CoInitialize must
 * finish first: it fetches the manifest, the sizes and the asset map, then sets isReady. A request
 * makes or joins a Handle, which Process moves from `downloads` to `loads` until it is open and
 * Deliver answers the waiting callbacks. refCount decides how long a handle lives: cancelling just
 * lowers it, and DropUnused clears away what has come down to zero. A failed handle that is still
 * wanted stops this flow until the player retries through the error dialog.
 */
#include "assets/ResourceSystem.h"

#include "assets/AssetBundleManager.h"
#include "assets/AssetMap.h"
#include "assets/DataPathUtility.h"
#include "assets/FileStreamQueueManager.h"
#include "assets/FileUtility.h"
#include "assets/bundles/AssetBundle.h"
#include "assets/bundles/BundleNames.h"
#include "assets/bundles/BundleRecords.h"
#include "core/DialogManager.h"
#include "core/FilteredLog.h"
#include "core/Global.h"
#include "core/StorageError.h"
#include "data/MessageManager.h"
#include "engine/Clock.h"
#include "engine/Files.h"
#include "engine/Guard.h"
#include "engine/Http.h"
#include "engine/Resources.h"
#include "engine/World.h"
#include "engine/draw/Pictures.h"
#include "net/GlobalData.h"
#include "tables/Accessor.h"
#include "tables/Scenes.h"

namespace Orvane {
namespace {

AssetBundleManager& Bundles() { return AssetBundleManager::Instance(); }

constexpr double LongestStart = 180;  // seconds for each file that is needed first, however it trickles in

// A picture or a file that ships inside the client.
std::shared_ptr<Asset> LoadBuiltIn(const std::string& path) {
    if (HasPicture(path)) return std::make_shared<SpriteAsset>(GetPicture(path));
    auto file = Resources::Load(path);
    if (!file) LogError("There is no file " + path);
    return file ? MakeAsset(path, std::move(*file)) : nullptr;
}

// The time that the game has slept through does not count.
float FrameTime() { return std::min(Singleton<World>::Instance().unscaledDeltaTime, World::LongestFrame); }

// The oldest ones get on, as many as a frame may bear. What they bring may ask for more.
void ForOldest(std::vector<std::shared_ptr<Handle>> handles, int max, const std::function<void(Handle&)>& step) {
    constexpr double Budget = 10.0 / 60;
    const double end = Clock::RealSeconds() + Budget;
    // The list came by value, so a step may add to the original while this runs. The clock is
    // looked at before each step and not during it, so a long step can overrun the budget of about
    // 0.17 seconds.
    for (int i = 0; i < std::min(int(handles.size()), max) && Clock::RealSeconds() <= end; ++i) step(*handles[size_t(i)]);
}

}  // namespace

std::shared_ptr<Asset> Handle::GetResource(std::string_view assetName) const {
    // A built-in handle holds a single asset and ignores the name. Otherwise the bundle must be
    // open at this moment, or the result is none.
    if (builtIn) return builtIn;
    const AssetBundle* bundle = Bundles().GetLoadedAssetBundle(name);
    const std::string found = bundle ? bundle->Find(assetName) : "";
    return found.empty() ? nullptr : MakeAsset(found, bundle->Read(found));
}

void ResourceSystem::OnCreate() {
    Accessor::Instance().requestAsset = [this](const std::string& name, Accessor::OnAsset onFinished) {
        // A table that does not come counts as damaged, so that the player is told.
        RequestAsset(this, name, [this, onFinished](std::shared_ptr<Asset> asset, const std::string&) {
            // The cast gives none both for a missing asset and for one that is no text, so the two
            // are treated alike.
            auto file = std::dynamic_pointer_cast<TextAsset>(asset);
            if (file) onFinished(file->bytes);
            else if (isReady) onFinished("");  // otherwise a restart has dropped the request
        });
    };
    // One dialog for all tables: it holds the token until it has closed.
    Accessor::Instance().SetReport([told = std::weak_ptr<void>()]() mutable {
        constexpr int Header = 1234, Text = 1236, Unknown = 9999;
        if (!told.expired()) return;
        auto token = std::make_shared<int>();
        told = token;
        Global::dialogManger().OpenErrorDialog(ErrorDialogType::ReturnToTitle, MessageManager::GetMessage(Header),
                                               MessageManager::GetMessage(Text), Owner::Nobody(), {},
                                               [token](DialogButton) { DialogManager::ChangeScene(SCENES::Title); }, {Unknown, "", 0});
    });
}

// Start-up: the manifest, the list of sizes, the map of all assets.

Steps ResourceSystem::CoInitialize() {
    if (isReady) co_return;
    // The address has to be set before the first Fetch, which asks for its URL as soon as it runs.
    Bundles().SetSourceAssetBundleURL(GlobalData::Instance().res_url, GlobalData::Instance().res_version());
    auto manifest = Fetch(std::string(BundleNames::Platform), [](std::string data) {
        const auto bundle = AssetBundle::FromBytes(std::move(data));
        // The word "Breakage" matters: GetResultCode looks for it and answers 8994.
        if (!bundle) throw std::runtime_error("AssetBundle.LoadFromMemory is Failed, Because Breakage Data");
        Bundles().SetManifest(*bundle);
    });
    co_yield manifest;
    auto sizes = Fetch("assetbundle.index", [](std::string data) { Bundles().serverIndex = BundleIndex::LoadFromMemory(data); });
    co_yield sizes;
    auto map = FetchAssetMap();
    co_yield map;
    // Set last, because Process starts no download and ObjectProxy asks for nothing until this
    // holds.
    isReady = true;
}

// Fetches one small file of the server and uses it. Until that has worked, the player may try again.
Steps ResourceSystem::Fetch(std::string fileName, std::function<void(std::string data)> use) {
    for (int32_t retryCount = 0;; ++retryCount) {
        BundleTransfer transfer(Bundles().GetAssetBundleDownloadingURL(fileName), retryCount);
        const double end = Clock::RealSeconds() + LongestStart;
        while (transfer.Update(FrameTime())) {
            if (Clock::RealSeconds() >= end) transfer.GiveUp(fileName + " is Download Failed!!");
            co_yield nextFrame;
        }
        std::string error = transfer.error;
        try {
            // Using the data is part of the attempt: if `use` throws on damaged content, that
            // leads to the same dialog and a new transfer as a failed download.
            if (error.empty()) use(transfer.TakeData());
        } catch (const std::exception& damage) {
            error = damage.what();
        }
        if (error.empty()) co_return;
        // Shared with the dialog's callback, which may outlive this coroutine.
        auto isRetried = std::make_shared<bool>(false);
        OpenErrorDialogAtResource(error, [isRetried] { *isRetried = true; });
        while (!*isRetried) co_yield nextFrame;
    }
}

Steps ResourceSystem::FetchAssetMap() {
    const std::string name = AssetMapFile::BundleName;
    // Goes straight to the bundle manager, as the queue of handles stands still until isReady is
    // set.
    Bundles().Download(name);
    for (bool isLoaded = false; !isLoaded; co_yield nextFrame) {
        std::string error = Bundles().GetError(name);
        if (error.empty() && Bundles().IsDownloaded(name)) {
            error = Bundles().Load(name);
            if (error.empty()) {
                try {
                    AssetMapManager::Instance().Load(*Bundles().GetLoadedAssetBundle(name));
                    isLoaded = true;
                } catch (const std::exception& damage) {
                    error = damage.what();
                    // The bundle arrived but its content was unusable, so the stored one is given
                    // up before the retry.
                    Bundles().Forget(name);
                }
                // Closed after success and damage alike: the map has been read by now, or will be
                // read from a newly loaded bundle.
                Bundles().Unload(name);
            }
        }
        if (!error.empty()) {
            auto isRetried = std::make_shared<bool>(false);
            OpenErrorDialogAtResource(error, [isRetried] { *isRetried = true; });
            while (!*isRetried) co_yield nextFrame;
            Bundles().Retry(name);
        }
    }
    Bundles().EndDownload(name);
}

// Requests.

Handle& ResourceSystem::Add(const std::string& bundleName) {
    // Enters the handle twice: in `handles` to be found by name, and at the end of `downloads` to
    // wait its turn. Neither Add nor its callers raise refCount, so its starting value stands for
    // the first use.
    auto handle = handles[bundleName] = std::make_shared<Handle>();
    handle->name = bundleName;
    downloads.push_back(handle);
    return *handle;
}

// Who joins a mere download takes over its use, which nobody else would give back.
void ResourceSystem::Join(Handle& handle) {
    const bool wasDownloadOnly = std::exchange(handle.downloadOnly, false);
    if (wasDownloadOnly && handle.state == Handle::State::Downloaded)
        loads.push_back(handles[handle.name]);  // its use is given back already
    // Joining an ordinary handle adds a use. A mere download still under way keeps its count, as
    // the newcomer takes over that use. If Process has already lowered it to 0, it goes back up to
    // 1 and the handle is queued for opening.
    if (!wasDownloadOnly || handle.refCount == 0) ++handle.refCount;
}

std::shared_ptr<Handle> ResourceSystem::Request(const std::string& bundleName, Resident* resident) {
    if (bundleName.empty()) return nullptr;
    // Three cases: a known handle is joined, a name ending in ".ab" starts a download, and
    // anything else is read from the client at once without entering a queue.
    if (auto found = handles.find(bundleName); found != handles.end()) {
        Join(*found->second);
    } else if (bundleName.ends_with(".ab")) {
        Add(bundleName);
    } else {
        auto handle = handles[bundleName] = std::make_shared<Handle>();
        handle->name = bundleName;
        Guarded("What ships inside the client", [&] { handle->builtIn = LoadBuiltIn(bundleName); });
        handle->isSuccess = handle->builtIn != nullptr;
    }
    if (resident) resident->AddRef(bundleName, handles[bundleName]);
    return handles[bundleName];
}

// What the server names, such as a picture for an event, comes in a bundle that is called after it.
static std::string GetOwnBundle(std::string name) {
    // "Event_01" is looked up as "event_01.ab", and the name counts only if such a bundle exists.
    for (char& letter : name) letter = char(std::tolower(uint8_t(letter)));
    if (!name.ends_with(".ab")) name += ".ab";
    return Bundles().Exists(name) ? name : "";
}

void ResourceSystem::RequestAsset(Owner owner, std::string_view resourceName, OnFinished onFinished) {
    // Folders are cut off but the extension stays, as the asset map is asked for the bare file
    // name.
    const std::string name(resourceName.substr(resourceName.find_last_of("/\\") + 1));
    auto fail = [&](const std::string& error) {
        if (onFinished && owner.IsAlive()) onFinished(nullptr, error);
    };
    if (name.empty()) return fail("string is Null Or Empty Error!!");
    std::string bundle = AssetMapManager::Instance().GetAssetBundleNameByResourceName(name);
    if (bundle.empty()) bundle = GetOwnBundle(name);
    if (bundle.empty()) return fail("RequestAsset resourceName:" + name + " is Not Found in the AssetMap");

    auto found = handles.find(bundle);
    const std::shared_ptr<Handle> handle = found == handles.end() ? (Add(bundle), handles[bundle]) : (Join(*found->second), found->second);
    // The request stands for the use that Add or Join has just counted, and Deliver takes it off
    // again.
    handle->requests.push_back({name, std::move(owner), std::move(onFinished)});
    // If the bundle is already open, the callback runs before this method returns.
    if (handle->state == Handle::State::Loaded) Deliver(*handle);
}

void ResourceSystem::RequestAsset(Owner owner, uint64_t uniqueId, OnFinished onFinished) {
    const std::string name = AssetMapManager::Instance().GetResourceNameByUniqueId(uniqueId);
    if (!name.empty()) return RequestAsset(std::move(owner), name, std::move(onFinished));
    if (onFinished) onFinished(nullptr, "Not Found uniqueId:" + std::to_string(uniqueId) + " or Not Load AssetMapManager");
}

void ResourceSystem::CancelRequest(const std::shared_ptr<Handle>& handle, bool forceUnload) {
    // Only the count changes here. The handle is taken apart at the next DropUnused, so a new
    // request before then can still save it.
    if (handle) handle->refCount = forceUnload ? 0 : handle->refCount - 1;
}

void ResourceSystem::CancelRequest(const std::string& assetName, bool forceUnload) {
    const std::string bundle = AssetMapManager::Instance().GetAssetBundleNameByResourceName(assetName);
    // A name that the asset map does not know is tried as the name of a bundle.
    auto found = handles.find(bundle.empty() ? assetName : bundle);
    if (found != handles.end()) CancelRequest(found->second, forceUnload);
}

bool ResourceSystem::DownloadOnlyRequest(const std::string& bundleName) {
    // False means that nothing was started: the bundle is on the device already, or an existing
    // handle deals with it.
    if (bundleName.empty() || Bundles().IsDownloaded(bundleName) || handles.contains(bundleName)) return false;
    Add(bundleName).downloadOnly = true;
    return true;
}

bool ResourceSystem::IsDownloaded(const std::string& bundleName) const { return Bundles().IsDownloaded(bundleName); }

// The frame.

void ResourceSystem::Update() {
    Bundles().Update(FrameTime());
    // What nobody waits for any more is no matter for the player.
    for (const auto& [name, handle] : handles) {
        const auto& requests = handle->requests;
        // Each request counts for one use, so equal numbers mean that nobody holds the handle
        // through Request. With two requests and a refCount of 3, one such holder remains and the
        // failure still matters.
        const bool isAbandoned = !requests.empty() && handle->refCount == int(requests.size()) &&
                                 std::ranges::none_of(requests, [](const auto& one) { return one.owner.IsAlive(); });
        if (handle->state == Handle::State::Failed && isAbandoned) handle->refCount = 0;
    }
    auto failed = std::ranges::find_if(
        handles, [](const auto& one) { return one.second->state == Handle::State::Failed && one.second->refCount > 0; });
    // While a failed handle is wanted, Process does not run, so the other downloads wait for the
    // player's answer too.
    if (failed == handles.end()) return Process();
    DialogManager& dialogs = Global::dialogManger();
    if (hasOpenErrorDialog || !dialogs.isReadyErrorDialog() || dialogs.IsOpenErrorDialog()) return;
    OpenErrorDialogAtResource(failed->second->error, [this] { Retry(); });
}

void ResourceSystem::Process() {
    // Comes first, and even before isReady, so that no step is spent on what nobody wants.
    DropUnused();
    if (!isReady) return;
    ForOldest(downloads, DownloadOneShotMax, [this](Handle& handle) { Advance(handle); });
    for (const auto& handle : downloads) {
        if (handle->state != Handle::State::Downloaded) continue;
        // A mere download ends here. With its use given back the next DropUnused removes the
        // handle, unless a request joins it before then.
        if (handle->downloadOnly) --handle->refCount;
        else loads.push_back(handle);
    }
    // Failed handles leave the list as well; Retry puts them back. Those beyond the limit or the
    // time budget stay for the next frame.
    std::erase_if(downloads,
                  [](const auto& handle) { return handle->state == Handle::State::Downloaded || handle->state == Handle::State::Failed; });
    ForOldest(loads, LoadOneShotMax, [this](Handle& handle) {
        if (handle.state == Handle::State::Downloaded) Open(handle);  // unless what another one brought has ended it
    });
    std::erase_if(loads, [](const auto& handle) { return handle->state != Handle::State::Downloaded; });
}

void ResourceSystem::Advance(Handle& handle) {
    // Download is called just for a waiting handle. One that Retry has set back to Downloading
    // goes straight on to the checks below.
    if (handle.state == Handle::State::Wait) {
        handle.isDownloading = true;
        handle.state = Handle::State::Downloading;
        Bundles().Download(handle.name);
    }
    handle.error = Bundles().GetError(handle.name);
    if (!handle.error.empty()) {
        handle.state = Handle::State::Failed;
    } else if (Bundles().IsDownloaded(handle.name)) {
        Bundles().EndDownload(handle.name);
        // Marks the Download as matched by its EndDownload. After a failure the flag stays set,
        // which tells Drop that the call is still owed.
        handle.isDownloading = false;
        handle.state = Handle::State::Downloaded;
    }
}

void ResourceSystem::Open(Handle& handle) {
    handle.error = Bundles().Load(handle.name);
    handle.isSuccess = handle.error.empty();
    // A failure here comes after the download has ended, so Retry sends the handle back to Wait
    // and through Download again.
    handle.state = handle.isSuccess ? Handle::State::Loaded : Handle::State::Failed;
    Debug::Log(LogFilter::Resource, LogLevel::Info, "Opens " + handle.name + (handle.isSuccess ? "" : ": " + handle.error));
    if (handle.isSuccess) Deliver(handle);
}

// Each delivered request gives its use of the bundle back.
void ResourceSystem::Deliver(Handle& handle) {
    // Taking the requests out first lets a callback ask for another asset of this bundle: the new
    // request is delivered by a nested call, and this loop is not disturbed.
    auto requests = std::exchange(handle.requests, {});
    // With a refCount of 3 and two requests, 1 is left for whoever holds the handle. Requests of
    // dead owners are taken off as well, though their callbacks are skipped.
    handle.refCount -= int(requests.size());
    std::map<std::string, std::pair<std::shared_ptr<Asset>, std::string>> assets;
    for (auto& request : requests) {
        // Requests for the same name share one asset or one error, so it is read from the bundle
        // once per delivery.
        auto [place, isNew] = assets.try_emplace(request.assetName);
        auto& [asset, error] = place->second;
        if (isNew) {
            try {
                asset = handle.GetResource(request.assetName);
                if (!asset)
                    error = "File Not Found!!(frame:" + std::to_string(GetWorld().frameCount) + "), assetBundleName:" + handle.name +
                            ", resourceName:" + request.assetName;
            } catch (const std::exception& damage) {
                error = damage.what();
                Bundles().Forget(handle.name);  // fetched again when it is next needed
            }
        }
        if (request.owner.IsAlive()) Guarded("The use of " + request.assetName, request.onFinished, asset, error);
    }
}

void ResourceSystem::Drop(Handle& handle) {
    // Ends just what was begun: a download under way or a bundle that is open. A bundle that was
    // merely downloaded needs neither call.
    if (std::exchange(handle.isDownloading, false)) Bundles().EndDownload(handle.name);
    if (handle.state == Handle::State::Loaded) Bundles().Unload(handle.name);
    handle.state = Handle::State::Wait;
    handle.isSuccess = false;
    handle.refCount = 0;
    // The handle is already reset when the waiting callbacks hear that they were cancelled.
    for (auto& request : std::exchange(handle.requests, {}))
        if (request.owner.IsAlive()) Guarded("The use of " + request.assetName, request.onFinished, nullptr, std::string(Cancelled));
}

void ResourceSystem::DropUnused() {
    // These references keep the handles alive after they have left all three containers. Drop runs
    // last because its callbacks may ask for the same bundle again, which then gets a new handle
    // and does not disturb a loop over `handles`.
    std::vector<std::shared_ptr<Handle>> unused;
    for (const auto& [name, handle] : handles)
        if (handle->refCount <= 0) unused.push_back(handle);
    if (unused.empty()) return;
    auto isUnused = [](const auto& handle) { return handle->refCount <= 0; };
    std::erase_if(downloads, isUnused);
    std::erase_if(loads, isUnused);
    std::erase_if(handles, [&](const auto& one) { return isUnused(one.second); });
    for (const auto& handle : unused) Drop(*handle);
}

// What somebody waits for, such as music, comes all the same.
void ResourceSystem::CancelDownloadRequestAll() {
    // Join clears downloadOnly, so a download that somebody has since asked for is spared.
    for (const auto& [name, handle] : handles)
        if (handle->downloadOnly) handle->refCount = 0;
    DropUnused();
    hasOpenErrorDialog = false;
}

// Errors.

int ResourceSystem::GetResultCode(std::string_view error) {
    auto contains = [&](std::string_view text) { return error.find(text) != error.npos; };
    if (error.empty()) return 0;
    // The first match wins, so the order counts. "IOException" also contains "Exception" and would
    // come out as 8995 if that test stood earlier.
    if (contains("IOException") || contains("Disk")) return StorageFailure;
    if (contains("Breakage")) return 8994;
    if (contains("File Not Found") || contains("Disabled Data") || contains("Exception")) return 8995;
    if (contains("No Internet")) return 8997;
    if (contains("Unknown")) return 8998;
    if (contains("destination host")) return Singleton<Http>::Instance().isNetworkReachable() ? 8998 : 8997;
    return 9999;
}

void ResourceSystem::OpenErrorDialogAtResource(const std::string& error, std::function<void()> retry) {
    // The text has the number after its header: 1204 and 1205 for storage, 1207 and 1208 for
    // everything else.
    const int header = GetResultCode(error) == StorageFailure ? 1204 : 1207;
    LogWarning("A resource could not be loaded: " + error);
    // Stays set until the retry has run, and keeps Update from opening a second dialog.
    hasOpenErrorDialog = true;
    auto onRetry = [this, retry = std::move(retry)] {
        retry();
        hasOpenErrorDialog = false;
    };
    Global::dialogManger().OpenErrorDialogByMessageId(ErrorDialogType::ResourceError, header, header + 1, this,
                                                      DialogManager::GetClickAction(ErrorDialogType::ResourceError, onRetry));
}

void ResourceSystem::Retry() {
    // One answer from the player restarts all failed handles, not just the one whose error was
    // shown.
    for (const auto& [name, handle] : handles) {
        if (handle->state != Handle::State::Failed) continue;
        handle->error.clear();
        // A download that was begun and not ended is continued; one that had ended and then failed
        // to open starts from the beginning.
        handle->state = handle->isDownloading ? Handle::State::Downloading : Handle::State::Wait;
        downloads.push_back(handle);
        Bundles().Retry(name);
    }
}

// Deleting.

std::vector<BundleIndex::Entry> ResourceSystem::PickupDeleteAssetBundleEntries(const std::vector<std::string>& targetNameList) const {
    std::vector<BundleIndex::Entry> entries;
    for (const std::string& name : targetNameList) {
        // Names may be bundles or assets; an asset stands for its whole bundle. Those without an
        // entry in the index are left out.
        const std::string bundle = name.ends_with(".ab") ? name : AssetMapManager::Instance().GetAssetBundleNameByResourceName(name);
        if (const BundleIndex::Entry* entry = Bundles().index.Find(BundleNames::ToKey(bundle))) entries.push_back(*entry);
    }
    return entries;
}

void ResourceSystem::DeleteListAsync(const std::vector<BundleIndex::Entry>& entries) {
    for (const auto& entry : entries) DeleteAsync(entry.name);
}

void ResourceSystem::DeleteAsync(const std::string& bundleName) {
    // ForgetLater is called now, but the action it returns is run by the file worker after the
    // deletion.
    Global::fileStreamQueueManager().Add(bundleName, std::make_shared<FileDeleteQueue>(bundleName, FileDeleteQueue::FileType::AssetBundle,
                                                                                       Bundles().ForgetLater(bundleName)));
}

void ResourceSystem::DeleteAll() {
    Bundles().index.DeleteAll();
    for (const std::string& folder : {FileUtility::assetSavePath(), DataPathUtility::ApplicationTemporaryCachePath()}) {
        std::error_code ignored;
        // Looks at the files directly in each folder and not into subfolders, so the local file
        // store below the asset folder is kept.
        for (const auto& entry : std::filesystem::directory_iterator(folder, ignored))
            if (entry.is_regular_file(ignored)) std::filesystem::remove(entry.path(), ignored);
    }
}

void ResourceSystem::Release() {
    // Must come before DropUnused: a table request cancelled there checks isReady, and would count
    // as a damaged table if it were still set.
    isReady = false;
    for (const auto& [name, handle] : handles) handle->refCount = 0;
    DropUnused();
    hasOpenErrorDialog = false;
    // The handles are dropped before this, since Drop still calls EndDownload and Unload on the
    // bundle manager.
    Bundles().ReleaseAll();
    Bundles().serverIndex = {};
    AssetMapManager::Instance().Reset();
}

}  // namespace Orvane
