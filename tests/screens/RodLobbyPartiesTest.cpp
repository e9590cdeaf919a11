// What the league's lobby leads to: the player's parties, other guilds, the ranking and the record.
#include "RodMatch.h"
#include "core/Json.h"
#include "net/api/Guild.h"
#include "scenes/CharacterDetail.h"
#include "scenes/PlayerSetDialog.h"
#include "scenes/RodSelectParty.h"
#include "scenes/RodTop.h"
#include "screens/character/CharacterDetailSceneScript.h"
#include "screens/rod/RodGuildPartySceneScript.h"
#include "screens/rod/RodTopSceneScript.h"

using namespace Orvane;
using namespace UIElement::RodTop;
using State = RodTopSceneScript::State;

namespace {

// Plays the player's ways out of the lobby with taps and waits, then checks the lobby's state, the
// texts seen and the requests sent. The fixture puts its own answers before the server: a path
// found in answers is noted in asked and answered from there, and another path is left alone. The
// match supplies the event the lobby stands on. A test sets its answers and local data first, then
// calls Enter, because the lobby reads them when it opens or when a button asks for more.
struct RodLobbyWays : testing::Test {
    Play play{{"Blank"}};
    std::optional<RodMatch> match;
    std::vector<std::string> asked;
    std::map<std::string, std::function<std::string(const std::string& body)>> answers;

    // Wraps the data in the envelope of a successful answer, so that a test only has to fill the
    // Replace of its request.
    template <class Replace>
    static std::string Reply(const Replace& replace) {
        return R"({"result_code":"0","replace":)" + JsonMapper::ToJson(replace) + "}";
    }
    // Everything follows from the two numbers, so a row can be told by its name. Id 105 with rank
    // 5 gives "Guild 105", a score of 19500 and league 2.
    static NwoRodGuildInfo MakeGuild(int32_t id, int32_t rank) {
        NwoRodGuildInfo guild;
        guild.guild_id = id;
        guild.guild_name = "Guild " + std::to_string(id);
        guild.rank = rank;
        guild.score = 20000 - 100 * rank;
        guild.league = 1 + rank % 4;
        guild.picture_id = 1000102 + id % 4;
        guild.frame_id = 2000102;
        guild.avator_character_id = 10000300;
        guild.participated = true;
        return guild;
    }

    RodLobbyWays() {
        play.ComeHome();
        GlobalData::Instance().using_party_number_rod_attack = 1;
        GlobalData::Instance().using_party_number_rod_defence = 2;
        // The match comes after ComeHome, because it builds its parties from the player's own
        // units and takes the player's number from the data of the login.
        match.emplace(play);
        match->event.event_info.event_state = 1;
        match->event.event_info.bonus_change_date = 0x7fffffff;
        match->event.event_info.season_battle_number = 2;
        match->event.season_ranking_exist = true;
        // By default a chosen party is accepted. A test that wants a refusal replaces this entry.
        answers["/api/rod/partyset"] = [](const std::string&) { return R"({"result_code":"0"})"; };
        play.server.interrupt = [this](const std::string& path, const std::string& body) -> std::optional<std::pair<int, std::string>> {
            // The path is looked up before the map is indexed. Indexing an absent path would add
            // an empty function, and calling that throws.
            if (!answers.contains(path)) return std::nullopt;
            asked.push_back(path);
            return std::pair(200, answers[path](body));
        };
    }
    // The interrupt holds this fixture's address. As play is declared first, it is destroyed last,
    // after answers and asked, so nothing may call back into them by then.
    ~RodLobbyWays() override { play.server.interrupt = {}; }

    // The script is dereferenced at once, so the lobby has to be there after a second. The
    // reference is good for as long as that scene stays.
    RodTopSceneScript& Enter() {
        play.GoTo(SCENES::RodTop);
        play.Wait(1);
        return *RodTopSceneScript::Find();
    }
    int CountAsked(std::string_view path) const { return int(std::ranges::count(asked, path)); }
};

}  // namespace

