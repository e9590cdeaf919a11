// What the home screen says about a pass.
#include "Play.h"
#include "battle/LoginFunctionUtility.h"
#include "core/Global.h"
#include "core/TransitionController.h"
#include "data/LocalData.h"
#include "data/LocalSave.h"
#include "engine/Clock.h"
#include "sample/Game.h"
#include "sample/Gifts.h"
#include "tables/Scenes.h"

using namespace Orvane;

// Moves the clock on by whole days, logs in again through prelogin and login, and reads the home
// screen for the offer to renew a pass. The pass is extended by 2 and the visits fall 1, 3 and 4
// days later, so the offer must appear at the second visit alone.
TEST(PassEnd, IsToldOnce) {
    Play play{{"Blank"}};
    auto comeAfter = [&](int days) {
        Clock::Advance(days * Sample::Day);
        bool isIn = false;
        auto fail = [](int32_t result, std::string_view) { ADD_FAILURE() << result; };
        LoginFunctionUtility::CallApiPrelogin(Owner::Nobody(), [&] { LoginFunctionUtility::CallApiLogin(Owner::Nobody(), [&] { isIn = true; }, fail); }, fail);
        EXPECT_TRUE(play.Until([&] { return isIn; }));
        Global::localData().loginBonusList = {};  // the days' gifts have pages of their own
        Data::LocalSave::Delete(Data::LocalSaveKey::LoginBonus);
        // Home is entered only after the bonuses are gone from memory and from the save, so that
        // none of their pages can lie over the offer.
        Global::transitionController().ChangeScene(SCENES::HomeNavi);
        play.IsAt(SCENES::Home);
        play.Wait(1);
    };
    constexpr std::string_view Offer = "Renew yours in the shop?";
    play.SignIn();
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
