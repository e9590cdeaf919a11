// A player's way through a day of the sample game's league: the match, both parties, a battle, and a log that tells of it.
#include "Challenge.h"
#include "LeaveResult.h"
#include "Play.h"
#include "StartDownloads.h"
#include "battle/Progress.h"
#include "battle/actors/Character.h"
#include "battle/actors/Status.h"
#include "battle/actors/Team.h"
#include "battle_view/BattleSceneScript.h"
#include "battle_view/flow/ShownViewModel.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "data/Battle.h"
#include "data/CharacterBonus.h"
#include "data/DataUtility.h"
#include "data/LocalData.h"
#include "data/Party.h"
#include "engine/Clock.h"
#include "net/api/Rod.h"
#include "sample/Calendar.h"
#include "sample/Game.h"
#include "sample/People.h"
#include "sample/Rivals.h"
#include "sample/SampleGame.h"
#include "scenes/CommonHeader.h"
#include "scenes/ConfirmationDialog.h"
#include "scenes/OutGameBottomMenu.h"
#include "scenes/PlayerDetail.h"
#include "scenes/RodBattlePhase.h"
#include "scenes/RodPreBattle.h"
#include "scenes/RodTop.h"
#include "screens/rod/RodBattlePhase.h"
#include "screens/rod/RodTopSceneScript.h"
#include "tables/Scenes.h"

#include <gtest/gtest.h>

using namespace Orvane;
using namespace UIElement::RodBattlePhase;
using Sample::Mode, Sample::Phase;

// Long enough in the guild for the league.
static void ComeHomeAsMember(Play& play) {
    play.furnish = [](Sample::Player& mia, Sample::Gains&) { MakeMember(mia); };
    play.ComeHome();
    StartDownloads(play);
}

TEST(RodPlay, LeadsFromTheMatchIntoABattleAndToItsLog) {
    Clock::StopAt(Sample::FindPhase(Mode::League, Phase::Battle, Clock::UnixSeconds()).start + 3600);
    Play play({"Agreement"});
    ComeHomeAsMember(play);
    play.GoTo(SCENES::RodTop);
    play.Tap(UIElement::CommonHeader::Btn_uiHeader01_Player01001);  // while the match is asked for
    play.Sees("Home Characters");
    play.Wait(2);
    play.Picture("league-profile");
    play.Tap(UIElement::PlayerDetail::Btn_FavoriteSet_chIconSet01);
    for (const char* shown : {"Who will greet you?", "Home Characters"}) {
        play.Sees(shown);
        play.Wait(0.5f);
        play.Tap(UIElement::OutGameBottomMenu::Btn_uiMainmenu02_ReturnBtn);
    }
    play.Sees("Tap to see the parties");
    play.SeesNot("Home Characters");
    play.Wait(1);
    play.Picture("league-begin");
    play.Tap(Btn_uiRODBattleBegin01_BtnSkip);
    play.Wait(2);
    play.Picture("league-match");
    play.Tap(Btn_RodTemplates_uiRODPartySet01, 1000);
    play.Wait(1);
    play.Picture("league-prebattle");
    play.Tap(UIElement::RodPreBattle::Btn_uiRODBattleStandby01_BtnBattleStart);
    play.Wait(1);
    play.Tap(UIElement::ConfirmationDialog::Btn_Dialog_BtnDECIDE);
    play.IsAt(SCENES::Battle);
    play.Wait(5);
    play.Picture("league-battle");
    Global::sceneController().FindSceneBase<BattleSceneScript>(SCENES::Battle)->viewModel->progress->Resign();
    EXPECT_TRUE(play.Until(
        [&] {
            LeaveResult(play);
            return Global::sceneController().currentSceneId == SCENES::RodTop;
        },
        8000))
        << play.Screen();
    play.Wait(2);
    play.Picture("league-back");
    play.Tap(Btn_PartySetL_BtnBattleLog);
    play.Sees("Logs:");
    play.Wait(1);
    play.Picture("league-log");
    play.Back();
    play.Wait(1);
    play.Sees("Log");

    // The others fight on, and say so.
    play.server.Change([](Sample::Game& game) { game.isLively = true; });
    Clock::Advance(3600);
    play.Tap(UIElement::RodTop::Btn_uiRODHeader01_BtnChat);
    play.Wait(1);
    play.Tap("News");
    play.Sees(" has struck ");
    play.Picture("league-chat");
    Clock::Run();
}

