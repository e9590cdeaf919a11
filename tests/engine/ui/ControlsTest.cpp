/*
 * Plays touches, keys and frames on a stage and checks how controls and layouts answer. Taps and
 * drags reach the controls through the stage's input, and handlers write down what the controls
 * report, so both the values and the number of reports are tested. The layout tests place boxes,
 * let a frame or RebuildLayout arrange them and compare the edges and sizes that result. Positions
 * given to Put and to the input count from the bottom left of the stage.
 */
#include "engine/ui/Layout.h"
#include "engine/ui/Stage.h"
#include "engine/ui/TextLayout.h"

using namespace Orvane;

TEST(Controls, AGroupKeepsOneToggleOn) {
    Stage stage;
    auto& group = stage.canvas.Add<ToggleGroup>();
    std::string said;
    Toggle* toggles[2];
    for (int i : {0, 1}) {
        toggles[i] = &stage.Put(stage.canvas, "Toggle", {float(i) * 100, 0, 100, 100}).Add<Toggle>();
        toggles[i]->group = &group;
        // The group is assigned only after the toggle was added, so switching it off and on lets
        // it be enabled once more with its group in place.
        toggles[i]->SetEnabled(false);
        toggles[i]->SetEnabled(true);
        toggles[i]->onValueChanged.Add(Owner::Nobody(), [&said, i](bool on) { said += std::to_string(i) + (on ? "+" : "-"); });
    }
    stage.Tap({50, 50});
    stage.Tap({150, 50});
    // The second tap turned toggle 0 off before it turned 1 on. This third one hits the toggle
    // that is on and changes nothing, as the group must keep one.
    stage.Tap({150, 50});
    EXPECT_EQ(said, "0+0-1+");
    toggles[1]->SetOn(true);
    EXPECT_EQ(said, "0+0-1+") << "only changes are told";
    group.allowsNone = true;
    stage.Tap({150, 50});
    EXPECT_EQ(said, "0+0-1+1-");
}

TEST(Controls, ASliderFollowsTheFinger) {
    Stage stage;
    SceneObject& object = stage.Put(stage.canvas, "Slider", {100, 0, 200, 20});
    SceneObject& fill = object.AddChild("Fill");
    auto& slider = object.Add<Slider>();
    slider.fill = &fill;
    slider.maxValue = 10;
    slider.wholeNumbers = true;
    std::vector<float> values;
    slider.onValueChanged.Add(Owner::Nobody(), [&](float value) { values.push_back(value); });
    // The slider spans x 100 to 300 for 0 to 10. 140 gives 40 / 200 * 10 = 2, 142 gives 2.1 and
    // rounds to 2 again without a report, 200 gives 5, and 900 is held at 10.
    stage.Drag({{140, 10}, {142, 10}, {200, 10}, {900, 10}});
    EXPECT_EQ(values, (std::vector<float>{2, 5, 10}));
    EXPECT_EQ(fill.GetPlacement().anchorMax.x, 1);
}

// A view 300 high onto content 1000 high, which leaves 700 to scroll. The members are built in the
// order they stand in, so view must come before content and list.
struct ListStage : Stage {
    SceneObject& view = Put(canvas, "View", {0, 0, 200, 300});
    SceneObject& content = Put(view, "Content", {0, 0, 200, 1000});
    ScrollRect& list = view.Add<ScrollRect>();
    int clicks = 0;

    ListStage() {
        // Hung by its top left corner at position zero, the content has Top() 0 at the start of
        // the list and 700 at its end.
        content.Place([](Placement& place) {
            place.anchorMin = place.anchorMax = place.pivot = {0, 1};
            place.position = {};
        });
        list.content = &content;
        // The button fills the whole content, so every touch in the list lands on it too and the
        // list has to win the finger from it.
        Put(content, "Button", {0, 0, 200, 1000}).Add<Button>().onClick.Add(Owner::Nobody(), [this] { ++clicks; });
        Frame();
    }
    float Top() const { return content.GetPlacement().position.y; }
};

TEST(Controls, AListScrollsUnderTheFingerAndSwingsOut) {
    ListStage stage;
    EXPECT_EQ(stage.list.GetNormalizedPosition().y, 1);
    stage.Tap({100, 100});
    EXPECT_EQ(stage.clicks, 1);
    stage.Drag({{100, 100}, {100, 120}, {100, 150}, {100, 180}, {100, 210}});
    EXPECT_EQ(stage.clicks, 1) << "the button lets go of a finger that scrolls";
    const float released = stage.Top();
    // The finger travels 110 upwards; the bounds leave 20 to either side.
    EXPECT_GE(released, 90);
    EXPECT_LE(released, 130);
    for (int i = 0; i < 10; ++i) stage.Frame();
    EXPECT_GT(stage.Top(), released + 20);
    stage.input.FingerDown(0, {100, 100});
    stage.Frame();
    // The first frame after the touch lets the list take notice of it; from then on it must stand
    // still.
    const float held = stage.Top();
    stage.Frame();
    EXPECT_EQ(stage.Top(), held) << "a touch stops the swing";
}

