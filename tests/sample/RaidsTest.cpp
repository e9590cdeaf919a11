/*
 * Plays a raid player against the sample server: a test sends requests, moves the clock and checks
 * what the responses tell. The fixture wraps the usual requests, and a battle is a Start followed
 * by a Finish. Look logs in and fetches the event info, which also delivers the results of fallen
 * giants and of past seasons. Such a result is told once, so the number and order of Look calls
 * matter, and tests keep the returned copy. Where requests alone do not set the scene,
 * play.server.Change reads or alters the server's game directly.
 */
#include "SampleGame.h"
#include "data/Character.h"
#include "data/DataUtility.h"
#include "data/LocalData.h"
#include "data/MorvaForecast.h"
#include "data/Party.h"
#include "net/api/Present.h"
#include "net/api/Raid.h"
#include "sample/Game.h"
#include "sample/Quests.h"
#include "screens/morva/MorvaSheet.h"
#include "tables/Accessor.h"
#include "tables/Battle.h"
#include "tables/Character.h"
#include "tables/Morva.h"
#include "tables/System.h"

using namespace Orvane;

namespace {

struct SampleRaids : SampleGame {
    // Whatever this response tells once is missing from the next, so a caller that needs several
    // fields of a result has to keep the returned value and not call again.
    ApiRaidGeteventinfo::Replace Look() {
        LogIn();  // another day may have begun
        ApiRaidGeteventinfo info;
        EXPECT_EQ(Send(info), 0);
        return info.response->replace;
    }
    // Hands back the server's result code, so that a test can expect a refusal as well as 0. The
    // defaults describe a normal strike with no helper named.
    int32_t Start(int32_t morva, int32_t kind = MORVAENUMERATION::AttackTypeNormal, int32_t helper = 0, int32_t element = 0) {
        ApiRaidBattlestart start;
        start.request = {.morva_id = morva,
                         .attack_type = kind,
                         .party_no = 1,
                         .support_profile_id = helper,
                         .support_element = element,
                         .start_side_priority = 1};
        return Send(start);
    }
    // The two damages may differ. With told left at 0 the ranking goes by the damage to the main
    // core, as WhatHasFallenIsLeftAlone expects; with 500 and 900 it goes by the 900.
    ApiRaidBattlefinish::Response Finish(int32_t damage, int32_t told = 0) {
        ApiRaidBattlefinish finish;
        finish.request.main_core_damage = damage;
        finish.request.damage_total = told;
        EXPECT_EQ(Send(finish), 0);
        return *finish.response;
    }
    // A refused start is returned as it is, and no Finish is sent for it.
    int32_t Strike(int32_t morva, int32_t kind, int32_t damage) {
        if (int32_t result = Start(morva, kind)) return result;
        Finish(damage);
        return 0;
    }
    // The party's leader becomes a giant, for others to fight.
    int32_t SendOut(ApiRaidCreatemorva& create) {
        // The caller owns the request because the response in it describes the giant that the
        // server made.
        const Data::Party& party = *Global::localData().parties.at(0);
        create.request.main_core_user_character_id = party.GetMorvaLeader()->character->serverId;
        create.request.law_core_user_character_id_list = party.sides[0].CreateServerIdList(true);
        create.request.chaos_core_user_character_id_list = party.sides[1].CreateServerIdList(true);
        return Send(create);
    }
    // Closes the replay of the player's own giant. A loop that sends out several has to call this
    // before the next SendOut, which is otherwise refused with ERROR_ALREADY_TRANSFORM.
    void LetGo() {
        ApiRaidMorvapreviewfinish finish;
        EXPECT_EQ(Send(finish), 0);
    }
};

}  // namespace

