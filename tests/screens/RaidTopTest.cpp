// Evenings at the raids: what roams, who fights it, and what becomes of it.
#include "scenes/RaidTop.h"
#include "LeaveResult.h"
#include "Play.h"
#include "StartDownloads.h"
#include "TableRows.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/ItemUtility.h"
#include "data/LocalData.h"
#include "engine/Clock.h"
#include "net/GlobalData.h"
#include "sample/Game.h"
#include "scenes/BattleUI.h"
#include "scenes/CallRescue.h"
#include "scenes/ConfirmationDialog.h"
#include "scenes/MorvaMemberSelect.h"
#include "scenes/RaidQuickBattleDialog.h"
#include "scenes/Result.h"
#include "scenes/StaminaRecoveryDialog.h"
#include "tables/Item.h"
#include "tables/Morva.h"
#include "tables/Scenes.h"
#include "ui/element/UISceneBase.h"

using namespace Orvane;
using namespace UIElement::RaidTop;

namespace {

using Answer = std::optional<std::pair<int, std::string>>;

// Plays the raid screen through the sample server with the clock under the tests' control. The
// constructor fixes the time before anything is loaded; a test then comes home, enters the raids
// and moves the clock to make hunts, days and seasons end. Some tests hook the server to script a
// reply or to note what was asked. News is mostly told on entry, so many tests go home and enter
// again to hear it.
struct RaidTop : testing::Test {
    Play play{{"CommonDialog"}};  // hidden, so that pictures show the stage
    Data::LocalData& player = Global::localData();

