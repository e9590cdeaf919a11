/*
 * Checks how AutoOrganizer::Execute fills the two sides of a party with units, symbols and
 * zenbels. A test describes its units in short form, Own turns them into table rows and owned
 * characters, and Organize runs Execute and writes the party as one line of strengths to compare.
 * The party belongs to the fixture and is not emptied between calls. Several checks rely on this:
 * they show that old members are replaced, that they stay when there are too few units, or that
 * the former leader is left out.
 */
#include "screens/party/AutoOrganizer.h"

#include "../data/PlayerFixture.h"
#include "data/LocalData.h"
#include "data/SortTypes.h"
#include "net/GlobalData.h"
#include "screens/party/EditPartyDataCache.h"
#include "tables/Character.h"
#include "tables/Symbol.h"
#include "tables/System.h"
#include "tables/Zenbel.h"

using namespace Orvane;
using namespace Orvane::Data;
using namespace Orvane::AutoOrganizer;

namespace {

// One owned unit in short form. The strength becomes its attack, which is what Organize prints, so
// no two units in a list should share one. Units with the same nonzero base belong to one line.
struct Unit {
    ArmyId army;
    int32_t strength;  // by which the tests know them
    uint32_t base = 0;  // 0: a line of its own
    bool canLeadMorva = true;
};
constexpr ArmyId Law = ArmyId::Law, Chaos = ArmyId::Chaos, Neutral = ArmyId::Neutral;

class AutoOrganizerTest : public PlayerFixture {
protected:
    // Both sort types have a row that names key 14. The case that passes 14 itself as the sort
    // type asks for one that is not among these rows.
    AutoOrganizerTest() { SetRows(Accessor::CharacterSort, {{.uid = 1000, .mulchSort{14}}, {.uid = 2000, .mulchSort{14}}}); }

    // Replaces the player's characters and the tables behind them. Server ids count from 1 in list
    // order, so local.characters[5] is the fifth unit of the list.
    void Own(const std::vector<Unit>& units) {
        std::vector<CHARACTER> rows;
        // Two bases with the same relatedBaseId are two forms of one character: 100501 refers back
        // to 100500.
        std::vector<CHARACTERBASE> bases{{.uid = 100500, .relatedBaseId = 100500, .relationType = 2},
                                         {.uid = 100501, .relatedBaseId = 100500, .relationType = 102}};
        local.characters.Clear();
        for (const Unit& unit : units) {
            const int32_t number = int32_t(rows.size()) + 1;
            // Without a base, the third unit gets 110003 and from it the uid 11000303. The number
            // at the end keeps apart two units that share a base. Base 100001 ends in 00 instead,
            // which gives 10000100.
            const uint32_t base = unit.base ? unit.base : 110000 + uint32_t(number);
            rows.push_back({.uid = base * 100 + (base == 100001 ? 0 : uint32_t(number)),
                            .baseId = base,
                            .army = uint8_t(unit.army),
                            .morvaChangeRestriction = !unit.canLeadMorva});
            auto owned = std::make_shared<Character>();
            owned->uid = rows.back().uid, owned->serverId = number, owned->attack = unit.strength;
            local.characters[number] = owned;
        }
        SetRows(Accessor::Character, rows);
        SetRows(Accessor::CharacterBase, bases);
    }

    // Runs Execute on the fixture's party and returns its places in order, with a dash for an
    // empty one and a bar between the sides, as in " 70 90 80 60 | - 40 30 -".
    std::string Organize(uint32_t options = Default, int32_t sortType = 1000, const std::vector<ArmyId>& armies = {Law, Chaos, Neutral}) {
        Execute(party, {Element::None}, CharacterSortType(sortType), armies, {FateBranchType::None}, options);
        std::string text;
        for (const Side& side : party.sides) {
            text += text.empty() ? "" : " |";
            for (const auto& member : side.memberData) text += member->character ? " " + std::to_string(member->character->attack) : " -";
        }
        return text;
    }

    LocalData& local = LocalData::Instance();
    Party party;
};

}  // namespace

