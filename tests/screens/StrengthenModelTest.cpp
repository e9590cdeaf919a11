/*
 * Checks the plan for strengthening a unit: which books it takes, what it costs, and what preview
 * and experience bar then show. The fixture fills small tables, gives the player one unit, ten
 * books and 199 Sulmet, and hands the unit to the model, so its tests start from the same state.
 * The model works on its own copy of the unit and returns to the player's record on Renew. The
 * rolling bar and the held button are driven by hand with fixed times, so the numbers come out the
 * same on each run.
 */
#include "screens/growth/StrengthenModel.h"

#include "data/Character.h"
#include "data/LocalData.h"
#include "data/PlayerFixture.h"
#include "net/records/Item.h"
#include "net/records/Unit.h"
#include "screens/common/HoldToRepeat.h"
#include "screens/growth/ExpRoll.h"
#include "tables/Character.h"
#include "tables/CharacterGrowth.h"
#include "tables/Item.h"
#include "tables/System.h"

using namespace Orvane;
using enum Strengthening;

namespace {

constexpr uint32_t FireBook = 700000101, StillBook = 700000102, Aren = 10000101;

// A fire unit at the start of level 10 of 11, each level of which takes 100.
struct Strengthen : PlayerFixture {
    Strengthen() {
        SetRows(Accessor::CharacterGrowth, {{},
                                            {.patternID = 1, .requiredExp = 100, .hp = 1000, .level = 1},
                                            {.patternID = 1, .requiredExp = 100, .totalExp = 1000, .hp = 2000, .level = 11}});
        SetRows(Accessor::CharacterRarelity, {{},
                                              {},
                                              {.lvMax = 11, .potentialSulmetList{100, 200, 400, 800}, .rarelity = 3},
                                              {.lvMax = 20, .needItems{{{FireBook, 1}}}, .needSulmet = 70, .rarelity = 4}});
        SetRows(Accessor::Character, {{.uid = Aren, .baseId = 100001, .growthId = 1, .maxRarelity = 4, .element = 1}});
        SetRows(Accessor::ItemConsumable, {{.uid = FireBook, .value = 20, .consumableType = 3, .rarelity = 1, .type = 1},
                                           {.uid = StillBook, .value = 25, .consumableType = 3, .rarelity = 1, .type = 2},
                                           {.uid = 700000103, .value = 1, .consumableType = 1}});
        // The row of the unit's own level counts: at level 10 a book costs 50. The 999 would show
        // if the row of level 9 were taken.
        SetRows(Accessor::ItemLevelupRarelity, {{.level = 9, .rarelityCost{999}}, {.level = 10, .rarelityCost{50}}});
        // A factor in thousandths: a book of 20 gives 30 to a unit of its own element.
        SetRows(Accessor::Constant, {{CONSTANT::CharacterLevelUpElementMatchBonus, 1500}});
        Hold(FireBook, 10);
        Hold(ItemId::Sulmet, 199);
        player.ApplyOwnCharacterByNetworkCharacterData({.id = 5, .char_id = int32_t(Aren), .rarelity = 3, .level = 10, .total_exp = 900});
        model.ChangeCharacter(player.GetOwnCharacter(5).get());
    }
    void Hold(uint32_t item, int64_t num) { player.items[item] = std::make_shared<Data::DataItem>(item, num); }

    Data::LocalData& player = Data::LocalData::Instance();
    StrengthenModel model;
};

}  // namespace

TEST_F(Strengthen, AHeldBookStopsWhereItIsOfNoMoreUse) {
    ASSERT_EQ(model.books.entries.size(), 1u);  // the others are none, or not there
    HoldToRepeat hold({{0.3f, 0.1f, 0.01f}, {2.5f, 2.0f}});
    // The callback tells whether all the steps were taken. Where another book would be of no use,
    // Change takes fewer than it was asked for, and the false ends the hold.
    hold.Start([&](int steps) { return model.books.Change(0, steps) == steps; });
    for (int frame = 0; frame < 240; ++frame) hold.Update(1 / 60.0f);
    EXPECT_EQ(model.books.Count(), 4);  // 120 experience for the last 100
    // Four books at 50 each, one Sulmet more than the 199 held. Three cost 150 and can be paid.
    EXPECT_EQ(model.GetCost(Level), 200);
    EXPECT_FALSE(model.HasSulmet(Level));
    EXPECT_EQ(model.GetPreview(Level)->level, 11);
    EXPECT_EQ(model.GetExpBar().after, 1);

    model.books.Change(0, -1);
    EXPECT_EQ(model.GetCost(Level), 150);
    EXPECT_TRUE(model.HasSulmet(Level));
    EXPECT_EQ(model.GetPreview(Level)->level, 10);
    EXPECT_FLOAT_EQ(model.GetExpBar().after, 0.9f);
    // The category is the item's id divided by 100,000,000, so 700000101 gives 7.
    const List<NwoItem> sent = model.books.ToRecords();
    EXPECT_EQ(std::tuple(sent.size(), sent[0].category, sent[0].item_id, sent[0].num), std::tuple(size_t(1), 7, FireBook, int64_t(3)));
}

