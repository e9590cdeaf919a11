// What costs or gives something outside battles: nothing is lost, nothing counts twice, and nobody gets it for nothing.
#include "core/DateTime.h"
#include "core/Format.h"
#include "data/Character.h"
#include "data/ItemUtility.h"
#include "data/LocalData.h"
#include "data/Symbol.h"
#include "data/Zenbel.h"
#include "engine/Clock.h"
#include "engine/Device.h"
#include "net/api/App.h"
#include "net/api/Character.h"
#include "net/api/Gacha.h"
#include "net/api/Home.h"
#include "net/api/Party.h"
#include "net/api/Shop.h"
#include "net/api/Takeover.h"
#include "net/api/Zenbel.h"
#include "sample/Game.h"
#include "sample/Gifts.h"
#include "sample/Growth.h"
#include "sample/SampleGame.h"
#include "sample/Tables.h"
#include "tables/Character.h"
#include "tables/Item.h"
#include "tables/Quest.h"
#include "tables/Zenbel.h"

using namespace Orvane;

namespace {

// Sends the game's own requests and then compares what the player owns, either in the server's
// game or in the client's session and local data. Ask sends a request built in place and returns
// its error code, where 0 means accepted. Change hands the first player of the server's game to a
// function, and Give and Count are built on it. What Change writes bypasses the requests and their
// rules, so a test that reads the session afterwards logs in first.
struct Possession : SampleGame {
    static constexpr int32_t Hero = 1, Law = 4, Chaos = 5;

    // The type of the request cannot be deduced from a braced list, so the Api is always named.
    // The answer is dropped; a test that needs it sends its own Api object.
    template <class Api>
    int32_t Ask(typename Api::Request request) {
        Api api;
        api.request = std::move(request);
        return Send(api);
    }
    // Nothing is returned, so results leave through variables captured by reference, as in Count.
    template <class Act>
    void Change(Act act) {
        play.server.Change([&](Sample::Game& game) { act(game.players.front()); });
    }
    void Give(uint32_t item, int64_t num) {
        Change([&](Sample::Player& mia) {
            Sample::Gains gains;
            mia.Give(item, num, gains);
        });
    }
    int64_t Count(uint32_t item) {
        int64_t count = 0;
        Change([&](Sample::Player& mia) { count = mia.Count(item); });
        return count;
    }
};

}  // namespace

TEST_F(Possession, WhatPlayersBeginWithIsAsOldAsTheirGame) {
    const Data::LocalData& mia = Data::LocalData::Instance();
    // A creation time left at 0 or taken from a fixed date in the past would fail here.
    for (const auto& [id, unit] : mia.characters) EXPECT_GT(unit->createAt, Sample::Now() - Sample::Day) << unit->uid;
    for (const auto& [id, symbol] : mia.symbols) EXPECT_GT(symbol->createdTime, Sample::Now() - Sample::Day) << symbol->uid;
    for (const auto& [id, zenbel] : mia.zenbels) EXPECT_GT(zenbel->createAt, Sample::Now() - Sample::Day) << zenbel->uid;
}

TEST_F(Possession, TheHeroCannotBeReleased) {
    Change([](Sample::Player& mia) {
        // The hero is taken out of the parties, the profile, the lent characters and the presets,
        // so that being in use there cannot be the reason for the refusal.
        for (NwoParty& party : mia.state.party_list)
            for (List<NwoPartyMember>* side : {&party.law, &party.chaos})
                for (NwoPartyMember& member : *side)
                    if (member.user_character_id == Hero) member = {.number = member.number};
        mia.state.user_profile.avator_character_id = 2;
        mia.state.lend_character_set = {};
        for (NwoFavoriteMorvaCreateSet& preset : mia.state.morva_create_set_list)
            std::ranges::replace(preset.law_character_id_list, Hero, 0);
    });
    EXPECT_NE(Ask<ApiCharacterGoodbye>({{Hero}}), 0);
}

// The answer held its token, and whoever was killed before it came asks again.
TEST_F(Possession, AnAccountSurvivesALostAnswerToItsMove) {
    ApiTakeoverpasswordIssue issue;
    ASSERT_EQ(Send(issue), 0);
    // One password serves all three rounds, and the new device keeps its name. Each round asks for
    // a session id of its own, which the move has to carry.
    for (const char* attempt : {"the answer never comes", "the same device, started again", "long after the password's week"}) {
        SCOPED_TRACE(attempt);
        // The first letter picks the third round, the only one that does not begin with "the". Its
        // thirty days outlast the password.
        if (attempt[0] == 'l') Clock::Advance(30 * Sample::Day);
        ApiTakeoverpasswordCheck check;
        check.request = {"the new device", session.user_data.profile_id, issue.response->replace.password_data.password};
        ASSERT_EQ(Send(check), 0);
        ApiTakeoverpasswordExecute move;
        move.request.new_uuid = "the new device";
        move.request.session_id = check.response->replace.session_id;
        ASSERT_EQ(Send(move), 0);
        EXPECT_FALSE(move.response->replace.token_key.empty());
    }
    // The device that already took the account was let in after the same thirty days; another one
    // is told that the password has expired.
    ApiTakeoverpasswordCheck stranger;  // with an old password
    stranger.request = {"a third device", session.user_data.profile_id, issue.response->replace.password_data.password};
    EXPECT_EQ(Send(stranger), ApiTakeoverpasswordCheck::ERROR_PASSWORD_EXPIRED);
}

