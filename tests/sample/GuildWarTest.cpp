/*
 * Takes the sample server's guild war through its phases by stopping the clock at chosen moments
 * and sending the requests that a device would send. A test usually enters a team, moves on to a
 * later phase with Go, and compares the answers from before and after a battle. Some tests look
 * into the server's own state through play.server.Change, where rounds can be worked out for
 * guilds other than the player's. The last tests play real battles and carry the health of the
 * rivals from one into the next. The clock is shared by the whole program, so whoever stops it
 * lets it run again at the end.
 */
#include "sample/GuildWar.h"

#include "SampleGame.h"
#include "battle/PlayedByComputer.h"
#include "battle/Progress.h"
#include "battle/actors/Character.h"
#include "battle/actors/Team.h"
#include "battle_view/flow/Result.h"
#include "data/Battle.h"
#include "data/Character.h"
#include "engine/Clock.h"
#include "net/api/GranWars.h"
#include "net/api/Guild.h"
#include "net/api/Raid.h"
#include "net/api/User.h"
#include "sample/Game.h"
#include "sample/Rivals.h"
#include "screens/common/BattleOf.h"

using namespace Orvane;
using Sample::Mode, Sample::Phase;

namespace {

struct SampleGuildWar : SampleGame {
    SampleGuildWar() { Go(Phase::Entry); }
    // A clock that stayed stopped would hold for the tests that follow in the same process.
    ~SampleGuildWar() override { Clock::Run(); }

    // Searches from the present moment, which may itself be a stopped one, so the order of calls
    // decides which round is reached. The second argument counts seconds from the start of the
    // phase: 60 puts the clock one minute in, 12 * 3600 twelve hours.
    void Go(Phase::Kind kind, int64_t later = 60) {
        Clock::StopAt(Sample::FindPhase(Mode::GuildWar, kind, Clock::UnixSeconds()).start + later);
    }
    void EnterAlone() {
        ApiGranwarsentryperiodSingleteamentry api;
        api.request = {.battle_style = 1, .party_number = 1, .side_priority = 1};
        EXPECT_EQ(Send(api), 0);
    }
    // Returns a copy of the state of round 1, so that a test can keep one from before a blow and
    // hold it against a later one.
    ApiGranwarsfightperiodFightinfo::Replace Look() {
        ApiGranwarsfightperiodFightinfo api;
        api.request.round_number = 1;
        EXPECT_EQ(Send(api), 0);
        return api.response->replace;
    }
    // Hands back the error code instead of expecting 0, because some tests want to be refused. The
    // answer itself stays in the caller's api.
    int32_t Start(const ApiGranwarsfightperiodFightinfo::Replace& round, uint32_t target, ApiGranwarsfightperiodBattlestart& api) {
        api.request = {.round_number = 1, .team_id = round.enemy_team.team_id, .team_member_id = target};
        return Send(api);
    }
    // Reports the same damage for the four places of law and the four of chaos. With 1'000'000 it
    // fells a party whichever side it began with, with 1 it hardly scratches it. It expects
    // success, so a test that waits for a refusal sends its own request.
    ApiGranwarsfightperiodBattlefinish Finish(int32_t damage) {
        ApiGranwarsfightperiodBattlefinish api;
        api.request.round_number = 1;
        api.request.law_party_damage = api.request.chaos_party_damage = {damage, damage, damage, damage};
        api.request.finish_type = 1;
        EXPECT_EQ(Send(api), 0);
        return api;
    }
    // Picks the first rival with a battle_finish_time of 0, among parties or Morvas alike, since
    // both kinds have the two fields used here. The list must hold at least one such rival.
    template <class Member>
    static uint32_t FindFree(const List<Member>& rivals) {
        return std::ranges::find(rivals, 0, &Member::battle_finish_time)->team_member_id;
    }
};

}  // namespace

TEST_F(SampleGuildWar, FindsNewcomersATeamOfBeginners) {
    EnterAlone();
    play.server.Change([](Sample::Game& game) {
        const Sample::Player& player = game.players.front();
        const int64_t season = Sample::GetPhase(Mode::GuildWar, Clock::UnixSeconds()).season;
        // The strength of a team is the sum over its people, all measured in the same season.
        auto measure = [&](uint32_t team) {
            int64_t strength = 0;
            for (uint32_t number : Sample::GetWarPeople(player, season, team)) strength += Sample::GetWarStrength(player, season, number);
            return strength;
        };
        // Compares the player's team with the first team of guilds 1 to 20. At least 15 of the 20
        // must be stronger; a team of equal strength does not count as stronger.
        int stronger = 0;
        for (int32_t guild = 1; guild <= 20; ++guild)
            stronger += measure(Sample::GetWarTeam(guild, 1)) > measure(Sample::GetWarDeeds(player).team);
        EXPECT_GE(stronger, 15);
    });
}