TEST_F(RodLobbyWays, LeadsToTheParties) {
    RodTopSceneScript& lobby = Enter();
    play.Picture("lobby");
    play.Tap(Btn_PartySet_BtnChange);
    play.Wait(1);
    ASSERT_EQ(lobby.GetCurrentState(), State::SelectParty);
    play.Picture("lobby-parties");
    play.Tap("Guild");
    play.Wait(1.5f);
    play.Picture("lobby-guild");
    EXPECT_TRUE(RodGuildPartySceneScript::IsOpened());
    play.Tap("Select");
    play.Wait(1);
    EXPECT_FALSE(RodGuildPartySceneScript::IsOpened());
    play.Tap(UIElement::RodSelectParty::Btn_PartyNameSet_IconArrowR);
    play.Wait(0.6f);
    // Counted after the arrow and its wait, so that the check below concerns the way back alone:
    // leaving the choice sends one request.
    const int saved = CountAsked("/api/rod/partyset");
    play.Back();
    play.Wait(1);
    EXPECT_EQ(lobby.GetCurrentState(), State::Wait);
    EXPECT_EQ(CountAsked("/api/rod/partyset"), saved + 1);
    play.Picture("lobby-after");
}

// The notice is about both parties as they stand, not as the lobby has found them.
TEST_F(RodLobbyWays, SaysWhoDefendsOnlyWhileSomebodyDoes) {
    const auto& parties = Global::localData().parties;
    // The party at index 1 gets somebody and the one at index 2 loses everybody. One step of the
    // second arrow leads from the first to the second, and the notice has to go. Both are changed
    // before Enter, while no screen shows them yet.
    parties[1]->sides[0].memberData[0] = parties[0]->sides[0].memberData[0];
    for (Data::Side& side : parties[2]->sides)
        for (const auto& member : side.memberData) member->character = nullptr;
    Enter();
    play.Tap(Btn_PartySet_BtnChange);
    play.Wait(2);
    play.Sees("Those who defend");
    play.Tap(UIElement::RodSelectParty::Btn_PartyNameSet_IconArrowR_1);
    play.Wait(1);
    play.SeesNot("Those who defend");
}

// The lobby shows no party that the server does not know.
TEST_F(RodLobbyWays, KeepsWhoeverWasRefusedAtTheChoice) {
    answers["/api/rod/partyset"] = [](const std::string&) { return R"({"result_code":"3","control_code":3})"; };
    const RodTopSceneScript& lobby = Enter();
    play.Tap(Btn_PartySet_BtnChange);
    play.Wait(2);
    play.Tap(UIElement::RodSelectParty::Btn_PartyNameSet_IconArrowR);
    play.Wait(1);
    // Leaving sends the changed party, the answer refuses it, and once that is confirmed the
    // choice is still open.
    play.Back();
    play.Tap("Confirm");
    play.Wait(1);
    ASSERT_EQ(lobby.GetCurrentState(), State::SelectParty);
    // The same step back now succeeds. The refusal has neither locked the screen nor let the
    // unsaved party through to the lobby.
    answers["/api/rod/partyset"] = [](const std::string&) { return R"({"result_code":"0"})"; };
    play.Back();
    play.Wait(1);
    EXPECT_EQ(lobby.GetCurrentState(), State::Wait);
}

// Whoever left the party editor for home, or for the roads, comes to the lobby the next time.
TEST_F(RodLobbyWays, ForgetsAPartyThatIsEditedNoMore) {
    const auto hero = Global::localData().GetOwnCharacter(1);
    Global::localData().characterBases[hero->relatedBaseId()]->evolution = 1;
    // The first round goes home straight from the editor, the second by way of the hero's details
    // and the branch screen. Both leave the choice unfinished, and the next visit must begin in
    // Wait and not in SelectParty.
    for (const bool takesRoads : {false, true}) {
        Enter();
        play.Tap(Btn_PartySet_BtnChange);
        play.Wait(2);
        play.Tap(UIElement::RodSelectParty::Btn_PartyNameSet_BtnParty);
        play.IsAt(SCENES::EditParty);
        play.Wait(1);
        if (takesRoads) {
            CharacterDetailSceneScript::Open(hero, Owner::Nobody(), {});
            play.Tap(UIElement::CharacterDetail::Tog_Tabs_Info);
            play.Tap(UIElement::CharacterDetail::Btn_InfoPage_BtnFate);
            play.IsAt(SCENES::FateBranch);
            play.Wait(1);
        }
        play.GoTo(SCENES::Home);
        EXPECT_EQ(Enter().GetCurrentState(), State::Wait) << takesRoads;
        play.GoTo(SCENES::Home);
    }
}