TEST_F(SampleRaids, WhoeverFindsAGiantCallsForHelpAndSharesWhatItLeaves) {
    const NwoRaidPlateInfo found = Look().normal_morva_list.at(0);
    ASSERT_EQ(Strike(found.morva_id, MORVAENUMERATION::AttackTypeNormal, 500), 0);
    // The same giant still comes first, and its main core has lost exactly the reported 500.
    EXPECT_EQ(Look().normal_morva_list.at(0).detail_info.main_core_param.hp, found.detail_info.main_core_param.hp - 500);

    ApiRaidMorvarescue call;
    call.request.target_data_list = {{.rescue_type = MORVAENUMERATION::RescueTypeRandom, .target_id_list = {}}};
    ASSERT_EQ(Send(call), 0);
    EXPECT_EQ(Send(call), ApiRaidMorvarescue::ERROR_RESCUE_COUNT_UPPER_LIMIT) << "not twice at once";
    Clock::Advance(3600);
    // If it had 10000 health when found, fewer than 9000 may be left now, while the player's own
    // 500 would leave 9500.
    EXPECT_LT(Look().normal_morva_list.at(0).detail_info.main_core_param.hp, found.detail_info.main_core_param.hp * 9 / 10)
        << "others came";
    Clock::Advance(4 * 3600);
    // This one response is kept for all the checks below, as it uses up the result. The fallen
    // giant has already made room for another, so the list again holds one.
    const auto end = Look();
    ASSERT_EQ(end.entrant_result.size(), 1u);
    EXPECT_EQ(end.normal_morva_list.size(), 1u) << "the next one has been seen";
    EXPECT_FALSE(end.entrant_result[0].drop.empty());
    // The player alone would make one line; those who came to help have to be listed, too.
    EXPECT_GT(end.entrant_result[0].damage_ranking.size(), 1u);
    EXPECT_TRUE(Look().entrant_result.empty()) << "it is told once";
}

TEST_F(SampleRaids, PayMoreWhileACampaignRuns) {
    // The expected amounts hold only while a campaign runs, so the test first makes sure that
    // exactly one for giants does at this hour.
    Clock::Advance(30 * 3600);
    ASSERT_EQ(
        std::ranges::count(Sample::GetCampaigns(Sample::Now()), int32_t(ENUMERATION::BoostCategoryMorva), &NwoBoostInfo::boost_category),
        1);
    const NwoRaidPlateInfo found = Look().normal_morva_list.at(0);
    ASSERT_EQ(Start(found.morva_id), 0);
    // At level 7 the plain drop is 100 + 70 = 170, and half as much again makes 255. The plain
    // drop is a multiple of ten, so the halving loses nothing.
    EXPECT_EQ(Finish(500).replace.drop.at(0).num, (100 + 10 * found.detail_info.level) * 3 / 2);
    Clock::Advance(5 * 3600);
    const NwoMorvaSuppressionData end = Look().entrant_result.at(0);
    ASSERT_EQ(end.boost_item.size(), 1u);
    // The final result lists the extra apart from the drop: 200 dropped come with another 100
    // here, whereas the battle's own drop above includes it.
    EXPECT_EQ(end.boost_item[0].num, end.drop.at(0).num / 2);
}

TEST_F(SampleRaids, OthersCallAndStaminaHasAnEnd) {
    auto calls = Look().rescue_morva_list;
    ASSERT_FALSE(calls.empty());
    using Api = ApiRaidBattlestart;
    EXPECT_EQ(Strike(77, MORVAENUMERATION::AttackTypeRescue, 1), Api::ERROR_MORVA_ALREADY_FINISHED_ACTIVITY_TIME);
    // One point of damage each keeps the giant standing, so that the fifth strike is refused for
    // want of stamina and not because the giant has fallen.
    for (int32_t left = 4; left > 0; --left) EXPECT_EQ(Strike(calls[0].morva_id, MORVAENUMERATION::AttackTypeRescue, 1), 0);
    EXPECT_EQ(Strike(calls[0].morva_id, MORVAENUMERATION::AttackTypeRescue, 1), Api::ERROR_LACK_OF_RAID_STAMINA);
    ApiRaidRecord record;
    ASSERT_EQ(Send(record), 0);
    // Six strikes were tried. The one at 77 and the last were refused at the start, and neither
    // counts as taking part.
    EXPECT_EQ(record.response->replace.record.total_battle_participation_count, 4);
    EXPECT_EQ(record.response->replace.record.rescue_count, 1) << "it was one call";
}

