// The home screen and its mission boards.
#include "net/api/Home.h"
#include "Play.h"
#include "StartDownloads.h"
#include "TableRows.h"
#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/LocalData.h"
#include "data/LocalSave.h"
#include "data/Temporary.h"
#include "engine/Clock.h"
#include "engine/Device.h"
#include "engine/Http.h"
#include "engine/draw/Pictures.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Graphics.h"
#include "net/GlobalData.h"
#include "net/NetworkManager.h"
#include "net/api/Board.h"
#include "sample/Calendar.h"
#include "sample/Deeds.h"
#include "sample/Game.h"
#include "sample/Gifts.h"
#include "sample/People.h"
#include "scenes/ActiveCharacter.h"
#include "scenes/CommonDialog.h"
#include "scenes/CommonGlobalMenu.h"
#include "scenes/CommonHeader.h"
#include "scenes/GranWarsCommonMenu.h"
#include "scenes/Home.h"
#include "scenes/HomeMissionDialog.h"
#include "scenes/IconSet.h"
#include "scenes/RodBattlePhase.h"
#include "scenes/RodTop.h"
#include "scenes/Title.h"
#include "scenes/UserCreate.h"
#include "screens/home/HomeMissionDialogSceneScript.h"
#include "screens/home/HomeParts.h"
#include "screens/home/HomeSceneScript.h"
#include "screens/icons/IconInfoDialogSceneScript.h"
#include "tables/Accessor.h"
#include "tables/Achievement.h"
#include "tables/Guild.h"
#include "tables/Scenes.h"
#include "ui/animation/UIAnimationController.h"
#include "ui/element/UIElementManager.h"

// Drives a whole client against a sample server held in the same process, and checks what a player
// would see on the home screen and its mission boards. Most tests share one pattern: prepare the
// server, session or clock, enter home, tap and wait in simulated time, then look at visible text,
// scene objects or the requests the server has received. The order matters, because what home
// reads on entry has to be in place before the change of scene. A few tests skip the screen and
// feed mission records straight into the data classes. Clock and global data are shared by the
// process, so tests that stop the clock do so before building their client.
extern "C" size_t __sanitizer_get_current_allocated_bytes();  // tests always run with the sanitizer

using namespace Orvane;
using namespace UIElement::Home;
using namespace BOARDENUMERATION;
namespace Missions = UIElement::HomeMissionDialog;

namespace {

// Each test gets a fresh client and server through the fixture. Tests that must set the clock, or
// furnish the player in their own way, build their own Play instead and use other suite names.
struct Home : testing::Test {
    Play play{{"Blank"}};

    // The scene is worked out from the element's id, so callers name just the element. A missing
    // copy counts as not seen, but the scene itself has to be loaded, since its lookup is
    // dereferenced at once.
    bool IsSeen(uint64_t element, int copy = Play::Original) const {
        const SceneObject* object =
            Global::sceneController().FindSceneBase<UISceneBase>(UIElement::Utility::ParseSceneId(element))->GetObject(element, copy);
        return object && object->IsActive();
    }
    // Can give null while the dialog's scene is not loaded, which is why conditions that wait for
    // a board test this result before they look inside.
    HomeMissionDialogSceneScript* FindBoards() const {
        return Global::sceneController().FindSceneBase<HomeMissionDialogSceneScript>(SCENES::HomeMissionDialog);
    }
    // When each of these is stamped, in tenths of a second from now.
    std::vector<int> TimeStamps(const std::vector<UIElement::Key>& elements) {
        // Zero stands for "not stamped yet" and stays in the result for an element whose animation
        // never played.
        std::vector<int> times(elements.size());
        // Runs through all 180 frames, three seconds at sixty a second, even when every time is
        // known. Callers have to allow for that time having passed.
        for (int frame = 0; frame < 180; ++frame) {
            play.Frame();
            for (size_t i = 0; i < elements.size(); ++i) {
                const auto& animations =
                    FindBoards()->GetElement(elements[i].uniqueId, elements[i].duplicateIndex).GetAnimationController();
                // Just the first sighting is kept. Six frames make a tenth, so frame 42 gives 7.
                // Frames 0 to 6 are passed over, and the earliest that counts, frame 7, rounds to
                // 1, so a recorded time can't be mistaken for the zero of an unstamped element.
                if (frame > 6 && times[i] == 0 && animations.IsPlaying()) times[i] = int(std::lround(frame / 6.0));
            }
        }
        return times;
    }
    // She is home with a letter to read, and then a board of her guild.
    void ReadLetterBeforeGuildBoard() {
        play.SignIn();
        // The letter must be in the session after the sign-in and before the change of scene, so
        // that home finds it on entry.
        GlobalData::Instance().login_message_list = {{5, "Hello", ""}};
        Global::transitionController().ChangeScene(SCENES::HomeNavi);
        play.Sees("Hello");
        play.Wait(0.5f);
        // Set while the letter is still open and holds up whatever comes next. The caller closes
        // the letter, and home then asks for the guild's board.
        Global::sceneController().FindSceneBase<HomeSceneScript>(SCENES::Home)->guildMissionRewardExists = true;
    }
    // Taking the requests also empties the list, so each call counts what has come since the last
    // one. Tests call it once without using the result to drop what coming home has sent. The half
    // second lets a request that has just been triggered arrive.
    int CountConfirmed() {
        play.Wait(0.5f);
        return int(std::ranges::count(play.server.TakeRequests(), "/api/board/confirmed"));
    }
};

// The uid is the mission id plus 100, so mission 2 is expected as 102 in the lists of ids. The
// term runs from long ago until 100000 seconds from now, so a record counts as current unless a
// test changes its dates.
NwoBoardMission Mission(uint32_t id, uint32_t state, bool isNew = false, uint32_t progress = 0, uint32_t target = 1, uint32_t group = 1) {
    NwoBoardMission record;
    record.uid = 100 + id;
    record.group_id = group;
    record.mission_id = id;
    record.state = state;
    record.is_new = isNew;
    record.progress = progress;
    record.target_value = target;
    record.start_date = 1;
    record.end_date = Clock::UnixSeconds() + 100000;
    return record;
}

}  // namespace

// What is done on it.

TEST_F(Home, LeadsEverywhere) {
    play.ComeHome();
    play.Sees("Mia");
    // One of the nine welcome missions is already done for a player who comes home in this way.
    EXPECT_EQ(play.Text(TxtLabel_Set01_WelcomeCount), "1/9");
    EXPECT_FALSE(IsSeen(Node_BtnBoard_IconComeback));
    play.Tap(Btn_BtnMenuSub_MenuSub02);
    play.IsAt(SCENES::Friend);
    play.Wait(0.5f);
    play.Back();
    play.IsAt(SCENES::Home);
    play.Wait(0.5f);
    constexpr uint64_t Favorite = UIElement::ActiveCharacter::Btn_uiComActiveCharacter01_characterLSet;
    play.Tap(Favorite);
    EXPECT_TRUE(UIElementGlobalManager::Instance().GetElement(Favorite).GetAnimationController().IsPlaying()) << "it jumps";
    play.Tap(UIElement::CommonHeader::Btn_uiHeader01_Player01001);
    play.Sees("To the next rank");
    play.Back();
    play.Wait(1);
    EXPECT_TRUE(IsSeen(Canvas_uiHome01)) << "it comes back";

    play.Tap(Btn_BtnMenuSub_MenuSub01);
    play.Sees("The Harvest Fair is open");
    play.Wait(0.5f);
    play.Picture("home-news");
    play.Back();
    play.Wait(0.5f);
    // Replaced between two taps on the same button, so the difference between news and error comes
    // from the network alone.
    Singleton<Http>::Instance().isNetworkReachable = [] { return false; };
    play.Tap(Btn_BtnMenuSub_MenuSub01);
    play.Sees("No Connection");
    play.Wait(0.5f);
    play.Back();
    play.SeesNot("No Connection");
    // The error is already gone, so this Back reaches home itself and brings up the question
    // whether to leave.
    play.Back();
    play.Wait(0.5f);
    play.Picture("home-leave");
    play.Tap(UIElement::CommonDialog::Btn_Dialog_BtnR02);
    play.IsAt(SCENES::Title);
    // Leaving for the title must drop the mission data, or the next sign-in would start with the
    // last player's boards.
    EXPECT_EQ(GlobalData::Instance().homeMissionData, nullptr);
}

