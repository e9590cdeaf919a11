/*
 * Plays battles drawn from a seeded generator and checks the model before each turn. The drawn
 * tables come first, then units that use their rows; the battle made of these is played through
 * the mirror, whose selections the simulator carries out. On the way a save is copied, and a
 * second battle built from it must describe itself as the first did at that moment. All draws come
 * from one shared generator, so their number and order decide which battle a seed stands for.
 */
#include "Soak.h"
#include "BattleFixture.h"

#include "battle/Simulator.h"
#include "battle/actors/Elements.h"
#include "data/Party.h"
#include "tables/Character.h"

namespace Orvane::Battle {

// Random battles. What holds in all of them: hit points and element amounts stay in their ranges, the mirror
// agrees with the model, and a resumed battle goes on as the uninterrupted one did.
class SoakTest : public BattleFixture, protected Soak {
protected:
    // Puts the state into one string, so that two battles can be compared with a plain ==. Status
    // effects are not listed; a difference in them shows only once it reaches hit points,
    // elements, cooldowns, the wave or the state.
    static std::string Describe(const Model& model) {
        std::string all = std::string(NameOf(model.stateId())) + " wave " + std::to_string(model.progress->waveIndex);
        for (const Character* character : model.characterController->characters) {
            const Status& status = *character->status;
            all += "\n" + std::to_string(status.hp) + "/" + std::to_string(status.hpMax()) + " " + std::to_string(int(status.element));
            for (const Skill* skill : character->skills) all += " " + std::to_string(skill->cooldownTurn);
        }
        for (const Team* team : model.teams())
            for (const Elements* elements : team->elementsList)
                for (float amount : elements->amounts) all += " " + std::to_string(amount);
        return all;
    }

    static void ExpectSound(const Model& model) {
        for (const Character* character : model.characterController->characters) {
            EXPECT_LE(0, character->status->hp);  // another form may have a lower maximum
            // Whoever lives must have hit points, and whoever is dead must have none, except for a
            // Morva: dead with 40 left passes for one and fails for others. Alive with 0 fails for
            // both.
            EXPECT_EQ(character->isDead, character->status->hp == 0 || (character->isDead && character->isMorva()));  // parts fall with it
        }
        for (const Team* team : model.teams())
            for (const Elements* elements : team->elementsList)
                for (Element element : {Element::Fire, Element::Water, Element::Air, Element::Earth}) {
                    EXPECT_LE(0, elements->GetAmountByElement(element));
                    EXPECT_LE(elements->GetAmountByElement(element), elements->GetAmountMaxByElement(element));
                }
    }

    // Each member takes a skill at random, aimed at anybody.
    void PlayRandomTurn(BattleRoot& battle, Simulator& simulator) {
        // Choices are made on the mirror, as a player would make them, and reach the model only
        // through SendSelection; UpdateAll then plays them out.
        ViewModel& mirror = static_cast<ViewModel&>(*battle.viewModel);
        Team& team = mirror.team(TeamId::Player);
        const auto& all = mirror.characterController->charactersOnField;
        for (Character* member : team.membersOnField) {
            // Without skills the draw below would run from 0 to -1.
            if (member->skills.empty()) continue;
            Skill* skill = member->skills[size_t(Draw(0, int32_t(member->skills.size()) - 1))];
            // Draw includes both of its bounds, hence the size less one.
            skill->target = all.empty() ? nullptr : all[size_t(Draw(0, int32_t(all.size()) - 1))];
            // A skill may refuse to be selected, for instance while it cools down; the member then
            // falls back on the first one, which MakeUnits makes the normal attack.
            if (!skill->Select()) member->skills.front()->Select();
        }
        simulator.SendSelection();
        simulator.UpdateAll();
    }

    // Takes the battle over, plays it until it no longer waits for a command or maxTurns is
    // reached, and then compares it with a battle resumed from the save.
    void PlayAndResume(std::unique_ptr<BattleRoot> battle, int maxTurns) {
        auto simulator = Follow(*battle);
        std::vector<std::string> turns;
        std::optional<BattleSave::Battle> save;
        const int savedTurn = Draw(1, 4);
        while (simulator->state == StateId::SelectCommand && int(turns.size()) < maxTurns) {
            // The save is copied just before the same moment is described. With savedTurn = 2 the
            // list holds entries 0 and 1 here, and the next one pushed is turns[2], the one the
            // resumed battle must match.
            if (int(turns.size()) == savedTurn) save = *battle->model->saveData;
            turns.push_back(Describe(*battle->model));
            ExpectSound(*battle->model);
            ExpectAgreement(*battle, agreesOnSkills);
            // Stops at the first unsound turn, as later ones would only repeat the failure.
            if (HasFailure()) return;
            PlayRandomTurn(*battle, *simulator);
        }
        // The state after the last turn is added too, so a battle of three turns has four entries.
        turns.push_back(Describe(*battle->model));
        if (std::getenv("ORVANE_SOAK")) {  // .ci/run compares what two compilers make of each battle
            std::string outcome;
            for (const std::string& turn : turns) outcome += turn + "\n";
            std::fprintf(stderr, "%zu turns, %zx\n", turns.size(), std::hash<std::string>()(outcome));
        }
        // The battle ended before the turn drawn for the save, so there is nothing to resume.
        if (!save) return;

        const BattleSave::Battle whole = *battle->model->saveData;
        // The simulator goes first because it works on the battle. Both are gone before the save
        // is resumed, so the new battle has only the copy to go by.
        simulator.reset();
        battle.reset();
        auto resumed = Resume(*save);
        auto resumedSimulator = Follow(*resumed);
        EXPECT_EQ(turns[size_t(savedTurn)], Describe(*resumed->model)) << "resumed at turn " << savedTurn;
    }