// Also when it falls while its replay is open, and the player lets it go there and then.
TEST_F(SampleRaids, AGiantOfOnesOwnComesHomeWithTreasure) {
    for (bool isLetGo : {false, true}) {
        ApiRaidCreatemorva create;
        ASSERT_EQ(SendOut(create), 0);
        EXPECT_EQ(SendOut(create), ApiRaidCreatemorva::ERROR_ALREADY_TRANSFORM);
        Clock::Advance(5 * 3600);
        // In the second round the replay is closed before the result has been fetched, which must
        // not cost the player the result.
        if (isLetGo) LetGo();
        const auto end = Look();
        ASSERT_TRUE(end.creator_result.present);
        EXPECT_GT(end.creator_result.defeated_num, 0);
        EXPECT_FALSE(end.creator_result.drop.empty());
        EXPECT_GT(end.creator_score, 0);
        // If the replay was not closed, the fallen giant stays in the event info beside its
        // result.
        EXPECT_EQ(end.transform_morva_data.present, !isLetGo);
        EXPECT_FALSE(Look().creator_result.present) << "it is told once";
        // Clears the way for the next round's SendOut. In the second round it is the second call
        // for the same giant, and has to succeed all the same.
        LetGo();
    }
}

// Also on a day on which a side is favoured.
TEST_F(SampleRaids, AGiantOfOnesOwnIsWorthWhatWasForetold) {
    bool hasSideBeenFavoured = false;
    // Each round has another rank experience and begins two days after the last, so that rank and
    // daily buff can both differ. At least one of the three days must favour a side, or that case
    // would go untested.
    for (int32_t experience : {0, 800, 20000}) {
        play.server.Change([&](Sample::Game& game) { game.players.front().raids.rankExperience = experience; });
        const auto info = Look();
        hasSideBeenFavoured |= info.raid_daily_buff.army != 0;
        const Data::Party& party = *Global::localData().parties.at(0);
        auto getUnits = [](const Data::Side& side) {
            Data::MorvaUnits units;
            for (const auto& member : side.memberData) units.push_back(member->character);
            return units;
        };
        // The forecast works from what the server has just told. Look therefore comes after the
        // experience is changed and before the giant is sent out, on the same day.
        const Data::MorvaForecast forecast(getUnits(party.sides[0]), getUnits(party.sides[1]), *party.GetMorvaLeader()->character,
                                           &info.raid_daily_buff, DataUtility::GetMorvaRankFromExp(info.total_stage_rank_exp));
        ApiRaidCreatemorva create;
        ASSERT_EQ(SendOut(create), 0);
        const NwoMorvaDetailInfo& giant = create.response->replace.transform_morva_data.detail_info;
        const NwoMorvaCoreParam& main = giant.main_core_param;
        // The forecast is a range, so the giant's rank need only lie between the ranks of its two
        // ends.
        EXPECT_GE(giant.morva_rank, Data::GetMorvaRank(forecast.lowest));
        EXPECT_LE(giant.morva_rank, Data::GetMorvaRank(forecast.highest));
        EXPECT_EQ(Element(main.element), party.GetMorvaLeader()->character->element());
        // The main core takes the leader's element, but each lesser core takes the one expected of
        // its whole side: the first side for law, the second for chaos.
        EXPECT_EQ(Element(giant.sub_law_core_param.element), GetExpectedElement(getUnits(party.sides[0])));
        EXPECT_EQ(Element(giant.sub_chaos_core_param.element), GetExpectedElement(getUnits(party.sides[1])));
        // The order has to match that of forecast.lowest and forecast.highest, since all three are
        // read with the same index: five values of the main core, then the health of the law and
        // chaos cores.
        const std::array values{main.max_hp,
                                main.attack,
                                main.defense,
                                main.elementPower,
                                main.agility,
                                giant.sub_law_core_param.max_hp,
                                giant.sub_chaos_core_param.max_hp};
        for (size_t i = 0; i < values.size(); ++i) {
            EXPECT_GE(values[i], forecast.lowest[i]) << "value " << i << ", experience " << experience;
            EXPECT_LE(values[i], forecast.highest[i]) << "value " << i << ", experience " << experience;
        }
        LetGo();
        Clock::Advance(2 * 86400);
    }
    EXPECT_TRUE(hasSideBeenFavoured);
}