TEST_F(RodLobbyWays, MarksHalfAPartyInPractice) {
    ApiRodExerciseinfo::Replace practice;
    practice.guild_member_list = match->own.guild_member_list;
    practice.guild_member_list.resize(2);
    // The second member keeps the law side and loses the chaos side. Half a party has to be marked
    // like a missing one.
    practice.guild_member_list[1].defense_party.chaos = List<NwoRodPartyMember>(std::vector<NwoRodPartyMember>{});
    answers["/api/rod/exerciseinfo"] = [&](const std::string&) { return Reply(practice); };
    Enter();
    play.Tap("Mock Battle");
    play.Sees("2/2");
    play.Sees("No party set");
}

TEST_F(RodLobbyWays, RanksTheGuilds) {
    std::vector<int32_t> offsets;
    answers["/api/rod/ranking"] = [&](const std::string& body) {
        const auto request = JsonMapper::ToObject<ApiRodRanking::Request>(body).value();
        offsets.push_back(request.ranking_offset);
        ApiRodRanking::Replace reply;
        reply.season_battle_number = 2;
        reply.ranking_list = reply.around_me_ranking_list = List<NwoRodGuildInfo>(std::vector<NwoRodGuildInfo>{});
        // The size is 2 during the second request, as its offset has just been added. That page
        // begins at 20 - 5 = 15 and brings ranks 16 to 35, of which 16 to 20 were on the first
        // page already.
        const int first = request.ranking_offset - (offsets.size() == 2 ? 5 : 0);  // some have overtaken others
        for (int i = 1; i <= 20; ++i) reply.ranking_list.push_back(MakeGuild(100 + first + i, first + i));
        return Reply(reply);
    };
    answers["/api/rod/record"] = [](const std::string&) {
        ApiRodRecord::Replace reply;
        reply.victory_count = 12;
        reply.gain_point = 34567;
        return Reply(reply);
    };
    answers["/api/guild/info"] = [](const std::string&) {
        ApiGuildInfo::Replace reply;
        reply.guild_data = NwoGuildData();
        reply.guild_data.guild_id = 101;
        reply.guild_data.guild_name = "The Ladders";
        return Reply(reply);
    };
    RodTopSceneScript& lobby = Enter();
    play.Tap("Result");
    play.Wait(1);
    play.Picture("lobby-ranking");
    // Guild 195 is the last one of the fifth page, which starts at offset 75. The limit of 60 ends
    // the loop if the list stops growing, and the offsets then tell where.
    for (int i = 0; i < 60 && !play.Shows("Guild 195"); ++i) {
        play.Drag(ScrRect_List_View, {0, 300});
        play.Reply();
        play.Wait(0.3f);
    }
    // Drags on past the end of the fifth page, which must ask for one more page and not for
    // several.
    for (int i = 0; i < 4; ++i) play.Drag(ScrRect_List_View, {0, 300});
    play.Reply();
    // After the overlapping page the list goes on at 35 and not at 40: twenty guilds and fifteen
    // new ones. Counting the five repeated rows would leave out ranks 36 to 40.
    EXPECT_EQ(offsets, (std::vector<int32_t>{0, 20, 35, 55, 75, 95}));

    play.Tap("Your Guild");
    play.Sees("Close");
    play.Wait(0.5f);
    play.Tap("Close");
    play.Wait(0.5f);
    // The row's guild is answered with the name "The Ladders", which the ranking does not contain,
    // so seeing it proves that the details were asked for.
    play.Tap(Btn_Row_GuildButton, 0);
    play.Wait(1.5f);
    play.Sees("The Ladders");
    play.SeesNot("Not Set");
    play.Picture("lobby-other-guild");
    play.Back();
    play.Wait(1);
    EXPECT_EQ(lobby.GetCurrentState(), State::Ranking);
    play.Tap(Btn_Row_GuildButton, 0);
    play.Wait(1);
    play.Tap("Result");  // leads back as well
    play.Wait(1);
    EXPECT_EQ(lobby.GetCurrentState(), State::Ranking);
    play.Tap("Record");
    play.Wait(1);
    play.Sees("34,567");
    play.Picture("lobby-record");
}

