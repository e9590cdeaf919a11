// What the courses' top screen shows besides the courses: missions, scores, who comes, and how it went.
#include "Play.h"
#include "core/Global.h"
#include "data/AntMission.h"
#include "data/LocalData.h"
#include "net/api/Ant.h"
#include "scenes/AntMissionDialog.h"
#include "screens/ant/AntMissionDialogSceneScript.h"

using namespace Orvane;

namespace {

constexpr uint32_t Coins = 100'000'004, Gems = 100'000'002;

struct AntParts : testing::Test {
    Play play{{"Blank"}};
    Data::LocalData& player = Global::localData();
    std::string said;
    struct Host : Object, IUsingDetail {
    } host;

    AntParts() { play.SignIn(); }
    std::function<void()> Say(const char* word) {
        return [this, word] { said += word; };
    }
    bool HasSaid(std::string_view words) {
        return play.Until([&] { return said == words; }, 100);
    }
};

}  // namespace

TEST_F(AntParts, StampsTheMissionsThatABattleAccomplished) {
    using namespace UIElement::AntMissionDialog;
    auto mission = [](uint32_t id, const char* text, uint32_t progress, uint32_t target) {
        return NwoAntMission{.mission_id = id, .target_value = target, .reward_item_id = Gems, .reward_item_num = 10, .message_str = text, .progress = progress};
    };
    ApiAntEventinfo::Response news;
    news.replace.present = true;
    news.replace.mission_list = {mission(0, "", 0, 1), mission(2, "Win 3 battles that Chaos has begun", 3, 3), mission(1, "Win 10 battles", 9, 10),
                                 mission(3, "Look in", 0, 0)};
    ApiAntEventinfo info;
    info.response = &news;
    player.antData.missionData->ApplyEventinfo(info);
    AntMissionDialogSceneScript::OpenAntMissionDialog(&host, Say("read "));
    play.Sees("Course Missions");
    play.Wait(0.4f);
    play.Picture("ant-missions");
    EXPECT_EQ(play.Text(Txt_BgMissionGage_TextNum, 0), "9/10");
    play.Back();
    ASSERT_TRUE(HasSaid("read "));

    ApiAntBattlefinish::Response won;
    won.update.present = true;
    won.update.mission_list = {mission(1, "", 10, 10)};
    ApiAntBattlefinish finish;
    finish.response = &won;
    player.antData.missionData->ApplyAntBattlefinish(finish);
    player.antData.missionData->ApplyEventinfo(info);
    ASSERT_TRUE(player.antData.missionData->isExistNewlyCleared);
    AntMissionDialogSceneScript::OpenAntMissionDialog(&host, Say("stamped"));
    play.Sees("10/10");
    play.Wait(1);
    play.Picture("ant-missions-stamped");
    play.Back();  // enough of it
    play.Wait(0.1f);
    play.Picture("ant-missions-skipped");
    EXPECT_EQ(said, "read ");
    play.Back();
    ASSERT_TRUE(HasSaid("read stamped"));
    EXPECT_FALSE(player.antData.missionData->isExistNewlyCleared) << "a mission is told once";
}