// The guild's room tells what the others do.
TEST(RodPlay, ListsFollowTheOthersByThemselves) {
    Clock::StopAt(Sample::FindPhase(Mode::League, Phase::Battle, Clock::UnixSeconds()).start + 3600);
    Play play({"Agreement"});
    ComeHomeAsMember(play);
    play.GoTo(SCENES::RodTop);
    play.Tap(Btn_uiRODBattleBegin01_BtnSkip);
    play.Wait(8);
    auto readCounts = [&] {
        std::string counts;
        for (int copy : {0, 1, 2, 3, 1000, 1001, 1002, 1003}) counts += play.Text(Txt_uiRODPartySet01_TextPoint01, copy) + " ";
        return counts;
    };
    const std::string before = readCounts();
    play.server.Change([](Sample::Game& game) { game.isLively = true; });
    Clock::Advance(6 * 3600);
    EXPECT_TRUE(play.Until([&] { return readCounts() != before; }, 2000)) << before;
    Clock::Run();
}

// Once an opponent has been found, the match can be seen before it begins.
TEST(RodPlay, ShowsWhomTheGuildWillMeet) {
    Clock::StopAt(Sample::FindPhase(Mode::League, Phase::Matching, Clock::UnixSeconds()).end - 600);
    Play play({"Agreement"});
    ComeHomeAsMember(play);
    play.GoTo(SCENES::RodTop);
    play.Sees("They have signed as well.");
    play.Wait(2);
    play.Picture("league-matched");
    play.Tap("See the Match");
    play.Sees("The battle has not started yet.");
    play.Wait(1);
    play.Picture("league-before");
    play.Back();
    play.Sees("They have signed as well.");
    Clock::Run();
}

// Hit points and strength are those that the battle has, and a flag for every ally strengthens those behind, too.
TEST(RodPlay, KeepsInBattleWhatTheListsPromise) {
    constexpr int64_t Seasons = 3, ThinIce = 1;  // in turn; this one begins with the flag below
    do GoToBattles(BattleType::Rod);
    while (Sample::GetPhase(Mode::League, Clock::UnixSeconds()).season % Seasons != ThinIce);
    Play play({"Agreement"});
    play.server.beginning = Sample::Server::Beginning::Veteran;
    play.furnish = [](Sample::Player& mia, Sample::Gains&) {
        MakeMember(mia);
        for (NwoCharacterBase& line : mia.state.character_base_list)
            line.destiny_bonus_status = Data::CharacterDestinyBonus::StatusEnable, line.destiny_bonus_level = 8;
        NwoParty& defence = mia.state.party_list.at(1);  // of two, so that all others attack
        defence.chaos = {defence.law.at(1)};
        defence.chaos.front().number = 1;
        defence.law.resize(1);
    };
    play.ComeHome();
    StartDownloads(play);
    ApiRodGuildmatchinginfo match;
    ASSERT_EQ(Send(play, match), 0);
    play.GoTo(SCENES::RodTop);
    const auto& parties = Global::localData().parties;
    for (const NwoRodGuildMember& member : match.response->replace.guild.guild_member_list)
        if (member.user_id == uint32_t(Global::localData().userData().profile_id)) {
            EXPECT_EQ(member.attack_party.strength_value, parties.at(0)->GetPartyStrength(false));
            EXPECT_EQ(member.defense_party.strength_value, parties.at(1)->GetPartyStrength(false));
        }

    LetThemFight();
    Challenge(BattleType::Rod);
    play.IsAt(SCENES::Battle);
    std::map<int32_t, int32_t> shown;
    for (const NwoRodGuildMember& rival : match.response->replace.opponent_guild.guild_member_list) {
        if (rival.user_id != Global::battleData()->id) continue;
        const NwoRodParty& party = rival.defense_party;
        for (const auto& [side, zenbel] : {std::pair(&party.law, &party.law_zenbel), {&party.chaos, &party.chaos_zenbel}})
            for (const NwoRodPartyMember& member : *side) shown[member.character.id] = DataUtility::GetHP(member, *zenbel);
    }
    ASSERT_EQ(shown.size(), 8u);
    auto team = [](TeamId id) -> const Battle::Team& {
        return Global::sceneController().FindSceneBase<BattleSceneScript>(SCENES::Battle)->viewModel->team(id);
    };
    for (const Battle::Character* rival : team(TeamId::Enemy).members)
        EXPECT_EQ(shown[rival->data->serverId], rival->status->values.GetStatusValueIntByType(StatusType::HP)->defaultValue)
            << rival->data->name();

    constexpr uint32_t Wings = 3;  // agility for every ally
    ASSERT_EQ(Global::localData().currentParty()->bonusFlagId, Wings);
    auto isFaster = [](const Battle::Character* one) {
        const auto& agility = *one->status->values.GetStatusValueIntByType(StatusType::Agility);
        return agility.fixedValue >= agility.defaultValue * 119 / 100;
    };
    EXPECT_TRUE(play.Until([&] { return std::ranges::all_of(team(TeamId::Player).members, isFaster); }, 1500));
    Clock::Run();
}