// With a screen, a dialog, a page, or the news that it is still to come; and the back key leads home again.
TEST(HomeVisit, AnswersEveryTap) {
    Play play({"Blank"});
    play.ComeHome();
    std::vector<UIElementData> elements;  // some lead away, and what comes back is another home screen
    for (uint32_t sceneId : {SCENES::Home, SCENES::CommonGlobalMenu, SCENES::CommonHeader})
        std::ranges::copy(
            Global::sceneController().FindSceneBase<UISceneBase>(sceneId)->GetSceneObject()->GetRoot().Get<UIElementDataContainer>()->data,
            std::back_inserter(elements));
    // Presses Back until home asks about the title screen, which shows that nothing lies over it
    // any more. One further Back then dismisses the question. Ten tries bound the loop if a screen
    // doesn't let go.
    auto comeBack = [&] {
        for (int i = 0; i < 10 && !play.Shows("Return to the title screen?"); ++i) {
            if (play.Shows("Tap to see the parties"))
                play.Tap(UIElement::RodBattlePhase::Btn_uiRODBattleBegin01_BtnSkip);  // on some days the League fights
            play.Back();
            play.Wait(0.5f);
        }
        play.Back();
        play.SeesNot("Return to the title screen?");
    };
    for (const UIElementData& data : elements) {
        const UIElementObject button = UIElementGlobalManager::Instance().GetElement(data.uniqueId);
        // Elements without a button, disabled buttons and hidden ones can't be tapped. This is
        // judged anew on each round, because the home screen may have been rebuilt since the list
        // was made.
        if (!button.GetButton() || !button.GetButton()->IsEnabled() || !button.GetSceneObject()->IsActive()) continue;
        // The test doesn't know where each button leads. Any difference in what the screen shows
        // counts as an answer, and the element's path is printed if there is none.
        const std::string before = play.Screen();
        play.Tap(data.uniqueId);
        play.Wait(0.6f);
        EXPECT_NE(play.Screen(), before) << data.nodePath;
        comeBack();
    }
    // Copies 1 to 8 are the rows after the first. The board is opened again for each, since
    // following a mission leaves it.
    for (int mission = 1; mission < 9; ++mission) {  // those that name a screen lead to it
        play.Tap(Btn_IconWelcome_BtnWelcome);
        play.Sees("Come to Orvane");
        play.Wait(3);
        if (UIElementGlobalManager::Instance().GetDuplicateElement(Missions::Btn_MissionSet_Btnpos, mission).GetSceneObject()->IsActive()) {
            play.Tap(Missions::Btn_MissionSet_Btnpos, mission);
            EXPECT_TRUE(play.Until([&] { return Global::sceneController().currentSceneId != SCENES::Home; })) << mission;
        }
        play.Wait(0.5f);
        // Runs for rows without an active button too, where it closes the board that was opened
        // for the look.
        comeBack();
    }
}

TEST_F(Home, MovesItsBannersOn) {
    play.ComeHome();
    // Waits for the banner instead of looking once, since pages slide and the copy becomes active
    // a little after the tap or the timer.
    auto shown = [&](int copy) { return play.Until([&] { return IsSeen(Btn_Content_BannerSet, copy); }, 30); };
    // Copies are numbered from 1 beside the original, so the count stops at the first number that
    // can't be found and leaves the index of the last page. With three banners it ends at 2.
    int last = 0;  // there is one for each screen that it can lead to
    while (UIElementGlobalManager::Instance().GetDuplicateElement(Btn_Content_BannerSet, last + 1)) ++last;
    ASSERT_GT(last, 0);
    EXPECT_TRUE(shown(Play::Original));
    // Left from the first page wraps round to the last, and right from the last wraps back to the
    // first.
    play.Tap(Btn_BtnArrowSetL_BtnArrow);
    EXPECT_TRUE(shown(last));
    play.Tap(Btn_BtnArrowSetR_BtnArrow);
    EXPECT_TRUE(shown(Play::Original));
    // A page stays for about eight seconds: 8.1 is enough to turn it, while the 7 below is not.
    play.Wait(8.1f);
    EXPECT_TRUE(shown(1));
    play.Wait(7);
    // Seven seconds have passed on this page. If the time went on, or merely paused while hidden,
    // the 7 seconds after the return would make 14 and the page would have turned. So the count
    // has to begin again at ShowAfterDetail, and 7 + 1.1 seconds after it the next page is due.
    HomeSceneScript::HideForDetail();
    play.Wait(2);
    HomeSceneScript::ShowAfterDetail();
    play.Wait(7);
    EXPECT_TRUE(shown(1)) << "it has waited for the player";
    play.Wait(1.1f);
    // With just two banners the page after copy 1 is the original again, so the expected copy
    // depends on how many there are.
    EXPECT_TRUE(shown(last == 1 ? Play::Original : 2));
}

TEST(HomeBanners, LeadToTheGuildWar) {
    // An hour into the entry phase, whatever the real date is. The clock is stopped before the
    // client and its server are built, so both start in that phase.
    Clock::StopAt(Sample::FindPhase(Sample::Mode::GuildWar, Sample::Phase::Entry, Clock::UnixSeconds()).start + 3600);
    Play play({"Blank"});
    play.ComeHome();
    // Pages count from 0, so the war's banner is reached by two turns to the right, with a second
    // between them for the slide.
    constexpr int War = 2;
    for (int page = 0; page < War; ++page) {
        play.Tap(Btn_BtnArrowSetR_BtnArrow);
        play.Wait(1);
    }
    play.Tap(Btn_Content_BannerSet, War);
    play.IsAt(SCENES::GranWarsMain);
    // The clock is shared by the process and would stay stopped for the tests that follow.
    Clock::Run();
}

TEST(HomeBanners, LeadToAnEvent) {
    Play play({"Blank"});
    play.ComeHome();
    StartDownloads(play);
    List<NwoBanner> banners;
    // The same polling call that home uses tells which banners there are now. The test needs the
    // list to find the event's place in it, which isn't fixed.
    Global::networkManager().Connect(ApiHomePolling(), Owner::Nobody(),
                                     [&](ApiHomePolling& done) { banners = done.response->replace.banner_list; });
    ASSERT_TRUE(play.Until([&] { return !banners.empty(); }));
    const auto event = std::ranges::find(banners, 82301, &NwoBanner::trans_special_quest_trans_ids);
    // Stops here if the event has no banner, because the index below would otherwise point past
    // the last page.
    ASSERT_NE(event, banners.end());
    // The index in the list serves twice: as the number of turns from the first page, and as the
    // copy of the button to tap.
    const auto page = int(event - banners.begin());
    for (int turned = 0; turned < page; ++turned) {
        play.Tap(Btn_BtnArrowSetR_BtnArrow);
        play.Wait(1);
    }
    play.Picture("home-event-banner");
    play.Tap(Btn_Content_BannerSet, page);
    play.IsAt(SCENES::Quest);
    play.Sees("High Water");
}

