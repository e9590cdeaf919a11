// A visit to the Zenbel: they eat, grow, react, and what they show is what the server knows.
#include "scenes/ZenbelRoom.h"
#include "FollowPointer.h"
#include "TableRows.h"
#include "assets/sound/SoundManager.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/DataUtility.h"
#include "data/ItemUtility.h"
#include "data/LocalData.h"
#include "data/TutorialSystemManager.h"
#include "data/Zenbel.h"
#include "data/ZenbelStrengthenUtility.h"
#include "engine/Clock.h"
#include "net/GlobalData.h"
#include "net/NetworkManager.h"
#include "net/api/Zenbel.h"
#include "sample/Game.h"
#include "sample/Gifts.h"
#include "sample/Zenbel.h"
#include "scenes/IconList.h"
#include "scenes/IconSet.h"
#include "scenes/Tutorial.h"
#include "scenes/ZenbelEnegummiesPurchaseDialog.h"
#include "scenes/ZenbelFoodDialog.h"
#include "screens/zenbel/ZenbelDetailSceneScript.h"
#include "screens/zenbel/ZenbelRoomSceneScript.h"
#include "screens/zenbel/ZenbelStrengthenSceneScript.h"
#include "tables/Item.h"
#include "tables/Scenes.h"
#include "tables/Sound.h"
#include "tables/Symbol.h"
#include "tables/System.h"
#include "tables/Tutorial.h"
#include "tables/Zenbel.h"
#include "ui/element/UIElementManager.h"

#include <gtest/gtest.h>

using namespace Orvane;
using namespace UIElement::ZenbelRoom;

namespace {

// Stages a visit with a stopped clock and a sample server. Each test enters the room through the
// real scenes, then compares what the screen, the room and the requests say. Biscuit and Soot are
// numbers of Zenbel, the other two are things to eat.
struct ZenbelVisit : testing::Test {
    static constexpr uint32_t Biscuit = 1, Soot = 2, Fragment = 800000001, Gummy = ITEMSPECIAL::ZenbelGummy0;
    static constexpr uint64_t ItemIcon = UIElement::IconSet::Btn_uiIconSet01_uiItemSet01;

    Play play;

