// The game as players have it, on the sample server: from its start to the title under half a second, from the
// touch to the home screen under two, a frame of the home screen under a millisecond without drawing, and an hour
// there that leaves nothing behind.
#include <benchmark/benchmark.h>
#include <malloc.h>

#include "battle_view/BattleSceneScript.h"
#include "battle_view/flow/ShownViewModel.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/Character.h"
#include "data/LocalData.h"
#include "data/LocalSave.h"
#include "data/Temporary.h"
#include "scenes/ConfirmationDialog.h"
#include "scenes/IconList.h"
#include "scenes/Result.h"
#include "scenes/Title.h"
#include "screens/icons/ChooseIcon.h"
#include "screens/icons/IconListSceneScript.h"
#include "screens/party/EditPartySceneScript.h"
#include "screens/result/ResultSceneScript.h"
#include "tables/Scenes.h"
#include "tables/UI.h"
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

// What the player does, and frames until it is so: how many milliseconds the longest took.
static double GetWorstFrame(Play& play, const std::function<void()>& action, const std::function<bool()>& condition) {
    double worst = 0;
    auto before = Clock::now();
    action();
    do {
        play.Frame();
        worst = std::max(worst, std::chrono::duration<double, std::milli>(Clock::now() - before).count());
        play.Reply();
        before = Clock::now();
    } while (!condition());
    return worst;
}

// As people do: the pictures that screens share are read meanwhile.
static void ComeHomeAtEase(Play& play) {
    play.ComeHome();
    std::this_thread::sleep_for(std::chrono::seconds(2));
}

static double GoTo(Play& play, uint32_t sceneId) {
    return GetWorstFrame(
        play, [&] { Global::transitionController().ChangeScene(sceneId); },
        [&] { return Global::sceneController().currentSceneId == sceneId && !Global::transitionController().isTransitioning; });
}

// The road to a quest's battle: no frame on it takes longer than the screen shows one.
static void QuestToParty(benchmark::State& state) {
    Play play({"Agreement"});
    ComeHomeAtEase(play);
    double worst = 0;
    for (auto _ : state) {
        Global::localData().temporary->SetCurrentSelectedQuestId(72000100);
        worst = std::max(worst, GoTo(play, SCENES::FriendSelect));
        state.PauseTiming();
        GoTo(play, SCENES::Blank);
        state.ResumeTiming();
    }
    state.counters["worst frame, ms"] = worst;
}
BENCHMARK(QuestToParty)->Unit(benchmark::kMillisecond)->UseRealTime()->Iterations(5);

// Its banners are read beside the frames: none of these takes longer than the screen shows one.
static void HomeAgain(benchmark::State& state) {
    Play play({"Agreement"});
    ComeHomeAtEase(play);
    double worst = 0;
    for (auto _ : state) {
        state.PauseTiming();
        GoTo(play, SCENES::Shop);
        state.ResumeTiming();
        worst = std::max(worst, GoTo(play, SCENES::Home));
    }
    state.counters["worst frame, ms"] = worst;
}
BENCHMARK(HomeAgain)->Unit(benchmark::kMillisecond)->UseRealTime()->Iterations(5);

// Who has played for years puts a party together: the same holds for the list of all their units.
static void PartyOfFiveHundred(benchmark::State& state) {
    Play play({"Agreement"});
    ComeHomeAtEase(play);
    Data::LocalData& player = Global::localData();
    for (int id = 1000; player.characters.Count() < 500; ++id) {
        const auto unit = std::make_shared<Data::Character>();
        unit->Copy(*player.characters[1 + id % 8]);
        unit->serverId = id;
        unit->attack += id * 31 % 97;
        player.characters[id] = unit;
    }
    auto measure = [&](const char* what, double worst) { state.counters[what] = std::max(double(state.counters[what]), worst); };
    auto wait = [&](const std::function<void()>& action) {
        int frames = 30;
        return GetWorstFrame(play, action, [&] { return --frames == 0; });
    };
    for (auto _ : state) {
        measure("come, ms", GoTo(play, SCENES::EditParty));
        measure("stay, ms", wait([] {}));
        auto& screen = *Global::sceneController().FindSceneBase<EditPartySceneScript>(SCENES::EditParty);
        measure("open, ms", wait([&] {
                    ChooseIcon({.kind = IconListKind::Character, .list = {.settingId = ICONLISTSETTING::CharacterStrengthenLevelUp}},
                               &screen, [](const IconData&) {});
                }));
        auto& list = *Global::sceneController().FindSceneBase<IconListSceneScript>(SCENES::IconList);
        for (int sortType : {1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 16}) measure("sort, ms", wait([&] { list.Sort(sortType); }));
        float y = 0;
        for (int i = 0; i < 10; ++i)
            measure("scroll, ms", wait([&] {
                        list.GetObject(UIElement::IconList::GLayout_Window_Icons)->Place([&](Placement& place) {
                            place.position.y = y += 300;
                        });
                    }));
        measure("choose, ms", wait([&] { list.currentModule()->OnClick(250); }));
        GoTo(play, SCENES::Blank);
    }
}
BENCHMARK(PartyOfFiveHundred)->Unit(benchmark::kMillisecond)->UseRealTime()->Iterations(3);

// Once the last blow has been seen and its reply is there, what the battle has brought opens in under half a second.
static void BattleToResult(benchmark::State& state) {
    Play play;
    play.ComeHomeAsNewcomer();
    for (auto automatic :
         {Data::LocalSaveKey::Battle_IsAutomaticCommandSelectionEnabled_Quest, Data::LocalSaveKey::Battle_IsFastMode_Quest})
        Data::LocalSave::SetBool(automatic, true);
    for (auto _ : state) {
        state.PauseTiming();
        Global::localData().temporary->SetCurrentSelectedQuestId(120000101);
        GoTo(play, SCENES::FriendSelect);
        play.Tap("Go Alone");
        play.Tap(UIElement::ConfirmationDialog::Btn_Dialog_BtnDECIDE);
        play.Until(
            [] {
                const auto* scene = Global::sceneController().FindSceneBase<BattleSceneScript>(SCENES::Battle);
                return scene && scene->viewModel && scene->viewModel->stateId() == Battle::StateId::Result;
            },
            30'000);
        state.ResumeTiming();
        state.counters["worst frame, ms"] = GetWorstFrame(
            play, [] {},
            [] {
                auto* screen = Global::sceneController().FindSceneBase<ResultSceneScript>(SCENES::Result);
                const SceneObject* next = screen ? screen->GetObject(UIElement::Result::Btn_uiResultBootyList01_BtnNEXT) : nullptr;
                return next && next->IsActive();
            });
    }
}
BENCHMARK(BattleToResult)->Unit(benchmark::kMillisecond)->UseRealTime()->Iterations(1);

static void HomeFrame(benchmark::State& state) {
    Play play;
    play.ComeHome();
    play.Wait(5);
    for (auto _ : state) play.Frame();
}
BENCHMARK(HomeFrame)->Unit(benchmark::kMicrosecond);

// Three Zenbel eat and grow: a frame stays under 0.1 ms.
static void ZenbelRoomFrame(benchmark::State& state) {
    Play play;
    play.ComeHome();
    GoTo(play, SCENES::ZenbelRoom);
    play.Wait(5);
    for (auto _ : state) play.Frame();
}
BENCHMARK(ZenbelRoomFrame)->Unit(benchmark::kMicrosecond);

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
