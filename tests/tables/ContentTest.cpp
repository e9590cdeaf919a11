#include "TestFolder.h"
#include "core/MessageFile.h"
#include "core/Singleton.h"
#include "engine/Files.h"
#include "engine/Resources.h"
#include "tables/Accessor.h"
#include "tables/Scenes.h"
#include "tables/TableList.h"
#include "tables/Text.h"

using namespace Orvane;

TEST(ContentTest, EveryTableShipsAndLoads) {
    ManagerStore client;
    Accessor::Load(Accessor::LoadType::Resources);
    ASSERT_TRUE(Accessor::IsLoadComplete());
    EXPECT_EQ(Accessor::Scenes[SCENES::HomeNavi].sceneName, "HomeNavi");
    for (uint32_t scene : {SCENES::BasicUI, SCENES::CommonDialog, SCENES::ErrorDialog, SCENES::CommonDialogAtText})
        EXPECT_EQ(Accessor::Scenes[scene].sceneGroup, Accessor::Scenes[SCENES::Root].sceneGroup) << scene;

    const MessageGroup texts(Resources::Load("message/ja/downloadCommon_ja.msg").value());
    EXPECT_EQ(texts.GetText(Accessor::Tips[TIPS::Default].titleId), "Four elements");
}

TEST(ContentTest, SaysWhereContentIsWrong) {
    TestFolder folder;
    auto write = [&](const std::string& name, std::string_view text) { WriteFile(folder / ("content/" + name + ".json"), text, false); };
    for (const TableInfo& table : TableList()) write("tables/" + std::string(table.name), "[]");
    write("messages/uiCommon", R"({"28 UIBattleWave": "Wave", "No": "No", "29 UIBattleWave": "", "5": "{wiat 5}", "28": ""})");
    write("tables/BattleField", R"([{"uid": 1}, {"uid": 2, "flieName": "arena"}, {"uid": 3}, {"uid": "Default"}])");
    write("tables/PlayBGMSceneTransition", R"([{"sceneId": "Home"}, {"sceneId": 12}])");
    write("tables/SceneGroup", R"([{"label": "COMMON"}])");
    write("tables/Skill", R"([{"uid": 1, "level": 256}, {"uid": 2, "factors": ["emberCut"]}, {"uid": 3, "factors": [0, 7.5]}])");

    const std::string program = std::filesystem::path(Resources::Root()).parent_path() / "content_builder";
    EXPECT_NE(std::system((program + " " + (folder / "content") + " " + (folder / "built") + " 2> " + (folder / "log")).c_str()), 0);
    std::string log = ReadFile(folder / "log").value_or("");
    for (size_t at; (at = log.find(folder.path)) != std::string::npos;) log.erase(at, folder.path.size() + 1);
    EXPECT_EQ(log,
              "content/tables/BattleField.json: row 4: uid 3 is taken\n"
              "content/tables/SceneGroup.json: row 1: COMMON belongs to row 2\n"
              "content/tables/BattleField.json: row 2: there is no field 'flieName'\n"
              "content/tables/PlayBGMSceneTransition.json: row 2: sceneId: table Scenes has no row 12\n"
              "content/tables/Skill.json: row 1: level: 256 does not fit\n"
              "content/tables/Skill.json: row 2: factors: nothing is called 'emberCut'\n"
              "content/tables/Skill.json: row 3: factors: a number is expected, not 7.5\n"
              "content/messages/uiCommon.json: 'No': it does not begin with a number\n"
              "content/messages/uiCommon.json: '29 UIBattleWave': code knows no text by this number and name\n"
              "content/messages/uiCommon.json: '28': it stands there twice\n"
              "content/messages/uiCommon.json: message 5: there is no code {wiat}\n");
}
