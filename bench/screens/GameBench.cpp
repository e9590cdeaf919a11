// The game as players have it, on the sample server: from its start to the title under half a second, from the
// touch to the home screen under two, a frame of the home screen under a millisecond without drawing, and an hour
// there that leaves nothing behind.
#include <benchmark/benchmark.h>
#include <malloc.h>

#include "core/Global.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/LocalData.h"
#include "scenes/Title.h"
#include "tables/Scenes.h"
#include "tests/Play.h"

using namespace Orvane;

namespace {

using Clock = std::chrono::steady_clock;

// As a window would run it: at 60 frames a second, or as many as there is time for.
void PlayUntil(Client& client, const std::function<bool()>& condition) {
    auto last = Clock::now();
    while (!condition()) {
        std::this_thread::sleep_until(last + std::chrono::microseconds(16667));
        const auto now = Clock::now();
        client.Frame(std::chrono::duration<float>(now - std::exchange(last, now)).count());
    }
}

auto IsSeen(uint32_t sceneId) {
    return [sceneId] { return Global::sceneController().currentSceneId == sceneId; };
}

}  // namespace

static void StartToTitle(benchmark::State& state) {
    Play play;
    for (auto _ : state) {
        play.client.reset();
        play.client = std::make_unique<Client>();
        play.client->Boot();
        PlayUntil(*play.client, IsSeen(SCENES::Title));
    }
}
BENCHMARK(StartToTitle)->Unit(benchmark::kMillisecond)->UseRealTime()->Iterations(5);

static void TouchToHome(benchmark::State& state) {
    Play play;
    play.ComeHomeAsNewcomer();  // with everything downloaded
    for (auto _ : state) {
        state.PauseTiming();
        play.Restart();
        play.StartGame();
        state.ResumeTiming();
        PlayUntil(*play.client, IsSeen(SCENES::Home));
    }
}
BENCHMARK(TouchToHome)->Unit(benchmark::kMillisecond)->UseRealTime()->Iterations(5);

// The road to a quest's battle: no frame on it takes longer than the screen shows one.
static void QuestToParty(benchmark::State& state) {
    Play play({"Agreement"});
    play.ComeHome();
    double worst = 0;
    for (auto _ : state) {
        Global::localData().SetCurrentSelectedQuestId(72000100);
        Global::transitionController().ChangeScene(SCENES::FriendSelect);
        for (bool isThere = false; !isThere;) {
            play.Reply();
            const auto before = Clock::now();
            play.Frame();
            worst = std::max(worst, std::chrono::duration<double, std::milli>(Clock::now() - before).count());
            isThere = Global::sceneController().currentSceneId == SCENES::FriendSelect && !Global::transitionController().isTransitioning;
        }
        state.PauseTiming();
        Global::transitionController().ChangeScene(SCENES::Blank);
        play.IsAt(SCENES::Blank);
        state.ResumeTiming();
    }
    state.counters["worst frame, ms"] = worst;
}
BENCHMARK(QuestToParty)->Unit(benchmark::kMillisecond)->UseRealTime()->Iterations(5);

static void HomeFrame(benchmark::State& state) {
    Play play;
    play.ComeHome();
    play.Wait(5);
    for (auto _ : state) play.Frame();
}
BENCHMARK(HomeFrame)->Unit(benchmark::kMicrosecond);

static void HourAtHome(benchmark::State& state) {
    Play play;
    play.ComeHome();
    auto memoryAfter = [&](int hours) {
        for (int frame = 0; frame < hours * 60 * 60 * 10; ++frame) {
            if (frame % 10 == 0) play.Reply();
            play.Frame(0.1f);
        }
        play.server.TakeRequests();
        return double(mallinfo2().uordblks);
    };
    const double before = memoryAfter(10);  // the log remembers its latest lines
    for (auto _ : state) state.counters["bytes left"] = memoryAfter(1) - before;
}
BENCHMARK(HourAtHome)->Unit(benchmark::kSecond)->Iterations(1);