TEST_F(SampleRaids, TheBondGrowsWithWhoeverCameAlong) {
    ApiRaidSupportlist list;
    ASSERT_EQ(Send(list), 0);
    auto getLine = [](const NwoSupportCharacter& lent) {
        // A lent unit carries a character id, while bonds are kept by base id; the character table
        // leads from one to the other.
        return int32_t(RowOrEmpty(Accessor::Character, uint32_t(lent.character.char_id)).baseId);
    };
    for (const NwoSupportUser& user : list.response->replace.support_user_list)
        for (const NwoSupportCharacter& lent : user.support_character_list) {
            const int32_t line = getLine(lent);
            // A unit of the same line as the user's first would prove nothing, as a server that
            // ignored the element and took the first would pass. The player must also know the
            // line, having an entry for it in character_base_list.
            if (line == getLine(user.support_character_list[0]) ||
                !std::ranges::count(session.character_base_list, line, &NwoCharacterBase::character_base_id))
                continue;
            // The profile id names only the lender; the element tells which of the lender's units
            // comes along.
            ASSERT_EQ(
                Start(Look().normal_morva_list.at(0).morva_id, MORVAENUMERATION::AttackTypeNormal, int32_t(user.profile_id), lent.element),
                0);
            EXPECT_EQ(Finish(1).replace.support_character_get_bond_point.character_base_id, line);
            return;
        }
    // Without a fitting unit the loops end with nothing checked, and that must not count as a
    // pass.
    FAIL() << "Nobody lends a second unit that the player knows.";
}

// The result, the giant's history, the player's record and the last ranking name one number.
TEST_F(SampleRaids, DamageIsToldAlikeEverywhere) {
    const int64_t giant = Look().normal_morva_list.at(0).morva_id;
    int64_t score = 0;
    for (int32_t told : {900, 700}) {
        ASSERT_EQ(Start(int32_t(giant)), 0);
        const auto end = Finish(500, told);  // it healed itself
        // Both parts of the score are added up over the two battles, to be compared with the score
        // in the giant's final result.
        score += end.replace.attack_score + end.replace.bonus_score;
        for (const NwoCharacter& unit : end.update.character_list)
            play.server.Change([&](Sample::Game& game) {
                EXPECT_EQ(unit.strength_value_list,
                          std::ranges::find(game.players.front().state.char_list, unit.id, &NwoCharacter::id)->strength_value_list)
                    << "with its new level";
            });
    }
    ApiRaidMorvahistory history;
    history.request.morva_id = giant;
    ASSERT_EQ(Send(history), 0);
    std::vector<std::string> damages;
    // Lines that tell of no damage are left out. What remains must be the player's two strikes,
    // the earlier one first.
    for (const NwoMorvaHistory& line : history.response->replace.log_list)
        if (const Text* damage = line.text_tag_info.Find("Damage"); *damage != "0") damages.push_back(std::string(*damage));
    EXPECT_EQ(damages, (std::vector<std::string>{"900", "700"}));
    ApiRaidRecord record;
    ASSERT_EQ(Send(record), 0);
    // The record keeps the best single battle, 900, while the ranking below adds both up: 900 +
    // 700 = 1600. Neither uses the 500 taken off the core.
    EXPECT_EQ(record.response->replace.record.max_damage, 900);
    Clock::Advance(5 * 3600);
    const NwoMorvaSuppressionData end = Look().entrant_result.at(0);
    EXPECT_EQ(std::ranges::find(end.damage_ranking, 1, &NwoDamageRankData::is_myself)->damage, 1600);
    EXPECT_EQ(end.score, score);
}