// The player goes on from the title, whose request takes the same key.
TEST_F(Possession, ADrawWhoseAnswerWasLostIsPaidForOnce) {
    Give(Sample::FreePoints, 1000);
    // Read after the gift, since the player may have had some before.
    const int64_t gems = Count(Sample::FreePoints);
    // Kept from before the draw, so that it can be put back as if the answer had never brought a
    // new one.
    const std::string key = session.retrans_key;
    std::string sent;
    ApiGachaExecute draw;
    draw.request = {.schedule_id = 20000002,
                    .gacha_id = 3,
                    .gacha_button_id = 2,
                    .is_use_ticket = false,
                    .is_onechance = false,
                    .target_prize_id_list = {},
                    .specify_discharge_id = 0,
                    .count = 10};
    // Keeps the request exactly as it was sent, for the retransmission is built from that text.
    draw.onSending = [&](const std::string& request) { sent = request; };
    ASSERT_EQ(Send(draw), 0);
    session.retrans_key = key;  // it never came
    ApiAppInit title;
    ASSERT_EQ(Send(title), 0);
    ApiGachaExecute again;  // as after the next login
    ASSERT_TRUE(again.SetupRetransmission(sent));
    // The code is not checked, because the price decides: 180 must be gone, not 360.
    Send(again);
    EXPECT_EQ(Count(Sample::FreePoints), gems - 180);
}

TEST_F(Possession, WhoeverIsRestoredIsWholeAndStandsOnce) {
    Change([](Sample::Player& mia) { Sample::OpenFateBranch(mia, Sample::Row(Accessor::Quest, uint32_t(QUEST::EP2First7))); });
    Give(ITEMSPECIAL::TypeSphere_Attack_L, 2);
    const auto branch = [&](int32_t road) { return Ask<ApiCharacterBifurcation>({CHARACTERBASE::EP2_Hero, Hero, road}); };
    // The law form is boosted before the hero takes the chaos road, so there is a boost to bring
    // back later.
    ASSERT_EQ(branch(Law), 0);
    ASSERT_EQ(Ask<ApiCharacterTypeboost>({CHARACTERBASE::EP2_Hero, {{Sample::MakeItem(ITEMSPECIAL::TypeSphere_Attack_L, 2)}}}), 0);
    ASSERT_EQ(branch(Chaos), 0);
    for (size_t party : {0, 1}) {
        ApiPartySet set;
        set.request.party_no = int32_t(party) + 1;
        set.request.side_priority = 1;
        set.request.update_party_info = session.party_list[party];
        auto& chaos = set.request.update_party_info.chaos;
        // Makes room for a first member in an empty side without cutting off a longer one.
        chaos.resize(std::max<size_t>(chaos.size(), 1));
        chaos[0] = {.number = 1, .user_character_id = Hero};
        ASSERT_EQ(Send(set), 0);
    }
    // Only party 1 is restored, which turns the hero back to law. The second party had him on its
    // chaos side and was not asked about, yet he must leave it as well.
    ASSERT_EQ(Ask<ApiPartyRestore>({1}), 0);
    Change([](Sample::Player& mia) {
        const NwoCharacter& hero = mia.state.char_list[0];
        // An ASSERT in a lambda leaves just the lambda, so the lines after the Change would still
        // run.
        ASSERT_EQ(uint32_t(hero.char_id), uint32_t(CHARACTER::EP2_Hero_law));
        EXPECT_EQ(hero.boost_level, 20);
        for (const NwoParty& party : mia.state.party_list)
            EXPECT_EQ(std::ranges::count(party.chaos, Hero, &NwoPartyMember::user_character_id), 0) << party.party_number;
    });
}

