// What tests of bundles share: a client that knows its content server, and content of a test's own.
#pragma once

#include "Play.h"
#include "assets/DownloadManager.h"
#include "assets/MD5Creater.h"
#include "assets/bundles/AssetBundle.h"
#include "assets/bundles/BundleNames.h"
#include "assets/bundles/BundleRecords.h"
#include "core/Global.h"
#include "core/Json.h"
#include "engine/Files.h"
#include "net/GlobalData.h"

namespace Orvane {

// As after the service's start.
struct Downloads : Play {
    Downloads() : Play({"Home"}) { MeetServer(); }
    void MeetServer() {
        GlobalData::Instance().res_url = server.Address() + "/resources";
        GlobalData::Instance().SetResVersion(server.resourceVersion);
        GlobalData::Instance().UpdateResVersion();
        server.TakeRequests();
    }
    // Until it is known which bundles there are.
    bool StartResources() {
        bool isReady = false;
        Global::downloadManager().InitializeResourceSystem([&] { isReady = true; });
        return Until([&] { return isReady; });
    }
    std::string Path(const std::string& name) { return "/resources/android/1/" + BundleNames::ToKey(name); }
};

// Bundles of a test's own, each with one asset of its name.
struct Handout {
    void Add(const std::string& name, const std::string& data, const std::vector<std::string>& dependencies = {}) {
        AddFile(name, AssetBundle::Pack({{name, data}}), dependencies);
    }
    void AddFile(const std::string& name, const std::string& bytes, const std::vector<std::string>& dependencies = {}) {
        map.resources.push_back({name, "", map.resources.size() + 1, name + ".ab"});
        downloads.kinds[0].bundles.push_back(name + ".ab");
        Write(name + ".ab", bytes, dependencies);
    }
    std::string Finish() {
        Write("assetmap.ab", AssetBundle::Pack({{AssetMapFile::AssetName, JsonMapper::ToJson(map)},
                                                {DownloadInformationFile::AssetName, JsonMapper::ToJson(downloads)}}), {});
        WriteFile(folder / "Android", AssetBundle::Pack({{BundleManifest::AssetName, JsonMapper::ToJson(manifest)}}), false);
        WriteFile(folder / "assetbundle.index", "\n", false);
        return folder.path;
    }
    void Write(const std::string& name, const std::string& bytes, const std::vector<std::string>& dependencies) {
        WriteFile(folder / BundleNames::ToKey(name), bytes, false);
        manifest.bundles.push_back({BundleNames::ToKey(name), MD5Creater::GetMd5(bytes), {}});
        for (const std::string& other : dependencies) manifest.bundles.back().dependencies.push_back(BundleNames::ToKey(other));
    }

    struct Folder {
        std::string path = (std::filesystem::temp_directory_path() / ("orvane-handout-" + std::to_string(getpid()))).string();
        ~Folder() { std::filesystem::remove_all(path); }
        std::string operator/(std::string_view name) const { return path + "/" + std::string(name); }
    } folder;
    BundleManifest manifest;
    AssetMapFile map;
    DownloadInformationFile downloads{{{4, {}}}};
};

}  // namespace Orvane
