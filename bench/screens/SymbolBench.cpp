// A box of 500 symbols: its lists open in under 0.3 s, and are sorted in under 2 ms.
#include <benchmark/benchmark.h>

#include "core/Global.h"
#include "core/SceneController.h"
#include "sample/Player.h"
#include "screens/icons/IconListSceneScript.h"
#include "tables/Scenes.h"
#include "tables/Symbol.h"
#include "tests/Play.h"

using namespace Orvane;

// The ids run from 200000001 to 200000016 over and over: 500 is 31 rounds of 16 and four more, so
// the first four symbols are given 32 times and the others 31 times. The hook has to be set before
// ComeHome runs.
static void GiveFiveHundred(Play& play) {
    play.furnish = [](Sample::Player& mia, Sample::Gains& gains) {
        for (uint32_t i = 0; i < 500; ++i) mia.Give(200000001 + i % 16, 1, gains);
    };
    play.ComeHome();
}

static void FiveHundredSymbolsOpen(benchmark::State& state) {
    Play play{{"Blank"}};
    GiveFiveHundred(play);
    for (auto _ : state) {
        // The way back to the other room is not timed, only the one into SymbolBuild.
        state.PauseTiming();
        play.GoTo(SCENES::CharacterCustomize);
        state.ResumeTiming();
        play.GoTo(SCENES::SymbolBuild);
    }
}
BENCHMARK(FiveHundredSymbolsOpen)->Unit(benchmark::kMillisecond)->Iterations(5);

static void FiveHundredSymbolsAreSorted(benchmark::State& state) {
    Play play{{"Blank"}};
    GiveFiveHundred(play);
    play.GoTo(SCENES::SymbolBuild);
    IconListModule& symbols = *Global::sceneController().FindSceneBase<IconListSceneScript>(SCENES::IconList)->currentModule();
    int sortType = SYMBOLSORT::Id;
    for (auto _ : state) {
        symbols.Sort(sortType, true);
        // Each round sorts by the other key, as a list already in order could cost less to sort
        // again.
        sortType = sortType == SYMBOLSORT::Level ? SYMBOLSORT::Id : SYMBOLSORT::Level;
    }
}
BENCHMARK(FiveHundredSymbolsAreSorted)->Unit(benchmark::kMillisecond);