// Also before anybody has looked at the quests, and when the others wait for a higher rank.
TEST(HomeVisit, IsOneTouchFromTheEvent) {
    Play play;
    // Runs on the sample player before home is entered. Rank and read openings have to be there by
    // then, since they decide which event the menu offers.
    play.furnish = [](Sample::Player& mia, Sample::Gains&) {
        mia.state.user_data.rank = 12;
        mia.readOpenings = {82101};
    };
    play.ComeHomeFromTitle();
    play.Wait(1);
    play.Picture("home-event");
    // The icon's sprite is compared by name, so the test tells which event the button stands for
    // and not just that there is a button.
    EXPECT_EQ(UIElementGlobalManager::Instance()
                  .GetElement(UIElement::CommonGlobalMenu::Img_SpecialQuest_Icon)
                  .GetComponent<Image>()
                  ->sprite->name,
              "SpecialQuestButtonTreasure");
    play.Tap(UIElement::CommonGlobalMenu::Btn_BtnMenuMain_SpecialQuest);
    play.IsAt(SCENES::Quest);
    play.Sees("The Tin Row");
}

TEST(HomeVisit, CallsNobodyToAnEventThatIsStillShut) {
    Play play({"Blank"});
    // One rank below the 12 with which the test above is led to its event.
    play.furnish = [](Sample::Player& mia, Sample::Gains&) { mia.state.user_data.rank = 11; };
    play.ComeHome();
    // Gives the button time to appear. Without the wait its absence would prove nothing.
    play.Wait(1);
    EXPECT_FALSE(play.Shows("[SpecialQuest]"));
}

// The guild's two modes tell of each other.
TEST(HomeBanners, LeadFromTheWarToTheLeagueAndBack) {
    // An hour into the League's preparation, a time at which both lobbies are expected to show the
    // other mode's banner.
    Clock::StopAt(Sample::FindPhase(Sample::Mode::League, Sample::Phase::Preparation, Clock::UnixSeconds()).start + 3600);
    Play play({"Blank"});
    play.ComeHome();
    StartDownloads(play);
    play.GoTo(SCENES::GranWarsMain);
    play.Wait(1);
    // The war may open with a story on the first visit, and it would cover the banner.
    if (play.Shows("Skip")) play.SkipStory();
    play.Wait(2);
    play.Picture("war-lobby-banner");
    play.Tap(UIElement::GranWarsCommonMenu::Btn_Greeting_Banner);
    play.IsAt(SCENES::RodTop);
    play.Wait(2);
    play.Picture("league-lobby-banner");
    play.Tap(UIElement::RodTop::Btn_EventSet_Banner);
    play.IsAt(SCENES::GranWarsMain);
    Clock::Run();
}

TEST_F(Home, IsBrightByDay) {
    using enum HomeBg::BgState;
    // The hours stand on both sides of each change: 5 is still night and 6 is day, 17 is still day
    // and 18 is night. Hours 0 and 23 show that the night runs across midnight.
    const std::pair<int, HomeBg::BgState> cases[] = {{0, Night}, {5, Night}, {6, Noon}, {17, Noon}, {18, Night}, {23, Night}};
    for (auto [hour, state] : cases) EXPECT_EQ(HomeBg::GetState(hour), state) << hour;
}

// As players see it: everything has been downloaded, and the chat knows them.
TEST(HomeVisit, ShowsTheDayTheNightFriendsAndMissions) {
    // The remainder is the number of seconds since local midnight, so taking it off gives midnight
    // and 43200 more gives noon of the same local day. At 15:00 the remainder is 54000, and noon
    // comes out 10800 seconds before now.
    const int64_t now = Clock::UnixSeconds(), noon = now - (now + Clock::LocalOffset(now)) % 86400 + 43200;
    Clock::StopAt(noon);
    Play play;
    // Short enough that the wait of six seconds further down is sure to include a new poll.
    play.server.pollingInterval = 5;
    play.ComeHomeAsNewcomer();
    play.Wait(4);
    auto isSeen = [](uint64_t element) { return UIElementGlobalManager::Instance().GetElement(element).GetSceneObject()->IsActive(); };
    EXPECT_FALSE(isSeen(Img_MenuSub02_Iconexclamation));
    play.Picture("home-day");

    // It rests until it is touched.
    EXPECT_EQ(GetScreen(play.client->world).frameRate, 30);
    GetInput(play.client->world).FingerDown(0, {900, 300});
    play.Frames(2);
    EXPECT_EQ(GetScreen(play.client->world).frameRate, 60);
    GetInput(play.client->world).FingerUp(0, {900, 300});

    // From noon this leads to about 18:30, just past the hour at which the background turns to
    // night.
    Clock::Advance(6.5 * 3600);  // before the server's next day, in every zone
    play.Wait(2);
    play.Picture("home-night");

    play.Wait(6);  // the server has told the news again
    play.Tap(Btn_IconWelcome_BtnWelcome);
    play.Sees("Come to Orvane");
    play.Wait(3);
    play.Picture("home-missions");
    // The icon belongs to a shared icon set that appears once in each row, so the key of the row's
    // copy says which one is meant. Copy 1 is the second mission.
    play.Hold(UIElement::IconSet::Btn_uiIconSet01_uiItemSet01, 1, UIElement::Utility::ConvertToKey(SCENES::HomeMissionDialog, 1));
    play.Sees("Sulmet");
    play.Wait(0.5f);
    play.Picture("home-missions-reward");
    play.Back();
    play.SeesNot("Sulmet");
    play.Back();
    play.SeesNot("Come to Orvane");
    play.Wait(0.1f);
    play.Tap(Btn_IconMission_BtnMission);
    play.Sees("last tent");
    play.Wait(1);
    play.Picture("home-missions-fair");
    play.Back();
    play.SeesNot("last tent");
    // No season is handed over here, so the dialog asks the server for the guild's board itself
    // before it shows anything.
    HomeMissionDialogSceneScript::OpenGuildMissionDialog(Owner::Nobody(), {}, {});
    play.Sees("quests together");
    play.Wait(1);
    play.Picture("home-missions-guild");
    play.Back();
    play.SeesNot("quests together");
}

TEST_F(Home, KeepsNothingOfAnHour) {
    play.server.pollingInterval = 0;  // the server, which lives here too, remembers its replies
    play.ComeHome();
    // Steps of a tenth of a second, so a minute takes 600 frames. What it returns is the memory
    // still allocated at the end, not what has been allocated on the way.
    auto pass = [&](int minutes) {
        for (int frame = 0; frame < minutes * 60 * 10; ++frame) play.Frame(0.1f);
        return __sanitizer_get_current_allocated_bytes();
    };
    // The first five minutes fill whatever is created once and then kept, so that it is already
    // part of the figure to compare with.
    const size_t before = pass(5);
    // An hour is 36000 frames, so a single byte kept per frame would already go beyond the 4096
    // allowed.
    EXPECT_LT(pass(60), before + 4096);
}

// The way to it.

