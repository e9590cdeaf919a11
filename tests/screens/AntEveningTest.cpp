// Evenings at the courses, with the sample game's own server.
#include <gtest/gtest.h>

#include "Challenge.h"
#include "FollowPointer.h"
#include "Play.h"
#include "StartDownloads.h"
#include "core/Global.h"
#include "data/LocalData.h"
#include "data/MessageUtility.h"
#include "data/TutorialSystemManager.h"
#include "engine/Clock.h"
#include "sample/Game.h"
#include "scenes/AntBattleResult.h"
#include "scenes/AntTop.h"
#include "scenes/BattleUI.h"
#include "scenes/BonusCardSelect.h"
#include "scenes/ConfirmationDialog.h"
#include "scenes/FeatureReleaseNotification.h"
#include "scenes/PartySet.h"
#include "scenes/PrePlayersBattle.h"
#include "tables/Ant.h"
#include "tables/Scenes.h"

namespace Orvane {
namespace {

using namespace UIElement::AntTop;

// The whole way: a course, a card, who comes, three battles in a row, and what they were worth.
struct AntEvening : testing::Test {
    // The member play is already built when this body runs, although it is declared further down.
    AntEvening() { GoToBattles(BattleType::Ant); }
    // Runs after each test, also after one that a failed assertion has cut short, and while play
    // still stands.
    ~AntEvening() override { Clock::Run(); }

    Play play;

