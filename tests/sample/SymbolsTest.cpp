// Symbols on the sample game's server cost and give what the client says, and nothing is paid for twice.
#include "SampleGame.h"
#include "TableRows.h"
#include "core/Format.h"
#include "core/Json.h"
#include "data/ItemUtility.h"
#include "data/LocalData.h"
#include "data/Symbol.h"
#include "data/SymbolUtility.h"
#include "net/api/Symbol.h"
#include "sample/Game.h"
#include "tables/Character.h"
#include "tables/Factor.h"
#include "tables/Item.h"
#include "tables/Symbol.h"

#include <random>

using namespace Orvane;

namespace {

// Sends symbol requests to the sample server through the client's API classes and checks the
// returned codes, the item counts and the symbols that Data::LocalData holds afterwards. The
// fixture furnishes the player before signing in, and the expected counts follow from those
// amounts. Ask carries the requests, while Own and Count read the client's side of the result. The
// random test also reads the server's state and compares the two after each step. The last test
// sends nothing and works on table rows that it replaces itself.
constexpr uint32_t Knife = 200000001, KnifeFragment = 800000001, Blank = 805000000, LanternFragment = 900000001, Sword = 200000002;
// These are ids of single symbols the player owns, not kinds of item like the ones above; Own and
// most requests take them.
constexpr int32_t WornKnife = 4, WornSoul = 5, UnusedKnife = 7;

struct Symbols : testing::Test {
    Symbols() {
        // Has to be set before SignIn below, since the tests count on the gifts as soon as the
        // player is in.
        play.furnish = [](Sample::Player& mia, Sample::Gains& gains) {
            mia.Give(Knife, 20, gains);
            // Twelve are 3 short of what the first raise takes and 2 more than the 10 that making
            // a knife takes.
            mia.Give(KnifeFragment, 12, gains);
            mia.Give(Blank, 100, gains);
        };
        play.SignIn();
    }
    // Returns the server's code, 0 for success. Api cannot be deduced from its nested Request, so
    // callers name it and may then write the request as a plain braced list.
    template <class Api>
    int32_t Ask(typename Api::Request request) {
        Api api;
        api.request = std::move(request);
        return Send(play, api);
    }
    // Empty once the symbol is sold, so whatever is needed from it must be read before.
    std::shared_ptr<Data::Symbol> Own(int32_t id) const { return Data::LocalData::Instance().GetOwnSymbol(id); }
    static int64_t Count(uint32_t item) { return ItemUtility::GetItemCount(item); }

    Play play{{"Loading"}};
};

}  // namespace

TEST_F(Symbols, AreRaisedWithTheBonusesThatWereOffered) {
    const auto knife = Own(UnusedKnife);
    const auto payment = knife->PayFragment();
    EXPECT_EQ(payment.useFragment, 12u);
    EXPECT_EQ(payment.useWildFragment, 3u);
    // Read before the build, which changes both the purse and the knife. The offer is copied for
    // the same reason, as the knife is altered in place.
    const int64_t sulmet = Count(ItemId::Sulmet), cost = knife->GetCostSulmet(1);
    const auto offered = knife->nextOptionBonuses;
    ASSERT_TRUE(offered[0].IsValid() && Own(WornKnife)->nextOptionBonuses[0].IsValid()) << "they are fixed before the build";
    // The second field lets blank fragments fill the gap: 12 of the knife's own and 3 blank ones,
    // which leaves 0 and 97.
    ASSERT_EQ(Ask<ApiSymbolBuild>({UnusedKnife, true, false}), 0);
    EXPECT_EQ(knife->level, 2) << "in place";
    EXPECT_EQ(knife->optionBonus[0].ToStr(), offered[0].ToStr());
    EXPECT_EQ(std::tuple(Count(KnifeFragment), Count(Blank), Count(ItemId::Sulmet)), std::tuple(0, 97, sulmet - cost));
    // Raises without blank ones until level 10 or the first refusal. The body is empty because the
    // request itself raises the knife.
    while (knife->level < 10 && Ask<ApiSymbolBuild>({UnusedKnife, false, false}) == 0) {
    }
    EXPECT_EQ(knife->optionBonus[0].ToStr(), offered[0].ToStr()) << "kept";
    EXPECT_EQ(Ask<ApiSymbolBuild>({UnusedKnife, false, false}), ApiSymbolBuild::ERROR_SHORTAGE_OF_FRAGMENT);
}

TEST_F(Symbols, AreMadeOfTheirOwnFragments) {
    const size_t owned = Data::LocalData::Instance().symbols.Count();
    ASSERT_EQ(Ask<ApiSymbolCreate>({int32_t(Knife)}), 0);
    // Making one takes 10 of the 12, so the second attempt below fails with 2 left, although 100
    // blank ones are there.
    EXPECT_EQ(Count(KnifeFragment), 2);
    EXPECT_EQ(Data::LocalData::Instance().symbols.Count(), owned + 1);
    EXPECT_EQ(Ask<ApiSymbolCreate>({int32_t(Knife)}), ApiSymbolCreate::ERROR_SHORTAGE_OF_FRAGMENT) << "blank ones only raise";
}