TEST_F(Strengthen, TheBarRollsToTheLastLevelAtOnce) {
    // Level 11 is 100 away, and the bar moves 100 a second: half a second leaves it at 50, a whole
    // one brings the level. The 35 left over lead no further.
    ExpRoll roll(model.unit, 135);
    EXPECT_EQ(roll.Update(0.5f), ExpRoll::Rolls);
    EXPECT_EQ(model.unit->characterExp, 50);
    EXPECT_EQ(roll.Update(0.5f), ExpRoll::LevelUp);
    EXPECT_EQ(std::pair(roll.originLevel, model.unit->level), std::pair(10, 11));  // and never a 12th
    EXPECT_EQ(player.GetOwnCharacter(5)->level, 10);

    // The roll has raised the model's copy, so it is taken anew from the player's record, at level
    // 10 with an empty bar.
    model.Renew();
    ExpRoll little(model.unit, 20);
    EXPECT_EQ(little.Update(0.1f), ExpRoll::Rolls);
    EXPECT_EQ(little.Update(0.1f), ExpRoll::Ends);
    EXPECT_EQ(model.unit->characterExp, 20);
}

TEST_F(Strengthen, EveryChangeOfTheUnitForgetsThePlan) {
    int changes = 0;
    // Added after the fixture chose the unit, so that first choice is not counted. The two that
    // are come from Renew and from ChangeCharacter(nullptr).
    model.onChangeCharacter.Add(Owner::Nobody(), [&] { ++changes; });
    model.books.Change(0, 2);
    player.ApplyOwnCharacterByNetworkCharacterData({.id = 6, .char_id = int32_t(Aren), .rarelity = 3, .level = 1, .potential = 3});
    model.SetPotentialMaterial({.character = player.GetOwnCharacter(5)});
    EXPECT_EQ(model.GetCost(Potential), 0);  // nobody is their own material
    model.SetPotentialMaterial({.character = player.GetOwnCharacter(6)});
    // A material of potential 3 lifts the unit from 0 to 4, and each step is paid for: 100 + 200 +
    // 400 + 800.
    EXPECT_EQ(model.GetCost(Potential), 1500);
    EXPECT_EQ(model.GetPreview(Potential)->potential, 4);
    // The growth ends there.
    EXPECT_EQ(std::pair(model.GetCost(Rarity), model.GetPreview(Rarity)->GetMaxLevel()), std::pair(int64_t(70), 11));

    player.characters.Remove(5);  // it is gone, yet stays in sight
    model.Renew();
    EXPECT_EQ(model.unit->serverId, 5);
    EXPECT_EQ(std::pair(model.books.Count(), model.GetCost(Potential)), std::pair(int64_t(0), int64_t(0)));
    model.ChangeCharacter(nullptr);
    EXPECT_EQ(changes, 2);
    EXPECT_EQ(model.books.Change(0, 1), 0);
    EXPECT_EQ(model.GetPreview(Level), nullptr);
}

TEST(HoldToRepeat, GoesOnEverQuicker) {
    HoldToRepeat hold;
    int64_t count = 0;
    std::vector<int64_t> counts;
    hold.Start([&](int steps) {
        const int64_t before = count;
        // The cap of 25 cuts the last steps short. The callback then returns false, which ends the
        // hold.
        count = std::min<int64_t>(count + steps, 25);
        return count - before == steps;
    });
    for (int frame = 0; frame < 8; ++frame) {
        hold.Update(0.3f);
        counts.push_back(count);
    }
    EXPECT_EQ(counts, (std::vector<int64_t>{3, 5, 7, 12, 16, 20, 25, 25}));
    EXPECT_FALSE(hold.IsHeld());
}
