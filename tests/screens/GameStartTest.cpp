/*
 * Plays the game's start through `Play`, from the title to the home screen, against a sample
 * server that runs in the same program. A test first shapes the device's saves and the server's
 * answers, then starts the game, taps through the dialogs and checks what is shown, saved and
 * requested. Reading the server's log of requests empties it, so the place of each reading decides
 * what a count covers. A function set as `server.interrupt` stays until it is replaced, and tests
 * clear it before the step that should succeed again.
 */
#include "FollowPointer.h"
#include "Play.h"
#include "StartDownloads.h"
#include "battle/BattleSave.h"
#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/Battle.h"
#include "data/DataUtility.h"
#include "data/LocalData.h"
#include "data/LocalSave.h"
#include "data/MessageManager.h"
#include "data/TipsContainer.h"
#include "data/TutorialSystemManager.h"
#include "engine/Device.h"
#include "engine/Http.h"
#include "engine/ui/Controls.h"
#include "net/GlobalData.h"
#include "net/records/Quest.h"
#include "sample/Game.h"
#include "scenes/AttentionDialog.h"
#include "scenes/CommonGlobalMenu.h"
#include "scenes/ConfirmationDialog.h"
#include "scenes/TermsDialog.h"
#include "scenes/Title.h"
#include "scenes/Tutorial.h"
#include "scenes/UserCreate.h"
#include "tables/Scenes.h"
#include "tables/Text.h"
#include "tables/Tutorial.h"
#include "ui/element/UISceneBase.h"

using namespace Orvane;
using Data::LocalSave, Data::LocalSaveKey;

namespace {

// The title begins anew, in a world that the test has prepared.
void ReturnToTitle(Play& play) {
    // Set the network and the server up before calling this, because the new title asks for
    // `/api/app/init` by itself, before anybody touches it to start.
    DialogManager::ChangeScene(SCENES::Title);
    play.IsAt(SCENES::Title);
}

// Makes an account that the device keeps, and starts the game again.
void StartWithAccount(Play& play, const std::function<void()>& prepare = {}) {
    // The order matters: the account is made and kept, `prepare` adds its own changes, and one
    // save then writes them all before the restart reads them back.
    play.SignIn();
    play.KeepAccount();
    // Runs once the player has signed in, since `LeaveBattle` takes the server's first player and
    // needs one to be there.
    if (prepare) prepare();
    LocalSave::Save();
    play.Restart();
    // Drops the requests of the signing in, so that later counts begin with the restarted game.
    play.server.TakeRequests();
}

// The title that comes after this dialog is a new one.
void TapForNewTitle(Play& play, std::string_view button) {
    // The reference turns empty when the old title is destroyed. That is the sign waited for
    // below, as the new title has the same scene id and could not be told apart by it.
    const Ref<SceneBase> old = Global::sceneController().FindSceneBase(SCENES::Title);
    play.Wait(1);  // the last touch fades
    play.Tap(button);
    // Gathered at each look while waiting, because the old title might offer to start for a few
    // frames only and be gone by the time the wait ends.
    bool offersToStart = false;
    EXPECT_TRUE(play.Until([&] {
        offersToStart |= play.Shows("TOUCH TO START");
        return !old;
    }));
    EXPECT_FALSE(offersToStart);
}

// Past the size of the first download.
void ComesHome(Play& play) {
    // Fits only a start that still has to download. Once the data is there, the game goes home
    // without asking and there is no "OK" to tap.
    play.Tap("OK");
    play.IsAt(SCENES::Home);
}

// Empties the log as it counts, so a second call for another path would miss what the first has
// taken. To count two paths, take the list once and count in it, as the first test does.
int CountRequests(Play& play, std::string_view path) { return int(std::ranges::count(play.server.TakeRequests(), path)); }

// Builds an interrupt that answers one path with the given reply and lets the others through to
// the sample server. The status is 200 because the refusal is told by the codes in the body, not
// by HTTP.
std::function<std::optional<std::pair<int, std::string>>(const std::string&, const std::string&)> Refuse(std::string_view path,
                                                                                                         std::string reply) {
    // `path` is kept as a view, so its text must live as long as the interrupt, which the literals
    // passed here do. `reply` is copied and may be put together on the spot.
    return [path, reply](const std::string& asked, const std::string&) {
        return asked == path ? std::optional(std::pair(200, reply)) : std::nullopt;
    };
}

// A battle that the last session left in this state.
void LeaveBattle(Play& play, BattleSave::State state, std::string request = "", BattleType type = BattleType::Quest, int resumeCount = 0) {
    // The battle has the id 77 and a single empty wave. Tests look for this number in saves and
    // request bodies, so change it in all of them together.
    const auto battle = Data::Battle::Quest(77, List<NwoQuestWave>{{}}, 0);
    battle->type = type;
    Global::SetBattleData(battle);
    BattleSave::Battle& save = Global::battleSaveData();
    save.state = state;
    // Counts how often the battle was taken up again: 0 for one that was just broken off, 1 for
    // one that has already been resumed once.
    save.resumeCount = resumeCount;
    // The body of the start request as the last session had it. It matters for
    // `RequestQuestStart`, where the game has to send it again; other states leave it empty.
    save.retransApiQuestStartJson = std::move(request);
    save.Save();
    BattleSave::Battle::SaveRequiredData();
    // The server has to know the same battle, with the same type and id, or the device would hold
    // one that the server has not begun.
    play.server.Change([type](Sample::Game& game) { game.players.front().Begin({.type = type, .id = 77}); });
}

}  // namespace

