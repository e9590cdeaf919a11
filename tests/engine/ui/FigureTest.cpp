/*
 * Reads figures from text, builds them as scene objects and checks the corners they are painted
 * with. ReadFigure turns the lines and a sheet into a Figure, AddFigure makes its parts children
 * of an object, and one FigureGraphic there paints them together, four corners to a part. Turning,
 * hiding or changing a part therefore shows in the next Paint.
 */
#include "engine/ui/Figure.h"

#include "engine/Resources.h"
#include "engine/draw/Batches.h"
#include "engine/ui/Stage.h"

using namespace Orvane;

// 100 * 100 pixels of four bytes. Only its size matters here, as looks must lie within it.
static const std::shared_ptr<Texture> sheet = std::make_shared<Texture>(100, 100, std::vector<uint8_t>(40000));

// Ten pixels of the sheet make a unit. The text ends with a line break, so a test can append a
// line of its own.
static const char* const text = R"(figure blade
unit 10
radius 0.4
part hand arm 0 -2
  look - 50 0 10 10 5 5
part arm - 1 3
  look - 0 0 10 40 5 0
  look broken 20 0 10 20 5 0
mark core arm 0 0.5 0.25
piece 1 arm hand
)";

TEST(Figure, HasLightAlongItsEdgeWhileItLooksAsUsual) {
    Stage stage;
    AddFigure(stage.canvas, ReadFigure(text + std::string("outline ff8040 0.1\n"), sheet));
    auto& graphic = *stage.canvas.Get<FigureGraphic>();
    const auto count = [&] {
        Batches painter;
        painter.Begin({1280, 720});
        graphic.Paint(painter, {});
        size_t corners = 0;
        for (const auto& batch : painter.GetBatches()) corners += batch.corners.size();
        return corners;
    };
    // Two parts have 8 corners, and the outline adds eight more copies of each. Another look, as
    // set below, goes without them.
    EXPECT_EQ(count(), 8u * 9);
    graphic.look = std::make_shared<Look>(Look{"Figure", {{"gray", {1, 0, 0, 0}}}, nullptr});
    EXPECT_EQ(count(), 8u);
    EXPECT_THROW(ReadFigure(text + std::string("outline red 0.1\n"), sheet), std::runtime_error);
}

TEST(Figure, IsDrawnInOneGoWhereItsPartsStand) {
    Stage stage;
    const Figure figure = ReadFigure(text, sheet);
    EXPECT_EQ(figure.FindMark("core")->radius, 0.25f);
    EXPECT_EQ(figure.pieces, (std::vector<std::vector<std::string>>{{"1", "arm", "hand"}}));
    SceneObject& root = stage.canvas.AddChild("Figure");
    AddFigure(root, figure);
    SceneObject& arm = *root.Find("arm");
    auto& graphic = *root.Get<FigureGraphic>();
    graphic.color = {1, 0, 0, 1};
    const auto draw = [&] {
        Batches painter;
        painter.Begin({1280, 720});
        graphic.Paint(painter, {});
        return painter.GetBatches()[0].corners;
    };
    // Takes a corner back from the world into the figure's own space, so the numbers can be
    // compared with those in the text.
    const auto corner = [&](size_t index) { return root.GetWorldMatrix().Inverse().TransformPoint(draw().at(index).position); };
    // The hand comes first in the text, so it lies behind the arm.
    EXPECT_EQ(draw().size(), 8u);
    // The hand's origin is at 3 - 2 = 1, and half of its 10 pixels lie below: 1 - 0.5.
    EXPECT_NEAR(corner(0).y, 0.5f, 0.001f);
    // The arm hangs from its top edge at 3 and is 40 pixels long: 3 - 4 = -1.
    EXPECT_NEAR(corner(4).y, -1, 0.001f);
    // A quarter turn carries the hand along, from 2 below the arm's origin to 2 beside it.
    arm.SetLocalRotation(Quaternion::FromEuler({0, 0, 90}));
    EXPECT_NEAR(corner(0).x, 1 + 2 - 0.5f + 1, 1.001f);
    arm.Get<FigurePart>()->Show("broken");
    // The broken look is 20 pixels long, so its far end is now 2 beside the arm's origin at 1.
    EXPECT_NEAR(corner(4).x, 1 + 2, 0.001f);
    arm.Find("hand")->SetActive(false);
    EXPECT_EQ(draw().size(), 4u);

    // A copy moves by itself.
    SceneObject& copy = root.Copy();
    copy.Find("arm")->SetActive(false);
    // The original still paints its arm, which shows that the copy has parts of its own.
    EXPECT_EQ(draw().size(), 4u);
}

TEST(Figure, TurnsItsSailsInTheWind) {
    Stage stage;
    AddFigure(stage.canvas, ReadFigure("figure stage\npart mill - 0 0\npart sails mill 1 2\n  look - 0 0 9 9 4 4\n  spin 24\n", sheet));
    for (int i = 0; i < 20; ++i) stage.Frame(0.1f);
    // Twenty frames of 0.1 seconds at 24 degrees a second make 48; the sails turn in place.
    EXPECT_NEAR(48, stage.canvas.Find("mill/sails")->GetPlacement().rotation.ToEuler().z, 0.1f);
    EXPECT_EQ(Vector3(1, 2, 0), stage.canvas.Find("mill/sails")->GetLocalPosition());
}

TEST(Figure, SaysWhichLineIsDamaged) {
    // Among these are a part that hangs on itself, a look that reaches to 90 + 20 = 110 on a sheet
    // 100 wide, one without width, and an unknown word.
    for (const char* line : {"part a", "part a b 0 0", "part a a 0 0", "part a - x", "part a - 0 0\nlook - 90 0 20 10 0 0",
                             "part a - 0 0\nlook - 0 0 0 10 0 0", "hat"})
        EXPECT_THROW(ReadFigure(line, sheet), std::runtime_error) << line;
}

TEST(Figure, ThoseOfTheGameAreWhole) {
    for (const std::string name : {"Aren", "Mosshound", "Orvela", "st_00001"}) {
        const Figure figure = ReadFigure(Resources::Load("picture/figure/" + name + ".txt").value(),
                                         Texture::Decode(Resources::Load("picture/figure/" + name + ".png").value()));
        EXPECT_EQ(figure.pieces.size(), name == "Orvela" ? 3u : 0u);
        // A mark may stand free, but one that names a part must match exactly one.
        for (const Figure::Mark& mark : figure.marks)
            EXPECT_TRUE(mark.part.empty() || std::ranges::count(figure.parts, mark.part, &Figure::Part::name) == 1)
                << name << ' ' << mark.name;
    }
}
