// Characters grow on the sample game's server as the client's own rules say.
#include "sample/Growth.h"
#include "SampleGame.h"
#include "core/Format.h"
#include "core/Json.h"
#include "data/Character.h"
#include "data/FateBranchUtility.h"
#include "data/ItemUtility.h"
#include "data/LocalData.h"
#include "net/api/Character.h"
#include "sample/Deeds.h"
#include "sample/Game.h"
#include "sample/Tables.h"
#include "screens/growth/StrengthenModel.h"
#include "screens/growth/TypeBoostPlan.h"
#include "tables/Achievement.h"
#include "tables/Character.h"
#include "tables/Item.h"
#include "tables/Quest.h"

#include <random>

using namespace Orvane;
using enum Strengthening;

namespace {

// Sends each way of growing to the server and holds the outcome against what the client foretold.
// Raise goes through the model of the growth screen and compares price and preview, while Ask
// sends a bare request, so that the server has to refuse what the screen would not offer. Where a
// test writes into the server's state and then reads the client's, it logs in between. The last
// test mixes all requests at random and compares both sides after each one.
constexpr uint32_t SecondTamsin = 2110000300, GaleChip = 600001007, SilverKeepsake = 600000100;
constexpr int32_t Hero = 1, Tamsin = 2, Spare = 9;  // the last one is a second Tamsin, whom no party needs

struct Growth : testing::Test {
    // Gives just enough for the tests: five of each material, so that one Ability step can use up
    // the chips, and coins for the prices. The first character gets more experience than its
    // rarity can take, because only at its highest level can it rise in rarity.
    Growth() {
        play.furnish = [](Sample::Player& mia, Sample::Gains& gains) {
            for (uint32_t item : {uint32_t(ITEMSTACK::StarScroll), GaleChip, uint32_t(ITEMSPECIAL::TypeSphere_Attack_L)})
                mia.Give(item, 5, gains);
            mia.Give(Sample::Coins, 50000, gains);
            mia.Give(SecondTamsin, 2, gains);
            mia.AddExperience(mia.state.char_list[0], 1'000'000);  // up to what its rarity allows
        };
        play.SignIn();
    }
    // Empty when the player does not have this character, or no longer has it.
    std::shared_ptr<Data::Character> Own(int32_t id) const { return Data::LocalData::Instance().GetOwnCharacter(id); }

    // Expects the price and the outcome that were announced.
    void Raise(Strengthening kind, int32_t id, const std::function<void()>& choose = {}) {
        // The character is set before choose runs, so that books and materials are chosen for this
        // one.
        model.ChangeCharacter(Own(id).get());
        if (choose) choose();
        // Count, price and preview must be read before Send, which changes all three.
        const int64_t before = ItemUtility::GetItemCount(ItemId::Sulmet), cost = model.GetCost(kind);
        const auto expected = model.GetPreview(kind);
        bool isDone = false;
        model.Send(kind, [&] { isDone = true; });
        EXPECT_TRUE(play.Until([&] { return isDone; }));
        EXPECT_GT(cost, 0);
        EXPECT_EQ(before - ItemUtility::GetItemCount(ItemId::Sulmet), cost);
        // Takes the character anew, or the comparison would see its values from before the answer.
        model.Renew();
        const auto values = [](const Data::Character& unit) { return std::array{unit.rarity, unit.potential, unit.abilityLevel}; };
        EXPECT_EQ(values(*model.unit), values(*expected));
        EXPECT_GE(model.unit->level, expected->level);  // a lesson may go very well
    }
    // Returns the server's code, where 0 means done. No check of the client's stands before it.
    template <class Api>
    int32_t Ask(typename Api::Request request) {
        Api api;
        api.request = std::move(request);
        return Send(play, api);
    }

    // Made before the model and destroyed after it, by the order of the members.
    Play play{{"Loading"}};
    StrengthenModel model;
};

}  // namespace

