// What the server tells of its own accord, and what only its answers make visible.
#include "sample/News.h"
#include "Play.h"
#include "StartDownloads.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/Character.h"
#include "data/DataItem.h"
#include "data/LocalData.h"
#include "data/LocalSave.h"
#include "data/PlayerStatus.h"
#include "data/SymbolLookups.h"
#include "data/SymbolUtility.h"
#include "engine/Clock.h"
#include "net/GlobalData.h"
#include "net/Reflection.h"
#include "sample/Game.h"
#include "scenes/CharacterDetail.h"
#include "scenes/CommonHeader.h"
#include "screens/character/CharacterDetailSceneScript.h"
#include "tables/Character.h"
#include "tables/Scenes.h"
#include "tables/Symbol.h"
#include "tables/System.h"
#include "ui/element/UIElementManager.h"

using namespace Orvane;

namespace {

// Rounds down to a whole number of fortnights and adds one: 1,767,225,600 is exactly 1461 *
// 1,209,600, so the fair begins at 1462 * 1,209,600 = 1,768,435,200. That is also a whole number
// of days, so hours added to it below are hours of the day in UTC.
constexpr int64_t Fortnight = 14 * 86400, FairBegins = 1'767'225'600 / Fortnight * Fortnight + Fortnight;

// Gives what has just appeared a second to settle before it is touched.
void TapWhenSeen(Play& play, std::string_view text) {
    play.Sees(text);
    play.Wait(1);
    play.Tap(text);
}

}  // namespace

// The game was closed on the results of the quest that opened them.
TEST(News, TellOfWhatHasOpenedAlsoAfterAKill) {
    Play play;
    play.SignIn();
    play.KeepAccount();
    // Applied in the client right before the restart, with no screen between that could have told
    // of it. The news must therefore come after the new start.
    Global::playerStatus()->ApplyInsertReleaseIdList({SYSTEMRELEASEFLAG::ReleaseRaid});
    play.Restart();
    play.StartGame();
    play.Tap("OK");
    play.Sees("Raids are open");
}

TEST(News, GreetWhoeverComesHomeOnce) {
    Clock::StopAt(FairBegins);
    Play play({"Blank"});
    // Changed before signing in, so that the first answers already carry the news.
    play.server.Change(Sample::WelcomeWithNews);
    play.SignIn();
    Global::transitionController().ChangeScene(SCENES::HomeNavi);
    // The order is part of the test: both promotions, each with its details, then home with the
    // notice, the letter and the question, one after the other.
    for (const char* name : {"Mirela", "Varozavev"}) {
        play.IsAt(SCENES::CharacterPromotion);
        play.Sees(name);
        play.Wait(0.6f);
        play.Picture(std::string("promotion-") + name);
        // Back is tapped once the details are open, not while they are still coming. ASSERT ends
        // the test here, since the later steps depend on it.
        ASSERT_TRUE(play.Until([] {
            const auto* detail = Global::sceneController().FindSceneBase<CharacterDetailSceneScript>(SCENES::CharacterDetail);
            return detail && detail->IsOpened();
        }));
        play.Wait(1);
        play.Picture(std::string("promotion-detail-") + name);
        play.Tap("Back");  // a thumb may have no back key
    }
    play.IsAt(SCENES::Home);
    play.Sees("What Comes Back");
    play.Wait(1);
    play.Picture("first-notice");
    play.Back();
    play.Sees("The Harvest Fair is back!");
    play.Wait(1);
    play.Picture("letter");
    play.Tap("Close");
    play.Sees("Do You Like It Here?");
    play.Wait(1);
    play.Picture("review");
    play.Back();
    play.Wait(1);
    // Ten minutes later the fair still goes on, so only the fact that it has been seen can keep
    // the news away.
    Clock::StopAt(FairBegins + 600);
    Global::transitionController().ChangeScene(SCENES::HomeNavi);
    // Shows looks at this moment and does not wait, so the news gets time to appear before it is
    // found absent.
    play.Wait(4);
    EXPECT_FALSE(play.Shows("The Harvest Fair is back!"));
    EXPECT_FALSE(play.Shows("Do You Like It Here?"));
    EXPECT_EQ(Global::sceneController().currentSceneId, SCENES::Home);
    EXPECT_FALSE(play.Shows("What Comes Back"));
}