TEST(WayHome, PassesWhatTheLoginHasBrought) {
    using Data::LocalSave, Data::LocalSaveKey;
    // The second argument brings a small scene of its own for FriendReward, which is all the test
    // needs to see that the way passes through it.
    Play play({"Blank"}, {{"FriendReward", "scene 129 FriendReward\nPage  Canvas\n"}});
    play.SignIn();
    // The lists in memory are emptied after each arrival. The next round then depends just on what
    // the test has put in the local save, and not on what the last one has loaded.
    auto goHome = [&](uint32_t by) {
        Global::transitionController().ChangeScene(SCENES::HomeNavi);
        play.IsAt(by);
        Global::localData().loginBonusList = {};
        Global::localData().lendResultList = {};
    };
    // Bonus and lending result are both waiting, and the bonus comes first.
    LocalSave::SetString(LocalSaveKey::LoginBonus, R"([{"login_count": 1, "reward_list": [{"item_id": 100000004, "num": 1}]}])");
    LocalSave::SetString(LocalSaveKey::LendResult, R"([{"add_exp": 0, "add_bond_point": 0}])");
    goHome(SCENES::LoginBonus);
    LocalSave::SetString(LocalSaveKey::LoginBonus, "[]");
    // One entry without any gain and one with 5 exp: a single gain is enough to show the reward
    // screen.
    LocalSave::SetString(LocalSaveKey::LendResult, R"([{"add_exp": 0}, {"add_exp": 5}])");
    goHome(SCENES::FriendReward);
    // Text that breaks off in the middle of its JSON. It has to count as no bonus instead of
    // stopping the way home.
    LocalSave::SetString(LocalSaveKey::LoginBonus, "[{");
    LocalSave::Delete(LocalSaveKey::LendResult);
    Data::Temporary& temporary = *Global::localData().temporary;
    // A promotion that is waiting must not turn the player aside either: the way is expected to
    // end at home.
    temporary.characterPromotionList.present = temporary.isPlayCharacterPromation = true;
    goHome(SCENES::Home);
}

TEST_F(Home, BeginsTheDayAnew) {
    play.server.pollingInterval = 5;
    play.ComeHome();
    // An empty answer lets the request go on to the sample server, while a pair of status and body
    // replaces its reply. The return type is written out because the two returns differ in type.
    play.server.interrupt = [](const std::string& path, const std::string&) -> std::optional<std::pair<int, std::string>> {
        if (path != "/api/home/polling") return std::nullopt;
        return std::pair(200, R"({"result_code": "3001", "control_code": 4})");
    };
    play.Sees("A new day has begun.");
    // Lifted before the dialog is closed, or polling would fail again after the new login. The
    // requests are dropped at the same point, so that the login counted below is the one that
    // closing brings about.
    play.server.interrupt = {};
    play.server.TakeRequests();
    play.Wait(0.5f);
    play.Picture("date-changed");
    play.Tap("Close");
    play.IsAt(SCENES::Home);
    play.Sees("QUEST");
    EXPECT_EQ(std::ranges::count(play.server.TakeRequests(), "/api/user/login"), 1);
}

// What it tells.

TEST_F(Home, TellsMessagesOnceInTheirOrder) {
    play.SignIn();
    GlobalData& session = GlobalData::Instance();
    // Deliberately out of order and with one that has been shown before: 5 and 9 are expected, and
    // 3 must not come again.
    session.login_message_list = {{5, "Fifth", "http://127.0.0.1:9/5"}, {3, "Third", ""}, {9, "Ninth", ""}};
    Global::localData().shownLoginMessageList = {3};
    Global::localData().firstNoticeList.Add(1, "http://127.0.0.1:9/first");
    session.show_pass_dialog = true;
    Global::transitionController().ChangeScene(SCENES::HomeNavi);
    // A reference, so the count follows each page the device opens during the test.
    const auto& pages = Singleton<Device>::Instance().shownPages;
    EXPECT_TRUE(play.Until([&] { return pages.size() == 1; }));
    // The message has to wait until the first notice's page has been left. The same holds below,
    // where 9 waits for the page that message 5 has opened.
    EXPECT_FALSE(play.Shows("Fifth"));
    play.Wait(0.5f);
    play.Back();
    play.Sees("Fifth");
    play.Wait(0.5f);
    play.Picture("home-message");
    play.Tap("Official Site");
    EXPECT_TRUE(play.Until([&] { return pages.size() == 2; }));
    EXPECT_FALSE(play.Shows("Ninth"));
    play.Wait(0.5f);
    play.Back();
    play.Sees("Ninth");
    play.Wait(0.5f);
    play.Back();
    // The numbers just read are added to the one already known, and this is what keeps them from
    // being shown at the next visit.
    EXPECT_TRUE(play.Until([] { return Global::localData().shownLoginMessageList == std::vector<uint32_t>{3, 5, 9}; }));
    EXPECT_TRUE(Global::localData().firstNoticeList.IsEmpty());

    EXPECT_TRUE(play.Until([] { return Global::dialogManger().IsOpenedDialog(); }));  // the offer
    play.Picture("home-offer");
    play.Back();
    // The flag falls when the offer is closed and not when it appears, so the offer is still due
    // if the player never gets to close it.
    EXPECT_TRUE(play.Until([&] { return !session.show_pass_dialog; }));
    play.Wait(1);
    // Taken once and then searched for both paths, because a second taking would find the list
    // empty.
    const auto asked = play.server.TakeRequests();
    for (const char* path : {"/api/home/readfirstnotice", "/api/user/updatepassdialog"})
        EXPECT_EQ(std::ranges::count(asked, path), 1) << path;
}

TEST_F(Home, OpensWithoutNewsWhenTheServerHasNone) {
    play.SignIn();
    // Just the news call fails. The other requests reach the server as usual, so home itself can
    // still open.
    play.server.interrupt = [](const std::string& path, const std::string&) -> std::optional<std::pair<int, std::string>> {
        if (path == "/api/home/notice")
            return std::pair(200, R"({"result_code": "5", "control_code": 9, "title": [0, 1234], "text": [0, 1236]})");
        return std::nullopt;
    };
    Global::transitionController().ChangeScene(SCENES::HomeNavi);
    play.Sees("Confirm");
    play.Wait(0.5f);
    play.Picture("home-no-news");
    play.Tap("Confirm");  // over the dark from which the screen comes
    play.IsAt(SCENES::Home);
    play.Sees("QUEST");
    // The welcome icon depends on what the news tells about the boards. Without news it stays
    // hidden instead of leading to a board nobody knows of.
    EXPECT_FALSE(IsSeen(Node_BtnBoard_IconWelcome));
}

// Mission boards.

// Half of the fair's board shows only from the second week on.
TEST_F(Home, UncoversWhatABoardHasHidden) {
    constexpr int64_t week = 7 * 86400;
    // The division rounds down to the start of the current fortnight. Three weeks later is the
    // second week of the next one, and an hour more keeps clear of the boundary. The result lies
    // at least a week ahead of the real time.
    Clock::StopAt(Clock::UnixSeconds() / (2 * week) * 2 * week + 3 * week + 3600);
    play.server.announcesMissions = true;
    play.SignIn();
    // The deed is counted after the sign-in and before home is entered, so home learns of it
    // through the board it asks for.
    play.server.Change([](Sample::Game& game) {
        constexpr uint32_t LastTent = 60000301;
        Sample::Count(game.players.back(), ACHIEVEMENTCATEGORY::QuestClear, LastTent);
    });
    Global::transitionController().ChangeScene(SCENES::HomeNavi);
    play.Sees("Stay for the dance");
    // The second page comes up first because it has the hidden missions to uncover. The first page
    // follows by itself, as its own news is still to be shown.
    EXPECT_TRUE(play.Shows("2/2"));
    play.Picture("board-hidden");
    play.Wait(1.5f);
    play.Picture("board-uncovered");
    play.Sees("Bring in the first sheaf");  // the first page has something new, too
    EXPECT_TRUE(play.Shows("1/2"));
    play.Wait(5);
    play.Back();
    play.SeesNot("Bring in the first sheaf");
    Global::transitionController().ChangeScene(SCENES::HomeNavi);
    play.Wait(3);
    EXPECT_FALSE(play.Shows("Stay for the dance")) << "once is enough";
}