TEST_F(Growth, CostsWhatTheClientSays) {
    // Three of the first kind of book.
    Raise(Level, Tamsin, [&] { model.books.Change(0, 3); });
    EXPECT_GT(model.unit->level, 5);
    Raise(Ability, Tamsin);
    // All five chips went into this one step, which is why the same request is refused further
    // down.
    EXPECT_EQ(ItemUtility::GetItemCount(GaleChip), 0);
    Raise(Rarity, Hero);
    EXPECT_EQ(model.unit->rarity, 4);
    // The spare copy is the material, so that the Tamsin of the party grows and stays.
    Raise(Potential, Tamsin, [&] { model.SetPotentialMaterial({.character = Own(Spare)}); });
    EXPECT_EQ(model.unit->potential, 1);

    // Three refusals follow, and none of them may cost anything.
    const int64_t left = ItemUtility::GetItemCount(ItemId::Sulmet);
    EXPECT_NE(Ask<ApiCharacterAbilityup>({Tamsin}), 0) << "there are no shards";
    EXPECT_NE(Ask<ApiCharacterRarelityup>({Hero}), 0) << "it can rise further first";
    EXPECT_NE(Ask<ApiCharacterLevelup>({Tamsin}), 0) << "by nothing";
    EXPECT_EQ(ItemUtility::GetItemCount(ItemId::Sulmet), left);
}

TEST_F(Growth, SaysWhatIsMissingWithoutAnOrder) {
    model.ChangeCharacter(Own(Hero).get());
    // One coin short of the price, the closest case that must fail.
    Data::LocalData::Instance().items[ItemId::Sulmet]->num = model.GetCost(Rarity) - 1;
    // Drops the requests made so far, so that the check below sees only what this Send would
    // cause.
    play.server.TakeRequests();
    model.Send(Rarity, [] { ADD_FAILURE() << "it has not been paid"; });
    play.Sees("You do not have enough Sulmet.");
    EXPECT_TRUE(play.server.TakeRequests().empty());
    EXPECT_TRUE(model.isCanPlay);
}

// Also when the first one has chosen a road long before.
TEST_F(Growth, ASecondCopyBringsADestinyBonus) {
    constexpr uint32_t SecondRerirav = 2110000100;
    constexpr int32_t Law = 901, Waits = 1;
    play.server.Change([](Sample::Game& game) {
        Sample::Player& mia = game.players.front();
        // The first copy is put straight into the list in its Law form, as if its road had been
        // taken long ago. Only the second one comes by Give, whose work is being tested.
        mia.state.char_list.push_back({.id = Law, .char_id = int32_t(CHARACTER::Rerirav_law), .rarelity = 3, .level = 1});
        Sample::Gains unseen;
        mia.Give(SecondRerirav, 1, unseen);
    });
    play.LogIn();
    EXPECT_EQ(Own(Law)->destinyBonusStatus, Waits);
}

// Those had begun none when a second copy came late, and went on with what had ended.
TEST_F(Growth, GamesOfBeforeGetTheirDestinies) {
    constexpr int32_t Law = 901, Root = 902, Line = 100001, Waits = 1, HasBeen = 3;
    play.server.Change([&](Sample::Game& game) {
        Sample::Player& mia = game.players.front();
        // Both copies are written past Give, so no bonus has begun for them. The login has to make
        // up for it, and the first check expects it to wait for the player.
        for (const auto& [id, kind] : {std::pair{Law, CHARACTER::Rerirav_law}, {Root, CHARACTER::Rerirav}})
            mia.state.char_list.push_back({.id = id, .char_id = int32_t(kind), .rarelity = 3, .level = 1});
        Sample::FindLine(mia, Line);
    });
    play.LogIn();
    EXPECT_EQ(Own(Law)->destinyBonusStatus, Waits);
    play.server.Change([](Sample::Game& game) {
        Sample::Player& mia = game.players.front();
        // Now the other way round: the second copy is gone, but the line is still marked as having
        // had its bonus. After the login none may be in force.
        std::erase_if(mia.state.char_list, [](const NwoCharacter& unit) { return unit.id == Root; });
        Sample::FindLine(mia, Line).destiny_bonus_status = HasBeen;
    });
    play.LogIn();
    EXPECT_FALSE(Own(Law)->destinyBonus.isEnabled);
}

