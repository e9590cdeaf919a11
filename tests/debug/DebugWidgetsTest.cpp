/*
 * Exercises small parts that debug screens are built of: a number field with bounds, a list of
 * toggles and the names in lists. The first two stand on a bare Stage with controls made by hand,
 * and only the names need a running Play.
 */
#include "debug/DebugWidgets.h"

#include "../engine/ui/Stage.h"
#include "Play.h"
#include "data/Character.h"

namespace Orvane {

TEST(DebugWidgets, ANumberStaysWithinItsBounds) {
    Stage stage;
    auto& field = stage.canvas.AddChild("Field").Add<InputField>();
    auto& label = stage.canvas.AddChild("Label").Add<PlainText>();
    DebugIndexCounter counter(field, label);
    counter.SetRange(1, 5);
    counter.SetMaxValue();
    counter.Increment();
    EXPECT_EQ("5", field.GetText());
    // The value is held within 1 to 5 but the label is not: 9 counts as 5 and still reads 9, and
    // an empty field counts as 1.
    const std::tuple<const char*, int32_t, const char*> typed[] = {{"9", 5, "9"}, {"3", 3, "3"}, {"3x", 3, "3"}, {"", 1, ""}};
    for (const auto& [text, value, shown] : typed) {
        field.SetText(text);
        counter.OnUpdateValue();
        EXPECT_EQ(value, counter.currentValue) << text;
        EXPECT_EQ(shown, label.GetText()) << text;
    }
}

TEST(DebugWidgets, RowsAreTickedOneByOneOrTogether) {
    for (bool isSingle : {false, true}) {
        Stage stage;
        SceneObject& rows = stage.canvas.AddChild("Rows");
        rows.Add<ToggleGroup>().allowsNone = true;
        auto& base = rows.AddChild("Row").Add<Toggle>();
        base.GetSceneObject()->AddChild("Name").Add<PlainText>();
        base.GetSceneObject()->SetActive(false);
        ScrollViewManager list(base, isSingle);
        int changes = 0;
        list.selectedPostProcess = [&] { ++changes; };
        list.Setup({{7, "seven"}, {8, "eight"}, {9, "nine"}});
        stage.Frame();
        list.toggleList[2]->SetOn(true);
        list.toggleList[0]->SetOn(true);
        EXPECT_EQ(isSingle ? (std::vector<uint32_t>{7}) : (std::vector<uint32_t>{9, 7}), list.selectedList);
        // In single mode, ticking 7 also unticks 9, which is a change of its own: on, off, on
        // makes 3. Otherwise both stay, in the order they were ticked.
        EXPECT_EQ(isSingle ? 3 : 2, changes);
        EXPECT_EQ("eight", list.toggleList[1]->GetSceneObject()->GetBelow<TextGraphic>()->GetText());
        list.Setup({});
        EXPECT_TRUE(list.selectedList.empty());
    }
}

TEST(DebugWidgets, ListsNameCharacters) {
    Play play({"CommonDialog"});
    const Data::Character unit(10000300, 1, 1, 0);
    // The uid 10000300 shows as 100003:00, and false leaves out the first part. Only the ending is
    // compared, as the name stands in front.
    EXPECT_TRUE(NameInList(unit, true).ends_with("[100003:00:Law]")) << NameInList(unit, true);
    EXPECT_TRUE(NameInList(unit, false).ends_with("[00:Law]")) << NameInList(unit, false);
}

}  // namespace Orvane