TEST_F(Home, OpensABoardThatIsDone) {
    play.server.announcesMissions = true;
    play.SignIn();
    Global::transitionController().ChangeScene(SCENES::HomeNavi);
    // Long enough for a board to have opened by itself, so that its absence means something.
    play.Wait(3);
    EXPECT_FALSE(play.Shows("Come to Orvane")) << "its first mission is done, the others are not";
    play.server.Change([](Sample::Game& game) {
        using Deed = ACHIEVEMENTCATEGORY;
        Sample::Player& mia = game.players.back();
        // Ten of each is more than the missions ask for. Following somebody isn't a counted deed,
        // so it is entered in the player's list instead.
        for (uint32_t deed :
             {Deed::QuestClear, Deed::PlayAnyGachaCount, Deed::CharacterBuild, Deed::SymbolBuild, Deed::AchievementComplete})
            Sample::Count(mia, deed, 0, 10);
        mia.followed.push_back(Sample::FirstPerson);
    });
    Global::transitionController().ChangeScene(SCENES::HomeNavi);
    play.Sees("Come to Orvane");
    // A page with every mission new takes its stamps one after another. Back would skip them if it
    // came earlier.
    play.Wait(12);  // until all are stamped
    play.Back();
    play.SeesNot("Come to Orvane");
    EXPECT_EQ(CountConfirmed(), 1);
    // The rewards are looked up in the server's own record of the player, not in what the client
    // shows.
    play.server.Change(
        [](Sample::Game& game) { EXPECT_TRUE(Sample::HasPresents(game.players.back())) << "where the board has promised its rewards"; });
    Global::transitionController().ChangeScene(SCENES::HomeNavi);
    play.Wait(3);
    EXPECT_FALSE(play.Shows("Come to Orvane"));
}

TEST_F(Home, OpensOneBoardAtATime) {
    ReadLetterBeforeGuildBoard();
    // Atomic, since it is set while a request is being answered and read by the loop that waits
    // for it.
    std::atomic<bool> isAsked = false;
    play.server.interrupt = [&](const std::string& path, const std::string&) {
        if (path == "/api/guild/missionboard") isAsked = true;
        return std::nullopt;
    };
    play.Tap("Close");
    // The tap must fall between the request and the opening of the guild's board, for that is when
    // two boards could meet.
    ASSERT_TRUE(play.Until([&] { return isAsked.load(); }));
    play.Tap(Btn_IconWelcome_BtnWelcome);  // while the news fetch the guild's
    play.Wait(4);
    // Either board may win. What is ruled out is both being open at once.
    EXPECT_FALSE(play.Shows("Come to Orvane") && play.Shows("Clear 100 quests together."));
    const auto* quests = UIElementGlobalManager::Instance().GetElement(UIElement::CommonGlobalMenu::Btn_Quest_Button).GetButton();
    // The board that lost may still open once the first is closed, so up to two are dismissed. The
    // quest button is enabled again when no board holds the screen.
    for (int board = 0; board < 2 && !quests->IsEnabled(); ++board) {
        play.Back();
        play.Wait(4);
    }
    EXPECT_TRUE(quests->IsEnabled());
}

TEST_F(Home, TheBackKeyWaitsForABoardOnItsWay) {
    play.ComeHome();
    // Keeps the reply back until End is called, which stretches the moment between tap and board
    // as long as the test needs.
    Sample::Hold late(play.server, "/api/board/currentinfo");
    play.Tap(Btn_IconWelcome_BtnWelcome);
    ASSERT_TRUE(play.Until([&] { return late.HasCome(); }));
    play.Wait(0.5f);
    play.Back();
    play.Wait(0.5f);
    // If Back were answered here, the question about leaving would stand on the screen when the
    // board arrives.
    EXPECT_FALSE(play.Shows("title screen"));
    late.End();
    play.Sees("Come to Orvane");
    play.Wait(4);  // until it is stamped
    play.Back();
    play.SeesNot("Come to Orvane");
    play.Back();
    play.Sees("title screen");
}

TEST_F(Home, NoBoardFollowsThePlayerElsewhere) {
    ReadLetterBeforeGuildBoard();
    Sample::Hold late(play.server, "/api/guild/missionboard");
    play.Tap("Close");
    ASSERT_TRUE(play.Until([&] { return late.HasCome(); }));
    play.Wait(0.3f);
    play.Tap(Btn_BtnMenuSub_MenuSub02);
    play.Frames(5);  // home has not gone yet
    // The reply comes in the middle of the change of scene. The board must be dropped then, not
    // opened over the friends.
    late.End();
    play.IsAt(SCENES::Friend);
    play.Wait(2);
    EXPECT_FALSE(play.Shows("together."));
}

TEST_F(Home, MissionRecords) {
    // For a mission that asks for one specific quest, the target value is the quest's id and not
    // an amount. Progress therefore can't be measured against it and is held to 1, although the
    // record says 7.
    NwoBoardMission quest = Mission(1, StateNone, false, 7, 12010100);
    quest.condition_category = MissionConditionQuest;
    quest.conditions = {QuestClearBySpecific};
    EXPECT_EQ(HomeMissionData(quest).questId, 12010100u);
    EXPECT_EQ(HomeMissionData(quest).progress, 1u);
    // Without that condition the same record is an ordinary count, and its 7 is kept.
    quest.conditions = {};
    EXPECT_EQ(HomeMissionData(quest).progress, 7u);

    HomeMissionDataList page;
    page.missionStartDate = 1;
    // Given as 2, 0, 1 and expected as 1, 2, 0: the missions are sorted by id, and mission 0,
    // which stands for the whole page, goes last.
    page.RepraceData({Mission(2, StateAchievement, true), Mission(0, StateReceived, true), Mission(1, StateBeforeTermAchievement)});
    // Mission 1 isn't marked as new, but it was achieved before its term, and the term has begun.
    // That makes it newly cleared, though not yet cleared in the list below.
    EXPECT_EQ(page.GetNewlyMissionIds(), (std::vector<uint32_t>{101, 102, 100}));
    EXPECT_EQ(page.GetClearMissionIds(), (std::vector<uint32_t>{102, 100}));
    EXPECT_FALSE(page.isAllCleared);
    // With the start moved into the future, the early achievement has to wait and drops out of the
    // new ones.
    page.missionStartDate = Clock::UnixSeconds() + 1000;
    EXPECT_EQ(page.GetNewlyMissionIds(), (std::vector<uint32_t>{102, 100}));
    // The update promotes missions achieved before their term just when the hidden ones have been
    // released. Here it changes nothing, and after the flag is set mission 1 becomes cleared and
    // new, which completes the page.
    page.UpdateMissionState();
    EXPECT_FALSE(page.isAllCleared) << "nothing was unlocked";
    page.isHiddenReleased = true;
    page.UpdateMissionState();
    EXPECT_TRUE(page.isAllCleared && page.missionDataList[0].isNewlyCleared);

    page.RepraceData({Mission(1, StateNone, false, 4, 10)});
    // An update can't take progress back: 2 arrives and the 4 stays.
    page.UpdateData({Mission(1, StateReceived, false, 2, 10), Mission(8, StateNone)});
    EXPECT_EQ(page.missionDataList.at(0).progress, 4u);
    // Progress is limited by the target the page already has, so 20 becomes 10. The state in the
    // update is ignored as well, so a mission isn't finished here without its stamp.
    page.UpdateData({Mission(1, StateReceived, false, 20, 20)});
    EXPECT_EQ(page.missionDataList.at(0).progress, 10u);
    EXPECT_EQ(page.missionDataList.at(0).state, StateNone);
    page.RepraceData({});
    // A page without missions must not count as completed.
    EXPECT_FALSE(page.isAllCleared);
}