// Somebody in the guild's room needs what the player has.
TEST(RodPlay, LeadsFromItsChatToThoseWhoNeedFragments) {
    constexpr int Wish = 3;
    Clock::StopAt(Sample::FindPhase(Mode::League, Phase::Preparation, Clock::UnixSeconds()).start + 3600);
    Play play({"Agreement"});
    ComeHomeAsMember(play);
    Sample::Say(play.server.chat, "G7", Sample::FirstPerson, Clock::UnixSeconds(), "Marrow needs fragments that you have.", Wish);
    play.GoTo(SCENES::RodTop);
    play.Wait(1);
    play.Tap(UIElement::RodTop::Btn_uiRODHeader01_BtnChat);
    play.Wait(1);
    play.Tap("All");
    play.Tap("Give");
    play.Sees("Go and see who needs them?");
    play.Wait(0.5f);
    play.Tap("Confirm");
    play.IsAt(SCENES::GuildManager);
    play.Sees("Share Fragments");
    play.Wait(1);
    play.Back();
    play.IsAt(SCENES::RodTop);
    Clock::Run();
}

// Practice against the guild's own parties: from the lobby into a battle that changes nothing, and back to the page that led there.
TEST(RodPlay, PractisesAmongFriends) {
    Clock::StopAt(Sample::FindPhase(Mode::League, Phase::Preparation, Clock::UnixSeconds()).start + 3600);
    Play play({"Agreement"});
    ComeHomeAsMember(play);
    play.GoTo(SCENES::RodTop);
    play.Wait(1);
    play.Picture("league-lobby");
    play.Tap("Mock Battle");
    play.Sees("9/9");
    play.Wait(1);
    play.Picture("practice");
    play.Tap(UIElement::RodTop::Btn_uiRODPartySet01_Btni, 2000);  // the player's own party
    play.Wait(1.5f);
    play.Picture("practice-party");
    play.SeesNot("9/9");
    play.Back();
    play.Sees("9/9");
    play.Wait(1);
    play.Tap(UIElement::RodTop::Btn_RodTemplates_uiRODPartySet01, 1000);
    play.Wait(1);
    play.Picture("practice-prebattle");
    play.Tap(UIElement::RodPreBattle::Btn_uiRODBattleStandby01_BtnBattleStart);
    play.Wait(1);
    play.Tap(UIElement::ConfirmationDialog::Btn_Dialog_BtnDECIDE);
    play.IsAt(SCENES::Battle);
    play.Wait(5);
    Global::sceneController().FindSceneBase<BattleSceneScript>(SCENES::Battle)->viewModel->progress->Resign();
    EXPECT_TRUE(play.Until(
        [&] {
            LeaveResult(play);
            return Global::sceneController().currentSceneId == SCENES::RodTop;
        },
        8000))
        << play.Screen();
    play.Sees("9/9");
    play.Wait(1);
    play.Picture("practice-back");
    play.Tap("Reset");
    play.Wait(1);
    play.Picture("practice-reset");
    Clock::Run();
}