TEST_F(SampleGuildWar, KeepsEverybodyWhomThePlayerJoins) {
    Go(Phase::Entry, 12 * 3600);
    ApiGranwarsentryperiodTeamlist teams;
    ASSERT_EQ(Send(teams), 0);
    // The player goes from team to team, while the list dates from before the first entry and so
    // holds the sizes without the player. A team listed with 4 members must answer with 5: nobody
    // makes room for the newcomer.
    for (const NwoGranWarsEntryTeam& team : teams.response->replace.team_list) {
        ApiGranwarsentryperiodGuildteamentry entry;
        entry.request = {team.guild_id, team.team_number};
        EXPECT_EQ(Send(entry), 0);
        EXPECT_EQ(entry.response->replace.team_member_list.size(), team.member_list.size() + 1) << team.team_number;
    }
}

TEST_F(SampleGuildWar, BlowsOfThePlayerCount) {
    EnterAlone();
    Go(Phase::Battle);
    const auto before = Look();
    EXPECT_EQ(before.own_team_morvas.size(), before.enemy_team_morvas.size());
    EXPECT_EQ(before.own_team_parties.size(), before.enemy_team_parties.size());
    const auto target = std::ranges::find(before.enemy_team_parties, 0, &NwoGranWarsFightPartyMember::battle_finish_time);
    ASSERT_NE(target, before.enemy_team_parties.end());

    // The refused attempt at the end gets an object of its own, apart from the one whose answer
    // was checked.
    ApiGranwarsfightperiodBattlestart start, again;
    EXPECT_EQ(Start(before, target->team_member_id, start), 0);
    EXPECT_EQ(start.response->replace.enemy_party_info.law.size(), 4u);
    EXPECT_EQ(Look().attack_remain, before.attack_remain) << "a battle that is lost on the way costs nothing";
    // Felling the whole party is worth 5 points.
    EXPECT_EQ(Finish(1'000'000).response->replace.effect_data.party_point, 5u);
    const auto after = Look();
    EXPECT_EQ(after.attack_remain, before.attack_remain - 1);
    // A lower bound, which leaves room for points that comrades bring in besides these 5.
    EXPECT_GE(after.own_team_statistics.total_get_point, before.own_team_statistics.total_get_point + 5);
    EXPECT_EQ(std::ranges::find(after.enemy_team_parties, target->team_member_id, &NwoGranWarsFightPartyMember::team_member_id)
                  ->party_remain_point,
              0u);
    // With no points remaining the party is defeated, so a second attack on it must be refused
    // with this very error.
    EXPECT_EQ(Start(after, target->team_member_id, again), ApiGranwarsfightperiodBattlestart::ERROR_ATTACK_DEFEATED_ENEMY);
}

TEST_F(SampleGuildWar, WhoeverQuitsHasAttacked) {
    EnterAlone();
    Go(Phase::Battle);
    const auto round = Look();
    const uint32_t target = FindFree(round.enemy_team_parties);
    ApiGranwarsfightperiodBattlestart start;
    EXPECT_EQ(Start(round, target, start), 0);
    ApiUserLogin login;  // the device has kept the battle, and offers to resume it
    login.request.battle_type = int32_t(BattleType::GranWars);
    // The battle is known by the team member who was attacked; it has no number of its own in this
    // request.
    login.request.battle_id = target;
    EXPECT_EQ(Send(login), 0);
    EXPECT_TRUE(login.response->replace.resume_battle);
    EXPECT_EQ(Look().attack_remain, round.attack_remain - 1);
    // Looking a second time shows that the lost attack is charged once and not again with each
    // look.
    EXPECT_EQ(Look().attack_remain, round.attack_remain - 1);
}

TEST_F(SampleGuildWar, NobodyElseStrikesWhomThePlayerFights) {
    EnterAlone();
    Go(Phase::Battle);
    // Six turns, each of 14 + 6 = 20 minutes if a battle could be started. The battles are never
    // finished, so the player is still fighting when the rival is looked at again.
    for (int minute = 0; minute < 120; minute += 20) {
        const auto round = Look();
        for (const auto& one : round.enemy_team_parties) {
            ApiGranwarsfightperiodBattlestart start;
            // Start comes last in the condition because it changes the server's state: it is sent
            // only for a rival who still has points and is not done fighting. A refusal just moves
            // on to the next one.
            if (one.party_remain_point == 0 || one.battle_finish_time || Start(round, one.team_member_id, start) != 0) continue;
            Clock::Advance(14 * 60);
            const auto later = Look();
            // Had a comrade struck this rival in the 14 minutes, fewer points would remain than
            // when the player began.
            EXPECT_EQ(std::ranges::find(later.enemy_team_parties, one.team_member_id, &NwoGranWarsFightPartyMember::team_member_id)
                          ->party_remain_point,
                      one.party_remain_point);
            // One battle in each turn is enough, and the round that the loop walks over is out of
            // date by now.
            break;
        }
        Clock::Advance(6 * 60);
    }
}

