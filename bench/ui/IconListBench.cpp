// The player's units in the list of icons.
#include <benchmark/benchmark.h>

#include "core/Global.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/Character.h"
#include "scenes/IconList.h"
#include "screens/boot/Client.h"
#include "screens/icons/IconListSceneScript.h"
#include "tables/Scenes.h"

using namespace Orvane;

namespace {

// client stands first among the members, so it is built before the list and the units and
// destroyed after them.
struct OpenList {
    Client client;
    IconListSceneScript* list = nullptr;
    std::shared_ptr<IconListModule> units;

    OpenList() {
        client.Boot({"Blank"});
        Wait([] { return Global::transitionController().isInitialized; });
        IconListSceneScript::Load(Owner::Nobody(), [&](IconListSceneScript& loaded) { list = &loaded; });
        Wait([&] { return list != nullptr; });
        std::vector<IconData> all;
        for (int i = 0; i < 10000; ++i) all.push_back(std::make_shared<Data::Character>(10010000u, 1 + i % 50, 3, 0));
        units = std::make_shared<IconListModule>(IconListKind::Character, AnyRef(), nullptr, IconListSettings{.items = std::move(all)});
    }
    // Runs frames until the condition holds, but no more than 1000 of them, 16 s of the game's
    // time.
    void Wait(const std::function<bool()>& condition) {
        for (int i = 0; i < 1000 && !condition(); ++i) client.Frame(0.016f);
    }
    // A list to be scrolled gets 60 frames, nearly a second, to come to rest before it is timed.
    void Open() {
        list->Open(UIElement::IconList::SceneId, {}, {units});
        for (int i = 0; i < 60; ++i) client.Frame(0.016f);
    }
};

}  // namespace

static void TenThousandIconsOpen(benchmark::State& state) {
    OpenList open;
    for (auto _ : state) {
        // The same units are opened again each time, so making them is not timed, just Open and
        // the frame after it.
        open.list->Open(UIElement::IconList::SceneId, {}, {open.units});
        open.client.Frame(0.016f);
    }
}
BENCHMARK(TenThousandIconsOpen)->Unit(benchmark::kMillisecond);

// Each frame moves the list by that many units of the canvas; a row is 130 high.
static void TenThousandIconsScroll(benchmark::State& state) {
    OpenList open;
    open.Open();
    SceneObject& content = *open.list->GetObject(UIElement::IconList::GLayout_Window_Icons);
    float y = 0;
    for (auto _ : state) {
        // Starts over once past 100000: in steps of 130 that is after 770 frames, at 100100. In
        // steps of 0 the list stands still, which gives the cost of a frame to compare with.
        y = y > 100000 ? 0 : y + float(state.range());
        content.Place([&](Placement& place) { place.position.y = y; });
        open.client.Frame(0.016f);
    }
}
BENCHMARK(TenThousandIconsScroll)->Arg(0)->Arg(10)->Arg(130)->Unit(benchmark::kMicrosecond);

static void SixtyIconsAreMade(benchmark::State& state) {
    OpenList open;
    constexpr uint32_t Host = 95;
    SceneObject* place = open.list->GetObject(UIElement::IconList::Canvas_uiIconList);
    // Duplicate and DeleteIcon get the same Host, so one call removes the sixty, and each round
    // begins without the icons of the last.
    auto make = [&] {
        for (int i = 0; i < 60; ++i) open.units->UpdateIcon(i, IconSetSceneScript::Find()->Duplicate(place, Host, i), false);
        IconSetSceneScript::Find()->DeleteIcon(Host);
        open.client.Frame(0.016f);
    };
    make();  // which reads their pictures
    for (auto _ : state) make();
}
BENCHMARK(SixtyIconsAreMade)->Unit(benchmark::kMillisecond);
