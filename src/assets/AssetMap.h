// Which bundle holds a resource, and which bundles each kind of download fetches. Empty until the resource
// system has started.
#pragma once

#include "core/Singleton.h"

namespace Orvane {

class AssetBundle;

class AssetMapManager : public Singleton<AssetMapManager> {
public:
    void Load(const AssetBundle& bundle);  // throws when it is damaged
    void Reset() { *this = {}; }

    // Folders before the name do not matter. With an extension, only that one is found.
    std::string GetAssetBundleNameByResourceName(std::string_view resourceName) const;  // empty: there is none
    bool ExistsByAssetName(std::string_view name) const { return !GetAssetBundleNameByResourceName(name).empty(); }
    bool ExistsByAssetBundleName(const std::string& name) const { return names.contains(name); }
    std::string GetResourceNameByUniqueId(uint64_t uniqueId) const;
    std::vector<std::string> GetAssetNameArray(const std::string& bundleName) const;  // without extensions
    // For all kinds that have no flag beyond these.
    std::vector<std::string> GetAssetBundleNameArray(uint32_t downloadTypeFlags) const;

private:
    std::unordered_map<std::string, std::string> resources;  // by name, with and without extension
    std::unordered_map<std::string, std::vector<std::string>> names;  // by bundle
    std::unordered_map<uint64_t, std::string> namesById;
    std::vector<std::pair<uint32_t, std::vector<std::string>>> downloads;
};

}  // namespace Orvane
