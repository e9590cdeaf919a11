/*
 * Reads scenes written as indented lines and checks the nodes that come of them: their elements,
 * fragments, effect groups and places. Read puts a heading before the lines of a test and hands
 * the reader its words and two functions that look up texts. ReadError does the same but returns
 * the complaint. Where turns a node's anchors into a plain rectangle, so that layouts can be
 * compared as text.
 */
#include "engine/SceneFile.h"

#include <sstream>

using namespace Orvane;

namespace {

// The word in a line, the number of its type and the beginning of its constants. Btn and Button
// share that beginning, so their constants can collide.
constexpr SceneWords::Control Controls[] = {{"Btn", 116, "Btn"}, {"Button", 21, "Btn"}, {"Txt", 20, "Txt"}, {"Img", 18, "Img"}};
constexpr SceneWords::Word Properties[] = {{"size", "number"}, {"align", "left|right"}, {"color", "color"}};
// The second text says what value an effect takes; fade and rise take none.
constexpr SceneWords::Word Effects[] = {{"fade", ""}, {"rise", ""}, {"shows", "text"}};

// The first line names the parameters: look is plain unless told otherwise, title has no default.
// A $ puts a parameter in its place. Loop uses itself, to be caught.
const std::map<std::string, std::string> Fragments = {
    {"Btn",
     "fragment Btn look:plain  @button/$look 200x60  Press 0.1\n"
     "  Label =$text size:20\n"},
    {"Frame",
     "fragment Frame title: @frame 640x400 center\n"
     "  Title =$title top *x60\n"},
    {"Loop", "fragment Loop\n  Inner Loop\n"},
};

SceneFile Read(const std::string& lines) {
    auto scene = [&](const std::string&) { return std::optional("scene 9 Test\n" + lines); };
    auto fragment = [](const std::string& name) {
        auto found = Fragments.find(name);
        return found == Fragments.end() ? std::nullopt : std::optional(found->second);
    };
    return ReadSceneFile("Test", {Controls, Properties, Effects}, scene, fragment);
}

// Gives the text of the error, or an empty one when the scene could be read. Other kinds of
// exceptions go through and fail the test.
std::string ReadError(const std::string& lines) {
    try {
        Read(lines);
    } catch (const std::runtime_error& error) {
        return error.what();
    }
    return "";
}

// Where a node stands on a screen, from the upper left: "x y width height".
std::string Where(const SceneNode& node, Vector2 screen = {1280, 720}) {
    // Anchors are fractions of the screen, to which the size and position are added. Their y
    // counts upward and the position is that of the middle, so the upper edge is the screen's
    // height less the middle less half the node's height.
    const Placement& place = node.placement;
    const Vector2 size = screen * (place.anchorMax - place.anchorMin) + place.sizeDelta;
    const Vector2 middle = screen * ((place.anchorMin + place.anchorMax) * 0.5f) + Vector2(place.position);
    std::ostringstream text;
    text << middle.x - size.x / 2 << ' ' << screen.y - middle.y - size.y / 2 << ' ' << size.x << ' ' << size.y;
    return text.str();
}

}  // namespace

TEST(SceneFile, NumbersAndNamesElements) {
    // Numbers that are written stay, such as Btn#0 and Img#3. The Btns without one get 1, 2 and 3
    // in the order of their lines. A constant is made of the nearest parent and the node, so the
    // second Row1 would give Btn_Row1_Ok again and gets _1 at its end. Btn_7 asks for its own
    // ending.
    SceneFile file = Read(
        "Canvas1\n"
        "  Ok Btn, Img#3\n"
        "  Old Btn#0\n"
        "  Row1\n"
        "    Ok Btn  // a comment\n"
        "  Other\n"
        "    Row1\n"
        "      Ok Button\n"
        "      Ok2 Btn_7\n");
    std::string all;
    // A lambda cannot name itself, so it is handed itself as an argument to go down the tree.
    auto collect = [&](auto& self, const SceneNode& node) -> void {
        for (const SceneElement& element : node.elements)
            all += element.constant + "=" + std::to_string(element.type) + "#" + std::to_string(element.number) + " ";
        for (const SceneNode& child : node.children) self(self, child);
    };
    collect(collect, file.root);
    EXPECT_EQ(all,
              "Btn_Canvas1_Ok=116#1 Img_Canvas1_Ok=18#3 Btn_Canvas1_Old=116#0 Btn_Row1_Ok=116#2 Btn_Row1_Ok_1=21#0 "
              "Btn_Row1_Ok2_7=116#3 ");
}

