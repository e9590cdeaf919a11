/*
 * Plays the sample server's courses as a client does: look at the event, agree on a battle, start
 * it, send its encrypted log. Three battles make a series, whose result the next look brings. The
 * fixture's helpers wrap one request apiece and expect it to succeed, while tests that want a
 * refusal send theirs directly. Server state is altered through play.server.Change, and time
 * through Clock; after a jump to another day or season the tests log in again before they go on.
 */
#include "sample/Courses.h"

#include "SampleGame.h"
#include "battle/results/FinishLog.h"
#include "data/Character.h"
#include "data/Party.h"
#include "engine/Clock.h"
#include "net/api/Ant.h"
#include "net/api/Quest.h"
#include "sample/Game.h"
#include "sample/News.h"
#include "sample/Quests.h"
#include "tables/Accessor.h"
#include "tables/Ant.h"
#include "tables/System.h"

using namespace Orvane;
using Sample::Phase;

namespace {

struct SampleCourses : SampleGame {
    SampleCourses() : SampleGame(Sample::Server::Beginning::Veteran) {}

    // Looking has an effect: the result of a series and the notice of a season's place come once,
    // so a test that needs them must keep what this returns.
    ApiAntEventinfo::Replace Look() {
        ApiAntEventinfo info;
        EXPECT_EQ(Send(info), 0);
        return info.response->replace;
    }
    // This is where stamina is taken, as much as the boost says. While an agreed battle is open,
    // the server answers with that one, whatever course is asked for.
    ApiAntSetbattledata::Replace Agree(int32_t course, int32_t card = 1, int32_t boost = 1) {
        ApiAntSetbattledata api;
        api.request = {.party_id = 1, .bonus_card_id = card, .course_id = course, .start_side_priority = 1, .boost_count = boost};
        EXPECT_EQ(Send(api), 0);
        return api.response->replace;
    }
    // The boost may differ from the agreed one; the server then settles the difference in stamina.
    void Start(int32_t battle, int32_t boost = 1) {
        ApiAntBattlestart api;
        api.request = {.battle_id = battle, .start_side_priority = 1, .boost_count = boost};
        EXPECT_EQ(Send(api), 0);
    }
    // Whoever fell, by their places.
    ApiAntBattlefinish Finish(const ApiAntSetbattledata::Replace& battle, std::set<size_t> fallen = {}, int32_t result = 0,
                              bool withdraws = false) {
        // Builds a log the server can judge without a battle having been played. A result of 0 is
        // a win and 2 a loss.
        ApiAntBattlefinish api;
        api.request.withdraw = withdraws;
        api.request.result_type = result;
        api.request.battle_id = uint32_t(battle.battle_id);
        api.request.total_turn = 6;
        NwoAntBattleLog log;
        log.start_side_priority = 1;
        log.last_turn = 6;
        // Fire does 3000 of 4000 damage, which is the 75 that the first test expects as its
        // element points.
        log.fire_damage_value = 3000;
        log.earth_damage_value = 1000;
        // Eight places on either side. The player's own fall where "fallen" names their index; the
        // enemies all fall if the result is a win, and otherwise none.
        for (size_t place = 0; place < 8; ++place) {
            log.player_character.emplace_back().character.present = log.enemy_character.emplace_back().character.present = true;
            log.player_character.back().character.dead_num = fallen.contains(place);
            log.enemy_character.back().character.dead_num = result == 0;
        }
        // The log must be complete by now, and the key is the one that came with this very battle.
        Battle::FinishLog::Encrypt(log, battle.encrypt_key);
        api.request.battle_log = log;
        EXPECT_EQ(Send(api), 0);
        return api;
    }
    // One whole battle in the order the server requires; the reply still lacks the series' result,
    // which Look fetches.
    ApiAntBattlefinish::Replace Fight(int32_t course, std::set<size_t> fallen = {}, int32_t result = 0) {
        const auto battle = Agree(course);
        Start(battle.battle_id);
        return Finish(battle, std::move(fallen), result).response->replace;
    }
    // Also uses up the series' result, so that the next one a test sees is its own.
    void FinishBeginners() {
        for (int round = 0; round < 3; ++round) Fight(Sample::Beginner);
        EXPECT_TRUE(Look().result.present);
    }
    void RecoverStamina() {
        // Far more than the 5 a new day gives, enough for several series or a boosted battle. The
        // session learns of it with a later reply.
        play.server.Change([](Sample::Game& game) { game.players.front().state.user_data.ant_stamina = 50; });
    }
};

}  // namespace