// The chat gives each a colour of its own.
TEST_F(SampleGuildWar, NewsSayWhoAttacks) {
    EnterAlone();
    Go(Phase::Battle, 3600);
    std::string said;
    play.server.Change([&](Sample::Game& game) {
        const Sample::Player& player = game.players.front();
        const std::string room = "chats/messages/T" + std::to_string(Sample::GetWarDeeds(player).team);
        game.Speak(
            JsonMapper::ToJson(std::vector{DatabaseCall{.action = "get", .account = player.GetChatAccount(), .query = {.path = room}}}));
        said = game.server.chat.ToJson();
    });
    // Messages lie in the chat as JSON within JSON, so their quotes are escaped. Without the
    // backslashes \"category\":4 becomes "category":4, which the patterns below can find.
    std::erase(said, '\\');
    constexpr const char *Attack = "\"category\":4", *Defence = "\"category\":7";
    for (const char* category : {Attack, Defence}) EXPECT_NE(said.find(category), said.npos) << category;
}

TEST_F(SampleGuildWar, ComradesBecomeTheMorvaThatIsExpected) {
    Go(Phase::Entry, 23 * 3600);  // most have entered
    ApiGuildParticipatinglist guilds;
    ASSERT_EQ(Send(guilds), 0);
    int morvas = 0;
    // Joins the first two teams of the same guild one after the other, to have more comrades to
    // check.
    for (uint32_t number : {1, 2}) {
        ApiGranwarsentryperiodGuildteamentry entry;
        entry.request = {uint32_t(guilds.response->replace.guild_list.at(0).guild_id), number};
        ASSERT_EQ(Send(entry), 0);
        for (const NwoGranWarsOrganizeTeamMember& member : entry.response->replace.team_member_list) {
            // A type of 0 belongs to comrades who do not become a Morva, and for them there is
            // nothing to estimate.
            if (!member.team_member.morva_type) continue;
            ApiGranwarsentryperiodEstimatemorva look;
            look.request.team_member_id = member.team_member.team_member_id;
            ASSERT_EQ(Send(look), 0);
            const auto& party = look.response->replace.estimate_morva_info;
            // The leader's side decides: army 1 takes the first of the law characters, any other
            // the first of the chaos ones. The type that follows from this character must be the
            // one in the team's list.
            const auto& side = party.leader_army == 1 ? party.law_core_character_list : party.chaos_core_character_list;
            EXPECT_EQ(Data::Character::GetMorvaType(uint32_t(side.at(0).character.char_id), false), member.team_member.morva_type);
            ++morvas;
        }
    }
    // Makes sure that the loops have compared something; with no Morva among the comrades they
    // would pass without a single check.
    EXPECT_GT(morvas, 2);
}

TEST_F(SampleGuildWar, BattlesThatOutlastTheRoundDoNotCount) {
    EnterAlone();
    Go(Phase::Battle);
    const auto round = Look();
    const auto target = std::ranges::find(round.enemy_team_parties, 0, &NwoGranWarsFightPartyMember::battle_finish_time);
    ApiGranwarsfightperiodBattlestart start;
    EXPECT_EQ(Start(round, target->team_member_id, start), 0);
    // The battle began in time, but the clock passes the end of the fight before its result is
    // sent. Finish would not do here, as it expects the result to be accepted.
    Go(Phase::Results);
    ApiGranwarsfightperiodBattlefinish finish;
    finish.request.round_number = 1;
    EXPECT_EQ(Send(finish), ApiGranwarsfightperiodBattlefinish::ERROR_GRANWARS_BATTLE_TIMEOUT);
}

// Whom they meet has another rival among the world's own guilds.
TEST_F(SampleGuildWar, FoundersSeeWhatTheirBlowsHaveLeft) {
    ApiGranwarsentryperiodGuildteamentry entry;
    entry.request = {uint32_t(FoundGuild(AutoAccept)), 1};
    ASSERT_EQ(Send(entry), 0);
    Go(Phase::Battle);
    const auto round = Look();
    const uint32_t target = FindFree(round.enemy_team_parties);
    ApiGranwarsfightperiodBattlestart start;
    ASSERT_EQ(Start(round, target, start), 0);
    // Every place of the party takes 1'000'000, so the first of its law characters must have 0
    // health when the server is asked for this party afresh.
    Finish(1'000'000);
    ApiGranwarsfightperiodPartyinfo struck;
    struck.request = {.round_number = 1, .team_id = round.enemy_team.team_id, .team_member_id = target};
    ASSERT_EQ(Send(struck), 0);
    EXPECT_EQ(struck.response->replace.party_info.law.at(0).hp, 0u);
}