TEST_F(Symbols, LeaveWhoeverWearsThem) {
    EXPECT_TRUE(SymbolUtility::GetUsageSymbols().contains(WornKnife));
    EXPECT_NE(Ask<ApiSymbolSale>({{UnusedKnife, UnusedKnife}}), 0) << "one is not paid twice";
    ASSERT_EQ(Ask<ApiSymbolLock>({UnusedKnife, true}), 0);
    // The unlocked knife stands first in the list, so a server that sold one by one would have
    // sold it before meeting the lock.
    EXPECT_EQ(Ask<ApiSymbolSale>({{WornKnife, UnusedKnife}}), ApiSymbolSale::ERROR_LOCK);
    ASSERT_TRUE(Own(WornKnife)) << "all or none";

    const int64_t sulmet = Count(ItemId::Sulmet), fragments = Count(LanternFragment);
    // Both must still be owned here, for neither can be asked once it is gone.
    const uint32_t price = Own(WornKnife)->price, parts = Own(WornSoul)->GetDisassemblyFragmentNum(Own(WornSoul)->level);
    ASSERT_EQ(Ask<ApiSymbolSale>({{WornKnife}}), 0);
    ASSERT_EQ(Ask<ApiSymbolDisassembly>({{WornSoul}}), 0);
    EXPECT_EQ(Count(ItemId::Sulmet), sulmet + price);
    EXPECT_EQ(Count(LanternFragment), fragments + parts);
    EXPECT_FALSE(Own(WornKnife));
    const auto used = SymbolUtility::GetUsageSymbols();
    EXPECT_FALSE(used.contains(WornKnife) || used.contains(WornSoul));
}

// Whatever the player asks for, in whatever order.
TEST_F(Symbols, LeaveClientAndServerOfOneMind) {
    // A fixed seed repeats the same run with the same standard library, so a failing step can be
    // found again.
    std::mt19937 dice(5);
    auto pick = [&](int32_t from, int32_t to) { return std::uniform_int_distribution(from, to)(dice); };
    int done = 0;
    for (int step = 0; step < 150; ++step) {
        // The two may be the same, and a refused request must leave both sides alike just as an
        // accepted one must.
        const int32_t id = pick(1, 26), other = pick(1, 26);
        // Kept as functions so that only the chosen one is sent and draws its further numbers.
        // Item Knife + 1 is Sword.
        const std::array<std::function<int32_t()>, 7> requests{[&] { return Ask<ApiSymbolBuild>({id, pick(0, 1) == 1, false}); },
                                                               [&] { return Ask<ApiSymbolBuild>({other, pick(0, 1) == 1, false}); },
                                                               [&] { return Ask<ApiSymbolCreate>({int32_t(Knife) + pick(0, 1)}); },
                                                               [&] { return Ask<ApiSymbolLock>({id, pick(0, 2) == 0}); },
                                                               [&] { return Ask<ApiSymbolSale>({{id, other}}); },
                                                               [&] { return Ask<ApiSymbolDisassembly>({{id}}); },
                                                               [&] { return Ask<ApiSymbolConfirmed>({{id}}); }};
        const int32_t kind = pick(0, 6);
        SCOPED_TRACE(Format("step {0}: request {1} for {2} and {3}", {step, kind, id, other}));
        done += requests[size_t(kind)]() == 0;

        std::string known = JsonMapper::ToJson(GlobalData::Instance().party_list) +
                            JsonMapper::ToJson(GlobalData::Instance().lend_character_set),
                    kept;
        // Writes each value and a space, flags as 0 or 1, so 7, 2 and true give "7 2 1 ". Client
        // and server must add their fields in the same order.
        auto add = [](std::string& text, auto... values) { ((text += std::to_string(values) + " "), ...); };
        for (const auto& [serverId, own] : Data::LocalData::Instance().symbols)
            add(known, serverId, own->uid, own->level, own->userLock, own->isNew, own->optionBonus[0].value,
                own->nextOptionBonuses[0].value);
        play.server.Change([&](Sample::Game& game) {
            const ApiUserLogin::Replace& mia = game.players.front().state;
            kept = JsonMapper::ToJson(mia.party_list) + JsonMapper::ToJson(mia.lend_character_set);
            // No bonus at all counts as 0, to match the client's first slot when that is empty.
            auto first = [](const List<NwoSymbolOptionBonus>& bonuses) { return bonuses.empty() ? 0 : bonuses[0].value; };
            for (const NwoSymbol& own : mia.symbol_list)
                add(kept, own.user_symbol_id, uint32_t(own.symbol_id), own.level, own.is_lock, own.is_new, first(own.option_bonus_list),
                    first(own.next_option_bonus_list));
            for (const NwoItem& item : mia.item_list) EXPECT_EQ(Count(item.item_id), item.num) << item.item_id;
        });
        // Stops at the first difference, as later steps would only carry it along. The order of
        // the symbols has to agree too.
        ASSERT_EQ(known, kept);
    }
    // Keeps the test from passing on refusals alone.
    EXPECT_GT(done, 30);
}

TEST_F(Symbols, SayWhomTheyAreFor) {
    struct {
        uint8_t category;
        std::array<uint32_t, 16> values;
        std::string_view text;
        // Only the cases of category 1 name an army; the others expect All.
        ArmyId army = ArmyId::All;
    } const cases[] = {{0, {}, "All characters"},
                       {1, {1}, "Law", ArmyId::Law},
                       {1, {3, 0}, "No condition", ArmyId::Neutral},
                       {4, {CHARACTER::EP2_Hero, 0, CHARACTER::Mirela}, "MiaMirela"},
                       {5, {0, 3}, "Air"},
                       {100, {1}, ""}};
    for (const auto& [category, values, text, army] : cases) {
        // The sword's row points to condition 1, which holds the case. Zeros among the values are
        // passed over, wherever they stand, and the unknown category 100 gives an empty text.
        SetRows(Accessor::MatchCondition, {{.uid = 0}, {.uid = 1, .conditions = values, .category = category}});
        SetRows(Accessor::Symbol, {{.uid = Sword, .equipCondition = 1}});
        EXPECT_EQ(SymbolUtility::GetEquipConditionString(Sword), text);
        EXPECT_EQ(SymbolUtility::GetEquipArmyType(Sword), army);
    }
}