TEST_F(SampleCourses, SeriesLeadsThroughThreeBattlesToAPlace) {
    EXPECT_FALSE(Look().is_finished_beginner_course);
    // Places 0 and 5 fall, and the win still counts as overwhelming.
    const auto first = Fight(Sample::Beginner, {0, 5});
    EXPECT_EQ(first.result_info.battle_result, Sample::OverwhelmingWin);
    EXPECT_FALSE(first.own_party.law.at(0).is_Alive);
    EXPECT_TRUE(first.own_party.law.at(1).is_Alive);
    EXPECT_EQ(first.battle_score.element_point_fire, 75);
    EXPECT_EQ(first.reward_list.at(0).reward_normal.num, 40) << "the day's first";
    // The day's first win paid 40, the second pays 5.
    EXPECT_EQ(Fight(Sample::Beginner).reward_list.at(0).reward_normal.num, 5);

    const auto between = Look();
    EXPECT_EQ(between.user_ant_info.battle_process.size(), 2u);
    // Two battles fought, two cards with status 2.
    EXPECT_EQ(std::ranges::count(between.bonus_card_list, 2, &NwoAntBonusCard::status), 2);
    const auto lost = Fight(Sample::Beginner, {}, 2);
    EXPECT_EQ(lost.battle_score.turn_score, 0);
    // A loss pays the minimum, which the look before the battle had announced.
    EXPECT_EQ(lost.reward_list.at(0).reward_normal.num, between.battle_minimum_reward_list.at(0));

    // The third battle closes the series even though it was lost, and leaves the list of fought
    // battles empty for the next.
    const auto after = Look();
    ASSERT_TRUE(after.result.present);
    EXPECT_EQ(after.result.enemy_list.size(), 3u);
    EXPECT_TRUE(after.result.is_newrecord);
    EXPECT_EQ(after.ranking, after.result.new_ranking);
    EXPECT_EQ(after.score, after.result.total_score);
    EXPECT_TRUE(after.is_finished_beginner_course);
    EXPECT_TRUE(after.user_ant_info.battle_process.empty());
    EXPECT_EQ(after.mission_list.at(0).progress, 3u);
    EXPECT_FALSE(Look().result.present) << "told once";
}

// The client promises a rank that follows from the lower bound.
TEST_F(SampleCourses, RivalsAreAsStrongAsTheCourseAsks) {
    FinishBeginners();
    RecoverStamina();
    int corrected = 0;
    for (int32_t course : {Sample::Easy, Sample::Normal, Sample::Hard}) {
        std::set<std::string> names;
        for (size_t round = 0; round < 3; ++round) {
            const auto battle = Agree(course);
            // The row belongs to the rank of the player's party, and the battle's number within
            // the series picks the bounds in it.
            const ANTRANK& rank = Accessor::AntRank[uint32_t(battle.own_party.party_rank)];
            const auto [least, most] =
                course == Sample::Easy     ? std::pair(rank.easyAdjustedValue[round].min, rank.easyAdjustedValue[round].max)
                : course == Sample::Normal ? std::pair(rank.normalAdjustedValue[round].min, rank.normalAdjustedValue[round].max)
                                           : std::pair(rank.hardAdjustedValue[round].min, rank.hardAdjustedValue[round].max);
            // Widened to 64 bits first, so that a rival weaker than the player gives a negative
            // difference.
            const int64_t difference = int64_t(battle.enemy_party.strength_value) - battle.own_party.strength_value;
            EXPECT_GE(difference, least) << course << " " << round;
            EXPECT_LE(difference, most) << course << " " << round;
            names.insert(battle.enemy_party.player_name);
            const int32_t correction = battle.enemy_party.correction_value;
            corrected += correction != 100;
            Data::Party rival;
            rival.ApplyAntParty(battle.enemy_party);
            // A unit without a valid buff counts as 100, the value of a rival who is not
            // corrected.
            const auto isMarked = [&](const auto& unit) { return (unit->buff.isValid() ? unit->buff.rate() : 100) == correction; };
            EXPECT_TRUE(std::ranges::all_of(rival.GetAllCharacters(), isMarked)) << "each bears it in the battle";
            Start(battle.battle_id);
            Finish(battle);
        }
        // Three battles of a series bring three different rivals.
        EXPECT_EQ(names.size(), 3u);
        Look();
    }
    // Without a single corrected rival the check of the buffs would have compared nothing but 100
    // with 100.
    EXPECT_GT(corrected, 0) << "an arrow says who has trained for it";
}