    // The end dates in the scripted replies are reckoned from this second: 1800009999 is 9999
    // seconds later.
    RaidTop() { Clock::StopAt(1'800'000'000); }
    void Enter() { play.GoTo(SCENES::RaidTop); }
    // Asks the raid scene itself, so it may be called only while that scene exists. The copy
    // selects one of the repeated elements of a list, counted from 0.
    UIElementObject Get(uint64_t element, int copy = Play::Original) const {
        return Global::sceneController().FindSceneBase<UISceneBase>(SCENES::RaidTop)->GetElement(element, copy);
    }
};

}  // namespace

// A whole evening: a giant is found, struck, and left to those who answer the call; later comes the news.
TEST_F(RaidTop, AnEveningWithTheHunt) {
    play.ComeHome();
    StartDownloads(play);
    play.Wait(1);
    play.Tap("RAID");
    play.IsAt(SCENES::RaidTop);
    // It stands, whatever the battle's luck.
    play.server.Change([](Sample::Game& game) { game.players.front().raids.entries.at(0).level += 5; });
    play.Wait(1);
    play.Picture("raid-top");
    play.Tap(Btn_Plate_BtnHistory, 0);
    play.Sees("has found it");
    play.Wait(0.5f);
    play.Picture("raid-log");
    play.Tap(Btn_LogSet_BtnClose);
    play.Wait(0.5f);
    play.Tap(Btn_Plate_BtnDetail, 0);
    play.Wait(1.5f);
    play.Picture("raid-situation");
    play.Back();
    play.Wait(1);
    play.Tap("Relief");
    play.Wait(0.5f);
    play.Picture("raid-relief");
    play.Tap("Discover");
    play.Wait(0.5f);
    play.Tap(Btn_QuickSet_BtnQuick);
    play.Wait(1);
    play.Picture("raid-quick");
    play.Tap(Btn_Content_Plate, 0);
    play.Wait(0.5f);
    play.Picture("raid-quick-chosen");
    // During the quick choice a tap on a plate marks the giant; outside it the same button leads
    // to FriendSelect. So the choice is left before the plate is tapped again.
    play.Back();
    play.Wait(1);
    EXPECT_TRUE(play.Text(TxtLabel_Period_Text).starts_with("Ends in "));
    play.Tap(Btn_Content_Plate, 0);
    play.IsAt(SCENES::FriendSelect);
    play.Tap("Go Alone");
    play.Tap(UIElement::ConfirmationDialog::Btn_Dialog_BtnDECIDE);
    play.Sees("Fight!");
    play.Wait(1);
    play.Picture("raid-battle");
    play.Tap(UIElement::BattleUI::Tog_SystemSet02_BtnSystem02);  // it fights by itself
    // A whole battle runs here, hence a limit far above the 150 that the steps of the result get
    // below.
    play.Until([&] { return play.client->world.FindScene("Result"); }, 30000);
    play.Wait(4);
    play.Picture("raid-result");
    while (!play.Until([&] { return play.Shows("BtnRescueset"); }, 150) && play.Shows("Result")) play.Back();
    // The loop above goes back through the result step by step, but stops as soon as the button
    // for the rescue shows, so that this tap finds it.
    play.Tap(UIElement::Result::Btn_BtnRescueset_BtnNEXT);
    play.Sees("Anyone");
    play.Wait(0.5f);
    play.Tap(UIElement::CallRescue::Tog_panelSet_ToggleBulk);
    play.Tap(UIElement::CallRescue::Btn_uiRescue01_BtnNEXT);
    play.Wait(1);
    play.Tap(UIElement::CallRescue::Btn_uiRescue01_BtnScreenTouch);
    play.IsAt(SCENES::RaidTop);
    play.Sees("Mia struck it");
    play.Wait(0.5f);
    play.Picture("raid-top-after");

    // Five hours end the hunt. The news comes with the next entry, so the player goes home and
    // enters again.
    Clock::Advance(5 * 3600);
    play.Back();
    play.IsAt(SCENES::Home);
    Enter();
    play.Sees("The Hunt Is Over");
    play.Wait(1);
    play.Picture("raid-end");
    play.Back();
    play.Wait(1);
    play.IsAt(SCENES::RaidTop);

    Clock::Advance(7 * 86400);  // the season ends with a day, whose successor comes first
    play.Sees("A new day has begun.");
    play.Wait(0.5f);
    play.Back();
    play.IsAt(SCENES::Home);
    Enter();
    play.Sees("Raid Ranking Reward");
    play.Wait(1);
    play.Picture("raid-reward");
    // The notices lie behind each other: closing the ranking's reward uncovers the reset of the
    // stage rank.
    play.Back();
    play.Sees("Stage Rank Reset");
    play.Wait(0.5f);
    play.Back();
    play.Wait(0.5f);
    // Reaching FriendSelect proves that no notice covers the list any more and that the new season
    // has a giant to fight.
    play.Tap(Btn_Content_Plate, 0);
    play.IsAt(SCENES::FriendSelect);
}

// Each season has its own place to spend what the hunt has brought.
TEST_F(RaidTop, TheSeasonsRewardsAreOneTouchAway) {
    play.ComeHome();
    StartDownloads(play);
    const std::pair<uint32_t, const char*> places[] = {
        {SCENES::Shop, "Morva Exchange"}, {SCENES::Shop, "Event Exchange"}, {SCENES::GachaSelect, "The Book of Lights"}};
    // Each pass is one season, so the order of the places is the order in which the seasons follow
    // each other.
    for (auto [scene, text] : places) {
        Enter();
        play.Wait(1);
        // Just the first four letters of the text go into the picture's name, such as "Morv" or
        // "Even".
        play.Picture("raid-season-" + std::string(text, 4));
        play.Tap(Btn_EventSet_BtnExchange);
        play.IsAt(scene);
        play.Sees(text);
        play.Wait(1);
        play.Picture("raid-rewards-" + std::string(text, 4));
        play.GoTo(SCENES::Home);
        Clock::Advance(7 * 86400);
        // The clock has moved a week, and logging in again starts the next pass with fresh data.
        play.LogIn();
    }
}

// The party that the player has chosen for raids is the server's to keep, but only once the screen has shown it.
TEST_F(RaidTop, RemembersTheRaidsParty) {
    play.ComeHome();
    GlobalData::Instance().using_party_number_raid = 3;
    std::string kept, eventInfo;
    play.server.interrupt = [&](const std::string& path, const std::string& body) {
        // Appended, not assigned, so a second request would show up in the comparison. The cut
        // drops whatever precedes party_no in the body.
        if (path == "/api/party/setuse") kept += body.substr(body.find("party_no"));
        // While eventInfo is empty the sample server answers; once it is set, its text replaces
        // that answer.
        return path == "/api/raid/geteventinfo" && !eventInfo.empty() ? Answer(std::pair(200, eventInfo)) : Answer();
    };
    Enter();
    play.Tap(Btn_QuickSet_BtnQuick);
    play.Wait(0.5f);
    // One step to the right of party 3, hence the 4 that is expected below.
    play.Tap(Btn_PartyNameSet_IconArrowR);
    play.Wait(0.5f);
    play.Back();
    play.Wait(0.5f);
    play.Back();
    play.IsAt(SCENES::Home);
    EXPECT_EQ(kept, R"(party_no":4,"use":2})");

