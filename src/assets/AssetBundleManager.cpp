/*
 * Keeps the local bundles in step with what the server's manifest announces, and opens them for
 * use. Download starts transfers, Update drives them, and Finish checks, writes and indexes what
 * arrived; Load then opens a bundle together with its dependencies. Both sides share one record
 * per bundle, filed under the key that ToKey makes of a name. Each Download is to be matched by an
 * EndDownload and each Load by an Unload, because counters decide when a transfer is dropped or a
 * bundle closed. Update has to be called again and again, or nothing arrives.
 */
#include "assets/AssetBundleManager.h"

#include "assets/Asset.h"
#include "assets/AssetMap.h"
#include "assets/FileUtility.h"
#include "assets/LocalFileManager.h"
#include "assets/MD5Creater.h"
#include "assets/bundles/AssetBundle.h"
#include "assets/bundles/BundleNames.h"
#include "assets/bundles/BundleRecords.h"
#include "assets/sound/ExternalSound.h"
#include "core/Json.h"
#include "engine/Files.h"
#include "engine/Guard.h"

namespace Orvane {

AssetBundleManager::AssetBundleManager() : index(BundleIndex::LoadFromFile(FileUtility::assetSavePath())) {}
AssetBundleManager::~AssetBundleManager() = default;

void AssetBundleManager::SetSourceAssetBundleURL(std::string absolutePath, const std::string& resourceVersion) {
    if (absolutePath.empty()) return;
    if (!absolutePath.ends_with('/')) absolutePath += '/';
    // With the path base and the version 12 this gives base/android/12/; without a version that
    // last part is left out.
    url = absolutePath + "android/" + (resourceVersion.empty() ? "" : resourceVersion + "/");
}

std::string AssetBundleManager::GetAssetBundleDownloadingURL(std::string_view fileName) const {
    const std::string& base = OverrideBaseDownloadingURL.empty() ? url : OverrideBaseDownloadingURL;
    return base.empty() ? "" : JoinPath(base, fileName);
}

void AssetBundleManager::SetManifest(const AssetBundle& bundle) {
    std::string error = "there is no manifest";
    const std::string name = bundle.Find(BundleManifest::AssetName);
    auto file = name.empty() ? std::nullopt : JsonMapper::ToObject<BundleManifest>(bundle.Read(name), &error);
    if (!file) throw std::runtime_error("Breakage Data: " + error);
    // The old manifest is dropped only now that the new one has been read, so a damaged one
    // changes nothing.
    manifest.clear();
    variants.clear();
    for (auto& one : file->bundles) {
        // Names become parts of file paths, so those that are not plain are dropped. A bundle that
        // lists itself is cut too, since WithDependencies already puts it first and would count it
        // twice.
        std::erase_if(one.dependencies, [&](const std::string& other) { return !IsPlainFileName(other) || other == one.name; });
        if (!IsPlainFileName(one.name)) continue;
        manifest[one.name] = {one.hash, one.dependencies};
        if (one.variant.empty()) continue;
        const std::string plain = BundleNames::ToDecryptString(one.name);
        // A variant is filed under the name before its first dot: title.hd goes under title, as
        // the pair of hd and title.hd.
        variants[plain.substr(0, plain.find('.'))].emplace_back(one.variant, plain);
    }
    // Needs the finished variants map, hence a second pass: a dependency on one variant is turned
    // into the key of the variant that is preferred now.
    if (!variants.empty())
        for (auto& [key, known] : manifest)
            for (std::string& other : known.dependencies) other = ToKey(BundleNames::ToDecryptString(other));
    // Bundles already in use that are on the device are fetched again when their hash has changed;
    // Start returns at once for those still up to date. Their keys exist already, so Start adds
    // nothing to the map being walked.
    for (const auto& [key, used] : bundles)
        if (manifest.contains(key) && index.Find(key)) Start(key);
}

std::string AssetBundleManager::RemapVariantName(const std::string& name) const {
    const auto forms = variants.find(name.substr(0, name.find('.')));
    if (forms == variants.end()) return name;
    // The rank is the place in ActiveVariants, and a variant not listed there ranks behind all
    // that are. With hd before sd active, hd wins whichever the manifest names first. If none is
    // listed, the first in the manifest is taken.
    auto rank = [this](const auto& form) { return std::ranges::find(ActiveVariants, form.first) - ActiveVariants.begin(); };
    return std::ranges::min_element(forms->second, {}, rank)->second;
}

std::string AssetBundleManager::ToKey(const std::string& name) const { return BundleNames::ToKey(RemapVariantName(name)); }

std::vector<std::string> AssetBundleManager::WithDependencies(const std::string& name) const {
    // The bundle itself comes first, then the dependencies its manifest entry lists; theirs are
    // not followed further.
    std::vector<std::string> all{ToKey(name)};
    if (auto found = manifest.find(all[0]); found != manifest.end())
        all.insert(all.end(), found->second.dependencies.begin(), found->second.dependencies.end());
    return all;
}

const AssetBundleManager::Bundle* AssetBundleManager::Find(const std::string& key) const {
    auto found = bundles.find(key);
    return found == bundles.end() ? nullptr : &found->second;
}

bool AssetBundleManager::IsLatestDownloaded(const std::string& name) const {
    const std::string key = ToKey(name);
    auto known = manifest.find(key);
    return known != manifest.end() && index.IsEqual(key, known->second.hash);
}

bool AssetBundleManager::IsDownloaded(const std::string& name) const {
    return std::ranges::all_of(WithDependencies(name), [this](const std::string& key) { return IsLatestDownloaded(key); });
}

std::string AssetBundleManager::GetError(const std::string& name) const {
    for (const std::string& key : WithDependencies(name))
        if (const Bundle* bundle = Find(key); bundle && !bundle->error.empty()) return bundle->error;
    return "";
}

void AssetBundleManager::Start(const std::string& key) {
    Bundle& bundle = bundles[key];
    // Nothing to do when the bundle is up to date or already on its way, so several downloads
    // share one transfer. After an error it also stays put until Retry or EndDownload clears that
    // error.
    if (IsLatestDownloaded(key) || !bundle.error.empty() || std::ranges::count(running, key, &Running::name)) return;
    const BundleIndex::Entry* announced = serverIndex.Find(key);
    // A bundle unknown to the manifest is not thrown about but noted as its error, which GetError
    // then reports.
    if (!manifest.contains(key)) bundle.error = "Disabled Data: the server has no bundle " + BundleNames::ToDecryptString(key);
    else running.push_back({key, BundleTransfer(GetAssetBundleDownloadingURL(key), bundle.retryCount, announced ? announced->size : 0)});
}

// Gives back the keys as they were when the latest use of this name began. Variants or
// dependencies may have changed since; working them out again could lower the wrong counters.
// Without an open use the list is empty and the caller does nothing.
std::vector<std::string> AssetBundleManager::TakeLast(Uses& uses, const std::string& name) {
    auto found = uses.find(name);
    if (found == uses.end()) return {};
    std::vector<std::string> last = std::move(found->second.back());
    found->second.pop_back();
    if (found->second.empty()) uses.erase(found);
    return last;
}

void AssetBundleManager::Download(const std::string& name) {
    const std::vector<std::string> all = WithDependencies(name);
    for (const std::string& key : all) {
        ++bundles[key].waiting;
        Start(key);
    }
    downloads[name].push_back(all);
}

void AssetBundleManager::EndDownload(const std::string& name) {
    for (const std::string& key : TakeLast(downloads, name)) {
        Bundle& bundle = bundles[key];
        // With two downloads waiting for one bundle, the first end takes the count from 2 to 1 and
        // the transfer goes on. The second brings it to 0, clears the error and drops the
        // transfer.
        if (--bundle.waiting > 0) continue;
        bundle.waiting = 0;
        bundle.error.clear();
        std::erase_if(running, [&](const Running& one) { return one.name == key; });
    }
}

void AssetBundleManager::Retry(const std::string& name) {
    for (const std::string& key : WithDependencies(name)) {
        Bundle& bundle = bundles[key];
        if (!bundle.error.empty()) ++bundle.retryCount;
        // Cleared before Start, which refuses a bundle that has an error. Without anyone waiting,
        // nothing is started.
        bundle.error.clear();
        if (bundle.waiting > 0) Start(key);
    }
}

void AssetBundleManager::Update(float frameTime) {
    writtenNow = 0;
    // Runs backwards, so that erasing one does not shift those still to be visited. The amount
    // written is checked before each turn: the bundle that passes the limit is still completed,
    // and the rest wait for the next call.
    for (size_t i = running.size(); !isPaused && i-- > 0 && writtenNow <= OneShotFileWriteMaxSize;) {
        if (running[i].transfer.Update(frameTime)) continue;
        // Taken out of the list before Finish, so it is not handled a second time whatever happens
        // there.
        Running done = std::move(running[i]);
        running.erase(running.begin() + std::ptrdiff_t(i));
        Guarded("What a download brought", [&] { Finish(done); });
    }
    std::vector<std::string> gone;
    {
        std::lock_guard lock(deleted->mutex);
        // The names are only swapped out under the lock; the forgetting happens after it is
        // released, so whoever adds names waits briefly.
        gone.swap(deleted->names);
    }
    for (const std::string& name : gone) Forget(name);
    // Comes last, so that entries added and forgotten in this call go into the same write.
    if (index.RequestWriteFile) index.Save(FileUtility::assetSavePath());
}

void AssetBundleManager::Finish(Running& download) {
    const std::string& key = download.name;
    Bundle& bundle = bundles[key];
    bundle.error = download.transfer.error;
    if (!bundle.error.empty()) return;
    const std::string data = download.transfer.TakeData();
    const std::string hash = MD5Creater::GetMd5(data);
    // Compared before anything is written, so a damaged bundle does not replace the file on the
    // device.
    if (hash != manifest[key].hash) {
        bundle.error = "Breakage Data: the bundle arrived damaged";
        return;
    }
    if (!WriteFile(JoinPath(FileUtility::assetSavePath(), key), data, false)) {
        bundle.error = "IOException: the bundle cannot be written";
        return;
    }
    writtenNow += int64_t(data.size());
    bundle.retryCount = 0;
    // Entered only after the file has been written, or the index would vouch for a file that is
    // not there.
    index.AddEntry({key, hash, data.size()});
    UseDownloaded(BundleNames::ToDecryptString(key));
}

// Sounds and movies are played from files of their own, which a new version of their bundle replaces. Atlases
// that are on screen give way to their new version.
void AssetBundleManager::UseDownloaded(const std::string& plainName) {
    std::shared_ptr<AssetBundle> bundle;
    auto read = [&](const std::string& name) -> std::optional<std::string> {
        // Opened at the first read only; a bundle without sounds, movies or atlases in use is not
        // opened at all.
        if (!bundle) bundle = AssetBundle::Open(JoinPath(FileUtility::assetSavePath(), ToKey(plainName)));
        const std::string found = bundle ? bundle->Find(name) : "";
        return found.empty() ? std::nullopt : std::optional(bundle->Read(found));
    };
    for (const std::string& name : AssetMapManager::Instance().GetAssetNameArray(plainName)) {
        const bool isMovie = name.ends_with("_usm"), isSound = ExternalSound::IsWaveBank(name);
        if (isMovie || isSound) {
            const auto bytes = read(name);
            if (!bytes) continue;
            (isMovie ? LocalFileUtility::WriteMovie : LocalFileUtility::WriteSound)(*bytes, name);
            writtenNow += int64_t(bytes->size());
        } else if (const auto reload = atlasReloads.find(name); reload != atlasReloads.end()) {
            const std::string atlas = name + ".spriteatlas";
            auto bytes = read(atlas);
            const auto asset = bytes ? std::dynamic_pointer_cast<AtlasAsset>(MakeAsset(atlas, std::move(*bytes))) : nullptr;
            // When the new atlas cannot be read, the callback is not called and the old one stays
            // in use.
            if (asset) reload->second(asset->atlas);
        }
    }
}

std::string AssetBundleManager::Load(const std::string& name) {
    const std::vector<std::string> all = WithDependencies(name);
    for (const std::string& key : all) {
        Bundle& bundle = bundles[key];
        if (!bundle.open) bundle.open = AssetBundle::Open(JoinPath(FileUtility::assetSavePath(), key));
        if (bundle.open) continue;
        // Dropping the index entry makes the bundle count as not downloaded, so that the next
        // Download fetches it again.
        Forget(key);
        // Closes what this failed attempt opened. Bundles that others hold have references and
        // stay open.
        for (const std::string& other : all)
            if (bundles[other].references == 0) bundles[other].open.reset();
        return "AssetBundle.CreateFromFile is Failed, Because Breakage File";
    }
    // Counted only once all are open, so a failed Load leaves the counters alone and needs no
    // Unload.
    for (const std::string& key : all) ++bundles[key].references;
    loads[name].push_back(all);
    return "";
}

void AssetBundleManager::Unload(const std::string& name) {
    for (const std::string& key : TakeLast(loads, name)) {
        Bundle& bundle = bundles[key];
        if (--bundle.references > 0) continue;
        bundle.references = 0;
        bundle.open.reset();
    }
}

// The bundle still belongs to the manager: the pointer is good until the last Unload closes it or
// ReleaseAll clears everything.
const AssetBundle* AssetBundleManager::GetLoadedAssetBundle(const std::string& name) const {
    const Bundle* bundle = Find(ToKey(name));
    return bundle ? bundle->open.get() : nullptr;
}

int AssetBundleManager::GetReferences(const std::string& name) const {
    const Bundle* bundle = Find(ToKey(name));
    return bundle ? bundle->references : 0;
}

void AssetBundleManager::Forget(const std::string& name) { index.DeleteEntry(ToKey(name)); }

// Drops all transfers, open bundles and counters at once, but keeps the manifest and the index, so
// what has been downloaded remains known.
void AssetBundleManager::ReleaseAll() {
    running.clear();
    bundles.clear();
    downloads.clear();
    loads.clear();
    isPaused = false;
}

std::function<void()> AssetBundleManager::ForgetLater(const std::string& name) const {
    // Holds its own copy of the pointer deleted and not the manager itself. Calling it just notes
    // the name under the lock; the next Update does the forgetting.
    return [deleted = deleted, name] {
        std::lock_guard lock(deleted->mutex);
        deleted->names.push_back(name);
    };
}

std::vector<std::string> AssetBundleManager::GetDownloadAssetBundleNameArray(uint32_t downloadType) const {
    constexpr uint32_t AllTypes = 511;
    OrderedSet<std::string> names;
    std::vector<std::string> needed;
    // A type of 0 asks for all, which is 511, the nine lowest bits set.
    for (const std::string& name : AssetMapManager::Instance().GetAssetBundleNameArray(downloadType ? downloadType : AllTypes)) {
        const std::string key = ToKey(name);
        auto known = manifest.find(key);
        if (known == manifest.end() || IsLatestDownloaded(key) || !names.Add(name)) continue;
        needed.insert(needed.end(), known->second.dependencies.begin(), known->second.dependencies.end());
    }
    // Dependencies follow after the bundles asked for, and Add leaves out those already named.
    for (const std::string& key : needed)
        if (manifest.contains(key) && !IsLatestDownloaded(key)) names.Add(BundleNames::ToDecryptString(key));
    return {names.begin(), names.end()};
}

float AssetBundleManager::GetDownloadSizeWithMB(const std::vector<std::string>& names) const {
    uint64_t size = 0;
    for (const std::string& name : names)
        if (const BundleIndex::Entry* entry = serverIndex.Find(ToKey(name))) size += entry->size;
    // Counts a megabyte as 1048576 bytes, so 3145728 bytes give 3. Names that the server's index
    // does not know add nothing.
    return float(size) / (1 << 20);
}

}  // namespace Orvane