// What nobody is told of would show only after the next login.
TEST_F(SampleRaids, GivingUpPaysNothingUnseen) {
    auto look = [this] {
        std::tuple<int64_t, int32_t, int32_t> seen;
        play.server.Change([&](Sample::Game& game) {
            const Sample::Player& mia = game.players.front();
            seen = {mia.Count(Sample::Coins), mia.state.user_data.sum_exp, mia.raids.strikes};
        });
        return seen;
    };
    ASSERT_EQ(Start(Look().normal_morva_list.at(0).morva_id), 0);
    // Taken after the start, so that whatever beginning a battle changes is not held against
    // giving it up.
    const auto before = look();
    ApiRaidBattleretire retire;
    retire.request.process = 4;
    EXPECT_EQ(Send(retire), 0);
    EXPECT_EQ(look(), before);
}

// Once, and when the list calls them accomplished. The next result stamps them.
TEST_F(SampleRaids, AMissionAccomplishedIsPaid) {
    NwoRaidSpecialMission mission;
    // Counts the presents that match mission as it stands at the time of the call. It therefore
    // has to be filled in first, and changing it later changes what is counted.
    auto countRewards = [&] {
        ApiPresentList presents;
        EXPECT_EQ(Send(presents), 0);
        return std::ranges::count_if(presents.response->replace.present_list, [&](const NwoPresent& one) {
            return one.present_item.item_id == mission.reward_item_id && one.present_item.num == mission.reward_item_num;
        });
    };
    // Three strikes accomplish the first mission, and one point of damage each leaves the giant
    // standing. A failed ASSERT in here leaves the lambda, not the test.
    auto strike = [&] {
        const int32_t giant = Look().normal_morva_list.at(0).morva_id;
        for (int i = 0; i < 3; ++i) ASSERT_EQ(Strike(giant, MORVAENUMERATION::AttackTypeNormal, 1), 0);
    };
    strike();
    mission = Look().special_mission_list.at(0);
    ASSERT_EQ(mission.state, 1u);
    EXPECT_EQ(countRewards(), 1);
    Clock::Advance(5 * 3600);
    // Sent directly because Look returns only the replace part, and the stamped mission comes in
    // the update part. The reward must not be paid a second time with it.
    ApiRaidGeteventinfo info;
    ASSERT_EQ(Send(info), 0);
    EXPECT_EQ(info.response->update.special_mission_list.size(), 1u);
    EXPECT_EQ(countRewards(), 1);

    // Whoever does not look before the week is over.
    Clock::Advance(double(Look().raid_event_info.end_date + 7 * 86400 - 1800 - Sample::Now()));
    // The clock now stands half an hour before a full week after the event's end. The five hours
    // below cross that point, with the mission accomplished and not yet looked at.
    strike();
    const auto coins = countRewards();  // the login has brought some, too
    Clock::Advance(5 * 3600);
    Look();
    EXPECT_EQ(countRewards(), coins) << "this time in tokens";
    // From here countRewards looks for the other reward, of which there must be exactly one. The
    // count of the first kind has just been shown not to grow.
    mission.reward_item_id = 500000101;
    mission.reward_item_num = 30;
    EXPECT_EQ(countRewards(), 1);
}

