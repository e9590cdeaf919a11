#include "SampleGame.h"
#include "net/api/Raid.h"
#include "tables/Morva.h"

using namespace Orvane;

namespace {

struct SampleRaids : SampleGame {
    ApiRaidGeteventinfo::Replace Look() {
        ApiRaidGeteventinfo info;
        EXPECT_EQ(Send(info), 0);
        return info.response->replace;
    }
    int32_t Strike(int32_t morva, int32_t kind, int32_t damage) {
        ApiRaidBattlestart start;
        start.request = {.morva_id = morva, .attack_type = kind, .party_no = 1, .start_side_priority = 1};
        if (int32_t result = Send(start)) return result;
        ApiRaidBattlefinish finish;
        finish.request.main_core_damage = damage;
        EXPECT_EQ(Send(finish), 0);
        return 0;
    }
};

}  // namespace

TEST_F(SampleRaids, WhoeverFindsAGiantCallsForHelpAndSharesWhatItLeaves) {
    const NwoRaidPlateInfo found = Look().normal_morva_list.at(0);
    ASSERT_EQ(Strike(found.morva_id, MORVAENUMERATION::AttackTypeNormal, 500), 0);
    EXPECT_EQ(Look().normal_morva_list.at(0).detail_info.main_core_param.hp, found.detail_info.main_core_param.hp - 500);

    ApiRaidMorvarescue call;
    call.request.target_data_list = {{.rescue_type = MORVAENUMERATION::RescueTypeRandom, .target_id_list = {}}};
    ASSERT_EQ(Send(call), 0);
    EXPECT_EQ(Send(call), ApiRaidMorvarescue::ERROR_RESCUE_COUNT_UPPER_LIMIT) << "not twice at once";
    Clock::Advance(3600);
    EXPECT_LT(Look().normal_morva_list.at(0).detail_info.main_core_param.hp, found.detail_info.main_core_param.hp * 9 / 10) << "others came";
    Clock::Advance(4 * 3600);
    const auto end = Look();
    ASSERT_EQ(end.entrant_result.size(), 1u);
    EXPECT_EQ(end.normal_morva_list.size(), 1u) << "the next one has been seen";
    EXPECT_FALSE(end.entrant_result[0].drop.empty());
    EXPECT_GT(end.entrant_result[0].damage_ranking.size(), 1u);
    EXPECT_TRUE(Look().entrant_result.empty()) << "it is told once";
}

TEST_F(SampleRaids, OthersCallAndStaminaHasAnEnd) {
    auto calls = Look().rescue_morva_list;
    ASSERT_FALSE(calls.empty());
    using Api = ApiRaidBattlestart;
    EXPECT_EQ(Strike(77, MORVAENUMERATION::AttackTypeRescue, 1), Api::ERROR_MORVA_ALREADY_FINISHED_ACTIVITY_TIME);
    for (int32_t left = 4; left > 0; --left) EXPECT_EQ(Strike(calls[0].morva_id, MORVAENUMERATION::AttackTypeRescue, 1), 0);
    EXPECT_EQ(Strike(calls[0].morva_id, MORVAENUMERATION::AttackTypeRescue, 1), Api::ERROR_LACK_OF_RAID_STAMINA);
}

TEST_F(SampleRaids, AGiantOfOnesOwnComesHomeWithTreasure) {
    ApiRaidCreatemorva create;
    create.request.main_core_user_character_id = 1;
    create.request.law_core_user_character_id_list = {1, 2, 3, 4};
    create.request.chaos_core_user_character_id_list = {5, 6, 7, 8};
    ASSERT_EQ(Send(create), 0);
    EXPECT_EQ(Send(create), ApiRaidCreatemorva::ERROR_ALREADY_TRANSFORM);
    Clock::Advance(5 * 3600);
    const auto end = Look();
    ASSERT_TRUE(end.creator_result.present);
    EXPECT_GT(end.creator_result.defeated_num, 0);
    EXPECT_FALSE(Look().creator_result.present) << "it is told once";
}
