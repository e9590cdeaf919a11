// The summoning, from the rules that its screens share to whole visits.
#include "StartDownloads.h"
#include "TableRows.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "data/ItemUtility.h"
#include "data/LocalData.h"
#include "data/LocalSave.h"
#include "data/MessageUtility.h"
#include "engine/ui/Controls.h"
#include "net/GlobalData.h"
#include "net/api/Gacha.h"
#include "net/api/Home.h"
#include "sample/Game.h"
#include "sample/SampleGame.h"
#include "scenes/CommonGlobalMenu.h"
#include "scenes/CommonHeader.h"
#include "scenes/GachaChoiceList.h"
#include "scenes/GachaMenu.h"
#include "scenes/GachaResult.h"
#include "scenes/GachaSelect.h"
#include "scenes/IconSet.h"
#include "scenes/OutGameBottomMenu.h"
#include "scenes/PlayerDetail.h"
#include "screens/gacha/GachaRoot.h"
#include "screens/gacha/GachaRounds.h"
#include "screens/gacha/GachaUtility.h"
#include "screens/menus/CommonGlobalMenuSceneScript.h"
#include "screens/menus/UICommonController.h"
#include "screens/shop/Shop.h"
#include "tables/Gacha.h"
#include "tables/Item.h"
#include "tables/Scenes.h"
#include "tables/Tutorial.h"
#include "ui/element/UIElementManager.h"

using namespace Orvane;

namespace {

constexpr uint32_t Gems = ITEMNUMERIC::CashPointFree, PaidGems = ITEMNUMERIC::CashPointPaid, Knot = ITEMCONSUMABLE::GachaOnechance,
                   CourseCoin = 500000010;

struct SummoningRules : SampleGame {
    // Sets the number held and does not add to it: the cases below go from 250 tickets to 12 and
    // count on having 12. It changes the player's local data without asking the server.
    static void Own(uint32_t item, int64_t num) {
        NwoItem record;
        record.item_id = item;
        record.num = num;
        Global::localData().UpdateItemData(record);
    }
};

}  // namespace

// A button for ten grows to the most that tickets and prizes allow, in whole tens and up to 100.
// With 57 tickets at 2 each, 28 draws could be paid and 25 prizes are left, which makes 20.
// Switching then goes to 10, to 20, and back to the most, leaving out what would come twice. Below
// ten, the 5 tickets or 3 prizes themselves are the count, yet a single ticket leaves the ten as
// it is.
TEST_F(SummoningRules, DrawsAsManyAsTicketsAndPrizesAllow) {
    const auto visit = std::make_shared<GachaRoot>();
    struct {
        int64_t tickets;
        int32_t cost, prizes;
        std::vector<int32_t> counts;  // at first, and after each switch
    } const cases[] = {{57, 2, 25, {20, 10, 20}},
                       {57, 1, 200, {50, 10, 20, 50}},
                       {250, 1, 200, {100, 10, 20, 100}},
                       {12, 1, 200, {10, 10}},
                       {5, 1, 200, {5, 5}},
                       {57, 1, 3, {3, 3}},
                       {1, 1, 200, {10, 10}}};
    for (const auto& [tickets, cost, prizes, counts] : cases) {
        SCOPED_TRACE(tickets);
        Own(CourseCoin, tickets);
        NwoGachaButton ten;
        ten.ticket_id = int32_t(CourseCoin);
        ten.total_count = 10;
        // The price is given for all ten draws, so the code under test has to find the price of
        // one before it can reckon another count.
        ten.ticket_cost = 10 * cost;
        visit->FirstButtonSetting(ten, prizes);
        EXPECT_EQ(visit->IsSwitchableButton({ten}, prizes), counts[0] != counts[1]) << "what changes nothing is not offered";
        // The first count is that of FirstButtonSetting, each later one that of the switch at the
        // end of the turn before. Price and count are checked together, as they have to change
        // together.
        for (int32_t count : counts) {
            EXPECT_EQ(ten.total_count, count);
            EXPECT_EQ(ten.ticket_cost, count * cost);
            visit->SwitchButtonSetting(ten, prizes);
        }
    }
    // Three tickets for ten draws give no whole price for one, so there is nothing to reckon other
    // counts from.
    NwoGachaButton free;  // what cannot be divided stays
    free.total_count = 10;
    free.ticket_cost = 3;
    visit->FirstButtonSetting(free, 20);
    EXPECT_EQ(free.total_count, 10);
}

