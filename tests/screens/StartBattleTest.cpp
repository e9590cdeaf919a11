// Battles against other players, from the answer that begins them into their screen, and back after a kill.
#include "screens/common/StartBattle.h"
#include "Play.h"
#include "battle/SampleBattles.h"
#include "core/SceneController.h"
#include "data/LocalSave.h"
#include "data/Temporary.h"
#include "net/api/Ant.h"
#include "net/api/Rod.h"
#include "sample/Game.h"
#include "tables/Scenes.h"

#include <gtest/gtest.h>

using namespace Orvane;
using BattleSave::State;
using Data::LocalSave, Data::LocalSaveKey;

namespace {

// Starts battles with prepared answers and follows them into the battle screen, then restarts the
// client to see what it remembers. Replies are kept by path: the interrupt hands them out and
// counts them, and other requests go on to the sample server. A test fills in the answer, calls
// Start and checks with ExpectBattle that two presses made one battle. Since a prepared answer
// passes the sample server by, Know must tell it of the battle before a restart can offer to
// resume it.
struct StartsBattle : testing::Test, Battle::SampleBattles {
    void SetUp() override {
        play.ComeHomeFromTitle();
        play.server.interrupt = [this](const std::string& path, const std::string&) -> std::optional<std::pair<int, std::string>> {
            // No value means that the sample server answers as usual, and such requests are not
            // counted.
            if (!replies.contains(path)) return std::nullopt;
            ++starts;
            return std::pair(200, replies[path]);
        };
    }

    template <class Api, class Reply>
    void Answer(const Reply& replace) {
        // Wraps the reply as the server would, with code 0 for success, and files it under the
        // path that belongs to the request's type.
        replies[std::string(EndpointOf<Api>().endpoint.path)] = R"({"result_code":"0","replace":)" + JsonMapper::ToJson(replace) + "}";
    }

    // Twice, as impatient players do.
    template <class Api>
    void Start(const Api& api, const BattleOf<Api>& battle) {
        for (int press = 0; press < 2; ++press) {
            StartBattle(api, battle, Owner::Nobody(), [this](Api&) { ++refusals; });
            // Has to hold after the second press as well, while the first is still under way.
            EXPECT_TRUE(IsBattleStarting());
            play.Frame();
        }
    }
    void Know(BattleType type, uint32_t id) {
        play.server.Change([=](Sample::Game& game) { game.players.front().Begin({.type = type, .id = id}); });
    }
    void ExpectBattle() {
        play.IsAt(SCENES::Battle);
        EXPECT_TRUE(play.Until([] { return !IsBattleStarting(); }));
        EXPECT_EQ(starts, 1);
        EXPECT_EQ(refusals, 0);
    }

    std::map<std::string, std::string> replies;
    int starts = 0, refusals = 0;
    // Declared last and so destroyed first, while the replies and counters that its interrupt uses
    // still exist.
    Play play;
};

TEST_F(StartsBattle, OfAGuildWarWhichKnowsItsRoundAfterAKill) {
    ApiGranwarsfightperiodBattlestart::Replace reply;
    reply.turn_max = 10;
    reply.own_party_info = PartyOf<NwoGranWarsParty, NwoGranWarsPartyMember>(40);
    reply.enemy_party_info = PartyOf<NwoGranWarsParty, NwoGranWarsPartyMember>(30);
    Answer<ApiGranwarsfightperiodBattlestart>(reply);
    ApiGranwarsfightperiodBattlestart api;
    api.request = {.round_number = 3, .team_id = 9, .team_member_id = 21};
    Start(api, {});
    ExpectBattle();
    // The team member's id from the request serves as the id of the battle, which is why the
    // server is told of 21 as well.
    EXPECT_TRUE(play.Until([] { return LocalSave::GetUint(LocalSaveKey::BattleId) == 21; }));
    Know(BattleType::GranWars, 21);
    play.Restart();
    play.StartGame();
    play.Tap("Yes");
    play.IsAt(SCENES::Battle);
    // The round was named only in the request, so after the restart it cannot come from the
    // prepared reply.
    EXPECT_EQ(Global::battleData()->round, 3u);
    play.Restart();
    play.StartGame();
    // A guild war can be taken up again once. After the second kill the player is told so and not
    // asked.
    play.Sees("can no longer be resumed");
}

TEST_F(StartsBattle, OfTheLeagueAndForPracticeWhichLeavesNothingBehind) {
    ApiRodExercisebattlestart::Replace reply;
    reply.own_party = PartyOf<NwoRodParty, NwoRodPartyMember>(40);
    reply.opponent_party = PartyOf<NwoRodParty, NwoRodPartyMember>(30);
    // The line break must be gone from the name by the time it is kept for the battle, which
    // leaves Wren.
    reply.opponent_party.player_name = "Wr\r\nen";
    Answer<ApiRodExercisebattlestart>(reply);
    ApiRodExercisebattlestart api;
    api.request = {.target_user_id = 42, .start_side_priority = 1};
    Start(api, {});
    ExpectBattle();
    EXPECT_EQ(Global::localData().temporary->antEnemeyPlayerName, "Wren");
    play.Restart();
    play.StartGame();
    // Practice is not offered again: the game goes home without a question.
    play.IsAt(SCENES::Home);
}

TEST_F(StartsBattle, OfACourseAlsoWhenTheAnswerWasLost) {
    ApiAntBattlestart api;
    api.request = {.battle_id = 81, .start_side_priority = 2, .boost_count = 1};
    ApiAntRestartbattle::Replace prepared;
    prepared.own_party = PartyOf<NwoAntParty, NwoAntPartyMember>(40);
    prepared.enemy_party = PartyOf<NwoAntParty, NwoAntPartyMember>(30);
    prepared.encrypt_key = 4711;
    // An empty body stands for the lost answer. The server has begun the battle, but the client
    // never hears of it.
    replies["/api/ant/battlestart"] = "";
    // The parties are passed in here because the answer to this request carries none. The 2 and 1
    // repeat the starting side and the boost from the request.
    Start(api, {prepared.own_party, prepared.enemy_party, 2, 1});
    EXPECT_TRUE(play.Until([this] { return starts > 0; }));
    Know(BattleType::Ant, 81);
    play.Restart();

    Answer<ApiAntRestartbattle>(prepared);
    replies["/api/ant/battlestart"] = R"({"result_code":"0"})";
    play.StartGame();
    play.Tap("Yes");
    play.IsAt(SCENES::Battle);
    // Starting side 2 from the request has survived the restart and means that Chaos begins.
    EXPECT_EQ(Global::localData().currentParty()->startingSideId, ArmyId::Chaos);
    EXPECT_EQ(Global::localData().temporary->encryptKey, 4711);
    EXPECT_EQ(LocalSave::GetUint(LocalSaveKey::BattleId), 81u);
}

// A result of 0 without its record is no battle either.
TEST_F(StartsBattle, OrSaysWhyNotAndKeepsNothing) {
    for (const char* reply : {R"({"result_code":"0"})", R"({"result_code":"2","control_code":3})"}) {
        replies["/api/rod/battlestart"] = reply;
        Start(ApiRodBattlestart(), {});
        EXPECT_TRUE(play.Until([] { return !IsBattleStarting(); }));
        // Two presses give one refusal. The counter is set back to 0 so that the second reply is
        // judged by itself.
        EXPECT_EQ(std::exchange(refusals, 0), 1);
        EXPECT_EQ(Global::battleSaveData().state, State::Invalid);
        play.IsAt(SCENES::Home);
    }
}

}  // namespace
