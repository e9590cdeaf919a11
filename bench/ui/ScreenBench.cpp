/*
 * Times frames of a made-up screen of 2,000 elements: at rest, under a moving finger, and with a
 * list of 10,000 rows scrolling on it. BigScreen builds the objects, names the elements in a
 * UIElementDataContainer and lets three frames pass before anything is timed. After that each
 * round is one World::Frame, in which the Pump component drives the element manager and the event
 * controller. The global operator new counts its calls, and the scrolling list reports how many of
 * them fall to a frame.
 */
#include <benchmark/benchmark.h>

#include "engine/World.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Graphics.h"
#include "engine/ui/Layout.h"
#include "ui/element/UIElementManager.h"
#include "ui/event/EventSystemController.h"
#include "ui/event/UIEventController.h"
#include "ui/layout/FlexScrollController.h"
#include "ui/widgets/CustomButton.h"

using namespace Orvane;

// Counts from the start of the program, so only a difference between two readings tells anything.
// The default operator new[] calls the operator below and is counted too.
static size_t allocations = 0;
[[gnu::noinline]] void* operator new(size_t size) {
    ++allocations;
    if (void* memory = std::malloc(size)) return memory;
    throw std::bad_alloc();
}
[[gnu::noinline]] void operator delete(void* memory) noexcept { std::free(memory); }
[[gnu::noinline]] void operator delete(void* memory, size_t) noexcept { std::free(memory); }

namespace {

constexpr uint32_t SceneId = 95;

class Page : public UISceneBase {};

class Pump : public Component {
protected:
    void Update() override {
        UIElementGlobalManager::Instance().Update();
        UIEventController::Instance().Update();
    }
    Orvane::Schedule WhenToRun() const override { return {.update = Order::Managers}; }
};

// A screen of 2,000 elements in 100 rows, of which a tenth are buttons.
struct BigScreen {
    // The order matters: world is taken from managers, root from world and canvas from root.
    ManagerStore managers;
    World& world = managers.Get<World>();
    SceneObject& root = world.OpenScene("Screen").AddRoot("Root");
    SceneObject& canvas = root.AddChild("Canvas");
    Page* page;

    BigScreen() {
        world.GetLastingScene().AddRoot("Pump").Add<Pump>();
        EventSystemController::Instance();
        canvas.Add<Canvas>();
        auto& column = AddNode(canvas, "Column");
        column.Add<VerticalLayoutGroup>();
        std::vector<UIElementData> data;
        for (int row = 0; row < 100; ++row) {
            auto& line = AddNode(column, "Row" + std::to_string(row));
            line.Add<HorizontalLayoutGroup>();
            for (int i = 0; i < 20; ++i) {
                auto& node = AddNode(line, "Node" + std::to_string(i));
                node.Add<Image>();
                const bool isButton = i % 10 == 0;
                if (isButton) node.Add<CustomButton>();
                const auto type = isButton ? UIElement::Type::CustomButton : UIElement::Type::Image;
                // The last part of the id counts through the whole screen: Node5 of Row3 gets 3 *
                // 20 + 5 = 65. The path begins below Root.
                data.push_back({"Canvas/Column/" + line.name + "/" + node.name, UIElement::MakeId(SceneId, type, uint32_t(data.size()))});
            }
        }
        auto& container = root.Add<UIElementDataContainer>();
        container.sceneId = SceneId;
        container.data = std::move(data);
        page = &root.Add<Page>();
        for (int i = 0; i < 3; ++i) world.Frame(0.016f);
    }
    // The world is closed while managers, which is destroyed after this body, still exists.
    ~BigScreen() { world.Close(); }

    static SceneObject& AddNode(SceneObject& parent, std::string name) {
        SceneObject& node = parent.AddChild(std::move(name));
        node.Place([](Placement& place) {
            place.hasRect = true;
            place.sizeDelta = {50, 20};
        });
        return node;
    }
};

}  // namespace

static void AScreenWhereNothingMoves(benchmark::State& state) {
    BigScreen big;
    for (auto _ : state) big.world.Frame(0.016f);
}
BENCHMARK(AScreenWhereNothingMoves)->Unit(benchmark::kMicrosecond);

static void AFingerOnThatScreen(benchmark::State& state) {
    BigScreen big;
    Input& input = GetInput(big.world);
    input.FingerDown(0, {10, 10});
    float x = 10;
    for (auto _ : state) {
        // x goes from 11 to 1001 and then back to 10, so the finger is at a new place in each
        // frame.
        input.FingerMove(0, {x = x > 1000 ? 10 : x + 1, 300});
        big.world.Frame(0.016f);
    }
}
BENCHMARK(AFingerOnThatScreen)->Unit(benchmark::kMicrosecond);

static void TenThousandRowsScroll(benchmark::State& state) {
    BigScreen big;
    SceneObject& view = BigScreen::AddNode(big.canvas, "View");
    view.SetSize({400, 500});
    SceneObject& content = BigScreen::AddNode(view, "Content");
    content.Place([](Placement& place) { place.anchorMin = place.anchorMax = place.pivot = {0, 1}; });
    auto& list = view.Add<FlexScrollController>();
    // Element 1 is Node1 of Row0, an image and no button, so it fits the type in this id.
    list.Init(*big.page, content, {{UIElement::MakeId(SceneId, UIElement::Type::Image, 1), 50}}, 15, 5);
    std::vector<FlexScrollListItem> items(10000);
    for (int i = 0; i < 10000; ++i) items[size_t(i)].listIndex = i;
    list.AddList(items);
    float y = 0;
    auto scroll = [&] {
        content.Place([&](Placement& place) { place.position.y = y = y > 500000 ? 0 : y + 30; });
        big.world.Frame(0.016f);
    };
    // A hundred frames go by first, so that what the list allocates as it starts is not counted.
    // kAvgIterations then divides the difference by the rounds, which gives allocations per frame.
    for (int i = 0; i < 100; ++i) scroll();
    const size_t before = allocations;
    for (auto _ : state) scroll();
    state.counters["allocations"] = benchmark::Counter(double(allocations - before), benchmark::Counter::kAvgIterations);
}
BENCHMARK(TenThousandRowsScroll)->Unit(benchmark::kMicrosecond);
