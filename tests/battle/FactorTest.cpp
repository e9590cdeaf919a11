/*
 * Gives characters effects through factor rows and checks what these do to numbers, turns, targets
 * and costs. There are two ways in: Activate puts a factor on somebody at once, past its trigger,
 * while Use takes a skill on the mirror, sends it and plays the turn on both sides. The second
 * shows that the mirror reaches the same values. Durations count down as turns are played, so the
 * order and number of turns in a test are part of what it checks. The derived fixtures add helpers
 * for guts, targets, single effects and attacks.
 */
#include "BattleFixture.h"

#include "battle/actors/Elements.h"
#include "battle/command/Effect.h"
#include "battle/effects/StatusEffect.h"
#include "battle/factors/StatusEffectFactor.h"
#include "tables/Battle.h"

namespace Orvane::Battle {

using Category = FACTORCATEGORY;

// A quiet battle: nobody has a skill unless the test gives one.
class FactorTest : public BattleFixture {
protected:
    // Two kinds of status effect: the first sets no limits to a duration, the second keeps it
    // between 2 and 4 turns.
    FactorTest() {
        SetRows(
            Accessor::StatusEffect,
            {{.uid = 1, .type = uint8_t(StatusEffectType::Buff)},
             {.uid = 2, .lowerLimitOfDurationTurn = 2, .upperLimitOfDurationTurn = 4, .type = uint8_t(StatusEffectType::BadCondition)}});
    }

    // What each parameter means depends on the category. The status effect is the first kind, so a
    // duration stands as the row gives it.
    void AddEffect(uint32_t uid, uint16_t category, std::array<int64_t, 10> parameters, TargetType target = TargetType::Self) {
        AddFactor({.uid = uid, .parameters = parameters, .category = category, .statusEffect = 1, .target = uint8_t(target)});
    }
    // The amount is added as it is, not as a rate; without turns given it does not run out.
    void AddBuff(uint32_t uid, StatusType type, int32_t amount, int32_t turns = Infinity) {
        AddEffect(uid, Category::BuffFixed, {int64_t(type), amount, turns});
    }
    // Carries factors but no power, and acts as early as possible, so that its effects are in
    // place before others act in the same turn.
    void AddSelfSkill(uint32_t uid, std::array<uint32_t, 7> factors) {
        AddSkill({.uid = uid, .factors = factors, .target = uint8_t(TargetType::Self), .timing = uint8_t(ActionTiming::Fastest)});
    }

