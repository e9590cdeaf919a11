// What the game takes of a phone's memory, and of its graphics card's, on an evening's way. Phones end an app at some 500 MB.
// Without a card both are the same memory.
#include <GLES2/gl2.h>
#include <benchmark/benchmark.h>
#include <malloc.h>

#include "battle_view/BattleSceneScript.h"
#include "battle_view/flow/ShownViewModel.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/LocalData.h"
#include "data/LocalSave.h"
#include "data/Temporary.h"
#include "engine/Window.h"
#include "engine/draw/GlPainter.h"
#include "scenes/ConfirmationDialog.h"
#include "tables/Scenes.h"
#include "tests/Play.h"

using namespace Orvane;

static double GetResidentMegabytes() {
    std::ifstream status("/proc/self/status");
    std::string word;
    double kilobytes = 0;
    while (status >> word && word != "VmRSS:") {
    }
    status >> kilobytes;
    return kilobytes / 1024;
}

static void MemoryOfAnEvening(benchmark::State& state) {
    // As the game itself has it, and unlike the other measurements here.
    mallopt(M_MMAP_MAX, 65536);
    mallopt(M_MMAP_THRESHOLD, 256 * 1024);
    mallopt(M_TRIM_THRESHOLD, 128 * 1024);
    Play play;
    Window window({.width = 1280, .height = 720, .hidden = true, .realTime = false});
    const auto& painter = static_cast<GlPainter&>(window.GetPainter());
    const auto look = [&](const std::string& place) {
        for (int frame = 0; frame < 60; ++frame) {
            window.Pump(play.client->world);
            glFinish();  // as a display would: frames that still wait to be drawn take up to 200 MB
            play.Frame();
            play.Reply();
        }
        malloc_trim(0);
        state.counters[place] = GetResidentMegabytes();
        state.counters[place + ", card"] = double(painter.GetBytes()) / (1 << 20);
    };
    for (auto _ : state) {
        play.Until([] { return Global::sceneController().currentSceneId == SCENES::Title; });
        look("1 title");
        play.ComeHomeAsNewcomer();
        look("2 home");
        play.GoTo(SCENES::EditParty);
        look("3 party");
        Data::LocalSave::SetBool(Data::LocalSaveKey::Battle_IsAutomaticCommandSelectionEnabled_Quest, true);
        Global::localData().temporary->SetCurrentSelectedQuestId(120000101);
        play.GoTo(SCENES::FriendSelect);
        play.Tap("Go Alone");
        play.Tap(UIElement::ConfirmationDialog::Btn_Dialog_BtnDECIDE);
        play.Until(
            [] {
                const auto* scene = Global::sceneController().FindSceneBase<BattleSceneScript>(SCENES::Battle);
                return scene && scene->viewModel && scene->viewModel->stateId() == Battle::StateId::SelectCommand;
            },
            6000);
        look("4 battle");
        play.Until([] { return Global::sceneController().currentSceneId == SCENES::Result; }, 30'000);
        Global::transitionController().ChangeScene(SCENES::HomeNavi);
        play.Until([] { return Global::sceneController().currentSceneId == SCENES::Home; });
        look("5 home again");
    }
}
BENCHMARK(MemoryOfAnEvening)->Unit(benchmark::kSecond)->Iterations(1);