TEST_F(SampleCourses, AgreedBattleWaitsAndAGivenUpOneEndsTheSeries) {
    FinishBeginners();
    RecoverStamina();
    // A boost of 3 takes 3 of the 50 stamina and leaves 47.
    const auto agreed = Agree(Sample::Normal, 2, 3);
    EXPECT_EQ(session.user_data.ant_stamina, 47);
    EXPECT_EQ(Look().restart_battle_id, uint32_t(agreed.battle_id));
    ApiAntRestartbattle restart;
    ASSERT_EQ(Send(restart), 0);
    EXPECT_EQ(restart.response->replace.enemy_party.player_name, agreed.enemy_party.player_name);
    // The same key has to come back, or a log for the resumed battle could not be read.
    EXPECT_EQ(restart.response->replace.encrypt_key, agreed.encrypt_key);
    EXPECT_EQ(Agree(Sample::Hard).battle_id, agreed.battle_id) << "nobody chooses again";

    // Starting with 2 instead of 3 gives one back, 47 to 48. The repeated start below must not
    // give another.
    Start(agreed.battle_id, 2);
    EXPECT_EQ(session.user_data.ant_stamina, 48) << "a changed boost is settled";
    Start(agreed.battle_id, 2);
    EXPECT_EQ(session.user_data.ant_stamina, 48);
    ApiAntBattlecancel cancel;
    cancel.request.battle_id = agreed.battle_id;
    EXPECT_EQ(Send(cancel), 0);
    const auto after = Look();
    // Cancelling ends the series at once: it has a result, marked as a failure, and no battle is
    // left to resume.
    EXPECT_TRUE(after.is_battlefailure);
    EXPECT_TRUE(after.result.present);
    EXPECT_EQ(after.restart_battle_id, 0u);
    ApiAntBattlefinish late;
    // The battle is gone, so a log that comes after the cancellation is refused.
    late.request.battle_id = uint32_t(agreed.battle_id);
    EXPECT_EQ(Send(late), ApiAntBattlefinish::ERROR_OUT_OF_TERM_EVENT);
}

TEST_F(SampleCourses, SeasonPaysItsPlacesOnce) {
    FinishBeginners();
    const int64_t coins = 1000;
    auto setCoins = [&] {
        play.server.Change([&](Sample::Game& game) {
            Sample::Player& mia = game.players.front();
            // Spends whatever the battles brought, if anything, so that the purse holds exactly
            // 1000 before the reward.
            if (mia.Count(Sample::CourseCoin)) mia.Spend(Sample::CourseCoin, mia.Count(Sample::CourseCoin));
            Sample::Gains gains;
            mia.Give(Sample::CourseCoin, coins, gains);
        });
    };
    setCoins();
    const Phase end = FindPhase(Sample::Mode::Courses, Phase::Counting, Sample::Now());
    // At the start of the counting the courses are closed; at its end the next season is there.
    Clock::StopAt(end.start);
    LogIn();
    ApiAntEventinfo closed;
    EXPECT_EQ(Send(closed), ApiAntEventinfo::ERROR_OUT_OF_TERM_EVENT);
    ApiUserAntstaminarecovery recovery;
    EXPECT_NE(Send(recovery), 0) << "nobody can use it now";
    Clock::StopAt(end.end);
    LogIn();
    const auto next = Look();
    ASSERT_TRUE(next.ranking_reward_notice.present);
    EXPECT_GT(next.ranking_reward_notice.rank, 0);
    EXPECT_EQ(next.score, 0u);
    EXPECT_FALSE(Look().ranking_reward_notice.present);
    play.server.Change([&](Sample::Game& game) {
        // Two looks have passed by now, and the purse must have grown by one reward alone.
        EXPECT_EQ(game.players.front().Count(Sample::CourseCoin), coins + next.ranking_reward_notice.reward.at(0).reward.num);
    });
}

