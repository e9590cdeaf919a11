/*
 * Checks files and preferences against a real folder: that a failed write harms nothing, which
 * names are accepted, and that stored values survive both a new start and damage. Each test that
 * writes has its own TestFolder, so none finds what another left.
 */
#include "TestFolder.h"
#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/Preferences.h"

using namespace Orvane;

TEST(Files, AFailedWriteLeavesTheOldFile) {
    TestFolder folder;
    std::string path = folder / "deep/file";
    EXPECT_FALSE(ReadFile(path));
    // The length is given because a plain literal would end at the zero byte; the folder "deep"
    // does not exist yet and has to be made by WriteFile.
    ASSERT_TRUE(WriteFile(path, std::string("a\0b", 3)));
    EXPECT_EQ(ReadFile(path), std::string("a\0b", 3));

    std::filesystem::create_directory(path + ".new");  // nothing can be written beside it
    EXPECT_FALSE(WriteFile(path, "new"));
    EXPECT_EQ(ReadFile(path), std::string("a\0b", 3));
}

TEST(Files, NamesFromOutsideStayInTheirFolder) {
    for (const char* name : {"", ".", "..", "../a", "a/b", "a\\b", "a..b"}) EXPECT_FALSE(IsPlainFileName(name)) << name;
    EXPECT_FALSE(IsPlainFileName(std::string_view("a\0b", 3)));
    EXPECT_TRUE(IsPlainFileName("assetmap.ab"));
}

TEST(Preferences, KeepTypedValuesOverARestart) {
    TestFolder folder;
    // 12 bytes, counting the zero. Blanks, line ends and percent signs mean something in the
    // stored text, so each must be escaped: an unescaped "%41" would come back as something else.
    std::string text("a b\n%41\0=\xe3\x81\x82", 12);
    {
        Preferences preferences(folder / "preferences");
        preferences.SetString("name with blanks", text);
        preferences.SetString("empty", "");
        preferences.SetInt("count", -7);
        preferences.SetFloat("rate", 0.1f);
        preferences.SetInt("gone", 1);
        preferences.Delete("gone");
        ASSERT_TRUE(preferences.Flush());
    }
    // A second object on the same path, made after the first has gone, so the values can only come
    // from the file.
    Preferences preferences(folder / "preferences");
    EXPECT_EQ(preferences.GetString("name with blanks"), text);
    EXPECT_TRUE(preferences.Has("empty"));
    EXPECT_FALSE(preferences.Has("gone"));
    EXPECT_EQ(preferences.GetInt("count"), -7);
    EXPECT_EQ(preferences.GetFloat("rate"), 0.1f);
    EXPECT_EQ(preferences.GetString("count", "other type"), "other type");
}

TEST(Preferences, DamagedLinesCostOnlyThemselves) {
    TestFolder folder;
    WriteFile(folder / "preferences", "i a 1\ni b 1x\ns c %4\ns c\n\nq d 1\ni e 99999999999\ns f %zz\ns last x");
    Preferences preferences(folder / "preferences");
    EXPECT_EQ(preferences.GetInt("a"), 1);
    EXPECT_EQ(preferences.GetString("last"), "x");
    for (const char* name : {"b", "c", "d", "e", "f"}) EXPECT_FALSE(preferences.Has(name)) << name;
    // The seven are b, both lines of c, the empty line, d, e and f; an empty line counts as
    // damaged too.
    EXPECT_EQ(TakeLog().back(), "Preferences: 7 damaged lines left out");
}
