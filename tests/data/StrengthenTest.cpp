/*
 * Checks what it costs to strengthen a unit, what released units give back, and how the branched
 * forms of one character belong together. The fixture replaces several shared tables with a line
 * of three forms whose prices differ at each step. Own and Hold put units and items straight into
 * LocalData, where the utilities look for them, and a test then changes one amount or field at a
 * time to find the point where an answer turns. The order within a test matters, since its
 * holdings stay until they are replaced.
 */
#include "data/StrengthenUtility.h"

#include "PlayerFixture.h"
#include "core/MsgId.h"
#include "data/Character.h"
#include "data/CharacterPromotion.h"
#include "data/FateBranchUtility.h"
#include "data/ItemUtility.h"
#include "data/LocalData.h"
#include "net/GlobalData.h"
#include "tables/Character.h"
#include "tables/CharacterGrowth.h"
#include "tables/Item.h"
#include "tables/Quest.h"
#include "tables/System.h"

using namespace Orvane;
using namespace Orvane::Data;

namespace {

constexpr uint32_t Piece = 600000200, Chip = 600001001, Heart = 600001003, Gold = 600000101, Silver = 600000100;
constexpr uint32_t Hero = 10010000, HeroLaw = 10010011, HeroChaos = 10010012, HeroBase = 100100;

// A line with three forms. Its chaos branch stands first.
struct Strengthening : PlayerFixture {
    Strengthening() {
        // The price of a step stands in the row that it leads to: a unit of rarity 3 pays what row
        // 4 asks. What a released unit gives, and the potential costs, stand in the row of its
        // present rarity.
        SetRows(Accessor::CharacterRarelity,
                {{.lvMax = 20, .rarelity = 1},
                 {.lvMax = 30, .rarelity = 2},
                 {.lvMax = 40, .breakItems{{{Silver, 2}, {}, {Gold, 1}}}, .potentialSulmetList{100, 200, 400, 800}, .rarelity = 3},
                 {.lvMax = 50, .needItems{{{Piece, 5}, {Chip, 99}}}, .needSulmet = 1000, .rarelity = 4},
                 {.lvMax = 60, .needSulmet = 1, .rarelity = 5}});
        SetRows(Accessor::CharacterPotentialUp, {{.item = 600000000}, {.item = ItemId::LimitedDoll}, {.item = ItemId::PlatinumDoll}});
        SetRows(Accessor::CharacterAbilityUpItem, {{}, {.needItems{{{Chip, 5}, {}, {Heart, 2}}}, .needSulmet = 700}});
        SetRows(Accessor::Constant, {{CONSTANT::CharacterPotentialUpRequiredUniversalItemNum, 1},
                                     {CONSTANT::CharacterPotentialUpRequiredPlatinumdollNum, 2},
                                     {CONSTANT::TypeBoostLevelUpperLimit, 100}});
        // HeroChaos is the first branch here although its fateBranchType is 2, so code that takes
        // the type for the branch's place gets the wrong form.
        SetRows(Accessor::CharacterBase, {{.uid = HeroBase,
                                           .evoRootCharacterID = Hero,
                                           .biography{{{}, {}, {}, {7}, {8}}},
                                           .evolutionToCharacterId1 = HeroChaos,
                                           .evolutionToCharacterId2 = HeroLaw}});
        SetRows(Accessor::Character,
                {{.uid = Hero, .baseId = HeroBase, .growthId = 1, .abilityUp{1, 1, 1, 1}, .maxRarelity = 5},
                 {.uid = HeroLaw, .baseId = HeroBase, .growthId = 1, .fateBranchType = 1, .maxRarelity = 5, .army = 1},
                 {.uid = HeroChaos, .baseId = HeroBase, .growthId = 1, .fateBranchType = 2, .maxRarelity = 5, .army = 2}});
        // Bonus index 4 belongs to the first branch and 5 to the second, so quest 8 goes with
        // chaos and quest 7 with law.
        SetRows(Accessor::Quest, {{.uid = 7, .targetCharacterBaseId = HeroBase, .biographyBonusIndex = 5},
                                  {.uid = 8, .targetCharacterBaseId = HeroBase, .biographyBonusIndex = 4}});
    }