TEST_F(Home, MissionGroups) {
    ApiBoardCurrentinfo::Response response;
    response.replace.present = true;
    // Three groups in mixed order. Groups 1 and 2 are the two welcome pages, and group 4 is the
    // limited board.
    response.replace.board_mission_list = {Mission(2, 0, false, 0, 1, 2), Mission(1, 0, false, 0, 1, 1), Mission(1, 0, false, 0, 1, 2),
                                           Mission(1, 0, false, 0, 1, 4)};
    ApiBoardCurrentinfo reply;
    // The reply just points at the response, which has to outlive it.
    reply.response = &response;
    HomeMissionAllDataList boards;
    // The notice comes before the missions, and its end date of 20 is the one group 4 keeps,
    // although its record names a later one.
    boards.ApplyEventNotice(BoardTypeLimited, 10, 20);
    boards.ApplyEventinfo(reply);
    const auto page = boards.GetDataList(2);
    EXPECT_EQ(page->missionDataList.size(), 2u);
    EXPECT_EQ(page->missionDataList[0].mission_id, 1u);
    EXPECT_EQ(page->pageNo, 2u);
    EXPECT_EQ(boards.GetPageDataList(BoardTypeWelcome).Count(), 2);
    EXPECT_EQ(boards.GetDataList(4)->endDate, 20);
    boards.ApplyEventinfo(reply);
    // Applying the reply again has to refill the same object. A new one would leave an open dialog
    // with data that no longer changes.
    EXPECT_EQ(boards.GetDataList(2), page) << "dialogs may hold it";
    EXPECT_EQ(boards.GetDataList(99), nullptr);
}

TEST_F(Home, TheNextEventsBoardTakesThePlaceOfTheLast) {
    // Both groups claim page 1 of the same board type, as happens when one event follows another.
    // The page number alone can't tell them apart.
    SetRows(Accessor::Board, {{.uid = 1, .groupId = 4, .pageNo = 1, .boardType = BoardTypeLimited},
                              {.uid = 2, .groupId = 7, .pageNo = 1, .boardType = BoardTypeLimited}});
    ApiBoardCurrentinfo::Response response;
    response.replace.present = true;
    ApiBoardCurrentinfo reply;
    reply.response = &response;
    HomeMissionAllDataList boards;
    for (uint32_t group : {4, 7}) {
        response.replace.board_mission_list = {Mission(1, StateNone, false, 0, 1, group)};
        // The first board ended 1000 seconds ago, so when group 7 arrives in the second round it
        // must take over page 1.
        if (group == 4) response.replace.board_mission_list[0].end_date = Clock::UnixSeconds() - 1000;
        boards.ApplyEventinfo(reply);
        EXPECT_EQ(*boards.GetPageDataList(BoardTypeLimited).Find(1), boards.GetDataList(group));
    }
}

// Home knows of the last one until it is entered again.
TEST_F(Home, LeadsFromAnEndedBoardToTheNextOne) {
    play.ComeHome();
    // Changed once home is open, so home still holds the old event's board when the icon is
    // tapped.
    SetRows(Accessor::Board, {{.uid = 1, .groupId = 4, .pageNo = 1, .boardType = BoardTypeLimited},
                              {.uid = 2, .groupId = 7, .pageNo = 1, .boardType = BoardTypeLimited}});
    play.server.Change([](Sample::Game& game) {
        // Replaces the server's answer for this one call, which now knows just the new event's
        // group.
        game.On<ApiBoardCurrentinfo>([](auto*, const auto&, auto& reply) {
            reply.replace.present = true;
            reply.replace.board_mission_list = {Mission(1, StateNone, false, 0, 1, 7)};
            reply.replace.board_mission_list[0].message_str = "Light the lamps";
        });
    });
    play.Tap(Btn_IconMission_BtnMission);
    play.Sees("Light the lamps");
}

TEST_F(Home, ConfirmsWhatHasBeenSeenOnTheBoards) {
    play.ComeHome();
    // Drops any confirmation sent while coming home, so the counts below begin at zero.
    CountConfirmed();
    play.Tap(Btn_IconWelcome_BtnWelcome);
    play.Sees("Come to Orvane");
    play.Wait(3);
    play.Picture("home-missions");
    // Looking at a reward must not count as closing the board. The single confirmation further
    // down covers the whole visit.
    play.Hold(UIElement::IconSet::Btn_uiIconSet01_uiItemSet01, 1, UIElement::Utility::ConvertToKey(SCENES::HomeMissionDialog, 1));
    EXPECT_TRUE(play.Until(IconInfoDialogSceneScript::IsActive));
    play.Wait(0.5f);
    play.Picture("home-missions-reward");
    play.Back();
    EXPECT_TRUE(play.Until([] { return !IconInfoDialogSceneScript::IsActive(); }));
    play.Tap(Missions::Btn_Dialog_icomArrowR);
    play.Sees("Clear the previous page first.");
    play.Wait(0.5f);
    play.Picture("home-missions-closed");
    // The notice about the previous page is itself a page of the board, so one Back closes the
    // board altogether.
    play.Back();
    play.SeesNot("Clear the previous page first.");
    EXPECT_EQ(CountConfirmed(), 1);

    play.Tap(Btn_IconWelcome_BtnWelcome);
    play.Sees("Come to Orvane");
    play.Back();
    play.SeesNot("Come to Orvane");
    EXPECT_EQ(CountConfirmed(), 0) << "there was nothing new";
}

TEST_F(Home, ConfirmsAlsoWhenAMissionLeadsAway) {
    play.ComeHome();
    CountConfirmed();
    play.Tap(Btn_IconWelcome_BtnWelcome);
    play.Sees("Come to Orvane");
    play.Wait(3);
    play.Tap(Missions::Btn_MissionSet_Btnpos, 1);
    play.IsAt(SCENES::Quest);
    // The board is left by way of its mission and not by its close button, and what has been seen
    // must still be reported.
    EXPECT_EQ(CountConfirmed(), 1);
}

TEST_F(Home, ABoardWithoutABannerShowsNoOther) {
    play.ComeHome();
    play.Tap(Btn_IconWelcome_BtnWelcome);
    play.Sees("Come to Orvane");
    const UIElementObject header = FindBoards()->GetElement(Missions::Img_Dialog_MissionHeader);
    const auto before = GetPicture("icon/star");
    // A picture that is easy to recognise takes the banner's place. If turning the page left the
    // header alone, it would still be there at the end.
    header.ChangeSprite(before);
    play.Wait(1);
    play.Tap(Missions::Btn_Dialog_icomArrowR);
    play.Sees("Clear the previous page first.");
    EXPECT_NE(header.GetComponent<Image>()->sprite, before);
}

