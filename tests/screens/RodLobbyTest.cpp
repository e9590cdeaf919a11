// The guild league's lobby, and the match that lies over it.
#include "RodMatch.h"
#include "core/DialogManager.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "engine/Clock.h"
#include "sample/People.h"
#include "scenes/RodBattlePhase.h"
#include "scenes/RodGuildParty.h"
#include "scenes/RodPreBattle.h"
#include "scenes/RodSelectParty.h"
#include "scenes/RodTop.h"
#include "screens/chat/ChatSceneScript.h"
#include "screens/rod/RodBattlePhase.h"
#include "screens/rod/RodBattlePhaseSceneScript.h"
#include "screens/rod/RodGuildPartySceneScript.h"
#include "screens/rod/RodTopSceneScript.h"

using namespace Orvane;
namespace Top = UIElement::RodTop;
namespace Match = UIElement::RodBattlePhase;
using State = RodTopSceneScript::State;

namespace {

// Plays the lobby through the phases of the league and the match that opens over it, with the
// results, news and chat that may come between. The fixture stops the clock, comes home and
// creates the match, whose fields are what the server answers. A test changes these fields, then
// enters with a phase or asks an open screen for news, and checks the state, the texts and the
// elements shown. In the lists of the match, indices from 0 are the player's guild and indices
// from 1000 the opponent's.
struct RodLobby : testing::Test {
    Play play{{"Agreement"}};
    std::optional<RodMatch> match;

