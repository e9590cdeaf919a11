#include <gtest/gtest.h>

#include "Play.h"
#include "net/api/Ant.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "sample/Game.h"
#include "screens/ant/AntTopSceneScript.h"
#include "scenes/AntTop.h"
#include "tables/Scenes.h"

namespace Orvane {
namespace {

using namespace UIElement::AntTop;

// A server whose answers a test decides.
struct AntTop : testing::Test {
    Play play{{"Agreement"}};
    ApiAntEventinfo::Replace info;

    void SetUp() override {
        info.ranking = 12;
        info.score = 34567;
        info.is_finished_beginner_course = true;
        info.battle_minimum_reward_list = {5, 10, 20, 40};
        for (uint32_t id = 1; id <= 5; ++id) info.bonus_card_list.push_back({id, 0});
        info.bonus_card_list.present = true;
        info.ant_event_info = NwoAntEventInfo{.event_id = 1, .state = 1, .end_data = 0, .battle_field = 1, .is_sp = false};
    }

    void Enter() {
        play.ComeHome();
        play.server.Change([this](Sample::Game& game) {
            game.On<ApiAntEventinfo>([this](Sample::Player*, ApiAntEventinfo::Response& reply) { reply.replace = info; });
        });
        play.GoTo(SCENES::AntTop);
        play.IsAt(SCENES::AntTop);
    }
};

TEST_F(AntTop, ShowsItsCourses) {
    Enter();
    play.Wait(1);
    play.Picture("courses");
    play.Tap(Btn_Courses_Course, 1);
    play.Wait(1);
    play.Picture("series");
    play.Tap(Btn_FightSet_BtnCard);
    play.Wait(1);
    play.Picture("cards");
}

}  // namespace
}  // namespace Orvane