TEST(SceneFile, FragmentsGiveWhatTheLineDoesNot) {
    SceneFile file = Read(
        "C\n"
        "  A Btn =115\n"
        "  B Btn =\"Go, \\\"now\\\"\" look:big 90x60 Press rise 0.5\n"
        "  D Btn @own\n"
        "  E Frame\n"
        "  F Frame title:\"T\"\n");
    const auto& nodes = file.root.children[0].children;
    EXPECT_EQ(nodes[0].picture, "button/plain");
    // The message goes where the fragment has $text, into the label, and not onto the button
    // itself.
    EXPECT_EQ(nodes[0].message, 0u);
    EXPECT_EQ(nodes[0].children.at(0).message, 115u);
    EXPECT_EQ(*nodes[0].children[0].FindProperty("size"), "20");
    EXPECT_EQ(nodes[1].picture, "button/big");
    EXPECT_EQ(nodes[1].children.at(0).text, "Go, \"now\"");
    // The line's own Press takes the place of the one in the fragment; the two do not add up.
    ASSERT_EQ(nodes[1].groups.size(), 1u);
    EXPECT_EQ(nodes[1].groups[0].effects.at(0).word, "rise");
    EXPECT_EQ(nodes[2].picture, "own");
    // A label whose parameter was not given is left out altogether, as is the title of the frame
    // below.
    EXPECT_TRUE(nodes[2].children.empty()) << "a label without text";
    EXPECT_TRUE(nodes[3].children.empty());
}

TEST(SceneFile, GroupsKeepTheTimesOfTheirEffects) {
    SceneFile file = Read(
        "C Img  In 0.3, Law shows:law\n"
        "  D Img  In fade, ^Out fade 0.2 rise 0.4 +0.1\n"
        "  E  In 0.2, Always fade\n");
    const SceneNode& canvas = file.root.children[0];
    const auto& groups = canvas.groups;
    // Two are written on C. The third is added because D marks its Out with ^, which hands it to
    // the element above.
    ASSERT_EQ(groups.size(), 3u);
    EXPECT_EQ(groups[0].effects.at(0).seconds, 0.3f);
    EXPECT_EQ(groups[1].effects.at(0).value, "law");
    EXPECT_EQ(groups[2].name, "Out") << "for D, which plays along";
    EXPECT_TRUE(groups[2].effects.empty());
    const auto& own = canvas.children[0].groups;
    // D is an element and can play its In itself; only the marked group joins.
    EXPECT_FALSE(own[0].joins);
    EXPECT_TRUE(own[1].joins);
    EXPECT_EQ(own[1].effects.at(0).seconds, 0.2f);
    EXPECT_EQ(own[1].effects.at(0).delay, 0);
    EXPECT_EQ(own[1].effects.at(1).seconds, 0.4f);
    // The time and the delay belong to the effect they follow, so the 0.1 is for rise alone.
    EXPECT_EQ(own[1].effects.at(1).delay, 0.1f);
    // E has no control, so its In joins that of C without a mark, while Always needs nobody to
    // play it and stays its own.
    EXPECT_TRUE(canvas.children[1].groups[0].joins) << "the code does not know E";
    EXPECT_FALSE(canvas.children[1].groups[1].joins);
}

// On a screen of 1640 by 720 the offsets count inward from the edges named: 1400 + 200 + 40
// reaches the right one, 636 + 60 + 24 the lower one. A * takes what the offsets leave on both
// sides, 1640 - 2 * 10 = 1620. With fill, four offsets are left, top, right and bottom.
TEST(SceneFile, PlacesNodes) {
    struct {
        const char *lines, *wide;
    } const cases[] = {
        {"A bottom right 200x60+40+24", "1400 636 200 60"},
        {"A top *x64+10+5", "10 5 1620 64"},
        {"A left 50%x*", "0 0 820 720"},
        {"A center 100x100-20+10", "750 320 100 100"},
        {"A fill +20+20", "20 20 1600 680"},
        {"A fill +10+20+30+40", "10 20 1600 660"},
        {"A\n    B top", "0 0 1640 720"},                    // takes what there is
        {"A 300x50", "670 0 300 50"},                        // without a place: from the top
        {"A =\"text\"", "0 0 1640 40"},
    };
    // The scene lives only until the end of this expression, so Where has to finish its text
    // within it.
    for (const auto& [lines, wide] : cases)
        EXPECT_EQ(Where(Read("C gap:10\n  " + std::string(lines) + "\n").root.children[0].children[0], {1640, 720}), wide) << lines;
}