TEST_F(SampleCourses, SeriesCountsForTheSeasonInWhichItBegan) {
    Fight(Sample::Beginner);
    // Jumps into the next season with one battle of three fought.
    Clock::StopAt(FindPhase(Sample::Mode::Courses, Phase::Counting, Sample::Now()).end);
    LogIn();
    Fight(Sample::Beginner);
    Fight(Sample::Beginner);
    const auto after = Look();
    EXPECT_TRUE(after.result.is_newrecord);
    EXPECT_GT(after.result.new_ranking, 0);
    // The late series still decides the place in the old season, and the new one begins with a
    // score of 0.
    EXPECT_EQ(after.ranking_reward_notice.rank, after.result.new_ranking);
    EXPECT_EQ(after.score, 0u);

    Fight(Sample::Easy);
    ApiAntCourseretire retire;
    ASSERT_EQ(Send(retire), 0);
    const auto retired = Look();
    EXPECT_TRUE(retired.result.present);
    EXPECT_FALSE(retired.is_battlefailure) << "it was the player's wish";
}

TEST_F(SampleCourses, GivingUpPaysNothingAndCostsNoFirstReward) {
    const auto battle = Agree(Sample::Beginner);
    Start(battle.battle_id);
    // The last argument marks the battle as withdrawn. The win that follows must still get the
    // day's first 40.
    EXPECT_TRUE(Finish(battle, {}, 2, true).response->replace.reward_list.empty());
    EXPECT_EQ(Fight(Sample::Beginner).reward_list.at(0).reward_normal.num, 40);
}

// Once a week the courses are worth more, as their button says.
TEST_F(SampleCourses, PaysMoreWhileACampaignRuns) {
    auto isCampaign = [] {
        return std::ranges::count(Sample::GetCampaigns(Clock::UnixSeconds()), int32_t(ENUMERATION::BoostCategoryAnt),
                                  &NwoBoostInfo::boost_category) > 0;
    };
    // Today counts too: the clock moves only while no campaign is found, by seven days at most.
    for (int day = 0; day < 7 && !isCampaign(); ++day) Clock::StopAt(Clock::UnixSeconds() + Sample::Day);
    ASSERT_TRUE(isCampaign());
    LogIn();
    // The boost is listed apart from the normal 40, and half of that is 20.
    EXPECT_GE(Fight(Sample::Beginner).reward_list.at(0).reward_boost.num, 20) << "half of the day's first";
    Clock::Run();
}

// Also whoever has seen the last season's cards, and not played them.
TEST_F(SampleCourses, EachSeasonDealsItsOwnCards) {
    std::set<uint32_t> seen;
    for (int season = 0; season < 2; ++season) {
        // The insertion fails for an id seen before, so a card dealt in both seasons is noticed
        // here, and the ten at the end are all different.
        for (const NwoAntBonusCard& card : Look().bonus_card_list) EXPECT_TRUE(seen.insert(card.bonus_card_id).second);
        Clock::StopAt(Sample::FindPhase(Sample::Mode::Courses, Phase::Open, Clock::UnixSeconds()).start + 600);
        LogIn();
    }
    EXPECT_EQ(seen.size(), 10u);
    Clock::Run();
}

TEST_F(SampleCourses, DestinyAndSymbolsCount) {
    constexpr int32_t HarvestMoon = 300000008, HighestDestiny = 8;
    play.server.Change([](Sample::Game& game) {
        auto& mia = game.players.front().state;
        for (NwoCharacterBase& line : mia.character_base_list) {
            line.destiny_bonus_status = 1;
            line.destiny_bonus_level = HighestDestiny;
        }
        for (NwoSymbol& symbol : mia.symbol_list) {
            // The leading digit of the id tells the kind: 300000008 divided by 100000000 is 3,
            // while 200000001 gives 2 and is left alone.
            if (symbol.symbol_id / 100000000 == 3) symbol.symbol_id = HarvestMoon;
            // Comes after the id is changed, since it works on the symbol as it then is.
            Sample::TellLimitedAbilities(symbol);
        }
    });
    const auto battle = Agree(Sample::Beginner);
    EXPECT_EQ(battle.own_party.law.at(0).destiny_bonus_level, HighestDestiny);
    Start(battle.battle_id);
    const NwoAntBattleReward reward = Finish(battle).response->replace.reward_list.at(0);
    // Destiny and symbols leave the normal reward at 40; what they add stands in the boost.
    EXPECT_EQ(reward.reward_normal.num, 40);
    EXPECT_GT(reward.reward_boost.num, 0);
}