    // Whatever the record says, the unit is a Hero of at least rarity 3. The pointer returned is
    // the player's own unit, so a change made through it, such as clearing sellLock, is seen by
    // the utilities.
    std::shared_ptr<Character> Own(NwoCharacter record) {
        record.char_id = int32_t(Hero);
        record.rarelity = std::max(record.rarelity, 3);
        player.ApplyOwnCharacterByNetworkCharacterData(record);
        return player.GetOwnCharacter(record.id);
    }
    // Sets the amount and does not add to it: holding 1 and then 2 leaves 2.
    void Hold(uint32_t item, int64_t num) { player.items[item] = std::make_shared<DataItem>(item, num); }

    LocalData& player = LocalData::Instance();
};

}  // namespace

TEST_F(Strengthening, AsksWhatTheNextStepCosts) {
    using namespace StrengthenUtility;
    auto unit = Own({.id = 1, .level = 39, .ability = 1});
    EXPECT_FALSE(CanRarityUpCharacter(unit.get()));
    unit->UpdateLevel(40);
    EXPECT_TRUE(CanRarityUpCharacter(unit.get()));
    auto price = GetRarityUpPrice(*unit);
    ASSERT_TRUE(price);
    // Row 4 also lists 99 of Chip, but a rarity price takes one item. The ability price below
    // takes all that are named and skips the blank between them.
    EXPECT_EQ(std::pair(price->items.size(), price->items[0].num), std::pair(size_t(1), int64_t(5)));  // the first item alone
    Hold(Piece, 5);
    Hold(ItemId::Sulmet, 999);
    EXPECT_TRUE(price->HasItems());
    // The items suffice, but 999 Sulmet is one short of the 1000 in row 4.
    EXPECT_FALSE(price->IsAffordable());
    unit->rarity = 4;
    EXPECT_FALSE(GetRarityUpPrice(*unit));  // the next row names no item
    unit->rarity = 5;
    EXPECT_FALSE(FindNextRarity(*unit));  // its highest

    price = GetAbilityUpPrice(*unit);
    ASSERT_TRUE(price);
    EXPECT_EQ(std::pair(price->items.size(), price->items[1].itemId), std::pair(size_t(2), Heart));
    // Levels 1 to 4 match the four entries of abilityUp. The rest must be refused before they
    // serve as an index, and INT32_MIN would overflow if one were subtracted first.
    for (int32_t none : {0, 5, 6, -1, INT32_MIN}) {
        unit->abilityLevel = none;
        EXPECT_FALSE(GetAbilityUpPrice(*unit)) << none;
    }
    EXPECT_FALSE(CanAbilityUpCharacter(nullptr));
}

TEST_F(Strengthening, RaisesPotentialByASecondUnitOrADoll) {
    using namespace StrengthenUtility;
    auto unit = Own({.id = 1, .potential = 2});
    // The list is read from the present potential on: 2 finds 400, and three steps from there add
    // 400 and 800 and stop, as 4 is the highest.
    EXPECT_EQ(GetPotentialUpSulmet(*unit), 400);
    EXPECT_EQ(GetPotentialUpSulmet(*unit, 3), 1200);  // never beyond the fourth step
    EXPECT_EQ(GetRaisedPotential(0, INT32_MAX), 4);
    Hold(ItemId::Sulmet, 400);
    EXPECT_EQ(FindPotentialUpType(*unit), std::nullopt);
    Hold(ItemId::PlatinumDoll, 1);
    EXPECT_EQ(FindPotentialUpType(*unit), std::nullopt);  // it takes two
    Hold(ItemId::PlatinumDoll, 2);
    // The answer is the way to pay: 2 for platinum dolls, 0 for a second unit of the same
    // character.
    EXPECT_EQ(FindPotentialUpType(*unit), 2);
    // A locked unit may not be used up, so the dolls stay the answer. Once unlocked it comes
    // before them, but no way is open when the Sulmet falls short.
    auto second = Own({.id = 2, .is_lock = true});
    EXPECT_EQ(FindPotentialUpType(*unit), 2);
    second->sellLock = false;
    EXPECT_EQ(FindPotentialUpType(*unit), 0);
    Hold(ItemId::Sulmet, 399);
    EXPECT_EQ(FindPotentialUpType(*unit), std::nullopt);
}

TEST_F(Strengthening, ReleasedUnitsLeaveOneHeapOfEachItem) {
    // The two units of rarity 3 give 2 Silver and 1 Gold each, added up by item. Row 5 has no
    // breakItems, so the third unit adds nothing, and the blank entry makes no heap.
    const auto items = StrengthenUtility::GetReleaseItems({Own({.id = 1}), Own({.id = 2}), Own({.id = 3, .rarelity = 5})});
    ASSERT_EQ(items.size(), 2u);
    EXPECT_EQ(std::pair(items[0].itemId, items[0].num), std::pair(Silver, int64_t(4)));
    EXPECT_EQ(std::pair(items[1].itemId, items[1].num), std::pair(Gold, int64_t(2)));
}