// The tabs wait until more has come, and say truly which list is seen.
TEST_F(RodLobbyWays, KeepsTheTabOfTheListThatIsSeen) {
    answers["/api/rod/ranking"] = [&](const std::string& body) {
        const int first = JsonMapper::ToObject<ApiRodRanking::Request>(body).value().ranking_offset;
        ApiRodRanking::Replace reply;
        reply.ranking_list = reply.around_me_ranking_list = List<NwoRodGuildInfo>(std::vector<NwoRodGuildInfo>{});
        // Guild 125 comes from offset 20 with i = 5, so it is on the second page. Guild 71 is in
        // the list around the player alone, which tells the two tabs apart.
        for (int i = 1; i <= 20; ++i) reply.ranking_list.push_back(MakeGuild(100 + first + i, first + i));
        reply.around_me_ranking_list.push_back(MakeGuild(71, 300));
        return Reply(reply);
    };
    Enter();
    play.Tap("Result");
    for (int i = 0; i < 20 && !play.Shows("Guild 125"); ++i) play.Drag(ScrRect_List_View, {0, 200});
    play.Wait(1);
    play.Tap("Record");
    play.Wait(1);
    // The record must have taken the list's place first. Otherwise finding the guild again below
    // would prove nothing about coming back.
    play.SeesNot("Guild 125");
    play.Tap("Result");
    play.Wait(1);
    EXPECT_TRUE(play.Shows("Guild 125")) << "on the second page, where the player was";

    // Keeps the next page on its way while the tab is touched. The optional lets the test release
    // it in the middle by a reset.
    std::optional<Sample::Hold> late(std::in_place, play.server, "/api/rod/ranking");
    for (int i = 0; i < 20 && !late->HasCome(); ++i) play.Drag(ScrRect_List_View, {0, 300});
    // Without a request under way the touch below would not meet the case, so the test ends here.
    ASSERT_TRUE(late->HasCome());
    play.Tap(Tog_Tabs_TabOwn);
    play.Wait(0.5f);
    late.reset();
    play.Reply();
    // The page has come by now, so this touch has to show the player's surroundings, whatever
    // became of the earlier one.
    play.Tap(Tog_Tabs_TabOwn);
    play.Sees("Guild 71");
}

// The profile lies over the lobby. Another figure of the hero puts the sword down.
TEST_F(RodLobbyWays, HearsThatTheHeroHasAnotherFigure) {
    Enter();
    const std::string before = play.Text(TxtLabel_AttackSet_AttackPartyStrength);
    // The sword must be there beforehand, or its absence afterwards would say nothing.
    ASSERT_TRUE(Global::localData().parties[0]->sides[0].memberData[0]->weaponSymbol);
    play.ChangeHero(UIElement::PlayerSetDialog::Tog_Figures_Figure2);
    play.Picture("league-figure-after");
    EXPECT_FALSE(Global::localData().parties[0]->sides[0].memberData[0]->weaponSymbol);
    // The lobby was not entered again, so a new strength shows that it heard of the change while
    // it lay below the profile.
    EXPECT_NE(play.Text(TxtLabel_AttackSet_AttackPartyStrength), before);
}