TEST_F(SampleRaids, WhoeverWinsASeasonIsItsChampion) {
    constexpr int64_t Score = 1'000'000'000;
    const int64_t end = Look().raid_event_info.end_date;
    play.server.Change([](Sample::Game& game) { game.players.front().raids.suppression.score = Score; });
    // An hour after the end the season is decided, but no Look has followed. The first list of
    // champions must name the winner without waiting for one, and the second must still do so
    // afterwards.
    Clock::StopAt(end + 3600);
    ApiRaidChampionlist champions;
    ASSERT_EQ(Send(champions), 0);
    EXPECT_EQ(champions.response->replace.suppression_champion_list.at(0).player_name, "Mia") << "before the place is told";
    ASSERT_EQ(Look().suppression_ranking_reward_notice.rank, 1);
    ASSERT_EQ(Send(champions), 0);
    const NwoRaidRanker champion = champions.response->replace.suppression_champion_list.at(0);
    EXPECT_EQ(champion.player_name, "Mia");
    // The two rankings are decided apart: a score for suppression wins nothing among the creators.
    EXPECT_NE(champions.response->replace.creator_champion_list.at(0).player_name, "Mia");
    ApiRaidSeasonrankerlist season;
    // The champion's season_id serves as the event id here, so the season's full ranking can be
    // fetched and must begin with the same score.
    season.request.event_id = champion.season_id;
    season.request.ranking_type = MORVAENUMERATION::MorvaRankingTypeSuppression;
    ASSERT_EQ(Send(season), 0);
    EXPECT_EQ(season.response->replace.ranking_list.at(0).score, Score);
}

// Whoever was still fighting when a season ended, and then stayed away for the next, has two places to hear of.
TEST_F(SampleRaids, EachSeasonPaysForItsPlace) {
    const int64_t end = Look().raid_event_info.end_date;
    Clock::StopAt(end - 600);
    const int32_t giant = Look().normal_morva_list.at(0).morva_id;
    ASSERT_EQ(Strike(giant, MORVAENUMERATION::AttackTypeNormal, 900), 0);
    // Begun ten minutes before the season ends and finished ten minutes after it, so its score
    // falls to the next season.
    ASSERT_EQ(Start(giant), 0);
    Clock::StopAt(end + 600);
    Finish(100);
    Clock::Advance(7 * 86400);
    // Damage of 900 scored 90 in the first season and 100 scored 10 in the second. Each Look tells
    // of one place, the earlier season first, and the third has none left.
    for (const int64_t score : {90, 10}) EXPECT_EQ(Look().suppression_ranking_reward_notice.score_point, score);
    EXPECT_FALSE(Look().suppression_ranking_reward_notice.present);
}

// Also of a season that was won before there was a list of the last ones.
TEST_F(SampleRaids, ChampionsOutliveAnUpdate) {
    // Gives the standing its current season, from which the change below counts back by one.
    Look();
    play.server.Change([](Sample::Game& game) {
        Sample::Standing& standing = game.players.front().raids.suppression;
        standing.endedSeason = standing.season - 1;
        standing.ended = 1'000'000'000;
    });
    // This has to carry the ended score over into the list of champions, which is asked for next.
    Look();
    ApiRaidChampionlist champions;
    ASSERT_EQ(Send(champions), 0);
    EXPECT_EQ(champions.response->replace.suppression_champion_list.at(0).player_name, "Mia");
}

// However late the player hears of it: nobody strikes a giant that lies there, and one's own has not stood any longer.
TEST_F(SampleRaids, WhatHasFallenIsLeftAlone) {
    const NwoRaidPlateInfo call = Look().rescue_morva_list.at(0);
    ASSERT_EQ(Strike(call.morva_id, MORVAENUMERATION::AttackTypeRescue, call.detail_info.main_core_param.hp), 0);
    // Asks for the history without Look, so that the fallen giant's result is still untold when
    // end is fetched below.
    auto getStrikes = [&] {
        ApiRaidMorvahistory history;
        history.request.morva_id = call.morva_id;
        EXPECT_EQ(Send(history), 0);
        return history.response->replace.log_list.size();
    };
    const size_t lines = getStrikes();
    ApiRaidCreatemorva create;
    ASSERT_EQ(SendOut(create), 0);
    play.server.Change([](Sample::Game& game) { game.players.front().raids.own.level = 1; });  // so it falls early
    Clock::Advance(4 * 3600);
    EXPECT_EQ(getStrikes(), lines);
    const auto end = Look();
    EXPECT_EQ(std::ranges::find(end.entrant_result.at(0).damage_ranking, 1, &NwoDamageRankData::is_myself)->damage,
              call.detail_info.main_core_param.hp);
    EXPECT_LT(end.creator_result.survival_time, 4 * 3600);
}