    // One battle from the course's page until the top screen is back. It is cut in pieces because
    // the rival's test stops after Draw, and the lesson comes to the cards by the pointer and
    // needs DrawAndFight alone.
    void Fight(const std::string& name) {
        AgreeToFight();
        DrawAndFight(name);
    }
    void AgreeToFight() {
        play.Tap(Btn_FightSet_BtnFigth);
        play.Sees("Start battle");
        play.Wait(0.5f);
        play.Tap(UIElement::ConfirmationDialog::Btn_Dialog_BtnDECIDE);
    }
    // Begins at the cards and ends at the versus screen with no battle begun. The name is the
    // front part of the pictures' names: "evening1" gives "evening1-cards" and "evening1-versus".
    void Draw(const std::string& name) {
        play.Sees("Take one!");
        play.Wait(1.5f);
        play.Picture(name + "-cards");
        play.Tap(UIElement::BonusCardSelect::Btn_Cards_Card, 1);
        play.Until([&] { return play.Shows("Rival"); });
        play.Wait(1);
        play.Picture(name + "-versus");
    }
    void DrawAndFight(const std::string& name) {
        Draw(name);
        play.Tap(UIElement::PrePlayersBattle::Btn_uiANTBattleStandby01_BtnNEXT);
        play.Sees("Fight!");
        play.Wait(1);
        play.Picture(name + "-battle");
        // The switch is pressed in a test's first battle only. evening2 and evening3 reach the
        // wait below without a press, so they rely on it staying on. A test that fights under a
        // new first name must be added here.
        if (name == "evening1" || name == "lesson")
            play.Tap(UIElement::BattleUI::Tog_SystemSet02_BtnSystem02);  // they go on fighting by themselves
        // A whole battle passes in this wait, hence a limit far above the others. The assertion
        // leaves this method alone, not the test that called it.
        ASSERT_TRUE(play.Until([&] { return play.client->world.FindScene("AntBattleResult"); }, 60000));
        play.Wait(5);
        play.Picture(name + "-result");
        play.Tap(UIElement::AntBattleResult::Btn_uiANTBattleResult01_BtnNEXT);
        play.IsAt(SCENES::AntTop);
        play.Wait(1.5f);
        play.Picture(name + "-after");
    }
};

TEST_F(AntEvening, LeadsThroughTheBeginnersCourse) {
    play.ComeHome();
    StartDownloads(play);
    play.Wait(1);
    play.Tap("COURSES");
    play.IsAt(SCENES::AntTop);
    play.Wait(1);
    play.Picture("evening");
    play.Tap("Round the Tent");
    play.Wait(1);
    for (const char* name : {"evening1", "evening2", "evening3"}) {
        Fight(name);
        // Without this, a battle that never ended would be followed by the next one, started from
        // the wrong screen.
        if (HasFatalFailure()) return;
    }
    play.Back();
    play.Wait(3);
    play.Picture("evening-series");
    // Goes back one step at a time, at most four, and stops as soon as the list of courses shows,
    // since another step would leave it. The loop itself fails nothing; the line after it does.
    for (int i = 0; i < 4 && !play.Shows("Down the Row"); ++i) play.Back(), play.Wait(1);
    play.Sees("Down the Row");
    play.Picture("evening-end");
}

TEST_F(AntEvening, ItsBannersTellMore) {
    play.ComeHome();
    play.GoTo(SCENES::AntTop);
    play.Tap(Btn_bannerSet_BannerSet);
    play.Sees("Three battles in a row");
    play.Wait(0.5f);
    play.Picture("courses-page");
    play.Tap("Close");
    play.Wait(0.5f);
    play.Tap("Round the Tent");
    play.Wait(1);
    play.Tap(Btn_LSet_BannerSet);
    play.Sees("Whatever is drawn is gone from the chest.");
}

// Midnight comes while the game is open: the way to the courses leads past the new day's gifts.
TEST_F(AntEvening, GoesOnAfterMidnight) {
    play.ComeHome();
    play.Tap("COURSES");
    play.IsAt(SCENES::AntTop);
    play.Back();
    play.IsAt(SCENES::Home);
    play.Wait(1);
    // Emptied on the server, so that the 5 at the end can't be what was left from the day before.
    play.server.Change([](Sample::Game& game) { game.players.back().state.user_data.ant_stamina = 0; });
    Clock::Advance(Sample::Day);
    play.Tap("COURSES");
    play.Wait(3);
    play.Picture("midnight");
    // The number of pages that the new day puts in the way is left open: up to twenty steps back,
    // until Home offers the courses again.
    for (int i = 0; i < 20 && !play.Shows("COURSES"); ++i) play.Back(), play.Wait(1);
    play.IsAt(SCENES::Home);
    play.Wait(1);
    play.Tap("COURSES");
    play.IsAt(SCENES::AntTop);
    // Read from the client's own data, so the new day's value must have come over from the server,
    // too.
    EXPECT_EQ(Global::localData().userData().ant_stamina, 5);
}

// Whoever looks at a rival's people sees theirs, and has no lock for them.
TEST_F(AntEvening, RivalsPeopleAreNotThePlayers) {
    play.ComeHome();
    StartDownloads(play);
    play.GoTo(SCENES::AntTop);
    play.Tap("Round the Tent");
    play.Wait(1);
    AgreeToFight();
    Draw("rival");
    play.Tap(UIElement::PrePlayersBattle::Btn_Rival_BtnInfo);
    play.Wait(1.5f);
    constexpr int FirstMember = 400;
    play.Hold(UIElement::PartySet::Btn_PartySetPool_uiPartySet01, 1, FirstMember);
    play.Sees("Destiny");
    play.Wait(1);
    play.Picture("rival-member");
    // Asked only after "Destiny" has been seen: on a page that isn't open yet, the lock would be
    // missing anyway.
    EXPECT_FALSE(play.Shows("[Lock]")) << play.Screen();
}

// Whoever comes for the first time is led to a course, a card and a battle, to the chest, and at last to all courses.
TEST_F(AntEvening, BeginsWithALesson) {
    play.furnish = [](Sample::Player& mia, Sample::Gains&) { mia.state.ant_tutorial_progress_key = ANTTUTORIAL::Start; };
    play.ComeHome();
    StartDownloads(play);
    // The texts follow the download, and the tutorial starts after them; both come before the
    // first visit to the courses, where the lesson begins.
    MessageUtility::LoadAfterDownload();
    Singleton<TutorialSystemManager>::Instance().Startup();
    // Waits for a page of the lesson, keeps a picture and closes it. The picture is named by the
    // first four letters, "Wave first, then hit!" giving "lesson-Wave", so two pages must not
    // begin alike.
    auto read = [this](const char* words) {
        play.Sees(words);
        play.Wait(1);
        play.Picture("lesson-" + std::string(words).substr(0, 4));
        play.Tap("Close");
    };
    play.GoTo(SCENES::AntTop);
    read("Wave first, then hit!");
    FollowPointer(play);  // to the course
    FollowPointer(play);  // Fight
    FollowPointer(play);  // indeed
    read("They are all on your side!");
    DrawAndFight("lesson");
    read("Coins! They open the course chest!");
    FollowPointer(play);  // to the chest
    play.IsAt(SCENES::GachaSelect);
    play.Wait(1);
    play.Picture("lesson-chest");
    play.Back();
    play.IsAt(SCENES::AntTop);
    read("Finish your three battles");
    play.Wait(1);

    // The server's progress is set by hand, and the screen is then left and entered again to meet
    // it.
    play.server.Change(
        [](Sample::Game& game) { game.players.back().state.ant_tutorial_progress_key = ANTTUTORIAL::ReleaseLevelSelection; });
    play.Back();
    play.IsAt(SCENES::Home);
    play.GoTo(SCENES::AntTop);
    play.Sees("take 20 coins");
    // Read before the tap that brings the coins. Both stoi and to_string know plain digits only,
    // so the count has to be one that is shown without separators: "40" would have to become "60".
    const int before = std::stoi(play.Text(TxtLabel_icon02001_NumCoin));
    play.Tap(UIElement::FeatureReleaseNotification::Btn_uiDialogLineBasis_Screen);
    EXPECT_TRUE(play.Until([&] { return play.Text(TxtLabel_icon02001_NumCoin) == std::to_string(before + 20); }));
    EXPECT_TRUE(play.Until([] { return Global::localData().IsAntTutorialFinished(); }));
}

}  // namespace
}  // namespace Orvane