TEST_F(SampleGuildWar, RewardsGuildsThatAreNoMore) {
    const int32_t id = FoundGuild(AutoAccept);
    ApiGranwarsentryperiodGuildteamentry entry;
    entry.request = {uint32_t(id), 1};
    ASSERT_EQ(Send(entry), 0);
    Go(Phase::Reward);
    ApiGranwarscommonRankinginfo places;
    ASSERT_EQ(Send(places), 0);
    // The rank is noted while the guild still exists. Once it is dissolved, the menu must still
    // tell the same name and rank. The guild has to be in the ranking under the name that
    // FoundGuild gives it.
    const uint32_t rank = std::ranges::find(places.response->replace.guild_info, "Nine Owls", &NwoGranWarsRankingGuildData::name)->rank;
    ApiGuildDissolve dissolve;
    dissolve.request.guild_id = id;
    ASSERT_EQ(Send(dissolve), 0);
    ApiGranwarscommonMenu menu;
    ASSERT_EQ(Send(menu), 0);
    EXPECT_EQ(menu.response->replace.team_reward.guild_name, "Nine Owls");
    EXPECT_EQ(menu.response->replace.guild_ranking_reward.rank, rank);
}

TEST_F(SampleGuildWar, BothTeamsSeeTheSameRound) {
    play.server.Change([](Sample::Game& game) {
        const Sample::Player& player = game.players.front();
        const int64_t season = Sample::GetPhase(Mode::GuildWar, Clock::UnixSeconds()).season;
        std::set<uint32_t> met;
        for (int32_t round = 1; round <= 5; ++round) {
            // Rivalry must go both ways: if team A meets B in a round, then asking for the rival
            // of B in that round must give A.
            const uint32_t team = Sample::GetWarTeam(7, 1), rival = Sample::GetRivalTeam(season, round, team);
            EXPECT_TRUE(met.insert(rival).second) << "each round brings another team";
            EXPECT_EQ(Sample::GetRivalTeam(season, round, rival), team);
            // Both views are asked for with the same season, round and last argument and differ
            // only in the team, so what is own in one must be the rival's in the other.
            const auto ours = Sample::GetWarRound(player, season, round, team, std::numeric_limits<int64_t>::max());
            const auto theirs = Sample::GetWarRound(player, season, round, rival, std::numeric_limits<int64_t>::max());
            EXPECT_EQ(ours.own.points, theirs.rival.points);
            EXPECT_EQ(ours.rival.points, theirs.own.points);
            // Two empty rounds would agree as well, so somebody must have scored.
            EXPECT_GT(ours.own.points + ours.rival.points, 0u);
            constexpr uint32_t Fallen = 4;
            // A blow is marked as felling exactly when it leaves its target with status 4, neither
            // more often nor less.
            for (const Sample::WarEvent& event : ours.events) EXPECT_EQ(event.blow.fells, event.effect.status == Fallen);
        }
    });
}

TEST_F(SampleGuildWar, FoundersMeetOtherPeopleThanTheirOwn) {
    play.server.Change([](Sample::Game& game) {
        const Sample::Player& player = game.players.front();
        const int64_t season = Sample::GetPhase(Mode::GuildWar, Clock::UnixSeconds()).season;
        // A hundred founded guilds with five rounds each make 500 pairings. In each of them at
        // most one person may stand on both sides.
        for (int32_t founded = 1000; founded < 1100; ++founded)
            for (int32_t round = 1; round <= 5; ++round) {
                const uint32_t team = Sample::GetWarTeam(founded, 1);
                const std::vector<uint32_t> own = Sample::GetWarPeople(player, season, team),
                                            rivals = Sample::GetWarPeople(player, season, Sample::GetRivalTeam(season, round, team));
                EXPECT_LE(std::ranges::count_if(own, [&](uint32_t one) { return std::ranges::count(rivals, one) > 0; }), 1) << founded;
            }
    });
}