    explicit ZenbelVisit(const std::vector<std::string>& scenes = {"Blank"}) : play(scenes) {
        // Growth is faster at the weekend, which would upset the sums below; a test of another day
        // stops the clock again before it enters.
        Clock::StopAt(1'800'259'200);  // a Monday
        // Only kept here, and used when the player comes home. A test that assigns its own
        // replaces these gifts instead of adding to them, and must give fragments again if it
        // needs them.
        play.furnish = [](Sample::Player& mia, Sample::Gains& gains) {
            mia.Give(Fragment, 40, gains);
            mia.Give(ITEMNUMERIC::CashPointFree, 100, gains);
            mia.Give(1270000300, 1, gains);
        };
    }
    ZenbelRoomSceneScript& Enter() {
        // Without a profile nobody has logged in yet. A second call finds one and only changes the
        // scene, so a test may leave and enter again.
        if (!GlobalData::Instance().user_data.profile_id) play.ComeHome();
        play.GoTo(SCENES::ZenbelRoom);
        return Room();
    }
    // Looked up anew at each call, since the script changes when the room is left and entered. The
    // room must be open, as the result is dereferenced at once.
    static ZenbelRoomSceneScript& Room() { return *Global::sceneController().FindSceneBase<ZenbelRoomSceneScript>(SCENES::ZenbelRoom); }
    // Of whoever plays: they are home by then.
    void Change(std::function<void(Sample::Player& mia)> change) {
        if (!GlobalData::Instance().user_data.profile_id) play.ComeHome();
        play.server.Change([&](Sample::Game& game) { change(game.players.back()); });
    }
    // Many scenes share this one icon element, so the key made of scene and place tells which copy
    // is meant.
    void TapIcon(uint32_t sceneId, int place) { play.Tap(ItemIcon, UIElement::Utility::ConvertToKey(sceneId, place)); }
    void AskForGummies() {
        play.Tap(UIElement::ZenbelFoodDialog::Btn_Gummy_BtnBuy, 3);
        play.Sees("How many");
        play.Wait(0.5f);
    }
    int CountRequests(std::string_view path) {
        // Takes the requests out of the server's list, whatever their path. A count therefore
        // covers what was sent since the count before, and a call whose result is ignored just
        // empties the list.
        const auto sent = play.server.TakeRequests();
        return int(std::ranges::count(sent, path));
    }
};

struct ZenbelLesson : ZenbelVisit {
    ZenbelLesson() : ZenbelVisit({}) {}  // as players start the game
};

}  // namespace

TEST_F(ZenbelVisit, TheClientKnowsWhatTheServerKnows) {
    ZenbelRoom& room = Enter().room;
    Change([](Sample::Player& mia) {
        // One level below its own limit, so that time brings this one up against the limit while
        // the other grows freely.
        NwoZenbel& soot = Sample::FindZenbel(mia, Soot);
        soot.level = 59;
        soot.level_limit = 60;
        Sample::LearnAbilities(soot);
    });
    room.Refresh([] {});
    play.Reply();
    // The steps add up: 60 seconds after two, 901 after three, 177,301 in the end.
    for (int64_t seconds : {1, 59, 841, 10'000, 30'000, 50'000, 86'400}) {
        Clock::Advance(double(seconds));
        room.Update();
        // These are copies, made after the client has worked out the passing time by itself. The
        // refresh below overwrites the room with the server's answer, and references would then
        // compare the answer with itself.
        const auto soot = room.slots[1].now, biscuit = room.slots[0].now;
        const ZenbelRoom::Bowl bowl = room.GetBowl();
        room.Refresh([] {});
        play.Reply();
        room.Update();
        EXPECT_EQ(room.slots[0].now.level, biscuit.level) << seconds;
        EXPECT_EQ(room.slots[0].now.freePoints, biscuit.freePoints) << seconds;
        // The gauge and the food may differ by a rounding, but levels, free points and seconds
        // must match exactly.
        EXPECT_NEAR(room.slots[0].now.levelGauge, biscuit.levelGauge, 0.001) << seconds;
        EXPECT_EQ(room.slots[1].now.level, soot.level) << seconds;
        EXPECT_NEAR(room.GetBowl().food, bowl.food, 1) << seconds;
        EXPECT_EQ(room.GetBowl().seconds, bowl.seconds) << seconds;
    }
    EXPECT_EQ(room.GetBowl().state, ZenbelRoom::EatingState::Hungry);
}

TEST_F(ZenbelVisit, WhoSitsThereIsAskedOnceMore) {
    play.ComeHome();
    // The room opens without an answer about who sits there. The other paths get nullopt here and
    // go on to the server.
    play.server.interrupt = [](const std::string& path, const std::string&) -> std::optional<std::pair<int, std::string>> {
        if (path != "/api/zenbel/getroominfo") return std::nullopt;
        return std::pair(200, R"({"result_code": "77"})");
    };
    // Keeps the second answer back until End, so that the test can act while the room still does
    // not know its guests. It has to stand before the scene changes, or the answer could come
    // first.
    Sample::Hold late(play.server, "/api/zenbel/updateinfo");
    Global::transitionController().ChangeScene(SCENES::ZenbelRoom);
    play.Tap("Confirm");
    play.IsAt(SCENES::ZenbelRoom);
    play.Wait(1);
    play.Tap(Btn_Free_BtnAdd, 0);
    play.Wait(1);
    EXPECT_FALSE(play.Shows("Choose a Zenbel")) << "whoever came now would send the others away";
    late.End();
    // The late answer fills both places, though the first question had failed.
    EXPECT_TRUE(play.Until([] { return Room().room.slots[0].zenbel && Room().room.slots[1].zenbel; }));
}

TEST_F(ZenbelVisit, AnAnswerWithoutABowlLeavesItFull) {
    ZenbelRoom& room = Enter().room;
    play.Wait(1);
    const float food = room.GetBowl().food;
    play.server.Change([](Sample::Game& game) {
        // The answer counts as present but has no bowl in it, which must not be read as a bowl
        // with 0 in it.
        game.On<ApiZenbelUpdateinfo>([](Sample::Player*, ApiZenbelUpdateinfo::Response& reply) { reply.update.present = true; });
    });
    bool isDone = false;
    room.Refresh([&] { isDone = true; });
    EXPECT_TRUE(play.Until([&] { return isDone; }));
    play.Frame();
    // Without this, an empty bowl before and after would pass as well.
    EXPECT_GT(food, 0);
    EXPECT_NEAR(room.GetBowl().food, food, 10);
}

TEST_F(ZenbelVisit, GrowthInTheirAbsenceIsToldAtTheNextVisit) {
    Enter();
    play.Wait(2);
    play.Picture("zenbel-room");
    play.GoTo(SCENES::Home);
    // They grow by one point a second on this day, hence the +20,000 further down. The time passes
    // at home, where the room cannot count it.
    Clock::Advance(20'000);
    ZenbelRoomSceneScript& screen = Enter();
    // Below 1 the counting up is still running, so the pictures that follow catch it on its way.
    EXPECT_LT(screen.room.counted, 1);
    play.Sees("+20,000");
    play.Picture("zenbel-room-growth");
    play.Sees("Level Up!");
    play.Picture("zenbel-room-level");
    EXPECT_EQ(screen.room.slots[0].now.level, Data::LocalData::Instance().GetOwnZenbel(Biscuit)->level);
    EXPECT_EQ(screen.room.slots[0].now.level, 10);
    // The count falls back to 1 once the counting no longer uses the sheet; a sound left running
    // would keep it higher and the wait would fail.
    const auto sounds = SoundManager::Instance().sheetManager.Find(SOUNDCUESHEET::se_system);
    EXPECT_TRUE(play.Until([&] { return sounds->refCount == 1; })) << "the counting has an end";
}

// An answer may tell of growth alone, without a word of levels.
TEST_F(ZenbelVisit, GrowthIsCountedUpWhateverElseIsTold) {
    play.ComeHome();
    play.server.Change([](Sample::Game& game) {
        game.On<ApiZenbelGetroominfo>([](Sample::Player* mia, ApiZenbelGetroominfo::Response& reply) {
            // A copy, so the 300 points are in the answer only and the sample player stays as they
            // were.
            NwoZenbel grown = Sample::FindZenbel(*mia, Biscuit);
            grown.total_exp += 300;
            reply.update.present = reply.replace.present = true;
            reply.update.update_zenbel_list = {grown};
            // The list and the room travel in two parts of one answer, and both are marked present
            // above. Only the first place is taken.
            reply.replace.zenbel_room = NwoZenbelRoom{.slot = NwoZenbelRoomSlot{Biscuit, 0, 0}, .growth_meter_max = 172'800};
        });
    });
    EXPECT_LT(Enter().room.counted, 1);
    play.Sees("+300");
}

TEST_F(ZenbelVisit, EveryMoodHasItsPicture) {
    // The server and the client each keep their own record of the pass, so both are told; the
    // third place opens only with it.
    Change([](Sample::Player& mia) { Sample::ExtendPass(mia, 7); });
    GlobalData::Instance().SetVipDays(7);
    ZenbelRoomSceneScript& screen = Enter();
    play.Tap(Btn_Free_BtnAdd, 2);
    play.Wait(1);
    TapIcon(SCENES::IconList, 2);
    ASSERT_TRUE(play.Until([&] { return screen.room.slots[2].zenbel != nullptr; }));
    play.Wait(3);
    play.Picture("zenbel-three");
    // More than the 177,301 seconds after which the first test finds the same bowl hungry.
    Clock::Advance(200'000);
    play.Wait(6);
    play.Sees("Hungry");
    play.Picture("zenbel-hungry");
}

TEST_F(ZenbelVisit, ALevelGainedMeanwhileIsAskedForOnce) {
    Enter();
    play.Wait(2);
    // Throws away what entering has sent, so that the next count starts from nothing.
    CountRequests("");
    // Enough for a level to be gained while the room stays open, so the client sees it before the
    // server has said so.
    Clock::Advance(901);
    play.Sees("Level Up!");
    play.Wait(3);
    EXPECT_EQ(CountRequests("/api/zenbel/updateinfo"), 1);
    play.Wait(10);
    // The count above has emptied the list, so this one covers the last ten seconds alone: the
    // question is not repeated while nothing new happens.
    EXPECT_EQ(CountRequests("/api/zenbel/updateinfo"), 0);
}

TEST_F(ZenbelVisit, TheEndOfAPassEndsTheVisitOnce) {
    // 18,000 seconds into a UTC day is five o'clock, and one second less is still the day before.
    Clock::StopAt(1'799'989'200 - 1);  // the last second of a day, which ends at five in the morning
    play.ComeHome();
    GlobalData::Instance().SetVipDays(1);
    bool isOver = false;
    play.server.Change([&](Sample::Game& game) {
        // Reads the flag by reference, so the same handler says nothing about the pass at first
        // and tells of its end once the test sets it.
        game.On<ApiZenbelUpdateinfo>(
            [&](Sample::Player*, ApiZenbelUpdateinfo::Response& reply) { reply.replace.present = reply.replace.vip_update = isOver; });
    });
    Enter();
    // A frame lasts a quarter of a second here, so 20 of them are five seconds. The result is the
    // number of questions since the last count.
    auto frames = [&](int count) {
        for (int i = 0; i < count; ++i) play.Frame(0.25f);
        return CountRequests("/api/zenbel/updateinfo");
    };
    play.Reply();
    frames(20);
    // Exactly the hour itself, which still asks nothing.
    Clock::Advance(1);
    EXPECT_EQ(frames(20), 0);
    Clock::Advance(1);
    // One second past the hour. Three frames are 0.75 seconds and too few for a question; the
    // fourth completes the second, and its count is dropped.
    EXPECT_EQ(frames(3), 0);
    frames(1);
    play.Reply();
    EXPECT_EQ(CountRequests("/api/zenbel/updateinfo") + frames(0), 0);
    // From now on an answer brings the news, and the next question that is sent ends the visit.
    isOver = true;
    EXPECT_TRUE(play.Until([&] { return play.Shows("Your pass has expired."); }));
    frames(20);
    EXPECT_EQ(frames(20), 0);
    play.Tap("OK");
    play.IsAt(SCENES::Home);
    // The flag is still set, so an answer would tell the same again; the room must remember that
    // it has been told.
    Enter();
    play.Wait(5);
    EXPECT_FALSE(play.Shows("Your pass has expired.")) << "told once";
}

// Also when a meal brings the news.
TEST_F(ZenbelVisit, TheEndOfAPassIsToldWhoeverBringsTheNews) {
    play.ComeHome();
    GlobalData::Instance().SetVipDays(1);
    play.server.Change([](Sample::Game& game) {
        // The news comes with the answer to the meal and not with the regular question, and must
        // lead to the same message.
        game.On<ApiZenbelUsegrowthmeteritem>(
            [](Sample::Player*, const ApiZenbelUsegrowthmeteritem::Request&, ApiZenbelUsegrowthmeteritem::Response& reply) {
                reply.update.present = reply.replace.present = reply.replace.vip_update = true;
            });
    });
    Enter();
    play.Wait(1);
    play.Tap("Feed");
    play.Sees("What is for dinner?");
    play.Wait(0.5f);
    // The four gummies have places 0 to 3, and the fragments follow at 4.
    TapIcon(SCENES::ZenbelFoodDialog, 4);
    play.Tap(UIElement::ZenbelFoodDialog::Btn_Dialog_BtnDECIDE);
    play.Sees("Your pass has expired.");
}

// Who sat there without one keeps nobody else from the bowl, also when the server does not hear that they have gone.
TEST_F(ZenbelVisit, WithoutAPassTheOthersCanBeFed) {
    play.ComeHome();
    play.server.Change([](Sample::Game& game) {
        game.On<ApiZenbelGetroominfo>([](Sample::Player*, ApiZenbelGetroominfo::Response& reply) {
            reply.replace.present = true;
            // Soot has the third place although nobody gave this player a pass.
            reply.replace.zenbel_room =
                NwoZenbelRoom{.slot = NwoZenbelRoomSlot{Biscuit, 0, Soot}, .auto_growth_meter = 50'000, .growth_meter_max = 172'800};
        });
    });
    // The server refuses to have the place emptied, so the room has to remember the departure by
    // itself.
    play.server.interrupt = [](const std::string& path, const std::string&) -> std::optional<std::pair<int, std::string>> {
        if (path != "/api/zenbel/setzenbelslot") return std::nullopt;
        return std::pair(200, R"({"result_code": "1", "control_code": 3})");
    };
    Enter();
    play.Wait(1);
    play.Tap("Feed");
    play.Sees("Your pass has expired, so this place is closed.");
    play.Wait(0.5f);
    play.Back();
    play.Wait(1);
    // The second try must reach the meal. If the refusal put Soot back, the message about the pass
    // would come up each time.
    play.Tap("Feed");
    play.Sees("What is for dinner?");
}

TEST_F(ZenbelVisit, TheEndOfAPassIsHeardAlsoByWhoHasLeft) {
    // A minute before the day ends; the 120 seconds below lead to a minute after it.
    Clock::StopAt(1'799'989'200 - 60);
    Change([](Sample::Player& mia) { Sample::ExtendPass(mia, 1); });
    GlobalData::Instance().SetVipDays(1);
    Enter();
    play.Wait(2);
    Clock::Advance(120);
    {
        // The block sets how long the answer waits: it arrives when the block ends, after the
        // player has gone home and the room's script is no longer there to hear it.
        Sample::Hold late(play.server, "/api/zenbel/updateinfo");
        play.Wait(3);
        Global::transitionController().ChangeScene(SCENES::Home);
        play.Wait(2);
    }
    play.Wait(2);
    play.IsAt(SCENES::Home);
    play.Reply();
    EXPECT_FALSE(ZenbelRoom::IsVip());
}

TEST_F(ZenbelVisit, TheEndOfAPassIsHeardWhereTheyAreRaised) {
    Clock::StopAt(1'799'989'200 - 60);
    Change([](Sample::Player& mia) { Sample::ExtendPass(mia, 1); });
    GlobalData::Instance().SetVipDays(1);
    // The pass ends before any scene of the Zenbel opens, so the news can only come from what the
    // raising screen asks.
    Clock::Advance(120);
    play.GoTo(SCENES::ZenbelStrengthen);
    play.Reply();
    EXPECT_FALSE(ZenbelRoom::IsVip());
}

TEST_F(ZenbelVisit, FeedingFillsTheBowlAndPleasesThem) {
    ZenbelRoomSceneScript& screen = Enter();
    // The gains are of no interest here. The temporary lives until the end of the statement, which
    // is long enough for Give to write into it.
    Change([](Sample::Player& mia) { mia.Give(Gummy, 5, *std::make_unique<Sample::Gains>()); });
    const float food = screen.room.GetBowl().food;
    play.Tap("Feed");
    play.Sees("What is for dinner?");
    play.Wait(0.5f);
    play.Picture("zenbel-food");
    // One gummy and two fragments; the gummy is touched first, yet the fragments are expected
    // first in the request.
    TapIcon(SCENES::ZenbelFoodDialog, 0);
    TapIcon(SCENES::ZenbelFoodDialog, 4);
    TapIcon(SCENES::ZenbelFoodDialog, 4);
    play.Wait(0.3f);
    play.Picture("zenbel-food-chosen");
    List<NwoItem> sent;
    // Only listens: it keeps the list from the body and returns nothing, so the server still
    // answers and the bowl is really filled.
    play.server.interrupt = [&](const std::string& path, const std::string& body) -> std::optional<std::pair<int, std::string>> {
        if (path == "/api/zenbel/usegrowthmeteritem")
            sent = JsonMapper::ToObject<ApiZenbelUsegrowthmeteritem::Request>(body)->use_item_list;
        return {};
    };
    play.Tap(UIElement::ZenbelFoodDialog::Btn_Dialog_BtnDECIDE);
    ASSERT_TRUE(play.Until([&] { return !play.Shows("What is for dinner?"); }));
    ASSERT_EQ(sent.size(), 2u);
    EXPECT_EQ(sent[0].item_id, Fragment);
    EXPECT_EQ(sent[0].num, 2);
    EXPECT_EQ(sent[1].item_id, Gummy);
    // Two fragments of 2,000 and a gummy of 17,280 make 21,280 more than before.
    EXPECT_EQ(screen.room.GetBowl().food, food + 2 * 2000 + 17280);
    // On a Monday this comes from the gummy alone.
    EXPECT_EQ(screen.room.GetBowl().growthRate, 150);
    play.Wait(0.2f);
    play.Picture("zenbel-fed");
}

TEST_F(ZenbelVisit, AHeldFingerTakesFragmentsByTheHundred) {
    play.furnish = [](Sample::Player& mia, Sample::Gains& gains) { mia.Give(Fragment, 1000, gains); };
    play.ComeHome();
    // SetRows is given the whole table, so the rows are copied, changed and put back together.
    std::vector<SYMBOLRARELITY> rows(Accessor::SymbolRarelity.begin(), Accessor::SymbolRarelity.end());
    // At the 2,000 a fragment brings elsewhere, 150 of them would be 300,000 and the bowl would
    // stop the finger long before. Worth 1 each, they leave the speed of the finger as the only
    // limit.
    for (SYMBOLRARELITY& row : rows) row.zenbelMeterValue = 1;
    SetRows(Accessor::SymbolRarelity, rows);
    Enter();
    play.Tap("Feed");
    play.Wait(0.5f);
    const auto key = UIElement::Utility::ConvertToKey(SCENES::ZenbelFoodDialog, 4);
    play.Hold(ItemIcon, 1.1f, key);
    EXPECT_TRUE(play.Shows("1/1,000"));  // a finger that is held for a moment takes only one
    play.Hold(ItemIcon, 5.5f, key);
    const std::string screen = play.Screen();
    const size_t slash = screen.find("/1,000");
    ASSERT_NE(slash, std::string::npos);
    // Reads the number between the last quotation mark before the slash and the slash itself: from
    // "180/1,000" it takes 180, as stoi ends at the first character that is no digit.
    EXPECT_GT(std::stoi(screen.substr(screen.rfind('"', slash) + 1)), 150);
}

// There are fewer icons before the gummies then.
TEST_F(ZenbelVisit, ATouchTakesOneThingAlsoWhenAKindHasBeenEatenUp) {
    play.furnish = [](Sample::Player& mia, Sample::Gains& gains) {
        mia.Give(Fragment, 1, gains);
        for (uint32_t gummy : {Gummy, uint32_t(ITEMSPECIAL::ZenbelGummy1)}) mia.Give(gummy, 5, gains);
    };
    List<NwoItem> sent;
    play.server.interrupt = [&](const std::string& path, const std::string& body) -> std::optional<std::pair<int, std::string>> {
        if (path == "/api/zenbel/usegrowthmeteritem")
            sent = JsonMapper::ToObject<ApiZenbelUsegrowthmeteritem::Request>(body)->use_item_list;
        return {};
    };
    Enter();
    // The order matters. The first meal eats the only fragment, so the dialog has one icon fewer
    // when it opens again, and a touch on the gummy must still take one and not two.
    for (auto [icon, item] : {std::pair(4, Fragment), {0, Gummy}}) {
        play.Tap("Feed");
        play.Wait(0.5f);
        TapIcon(SCENES::ZenbelFoodDialog, icon);
        play.Tap(UIElement::ZenbelFoodDialog::Btn_Dialog_BtnDECIDE);
        ASSERT_TRUE(play.Until([&] { return !play.Shows("What is for dinner?"); }));
        ASSERT_EQ(sent.size(), 1u);
        EXPECT_EQ(sent[0].item_id, item);
    }
}

TEST_F(ZenbelVisit, AFullBowlTakesNoMore) {
    ZenbelRoomSceneScript& screen = Enter();
    play.Tap("Feed");
    play.Wait(0.5f);
    // The last kind of gummy, of which this player has none, so it has to be bought first.
    play.Tap(UIElement::ZenbelFoodDialog::Btn_Gummy_BtnBuy, 3);
    play.Sees("How many");
    play.Wait(0.3f);
    play.Picture("zenbel-gummies");
    play.Tap("+10");
    play.Tap(UIElement::ZenbelEnegummiesPurchaseDialog::Btn_Dialog_BtnBuy);
    play.Sees("Purchase Complete");
    EXPECT_GT(ItemUtility::GetItemCount(ITEMSPECIAL::ZenbelGummy3), 1);
    play.Tap("Close");
    play.Wait(0.5f);
    TapIcon(SCENES::ZenbelFoodDialog, 3);
    TapIcon(SCENES::ZenbelFoodDialog, 3);
    play.Tap(UIElement::ZenbelFoodDialog::Btn_Dialog_BtnDECIDE);
    play.Wait(1);
    // The bowl began with 86,400, and one gummy adds 172,800, which makes 259,200. A second would
    // have come to 432,000, so the second touch must not count.
    EXPECT_EQ(screen.room.GetBowl().food, 86400 + 172800) << "the second one had no room, and nothing of the first is lost";
}

// Buttons and the back key are heard while the server is asked.
TEST_F(ZenbelVisit, NobodyLeavesWhileTheyPay) {
    Enter();
    play.Tap("Feed");
    play.Wait(0.5f);
    AskForGummies();
    // The purchase is on its way and unanswered until End. The back key and the button for gems
    // are pressed in between, and neither may close the dialog that waits for the answer.
    Sample::Hold late(play.server, "/api/zenbel/buyenegummy");
    play.Tap(UIElement::ZenbelEnegummiesPurchaseDialog::Btn_Dialog_BtnBuy);
    play.Wait(0.5f);
    play.Back();
    play.Tap("More Gems");
    play.Wait(0.5f);
    late.End();
    play.Sees("Purchase Complete");
    play.Tap("Close");
    play.Wait(0.5f);
    play.Sees("What is for dinner?");
    TapIcon(SCENES::ZenbelFoodDialog, 3);
    // The purchase has arrived: one is owned, and the touch has chosen it.
    play.Sees("1/1");
}

// Who goes for gems, and thinks of gummies again before the list of gems has come.
TEST_F(ZenbelVisit, TheGemShopEndsNoOtherPurchase) {
    namespace Purchase = UIElement::ZenbelEnegummiesPurchaseDialog;
    Enter();
    play.Tap("Feed");
    play.Wait(0.5f);
    AskForGummies();
    {
        // Holds the list of gems, so that the gummy dialog can be opened a second time while the
        // shop is still on its way.
        Sample::Hold late(play.server, "/api/shop/cashpurchaselist");
        play.Tap(Purchase::Btn_Dialog_BtnShop);
        // Goes on only when the request has reached the server; before that there would be nothing
        // to overtake.
        play.Until([&] { return late.HasCome(); });
        AskForGummies();
    }
    play.Sees("Handful");
    play.Wait(0.5f);
    play.Back();
    play.Wait(0.5f);
    // The dialog opened in between must still be there behind the shop, and its button must still
    // buy.
    play.Tap(Purchase::Btn_Dialog_BtnBuy);
    play.Sees("Purchase Complete");
    play.Tap("Close");
    play.Wait(0.5f);
    TapIcon(SCENES::ZenbelFoodDialog, 3);
    play.Sees("1/1");
}

TEST_F(ZenbelVisit, WhoeverHasComeShowsWhatTheyFeel) {
    ZenbelRoomSceneScript& screen = Enter();
    play.Wait(3);
    std::vector<size_t> moved;
    // Takes the place of the real reaction and notes who would have moved. It is set after three
    // seconds, when the reactions to entering should be over.
    screen.emotion.play = [&](size_t slot, const ZenbelEmotion::Info&) { moved.push_back(slot); };
    screen.room.slots[1].isSet = true;
    play.Wait(0.5f);
    // Just one entry: the other place stays still, and the flag is used up by the first reaction.
    EXPECT_EQ(moved, std::vector<size_t>{1});
}

TEST_F(ZenbelVisit, WhoeverComesBackIsGreeted) {
    ZenbelRoomSceneScript& screen = Enter();
    play.Wait(3);
    play.Hold(Btn_Place_Sit, 1, 0);
    play.Sees("Reverse Rush Effect");
    bool isGreeted = false;
    // Set only once the details are open, so that a reaction from before cannot count as the
    // greeting.
    screen.emotion.play = [&](size_t, const ZenbelEmotion::Info&) { isGreeted = true; };
    play.Back();
    play.Wait(1);
    EXPECT_TRUE(isGreeted);
}

// A Zenbel that has risen and learnt at once tells the one after the other.
TEST_F(ZenbelVisit, NewsCanBeRead) {
    ZenbelRoomSceneScript& screen = Enter();
    play.Wait(3);
    screen.room.slots[0].isLevelUp = screen.room.slots[0].isUpdateAbility = true;
    play.Sees("Level Up!");
    play.Sees("Ability Up!");
    play.Wait(1.2f);
    // Shows looks at this moment, without waiting: the second message still stands after 1.2
    // seconds. SeesNot then waits for it to go.
    EXPECT_TRUE(play.Shows("Ability Up!"));
    play.SeesNot("Ability Up!");
}

TEST_F(ZenbelVisit, PlacesAreChanged) {
    ZenbelRoomSceneScript& screen = Enter();
    // An empty place gives 0, so places can be compared without asking first whether anybody sits
    // there.
    auto who = [&](size_t slot) { return screen.room.slots[slot].zenbel ? screen.room.slots[slot].zenbel->uid : 0; };
    const uint32_t first = who(0), second = who(1);
    auto choose = [&](int place) {
        play.Wait(1);
        TapIcon(SCENES::IconList, place);
        play.Wait(1.5f);
    };
    play.Tap(Btn_Status_BtnChange, 0);
    play.Wait(1);
    play.Picture("zenbel-choose");
    // Which icon leads to a question about changing depends on who sits where, so up to three
    // places are tried until it appears.
    int other = 0;
    while (other < 3 && !play.Shows("Change")) choose(other++);
    EXPECT_NE(who(0), 0u);
    // Set after the first change has gone through; from here on the server refuses, and the room
    // must go back to the pair noted below.
    play.server.Change(
        [](Sample::Game& game) { game.On<ApiZenbelSetzenbelslot>([](auto*, auto&, auto&) { Sample::Refuse(3001, "Not now."); }); });
    const auto before = std::pair(who(0), who(1));
    play.Tap(Btn_Status_BtnChange, 1);
    choose(0);
    EXPECT_EQ(std::pair(who(0), who(1)), before) << "a refusal changes nothing";
    EXPECT_TRUE(first && second);
}

TEST_F(ZenbelVisit, AChangeOfPlacesKeepsTheOneBefore) {
    Enter();
    Sample::Hold late(play.server, "/api/zenbel/setzenbelslot");
    // The third icon is taken for both places. First the newcomer replaces Biscuit at 0; then the
    // same one is asked to 1, where Soot sits, so the two change places and Soot moves to 0.
    for (int slot : {0, 1}) {  // the newcomer sits down, and changes places before the server has heard of them
        play.Tap(Btn_Status_BtnChange, slot);
        play.Wait(1);
        TapIcon(SCENES::IconList, 2);
        play.Wait(1.5f);
    }
    late.End();
    constexpr int32_t Newcomer = 3;
    EXPECT_TRUE(play.Until([] { return Room().room.slots[1].zenbel->serverId == Newcomer; }));
    EXPECT_EQ(Room().room.slots[0].zenbel->serverId, Soot);
}

TEST_F(ZenbelVisit, WhoeverHasRisenSaysSo) {
    ZenbelRoomSceneScript& screen = Enter();
    play.Wait(3);
    int told = 0;
    // The flag counts as 0 or 1, so only reactions that show the rise are added.
    screen.emotion.play = [&](size_t, const ZenbelEmotion::Info& info) { told += info.showsLevelUp; };
    // With nobody busy, each flag can be answered within the two frames. 30 rounds with two places
    // make 60, and one reaction chosen without the rise would leave the sum short.
    screen.emotion.isBusy = [](size_t) { return false; };
    constexpr int Times = 30;
    for (int i = 0; i < Times; ++i) {
        screen.room.slots[0].isLevelUp = screen.room.slots[1].isLevelUp = true;
        play.Frames(2);
    }
    EXPECT_EQ(told, 2 * Times);
}

TEST_F(ZenbelLesson, LeadsToTheFirstMeal) {
    // A player from before the first lesson: no Zenbel, none in the party, and no gummy, so that
    // whatever is fed must have come with the lesson itself.
    play.furnish = [](Sample::Player& mia, Sample::Gains&) {
        mia.state.zenbel_tutorial_progress_key = 0;
        mia.state.zenbel_list.clear();
        mia.state.party_list.at(0).law_zenbel = 0;
        std::erase_if(mia.state.item_list, [](const NwoItem& item) { return item.item_id == Gummy; });
    };
    play.ComeHome();
    // Only after coming home, when the player's progress is known, and before the room opens.
    Singleton<TutorialSystemManager>::Instance().Startup();
    ZenbelRoomSceneScript& screen = Enter();
    play.Sees("Fill the bowl and choose who may sit at it.");
    play.Wait(1);
    play.Tap("Close");
    FollowPointer(play);  // to a free place
    FollowPointer(play);  // whom it is for
    EXPECT_TRUE(play.Until([&] { return screen.room.slots[0].zenbel != nullptr; }));
    FollowPointer(play);  // Feed
    FollowPointer(play);  // a gummy, which came with the lesson
    FollowPointer(play);  // Feed
    play.Sees("The Zenbel Room is yours.");
    play.Picture("zenbel-lesson");
    // A gummy brings 17,280; the lower bound leaves room for what has been eaten meanwhile.
    EXPECT_GT(screen.room.GetBowl().food, 17'000);
    EXPECT_TRUE(Global::localData().IsZenbelTutorialFinished());
}

TEST_F(ZenbelLesson, CanPointToEachGummy) {
    Enter();
    play.Tap("Feed");
    play.Wait(0.5f);
    // The middle of an element in world coordinates. The icons are copies and are found by their
    // key, the pointer is an original, and both become comparable this way.
    auto find = [](uint64_t element, int copy = Play::Original) {
        const auto& elements = UIElementGlobalManager::Instance();
        const SceneObject& object =
            *(copy == Play::Original ? elements.GetElement(element) : elements.GetDuplicateElement(element, copy)).GetSceneObject();
        return Vector2(object.GetWorldMatrix().TransformPoint(Vector3(object.GetRect().Center())));
    };
    for (int gummy = 0; gummy < 4; ++gummy) {
        // Row 0 stays blank, as SetupTrigger(1) asks for the row after it. The triggers of the
        // four gummies lie 1,000 apart, so the third one is the base plus 2,000.
        SetRows(Accessor::TutorialTrigger,
                {TUTORIALTRIGGER(),
                 {.triggerIndex = TUTORIALENUMERATION::Trigger_FoodDialog_EnegummyIcon + 1000u * uint32_t(gummy), .autoFinishTime = -1}});
        Singleton<TutorialSystemManager>::Instance().SetupTrigger(1);
        play.Frames(2);
        const Vector2 pointer = find(UIElement::Tutorial::AnimGrp_uiTutorialfocusmaskBase00_uitutorialtoucharrowset01);
        EXPECT_LT((pointer - find(ItemIcon, UIElement::Utility::ConvertToKey(SCENES::ZenbelFoodDialog, gummy))).Length(), 1) << gummy;
    }
}

TEST_F(ZenbelLesson, InvitesAPlainGuest) {
    play.furnish = [](Sample::Player& mia, Sample::Gains& gains) {
        mia.state.zenbel_tutorial_progress_key = ZENBELTUTORIAL::Start;
        // Makes those the player has plain ones first. The rare one is given afterwards and keeps
        // its kind, so the pointer has to pass it over.
        for (NwoZenbel& zenbel : mia.state.zenbel_list) zenbel.zenbel_type_id = ZENBEL::BOW;
        mia.Give(1270000500, 1, gains);  // a rare one, which lists show first
    };
    play.ComeHome();
    Singleton<TutorialSystemManager>::Instance().Startup();
    ZenbelRoomSceneScript& screen = Enter();
    for (int i = 0; i < 2; ++i) FollowPointer(play);
    ASSERT_TRUE(play.Until([&] { return screen.room.slots[0].zenbel != nullptr; }));
    EXPECT_EQ(screen.room.slots[0].zenbel->uid, ZENBEL::BOW);
}

// The game was closed when the guest had come, before the server heard of it.
TEST_F(ZenbelLesson, GoesOnWithTheMealOfWhoeverHasCome) {
    play.furnish = [](Sample::Player& mia, Sample::Gains& gains) {
        mia.state.zenbel_tutorial_progress_key = ZENBELTUTORIAL::Start;
        mia.Give(Gummy, 1, gains);
    };
    play.ComeHome();
    Singleton<TutorialSystemManager>::Instance().Startup();
    // Sends the guest to the server directly while the progress stays at Start, which is how
    // things stand when the lesson is taken up again. Three touches are left instead of five.
    ApiZenbelSetzenbelslot guest;
    guest.request.slot_data = NwoZenbelRoomSlot{Biscuit};
    Global::networkManager().Connect(guest, Owner::Nobody(), [](ApiZenbelSetzenbelslot&) {});
    Enter();
    for (int i = 0; i < 3; ++i) FollowPointer(play);  // Feed, a gummy, Feed
    play.Sees("The Zenbel Room is yours.");
}

// Else quests would take all that follows for a part of it.
TEST_F(ZenbelLesson, EndsForWhoeverGoesElsewhere) {
    play.furnish = [](Sample::Player& mia, Sample::Gains&) { mia.state.zenbel_tutorial_progress_key = ZENBELTUTORIAL::Start; };
    play.ComeHome();
    Singleton<TutorialSystemManager>::Instance().Startup();
    Enter();
    // Leaves the player in the middle of the lesson: the guest is chosen, but the answer comes
    // only after the button for quests has been pressed.
    Sample::Hold late(play.server, "/api/zenbel/setzenbelslot");
    for (int i = 0; i < 2; ++i) FollowPointer(play);
    EXPECT_TRUE(play.Until([&] { return late.HasCome(); }));
    play.Tap(Btn_Ways_BtnQuest);
    late.End();
    play.IsAt(SCENES::Quest);
    play.Wait(1);
    EXPECT_FALSE(DataUtility::IsTutorial());
}

// The game was closed after each meal, before the server heard of it.
TEST_F(ZenbelLesson, IsOverForWhoeverHasNothingLeftToOffer) {
    play.furnish = [](Sample::Player& mia, Sample::Gains&) {
        // The lesson waits for a meal, and there is no gummy to give. It must end by itself, or
        // the player could not leave the room.
        mia.state.zenbel_tutorial_progress_key = ZENBELTUTORIAL::Setting;
        std::erase_if(mia.state.item_list, [](const NwoItem& item) { return item.item_id == Gummy; });
    };
    play.ComeHome();
    Singleton<TutorialSystemManager>::Instance().Startup();
    Enter();
    EXPECT_TRUE(play.Until([] { return Global::localData().IsZenbelTutorialFinished(); }));
    play.Back();
    play.IsAt(SCENES::CharacterCustomize);
}

TEST_F(ZenbelVisit, TheThirdPlaceIsForThoseWithAPass) {
    Enter();
    // Place 2 is the third one. This player has no pass, so the offer opens instead of the list.
    play.Tap(Btn_Free_BtnAdd, 2);
    play.Sees("Room Pass");
    play.Wait(0.5f);
    play.Picture("zenbel-pass");
    play.Back();
    play.SeesNot("Room Pass");
}

TEST_F(ZenbelVisit, TheyGrowFasterAtTheWeekend) {
    // Replaces the Monday of the fixture, and has to come before Enter, which logs in. The 150 is
    // there without a gummy in the bowl.
    Clock::StopAt(1'800'100'800);  // a Saturday
    EXPECT_EQ(Enter().room.GetBowl().growthRate, 150);
    play.Tap(Btn_Ways_BtnCampaign);
    play.Sees("Zenbel EXP +50%");
    play.Wait(0.5f);
    play.Picture("zenbel-campaign");
}

TEST_F(ZenbelVisit, AHeldFingerShowsOneClosely) {
    // A name with an open tag in it: the letters after it must still be shown.
    play.furnish = [](Sample::Player& mia, Sample::Gains&) { Sample::FindZenbel(mia, Biscuit).name = "<b>Bis"; };
    Enter();
    play.Wait(1);
    play.Hold(Btn_Place_Sit, 1, 0);
    play.Sees("Reverse Rush Effect");
    EXPECT_TRUE(play.Shows("Bis"));
    play.Wait(1);
    play.Picture("zenbel-detail");
    play.Tap("Growth");
    play.Wait(0.5f);
    play.Picture("zenbel-detail-growth");
    play.Tap("Info");
    play.Wait(0.5f);
    play.Picture("zenbel-detail-info");
    play.Back();
    play.SeesNot("Info");
    play.IsAt(SCENES::ZenbelRoom);
}

TEST_F(ZenbelVisit, WhoHasLearntAllIsMarked) {
    play.ComeHome();
    const int32_t highest = Data::Zenbel::LevelLimit();
    // Made here and not known to the server. Its level and its own limit are both the highest
    // there is, and each ability gets its greatest value below; all of these are full before the
    // mark is expected.
    const auto perfect = std::make_shared<Data::Zenbel>(Global::localData().GetOwnZenbel(Biscuit)->uid, highest, highest);
    perfect->ownAbilities = ZenbelStrengthenUtility::GetZenbelAbilityList(*perfect);
    for (Data::ZenbelAbility& ability : perfect->ownAbilities) ability.value = ability.Row().maxEffectValue;
    ZenbelDetailSceneScript::Open(perfect, Owner::Nobody(), {});
    // The quotation marks belong to the text sought, so MAX must be a whole label and not a part
    // of a longer one.
    play.Sees("\"MAX\"");
}

TEST_F(ZenbelVisit, EachCanBeRaisedFromItsPlace) {
    // Kept from before the scene changes. The comparison below is of pointers, so the raising
    // screen must have been given this very object and not another with the same number.
    const auto soot = Enter().room.slots[1].zenbel;
    play.Tap(Btn_Status_BtnRaise, 1);
    play.IsAt(SCENES::ZenbelStrengthen);
    EXPECT_EQ(Global::sceneController().FindSceneBase<ZenbelStrengthenSceneScript>(SCENES::ZenbelStrengthen)->zenbel, soot);
    play.Back();
    play.IsAt(SCENES::ZenbelRoom);
}

TEST_F(ZenbelVisit, EveryGummySaysThatItHurriesGrowth) {
    play.ComeHome();
    // Relies on the four gummies having consecutive numbers. The rate in the text must be the one
    // the room reckons with, so changing only one of them fails here.
    for (uint32_t gummy = Gummy; gummy <= ITEMSPECIAL::ZenbelGummy3; ++gummy)
        EXPECT_NE(ItemUtility::GetItemDescription(gummy).find(std::to_string(ZenbelRoom::GetGummyRate()) + "% faster"), std::string::npos)
            << gummy;
}