TEST_F(Home, MissionStampsFollowASchedule) {
    play.ComeHome();
    auto page = std::make_shared<HomeMissionDataList>();
    page->RepraceData(
        {Mission(1, StateAchievement, true, 1), Mission(2, StateAchievement, true, 1), Mission(0, StateAchievement, true, 1)});
    // Counted and not just flagged, because the end of the test asks that each board reports its
    // closing exactly once.
    int closed = 0, aborted = 0;
    HomeMissionDialogSceneScript::OpenHomeMissionDialog(page, {[&] { ++closed; }, [&] { ++aborted; }, {}});
    // True from the moment the dialog exists until its last stamp. The times are taken from then
    // on, so the measuring has to start right after this turns true.
    auto isStamping = [&] {
        return FindBoards() && FindBoards()->homeMissionDialog && !FindBoards()->homeMissionDialog->IsAnimationEnded();
    };
    ASSERT_TRUE(play.Until(isStamping));
    // The first row is stamped after 0.7 seconds and the second 0.3 later. The header follows at
    // 1.8, as the stamp of mission 0 for the whole page.
    EXPECT_EQ(
        TimeStamps(
            {{Missions::Img_Dialogset_MissionSet, 0}, {Missions::Img_Dialogset_MissionSet, 1}, {Missions::AnimGrp_Dialog_MissionHeader}}),
        (std::vector<int>{7, 10, 18}));
    play.Wait(1);
    play.Back();
    EXPECT_TRUE(play.Until([&] { return closed == 1 && !IsSeen(Missions::Canvas_uiDialogHomeMission01); }));

    // The player may be in a hurry.
    page->RepraceData(
        {Mission(1, StateAchievement, true, 1), Mission(2, StateAchievement, true, 1), Mission(0, StateAchievement, true, 1)});
    HomeMissionDialogSceneScript::OpenHomeMissionDialog(page, {[&] { ++closed; }, [&] { ++aborted; }, {}});
    ASSERT_TRUE(play.Until(isStamping));
    HomeMissionDialogSceneScript* screen = FindBoards();
    bool hasOpened = false;
    // A detail can't open while stamps are running: the request is refused. Once they have ended
    // it is granted, and the callback has run by the time the call returns.
    EXPECT_FALSE(screen->RequestOpenDetail([&] { hasOpened = true; }));
    play.Back();  // skips the stamps
    play.Wait(0.1f);
    EXPECT_TRUE(screen->homeMissionDialog->IsAnimationEnded());
    // The first Back has merely ended the stamps. A second one is needed to close the board.
    EXPECT_EQ(closed, 1);
    EXPECT_TRUE(screen->RequestOpenDetail([&] { hasOpened = true; }));
    EXPECT_TRUE(hasOpened);
    // Ends the detail that was granted above, so that the next Back is meant for the board again.
    screen->ClosedDetail();
    play.Wait(0.5f);
    play.Back();
    EXPECT_TRUE(play.Until([&] { return closed == 2; }));
    // Leaves time for a second report, which would show up as 3.
    play.Wait(0.5f);
    EXPECT_EQ(closed, 2);
    EXPECT_EQ(aborted, 0);
}

// Both pages have something new.
TEST_F(Home, AClosedBoardGoesNoFurther) {
    play.ComeHome();
    HomeMissionPages pages;
    for (uint32_t number : {1, 2}) {
        auto page = std::make_shared<HomeMissionDataList>();
        // Groups 4 and 5 for pages 1 and 2, both with a new achievement, so the first page would
        // lead on to the second by itself.
        page->RepraceData({Mission(1, StateAchievement, true, 1, 1, number + 3)});
        page->endDate = page->missionEndDate = Clock::UnixSeconds() + 100000;
        pages.Add(number, page);
    }
    HomeMissionDialogSceneScript::OpenHomeMissionPageDialog(1, pages, {});
    play.Sees("1/2");
    play.Wait(1);
    play.Tap(Missions::Btn_Dialog_BtnCLOSURE);
    play.Wait(5);
    // The mark is used up when a page plays its stamps. That it is still set shows that the second
    // page never began.
    EXPECT_TRUE((*pages.Find(2))->isExistNewlyCleared) << "its stamps would be heard at home";
}

TEST_F(Home, ShowsWhatMissionsBring) {
    constexpr uint32_t Sword = 200000003, Heroine = 2110010100;
    play.ComeHome();
    // The index names the row whose icon is held. Closing the board at the end lets the next use
    // start from home again.
    auto look = [&](uint64_t icon, int index) {
        play.Wait(1);
        play.Hold(icon, 1, UIElement::Utility::ConvertToKey(SCENES::HomeMissionDialog, index));
        play.Sees("About");
        play.Wait(1);
        play.Tap("About");  // nothing lies over it
        play.Tap("Back");
        play.SeesNot("About");
        play.Wait(1);
        play.Tap(Missions::Btn_Dialog_BtnCLOSURE);
        EXPECT_TRUE(play.Until([&] { return !IsSeen(Missions::Canvas_uiDialogHomeMission01); }));
    };
    auto page = std::make_shared<HomeMissionDataList>();
    NwoBoardMission mission = Mission(1, StateNone);
    mission.reward_item_id = Sword;
    page->RepraceData({mission});
    HomeMissionDialogSceneScript::OpenHomeMissionDialog(page, {});
    play.Sees("0/1");
    look(UIElement::IconSet::Btn_uiIconSet01_uiItemSet01, 0);

    NwoGuildBoardMission raids;
    raids.reward_item_id = Heroine;
    raids.message_str = "Win raids";
    const List<NwoGuildMissionBoard> boards{{1, {raids}}};
    HomeMissionDialogSceneScript::OpenGuildMissionDialog(std::make_shared<GuildMissionBoardDataList>(true, 1, 0, 1, boards),
                                                         Owner::Nobody(), {});
    play.Sees("Win raids");
    // Rows of a guild's board are numbered from 1000, apart from those of the home boards, which
    // begin at 0. The other icon appears because the reward is a character and not an item.
    look(UIElement::IconSet::Btn_uiIconSet01_uiUnitset01, 1000);
}

TEST_F(Home, AnEndedBoardLeadsHome) {
    play.ComeHome();
    auto page = std::make_shared<HomeMissionDataList>();
    page->RepraceData({Mission(1, StateNone, false, 0, 1, 4), Mission(0, StateNone, false, 0, 1, 4)});
    page->missionStartDate = 1;
    // Both dates are set back, so the board has ended by the time it is opened.
    page->missionEndDate = page->endDate = Clock::UnixSeconds() - 1000;
    HomeMissionDialogSceneScript::OpenHomeMissionDialog(page, {});
    play.Sees("have ended");
    play.Wait(0.5f);
    play.Picture("home-missions-ended");
    play.Back();
    // The scene is already home, so the check for it would pass at once. Seeing the transition
    // first proves that home is really entered again.
    EXPECT_TRUE(play.Until([] { return Global::transitionController().isTransitioning; }));
    play.IsAt(SCENES::Home);
    play.Tap(Btn_IconWelcome_BtnWelcome);
    play.Sees("Come to Orvane");
}

