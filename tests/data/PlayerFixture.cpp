/*
 * Builds the small world that the data tests share: a stopped clock and a few rows for each table
 * they read. The rows refer to one another by number, as a character does to its growth, skills
 * and base, so a change in one table can break a lookup that starts in another. A derived
 * fixture's constructor runs afterwards and may call SetRows again for a table, which replaces the
 * rows given here. The destructor lets the clock run again for whatever test comes next.
 */
#include "PlayerFixture.h"

#include "engine/Clock.h"
#include "tables/Ant.h"
#include "tables/Battle.h"
#include "tables/Character.h"
#include "tables/CharacterGrowth.h"
#include "tables/Factor.h"
#include "tables/Item.h"
#include "tables/Morva.h"
#include "tables/Quest.h"
#include "tables/QuestMap.h"
#include "tables/Skill.h"
#include "tables/Symbol.h"
#include "tables/System.h"
#include "tables/Tutorial.h"
#include "tables/Zenbel.h"
#include "tables/ZenbelAbility.h"

namespace Orvane {

// The members folder and client are built before this body runs, so the rows are set with a client
// already alive.
PlayerFixture::PlayerFixture() {
    Clock::StopAt(1'700'000'000);

    // The blank row puts the real ones at place 1 and after. Levels between 1 and 80 have no row
    // and must be worked out from these two.
    SetRows(Accessor::CharacterGrowth, {{},
                                        {.patternID = 1, .requiredExp = 100, .totalExp = 0, .hp = 1000, .level = 1},
                                        {.patternID = 1, .requiredExp = 179, .totalExp = 9999, .hp = 5000, .level = 80}});
    SetRows(Accessor::CharacterPotential, {{}, {.hp = 50}, {.hp = 100}});
    SetRows(Accessor::CharacterDestinyBonus, {{}, {.values{{{.hp = 70}, {.hp = 90}}}}});
    SetRows(Accessor::CharacterRarelity, {{.lvMax = 60, .rarelity = 3}});
    SetRows(Accessor::CharacterBase, {{.uid = 100001, .destinyBonus = 1}});
    // The second character's baseId has no row in CharacterBase, which gives tests a unit whose
    // base cannot be found.
    SetRows(Accessor::Character,
            {{.uid = 10000101, .baseId = 100001, .growthId = 1, .skills{1, 2, 3, 4, 5}, .potential{1, 2}, .army = 1, .element = 1},
             {.uid = 50000100, .baseId = 500001, .growthId = 1}});
    SetRows(Accessor::CharacterSort, {{.uid = 5, .mulchSort{5, 6}}});
    // Skill 1 hits 3 times but lists four powers, so the 900 must stay out of any sum: 100 + 120 +
    // 150 is 370. Skill 13 names itself as its next level, and 21 and 22 point at each other, so
    // code that follows these links needs an end of its own.
    SetRows(Accessor::Skill, {{.uid = 1, .next = 2, .powerOnHits{100, 120, 150, 900}, .numberOfHits = 3},
                              {.uid = 2},
                              {.uid = 3},
                              {.uid = 4, .type = 3},
                              {.uid = 5},
                              {.uid = 11, .nextLevelSkill = 12, .requiredCharecterLevelToLevelUp = 20},
                              {.uid = 12, .nextLevelSkill = 13, .requiredCharecterLevelToLevelUp = 40},
                              {.uid = 13, .nextLevelSkill = 13},
                              {.uid = 21, .next = 22},
                              {.uid = 22, .next = 21}});
    SetRows(Accessor::MorvaConstant, {{4000, 33}, {4001, 50}});
    // Rows 5 and 6 differ in type alone. Row 4 has no conditions, and row 7 lists its own number.
    SetRows(Accessor::MatchCondition, {{.uid = 1, .conditions{1}, .category = 5},
                                       {.uid = 2, .conditions{2}, .category = 5},
                                       {.uid = 3, .conditions{3}, .category = 1},
                                       {.uid = 4, .category = 4},
                                       {.uid = 5, .conditions{1, 2}, .category = 100},
                                       {.uid = 6, .conditions{1, 2}, .category = 100, .type = 1},
                                       {.uid = 7, .conditions{7}, .category = 100},
                                       {.uid = 8, .conditions{500002}, .category = 3}});

    SetRows(Accessor::SymbolGrowth, {{}, {.patternID = 1, .attack = 200, .level = 1}, {.patternID = 1, .attack = 300, .level = 5}});
    SetRows(Accessor::Symbol, {{.uid = 200000001, .fragment = 800000001, .growthId = 1, .universal_fragment{0, 805000000}, .rarelity = 2}});
    SetRows(Accessor::SymbolOptionBonus, {{.uid = 1, .statusType = 2}, {.uid = 2, .statusType = 13}});
    SetRows(Accessor::SymbolRarelity, {{.uid = 2, .numeric{{{}, {}, {.obtainSulmet = 30}, {.costFragment = 8}}}}});
    SetRows(Accessor::Zenbel, {{.uid = 1200000001, .growthId = 1, .defaultRarity = 4}});
    // 90 hp over 9 levels is 10 a level, so level 5 comes to 140 without a fraction.
    SetRows(Accessor::ZenbelGrowth, {{}, {.patternID = 1, .hp = 100, .level = 1}, {.patternID = 1, .hp = 190, .level = 10}});
    SetRows(Accessor::ZenbelRarity, {{.defaultLevelLimit = 50, .rarity = 4}});
    SetRows(Accessor::ZenbelConstant, {{3000, 2500}});
    SetRows(Accessor::ZenbelAbilityBase, {{.uid = 1, .category = 1}, {.uid = 2, .category = 2}});

    SetRows(Accessor::Constant, {{CONSTANT::PartyNumMax, 10}, {CONSTANT::UserStaminaHealTime, 300}});
    SetRows(Accessor::UserGrowth, {{}, {.maxStamina = 30, .level = 1}, {.maxStamina = 70, .level = 19}});
    // The shifts 63 and 64 lie on either side of the edge of a 64-bit word; shifting a single such
    // word by 64 would be undefined. Phase 64 names 126 as the phase that follows its report.
    SetRows(Accessor::TutorialPhaseId, {{.uid = 62, .shiftSize = 62},
                                        {.uid = 63, .shiftSize = 63},
                                        {.uid = 64, .shiftSize = 64, .phaseIdAfterProgressReport = 126},
                                        {.uid = 126, .shiftSize = 126}});
    SetRows(Accessor::AntTutorial, {{1, 2}, {2, 3}, {3, 0}});
    SetRows(Accessor::Quest, {{.uid = 1, .questType = 1},
                              {.uid = 2, .specialQuestCondition = 9, .questType = 1},
                              {.uid = 3, .questType = 4},
                              {.uid = 800, .specialQuestCondition = 8, .questType = 6},
                              {.uid = 801, .questType = 6}});
    // From 1102 the chain jumps to 1202, so the next chapter cannot be had by adding one. 1203
    // names none and ends it.
    SetRows(Accessor::QuestChapter, {{.uid = 1100, .nextChapterId = 1101},
                                     {.uid = 1101, .nextChapterId = 1102},
                                     {.uid = 1102, .nextChapterId = 1202},
                                     {.uid = 1202, .nextChapterId = 1203},
                                     {.uid = 1203}});
    SetRows(Accessor::EventCharacterGrowth, {{}, {.type = 1, .hp = 25}});
}

// Runs before the members are destroyed, so the client is still there when the clock starts again.
PlayerFixture::~PlayerFixture() { Clock::Run(); }

}  // namespace Orvane