// Who moves on to another guild, or grows stronger, changes nothing that has happened.
TEST_F(SampleGuildWar, RoundsStayAsTheyWere) {
    EnterAlone();
    Go(Phase::Results);
    // Collects 41 numbers, the points of the player's team and then those of the first teams of
    // guilds 1 to 40, always for round 1. The season is worked out anew at each call, so both
    // calls must fall into the same one for the lists to agree.
    auto getPoints = [this] {
        std::vector<uint32_t> points;
        play.server.Change([&](Sample::Game& game) {
            const Sample::Player& player = game.players.front();
            const int64_t season = Sample::GetPhase(Mode::GuildWar, Clock::UnixSeconds()).season;
            points.push_back(
                Sample::GetWarRound(player, season, 1, Sample::GetWarDeeds(player).team, std::numeric_limits<int64_t>::max()).own.points);
            for (int32_t guild = 1; guild <= 40; ++guild)
                points.push_back(
                    Sample::GetWarRound(player, season, 1, Sample::GetWarTeam(guild, 1), std::numeric_limits<int64_t>::max()).own.points);
        });
        return points;
    };
    const std::vector<uint32_t> before = getPoints();
    play.server.Change([](Sample::Game& game) {
        // A strength far from what the round was fought with would show in the points if they were
        // worked out from the present units.
        for (NwoCharacter& unit : game.players.front().state.char_list) unit.strength_value_list = {9000};
    });
    Go(Phase::Reward);
    EXPECT_EQ(getPoints(), before);
}

// Has no fixture, because the beginning, the quick mode and the calendar are set before the player
// signs in. For the same reason it puts the calendar and the clock back itself at the end.
TEST(SampleQuickGuildWar, LeavesSomebodyToStrike) {
    Play play{{"Loading"}};
    play.server.beginning = Sample::Server::Beginning::Settled;
    play.server.isQuick = true;
    Sample::UseCalendar(true);
    auto go = [](Phase::Kind kind) { Clock::StopAt(Sample::FindPhase(Mode::GuildWar, kind, Clock::UnixSeconds()).start + 10); };
    go(Phase::Entry);
    play.SignIn();
    ApiGranwarsentryperiodSingleteamentry entry;
    entry.request = {.battle_style = 1, .party_number = 1, .side_priority = 1};
    ASSERT_EQ(Send(play, entry), 0);
    go(Phase::Battle);
    ApiGranwarsfightperiodFightinfo round;
    round.request.round_number = 1;
    ASSERT_EQ(Send(play, round), 0);
    // At least three rivals must still be waiting ten seconds into the fight.
    EXPECT_GT(std::ranges::count(round.response->replace.enemy_team_parties, 0, &NwoGranWarsFightPartyMember::battle_finish_time), 2);
    Sample::UseCalendar(false);
    Clock::Run();
}

TEST_F(SampleGuildWar, PaysOnce) {
    EnterAlone();
    Go(Phase::Reward);
    // Opens the menu, which pays the reward, and then counts how often "Guild War" occurs in the
    // player's saved state. A second payment would raise the count from 1 to 2.
    auto countCrests = [this](bool isNews) {
        ApiGranwarscommonMenu menu;
        EXPECT_EQ(Send(menu), 0);
        EXPECT_EQ(menu.response->replace.team_reward.present, isNews);
        size_t presents = 0;
        play.server.Change([&](Sample::Game& game) {
            const std::string json = game.players.front().ToJson();
            // The step past each hit keeps the search moving: after one at 40 it goes on from 41,
            // where without it the same one would be found forever.
            for (size_t at = 0; (at = json.find("Guild War", at)) != std::string::npos; ++at) ++presents;
        });
        return presents;
    };
    EXPECT_EQ(countCrests(true), 1u);
    EXPECT_EQ(countCrests(false), 1u);
}

TEST_F(SampleGuildWar, PaysForEachRoundWithAnAttackOnceItIsOver) {
    EnterAlone();
    Go(Phase::Battle);
    const auto round = Look();
    ApiGranwarsfightperiodBattlestart start;
    EXPECT_EQ(Start(round, FindFree(round.enemy_team_parties), start), 0);
    // Damage of 1 is enough, since the reward is for having attacked and not for winning.
    Finish(1);
    // Tells how many rounds the menu pays for now: none while the fight goes on, one when its
    // results are out, and none for the next round without an attack.
    auto hear = [this] {
        ApiGranwarscommonMenu menu;
        EXPECT_EQ(Send(menu), 0);
        return menu.response->replace.round_attack_reward.size();
    };
    EXPECT_EQ(hear(), 0u);
    Go(Phase::Results);
    EXPECT_EQ(hear(), 1u);
    Go(Phase::Results);  // of a round that the player missed
    EXPECT_EQ(hear(), 0u);
}

