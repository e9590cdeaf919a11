/*
 * Checks what is told of a battle once it is over. Each test starts a battle from the fixture,
 * plays it or sets its counters by hand, then lets FinishLog or BattleResultData build the report
 * and compares single fields. Setting counters by hand works because the report is built from the
 * live model and log at the moment of the call. The scrambling test needs no battle: it fills log
 * structures directly and encrypts them in place.
 */
#include "BattleFixture.h"

#include "battle/actors/Elements.h"
#include "battle/results/BattleLog.h"
#include "battle/results/BattleResultData.h"
#include "battle/results/FinishLog.h"
#include "core/SimpleScramble.h"

namespace Orvane::Battle {

using BattleLogTest = BattleFixture;

// Of a battle that was fought: counts, sides and turns, with the numbers of what happened.
TEST_F(BattleLogTest, TellsWhoDidWhat) {
    auto battle = Start({.player{{.hp = 9999, .attack = 300, .skills{NormalAttack, CostlyAttack, Blast}}, {.uid = 10000102, .hp = 1}},
                         .waves{{{.hp = 500}}, {{.hp = 9999, .attack = 999}}},
                         .playerBackup{{.uid = 10000103, .attack = 999}}});
    Play(*battle);
    // A reference into the battle's own log, so the report made from that battle is compared with
    // the counts it was drawn from.
    CharacterLog& first = battle->log->playerTeamLog.memberLogs[0];
    const NwoBattleLogBase log = FinishLog::Quest(*battle).battle_base;
    EXPECT_EQ(log.last_wave, 2);
    ASSERT_EQ(log.my_charactor_data.size(), 8u);
    EXPECT_TRUE(log.my_charactor_data[1].present);
    EXPECT_FALSE(log.my_charactor_data[2].present);
    EXPECT_TRUE(log.my_charactor_data[4].present) << "the other side's first";
    // Three skills, but two counts: Blast is left out, and CostlyAttack stays at 0 because a
    // playing member takes the first skill it can, which is the normal attack.
    EXPECT_EQ(log.my_charactor_data[0].skill_id_use_num, (List<int32_t>{first.skillLogs[0]->useCount, 0})) << "its blast counts apart";
    EXPECT_EQ(log.my_charactor_data[0].total_damage, first.skillLogs[0]->totalDamage);
    EXPECT_EQ(log.turn_damage_list.size(), size_t(log.last_turn));
    // Slots 0 to 3 are the player's and 4 onwards the other side's. The sum over turns must match
    // the damage of the three slots named here, so damage dealt by either side enters the turn
    // list.
    EXPECT_EQ(
        std::accumulate(log.turn_damage_list.begin(), log.turn_damage_list.end(), 0u),
        uint32_t(log.my_charactor_data[0].total_damage + log.my_charactor_data[1].total_damage + log.my_charactor_data[4].total_damage));
}

TEST_F(BattleLogTest, WhatAGiantLacksIsAbsent) {
    auto battle = Start({.player{{}}, .waves{{Part(0), Part(1), Part(2)}}});
    const NwoBattleLogMorva log = FinishLog::Quest(*battle).battle_base.enemy_morva_data;
    // The list of optional skills is null rather than empty, while the list of ordinary skills is
    // there.
    EXPECT_TRUE(log.optional_skill_id_use_num == nullptr);
    EXPECT_FALSE(log.skill_id_use_num == nullptr);
}

TEST_F(BattleLogTest, PacksElements) {
    auto battle = Start({.player{{}}, .waves{{{}}}});
    battle->model->team(TeamId::Player).elementsList.front()->amounts = {3.9f, 0, 2.2f, 1};
    // Two decimal digits for each element, the first one lowest, with fractions cut off: 3 + 0 *
    // 100 + 2 * 10000 + 1 * 1000000 = 1020003.
    EXPECT_EQ(FinishLog::Quest(*battle).battle_base.wave_attribute_lv, List<int32_t>{1020003});
}

TEST_F(BattleLogTest, CountsSideChanges) {
    auto battle = Start({.player{{}}, .waves{{{}}}, .playerBackup{{}}});
    Team& team = battle->model->team(TeamId::Player);
    battle->model->progress->turnCount = 4;
    battle->log->OnSideChange(team, true);
    battle->model->progress->turnCount = 6;
    battle->log->OnSideChange(team, true);
    battle->log->OnSideChange(team, false);
    const NwoBattleLogBase log = FinishLog::Quest(*battle).battle_base;
    // The two changes flagged true are counted together and keep the turn of the earlier one, 4,
    // which turn 6 does not overwrite. The change flagged false has a counter of its own.
    EXPECT_EQ(std::tuple(log.law_change_attack_num, log.law_first_change_attack_turn, log.law_side_change_num), std::tuple(2, 4, 1));
}

TEST_F(BattleLogTest, ScramblesEveryNumberOnce) {
    NwoAntBattleLog log;
    log.start_side_priority = 1;
    log.last_turn = 2;
    log.clear_time = 90;
    log.turn_damage_list = {1};
    log.player_character = {{.character = nullptr}, {.character = NwoBattleLogCharacter{.dead_num = 1, .skill_id_use_num = {2}}}};
    FinishLog::Encrypt(log, 5);
    // Equal numbers give equal results wherever they stand: 1 becomes 128 here, in the damage list
    // and in the nested character, and 2 becomes 224 twice. A field scrambled a second time would
    // no longer match.
    EXPECT_EQ(log.start_side_priority, 128);
    EXPECT_EQ(log.last_turn, 224);
    EXPECT_EQ(log.clear_time, 687194770400);
    EXPECT_EQ(log.turn_damage_list[0], 128u);
    EXPECT_FALSE(log.player_character[0].character.present);
    EXPECT_EQ(log.player_character[1].character.dead_num, 128);
    EXPECT_EQ(log.player_character[1].character.skill_id_use_num[0], 224);

    NwoRodBattleLog league;
    league.own_battle_log_base = NwoBattleLogBase();
    league.own_battle_log_base.start_side_priority = 1;
    league.own_battle_log_base.my_morva_data = NwoBattleLogMorva();
    // Another second argument gives another result for the same 1.
    FinishLog::Encrypt(league, 6);
    EXPECT_EQ(league.own_battle_log_base.start_side_priority, 469762048);
    EXPECT_EQ(league.own_battle_log_base.my_morva_data.dead_num, 0) << "giants stay plain";
}

// What a higher maximum has given a League's fighter goes first, and counts for nothing afterwards.
TEST_F(BattleLogTest, TellsTheLeagueNoMoreHitPointsThanSomebodyHasOutside) {
    auto battle = Start({.player{{.hp = 1000}, {.uid = 10000102, .hp = 1000}}, .waves{{{}}}, .type = BattleType::Rod});
    Character& raised = Member(*battle, TeamId::Player, 0);
    StatusValue& most = *raised.status->values.GetStatusValueIntByType(StatusType::HP);
    most.valueAppendant.Add(500, 0, true);
    // The added 500 counts once the value is computed anew; then 1000 has become 1500, and the
    // first pair below is within the maximum.
    most.UpdateValue();
    for (const auto& [hp, told] : {std::pair(1500, 1000), {1200, 1000}, {900, 900}, {0, 0}}) {
        raised.status->hp = hp;
        EXPECT_EQ(FinishLog::Rod(*battle).own_party_info.member_info_list.at(0).hp, told);
    }
    Character& hurt = Member(*battle, TeamId::Player, 1);
    // Lowered after the start, so the member still has 1000 hit points; the lower of the two is
    // told.
    hurt.memberData->character->initialHp = 600;
    EXPECT_EQ(FinishLog::Rod(*battle).own_party_info.member_info_list.at(1).hp, 600) << "healed, but for this battle only";
}

TEST_F(BattleLogTest, CountsTheTurnsThatWerePlayed) {
    auto battle = Start({.player{{}}, .waves{{{}}}, .deadlineTurn = 5});
    Progress& progress = *battle->model->progress;
    progress.turnCount = 6;
    EXPECT_EQ(FinishLog::GetTurnCount(progress), 5) << "out of turns";
    // A deadline of 0 is no limit. With the same turnCount of 6, the sixth turn then counts as
    // played, unless the player has won.
    progress.deadlineTurn = 0;
    EXPECT_EQ(FinishLog::GetTurnCount(progress), 6) << "wiped out";
    progress.hasPlayerWon = true;
    EXPECT_EQ(FinishLog::GetTurnCount(progress), 5);
}

// An enemy that fled is told apart from one that only seemed to be dead.
TEST_F(BattleLogTest, TellsWhoEscaped) {
    auto battle = Start({.player{{}}, .waves{{{}, {}, {}}}});
    // Under wave 0, member 1 is noted with false and member 2 with true. Member 0 is not noted and
    // gets state 0; the others get 1 and 2.
    battle->model->progress->escapeesByWaveIndex[0] = {{1, false}, {2, true}};
    BattleResultData data;
    data.Aggregate(*battle);
    ASSERT_EQ(data.enemy_destory_list.size(), 3u);
    for (int i : {0, 1, 2}) EXPECT_EQ(data.enemy_destory_list[size_t(i)].state, i);
}

}  // namespace Orvane::Battle