TEST_F(Home, ACompletedPageLeadsToTheNext) {
    play.ComeHome();
    HomeMissionPages pages;
    for (uint32_t group : {1, 2}) {
        auto page = std::make_shared<HomeMissionDataList>();
        // The first page is completed and brings the notice, while the second is still open and
        // ends the sequence.
        const uint32_t state = group == 1 ? StateAchievement : StateNone;
        page->RepraceData({Mission(1, state, true, 1, 1, group), Mission(0, state, true, 1, 1, group)});
        pages.Add(group, page);
    }
    int confirmed = 0, closed = 0;
    HomeMissionDialogSceneScript::OpenHomeMissionPageDialog(1, pages, {[&] { ++closed; }, [&] { ++confirmed; }, {}});
    play.Sees("New missions unlocked!");
    play.Wait(0.5f);
    play.Picture("home-missions-release");
    // Confirmed while the notice is up, before the player has dismissed it or seen the next page.
    EXPECT_EQ(confirmed, 1);
    play.Wait(0.5f);
    play.Back();
    play.Sees("2/2");
    play.Wait(2);
    play.Back();
    EXPECT_TRUE(play.Until([&] { return closed == 1; }));

    // Who does not wait for the stamps is told at home.
    (*pages.Find(1))->RepraceData({Mission(1, StateAchievement, true, 1), Mission(0, StateAchievement, true, 1)});
    HomeMissionDialogSceneScript::OpenHomeMissionPageDialog(1, pages, {[&] { ++closed; }, {}, {}});
    play.Sees("1/2");
    play.Tap(Missions::Btn_Dialog_BtnCLOSURE);
    play.Sees("New missions unlocked!");
    play.Wait(1);
    // Closing is reported after the notice has been dismissed, not when the board disappears.
    EXPECT_EQ(closed, 1) << "the next board would open below the notice";
    play.Back();
    EXPECT_TRUE(play.Until([&] { return closed == 2; }));

    NwoGuildBoardMission raids;
    raids.message_str = "Win raids";
    HomeMissionDialogSceneScript::OpenGuildMissionDialog(
        std::make_shared<GuildMissionBoardDataList>(true, 1, 0, 1, List<NwoGuildMissionBoard>{{1, {raids}}}), Owner::Nobody(), {});
    play.Sees("Win raids");
    play.Wait(1);
    play.Picture("home-guild-after-release");
    EXPECT_FALSE(play.Shows("Clear 20 quests")) << "the next page was never seen";
}

TEST_F(Home, HiddenMissionsAreUnlocked) {
    play.ComeHome();
    auto page = std::make_shared<HomeMissionDataList>();
    // Achieved before it could be seen, and hidden until now. With the page marked as released,
    // opening it has to uncover the mission and then count it as done.
    NwoBoardMission hidden = Mission(1, StateBeforeTermAchievement, false, 1, 1, 4);
    hidden.hidden_flag = true;
    page->RepraceData({hidden, Mission(0, StateNone, false, 0, 1, 4)});
    page->missionStartDate = hidden.start_date;
    page->missionEndDate = page->endDate = hidden.end_date;
    page->isHiddenReleased = true;
    HomeMissionPages pages;
    pages.Add(1, page);
    int closed = 0;
    // Leaves just the requests of this dialog for the count below.
    play.server.TakeRequests();
    HomeMissionDialogSceneScript::OpenHomeMissionPageDialog(1, pages, {[&] { ++closed; }, {}, {}});
    ASSERT_TRUE(play.Until([&] { return FindBoards() && IsSeen(Missions::AnimGrp_Dialog_LockMissionSet); }));
    // Comes while the lock is being removed and has to be without effect, or the board would close
    // with the uncovering half done.
    play.Back();
    play.Wait(0.2f);
    EXPECT_EQ(closed, 0) << "the buttons wait";
    play.Picture("home-missions-hidden");
    EXPECT_TRUE(play.Until([&] { return !IsSeen(Missions::AnimGrp_Dialog_LockMissionSet); }));
    const auto asked = play.server.TakeRequests();
    EXPECT_EQ(std::ranges::count(asked, "/api/board/hiddenrelease"), 1);
    play.Wait(4);
    // The state moves from achieved before its term to achieved, so the mission can be stamped
    // like the others.
    EXPECT_EQ(page->missionDataList.at(0).state, StateAchievement);
    play.Back();
    EXPECT_TRUE(play.Until([&] { return closed == 1; }));
}

// Guilds.

TEST_F(Home, GuildBoardsUnlockEachOther) {
    play.ComeHome();
    auto mission = [](uint32_t category, uint32_t state, bool isNew) {
        NwoGuildBoardMission record;
        record.condition_category = category;
        record.state = state;
        record.new_achieved = isNew;
        record.message_str = "Win $(Num) raids";
        record.target_value = 3;
        return record;
    };
    // The first board is finished and still new, the second is under way, and the third waits for
    // the second.
    List<NwoGuildMissionBoard> boards{{1, {mission(2, 2, true), mission(MissionConditionComplete, 1, true)}},
                                      {1, {mission(2, 1, false), mission(MissionConditionComplete, 1, false)}},
                                      {1, {mission(2, 0, false)}}};
    auto season = std::make_shared<GuildMissionBoardDataList>(true, 1000, Clock::UnixSeconds() + 9999, 1000, boards);
    // The index counts from 0 and names the second board, the first that isn't finished yet.
    EXPECT_EQ(season->currentBoardIndex, 1);
    EXPECT_FALSE(season->list[2].isReleased());
    // Here the last number is one above the first, 1001 against 1000, where the season above has
    // them equal. That is enough for not taking part.
    EXPECT_FALSE(GuildMissionBoardDataList(true, 1000, 0, 1001, boards).isParticipation());
    // A season without boards has no current one, so callers have to expect null.
    EXPECT_EQ(GuildMissionBoardDataList(true, 0, 0, 0, {}).currentBoard(), nullptr);

    const GuildMissionBoardData* closed = nullptr;
    HomeMissionDialogSceneScript::OpenGuildMissionDialog(season, Owner::Nobody(),
                                                         [&](const GuildMissionBoardData* board) { closed = board; });
    ASSERT_TRUE(play.Until(
        [&] { return FindBoards() && FindBoards()->guildMissionDialog && FindBoards()->guildMissionDialog->PlayingAnimation(); }));
    // The finished board is shown first, with its row stamped at 0.7 seconds and the header at
    // 1.5. After that the dialog goes on to board 2 by itself.
    EXPECT_EQ(TimeStamps({{Missions::Img_Dialogset_MissionSet02, 1000}, {Missions::AnimGrp_Dialog_MissionHeader}}),
              (std::vector<int>{7, 15}));
    // The placeholder in the message is filled with the target value, 3.
    play.Sees("Win 3 raids");
    play.Sees("2/3");
    EXPECT_TRUE(play.Until([&] { return !FindBoards()->guildMissionDialog->PlayingAnimation(); }));
    play.Picture("home-guild-missions");
    play.Tap(Missions::Btn_Dialog_icomArrowR);
    play.Sees("Clear board 2 first.");
    play.Wait(0.5f);
    play.Picture("home-guild-missions-closed");
    play.Back();
    EXPECT_TRUE(play.Until([&] { return closed != nullptr; }));
    // The callback is handed the season's current board, although the closed third page was the
    // last one looked at.
    EXPECT_EQ(closed, season->currentBoard());

    // The board's request is refused here, so the third callback must run once the error is
    // dismissed. It runs in place of a board that never opens.
    play.server.interrupt = [](const std::string& path, const std::string&) -> std::optional<std::pair<int, std::string>> {
        if (path != "/api/guild/missionboard") return std::nullopt;
        return std::pair(200, R"({"result_code": "2", "control_code": 1003, "title": [0, 1234], "text": [0, 1236]})");
    };
    bool isOutside = false;
    HomeMissionDialogSceneScript::OpenGuildMissionDialog(Owner::Nobody(), {}, [&] { isOutside = true; });
    EXPECT_TRUE(play.Until([] { return Global::dialogManger().IsOpenErrorDialog(); }));
    play.Wait(0.5f);
    play.Back();
    EXPECT_TRUE(play.Until([&] { return isOutside; }));
}