TEST(Controls, AListSpringsBackFromItsEnds) {
    ListStage stage;
    // The finger stays down at the end, so the list is still held beyond its start. It was pulled
    // 200 but has moved less than 100.
    stage.Drag({{100, 250}, {100, 230}, {100, 50}}, false);
    EXPECT_LT(stage.Top(), -30);
    EXPECT_GT(stage.Top(), -100) << "it resists";
    stage.input.FingerUp(0, {100, 50});
    for (int i = 0; i < 60; ++i) stage.Frame();
    EXPECT_NEAR(stage.Top(), 0, 0.1f);
    // Zero is the bottom end, 1000 - 300 = 700, where the wheel can then move it no further.
    stage.list.SetNormalizedPosition({0, 0});
    EXPECT_NEAR(stage.Top(), 700, 0.01f);
    stage.input.Scroll({100, 100}, {0, -5});
    stage.Frame();
    EXPECT_NEAR(stage.Top(), 700, 0.01f);
}

TEST(Controls, AFieldTakesWhatItAllows) {
    std::string ended;  // outlives the field, which ends with the stage
    Stage stage;
    SceneObject& object = stage.Put(stage.canvas, "Field", {0, 0, 300, 50});
    auto& label = object.AddChild("Text").Add<PlainText>();
    auto& field = object.Add<InputField>();
    field.textGraphic = &label;
    field.characterLimit = 5;
    field.onEndEdit.Add(Owner::Nobody(), [&](const std::string& text) { ended = text; });
    // Types the text, then presses each key in a frame of its own, so that three times Left moves
    // the caret three places. Returns what the field holds afterwards.
    auto type = [&](std::string_view text, std::initializer_list<Key> keys = {}) {
        stage.input.Type(text);
        stage.Frame();
        for (Key key : keys) stage.input.KeyDown(key), stage.Frame();
        return field.GetText();
    };
    EXPECT_EQ(type("x"), "") << "nobody listens yet";
    stage.Tap({50, 25});
    // The limit counts letters, not bytes: these five take seven bytes in UTF-8.
    EXPECT_EQ(type("größer"), "größe");
    // From the end, three steps left put the caret between r and ö, so Backspace takes the r. The
    // bar in the label marks the caret behind the g.
    EXPECT_EQ(type("", {Key::Left, Key::Left, Key::Left, Key::Backspace}), "göße");
    EXPECT_EQ(label.GetText(), "g|öße");
    field.content = InputField::Content::Digits;
    // Only what is typed is sifted: a and b are dropped, 7 goes in at the caret, and the letters
    // already there stay.
    EXPECT_EQ(type("a7b"), "g7öße");
    // A touch beside the field ends the editing, which reports the text and takes the caret out of
    // the label.
    stage.Tap({600, 600});
    stage.Frame();
    EXPECT_EQ(ended, "g7öße");
    EXPECT_EQ(label.GetText(), "g7öße");
    field.password = true;
    field.SetText("abc");
    EXPECT_EQ(label.GetText(), "***");
    stage.Tap({50, 25});
    type("", {Key::Left});
    EXPECT_EQ(label.GetText(), "**|*") << "nobody beside the player may read it, not even while it is typed";
}

TEST(Controls, AListOfChoicesOpensAndCloses) {
    Stage stage;
    SceneObject& object = stage.Put(stage.canvas, "Choice", {0, 0, 200, 50});
    SceneObject& list = stage.Put(object, "List", {0, 50, 200, 300});
    list.Add<VerticalLayoutGroup>();
    SceneObject& row = stage.Put(list, "Row", {0, 0, 200, 50});
    row.AddChild("Text").Add<PlainText>();
    auto& choice = object.Add<Dropdown>();
    choice.options = {"One", "Two", "Three"};
    choice.list = &list;
    choice.caption = &object.AddChild("Caption").Add<PlainText>();
    // The open list hangs on the canvas and not on the dropdown, so one child more than this count
    // means it is open.
    const size_t closed = stage.canvas.GetChildren().size();
    // A frame runs before the count, so that opening or closing has taken effect.
    auto isOpen = [&] { return stage.Frame(), stage.canvas.GetChildren().size() > closed; };
    stage.Tap({100, 25});
    EXPECT_TRUE(isOpen());
    // The list reaches up to 350 and its rows are 50 high, so the second row spans 250 to 300 and
    // 275 is its middle.
    stage.Tap({100, 350 - 75});
    EXPECT_EQ(choice.GetValue(), 1);
    EXPECT_EQ(choice.caption->GetText(), "Two");
    EXPECT_FALSE(isOpen());
    stage.Tap({100, 25});
    EXPECT_TRUE(isOpen());
    stage.Tap({500, 500});
    EXPECT_FALSE(isOpen()) << "a touch beside it closes it";
    stage.Tap({100, 25});
    // The open list is no child of the dropdown, so it must be closed when its owner is switched
    // off.
    object.SetActive(false);
    EXPECT_FALSE(isOpen()) << "it goes with what it belongs to";
}

