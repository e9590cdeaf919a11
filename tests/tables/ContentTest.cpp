#include "TestFolder.h"
#include "core/Singleton.h"
#include "engine/Files.h"
#include "engine/Resources.h"
#include "tables/Accessor.h"
#include "tables/Scenes.h"
#include "tables/TableList.h"

using namespace Orvane;

TEST(ContentTest, EveryTableShipsAndLoads) {
    ManagerStore client;
    Accessor::Load(Accessor::LoadType::Resources);
    ASSERT_TRUE(Accessor::IsLoadComplete());
    EXPECT_EQ(Accessor::Scenes[SCENES::HomeNavi].sceneName, "HomeNavi");
    for (uint32_t scene : {SCENES::BasicUI, SCENES::CommonDialog, SCENES::ErrorDialog, SCENES::CommonDialogAtText})
        EXPECT_EQ(Accessor::Scenes[scene].sceneGroup, Accessor::Scenes[SCENES::Root].sceneGroup) << scene;
}

TEST(ContentTest, SaysWhereContentIsWrong) {
    TestFolder folder;
    for (const TableInfo& table : TableList()) WriteFile(folder / "content/tables/" + std::string(table.name) + ".json", "[]", false);
    auto build = [&](const std::string& table, const std::string& rows) {
        const std::string file = folder / "content/tables/" + table + ".json";
        WriteFile(file, rows, false);
        const std::string program = JoinPath(std::filesystem::path(Resources::Root()).parent_path().string(), "content_builder");
        const int result = std::system((program + " " + (folder / "content") + " " + (folder / "built") + " 2> " + (folder / "log")).c_str());
        WriteFile(file, "[]", false);
        const std::string log = ReadFile(folder / "log").value_or("");
        EXPECT_EQ(result == 0, log.empty());
        return log.substr(std::min(log.size(), file.size() + 2));
    };
    EXPECT_EQ(build("BattleField", R"([{"uid": "Ant", "fileName": "arena"}])"), "");
    EXPECT_EQ(build("BattleField", R"([{"uid": 1}, {"uid": 2, "flieName": "arena"}])"), "row 2: there is no field 'flieName'\n");
    EXPECT_EQ(build("BattleField", R"([{"uid": 3}, {"uid": "Default"}])"), "row 2: uid 3 is taken\n");
    EXPECT_EQ(build("Skill", R"([{"uid": 1, "level": 256}])"), "row 1: level: 256 does not fit\n");
    EXPECT_EQ(build("Skill", R"([{"uid": 1, "next": "emberCut"}])"), "row 1: next: nothing is called 'emberCut'\n");
    EXPECT_EQ(build("SceneGroup", R"([{"label": "COMMON"}])"), "row 1: COMMON belongs to row 2\n");
}