// In parties, and for whoever borrows them.
TEST_F(Possession, WhoeverTakesAnotherRoadPutsDownWhatIsMeantForTheLast) {
    constexpr uint32_t Oathkeeper = 200000015;
    constexpr int32_t Root = 6;
    Give(Oathkeeper, 1);
    Change([](Sample::Player& mia) {
        Sample::OpenFateBranch(mia, Sample::Row(Accessor::Quest, uint32_t(QUEST::EP2First7)));
        mia.state.char_list[0].char_id = CHARACTER::EP2_Hero_law;
        // The gift above was the last symbol added, so it stands at the end of the list.
        const int32_t sword = mia.state.symbol_list.back().user_symbol_id;
        mia.state.party_list[0].law[0] = {.number = 1, .user_character_id = Hero, .user_weapon_symbol_id = sword, .restore_info = {}};
        mia.state.lend_character_set.all = NwoLendCharacter{uint32_t(Hero), uint32_t(sword), 0};
    });
    LogIn();
    // The weapon has come through the login, so its absence below is due to the new road.
    ASSERT_NE(session.party_list[0].law[0].user_weapon_symbol_id, 0);
    ASSERT_EQ(Ask<ApiCharacterBifurcation>({CHARACTERBASE::EP2_Hero, Hero, Root}), 0);
    // The hero keeps his place in the party and among the lent characters; just the weapon is put
    // down.
    EXPECT_EQ(session.party_list[0].law[0].user_character_id, Hero);
    EXPECT_EQ(session.party_list[0].law[0].user_weapon_symbol_id, 0);
    EXPECT_EQ(session.lend_character_set.all.user_character_id, uint32_t(Hero));
    EXPECT_EQ(session.lend_character_set.all.user_weapon_symbol_id, 0u);
}

TEST_F(Possession, PartiesFollowTheRulesOfTheirScreen) {
    constexpr int32_t Soul = 99;
    Change([](Sample::Player& mia) {
        mia.state.char_list[0].char_id = CHARACTER::EP2_Hero_law;
        NwoSymbol& soul = mia.state.symbol_list.emplace_back();
        soul.user_symbol_id = Soul;
        soul.symbol_id = 300000002;
    });
    // Both members are taken by value so that their numbers can be filled in here. The rest of the
    // second party stays as the session has it.
    const auto set = [&](NwoPartyMember law, NwoPartyMember chaos) {
        ApiPartySet api;
        api.request.party_no = 2;
        api.request.side_priority = law.number = chaos.number = 1;
        api.request.update_party_info = session.party_list[1];
        api.request.update_party_info.law = {{law}};
        api.request.update_party_info.chaos = {{chaos}};
        return Send(api);
    };
    // The accepted case comes first: it shows that the refusals below are due to the wrong slot
    // and the wrong side, not to the rest of the request.
    EXPECT_EQ(set({.user_character_id = Hero, .user_soul_symbol_id = Soul}, {}), 0);
    EXPECT_NE(set({.user_character_id = Hero, .user_weapon_symbol_id = Soul}, {}), 0);
    EXPECT_NE(set({}, {.user_character_id = Hero}), 0);
}

TEST_F(Possession, APaymentCountsForOneAccount) {
    const std::string payment = R"({"orderId":"7","productId":"orvane.gems.pouch"})";
    // The signature is made from the payment's text, and both accounts hand in the very same
    // receipt.
    const ApiShopAfterpurchasegoogleplay::Request receipt{0, payment, Device::Store::Sign(payment), 0};
    Ask<ApiShopAfterpurchasegoogleplay>(receipt);
    EXPECT_EQ(ItemUtility::GetCostCashCurrency(), 90);
    play.SignIn("Eve");
    Ask<ApiShopAfterpurchasegoogleplay>(receipt);
    // Eve is signed in now, so this is her balance; the code of her request does not matter.
    EXPECT_EQ(ItemUtility::GetCostCashCurrency(), 0);
}

TEST_F(Possession, RaidStaminaCostsWhatItShould) {
    constexpr int32_t ByItem = 1;
    // Adding the negative of what is there leaves exactly 0.
    Change([](Sample::Player& mia) { mia.AddRaidStamina(-mia.GetRaidStamina()); });
    EXPECT_NE(Ask<ApiUserRaidstaminarecovery>({ByItem, ITEMNUMERIC::Sulmet}), 0);
    // Emptied again, so that the 1 at the end can only come from the item.
    Change([](Sample::Player& mia) { mia.AddRaidStamina(-mia.GetRaidStamina()); });
    Give(ITEMCONSUMABLE::RaidStaminaHeal, 1);
    EXPECT_EQ(Ask<ApiUserRaidstaminarecovery>({ByItem, ITEMCONSUMABLE::RaidStaminaHeal}), 0);
    Change([](Sample::Player& mia) { EXPECT_EQ(mia.GetRaidStamina(), 1); });
}