TEST(Controls, ValuesCanBeShownWithoutTellingAnybody) {
    Stage stage;
    int told = 0;
    // The handler takes any argument, so one counter serves events that carry a bool, a number or
    // a text.
    auto hear = [&](auto& event) { event.Add(Owner::Nobody(), [&](const auto&) { ++told; }); };
    auto& group = stage.canvas.Add<ToggleGroup>();
    auto &one = stage.canvas.AddChild("One").Add<Toggle>(), &other = stage.canvas.AddChild("Other").Add<Toggle>();
    for (Toggle* toggle : {&one, &other}) {
        toggle->group = &group;
        group.toggles.push_back(toggle);
        hear(toggle->onValueChanged);
    }
    auto& slider = stage.canvas.AddChild("Slider").Add<Slider>();
    auto& field = stage.canvas.AddChild("Field").Add<InputField>();
    auto& choice = stage.canvas.AddChild("Choice").Add<Dropdown>();
    choice.options = {"One", "Two"};
    hear(slider.onValueChanged);
    hear(field.onValueChanged);
    hear(choice.onValueChanged);

    one.SetOnSilently(true);
    // Even without a report the group keeps its rule: this turns the first toggle off.
    other.SetOnSilently(true);
    slider.SetValueSilently(0.5f);
    field.SetTextSilently("a");
    choice.SetValueSilently(1);
    EXPECT_EQ(told, 0);
    EXPECT_FALSE(one.IsOn());
    EXPECT_TRUE(other.IsOn() && slider.GetValue() == 0.5f && field.GetText() == "a" && choice.GetValue() == 1);
    other.SetOn(true), slider.SetValue(0.5f), field.SetText("a"), choice.SetValue(1);
    EXPECT_EQ(told, 0) << "nothing has changed";
    // Five reports: one toggle on, the other off, then slider, field and dropdown.
    one.SetOn(true), slider.SetValue(1), field.SetText("b"), choice.SetValue(0);
    EXPECT_EQ(told, 5) << "both toggles told";
}

static SceneObject& AddBox(SceneObject& parent, Vector2 size) {
    SceneObject& box = parent.AddChild("Box");
    box.SetSize(size);
    return box;
}

// Measures how far the top edge of each active child lies below that of the parent, in the order
// of the children. With the parent's edge at 100, a child at 60 whose edge is 25 above its origin
// gives 15. This holds only for children neither scaled nor turned.
static std::vector<float> GetTops(const SceneObject& parent) {
    std::vector<float> tops;
    for (const SceneObject* child : parent.GetChildren())
        if (child->IsActive()) tops.push_back(parent.GetRect().YMax() - child->GetLocalPosition().y - child->GetRect().YMax());
    return tops;
}

// As the caption of a narrow button: it becomes as small as it must be, and no smaller.
TEST(Texts, ShrinkToTheirPlace) {
    Stage stage;
    auto& text = stage.Put(stage.canvas, "Caption", {0, 0, 70, 36}).AddChild("Text").Add<PlainText>();
    text.GetSceneObject()->Place([](Placement& place) {
        // The text fills the caption, so its room is 70 by 36 for every word.
        place.hasRect = true;
        place.anchorMin = {0, 0}, place.anchorMax = {1, 1};
    });
    text.fits = true;
    text.size = 26;
    for (const char* word : {"Choose", "Enemies", "Unfinished purchases", "999,999+"}) {
        text.SetText(word);
        const TextLayout& layout = text.LayOut();
        EXPECT_LE(layout.size.x, 70.5f) << word;
        EXPECT_LE(layout.size.y, 36.5f) << word;
        // The lower bound catches a text that shrinks more than it needs to.
        EXPECT_GT(layout.letters[0].size, 10) << word;
        EXPECT_FALSE(layout.cutsWord) << word;
    }
}

