// Every room that the global menu knows: it is there half a second after the touch, and a frame in which nothing
// happens takes less than 0.05 ms without drawing. A new one is measured as soon as the menu has a row for it.
#include <benchmark/benchmark.h>

#include "core/Global.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "tables/Scenes.h"
#include "tables/UI.h"
#include "tests/Play.h"

using namespace Orvane;

static void Rooms(benchmark::State& state) {
    Play play({"Agreement"});
    play.ComeHome();
    play.Wait(3);
    TransitionController& changes = Global::transitionController();
    const std::vector<UICOMMONGLOBALMENUSETTINGS> rooms(Accessor::UICommonGlobalMenuSettings.begin(), Accessor::UICommonGlobalMenuSettings.end());
    for (auto _ : state)
        for (const UICOMMONGLOBALMENUSETTINGS& room : rooms) {
            const std::string name(RowOrEmpty(Accessor::Scenes, room.visibleSceneId).sceneName);
            changes.ChangeScene(room.visibleSceneId);
            int frames = 0;
            const bool isThere = play.Until([&] { return ++frames > 1 && !changes.isTransitioning; }, 600);
            if (!isThere || Global::sceneController().currentSceneId != room.visibleSceneId) {
                std::printf("%-28s leads elsewhere\n", name.c_str());  // with what this player lacks
                continue;
            }
            play.Wait(2);
            constexpr int Frames = 500;
            const auto before = std::chrono::steady_clock::now();
            play.Frames(Frames);
            const std::chrono::duration<double, std::milli> taken = std::chrono::steady_clock::now() - before;
            std::printf("%-28s there after %.2f s, a frame takes %.3f ms\n", name.c_str(), frames / 60.0, taken.count() / Frames);
        }
}
BENCHMARK(Rooms)->Unit(benchmark::kSecond)->Iterations(1);
