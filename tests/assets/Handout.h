// Content of a test's own for its server: bundles, each with one asset of its name.
//
//     Handout handout;
//     handout.Add("words", "Welcome");
//     server.bundles = handout.Finish();
#pragma once

#include "assets/MD5Creater.h"
#include "assets/bundles/AssetBundle.h"
#include "assets/bundles/BundleNames.h"
#include "assets/bundles/BundleRecords.h"
#include "core/Json.h"
#include "engine/Files.h"

namespace Orvane {

// Add and AddFile write the bundles at once and note them in three lists, and Finish writes those
// lists as files, so it has to come last. The content lasts as long as this object, which must
// therefore outlive the downloads from it.
struct Handout {
    void Add(const std::string& name, const std::string& data, const std::vector<std::string>& dependencies = {}) {
        AddFile(name, AssetBundle::Pack({{name, data}}), dependencies);
    }
    void AddFile(const std::string& name, const std::string& bytes, const std::vector<std::string>& dependencies = {}) {
        // Numbers start at 1, as the size is read before the entry is added.
        map.resources.push_back({name, "", map.resources.size() + 1, name + ".ab"});
        downloads.kinds[0].bundles.push_back(name + ".ab");
        Write(name + ".ab", bytes, dependencies);
    }
    // Filled with noise, which cannot be packed smaller.
    void AddMany(int count, size_t size) {
        uint32_t noise = 1;
        for (int i = 0; i < count; ++i) {
            std::string data(size, '\0');
            // The noise wraps at 32 bits and is the same in each run. It goes on from bundle to
            // bundle, so no two begin alike.
            for (char& c : data) c = char((noise = noise * 1664525 + 1013904223) >> 24);
            Add("b" + std::to_string(i), data);
        }
    }
    std::string Finish() {
        // Written directly, so that it does not list itself as a resource. It still gets its entry
        // in the manifest, which is why the manifest follows after it.
        Write("assetmap.ab",
              AssetBundle::Pack({{AssetMapFile::AssetName, JsonMapper::ToJson(map)},
                                 {DownloadInformationFile::AssetName, JsonMapper::ToJson(downloads)}}),
              {});
        WriteFile(folder / "Android", AssetBundle::Pack({{BundleManifest::AssetName, JsonMapper::ToJson(manifest)}}), false);
        WriteFile(folder / "assetbundle.index", "\n", false);
        return folder.path;
    }
    void Write(const std::string& name, const std::string& bytes, const std::vector<std::string>& dependencies) {
        WriteFile(folder / BundleNames::ToKey(name), bytes, false);
        manifest.bundles.push_back({BundleNames::ToKey(name), MD5Creater::GetMd5(bytes), {}, {}});
        for (const std::string& other : dependencies) manifest.bundles.back().dependencies.push_back(BundleNames::ToKey(other));
    }

    struct Folder {
        // Named after the process alone: two handouts at the same time would share the folder, and
        // the first to go would delete it for both.
        std::string path = (std::filesystem::temp_directory_path() / ("orvane-handout-" + std::to_string(getpid()))).string();
        ~Folder() { std::filesystem::remove_all(path); }
        std::string operator/(std::string_view name) const { return path + "/" + std::string(name); }
    } folder;
    BundleManifest manifest;
    AssetMapFile map;
    DownloadInformationFile downloads{{{4, {}}}};
};

}  // namespace Orvane
