/*
 * Checks that rarity reaches the giants of the raid event. It first watches those that call for
 * help over a day, then sends out the player's own twice, with the leader's rarity changed on the
 * server in between, and compares the treasure.
 */
#include "SampleGame.h"
#include "data/Character.h"
#include "data/LocalData.h"
#include "data/Party.h"
#include "net/api/Raid.h"
#include "sample/Game.h"

using namespace Orvane;

// Some roam with a rare core. The player's own has one when its leader is as rare, and then its boxes hold more.
TEST_F(SampleGame, SomeGiantsAreRare) {
    std::set<bool> seen;
    for (int hour = 0; hour < 24; ++hour, Clock::Advance(3600)) {
        ApiRaidGeteventinfo info;
        ASSERT_EQ(Send(info), 0);
        for (const NwoRaidPlateInfo& plate : info.response->replace.rescue_morva_list) seen.insert(plate.detail_info.main_core_param.rare);
    }
    // The set holds only true and false, so two entries mean that both rare and usual giants were
    // met.
    EXPECT_EQ(seen.size(), 2u);

    const Data::Party& party = *Global::localData().parties.at(0);
    const int32_t leader = party.GetMorvaLeader()->character->serverId;
    int32_t usual = 0;
    // The 3 has to come first, as its reward is the measure for the 5: 10 in a box then become 20.
    for (int32_t rarity : {3, 5}) {
        play.server.Change([&](Sample::Game& game) {
            std::ranges::find(game.players.front().state.char_list, leader, &NwoCharacter::id)->rarelity = rarity;
        });
        ApiRaidCreatemorva create;
        create.request = {leader, party.sides[0].CreateServerIdList(true), party.sides[1].CreateServerIdList(true), false};
        ASSERT_EQ(Send(create), 0);
        EXPECT_EQ(create.response->replace.transform_morva_data.detail_info.main_core_param.rare, rarity == 5);
        ApiRaidMorvapreviewhistory history;
        ASSERT_EQ(Send(history), 0);
        const int32_t reward = history.response->replace.morva_treasure_list.at(0).reward_num;
        if (rarity == 3) usual = reward;
        else EXPECT_EQ(reward, usual * 2);
        // Closes this giant's replay so that the next round can send out another.
        ApiRaidMorvapreviewfinish finish;
        ASSERT_EQ(Send(finish), 0);
    }
}