// Where free gems are asked for, paid ones count too: 10 + 10 pay 20, 10 + 9 do not. It does not
// work the other way round, so 100 free gems cannot pay a single paid one. For the plain gem price
// one ticket does instead of gems, whereas the types that name both want both. A missing ticket is
// reported as TicketShortage only there; where tickets alone are taken it is CashpointShortage.
TEST_F(SummoningRules, KnowsWhatCanBePaid) {
    using enum GachaUtility::Condition;
    using Cost = GACHAENUMERATION;
    struct {
        int32_t type, cost;
        int64_t free, paid, tickets;
        GachaUtility::Condition expected;
    } const cases[] = {
        {Cost::CostTypeFreeCashPoint, 20, 10, 10, 0, Executable},
        {Cost::CostTypeFreeCashPoint, 20, 10, 9, 0, CashpointShortage},
        {Cost::CostTypeFreeCashPoint, 20, 0, 0, 1, Executable},
        {Cost::CostTypePaidCashPoint, 1, 100, 0, 0, CashpointShortage},
        {Cost::CostTypeTicketOnly, 0, 100, 0, 0, CashpointShortage},
        {Cost::CostTypeTicketOnly, 0, 0, 0, 1, Executable},
        {Cost::CostTypeFreeCashPointAndTicket, 5, 9, 0, 0, TicketShortage},
        {Cost::CostTypeFreeCashPointAndTicket, 5, 4, 0, 1, CashpointShortage},
        {Cost::CostTypePaidCashPointAndTicket, 5, 9, 5, 1, Executable},
    };
    for (const auto& [type, cost, free, paid, tickets, expected] : cases) {
        SCOPED_TRACE(type * 100 + cost);
        Own(Gems, free);
        Own(PaidGems, paid);
        Own(Knot, tickets);
        NwoGachaButton button;
        button.cost_type = type;
        button.cost = cost;
        button.ticket_id = int32_t(Knot);
        EXPECT_EQ(GachaUtility::ConfirmationGachaCondition(button), expected);
    }
}

// The round of a schedule is how many rounds it lasts: 40 has rounds 1 and 2, 300 has 3 to 5.
// Schedule 5 has no number, so it comes last, in spite of its low id, and goes on without end from
// round 6.
TEST_F(SummoningRules, GoesRoundByRound) {
    SetRows(Accessor::GachaSchedule, {{.uid = 5}, {.uid = 40, .round = 2}, {.uid = 300, .round = 3}});
    NwoGachaParam gacha;
    gacha.schedule_id = 5;
    gacha.step = 2;
    gacha.round_count = 6;
    gacha.step_info.present = true;
    // The keys are text, and as text 300 comes before 40. The rounds have to follow the ids as
    // numbers.
    for (const char* key : {"40", "300", "5"}) gacha.step_info.step_dict[key] = {{.step = 1}, {.step = 2}};
    const int32_t schedules[] = {40, 40, 300, 300, 300, 5, 5};
    for (int32_t round = 1; round <= 7; ++round)
        EXPECT_EQ(int32_t(GachaRounds::GetScheduleID(gacha.step_info, round)), schedules[round - 1]) << round;
    EXPECT_EQ(GachaRounds::GetRoundMax(gacha.step_info), GachaRounds::Endless);
    EXPECT_FALSE(GachaRounds::IsLoopRound(gacha.step_info, 5));
    EXPECT_TRUE(GachaRounds::IsLoopRound(gacha.step_info, 6));
    // The next step of a round that is over lies beyond its last, here 2. In the round under way
    // it is the offer's own step, and 0 stands for a round that has not begun.
    EXPECT_GT(GachaRounds::GetRound(gacha, 1).next, 2);  // all of them are over
    EXPECT_EQ(GachaRounds::GetRound(gacha, 6).next, 2);
    EXPECT_EQ(GachaRounds::GetRound(gacha, 7).next, 0);
}

// --- Visits