TEST_F(SampleGuildWar, TellsWhatEachNumberOfWinsBrings) {
    ApiGranwarscommonRewardinfo rewards;
    ASSERT_EQ(Send(rewards), 0);
    // Both ends count, from no win at all to a win in every round. A season of five rounds would
    // need six entries, and exactly one for each number.
    for (int32_t wins = 0; wins <= Sample::CountWarRounds(Sample::GetWarPhase().season); ++wins)
        EXPECT_EQ(std::ranges::count(rewards.response->replace.team_reward_list, uint32_t(wins), &NwoGranWarsTeamRewardInfo::winCount), 1)
            << wins;
}

TEST_F(SampleGuildWar, TheFirstGuildsWinEmblemsThatTheyMayWear) {
    constexpr int32_t ChampionsFrame = 2000201, ChampionsMark = 1000201;
    ApiGuildParticipatinglist guilds;
    ASSERT_EQ(Send(guilds), 0);
    ASSERT_FALSE(guilds.response->replace.guild_list.empty());
    // A copy, because guilds is sent again further down and its answer is then another one.
    const NwoGuildData guild = guilds.response->replace.guild_list.front();
    ApiGranwarsentryperiodGuildteamentry entry;
    entry.request = {uint32_t(guild.guild_id), 1};
    ASSERT_EQ(Send(entry), 0);
    Go(Phase::Reward);
    ApiGranwarscommonRankinginfo ranking;
    ASSERT_EQ(Send(ranking), 0);
    ApiGranwarscommonMenu menu;
    ASSERT_EQ(Send(menu), 0);
    const uint32_t rank = ranking.response->replace.guild_info.at(0).rank;
    EXPECT_EQ(menu.response->replace.guild_ranking_reward.rank, rank);
    // Comparing both sides as yes or no lets the test hold at any rank. A guild in fifth place,
    // for instance, must get items but no emblems.
    EXPECT_EQ(!menu.response->replace.guild_ranking_reward.item_list.empty(), rank <= 10);
    EXPECT_EQ(!menu.response->replace.guild_emblem_reward_list.empty(), rank <= 3);

    // Tries on a mark together with the champions' frame and returns the server's code, so that a
    // refusal can be tested too.
    auto wear = [&](int32_t mark) {
        ApiGuildUpdateinfo api;
        api.request = {.guild_id = guild.guild_id, .picture_id = mark, .frame_id = ChampionsFrame, .introduction = "Hello."};
        return Send(api);
    };
    // Replaces the frames that the guild has won, and enters the player as its leader.
    auto setFrames = [&](std::vector<NwoGuildEmblemFrame> frames) {
        play.server.Change([&](Sample::Game& game) {
            Sample::Player& player = game.players.front();
            Sample::GetDeeds(player, guild.guild_id).leader = player.state.user_data.profile_id;
            Sample::GetDeeds(player, guild.guild_id).frames = frames;
        });
    };
    // The same frame won twice, with different parameters. The later pair, 14 and 3, is the one
    // that must show.
    setFrames({{ChampionsFrame, 12, 1}, {ChampionsFrame, 14, 3}});
    EXPECT_EQ(wear(guild.picture_id), 0);
    // Owning the frame does not give the mark: it is refused until it stands among the guild's
    // marks.
    EXPECT_NE(wear(ChampionsMark), 0);
    play.server.Change([&](Sample::Game& game) { Sample::GetDeeds(game.players.front(), guild.guild_id).marks = {ChampionsMark}; });
    EXPECT_EQ(wear(ChampionsMark), 0);
    ASSERT_EQ(Send(guilds), 0);
    EXPECT_EQ(guilds.response->replace.guild_list.front().presented_picture_list, List<uint32_t>{ChampionsMark});
    EXPECT_EQ(guilds.response->replace.guild_list.front().frame_param_1, 14);
    EXPECT_EQ(guilds.response->replace.guild_list.front().presented_frame_list.size(), 1u) << "which of them is worn cannot be chosen";
    LogIn();  // on another day
    ApiRaidGeteventinfo raids;
    ASSERT_EQ(Send(raids), 0);
    ApiRaidBattlestart start;
    start.request = {
        .morva_id = raids.response->replace.normal_morva_list.at(0).morva_id, .attack_type = 1, .party_no = 1, .start_side_priority = 1};
    ASSERT_EQ(Send(start), 0);
    ApiRaidBattlefinish finish;
    ASSERT_EQ(Send(finish), 0);
    const NwoMorvaRescueGuildData& called = finish.response->replace.rescue_data.guild_rescue_data_list.at(0);
    EXPECT_EQ(std::pair(called.frame_param_1, called.frame_param_2), std::pair(14u, 3u)) << "it calls for help under the same emblem";
    setFrames({});
    // The picture is the one that was accepted before; only the frame is missing now, and that
    // alone must lead to a refusal.
    EXPECT_NE(wear(guild.picture_id), 0);
}

