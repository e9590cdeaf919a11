/*
 * Starts the game on content whose Skill table is cut in half and checks that the player gets an
 * error with a way to the title.
 */
#include "Play.h"
#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/Resources.h"
#include "tables/Accessor.h"
#include "tables/Scenes.h"

using namespace Orvane;

TEST(Boot, TellsOfADamagedTableAndGoesToTheTitle) {
    TestFolder folder;
    const std::filesystem::path damaged = folder / "content";
    const std::filesystem::path whole = std::filesystem::absolute(Resources::Root());
    std::filesystem::create_directory(damaged);
    // Links everything but the tables, which are copied below, so that overwriting Skill leaves
    // the real content as it was.
    for (const auto& entry : std::filesystem::directory_iterator(whole))
        if (entry.path().filename() != "table") std::filesystem::create_symlink(entry.path(), damaged / entry.path().filename());
    std::filesystem::copy(whole / "table", damaged / "table");
    std::filesystem::create_directory_symlink(whole.parent_path() / "world", folder / "world");  // the server's
    std::string skills = *Resources::Load("table/Skill");
    skills.resize(skills.size() / 2);
    ASSERT_TRUE(WriteFile((damaged / "table/Skill").string(), skills));
    Resources::SetRoot(damaged.string());
    {
        Play play;
        play.Sees("An unexpected error has occurred.");
        EXPECT_FALSE(Accessor::IsLoadComplete());
        play.Tap("To Title");
        play.SeesNot("An unexpected error has occurred.");
        play.IsAt(SCENES::Title);
    }
    // The block above ends Play first, so the root does not change under a running game.
    Resources::SetRoot("");
    TakeLog();
}
