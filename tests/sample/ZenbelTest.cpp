// The sample game's Zenbel room: what its server makes of the time that goes by.
#include "net/api/Zenbel.h"
#include "SampleGame.h"
#include "data/ItemUtility.h"
#include "data/LocalData.h"
#include "data/Party.h"
#include "sample/Game.h"
#include "sample/Gifts.h"
#include "sample/Zenbel.h"
#include "tables/Item.h"

using namespace Orvane;

namespace {

// Checks what the sample server makes of passing time: food eaten, experience gained, abilities
// raised. A test sets up the server's state, moves the clock with Pass, and sends a request again
// through Enter or Leave. The reckoning shows in that next answer, so a Pass needs a request after
// it before there is anything to compare. Growth is told once: a second Enter in the same second
// brings an empty list.
struct SampleZenbel : SampleGame {
    static constexpr uint32_t Biscuit = 1, Soot = 2, Gummy = ITEMSPECIAL::ZenbelGummy0, Fragment = 800000001;

    void Pass(int64_t seconds) { Clock::StopAt(Clock::UnixSeconds() + seconds); }
    // The result is dereferenced unchecked, so the id must be one that the last player owns. The
    // reference points into the server's own state, so it is used inside Change.
    static NwoZenbel& Find(Sample::Game& game, uint32_t id) {
        return *std::ranges::find(game.players.back().state.zenbel_list, id, &NwoZenbel::zenbel_id);
    }
    ApiZenbelGetroominfo::Response Enter() {
        ApiZenbelGetroominfo room;
        EXPECT_EQ(Send(room), 0);
        return *room.response;
    }
    ApiZenbelUpdateinfo::Response Leave() {
        ApiZenbelUpdateinfo room;
        EXPECT_EQ(Send(room), 0);
        return *room.response;
    }
    int32_t Sit(NwoZenbelRoomSlot places) {
        ApiZenbelSetzenbelslot set;
        set.request.slot_data = places;
        return Send(set);
    }
};

}  // namespace

TEST_F(SampleZenbel, EatAndGrowWhileNobodyLooks) {
    const uint32_t food = Enter().replace.zenbel_room.auto_growth_meter;
    EXPECT_EQ(food, 86400u);
    Pass(1000);
    auto reply = Enter();
    // Two Zenbel eat one unit a second each: 1000 seconds take 2000 of the 86400 and leave 84400.
    EXPECT_EQ(reply.replace.zenbel_room.auto_growth_meter, food - 2000);
    ASSERT_EQ(reply.update.update_zenbel_list.size(), 2u);
    EXPECT_EQ(reply.update.update_zenbel_list[0].total_exp, 1000u);
    EXPECT_EQ(reply.update.update_zenbel_list[0].level, 2);
    EXPECT_EQ(reply.update.update_zenbel_list[0].total_point, 7);
    EXPECT_TRUE(reply.replace.growth_result_list[0].is_levelup);
    EXPECT_TRUE(Enter().update.update_zenbel_list.empty()) << "told once";
    // The 84400 left feed two for 42200 seconds, far less than a week. The Enter after it also
    // collects the growth from before the bowl ran out, which would otherwise turn up in the last
    // check.
    Pass(Sample::Week);
    EXPECT_EQ(Enter().replace.zenbel_room.auto_growth_meter, 0u);
    Pass(Sample::Day);
    EXPECT_TRUE(Enter().update.update_zenbel_list.empty()) << "nothing grows without food";
}

TEST_F(SampleZenbel, PartiesAreWorthMoreWithThoseWhoHaveGrown) {
    Enter();
    auto worth = [] { return Data::LocalData::Instance().parties.at(0)->GetPartyStrength(false); };
    const uint32_t before = worth();
    Pass(1000);
    // The strength is worked out from the client's data, which learns of the growth through this
    // answer.
    Enter();
    EXPECT_GT(worth(), before);
}

TEST_F(SampleZenbel, GrowFasterAtTheWeekend) {
    // The clock starts at a midnight, and the bonus begins two days and five hours later.
    constexpr int64_t Saturday = 2 * Sample::Day + 5 * Sample::Hour;
    Pass(Saturday - 100);
    Enter();
    Pass(300);
    // 100 seconds count once and 200 count one and a half times, so 400 in all.
    EXPECT_EQ(Enter().update.update_zenbel_list.at(0).total_exp, 100u + 200u * 3 / 2);
}

TEST_F(SampleZenbel, FoodIsTakenAndHurriesGrowth) {
    play.server.Change([](Sample::Game& game) {
        Sample::Gains gains;
        game.players.back().Give(Fragment, 3, gains);
    });
    const uint32_t food = Enter().replace.zenbel_room.auto_growth_meter;
    ApiZenbelUsegrowthmeteritem feed;
    feed.request.use_item_list = {Sample::MakeItem(Fragment, 3), Sample::MakeItem(Gummy, 1)};
    ASSERT_EQ(Send(feed), 0);
    // Three fragments bring 2000 each and the gummy 17280: 86400 + 6000 + 17280 = 109680.
    EXPECT_EQ(feed.response->update.zenbel_room.auto_growth_meter, food + 3 * 2000 + 17280);
    EXPECT_EQ(feed.response->update.zenbel_room.boost_effect_time, 17280u);
    EXPECT_EQ(ItemUtility::GetItemCount(Fragment), 0);
    EXPECT_NE(Send(feed), 0) << "they are gone";
    Pass(100);
    // While the gummy works, a second is worth one and a half, so 100 seconds give 150.
    EXPECT_EQ(Enter().update.update_zenbel_list[0].total_exp, 150u);
    feed.request.use_item_list = {Sample::MakeItem(ITEMSPECIAL::ZenbelCandyHalf, 1)};
    EXPECT_NE(Send(feed), 0) << "not what they eat";
}

