// Long lists on a few cells.
#include "ui/lists/ReusingListBase.h"

#include "Play.h"
#include "engine/World.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Graphics.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Stage.h"
#include "ui/lists/ScrollComponents.h"
#include "ui/lists/UIListView.h"
#include "ui/scenes/SceneScripts.h"

using namespace Orvane;
using UIElement::MakeId, UIElement::Type;

// Declared by hand; the definition comes from the sanitizer runtime, which then calls the hooks on
// each allocation and release.
extern "C" int __sanitizer_install_malloc_and_free_hooks(void (*)(const volatile void*, size_t), void (*)(const volatile void*));

namespace {

constexpr uint32_t SceneId = 9003;
// The last argument is the number behind # in the scene's text below, so the two must change
// together: Tile is Btn#1, Row is Btn#0.
constexpr uint64_t Rows = MakeId(SceneId, Type::VerticalLayoutGroup, 0), Row = MakeId(SceneId, Type::CustomButton, 0),
                   Name = MakeId(SceneId, Type::TextLabel, 0), Grid = MakeId(SceneId, Type::GridLayoutGroup, 0),
                   Tile = MakeId(SceneId, Type::CustomButton, 1);

// The expected values below follow from these sizes. Rows on the left are 100 high with a gap of
// 10, so one begins every 110 in a view of 500. Tiles on the right stand four to a line of 100,
// below a head of 150. The hidden page fills the window, for the test that changes its shape.
const Play::Texts Scenes = {{"ExampleRows", R"(scene 9003 ExampleRows
Page  Canvas#0
  Left  ScrRect#0  top left 400x500+0+0
    View  fill
      Rows  VLayout#0  gap:10
        Row  Btn#0  300x100
          Name  TxtLabel#0
    Bar  ScrollBar
  Right  ScrRect#1  top right 400x400+0+0
    View  fill
      All  VLayout#1  gap:0
        Head  Node#0  400x150
        Tiles  GLayout#0  grid:4 gap:0
          Tile  Btn#1  100x100
Wide  Canvas#1  hidden
  Area  fill +0+100
    Lines  ScrRect#2  fill
      Seen  fill
        List  VLayout#2  gap:10
          Line  Btn#2  *x100
    Icons  ScrRect#3  fill
      Window  fill
        Many  GLayout#1  grid:4 gap:10
          One  Btn#3  100x100
)"}};

class ExampleRowsSceneScript : public UISceneBase {};
SCENE_SCRIPT(ExampleRowsSceneScript);

// Logs each binding as "number@copy ", so a test sees which cells were filled anew and in which
// order. The log is static and outlives a test: Fill clears it and Scroll takes it away.
struct RowPanel : PanelBase<int> {
    void Initialize(UISceneBase& screen, int copy) override { name = screen.GetElement(Name, copy); }
    void Apply(const int& number) override {
        name.SetText(std::to_string(number));
        shown += std::to_string(number) + "@" + std::to_string(name.GetDuplicateIndex()) + " ";
    }
    UIElementObject name;
    static inline std::string shown;
};

struct NumberList : ReusingListBase<RowPanel, int> {
    explicit NumberList(UISceneBase& parent) : ReusingListBase(parent, Rows, Row) {}
    size_t GetPanelCount() const { return panels.size(); }
};

struct ReusingList : testing::Test {
    Play play{{"ExampleRows"}, Scenes};
    UISceneBase& screen = *play.client->world.FindComponent<ExampleRowsSceneScript>();
    SceneObject& rows = *screen.GetObject(Rows);
    NumberList list{screen};

    // The entries are 0 to count - 1, so a number in the log is also the index of its row. The
    // first filling is dropped from the log, which leaves what scrolling causes.
    void Fill(int count) {
        list.Initialize();
        std::vector<int> numbers(static_cast<size_t>(count));
        std::iota(numbers.begin(), numbers.end(), 0);
        list.Apply(numbers, true);
        play.Frames(2);
        RowPanel::shown.clear();
    }
    std::string Scroll(float to) {
        rows.Place([&](Placement& place) { place.position.y = to; });
        play.Frame();
        return std::exchange(RowPanel::shown, {});
    }
};

// Outside the fixture because the hooks are plain function pointers, and a lambda passed as one
// cannot capture anything.
size_t allocations = 0;

}  // namespace

TEST_F(ReusingList, CellsThatLeaveShowWhatComes) {
    Fill(100);
    EXPECT_EQ(list.GetPanelCount(), 7u);
    EXPECT_EQ(rows.GetRect().height, 100 * 110 - 10);
    EXPECT_EQ(Scroll(200), "");  // two rows may stay behind
    // Cell 0 leaves row 0 and becomes row 7. On the way back it stays there down to 110, where row
    // 1 begins, and returns at 109. Between these two limits small movements to and fro bind
    // nothing.
    EXPECT_EQ(Scroll(201), "7@0 ");
    EXPECT_EQ(Scroll(110), "");
    EXPECT_EQ(Scroll(109), "0@0 ");
    // An index falls to the copy that is its remainder by 7: 44 % 7 = 2 and 50 % 7 = 1. Hence copy
    // 1 holds 50, and a tap on copy 4 reports 46. The jump skips all rows between and binds the
    // seven cells once.
    EXPECT_EQ(Scroll(5000), "44@2 45@3 46@4 47@5 48@6 49@0 50@1 ");  // each once, however far
    EXPECT_EQ(list.GetData(1), 50);

    int pressed = -1;
    list.AddUIEventCallback(Row, [&](const int& number) { pressed = number; });
    play.Tap(Row, 4);
    EXPECT_EQ(pressed, 46);

    list.Apply({7, 8}, true);
    play.Frame();
    EXPECT_TRUE(play.Shows("8"));
    EXPECT_FALSE(screen.GetObject(Row, 2)->IsActive());
    EXPECT_EQ(rows.GetRect().height, 210);
    list.Apply({}, true);
    // With no entries left, the answer is the default value of int.
    EXPECT_EQ(list.GetData(0), 0);
}

TEST_F(ReusingList, StartsAnewWhileItIsThrown) {
    Fill(100);
    auto& scroll = *screen.GetObject(MakeId(SceneId, Type::ScrollRect, 0))->Get<ScrollRect>();
    scroll.velocity.y = 5000;
    play.Frames(3);
    EXPECT_GT(rows.GetPlacement().position.y, 100);
    list.Apply(std::vector<int>(50), true);
    play.Frames(3);
    // Still 0 after three frames, so the new data has ended the throw and not merely moved the
    // content back.
    EXPECT_EQ(rows.GetPlacement().position.y, 0);

    // A list that stays may get its next controller before the old one goes.
    auto controller = std::make_unique<ReusingLayoutController>();
    int updates = 0;
    for (int i = 0; i < 2; ++i) {
        auto next = std::make_unique<ReusingLayoutController>();
        next->RegisterCallback(&screen, [&](ReusingLayoutController::UpdateData) { ++updates; });
        next->Setup(screen.GetElement(Rows), {screen.GetElement(Row, 0)});
        // The assignment destroys the former controller after the next one was set up on the same
        // cells. Its end must not take them from the new one, and its callback must be gone: one
        // cell gives one update, not two.
        controller = std::move(next);
    }
    controller->ResetPosition();
    EXPECT_EQ(updates, 1);
}

TEST_F(ReusingList, TenThousandEntriesCostNothingWhileTheyScroll) {
    Fill(10000);
    Scroll(50);
    __sanitizer_install_malloc_and_free_hooks([](const volatile void*, size_t) { ++allocations; }, [](const volatile void*) {});
    // A frame may allocate even when nothing moves, so a run with step 0 gives the measure for the
    // other. A step of 1000 passes nine rows, more than the seven cells, so all of them are bound
    // anew in each frame. The slack of 5 leaves room for buffers that grow once, such as the log,
    // which clear() empties but in practice does not release.
    auto measure = [&](float step) {
        const size_t before = allocations;
        for (int i = 0; i < 100; ++i) {
            rows.Place([&](Placement& place) { place.position.y += step; });
            play.client->world.Frame(1 / 60.0f);
            RowPanel::shown.clear();
        }
        return allocations - before;
    };
    const size_t still = measure(0);
    EXPECT_LE(measure(1000), still + 5);
    EXPECT_EQ(rows.GetChildren().size(), list.GetPanelCount());
}

TEST_F(ReusingList, AGridBelowAHeadInOneContent) {
    ReusingLayoutController tiles;
    std::string shown;
    tiles.RegisterCallback(&screen, [&](ReusingLayoutController::UpdateData update) { shown += std::to_string(update.index) + " "; });
    tiles.Setup(screen, Grid, Tile);
    EXPECT_EQ(screen.GetObject(Grid)->GetChildren().size(), 4u * 7);
    tiles.SetLimited(400);
    tiles.ResetPosition();
    play.Frames(2);
    SceneObject& content = *screen.GetObject(Grid)->GetParent();
    // 400 tiles make 100 lines of 100, below the head of 150.
    EXPECT_EQ(content.GetRect().height, 150 + 100 * 100);
    shown.clear();
    tiles.SetPosition({0, 350});
    play.Frame();
    EXPECT_EQ(shown, "");
    tiles.SetPosition({0, 351});
    play.Frame();
    EXPECT_EQ(shown, "28 29 30 31 ");
    tiles.SetOverridePositionFromIndex(10);
    tiles.ResetPosition();
    play.Frame();
    EXPECT_EQ(tiles.GetPosition().y, 150 + 200);
}

// As when a window is moved to one half of the desktop, or a phone unfolded.
TEST_F(ReusingList, FitsWindowsOfAllShapes) {
    constexpr int Count = 300;
    screen.GetElement(MakeId(SceneId, Type::Canvas, 1)).SetActive(true);
    for (const auto& [layout, pattern, isGrid] :
         {std::tuple(MakeId(SceneId, Type::VerticalLayoutGroup, 2), MakeId(SceneId, Type::CustomButton, 2), false),
          {MakeId(SceneId, Type::GridLayoutGroup, 1), MakeId(SceneId, Type::CustomButton, 3), true}}) {
        ReusingLayoutController cells;
        std::map<int, int> shown;  // by copies
        cells.fitsColumns = isGrid;
        cells.RegisterCallback(&screen, [&](ReusingLayoutController::UpdateData cell) { shown[cell.duplicateIndex] = cell.index; });
        cells.Setup(screen, layout, pattern);
        cells.SetLimited(Count);
        cells.ResetPosition();
        play.Frames(2);
        // Ten lines of 110, so the view starts well inside the content and has items on both sides
        // to lose or repeat.
        cells.SetPosition({0, 1100});
        // Each item that can be seen has one cell, inside the view. Answers the first of them.
        auto look = [&](Vector2 size) {
            const SceneObject& content = *screen.GetObject(layout);
            content.GetParent()->SetActive(false);
            GetScreen(play.client->world).size = size;
            play.Frames(2);
            cells.SetLimited(Count);  // before it is seen again
            content.GetParent()->SetActive(true);
            play.Frames(2);
            const Rect view = content.GetParent()->GetRect();
            std::set<int> seen;
            // shown keeps the last index of every copy, also of those now hidden or out of view,
            // so these are passed over. Coordinates are taken from the middle of the view, hence
            // the comparison with half its size.
            for (const auto& [copy, index] : shown) {
                const SceneObject& cell = *screen.GetObject(pattern, copy);
                const Vector2 middle = ToLocal(*content.GetParent(), Vector2(cell.GetPosition()));
                if (!cell.IsActive() || std::abs(middle.y) > view.height / 2) continue;
                EXPECT_TRUE(seen.insert(index).second) << index;
                EXPECT_LE(std::abs(middle.x) + cell.GetRect().width / 2, view.width / 2 + 1) << index;
                EXPECT_TRUE(isGrid || cell.GetRect().width == view.width) << index;
            }
            // n columns need 110 * n - 10, so the gap is added before dividing: a width of 430
            // gives 440 / 110 = 4. More may be seen than this, since a line cut by the edge counts
            // while its middle is inside.
            const int lines = int(view.height / 110), inLine = isGrid ? int((view.width + 10) / 110) : 1;
            EXPECT_GE(int(seen.size()), lines * inLine) << size.x << "x" << size.y;
            EXPECT_EQ(int(seen.size()), *seen.rbegin() - *seen.begin() + 1);
            return *seen.begin();
        };
        const int first = look({1280, 720});
        // Each shape is compared with the first look and not with the one before, so small shifts
        // cannot add up unseen. A list must keep its first item exactly; in a grid the columns
        // change, and with them the item that begins a line.
        for (const Vector2 size : {Vector2{2400, 1080}, {960, 1080}, {1280, 720}, {1024, 768}, {3440, 1440}, {1280, 720}})
            EXPECT_NEAR(look(size), first, isGrid ? 12 : 0) << size.x << "x" << size.y;
    }
}

TEST_F(ReusingList, AsksForMoreAtItsEnd) {
    std::string shown;
    UIListView view(
        screen, {MakeId(SceneId, Type::ScrollRect, 0), Rows, Row},
        [&](int index, int copy) { shown += std::to_string(index) + "@" + std::to_string(copy) + " "; }, 100);
    int asked = 0;
    std::function<void(int)> answer;
    // Each request is given the number of items so far, and asked adds these up: 10, then 12 more
    // is 22, then 34. The answer is kept and called by hand, which lets the test leave a request
    // open.
    view.callApiAddOffset = [&](int offset, std::function<void(int)> done) {
        asked += offset;
        answer = std::move(done);
    };
    view.SetItemNum(10);
    play.Frames(2);
    EXPECT_EQ(shown, "0@100 1@101 2@102 3@103 4@104 5@105 6@106 ");
    EXPECT_EQ(asked, 0);
    view.SetListPosition(6);
    play.Frames(2);
    EXPECT_EQ(asked, 10);
    answer(12);
    play.Frames(2);
    EXPECT_EQ(view.GetItemNum(), 12);
    EXPECT_EQ(asked, 10);
    view.SetListPosition(8);
    play.Frames(2);
    // Copies are numbered from 100 here, and 11 % 7 = 4, so the last item is in copy 104.
    EXPECT_EQ(view.GetListIndex(104), 11);
    EXPECT_EQ(asked, 22);
    answer = nullptr;  // a request that nobody answers
    play.Frames(2);
    view.SetListPosition(0);
    play.Frames(2);
    view.SetListPosition(8);
    play.Frames(2);
    EXPECT_EQ(asked, 34) << "so it is asked again";
    answer(12);
    view.SetListPosition(0);
    play.Frames(2);
    view.SetListPosition(8);
    play.Frames(2);
    EXPECT_EQ(asked, 34) << "as many as before: that was the end";
}

TEST_F(ReusingList, FliesOnWhenItsRowsTellSomethingNew) {
    UIListView view(screen, {MakeId(SceneId, Type::ScrollRect, 0), Rows, Row}, [](int, int) {}, 100);
    view.SetItemNum(100);
    play.Frames(2);
    screen.GetObject(MakeId(SceneId, Type::ScrollRect, 0))->Get<ScrollRect>()->velocity.y = 2000;
    play.Frames(3);
    const float before = rows.GetPlacement().position.y;
    view.RedrawListView();
    play.Frames(3);
    // Redrawing binds the rows again but leaves position and speed alone, unlike Apply in the test
    // of the throw above.
    EXPECT_GT(rows.GetPlacement().position.y, before + 50);
}

TEST_F(ReusingList, StopsOnAChild) {
    Fill(4);
    SceneObject& view = *screen.GetObject(MakeId(SceneId, Type::ScrollRect, 0));
    auto& center = view.Add<UICenterOnChild>();
    int centered = -1;
    center.onCenter.Add(&screen, [&](int child) { centered = child; });
    center.CenterOn(2, true);
    EXPECT_EQ(centered, 2);
    // Four rows are 430 high, less than the view's 500, and still the child comes to the middle.
    EXPECT_NEAR(rows.GetChildren()[2]->GetPosition().y, view.GetPosition().y, 1);
    // There is no child 99: the call changes nothing and reports nothing.
    center.CenterOn(99, true);
    EXPECT_EQ(centered, 2);

    auto& holder = view.Add<ScrollPositionHolder>();
    holder.holdType = ScrollPositionHolder::HoldType::Bottom;
    play.Frame();
    EXPECT_NEAR(view.Get<ScrollRect>()->GetNormalizedPosition().y, 0, 0.01f);
}

TEST(InfiniteScroll, GoesOnWithAFewItems) {
    Stage stage;
    SceneObject& view = stage.Put(stage.canvas, "View", {0, 0, 100, 200});
    SceneObject& content = stage.Put(view, "Content", {0, 0, 100, 200});
    content.Place([](Placement& place) { place.anchorMin = place.anchorMax = place.pivot = {0, 1}; });
    view.Add<ScrollRect>().content = &content;
    auto& grid = content.Add<GridLayoutGroup>();
    grid.cellSize = {50, 50};
    grid.constraint = GridLayoutGroup::Constraint::Columns;
    std::vector<SceneObject*> items;
    for (int i = 0; i < 13; ++i) items.push_back(&stage.Put(stage.canvas, "Item", {}));

    auto& endless = view.Add<InfiniteScroll>();
    std::map<SceneObject*, int> shown;
    endless.onUpdateItem.Add(Owner::Nobody(), [&](int index, SceneObject& item) { shown[&item] = index; });
    endless.SetItems(items, 15);
    // Two columns of 50 fit the width of 100, and 13 items would leave a line half filled. The
    // call then shows nothing; with 12 there are six whole lines.
    EXPECT_TRUE(shown.empty()) << "they fill no whole lines";
    items.pop_back();
    endless.SetItems(items, 15);
    EXPECT_EQ(content.GetRect().height, 8 * 50);
    auto scrollTo = [&](float y) {
        content.Place([y](Placement& place) { place.position.y = y; });
        stage.Frame();
        std::set<int> seen;
        for (const auto& [item, index] : shown) {
            EXPECT_EQ(item->IsActive(), index < 15);
            EXPECT_EQ(item->GetPlacement().position.y, -50 * float(index / 2 + 1)) << index;
            if (item->IsActive()) seen.insert(index);
        }
        return std::pair(*seen.begin(), *seen.rbegin());
    };
    EXPECT_EQ(scrollTo(90), std::pair(0, 11));
    EXPECT_EQ(scrollTo(200), std::pair(4, 14));
    EXPECT_EQ(scrollTo(0), std::pair(0, 11));
}
