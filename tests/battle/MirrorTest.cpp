/*
 * Plays battles through the mirror, the viewModel that a Simulator drives, and compares it with
 * the model. A choice is made on the mirror's skill, SendSelection passes it to the model, and
 * UpdateAll shows on the mirror what came of it; between these calls the model may be ahead. Other
 * tests resume a saved battle, which runs its recorded turns again, and expect it to go on as
 * before or, where the save was altered, to stop where the new outcome demands.
 */
#include "BattleFixture.h"

#include "battle/actors/Morva.h"
#include "battle/effects/StatusEffect.h"
#include "tables/Battle.h"

namespace Orvane::Battle {

// Here the mirror is asked instead of the model.
class MirrorTest : public BattleFixture {
protected:
    // Each member takes the first of its skills that can be selected, so their order is a
    // preference: CostlyAttack before NormalAttack means the costly one whenever it is allowed.
    // This hides the fixture's PlayTurn in these tests.
    static void PlayTurn(BattleRoot& battle, Simulator& simulator) {
        for (Character* member : battle.viewModel->team(TeamId::Player).membersOnField)
            for (Skill* skill : member->skills)
                if (skill->Select()) break;
        simulator.SendSelection();
        simulator.UpdateAll();
    }
};

TEST_F(MirrorTest, ItFollowsThroughTheWaves) {
    auto battle = Start({.player{{.hp = 9999, .attack = 300}, {.uid = 10000102, .hp = 9999, .skills{CostlyAttack, NormalAttack}}},
                         .waves{{{.hp = 500}, {.uid = 10000104, .hp = 2000}}, {{.hp = 700}, {.hp = 900}}, {{.hp = 3000}}}});
    auto simulator = Follow(*battle);
    // The limit ends the loop if the battle gets stuck; the check for Win then fails instead of
    // the test hanging.
    for (int turn = 0; turn < 50 && simulator->state == StateId::SelectCommand; ++turn) {
        ExpectAgreement(*battle);
        PlayTurn(*battle, *simulator);
    }
    EXPECT_EQ(StateId::Win, simulator->state);
    // Waves count from zero, so this is the third.
    EXPECT_EQ(2, battle->viewModel->progress->waveIndex);
}

// While the model stands in the next wave, the mirror still plays how the last one fell.
TEST_F(MirrorTest, TheModelIsAWaveAhead) {
    auto battle = Start({.player{{.attack = 999}}, .waves{{{.hp = 1}}, {{.hp = 9999}}}});
    auto simulator = Follow(*battle);
    Character& dying = Member(*battle, TeamId::Enemy, 0);
    Character* twin = battle->viewModel->team(TeamId::Enemy).members[0];
    twin = battle->viewModel->team(TeamId::Enemy).members[0];
    battle->viewModel->team(TeamId::Player).members[0]->skills[0]->Select();
    simulator->SendSelection();
    // Only the model moves here. The mirror learns of the fall and of the next wave in UpdateAll
    // below, and until then must show the old wave with the enemy alive.
    Run(*battle);
    EXPECT_EQ(1, battle->model->progress->waveIndex);
    EXPECT_EQ(0, battle->viewModel->progress->waveIndex);
    EXPECT_TRUE(dying.isDead);
    EXPECT_FALSE(twin->isDead);
    simulator->UpdateAll();
    EXPECT_TRUE(twin->isDead);
    ExpectAgreement(*battle);
}

// Saved by a hit's side effect, then killed by the same command: the mirror's own immortality ends too late to know.
TEST_F(MirrorTest, WhoWasSavedMayDieInTheSameCommand) {
    auto battle = Start({.player{{}}, .waves{{{.hp = 100}}}});
    auto simulator = Follow(*battle);
    auto& mirror = static_cast<ViewModel&>(*battle->viewModel);
    Character& twin = *mirror.team(TeamId::Enemy).members[0];
    ImmortalityForView immortality(twin);
    // While the immortality lasts, this death leaves 1 hit point. The Die that follows must still
    // bring it to 0, though End has not been called yet.
    twin.DieInstantly(nullptr, nullptr);
    EXPECT_EQ(1, twin.status->hp);
    twin.Die(nullptr);
    EXPECT_EQ(0, twin.status->hp);
    immortality.End();
}

// A skill that lengthens what the part that it is aimed at bears leaves the other parts alone.
TEST_F(MirrorTest, APartsEffectLastsAsLong) {
    constexpr auto Buff = uint8_t(StatusEffectType::Buff);
    SetRows(Accessor::StatusEffect, {{.uid = 1, .type = Buff}});
    AddCondition({.uid = 1, .parameters{Buff}, .category = BATTLECONDITIONCATEGORY::StatusEffectType});
    // Guts has its turns in the first parameter: 5.
    AddFactor({.uid = 1, .parameters{5, 1000, 0, 0, 1}, .category = FACTORCATEGORY::Guts, .statusEffect = 1});
    // Adds 2 turns to what meets condition 1, on the target that the skill was aimed at.
    AddFactor({.uid = 2, .parameters{1, 2}, .category = FACTORCATEGORY::ExtendStatusEffect, .target = uint8_t(TargetType::SameAsSkill)});
    AddSkill({.uid = OwnSkills, .powerOnHits{1}, .factors{2}});
    // Only part 1 bears the effect. After one turn 5 - 1 = 4 are left if part 0 was aimed at, and
    // 4 + 2 = 6 if part 1 was, on the model and the mirror alike.
    for (size_t aimedAt : {0, 1}) {
        auto battle =
            Start({.player{{.attack = 0, .skills{OwnSkills}}}, .waves{{Part(0), Part(1, {.hp = 9999, .skills{}, .factors{1}}), Part(2)}}});
        auto simulator = Follow(*battle);
        battle->viewModel->team(TeamId::Player).members[0]->skills[0]->target = battle->viewModel->team(TeamId::Enemy).members[aimedAt];
        PlayTurn(*battle, *simulator);
        for (const Model* model : {battle->model.get(), battle->viewModel.get()})
            EXPECT_EQ(aimedAt == 1 ? 6 : 4, model->team(TeamId::Enemy).members[1]->status->statusEffects().at(0)->continuationTurn())
                << model->ToString();
    }
}

// Its fall takes only what it was given in the battle.
TEST_F(MirrorTest, AFallenGiantKeepsWhatItCameWith) {
    SetRows(Accessor::StatusEffect, {{.uid = 1, .type = uint8_t(StatusEffectType::Buff)}});
    // The giant has this as a factor of its own: 100 + 50 = 150 attack, which must be the same
    // after the fall.
    AddFactor({.uid = 1, .parameters{int64_t(StatusType::Attack), 50, Infinity}, .category = FACTORCATEGORY::BuffFixed, .statusEffect = 1});
    auto battle = Start({.player{{}}, .waves{{Part(0, {.hp = 9999, .skills{}, .factors{1}})}}});
    auto simulator = Follow(*battle);
    Character& giant = Member(*battle, TeamId::Enemy, 0);
    // The line at which it goes down is put at its present hit points, so the first hit crosses it
    // and one turn is enough.
    giant.morvaPart->data->gLineHp = giant.status->hp;
    PlayTurn(*battle, *simulator);
    for (const Model* model : {battle->model.get(), battle->viewModel.get()}) {
        const Character& fallen = *model->team(TeamId::Enemy).members[0];
        EXPECT_TRUE(fallen.morvaPart->morva->isDown());
        EXPECT_EQ(150, fallen.status->values.attack()) << model->ToString();
    }
}

TEST_F(MirrorTest, AnInterruptedBattleEndsAsItWouldHave) {
    Fight fight{.player{{.hp = 4000, .attack = 130}, {.uid = 10000102, .hp = 3000, .skills{CostlyAttack, NormalAttack}}},
                .waves{{{.hp = 3000}, {.uid = 10000104, .hp = 4000}}, {{.hp = 9000}, {.hp = 900}}},
                .seed = 77};
    auto battle = Start(fight);
    auto simulator = Follow(*battle);
    // Entry i here and in saves is taken before turn i is played, so a battle resumed from
    // saves[i] must start with hitPoints[i].
    std::vector<std::vector<int32_t>> hitPoints;  // of everyone at each turn
    // Reads the model only; ExpectAgreement covers the mirror.
    auto read = [](const BattleRoot& root) {
        std::vector<int32_t> all;
        for (const Character* character : root.model->characterController->characters) all.push_back(character->status->hp);
        return all;
    };
    std::vector<BattleSave::Battle> saves;
    while (simulator->state == StateId::SelectCommand && hitPoints.size() < 100) {
        hitPoints.push_back(read(*battle));
        saves.push_back(*battle->model->saveData);
        PlayTurn(*battle, *simulator);
    }
    // Without a few turns there would be hardly an interruption to try.
    ASSERT_LT(5u, hitPoints.size());

    // Each save but the first is resumed, since before turn 0 nothing has been played that could
    // be run again. From there every later turn is compared, so a battle that drifts apart shows
    // the turn in which it does.
    for (size_t turn = 1; turn < saves.size(); ++turn) {
        SCOPED_TRACE(turn);
        auto resumed = Resume(saves[turn]);
        auto resumedSimulator = Follow(*resumed);
        // The recorded turns are over once the simulator has followed, and from here on the battle
        // is played, not repeated.
        EXPECT_FALSE(resumed->model->isSimulated());
        for (size_t i = turn; i < hitPoints.size(); ++i) {
            ASSERT_EQ(hitPoints[i], read(*resumed));
            ExpectAgreement(*resumed);
            PlayTurn(*resumed, *resumedSimulator);
        }
        EXPECT_EQ(simulator->state, resumedSimulator->state);
    }
}

// What is broken of one's own giant goes on striking, also when the battle is run again.
TEST_F(MirrorTest, ABrokenPartStrikesAsOftenAsBefore) {
    for (uint32_t rate : {BATTLECONSTANT::DamageBoostRateFromCharacterToSubCore, BATTLECONSTANT::DamageBoostRateOfNormalAttackOnPartBroken})
        SetConstant(rate, 1000);
    // The second part has 1 hit point, so the enemy's attack on everyone breaks it early and the
    // turns after that are fought with it broken.
    auto battle = Start({.player{Part(0), Part(1, {.hp = 1})}, .waves{{{.hp = 99'999, .skills{AttackAll}}}}});
    auto simulator = Follow(*battle);
    for (int turn = 0; turn < 4; ++turn) PlayTurn(*battle, *simulator);
    ASSERT_TRUE(Member(*battle, TeamId::Player, 1).isDead);
    // The enemy's hit points add up all strikes of the four turns. One strike more or less when
    // the battle is run again would show here.
    const int32_t left = Member(*battle, TeamId::Enemy, 0).status->hp;
    auto resumed = Resume(*battle->model->saveData);
    Follow(*resumed);
    EXPECT_EQ(left, Member(*resumed, TeamId::Enemy, 0).status->hp);
}

// Resumes saves whose enemy or state was changed after they were made, and keeps the resumed
// battle for the test to look at.
class ResumedUnderNewRules : public MirrorTest {
protected:
    // The mirror is made by hand because the tests ask for the state that Simulator::Resume
    // returns. That simulator is gone after its line, while the mirror goes over to the battle and
    // can still be read.
    StateId Resume(const BattleSave::Battle& save) {
        resumed = MirrorTest::Resume(save);
        auto mirror = std::make_unique<ViewModel>(*resumed);
        mirror->Initialize();
        const StateId state = Simulator(*mirror).Resume();
        resumed->viewModel = std::move(mirror);
        return state;
    }
    // The next Resume replaces it, so references into the earlier battle do not outlast that call.
    std::unique_ptr<BattleRoot> resumed;
};

// Its enemy strikes harder since, or less hard.
TEST_F(ResumedUnderNewRules, ABattleStandsWhereItsRecordSays) {
    // Attack strengths, named for the turn in which the player's only unit falls to them.
    constexpr int32_t Never = 0, InTurn8 = 100, InTurn3 = 400, InTurn1 = 1000;
    using enum StateId;
    // The first three fields say how the battle was played and saved, the rest what it becomes
    // when the enemy has attackNow. Four turns survived, but 400 fells the unit in the third: the
    // record cannot be followed, so the state is None and the 2 turns before the fall are kept. A
    // wipe in turn 3 that no longer happens lets the battle go on at TurnBegin, and one that comes
    // sooner cuts the record to 1 turn. A recorded win stands whatever the enemy's strength.
    struct {
        int32_t attackThen, turns;
        StateId saved;
        int32_t attackNow;
        StateId state;
        int32_t turnsNow;
    } cases[] = {
        {Never, 4, TurnEnd, Never, TurnBegin, 4},
        {Never, 4, TurnEnd, InTurn3, None, 2},
        {Never, 4, TurnEnd, InTurn1, None, 0},
        {InTurn3, 3, WipedOut, InTurn3, WipedOut, 3},
        {InTurn3, 3, WipedOut, InTurn8, TurnBegin, 3},
        {InTurn3, 3, WipedOut, InTurn1, WipedOut, 1},
        {InTurn3, 3, Lose, InTurn8, TurnBegin, 3},
        {InTurn3, 3, Lose, InTurn1, WipedOut, 1},
        {Never, 4, Win, Never, Win, 4},
        {Never, 4, Win, InTurn3, Win, 4},
    };
    for (const auto& one : cases) {
        SCOPED_TRACE(testing::Message() << one.attackThen << " " << NameOf(one.saved) << " " << one.attackNow);
        auto battle = Start({.player{{}}, .waves{{{.hp = 99'999, .attack = one.attackThen}}}, .continueKey = 1});
        auto simulator = Follow(*battle);
        for (int32_t turn = 0; turn < one.turns; ++turn) MirrorTest::PlayTurn(*battle, *simulator);
        BattleSave::Battle save = *battle->model->saveData;
        // The state is written in, not reached: an enemy with this many hit points is not beaten
        // in four turns.
        save.battleStateId = one.saved;
        // Turns count from 1 but are stored from 0, so turn 4 is at index 3.
        save.turns[size_t(one.turns - 1)].continueState = one.saved == WipedOut ? ContinueState::ServerAccepted : ContinueState::None;
        save.battleData->waves[0].enemyParty = MakeParty({{.hp = 99'999, .attack = one.attackNow}});
        EXPECT_EQ(one.state, Resume(save));
        const BattleSave::Battle& kept = *resumed->model->saveData;
        EXPECT_EQ(one.turnsNow, kept.turnCount);
        if (one.state == None) {
            // A copy is needed, as kept refers into resumed, which the second Resume below
            // replaces.
            const BattleSave::Battle again = kept;
            // With turns left in the cut record there is something to run again, and this time it
            // must run through to TurnBegin. With none left nothing is simulated.
            EXPECT_EQ(one.turnsNow > 0, MirrorTest::Resume(again)->model->isSimulated());
            if (one.turnsNow > 0) EXPECT_EQ(TurnBegin, Resume(again));
        } else {
            EXPECT_TRUE(kept.IsJustAfterSimulation(*resumed->viewModel->progress));  // else its wave would come again
            EXPECT_EQ(one.state == Win, resumed->model->progress->hasPlayerWon);
            // The accepted continue was noted on turn 3. If the wipe now comes in turn 1, it must
            // be found on that turn, the last one kept.
            if (one.saved == WipedOut && one.state == WipedOut)
                EXPECT_EQ(ContinueState::ServerAccepted, kept.GetTurn(kept.turnCount).continueState);
        }
    }
}

// The model has gone on by then, and knows what the next turn begins with.
TEST_F(ResumedUnderNewRules, WhoeverFallsAsATurnBeginsStillStandsBeforeIt) {
    // Met once three turns have passed, so the factor below kills its bearer as the fourth begins.
    // The enemy's attack of 0 leaves no other cause of death.
    AddCondition({.uid = 1, .parameters{3}, .category = BATTLECONDITIONCATEGORY::ElapsedTurn});
    AddFactor({.uid = 1,
               .triggerCondition = 1,
               .category = FACTORCATEGORY::InstantDeath,
               .overwriteTriggerType{uint8_t(FactorTriggerType::TurnBegin)}});
    auto battle = Start({.player{{.factors{1}}}, .waves{{{.hp = 99'999, .attack = 0}}}});
    auto simulator = Follow(*battle);
    for (int turn = 0; turn < 3; ++turn) MirrorTest::PlayTurn(*battle, *simulator);
    BattleSave::Battle save = *battle->model->saveData;
    // Sets the record back to the end of turn 3, before the death. Resuming must stop there with
    // its three turns, though the model itself has already run into the fourth.
    save.battleStateId = StateId::TurnEnd;
    EXPECT_EQ(StateId::TurnBegin, Resume(save));
    EXPECT_EQ(3, resumed->model->saveData->turnCount);
}

}  // namespace Orvane::Battle