    // The two pointers lead into the battle that is returned. They are good as long as the caller
    // keeps it, and another call moves them to the new one.
    std::unique_ptr<BattleRoot> StartQuietly(const Unit& member = {.hp = 1003, .skills{}}) {
        auto battle = Start({.player{member}, .waves{{{.hp = 99'999, .skills{}}}}});
        hero = &Member(*battle, TeamId::Player, 0);
        enemy = &Member(*battle, TeamId::Enemy, 0);
        return battle;
    }
    // The effects go into the command of the model's present state, and the result tells whether
    // the factor took effect.
    static bool Activate(Factor& factor, Character& self, Character& target) {
        return factor.TryActivateWithoutTrigger(&self, &target, nullptr, self.model.stateCommand());
    }
    // Each call makes a new factor in the battle's arena, so a test that follows one factor's own
    // count has to keep the reference.
    Factor& Make(const BattleRoot& battle, uint32_t uid) { return *FactorFactory::CreateById(*battle.arena, uid); }

    // Takes a skill on the mirror; the model and its mirror play the turn.
    static void Use(BattleRoot& battle, Simulator& simulator, size_t skill) {
        Character& twin = *battle.viewModel->team(TeamId::Player).members[0];
        // An index past the end, such as the 99 used in the tests, means a turn in which nothing
        // is chosen.
        if (skill < twin.skills.size()) {
            EXPECT_TRUE(twin.skills[skill]->Select());
        }
        simulator.SendSelection();
        simulator.UpdateAll();
    }
    // Attack, defense and agility in this order, for the model and for its mirror; the message
    // names the one that differs.
    void ExpectValues(const BattleRoot& battle, std::array<int32_t, 3> expected) {
        for (const Model* model : {battle.model.get(), battle.viewModel.get()}) {
            const StatusValueContainer& values = model->team(TeamId::Player).members[0]->status->values;
            EXPECT_EQ(expected, (std::array{values.attack(), values.Get(StatusType::Defense), values.agility()})) << model->ToString();
        }
    }

    Character *hero = nullptr, *enemy = nullptr;
};

TEST_F(FactorTest, UnitsBringWhatTheirTypePromises) {
    auto battle = StartQuietly();
    // A reference to the data of the unit, so filling it changes what the status reads next.
    auto& promised = hero->data->fateBranchTypeBoost;
    promised = {.elementGainValue = 10,
                .criticallRate = 20,
                .criticallPowerBoostRate = 30,
                .elementEffectRateGoodBoost = 40,
                .elementEffectRateGoodReduction = 50,
                .elementEffectRateBadReduction = 60,
                .badConditionSuccessRate = 70,
                .badConditionResistanceRate = 80};
    // The status took its values when the battle started, so it must read the changed data again.
    // The loop runs over neighbouring status types and relies on their order; eight different
    // numbers would show two that were mixed up.
    hero->status->OverwriteStatusData(hero->data);
    for (int type = int(StatusType::CriticalRateBoost); type <= int(StatusType::ElementEffectRateBadReduction); ++type)
        EXPECT_EQ(hero->status->values.Get(StatusType(type)), promised.GetStatusValue(StatusType(type))) << type;
}

TEST_F(FactorTest, WhoResistsDeathFallsOnlyAsTheBattleBegins) {
    SetRows(Accessor::Character, {{.uid = 10000101, .army = 1, .element = 1, .instantDeathResistance = 1}});
    for (auto [trigger, isDead] : {std::pair(FactorTriggerType::Initialized, true), {FactorTriggerType::TurnBegin, false}}) {
        // The trigger also serves as uid, so each round has a row of its own. The factor lies with
        // the second enemy, and the first one keeps the wave going when that enemy dies.
        const auto uid = uint32_t(trigger);
        AddFactor({.uid = uid, .category = Category::InstantDeath, .overwriteTriggerType{uint8_t(trigger)}});
        auto battle = Start({.player{{}}, .waves{{{}, {.factors{uid}}}}});
        // No turn has been played: the battle's start alone must have decided it. Resistance does
        // not help at Initialized, but does at TurnBegin.
        EXPECT_EQ(isDead, Member(*battle, TeamId::Enemy, 1).isDead);
        EXPECT_EQ(isDead, Member(*battle, TeamId::Enemy, 1).isSlave);
    }
}

class GutsTest : public FactorTest {
protected:
    // One save of each kind without a limit of turns, and a skill whose three hits are each enough
    // to kill.
    GutsTest() {
        AddEffect(1, Category::Guts, {Infinity, 1000});
        AddEffect(2, Category::ContinuousGuts, {Infinity, 1000});
        AddSkill({.uid = OwnSkills, .powerOnHits{99, 99, 99}, .numberOfHits = 3});
    }
    // A save is not an effect of its own in the command; it hangs on the hit that would have
    // killed, so the side effects are searched.
    static int CountSaves(const Command& command) {
        int saves = 0;
        for (const Effect* effect : command.effectList)
            for (const Effect* side : effect->sideEffects) saves += dynamic_cast<const EffectModifyImmortality*>(side) != nullptr;
        return saves;
    }
    const Unit killer{.attack = 9999, .skills{OwnSkills}};
};

TEST_F(GutsTest, OneSaveHoldsForAllHitsOfAnAction) {
    auto battle = Start({.player{{.hp = 100, .skills{}, .factors{1}}}, .waves{{killer}}});
    auto simulator = Follow(*battle);
    simulator->SendSelection();
    // Runs the model alone. The mirror is left behind until UpdateAll, so the command can be read
    // here before it is taken.
    Run(*battle);
    ASSERT_EQ(1u, Commands(*battle).size());
    const Command& command = *Commands(*battle).front();
    EXPECT_EQ(1, Member(*battle, TeamId::Player, 0).status->hp);
    EXPECT_TRUE(command.deadList.empty());
    EXPECT_EQ(1, CountSaves(command));
    // The first hit carries the save. The other two find one hit point and kill neither, yet note
    // nothing further.
    EXPECT_EQ(1u, command.effectList[size_t(command.effectIndexOfHitBegin)]->sideEffects.size());

    simulator->UpdateAll();
    Character& twin = *battle->viewModel->team(TeamId::Player).members[0];
    EXPECT_EQ(1, twin.status->hp);
    // Held for the whole action, then over: what protected the mirror's member has been used up
    // there too.
    EXPECT_FALSE(twin.status->effectHandler->IsImmortal(false));
}

TEST_F(GutsTest, TheContinuousOneComesFirst) {
    auto battle = Start({.player{{.hp = 100, .skills{}, .factors{1, 2}}}, .waves{{killer, killer, killer}}});
    PlayTurn(*battle);
    std::vector<int> saves;
    for (const Command* command : Commands(*battle)) saves.push_back(CountSaves(*command));
    // Three deadly actions in turn against two saves: each of the first two uses up one, and
    // nothing is left for the third.
    EXPECT_EQ((std::vector{1, 1, 0}), saves);
    EXPECT_TRUE(Member(*battle, TeamId::Player, 0).isDead);
}

TEST_F(FactorTest, ABuffSleepsWhileItIsInvalid) {
    AddBuff(1, StatusType::Attack, 50, 3);
    AddEffect(2, Category::StatusEffectInvalidation, {0, 1000, 2});
    AddSelfSkill(OwnSkills, {1, 2});
    auto battle = StartQuietly({.attack = 100, .skills{OwnSkills}});
    auto simulator = Follow(*battle);
    // The turn in which both are given already counts. The hold covers turns 1 and 2, the buff
    // turns 1 to 3. It sleeps in the first, is back at 150 when the hold has run out, and is gone
    // after the third: sleeping does not stop its clock.
    Use(*battle, *simulator, 0);
    ExpectValues(*battle, {100, 0, 100});
    Use(*battle, *simulator, 99);
    ExpectValues(*battle, {150, 0, 100});
    Use(*battle, *simulator, 99);
    ExpectValues(*battle, {100, 0, 100});
}

// Given anew meanwhile, it lasts as long as a new one, and is there once.
TEST_F(FactorTest, ABuffGivenWhileItSleepsIsANewOne) {
    AddBuff(1, StatusType::Attack, 50, 3);
    AddEffect(2, Category::StatusEffectInvalidation, {0, 1000, 2});
    AddSelfSkill(OwnSkills, {1});
    AddSelfSkill(OwnSkills + 1, {2});
    auto battle = StartQuietly({.attack = 100, .skills{OwnSkills, OwnSkills + 1}});
    auto simulator = Follow(*battle);
    // The buff of turn 1 would be gone after turn 3. Given again in turn 3, it still adds 50 after
    // turn 4 and ends after turn 5, as a new one does. A sleeper that came back beside it would
    // show as 200.
    for (auto [skill, attack] : {std::pair(0, 150), {1, 100}, {0, 150}, {99, 150}, {99, 100}}) {
        Use(*battle, *simulator, size_t(skill));
        ExpectValues(*battle, {attack, 0, 100});
    }
}

// Also a buff that is part of a whole, and one that two hold back: it sleeps as long as the last of them lasts.
TEST_F(FactorTest, WhatIsGivenAnewSleepsAndWakesAsAWhole) {
    AddBuff(1, StatusType::Attack, 50, 5);
    // A whole that has factor 1 as its part and lasts as long, so that the same table of values
    // fits whether the buff is given alone or in the whole.
    AddEffect(2, Category::UniqueStatusEffect, {1, 0, 0, 0, 5});
    for (uint32_t uid : {3, 4}) AddEffect(uid, Category::StatusEffectInvalidation, {0, 1000, 3});
    for (uint32_t uid : {1, 2, 3, 4}) AddSelfSkill(OwnSkills + uid, {uid});
    for (int given : {0, 1}) {
        auto battle = StartQuietly({.attack = 100, .skills{OwnSkills + 1, OwnSkills + 2, OwnSkills + 3, OwnSkills + 4}});
        auto simulator = Follow(*battle);
        // The buff of turn 3 is not held by the hold of turn 2, which came before it. The hold of
        // turn 4 covers turns 4 to 6, and the buff stays asleep although the older hold ends
        // first. It is back after turn 6 and gone after turn 7, the fifth turn since it was given.
        for (auto [skill, attack] : {std::pair(given, 150), {2, 100}, {given, 150}, {3, 100}, {99, 100}, {99, 150}, {99, 100}}) {
            Use(*battle, *simulator, size_t(skill));
            ExpectValues(*battle, {attack, 0, 100});
            // A part has to age with its whole. Were it to fall behind while asleep, it would
            // outlive the effect it belongs to.
            for (const StatusEffect* effect : hero->status->statusEffects())
                if (effect->parent) EXPECT_EQ(effect->turnElapsed, effect->parent->turnElapsed);
        }
    }
}

// What was held back runs out in the moment in which it would return, also when what held it ends with its partner.
TEST_F(FactorTest, AnAilmentOutlastsTheOneThatItFollowed) {
    SetRows(Accessor::StatusEffect, {{.uid = 1, .lowerLimitOfDurationTurn = 1}});  // no range: as long as the factor says
    AddEffect(1, Category::BadCondition, {int64_t(BadConditionType::Flame), 2, 1000});
    AddEffect(2, Category::StatusEffectInvalidation, {0, 1000, 2});
    AddEffect(3, Category::StatusEffectInvalidation, {0, 1000, 5});
    // Lasts two turns and names factor 3 in its ninth parameter, so the hold of five turns ends
    // with it already after the second.
    AddEffect(4, Category::UniqueStatusEffect, {0, 0, 0, 0, 2, 0, 0, 0, 3});
    AddEffect(5, Category::BadCondition, {int64_t(BadConditionType::Poison), Infinity, 1000});
    AddSelfSkill(OwnSkills, {1, 2});
    AddSelfSkill(OwnSkills + 1, {1, 3, 4});
    AddSelfSkill(OwnSkills + 2, {5});
    for (size_t holding : {0, 1}) {
        auto battle = StartQuietly({.skills{OwnSkills, OwnSkills + 1, OwnSkills + 2}});
        auto simulator = Follow(*battle);
        // The flame and its hold come in the first turn, the poison in the second, while the flame
        // sleeps. At the end of that turn hold and flame run out together. The flame must not
        // return even for a moment, for a character has one ailment and it would take the poison's
        // place.
        for (size_t skill : {holding, size_t(2)}) Use(*battle, *simulator, skill);
        for (const Model* model : {battle->model.get(), battle->viewModel.get()}) {
            const BadCondition* ailment = model->team(TeamId::Player).members[0]->status->badCondition();
            EXPECT_TRUE(ailment && ailment->badConditionType == BadConditionType::Poison) << model->ToString() << " " << holding;
        }
    }
}

TEST_F(FactorTest, GroupsOfEffectsTakeTurns) {
    AddBuff(1, StatusType::Attack, 10);
    AddBuff(2, StatusType::Defense, 20);
    AddBuff(3, StatusType::Agility, 30);
    // From the third parameter on, factors are listed and a 0 closes a group: 1 and 2 form the
    // first, 3 the second.
    AddEffect(4, Category::StatusEffectSwitch, {Infinity, 0, 1, 2, 0, 3});
    AddEffect(5, Category::NotifyStatusEffectSwitch, {});
    AddSelfSkill(OwnSkills, {4});
    AddSelfSkill(OwnSkills + 1, {5});
    auto battle = StartQuietly({.attack = 100, .skills{OwnSkills, OwnSkills + 1}});
    auto simulator = Follow(*battle);
    Use(*battle, *simulator, 0);
    ExpectValues(*battle, {110, 20, 100});
    // Each notice ends the present group and begins the next, and after the last one the first
    // comes again. The bonuses of the group that ends must be gone in full, or the third check
    // would not find 110 and 20 again.
    Use(*battle, *simulator, 1);
    ExpectValues(*battle, {100, 0, 130});
    Use(*battle, *simulator, 1);
    ExpectValues(*battle, {110, 20, 100});
}

TEST_F(FactorTest, TheFirstGroupMayBeEmpty) {
    AddBuff(1, StatusType::Attack, 10);
    // The 0 in third place closes a group with nothing in it, and factor 1 makes the second.
    AddEffect(2, Category::StatusEffectSwitch, {Infinity, 0, 0, 1});
    AddEffect(3, Category::NotifyStatusEffectSwitch, {});
    auto battle = StartQuietly({.attack = 100, .skills{}});
    Activate(Make(*battle, 2), *hero, *hero);
    std::vector<int32_t> attacks{hero->status->values.attack()};
    for (int i = 0; i < 2; ++i) {
        EXPECT_TRUE(Activate(Make(*battle, 3), *hero, *hero));
        attacks.push_back(hero->status->values.attack());
    }
    // The empty group counts as a turn of its own: no bonus at first, then 10, then none again.
    // The notice succeeds each time, also when it leads to the group that gives nothing.
    EXPECT_EQ((std::vector{100, 110, 100}), attacks);
}

// Else the evader would be shown to be hit by it, and nobody would read that it missed.
TEST_F(FactorTest, WhatMissesHasNoEffect) {
    // A rate of 1000 evades every attack, so the result does not hang on chance.
    AddEffect(1, Category::Avoidance, {1000, 0, Infinity});
    AddEffect(2, Category::DebuffFixed, {int64_t(StatusType::Attack), 10, 3}, TargetType::SameAsSkill);
    AddSkill({.uid = OwnSkills, .factors{2}});
    auto battle = Start({.player{{.skills{OwnSkills}}}, .waves{{{.skills{}, .factors{1}}}}});
    PlayTurn(*battle);
    ASSERT_EQ(1u, Commands(*battle).size());
    const EffectStatusEffectBegin* missed = nullptr;
    for (const Effect* effect : Commands(*battle).front()->effectList)
        if (auto* debuff = dynamic_cast<const EffectStatusEffectBegin*>(effect)) missed = debuff;
    // The debuff that comes with the skill is recorded although it failed, and marked as missed.
    // Were it left out of the command, there would be nothing to show the miss with.
    ASSERT_TRUE(missed && missed->isMiss);
    EXPECT_FALSE(missed->isSuccess());
}

// It grows with each use; what goes in the end is what was there.
TEST_F(FactorTest, ARefreshedBuffLeavesNothingBehind) {
    // The amount is counted from how often the skill was used in this battle, 10 for each use, and
    // the buff lasts two turns.
    AddEffect(1, Category::BuffFixedByStatisticsValue,
              {int64_t(StatusType::Attack), int64_t(StatisticsType::SkillUsedCount), int64_t(Period::Battle), 0, 10, 10, 110, 2});
    AddSelfSkill(OwnSkills, {1});
    auto battle = StartQuietly({.attack = 100, .skills{OwnSkills}});
    auto simulator = Follow(*battle);
    // Each use puts a new amount in place of the old one: 10, 20, 30. Were they added up, the
    // second turn would give 130.
    for (int32_t expected : {110, 120, 130}) {
        Use(*battle, *simulator, 0);
        ExpectValues(*battle, {expected, 0, 100});
    }
    for (int i = 0; i < 2; ++i) Use(*battle, *simulator, 99);
    // All 30 must go. Taking off the amount of the first use would leave 20 behind.
    ExpectValues(*battle, {100, 0, 100});
}

// Lets every activation through, whatever the limit says.
struct TestBooster : IFactorActivationCountBoostable {
    bool DetermineFactorActivationCountBoost(Factor&, Character*, Period) override { return true; }
};

// What was let through raises the limit for everyone who shares the factor.
TEST_F(FactorTest, ABoostedLimitIsShared) {
    AddFactor({.uid = 1,
               .parameters{int64_t(StatusType::Attack), 10, Infinity},
               .category = Category::BuffFixed,
               .statusEffect = 1,
               .activationCountLimits{1}});
    auto battle = StartQuietly();
    // One factor for the whole test, since it is its count and limit that are being followed.
    Factor& factor = Make(*battle, 1);
    auto countActivations = [&](Character& character) {
        // Stops at 9, so that a factor without a working limit fails the test instead of running
        // for ever.
        int count = 0;
        while (count < 9 && Activate(factor, character, character)) ++count;
        return count;
    };
    TestBooster booster;
    hero->status->effects().factorActivationCountBoosters.Add(&booster);
    for (int i = 0; i < 3; ++i) EXPECT_TRUE(Activate(factor, *hero, *hero));
    hero->status->effects().factorActivationCountBoosters.Remove(&booster);
    // The limit began at 1 and each of the three boosted activations raised it by one, to 4. Three
    // are used, so one is left.
    EXPECT_EQ(1, countActivations(*hero));
    PlayTurn(*battle);
    // A new turn clears the count but keeps the raised limit. So the hero has 4 again, and the
    // enemy, who was never boosted, has as many.
    EXPECT_EQ(4, countActivations(*hero));
    EXPECT_EQ(4, countActivations(*enemy));
}

TEST_F(FactorTest, PoisonIsHarderEachTimeAndNeverKills) {
    SetConstant(BATTLECONSTANT::SuccessRatePenaltyByBadConditionHitCount, 100);
    SetConstant(BATTLECONSTANT::PoisonDamageRate, 50);
    SetConstant(BATTLECONSTANT::PoisonMaximumDamage, 40);
    AddFactor({.uid = 1,
               .parameters{int64_t(BadConditionType::Poison), 9, 800},
               .category = Category::BadCondition,
               .statusEffect = 2,
               .target = uint8_t(TargetType::EnemySingle)});
    auto battle = StartQuietly();
    // The resistances stand in the order of the ailments, beginning with flame, so the place of
    // one gives the place of the other. A change in the order of either would make this point to
    // another resistance.
    const auto resistance = StatusType(int(StatusType::FlameResistanceRate) - 1 + int(BadConditionType::Poison));
    hero->status->values.GetStatusValueIntByType(resistance)->OverwriteDefaultValue(250);
    // As if poisoned twice before; each time lowers the chance by the penalty of 100, beside the
    // resistance of 250. The rate of 800 in the row is no longer what is rolled against.
    hero->status->effects().badConditionCountByType[BadConditionType::Poison] = 2;
    // A known source makes the first try fail and the second succeed. One more draw anywhere in
    // between would change which.
    enemy->ownRandom = MtRandom(5489);
    Factor& poison = Make(*battle, 1);
    auto strike = [&] { return poison.TryActivateSingleTargetWithoutTrigger(*enemy, *hero, nullptr, battle->model->stateCommand()); };
    EXPECT_FALSE(strike());
    EXPECT_TRUE(strike());
    // The factor asks for 9 turns, but its status effect allows at most 4.
    EXPECT_EQ(4, hero->status->badCondition()->durationTurn);

    hero->status->hp = 45;
    // 50 thousandths of 1003 are 50, which the maximum cuts to 40: 45 becomes 5. The next blow
    // would be deadly and leaves 1, and the last two find nothing more to take. After these four
    // turns the poison is over.
    for (int32_t left : {5, 1, 1, 1}) {
        EXPECT_TRUE(hero->status->effects().isBadCondition());
        PlayTurn(*battle);
        EXPECT_EQ(left, hero->status->hp);
    }
    EXPECT_FALSE(hero->status->effects().isBadCondition());
}

// A wound is seen to hurt; what burns or poisons has looks of its own.
TEST_F(FactorTest, BleedingShowsEachOfItsBlows) {
    AddEffect(1, Category::ContinuousDamage, {100, 0, 3});
    auto battle = StartQuietly({.hp = 1000, .skills{}, .factors{1}});
    PlayTurn(*battle);
    std::vector<bool> blows;
    // The damage comes at the end of the turn, so it is looked for in the commands of that state
    // and not among the actions.
    for (const Command* command : Commands(*battle, StateId::TurnEnd))
        for (Effect* effect : command->effectList)
            if (auto* damage = dynamic_cast<EffectContinuousDamage*>(effect)) blows.push_back(damage->isHitEffectEnabled);
    // One blow, with its hit shown; a second entry would make the list differ as well.
    EXPECT_EQ(std::vector{true}, blows);
    EXPECT_EQ(900, hero->status->hp);
}

// A fall of the limit takes what is above it, and gives each pool back what it lost of its limit.
TEST_F(FactorTest, AShortReductionOfTheLimitLeavesIt) {
    AddEffect(1, Category::ReduceElementAmountLimit, {int64_t(Element::Fire), 3000, 1});
    auto battle = StartQuietly();
    Elements& pool = *hero->GetElements();
    // Raises the limit from 10 to 12; the 99 that follow are cut off there.
    pool.ModifyAmountLimit(Element::Fire, 2);
    pool.ModifyAmount(Element::Fire, 99);
    EXPECT_EQ(12, hero->GetElementAmount());
    EXPECT_TRUE(Activate(Make(*battle, 1), *hero, *hero));
    // The reduction of 3 would lead to 9, but a limit does not go below 10. So it lost 2, and
    // exactly these 2 come back after the turn. Giving back the full 3 would leave the pool at 13,
    // more than it had.
    EXPECT_EQ(10, hero->GetElementAmount());
    PlayTurn(*battle);
    EXPECT_EQ(12, pool.GetAmountMaxByElement(Element::Fire));
}

TEST_F(FactorTest, TheExtremesOfAPoolAreFound) {
    AddEffect(1, Category::GainTeamElementAmountWithCondition, {int64_t(Element::All), 1000, 0});
    AddEffect(2, Category::GainTeamElementAmountWithCondition, {int64_t(Element::All), 1000, 1});
    auto battle = StartQuietly();
    Elements& pool = *hero->GetElements();
    pool.OverwriteInitialElementAmount({3, 7, 7, 0});
    // A third parameter of 0 means the highest amounts: both that stand at 7 gain one, not just
    // the first found.
    Activate(Make(*battle, 1), *hero, *hero);
    EXPECT_EQ((std::array{3.0f, 8.0f, 8.0f, 0.0f}), pool.amounts);
    // With 1 it is the lowest, here the empty one. Rows count in thousandths, so 1000 is one whole
    // element.
    Activate(Make(*battle, 2), *hero, *hero);
    EXPECT_EQ((std::array{3.0f, 8.0f, 8.0f, 1.0f}), pool.amounts);
}

TEST_F(FactorTest, AChargedSkillGoesOffLater) {
    AddEffect(1, Category::SkillCharge, {1, 2});
    AddSelfSkill(OwnSkills, {1});
    // The hero does not have this skill among its own; it is reached through the charge alone.
    AddSkill({.uid = OwnSkills + 1, .powerOnHits{99}});
    auto battle = StartQuietly({.attack = 500, .skills{OwnSkills}});
    auto simulator = Follow(*battle);
    Use(*battle, *simulator, 0);
    // While charging it cannot act and nobody is hurt yet. The next turn is played without a
    // choice, the charged skill strikes by itself, and the hero is free again.
    EXPECT_FALSE(hero->IsActive());
    EXPECT_EQ(99'999, enemy->status->hp);
    Use(*battle, *simulator, 99);
    EXPECT_GT(99'999, enemy->status->hp);
    EXPECT_TRUE(hero->IsActive());
    ExpectAgreement(*battle);
}

TEST_F(FactorTest, WhoCannotActIsNotSeenToCoverOthers) {
    AddEffect(1, Category::CoverSingle, {Infinity});
    // Comes into force at the beginning of the turn, when the cover is already there.
    AddFactor({.uid = 2,
               .parameters{Infinity},
               .category = Category::Inactivation,
               .overwriteTriggerType{uint8_t(FactorTriggerType::TurnBegin)}});
    AddEffect(3, Category::ContinuousHealRate, {100, Infinity});  // tells everyone outside an action
    auto battle = Start({.player{{.skills{}, .factors{1, 2, 3}}}, .waves{{{.skills{}}}}});
    auto simulator = Follow(*battle);
    Use(*battle, *simulator, 0);
    // The cover may still be held as an effect, but it must not be enabled, in the model or on the
    // screen's side.
    for (const Model* model : {battle->model.get(), battle->viewModel.get()})
        EXPECT_TRUE(std::ranges::none_of(model->team(TeamId::Player).members[0]->status->statusEffects(), [](StatusEffect* effect) {
            return effect->enabled && effect->sourceFactor->data.uid == 1;
        })) << model->ToString();
}

class TargetingTest : public FactorTest {
protected:
    // How many enemies an action of the hero reached.
    size_t CountTargets(std::array<uint32_t, 7> factors, TargetType type, const std::vector<uint32_t>& passive = {}) {
        // Put in again for each call with other factors and another target; each call starts a
        // battle of its own.
        AddSkill({.uid = OwnSkills, .powerOnHits{10}, .factors = factors, .target = uint8_t(type)});
        const Unit quiet{.hp = 99'999, .skills{}};
        auto battle = Start({.player{{.skills{OwnSkills}, .factors = passive}}, .waves{{quiet, quiet, quiet, quiet}}});
        PlayTurn(*battle);
        std::set<const Character*> reached;
        // Whoever lost hit points was reached. Their great number keeps them alive, and without
        // skills nothing else happens to them.
        for (Character* member : battle->model->team(TeamId::Enemy).members)
            if (member->status->hp < 99'999) reached.insert(member);
        return reached.size();
    }
};

TEST_F(TargetingTest, TargetsGrowAndShrinkWithinTheirKind) {
    AddEffect(1, Category::RandomTargetBoost, {3});
    AddEffect(2, Category::RandomTargetReductionStatusEffect, {5, Infinity});
    EXPECT_EQ(2u, CountTargets({}, TargetType::RandomEnemy2));
    // Two and three more would be five, but there are four enemies. In the line below, five fewer
    // than two still leaves one.
    EXPECT_EQ(4u, CountTargets({1}, TargetType::RandomEnemy2));
    EXPECT_EQ(1u, CountTargets({}, TargetType::RandomEnemy2, {2}));
}

TEST_F(TargetingTest, AnAttackStaysAnAttack) {
    AddEffect(1, Category::ModifySkillTargetStatusEffect, {int64_t(TargetType::EnemySingle), int64_t(TargetType::FriendAll), Infinity});
    AddEffect(2, Category::ModifySkillTargetStatusEffect, {int64_t(TargetType::EnemySingle), int64_t(TargetType::EnemyAll), Infinity});
    // Turning an attack on an enemy towards friends is refused and it keeps its one target. A
    // change within the enemies, as in the next line, is made.
    EXPECT_EQ(1u, CountTargets({}, TargetType::EnemySingle, {1}));
    EXPECT_EQ(4u, CountTargets({}, TargetType::EnemySingle, {2}));
}

TEST_F(TargetingTest, ClonesHitAgain) {
    AddEffect(1, Category::Clone, {2, 0, Infinity});
    AddSkill({.uid = OwnSkills, .powerOnHits{1, 1}, .numberOfHits = 2});
    auto battle = StartQuietly({.skills{OwnSkills}, .factors{1}});
    PlayTurn(*battle);
    const Command& command = *Commands(*battle).front();
    // Two hits of the hero and two for each of the two clones; the original count leaves the
    // clones out.
    EXPECT_EQ(6, command.numberOfHitEffect());
    EXPECT_EQ(2, command.numberOfOriginalHitEffect());
}

// It lies there after the blow, rises with a heal, and dies of the next one.
TEST_F(FactorTest, APlumblePlaysDead) {
    AddEffect(1, Category::Plumble, {1});
    auto battle = StartQuietly({.hp = 100, .skills{}, .factors{1}});
    Command command(StateId::RunCommand);
    // Outside an action nobody settles what a blow has changed, so each one is followed by
    // OnChangedWithoutAction. The pretending and the rising are read after that.
    auto strike = [&] {
        hero->TakeDamage(500, enemy, enemy, &command, AttackEffectivity::Normal, true);
        hero->status->OnChangedWithoutAction();
    };
    strike();
    EXPECT_EQ(1, hero->status->hp);
    EXPECT_TRUE(hero->isPretendingDead);
    EXPECT_TRUE(hero->status->effectHandler->IsActionCanceled());
    // At 1 it lies and cannot act; the heal brings it to 51 and makes it stand up. The pretence is
    // spent by then, so the same blow takes it to 0.
    hero->TakeHeal(50, nullptr);
    hero->status->OnChangedWithoutAction();
    EXPECT_FALSE(hero->isPretendingDead);
    strike();
    EXPECT_EQ(0, hero->status->hp);
    // Taking away the last hit point does not by itself make it dead here, so Die is called by
    // hand. Dying and returning give the pretence back: the next blow leaves 1 again.
    hero->Die(&command);
    hero->Resurrect(&command);
    strike();
    EXPECT_EQ(1, hero->status->hp);
}

TEST_F(FactorTest, SkillsReachFurtherForAWhile) {
    AddEffect(1, Category::ModifySkillDataRequiredLevelStatusEffect, {0, 1, 0, 1});
    // Level 50 is asked for before the next skill takes its place. The effect lowers that demand.
    AddSkill({.uid = OwnSkills, .nextLevelSkill = OwnSkills + 1, .requiredCharecterLevelToLevelUp = 50});
    AddSkill({.uid = OwnSkills + 1});
    auto battle = StartQuietly({.skills{OwnSkills}});
    Activate(Make(*battle, 1), *hero, *hero);
    // The skill object stays the same and changes the data it stands on. After one turn it goes
    // back, so a reference to its data taken before would be out of date.
    EXPECT_EQ(OwnSkills + 1, hero->skills[0]->data.uid);
    PlayTurn(*battle);
    EXPECT_EQ(OwnSkills, hero->skills[0]->data.uid);
}

TEST_F(FactorTest, SkillsCostLessForAWhile) {
    AddEffect(1, Category::GainSkillDataRequiredElementAmountStatusEffect, {0, 2, 1});
    AddEffect(2, Category::ReduceSkillDataRequiredElementAmountStatusEffect, {0, 9, 2});
    AddEffect(3, Category::IgnoreSkillDataConsumeElementAmountStatusEffectOverlappable, {0, Infinity, 0, 2});
    auto battle = StartQuietly({.hp = 99'999, .skills{CostlyAttack, Blast}});
    Skill &attack = *hero->skills[0], &blast = *hero->skills[1];
    // For each of the two skills what must be there and what is taken, computed anew at each call.
    auto needs = [&] {
        return std::array{attack.requiredElementAmount(), attack.elementConsumption(), blast.requiredElementAmount(),
                          blast.elementConsumption()};
    };
    Activate(Make(*battle, 1), *hero, *hero);
    // Two more for one turn. CostlyAttack needs 3 and takes 3: the need rises to 5, the price
    // stays. Blast takes what it needs, so both of its numbers rise from 8 to 10.
    EXPECT_EQ((std::array{5, 3, 10, 10}), needs());
    Activate(Make(*battle, 2), *hero, *hero);
    // Nine less for two turns, on top of the two more: 3 + 2 - 9 stops at 0, and 8 + 2 - 9 is 1.
    // Once the increase is over, 8 - 9 stops at 0 too. After the second turn the numbers of the
    // table are back.
    EXPECT_EQ((std::array{0, 3, 1, 1}), needs());
    PlayTurn(*battle);
    EXPECT_EQ((std::array{0, 3, 0, 0}), needs());
    PlayTurn(*battle);
    EXPECT_EQ((std::array{3, 3, 8, 8}), needs());

    // One use of a skill takes one of those that ignore its cost.
    for (int i = 0; i < 2; ++i) Activate(Make(*battle, 3), *hero, *hero);
    hero->GetElements()->OverwriteInitialElementAmount({9, 0, 0, 0});
    // The turns above may have used the attack, and on cooldown it could not be chosen now.
    attack.cooldownTurn = 0;
    PlayTurn(*battle);
    // Nothing was paid, so all 9 are left, and of the two effects that made it free one is still
    // in force.
    EXPECT_EQ(9, hero->GetElementAmount());
    EXPECT_EQ(1, std::count_if(hero->status->statusEffects().begin(), hero->status->statusEffects().end(),
                               [](StatusEffect* effect) { return effect->enabled; }));
}

// What comes too late for this turn moves the skills of the next.
TEST_F(FactorTest, ATimeChangesWhileItCan) {
    AddEffect(1, Category::ModifyActionTimingStatusEffect, {0, int64_t(ActionTiming::Slower), 0, 2}, TargetType::SameAsSkill);
    AddSkill({.uid = OwnSkills, .factors{1}, .timing = uint8_t(ActionTiming::Faster)});
    for (int32_t agility : {10, 999}) {  // the hero acts before, or after
        auto battle = Start({.player{{.hp = 99'999, .agility = agility}}, .waves{{{.hp = 99'999, .skills{OwnSkills}}}}});
        PlayTurn(*battle);
        // Both orders have to end alike: the last command of the turn is slowed, and the hero's
        // skill is still slowed when the turn is over.
        EXPECT_EQ(ActionTiming::Slower, Commands(*battle).back()->timing);
        EXPECT_EQ(ActionTiming::Slower, Member(*battle, TeamId::Player, 0).skills[0]->timing());
    }
}

TEST_F(FactorTest, AShieldBreaksAfterItsHits) {
    // Takes off the whole damage, without a limit of turns, for two hits.
    AddEffect(1, Category::ReceivingDamageReductionStatusEffect, {0, 1000, Infinity, 2});
    AddSkill({.uid = OwnSkills, .powerOnHits{10, 10, 10}, .numberOfHits = 3});
    auto battle = Start({.player{{.hp = 9999, .skills{}, .factors{1}}}, .waves{{{.skills{OwnSkills}}}}});
    PlayTurn(*battle);
    const Command& command = *Commands(*battle).front();
    std::vector<bool> hurts;
    // The bound of 10 tells a held blow from one that went through. The third hit of the same
    // action already finds the shield gone, so uses are counted by hit and not by action.
    for (int i = command.effectIndexOfHitBegin; i <= command.effectIndexOfHitEnd; ++i)
        hurts.push_back(static_cast<EffectAttack*>(command.effectList[size_t(i)])->damageAmount > 10);
    EXPECT_EQ((std::vector{false, false, true}), hurts);
}

// All that belongs to the action has it. It ends also when the action brings its bearer no element.
TEST_F(FactorTest, ABoostEndsWithItsLastUse) {
    AddEffect(1, Category::SkillPowerBoostStatusEffectOverlappable, {0, 1000, 0, 1, 2, Infinity});
    // A second attack when the action is done. It belongs to the action, so a boost that is used
    // up must not end before it.
    AddFactor({.uid = 2,
               .parameters{10},
               .category = Category::Attack,
               .target = uint8_t(TargetType::EnemyAll),
               .overwriteTriggerType{uint8_t(FactorTriggerType::ActionDone)}});
    AddSkill({.uid = OwnSkills, .powerOnHits{10}});
    auto battle = StartQuietly({.skills{OwnSkills}, .factors{1, 2}});
    // Without the boost the skill and the attack after it do 130 each, 260 together. The boost of
    // 1000 thousandths doubles both to 520. It is good for one use, so the second turn takes 260.
    for (int32_t left : {99'999 - 520, 99'999 - 520 - 260}) {
        PlayTurn(*battle);
        EXPECT_EQ(left, enemy->status->hp);
    }
}

TEST_F(FactorTest, ABrokenShieldIsSeenNoMore) {
    AddEffect(1, Category::ReceivingDamageReductionStatusEffect, {0, 1000, Infinity, 2});
    auto battle = Start({.player{{.hp = 9999, .skills{}, .factors{1}}}, .waves{{{.skills{TwoHits}}}}});
    auto simulator = Follow(*battle);
    // The mirror's own list, read again after the turn through the same reference.
    const auto& seen = battle->viewModel->team(TeamId::Player).members[0]->status->statusEffects();
    EXPECT_EQ(1u, seen.size());
    // Both hits of the enemy use up the shield, and the mirror must drop it in the same turn,
    // though its turns had not run out.
    Use(*battle, *simulator, 0);
    EXPECT_EQ(0u, seen.size());
}

// What the effects on a character make of its numbers.
class EffectTest : public FactorTest {
protected:
    // Kept in the fixture, since the helpers and the pointers to hero and enemy work on it. A
    // second Begin replaces all of them.
    std::unique_ptr<BattleRoot> battle;
    void Begin(const Unit& member) { battle = StartQuietly(member); }
    // Puts the factor on the hero by the hero itself and reports its uid if it had no effect.
    void Place(uint32_t factor) { EXPECT_TRUE(Activate(Make(*battle, factor), *hero, *hero)) << factor; }
    // Finds the first one in force. Effects that have ended may still be in the list, so having
    // none that is enabled counts as not there and throws; tests use that to show that an effect
    // is gone.
    StatusEffect& Find(uint32_t factor) const {
        for (StatusEffect* effect : hero->status->statusEffects())
            if (effect->enabled && effect->sourceFactor->data.uid == factor) return *effect;
        throw std::runtime_error("no effect of factor " + std::to_string(factor));
    }
    void End(uint32_t factor) { Find(factor).End(nullptr); }
    int32_t attack() const { return hero->status->values.attack(); }
    std::array<int32_t, 2> hp() const { return {hero->status->hp, hero->status->hpMax()}; }
};

TEST_F(EffectTest, BuffsAddUpInTheirLayers) {
    AddEffect(1, Category::BuffRate, {int64_t(StatusType::Attack), 100, Infinity});
    AddBuff(2, StatusType::Attack, 100);
    // These two have no status effect, so they work on the layer below the others.
    for (uint32_t uid : {3, 4})
        AddFactor({.uid = uid, .parameters{int64_t(StatusType::Attack), 100, Infinity}, .category = Category::BuffRate});
    Begin({.attack = 1000, .skills{}});
    Place(1);
    Place(2);
    // The rate works on the base and the fixed amount comes after it: 1000 * 1.1 + 100 = 1200. The
    // other way round would give 1210.
    EXPECT_EQ(1200, attack());
    End(1);
    EXPECT_EQ(1100, attack());
    End(2);
    Place(3);
    Place(4);
    Place(1);
    // Rates of one layer add up, 1000 * 1.2 = 1200, and the layer above multiplies that: 1200 *
    // 1.1 = 1320.
    EXPECT_EQ(1320, attack());
}

TEST_F(EffectTest, HitPointsFollowTheirMaximum) {
    AddBuff(1, StatusType::HP, 200);
    AddEffect(2, Category::DebuffFixed, {int64_t(StatusType::HP), 200, Infinity});
    Begin({.hp = 1000, .skills{}});
    hero->status->hp = 500;
    Place(1);
    // A higher maximum brings its 200 along as hit points.
    EXPECT_EQ((std::array{700, 1200}), hp());
    hero->status->hp = 1150;
    End(1);
    // When it goes, hit points are cut to the maximum that is left, 1150 to 1000, and not lowered
    // by 200. A lowered maximum cuts in the same way, and its end gives back the room but not the
    // 200 hit points.
    EXPECT_EQ((std::array{1000, 1000}), hp());
    Place(2);
    EXPECT_EQ((std::array{800, 800}), hp());
    End(2);
    EXPECT_EQ((std::array{800, 1000}), hp());
}

TEST_F(EffectTest, HealsAreRaisedAndLowered) {
    AddEffect(1, Category::HealRate, {250});
    AddEffect(2, Category::HealFixedAmount, {101});
    AddEffect(3, Category::HealTakenAmountBoostStatusEffect, {300, Infinity});
    AddEffect(4, Category::HealTakenAmountReductionStatusEffect, {500, Infinity});
    Begin({.hp = 1003, .skills{}});
    hero->status->hp = 100;
    Place(1);
    // A quarter of 1003 is 250.75 and the fraction is dropped: 100 + 250.
    EXPECT_EQ(350, hero->status->hp);
    Place(3);
    Place(4);
    Place(2);
    // The two rates are added before they are used: 30% more and 50% less make 20% less. Of 101
    // that is 80.8, cut to 80. One after the other they would give 65.
    EXPECT_EQ(430, hero->status->hp);
}

TEST_F(EffectTest, DurationsChange) {
    AddBuff(1, StatusType::Attack, 10, 3);
    AddBuff(2, StatusType::Defense, 10, 1);
    AddBuff(3, StatusType::Agility, 10);
    AddCondition({.uid = 1, .parameters{int64_t(StatusEffectType::Buff)}, .category = BATTLECONDITIONCATEGORY::StatusEffectType});
    AddEffect(4, Category::ExtendStatusEffect, {1, 2});
    AddEffect(5, Category::ContractStatusEffect, {1, 9});
    Begin({.skills{}});
    for (uint32_t buff : {1, 2, 3}) Place(buff);
    // Adds two turns to what the condition finds, the buffs. The one of three turns gets five,
    // while one in its only turn and one without end stay as they are.
    Place(4);
    EXPECT_EQ((std::array{5, 1, Infinity}),
              (std::array{Find(1).continuationTurn(), Find(2).continuationTurn(), Find(3).continuationTurn()}));
    // Nine turns less end the first buff at once. The other two are again left alone, so a buff
    // with one turn is not ended early by this.
    Place(5);
    EXPECT_THROW(Find(1), std::runtime_error);
    EXPECT_EQ(1, Find(2).continuationTurn());
    EXPECT_EQ(Infinity, Find(3).continuationTurn());
}

TEST_F(EffectTest, StacksOfShields) {
    AddEffect(1, Category::ReceivingDamageReductionStatusEffectOverlappable, {0, 200, 0, 0, 0, 3, 9});
    AddEffect(2, Category::ReceivingDamageReductionOverlappableStatusEffectOverlappedReduction, {0, 200, 0, 0, 3, 9});
    // Both are placed twice and take off 200 thousandths each. With the first category two of them
    // protect no more than one, with the second they add up. Begin gives each round a hero without
    // effects.
    for (auto [factor, expected] : {std::pair(1u, 0.2f), {2u, 0.4f}}) {
        Begin({.skills{}});
        Place(factor);
        Place(factor);
        EXPECT_FLOAT_EQ(expected, hero->actionParameterCalculators->damageReductionCalculators.Sum(
                                      [&](IDamageReducible& shield) { return shield.CalculateDamageReductionRate(nullptr, enemy, hero); }));
    }
}

TEST_F(EffectTest, SomeEffectsStayAway) {
    // The inhibition does not name an ailment but points to this condition, which is asked about
    // the factor that is about to act.
    AddCondition({.uid = 1, .parameters{Category::BadCondition}, .category = BATTLECONDITIONCATEGORY::FactorCategory});
    AddEffect(1, Category::StatusEffectInhibition, {1, Infinity});
    AddFactor(
        {.uid = 2, .parameters{int64_t(BadConditionType::Sleepiness), 0, 1000}, .category = Category::BadCondition, .statusEffect = 2});
    AddBuff(3, StatusType::Attack, 10);
    Begin({.skills{}});
    Place(1);
    // Kept away by its category, while the buff in the next line passes. Once the inhibition has
    // ended, the same factor puts the hero to sleep.
    EXPECT_FALSE(Activate(Make(*battle, 2), *hero, *hero));
    Place(3);
    End(1);
    Place(2);
    EXPECT_FALSE(hero->IsActive());
}

// Where one may stand, the next one protects as often as the first; where none may, none does.
TEST_F(EffectTest, EachProtectionHoldsAsOften) {
    AddEffect(1, Category::StatusEffectProtectionOverlappable, {0, 2, 1, Infinity, 1});
    AddEffect(2, Category::StatusEffectProtectionOverlappable, {0, 2, 0, Infinity, 1});
    AddBuff(3, StatusType::Attack, 10);
    AddEffect(4, Category::RemoveStatusEffectByType, {int64_t(StatusEffectType::Buff), 9});
    Begin({.skills{}});
    Factor &protection = Make(*battle, 1), &removal = Make(*battle, 4);
    for (int life = 0; life < 2; ++life) {
        EXPECT_TRUE(Activate(protection, *hero, *hero));
        // The third removal of each round takes the buff away, so the next round needs a new one
        // to protect.
        Place(3);
        // The protection withstands two removals and is used up by them, so the third succeeds.
        // The second round shows that the count starts afresh.
        for (bool isRemoved : {false, false, true}) EXPECT_EQ(isRemoved, Activate(removal, *hero, *hero)) << life;
    }
    // The same row with 0 in place of 1 as its third parameter: no such effect may stand, so
    // activating it fails.
    EXPECT_FALSE(Activate(Make(*battle, 2), *hero, *hero));
}

// Of what makes skills cheaper only that is used up which paid for this one.
TEST_F(EffectTest, AFreeSkillUsesUpOneEffect) {
    AddEffect(1, Category::IgnoreSkillDataCooldownTurnStatusEffectOverlappable, {0, Infinity, 0, 1});
    for (uint32_t uid : {2, 3}) AddEffect(uid, Category::IgnoreSkillDataConsumeElementAmountStatusEffectOverlappable, {0, Infinity, 0, 1});
    AddSkill({.uid = OwnSkills});
    Begin({.skills{OwnSkills}});
    for (uint32_t uid : {1, 2, 3}) Place(uid);
    // The price of 3 falls to 0. Asking for it also marks the effect that paid, so this call is
    // more than a question.
    EXPECT_EQ(0, hero->actionParameterCalculators->CalculateElementConsumption(3, *hero->skills[0], false));
    // What is used up goes when the changes are settled. One of the two equal effects is gone, the
    // first that was placed; the one for cooldown had no part in it.
    hero->status->OnChangedWithoutAction();
    EXPECT_NO_THROW(Find(1));
    EXPECT_THROW(Find(2), std::runtime_error);
    EXPECT_NO_THROW(Find(3));
}

class FightTest : public FactorTest {
protected:
    // The hits of the hero's action, by the index of whom they struck.
    std::vector<int> Strike(std::array<uint32_t, 7> factors, const Units& enemies, int aimedAt = 0, int32_t hp = 1000) {
        // Power enough to kill a unit of one hit point, and values for up to four hits, which the
        // tests reach with added ones.
        AddSkill({.uid = OwnSkills, .powerOnHits{99, 99, 99, 99}, .factors = factors});
        battle = Start({.player{{.attack = 999, .agility = 999, .skills{OwnSkills}}}, .waves{enemies}});
        Character& agent = Member(*battle, TeamId::Player, 0);
        // Lowered after the start, so the maximum stays 1000 and the number given is also the rate
        // in thousandths.
        agent.status->hp = hp;
        // Set beforehand; the turn then takes the first skill with this aim.
        agent.skills[0]->target = &Member(*battle, TeamId::Enemy, aimedAt);
        PlayTurn(*battle);
        // The enemies have no skills, so the hero's command is the first.
        const Command& command = *Commands(*battle).front();
        std::vector<int> struck;
        for (int i = command.effectIndexOfHitBegin; i <= command.effectIndexOfHitEnd; ++i)
            struck.push_back(command.effectList[size_t(i)]->target->memberIndex);
        return struck;
    }
    std::unique_ptr<BattleRoot> battle;
    const Unit weak{.hp = 1, .skills{}}, strong{.hp = 99'999, .skills{}};
};

TEST_F(FightTest, TheOneWithMostHitPointsCovers) {
    AddEffect(1, Category::CoverSingle, {Infinity});
    Unit less = strong, most = strong;
    less.hp = 88'888;
    less.factors = most.factors = {1};
    // The blow is aimed at unit 0. Both others would cover it, and the one with 99'999 comes
    // before the one with 88'888.
    EXPECT_EQ(std::vector{2}, Strike({}, {weak, less, most}));
}

TEST_F(FightTest, ItGoesOnWhileItKills) {
    AddEffect(1, Category::RepeatAttakOnKill, {3});
    // One blow and at most three more. With two enemies it ends when nobody is left, and a blow
    // that does not kill, as in the last case, is not repeated.
    EXPECT_EQ(4u, Strike({1}, {weak, weak, weak, weak}).size());
    EXPECT_EQ(2u, Strike({1}, {weak, weak}).size());
    EXPECT_EQ(std::vector{1}, Strike({1}, {weak, strong}, 1));
}

TEST_F(FightTest, HealthAddsHits) {
    AddEffect(1, Category::AppendNumberOfHitsByStatusValueRate, {int64_t(StatusType::HP), 200, 0, 800, 3});
    // Below 20% nothing is added and above 80% all three; in between, 30% gives one more hit and
    // 60% two.
    for (auto [hp, hits] : {std::pair(100, 1u), {300, 2u}, {600, 3u}, {900, 4u}})
        EXPECT_EQ(hits, Strike({1}, {strong}, 0, hp).size()) << hp;
}

TEST_F(FightTest, ACounterAnswersOnce) {
    AddEffect(1, Category::Counter, {1, 0, 5});
    AddSelfSkill(OwnSkills, {1});
    AddSkill({.uid = OwnSkills + 1, .powerOnHits{1}});
    battle = Start({.player{{.hp = 9999, .skills{OwnSkills}}}, .waves{{{.hp = 9999, .skills{TwoHits}}}}});
    PlayTurn(*battle);
    auto commands = Commands(*battle);
    ASSERT_EQ(2u, commands.size());
    // Two hits, but one answer. It is not a third command of the turn: it is linked to the attack
    // that called it forth.
    ASSERT_EQ(1u, commands[1]->linkedCommandList.size());
    EXPECT_EQ(OwnSkills + 1, commands[1]->linkedCommandList[0]->skill->id());
    EXPECT_GT(9999, Member(*battle, TeamId::Enemy, 0).status->hp);
}

TEST_F(FactorTest, WhatAPartRememberedStrikesThatPart) {
    SetConstant(BATTLECONSTANT::DamageBoostRateFromCharacterToSubCore, 1000);
    AddEffect(1, Category::DamageAccumulationStatusEffect, {Infinity, 0, 1}, TargetType::SameAsSkill);
    AddEffect(2, Category::AttackByAccumulatedDamage, {}, TargetType::SameAsSkill);
    AddSkill({.uid = OwnSkills, .powerOnHits{1}, .factors{1}});
    AddSkill({.uid = OwnSkills + 1, .powerOnHits{1}, .factors{2}});
    auto battle = Start({.player{{.skills{OwnSkills, NormalAttack, OwnSkills + 1}}}, .waves{{Part(0), Part(1), Part(2)}}});
    Character &main = Member(*battle, TeamId::Enemy, 0), &part = Member(*battle, TeamId::Enemy, 1);
    // Three skills in a fixed order: the first makes the part remember, the second gives it damage
    // to remember, the third strikes with that. The order of the hero's skills is therefore part
    // of the test.
    for (Skill* skill : Member(*battle, TeamId::Player, 0).skills) {
        skill->target = &part;
        EXPECT_TRUE(skill->Select());
        // Runs one action by itself without ending the turn, so the same hero can act three times
        // in a row.
        battle->model->stateMachine->ChangeState(StateId::RunCommand);
        Run(*battle);
    }
    // The main part is untouched: the remembered damage falls on the part that was aimed at.
    EXPECT_EQ(9999, main.status->hp);
    EXPECT_EQ(9999 - 13 - 130 - 130, part.status->hp);
}

TEST_F(FactorTest, ItsNumbersStandInDescriptions) {
    AddEffect(1, Category::SkillPowerBoostByStatisticsValue, {0, 0, 0, 0, 100, 10, 600});
    AddEffect(2, Category::GainElementAmount, {0, 1500});
    auto battle = StartQuietly();
    EXPECT_EQ("10", Make(*battle, 1).CreateParameterText(5));
    // A rate is shown in percent, so 600 thousandths become 60, while the 10 before it is a plain
    // count.
    EXPECT_EQ("60", Make(*battle, 1).CreateParameterText(6));
    // The growth for each step: from 100 to 600 in 10 steps is 50 thousandths, shown as 5.
    EXPECT_EQ("5", Make(*battle, 1).GetInnerCalculationParameterText(0, 0));
    EXPECT_EQ("1.5", Make(*battle, 2).CreateParameterText(1));
    EXPECT_EQ(std::nullopt, Make(*battle, 2).CreateParameterText(0));

    // How much a number grows with each unit of what it follows.
    struct Row {
        uint16_t category;
        std::array<int64_t, 10> parameters;
        const char* expected;
    };
    // Raised before each use, so new rows begin at 3 and leave factors 1 and 2 alone.
    uint32_t uid = 2;
    // The growth is the highest value less the lowest, divided by the steps: (400 - 100) / 10 =
    // 30. For elements 6000 / 4 is 1500 thousandths: the category for a single gain shows a whole
    // 1, the one for the team 1.5.
    for (const Row& row : {Row{Category::HealPowerByStatisticsValue, {0, 0, 0, 0, 0, 100, 10, 400}, "30"},
                           Row{Category::HealPowerByStatisticsValue, {0, 0, 0, 0, 0, 0, 10, 300}, "30"},
                           Row{Category::RemoveStatusEffectByStatisticsValue, {0, 0, 0, 0, 0, 0, 0, 4, 4}, "1"},
                           Row{Category::BuffFixedByTeamStatus, {int64_t(StatusType::Attack), 0, 0, 0, 0, 10, 300}, "30"},
                           Row{Category::GainElementAmountByTeamStatusValue, {0, 0, 0, 0, 0, 4, 6000}, "1"},
                           Row{Category::GainTeamElementAmountByTeamStatusValue, {0, 0, 0, 0, 0, 4, 6000}, "1.5"}}) {
        AddEffect(++uid, row.category, row.parameters);
        EXPECT_EQ(row.expected, Make(*battle, uid).GetInnerCalculationParameterText(0, 0)) << "category " << row.category;
    }
    // And which factors are meant.
    for (uint32_t condition : {1, 2}) AddCondition({.uid = condition, .category = BATTLECONDITIONCATEGORY::Alive});
    for (uint16_t category :
         {Category::FactorActivationCountBoostStatusEffect, Category::IgnoreFactorCondition, Category::FactorInvalidation}) {
        // The first parameter is the condition. The second also names one that exists, so reading
        // the wrong place would give uid 2 and not null.
        AddEffect(++uid, category, {1, 2});
        const Condition* condition = Make(*battle, uid).GetInnerCondition();
        EXPECT_TRUE(condition && condition->data.uid == 1) << "category " << category;
    }
}

}  // namespace Orvane::Battle