TEST_F(AutoOrganizerTest, PutsEachUnitWhereThePartyGainsMost) {
    // Four units of law fill their side, so the neutral 850 and 400 join the two of chaos. The
    // neutral 100 finds no place, as a side holds four.
    const std::vector<Unit> many{{Law, 900},   {Law, 800},     {Law, 700},     {Law, 600},    {Chaos, 300},
                                 {Chaos, 200}, {Neutral, 850}, {Neutral, 400}, {Neutral, 100}};
    const std::vector<Unit> crowd{{Law, 10}, {Law, 20}, {Law, 30}, {Law, 40}, {Law, 50}, {Chaos, 60}, {Chaos, 70}};
    // 80 is the other form of 90 and has to stay out, although the chaos side has room. Of the two
    // units with base 100600 the stronger, 61, is taken.
    const std::vector<Unit> sameLine{{Law, 90, 100500}, {Chaos, 80, 100501}, {Chaos, 70}, {Law, 60, 100600}, {Law, 61, 100600}};
    // With Zodiatial, the first and last places go to units without the restriction: 70 and 60
    // stand there, and 90 and 80 in between. The chaos side has nobody of that kind, so both
    // places stay empty around 40 and 30.
    const std::vector<Unit> giants{{Law, 90, 0, false},   {Law, 80, 0, false},  {Law, 70}, {Law, 60}, {Law, 50},
                                   {Chaos, 40, 0, false}, {Chaos, 30, 0, false}};
    // Holds its units by reference, so the lists above have to outlive the cases.
    struct Case {
        const char* what;
        const std::vector<Unit>& units;
        const char* expected;
        uint32_t options = Default;
        int32_t sortType = 1000;
        std::vector<ArmyId> armies{Law, Chaos, Neutral};
    };
    const Case cases[]{
        {"neutral ones help the weaker side", many, " 900 800 700 600 | 850 400 300 200"},
        {"the leader's place stays free", many, " - 900 800 700 | 850 400 300 200", SkipLeader},
        {"one side alone", many, " 900 850 800 700 | - - - -", Default, 1000, {Law, Neutral}},
        {"nobody is lost without a priority", crowd, " 50 40 30 20 | 70 60 - -", Default, 14},
        {"nobody comes twice, nor in two forms", sameLine, " 90 61 - - | 70 - - -"},
        {"who can become a Morva moves up", giants, " 70 90 80 60 | - 40 30 -", Zodiatial},
    };
    // The same party serves all cases in turn. The dashes in an expected text therefore also show
    // that members from the case before have been taken out.
    party.startingSideId = Law;
    for (const Case& test : cases) {
        SCOPED_TRACE(test.what);
        Own(test.units);
        EXPECT_EQ(Organize(test.options, test.sortType, test.armies), test.expected);
    }
    Own(crowd);
    Party defence;
    // Units 5 and 7 of the crowd, with strengths 50 and 70, already stand in the defence, one on
    // each side. The new party has to begin with the next best, 40 and 60, and nobody of chaos
    // remains for a second place.
    for (int32_t best : {5, 7}) defence.sides[best == 7].memberData[0]->character = local.characters[best];
    Execute(party, {Element::None}, CharacterSortType::AutoSetTotal, {Law, Chaos}, {FateBranchType::None}, Default, &defence);
    EXPECT_EQ(party.sides[0].memberData[0]->character->attack, 40);
    EXPECT_EQ(party.sides[1].memberData[0]->character->attack, 60);
    EXPECT_FALSE(party.sides[1].memberData[1]->character);
    // No units at all, or units of law alone while all three armies are allowed: in both cases the
    // party from the call before stays as it was.
    for (const std::vector<Unit>& tooFew : {std::vector<Unit>{}, {{Law, 90}, {Law, 80}}}) {
        Own(tooFew);
        EXPECT_EQ(Organize(), " 40 30 20 10 | 60 - - -") << "no side is left empty that was not";
    }
}