TEST_F(Growth, KeepsWhoIsLockedOrNeeded) {
    // One character who is needed is enough to refuse the whole request. Spare is still there
    // afterwards, as the next steps show.
    EXPECT_EQ(Ask<ApiCharacterGoodbye>({{{Spare, Tamsin}}}), ApiCharacterGoodbye::ERROR_FAVORITE);
    ASSERT_EQ(Ask<ApiCharacterChangelock>({Spare}), 0);
    EXPECT_TRUE(Own(Spare)->sellLock);
    EXPECT_EQ(Ask<ApiCharacterGoodbye>({{Spare}}), ApiCharacterGoodbye::ERROR_FAVORITE);
    // The same request locks and unlocks: the first call locked Spare, and this one frees it.
    ASSERT_EQ(Ask<ApiCharacterChangelock>({Spare}), 0);
    ASSERT_EQ(Ask<ApiCharacterGoodbye>({{Spare}}), 0);
    EXPECT_FALSE(Own(Spare));
    // The reward is counted before the second farewell, which must fail because the character is
    // gone.
    EXPECT_EQ(ItemUtility::GetItemCount(SilverKeepsake), 2);
    EXPECT_NE(Ask<ApiCharacterGoodbye>({{Spare}}), 0);
}

TEST_F(Growth, BranchesWhenTheStoryAllowsIt) {
    const ApiCharacterBifurcation::Request towardsLaw{CHARACTERBASE::EP2_Hero, Hero, QUESTENUMERATION::BiographyBonusFateBranch1};
    // Refused at first, then the story is opened on the server, and the very same request goes
    // through.
    EXPECT_EQ(Ask<ApiCharacterBifurcation>(towardsLaw), ApiCharacterBifurcation::ERROR_RELEASE);
    play.server.Change(
        [](Sample::Game& game) { Sample::OpenFateBranch(game.players.front(), Sample::Row(Accessor::Quest, uint32_t(QUEST::EP2First7))); });
    // Asks the server how many characters count as known. The hero gets a new uid by branching,
    // but must not count as somebody new.
    const auto countKnown = [this] {
        int64_t known = 0;
        play.server.Change(
            [&](Sample::Game& game) { known = Sample::GetProgress(game.players.front(), ACHIEVEMENTCATEGORY::CharacterKnown, 0, 0); });
        return known;
    };
    const int64_t known = countKnown();
    ASSERT_EQ(Ask<ApiCharacterBifurcation>(towardsLaw), 0);
    EXPECT_EQ(Own(Hero)->uid, uint32_t(CHARACTER::EP2_Hero_law));
    EXPECT_EQ(countKnown(), known) << "the player has met nobody";

    const auto spheres = [](int64_t num) {
        return ApiCharacterTypeboost::Request{CHARACTERBASE::EP2_Hero, {{Sample::MakeItem(ITEMSPECIAL::TypeSphere_Attack_L, num)}}};
    };
    EXPECT_NE(Ask<ApiCharacterTypeboost>(spheres(6)), 0) << "there are five";
    // Kept as a copy, since the boost replaces the character's values.
    const auto strength = Own(Hero)->strengthValueList;
    ASSERT_EQ(Ask<ApiCharacterTypeboost>(spheres(2)), 0);
    EXPECT_GT(Own(Hero)->strengthValueList.at(0), strength.at(0));
    // Two spheres give 20 levels, ten each, and leave three of the five.
    EXPECT_EQ(Own(Hero)->fateBranchTypeBoostLevel, 20);
    EXPECT_GT(Own(Hero)->fateBranchTypeBoost.attack, 0);
    EXPECT_EQ(ItemUtility::GetItemCount(ITEMSPECIAL::TypeSphere_Attack_L), 3);
}

TEST_F(Growth, ABoostIsForAllOfTheLine) {
    constexpr uint32_t Rerirav = 2110000100, Line = 100001;
    play.server.Change([&](Sample::Game& game) {
        Sample::Gains gains;
        // The line has its level before the copy arrives. The new unit must start with 50 and not
        // with 0.
        Sample::FindLine(game.players.front(), Line).boost_level_neutral = 50;
        game.players.front().Give(Rerirav, 1, gains);
        EXPECT_EQ(gains.units.at(0).boost_level, 50);
    });
}

