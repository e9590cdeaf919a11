/*
 * Plays the league's requests against the sample server while the clock stands still and is moved
 * by hand from phase to phase. The fixture starts in a preparation phase and offers the steps that
 * many cases share. A fight takes two requests: the start, whose reply carries both parties and a
 * key, and the finish, which names the same opponent and may bring an encrypted log. Where a case
 * needs a state that requests don't give, it writes into the game on the server and then asks.
 * Some news is told once, so the order of the looks is often part of what is tested.
 */
#include "SampleGame.h"
#include "battle/results/FinishLog.h"
#include "data/DataUtility.h"
#include "engine/Clock.h"
#include "net/api/Guild.h"
#include "net/api/Present.h"
#include "net/api/Rod.h"
#include "sample/Calendar.h"
#include "sample/Game.h"
#include "sample/LeagueMatch.h"
#include "sample/Quests.h"
#include "sample/Rivals.h"
#include "tables/System.h"
#include "tables/Tutorial.h"

using namespace Orvane;
using Sample::Mode, Sample::Phase;

namespace {

struct SampleLeague : SampleGame {
    SampleLeague() {
        Clock::StopAt(1'800'000'000);  // another day has other matches
        // Go reads the clock that has just been stopped, so the fixed time has to be set first.
        // The phase found from it is then the same in each run.
        Go(Phase::Preparation);
    }
    // Whatever runs next shares this clock. Without this, a later test would begin at the moment
    // where this one stopped.
    ~SampleLeague() override { Clock::Run(); }
    // Stops the clock some seconds after the start of the phase found, ten minutes by default. A
    // negative value stops before it: -60 is a minute before the phase begins. Asking again for
    // the kind of phase that the clock already stands in leads to the next one of that kind, and
    // the loops over several matches rely on this.
    void Go(Phase::Kind kind, int64_t later = 600) {
        Clock::StopAt(Sample::FindPhase(Mode::League, kind, Clock::UnixSeconds()).start + later);
    }
    // The joining time is written straight into the deeds of guild 7, and the list of guilds is
    // asked for afterwards. Guild 1 stays as it was, so the player may belong to both from here
    // on.
    void JoinGuild() {
        play.server.Change([](Sample::Game& game) { Sample::GetDeeds(game.players.front(), 7).joinedAt = Sample::Now(); });
        ApiGuildParticipatinglist api;
        EXPECT_EQ(Send(api), 0);
    }
    // Returns a copy that outlives the request. Each call is a new request, and news such as a
    // reward or a retreat is gone at the next one, so a reply that is needed twice has to be kept
    // in a variable.
    ApiRodEventinfo::Response Look() {
        ApiRodEventinfo api;
        EXPECT_EQ(Send(api), 0);
        return *api.response;
    }
    // Takes the first rival who is neither fighting nor wholly beaten. When nobody is left it
    // records a failure and returns 0, but the test goes on, so a caller may still send a request
    // with 0 as its target.
    uint32_t FindTarget() {
        ApiRodGuildmatchinginfo match;
        EXPECT_EQ(Send(match), 0);
        for (const NwoRodGuildMember& one : match.response->replace.opponent_guild.guild_member_list)
            if (!one.in_battle && !one.defense_party.is_extermination) return one.user_id;
        ADD_FAILURE() << "nobody is free";
        return 0;
    }
    // One whole attack on somebody who is free. The finish carries no log, and then the whole
    // party of the rival counts as fallen, so that the next call has to find another target. The
    // replies are checked with EXPECT, because ASSERT can't be used in a function that returns a
    // value.
    auto Strike() {
        ApiRodBattlestart start;
        start.request = {.target_user_id = FindTarget(), .start_side_priority = 1};
        EXPECT_EQ(Send(start), 0);
        ApiRodBattlefinish finish;
        finish.request.opponent_user_id = int32_t(start.request.target_user_id);
        EXPECT_EQ(Send(finish), 0);
        return finish.response->replace;
    }
};

}  // namespace

// Whom they meet may have its place among others.
TEST_F(SampleLeague, FoundersReadHowTheirRivalsStand) {
    FoundGuild(AutoAccept);
    for (int matches = 0; matches < 3; ++matches) {
        Go(Phase::Battle);
        const NwoRodGuildInfo rival = Look().replace.opponent_guild_info;
        EXPECT_GT(rival.rank, 0) << rival.guild_name;
        ApiRodGuildmatchinginfo match;
        ASSERT_EQ(Send(match), 0);
        EXPECT_EQ(match.response->replace.opponent_guild.guild_info.rank, rival.rank);
        ApiRodPreviousresult result;
        // In the first round the guild founded above has no match behind it, so the previous
        // result is asked for from the second round on.
        if (matches == 0) continue;
        ASSERT_EQ(Send(result), 0);
        EXPECT_GT(result.response->replace.result.opponent_guild.guild_info.rank, 0);
    }
}

// Whoever comes or goes later changes nothing.
TEST_F(SampleLeague, FoundersNeedEnoughPeopleWhenTheGuildsAreMatched) {
    const int32_t guild = FoundGuild(NeedAccept);
    // Asks for those who wait anew at each call, so that people accepted earlier aren't taken
    // again. A list shorter than count makes at() throw. A failed ASSERT leaves this lambda but
    // not the test.
    auto admit = [&](size_t count) {
        ApiGuildParticipatependinglist waiting;
        waiting.request.guild_id = guild;
        ASSERT_EQ(Send(waiting), 0);
        for (size_t i = 0; i < count; ++i) {
            ApiGuildParticipateaccept accept;
            accept.request = {guild, waiting.response->replace.guild_participate_pending_list.at(i).user_id};
            ASSERT_EQ(Send(accept), 0);
        }
    };
    Clock::Advance(20 * 3600);
    // The founder and these three make four when the matching starts. The fifth is let in ten
    // minutes into it and comes too late: the battle has no opponent, though the member list
    // further down already shows five.
    admit(3);
    Go(Phase::Matching);
    admit(1);
    Go(Phase::Battle);
    EXPECT_FALSE(Look().replace.opponent_guild_info.present) << "they were four";
    EXPECT_EQ(Look().replace.previous_schedule_id, 0u) << "that was another guild's";
    ApiRodGuildinfo own;
    ASSERT_EQ(Send(own), 0);
    EXPECT_EQ(own.response->replace.guild.guild_member_list.size(), 5u);

    // For this second match the guild had five people when the matching began, so it gets an
    // opponent.
    Go(Phase::Battle);
    ASSERT_TRUE(Look().replace.opponent_guild_info.present);
    ApiGuildMemberlist members;
    members.request.guild_id = guild;
    ASSERT_EQ(Send(members), 0);
    ApiGuildExpel expel;
    // Removing the last one listed brings the guild down to four again, now in the middle of the
    // battle. The opponent must stay, since the number was taken at the matching.
    expel.request = {guild, members.response->replace.guild_member_list.back().user_id};
    ASSERT_EQ(Send(expel), 0);
    EXPECT_TRUE(Look().replace.opponent_guild_info.present) << "they were five";
}

// Follows one match from the preparation to the reward and on to the next matching. The reward is
// told by the first look after the battle, is missing from the second, comes back without items
// after a login, and is gone after the next login.
TEST_F(SampleLeague, AttacksCountAndArePaidOnce) {
    JoinGuild();
    EXPECT_FALSE(Look().replace.opponent_guild_info.present) << "nobody has been found yet";
    Go(Phase::Battle);
    EXPECT_TRUE(Look().replace.opponent_guild_info.present);
    ApiRodGuildmatchinginfo match;
    ASSERT_EQ(Send(match), 0);
    const auto& rivals = match.response->replace.opponent_guild.guild_member_list;
    // Finds the first rival whose in_battle is false. Both rivals and target point into the reply
    // held by match, so match must not be sent again while they are in use.
    const auto target = std::ranges::find(rivals, false, &NwoRodGuildMember::in_battle);
    ASSERT_NE(target, rivals.end());

    ApiRodBattlestart start;
    start.request = {.target_user_id = target->user_id, .start_side_priority = 1};
    ASSERT_EQ(Send(start), 0);
    EXPECT_EQ(start.response->replace.opponent_party.law.size(), 4u);
    ApiRodBattlefinish finish;
    finish.request.opponent_user_id = int32_t(target->user_id);
    ASSERT_EQ(Send(finish), 0);
    EXPECT_GT(finish.response->replace.defeat_count_add, 0u);
    EXPECT_TRUE(finish.response->replace.opponent_member_info.defense_party.is_extermination);
    ApiRodBattlefinish again;
    // The first finish has closed this battle. A second one for the same opponent is refused, so
    // that a report sent twice can't count twice.
    again.request.opponent_user_id = int32_t(target->user_id);
    EXPECT_EQ(Send(again), ApiRodBattlefinish::ERROR_TIME_LIMIT_EXPIRED);
    ApiRodBattlelog log;
    ASSERT_EQ(Send(log), 0);
    EXPECT_GT(log.response->replace.log_count, 0);

    Go(Phase::Preparation);
    const auto after = Look();
    ASSERT_TRUE(after.replace.reward_result.present);
    const auto& result = after.replace.reward_result.result;
    // Counted from 1, so Drawn is 2 and Lost is 3, as the status field has them. With 12 points
    // against 9 the status must be 1, with 9 against 12 it must be 3, and with equal points 2.
    enum { Won = 1, Drawn, Lost };
    EXPECT_EQ(result.status, result.guild_gain_point > result.opponent_guild_gain_point   ? Won
                             : result.guild_gain_point < result.opponent_guild_gain_point ? Lost
                                                                                          : Drawn);
    EXPECT_EQ(after.replace.reward_result.post_score, uint32_t(after.replace.guild_info.score)) << "places follow from the matches";
    EXPECT_NE(after.replace.reward_result.prev_score, after.replace.reward_result.post_score);
    // These are five for the one attack and five for having taken part.
    EXPECT_EQ(after.replace.reward_result.reward_num, 10u);
    EXPECT_EQ(after.replace.reward_result.defeat_count, result.guild_gain_point)
        << "beside the best of the guild stands what all have done";
    EXPECT_EQ(after.replace.reward_result.total_point,
              after.replace.reward_result.defeat_count + after.replace.reward_result.defense_point);
    EXPECT_FALSE(Look().replace.reward_result.present) << "it has been told";

    Go(Phase::Matching);
    LogIn();  // the game was closed before its player saw it
    const auto missed = Look();
    EXPECT_EQ(missed.replace.reward_result.result.schedule_id, result.schedule_id);
    EXPECT_TRUE(missed.update.update_item_list.empty() && missed.insert.insert_item_list.empty()) << "it is paid once";
    // Between the two logins the player asks for the previous result and for the log of that
    // match. After this the login no longer brings the reward back.
    ApiRodPreviousresult previous;
    ASSERT_EQ(Send(previous), 0);
    EXPECT_EQ(previous.response->replace.result.guild_gain_point, after.replace.reward_result.result.guild_gain_point)
        << "the same match, seen again";
    // The match is over by now, so the log is asked for by its schedule instead of leaving that
    // field at its default as before.
    log.request.schedule_id = result.schedule_id;
    ASSERT_EQ(Send(log), 0);
    LogIn();
    EXPECT_FALSE(Look().replace.reward_result.present) << "they have seen it";
}

// Nothing is known of their guild before the tutorial is over.
TEST_F(SampleLeague, FightsAtOnceForWhoeverBeginsWithAGuild) {
    Go(Phase::Battle);
    // The phase is saved before the sign-in and set back to 0 before the login, so the player is
    // created in the middle of the tutorial and comes back after it. The clock already stands in a
    // battle, and Strike has to find a target in it without waiting for another match.
    DataUtility::SaveTutorialPhaseId(TUTORIALPHASEID::GachaPhaseId);
    play.SignIn("Wren");
    DataUtility::SaveTutorialPhaseId(0);
    LogIn();
    Strike();
}

// Earlier versions had entered them into the match before they belonged to the guild.
TEST_F(SampleLeague, LetsThoseFightWhoseGuildWentWithoutThem) {
    Go(Phase::Battle);
    play.server.Change([](Sample::Game& game) {
        // Replaces whatever entries there were with a single one for the phase that is being
        // fought, with guild 1 and a team of one person. Strike must still find somebody free and
        // have both of its requests accepted.
        Sample::leagueDeeds(game.players.front()).entries = {
            {.schedule = Sample::GetSchedule(Sample::GetLeaguePhase()), .guild = 1, .team = {Sample::FirstPerson}}};
    });
    Strike();
}

// Also when they come back to another.
TEST_F(SampleLeague, BelongsToTheGuildThatThePlayerHasBeenInForLongest) {
    JoinGuild();
    // A time of 0 takes the player out of guild 1, and a later one makes them a member from that
    // time on. The list of guilds is asked for after each change, as JoinGuild does.
    auto change = [this](int64_t joinedAt) {
        play.server.Change([=](Sample::Game& game) { Sample::GetDeeds(game.players.front(), 1).joinedAt = joinedAt; });
        ApiGuildParticipatinglist guilds;
        EXPECT_EQ(Send(guilds), 0);
    };
    change(0);
    Go(Phase::Battle);
    Strike();
    // Guild 1 is back, but its membership starts now, while that of guild 7 began before the
    // battle. So 7 is still the one they fight for, and the second strike belongs to the same
    // match as the first.
    change(Clock::UnixSeconds());
    EXPECT_EQ(Look().replace.guild_info.guild_id, 7);
    Strike();
}

// The guild that the player has left, and asked again, answers when all have been matched.
TEST_F(SampleLeague, LosesNoMatchToAGuildThatAnswersLate) {
    JoinGuild();
    Go(Phase::Battle);
    Strike();
    ApiGuildLeave leave;
    leave.request.guild_id = 1;
    ASSERT_EQ(Send(leave), 0);
    // The application is made a minute before the matching begins and is answered after it, so the
    // new membership exists by the time of the battle but didn't when the guilds were matched.
    Go(Phase::Matching, -60);
    play.server.Change([](Sample::Game& game) { Sample::GetDeeds(game.players.front(), 1).appliedAt = Sample::Now(); });
    Go(Phase::Battle);
    LogIn();
    ApiGuildParticipatinglist guilds;
    ASSERT_EQ(Send(guilds), 0);
    // Two guilds show that guild 1 has taken the player back. It must not push 7 from the front,
    // because the match is fought for 7.
    EXPECT_EQ(guilds.response->replace.guild_list.size(), 2u);
    EXPECT_EQ(guilds.response->replace.guild_list.front().guild_id, 7);
    Strike();
}

// Earlier versions took the guild that the player had known for longest.
TEST_F(SampleLeague, GoesOnWithAMatchThatAnEarlierVersionBegan) {
    JoinGuild();
    Go(Phase::Battle);
    ApiRodBattlestart start;
    start.request = {.target_user_id = FindTarget(), .start_side_priority = 1};
    ASSERT_EQ(Send(start), 0);
    // By the joining times alone, guild 7 would now come before guild 1. The match that has begun
    // keeps guild 1 in front all the same, so the open battle can be finished and another one
    // fought.
    play.server.Change([](Sample::Game& game) { Sample::GetDeeds(game.players.front(), 1).joinedAt = Sample::Now(); });
    ApiGuildParticipatinglist guilds;
    EXPECT_EQ(Send(guilds), 0);
    EXPECT_EQ(guilds.response->replace.guild_list.front().guild_id, 1) << "whose chat the menu listens to";
    ApiRodBattlefinish finish;
    finish.request.opponent_user_id = int32_t(start.request.target_user_id);
    EXPECT_EQ(Send(finish), 0);
    Strike();
}

// What falls in a battle stays down, whoever stands in the party by now.
TEST_F(SampleLeague, TakesThePartiesAsTheyStoodWhenItMatchedTheGuilds) {
    JoinGuild();
    Go(Phase::Battle);
    Look();
    ApiRodGuildmatchinginfo match;
    ASSERT_EQ(Send(match), 0);
    const auto& rivals = match.response->replace.opponent_guild.guild_member_list;
    const auto target = std::ranges::find(rivals, false, &NwoRodGuildMember::in_battle);
    ApiRodBattlestart start;
    start.request = {.target_user_id = target->user_id, .start_side_priority = 1};
    ASSERT_EQ(Send(start), 0);
    // The party and the key are copied from the reply to the start. The party is compared with the
    // server's record much later, and the log can be read only with the key of its own battle.
    const NwoRodParty party = start.response->replace.own_party;
    const int32_t key = start.response->replace.encrypt_key;

    // The second of Law falls, another one is hurt.
    ApiRodBattlefinish finish;
    finish.request = {.result_type = 1, .opponent_user_id = int32_t(target->user_id)};
    finish.request.log.present = finish.request.log.own_party_info.present = true;
    // Reports each member who is there with 500 hp, first Law and then Chaos. So index 1 of the
    // list is the second of Law, who is set to 0 below while the first keeps 500.
    for (const auto* side : {&party.law, &party.chaos})
        for (const NwoRodPartyMember& member : *side)
            if (member.character.present) finish.request.log.own_party_info.member_info_list.push_back({member.character.id, 500});
    finish.request.log.own_party_info.member_info_list.at(1).hp = 0;
    // The log has to be complete before this call, since the server reads the encrypted form. A
    // change made afterwards would be lost or would spoil it.
    Battle::FinishLog::Encrypt(finish.request.log, key);
    ASSERT_EQ(Send(finish), 0);

    play.server.Change([](Sample::Game& game) {
        NwoParty& edited = game.players.front().state.party_list.at(0);
        // Swapping the two sides changes each place in the saved party. If the match read the
        // party anew, other characters would stand in Law below, and the hp values would belong to
        // nobody there.
        std::swap(edited.law, edited.chaos);
    });
    // This gives match a new reply. The names rivals and target still refer to the old one and
    // must not be used from here on.
    ASSERT_EQ(Send(match), 0);
    const auto& own = match.response->replace.guild.guild_member_list;
    const auto self = std::ranges::find(own, uint32_t(session.user_data.profile_id), &NwoRodGuildMember::user_id);
    ASSERT_NE(self, own.end());
    ASSERT_EQ(self->attack_party.law.size(), party.law.size());
    EXPECT_EQ(self->attack_party.law.at(0).character.id, party.law.at(0).character.id) << "an edit heals nobody";
    EXPECT_EQ(self->attack_party.law.at(0).hp, 500);
    EXPECT_EQ(self->attack_party.law.at(1).hp, 0);
    EXPECT_EQ(self->remaining_attack_count, 2);
}

// So are the elements that either party had gathered by its end.
TEST_F(SampleLeague, KeepsElementsFromBattleToBattle) {
    JoinGuild();
    Go(Phase::Battle);
    Look();
    ApiRodBattlestart start;
    start.request = {.target_user_id = FindTarget(), .start_side_priority = 1};
    ASSERT_EQ(Send(start), 0);
    ApiRodBattlefinish finish;
    finish.request = {.result_type = 1, .opponent_user_id = int32_t(start.request.target_user_id)};
    auto& log = finish.request.log;
    log.present = true;
    // Fills the report for both parties in one pass. The two amounts differ, 2500 for the own
    // party and 700 for the other, so that sides mixed up on the way would show in the check at
    // the end.
    for (auto [told, party, fire] : {std::tuple(&log.own_party_info, &start.response->replace.own_party, 2500),
                                     {&log.opponent_party_info, &start.response->replace.opponent_party, 700}}) {
        told->present = true;
        told->member_info_list.push_back({party->law.at(0).character.id, 500});
        for (const char* element : {"1", "2", "3", "4"}) told->element_amount_dict[element] = fire;
    }
    Battle::FinishLog::Encrypt(log, start.response->replace.encrypt_key);
    ASSERT_EQ(Send(finish), 0);

    ApiRodGuildmatchinginfo match;
    ASSERT_EQ(Send(match), 0);
    // Returns a copy, so own and rival don't depend on the lists. The result of the search is used
    // without a check, so the number must belong to a member of that guild.
    auto find = [](const NwoRodGuild& guild, uint32_t number) {
        return *std::ranges::find(guild.guild_member_list, number, &NwoRodGuildMember::user_id);
    };
    const NwoRodGuildMember own = find(match.response->replace.guild, uint32_t(session.user_data.profile_id)),
                            rival = find(match.response->replace.opponent_guild, start.request.target_user_id);
    for (auto [party, fire] : {std::pair(&own.attack_party, 2500), {&rival.defense_party, 700}}) {
        // Find gives a null pointer for a missing key. The -1 then turns that into a failed
        // comparison instead of a crash.
        const int32_t* left = party->element_amount_Dict.Find("1");
        EXPECT_EQ(left ? *left : -1, fire);
    }
}

// A battle that the clock has ended is reported when the fighting is over. The winner by numbers has felled just those who fell.
TEST_F(SampleLeague, CountsWhatBeganInTimeByThoseWhoFell) {
    JoinGuild();
    Go(Phase::Battle);
    Clock::StopAt(Sample::GetPhase(Mode::League, Clock::UnixSeconds()).end - 5);
    ApiRodBattlestart start;
    start.request = {.target_user_id = FindTarget(), .start_side_priority = 1};
    ASSERT_EQ(Send(start), 0);
    const auto& begun = start.response->replace;
    // A battle can't last longer than the phase that it began in: started five seconds before the
    // end, it has just these five.
    EXPECT_EQ(begun.expired_at, Clock::UnixSeconds() + 5);

    Clock::Advance(60);
    ApiRodBattlefinish finish;
    finish.request = {.result_type = 0, .opponent_user_id = int32_t(start.request.target_user_id)};
    auto& told = finish.request.log.opponent_party_info;
    finish.request.log.present = told.present = true;
    uint32_t felled = 0;
    // Tells of exactly one new fall. For the first member still standing, std::exchange returns
    // the old 0 and sets felled to 1, so that member is told with 0 hp and those after them with
    // 300. Whoever had 0 hp before is told with 0 as well but must not count again, which leaves 1
    // for defeat_count_add.
    for (const auto* side : {&begun.opponent_party.law, &begun.opponent_party.chaos})
        for (const NwoRodPartyMember& member : *side)
            if (member.character.present)
                told.member_info_list.push_back({member.character.id, member.hp == 0 || !std::exchange(felled, 1) ? 0 : 300});
    Battle::FinishLog::Encrypt(finish.request.log, begun.encrypt_key);
    ASSERT_EQ(Send(finish), 0);
    EXPECT_EQ(finish.response->replace.defeat_count_add, 1u);
    EXPECT_FALSE(finish.response->replace.opponent_member_info.defense_party.is_extermination);
}

// Both matches count together. Who has struck in them hears once of the guild's place, and is paid once.
TEST_F(SampleLeague, EndsASeasonOnceForThoseWhoTookPart) {
    JoinGuild();
    // Presents from other sources may lie in the list too, so those of the season are told apart
    // by how their message begins.
    auto countPresents = [&] {
        ApiPresentList presents;
        EXPECT_EQ(Send(presents), 0);
        return std::ranges::count_if(presents.response->replace.present_list,
                                     [](const auto& present) { return std::string_view(present.message).starts_with("The season"); });
    };
    auto rank = [&](bool ofSeason) {
        ApiRodRanking ranking;
        ranking.request.season_battle_ranking = ofSeason;
        EXPECT_EQ(Send(ranking), 0);
        return ranking.response->replace;
    };
    while (Sample::GetPhase(Mode::League, Clock::UnixSeconds()).round != 1) Go(Phase::Preparation);
    // The loop above stops in the preparation of round 1, with both matches of a season still
    // ahead. The first preparation after the battle then follows one match, and the second follows
    // the whole season.
    const uint32_t season = Look().replace.event_info.season_battle_number;
    EXPECT_EQ(rank(true).season_battle_number, int32_t(season) - 1) << "until a match is over, the last season's";
    Go(Phase::Battle);
    const auto blow = Strike();
    // Refers into blow, which holds its own copy of the reply and stays alive to the end of the
    // test. The bonuses must be above 0, or the sum below would hold even if they had been left
    // out.
    const NwoRodSeasonPoint& points = blow.season_battle_point_info;
    EXPECT_GT(points.league_bonus_point, 0u);
    EXPECT_GT(points.flag_bonus_point, 0u);
    EXPECT_EQ(points.individual_point,
              points.participate_point + points.defeat_point + points.league_bonus_point + points.flag_bonus_point);
    EXPECT_EQ(Look().replace.season_battle_individual_point, points.individual_point);

    Go(Phase::Preparation);
    const auto half = Look().replace;
    EXPECT_FALSE(half.season_battle_result_notice_exist);
    EXPECT_EQ(half.season_battle_guild_point, half.reward_result.season_battle_point);
    EXPECT_EQ(countPresents(), 0);
    Go(Phase::Preparation);
    const auto after = Look().replace;
    EXPECT_TRUE(after.season_battle_result_notice_exist);
    EXPECT_EQ(after.season_battle_individual_point, 0u) << "a new season";
    const auto places = rank(true);
    EXPECT_EQ(places.season_battle_number, int32_t(season));
    const auto own = std::ranges::find(places.around_me_ranking_list, after.guild_info.guild_id, &NwoRodGuildInfo::guild_id);
    ASSERT_NE(own, places.around_me_ranking_list.end());
    EXPECT_GT(own->score, int32_t(half.season_battle_guild_point)) << "the second match counts, too";
    EXPECT_EQ(own->league, after.guild_info.league);

    ApiRodSeasonbattleresultnotice notice;
    ASSERT_EQ(Send(notice), 0);
    ASSERT_EQ(notice.response->replace.notice_list.size(), 1u);
    EXPECT_EQ(notice.response->replace.notice_list[0].rewardEmblemFrame.param_1, season);
    // The frame carries the season and the place that the guild reached in it, so both must agree
    // with the ranking read before.
    EXPECT_EQ(notice.response->replace.notice_list[0].rewardEmblemFrame.param_2, uint32_t(own->rank));
    // The first pass shows that reading the notice has used it up. Then six days lead into another
    // season in which the player doesn't strike, and the second pass shows that this one brings
    // neither a notice nor a second present.
    for (int seasons = 0; seasons < 2; ++seasons) {
        EXPECT_FALSE(Look().replace.season_battle_result_notice_exist);
        EXPECT_EQ(countPresents(), 1);
        Clock::Advance(6 * Sample::Day);  // without the player
    }
}

// Whoever looks in only while others are matched hears of the last match before the next one.
TEST_F(SampleLeague, KeepsThePayUntilThereIsTimeForIt) {
    JoinGuild();
    Go(Phase::Battle);
    const auto blow = Strike();
    // Jumps over the preparation in which the reward would have been told. While guilds are being
    // matched nothing is said of it, and it waits. By the next preparation another match has gone
    // by, and the 10 for this attack must still be there.
    Go(Phase::Matching);
    EXPECT_FALSE(Look().replace.reward_result.present);
    Go(Phase::Preparation);
    EXPECT_EQ(Look().replace.reward_result.reward_num, 10u);
    ApiRodRecord record;
    ASSERT_EQ(Send(record), 0);
    EXPECT_GE(record.response->replace.max_attack_point, blow.defeat_count_add);
    EXPECT_GE(record.response->replace.gain_point, record.response->replace.max_attack_point);
}

// People come and go each week, but nobody leaves a match that is being fought, nor one that has been.
TEST_F(SampleLeague, KeepsWhoWasMatched) {
    JoinGuild();
    // Collects the people of both guilds in the order in which the server lists them. Comparing
    // two such lists therefore also notices a change of places, not just of people.
    auto list = [this](int64_t time) {
        Clock::StopAt(time);
        ApiRodGuildmatchinginfo match;
        EXPECT_EQ(Send(match), 0);
        std::vector<uint32_t> members;
        for (const auto* guild : {&match.response->replace.guild, &match.response->replace.opponent_guild})
            for (const NwoRodGuildMember& member : guild->guild_member_list) members.push_back(member.user_id);
        return members;
    };
    for (int matches = 0; matches < 12; ++matches) {
        Go(Phase::Battle, 1);
        const Phase battle = Sample::GetPhase(Mode::League, Clock::UnixSeconds());
        // The first second of the battle is compared with the last, so that a change at any moment
        // between them which lasts to the end would be seen.
        const auto before = list(battle.start + 1);
        EXPECT_EQ(list(battle.end - 1), before);
    }
}

// The flags belong to the season. Six days later the event has another number, the first look says
// that the set has changed, and the next look no longer does. The bonus for attacking must also
// differ from the one for defending.
TEST_F(SampleLeague, HasOtherFlagsEachSeason) {
    JoinGuild();
    const uint32_t event = Look().replace.event_info.event_id;
    Clock::Advance(6 * Sample::Day);
    const auto next = Look();
    EXPECT_NE(next.replace.event_info.event_id, event);
    EXPECT_TRUE(next.replace.bonus_set_changed);
    EXPECT_NE(next.replace.party_info.attack_party_bonus, next.replace.party_info.defense_party_bonus);
    EXPECT_FALSE(Look().replace.bonus_set_changed);
}

// The guild's leader sends out whom they like, and the others meet them in that order.
TEST_F(SampleLeague, DefendsInTheOrderOfItsLeader) {
    JoinGuild();
    ApiRodGuildinfo guild;
    ASSERT_EQ(Send(guild), 0);
    play.server.Change([&](Sample::Game& game) {
        // The order of defence is the leader's to give, so the player is made leader of the guild
        // that the reply names before the order is sent.
        Sample::GetDeeds(game.players.front(), guild.response->replace.guild.guild_info.guild_id).leader = session.user_data.profile_id;
    });
    // The sixth in the list is chosen, so that standing first in the defence comes from the order
    // and not from the place in the list. With fewer than six members at() throws.
    const uint32_t first = guild.response->replace.guild.guild_member_list.at(5).user_id;
    ApiRodDefensepriority order;
    order.request.defense_priority_list = List<NwoRodDefensePriority>(std::vector<NwoRodDefensePriority>{{first, 1}});
    ASSERT_EQ(Send(order), 0);
    Go(Phase::Battle);
    // Half a day gives the rivals time to attack, as the list of attacks on the guild must not be
    // empty.
    Clock::Advance(12 * Sample::Hour);
    ApiRodBattlelog log;
    log.request.battle_type = 2;
    ASSERT_EQ(Send(log), 0);
    ASSERT_FALSE(log.response->replace.log_list.empty());
    // The list begins with the latest attack, so its last entry is the first one of the match.
    // That is the one which whoever has priority 1 must have met.
    EXPECT_EQ(log.response->replace.log_list.back().defense_user_id, first);
}

// Whoever does not go on with a battle hears once that it counts.
TEST_F(SampleLeague, TellsOfARetreatOnce) {
    JoinGuild();
    Go(Phase::Battle);
    Look();
    ApiRodBattlestart start;
    start.request = {.target_user_id = FindTarget(), .start_side_priority = 1};
    ASSERT_EQ(Send(start), 0);
    ApiRodBattleretire retire;
    retire.request.opponent_user_id = int32_t(start.request.target_user_id);
    ASSERT_EQ(Send(retire), 0);
    // Both lines send the same request. The first is told of the retreat and uses the news up, so
    // the second must find nothing.
    EXPECT_TRUE(Look().replace.is_retired);
    EXPECT_FALSE(Look().replace.is_retired);
}

// Practice is for trying other parties.
TEST_F(SampleLeague, WhoeverPracticesWithOthersBringsThemUnhurt) {
    JoinGuild();
    ApiRodExerciseinfo info;
    ASSERT_EQ(Send(info), 0);
    ApiRodExercisebattlestart start;
    start.request = {.target_user_id = info.response->replace.guild_member_list.at(1).user_id, .start_side_priority = 1};
    ASSERT_EQ(Send(start), 0);
    // Reports that the whole own party has fallen, then tries to start again with it and must be
    // refused. It uses the party and key of the last successful start, so one has to come before
    // each call.
    auto fall = [&] {
        ApiRodExercisebattlefinish finish;
        finish.request = {.result_type = 2, .opponent_user_id = int32_t(start.request.target_user_id)};
        auto& told = finish.request.log.own_party_info;
        finish.request.log.present = told.present = true;
        const NwoRodParty own = start.response->replace.own_party;
        for (const auto* side : {&own.law, &own.chaos})
            for (const NwoRodPartyMember& member : *side) told.member_info_list.push_back({member.character.id, 0});
        Battle::FinishLog::Encrypt(finish.request.log, start.response->replace.encrypt_key);
        ASSERT_EQ(Send(finish), 0);
        EXPECT_EQ(Send(start), ApiRodExercisebattlestart::ERROR_OWN_BEEN_ANNIHILATED);
    };
    fall();
    NwoParty first;
    play.server.Change([&](Sample::Game& game) {
        Sample::Player& player = game.players.front();
        Sample::Gains gains;
        // The units appear in gains in the order in which they are given: the first goes to Law
        // and the second to Chaos below. The party is saved before its first places are changed,
        // so that it can be put back later.
        for (uint32_t item : {2110000500u, 2110000300u}) player.Give(item, 1, gains);
        NwoParty& party = player.state.party_list.at(0);
        first = party;
        party.law.at(0).user_character_id = gains.units.at(0).id;
        party.chaos.at(0).user_character_id = gains.units.at(1).id;
    });
    EXPECT_EQ(Send(start), 0);
    const NwoRodParty& mixed = start.response->replace.own_party;
    // An hp of -1 means unhurt and 0 means fallen. The two newcomers stand while those who
    // remained from the first fight still lie, and two who stand are enough for the start to be
    // accepted.
    EXPECT_EQ(std::pair(mixed.law.at(0).hp, mixed.chaos.at(0).hp), std::pair(-1, -1));
    EXPECT_EQ(std::pair(mixed.law.at(1).hp, mixed.chaos.at(1).hp), std::pair(0, 0));
    fall();
    // A fall is kept for each unit and not for the party. Those who stood in the first places at
    // the beginning fell in the first fight, and time spent outside the party hasn't raised them.
    play.server.Change([&](Sample::Game& game) { game.players.front().state.party_list.at(0) = first; });
    EXPECT_EQ(Send(start), ApiRodExercisebattlestart::ERROR_OWN_BEEN_ANNIHILATED) << "they fell before the others came";
}

// So does whoever defends against themselves.
TEST_F(SampleLeague, WhoeverDefendsWithOthersBringsThemUnhurt) {
    JoinGuild();
    // Puts one newly given unit on each side of the second party, the one that defends, and drops
    // whoever stood there. Calling it with other items therefore gives a party in which nobody has
    // fought yet.
    auto defendWith = [&](uint32_t law, uint32_t chaos) {
        play.server.Change([=](Sample::Game& game) {
            Sample::Player& player = game.players.front();
            Sample::Gains gains;
            for (uint32_t item : {law, chaos}) player.Give(item, 1, gains);
            NwoParty& party = player.state.party_list.at(1);
            for (auto [side, unit] : {std::pair(&party.law, 0), {&party.chaos, 1}}) {
                *side = List<NwoPartyMember>(std::vector<NwoPartyMember>(1));
                side->front().number = 1;
                side->front().user_character_id = gains.units.at(size_t(unit)).id;
            }
        });
    };
    defendWith(2110000500, 2110000300);
    ApiRodExercisebattlestart start;
    // With their own number as the target, the player meets their own defending party. It comes
    // back as the opponent's, and its falls are reported in that part of the log.
    start.request = {.target_user_id = uint32_t(session.user_data.profile_id), .start_side_priority = 1};
    ASSERT_EQ(Send(start), 0);
    ApiRodExercisebattlefinish finish;
    finish.request.opponent_user_id = int32_t(start.request.target_user_id);
    auto& told = finish.request.log.opponent_party_info;
    finish.request.log.present = told.present = true;
    for (const auto* side : {&start.response->replace.opponent_party.law, &start.response->replace.opponent_party.chaos})
        for (const NwoRodPartyMember& member : *side) told.member_info_list.push_back({member.character.id, 0});
    Battle::FinishLog::Encrypt(finish.request.log, start.response->replace.encrypt_key);
    ASSERT_EQ(Send(finish), 0);
    EXPECT_EQ(Send(start), ApiRodExercisebattlestart::ERROR_TARGET_BEEN_ANNIHILATED);
    defendWith(2110000800, 2110000600);
    EXPECT_EQ(Send(start), 0);
}

// Who fell in practice lies there until the reset, and nobody else.
TEST_F(SampleLeague, LeavesStandingWhoeverStoodInPractice) {
    JoinGuild();
    ApiRodExerciseinfo info;
    ASSERT_EQ(Send(info), 0);
    ApiRodExercisebattlestart start;
    start.request = {.target_user_id = info.response->replace.guild_member_list.at(1).user_id, .start_side_priority = 1};
    ASSERT_EQ(Send(start), 0);
    ApiRodExercisebattlefinish finish;
    finish.request = {.result_type = 1, .opponent_user_id = int32_t(start.request.target_user_id)};
    auto& told = finish.request.log.opponent_party_info;
    finish.request.log.present = told.present = true;
    const NwoRodParty& rival = start.response->replace.opponent_party;
    // One side keeps 700 hp and the other falls to 0, so the reply must show that hp is kept for
    // each member and not for the party as a whole.
    for (const NwoRodPartyMember& member : rival.law) told.member_info_list.push_back({member.character.id, 700});
    for (const NwoRodPartyMember& member : rival.chaos) told.member_info_list.push_back({member.character.id, 0});
    Battle::FinishLog::Encrypt(finish.request.log, start.response->replace.encrypt_key);
    ASSERT_EQ(Send(finish), 0);
    ASSERT_EQ(Send(info), 0);
    const NwoRodParty& left = info.response->replace.guild_member_list.at(1).defense_party;
    EXPECT_TRUE(std::ranges::all_of(left.law, [](const NwoRodPartyMember& member) { return member.hp == 700; }));
    EXPECT_TRUE(std::ranges::all_of(left.chaos, [](const NwoRodPartyMember& member) { return member.hp == 0; }));

    // It costs an attack, as the screen says, until the reset.
    auto countAttacks = [](const auto& reply) {
        return std::ranges::find_if(reply.guild_member_list, [](const NwoRodGuildMember& one) { return one.attack_party.present; })
            ->remaining_attack_count;
    };
    EXPECT_EQ(countAttacks(info.response->replace), 2);
    auto fight = [&] {
        EXPECT_EQ(Send(start), 0);
        EXPECT_EQ(Send(finish), 0);
    };
    // The first fight has left two attacks of three. These two use them up, and the next start is
    // refused until the reset gives back all three.
    fight();
    fight();
    EXPECT_EQ(Send(start), ApiRodExercisebattlestart::ERROR_NOT_REMAIN_ATTACK_COUNT);
    ApiRodExercisereset reset;
    ASSERT_EQ(Send(reset), 0);
    EXPECT_EQ(countAttacks(reset.response->replace), 3);

    // With a new match they stand again, also when it begins while the player is at it.
    ASSERT_EQ(Send(start), 0);
    Go(Phase::Battle);
    // The start belongs to the time before the new match and the finish to the time after. It is
    // still accepted, but it must not take anything from the three attacks that come with the new
    // match.
    ASSERT_EQ(Send(finish), 0);
    // The first request says that the old data has expired and the second no longer does. In both
    // nobody has attacked since, so there is nothing to reset.
    for (bool isNews : {true, false}) {
        ASSERT_EQ(Send(info), 0);
        EXPECT_EQ(info.response->replace.data_expired, isNews);
        EXPECT_EQ(countAttacks(info.response->replace), 3);
        EXPECT_FALSE(info.response->replace.reset_enabled);
    }
}

// What the guild's dialog and a campaign promise is told after the battle, and paid with the match.
TEST_F(SampleLeague, PaysWhatBoostsPromise) {
    JoinGuild();
    auto isCampaign = [] {
        return std::ranges::count(Sample::GetCampaigns(Clock::UnixSeconds()), int32_t(ENUMERATION::BoostCategoryRod),
                                  &NwoBoostInfo::boost_category) > 0;
    };
    // Moves on from battle to battle, an hour into each, until one falls within a campaign of this
    // kind. The bonus worked out below counts on it.
    do Go(Phase::Battle, 3600);
    while (!isCampaign());
    Look();
    ApiRodGuildinfo info;
    ASSERT_EQ(Send(info), 0);
    const NwoRodGuild& guild = info.response->replace.guild;
    int32_t sum = 0;
    for (const NwoRodGuildMember& member : guild.guild_member_list) sum += member.valid_reward_boost_value;
    EXPECT_GT(sum, 0);
    EXPECT_EQ(guild.reward_boost_value, sum);
    constexpr int32_t Medals = 5, Campaign = 500;
    // The boosts are parts of a thousand, and adding 999 rounds up. With a sum of 130 this is 5 *
    // 630 = 3150, then 4149 / 1000 = 4; with a sum of 100 it is exactly 3.
    const auto bonus = uint32_t((Medals * (sum + Campaign) + 999) / 1000);
    EXPECT_EQ(Strike().boost_reward_num, bonus);

    Go(Phase::Preparation);
    // Each share is rounded up before the two are added. With a sum of 130 that makes 4 + 4 = 8,
    // while rounding the ten medals together would give 7.
    EXPECT_EQ(Look().replace.reward_result.boost_reward_num, 2 * bonus) << "once for the attack, once for taking part";
}

// A guild whose last party has fallen stands up again, so that whoever comes late has somebody to fight.
TEST_F(SampleLeague, LetsAFallenGuildStandUpAgain) {
    JoinGuild();
    uint32_t revivals = 0;
    for (int day = 0; day < 8; ++day) {
        // Late in the battle many have been beaten, so a revival is likely to have been needed.
        // One in eight matches is enough for the last check, but in each of them both guilds must
        // have somebody standing.
        Go(Phase::Battle, 23 * 3600);
        Look();
        ApiRodGuildmatchinginfo match;
        ASSERT_EQ(Send(match), 0);
        for (const NwoRodGuild* guild : {&match.response->replace.guild, &match.response->replace.opponent_guild}) {
            revivals += guild->resurrection_count;
            EXPECT_TRUE(std::ranges::any_of(guild->guild_member_list, [](const NwoRodGuildMember& one) {
                return one.defense_party.present && !one.defense_party.is_extermination;
            }));
        }
    }
    EXPECT_GT(revivals, 0u);
}

// The player strikes for guild 1, which is then dissolved before the match is paid. The reward
// must still name it, though the player no longer belongs to it and has logged in again since.
TEST_F(SampleLeague, TellsOfGuildsThatAreNoMore) {
    Go(Phase::Battle);
    Strike();
    play.server.Change([](Sample::Game& game) {
        Sample::GuildDeeds& deeds = Sample::GetDeeds(game.players.front(), 1);
        deeds.joinedAt = 0;
        deeds.isDissolved = true;
    });
    LogIn();
    Go(Phase::Preparation);
    EXPECT_EQ(Look().replace.reward_result.result.guild.guild_info.guild_name, "The Lamplighters");
}

TEST_F(SampleLeague, HasNoLastMatchWithoutAGuild) {
    EXPECT_NE(Look().replace.previous_schedule_id, 0u);
    play.server.Change([](Sample::Game& game) {
        // Membership is noted in two places, the deeds and the profile's list. Both are emptied,
        // so that neither still points to a guild with a match behind it.
        for (Sample::GuildDeeds& deeds : Sample::GetDeeds(game.players.front())) deeds.joinedAt = 0;
        game.players.front().state.user_profile.participating_guild_list.clear();
    });
    EXPECT_EQ(Look().replace.previous_schedule_id, 0u);
}

// One of them hides who stands behind, and the flag, until there has been a battle.
TEST_F(SampleLeague, KeepsARivalsSecretsUntilTheyAreMet) {
    JoinGuild();
    Go(Phase::Battle, 1);
    // Returns a copy of the first rival who hides something, or an empty member with the number 0
    // when there is none. The last check relies on that 0.
    auto find = [this] {
        ApiRodGuildmatchinginfo match;
        EXPECT_EQ(Send(match), 0);
        const auto& rivals = match.response->replace.opponent_guild.guild_member_list;
        const auto one =
            std::ranges::find_if(rivals, [](const NwoRodGuildMember& rival) { return rival.defense_party.filtering_status != 0; });
        return one == rivals.end() ? NwoRodGuildMember() : *one;
    };
    const NwoRodGuildMember secretive = find();
    const NwoRodParty& party = secretive.defense_party;
    // The side that doesn't begin is the hidden one: when the party starts with 1, which is Law,
    // it is Chaos. Its four places are still listed, but with no character in them.
    const auto& behind = party.start_side_priority == 1 ? party.chaos : party.law;
    ASSERT_EQ(behind.size(), 4u);
    EXPECT_TRUE(std::ranges::none_of(behind, [](const NwoRodPartyMember& one) { return one.character.present; }));
    EXPECT_EQ(party.bonus_flag, 0u);

    ApiRodBattlestart start;
    start.request = {.target_user_id = secretive.user_id, .start_side_priority = 1};
    ASSERT_EQ(Send(start), 0);
    const NwoRodParty& met = start.response->replace.opponent_party;
    // From the start of the battle the same side must be shown in full, since the player is about
    // to meet it.
    EXPECT_TRUE(std::ranges::all_of(party.start_side_priority == 1 ? met.chaos : met.law,
                                    [](const NwoRodPartyMember& one) { return one.character.present; }));
    ApiRodBattlefinish finish;
    finish.request.opponent_user_id = int32_t(secretive.user_id);
    ASSERT_EQ(Send(finish), 0);
    EXPECT_EQ(find().user_id, 0u);
}

// A party begins with the side that the player has chosen, also when its members change later.
TEST_F(SampleLeague, KeepsTheSideThatBegins) {
    ApiRodPartyset set;
    set.request.update_party_info = NwoRodPartyBase{1, 2, 1, 2};
    set.request.attack_party_start_side_priority = 2;
    // The first pass chooses side 2. The second sends 0, which makes no choice, and the reply must
    // still say 2. If 0 were stored as it comes, each edit of the members would lose the chosen
    // side.
    for (int times = 0; times < 2; ++times) {
        ASSERT_EQ(Send(set), 0);
        EXPECT_EQ(set.response->update.attack_party_info.side_priority, 2);
        set.request.attack_party_start_side_priority = 0;  // as the editor of parties sends it
    }
}

// The clock has to stand inside the matching phase for this answer. Who belongs to a guild is
// being settled then, so the request to join is refused with an error of its own.
TEST_F(SampleLeague, LetsNobodyJoinAGuildThatIsBeingMatched) {
    Go(Phase::Matching);
    ApiGuildParticipate join;
    join.request.guild_id = 9;
    EXPECT_EQ(Send(join), ApiGuildParticipate::ERROR_ROD_IS_MATCHING);
}