TEST_F(SampleZenbel, PlacesAreTakenOnceAndTheThirdNeedsAPass) {
    Enter();
    EXPECT_EQ(Sit({.set_zenbel_id_1 = Soot, .set_zenbel_id_2 = Biscuit}), 0);
    EXPECT_NE(Sit({.set_zenbel_id_1 = Soot, .set_zenbel_id_2 = Soot}), 0);
    EXPECT_NE(Sit({.set_zenbel_id_1 = 99}), 0);
    EXPECT_NE(Sit({.set_zenbel_id_1 = Soot, .set_vip_zenbel_id = Biscuit}), 0);
    play.server.Change([](Sample::Game& game) { Sample::ExtendPass(game.players.back(), 1); });
    // Naming just this place leaves the other two at their defaults, so Biscuit sits alone and
    // comes first in the later list.
    EXPECT_EQ(Sit({.set_vip_zenbel_id = Biscuit}), 0);
    EXPECT_EQ(Enter().replace.zenbel_room.growth_meter_max, 259200u);
    EXPECT_FALSE(Leave().replace.vip_update);
    Pass(2 * Sample::Day);  // from midnight: the pass ended at five in the morning
    const auto reply = Leave();
    EXPECT_TRUE(reply.replace.vip_update);
    // Biscuit grew for the five hours that the pass still ran, 18000 seconds, and not for the rest
    // of the two days, though there was food enough.
    EXPECT_EQ(reply.update.update_zenbel_list.at(0).total_exp, 5 * Sample::Hour);
    EXPECT_EQ(reply.update.update_zenbel_room.growth_meter_max, 172800u);
    EXPECT_FALSE(Leave().replace.vip_update) << "told once";
}

TEST_F(SampleZenbel, AFullGaugeRaisesAnAbility) {
    Enter();
    play.server.Change([](Sample::Game& game) {
        NwoZenbel& soot = Find(game, Soot);
        soot.level = soot.level_limit = 60;
        Sample::LearnAbilities(soot);
        // The marks left by learning are cleared, so that the one counted at the end can come from
        // the gauge alone.
        for (NwoZenbelAbility& ability : soot.own_ability_list) ability.is_update = false;
        soot.ability_exp = 86400 - 100;
    });
    Pass(50);
    EXPECT_FALSE(Enter().replace.growth_result_list.at(1).is_update_ability);
    // The gauge stood at 86300. The first 50 seconds bring it to 86350, still short of 86400;
    // these 500 take it past the mark. The 450 beyond it are not carried over, since the gauge
    // then reads 0.
    Pass(500);
    const auto reply = Enter();
    EXPECT_TRUE(reply.replace.growth_result_list.at(1).is_update_ability);
    const NwoZenbel& soot = reply.update.update_zenbel_list.at(1);
    EXPECT_EQ(soot.ability_exp, 0u) << "it waits until somebody looks";
    EXPECT_EQ(std::ranges::count_if(soot.own_ability_list, &NwoZenbelAbility::is_update), 1);
}

TEST_F(SampleZenbel, AFullGaugeWaitsForSomethingToLearn) {
    Enter();
    play.server.Change([](Sample::Game& game) {
        NwoZenbel& soot = Find(game, Soot);
        soot.level = soot.level_limit = 60;
        soot.ability_exp = 86400;
        Sample::LearnAbilities(soot);
        for (NwoZenbelAbility& ability : soot.own_ability_list) ability.value = 99;  // as well as it can
    });
    ApiZenbelAllocateskillpoint learn;
    // The gauge is full but each ability is at 99. The points given to attack come before the time
    // passes, and afterwards the gauge has been spent.
    learn.request = {.target_zenbel_id = Soot, .attack_point = 10};
    ASSERT_EQ(Send(learn), 0);
    Pass(100);
    const auto reply = Enter();
    const auto soot = std::ranges::find(reply.update.update_zenbel_list, Soot, &NwoZenbel::zenbel_id);
    ASSERT_NE(soot, reply.update.update_zenbel_list.end());
    EXPECT_EQ(soot->ability_exp, 0u);
}

TEST_F(SampleZenbel, GummiesCostGems) {
    ApiZenbelBuyenegummy buy;
    buy.request = {.item_id = Gummy, .num = 2};
    const int64_t gems = ItemUtility::GetItemCount(ITEMNUMERIC::CashPointFree), gummies = ItemUtility::GetItemCount(Gummy);
    ASSERT_EQ(Send(buy), 0);
    EXPECT_EQ(ItemUtility::GetItemCount(Gummy), gummies + 2);
    EXPECT_LT(ItemUtility::GetItemCount(ITEMNUMERIC::CashPointFree), gems);
    // The same request is sent again with a number far beyond what the gems can pay for, and must
    // be refused.
    buy.request.num = 1000000;
    EXPECT_NE(Send(buy), 0);
}
