// Battles on their screen. The aims: a frame of a full one costs under 0.1 ms without drawing and under 1 ms with its
// drawing gathered; 1.5 s from the start reply to the first frame with everything cached; ten turns, every motion at its
// full length, in under a second when nothing is drawn; and a hundred battles leave nothing behind.
#include <benchmark/benchmark.h>
#include <malloc.h>

#include "battle/Progress.h"
#include "battle_view/actors/ActorContainer.h"
#include "battle_view/actors/Placement.h"
#include "battle_view/direction/BattleDirection.h"
#include "battle_view/effects/BattleEffect.h"
#include "data/LocalSave.h"
#include "engine/World.h"
#include "engine/draw/Batches.h"
#include "engine/ui/Graphics.h"
#include "tables/Character.h"
#include "tests/battle_view/ShownBattle.h"

using namespace Orvane;
using namespace Orvane::Battle;

namespace {

// A test fixture used outside a test. The empty TestBody makes it possible to create one, and the
// using line opens its members to the benchmarks.
struct Battles : ShownBattle {
    void TestBody() override {}
    using ShownBattle::HasClosed, ShownBattle::play, ShownBattle::Start, ShownBattle::view, ShownBattle::Watch;

    // Changes the characters in place and passes over empty slots. Both hpMax and hp are raised,
    // so they start at full strength.
    static void Strengthen(Data::Party& party) {
        for (Data::Side& side : party.sides)
            for (const auto& member : side.memberData)
                if (member && member->character) member->character->hpMax = member->character->hp = 100'000'000;
    }
    // Four against four.
    static std::shared_ptr<Data::Battle> MakeFull(bool isEndless) {
        // The own party is set up first, because an endless battle then strengthens that very
        // party along with the enemies. Without isEndless both keep their ordinary hp, so that the
        // battle can come to its end.
        SetOwnParty(60);
        auto battle = Data::Battle::Quest(1, {Wave({30000100, 30000200, 30000300, 30000400}, isEndless ? 60 : 1)}, 0);
        if (isEndless)
            for (const auto& party : {Global::localData().parties[0], battle->waves[0].enemyParty}) Strengthen(*party);
        return battle;
    }
    // Returns at the first choice of commands, with the battle still going on.
    void Begin(bool isEndless) {
        Start(MakeFull(isEndless));
        Watch([this] { return view().stateId() == StateId::SelectCommand; });
    }
};

// A giant has joined them, and ten effects go on and on.
struct Crowd : Battles {
    // Automatic selection is switched off before the battle begins, so that it stays at the choice
    // of commands and each measured frame shows the same situation.
    Crowd() {
        Data::LocalSave::SetBool(Data::LocalSaveKey::Battle_IsAutomaticCommandSelectionEnabled_Quest, false);
        Begin(true);
        BattleDirection& direction = *BattleDirection::Instance();
        CreateBattleActor(50001400, std::string(RowOrEmpty(Accessor::Character, 50001400).modelResourceName),
                          *direction.view.objectReference->rightSides[0]);
        // The effects stand in a row, one unit apart: the first at x = -5, the last at x = 4. The
        // wait after them lets the giant and the effects get going before anything is measured.
        for (int i = 0; i < 10; ++i) direction.effect->PlayEffectLoop("loopRagingFlame", false, {float(i) - 5, 1, 20});
        play.Wait(2);
    }
};

void BattleFrame(benchmark::State& state) {
    Crowd battle;
    for (auto _ : state) battle.play.client->Frame(1 / 60.0f);
}
BENCHMARK(BattleFrame)->Unit(benchmark::kMicrosecond);

// As BattleFrame, with the gathering of the drawing added, so the difference between the two is
// what painting costs. One painter serves all frames, and Begin has to come before each
// PaintWorld.
void PaintedBattleFrame(benchmark::State& state) {
    Crowd battle;
    Batches painter;
    World& world = battle.play.client->world;
    const Vector2 size = GetScreen(world).size;
    for (auto _ : state) {
        battle.play.client->Frame(1 / 60.0f);
        painter.Begin(size);
        PaintWorld(world, painter, size);
    }
}
BENCHMARK(PaintedBattleFrame)->Unit(benchmark::kMicrosecond);

void StartReplyToBattle(benchmark::State& state) {
    Battles battle;
    // A whole battle is played before the timer starts, so that the measured ones find everything
    // cached.
    battle.Begin(false);
    battle.Watch();
    for (auto _ : state) {
        battle.Start(Battles::MakeFull(false));
        battle.Watch([&] { return battle.view().stateId() == StateId::WaveBegin; });
        // Only the way to WaveBegin counts. The rest of the battle is played and closed with the
        // timer stopped, so that the next Start does not meet an open one.
        state.PauseTiming();
        battle.Watch();
        battle.HasClosed();
        state.ResumeTiming();
    }
}
BENCHMARK(StartReplyToBattle)->Unit(benchmark::kMillisecond)->UseRealTime()->Iterations(5);

void TenTurns(benchmark::State& state) {
    Battles battle;
    battle.Begin(true);
    for (auto _ : state) {
        // The goal is set anew from where the last pass ended, as one battle goes on through all
        // passes: from turn 3 it is turn 13. No command is given here, so the turns must follow
        // each other by themselves.
        const int last = battle.view().progress->turnCount + 10;
        while (battle.view().progress->turnCount < last) battle.play.client->Frame(1 / 60.0f);
    }
}
BENCHMARK(TenTurns)->Unit(benchmark::kMillisecond);

void HundredBattles(benchmark::State& state) {
    Battles battle;
    // Plays that many battles to their end and returns the bytes then in use. The server's
    // collected requests are taken out before the reading, so that they do not count as left
    // behind.
    auto memoryAfter = [&](int battles) {
        while (battles--) {
            battle.Start(Battles::MakeFull(false));
            battle.Watch();
            battle.HasClosed();
        }
        battle.play.server.TakeRequests();
        return double(mallinfo2().uordblks);
    };
    // Twenty battles first, so that what grows only in the beginning is in the first reading. With
    // a single iteration the difference then belongs to exactly 100 battles.
    const double before = memoryAfter(20);
    for (auto _ : state) state.counters["bytes left"] = memoryAfter(100) - before;
}
BENCHMARK(HundredBattles)->Unit(benchmark::kSecond)->Iterations(1);

}  // namespace
