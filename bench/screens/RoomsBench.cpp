// Every room that the global menu knows, and those in which players meet others, for someone who has played for years. Each is
// there half a second after the touch, no frame on the way takes more than 5 ms, and one in which nothing happens less than
// 0.05 ms without drawing. A new one is measured as soon as the menu has a row for it.
#include <benchmark/benchmark.h>

#include "Challenge.h"
#include "StartDownloads.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/GlobalGranWarsData.h"
#include "data/LocalData.h"
#include "engine/Clock.h"
#include "sample/Game.h"
#include "sample/Rivals.h"
#include "tables/Scenes.h"
#include "tables/UI.h"
#include "tests/Play.h"

using namespace Orvane;

namespace {

// Of this thread alone: a busy machine changes nothing.
double GetProcessorMilliseconds() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return double(time.tv_sec) * 1e3 + double(time.tv_nsec) / 1e6;
}

struct OldHand {
    Play play{{"Agreement"}};
    double worst = 0;

    OldHand() {
        play.furnish = [](Sample::Player& mia, Sample::Gains&) {
            Sample::GetDeeds(mia, 7).joinedAt = Sample::Now() - 20 * Sample::Day;  // long enough in the guild for the League
            auto& units = mia.state.char_list;
            for (int32_t id = 1000; units.size() < 500; ++id) {
                NwoCharacter unit = units[size_t(id) % units.size()];
                unit.id = id;
                units.push_back(std::move(unit));
            }
        };
        play.ComeHome();
        StartDownloads(play);
        play.Wait(3);
    }

    void Visit(uint32_t sceneId) {
        TransitionController& changes = Global::transitionController();
        const std::string name(RowOrEmpty(Accessor::Scenes, sceneId).sceneName);
        changes.ChangeScene(sceneId);
        int frames = 0;
        double longest = 0;
        do {
            const double before = GetProcessorMilliseconds();
            play.Frame();
            longest = std::max(longest, GetProcessorMilliseconds() - before);
            play.Reply();
        } while (++frames < 600 && (frames < 2 || changes.isTransitioning));
        if (Global::sceneController().currentSceneId != sceneId) {  // with what this player lacks
            std::printf("%-28s leads elsewhere\n", name.c_str());
            return;
        }
        worst = std::max(worst, longest);
        play.Wait(2);
        constexpr int Frames = 500;
        const double before = GetProcessorMilliseconds();
        play.Frames(Frames);
        const double taken = GetProcessorMilliseconds() - before;
        std::printf("%-28s there after %.2f s, the longest frame takes %4.1f ms, one at rest %.3f ms\n", name.c_str(), frames / 60.0,
                    longest, taken / Frames);
    }
};

void Rooms(benchmark::State& state) {
    OldHand player;
    std::vector<uint32_t> rooms;
    for (const UICOMMONGLOBALMENUSETTINGS& room : Accessor::UICommonGlobalMenuSettings) rooms.push_back(room.visibleSceneId);
    for (auto _ : state)
        for (uint32_t room : rooms) player.Visit(room);
    state.counters["worst frame, ms"] = player.worst;
}
BENCHMARK(Rooms)->Unit(benchmark::kSecond)->Iterations(1);

// While everybody fights.
void RoomsOfRivals(benchmark::State& state) {
    double worst = 0;
    for (auto _ : state)
        for (const auto& [type, sceneId] : {std::pair(BattleType::Ant, SCENES::AntTop),
                                            {BattleType::Rod, SCENES::RodTop},
                                            {BattleType::GranWars, SCENES::GranWarsMain}}) {
            const bool isWar = type == BattleType::GranWars;
            Clock::StopAt(1'800'000'000);
            isWar ? GoToEntry() : GoToBattles(type);
            OldHand player;
            if (isWar) {
                EnterWar();
                player.play.Wait(1);
                GoToBattles(type);
            }
            player.Visit(sceneId);
            if (isWar) {
                player.play.SkipStory();
                Global::localData().dataGranWars->currentSeletedRound = 1;
                player.Visit(SCENES::GranWarsFight);
            }
            worst = std::max(worst, player.worst);
        }
    state.counters["worst frame, ms"] = worst;
}
BENCHMARK(RoomsOfRivals)->Unit(benchmark::kSecond)->Iterations(1);

}  // namespace
