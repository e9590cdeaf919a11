/*
 * Checks the arithmetic of lists and layouts, and touch actions that wait for their phase.
 * ScrollStage has a window 250 high with a list in it, and records each row that is filled as its
 * number, an @ and half the index of the copy used. ScrollTo moves the content, runs a frame and
 * returns only what was filled since, so an empty answer means that the copies were left alone.
 */
#include "engine/ui/Layout.h"
#include "ui/ScreenStage.h"
#include "ui/event/OrvaneTouch.h"
#include "ui/layout/FlexScrollController.h"
#include "ui/layout/LayoutUtility.h"

using namespace Orvane;

namespace {

struct ScrollStage : ScreenStage {
    uint64_t row = Put("Row", {0, 0, 200, 100}), line = Put("Line", {0, 0, 200, 20});
    uint64_t view = Put("View", {0, 0, 200, 250});
    SceneObject& content = canvas.Find("View")->AddChild("Content");
    FlexScrollController& list = canvas.Find("View")->Add<FlexScrollController>();
    std::string shown;

    ScrollStage() {
        content.Place([](Placement& place) {
            // The content hangs from its upper left corner, so it grows downwards and a positive y
            // scrolls towards later rows.
            place.anchorMin = place.anchorMax = place.pivot = {0, 1};
            place.sizeDelta = {200, 0};
        });
        Open();
        list.Init(*screen, content, {{row, 100}, {line, 20}}, 3, 15);
        list.updateNode = [this](int index, const UIElementObject& copy) {
            shown += std::to_string(index) + "@" + std::to_string(copy.GetDuplicateIndex() / 2) + " ";
        };
    }
    std::string ScrollTo(float y) {
        content.Place([&](Placement& place) { place.position.y = y; });
        Frame();
        return std::exchange(shown, {});
    }
};

}  // namespace

TEST(FlexScroll, ShowsWhatIsSeenWithAFew) {
    ScrollStage stage;
    stage.list.AddList({{0, 10}, {0, 11, 40}, {0, 12}, {0, 13}});
    // Each row takes its height and a gap of 15, and one has 40 extra: 4 * 115 + 40 = 500.
    EXPECT_EQ(stage.content.GetRect().height, 500);
    EXPECT_EQ(stage.ScrollTo(0), "10@0 11@1 ");
    EXPECT_EQ(stage.ScrollTo(0), "");
    EXPECT_EQ(stage.ScrollTo(100), "12@0 ") << "the first row has gone, though its edge still touches the view";
    const UIElementObject copy = stage.screen->GetElement(stage.row, 0);
    // Row 12 begins at 100 + 15 + 40 + 100 + 15 = 270 in the content. Scrolled by 100 in a window
    // 250 high, its upper edge is at 80.
    EXPECT_EQ(copy.GetPos().y + 100, 250 + 100 - 270);
    EXPECT_EQ(stage.list.GetLogIndex(0), 12);
    stage.list.RemoveList(0);
    EXPECT_EQ(stage.content.GetRect().height, 385);
    // Removing a row moves the others, so all that are seen are filled afresh, including 12, which
    // was shown before.
    EXPECT_EQ(stage.ScrollTo(100), "11@0 12@1 13@2 ");
    stage.list.InsertList(3, {1, -1});
    stage.list.InsertList(4, {1, -1});
    // There is no row 9, so nothing changes. Each line added above takes 20 + 15 = 35.
    stage.list.RemoveList(9);
    EXPECT_EQ(stage.content.GetRect().height, 385 + 2 * 35);
    EXPECT_EQ(stage.ScrollTo(300), "13@0 -1@1 -1@2 ");
    stage.list.RemoveList(4);
    EXPECT_EQ(stage.content.GetRect().height, 385 + 35);
    stage.canvas.Find("View")->SetSize({200, 700});
    EXPECT_EQ(stage.ScrollTo(0), "11@0 12@1 13@2 -1@3 ") << "a higher window needs more";
}

TEST(FlexScroll, ScrollsThousandsOfRowsWithTheSameFew) {
    ScrollStage stage;
    std::vector<FlexScrollListItem> items;
    for (int i = 0; i < 10000; ++i) items.push_back({0, i});
    stage.list.AddList(items);
    size_t objects = 0;
    for (int frame = 0; frame < 100; ++frame) {
        // Each step is far longer than the window, so no row stays in sight and every copy must be
        // used again. The last step, 1089000, still lies within the 1150000 of the list.
        stage.ScrollTo(float(frame * 11000));
        if (frame == 10) objects = stage.content.GetChildren().size();
    }
    EXPECT_EQ(stage.content.GetChildren().size(), objects);
    EXPECT_LE(objects, 3u);
}

TEST(LayoutUtility, CountsWhatFitsIntoTheMask) {
    ScreenStage stage;
    stage.Put("View", {0, 0, 330, 500});
    stage.canvas.Find("View")->Add<RectMask>();
    const uint64_t column = stage.Put<VerticalLayoutGroup>("View/Column", {0, 0, 300, 1000});
    const uint64_t grid = stage.Put<GridLayoutGroup>("View/Grid", {0, 0, 300, 1000});
    const uint64_t row = stage.Put("Row", {0, 0, 100, 100}), thin = stage.Put("Thin", {0, 0, 1, 1});
    stage.canvas.Find("View/Column")->Get<VerticalLayoutGroup>()->spacing = 10;
    auto& cells = *stage.canvas.Find("View/Grid")->Get<GridLayoutGroup>();
    cells.startAxis = GridLayoutGroup::Axis::Vertical;
    cells.spacing = {10, 10};
    cells.constraintCount = 3;
    stage.Open();
    auto count = [&](uint64_t group, uint64_t child) {
        return LayoutGroupUtility::CalcShowableNumInLayoutGroup(stage.screen->GetElement(group), stage.screen->GetElement(child));
    };
    // A row and its spacing take 110, so four fit into 500, and three more are added as a reserve.
    EXPECT_EQ(count(column, row), 3 + 4);
    EXPECT_EQ(count(column, thin), 0);
    // Cells run downwards in threes. Three columns of 110 fit into 330, which makes 9, and three
    // columns in reserve make 9 more.
    EXPECT_EQ(count(grid, row), 9 + 9);
    // Row is no layout group, so there is nothing to count.
    EXPECT_EQ(count(row, row), 0);
}

TEST(TouchActions, RunOnceInTheirPhase) {
    ScreenStage stage;
    stage.Open();
    TouchActionContainer actions;
    std::string said;
    actions.Add(Touch::Phase::Began, [&] {
        said += "a";
        // Added while the actions of this phase run, it has to wait for the next Update; otherwise
        // an action that adds itself again would never end.
        actions.Add(Touch::Phase::Began, [&] { said += "c"; });
    });
    const int removed = actions.Add(Touch::Phase::Began, [&] { said += "x"; });
    actions.Add(Touch::Phase::Began, [&] { said += "b"; });
    actions.Remove(removed);
    // No finger is down yet, so this runs nothing and uses nothing up.
    actions.Update();
    stage.input.FingerDown(0, {1, 1});
    stage.Frame();
    actions.Update();
    EXPECT_EQ(said, "ab");
    // No frame has passed, so the touch is still in its first phase: c runs now, while a and b are
    // already spent.
    actions.Update();
    EXPECT_EQ(said, "abc");
}
