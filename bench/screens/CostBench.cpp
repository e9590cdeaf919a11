// What the screens ask of a display, which none is needed to know. The aims: pictures of less than 90 MB, and the whole
// screen painted no more than five times a frame.
#include <benchmark/benchmark.h>

#include "battle_view/BattleSceneScript.h"
#include "battle_view/flow/ShownViewModel.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/LocalData.h"
#include "data/LocalSave.h"
#include "data/Temporary.h"
#include "engine/World.h"
#include "engine/draw/Batches.h"
#include "engine/ui/Graphics.h"
#include "scenes/ConfirmationDialog.h"
#include "tables/Scenes.h"
#include "tests/Play.h"

using namespace Orvane;

namespace {

constexpr double MostMegabytes = 90, MostScreens = 5;

// The dearest frame of what is played.
struct Costs {
    Play& play;
    double megabytes = 0, screens = 0;

    void Look() {
        Batches painter;
        const Vector2 size = GetScreen(play.client->world).size;
        painter.Begin(size);
        PaintWorld(play.client->world, painter, size);
        const Batches::Cost cost = painter.GetCost();
        megabytes = std::max(megabytes, double(cost.bytes) / (1 << 20));
        screens = std::max(screens, double(cost.screens));
    }
    void Tell(benchmark::State& state) const {
        state.counters["MB"] = megabytes;
        state.counters["screens"] = screens;
        if (megabytes > MostMegabytes || screens > MostScreens) state.SkipWithError("it asks too much of a phone");
    }
};

void ScreenCost(benchmark::State& state, uint32_t sceneId) {
    Play play({"Agreement"});
    play.ComeHome();
    Costs costs{play};
    for (auto _ : state) {
        Global::transitionController().ChangeScene(sceneId);
        play.Until([&] { return Global::sceneController().currentSceneId == sceneId && !Global::transitionController().isTransitioning; });
        play.Wait(1);
        costs.Look();
    }
    costs.Tell(state);
}

// From the choice of a helper to the quest's result, with all that is seen on the way.
void BattleCost(benchmark::State& state) {
    using Data::LocalSave, Data::LocalSaveKey;
    Play play;
    play.ComeHomeAsNewcomer();
    LocalSave::SetBool(LocalSaveKey::Battle_IsAutomaticCommandSelectionEnabled_Quest, true);
    Costs costs{play};
    for (auto _ : state) {
        Global::localData().temporary->SetCurrentSelectedQuestId(120000101);
        play.GoTo(SCENES::FriendSelect);
        play.Wait(1);
        play.Tap("Go Alone");
        play.Tap(UIElement::ConfirmationDialog::Btn_Dialog_BtnDECIDE);
        play.Until([&, frame = 0]() mutable {
            if (++frame % 6 == 0) costs.Look();
            return Global::sceneController().currentSceneId == SCENES::Result;
        }, 30'000);
    }
    costs.Tell(state);
}

}  // namespace

BENCHMARK_CAPTURE(ScreenCost, Home, SCENES::HomeNavi)->Iterations(1);
BENCHMARK_CAPTURE(ScreenCost, Quests, SCENES::Quest)->Iterations(1);
BENCHMARK_CAPTURE(ScreenCost, Parties, SCENES::EditParty)->Iterations(1);
BENCHMARK_CAPTURE(ScreenCost, Helpers, SCENES::FriendSelect)->Iterations(1);
BENCHMARK_CAPTURE(ScreenCost, Raids, SCENES::RaidTop)->Iterations(1);
BENCHMARK_CAPTURE(ScreenCost, Characters, SCENES::CharacterCustomize)->Iterations(1);
BENCHMARK(BattleCost)->Iterations(1);
