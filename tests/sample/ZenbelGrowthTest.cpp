// The sample game's server lets nobody raise a Zenbel by more than they have.
#include "SampleGame.h"
#include "data/LocalData.h"
#include "data/ZenbelStrengthenUtility.h"
#include "net/api/Zenbel.h"
#include "sample/Game.h"
#include "sample/Zenbel.h"
#include "tables/Item.h"

using namespace Orvane;

namespace {

// Gives points, abilities, kits, sweets and a name to the Zenbel Soot through the client's API,
// and checks that the server refuses more than the player has. The constructor sets Soot's level
// on the server before any request. Give and Wear return the server's code, and Get shows the
// client's copy afterwards. Changes made directly on the server reach that copy only with a later
// answer, which is why some tests send one more request before they look.
struct SampleZenbelGrowth : SampleGame {
    // These ids belong to different tables, so Soot and Attack can both be 2.
    static constexpr uint32_t Biscuit = 1, Soot = 2, Attack = 2, Defence = 3, Whetstone = 1300000001, Bark = 1300000003;

    // Soot has reached level 12, and has 27 points.
    SampleZenbelGrowth() {
        play.server.Change([](Sample::Game& game) {
            NwoZenbel& soot = Sample::FindZenbel(game.players.back(), Soot);
            soot.level = 12;
            Sample::LearnAbilities(soot);
        });
    }
    // The numbers are totals for each path, not additions, and paths left out are 0: after 10,
    // sending 11 spends one point.
    int32_t Give(ApiZenbelAllocateskillpoint::Request points) {
        ApiZenbelAllocateskillpoint api;
        api.request = points;
        return Send(api);
    }
    // An ability or kit of 0 is an empty slot, so empty arrays take everything off. The value 99
    // is sent on purpose, to show that the server puts in its own.
    int32_t Wear(uint32_t zenbel, std::array<uint32_t, 3> abilities, std::array<uint32_t, 2> kits = {}) {
        ApiZenbelSetability api;
        api.request.target_zenbel_id = zenbel;
        for (const uint32_t ability : abilities) api.request.ability_list.push_back({.ability_id = ability, .value = 99});
        for (const uint32_t kit : kits) api.request.set_item_list.push_back(kit);
        // Marks both lists as sent.
        api.request.ability_list.present = api.request.set_item_list.present = true;
        return Send(api);
    }
    // The Zenbel must be owned, as the pointer is followed at once.
    static Data::Zenbel& Get(uint32_t id) { return *Data::LocalData::Instance().GetOwnZenbel(int32_t(id)); }
};

}  // namespace

TEST_F(SampleZenbelGrowth, PointsAreGivenOnceAndTakenBackTogether) {
    EXPECT_EQ(Give({Soot, 10, 18}), ApiCore::ERROR_VALIDATION) << "28 of 27";
    EXPECT_EQ(Give({Soot, 51}), ApiCore::ERROR_VALIDATION) << "no path takes more than 50";
    // 10 and 17 use up all 27 points.
    EXPECT_EQ(Give({Soot, 10, 17}), 0);
    EXPECT_EQ(Give({Soot, 9, 17}), ApiCore::ERROR_VALIDATION) << "only a reset takes them back";
    EXPECT_EQ(ZenbelStrengthenUtility::GetNewAbility(Get(Soot)).size(), 3u);
    ASSERT_EQ(Wear(Soot, {Attack, Defence, 0}), 0);
    EXPECT_EQ(Get(Soot).abilities.statusAbilities[0].value, 5u) << "not what the device says";

    // What it had become good at is not lost.
    play.server.Change([](Sample::Game& game) {
        // Adds 5 to what was learnt, so Attack goes from 5 to 10. After the reset, the same 10
        // points must bring it back at 10 and not at 5.
        for (auto& ability : Sample::FindZenbel(game.players.back(), Soot).own_ability_list) ability.value += 5;
    });
    ApiZenbelResetskillpoint reset;
    reset.request.target_zenbel_id = Soot;
    EXPECT_EQ(Send(reset), 0);
    // All 27 are free again, and the lines below show that the worn ability has gone with them.
    EXPECT_EQ(ZenbelStrengthenUtility::GetFreePoints(Get(Soot)), 27);
    EXPECT_EQ(Get(Soot).abilities.statusAbilities[0].uid, 0u);
    EXPECT_EQ(Get(Soot).ownAbilities.size(), 1u);
    EXPECT_EQ(Give({Soot, 10}), 0);
    EXPECT_EQ(Get(Soot).ownAbilities.back().value, 10u);
}

TEST_F(SampleZenbelGrowth, WhatItWasBornWithKeepsUpWithWhatItLearns) {
    // Reads the client's copy anew at each call, so it can be asked before and after a request.
    const auto worn = [] { return std::pair(Get(Soot).abilities.statusAbilities[0].uid, Get(Soot).abilities.statusAbilities[0].value); };
    ASSERT_EQ(Give({Soot, 10}), 0);
    EXPECT_EQ(worn(), std::pair(Attack, 10u)) << "it has learnt only 5";
    play.server.Change([](Sample::Game& game) {
        // Attack must be in the list already, which the points given above see to.
        std::ranges::find(Sample::FindZenbel(game.players.back(), Soot).own_ability_list, Attack, &NwoZenbelAbility::ability_id)->value =
            15;
    });
    // Any accepted request brings the new value over. The greater one is worn: 10 against a learnt
    // 5 stayed 10, and against 15 it becomes 15.
    ASSERT_EQ(Give({Soot, 11}), 0);
    EXPECT_EQ(worn(), std::pair(Attack, 15u));
}

TEST_F(SampleZenbelGrowth, NobodyWearsWhatTheyLack) {
    // No points were given yet, so Defence is not learnt.
    EXPECT_EQ(Wear(Soot, {Defence, 0, 0}), ApiCore::ERROR_VALIDATION);
    EXPECT_EQ(Wear(Soot, {}, {Bark, 0}), ApiCore::ERROR_VALIDATION);
    EXPECT_EQ(Wear(Soot, {}, {Whetstone, Whetstone}), ApiCore::ERROR_VALIDATION) << "two of a kind";
    EXPECT_EQ(Wear(Soot, {}, {Whetstone, 0}), 0);
    EXPECT_EQ(Wear(Biscuit, {}, {Whetstone, 0}), ApiCore::ERROR_VALIDATION) << "there is only one";
    // Takes the whetstone off Soot. Without this the next line would be refused like the one
    // before.
    EXPECT_EQ(Wear(Soot, {}), 0);
    EXPECT_EQ(Wear(Biscuit, {}, {0, Whetstone}), 0);
}

TEST_F(SampleZenbelGrowth, SweetsArePaidFor) {
    ApiZenbelLevellimitup sweets;
    sweets.request.target_zenbel_id = Soot;
    sweets.request.use_item_list = {Sample::MakeItem(ITEMSPECIAL::ZenbelCandyFull, 1)};
    EXPECT_NE(Send(sweets), 0);
    EXPECT_EQ(Get(Soot).levelMax, 40);
    // An amount of 0 must not buy a higher limit either.
    sweets.request.use_item_list = {Sample::MakeItem(ITEMSPECIAL::ZenbelCandyFull, 0)};
    EXPECT_NE(Send(sweets), 0);
    ApiZenbelSetzenbelname name;
    name.request = {Soot, "A name that is too long"};
    // A name that is too long gets this code, not ERROR_VALIDATION.
    EXPECT_EQ(Send(name), ApiZenbelSetzenbelname::ERROR_NGWORD);
}