TEST_F(Strengthening, PromotionsOfTheTableAreSentInThousandths) {
    const NwoCharacterPromotion record = CharacterPromotion::MakeRecord(
        {.uid = 3, .baseCharacterPosition{4, -5}, .baseCharacterScale = 1.25f, .evolutionCharacterScale1 = 0.9999f});
    // Scales are multiplied by 1000 and cut, not rounded: 0.9999 becomes 999. Positions go over
    // unchanged.
    EXPECT_EQ(std::tuple(record.base_character_position_y, record.base_character_scale, record.evolution_character_1_scale),
              std::tuple(-5, 1250, 999));
}

TEST_F(Strengthening, KnowsTheFormsOfALine) {
    using namespace FateBranchUtility;
    EXPECT_EQ(CharacterIdToBondType(Hero), Root);
    EXPECT_EQ(CharacterIdToBondType(HeroLaw), SecondBranch);
    EXPECT_EQ(CharacterIdToBondType(0), NoForm);
    // Root has no entry among the branches, so the answer is 0 and not Hero.
    EXPECT_EQ(BondTypeToCharacterId(HeroBase, Root), 0u);
    EXPECT_EQ(GetBiographyQuestId(HeroBase, FirstBranch), 8u);
    EXPECT_EQ(GetBranchCharacterIdFromQuestId(7), HeroLaw);

    EXPECT_TRUE(IsFateBranchCompleted(Hero));
    EXPECT_FALSE(IsFateBranchCompleted(HeroLaw));
    GlobalData::Instance().quest_list = {NwoQuestInfo{.quest_id = int32_t(QUEST::EP2First7), .state = 5}};  // the story opens the hero's
    EXPECT_TRUE(IsFateBranchCompleted(HeroLaw));

    auto unit = Own({.id = 9});
    EXPECT_FALSE(IsInfluenceParty(*unit));
    // The unit is found by its own id, 9, past an empty first party and on the chaos side of the
    // second.
    GlobalData::Instance().party_list = {NwoParty{}, NwoParty{.law = {}, .chaos = {NwoPartyMember{.user_character_id = 9}}}};
    EXPECT_TRUE(IsInfluenceParty(*unit));
}

TEST_F(Strengthening, BoostsEachFormByTheSpheresOfItsType) {
    using namespace FateBranchUtility;
    EXPECT_FALSE(CheckTypeBoost(HeroBase));
    // The limit is 100, so chaos is full and law lacks one level. Spheres for chaos alone
    // therefore change nothing until one for law is held.
    player.ApplyCharacterBase({.character_base_id = int32_t(HeroBase), .boost_level_law = 99, .boost_level_chaos = 100});
    EXPECT_FALSE(CheckTypeBoost(HeroBase));
    Hold(ITEMSPECIAL::TypeSphere_Defence_L, 3);  // for chaos, which needs no more
    EXPECT_FALSE(CheckTypeBoost(HeroBase));
    Hold(ITEMSPECIAL::TypeSphere_Attack_S, 1);
    EXPECT_TRUE(CheckTypeBoost(HeroBase));
    // Counts the spheres of both forms, 3 + 1, even though chaos can use no more.
    EXPECT_EQ(GetFateBranchMaterialNum(HeroBase), 4);
    EXPECT_EQ(GetTypeSphere(FateBranchType::None, true), 0u);

    Character unit(Hero, 1, 3, 0);
    EXPECT_FALSE(GetCharacterSpecialParameter(unit));
    unit.fateBranchTypeBoost.elementGainValue = 3;
    unit.fateBranchTypeBoost.badConditionSuccessRate = 25;
    EXPECT_EQ(GetCharacterSpecialParameter(unit)->value, 3);
    // Values that are zero are passed over, so the index counts those that are set: 0 finds the
    // element gain and 1 the success rate. The rate is kept in tenths, and 25 is shown as 2.5.
    const auto second = GetCharacterSpecialParameter(unit, 1);
    ASSERT_TRUE(second);
    EXPECT_EQ(std::pair(second->messageId, second->value), std::pair(int(MsgId::UICommonTypeBoostBadConditionSuccessRate), 2.5f));
    EXPECT_FALSE(GetCharacterSpecialParameter(unit, 2));
}