namespace {

struct Summoning : testing::Test {
    // Three days in every fortnight have an offer of their own; these are others.
    Summoning() {
        // The member play is already built when this body runs, but the clock still has to be set
        // before ComeHome, so that the home screen and its offers belong to the chosen day.
        Clock::StopAt(1'767'225'600 + 7 * 86400);
        // These gifts are what the sums below rest on. With what the player has besides, there are
        // 1,000 gems before the first draw.
        play.furnish = [](Sample::Player& mia, Sample::Gains& gains) {
            mia.Give(Gems, 700, gains);
            mia.Give(CourseCoin, 800, gains);
        };
        play.ComeHome();
        StartDownloads(play);
        MessageUtility::LoadAfterDownload();
    }
    Play play;

    // With 0 no offer is asked for, and the screen opens on its first, "Three Steps". Home is
    // handed over as the place that the back key leads to.
    void Enter(int32_t gacha = 0) {
        GachaRoot::ChangeGachaScene(uint32_t(gacha), SCENES::Home, false);
        play.IsAt(SCENES::GachaSelect);
    }
    // Whatever lies between the answer and the result can be hurried.
    void SeeResult() {
        bool isSkipped = false;
        auto isThere = [&] { return Global::sceneController().currentSceneId == SCENES::GachaResult; };
        EXPECT_TRUE(play.Until([&] {
            // Until asks again and again, so the flag keeps a second tap from following once one
            // has worked. The screen is looked at first, lest something on the result itself be
            // tapped. If the result is already there, this returns at once and waits for no new
            // draw.
            if (!isSkipped && !isThere() && play.Shows("Skip")) isSkipped = play.Tap("Skip");
            return isThere();
        }));
        play.IsAt(SCENES::GachaResult);
    }
    static constexpr int32_t Stone = 3, Chest = 4;
};

}  // namespace

TEST_F(Summoning, ShowsWhatItCostsAndWhatItBrought) {
    using namespace UIElement::GachaSelect;
    Enter();
    play.Sees("Three Steps");
    play.Picture("summon-steps");
    // One step to the right of the first offer lies the Book, the same that Enter(Stone) opens
    // directly.
    play.Tap(Btn_uiGacha01_icomArrowR);
    play.Sees("The Book of Lights");
    play.Wait(0.5f);
    play.Sees("Summon ×10");
    play.Picture("summon-stone");
    play.Tap("Summon ×10");
    play.Sees("Summon for 180 gems?");
    play.Picture("summon-confirm");
    play.Tap("Confirm");
    SeeResult();
    // 1,000 gems less the 180 that the confirmation named.
    EXPECT_EQ(ItemUtility::GetItemCount(Gems), 820);
    play.Sees("\"820\"");  // also there
    play.Sees("Summoning Medal");
    // The notice of the medals lies over the result and has to be touched away before the buttons
    // below can be used.
    play.Tap(UIElement::GachaResult::Btn_uiGachaMedalGet_BtnScreenTouch);
    play.Wait(4);
    play.Picture("summon-result");
    play.Tap("Summon ×10");  // or rather not
    play.Tap("Cancel");
    play.Wait(0.5f);
    // Back from the result leads to the offer that was drawn from, not to the first one, and from
    // there home.
    play.Back();
    play.IsAt(SCENES::GachaSelect);
    play.Sees("The Book of Lights");
    play.Back();
    play.IsAt(SCENES::Home);
}

TEST_F(Summoning, IntroducesItsPrizesAtTheirHighest) {
    Enter(Stone);
    play.Tap(UIElement::GachaSelect::Btn_uiGacha01_BtnIntroduction);
    play.Sees("Prize List");
    play.Wait(0.5f);
    play.Tap(UIElement::GachaChoiceList::Node_Content_Icon, 0);
    // The prize is shown at level 80 of 80 at first. "Highest" is a switch that is on by then, so
    // tapping it turns to the beginning, level 1 of 20.
    play.Sees("80/80");
    play.Picture("summon-introduced");
    play.Tap("Highest");
    play.Sees("1/20");
}

// What stays for three days has the home screen's banner for itself.
TEST_F(Summoning, IsOneBannerAway) {
    // The fixture's clock stands a week into the fortnight, so another week brings the next one
    // and with it the offer. After the extra hour, 71 of its 72 hours are left, which is 2 whole
    // days.
    Clock::Advance(7 * 86400 + 3600);
    ApiHomeNotice home;
    ASSERT_EQ(Send(play, home), 0);
    const auto& banners = home.response->replace.banner_list;
    // Looked for by its link to an offer, as other banners may stand before it.
    const auto banner = std::ranges::find_if(banners, [](const NwoBanner& one) { return one.trans_gacha_id != 0; });
    // An ASSERT and not an EXPECT, because the banner is read right below and the end of the list
    // must not be.
    ASSERT_NE(banner, banners.end());
    Enter(banner->trans_gacha_id);
    play.Sees("Light of Law");
    EXPECT_EQ(play.Text(UIElement::GachaSelect::TxtLabel_LimitedSet_TextRemaining), "2d") << "after \"Ends in\"";
}

TEST_F(Summoning, IsNewEachTimeItComes) {
    constexpr uint32_t Limited = 2;
    // From day 7 this goes to day 14 and then to day 28, each the start of a fortnight, so the
    // same offer comes twice.
    for (const int days : {7, 14}) {
        Clock::Advance(days * 86400);
        // The first answer names the offer as new. The visit in between counts as having seen it,
        // so the second no longer does, until the offer comes again.
        for (const bool isNew : {true, false}) {
            ApiHomeNotice home;
            ASSERT_EQ(Send(play, home), 0);
            EXPECT_EQ(home.response->replace.gacha_decoration.gacha_id == Limited, isNew) << days;
            Enter();
            play.Back();
            play.IsAt(SCENES::Home);
        }
    }
}

TEST_F(Summoning, EmptiesAChest) {
    using namespace UIElement::GachaResult;
    Enter(Chest);
    play.Sees("Chest 1");
    play.Picture("summon-chest");
    std::vector<int32_t> counts;
    // Listens only: the empty return lets the server answer as usual. The count is read from the
    // request itself, which shows what was really asked for.
    play.server.interrupt = [&](const std::string& path, const std::string& body) -> std::optional<std::pair<int, std::string>> {
        if (path == "/api/gacha/execute") counts.push_back(JsonMapper::ToObject<ApiGachaExecute::Request>(body)->count);
        return {};
    };
    play.Tap("Summon ×20");
    play.Tap("Confirm");
    SeeResult();
    play.Picture("summon-chest-result");
    // Hurries the prizes, after which the notices come one by one: first the lucky chance, then
    // the next step. Each has to be closed before the other is seen.
    play.Tap(Btn_uiGachaResult_Hurry);
    play.Sees("Lucky chance ×3 for 60 minutes!");
    play.Tap("Close");
    play.Sees("Step 2 is now open!");
    play.Tap("Close");
    play.Sees("2/2");
    // One request for twenty, not twenty requests: the braces make a list with the single element
    // 20.
    EXPECT_EQ(counts, std::vector{20});
    play.Tap("Summon ×20");  // to the same screen again
    play.Tap("Confirm");
    // SeeResult would be of no use here. The result is already the current screen, so it would
    // return before the new draw has come.
    play.Wait(6);
    play.Sees("Chest 2 is now open!");
    play.Tap("Close");
    // The new chest has to show on the result as well as on the screen below it, which was opened
    // while the first chest was still in use.
    play.Sees("Chest 2");
    play.Back();
    play.IsAt(SCENES::GachaSelect);
    play.Sees("Chest 2");
}

// They are red then, and the colour's marks are not read.
TEST_F(Summoning, CountsCoinsBeyondTheirLimit) {
    SummoningRules::Own(CourseCoin, 10'040);
    Enter(Chest);
    play.Sees("\"10,040\"");
    play.Picture("summon-many-coins");
}

// Comes home by way of the title and does without the fixture, hence its own constant for the
// chest.
TEST(CourseChest, IsExplained) {
    constexpr uint32_t Chest = 4;
    Play play;
    play.ComeHomeFromTitle();
    GachaRoot::ChangeGachaScene(Chest, SCENES::Home, false);
    play.IsAt(SCENES::GachaSelect);
    play.Tap(UIElement::GachaMenu::Btn_BtnGachaOver_BtnInfo);
    play.Sees("Whatever is drawn is gone from the chest.");
    play.Picture("summon-chest-page");
}

// Whatever the server leaves out, the player finds a way on.
TEST_F(Summoning, GoesOnWithoutTheServersHelp) {
    // An answer that is well formed and reports success, but holds no offers. The screen has to
    // open all the same, without buttons, and let the player go back.
    play.server.alters = [](const std::string& path, std::string& answer) {
        if (path == "/api/gacha/catalog") answer = R"({"result_code":"0","replace":{"gacha_list":[]}})";
    };
    Enter();
    play.SeesNot("Summon ×10");
    play.Back();
    play.IsAt(SCENES::Home);
    // The hook stays until it is taken away, and the chest below needs the real catalogue.
    play.server.alters = {};

    Enter(Chest);
    play.Tap("Summon ×20");
    play.Tap("Confirm");
    SeeResult();
    // Set after the draw and before the notices are closed, so the result is already in view when
    // the offers turn out to be empty.
    play.server.alters = [](const std::string& path, std::string& answer) {  // the chest has gone meanwhile
        if (path == "/api/gacha/catalog") answer = R"({"result_code":"0","replace":{"gacha_list":[]}})";
    };
    play.Tap(UIElement::GachaResult::Btn_uiGachaResult_Hurry);
    play.Sees("Lucky chance ×3");
    play.Tap("Close");
    play.Tap("Close");
    play.Wait(1);
    // The way out is tried with the button on the screen here, not with the back key.
    play.Tap(UIElement::GachaMenu::Btn_BtnGachaUnder_ReturnBtn);
    play.IsAt(SCENES::GachaSelect);
}

// The player may try again, but is not kept out by a picture.
TEST_F(Summoning, OpensWithoutAPictureThatNeverComes) {
    play.server.alters = [](const std::string& path, std::string& answer) {
        // The 11 is the length of the text that is found. The catalogue has to contain it:
        // otherwise find gives npos, and replace throws std::out_of_range.
        if (path == "/api/gacha/catalog") answer.replace(answer.find("item/Sulmet"), 11, "EventHarvestFair");
    };
    // Requests to the game's own interface pass, and whatever else is fetched gets a 404, so the
    // picture named above cannot arrive however often it is tried.
    play.server.interrupt = [](const std::string& path, const std::string&) -> std::optional<std::pair<int, std::string>> {
        if (path.starts_with("/api")) return {};
        return std::pair(404, "");
    };
    // Enter is not used, as it expects the screen at once, and here a question comes first. After
    // one failed retry the screen opens without the picture.
    GachaRoot::ChangeGachaScene(Stone, SCENES::Home, false);
    play.Sees("Retry");
    play.Wait(5);
    play.Tap("Retry");
    play.IsAt(SCENES::GachaSelect);
    play.Sees("Summon ×10");
}

// The game ends before the player has seen what was drawn and paid for.
TEST_F(Summoning, ShowsADrawAfterAKill) {
    // The draw is to be found again after the restart, so the account has to outlive it.
    play.KeepAccount();
    // In the first turn the answer is lost, so the game does not know what it drew. In the second
    // it arrives, but the game ends before the result is seen.
    for (bool isAnswered : {false, true}) {
        Enter(Stone);
        play.Tap("Summon ×10");
        play.server.loses = [&](const std::string& path) { return !isAnswered && path == "/api/gacha/execute"; };
        play.Tap("Confirm");
        play.Frames(30);
        // The server has to answer again before the restart, or the start would lack its help as
        // well.
        play.server.loses = {};
        const int64_t gems = ItemUtility::GetItemCount(Gems);
        play.Restart();
        play.StartGame();
        if (!isAnswered) play.Tap("OK");  // the size of the download
        SeeResult();
        // Both turns fit this: without an answer the count was taken before the price came off and
        // is lower now, and with one it had already come off.
        EXPECT_LE(ItemUtility::GetItemCount(Gems), gems);
        play.Wait(6);
        play.Back();
        play.IsAt(SCENES::GachaSelect);
        // Back to the home screen, where the next turn begins.
        play.Back();
    }
}

// Nobody has looked at the chest since, but its next step is told of as ever.
TEST_F(Summoning, OpensAChestsNextStepAfterAKill) {
    play.KeepAccount();
    Enter(Chest);
    play.Tap("Summon ×20");
    // The request reaches the server and the draw takes place; it is the answer that goes missing.
    play.server.loses = [](const std::string& path) { return path == "/api/gacha/execute"; };
    play.Tap("Confirm");
    play.Frames(30);
    play.server.loses = {};
    play.Restart();
    play.StartGame();
    play.Tap("OK");  // the size of the download
    play.IsAt(SCENES::GachaResult);
    // The result still stands at step 1 of 2 when it opens. The step changes only after the
    // notices, in the same order as without a restart.
    play.Sees("1/2");
    play.Tap(UIElement::GachaResult::Btn_uiGachaResult_Hurry);
    play.Sees("Lucky chance ×3");
    play.Tap("Close");
    play.Sees("Step 2 is now open!");
    play.Tap("Close");
    play.Sees("2/2");
}

// Also for whoever hurries its announcement: else the back key leads away beneath it.
TEST_F(Summoning, TellsOfALuckyChanceBeforeItGoesOn) {
    Enter(Chest);
    play.Tap("Summon ×20");
    play.Tap("Confirm");
    SeeResult();
    // The first touch hurries the prizes, the second falls into the announcement that follows
    // them.
    for (int touch = 0; touch < 2; ++touch) {
        play.Tap(UIElement::GachaResult::Btn_uiGachaResult_Hurry);
        play.Wait(0.3f);
    }
    play.Sees("Lucky chance ×3");
    play.Wait(1);
    // The back key closes the notice on top, and the next one has to follow. If it reached the
    // result beneath, the player would leave without hearing of step 2.
    play.Back();
    play.Sees("Step 2 is now open!");
}

// Only the tutorial's first summoning leads on by itself.
TEST_F(Summoning, LeadsToTheResultDuringALesson) {
    Enter(Stone);
    // Written after entering, so the lesson is under way when the draw begins. The draw is from
    // another offer, and its result still has to be reached by the usual way.
    Data::LocalSave::SetUint(Data::LocalSaveKey::TutorialPhaseId, TUTORIALPHASEID::AntGachaPhaseId);
    play.Tap("Summon ×10");
    play.Tap("Confirm");
    SeeResult();
}

// The server has drawn and was paid, but its answer does not say what came.
TEST_F(Summoning, FetchesADrawThatTheAnswerLeftOut) {
    play.KeepAccount();
    Enter(Stone);
    play.server.alters = [](const std::string& path, std::string& answer) {
        // Changes the name of the field and leaves the rest, so the answer reads well but has no
        // results under the name the game looks for. The 17 is the length of that name.
        if (path == "/api/gacha/execute") answer.replace(answer.find("gacha_result_list"), 17, "nothing");
    };
    play.Tap("Summon ×10");
    play.Tap("Confirm");
    play.Sees("To Title");
    // From here on the server tells everything again, so the draw can be fetched at the next
    // start.
    play.server.alters = {};
    play.Wait(0.5f);
    play.Tap("To Title");
    play.IsAt(SCENES::Title);
    play.StartGame();
    play.Tap("OK");  // the size of the download
    SeeResult();
    // Paid once: 1,000 - 180. A second draw in place of the fetched one would leave 640.
    EXPECT_EQ(ItemUtility::GetItemCount(Gems), 820);
}

// Whoever has paid stays to see it, and has the back key again afterwards.
TEST_F(Summoning, KeepsThePlayerUntilTheAnswerComes) {
    Enter(Stone);
    play.Tap("Summon ×10");
    play.server.alters = [](const std::string& path, std::string& answer) {
        if (path == "/api/gacha/execute") answer = R"({"result_code":"?"})";
    };
    // Holds the answer back until End, which gives the test a moment in which the request is at
    // the server and the player still waits.
    Sample::Hold late(play.server, "/api/gacha/execute");
    play.Tap("Confirm");
    EXPECT_TRUE(play.Until([&] { return late.HasCome(); }));
    // Pressed in the midst of waiting, this must not lead away: the question about the answer
    // below still has to appear.
    play.Back();
    play.Frames(30);
    late.End();
    play.Sees("Retry");
    // The answer was spoilt on its way back, after the server had done its work. The retry gets a
    // good one, and the 820 below show that it costs nothing more.
    play.server.alters = {};
    play.Wait(0.5f);
    play.Tap("Retry");
    SeeResult();
    EXPECT_EQ(ItemUtility::GetItemCount(Gems), 820);
    play.Wait(6);
    play.Back();
    play.IsAt(SCENES::GachaSelect);
}

// Who comes to the screen where they are already leaves it as any other.
TEST_F(Summoning, LeavesNothingBehind) {
    Enter(Stone);
    // Asks for the summoning screen from the summoning screen. One press of the back key must then
    // be enough to reach home, with nothing of a second copy left in view.
    UICommonController::Instance().GetAs<CommonGlobalMenuSceneScript>()->OnPressButton(CommonGlobalMenuSceneScript::GachaTop, 0);
    play.Wait(1);
    play.IsAt(SCENES::GachaSelect);
    play.Back();
    play.IsAt(SCENES::Home);
    play.SeesNot("Summon ×10");

    Enter(Chest);
    // The first draw starts from the offer, the second from the result. Each has its own button,
    // though the steps are the same.
    for (uint64_t draw : {UIElement::GachaSelect::Btn_BtnGacha_Draw, UIElement::GachaResult::Btn_BtnGacha_Draw}) {
        play.Tap(draw, 0);
        play.Tap("Confirm");
        play.Wait(5);
        // How many notices come differs between the two draws, so they are closed until none is
        // left.
        while (play.Shows("Close")) {  // what it tells of
            play.Tap("Close");
            play.Wait(1);
        }
        play.IsAt(SCENES::GachaResult);
    }
    // Drawing twice adds no second stop: one step back is the offer, the next is home.
    for (uint32_t screen : {SCENES::GachaSelect, SCENES::Home}) {
        play.Back();
        play.IsAt(screen);
        play.Wait(0.5f);
    }
    play.SeesNot("Prizes Left");
}

// Whoever looks closely at somebody in the profile's list is back in that list, and leaves it as anywhere else.
TEST_F(Summoning, TheProfilesListCanBeLeft) {
    constexpr uint64_t Return = UIElement::OutGameBottomMenu::Btn_uiMainmenu02_ReturnBtn;
    Enter();
    play.Tap(UIElement::CommonHeader::Btn_uiHeader01_Player01001);
    play.Wait(1);
    play.Tap(UIElement::PlayerDetail::Btn_FavoriteSet_chIconSet01);
    play.Sees("Who will greet you?");
    play.Wait(0.5f);
    // A long press on the first icon of the list opens the details, where a tap would choose. The
    // key ties the icon to the list's scene.
    play.Hold(UIElement::IconSet::Btn_uiIconSet01_uiUnitset01, 1, UIElement::Utility::ConvertToKey(SCENES::IconList, 0));
    // The way back, one screen a turn: the details, the list, the profile's page. The same button
    // leaves each, and it has to be wired anew whenever one closes.
    for (const char* shown : {"Stats", "Who will greet you?", "Home Characters"}) {
        play.Sees(shown);
        play.Wait(0.5f);
        play.Tap(Return);
    }
    play.Sees("Three Steps");
}

// Once the medals are counted: what follows them would lie below the shop.
TEST_F(Summoning, SellsGemsOnTheResult) {
    Enter(Stone);
    play.Tap("Summon ×10");
    play.Tap("Confirm");
    SeeResult();
    play.Sees("Summoning Medal");
    play.Tap(UIElement::GachaMenu::Btn_Gem_BtnPlus);
    play.Sees("Handful");
    play.Wait(3);
    // The back key closes the shop that lies on top, and the result must still be there beneath
    // it.
    play.Back();
    play.SeesNot("Handful");
    play.IsAt(SCENES::GachaResult);
}

// Its own buttons lie below those of the menu that has been opened over them.
TEST_F(Summoning, LeadsToOtherScreensByTheMainMenu) {
    Enter(Stone);
    play.Tap(UIElement::CommonGlobalMenu::Tog_uiMainmenu01_BtnMenu);
    play.Wait(0.5f);
    play.Tap(UIElement::CommonGlobalMenu::Btn_Quest_Button);
    play.IsAt(SCENES::Quest);
}

// A late answer may open the packages over the list of prizes.
TEST_F(Summoning, ShowsWhoIsInAPackageAboveThePrizes) {
    Enter();
    play.Tap("Look");
    play.Sees("Prize List");
    // Opened directly in place of the late answer, while the list of prizes is still up.
    ShopRecommendDialog::OpenDialog({});
    play.Tap("For Newcomers");
    play.Wait(1);
    play.Hold(UIElement::IconSet::Btn_uiIconSet01_uiUnitset01, 1, UIElement::Utility::ConvertToKey(SCENES::ShopRecommendDialog, 0));
    play.Sees("Quarryman");
    // The details have to come out above both the packages and the list, which is why the list
    // must no longer be seen.
    play.SeesNot("Prize List");
}

// --- One offer of the test's own

namespace {

// Puts a single offer in place of the server's catalogue and decides what a draw brings. The
// handlers read offer and alters when they are asked, so a test may change both until it enters or
// draws. A test that draws has to set alters, as calling an empty std::function throws.
struct OwnOffer : Summoning {
    NwoGachaParam offer;
    int draws = 0;
    std::function<void(ApiGachaExecute::Response& reply)> alters;

    OwnOffer() {
        offer.gacha_id = 1;
        offer.schedule_id = 20000001;
        NwoGachaButton& one = offer.button_list.emplace_back();
        one.gacha_button_id = one.total_count = 1;
        one.cost_type = GACHAENUMERATION::CostTypeFreeCashPoint;
        // The base has already come home by now, so only the catalogue and the draws asked for
        // later meet these handlers.
        play.server.Change([this](Sample::Game& game) {
            game.On<ApiGachaCatalog>([this](auto*, const auto&, auto& reply) {
                reply.replace.present = reply.replace.gacha_list.present = true;
                reply.replace.gacha_list = {offer};
            });
            game.On<ApiGachaExecute>([this](auto*, const auto& request, auto& reply) {
                ++draws;
                reply.replace.present = reply.update.present = reply.insert.present = true;
                NwoGachaResult& result = reply.replace.gacha_result_list.emplace_back();
                // The first digit of an item's id is its category, which the division brings out.
                result.category = int32_t(Sample::HoneyCake / 100000000);
                result.item_id = Sample::HoneyCake;
                result.num = 1;
                reply.update.item_list = {Sample::MakeItem(Sample::HoneyCake, 1)};
                reply.replace.next_gacha_id = request.gacha_id;
                // Called last, so a test can overwrite anything set above, or refuse the draw by
                // throwing. By then draws already counts this one.
                alters(reply);
            });
        });
    }
    void Draw(uint64_t button = UIElement::GachaSelect::Btn_BtnGacha_Draw) {
        play.Tap(button, 0);
        play.Tap("Confirm");
    }
};

}  // namespace

TEST_F(OwnOffer, TellsOfTheFirstMedals) {
    // The medals come under insert and not under update like the cake, which is how an item
    // arrives that the player did not have before.
    alters = [](auto& reply) { reply.insert.item_list = {Sample::MakeItem(ITEMSTACKEXCHANGE::GachaMedal, 3)}; };
    Enter();
    Draw();
    SeeResult();
    play.Sees("Summoning Medal");
}

// Also to whoever draws again where the result is shown.
TEST_F(OwnOffer, NamesTheChestThatHasOpenedMeanwhile) {
    offer.box_set_no = 3;
    offer.step = 1;
    offer.box_prize_list.emplace_back().item_list = {{.item_id = Sample::HoneyCake, .quantity = 9, .total = 9, .num = 1}};
    alters = [this](auto& reply) {
        // The first draw goes through and opens the result. The second is refused because a new
        // chest has opened, and the message has to name it: the offer's 3 and one more.
        if (draws > 1) throw Sample::Refusal{ApiGachaExecute::ERROR_RELEASE_NEW_BOX_GACHA};
        auto& box = reply.replace.gacha_box_result;
        box.present = true;
        box.gacha_schedule_id = offer.schedule_id;
        box.next_gacha_step = 1;
        // Without a next button the result would have nothing to draw with again.
        box.next_gacha_button = {{.gacha_button_id = 1, .total_count = 1}};
    };
    Enter();
    Draw();
    SeeResult();
    play.Wait(2);
    Draw(UIElement::GachaResult::Btn_BtnGacha_Draw);
    play.Sees("Chest 4 is now open.");
}

TEST_F(OwnOffer, ShowsNoPictureOfAnotherRound) {
    // One round each, so 40 is the first round and 50 the second. Only the step of 40 names a
    // picture.
    SetRows(Accessor::GachaSchedule, {{.uid = 40, .round = 1}, {.uid = 50, .round = 1}});
    offer.schedule_id = 40;
    offer.step = offer.round_count = 1;
    offer.step_info.present = true;
    offer.step_info.step_dict["40"] = {{.step = 1, .resource_name = "character/Mirela"}};
    offer.step_info.step_dict["50"] = {{.step = 1}};
    offer.step_info.button_dict["1"] = offer.button_list;
    Enter();
    using namespace UIElement::GachaSelect;
    // Looks the panel up anew at each call, so it tells the state after the switch as well as
    // before.
    const auto isShown = [] {
        return UIElementGlobalManager::Instance().GetDuplicateElement(Img_StepUp_PanelStepUp, 0).GetSceneObject()->IsActive();
    };
    EXPECT_TRUE(isShown());
    // The second round has no picture, and that of the first must not be left standing in its
    // place.
    play.Tap(Tog_BtnRound_Btn02);
    play.Wait(1);
    EXPECT_FALSE(isShown());
}

TEST_F(OwnOffer, RanksPrizesOnlyWhereTheyAreRanked) {
    for (int32_t id : {10000201, 10000300}) offer.button_list[0].specify_discharge_character_list.emplace_back().char_id = id;
    offer.step = offer.round_count = 1;
    offer.step_info.present = true;
    offer.step_info.step_dict[std::to_string(offer.schedule_id)] = {{.step = 1}};
    offer.step_info.button_dict["1"] = offer.button_list;
    offer.specify_ranking_list = {10000300};
    for (bool isRanked : {true, false}) {
        // The flag becomes a start time of 1 or 0. At 0 no ranking is shown, although the list of
        // ranked characters stays filled.
        offer.specify_ranking_display_start_time = isRanked;
        // Entering again fetches the catalogue again, which is how the change above reaches the
        // screen.
        Enter();
        play.Tap(UIElement::GachaSelect::Btn_StepUp_BtnDesignate, 0);
        play.Sees("Back");
        play.Wait(0.5f);
        EXPECT_EQ(play.Shows("Top Ranks"), isRanked);
        play.Back();
        play.Wait(0.5f);
        play.Back();
        play.IsAt(SCENES::Home);
    }
}

TEST_F(OwnOffer, NamesTheRoundThatComesAgainAndAgain) {
    // Schedule 40 lasts one round. Schedule 5 has no number, so it repeats from the second round
    // on and is named instead of counted.
    SetRows(Accessor::GachaSchedule, {{.uid = 5}, {.uid = 40, .round = 1}});
    offer.schedule_id = 40;
    offer.step = offer.round_count = 1;
    offer.step_info.present = true;
    for (const char* schedule : {"40", "5"}) offer.step_info.step_dict[schedule] = {{.step = 1}};
    offer.step_info.button_dict["1"] = offer.button_list;
    Enter();
    play.Sees("Bonus");
}

// --- What came out of a chest

namespace {

// Plays the showing of a chest's prizes from results made by hand, without any server. It is built
// once the first prize is in view, so a test starts in the midst of the sequence.
struct OpenedChest {
    Play play{{"Blank"}};

    // SIZE_MAX matches no place, so by default no prize is marked as picked up.
    explicit OpenedChest(size_t count, size_t pickUp = SIZE_MAX) {
        play.ComeHome();
        GachaData draw;
        draw.isBoxGacha = true;
        for (size_t i = 0; i < count; ++i)
            draw.gachaResults.push_back(
                {{{.item = std::make_shared<NwoItem>(Sample::MakeItem(Sample::HoneyCake, 1)), .isPickUp = i == pickUp}}});
        GachaRoot::ExecuteGachaStaging(std::move(draw));
        EXPECT_TRUE(play.Until([] { return CountShown() > 0; }));
    }
    static const SceneObject* GetPrize(size_t place) {
        return UIElementGlobalManager::Instance()
            .GetDuplicateElement(UIElement::GachaResult::Node_Content_Prize, int(place))
            .GetSceneObject();
    }
    // Counts from place 0 up to the first that is missing or inactive. This relies on prizes
    // appearing in order: one beyond a gap would not be counted.
    static size_t CountShown() {
        size_t count = 0;
        while (GetPrize(count) && GetPrize(count)->IsActive()) ++count;
        return count;
    }
};

}  // namespace

// Also on slow phones.
TEST(ChestPrizes, AreEachShownForTheirTime) {
    OpenedChest chest(8, 3);
    std::vector<int> lasted;  // in tenths of a second
    // Each turn counts the frames until another prize appears, and gives up after 20.
    for (size_t shown = 1; shown < 8;) {
        int frames = 0;
        // A frame of a tenth of a second is long for a game, so a pause that was counted in frames
        // and not in time would come out wrong.
        do chest.play.Frame(0.1f);
        while (++frames < 20 && OpenedChest::CountShown() == shown);
        lasted.push_back(frames);
        shown = OpenedChest::CountShown();
    }
    lasted.erase(lasted.begin());  // the first one came before the test began to count
    // What is left are the waits after the second prize to the seventh. The fourth, at place 3, is
    // the one picked up, and it stays 8 tenths where the others have 2.
    EXPECT_EQ(lasted, (std::vector{2, 2, 8, 2, 2, 2}));
}

TEST(ChestPrizes, StayInViewAsTheyCome) {
    for (size_t count : {10, 11, 22}) {
        SCOPED_TRACE(count);
        OpenedChest chest(count);
        EXPECT_TRUE(chest.play.Until([&] { return OpenedChest::CountShown() == count; }));
        chest.play.Wait(0.1f);
        // Takes the lower corner of the object's rectangle into world coordinates, so that prize
        // and view can be compared although they have different parents.
        auto getBottom = [](const SceneObject* object) {
            return object->GetWorldMatrix().TransformPoint({object->GetRect().x, object->GetRect().y}).y;
        };
        const SceneObject* view =
            UIElementGlobalManager::Instance().GetElement(UIElement::GachaResult::ScrRect_uiGachaResult_ScrollView).GetSceneObject();
        // Higher is greater here, so the last prize may not reach below the view by more than one
        // unit, which allows for rounding.
        EXPECT_GT(getBottom(OpenedChest::GetPrize(count - 1)), getBottom(view) - 1);
        chest.play.Picture("summon-chest-" + std::to_string(count));
    }
}