TEST_F(SampleCourses, StaminaReturnsWithTheNextDay) {
    Fight(Sample::Beginner);
    // One battle takes 1 of the day's 5.
    EXPECT_EQ(session.user_data.ant_stamina, 4);
    Clock::Advance(24 * 3600);
    ApiAntEventinfo info;
    ApiUserAntstaminarecovery recovery;
    EXPECT_NE(Send(info), 0) << "the client logs in anew";
    EXPECT_NE(Send(recovery), 0) << "gems would buy what the day gives";
    LogIn();
    EXPECT_EQ(session.user_data.ant_stamina, 5);
    Look();

    // What is kept for a battle that never began is part of it.
    Agree(Sample::Beginner);
    Clock::Advance(24 * 3600);
    LogIn();
    // The new day gives 5, less the 1 that the agreed battle still holds. Retiring lets go of it,
    // so the day after brings 5 again.
    EXPECT_EQ(session.user_data.ant_stamina, 4);
    ApiAntCourseretire retire;
    EXPECT_EQ(Send(retire), 0);
    Clock::Advance(24 * 3600);
    LogIn();
    EXPECT_EQ(session.user_data.ant_stamina, 5);
}

TEST_F(SampleCourses, ShowsPlacesChampionsAndTheirParties) {
    FinishBeginners();
    ApiAntRecord record;
    ASSERT_EQ(Send(record), 0);
    ApiAntRanking ranking;
    // The ranking wants the event's id, which the record supplies.
    ranking.request.event_id = uint32_t(record.response->replace.event_info.event_id);
    ASSERT_EQ(Send(ranking), 0);
    const auto& top = ranking.response->replace.ranking_list;
    ASSERT_EQ(top.size(), 20u);
    EXPECT_FALSE(ranking.response->replace.around_me_ranking_list.empty());
    ApiAntOffsetranking more;
    // An offset of 20 skips the places already shown, so the first one here is 21.
    more.request = {ranking.request.event_id, 20};
    ASSERT_EQ(Send(more), 0);
    EXPECT_EQ(more.response->replace.ranking_list.at(0).score_rank, 21u);
    ApiAntPartydetails party;
    party.request.profile_id = top[0].friend_profile.profile_id;
    ASSERT_EQ(Send(party), 0);
    EXPECT_EQ(party.response->replace.party_info.law.size(), 4u);
    ApiAntChampionlist champions;
    ASSERT_EQ(Send(champions), 0);
    // The second entry is a season already over. Its season number serves as the event id for that
    // season's ranking, whose first place must be the same champion.
    const auto& champion = champions.response->replace.successive_champion_list.at(1);
    ApiAntSeasonrankerlist season;
    season.request.event_id = champion.season_num;
    ASSERT_EQ(Send(season), 0);
    EXPECT_EQ(season.response->replace.ranking_list.size(), 50u);
    EXPECT_EQ(season.response->replace.ranking_list.at(0).party.player_name, champion.party.player_name);

    // Static, so that the lambda below can use it without a capture.
    static const Sample::Part<Sample::CourseProgress> progress("courses");
    // A score meant to beat all others, so that the player heads the season once it ends.
    play.server.Change([](Sample::Game& game) { progress(game.players.front()).best.score = 1'000'000; });
    Clock::StopAt(record.response->replace.event_info.end_data + 4 * 86400);
    // Neither a login nor a look comes between the jump and this request, so the list itself must
    // take account of the ended season.
    ASSERT_EQ(Send(champions), 0);
    EXPECT_EQ(champions.response->replace.successive_champion_list.at(0).high_score, 1'000'000u) << "before the place is told";
    Clock::Run();
}

// The next battle brings the rank, but has no room for what that opens.
TEST_F(SampleCourses, WhatTheirRanksOpenIsToldWithTheQuests) {
    // Static because std::erase takes it by reference, which a lambda without a capture could not
    // do with a local constant.
    static constexpr int32_t War = SYSTEMRELEASEFLAG::ReleaseGranWars;
    // With the release taken away, the server has to notice that the rank grants it and tell of it
    // again.
    play.server.Change([](Sample::Game& game) { std::erase(game.players.front().state.release_id_list, War); });
    ApiQuestGetlist list;
    ASSERT_EQ(Send(list), 0);
    // Comes under "insert", beside the quests, and holds nothing but the missing release.
    EXPECT_EQ(list.response->insert.release_id_list, List<int32_t>{War});
}
