// A player's way through a guild war of the sample game: in, into a battle, and back to a map on which the blow counts.
#include "Play.h"
#include "StartDownloads.h"
#include "battle/Progress.h"
#include "battle_view/BattleSceneScript.h"
#include "battle_view/flow/ShownViewModel.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "data/LocalData.h"
#include "sample/Calendar.h"
#include "sample/Game.h"
#include "sample/GuildWar.h"
#include "sample/People.h"
#include "scenes/GranWarsCommonMenu.h"
#include "scenes/GranWarsCommonMenuTeamList.h"
#include "scenes/GranWarsFightConfirmAttack.h"
#include "scenes/GranWarsSetBattleType.h"
#include "screens/granwars/GranWarsFightSceneScript.h"
#include "screens/granwars/GranWarsMainSceneScript.h"
#include "tables/Scenes.h"

#include <gtest/gtest.h>

using namespace Orvane;
using namespace UIElement::GranWarsCommonMenu;
using Sample::Mode, Sample::Phase;

// Plays a guild war by the sample game's own rules instead of prepared answers. The clock is
// stopped ten minutes into a phase, wherever the calendar puts it, before the player is created;
// downloads follow, then the story is skipped. The first test goes from a solo entry into a battle
// and on to the news of others; the rest stay in the entry phase and look at late answers, chat
// marks and a changed choice. Each ends by letting the shared clock run again.
TEST(GranWarsPlay, LeadsFromTheMenuIntoABattleAndBack) {
    // The search starts from the clock's own time, which the first call has moved, so the battle
    // phase is looked for from within the entry phase.
    auto goTo = [](Phase::Kind kind) { Clock::StopAt(Sample::FindPhase(Mode::GuildWar, kind, Clock::UnixSeconds()).start + 600); };
    goTo(Phase::Entry);
    Play play;
    play.ComeHome();
    StartDownloads(play);
    play.GoTo(SCENES::GranWarsMain);
    play.Wait(1);
    play.Picture("play-story");
    play.SkipStory();
    play.Wait(1);
    play.Picture("play-lobby");
    play.Tap(Btn_JoinSet_SelfEntry);
    play.Wait(1);
    play.Tap(Btn_uiGvGapplication04_BtnCharacter);
    play.Wait(1);
    if (play.Shows("Yes")) play.Tap("Yes");  // the war may need Morva more
    play.Wait(1);
    play.Tap("Enter");
    play.Wait(1);
    play.Tap("Yes");
    play.Wait(1);
    play.Tap("Close");

    play.Wait(1);
    // The war is left before the time jumps, so that entering it again loads the rounds rather
    // than keeping the lobby as it was.
    play.GoTo(SCENES::Home);
    goTo(Phase::Battle);
    play.GoTo(SCENES::GranWarsMain);
    play.Wait(1);
    play.Picture("play-rounds");
    play.Tap(Btn_Content_Round, 0);
    play.IsAt(SCENES::GranWarsFight);
    play.Wait(6);
    play.Picture("play-map");
    play.SeesNot("The Lamplighters");  // her own guild, which she does not fight
    // Somebody of the other side, whom nobody fights yet.
    auto& fight = *Global::sceneController().FindSceneBase<GranWarsFightSceneScript>(SCENES::GranWarsFight);
    // Copied now, as the battle changes the count: 3 before, 2 afterwards.
    const uint32_t before = fight.uiData.attackRemain;
    std::shared_ptr<GranWarsPlayerData> target;
    for (const auto& rival : fight.uiData.currentRoundData.enemyPartyDataList)
        if (!target && rival->isAlive() && !rival->isBattleing()) target = rival;
    ASSERT_TRUE(target);
    // Called directly, so the test need not find the rival on the map; the confirmation is tapped
    // as a player would.
    fight.Attack(target);
    play.Wait(1);
    play.Picture("play-confirm");
    play.Tap(UIElement::GranWarsFightConfirmAttack::Btn_Dialogset01b_BtnDECIDE);
    play.IsAt(SCENES::Battle);
    play.Wait(6);
    play.Picture("play-battle");
    EXPECT_EQ(before, 3u);
    // Resigning ends the battle without playing it out, and the attack is spent all the same.
    Global::sceneController().FindSceneBase<BattleSceneScript>(SCENES::Battle)->viewModel->progress->Resign();
    play.Until([] { return Global::sceneController().currentSceneId == SCENES::GranWarsFight; }, 6000);
    play.IsAt(SCENES::GranWarsFight);
    play.Wait(3);
    play.Picture("play-back");
    // Found anew, since the battle has come between and the earlier reference belongs to the visit
    // before it.
    EXPECT_EQ(Global::sceneController().FindSceneBase<GranWarsFightSceneScript>(SCENES::GranWarsFight)->uiData.attackRemain, 2u);

    // The others fight on, and are heard, also by a device that has slept.
    play.server.Change([](Sample::Game& game) { game.isLively = true; });
    Clock::Advance(1500);
    EXPECT_TRUE(play.Until([&] { return play.Shows(" has struck ") || play.Shows(" has felled ") || play.Shows("Somebody is attacking"); }))
        << play.Screen();
    play.Wait(2);
    play.Picture("play-news");
    uint32_t points = 0;
    play.server.Change([&](Sample::Game& game) {
        const Sample::WarDeeds& deeds = Sample::GetWarDeeds(game.players.front());
        // The server's own points for the rival in round 1 are what the screen must come to show.
        // It may lag behind, hence the repeated look below.
        points = Sample::GetWarRound(game.players.front(), deeds.season, 1, deeds.team, Sample::Now()).rival.points;
    });
    EXPECT_TRUE(play.Until([&] {
        return Global::sceneController()
                   .FindSceneBase<GranWarsFightSceneScript>(SCENES::GranWarsFight)
                   ->uiData.currentRoundData.enemyPoint == points;
    }));
    Clock::Run();
}

