// 500 bundles of 100 KiB from a server on this machine. The aim: no frame longer than 16 ms.
#include <benchmark/benchmark.h>

#include "assets/AssetBundleManager.h"
#include "assets/DownloadManager.h"
#include "assets/MD5Creater.h"
#include "assets/ResourceSystem.h"
#include "assets/bundles/AssetBundle.h"
#include "assets/bundles/BundleNames.h"
#include "assets/bundles/BundleRecords.h"
#include "core/Client.h"
#include "core/Global.h"
#include "core/Json.h"
#include "engine/Files.h"
#include "engine/Paths.h"
#include "engine/Settings.h"
#include "net/GlobalData.h"
#include "sample/Server.h"

using namespace Orvane;

namespace {

constexpr int Count = 500, Size = 100 << 10;

std::string Fill(const std::string& folder) {
    BundleManifest manifest;
    AssetMapFile map;
    DownloadInformationFile downloads{{{4, {}}}};
    auto write = [&](const std::string& name, const std::map<std::string, std::string>& assets) {
        const std::string bytes = AssetBundle::Pack(assets), key = BundleNames::ToKey(name);
        WriteFile(JoinPath(folder, key), bytes, false);
        manifest.bundles.push_back({key, MD5Creater::GetMd5(bytes), {}});
    };
    uint32_t noise = 1;  // cannot be packed smaller
    for (int i = 0; i < Count; ++i) {
        const std::string name = "b" + std::to_string(i);
        std::string data(Size, '\0');
        for (char& c : data) c = char((noise = noise * 1664525 + 1013904223) >> 24);
        map.resources.push_back({name, "", uint64_t(i) + 1, name + ".ab"});
        downloads.kinds[0].bundles.push_back(name + ".ab");
        write(name + ".ab", {{name, data}});
    }
    write(AssetMapFile::BundleName, {{AssetMapFile::AssetName, JsonMapper::ToJson(map)}, {DownloadInformationFile::AssetName, JsonMapper::ToJson(downloads)}});
    WriteFile(JoinPath(folder, BundleNames::Platform), AssetBundle::Pack({{BundleManifest::AssetName, JsonMapper::ToJson(manifest)}}), false);
    WriteFile(JoinPath(folder, "assetbundle.index"), "\n", false);
    return folder;
}

// Of the processor, on this thread alone.
double GetOwnMilliseconds() {
    timespec now{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
    return double(now.tv_sec) * 1e3 + double(now.tv_nsec) / 1e6;
}

void DownloadManyBundles(benchmark::State& state) {
    const std::string folder = (std::filesystem::temp_directory_path() / "orvane-bench-bundles").string();
    double longest = 0;
    int frames = 0;
    for (auto _ : state) {
        state.PauseTiming();
        std::filesystem::remove_all(folder);
        UseStorageFolder(folder + "/device");
        Sample::Server server;
        server.bundles = Fill(folder + "/server");
        OverrideSetting("service_host", server.Address());
        OverrideSetting("allow_plain_http", "yes");
        Client client;
        client.Boot({"Home"});
        GlobalData::Instance().res_url = server.Address() + "/resources";
        GlobalData::Instance().SetResVersion(server.resourceVersion);
        GlobalData::Instance().UpdateResVersion();
        Global::downloadManager().StartDownload({}, 4);
        DownloadManager& downloads = Global::downloadManager();
        auto wait = [] { std::this_thread::sleep_for(std::chrono::milliseconds(4)); };  // the rest of a frame, for the server
        for (; downloads.downloadMaxCount == 0; wait()) client.Frame(1 / 60.0f);
        state.ResumeTiming();
        for (; downloads.downloadedNowCount < Count; ++frames, wait()) {
            const double start = GetOwnMilliseconds();
            client.Frame(1 / 60.0f);
            longest = std::max(longest, GetOwnMilliseconds() - start);
        }
        state.PauseTiming();
        std::filesystem::remove_all(folder);
        state.ResumeTiming();
    }
    state.counters["frames"] = double(frames) / double(state.iterations());
    state.counters["longest frame in ms"] = longest;
}
BENCHMARK(DownloadManyBundles)->Unit(benchmark::kMillisecond)->Iterations(3);

}  // namespace
