// What the content server tells about its bundles, as the build writes it: the manifest, and the map of what
// lies in which bundle.
#pragma once

#include "core/Record.h"

namespace Orvane {

struct BundleManifest {
    struct Bundle {
        std::string name;  // enciphered, as the others
        std::string hash;  // of its bytes
        std::vector<std::string> dependencies;  // with theirs
        std::string variant;  // "hd": one of several forms of "icons.ab", called "icons.hd"
    };
    std::vector<Bundle> bundles;
    static constexpr const char* AssetName = "AssetBundleManifest";
};

struct AssetMapFile {
    struct Resource {
        std::string name, extension;  // "Skill", ".bytes"
        uint64_t uniqueId = 0;
        std::string bundle;  // plain
    };
    std::vector<Resource> resources;
    static constexpr const char* AssetName = "assetMapManager.asset";
    static constexpr const char* BundleName = "assetmap.ab";
};

struct DownloadInformationFile {
    struct Kind {
        uint32_t downloadType = 0;
        std::vector<std::string> bundles;  // plain
    };
    std::vector<Kind> kinds;
    static constexpr const char* AssetName = "assetBundleDownloadInformation.asset";
};

}  // namespace Orvane