TEST(SceneFile, LinesUpNodesWithoutAPlace) {
    auto all = [](const std::string& lines) {
        std::string text;
        // Kept in a variable, because the loop goes through nodes inside it.
        const SceneFile file = Read(lines);
        for (const SceneNode& node : file.root.children[0].children) text += Where(node) + " | ";
        return text;
    };
    // A line without a size is 40 high. B holds two of them with 8 between, which makes 88, and D
    // takes the rest down to the padding: 700 - 168 = 532.
    EXPECT_EQ(all("C column gap:10 pad:20\n  A\n  B\n    X\n    Y\n  D *x*\n"), "20 20 1240 40 | 20 70 1240 88 | 20 168 1240 532 | ");
    // B and D share what A and the two gaps leave: (1280 - 100 - 20) / 2 = 580.
    EXPECT_EQ(all("C row gap:10\n  A 100x50\n  B\n  D\n"), "0 335 100 50 | 110 0 580 720 | 700 0 580 720 | ");
    // Together they are 100 + 10 + 200 = 310 wide, so they begin at (1280 - 310) / 2 = 485.
    EXPECT_EQ(all("C row:center gap:10\n  A 100x50\n  B 200x50\n"), "485 335 100 50 | 595 335 200 50 | ");
    // Each gets an equal part of the row and stands in its middle, at 320 and at 960.
    EXPECT_EQ(all("C row:spread gap:0\n  A 100x50\n  B 200x50\n"), "270 335 100 50 | 860 335 200 50 | ");
    EXPECT_EQ(all("C grid:2 gap:0\n  A 100x50\n  B 100x50\n  D 100x50\n"), "0 0 100 50 | 100 0 100 50 | 0 50 100 50 | ");
    // Too much for one column.
    EXPECT_EQ(all("C gap:0\n  A 100x500\n  B 100x500\n"), "270 0 100 500 | 910 0 100 500 | ");
}

// An error names the file and the line, which for a fragment is the fragment's own. Reading goes
// on after a mistake, so the last case gets both of its complaints in one text.
TEST(SceneFile, SaysWhatIsWrongAndWhere) {
    struct {
        const char *lines, *error;
    } const cases[] = {
        {"A Bnt", "scenes/Test:2: unknown word \"Bnt\"; did you mean \"Btn\"?"},
        {"A\n   B", "scenes/Test:3: indent by two blanks below the line above"},
        {"A\n    B", "scenes/Test:3: indent by two blanks below the line above"},
        {"A Btn#1\nB Btn#1", "scenes/Test:3: Btn#1 is taken by scenes/Test:2; leave the number out, or take 0"},
        {"A\n  B Btn\n  B Btn", "scenes/Test:4: the code cannot tell this B from that of scenes/Test:3: rename one"},
        {"A size:big", "scenes/Test:2: write size:number, not \"size:big\""},
        {"A align:top", "scenes/Test:2: write align:left|right, not \"align:top\""},
        {"A Btn lok:x", "scenes/Test:2: nothing here takes \"lok:\""},
        {"A Loop", "fragments/Loop:2: the fragment Loop uses itself"},
        {"A In 0.3", "scenes/Test:2: nobody can play In here: no node above is an element"},
        {"A @$x", "scenes/Test:2: there is no parameter $x"},
        {"A/B", "scenes/Test:2: a name is made of letters, digits and _, not \"A/B\""},
        {"A Bnt\nB =x",
         "scenes/Test:2: unknown word \"Bnt\"; did you mean \"Btn\"?\nscenes/Test:3: write a message's number or a quoted text after \"=\""},
    };
    // Only the beginning is compared, so more complaints may follow the one expected.
    for (const auto& [lines, error] : cases) EXPECT_TRUE(ReadError(lines).starts_with(error)) << ReadError(lines);
    EXPECT_EQ(ReadError(""), "");
}