// One device goes through three starts: with nothing on it, with an account and its downloads, and
// with the account but cleared downloads. Each part rests on what the one before has left behind.
TEST(GameStart, BringsANewPlayerHomeAndBackAgain) {
    Play play;
    play.StartGame();
    play.Sees("Terms of Use");
    play.IsAt(SCENES::Agreement);
    play.Wait(0.5f);
    play.Picture("agreement");
    // Disagreeing does not end the game. It asks for a confirmation and then leads back to the
    // terms, from which agreeing goes on.
    play.Tap(UIElement::AttentionDialog::Btn_Dialog_BtnDISAGREEL);
    play.Wait(1);
    play.Tap("Confirm");  // reads them again
    play.Wait(1);
    play.Tap(UIElement::AttentionDialog::Btn_Dialog_BtnAGREER);
    play.ChooseHero();
    play.SkipStory();
    play.FightFirstBattle();
    play.ChooseCompanion();
    play.Sees("The way lies open.");
    play.Wait(1);
    play.Picture("way-lies-open");
    play.IsAt(SCENES::Home);
    play.Wait(3);
    play.Picture("home");
    // These two are what the device remembers of the opening. A terms version other than 1 would
    // bring the terms back at a later start, as another test shows with -1.
    EXPECT_EQ(LocalSave::GetInt(LocalSaveKey::TermsVersion), 1);
    EXPECT_FALSE(LocalSave::GetString(LocalSaveKey::SkyledgeUuid).empty());

    // The next start asks nothing.
    play.Restart();
    play.server.TakeRequests();
    play.StartGame();
    play.IsAt(SCENES::Home);
    play.SeesNot("Terms of Use");
    // Taken once and counted twice, since a second taking would find the list empty. The kept
    // account must log in exactly once and must not be created anew.
    const auto requests = play.server.TakeRequests();
    EXPECT_EQ(std::ranges::count(requests, "/api/user/create"), 0);
    EXPECT_EQ(std::ranges::count(requests, "/api/user/login"), 1);

    // Without what was downloaded, it is downloaded again.
    play.Restart();
    play.Sees("TOUCH TO START");
    play.Wait(0.5f);
    play.Tap(UIElement::Title::Btn_TitlePage_Support);
    play.Wait(0.5f);
    play.Tap(UIElement::Title::Btn_Choices_ClearCache);
    play.Sees("Clear the stored data?");
    play.Wait(0.5f);
    play.Picture("clear");
    play.Tap("Confirm");
    play.Sees("has been cleared");
    play.Tap("Close");
    play.Wait(0.5f);
    play.Tap(UIElement::Title::Btn_Window_Back);
    play.StartGame();
    play.Sees("MB");
    play.Tap("OK");
    play.IsAt(SCENES::Home);
}