TEST_F(SampleGuildWar, ChoicesStandOnceTheFightBegins) {
    EnterAlone();
    ApiGranwarsentryperiodSetparty api;
    api.request = {1, 2, true};
    EXPECT_EQ(Send(api), 0);
    ApiGranwarsentryperiodGuildteaminfo team;
    EXPECT_EQ(Send(team), 0);
    EXPECT_EQ(api.response->update.party.party_name, team.response->replace.party_list.at(0).party_name);
    Go(Phase::Battle);
    // The same request that was accepted during entry, so nothing but the phase can be the reason
    // for the refusal.
    EXPECT_EQ(Send(api), ApiGranwarsentryperiodSetparty::ERROR_OUT_OF_PERIOD);
}

TEST_F(SampleGuildWar, PartiesBeginWithTheSideThatTheirPageShows) {
    enum : uint32_t { Law = 1, Chaos };
    play.server.Change([](Sample::Game& game) { game.players.front().state.party_list.at(0).side_priority = Chaos; });
    ApiGuildParticipatinglist guilds;
    ASSERT_EQ(Send(guilds), 0);
    // Chaos has to come first: it is the side set on the party's own page, and the first turn
    // checks that it is taken over without any change. The second turn then changes it to Law.
    for (uint32_t side : {Chaos, Law}) {
        // The turn before ended in the fight, where sides can no longer be chosen, so each begins
        // with an entry phase.
        Go(Phase::Entry);
        ApiGranwarsentryperiodGuildteamentry entry;
        entry.request = {uint32_t(guilds.response->replace.guild_list.at(0).guild_id), 1};
        ASSERT_EQ(Send(entry), 0);
        ApiGranwarsentryperiodSetparty change;
        change.request = {1, side, true};
        if (side == Law) ASSERT_EQ(Send(change), 0);
        ApiGranwarsentryperiodGuildteaminfo team;
        ASSERT_EQ(Send(team), 0);
        EXPECT_EQ(team.response->replace.party_list.at(0).side_priority, side);
        Go(Phase::Battle);
        const auto round = Look();
        ApiGranwarsfightperiodBattlestart start;
        ASSERT_EQ(Start(round, FindFree(round.enemy_team_parties), start), 0);
        // What the team's page shows must also reach the battle itself.
        EXPECT_EQ(start.response->replace.own_party_info.side_priority, side);
    }
}

TEST_F(SampleGuildWar, RivalsPlacesStayHiddenUntilTheFight) {
    EnterAlone();
    Go(Phase::Preparation);
    ApiGranwarsfightperiodFormationinfo api;
    api.request.round_number = 1;
    EXPECT_EQ(Send(api), 0);
    // A force number of 0 means that the party has no place yet.
    const auto isPlaced = [](const NwoGranWarsFightPartyMember& party) { return party.force_number != 0; };
    EXPECT_EQ(std::ranges::count_if(api.response->replace.own_team_parties, isPlaced), 8) << "all but the player";
    EXPECT_TRUE(std::ranges::none_of(api.response->replace.enemy_team_parties, isPlaced));
    Go(Phase::Battle);
    EXPECT_TRUE(std::ranges::all_of(Look().enemy_team_parties, isPlaced));
}

TEST_F(SampleGuildWar, WhoeverStepsBackStandsNowhereUntilTheFight) {
    EnterAlone();
    Go(Phase::Preparation);
    uint32_t self = 0;
    play.server.Change([&](Sample::Game& game) { self = game.players.front().state.user_data.profile_id; });
    // Works on the positions in a wish's answer as well as on the parties of a round, since both
    // carry a team_member_id and a force_number. The player's profile id serves as the
    // team_member_id.
    const auto find = [self](const auto& people) {
        return std::ranges::find(people, self, [](const auto& one) { return one.team_member_id; })->force_number;
    };
    // Two wishes in a row show that the later one replaces the earlier: after 3 and then 1 the
    // player stands at 1.
    for (uint32_t force : {3, 1}) {
        ApiGranwarsfightperiodWishrequest wish;
        wish.request = {.round_number = 1, .force_number = force};
        ASSERT_EQ(Send(wish), 0);
        EXPECT_EQ(find(wish.response->replace.own_team_force_positions), force);
    }
    ApiGranwarsfightperiodWishcancel cancel;
    cancel.request.round_number = 1;
    ASSERT_EQ(Send(cancel), 0);
    EXPECT_EQ(find(cancel.response->replace.own_team_force_positions), 0u);
    Go(Phase::Battle);
    // Even without a wish the player is given some place when the fight begins.
    EXPECT_NE(find(Look().own_team_parties), 0u);
}