    bool agreesOnSkills = true;
};

// Every kind of factor and condition, with numbers that nobody would give them.
class SoakTestOfFactors : public SoakTest {
protected:
    // Factors, conditions and status effects have this many rows each, with uids from 1, so a
    // number drawn from 1 to Rows names a row in any of the three tables.
    static constexpr uint32_t Rows = 24;

    // Of seven equal chances, three go to a small number. That may be 0, which is no row's uid,
    // and a skill may come out as OwnSkills + 24, one past the last that MakeTables adds.
    int64_t Parameter() {
        switch (Draw(0, 6)) {
            case 0: return 0;
            case 1: return Infinity;
            case 2: return Draw(0, 6) * 250;  // a rate
            case 3: return OwnSkills + uint32_t(Draw(0, int32_t(Rows)));
            default: return Draw(0, Rows);  // a number, a type, a flag, a row
        }
    }

    // The mirror runs no actions, so conditions on them say nothing there of what a skill needs.
    SoakTestOfFactors() { agreesOnSkills = false; }

    // Fills the three tables and then the skills that use them. Rows are drawn before any table is
    // set, so a row may name itself or a later one, and factors can lead to one another in
    // circles.
    void MakeTables() {
        std::vector<FACTOR> factors(Rows);
        std::vector<BATTLECONDITION> conditions(Rows);
        std::vector<STATUSEFFECT> effects(Rows);
        for (uint32_t i = 0; i < Rows; ++i) {
            FACTOR& factor = factors[i];
            factor.uid = i + 1;
            factor.category = uint32_t(Draw(1, 250));
            for (int64_t& parameter : factor.parameters) parameter = Parameter();
            factor.statusEffect = uint32_t(Draw(1, Rows));
            // 100 is listed three times and so comes up in 3 of 15 draws, the others in one each.
            factor.target = uint8_t(std::array{0, 1, 2, 3, 4, 5, 6, 7, 9, 12, 18, 100, 100, 100, 101}[size_t(Draw(0, 14))]);
            factor.activationConditionOfHit = uint8_t(Draw(0, 2));
            // Three of four limits are Infinity; the rest allow one to three activations.
            for (uint16_t& limit : factor.activationCountLimits) limit = uint16_t(Draw(0, 3) ? Infinity : Draw(1, 3));
            if (Draw(0, 3) == 0) factor.triggerCondition = uint32_t(Draw(1, Rows));
            if (Draw(0, 3) == 0) factor.targetCondition = uint32_t(Draw(1, Rows));
            if (Draw(0, 5) == 0) factor.overwriteTriggerType[0] = uint8_t(Draw(1, 23));

            BATTLECONDITION& condition = conditions[i];
            condition.uid = i + 1;
            condition.category = uint32_t(Draw(1, 83));
            for (int64_t& parameter : condition.parameters) parameter = Parameter();
            condition.comparisonTarget = uint8_t(Draw(0, 9));
            condition.isOrCondition = uint8_t(Draw(0, 1));
            condition.isNotCondition = uint8_t(Draw(0, 1));

            effects[i].uid = i + 1;
            effects[i].type = uint8_t(Draw(1, 4));
        }
        SetRows(Accessor::Factor, factors);
        SetRows(Accessor::BattleCondition, conditions);
        SetRows(Accessor::StatusEffect, effects);
        for (uint32_t i = 0; i < Rows; ++i) {
            SKILL skill{.uid = OwnSkills + i, .elementGain = 1, .powerOnHits{10, 20, 30}};
            // Counts down to slot 0, so the slots fill without a gap: a draw of 3 sets 2, 1 and 0.
            // The same factor may land in two of them.
            for (int k = Draw(1, 4); k-- > 0;) skill.factors[size_t(k)] = uint32_t(Draw(1, Rows));
            skill.type = uint8_t(Draw(0, 3));
            skill.target = uint8_t(Draw(1, 24));
            skill.timing = uint8_t(std::array{4, 8, 12, 13, 14}[size_t(Draw(0, 4))]);
            skill.numberOfHits = uint8_t(Draw(0, 3));
            skill.cooldownTurn = uint8_t(Draw(0, 2));
            skill.effectType = uint8_t(Draw(1, 5));
            skill.aiType = uint8_t(Draw(0, 4));
            AddSkill(skill);
        }
    }

