// The courses, with a server whose answers a test decides.
#include <gtest/gtest.h>

#include "Play.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/AntMission.h"
#include "data/LocalData.h"
#include "data/Temporary.h"
#include "engine/ui/Graphics.h"
#include "net/api/Ant.h"
#include "sample/Game.h"
#include "scenes/AntTop.h"
#include "scenes/BackGroundColosseum.h"
#include "screens/ant/AntTopSceneScript.h"
#include "tables/Scenes.h"
#include "ui/element/UIElementManager.h"

namespace Orvane {
namespace {

using namespace UIElement::AntTop;
using State = AntTopSceneScript::State;

// A fixture whose courses page gets its data from `info`. The handler that Enter installs copies
// `info` into the reply at each request, so a test may change it before Enter or between two
// requests, and the next answer carries the change.
struct AntTop : testing::Test {
    Play play;
    ApiAntEventinfo::Replace info;
    std::vector<State> states;  // that it went through

    AntTop() {
        info.ranking = 12;
        info.score = 34567;
        info.is_finished_beginner_course = true;
        info.battle_minimum_reward_list = {5, 10, 20};
        info.bonus_card_list = {{1, 0}, {2, 2}, {3, 0}, {4, 0}, {5, 2}};
        info.ant_event_info = NwoAntEventInfo{.event_id = 1, .state = 1, .end_data = 0, .battle_field = 1, .is_sp = false};
    }

