// What each day's login brings, one after another.
#include "scenes/LoginBonus.h"
#include "Play.h"
#include "core/Global.h"
#include "core/TransitionController.h"
#include "data/LocalData.h"
#include "data/LocalSave.h"
#include "engine/Clock.h"
#include "net/GlobalData.h"
#include "sample/Player.h"
#include "tables/Scenes.h"
#include "ui/element/UIElementManager.h"
#include "ui/event/ApplicationResumeManager.h"

using namespace Orvane;
using namespace UIElement::LoginBonus;
using Data::LocalSave, Data::LocalSaveKey;

namespace {

// StartDash gets 2 from its place behind Normal, so a name put between the two would shift it.
enum BonusType { Normal = 1, StartDash, Birthday = 6, Vip = 100 };

// Day i pays (i + 1) * 1000 coins, so an amount on the screen tells the day: a login_count of 4
// goes with "4,000". With days at 0 the reward list stays empty.
NwoLoginBonus MakeBonus(BonusType type, size_t days, int32_t today) {
    NwoLoginBonus bonus;
    bonus.bonus_type = type;
    bonus.login_count = today;
    bonus.title_text_id = 910202;
    for (size_t i = 0; i < days; ++i) bonus.reward_list.push_back(Sample::MakeItem(Sample::Coins, int64_t(i + 1) * 1000));
    return bonus;
}

struct LoginBonus : testing::Test {
    Play play{{"Blank"}};

    // The list goes in after the sign-in and before the change to HomeNavi. From there the tests
    // expect LoginBonus, or Home when nothing in the list can be shown.
    void Give(List<NwoLoginBonus> bonuses) {
        play.SignIn();
        Global::localData().ApplyLoginBonusList(bonuses, true);
        Global::transitionController().ChangeScene(SCENES::HomeNavi);
    }
    // Copies are looked up by their index, the original by its id alone. One that isn't there
    // counts as unseen, because found is tested before its scene object is touched.
    static bool IsSeen(uint64_t element, int copy = Play::Original) {
        const auto& elements = UIElementGlobalManager::Instance();
        const UIElementObject found = copy == Play::Original ? elements.GetElement(element) : elements.GetDuplicateElement(element, copy);
        return found && found.GetSceneObject()->IsActive();
    }
    void Look(const std::string& name) {
        play.Wait(0.8f);
        play.Picture(name);
    }
};

}  // namespace

TEST_F(LoginBonus, IsShownOneAfterAnother) {
    Give({MakeBonus(Normal, 29, 1), MakeBonus(Vip, 1, 1), MakeBonus(Normal, 9, 4)});
    // With 120 days the pass reads "over 100 days" instead of the number.
    GlobalData::Instance().vip_days = 120;
    play.IsAt(SCENES::LoginBonus);  // the first one has more days than a calendar
    play.Sees("Pass: over 100 days");
    Look("login-pass");
    // One bonus is on the screen already, but nothing may be saved while others still wait.
    EXPECT_FALSE(LocalSave::HasKey(LocalSaveKey::LoginBonus));
    play.Tap(Btn_uiLogin01_BtnScreenTouch);
    play.Tap(Btn_uiLogin01_BtnScreenTouch);  // a quick finger skips none
    play.Sees("4,000");
    Look("login-nine");
    std::string stamps, arrows;
    // Nine days make three rows of three. Days 0 to 3 are stamped, today included. The copies 2, 5
    // and 8 show no arrow, since each of them ends its row.
    for (int day = 0; day < 9; ++day) {
        stamps += IsSeen(AnimGrp_PanelSet_getef, day) ? 'x' : '-';
        arrows += IsSeen(Img_PanelSet_arrowpos, day) ? '>' : '.';
    }
    EXPECT_EQ(stamps, "xxxx-----");
    EXPECT_EQ(arrows, ">>.>>.>>.");
    play.Tap(Btn_uiLogin01_BtnScreenTouch);
    play.IsAt(SCENES::Home);
    EXPECT_TRUE(Global::localData().loginBonusList.empty());
}

TEST_F(LoginBonus, LocksNobodyOut) {
    auto unavailable = MakeBonus(StartDash, 7, 3);
    // A banner that can't be found must not hold the bonus back: its third day still shows 3,000,
    // and the two empty ones before it are passed over.
    unavailable.background_image_file_name = "../nowhere,NoSuchBanner";
    Give({MakeBonus(Vip, 0, 1), MakeBonus(Birthday, 0, 1), unavailable});
    play.IsAt(SCENES::LoginBonus);
    play.Sees("3,000");
    play.Tap(Btn_uiLogin01_BtnScreenTouch);
    play.IsAt(SCENES::Home);
    Global::localData().ApplyLoginBonusList({MakeBonus(Vip, 0, 1)}, true);
    Global::transitionController().ChangeScene(SCENES::HomeNavi);
    play.IsAt(SCENES::Home);
}

// For people: calendars of every size.
TEST_F(LoginBonus, FitsItsDays) {
    auto birthday = MakeBonus(Birthday, 1, 1);
    birthday.character_id = 10000300;
    auto anniversary = birthday;
    anniversary.anniversary_flag = true;
    // The order has to match the names in the loop below, or the pictures are filed under the
    // wrong calendar.
    Give({MakeBonus(Normal, 7, 3), MakeBonus(StartDash, 16, 9), MakeBonus(StartDash, 28, 28), birthday, anniversary});
    for (const char* name : {"login-week", "login-sixteen", "login-month", "login-birthday", "login-anniversary"}) {
        play.IsAt(SCENES::LoginBonus);
        play.Wait(0.6f);
        Look(name);
        play.Tap(Btn_uiLogin01_BtnScreenTouch);
        play.Wait(0.5f);
    }
    play.IsAt(SCENES::Home);
}

// False leaves the game open, true brings it back from the background.
struct Overnight : testing::TestWithParam<bool> {};

// The game is left open, or comes back the next day.
TEST_P(Overnight, ANewDayBringsItsGifts) {
    Play play({"Blank"});
    // With false the test asks for nothing itself once the clock has moved, so a short interval
    // lets a poll bring the new day soon.
    play.server.pollingInterval = 5;
    play.ComeHome();
    Clock::Advance(86400);
    if (GetParam()) Global::applicationResumeManager().RequestGetNowOnCurrentScene(SCENES::Home);
    play.Sees("A new day has begun.");
    play.Tap("Close");
    play.IsAt(SCENES::LoginBonus);
}
INSTANTIATE_TEST_SUITE_P(, Overnight, testing::Bool());