// The menus of another screen may hear of it first.
TEST(News, AskHowPlayersLikeItWhenTheyComeHome) {
    Clock::StopAt(FairBegins);
    Play play({"Agreement"});
    play.server.Change(Sample::WelcomeWithNews);
    play.SignIn();
    Global::sceneController().LoadOutGameCommon();  // as after a battle
    play.GoTo(SCENES::CharacterList);
    // Lets a minute pass between the two screens, as the clock stands still otherwise.
    Clock::Advance(60);
    play.GoTo(SCENES::Home);
    play.Sees("What Comes Back");
    play.Wait(1);
    play.Back();
    TapWhenSeen(play, "Close");
    play.Sees("Do You Like It Here?");
}

// The menus of another screen had heard of it, and the game was closed there.
TEST(News, KeepALetterUntilItIsRead) {
    Clock::StopAt(FairBegins);
    Play play;
    play.server.Change(Sample::WelcomeWithNews);
    play.SignIn();
    play.KeepAccount();
    // Marks the introduced ones as met on the server, so that the way after the restart leads to
    // the notice without promotions.
    play.server.Change([](Sample::Game& game) { Sample::MeetIntroduced(game.players.front(), {1, 2}); });
    Global::sceneController().LoadOutGameCommon();
    play.GoTo(SCENES::CharacterList);
    play.Wait(1);
    play.Restart();
    play.StartGame();
    play.Tap("OK");  // the size of the download
    play.Sees("What Comes Back");
    play.Wait(1);
    play.Back();
    play.Sees("The Harvest Fair is back!");
    play.Wait(1);
    play.Tap("Close");
    play.Wait(1);
    // Closing the letter must also remove it from the local save, or the next start would show it
    // again.
    EXPECT_FALSE(Data::LocalSave::HasKey(Data::LocalSaveKey::LoginMessage));
}

TEST(News, ForgetEachLetterThatHasBeenRead) {
    Play play;
    play.SignIn();
    play.KeepAccount();
    // Put into the session directly and then saved, so no server answer is needed. The first
    // letter gets closed, the second is merely seen before the restart.
    GlobalData::Instance().login_message_list = {{1, "The first letter", ""}, {2, "The second letter", ""}};
    NetRefLoginMessage::SaveLoginMessageList();
    Global::transitionController().ChangeScene(SCENES::HomeNavi);
    play.Sees("The first letter");
    play.Wait(1);
    play.Tap("Close");
    play.Sees("The second letter");
    play.Restart();
    play.StartGame();
    play.Tap("OK");  // the size of the download
    // Matches either letter, so it waits for whichever comes first. If the closed one had been
    // kept, it would lie here and the next check would fail.
    play.Sees("letter");
    EXPECT_TRUE(play.Shows("The second letter"));
}

TEST(News, AKettleGivesStaminaTwiceADay) {
    using namespace UIElement::CommonHeader;
    // At 13:00 both portions of the day can be taken, one after the other, as the loop below does.
    Clock::StopAt(FairBegins + 13 * 3600);
    Play play({"Blank"});
    // Takes 20 stamina away first, which leaves room for the 12 that the two portions bring
    // together.
    play.furnish = [](Sample::Player& mia, Sample::Gains&) { mia.AddStamina(-20); };
    play.ComeHome();
    StartDownloads(play);
    play.GoTo(SCENES::CharacterList);
    play.GoTo(SCENES::Home);
    play.Wait(2);
    play.Picture("home-news");
    const int before = std::stoi(play.Text(TxtLabel_Player01001_NumNOW));
    for (int i = 0; i < 2; ++i) {
        play.Tap(Btn_BtnBonusEnergy_BtnSet);
        TapWhenSeen(play, "Close");
        play.Wait(1);
    }
    EXPECT_EQ(std::stoi(play.Text(TxtLabel_Player01001_NumNOW)), before + 12);
    // With both portions taken, the button itself disappears.
    EXPECT_FALSE(UIElementGlobalManager::Instance().GetElement(Btn_BtnBonusEnergy_BtnSet).GetSceneObject()->IsActive());
}

