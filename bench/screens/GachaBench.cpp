// Ten are summoned, and one of them lights up the sky: no frame of it takes longer than the screen shows one.
#include <benchmark/benchmark.h>

#include "core/Global.h"
#include "core/SceneController.h"
#include "net/records/Unit.h"
#include "scenes/GachaStaging.h"
#include "screens/gacha/GachaData.h"
#include "screens/gacha/GachaRoot.h"
#include "screens/gacha/GachaStagingSceneScript.h"
#include "tables/Scenes.h"
#include "tests/Play.h"

using namespace Orvane;

// Of this thread alone: a busy machine changes nothing.
static double GetProcessorSeconds() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return double(time.tv_sec) + double(time.tv_nsec) / 1e9;
}

static void TenSummoned(benchmark::State& state) {
    Play play({"Agreement"});
    play.ComeHome();
    play.Wait(1);
    double worst = 0;
    // Runs frames until the condition holds, and none if it already does. The replies are handled
    // after the second reading, so their cost stays out of the worst frame.
    const auto watch = [&](const std::function<bool()>& condition) {
        while (!condition()) {
            const double before = GetProcessorSeconds();
            play.Frame();
            worst = std::max(worst, GetProcessorSeconds() - before);
            play.Reply();
        }
    };
    for (auto _ : state) {
        GachaData draw;
        // The first is new and of another unit, the second has rarity 5 and production type 2, and
        // the other eight are alike.
        for (int i = 0; i < 10; ++i) {
            auto unit = std::make_shared<NwoCharacter>();
            unit->char_id = i == 0 ? 10000201 : 10000300;
            unit->level = 1;
            unit->rarelity = i == 1 ? 5 : 3;
            draw.gachaResults.push_back({{{.character = std::move(unit), .isNew = i == 0, .productionType = i == 1 ? 2 : 0}}});
        }
        GachaRoot::ExecuteGachaStaging(std::move(draw));
        watch([] { return Global::sceneController().currentSceneId == SCENES::GachaStaging; });
        // The frames of this wait and the tap do not go through watch: they count in the time of
        // the pass but not in the worst frame.
        play.Wait(1);
        play.Tap(UIElement::GachaStaging::EvTr_Canvas_Block);
        watch([] { return GachaStagingSceneScript::HasEnded(); });
        // The way home is not timed, and the next pass starts its staging from there.
        state.PauseTiming();
        play.GoTo(SCENES::Home);
        state.ResumeTiming();
    }
    // The worst of all passes, from seconds to milliseconds: 0.012 is shown as 12.
    state.counters["worst frame, ms"] = worst * 1000;
}
BENCHMARK(TenSummoned)->Unit(benchmark::kMillisecond)->UseRealTime()->Iterations(3);