// Killed at any moment, the opening goes on where it was.
TEST(GameStart, KeepsTheOpeningsPlace) {
    Play play;
    play.server.beginning = Sample::Server::Beginning::Tutorial;
    // Makes no save of its own, unlike `StartWithAccount`: the opening has to find its place from
    // what the game itself has kept by then.
    auto startAgain = [&] {
        play.Restart();
        play.StartGame();
    };
    play.StartGame();
    play.IsAt(SCENES::Agreement);
    play.Wait(1);
    play.Tap("Agree");
    play.ChooseHero();
    startAgain();
    play.Sees("MB");  // the download was interrupted, too
    play.Tap("OK");
    play.Sees("Skip");
    startAgain();
    play.SkipStory();
    play.IsAt(SCENES::GameTitle);
    play.Wait(3);
    play.Picture("game-title");
    play.Sees("Choose a skill");
    startAgain();
    // The battle is entered, broken off a second later and entered again, so a start in the middle
    // of it leads back into the battle and not past it.
    play.FightFirstBattle();
    play.Wait(1);
    startAgain();
    play.FightFirstBattle();
    // The second time it is fought to its end, which takes long, hence the limit of 20'000. The
    // next start comes as soon as the gacha scene is there, before anything is chosen.
    EXPECT_TRUE(play.Until([] { return Global::sceneController().currentSceneId == SCENES::TutorialGacha; }, 20'000));
    startAgain();
    play.ChooseCompanion();
    // Breaks off once the phase is marked as finished, without waiting for the home screen, so
    // that the next start has to get there by itself.
    EXPECT_TRUE(play.Until([] { return Global::localData().IsTutorialFinished(TUTORIALPHASEID::EP2_Finished); }));
    startAgain();
    play.IsAt(SCENES::Home);
    // A tutorial may well be running here, since the home screen explains itself next. It must not
    // be one that counts as the first tutorial, so the two conditions are checked together.
    EXPECT_FALSE(Singleton<TutorialSystemManager>::Instance().IsRunningTutorial() &&
                 DataUtility::IsFirstTutorial(DataUtility::GetTutorialPhase()));
    play.Sees("QUEST is where");  // the home screen explains itself, as it would have done
    play.Wait(1);
    play.Picture("home-explained");
    play.Tap(UIElement::Tutorial::Btn_Dialog_BtnNextPage);
    play.Wait(1);
    play.Picture("home-asks");
    play.Tap("Continue");
    play.Sees("first party");
    play.Wait(1);
    play.Picture("home-party");
    play.Tap("Edit Party");
    play.IsAt(SCENES::EditParty);
    play.Wait(1);
    play.Picture("party-explained");
    play.Tap(UIElement::Tutorial::Btn_Dialog_BtnNextPage);
    play.Wait(1);
    play.Tap(UIElement::Tutorial::Btn_Dialog_BtnCLOSURE);
    play.Sees("Who begins");
    play.Wait(1);
    play.Tap(UIElement::Tutorial::Btn_Dialog_BtnCLOSURE);
    FollowPointer(play);  // to the other side
    play.Wait(1);
    play.Picture("party-other-side");
    FollowPointer(play);  // and back
    play.Wait(1);
    EXPECT_FALSE(Singleton<TutorialSystemManager>::Instance().IsRunningTutorial());

    // The first quest explains its battle when that has come, not over the story before it.
    play.Back();
    play.IsAt(SCENES::CharacterCustomize);
    play.Sees("set up your parties");
    play.Wait(1);
    play.Picture("team-explained");
    play.Back();
    play.Wait(1);
    play.Back();
    play.IsAt(SCENES::Home);
    play.Wait(3);
    play.Picture("home-again");
    play.Tap("QUEST");
    play.IsAt(SCENES::Quest);
    play.Wait(1);
    play.Picture("first-quest");
    play.Tap("The Night Traveller");
    play.Tap("A Light on the Hill");
    play.IsAt(SCENES::FriendSelect);
    play.Tap("Post Rider");
    play.Tap(UIElement::ConfirmationDialog::Btn_Dialog_BtnDECIDE);
    play.SkipStory();
    play.Sees("Skills fill the element gauges");
    // The scene is read at the very moment the explanation shows. Waiting for the battle here
    // would hide an explanation that came too early, over the story.
    EXPECT_EQ(Global::sceneController().currentSceneId, SCENES::Battle);
    play.Wait(1);
    play.Picture("first-quest-battle");
}

TEST(GameStart, WaitsForANetwork) {
    Play play;
    // Captured by reference, so setting it later changes what the running game is told about its
    // network.
    bool isOnline = false;
    Singleton<Http>::Instance().isNetworkReachable = [&] { return isOnline; };
    ReturnToTitle(play);
    play.server.TakeRequests();
    play.Sees("Retry");
    play.Wait(0.5f);
    play.Picture("offline");
    play.Tap("Retry");
    // Leaves the first dialog time to go, so that the "Retry" seen next belongs to the second
    // attempt.
    play.Wait(1);
    play.Sees("Retry");
    // Nothing may be sent while offline. This also empties the log, so the count of 1 at the end
    // covers what came after the network was back.
    EXPECT_EQ(CountRequests(play, "/api/app/init"), 0);
    isOnline = true;
    play.Tap("Retry");
    play.StartGame();
    play.IsAt(SCENES::Agreement);
    EXPECT_EQ(CountRequests(play, "/api/app/init"), 1);
}

TEST(GameStart, TellsOfMaintenanceUntilItIsOver) {
    Play play;
    play.server.isInMaintenance = true;
    ReturnToTitle(play);
    play.Sees("closed for a while");
    play.Wait(0.5f);
    play.Picture("maintenance");
    play.Tap("Close");
    // The title tells of the maintenance when it appears and again at each attempt to start;
    // closing the dialog leaves it ready for another.
    play.StartGame();
    play.Sees("closed for a while");
    play.Tap("Close");

    // The menu explains as far as it can.
    play.Wait(1);
    play.Tap(UIElement::Title::Btn_TitlePage_Support);
    play.Tap("Privacy Policy");
    play.Sees("How to be forgotten");
    play.Wait(0.5f);
    play.Back();
    play.Wait(0.5f);
    // The policy could be read during the maintenance, but a transfer needs the server and so
    // meets the same message.
    play.Tap("Transfer Data");
    play.Sees("closed for a while");
    // Ends the maintenance while its dialog is still open. The same title must then let the player
    // in, without a restart.
    play.server.isInMaintenance = false;
    play.Tap("Close");
    play.StartGame();
    play.IsAt(SCENES::Agreement);
}

TEST(GameStart, SendsAnOldGameToItsStore) {
    Play play;
    play.server.interrupt =
        Refuse("/api/app/init", R"({"result_code":"9002","control_code":1,"option_messages":["https://store.example/orvane"]})");
    ReturnToTitle(play);
    play.Sees("To Store");
    // Cleared before the tap, because the new title that follows asks for `/api/app/init` at once
    // and would be refused again.
    play.server.interrupt = {};
    TapForNewTitle(play, "To Store");
    // Checks that the device was given some address to open, not which one.
    EXPECT_FALSE(Singleton<Device>::Instance().openedAddresses.empty());
    play.StartGame();
    play.IsAt(SCENES::Agreement);
}

TEST(GameStart, BringsThoseWhoMayNotLogInBackToTheTitle) {
    // The `control_code` of a reply, named by what the game does with it. In this test the
    // constant `ReturnToTitle` hides the helper of the same name.
    constexpr int ReturnToTitle = 1, OnlyTell = 9, LeaveToCaller = 3;
    Play play;
    StartWithAccount(play);
    // Two requests with three codes each make six refusals in one session. After each of them the
    // title must be ready for the next `StartGame`.
    for (const char* path : {"/api/user/prelogin", "/api/user/login"}) {
        for (int control : {ReturnToTitle, OnlyTell, LeaveToCaller}) {
            SCOPED_TRACE(path + std::to_string(control));
            play.server.interrupt = Refuse(
                path, R"({"result_code":"9005","control_code":)" + std::to_string(control) + R"(,"title":[0,1234],"text":[0,1236]})");
            play.StartGame();
            play.Sees("9005");
            // Code 1 replaces the title, so the old one has to be seen going. Codes 9 and 3 close
            // a dialog over the title that stays, and differ in the button they offer.
            if (control == ReturnToTitle) TapForNewTitle(play, "To Title");
            else play.Tap(control == OnlyTell ? "Confirm" : "Close");
        }
    }
    play.server.interrupt = {};
    play.StartGame();
    // The size of the download is asked for only now, since none of the six attempts got beyond
    // logging in.
    ComesHome(play);
}

TEST(GameStart, AsksAgainWhenTheTermsHaveChanged) {
    Play play;
    // Stores a version that differs from the server's, as if other terms had been agreed to. The
    // check at the end expects 1 in its place.
    StartWithAccount(play, [] { LocalSave::SetInt(LocalSaveKey::TermsVersion, -1); });
    play.StartGame();
    play.Sees("Disagree");
    play.Wait(0.5f);
    // Scrolls away from the top, so that the check further down can tell whether the dialog begins
    // anew when it is opened again.
    play.Drag(UIElement::TermsDialog::ScrRect_Dialog_ScrollView, {0, 300});
    play.Wait(1);
    play.Tap(UIElement::TermsDialog::Btn_Dialog_BtnDISAGREEL);
    play.SeesNot("Disagree");
    // Disagreeing has to stop the start before the first request that concerns the account.
    EXPECT_EQ(CountRequests(play, "/api/user/prelogin"), 0);
    play.StartGame();
    play.Sees("Disagree");
    // A normalized position of 1 is the top, so more than 0.9 means that the earlier scrolling was
    // not carried over.
    const auto* terms = Global::sceneController().FindSceneBase<UISceneBase>(SCENES::TermsDialog);
    EXPECT_GT(terms->GetElement(UIElement::TermsDialog::ScrRect_Dialog_ScrollView).GetComponent<ScrollRect>()->GetNormalizedPosition().y,
              0.9f);
    play.Tap(UIElement::TermsDialog::Btn_Dialog_BtnAGREER);
    ComesHome(play);
    EXPECT_EQ(LocalSave::GetInt(LocalSaveKey::TermsVersion), 1);
}

TEST(GameStart, GoesOnWhenTheDayChangesMeanwhile) {
    for (const char* path : {"/api/user/login", "/api/home/notice"}) {
        SCOPED_TRACE(path);
        // A new device for each path, because a start that has come home would leave its downloads
        // to the next one.
        Play play;
        StartWithAccount(play);
        play.server.interrupt = Refuse(path, R"({"result_code":"3001","control_code":4})");
        play.StartGame();
        // The notice is asked for after the download, so its size must be agreed to first. A
        // refused login comes before that question. The comparison goes through `std::string` to
        // compare the text, not two pointers.
        if (path == std::string("/api/home/notice")) play.Tap("OK");
        play.Sees("A new day has begun.");
        // Cleared while the message is still open, since closing it makes the game go on and ask
        // the server again.
        play.server.interrupt = {};
        play.Wait(0.5f);
        play.Tap("Close");
        play.IsAt(SCENES::Home);
        play.Wait(1);
        play.Picture("home-of-a-new-day");
        // Home must not only be shown, it must also take a touch.
        play.Tap(UIElement::CommonGlobalMenu::Btn_Quest_Button);
    }
}

TEST(GameStart, GoesOnWithoutTheChat) {
    Play play;
    StartWithAccount(play);
    // The lookup answers alike for whoever asks, and the way home must not hang on it.
    play.server.chat.findUserNo = [](auto&, auto&) { return ""; };
    play.StartGame();
    ComesHome(play);
}

TEST(GameStart, OffersAnInterruptedBattle) {
    Play play;
    StartWithAccount(play, [&] { LeaveBattle(play, BattleSave::State::Battle); });
    play.StartGame();
    play.Sees("Yes");
    play.Wait(0.5f);
    play.Picture("resume");
    play.Back();
    play.Wait(0.5f);
    play.Tap("Yes");  // the key has given up nothing
    EXPECT_TRUE(play.Until([] { return Global::battleSaveData().resumeCount == 1; }));
    // Taking the battle up keeps its save, so another interruption can be resumed as well. The
    // start below relies on this and is offered the same battle again.
    EXPECT_TRUE(BattleSave::Battle::Load(77));
    EXPECT_EQ(CountRequests(play, "/api/quest/retire"), 0);

    play.Restart();
    play.StartGame();
    std::string retired;
    // This interrupt only listens: it keeps the body and returns no reply, so the sample server
    // still answers the request itself.
    play.server.interrupt = [&](const std::string& path, const std::string& body) {
        if (path == "/api/quest/retire") retired = body;
        return std::nullopt;
    };
    play.Tap("No");
    ComesHome(play);
    // Compares raw text, so the order of these fields counts too. On failure the whole body is
    // printed.
    EXPECT_NE(retired.find(R"("battle_id":77,"battle_log":null,"withdraw":true,"process":3)"), retired.npos) << retired;
    // Both the key and the save have to go. Either of them left behind would still speak of a
    // battle that has been given up.
    EXPECT_FALSE(LocalSave::HasKey(LocalSaveKey::BattleId));
    EXPECT_FALSE(BattleSave::Battle::Load(77));
}

TEST(GameStart, SaysWhatEndsWithAnInterruptedBattle) {
    for (auto [type, reached, text] : {std::tuple(BattleType::Quest, BattleSave::StateId::Win, "You have won your last battle"),
                                       std::tuple(BattleType::GranWars, BattleSave::StateId::TurnBegin, "the attack is used up")}) {
        Play play;
        StartWithAccount(play, [&] {
            LeaveBattle(play, BattleSave::State::Battle, "", type);
            // `LeaveBattle` has already written its save, so this change needs a second `Save` to
            // reach the restarted game.
            Global::battleSaveData().battleStateId = reached;
            Global::battleSaveData().Save();
        });
        play.StartGame();
        play.Sees(text);
    }
}

TEST(GameStart, ResumesABattleAgainstAPlayerOnce) {
    Play play;
    // The count of 1 says that the battle was resumed before. A quest with the same count is still
    // offered again, but this type is not.
    StartWithAccount(play, [&] { LeaveBattle(play, BattleSave::State::Battle, "", BattleType::Ant, 1); });
    std::string cancelled;
    play.server.interrupt = [&](const std::string& path, const std::string& body) {
        // Both returns spell out the same type, because a lambda without a declared return type
        // cannot mix `nullopt` with a value.
        if (path != "/api/ant/battlecancel") return std::optional<std::pair<int, std::string>>();
        cancelled = body;
        return std::optional(std::pair(200, std::string(R"({"result_code":"5","control_code":3})")));  // which keeps nobody
    };
    play.StartGame();
    play.Sees("can no longer be resumed");
    play.Tap("Close");
    ComesHome(play);
    EXPECT_NE(cancelled.find(R"("battle_id":77)"), cancelled.npos) << cancelled;
    EXPECT_FALSE(LocalSave::HasKey(LocalSaveKey::BattleId));
}

TEST(GameStart, SendsTheStartOfABattleAgain) {
    Play play;
    // The kept body carries the key of the old session, which the new one has to replace while
    // leaving the quest as it was.
    StartWithAccount(play, [&] { LeaveBattle(play, BattleSave::State::RequestQuestStart, R"({"auth_key":"old","quest_id":5})"); });
    std::string started;
    play.server.interrupt = [&](const std::string& path, const std::string& body) {
        if (path != "/api/quest/start") return std::optional<std::pair<int, std::string>>();
        started = body;
        // The server answers with battle 78 in place of 77, so the save checked at the end can
        // only stem from this reply.
        return std::optional(std::pair(200, std::string(R"({"result_code":"0","replace":{"battle_id":78,"battle_wave":[{}]}})")));
    };
    play.StartGame();
    play.Tap("Yes");
    EXPECT_TRUE(play.Until([] { return Global::battleSaveData().state == BattleSave::State::ScenarioBeforeBattle; }));
    EXPECT_NE(started.find(R"("quest_id":5)"), started.npos);
    EXPECT_EQ(started.find("old"), started.npos);
    EXPECT_TRUE(BattleSave::Battle::Load(78)) << "the next start finds it";
}

TEST(GameStart, GivesUpABattleThatCannotBeStartedAgain) {
    Play play;
    StartWithAccount(play, [&] { LeaveBattle(play, BattleSave::State::RequestQuestStart, R"({"quest_id":5})"); });
    // With code 3 the game itself decides what to say, and it gives the battle up instead of
    // offering it once more.
    play.server.interrupt = Refuse("/api/quest/start", R"({"result_code":"7","control_code":3})");
    play.StartGame();
    play.Tap("Yes");
    play.Sees("could not be resumed");
    play.Tap("OK");
    play.SeesNot("could not be resumed");
    ComesHome(play);
    EXPECT_EQ(Global::battleSaveData().state, BattleSave::State::Invalid);
}

TEST(GameStart, RefusesNames) {
    using namespace UIElement::UserCreate;
    // Starts from a blank scene and loads the name dialog directly, so the test needs none of the
    // opening before it.
    Play play({"Blank"});
    play.SignIn();  // which names the servers
    Global::sceneController().LoadSceneAdditive(SCENES::UserCreate);
    // The frame between pressing and releasing lets the game see the key held down.
    auto press = [&](Key key) {
        GetInput(play.client->world).KeyDown(key);
        play.Frame();
        GetInput(play.client->world).KeyUp(key);
    };
    auto enter = [&](std::string_view name) {
        play.Wait(0.5f);
        play.Tap(Btn_Window_EditName);
        // Ten strokes are enough to empty the field: the longest name it keeps in this test, "Mia
        // with", has eight characters.
        for (int letter = 0; letter < 10; ++letter) press(Key::Backspace);
        play.Type(name);
        press(Key::Enter);
    };
    auto isRefused = [&](std::string_view why) {
        play.Sees(why);
        play.Wait(0.5f);
        play.Tap("Close");
        play.SeesNot(why);
    };
    play.Sees("Enter your name");
    play.Wait(0.5f);
    play.Tap(Btn_Window_Decide);
    isRefused("Please enter your name");
    // The leading space and the end of the name are dropped: " Mia with Owl" becomes "Mia with",
    // which has eight characters.
    enter(" Mia with Owl");
    play.Sees("\"Mia with\"");
    // Refused on the device, before anything is sent, and the name accepted before stays in place.
    enter("Moderator");
    isRefused("contains words");
    play.Sees("\"Mia with\"");  // stays

    // The server knows more words, and whom the player was given.
    play.server.interrupt = Refuse("/api/user/create", R"({"result_code":"1","control_code":3})");
    play.Wait(0.5f);
    play.Tap(Btn_Window_Decide);
    isRefused("contains words");
    // Both refusals carry control code 3, so the dialog tells them apart by the result code: 1
    // lets the player choose another name, 2 leads back to the title.
    play.server.interrupt = Refuse("/api/user/create", R"({"result_code":"2","control_code":3,"title":[0,1234],"text":[0,1236]})");
    play.Wait(0.5f);
    play.Tap(Btn_Window_Decide);
    play.Sees("To Title");
    play.Wait(0.5f);
    play.Tap("To Title");
    play.IsAt(SCENES::Title);
    EXPECT_EQ(LocalSave::GetInt(LocalSaveKey::TutorialPhaseId), 100);
}

TEST(GameStart, TellsNewcomersNothingOfWhatTheyHaveNotMet) {
    Play play;
    play.SignIn();
    StartDownloads(play);
    // The tips hold only ids of their titles, so the messages must be loaded before the names can
    // be compared.
    MessageManager::Instance().LoadGroup(MESSAGERESOURCE::downloadCommon);
    play.Until([] { return MessageManager::Instance().IsLoadComplete(); });
    std::set<std::string> titles;
    for (uint32_t tip : Global::transitionController().tipsContainer->displayableTipsUids)
        titles.insert(MessageManager::GetMessage(Tips{tip}.titleId(), MessageType::Download));
    // Shows that the set is filled. With an empty one the check below would pass without proving
    // anything.
    EXPECT_TRUE(titles.contains("Four elements"));
    EXPECT_FALSE(titles.contains("Morva") || titles.contains("Zenbel"));
}