// It begins, rises and ends by the very deed of which the player sees the outcome first.
TEST_F(Growth, TellsWhatBecomesOfADestinyBonus) {
    constexpr int32_t Line = 100001, Law = 901, Chaos = 902, Root = 903;
    play.server.Change([&](Sample::Game& game) {
        Sample::Player& mia = game.players.front();
        // Three of one line, a Law, a Chaos and an unbranched one. Comparing id with Chaos gives
        // that one a potential of 1 and the others 0.
        for (const auto& [id, kind] :
             {std::pair{Law, CHARACTER::Rerirav_law}, {Chaos, CHARACTER::Rerirav_chaos}, {Root, CHARACTER::Rerirav}})
            mia.state.char_list.push_back({.id = id, .char_id = int32_t(kind), .rarelity = 3, .level = 1, .potential = id == Chaos});
        Sample::UpdateDestiny(mia, Line, true);
        std::ranges::find(mia.state.character_base_list, Line, &NwoCharacterBase::character_base_id)->evolution = 1;
    });
    play.LogIn();
    const auto values = [](const Data::Character& unit) {
        return std::tuple(unit.destinyBonus.isEnabled, unit.destinyBonusLevel, unit.characterHp(), unit.characterAttack(),
                          unit.characterDefence(), unit.characterAgility());
    };
    TypeBoostPlan plan;
    // Sends Chaos down the given road and compares it with the form foretold before the request.
    // Returns the status of the bonus, where 0 reads as none.
    const auto takeRoad = [&](int form) {
        plan.Choose(*Own(Chaos));
        const auto foretold = plan.GetForm(form).unit;
        EXPECT_EQ(Ask<ApiCharacterBifurcation>({Line, Chaos, int32_t(FateBranchUtility::CharacterIdToBondType(foretold->uid))}), 0);
        EXPECT_EQ(values(*Own(Chaos)), values(*foretold));
        return Own(Chaos)->destinyBonusStatus;
    };
    // Spends the material on Law and compares it with the preview in the same way. Returns the
    // level of the bonus.
    const auto raise = [&](int32_t material) {
        model.ChangeCharacter(Own(Law).get());
        model.SetPotentialMaterial({.character = Own(material)});
        const auto foretold = model.GetPreview(Potential);
        EXPECT_EQ(Ask<ApiCharacterPotentialup>({.target_user_character_id = Law, .material_user_character_id = material}), 0);
        EXPECT_EQ(values(*Own(Law)), values(*foretold));
        return Own(Law)->destinyBonusLevel;
    };
    // The steps build on each other. Root is spent and the bonus stands at 2. When Chaos turns to
    // Law too, it ends, and as Neutral it begins again. Last, Chaos itself is spent, and with
    // nobody left beside Law the level is 0.
    EXPECT_EQ(raise(Root), 2);
    EXPECT_FALSE(takeRoad(TypeBoostPlan::Law));
    EXPECT_TRUE(takeRoad(TypeBoostPlan::Neutral));
    EXPECT_EQ(raise(Chaos), 0);
    EXPECT_FALSE(Own(Law)->destinyBonus.isEnabled);
}

TEST_F(Growth, SpheresOfARefusedBoostStayChosen) {
    // Each form has two entries in the list of spheres, and the + 1 picks its second, the large
    // one.
    constexpr size_t LargeOne = TypeBoostPlan::Law * 2 + 1;
    // Five below the top: one large sphere gives ten, and 95 + 10 is cut to 100, which is what
    // isTooMuch reports. A second one is therefore not taken.
    Data::LocalData::Instance().characterBases[CHARACTERBASE::EP2_Hero]->boost_level_law = 95;
    TypeBoostPlan plan;
    plan.Choose(*Own(Hero));
    EXPECT_EQ(plan.spheres.Change(LargeOne, 2), 1) << "a second one is of no use";
    const auto [boosted, level, isTooMuch] = plan.GetBoosted(TypeBoostPlan::Law);
    EXPECT_EQ(std::pair(level, isTooMuch), std::pair(100, true));
    EXPECT_GT(boosted->characterAttack(), plan.GetForm(TypeBoostPlan::Law).unit->characterAttack());
    EXPECT_EQ(plan.GetBoosted(TypeBoostPlan::Chaos).level, 0);
    EXPECT_EQ(JsonMapper::ToJson(plan.spheres.ToRecords()),
              R"([{"category":14,"item_id":1400000202,"num":1,"parameter":0,"drop_type":0}])");

    // Replaces the server's handling of this request, so that it is refused whatever it contains.
    play.server.Change([](Sample::Game& game) {
        game.On<ApiCharacterTypeboost>(
            [](Sample::Player*, const ApiCharacterTypeboost::Request&, ApiCharacterTypeboost::Response&) { throw Sample::Refusal{1}; });
    });
    plan.Send([] { ADD_FAILURE() << "it has been refused"; });
    // A refusal does not call the callback, so the test waits until the request is no longer
    // pending. Only then does the count show that the sphere stayed chosen.
    EXPECT_TRUE(play.Until([] { return !Global::networkManager().HasRequestApi<ApiCharacterTypeboost>(); }));
    EXPECT_EQ(plan.spheres.Count(), 1);
}