// The caller must have put the clock into the entry phase, where a story comes before the lobby.
static void OpenLobby(Play& play) {
    play.ComeHome();
    StartDownloads(play);
    play.GoTo(SCENES::GranWarsMain);
    play.Wait(1);
    play.SkipStory();
}

TEST(GranWarsPlay, StaysWherePlayersHaveGoneWhenAnAnswerIsLate) {
    using Page = GranWarsPageType;
    Clock::StopAt(Sample::FindPhase(Mode::GuildWar, Phase::Entry, Clock::UnixSeconds()).start + 600);
    Play play;
    OpenLobby(play);
    auto tap = [&](auto... what) {
        play.Wait(1);
        play.Tap(what...);
    };
    // Goes back while a request is unanswered: the answer is held, the tap sent, and Back pressed
    // once the request has come. Then the answer is let go, and the page that stands afterwards is
    // returned, which a late answer must not have changed.
    auto turnBack = [&](const char* request, auto... what) {
        Sample::Hold late(play.server, request);
        tap(what...);
        // Going back before the request has come would prove nothing, as no answer would be under
        // way.
        EXPECT_TRUE(play.Until([&] { return late.HasCome(); }));
        play.Back();
        play.Frames(60);
        late.End();
        play.Wait(1);
        return Global::sceneController().FindSceneBase<GranWarsMainSceneScript>(SCENES::GranWarsMain)->GetCurrentPage();
    };
    const uint64_t team = UIElement::GranWarsCommonMenuTeamList::Btn_Content_JoinBrigade;
    tap(Btn_JoinSet_GuildEntry);
    tap(team, 0);
    tap("Join");
    tap("Close");
    tap(UIElement::GranWarsSetBattleType::Btn_BtnCharacter_BtnCharacterConfig);
    tap("Enter");
    // The party is confirmed and then turned away from, so the battle type page must stay.
    EXPECT_EQ(turnBack("/api/granwarsentryperiod/setparty", "Yes"), Page::SetBattleType);
    play.Back();
    // From the team list, a look into team 0 is given up in the same way, and the menu must stay.
    EXPECT_EQ(turnBack("/api/granwarsentryperiod/guildteaminfo", team, 0), Page::CommonMenu);
    Clock::Run();
}