// The next one of the league.
static void GoTo(Phase::Kind kind) { Clock::StopAt(Sample::FindPhase(Mode::League, kind, Clock::UnixSeconds()).start + 600); }

static void StrikeSomebody(Play& play) {
    ApiRodGuildmatchinginfo match;
    EXPECT_EQ(Send(play, match), 0);
    const auto& rivals = match.response->replace.opponent_guild.guild_member_list;
    const uint32_t target =
        std::ranges::find_if(rivals, [](const auto& one) { return !one.in_battle && !one.defense_party.is_extermination; })->user_id;
    ApiRodBattlestart start;
    start.request = {.target_user_id = target, .start_side_priority = 1};
    EXPECT_EQ(Send(play, start), 0);
    ApiRodBattlefinish finish;
    finish.request.opponent_user_id = int32_t(target);
    EXPECT_EQ(Send(play, finish), 0);
}

// The match, what it brought the season, the league.
static void ReadResult(Play& play) {
    for (const char* button : {"Next", "Next", "OK"}) {
        play.Sees(button);
        play.Wait(4);
        play.Tap(button);
    }
}

// Whoever had no time for the lobby between two matches hears of both there, the older one first, each once.
TEST(RodPlay, TellsOneMatchAfterTheOther) {
    GoTo(Phase::Battle);
    Play play({"Agreement"});
    ComeHomeAsMember(play);
    StrikeSomebody(play);
    GoTo(Phase::Battle);
    StrikeSomebody(play);
    GoTo(Phase::Preparation);
    play.GoTo(SCENES::RodTop);
    play.Sees("You finished the season at rank");  // of the two rounds of a season, at least one is over
    play.Wait(1);
    play.Tap("OK");
    play.Wait(1);
    const auto* lobby = RodTopSceneScript::Find();
    std::vector<uint32_t> told;
    for (int match = 0; match < 2; ++match) {
        ReadResult(play);
        told.push_back(lobby->rodInfo.rewardResult.result.schedule_id);
        play.Wait(2);
        play.Back();  // from the match as it was fought
        play.Wait(2);
    }
    EXPECT_EQ(told[1], told[0] + 1);
    EXPECT_EQ(lobby->GetCurrentState(), RodTopSceneScript::State::Wait);
    Clock::Run();
}

// Whoever was away for the last match can see it nonetheless, once they have heard how the one before ended.
TEST(RodPlay, ShowsTheLastMatchToWhoeverMissedIt) {
    GoTo(Phase::Battle);
    Play play({"Agreement"});
    ComeHomeAsMember(play);
    StrikeSomebody(play);
    GoTo(Phase::Battle);
    GoTo(Phase::Preparation);
    play.GoTo(SCENES::RodTop);
    play.Wait(2);
    if (play.Shows("You finished the season")) play.Tap("OK");
    ReadResult(play);
    play.Wait(2);
    play.Back();
    play.Tap("Last Match");
    play.Sees("This battle is over.");
    EXPECT_EQ(RodBattlePhase::Instance()->currentScheduleId, RodTopSceneScript::Find()->rodInfo.previousScheduleId);
    Clock::Run();
}