// --- What the player has seen at the end of a battle stands on the map's details and in the next one

namespace {

// The parameter chooses the rival: true for a Morva, false for a party. Battles are simulated here
// instead of reporting made-up damage.
struct SampleWarBattle : SampleGuildWar, testing::WithParamInterface<bool> {
    void Train(int32_t level) {
        play.server.Change([&](Sample::Game& game) {
            for (NwoCharacter& unit : game.players.front().state.char_list) unit.level = level;
        });
    }
    // Gives the health of the enemy team in the order of its members, as percent cut down to whole
    // numbers: 57.9 becomes 57, and less than 1 becomes 0.
    static std::vector<int32_t> GetHealth(const Battle::BattleRoot& battle) {
        std::vector<int32_t> health;
        for (const Battle::Character* one : battle.model->team(TeamId::Enemy).members)
            health.push_back(int32_t(100 * one->status->hpRate()));
        return health;
    }

    struct Rivals {
        std::vector<int32_t> before, after;  // what was left of each, in percent
    };
    // Plays one battle from the server's answer up to the reported result, and notes the rivals'
    // health at both ends. It plays at most the given number of turns and stops sooner if the
    // battle ends.
    Rivals Fight(const ApiGranwarsfightperiodFightinfo::Replace& round, uint32_t target, int turns) {
        ApiGranwarsfightperiodBattlestart start;
        EXPECT_EQ(Start(round, target, start), 0);
        // OpenBattle gets only an empty root, so the battle's data must be in its global place
        // before.
        Global::SetBattleData(BattleOf<ApiGranwarsfightperiodBattlestart>().Make(start));
        Battle::BattleRoot battle;
        const auto simulator = Battle::OpenBattle(battle);
        Rivals rivals{.before = GetHealth(battle)};
        for (int turn = 0; turn < turns && simulator->state == Battle::StateId::SelectCommand; ++turn) PlayTurn(battle, *simulator);
        // A battle that still waits for a command after the last turn is given up, so that it has
        // an end to report.
        if (simulator->state == Battle::StateId::SelectCommand) battle.viewModel->progress->Resign();
        rivals.after = GetHealth(battle);
        Battle::Result result(battle);
        result.Request();
        // The server must have taken the result before the caller looks at the round or starts the
        // next battle.
        EXPECT_TRUE(play.Until([&] { return result.isResponseReceived; }));
        return rivals;
    }
};

}  // namespace

TEST_P(SampleWarBattle, LeavesEverybodyAsShown) {
    EnterAlone();
    Go(Phase::Battle);
    const auto round = Look();
    const uint32_t target = GetParam() ? FindFree(round.enemy_team_morvas) : FindFree(round.enemy_team_parties);
    // Trained low enough for the first fight to leave work for the second, and higher against a
    // Morva than against a party.
    Train(GetParam() ? 60 : 40);
    const Rivals first = Fight(round, target, 2);
    // At least one rival must have lost over a tenth of its health, or there would be nothing to
    // carry over.
    EXPECT_LT(std::ranges::min(first.after), 90);
    Train(80);
    const Rivals second = Fight(round, target, 100);
    ASSERT_EQ(first.after.size(), second.before.size());
    for (size_t i = 0; i < first.after.size(); ++i) {
        // Two percent of play allow for rounding: after 57 anything from 55 to 59 passes. That
        // would also let 0 pass for 1, so whether a rival has fallen is compared exactly on the
        // next line.
        EXPECT_NEAR(first.after[i], second.before[i], 2) << i;
        EXPECT_EQ(first.after[i] == 0, second.before[i] == 0) << i;
    }
    EXPECT_EQ(second.after[0], 0);
    const auto after = Look();
    // Both battles cost an attack, the one that was given up as well as the one that was won.
    EXPECT_EQ(after.attack_remain, round.attack_remain - 2);
    constexpr uint32_t Fallen = 4;
    const uint32_t status =
        GetParam() ? std::ranges::find(after.enemy_team_morvas, target, &NwoGranWarsFightMorvaMember::team_member_id)->morva_status
                   : std::ranges::find(after.enemy_team_parties, target, &NwoGranWarsFightPartyMember::team_member_id)->party_status;
    EXPECT_EQ(status, Fallen);
}

// Runs the test once for each value and names the runs after the rival, as in
// LeavesEverybodyAsShown/Morva, rather than by number.
INSTANTIATE_TEST_SUITE_P(Against, SampleWarBattle, testing::Bool(), [](const auto& is) { return is.param ? "Morva" : "Party"; });
