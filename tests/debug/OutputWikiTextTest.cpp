/*
 * Exports the game's texts as XML and reads the written files back. The exporter is a component
 * that works while frames go by, so the test adds it to a running game and waits until its state
 * is no longer Running. It does so twice, first with a folder that is not there and then with a
 * real one.
 */
#include "debug/OutputWikiText.h"

#include "Play.h"
#include "engine/Files.h"
#include "engine/World.h"

namespace Orvane {

TEST(OutputWikiText, WritesWhatPlayersRead) {
    Play play({"CommonDialog"});
    // Each call makes a new exporter. Its folder is set after Add but before Until lets the game
    // go on, so the work must not begin within Add.
    auto exportTo = [&](const std::string& folder) {
        auto& texts = play.client->world.GetLastingScene().AddRoot("Export").Add<OutputWikiText>();
        texts.outputFileDir = folder;
        EXPECT_TRUE(play.Until([&] { return texts.state != OutputWikiText::State::Running; }));
        return texts.state;
    };
    EXPECT_EQ(exportTo(play.folder / "nowhere"), OutputWikiText::State::Failed);
    // An ASSERT, because without the files each check below would fail too.
    ASSERT_EQ(exportTo(play.folder.path), OutputWikiText::State::Done);
    // The pieces hold line breaks and indentation, so the layout of the XML is checked as well.
    // Missions appear twice: once with several conditions, one to a line, and once with none,
    // which gives an empty text element.
    constexpr std::pair<const char*, const char*> parts[] = {
        {"skill", "\n  <SkillTextInfo uid=\"1001\">\n    <text>Cuts one enemy.</text>\n  </SkillTextInfo>\n"},
        {"quest_mission", "<text>Clear by turn 10\nClear without losing a character\nUse element blasts 1 or more times</text>"},
        {"quest_mission", "<QuestMissionTextInfo uid=\"11000100\">\n    <text />\n"},
        {"symbol",
         "<SymbolTextInfo uid=\"200000001\">\n    <levelInfo>\n      <SymbolLevelInfo level=\"1\">\n        <text>Attack +5%.</text>"},
        {"reverserush", "<ReverseRushTextInfo uid=\"1\">\n    <text>Heals every ally.</text>"},
        {"item", "<ItemTextInfo uid=\"600000001\">\n    <text>Your party needs them to become a Morva.</text>"},
    };
    for (const auto& [file, part] : parts) {
        // "item" is read from client_item_text.xml. A file that cannot be read counts as empty and
        // fails the search for its piece.
        const std::string xml = ReadFile(play.folder / ("client_" + std::string(file) + "_text.xml")).value_or("");
        EXPECT_NE(xml.find(part), xml.npos) << file;
        EXPECT_EQ(xml.find("(Error)"), xml.npos) << file;
    }
}

}  // namespace Orvane