TEST_F(Possession, LessonsGiveOnce) {
    const int64_t gummies = Count(ITEMSPECIAL::ZenbelGummy0);
    // The codes are ignored, for a repeated lesson may be refused or accepted as long as the count
    // stays the same.
    for (uint32_t step : {ZENBELTUTORIAL::None, ZENBELTUTORIAL::Start}) Ask<ApiZenbelTutorialprogress>({step});
    EXPECT_EQ(Count(ITEMSPECIAL::ZenbelGummy0), gummies);

    size_t units = 0;
    Change([&](Sample::Player& mia) { units = mia.state.char_list.size(); });
    Ask<ApiGachaTutorialep2>({});
    Change([&](Sample::Player& mia) { EXPECT_EQ(mia.state.char_list.size(), units); });
}

// Every thirtieth login, and on their birthday.
TEST_F(Possession, SomeDaysAreSpecial) {
    // Moves the clock by whole days and runs the login greetings directly, without a request. The
    // list is emptied first, so what is found belongs to this login.
    const auto logIn = [&](int64_t day) {
        Clock::Advance(double(day * Sample::Day));
        std::string special;
        play.server.Change([&](Sample::Game& game) {
            Sample::Player& mia = game.players.front();
            mia.state.login_bonus_list = {};
            for (const auto& greet : game.atLogin) greet(mia);
            for (const NwoLoginBonus& bonus : mia.state.login_bonus_list)
                if (bonus.bonus_type == 6) special += bonus.anniversary_flag ? "anniversary" : "birthday";
        });
        return special;
    };
    std::string special;
    for (int login = 1; login <= 31; ++login) special += logIn(1) + ".";
    // Each login adds a dot: 29 plain ones, then "anniversary." for the thirtieth and one more dot
    // for the thirty-first.
    EXPECT_EQ(special, std::string(29, '.') + "anniversary..");
    Change([](Sample::Player& mia) {
        // With the birthday two days ahead, the first login must stay silent and the second must
        // greet.
        const DateTime birthday{Sample::Now() + 2 * Sample::Day};
        mia.state.user_profile.birth_month = birthday.Month();
        mia.state.user_profile.birth_day = birthday.Day();
    });
    EXPECT_EQ(logIn(1), "");
    EXPECT_EQ(logIn(1), "birthday");
    Change([](Sample::Player& mia) {
        EXPECT_EQ(mia.state.user_data.birth_day, DateTime{Sample::Now()}.Day()) << "whoever stands at home congratulates, too";
    });
    // No day has passed, so this is a second login on the birthday itself.
    EXPECT_EQ(logIn(0), "") << "once a year";
}

// On each day that the pass lasts.
TEST_F(Possession, APassBringsSomethingDaily) {
    constexpr int32_t PassBonus = 100;
    Change([](Sample::Player& mia) { Sample::ExtendPass(mia, 2); });
    std::string days;
    for (int day = 1; day <= 3; ++day) {
        Clock::Advance(double(Sample::Day));
        play.server.Change([&](Sample::Game& game) {
            Sample::Player& mia = game.players.front();
            mia.state.login_bonus_list = {};
            for (const auto& greet : game.atLogin) greet(mia);
            days += std::ranges::count(mia.state.login_bonus_list, PassBonus, &NwoLoginBonus::bonus_type) ? "+" : "-";
        });
    }
    // A pass of two days gives at the login after one day, but no longer at the one after exactly
    // two.
    EXPECT_EQ(days, "+--");
}

// After a month ahead.
TEST_F(Possession, AClockSetRightTakesNothing) {
    const int64_t now = Clock::UnixSeconds();
    // Days are counted from the fixed start, not from the last call, so the clock can also go
    // back.
    const auto getsGift = [&](int64_t day) {
        Clock::StopAt(now + day * 86400);
        bool isGiven = false;
        play.server.Change([&](Sample::Game& game) {
            Sample::Player& mia = game.players.front();
            mia.state.login_bonus_list = {};
            for (const auto& greet : game.atLogin) greet(mia);
            isGiven = !mia.state.login_bonus_list.empty();
        });
        return isGiven;
    };
    EXPECT_TRUE(getsGift(1));
    EXPECT_TRUE(getsGift(30));
    // Below its full value on day 30, the stamina has a recovery that began in what is about to
    // become the future.
    Change([](Sample::Player& mia) { mia.AddStamina(-1); });
    // The clock goes back by 28 days. Stamina reckoned from that negative span must not fall below
    // 0, and whether a gift comes is left open.
    getsGift(2);
    Change([](Sample::Player& mia) { EXPECT_GE(mia.GetStamina(), 0); });
    // Day 30 has had its gift already, but that must not block the days before it until the clock
    // catches up.
    EXPECT_TRUE(getsGift(3));
}
