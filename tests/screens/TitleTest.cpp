/*
 * Drives the title through the client that Play holds: opening pages, support menu, quit question
 * and timeline. The tests build their own Play, look for a screen with Sees or IsAt, act with Tap
 * and Back, then check texts, the scene or the state of Device and World. Device is a singleton
 * whose openedAddresses tells which pages the game asked to open.
 */
#include "scenes/Title.h"
#include "Play.h"
#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "engine/Device.h"
#include "engine/World.h"
#include "sample/Game.h"
#include "screens/title/GameTitleSceneScript.h"
#include "tables/Scenes.h"

using namespace Orvane;
using namespace UIElement::Title;

TEST(Title, ComesAfterItsLogosAndOpensTheSupportMenu) {
    Play play;
    for (const char* page : {"Orvane Works", "Brenvo", "Please take a rest"}) {
        play.Sees(page);
        play.Wait(1);
        play.Picture(page);
    }
    play.Tap(CanvasGroup_NoticePage);  // skips it
    play.Sees("TOUCH TO START");
    play.IsAt(SCENES::Title);

    play.Tap(Btn_TitlePage_Support);
    play.Sees("Privacy Policy");
    play.Back();
    play.SeesNot("Privacy Policy");
    play.Sees("TOUCH TO START");
}

TEST(Title, HelpsAndExplains) {
    Play play;
    play.Sees("TOUCH TO START");
    play.Wait(1);
    play.Tap(Btn_TitlePage_Support);
    // Needs the support menu open, as choice is one of its entries. SeesNot makes sure the text
    // has gone before the next entry is tapped.
    auto reads = [&](std::string_view choice, std::string_view text) {
        play.Tap(choice);
        play.Sees(text);
        play.Wait(0.5f);
        play.Picture(std::string(choice));
        play.Back();
        play.SeesNot(text);
        play.Wait(0.5f);
    };
    reads("Privacy Policy", "How to be forgotten");
    reads("Licences", "RocknRoll");

    play.Tap(Btn_Choices_SupportSite);
    play.Tap("Yes");
    EXPECT_TRUE(play.Until([] { return !Singleton<Device>::Instance().openedAddresses.empty(); }));
    EXPECT_EQ(Singleton<Device>::Instance().openedAddresses[0], play.server.Address() + "/pages/support?ref=inquiry");

    // What is deleted comes again with the next start.
    play.Wait(0.5f);
    play.Tap("Clear Cache");
    play.Tap("Confirm");
    play.Sees("has been cleared");
    play.Tap("Close");
    play.Wait(0.5f);
    play.Back();
    play.Wait(1);
    play.Tap(Btn_TitlePage_GameStart);
    play.IsAt(SCENES::Agreement);
}

// Whose data has moved to another device may well have a question.
TEST(Title, LeadsEverybodyToTheSupport) {
    Play play({"Agreement"});
    play.SignIn();
    play.KeepAccount();
    // The server now knows the player by another uuid than the device does. This comes before
    // Restart, so that the new start already meets the mismatch.
    play.server.Change([](Sample::Game& game) { game.players.back().uuid = "another device"; });
    play.Restart();
    play.Sees("TOUCH TO START");
    play.Wait(1);
    play.Tap(Btn_TitlePage_Support);
    play.Tap(Btn_Choices_SupportSite);
    play.Tap("Yes");
    EXPECT_TRUE(play.Until([] { return !Singleton<Device>::Instance().openedAddresses.empty(); }));
}

TEST(Title, AsksBeforeItQuits) {
    Play play;
    play.Sees("TOUCH TO START");
    play.Wait(1);
    play.Back();
    play.Tap("Cancel");
    EXPECT_FALSE(play.client->world.isQuitting);
    play.Wait(1);
    play.Back();
    play.Tap("Confirm");
    play.Wait(0.1f);
    EXPECT_TRUE(play.client->world.isQuitting);
}

TEST(GameTitle, PlaysItsSequenceOnce) {
    Play play({"Blank"});
    play.GoTo(SCENES::GameTitle);
    auto* screen = Global::sceneController().FindSceneBase<GameTitleSceneScript>(SCENES::GameTitle);
    int ends = 0;
    play.Wait(1);
    screen->PlayTimeline([&] { ++ends; });
    // The count is checked before each wait, so at about 0, 0.8, 1.6 and 2.4 seconds the callback
    // must not have run. The last wait leads to about 3.2 seconds, and from there Until lets the
    // end come.
    for (int second = 0; second < 4; ++second) {
        EXPECT_EQ(ends, 0);
        play.Wait(0.8f);
        play.Picture("game-title-" + std::to_string(second));
    }
    EXPECT_TRUE(play.Until([&] { return ends == 1; }));
    play.Wait(1);
    EXPECT_EQ(ends, 1);
    // The sequence has been played, so this call runs its callback before it returns: ends is 2
    // without any wait.
    screen->PlayTimeline([&] { ++ends; });
    EXPECT_EQ(ends, 2);
}

// Two failures at once may both lead there.
TEST(Title, ComesOnceWhenAskedForTwice) {
    // With 0 no frame lies between the two requests; 9 and 21 let the first one get under way. The
    // menu must still answer afterwards.
    for (int framesBetween : {0, 9, 21}) {
        SCOPED_TRACE(framesBetween);
        Play play({"Blank"});
        play.ComeHome();
        DialogManager::ChangeScene(SCENES::Title);
        play.Frames(framesBetween);
        DialogManager::ChangeScene(SCENES::Title);
        play.Sees("TOUCH TO START");
        play.Wait(1);
        play.Tap(Btn_TitlePage_Support);
        play.Sees("Privacy Policy");
    }
}