    RodLobby() {
        // Stopped before the match is made, because the match reckons its end and its dates from
        // the present time.
        Clock::StopAt(1'800'000'000);
        play.ComeHome();
        match.emplace(play);
    }
    void Enter(int phase) {
        Clock::StopAt(Sample::Now() + 60);  // each visit asks anew
        // The phase is set before the scene changes, since the lobby asks for the event on its way
        // in.
        match->event.event_info.event_state = phase;
        play.GoTo(SCENES::RodTop);
        play.Wait(1);
    }
    // Needs the opening scene, which is shown at the first visit to a match and not again. Call it
    // once in a test, after the fields are set.
    void OpenMatch() {
        Enter(3);
        play.Sees("Tap to see the parties");
        play.Tap(Match::Btn_uiRODBattleBegin01_BtnSkip);
        play.Wait(2);
    }
    void Miss(uint32_t schedule) {
        // The reward may be null, as one test makes it so. It is made anew before its result is
        // filled.
        match->event.reward_result = NwoRodRewardResult();
        match->event.reward_result.result =
            NwoRodResult{.schedule_id = schedule, .guild = match->own, .opponent_guild = match->opponent, .status = 1};
    }
    void LookForNews() {
        play.Wait(5);
        // An open match learns of changed fields by this button. Change the fields first, then
        // call this.
        play.Tap(Match::Btn_uiRODBrigadeParty01_BtnUpdate);
        play.Wait(1);
    }
    // Dereferences what it finds, so the match has to be open.
    static UISceneBase& GetMatch() { return *Global::sceneController().FindSceneBase<UISceneBase>(SCENES::RodBattlePhase); }
    static State GetState() {
        const auto* lobby = RodTopSceneScript::Find();
        // Without a lobby this gives None, so a comparison fails with a message and does not
        // crash.
        return lobby ? lobby->GetCurrentState() : State::None;
    }
};

}  // namespace

TEST_F(RodLobby, ShowsEachPhaseAndWhatCanBeDone) {
    Enter(1);
    EXPECT_EQ(GetState(), State::Wait);
    play.Picture("rod-wait");
    play.GoTo(SCENES::Home);
    Enter(2);
    EXPECT_EQ(GetState(), State::Matching);
    play.Sees("See the Match");
    play.Picture("rod-matched");
    // The phase ends 5025 seconds after the start. Two visits have taken 120, and this makes it
    // 5220, so the phase runs out under the open lobby.
    Clock::StopAt(Sample::Now() + 5100);
    play.Sees("League Updated");
    play.Tap("OK");
    play.IsAt(SCENES::Home);
    // The old end has passed. Without a new one the next visit would be told of an update again
    // and not show its state.
    match->event.event_info.state_finished_at = Sample::Now() + 600;
    match->event.opponent_guild_info = nullptr;
    Enter(4);
    EXPECT_EQ(GetState(), State::Wait) << "nobody to fight";
}

TEST_F(RodLobby, BeginsTheMatchWithBothGuildsAndLeadsBack) {
    Enter(3);
    play.Sees("Tap to see the parties");
    play.Wait(1);
    play.Picture("rod-begin");
    play.Tap(Match::Btn_uiRODBattleBegin01_BtnSkip);
    play.Wait(1);
    play.Sees("Lantern Street");
    play.Picture("rod-match");
    play.Back();
    play.Wait(1);
    EXPECT_EQ(GetState(), State::Battle);
    play.Picture("rod-battle");
}

// The header's way to the other side's attacks can be touched wherever the match is.
TEST_F(RodLobby, SwitchesTheListsFromEverywhere) {
    match->log.log_list.present = true;
    match->log.log_count = 1;
    // One empty entry is enough for the log to have something to list.
    match->log.log_list.push_back({});
    Enter(3);
    play.Sees("Tap to see the parties");
    // Switching has to be harmless while there are no lists to switch.
    RodBattlePhase::Instance()->switchList();  // before they are there
    play.Tap(Match::Btn_uiRODBattleBegin01_BtnSkip);
    play.Wait(2);
    play.Sees("Lantern Street");
    for (int i = 0; i < 2; ++i) {
        play.Tap(Match::Btn_PartySetL_BtnBattleLog);
        play.Sees("Logs:");
        play.Wait(1);
        play.Tap(Top::Btn_BtnSet01_BtnSituation);
        play.Wait(2);
        // The first round leads from the log to the defence, the second back to the attack. The
        // way through the log thus switches the view once and does not merely return to it.
        EXPECT_EQ(RodBattlePhase::Instance()->defenseView, i == 0);
        play.Sees("Odo");
    }
}

// Whoever is too quick for the screens sees one at a time.
TEST_F(RodLobby, ShowsOneScreenToHastyPlayers) {
    Enter(3);
    play.Tap(Match::Btn_uiRODBattleBegin01_BtnSkip);
    play.Wait(2);
    play.Tap(Match::Btn_RodTemplates_uiRODPartySet01, 1000);
    play.Wait(1);
    // The next screen is asked for and left at once. Whichever of the two wins, the screen before
    // the battle has to remain below.
    play.Tap(UIElement::RodPreBattle::Btn_MyPlayerSet_BtnInfo);
    play.Back();
    play.Wait(2);
    EXPECT_TRUE(RodBattlePhase::Instance()->isPreBattle);
    // Both outcomes of the race are allowed here, so the party's screen is closed if it did open.
    if (RodGuildPartySceneScript::IsOpened()) play.Back();
    play.Wait(1);
    play.Tap(UIElement::RodPreBattle::Btn_uiRODBattleStandby01_BtnBattleStart);
    play.Sees("Attack this opponent?");
    play.Back();
    play.Wait(1);
    play.GoTo(SCENES::Home);

    Enter(1);
    // Found anew, since the player has been home and this is another visit.
    const auto* lobby = RodTopSceneScript::Find();
    play.Tap(Top::Btn_PartySet_BtnChange);
    play.Wait(2);
    // Both tabs are chosen with no frame between them. The last choice counts, and the guild's
    // screen asked for by the first must not open late.
    lobby->onPartyTab(1);
    lobby->onPartyTab(0);
    play.Wait(2);
    EXPECT_FALSE(RodGuildPartySceneScript::IsOpened());
    EXPECT_EQ(lobby->selectedPartyTab, 0);
    play.Tap(UIElement::RodSelectParty::Btn_PartyPanel_BtnChange);
    // Leaves at once after the touch, so whatever it began has to end with the scene.
    play.GoTo(SCENES::Home);

    Enter(2);
    play.Tap("See the Match");
    // The match is on its way when the ranking is asked for. The ranking wins, and the match must
    // not come up over it.
    play.Tap("Result");  // before it has come
    play.Wait(2);
    EXPECT_EQ(GetState(), State::Ranking);
    play.SeesNot("Odo");
}

// Also who has fallen leads to the row's party.
TEST_F(RodLobby, HearsTouchesOfTheFallen) {
    // An hp of 0 marks the fallen, while the others stand with -1.
    match->opponent.guild_member_list[0].defense_party.law[0].hp = 0;
    OpenMatch();
    // Index 10000 is the first unit in the opponent's first row, the one that has just been
    // felled.
    play.Tap(Match::Node_uiRODIconSet01_Position, 10000);
    play.Wait(1);
    EXPECT_TRUE(RodBattlePhase::Instance()->isPreBattle);
}

// The guild may have put the player's party last, who sees it first.
TEST_F(RodLobby, BeginsWithThePlayersOwnParty) {
    // The other five have the priorities 2 to 6, so a 9 would put the player last if the guild's
    // order alone decided.
    match->own.guild_member_list[0].attack_party_sort_priority = 9;
    OpenMatch();
    play.Sees("\"You\"");
}

TEST_F(RodLobby, ShowsWhatTheListsHaveBecome) {
    auto &mia = match->own.guild_member_list[0], &odo = match->opponent.guild_member_list[0];
    // Four different numbers, so that a value from the wrong side or the wrong view cannot pass
    // unseen.
    mia.remaining_attack_count = 3, mia.defense_count = 7;
    odo.remaining_attack_count = 2, odo.defense_count = 8;
    OpenMatch();
    auto read = [&] {
        return play.Text(Match::Txt_uiRODPartySet01_TextPoint01, 0) + " " + play.Text(Match::Txt_uiRODPartySet01_TextPoint01, 1000);
    };
    // In attack a row tells what matters for it: the attacks left to Mia, 3, and how often Odo has
    // defended, 8. In defence the roles are exchanged, hence "7 2" below.
    EXPECT_EQ(read(), "3 8");
    odo.defense_count = 9;
    LookForNews();
    EXPECT_EQ(read(), "3 9");
    play.Tap(Top::Btn_BtnSet01_BtnSituation);
    play.Wait(2);
    EXPECT_EQ(read(), "7 2") << "in defence";
    play.Tap(Top::Btn_BtnSet01_BtnSituation);
    play.Wait(2);

    odo.defense_party.is_extermination = true;  // and stands at the end now
    LookForNews();
    // The name is read from the row and not assumed. What counts is that a touch on the row leads
    // to the one it shows after the reordering, not to the one who stood there before.
    const std::string seen = play.Text(Match::Txt_uiRODPartySet01_TextName, 1000);
    EXPECT_NE(seen, "Odo");
    play.Tap(Match::Btn_RodTemplates_uiRODPartySet01, 1000);
    play.Wait(1);
    EXPECT_EQ(play.Text(UIElement::RodPreBattle::Txt_OpponentPlayerSet_PartyNameText), seen);
}

// Neither in the lists nor before the battle does it shine on whom it favours.
TEST_F(RodLobby, KeepsAHiddenFlagSecret) {
    for (NwoRodGuildMember& member : match->opponent.guild_member_list)
        member.defense_party.bonus_flag = member.defense_party.filtering_status = 1;
    OpenMatch();
    // A std::function, because the lambda has to call itself by name. An inactive object ends the
    // search for its whole branch, as nothing below it can be seen.
    const std::function<bool(const SceneObject&)> shines = [&](const SceneObject& object) {
        return object.IsActive() && (object.name == "BonusFlagEffect" ||
                                     std::ranges::any_of(object.GetChildren(), [&](const SceneObject* child) { return shines(*child); }));
    };
    // Eight places: four of the law side, then four of the chaos side. They belong to the
    // opponent's first row.
    for (int place = 0; place < 8; ++place)
        EXPECT_FALSE(shines(*GetMatch().GetElement(Match::Node_RodTemplates_uiRODIconSet01, 10000 + place).GetSceneObject())) << place;
    play.Tap(Match::Btn_uiRODPartySet01_Btni, 1000);
    play.Wait(1);
    const auto* detail = Global::sceneController().FindSceneBase<UISceneBase>(SCENES::RodGuildParty);
    for (int place = 0; place < 8; ++place)
        EXPECT_FALSE(shines(*detail->GetElement(UIElement::RodGuildParty::Node_uiRODUnit01_Card, place).GetSceneObject())) << place;
    play.Picture("hidden-flag");
    // The detail has to be closed before the row below can be touched for the battle.
    play.Back();
    play.Wait(1);
    play.Tap(Match::Btn_RodTemplates_uiRODPartySet01, 1000);
    play.Wait(1);
    const auto* before = Global::sceneController().FindSceneBase<UISceneBase>(SCENES::RodPreBattle);
    // The opponent's places begin at 8 here, after the eight of the player.
    for (int slot = 8; slot < 16; ++slot)
        EXPECT_FALSE(shines(*before->GetElement(UIElement::RodPreBattle::Node_IconSet_Position, slot).GetSceneObject())) << slot;
}

// A side that has lost its last one is lost with its empty places.
TEST_F(RodLobby, CoversALostSideInTheLog) {
    match->log.log_list.present = true;
    match->log.log_count = 1;
    NwoRodBattleHistory& battle = match->log.log_list.emplace_back();
    battle.battle_type = 1;
    battle.attack_user_id = match->own.guild_member_list[0].user_id;
    battle.defense_user_id = match->opponent.guild_member_list[0].user_id;
    battle.attack_party = battle.defense_party = RodMatch::MakeParty(1000, 0);
    // The chaos side keeps a single unit and that one has fallen, while the law side still stands.
    battle.defense_party.chaos.resize(1);
    battle.defense_party.chaos[0].hp = 0;
    OpenMatch();
    play.Tap(Match::Btn_PartySetL_BtnBattleLog);
    play.Sees("Logs: 1");
    play.Wait(1);
    play.Picture("log-lost");
    constexpr int Rival = 20010;
    auto isCovered = [&](int place) {
        return GetMatch().GetElement(Match::Node_uiRODIconSet01_BgDefeat, Rival + place).GetSceneObject()->IsActive();
    };
    EXPECT_FALSE(isCovered(0));
    EXPECT_TRUE(isCovered(4));
    // Places 0 to 3 are law, 4 to 7 chaos. Place 7 has no unit at all and is covered all the same,
    // because the side as a whole is lost.
    EXPECT_TRUE(isCovered(7));
}

// An opponent found while the player looked elsewhere is told at once.
TEST_F(RodLobby, LooksOnceMoreWhenTheSearchIsLeft) {
    match->event.opponent_guild_info = nullptr;
    Enter(2);
    play.Sees("Searching for an opponent...");
    // The answer changes under the open lobby, and no time is made to pass. Leaving for the record
    // has to ask again by itself.
    match->event.opponent_guild_info = match->opponent.guild_info;
    play.Tap("Record");
    play.Sees("League Updated");
}

// The server tells each missed match once. Whoever goes home after the first hears of the second at the next visit.
TEST_F(RodLobby, TellsASecondResultAlsoLater) {
    // Does not use Enter, because that waits a second. The first check belongs to the moment of
    // arrival, before the result may be shown.
    auto enter = [&] {
        Clock::StopAt(Sample::Now() + 60);
        play.GoTo(SCENES::RodTop);
        EXPECT_FALSE(play.Shows("VICTORY")) << "it does not come in the dark";
        play.Sees("VICTORY");
    };
    match->event.event_info.event_state = 1;
    Miss(5);
    enter();
    // Set while the first result is still on the screen, so the lobby hears of the second when it
    // asks after the first is done.
    Miss(6);
    for (const char* button : {"Next", "OK"}) {
        play.Sees(button);
        play.Wait(4);
        play.Tap(button);
    }
    play.Wait(2);
    // From here the server tells 7. The lobby has already been told 6, will not be told it again,
    // and must have kept it over the way home.
    Miss(7);
    play.GoTo(SCENES::Home);
    enter();
    EXPECT_EQ(RodTopSceneScript::Find()->rodInfo.rewardResult.result.schedule_id, 6u) << "before a third one";
}

// It comes when a dialog that was quicker has been answered. The back key is that one's.
TEST_F(RodLobby, TellsNoResultBelowADialog) {
    match->event.event_info.event_state = 1;
    Miss(5);
    play.GoTo(SCENES::RodTop);
    // Opened right after the arrival, before the result has come up.
    Global::dialogManger().OpenDialog(CommonDialogType::ButtonClose, "News", "Something else");
    play.Sees("Something else");
    // Long enough for a result that did not wait for the dialog to show itself.
    play.Wait(3);
    EXPECT_FALSE(play.Shows("VICTORY"));
    play.Back();
    play.SeesNot("Something else");
    play.Sees("VICTORY");
}

// Whoever has answered the dialog early would else be somewhere else when it comes, and find no way back from the lobby.
TEST_F(RodLobby, LetsNobodyGoElsewhereBeforeTheResult) {
    match->event.event_info.event_state = 1;
    Miss(5);
    play.GoTo(SCENES::RodTop);
    Global::dialogManger().OpenDialog(CommonDialogType::ButtonClose, "News", "Something else");
    play.Sees("Something else");
    play.Back();
    // The dialog is gone and the result is not there yet. The touch below falls into this gap and
    // must lead nowhere.
    play.Wait(0.5f);
    EXPECT_FALSE(play.Shows("VICTORY"));
    constexpr Vector2 Profile{60, 690};
    GetInput(play.client->world).FingerDown(0, Profile);
    // A frame lies between the finger's coming and going, so the game can see both.
    play.Frame();
    GetInput(play.client->world).FingerUp(0, Profile);
    play.Sees("VICTORY");
    EXPECT_FALSE(play.Shows("Home Characters"));
}

// The league may move on while the lobby has something else to say. The result is then for the next visit.
TEST_F(RodLobby, LosesNoResultWhenPreparationEnds) {
    Miss(5);
    match->event.is_retired = true;
    // Enter moves the clock on by 60 seconds, so the phase has been over for 10 when the lobby
    // opens. The news of the retreat is shown first, and the update takes the turn of the result.
    match->event.event_info.state_finished_at = Sample::Now() + 50;
    Enter(1);
    play.Tap("Close");
    play.Sees("League Updated");
    play.Tap("OK");
    play.IsAt(SCENES::Home);
    // The server tells it no more. If the next visit shows it, the lobby has kept it.
    match->event.reward_result = nullptr;
    match->event.is_retired = false;
    match->event.event_info.state_finished_at = Sample::Now() + 600;
    // The event names no opponent any longer, yet the result still leads to the match as it was
    // fought, and going back from there ends in Wait.
    match->event.opponent_guild_info = nullptr;
    Enter(3);
    play.Sees("VICTORY");
    for (const char* button : {"Next", "OK"}) {
        play.Sees(button);
        play.Wait(4);
        play.Tap(button);
    }
    play.Wait(2);
    play.Back();  // from the match as it was fought
    play.Wait(1);
    EXPECT_EQ(GetState(), State::Wait) << "nobody to fight now";
    play.Sees("Battle ends in");
}

// Results are counted, and a season has its own points.
TEST_F(RodLobby, CountsTheResultsOfASeason) {
    match->event.event_info.season_battle_number = 3;
    match->event.season_battle_guild_point = 48200;
    match->event.season_battle_individual_point = 910;
    Enter(4);
    EXPECT_EQ(GetState(), State::Aggregate);
    play.Sees("The results are being counted.");
    play.Sees("48,200 pt");
    play.Picture("rod-aggregate");
    // The points stay in the answer and the season's battle number alone becomes 0. That must be
    // enough to hide them.
    match->event.event_info.season_battle_number = 0;
    match->event.opponent_guild_info = nullptr;
    play.GoTo(SCENES::Home);
    Enter(2);
    play.Sees("Searching for an opponent...");
    play.SeesNot("48,200 pt");
    play.Picture("rod-searching");
}

// Each obstacle is told in its turn.
TEST_F(RodLobby, SaysWhyAnOpponentCannotBeStruck) {
    auto& mia = match->own.guild_member_list[0];
    auto& target = match->opponent.guild_member_list[0];
    // All four obstacles exist at once. The test takes them away one by one, and each time the
    // next in order has to be named.
    mia.remaining_attack_count = 0;
    mia.attack_party.is_extermination = target.defense_party.is_extermination = true;
    target.in_battle = true;
    // This is number 711, Wren, the second of the player's guild, whose name the last refusal has
    // to give.
    target.user_id_in_battle = match->own.guild_member_list[1].user_id;
    // A defeated opponent moves to the end of the list. With one left, row 1000 stays the target
    // through all the rounds.
    match->opponent.guild_member_list.resize(1);
    Enter(3);
    play.Back();
    play.Wait(6);
    auto refuses = [&](std::string_view why) {
        play.Tap(Match::Btn_RodTemplates_uiRODPartySet01, 1000);
        play.Sees(why);
        play.Tap("Close");
        play.Wait(0.5f);
    };
    auto look = [&] {
        play.Tap(Match::Btn_uiRODBrigadeParty01_BtnUpdate);
        play.Reply();
        play.Wait(6);
    };
    refuses("You have no attacks left.");
    mia.remaining_attack_count = 1;
    look();
    refuses("This opponent has already been defeated.");
    target.defense_party.is_extermination = false;
    look();
    refuses("This party has already been defeated.");
    mia.attack_party.is_extermination = false;
    look();
    refuses("Wren is already attacking this opponent.");
}

// Whoever was taken out of the league reads it once, then the match begins.
TEST_F(RodLobby, TellsNewsBeforeTheMatch) {
    match->event.is_retired = true;
    Enter(3);
    play.Sees("Battle Retreat");
    play.Tap("Close");
    play.Sees("Tap to see the parties");
    play.Tap(Match::Btn_uiRODBattleBegin01_BtnSkip);
    play.GoTo(SCENES::Home);
    match->event.is_retired = false;
    Enter(3);
    // The opening belongs to the first visit. The second shows the lists directly.
    play.SeesNot("Tap to see the parties");
    play.Sees("Odo");
}

TEST_F(RodLobby, LeavesTheGuildsChatBehind) {
    play.GoTo(SCENES::GuildManager);
    // Opened over the guild's screen and left open on purpose, so that the change of scene has to
    // close it. The lobby's own button must still open it afterwards.
    ChatSceneScript::Open({.type = ChatType::GuildChat, .room = "G1"}, SCENES::GuildManager, Owner::Nobody(), {});
    play.Sees("Write a message");
    Enter(2);
    play.Sees("See the Match");
    play.SeesNot("Write a message");
    play.Tap(Top::Btn_uiRODHeader01_BtnChat);
    play.Sees("Write a message");
}

// Its chat is the guild's, and says of which one.
TEST_F(RodLobby, TellsWhoeverWasExpelledWhichGuildItWas) {
    play.server.Change([](Sample::Game& game) { game.server.chat.AddMember(game.players.front().GetNumber(), "G71", "The Kettle Watch"); });
    Enter(1);
    play.Tap(Top::Btn_uiRODHeader01_BtnChat);
    play.Wait(1);
    // The player is removed while the chat is open. The name has to come from what was known
    // before, as the player is no member by the time it is told.
    play.server.Change([](Sample::Game& game) { game.server.chat.RemoveMember(game.players.front().GetNumber(), "G71"); });
    play.Sees("You are no longer a member of The Kettle Watch.");
    play.Wait(0.5f);
    play.Tap("Close");
    play.IsAt(SCENES::Home);
}

TEST_F(RodLobby, ShowsHowALongMessageBegins) {
    play.server.Change([](Sample::Game& game) {
        game.server.chat.AddMember(game.players.front().GetNumber(), "G71", "The Kettle Watch");
        Sample::Say(game.server.chat, "G71", Sample::FirstPerson, Sample::Now(),
                    "Who can still attack?\nTheir gate is open, and everybody behind it has fought twice.");
    });
    Enter(1);
    // The line break has become a space, so the second line goes on in the same row. Further on
    // the text is cut and ends in an ellipsis.
    play.Sees("Who can still attack? T");
    EXPECT_TRUE(play.Text(Top::Txt_Chat_Text).ends_with("…")) << play.Text(Top::Txt_Chat_Text);
    play.Picture("rod-long-message");
}

// Without an answer nobody stands before a black screen.
TEST_F(RodLobby, GoesHomeWhenTheLeagueDoesNotAnswer) {
    match->refusals["/api/rod/eventinfo"] = 3001;
    // Asks for the scene directly, since the lobby is not where this way ends.
    Global::transitionController().ChangeScene(SCENES::RodTop);
    play.Tap("Confirm");
    play.IsAt(SCENES::Home);
}