// Whatever the player asks for, in whatever order.
TEST_F(Growth, LeavesClientAndServerOfOneMind) {
    // A fixed seed, so that a failure comes again at the same step.
    std::mt19937 dice(7);
    auto pick = [&](int32_t from, int32_t to) { return std::uniform_int_distribution(from, to)(dice); };
    int done = 0;
    play.server.Change(
        [](Sample::Game& game) { Sample::OpenFateBranch(game.players.front(), Sample::Row(Accessor::Quest, uint32_t(QUEST::EP2First7))); });
    for (int step = 0; step < 150; ++step) {
        // The ids reach beyond the characters that exist, and other may be 0, so refusals are part
        // of the play. They too must leave both sides alike.
        const int32_t id = pick(1, 10), other = pick(0, 10);
        const auto unit = Own(id);
        // The place in this array is the number that the trace below reports as the request. Where
        // the character is missing, requests for a line are sent with 0.
        const std::array<std::function<int32_t()>, 8> requests{
            [&] {
                model.ChangeCharacter(unit.get());
                model.books.Change(size_t(pick(0, 1)), pick(1, 2));
                return Ask<ApiCharacterLevelup>({id, model.books.ToRecords()});
            },
            [&] { return Ask<ApiCharacterAbilityup>({id}); },
            [&] { return Ask<ApiCharacterRarelityup>({id}); },
            [&] { return Ask<ApiCharacterPotentialup>({id, other, pick(0, 2)}); },
            [&] { return Ask<ApiCharacterGoodbye>({{{id, other}}}); },
            [&] { return Ask<ApiCharacterChangelock>({id}); },
            [&] { return Ask<ApiCharacterBifurcation>({unit ? int32_t(unit->baseId()) : 0, id, pick(4, 6)}); },
            [&] {
                return Ask<ApiCharacterTypeboost>(
                    {unit ? int32_t(unit->baseId()) : 0, {{Sample::MakeItem(ITEMSPECIAL::TypeSphere_Attack_L, 1)}}});
            }};
        const size_t kind = size_t(pick(0, 7));
        SCOPED_TRACE(Format("step {0}: request {1} for {2} and {3}", {step, int32_t(kind), id, other}));
        // Adds 1 for each request that the server has granted.
        done += requests[kind]() == 0;

        // The client's state goes into known and the server's into kept. They are compared as
        // plain text, so fields, characters and lines must be added to both in the same order; a
        // new field belongs in both lists.
        std::string known, kept;
        auto add = [](std::string& text, auto... values) { ((text += std::to_string(values) + " "), ...); };
        for (const auto& [serverId, own] : Data::LocalData::Instance().characters)
            add(known, serverId, own->uid, own->level, own->characterTotalExp, own->rarity, own->potential, own->abilityLevel,
                own->fateBranchTypeBoostLevel, own->sellLock);
        known += JsonMapper::ToJson(GlobalData::Instance().party_list);
        play.server.Change([&](Sample::Game& game) {
            const Sample::Player& mia = game.players.front();
            for (const NwoCharacter& own : mia.state.char_list)
                add(kept, own.id, uint32_t(own.char_id), own.level, own.total_exp, own.rarelity, own.potential, own.ability,
                    own.boost_level, own.is_lock);
            kept += JsonMapper::ToJson(mia.state.party_list);
            for (const NwoCharacterBase& line : mia.state.character_base_list) {
                known += JsonMapper::ToJson(*Data::LocalData::Instance().characterBases[line.character_base_id]);
                kept += JsonMapper::ToJson(line);
            }
            // Runs over the server's items and asks the client for each, so a wrong count is
            // reported with its item.
            for (const NwoItem& item : mia.state.item_list) EXPECT_EQ(ItemUtility::GetItemCount(item.item_id), item.num) << item.item_id;
        });
        // Stops at the first difference, since every later step would only repeat it.
        ASSERT_EQ(known, kept);
    }
    // Keeps the test from passing on refusals alone: of 150 requests more than 30 must have been
    // granted.
    EXPECT_GT(done, 30);
}
