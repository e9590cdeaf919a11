/*
 * Checks how player units are built from server records and master tables: status, levels,
 * experience, skills, sorting, match conditions and destiny bonuses. Rows come from PlayerFixture
 * unless a test sets its own, so the expected numbers depend on that fixture. Several tests feed
 * in ids that lead back to themselves, because walks along linked rows have to end.
 */
#include "data/Character.h"

#include "PlayerFixture.h"
#include "data/DataUtility.h"
#include "data/DestinyBonusUtility.h"
#include "data/LocalData.h"
#include "data/MatchCondition.h"
#include "data/Party.h"
#include "data/SortTypes.h"
#include "net/records/Party.h"
#include "net/records/Quest.h"
#include "tables/Character.h"

using namespace Orvane;
using namespace Orvane::Data;

using CharacterData = PlayerFixture;

TEST_F(CharacterData, StatusFollowsLevelAndBonusesAlsoInParties) {
    LocalData& local = LocalData::Instance();
    NwoCharacterBase base{.character_base_id = 100001, .destiny_bonus_level = 0, .destiny_bonus_status = 2};
    local.ReplaceCharacterBaseList({base});
    NwoCharacter record{.id = 7, .char_id = 10000101, .rarelity = 3, .level = 40, .potential = 2};
    local.ReplaceOwnCharacterByNetworkCharacterList({record});
    auto unit = local.GetOwnCharacter(7);
    EXPECT_EQ(unit->hpMax, 2974);  // between 1000 at level 1 and 5000 at 80, cut off
    EXPECT_EQ(unit->hp, 3144);     // and 100 for its potential, 70 for its destiny

    // The party names its member by the user's character id, 7, and not by the character's table
    // id.
    NwoParty party{.side_priority = 1, .law = {NwoPartyMember{.number = 1, .user_character_id = 7}}, .chaos = {}};
    local.ApplyPartiesByNetworkPartyList({party});
    base.destiny_bonus_level = 1;  // worth 90
    // Only the base is applied here, yet the unit in the party must follow: 2974 + 100 + 90 is
    // 3164.
    local.ApplyCharacterBase(base);
    // Looks the unit up at each call, since a pointer kept from before would still show the
    // replaced unit.
    auto slot = [&] { return local.currentParty()->sides[0].GetCharacter(0); };
    EXPECT_EQ(slot()->hp, 3164);

    record.level = 80;
    local.ReplaceOwnCharacterByNetworkCharacterList({record});  // makes every unit anew
    EXPECT_EQ(slot()->level, 80);
    // Compares identity and not just values: party and list must share one object, or later
    // changes would reach only one of them.
    EXPECT_EQ(slot(), local.GetOwnCharacter(7));
}

TEST_F(CharacterData, LevelsHoldWithinTheTables) {
    Character unit(10000101, 40, 3, 0);
    EXPECT_EQ(unit.hpMax, 2974);
    EXPECT_EQ(unit.GetMaxLevel(), 60);  // of its rarity
    // Level 0 is ignored, and the unit keeps its 40.
    unit.UpdateLevel(0, true);
    EXPECT_EQ(unit.level, 40);
    unit.UpdateLevel(200, true);
    // Level 200 yields the value of level 80, the last one known, instead of carrying the slope
    // on.
    EXPECT_EQ(unit.hpMax, 5000);
    // A negative bonus level is raised to 0. With StatusAutomated the status is derived from the
    // level, so 0 gives 0 and 3 gives 2.
    unit.UpdateParameter(10, 3, 0, 0, -5, CharacterDestinyBonus::StatusAutomated, 0);
    EXPECT_EQ(std::pair(unit.destinyBonusLevel, unit.destinyBonusStatus), std::pair(0, 0));
    unit.UpdateParameter(10, 3, 0, 0, 3, CharacterDestinyBonus::StatusAutomated, 0);
    EXPECT_EQ(std::pair(unit.destinyBonusLevel, unit.destinyBonusStatus), std::pair(3, 2));

    // An id without a row still makes a usable unit, with zeros for what the tables would tell.
    Character unknown(99, 5, 1, 0);
    EXPECT_EQ(unknown.hpMax, 0);
    EXPECT_EQ(unknown.GetMaxLevel(), 0);
}