TEST_F(SampleRaids, WhoeverHasGoneIsRefusedByName) {
    // Kept from before the five hours pass: by then these giants are gone, and the copy still
    // tells which type and rank each refusal must name.
    const auto calls = Look().rescue_morva_list;
    const size_t count = std::min<size_t>(calls.size(), 4);
    Clock::Advance(5 * 3600);
    ApiRaidQuick quick;
    quick.request.party_no = 1;
    quick.request.morva_id_list.present = true;
    for (size_t i = 0; i < count; ++i) quick.request.morva_id_list.push_back({.morva_id = calls[i].morva_id, .is_rescue = true});
    // The request as a whole succeeds although every giant in it is refused. The refusals come in
    // the order of the request, so both lists can be compared by index.
    ASSERT_EQ(Send(quick), 0);
    const auto& refused = quick.response->replace.rejection_list.morva_rejection_list;
    ASSERT_EQ(refused.size(), count);
    for (size_t i = 0; i < count; ++i) {
        // A refusal names the giant's type and the call its character; the table row of the type
        // links the two.
        EXPECT_EQ(int32_t(RowOrEmpty(Accessor::Morva, uint32_t(refused[i].morva_type)).baseCharacterUid),
                  calls[i].detail_info.main_core_param.character_id);
        EXPECT_EQ(refused[i].morva_rank, calls[i].detail_info.morva_rank);
    }
}

// A quick battle may bring a new rank, too.
TEST_F(SampleRaids, QuickBattlesOpenDoors) {
    const NwoRaidPlateInfo giant = Look().normal_morva_list.at(0);
    // The release is taken away first because only one that the player lacks can be reported as
    // new.
    play.server.Change(
        [](Sample::Game& game) { std::erase(game.players.front().state.release_id_list, int32_t(SYSTEMRELEASEFLAG::ReleaseGuild)); });
    ApiRaidQuick quick;
    quick.request.party_no = 1;
    quick.request.morva_id_list.present = true;
    quick.request.morva_id_list.push_back({.morva_id = giant.morva_id});
    ASSERT_EQ(Send(quick), 0);
    EXPECT_EQ(quick.response->insert.release_id_list, (List<int32_t>{SYSTEMRELEASEFLAG::ReleaseGuild}));
}

TEST_F(SampleRaids, GiantsAreMetOnDifferentFields) {
    std::set<int32_t> fields;
    // Looks once an hour for a day and gathers the fields in a set, so that a giant seen again
    // adds nothing.
    for (int hour = 0; hour < 24; ++hour, Clock::Advance(3600))
        for (const NwoRaidPlateInfo& plate : Look().rescue_morva_list) fields.insert(plate.detail_info.battle_field_id);
    EXPECT_GE(fields.size(), 2u);
    for (int32_t field : fields) EXPECT_TRUE(Accessor::BattleField.Find(uint32_t(field))) << field;
}

// Somebody who had accomplished it when it asked for something else.
TEST_F(SampleRaids, APaidMissionStaysAccomplished) {
    constexpr uint32_t Becomes = 5;
    Look();
    // Marks the mission as paid without a single strike in this test, so its accomplished state
    // has to come from the payment and not from progress.
    play.server.Change([=](Sample::Game& game) { game.players.front().raids.rewarded.push_back(Becomes); });
    const auto missions = Look().special_mission_list;
    const auto mission = std::ranges::find(missions, Becomes, &NwoRaidSpecialMission::mission_id);
    ASSERT_NE(mission, missions.end());
    EXPECT_EQ(mission->state, 1u);
}
