#include "engine/World.h"
#include "ui/animation/Changers.h"

using namespace Orvane;

TEST(Changers, ActAtOnceOrInTheNextFrame) {
    World world;
    SceneObject& object = world.OpenScene("One").AddRoot("Root");
    auto& image = object.AddChild("Image").Add<Image>();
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
