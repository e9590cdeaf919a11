// 500 bundles of 100 KiB from a server on this machine. The aim: no frame longer than 16 ms.
#include <benchmark/benchmark.h>

#include "assets/DownloadManager.h"
#include "core/Global.h"
#include "engine/Settings.h"
#include "net/GlobalData.h"
#include "sample/Server.h"
#include "screens/boot/Client.h"
#include "tests/TestFolder.h"
#include "tests/assets/Handout.h"

using namespace Orvane;

namespace {

constexpr int Count = 500;

// Of the processor, on this thread alone.
double GetOwnMilliseconds() {
    // The thread's own clock stands still while it sleeps and leaves out the work of other
    // threads. A reading of 2 s and 500,000,000 ns becomes 2,500 ms.
    timespec now{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
    return double(now.tv_sec) * 1e3 + double(now.tv_nsec) / 1e6;
}

void DownloadManyBundles(benchmark::State& state) {
    double longest = 0;
    int frames = 0;
    for (auto _ : state) {
        state.PauseTiming();
        // Made anew for each pass while the timer is stopped. They are destroyed in reverse order,
        // so the client is gone before the server it talks to, and the server before the folder.
        TestFolder device;
        Handout handout;
        handout.AddMany(Count, 100 << 10);
        Sample::Server server;
        server.bundles = handout.Finish();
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
        // These frames are not timed: the measured part begins once downloadMaxCount has left 0.
        for (; downloads.downloadMaxCount == 0; wait()) client.Frame(1 / 60.0f);
        state.ResumeTiming();
        // The sleep comes after the measured frame, so it lengthens the pass but not the longest
        // frame.
        for (; downloads.downloadedNowCount < Count; ++frames, wait()) {
            const double start = GetOwnMilliseconds();
            client.Frame(1 / 60.0f);
            longest = std::max(longest, GetOwnMilliseconds() - start);
        }
    }
    // Frames add up over the passes and are divided: 600 in 3 passes are 200. The longest is the
    // worst of all passes, so it is not.
    state.counters["frames"] = double(frames) / double(state.iterations());
    state.counters["longest frame in ms"] = longest;
}
BENCHMARK(DownloadManyBundles)->Unit(benchmark::kMillisecond)->Iterations(3);

}  // namespace
