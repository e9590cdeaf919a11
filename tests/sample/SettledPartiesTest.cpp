/*
 * Sends login, tutorial, party and goodbye requests to a sample server and checks who stands in
 * the player's parties and which symbols they carry. The two fixtures differ only in the Beginning
 * they hand to SampleGame. A test reads either the response to its request or the lists in
 * session. Where a state has to be made by hand, play.server.Change edits the player on the
 * server, and a LogIn or a request must follow before its effect can be checked.
 */
#include "SampleGame.h"
#include "data/Enumerations.h"
#include "data/LocalData.h"
#include "data/Party.h"
#include "data/Symbol.h"
#include "data/SymbolUtility.h"
#include "net/api/Character.h"
#include "net/api/Gacha.h"
#include "net/api/Party.h"
#include "sample/Game.h"
#include "tables/Character.h"
#include "tables/System.h"

using namespace Orvane;

namespace {

struct SettledParties : SampleGame {
    SettledParties() : SampleGame(Sample::Server::Beginning::Veteran) {}
};

// The tutorial forms a first party of whoever has come, without any symbols.
TEST_F(SettledParties, OutliveTheTutorial) {
    const NwoParty first = session.party_list.at(0);
    // If this were 0, a weapon kept and a weapon taken off would look alike in the two checks at
    // the end.
    ASSERT_NE(first.law.at(0).user_weapon_symbol_id, 0);
    ApiGachaTutorialep2 companion;
    companion.request.specify_discharge_id = CHARACTER::Corvessin;
    ASSERT_EQ(Send(companion), 0);
    EXPECT_EQ(companion.response->insert.character_list.at(0).char_id, CHARACTER::Corvessin);

    auto set = [&](bool isArmed) {
        ApiPartySet api;
        api.request.party_no = api.request.side_priority = 1;
        api.request.update_party_info = first;
        for (auto* side : {&api.request.update_party_info.law, &api.request.update_party_info.chaos})
            for (NwoPartyMember& member : *side)
                if (!isArmed) member.user_weapon_symbol_id = member.user_soul_symbol_id = 0;
        EXPECT_EQ(Send(api), 0);
        return api.response->update.party_info.law.at(0).user_weapon_symbol_id;
    };
    // The same request goes out twice with all symbol ids at 0. The first after the tutorial must
    // give the old weapon back, the second must store the 0 as sent, so the order of these two
    // lines matters.
    EXPECT_EQ(set(false), first.law.at(0).user_weapon_symbol_id);
    EXPECT_EQ(set(false), 0);  // later it is the player's own wish
}

// In the league, whoever defends does not attack.
TEST_F(SettledParties, HaveNobodyInCommon) {
    // Uniqueness goes by baseId, not by char_id: two units with different char_id but the same
    // baseId make insert report false, and the check fails.
    std::set<uint32_t> lines;
    for (const NwoCharacter& unit : session.char_list)
        EXPECT_TRUE(lines.insert(RowOrEmpty(Accessor::Character, uint32_t(unit.char_id)).baseId).second) << unit.char_id;
}

TEST_F(SettledParties, LendSomebodyOfEachElement) {
    const NwoLendCharacterSet& lent = session.lend_character_set;
    for (const auto& [element, place] :
         {std::pair(Element::Fire, &lent.fire), {Element::Water, &lent.water}, {Element::Air, &lent.air}, {Element::Earth, &lent.earth}}) {
        // The lent id names one of the player's own units, so the element takes two steps: from id
        // to unit, then from its char_id to the table row.
        const auto unit = std::ranges::find(session.char_list, int32_t(place->user_character_id), &NwoCharacter::id);
        ASSERT_NE(unit, session.char_list.end());
        EXPECT_EQ(Element(RowOrEmpty(Accessor::Character, uint32_t(unit->char_id)).element), element) << unit->char_id;
    }
}

TEST_F(SettledParties, BecomeAMorvaFromTheirOwnSides) {
    const NwoFavoriteMorvaCreateSet& preset = session.favorite_morva_create_set_list.at(0);
    for (const auto& [side, ids] :
         {std::pair(ArmyId::Law, preset.law_character_id_list), {ArmyId::Chaos, preset.chaos_character_id_list}}) {
        // Without this an empty list would pass, as the loop below would have nothing to check.
        EXPECT_EQ(ids.size(), 4u);
        for (int32_t id : ids) {
            const auto unit = std::ranges::find(session.char_list, id, &NwoCharacter::id);
            ASSERT_NE(unit, session.char_list.end());
            const auto army = ArmyId(RowOrEmpty(Accessor::Character, uint32_t(unit->char_id)).army);
            EXPECT_TRUE(army == ArmyId::Neutral || army == side) << unit->char_id;
        }
    }
}

struct Newcomers : SampleGame {
    Newcomers() : SampleGame(Sample::Server::Beginning::New) {}
};

TEST_F(Newcomers, KeepTheirWeapons) {
    const NwoParty first = session.party_list.at(0);
    ApiGachaTutorialep2 companion;
    ASSERT_EQ(Send(companion), 0);
    ApiPartySet api;
    api.request.party_no = 1;
    api.request.side_priority = 2;
    NwoParty& formed = api.request.update_party_info = first;
    // Law's first unit moves to the first place of Chaos and leaves 0 behind. If first had weapon
    // 11 on Law and 12 on Chaos, both go out as 0, and the answer must hold 11 on Chaos and 12 on
    // Law: the weapon follows its bearer, and the other one fills the gap.
    formed.chaos.at(0).user_character_id = std::exchange(formed.law.at(0).user_character_id, 0);
    for (auto* side : {&formed.law, &formed.chaos}) side->at(0).user_weapon_symbol_id = 0;
    ASSERT_EQ(Send(api), 0);
    const NwoParty& stored = api.response->update.party_info;
    EXPECT_EQ(stored.chaos.at(0).user_weapon_symbol_id, first.law.at(0).user_weapon_symbol_id);  // the hero's
    EXPECT_EQ(stored.law.at(0).user_weapon_symbol_id, first.chaos.at(0).user_weapon_symbol_id);
}

// Earlier versions left those alone who had chosen a companion of Chaos.
TEST_F(Newcomers, AreJoinedBySomebodyOfLaw) {
    play.server.Change([](Sample::Game& game) {
        Sample::Player& mia = game.players.front();
        NwoParty& first = mia.state.party_list.at(0);
        mia.companion = first.chaos.at(0).user_character_id;
        first.law.at(0).user_character_id = 0;
    });
    // The second login must find the place taken and add nobody: a fifth unit would show in the
    // size. Whoever came stands last in char_list.
    for (int login = 0; login < 2; ++login) {
        LogIn();
        EXPECT_EQ(session.char_list.size(), 4u);
        EXPECT_EQ(session.party_list.at(0).law.at(0).user_character_id, session.char_list.back().id);
    }
}

// Whoever said goodbye to him got a keepsake for it at each login.
TEST_F(Newcomers, AreJoinedOnceAndKeepSomebody) {
    play.server.Change([](Sample::Game& game) {
        game.players.front().companion = game.players.front().state.party_list.at(0).chaos.at(0).user_character_id;
    });
    ApiGachaTutorialep2 companion;
    ASSERT_EQ(Send(companion), 0);
    LogIn();
    ASSERT_EQ(session.char_list.size(), 4u);
    play.server.Change([](Sample::Game& game) {  // nobody is needed anywhere
        ApiUserLogin::Replace& state = game.players.front().state;
        state.user_profile.second_favorite_user_character_id = 0;
        state.lend_character_set = {};
        // Each place keeps its number and loses its unit and symbols, so no party holds on to
        // those who are to leave.
        for (NwoParty& party : state.party_list)
            for (auto* side : {&party.law, &party.chaos})
                for (NwoPartyMember& member : *side) member = {.number = member.number, .restore_info = {}};
    });
    auto leave = [this](List<int32_t> units) {
        ApiCharacterGoodbye goodbye;
        goodbye.request.target_user_character_id_list = std::move(units);
        return Send(goodbye);
    };
    EXPECT_EQ(leave({session.char_list.back().id}), 0);
    LogIn();
    ASSERT_EQ(session.char_list.size(), 3u);
    // Both together would leave only the first of three units, so the request must fail. The next
    // line then succeeds with one of the same two, because that still leaves two.
    EXPECT_NE(leave({session.char_list.at(1).id, session.char_list.at(2).id}), 0) << "no quest begins with the hero alone";
    EXPECT_EQ(leave({session.char_list.at(1).id}), 0);
}

// Earlier versions let the hero say goodbye to everybody.
TEST_F(Newcomers, AreNeverAlone) {
    play.server.Change([](Sample::Game& game) {
        Sample::Player& mia = game.players.front();
        mia.companion = 2;
        // Leaves the hero alone, to be put on Law below. Login must bring exactly one more, from 1
        // to 2, without taking that place.
        mia.state.char_list.resize(1);
        mia.state.known_character_id_list.push_back(10000500);  // who has come once
        NwoParty& first = mia.state.party_list.at(0);
        first.chaos.at(0).user_character_id = 0;
        first.law.at(0).user_character_id = mia.state.char_list[0].id;
    });
    LogIn();
    EXPECT_EQ(session.char_list.size(), 2u);
    EXPECT_EQ(session.party_list.at(0).law.at(0).user_character_id, session.char_list[0].id);
}

// The game was closed before the party of those who had come was formed: the tutorial asks again.
TEST_F(Newcomers, AreJoinedBySomebodyOfLawInTheTutorial) {
    play.server.Change([](Sample::Game& game) {
        game.players.front().companion = game.players.front().state.party_list.at(0).chaos.at(0).user_character_id;
    });
    // No login comes between the two requests, so the second one is sent after the first has
    // already been answered. It must still bring three, one of Law among them, not an empty list.
    for (int time = 0; time < 2; ++time) {
        ApiGachaTutorialep2 companion;
        ASSERT_EQ(Send(companion), 0);
        const auto& come = companion.response->insert.character_list;
        EXPECT_EQ(come.size(), 3u);
        EXPECT_TRUE(std::ranges::any_of(come, [](const NwoCharacter& one) {
            return ArmyId(RowOrEmpty(Accessor::Character, uint32_t(one.char_id)).army) == ArmyId::Law;
        }));
    }
}

// What somebody may not carry could be taken off, but not taken up again.
int CountWorn() {
    // Goes by places, so somebody in two parties counts twice. The number returned lets a caller
    // tell that there was something to check: with no symbols worn, the loop would pass without
    // testing one.
    int worn = 0;
    for (const auto& party : Global::localData().parties)
        for (const auto& member : party->GetAllMembers(true))
            for (const auto& symbol : {member->weaponSymbol, member->soulSymbol}) {
                if (!symbol) continue;
                ++worn;
                EXPECT_TRUE(SymbolUtility::CheckCharacterCanEquipThisSymbol(symbol->uid, member->character.get())) << symbol->name();
            }
    return worn;
}

TEST_F(Newcomers, WearWhatTheyMay) {
    for (const auto beginning : {Sample::Server::Beginning::New, Sample::Server::Beginning::Veteran})
        for (const uint32_t gender : {ENUMERATION::GenderMale, ENUMERATION::GenderFemale}) {
            play.server.beginning = beginning;
            ApiUserCreate create;
            create.request.uuid = session.uuid = "device " + std::to_string(int(beginning)) + std::to_string(gender);
            create.request.gender = gender;
            ASSERT_EQ(Send(create), 0);
            LogIn();
            EXPECT_GE(CountWorn(), 2);

            ApiUserSetprofile other;  // the other figure fights with another weapon
            // The sum less the one gives the other: with values 1 and 2, 1 + 2 - 1 = 2.
            other.request.gender = ENUMERATION::GenderMale + ENUMERATION::GenderFemale - gender;
            other.request.element = session.user_profile.element;
            ASSERT_EQ(Send(other), 0);
            // One is enough here, against two above: what the other figure may not carry can be
            // gone, but what is left still has to pass the check in CountWorn.
            EXPECT_GE(CountWorn(), 1);
        }
}

}  // namespace
