// Stories: one of 500 pages is open in under 10 ms beside its pictures and sounds, and a line types without a missed
// frame.
#include <benchmark/benchmark.h>

#include "core/Global.h"
#include "core/MessageWriter.h"
#include "data/Enumerations.h"
#include "story/ScenarioClient.h"
#include "story/ScenarioPlayer.h"
#include "story/ScenarioSceneScript.h"
#include "tables/Scenario.h"
#include "tests/Play.h"
#include "tests/TableRows.h"

using namespace Orvane;

namespace {

constexpr uint32_t Arrival = 2;

struct LongStory {
    LongStory() {
        std::map<int, std::string> texts;
        // One blank row comes first, so page n stands at index n and there are 501 rows.
        std::vector<SCENARIOEDITORBASE> rows(1);
        for (int page = 1; page <= 500; ++page) {
            rows.emplace_back().speechId = page;
            // The row's speechId is the key of its text: page 7 has speechId 7 and text 7.
            texts.emplace(page, EncodeMessageText("$(UserName), this is page " + std::to_string(page) +
                                                  " of a {ruby very}long{ruby_end} story. {wait 10}It goes on."));
        }
        play.assets["Arrival"] = MakeTableFile(rows);
        play.assets["Arrival_ja.msg.bytes"] = WriteMessageFile(texts);
    }
    // Asks for the story and runs frames until its scene is ready and its client is not complete.
    void Open() {
        Global::scenarioPlayer().PlayOnCurrentScene(Arrival, PlayTiming::Bonding);
        while (!scene() || scene()->client->IsComplete()) play.Frame();
    }
    // Null until the scene exists and is initialised, so that Open can ask after each frame.
    ScenarioSceneScript* scene() {
        ScenarioSceneScript* found = Global::scenarioPlayer().sceneScript();
        return found && found->IsInitialized() ? found : nullptr;
    }
    Play play{{"Blank"}};
};

}  // namespace

static void OpenStoryOf500Pages(benchmark::State& state) {
    LongStory story;
    // Opened once before the loop, so that what only the first opening has to load is not timed.
    story.Open();
    for (auto _ : state) story.Open();
}
BENCHMARK(OpenStoryOf500Pages)->Unit(benchmark::kMillisecond);

static void FrameWhileALineTypes(benchmark::State& state) {
    LongStory story;
    story.Open();
    story.play.Frames(40);
    for (auto _ : state) {
        state.PauseTiming();
        // The page is turned and five frames pass untimed, so the one measured is the sixth of the
        // new page.
        story.scene()->SkipPresentation();
        story.scene()->client->NextPage();
        story.play.Frames(5);
        state.ResumeTiming();
        story.play.Frame();
    }
}
BENCHMARK(FrameWhileALineTypes)->Unit(benchmark::kMicrosecond);
