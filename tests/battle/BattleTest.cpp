/*
 * Plays whole battles and single rules of the model: winning and losing, random sources, order of
 * effects in a command, continuing, backups, skill costs and giants. A test describes both sides
 * in a Fight, and Start leaves the model waiting in SelectCommand. From there PlayTurn or Play
 * goes on, or a test forces a state with ChangeState and calls Run to carry it out. Commands then
 * gives what a state has recorded, as long as nobody has taken it. Tests that need exact numbers
 * set amounts or hit points after Start, since Start builds the characters.
 */
#include "BattleFixture.h"

#include "battle/actions/Action.h"
#include "battle/actors/Elements.h"
#include "battle/actors/Morva.h"
#include "battle/command/Effect.h"
#include "battle/effects/StatusEffect.h"
#include "battle/factors/Factor.h"
#include "battle/skills/Damage.h"
#include "battle/skills/TargetUtility.h"
#include "data/Party.h"
#include "tables/Ant.h"
#include "tables/Battle.h"

namespace Orvane::Battle {

using BattleTest = BattleFixture;

TEST_F(BattleTest, NormalAttacksWinAQuestOfOneWave) {
    auto battle = Start({.player{{.attack = 500}, {.uid = 10000102}}, .waves{{{.hp = 900}, {.hp = 300}}}});
    EXPECT_EQ(StateId::SelectCommand, battle->model->stateId());
    Play(*battle);
    EXPECT_EQ(StateId::End, battle->model->stateId());
    EXPECT_TRUE(battle->model->progress->hasPlayerWon);
    EXPECT_TRUE(battle->model->team(TeamId::Enemy).isAllDead);
}

TEST_F(BattleTest, AWeakTeamLoses) {
    auto battle = Start({.player{{.hp = 50, .attack = 1}}, .waves{{{.hp = 100'000, .attack = 500}}}});
    Play(*battle);
    EXPECT_EQ(StateId::End, battle->model->stateId());
    EXPECT_TRUE(battle->model->progress->hasPlayerLost());
}

// Everyone's source comes from the model's, in the order in which they are made.
TEST_F(BattleTest, EachHasARandomSourceOfItsOwn) {
    auto battle = Start({.player{{.skills{NormalAttack, TwoHits}}}, .waves{{{}}}, .seed = 5489});
    // Takes the source by value, so looking at its first number does not advance the one in the
    // battle.
    auto first = [](MtRandom random) { return random.Rand(); };
    auto of = [](uint32_t seed) { return MtRandom(seed).Rand(); };
    Character &member = Member(*battle, TeamId::Player, 0), &enemy = Member(*battle, TeamId::Enemy, 0);
    // 3499211612 and 581869302 are the first two outputs of the 32-bit Mersenne Twister for seed
    // 5489. Each new source takes one draw from the model's as its seed, so one more object made
    // in between would shift the seeds of all that follow, and with them every expected number
    // here.
    EXPECT_EQ(of(3499211612), first(battle->model->team(TeamId::Player).random));
    EXPECT_EQ(of(581869302), first(battle->model->team(TeamId::Enemy).random));
    EXPECT_EQ(of(3586334585), first(member.skills[0]->random));
    EXPECT_EQ(of(545404204), first(member.skills[1]->random));
    EXPECT_EQ(of(3922919429), first(enemy.skills[0]->random));
    EXPECT_EQ(1196140740u, first(*battle->model->random));
}

// Lets one member strike three enemies with four hits, each of which draws its own target, and
// lists whom they struck. The seed is fixed, so the order is too.
class SeededTargets : public BattleFixture {
protected:
    std::vector<int> Play(IClone* clone) {
        AddSkill({.uid = OwnSkills, .powerOnHits{1, 1, 1, 1}, .target = uint8_t(TargetType::RandomEnemy1EachHit), .numberOfHits = 4});
        auto battle = Start({.player{{.skills{OwnSkills, TwoHits}}}, .waves{{{.hp = 9999}, {.hp = 9999}, {.hp = 9999}}}, .seed = 5489});
        // The battle keeps a bare pointer to the clone. The caller's clone outlives it, since the
        // battle ends with this function.
        Member(*battle, TeamId::Player, 0).status->effects().clone = clone;
        PlayTurn(*battle);
        std::vector<int> targets;
        // The enemies have normal attacks, so their commands stand in the same list and are passed
        // over.
        for (Command* command : Commands(*battle))
            if (command->agent->team.isPlayerTeam())
                for (int i = command->effectIndexOfHitBegin; i <= command->effectIndexOfHitEnd; ++i)
                    targets.push_back(command->effectList[size_t(i)]->target->memberIndex);
        return targets;
    }
};

// One clone that strikes the targets of its original instead of drawing new ones.
struct TestClone : IClone {
    int32_t number() const override { return 1; }
    bool isRandomizedTarget() const override { return false; }
};

TEST_F(SeededTargets, EachHitFindsItsOwn) { EXPECT_EQ((std::vector{1, 0, 2, 0}), Play(nullptr)); }

TEST_F(SeededTargets, AClonesHitsRepeatThem) {
    TestClone clone;
    // The four targets come twice in the same order: the second four are the clone's.
    EXPECT_EQ((std::vector{1, 0, 2, 0, 1, 0, 2, 0}), Play(&clone));
}

// Leaves an effect in the command, before the hits or after them.
template <FactorTriggerType trigger>
struct Marker : Factor {
    using Factor::Factor;
    // Matches a single trigger, so the place of the message in the effect list shows when that
    // trigger was raised.
    bool IsTriggerTypeMatched(FactorTriggerType type) const override { return type == trigger; }
    bool Activate(Character& self, Character& target) override { return AddCommandEffect<EffectPlayMessage>(&self, &target); }
};
constexpr uint16_t BeforeHits = 1001, AfterHits = 1002;
// Nothing refers to this object afterwards. Its construction ties the two categories to their
// markers, so that a factor row can name them by number.
const FactorCategories markers{{BeforeHits, Makes<Marker<FactorTriggerType::BeforeHitOnSkill>>},
                               {AfterHits, Makes<Marker<FactorTriggerType::AfterHitOnSkill>>}};

TEST_F(BattleTest, ACommandTellsWhatHappenedInOrder) {
    SetConstant(BATTLECONSTANT::ElementGainBonusOnAttackEffectivityWeak, 250);
    SetConstant(BATTLECONSTANT::ElementGainOnKillEnemy, 500);
    AddFactor({.uid = 1, .category = BeforeHits});
    AddFactor({.uid = 2, .category = AfterHits});
    AddSkill({.uid = OwnSkills,
              .elementGain = 1.5f,
              .powerOnHits{10, 10},
              .factors{1, 2},
              .elementConsumption = 3,
              .target = uint8_t(TargetType::EnemyAll),
              .numberOfHits = 2});
    auto battle = Start({.player{{.skills{OwnSkills}}}, .waves{{{.uid = 10000103, .hp = 100}, {.uid = 10000103, .hp = 99'999}}}});
    Character& member = Member(*battle, TeamId::Player, 0);
    TestClone clone;
    member.status->effects().clone = &clone;
    // The third amount is a quarter short of the limit of 10, so that a gain is cut off there.
    member.GetElements()->OverwriteInitialElementAmount({9, 0, 9.75f, 0});
    PlayTurn(*battle);

    ASSERT_FALSE(Commands(*battle).empty());
    Command& command = *Commands(*battle).front();
    // The marker before the hits stands at 0, the hits at 1 to 4, the marker after them at 5 and
    // the change of elements at 6. A hit on all enemies is one effect, so two hits of the original
    // and two of its clone make four.
    ASSERT_EQ(7u, command.effectList.size());
    EXPECT_EQ(1, command.effectIndexOfHitBegin);
    EXPECT_EQ(4, command.effectIndexOfHitEnd);
    EXPECT_EQ(5, command.effectIndexOfSkillEffectEnd);
    EXPECT_EQ(2, command.numberOfOriginalHitEffect());
    EXPECT_EQ(1u, command.deadList.size());
    auto* elements = dynamic_cast<EffectModifyElementAmounts*>(command.effectList[6]);
    ASSERT_TRUE(elements);
    // Fire pays 3 and gains 1.5 for the skill and 0.25 for hitting an element it is strong
    // against: -1.25. The enemy that fell gives 0.5 of its own element, of which 0.25 fits below
    // 10.
    EXPECT_EQ((std::array{-1.25f, 0.0f, 0.25f, 0.0f}), elements->differences);
}

TEST_F(BattleTest, ThePartyRisesAgain) {
    auto battle = Start({.player{{.hp = 1}, {.hp = 1}, {.hp = 1}},
                         .waves{{{.hp = 99'999, .attack = 9999, .agility = 999, .skills{AttackAll}}}},
                         .continueKey = 1});
    Team& team = battle->model->team(TeamId::Player);
    PlayTurn(*battle);
    // The key to continue makes the battle stop here instead of ending in defeat.
    ASSERT_EQ(StateId::WipedOut, battle->model->stateId());

    Elements& pool = *team.elementsList.front();
    pool.ModifyAmountLimit(Element::Earth, 3);
    // Earth's limit is now 13 and its amount 12, more than a refill would give.
    pool.OverwriteInitialElementAmount({4.5f, 0, 10, 12});
    team.reverseRushes.level = 1;
    // Stands for the player's choice to go on; the state then records its command while the model
    // runs.
    battle->model->stateMachine->ChangeState(StateId::Continue);
    Run(*battle);
    ASSERT_EQ(1u, Commands(*battle, StateId::Continue).size());
    const auto& effects = Commands(*battle, StateId::Continue).front()->effectList;
    ASSERT_EQ(5u, effects.size());
    for (size_t i = 0; i < 3; ++i) EXPECT_TRUE(dynamic_cast<EffectResurrect*>(effects[i]));
    auto* group = dynamic_cast<EffectComplex*>(effects[3]);
    ASSERT_TRUE(group);
    ASSERT_EQ(4u, group->effectList.size());
    std::vector<float> differences;
    for (Effect* effect : group->effectList)
        differences.push_back(effect->isNoEffect ? -1 : static_cast<EffectModifyElementAmount*>(effect)->difference);
    // Continuing fills each element up to 10: 4.5 gains 5.5 and 0 gains 10. The third is full and
    // the fourth above it, so both entries have no effect, shown as -1, and the 12 is not lowered.
    EXPECT_EQ((std::vector{5.5f, 10.0f, -1.0f, -1.0f}), differences);
    EXPECT_EQ(2, dynamic_cast<EffectModifyReverseRushLevel*>(effects[4])->difference);
    EXPECT_EQ(12, pool.GetAmountByElement(Element::Earth));
    EXPECT_EQ(3u, team.survivorsOnField.size());
}

TEST_F(BattleTest, OneBlowThatFellsBothSidesLoses) {
    AddSkill({.uid = OwnSkills, .powerOnHits{99}, .target = uint8_t(TargetType::All)});
    // The second wave is still to come, yet the battle ends: with nobody left on the player's
    // side, clearing the first wave does not help.
    auto battle = Start({.player{{.agility = 999, .skills{OwnSkills}}}, .waves{{{}}, {{}}}});
    Play(*battle);
    EXPECT_EQ(StateId::End, battle->model->stateId());
    EXPECT_TRUE(battle->model->progress->hasPlayerLost());
}

TEST_F(BattleTest, ChanceOrdersThoseOfEqualSpeed) {
    // Rates are in thousandths, so 1000 leaves chance no room to spread the speeds. With agility
    // equal on both sides the order is a tie, and nine seeds must show either side first at least
    // once.
    SetConstant(BATTLECONSTANT::ActionSpeedRandomMinimumRate, 1000);
    std::set<bool> isPlayerFirst;
    for (uint32_t seed = 1; seed <= 9; ++seed) {
        auto battle = Start({.player{{}}, .waves{{{}}}, .seed = seed});
        battle->model->characterController->SortCharactersOnFieldByActionSpeed();
        isPlayerFirst.insert(battle->model->characterController->charactersOnFieldSortedByActionSpeed.front()->team.isPlayerTeam());
    }
    EXPECT_EQ(2u, isPlayerFirst.size());
}

TEST_F(BattleTest, ACardIsShownAlsoWhenItHelpsNobodyAtOnce) {
    SetRows(Accessor::AntBonusCard, {{.uid = 1}});
    // Copied out of the battle, which is destroyed at the end of this statement.
    BattleSave::Battle save = *Start({.player{{}}, .waves{{{}}}, .type = BattleType::Ant})->model->saveData;
    save.partyData->bonusCardId = 1;
    auto battle = Resume(save);
    Run(*battle);
    EXPECT_EQ(1u, Commands(*battle, StateId::AntBonusActivate).size());
}

TEST_F(BattleTest, TheBackupsOfBothMayTakeTheFieldTogether) {
    AddSkill({.uid = OwnSkills, .powerOnHits{99}, .target = uint8_t(TargetType::All)});
    auto battle = Start({.player{{.agility = 999, .skills{OwnSkills}}}, .waves{{{}}}, .playerBackup{{}}, .enemyBackup{{}}});
    auto simulator = Follow(*battle);
    // The choice is made on the mirror, sent to the model, and then both are played forward. Model
    // and mirror must agree at the end although both fields were emptied by one blow.
    battle->viewModel->team(TeamId::Player).members[0]->skills[0]->Select();
    simulator->SendSelection();
    simulator->UpdateAll();
    ASSERT_EQ(StateId::SelectCommand, battle->model->stateId());
    for (const Team* team : battle->model->teams()) EXPECT_EQ(team->members[1], team->membersOnField.front());
    ExpectAgreement(*battle);
}

TEST_F(BattleTest, TheBackupsTakeTheField) {
    auto battle = Start({.player{{.hp = 1}}, .waves{{{.hp = 99'999, .attack = 99}}}, .playerBackup{{.hp = 99'999}}});
    Team& team = battle->model->team(TeamId::Player);
    ASSERT_TRUE(team.hasBackupSide);
    PlayTurn(*battle);
    EXPECT_EQ(StateId::SelectCommand, battle->model->stateId());
    EXPECT_EQ(ArmyId::Chaos, team.sideIdOnField);
    EXPECT_EQ(team.members[1], team.membersOnField.front());
}

TEST_F(BattleTest, StagesOpenWithTheElement) {
    auto battle = Start({.player{{.skills{StagedAttack}}}, .waves{{{}}}});
    Skill& skill = *Member(*battle, TeamId::Player, 0).skills[0];
    ASSERT_EQ(3u, skill.continuousSkills.size());
    Elements& pool = *skill.owner.GetElements();
    // Going from 0 to 3 opens the second stage and 6.5 the third. The count is kept in the skill,
    // so it must be updated after the pool changes and before it is read.
    for (auto [amount, stages] : {std::pair(0.0f, 1), {3.0f, 2}, {6.5f, 3}}) {
        pool.OverwriteInitialElementAmount({amount, 0, 0, 0});
        skill.UpdateContinuousCount();
        EXPECT_EQ(stages, skill.continuousUseCount);
    }
}

TEST_F(BattleTest, NumbersOfTheRules) {
    StatusValue value(1000);
    value.staticValueAppendant.Add(0, 0.1f, true);
    value.valueAppendant.Add(-7, -0.25f, false);
    value.UpdateValue();
    // The static layer comes first: 1000 + 10% = 1100. The other layer works on that result, rate
    // before fixed amount: 1100 * 0.75 - 7 = 818.
    EXPECT_EQ((std::array{1000, 1100, 818}), (std::array{value.fixedDefaultValue, value.staticValue, value.fixedValue}));

    auto battle = Start({.player{{.attack = 100}}, .waves{{{.uid = 10000101, .hp = 300, .defense = 40}}}});
    Character &member = Member(*battle, TeamId::Player, 0), &enemy = Member(*battle, TeamId::Enemy, 0);
    EXPECT_EQ(10599, AttackProcessor::CalculateDamage(nullptr, member, &enemy, 1000, false, false, true));
    // The same blow with just the sixth argument changed does no damage at all.
    EXPECT_EQ(0, AttackProcessor::CalculateDamage(nullptr, member, &enemy, 1000, false, true, true));
    // 500 would be deadly at 300 hit points, so it is cut to leave one.
    EXPECT_EQ(299, DamageProcessor::ClampDamageAmountToSurvive(500, enemy));
    member.status->values.resilienceValue.OverwriteDefaultValue(50);
    EXPECT_EQ(4000, HealProcessor::CalculateHealAmountByPower(1000, member));
    EXPECT_FALSE(BadConditionUtility::CanOverwrite(BadConditionType::Poison, BadConditionType::DeadlyPoison));
    EXPECT_TRUE(BadConditionUtility::CanOverwrite(BadConditionType::Paralysis, BadConditionType::Poison));
}

class GiantTest : public BattleFixture {
protected:
    // Hides the fixture's helper to set the line as well. A part given -1 has none.
    static Unit Part(int32_t index, int32_t hp, int32_t line) {
        Unit part = BattleFixture::Part(index, {.hp = hp, .skills{}});
        part.morvaPart->gLineHp = line;
        return part;
    }
    // May be called again within a test: it replaces the battle and the pointer into it together.
    // The second wave is there so that beating the giant shows as a change of wave instead of the
    // end.
    void Begin() {
        battle = Start({.player{{.skills{}}}, .waves{{Part(0, 1000, 600), Part(1, 1000, 600), Part(2, 1000, -1)}, {{}}}});
        giant = battle->model->team(TeamId::Enemy).morva;
        ASSERT_TRUE(giant);
    }
    // Does by hand what an action does after a hit, with a command of its own. Who has no hit
    // points left must be registered as dead before ProcessOnDamaged, which works on what the
    // command holds.
    void Strike(int part, int32_t damage) {
        Command command(StateId::RunCommand);
        Character& character = Member(*battle, TeamId::Enemy, part);
        character.TakeDamage(damage, nullptr, nullptr, &command, AttackEffectivity::Normal, true);
        if (character.status->IsHPEmpty()) command.RegisterDead(&character);
        command.ProcessOnDamaged();
    }
    std::unique_ptr<BattleRoot> battle;
    Morva* giant = nullptr;
};

TEST_F(GiantTest, ItFallsAtItsLineForATurn) {
    Begin();
    // 1000 - 400 is exactly the line of 600, and that is not yet a fall; one point more, 599, is.
    // It then lies through the next turn and stands again after the second.
    Strike(0, 400);
    EXPECT_FALSE(giant->isDown());
    Strike(0, 1);
    EXPECT_TRUE(giant->isDown());
    EXPECT_FALSE(Member(*battle, TeamId::Enemy, 1).IsTargetable());
    PlayTurn(*battle);
    EXPECT_TRUE(giant->isDown());
    PlayTurn(*battle);
    EXPECT_FALSE(giant->isDown());
}

TEST_F(GiantTest, ABrokenPartFellsItAndTheMainPartEndsIt) {
    Begin();
    // This part has no line, so it is its breaking that makes the giant fall. The end of the main
    // part takes the unhurt part 1 with it.
    Strike(2, 1000);
    EXPECT_TRUE(giant->isDown());
    Strike(0, 1000);
    EXPECT_TRUE(Member(*battle, TeamId::Enemy, 1).isDead);
    PlayTurn(*battle);
    EXPECT_EQ(1, battle->model->progress->waveIndex);
}

// Where its line no longer counts, as after a fall, it would stand for ever.
TEST_F(GiantTest, OnlyTheBlowsThatDriveItOffSpareIt) {
    for (bool hasFallen : {false, true}) {
        Begin();
        battle->model->battleData->waves[0].winConditions = {WinCondition::OverMainGLine};
        // Breaking a part first makes the giant fall, and then the same blow to the main part
        // kills. Without it the main part crosses its line and is spared, but the wave ends in
        // both cases.
        if (hasFallen) Strike(1, 1000);
        Strike(0, 1000);
        EXPECT_EQ(hasFallen, Member(*battle, TeamId::Enemy, 0).isDead);
        EXPECT_TRUE(battle->model->progress->isWaveEnd);
    }
}

// The computer chooses in another order than a resumed battle repeats it in.
TEST_F(BattleTest, WhoFirstTakesAFreeSkillTakesNothingFromOthers) {
    AddSkill({.uid = OwnSkills, .elementConsumption = 9});  // more than there is, and needs nothing
    auto battle = Start({.player{{}, {.skills{OwnSkills}}}, .waves{{{}}}});
    Character &free = Member(*battle, TeamId::Player, 0), &costly = Member(*battle, TeamId::Player, 1);
    for (const auto& order : {std::array{&costly, &free}, std::array{&free, &costly}}) {
        // Selections of the earlier round would otherwise still stand and hide what this order
        // does.
        for (Character* member : order) member->UnselectSkill();
        for (Character* member : order) EXPECT_TRUE(member->skills[0]->Select());
    }
}

TEST_F(BattleTest, SkillsCostAndCoolDown) {
    auto battle = Start({.player{{.hp = 99'999, .skills{CostlyAttack}}}, .waves{{{.hp = 999'999}}}});
    Skill& skill = *Member(*battle, TeamId::Player, 0).skills[0];
    skill.owner.GetElements()->OverwriteInitialElementAmount({5, 0, 0, 0});
    PlayTurn(*battle);
    EXPECT_EQ(2, skill.owner.GetElementAmount());
    EXPECT_EQ(3, skill.cooldownTurn);
    // Filled up again, so that it is the cooldown of 3 and not a lack of elements that forbids the
    // skill. Each turn played takes one from it.
    skill.owner.GetElements()->OverwriteInitialElementAmount({5, 0, 0, 0});
    EXPECT_FALSE(skill.CanSelect());
    for (int i = 0; i < 3; ++i) PlayTurn(*battle);
    EXPECT_TRUE(skill.CanSelect());
}

}  // namespace Orvane::Battle
