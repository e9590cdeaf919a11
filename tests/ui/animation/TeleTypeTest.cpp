/*
 * Checks how a typewriter raises a label's count of visible letters over time, where tags are not
 * counted.
 */
#include "ui/animation/TeleType.h"

#include "engine/World.h"
#include "engine/ui/Graphics.h"

using namespace Orvane;

TEST(TeleType, WritesLetterByLetter) {
    World world;
    SceneObject& object = world.OpenScene("One").AddRoot("Text");
    auto& text = object.Add<TextLabel>();
    text.SetText("<b>a  b</b>c");
    auto& typewriter = object.Add<TeleType>();
    typewriter.waitTime = 0.1f;
    typewriter.visibleStartCharacterIndex = 1;
    auto write = [&] {
        std::string seen;
        for (int i = 0; i < 5; ++i) {
            // Notes the count before time passes. The two frames make 0.11 seconds, just over
            // waitTime, so a round adds one step.
            seen += std::to_string(text.visibleCharacters);
            world.Frame(0.05f);
            world.Frame(0.06f);
        }
        return seen;
    };
    world.Frame(0);
    EXPECT_EQ(write(), "12345");
    typewriter.isLoop = true;
    EXPECT_EQ(write(), "51234") << "from its beginning";
    typewriter.onlyVisibleCharactor = true;
    // From 1 the count jumps to 4, past the two blanks.
    EXPECT_EQ(write(), "51451") << "blanks take no time";
}