TEST(Layout, RowsFollowWhatTheyHold) {
    Stage stage;
    SceneObject& column = stage.Put(stage.canvas, "Column", {0, 0, 300, 0});
    auto& group = column.Add<VerticalLayoutGroup>();
    group.padding = {5, 5, 10, 20};
    group.spacing = 4;
    column.Add<ContentSizeFitter>().vertical = ContentSizeFitter::Fit::PreferredSize;
    SceneObject& first = AddBox(column, {100, 50});
    SceneObject& line = AddBox(column, {100, 0});
    line.Add<HorizontalLayoutGroup>();
    // The line's height comes from the box within it, so it must be known before the column can
    // place what follows.
    line.Add<ContentSizeFitter>().vertical = ContentSizeFitter::Fit::PreferredSize;
    SceneObject& inner = AddBox(line, {30, 70});
    AddBox(column, {100, 10});
    stage.Frame();
    // Padding 10 above, then 10 + 50 + 4 = 64 and 64 + 70 + 4 = 138. The last box and the 20 below
    // make 138 + 10 + 20 = 168.
    EXPECT_EQ(GetTops(column), (std::vector<float>{10, 64, 138}));
    EXPECT_EQ(column.GetRect().height, 168);

    inner.SetSize({30, 40});
    stage.Frame();
    EXPECT_EQ(GetTops(column), (std::vector<float>{10, 64, 108}));
    first.SetActive(false);
    stage.Frame();
    // A box that is switched off takes neither room nor spacing: 10 + 40 + 4 = 54, and 54 + 10 +
    // 20 = 84 in all.
    EXPECT_EQ(GetTops(column), (std::vector<float>{10, 54}));
    EXPECT_EQ(column.GetRect().height, 84);
}

// As in a window that becomes narrower.
TEST(Layout, RowsThatFillTheirListGoOnDoingSo) {
    Stage stage;
    SceneObject& column = stage.Put(stage.canvas, "Column", {0, 0, 300, 100});
    column.Add<VerticalLayoutGroup>();
    SceneObject& row = AddBox(column, {0, 50});
    // Anchored to both sides, the row takes its width from the column and not from its own size of
    // 0.
    row.Place([](Placement& place) { place.anchorMin.x = 0, place.anchorMax.x = 1; });
    for (const float width : {300.f, 200.f}) {
        column.SetSize({width, 100});
        stage.Frame();
        EXPECT_EQ(row.GetRect().width, width);
        EXPECT_EQ(row.GetPosition().x, column.GetWorldMatrix().TransformPoint(Vector3(column.GetRect().Center())).x);
    }
}

TEST(Layout, SpareRoomGoesWhereItIsAskedFor) {
    Stage stage;
    SceneObject& line = stage.Put(stage.canvas, "Line", {0, 0, 300, 50});
    auto& group = line.Add<HorizontalLayoutGroup>();
    group.fitsWidth = group.fitsHeight = group.expandsHeight = true;
    SceneObject* boxes[] = {&AddBox(line, {1, 1}), &AddBox(line, {1, 1})};
    boxes[0]->Add<LayoutElement>().preferredSize = {40, 10};
    auto& second = boxes[1]->Add<LayoutElement>();
    second.preferredSize = {60, 10};
    second.flexibleSize = {1, 0};
    stage.Frame();
    EXPECT_EQ(boxes[0]->GetRect().Size(), (Vector2{40, 50}));
    // Of 300, the preferred 40 and 60 leave 200, which go to the only box with a flexible width:
    // 60 + 200 = 260.
    EXPECT_EQ(boxes[1]->GetRect().Size(), (Vector2{260, 50}));
    second.ignoresLayout = true;
    group.align.x = 0.5f;
    RebuildLayout(line);
    // With the second box left out 260 are spare, and half of them lie before the first.
    EXPECT_EQ(boxes[0]->GetLocalPosition().x - boxes[0]->GetRect().width / 2, 130);
}

TEST(Layout, AGridBreaksIntoLines) {
    Stage stage;
    SceneObject& object = stage.Put(stage.canvas, "Grid", {0, 0, 100, 100});
    auto& grid = object.Add<GridLayoutGroup>();
    // Three cells and two gaps are 3 * 30 + 2 * 5 = 100, just the width there is, so the fourth
    // box starts a line at 20 + 5 = 25.
    grid.cellSize = {30, 20};
    grid.spacing = {5, 5};
    for (int i = 0; i < 5; ++i) AddBox(object, {1, 1});
    stage.Frame();
    EXPECT_EQ(GetTops(object), (std::vector<float>{0, 0, 0, 25, 25}));
    grid.constraint = GridLayoutGroup::Constraint::Rows;
    grid.startAxis = GridLayoutGroup::Axis::Vertical;
    RebuildLayout(object);
    // Now two rows are filled downwards first, and five boxes need three columns, again 100 wide.
    EXPECT_EQ(GetTops(object), (std::vector<float>{0, 25, 0, 25, 0}));
    EXPECT_EQ(grid.GetPreferred(LayoutAxis::Horizontal), 100);
}