TEST_F(AutoOrganizerTest, TheStrongestGetTheBestThings) {
    Own({{Law, 900}, {Law, 800}, {Law, 700}, {Law, 600}, {Chaos, 300}, {Neutral, 850}});
    SetRows(Accessor::MatchCondition, {{}, {.uid = 1, .conditions{uint32_t(Law)}, .category = 1}});
    SetRows(Accessor::Symbol, {{.uid = 200000001}, {.uid = 200000002, .equipCondition = 1}, {.uid = 300000001}});
    // The ids run from 1 to 5, so 1, 3 and 5 become weapons and 2 and 4 souls. Weapon 5 has the
    // condition that admits law alone.
    for (uint32_t uid : {200000001, 300000001, 200000001, 300000001, 200000002}) {  // later ones rank higher
        const int32_t id = local.symbols.Count() + 1;
        local.symbols[id] = std::make_shared<Symbol>(uid);
        local.symbols[id]->serverId = id;
    }
    SetRows(Accessor::Zenbel, {{.uid = 1200000001}, {.uid = 1200000002, .organizationLimit = uint8_t(Law)}});
    for (int32_t id = 1; id <= 3; ++id) {
        local.zenbels[id] = std::make_shared<Zenbel>(id == 3 ? 1200000002 : 1200000001);
        local.zenbels[id]->serverId = id;
    }
    party.startingSideId = Chaos;
    Organize();
    const PartyMember& first = *party.sides[1].memberData[0];
    EXPECT_EQ(first.character->attack, 850);
    // The starting side is chaos, so its neutral leader with 850 is served before the stronger 900
    // of law. Weapon 5 is barred to it, which leaves 3, and it takes soul 4. The leader of law
    // then gets weapon 5 and the remaining soul 2.
    EXPECT_EQ(std::pair(first.weaponSymbol->serverId, first.soulSymbol->serverId), std::pair(3, 4));
    const PartyMember& second = *party.sides[0].memberData[0];
    EXPECT_EQ(std::pair(second.weaponSymbol->serverId, second.soulSymbol->serverId), std::pair(5, 2));  // the best weapon is for law alone
    EXPECT_FALSE(party.sides[0].zenbel);  // not outside the party screen

    // With this cache in place and the release flag below, Organize is expected to hand out
    // zenbels as well. The instance is global and is destroyed at the end, so that later tests do
    // not find it.
    EditPartyDataCache& edited = EditPartyDataCache::CreateInstance();
    edited.editParties = {std::make_shared<Party>()};
    edited.editParties[0]->startingSideId = Chaos;
    GlobalData::Instance().release_id_list = {SYSTEMRELEASEFLAG::ReleaseZenbel};
    Organize(SkipSymbol);
    // The first call had given this member weapon 3. With SkipSymbol the place is empty afterwards
    // and does not keep the old one.
    EXPECT_FALSE(party.sides[1].memberData[0]->weaponSymbol);
    EXPECT_EQ(party.sides[1].zenbel->serverId, 2);  // the best one may only stand with law
    EXPECT_EQ(party.sides[0].zenbel->serverId, 3);
    EXPECT_TRUE(edited.isZenbelSet);
    EditPartyDataCache::DestroyInstance();
}

// With Tutorial the unit of base 100001 leads, though its strength of 5 is the lowest, and 600
// drops out. The call without options then makes 900 the leader. The last one leaves that leader
// out and the first place free, so 800, 700 and 600 move in, where SkipLeader alone would have
// kept 900.
TEST_F(AutoOrganizerTest, TheHeroComesFirstAndTheLeaderOnlyOnce) {
    Own({{Law, 900}, {Law, 800}, {Law, 700}, {Law, 600}, {Law, 5, 100001}, {Chaos, 40}, {Chaos, 30}});
    EXPECT_EQ(Organize(Tutorial), " 5 900 800 700 | 40 30 - -");
    party.startingSideId = Law;
    Organize();
    EXPECT_EQ(Organize(ExclusionLeader | SkipLeader), " - 800 700 600 | 40 30 - -");
}