// Whoever looks at their parties meanwhile sees at once that somebody has spoken.
TEST(GranWarsPlay, MarksWhatTheTeamHasSaidSince) {
    using namespace UIElement::GranWarsSetBattleType;
    Clock::StopAt(Sample::FindPhase(Mode::GuildWar, Phase::Entry, Clock::UnixSeconds()).start + 600);
    Play play;
    OpenLobby(play);
    auto tap = [&](auto... what) {
        play.Wait(1);
        play.Tap(what...);
    };
    tap(Btn_JoinSet_GuildEntry);
    tap(UIElement::GranWarsCommonMenuTeamList::Btn_Content_JoinBrigade, 0);
    tap("Join");
    tap("Close");
    play.Wait(1);
    auto& screen = *Global::sceneController().FindSceneBase<GranWarsMainSceneScript>(SCENES::GranWarsMain);
    // Looks the icon up at each call, so that it reads the screen as it is then.
    auto isMarked = [] {
        return Global::sceneController()
            .FindSceneBase<UISceneBase>(SCENES::GranWarsSetBattleType)
            ->GetElement(Img_BtnChat_IconUnread)
            .GetSceneObject()
            ->IsActive();
    };
    // The mark is expected to change by this way out to the parties and back, without the chat
    // being opened.
    auto lookAtParties = [&] {
        tap(Btn_BtnCharacter_BtnCharacterConfig);
        play.Wait(1);
        play.Back();
        play.Wait(1);
    };
    EXPECT_FALSE(isMarked());
    // Put straight into the server's chat, under T and the joined team's id, and from somebody
    // else, so the screen has to find it by asking.
    Sample::Say(play.server.chat, "T" + std::to_string(screen.uiData.ownGuildTeam.team_id), Sample::FirstPerson, Clock::UnixSeconds(),
                "Who goes first?");
    lookAtParties();
    EXPECT_TRUE(isMarked());
    // Opening the chat counts as reading, so the mark must be gone after the next look at the
    // parties.
    tap(Btn_TeamInfoSet_BtnChat);
    play.Sees("Who goes first?");
    play.Wait(3);
    play.Back();
    lookAtParties();
    EXPECT_FALSE(isMarked());
    Clock::Run();
}

// The list of Morva gives way to the one that was chosen, and is there again for whoever thinks better of it.
TEST(GranWarsPlay, LetsPlayersChooseAnotherMorva) {
    Clock::StopAt(Sample::FindPhase(Mode::GuildWar, Phase::Entry, Clock::UnixSeconds()).start + 600);
    Play play;
    OpenLobby(play);
    auto tap = [&](auto... what) {
        play.Wait(1);
        play.Tap(what...);
    };
    // Ends by looking for First Morva, so the second call proves that the list is back after a
    // choice.
    auto choose = [&] {
        tap(Btn_JoinSet_SelfEntry);
        tap(Btn_uiGvGapplication04_BtnMrv);
        play.Wait(1);
        if (play.Shows("Yes")) play.Tap("Yes");  // the war may need parties more
        play.Sees("First Morva");
    };
    choose();
    for (const char* next : {"Select", "Enter", "Yes", "Close"}) tap(next);
    play.Sees("Ranking");  // the lobby's own menu
    // Once entered, the same button leads to the withdrawal, which must be finished before a Morva
    // can be chosen again.
    tap(Btn_JoinSet_SelfEntry);
    for (const char* next : {"Withdraw", "Yes", "Close"}) tap(next);
    choose();
    Clock::Run();
}