    eventInfo = R"({"result_code":"9999","control_code":3,"title":[0,1234],"text":[0,1236]})";
    // Asked of the controller directly, since the refused reply keeps the player at home and the
    // scene is never reached.
    Global::transitionController().ChangeScene(SCENES::RaidTop);
    play.IsAt(SCENES::Home);
    eventInfo = R"({"result_code":"1","control_code":3,"title":[0,1234],"text":[0,1236]})";  // the event is over
    Global::transitionController().ChangeScene(SCENES::RaidTop);
    play.Tap("Close");
    play.IsAt(SCENES::Home);
    // Neither refused entry has shown the raids, so no further request to keep a party may have
    // been sent.
    EXPECT_EQ(kept, R"(party_no":4,"use":2})");
}

// What the server turns away comes back; without any battle nothing has changed.
TEST_F(RaidTop, SettlesSeveralAtOnce) {
    play.ComeHome();
    std::vector<MORVACONSTANT> constants(Accessor::MorvaConstant.begin(), Accessor::MorvaConstant.end());
    // At a price of 2, the 5 cores checked below pay for two battles, though there is stamina for
    // 3 and three giants are listed. This is why the choice ends at 2/2.
    std::ranges::find(constants, MORVACONSTANT::QuickBattleItemAmountUsed, &MORVACONSTANT::uid)->value = 2;
    SetRows(Accessor::MorvaConstant, constants);
    ASSERT_EQ(ItemUtility::GetItemCount(ITEMSTACK::MorvaCore), 5);
    player.userData().raid_stamina = 3;
    // The last change is now, so no time has passed that could count towards recovery and raise
    // the 3.
    player.userData().raid_stamina_last_change_time = int32_t(Clock::UnixSeconds());

    auto plate = [](int id) {
        return R"({"end_date":1800009999,"detail_info":{"morva_rank":2,"main_core_param":{"character_id":30001700,"hp":5,"max_hp":9}},"morva_id":)" +
               std::to_string(id) + "}";
    };
    // One giant of the player's own list, 77, and two that await relief, 88 and 89.
    std::string eventInfo =
        R"({"result_code":"0","replace":{"raid_event_info":{"event_name":"The Hunt","end_date":1800009999},"normal_morva_list":[)" +
        plate(77) + R"(],"rescue_morva_list":[)" + plate(88) + "," + plate(89) + "]}}";
    std::string refused = R"({"morva_type":140100,"morva_rank":2})", choice, asked;
    // The texts are captured by reference, so what the test changes in them between two fights is
    // in the next reply.
    play.server.interrupt = [&](const std::string& path, const std::string& body) {
        if (path == "/api/raid/quick" || path == "/api/home/notice" || path == "/api/raid/geteventinfo")
            asked += path.substr(path.rfind('/')) + " ";
        // Noted in asked above before it is answered, so the order of the requests can be compared
        // as one string.
        if (path == "/api/raid/geteventinfo") return Answer(std::pair(200, eventInfo));
        if (path != "/api/raid/quick") return Answer();
        choice = body.substr(body.find("morva_id_list"));
        return Answer(std::pair(
            200, R"({"result_code":"0","replace":{"rejection_list":{"morva_rejection_list":[)" + refused +
                     R"(],"before_refund_raid_stamina":1,"refund_raid_stamina":3,"refund_item":{"item_id":600000001,"num":4}}}})"));
    };
    Enter();
    // Chooses 77, then 88 and 89 under "Relief". The third is one more than can be paid and must
    // not be taken, so the request names the first two. The list of requests starts empty on each
    // call.
    auto fight = [&] {
        asked = "";
        play.Tap(Btn_QuickSet_BtnQuick);
        play.Wait(0.5f);
        play.Tap(Btn_Content_Plate, 0);
        play.Tap("Relief");
        play.Tap(Btn_Content_Plate, 0);
        play.Tap(Btn_Content_Plate, 1);
        play.Sees("Selected: 2/2");
        play.Picture("quick-choice");
        play.Tap(Btn_QuickSet_BtnStart);
        play.Wait(0.5f);
        play.Picture("quick-check");
        play.Tap(UIElement::RaidQuickBattleDialog::Btn_Content01_BtnDECIDE);
        play.Sees("Quick Battle Failed");
        play.Wait(0.5f);
        play.Picture("quick-refused");
        play.Tap(UIElement::RaidQuickBattleDialog::Btn_Content02_BtnNext);
    };

    fight();  // one is turned away
    EXPECT_TRUE(choice.starts_with(R"(morva_id_list":[{"morva_id":77,"is_rescue":false},{"morva_id":88,"is_rescue":true}],"party_no":)"))
        << choice;
    // Two were chosen and one was refused, so one battle was fought and has a result.
    EXPECT_TRUE(play.Until([&] { return play.client->world.FindScene("Result"); }));
    play.Wait(1);
    // Puts the news of an ended hunt in front of the list of reliefs, for the reply that is
    // fetched after the result.
    eventInfo.insert(eventInfo.find("\"rescue"), R"("entrant_result":[{"creator_user_name":"Ann","score":5}],)");
    LeaveResult(play);
    play.Sees("The Hunt Is Over");
    play.Wait(0.5f);
    play.Back();
    play.Sees("Your Morva");
    // The order matters: the battle, then the notice from home, then the event's state, from which
    // the news above was read.
    EXPECT_EQ(asked, "/quick /notice /geteventinfo ");

    // The right side is built first, so one refusal becomes two, as many as were chosen.
    refused += "," + refused;  // nobody is left
    fight();
    play.Sees("Your Morva");
    play.Sees("The Hunt");
    play.IsAt(SCENES::RaidTop);
    play.Wait(1);
    EXPECT_EQ(asked, "/quick ");
}

// Who recovers in the middle of the choice sees that more can be fought.
TEST_F(RaidTop, ARecoveryUncoversTheOthers) {
    // With 3 taken away, what remains is enough for one giant, so choosing the first covers the
    // second.
    play.furnish = [](Sample::Player& mia, Sample::Gains&) { mia.AddRaidStamina(-3); };
    play.ComeHome();
    Enter();
    play.Tap("Relief");
    play.Tap(Btn_QuickSet_BtnQuick);
    play.Wait(0.5f);
    play.Tap(Btn_Content_Plate, 0);
    // Looked up on each call, because the cover has to be gone after the recovery. Copy 1 is the
    // second plate.
    auto isCovered = [&] { return Get(CanvasGroup_Plate_Cover, 1).GetSceneObject()->IsActive(); };
    EXPECT_TRUE(isCovered());
    play.Tap(Btn_StaminaSet_BtnPlus);
    play.Tap(UIElement::StaminaRecoveryDialog::Btn_Dialog_BtnDECIDE);
    play.Tap(UIElement::StaminaRecoveryDialog::Btn_Dialog_BtnCloses_1);
    play.Wait(1);
    play.Picture("quick-recovered");
    EXPECT_FALSE(isCovered());
}

// Whoever presses back all the time still hears of everything: it is told once.
TEST_F(RaidTop, TheImpatientMissNoNews) {
    play.ComeHome();
    const std::string missions =
        R"("special_mission_list":[{"mission_id":1,"target_value":3,"progress":3,"state":1,"reward_item_id":100000004,"reward_item_num":5,"message":910101}])";
    // One reply brings a finished hunt, a ranking reward, a change of stage rank and a mission
    // that stands in both replace and update.
    play.server.interrupt = [&](const std::string& path, const std::string&) {
        if (path != "/api/raid/geteventinfo") return Answer();
        return Answer(std::pair(200, R"({"result_code":"0","replace":{"raid_event_info":{"event_name":"The Hunt","end_date":1800009999},)"
                                     R"("entrant_result":[{"creator_user_name":"Ann"}],"before_stage_rank":2,"total_stage_rank_exp":100,)"
                                     R"("suppression_ranking_reward_notice":{"rank":1,"score_point":5,"reward":[]},)" +
                                         missions + R"(},"update":{)" + missions + "}}"));
    };
    Global::transitionController().ChangeScene(SCENES::RaidTop);
    ASSERT_TRUE(play.Until([] { return Global::sceneController().currentSceneId == SCENES::RaidTop; }));
    // The condition itself presses back each time it is tried. It ends with the last notice or
    // when the scene is left, and the check after it tells the two apart.
    EXPECT_TRUE(play.Until([&] {
        play.Back();
        return play.Shows("Stage Rank Reset") || Global::sceneController().currentSceneId != SCENES::RaidTop;
    }));
    play.Sees("Stage Rank Reset");
}

// The tabs below a forecast lead away from it, too.
TEST_F(RaidTop, LeavesAForecastBehind) {
    play.ComeHome();
    StartDownloads(play);
    Enter();
    play.Tap("Your Morva");
    play.IsAt(SCENES::RaidChange);
    play.Tap(UIElement::MorvaMemberSelect::Btn_uiRaidChange01_BtnDecision);
    play.Sees("Become a Morva");
    // This tab belongs to the screen below the forecast. It must take the forecast away as well,
    // not just change what lies under it.
    play.Tap("Raid");
    play.IsAt(SCENES::RaidTop);
    play.SeesNot("Become a Morva");
    play.Sees("Which Morva will you fight?");
}

// Whoever looks at a giant more closely hears of the season's end when they are back.
TEST_F(RaidTop, ItsNewsWaitBehindAGiant) {
    play.ComeHome();
    Enter();
    // A score gives the season's end something to reward; without it there would be no ranking
    // notice at the close of this test.
    play.server.Change([](Sample::Game& game) { game.players.front().raids.suppression.score = 5000; });
    play.Tap(Btn_Plate_BtnDetail, 0);
    play.Sees("See how it holds out.");
    Clock::Advance(7 * 86400);
    play.Wait(1);
    // The day has changed, but its notice must wait while the forecast covers the raids, and come
    // after the step back.
    EXPECT_FALSE(play.Shows("A new day has begun."));
    play.Back();
    play.Sees("A new day has begun.");
    play.Wait(0.5f);
    play.Back();
    play.IsAt(SCENES::Home);
    Enter();
    play.Sees("Raid Ranking Reward");
}

// Whoever is still there when it ends hears of it at once, and once.
TEST_F(RaidTop, TheEndOfTheEventLeadsHome) {
    play.ComeHome();
    int asked = 0;
    play.server.interrupt = [&](const std::string& path, const std::string&) {
        if (path != "/api/raid/geteventinfo") return Answer();
        // The first reply lets the event end 60 seconds after the start, shown as 00:01 in hours
        // and minutes. Each later one says that it is over.
        return Answer(std::pair(
            200, ++asked == 1 ? R"({"result_code":"0","replace":{"raid_event_info":{"event_name":"The Hunt","end_date":1800000060}}})"
                              : R"({"result_code":"1","control_code":3,"title":[0,1234],"text":[0,1236]})"));
    };
    Enter();
    play.Wait(1);
    EXPECT_EQ(play.Text(TxtLabel_Period_Text), "Ends in 00:01");
    Clock::Advance(120);
    play.Tap("Close");
    play.IsAt(SCENES::Home);
    // One request on entry and one when the time ran out; a third would mean that the end is asked
    // for again and again.
    EXPECT_EQ(asked, 2);
}