    Units MakeUnits(int count) {
        Units units;
        for (int i = 0; i < count; ++i) {
            // Values in a braced list are worked out from left to right, so these draws come in a
            // fixed order and a seed gives the same unit again.
            Unit unit{.uid = uint32_t(10000101 + Draw(0, 3)),
                      .hp = Draw(100, 3000),
                      .attack = Draw(10, 200),
                      .defense = Draw(0, 100),
                      .agility = Draw(10, 200)};
            unit.skills = {NormalAttack};
            for (int k = 0; k < 3; ++k) unit.skills.push_back(OwnSkills + uint32_t(Draw(0, Rows - 1)));
            if (Draw(0, 1)) unit.factors = {uint32_t(Draw(1, Rows))};
            units.push_back(unit);
        }
        return units;
    }
    // A Morva in one of four.
    Units MakeEnemies() {
        const bool isMorva = Draw(0, 3) == 0;
        Units units = MakeUnits(isMorva ? 3 : Draw(1, 4));
        // The condition carries isMorva, so ordinary enemies skip the loop; a Morva has its three
        // units turned into parts 0 to 2.
        for (size_t i = 0; isMorva && i < units.size(); ++i) units[i] = Part(int32_t(i), units[i]);
        return units;
    }
    // The seed goes only to the fight. The generator behind the draws must have been seeded by the
    // caller, or the tables and units will not belong to that seed.
    void PlayByAnyRules(uint32_t seed) {
        MakeTables();
        Fight fight{.player = MakeUnits(Draw(1, 4)), .waves{MakeEnemies(), MakeEnemies()}, .seed = seed};
        if (Draw(0, 2) == 0) fight.playerBackup = MakeUnits(2);
        PlayAndResume(Start(fight), 8);
    }
};

// Every category, each of its parameters at a limit or naming its own row.
TEST_F(SoakTestOfFactors, NoCategoryStopsABattle) {
    AddCondition({.uid = 1, .category = BATTLECONDITIONCATEGORY::Alive});
    SetRows(Accessor::StatusEffect, {{.uid = 1, .type = uint8_t(StatusEffectType::Buff)}});
    // Own has to match its place in the list of values below: it comes seventh, so its row gets
    // uid 7 and its parameters name that very row. Adding a value before it breaks this.
    constexpr int64_t Own = 7;
    for (uint16_t category = 1; category <= 250; ++category) {
        SCOPED_TRACE("category " + std::to_string(category));
        std::vector<FACTOR> factors;
        Units units(4, {.uid = 10000101, .hp = 9999, .skills{}});
        for (int64_t value : {int64_t(0), int64_t(1), int64_t(-1), INT64_MAX, INT64_MIN, int64_t(INT32_MAX), Own, int64_t(INT32_MIN)}) {
            const auto uid = uint32_t(factors.size() + 1);
            FACTOR& row = factors.emplace_back(
                FACTOR{.uid = uid, .category = category, .statusEffect = 1, .target = uint8_t(TargetType::SameAsSkill)});
            row.parameters.fill(value);
            row.activationCountLimits.fill(uint16_t(Infinity));
            AddSkill({.uid = OwnSkills + uid, .powerOnHits{1}, .factors{uid}});
            // The eight rows go round the four units, two to each: uids 1 and 5 to unit 1, 4 and 8
            // to unit 0. Every row is given both as a skill's factor and as the unit's own, so it
            // is tried in both ways.
            units[uid % 4].skills.push_back(OwnSkills + uid);
            units[uid % 4].factors.push_back(uid);
        }
        SetRows(Accessor::Factor, factors);
        auto battle = Start({.player = units, .waves{{Part(0), Part(1), Part(2)}, units}});
        auto simulator = Follow(*battle);
        // Nothing is compared afterwards; the test is that three random turns run through.
        for (int turn = 0; turn < 3 && simulator->state == StateId::SelectCommand; ++turn) PlayRandomTurn(*battle, *simulator);
    }
}

TEST_F(SoakTestOfFactors, AnyNumbersAreSound) {
    // Rules without reason may lend somebody a hundred thousand effects, which takes its time.
    ForSeeds(150, 60, [this](uint32_t seed) { PlayByAnyRules(seed); });
}

// One battle in millions each: a pool that changed its element above that one's limit, deaths in answer to a giant's fall, a main part that fell unhurt,
// somebody brought back by the command that was killing them, and answers to answers without end.
TEST_F(SoakTestOfFactors, WhatWasRarelyUnsoundIsSound) {
    for (uint32_t seed : {12493548u, 15877335u, 17993026u, 61534497u, 94207887u}) {
        SCOPED_TRACE("seed " + std::to_string(seed));
        // Set by hand so that the draws start from this seed too. A draw added, dropped or moved
        // in MakeTables, MakeUnits or PlayRandomTurn turns these seeds into other battles, and
        // they no longer cover the cases named above.
        random = MtRandom(seed);
        PlayByAnyRules(seed);
    }
}

}  // namespace Orvane::Battle