TEST_F(CharacterData, ExperienceRisesFromRowToRow) {
    // The total is what it takes to reach a level, so level 1 costs nothing.
    EXPECT_EQ(DataUtility::CalculateTotalExp(10000101, 1), 0);
    EXPECT_EQ(DataUtility::CalculateTotalExp(10000101, 3), 201);  // 100 for level 1, 101 for level 2
    Character unit(10000101, 1, 3, 0);
    unit.UpdateTotalExp(250);
    // 250 less the 201 needed for level 3 leaves 49 within that level.
    EXPECT_EQ(std::pair(unit.level, unit.characterExp), std::pair(3, 49));
}

TEST_F(CharacterData, EquipsTheHeadsOfSkillChains) {
    Character unit(10000101, 1, 3, 0);
    unit.EquipSkillAutomatically();
    std::vector<uint32_t> ids;
    for (const Skill& skill : unit.equippedSkills) ids.push_back(skill.uid);
    // The order counts too: the blast comes last although its id is lower than 5.
    EXPECT_EQ(ids, (std::vector<uint32_t>{1, 3, 5, 4}));  // 2 follows 1; 4 is the element blast
}

TEST_F(CharacterData, SkillsClimbTheirLevelsEvenInCircles) {
    EXPECT_EQ(Skill(11).LevelUp(30).uid, 12u);
    EXPECT_EQ(Skill(11).GetSkillLevel(30), 2);
    // Ability level 1 is not enough for a step, while 5 carries the skill two steps on, from 11 to
    // 13.
    EXPECT_EQ(Skill(11).LevelUpByAbilityLevel(1).uid, 11u);
    EXPECT_EQ(Skill(11).LevelUpByAbilityLevel(5).uid, 13u);
    EXPECT_EQ(Skill(13).GetSkillLevel(99), 1);  // names itself as its next level
    // Each skill of the circle is counted once, then the walk stops.
    EXPECT_EQ(Skill(21).CalculateContinuousUseCount(), 2);  // 21 and 22 follow each other
    EXPECT_EQ(Skill(1).CalculateTotalPower(), 370);
    // Two skills that name each other as the next level. The climb from 1 must stop at 2 instead
    // of returning to 1, so level and uid agree.
    SetRows(Accessor::Skill, {{.uid = 1, .nextLevelSkill = 2}, {.uid = 2, .nextLevelSkill = 1}});
    EXPECT_EQ(Skill(1).GetSkillLevel(50), 2);
    EXPECT_EQ(Skill(1).LevelUp(50).uid, 2u);
}

TEST_F(CharacterData, MorvaPartsHaveTheirLines) {
    Character main, vorgath;
    main.ApplyNwoQuestEnemy({.enemy_uid = 1, .enemy_id = 50000100, .enemy_level = 1}, 0, false);
    // Stops the test here if there is no part, as the lines below dereference it.
    ASSERT_TRUE(main.morvaPart);
    EXPECT_EQ(main.morvaPart->gLineHp, 669);  // 33 % below 1000, in single precision
    // -1 stands for a second line that is not there.
    EXPECT_EQ(main.morvaPart->gLineHp2, -1);
    // The core's 500 hp are already under its line of 800, and the part ends up with a line of 0.
    NwoMorvaCoreParam core{.character_id = 50000100, .hp = 500, .max_hp = 900, .g_line = 800};
    vorgath.ApplyNwoMorvaCoreParam(core, 1, 5);
    EXPECT_EQ(vorgath.morvaPart->gLineHp, 0);
    EXPECT_EQ(vorgath.morvaPart->type, MorvaPartType::Sub);
}