    // The handler goes in after the player has come home and before the page opens, so the page's
    // own request already gets `info`. Calls to Top() need the scene, so they belong after this.
    void Enter() {
        play.ComeHome();
        play.server.Change([this](Sample::Game& game) {
            game.On<ApiAntEventinfo>([this](Sample::Player*, ApiAntEventinfo::Response& reply) { reply.replace = info; });
        });
        play.GoTo(SCENES::AntTop);
        play.IsAt(SCENES::AntTop);
    }
    AntTopSceneScript& Top() { return *Global::sceneController().FindSceneBase<AntTopSceneScript>(SCENES::AntTop); }
    // Polls the page until it is in the given state and notes on the way what it sees. A state is
    // added only when it differs from the last one, so ten frames in Reward give one entry.
    // Changes between two calls of this method, say during a Wait, are not recorded.
    bool Reaches(State state) {
        return play.Until([&] {
            if (states.empty() || states.back() != Top().GetCurrentState()) states.push_back(Top().GetCurrentState());
            return states.back() == state;
        });
    }
    // Writes a series that is under way into `info`: the battles are numbered from 1 and all
    // belong to one course. Fight(2, 4) gives battles 1 and 2 of course 4, so the third is next.
    void Fight(int32_t battles, int32_t course) {
        info.user_ant_info.present = info.user_ant_info.battle_process.present = true;
        for (int32_t i = 1; i <= battles; ++i)
            info.user_ant_info.battle_process.push_back(
                {.battle_count = i, .battle_result = 4, .score = 1000, .avater_character_id = 10000600, .select_cource = course});
    }
};

// The server sends whoever stays over night back to log in anew. A screen that leads home without an answer has no say in that.
TEST_F(AntTop, TellsThatANewDayHasBegun) {
    // The clock stands still before the player signs in, so that the advance below is exactly one
    // day, however long the sign-in takes.
    Clock::StopAt(1'800'000'000);
    play.ComeHome();
    Clock::Advance(Sample::Day);
    // The change is asked of the controller directly, because this journey does not arrive: the
    // message comes up instead, and closing it leads home. The last line then shows that the same
    // page can be reached once the new day has been acknowledged.
    Global::transitionController().ChangeScene(SCENES::AntTop);
    play.Sees("A new day has begun.");
    play.Wait(0.5f);
    play.Tap("Close");
    play.IsAt(SCENES::Home);
    play.GoTo(SCENES::AntTop);
}

// Walks from the courses to a series and its cards and back. The first prize label expects 10, the
// second entry of {5, 10, 20}, and the third expects 0.
TEST_F(AntTop, OffersCoursesAndShowsWhoComes) {
    Enter();
    play.Sees("Run! The prizes are on fire!");
    play.Wait(1);
    play.Picture("courses");
    EXPECT_EQ(play.Text(TxtLabel_Prize_TextPowernum, 0), "×10");
    EXPECT_EQ(play.Text(TxtLabel_Prize_TextPowernum, 2), "×0") << "the server has said nothing of it";
    play.Tap("Over the Roofs");
    const SceneObject* ground =
        UIElementGlobalManager::Instance().GetElement(UIElement::BackGroundColosseum::Canvas_uicomBgSet13).GetSceneObject()->Find("Panel");
    // The first check comes before a frame has passed and the others after one frame more, so a
    // fade that lasts for a single frame fails here as well.
    for (int i = 0; i < 20; ++i, play.Frame()) ASSERT_EQ(ground->Get<CanvasGroup>()->alpha, 1) << "it stays in sight";
    play.Sees("or higher");
    play.Wait(1);
    play.Picture("series");
    EXPECT_FALSE(play.Shows("Retire"));
    play.Tap(Btn_FightSet_BtnCard);
    play.Wait(1);
    play.Picture("cards");
    play.Sees("Played");
    play.Back();
    play.Wait(0.5f);
    play.Back();
    play.Sees("Run!");
    play.Wait(1);
    play.Back();
    play.IsAt(SCENES::Home);
}

// The local choice of course is set to -1, so the course name has to come from the battles in the
// server's answer.
TEST_F(AntTop, GoesOnWhereTheSeriesWas) {
    Fight(2, 4);
    Global::localData().temporary->selectedCourseAtAntTopUI = -1;  // from its last battle
    Enter();
    ASSERT_TRUE(Reaches(State::OnSeriesOfBattle));
    play.Wait(1);
    play.Picture("series-third");
    play.Sees("Perfect Win");
    EXPECT_EQ(play.Text(TxtLabel_Coursebg_TextCourse), "Through the Fire");

    int retired = 0;
    play.server.Change([&](Sample::Game& game) { game.On<ApiAntCourseretire>([&](Sample::Player*, ResponseCore&) { ++retired; }); });
    play.Tap("Retire");
    play.Tap("No");
    play.Wait(1);
    EXPECT_EQ(retired, 0);
    play.Tap("Retire");
    // Emptied before the player confirms, as the page may ask again as soon as it has retired.
    // With the old battles still in the answer it would return to the series.
    info.user_ant_info = {};
    play.Tap("Yes");
    ASSERT_TRUE(play.Until([&] { return retired == 1; }));
    play.Sees("Run!");
    play.IsAt(SCENES::AntTop);
}

// A boost that takes too much stamina is grey. The way to a lower one is not.
TEST_F(AntTop, LeadsToALowerBoost) {
    Enter();
    Global::localData().userData().ant_stamina = 1;
    Global::localData().SetAntBoostNum(3);
    Top().ChooseCourse(3);
    play.Sees("Stamina low");
    play.Wait(1);
    EXPECT_EQ(CombineGroups(*Top().GetObject(Btn_BoostSet_BtnBoostChange)).alpha, 1);
}

// First what the season has earned, then the missions, then the courses.
TEST_F(AntTop, TellsItsNewsFirst) {
    info.ranking_reward_notice = NwoAntRankingRewardNotice{.rank = 3};
    // The server knows the mission at 9 of 10. The battle result below raises it to 10, and that
    // step is what makes it news.
    info.mission_list = {{.uid = 1, .mission_id = 1, .target_value = 10, .progress = 9}};
    play.ComeHome();
    ApiAntBattlefinish::Response battle;
    battle.update.mission_list = {{.uid = 1, .mission_id = 1, .target_value = 10, .progress = 10}};
    ApiAntBattlefinish finish;
    finish.response = &battle;
    Global::localData().antData.missionData->ApplyAntBattlefinish(finish);
    // Enter is not used here, since it would come home first, and the battle result has to be
    // applied between coming home and opening the page.
    play.server.Change([this](Sample::Game& game) {
        game.On<ApiAntEventinfo>([this](Sample::Player*, ApiAntEventinfo::Response& reply) { reply.replace = info; });
    });
    play.GoTo(SCENES::AntTop);
    play.IsAt(SCENES::AntTop);
    ASSERT_TRUE(Reaches(State::Reward));
    play.Wait(1);
    play.Picture("season-reward");
    play.Back();
    ASSERT_TRUE(Reaches(State::MissionClearToSelectCourse));
    play.Wait(2);
    play.Back();
    ASSERT_TRUE(Reaches(State::SelectCourse));
    // Compares the whole list, so an additional state seen on the way fails the test as much as a
    // wrong order does.
    EXPECT_EQ(states, (std::vector{State::Reward, State::MissionClearToSelectCourse, State::SelectCourse}));
}

}  // namespace
}  // namespace Orvane
