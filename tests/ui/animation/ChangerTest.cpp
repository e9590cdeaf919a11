/*
 * Checks components that give a text, a picture or a look a new value. Execute applies the change
 * at once and tells onFinished, whereas enabling the component leaves the change to the next
 * frame, after which it switches itself off. A changed text must also reach the layout around it.
 */
#include "engine/World.h"
#include "engine/ui/Layout.h"
#include "ui/animation/Changers.h"

using namespace Orvane;

TEST(Changers, MakeRoomForTheirText) {
    World world;
    SceneObject& list = world.OpenScene("One").AddRoot("List");
    list.Place([](Placement& place) { place.hasRect = true, place.sizeDelta = {200, 500}; });
    list.Add<VerticalLayoutGroup>().fitsHeight = true;
    SceneObject& line = list.AddChild("Line");
    line.Place([](Placement& place) { place.hasRect = true, place.sizeDelta = {200, 20}; });
    line.Add<PlainText>().SetText("One line");
    // Lets the layout settle on one line, so that the height taken next is a fair start.
    for (int i = 0; i < 2; ++i) world.Frame(0);
    const float before = line.GetRect().height;
    auto& change = line.Add<ChangeText>();
    change.to = "One\nTwo\nThree\nFour";
    change.Execute();
    world.Frame(0);
    EXPECT_GT(line.GetRect().height, before * 2);
}

TEST(Changers, ActAtOnceOrInTheNextFrame) {
    World world;
    SceneObject& object = world.OpenScene("One").AddRoot("Root");
    auto& image = object.AddChild("Image").Add<Image>();
    // The picture is hidden, and the changers on its parent must find it all the same.
    image.GetSceneObject()->SetActive(false);

    auto& changeSprite = object.Add<ChangeSprite>();
    changeSprite.to = std::make_shared<Sprite>();
    auto& changeLook = object.Add<ChangeMaterial>();
    changeLook.to = std::make_shared<Look>();
    int ends = 0;
    changeLook.onFinished.Add(&object, [&] {
        if (++ends == 1) changeLook.Execute();  // tells nobody again
    });
    world.Frame(0);
    // Adding a changer does not run it: a frame has passed and the picture is untouched.
    EXPECT_FALSE(image.sprite);

    changeLook.Execute();
    EXPECT_EQ(image.look, changeLook.to);
    EXPECT_EQ(ends, 1);
    changeLook.Execute();
    EXPECT_EQ(ends, 2);
    changeSprite.SetEnabled(true);
    world.Frame(0);
    EXPECT_EQ(image.sprite, changeSprite.to);
    EXPECT_FALSE(changeSprite.IsEnabled());
}