// A lobby left open while an opponent is sought, until the league has moved on, keeps the last result for the next visit.
TEST(RodPlay, LosesNoResultWhileTheDeviceSleeps) {
    GoTo(Phase::Battle);
    Play play({"Agreement"});
    ComeHomeAsMember(play);
    StrikeSomebody(play);
    GoTo(Phase::Matching);
    play.GoTo(SCENES::RodTop);
    play.Wait(2);
    if (play.Shows("You finished the season")) play.Tap("OK");
    play.Sees("Searching for an opponent...");
    GoTo(Phase::Preparation);
    play.Wait(70);
    play.Tap("OK");
    play.IsAt(SCENES::Home);
    play.Wait(2);
    play.GoTo(SCENES::RodTop);
    play.Wait(2);
    if (play.Shows("You finished the season")) play.Tap("OK");  // every other match ends one
    play.Sees("Your share");
    Clock::Run();
}

// Whoever struck in a season hears of its end where they come first, here at their guild, once; everybody's places stand among the results.
TEST(RodPlay, HearsHowASeasonEnded) {
    Clock::StopAt(Sample::FindPhase(Mode::League, Phase::Battle, Clock::UnixSeconds()).start + 3600);
    Play play({"Agreement"});
    ComeHomeAsMember(play);
    StrikeSomebody(play);

    const int64_t season = Sample::GetPhase(Mode::League, Clock::UnixSeconds()).season;
    Clock::StopAt(Sample::GetPhases(Mode::League, season + 1).front().start + 3600);
    play.GoTo(SCENES::GuildManager);
    play.Sees("You finished the season at rank");
    play.Wait(1);
    play.Picture("season-end");
    play.Tap("OK");
    play.SeesNot("You finished the season at rank");
    play.GoTo(SCENES::RodTop);
    ReadResult(play);
    play.Wait(2);
    play.Back();  // from the match as it was fought
    play.Wait(2);
    play.Picture("season-lobby");
    play.Tap(UIElement::RodTop::Btn_SeasonBattleSet_BtnGuild);
    play.Sees("Guild Season Rewards");
    play.Wait(1);
    play.Picture("season-rewards");
    play.Back();
    play.Wait(1);
    play.Tap("Result");
    play.Sees("Season " + std::to_string(season));
    play.Wait(1);
    play.Picture("season-ranking");
    Clock::Run();
}

// A new day, or a new start of the game, comes before the player has seen how the match ended: they see it later, once.
TEST(RodPlay, TellsAgainWhatWasNotSeen) {
    GoTo(Phase::Battle);
    Play play({"Agreement"});
    ComeHomeAsMember(play);
    StrikeSomebody(play);
    GoTo(Phase::Preparation);
    for (bool isLeft : {true, false}) {
        play.GoTo(SCENES::RodTop);
        play.Wait(2);
        if (play.Shows("You finished the season")) play.Tap("OK");
        play.Sees("Your share");
        if (!isLeft) break;
        GoTo(Phase::Matching);
        play.GoTo(SCENES::Home);
        play.LogIn();
    }
    ReadResult(play);
    play.Wait(2);
    play.Back();  // from the match as it was fought
    play.Sees("Searching for an opponent...");
    play.GoTo(SCENES::Home);
    play.LogIn();
    play.GoTo(SCENES::RodTop);
    play.Sees("Searching for an opponent...");
    Clock::Run();
}

// The lobby tells the guild's latest word, read or not, and each that follows, once.
TEST(RodPlay, TellsTheLatestWord) {
    Clock::StopAt(Sample::FindPhase(Mode::League, Phase::Matching, Clock::UnixSeconds()).end - 600);
    Play play({"Agreement"});
    ComeHomeAsMember(play);
    auto say = [&](int64_t ago, const char* words) {
        play.server.Change(
            [=](Sample::Game& game) { Sample::Say(game.server.chat, "G7", Sample::FirstPerson, Sample::Now() - ago, words); });
    };
    auto isTold = [&] { return play.Shows("kettle"); };
    say(1000, "My old kettle!");
    play.GoTo(SCENES::RodTop);
    EXPECT_TRUE(play.Until(isTold));
    play.Wait(8);
    EXPECT_FALSE(play.Until(isTold, 300));
    say(0, "A new kettle!");
    EXPECT_TRUE(play.Until(isTold));
    Clock::Run();
}