TEST(News, SoupWaitsForWhoeverIsFull) {
    using namespace UIElement::CommonHeader;
    Clock::StopAt(FairBegins + 3600);
    Play play({"Blank"});
    // A new player has lost no stamina, so the tap brings a message instead of a portion.
    play.server.beginning = Sample::Server::Beginning::New;
    play.ComeHome();
    play.Tap(Btn_BtnBonusEnergy_BtnSet);
    play.Sees("The soup stays warm for you.");
}

// Whoever is a guest of an event fights stronger there; the details say how much, and how long.
TEST(News, EventsHaveTheirFavourites) {
    using namespace UIElement::CharacterDetail;
    // 13 of the 14 days have passed, so the details must say "1d".
    Clock::StopAt(FairBegins + 13 * 86400);
    Play play({"Blank"});
    play.ComeHome();
    play.GoTo(SCENES::CharacterList);
    // Waits for "Highest" before it touches a tab, then lets the tab settle for its picture.
    auto open = [&](uint32_t uid, uint64_t tab, const char* name) {
        CharacterDetailSceneScript::Open(std::make_shared<Data::Character>(uid, 20, 4, 2), Owner::Nobody(),
                                         {.maxStatusButtonActive = true, .defaultMaxParameter = true});
        play.Sees("Highest");
        play.Wait(0.5f);
        play.Tap(tab);
        play.Wait(0.7f);
        play.Picture(name);
    };
    open(CHARACTER::Rerirav, Tog_Tabs_Status, "event-favourite");
    EXPECT_TRUE(play.Shows("1d"));
    EXPECT_TRUE(UIElementGlobalManager::Instance().GetElement(Img_EventMarks_MorvaBonus).GetSceneObject()->IsActive());
    play.Tap(Tog_Tabs_Info);
    play.Wait(0.7f);
    play.Picture("detail-about");
    play.Tap(Tog_Tabs_Destiny);
    play.Wait(1);
    play.Picture("detail-destiny");
    EXPECT_FALSE(play.Shows("Not owned"));
    constexpr uint32_t HarvestMoon = 300000008, IronSword = 200000002;
    EXPECT_TRUE(SymbolUtility::IsActiveLimitedAbility(HarvestMoon));
    // The counterpart: without it, a function that says yes to every symbol would pass.
    EXPECT_FALSE(SymbolUtility::IsActiveLimitedAbility(IronSword));
}

TEST(SymbolLookups, FindFragmentsAndRows) {
    Play play({"Blank"});
    play.ComeHome();
    constexpr uint32_t IronSword = 200000002;
    const auto fragment = std::make_shared<Data::DataItem>(RowOrEmpty(Accessor::Symbol, IronSword).fragment, 3);
    // The coins come first in the list and must be left out, so the one entry found is the
    // fragment. Its pointer is compared, so it has to be the same item and not an equal copy.
    const auto found = SymbolUtility::GetDetailItemList({std::make_shared<Data::DataItem>(Sample::Coins, 1), fragment});
    ASSERT_EQ(found.size(), 1u);
    EXPECT_EQ(found[0].item, fragment);
    EXPECT_EQ(found[0].type, 8u);
    const uint32_t first = RowOrEmpty(Accessor::Symbol, IronSword).growthId;
    // 0 has no growth row yet and gives 0. 4 reaches the first row, and 99 stops two rows after it
    // instead of running on past the end.
    EXPECT_EQ(SymbolUtility::GetAbilityIndexSymbolGrowthTable(IronSword, 0), 0u);
    EXPECT_EQ(SymbolUtility::GetAbilityIndexSymbolGrowthTable(IronSword, 4), first);
    EXPECT_EQ(SymbolUtility::GetAbilityIndexSymbolGrowthTable(IronSword, 99), first + 2);
    // An id that no symbol has counts as no fragments, not as an error.
    EXPECT_EQ(SymbolUtility::GetPossessionFragmentNumBySymbolUserId(-1), 0);
}
