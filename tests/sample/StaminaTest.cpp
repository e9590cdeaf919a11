// Stamina for items.
#include "SampleGame.h"
#include "data/LocalData.h"
#include "data/PlayerStatus.h"
#include "sample/Player.h"
#include "sample/Tables.h"
#include "tables/Item.h"

using namespace Orvane;

TEST(StaminaItems, BringWhatTheDialogSays) {
    Play play{{"Loading"}};
    play.furnish = [](Sample::Player& mia, Sample::Gains&) { ++mia.state.user_data.rank; };
    play.SignIn();
    const int32_t most = Global::playerStatus()->maxStamina(), before = Global::localData().GetCurrentStamina();
    // Only an odd maximum tells rounding up from rounding down: with 121 the half must be (121 +
    // 1) / 2 = 61, where plain integer division gives 60. With an even one the test stops here.
    ASSERT_EQ(most % 2, 1);
    ApiUserRecovery api;
    api.request = {1, {{Sample::MakeItem(ITEMCONSUMABLE::StaminaHealHalf, 1)}}};
    EXPECT_EQ(Send(play, api), 0);
    EXPECT_EQ(Global::localData().GetCurrentStamina(), before + (most + 1) / 2);
}
