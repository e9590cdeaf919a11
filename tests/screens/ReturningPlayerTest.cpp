// What waits for somebody who has been away.
#include "Play.h"
#include "core/Global.h"
#include "core/TransitionController.h"
#include "data/LocalData.h"
#include "data/LocalSave.h"
#include "engine/Clock.h"
#include "sample/Game.h"
#include "sample/Gifts.h"
#include "scenes/Home.h"
#include "tables/Scenes.h"

using namespace Orvane;

namespace {

// Lets days pass between visits. StayAway moves the clock before it logs in, so that the login
// already belongs to the later day, and clears the gifts after it but before the scene changes, so
// that they do not cover what a test looks for.
struct ReturningPlayer : testing::Test {
    void StayAway(int days) {
        Clock::Advance(days * Sample::Day);
        play.LogIn();
        Global::localData().loginBonusList = {};  // the days' gifts have pages of their own
        Data::LocalSave::Delete(Data::LocalSaveKey::LoginBonus);
        Global::transitionController().ChangeScene(SCENES::HomeNavi);
    }

    Play play{{"Blank"}};
};

}  // namespace

TEST_F(ReturningPlayer, FindsMissionsOfTheirOwn) {
    play.server.announcesMissions = true;
    play.SignIn();
    StayAway(8);
    play.Sees("Come back to Orvane");
    play.Wait(4);
    play.Picture("board-comeback");
    play.Back();
    play.SeesNot("Come back to Orvane");
    play.Wait(1);
    EXPECT_EQ(play.Text(UIElement::Home::TxtLabel_Set01_ComebackCount), "1/5");
    play.Picture("home-comeback");
    StayAway(3);
    play.IsAt(SCENES::Home);
    play.Wait(2);
    EXPECT_FALSE(play.Shows("Come back to Orvane")) << "once is enough";
    // Four times 3 days and the 3 before them make 15 since the missions came, one more than two
    // weeks.
    for (int day = 0; day < 4; ++day) StayAway(3);
    play.IsAt(SCENES::Home);
    play.Wait(1);
    EXPECT_FALSE(play.Shows("1/5")) << "it stays for two weeks";
}

TEST_F(ReturningPlayer, HearsOnceThatAPassHasEnded) {
    constexpr std::string_view Offer = "Renew yours in the shop?";
    // Waits at home for a second, since not seeing the offer means something only after it had
    // time to appear.
    auto comeAfter = [this](int days) {
        StayAway(days);
        play.IsAt(SCENES::Home);
        play.Wait(1);
    };
    play.SignIn();
    // The pass runs for 2 days: the visit after 1 finds it valid, the one on day 3 finds it ended,
    // and the one on day 4 must stay quiet.
    play.server.Change([](Sample::Game& game) { Sample::ExtendPass(game.players.back(), 2); });
    comeAfter(1);
    EXPECT_FALSE(play.Shows(Offer));
    comeAfter(2);
    play.Sees(Offer);
    play.Picture("pass-ended");
    play.Back();
    play.SeesNot(Offer);
    play.Wait(0.5f);
    comeAfter(1);
    EXPECT_FALSE(play.Shows(Offer));
}
