/*
 * Builds lookup tables from two JSON records inside one bundle and answers questions about them by
 * resource name, unique id, bundle name or download flags. `Load` fills a separate object and
 * moves it over this one only at the end, so a record that cannot be read leaves the former tables
 * as they were. The lookups change nothing and answer with an empty string or list for what is
 * unknown.
 */
#include "assets/AssetMap.h"

#include "assets/bundles/AssetBundle.h"
#include "assets/bundles/BundleRecords.h"
#include "core/Json.h"
#include "engine/Files.h"

namespace Orvane {
namespace {

template <class T>
T Read(const AssetBundle& bundle) {
    // Stays as the message when the bundle has no such asset, since the parser, which may replace
    // it, is then not called.
    std::string error = "there is no " + std::string(T::AssetName);
    const std::string name = bundle.Find(T::AssetName);
    auto file = name.empty() ? std::nullopt : JsonMapper::ToObject<T>(bundle.Read(name), &error);
    if (!file) throw std::runtime_error("Breakage Data: " + error);
    return *file;
}

}  // namespace

void AssetMapManager::Load(const AssetBundle& bundle) {
    AssetMapManager loaded;
    for (auto& kind : Read<DownloadInformationFile>(bundle).kinds) loaded.downloads.emplace_back(kind.downloadType, kind.bundles);
    for (const auto& resource : Read<AssetMapFile>(bundle).resources) {
        // Such an entry gets into no table, neither by name nor by id.
        if (resource.name.empty() || !IsPlainFileName(resource.bundle)) continue;
        loaded.names[resource.bundle].push_back(resource.name);
        // `emplace` keeps the first entry, so a name that comes twice stays with its first bundle,
        // though `names` lists it under both.
        loaded.resources.emplace(resource.name, resource.bundle);
        loaded.resources.emplace(resource.name + resource.extension, resource.bundle);
        loaded.namesById.emplace(resource.uniqueId, resource.name);
    }
    *this = std::move(loaded);
}

std::string AssetMapManager::GetAssetBundleNameByResourceName(std::string_view resourceName) const {
    // Without a slash `find_last_of` gives `npos`, and adding 1 wraps to 0, so the whole name is
    // looked up. "ui/icon.png" becomes "icon.png".
    auto found = resources.find(std::string(resourceName.substr(resourceName.find_last_of("/\\") + 1)));
    return found == resources.end() ? "" : found->second;
}

std::string AssetMapManager::GetResourceNameByUniqueId(uint64_t uniqueId) const {
    auto found = namesById.find(uniqueId);
    return found == namesById.end() ? "" : found->second;
}

std::vector<std::string> AssetMapManager::GetAssetNameArray(const std::string& bundleName) const {
    auto found = names.find(bundleName);
    return found == names.end() ? std::vector<std::string>() : found->second;
}

std::vector<std::string> AssetMapManager::GetAssetBundleNameArray(uint32_t downloadTypeFlags) const {
    std::vector<std::string> bundles;
    // With flags 3, kinds 1, 2 and 3 are taken, but 6 is not, because its bit 4 is missing. A
    // bundle listed under several matching kinds comes out several times.
    for (const auto& [type, list] : downloads)
        if ((type & downloadTypeFlags) == type) bundles.insert(bundles.end(), list.begin(), list.end());
    return bundles;
}

}  // namespace Orvane