TEST_F(CharacterData, SortsByWhatTheTableNames) {
    // Sets just the three fields that the comparison is expected to read.
    auto make = [](int32_t id, int32_t level, int32_t rarity) {
        auto unit = std::make_shared<Character>();
        unit->serverId = id, unit->level = level, unit->rarity = rarity;
        return unit;
    };
    std::vector<std::shared_ptr<Character>> units{make(3, 5, 1), make(2, 5, 1), nullptr, make(1, 5, 2), make(4, 1, 9)};
    // The list holds a null on purpose: it must sort to the front without being dereferenced.
    ListUtility::Sort(units, GetMulchComparison(CharacterSortType::Level));
    std::vector<int32_t> ids;
    for (auto& unit : units) ids.push_back(unit ? unit->serverId : 0);
    // Unit 4 leads the real ones despite its rarity of 9, because level is compared first. Units 2
    // and 3 tie on level and rarity, so the id decides.
    EXPECT_EQ(ids, (std::vector<int32_t>{0, 4, 2, 3, 1}));  // by level, rarity, then id
}

TEST_F(CharacterData, MatchConditionsEndInCircles) {
    Character unit(10000101, 1, 3, 0);  // fire, law
    auto matches = [&](uint32_t id) { return MatchCondition{id}.IsMatch(unit); };
    EXPECT_TRUE(matches(1));   // fire
    EXPECT_FALSE(matches(2));  // water
    EXPECT_TRUE(matches(3));   // any army
    EXPECT_FALSE(matches(4));  // units, of which it names none
    EXPECT_FALSE(matches(5));  // 1 and 2
    EXPECT_TRUE(matches(6));   // 1 or 2
    // A condition that refers to itself counts as not met, and the check returns.
    EXPECT_FALSE(matches(7));  // itself
    EXPECT_TRUE(MatchCondition{8}.IsMatch(50000201, Element::None)) << "an enemy's line follows from its number";
    // An unknown condition is not met either, so a missing row never lets a unit match.
    EXPECT_FALSE(matches(99));
}

TEST_F(CharacterData, DestinyCountsTheTwoFormsThatAreRaisedHighest) {
    // The evolution columns name chaos before law, so the results below show that the order comes
    // from the army and not from the column.
    SetRows(Accessor::CharacterBase,
            {{.uid = 100200, .evoRootCharacterID = 10020000, .evolutionToCharacterId1 = 10020012, .evolutionToCharacterId2 = 10020011}});
    SetRows(Accessor::Character, {{.uid = 10020000, .baseId = 100200},
                                  {.uid = 10020011, .baseId = 100200, .army = 1},
                                  {.uid = 10020012, .baseId = 100200, .army = 2}});
    constexpr uint32_t Root = 10020000, Law = 10020011, Chaos = 10020012;
    struct Case {
        std::array<int, 3> potentials;  // of the root, of law and of chaos; -1: not owned
        std::array<uint32_t, 2> expected;
    };
    // On equal potential chaos goes before law and law before the root, so 2, 2, 2 gives law and
    // chaos. The chosen two are then listed in the order root, law, chaos. With one form owned,
    // the second place goes to a form the player lacks; with none owned, both places stay empty.
    const Case cases[]{{{3, 1, 2}, {Root, Chaos}},  {{1, 3, 2}, {Law, Chaos}}, {{2, 2, 1}, {Root, Law}},     {{2, 1, 1}, {Root, Chaos}},
                       {{1, 1, 2}, {Law, Chaos}},   {{2, 2, 2}, {Law, Chaos}}, {{1, -1, -1}, {Root, Chaos}}, {{-1, -1, 1}, {Law, Chaos}},
                       {{-1, 1, -1}, {Law, Chaos}}, {{-1, -1, -1}, {0, 0}}};
    auto& owned = LocalData::Instance().characters;
    for (const Case& test : cases) {
        // Units of the previous case would otherwise count as owned in this one.
        owned.Clear();
        for (int i = 0; i < 3; ++i)
            if (test.potentials[size_t(i)] >= 0)
                owned[i + 1] = std::make_shared<Character>(std::array{Root, Law, Chaos}[size_t(i)], 1, 3, test.potentials[size_t(i)]);
        const auto found = DestinyBonusUtility::GetEvolutionCharacterFromBaseId(100200, false);
        // An empty place is read as 0, so it can be compared with the expected ids.
        EXPECT_EQ((std::array{found[0] ? found[0]->uid : 0, found[1] ? found[1]->uid : 0}), test.expected);
    }
}
