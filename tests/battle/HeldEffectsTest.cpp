// Effects that hold others: longer, away, or together.
#include "BattleFixture.h"
#include "battle/effects/StatusEffect.h"
#include "battle/factors/StatusEffectFactor.h"

namespace Orvane::Battle {
using Category = FACTORCATEGORY;

// Puts status effects on characters, through skills or directly by Place, and counts with On what
// is left of them. On looks at the character it is handed, so a test asks the model or the mirror
// by the member that it passes.
class HeldEffects : public BattleFixture {
protected:
    // These rows are there for each test. Kind 1 is a buff, 2 is neither and 3 is a debuff;
    // AddEffect's last but one argument refers to them.
    HeldEffects() {
        SetRows(Accessor::StatusEffect, {{.uid = 1, .type = uint8_t(StatusEffectType::Buff)},
                                         {.uid = 2, .type = uint8_t(StatusEffectType::None)},
                                         {.uid = 3, .type = uint8_t(StatusEffectType::Debuff)}});
        // Condition 1 lets buffs and debuffs through, condition 2 only debuffs. Factors name a
        // condition by its uid in their parameters, and these uids have nothing to do with those
        // of factors.
        AddCondition({.uid = 1,
                      .parameters{int64_t(StatusEffectType::Buff), int64_t(StatusEffectType::Debuff)},
                      .category = BATTLECONDITIONCATEGORY::StatusEffectType});
        AddCondition({.uid = 2, .parameters{int64_t(StatusEffectType::Debuff)}, .category = BATTLECONDITIONCATEGORY::StatusEffectType});
    }
    // Parameters that a test leaves out are zero, as the rest of the array is. What a place in it
    // means depends on the category: the turns are third in a BuffFixed, but fifth in a Curse.
    void AddEffect(uint32_t uid, uint16_t category, std::array<int64_t, 10> parameters, uint16_t kind = 1,
                   TargetType target = TargetType::Self) {
        AddFactor({.uid = uid, .parameters = parameters, .category = category, .statusEffect = kind, .target = uint8_t(target)});
    }
    // An effect that is held back stays in the bearer's list but is not enabled, so it counts here
    // as absent. Tests that need such an effect must go to statusEffects() themselves.
    static std::vector<StatusEffect*> On(const Character& bearer, uint32_t factor) {
        std::vector<StatusEffect*> found;
        for (StatusEffect* effect : bearer.status->statusEffects())
            if (effect->enabled && effect->sourceFactor->data.uid == factor) found.push_back(effect);
        return found;
    }
    // Makes a new factor from the row and applies it at once, without a skill or its trigger; the
    // result says whether it took. It uses the state command of self's model, so a mirror is not
    // told by this call.
    bool Place(const BattleRoot& battle, uint32_t uid, Character& self, Character& target) {
        return FactorFactory::CreateById(*battle.arena, uid)
            ->TryActivateSingleTargetWithoutTrigger(self, target, nullptr, self.model.stateCommand());
    }
};

TEST_F(HeldEffects, LastLongerOnWhomTheyReachAndFromWhomTheyCome) {
    // The first parameter is the condition an effect must meet and the second the turns that are
    // added. Factor 1 is for the one who receives, 2 and 3 are for the one who gives.
    AddEffect(1, Category::ExtendStatusEffectDurationTurnOnTaken, {1, 1, Infinity});
    AddEffect(2, Category::ExtendStatusEffectDurationTurnOnCaused, {1, 2, Infinity});
    AddEffect(3, Category::ExtendStatusEffectDurationTurnOnCaused, {1, 1, Infinity});
    AddEffect(4, Category::BuffFixed, {int64_t(StatusType::Attack), 10, 2}, 1, TargetType::FriendSingle);
    AddEffect(5, Category::BuffFixed, {int64_t(StatusType::Defense), 10, 1}, 1, TargetType::FriendSingle);
    auto battle = Start({.player{{.skills{}}, {.skills{}}}, .waves{{{.hp = 99'999, .skills{}}}}});
    Character &a = Member(*battle, TeamId::Player, 0), &b = Member(*battle, TeamId::Player, 1);
    EXPECT_TRUE(Place(*battle, 1, b, b));
    for (uint32_t uid : {2, 3}) EXPECT_TRUE(Place(*battle, uid, a, a));
    for (uint32_t uid : {4, 5}) EXPECT_TRUE(Place(*battle, uid, a, b));
    ASSERT_EQ(On(b, 4).size(), 1u);
    // All three extensions add up: 2 turns of its own, 1 because b receives it, and 2 and 1
    // because a gives it, make 6.
    EXPECT_EQ(On(b, 4)[0]->durationTurn, 6);
    // The same extensions are in force here, yet an effect of a single turn keeps its 1.
    EXPECT_EQ(On(b, 5)[0]->durationTurn, 1);
}

TEST_F(HeldEffects, LiveAndDieTogether) {
    AddEffect(1, Category::DebuffFixed, {int64_t(StatusType::Attack), 10, 5}, 3, TargetType::EnemySingle);
    // The 3 in front names factor 3. The skill does not list that one, so the hero can have it
    // only through this effect.
    AddEffect(2, Category::UniqueStatusEffect, {3, 0, 0, 0, 5, 0, 0, 0, 1}, 2);
    AddEffect(3, Category::BuffFixed, {int64_t(StatusType::Defense), 10, 5});
    AddSkill({.uid = OwnSkills, .powerOnHits{1}, .factors{1, 2}});
    auto battle = Start({.player{{.skills{OwnSkills}}}, .waves{{{.hp = 99'999, .skills{}}, {.hp = 99'999, .skills{}}}}});
    Character &hero = Member(*battle, TeamId::Player, 0), &first = Member(*battle, TeamId::Enemy, 0),
              &second = Member(*battle, TeamId::Enemy, 1);
    PlayTurn(*battle);
    ASSERT_EQ(On(hero, 2).size(), 1u);
    ASSERT_EQ(On(first, 1).size(), 1u);
    EXPECT_EQ(On(hero, 2)[0]->linked, On(first, 1)[0]);
    EXPECT_EQ(On(hero, 3).size(), 1u);
    // The same skill now hits the other enemy. The hero's effect is renewed and tied to the new
    // debuff, and the debuff on the first enemy has to go.
    battle->model->team(TeamId::Player).SelectTarget(1);
    PlayTurn(*battle);
    EXPECT_EQ(On(second, 1).size(), 1u);
    EXPECT_EQ(On(first, 1).size(), 0u) << "it has another partner now";
    ASSERT_EQ(On(hero, 2).size(), 1u);
    // Ending the debuff on the enemy must take the hero's effect with it, and factor 3 as well.
    // The check for empty is needed because a failed EXPECT above does not stop the test.
    if (!On(second, 1).empty()) On(second, 1)[0]->End(nullptr);
    EXPECT_EQ(On(hero, 2).size() + On(hero, 3).size(), 0u);
}

TEST_F(HeldEffects, StayTogetherOnTheMirrorWhenOneIsRenewed) {
    AddEffect(1, Category::BuffFixed, {int64_t(StatusType::Attack), 10, 5});
    AddEffect(2, Category::UniqueStatusEffect, {0, 0, 0, 0, 5, 0, 0, 0, 1}, 2);
    // Factor 1 comes twice: given, tied to 2, then renewed by the same skill while the tie exists.
    // The mirror must end with one of each, neither lost nor doubled.
    AddSkill({.uid = OwnSkills, .powerOnHits{1}, .factors{1, 2, 1}});
    auto battle = Start({.player{{.skills{OwnSkills}}}, .waves{{{.hp = 99'999, .skills{}}}}});
    auto simulator = Follow(*battle);
    const Character& twin = *battle->viewModel->team(TeamId::Player).members[0];
    EXPECT_TRUE(twin.skills[0]->Select());
    simulator->SendSelection();
    simulator->UpdateAll();
    EXPECT_EQ(On(twin, 1).size() + On(twin, 2).size(), 2u);
}

// Also one that came back alone, when its partner of old is renewed with another.
TEST_F(HeldEffects, StayOnTheMirrorWhenTheyAreTiedNoMore) {
    AddEffect(1, Category::DebuffFixed, {int64_t(StatusType::Attack), 10, 5}, 3, TargetType::EnemySingle);
    AddEffect(2, Category::UniqueStatusEffect, {0, 0, 0, 0, 5, 0, 0, 0, 1}, 2);
    // It lasts a single turn, where other tests have 5, so that the debuff it holds back returns
    // while the battle goes on.
    AddEffect(3, Category::StatusEffectInvalidation, {0, 1000, 1}, 2, TargetType::EnemySingle);
    AddSkill({.uid = OwnSkills, .powerOnHits{1}, .factors{1, 2}});
    AddSkill({.uid = OwnSkills + 1, .powerOnHits{1}, .factors{3}});
    auto battle = Start({.player{{.skills{OwnSkills, OwnSkills + 1}}}, .waves{{{.hp = 99'999, .skills{}}, {.hp = 99'999, .skills{}}}}});
    auto simulator = Follow(*battle);
    const auto& enemies = battle->viewModel->team(TeamId::Enemy).members;
    // First the debuff is tied to the hero's effect, then held back. The third turn ties the
    // hero's effect to the other enemy while the first debuff returns alone, and the fourth renews
    // that debuff and ties it once more. Only the first pair spells out its type, which the others
    // take from it.
    for (auto [skill, target] : {std::pair(0, 0), {1, 0}, {0, 1}, {0, 0}}) {
        Skill& chosen = *battle->viewModel->team(TeamId::Player).members[0]->skills[size_t(skill)];
        chosen.target = enemies[size_t(target)];
        EXPECT_TRUE(chosen.Select());
        simulator->SendSelection();
        simulator->UpdateAll();
    }
    // The model is asked before the mirror, so a failure in the second line alone means that the
    // mirror lost the debuff on its own.
    EXPECT_EQ(On(Member(*battle, TeamId::Enemy, 0), 1).size(), 1u);
    EXPECT_EQ(On(*enemies[0], 1).size(), 1u);
}

// One that comes back alone has no part in what its partner has found since.
TEST_F(HeldEffects, ForgetWhomTheyDiedWith) {
    AddEffect(1, Category::DebuffFixed, {int64_t(StatusType::Attack), 10, 5}, 3, TargetType::EnemySingle);
    AddEffect(2, Category::UniqueStatusEffect, {0, 0, 0, 0, 5, 0, 0, 0, 1}, 2);
    AddEffect(3, Category::StatusEffectInvalidation, {0, 1000, 5}, 2);
    AddSkill({.uid = OwnSkills, .powerOnHits{1}, .factors{1, 2}});
    // The debuff goes away in two ways, by being ended or by being held back, and each needs a
    // battle of its own, since the ties are changed on the way.
    for (bool isHeldBack : {false, true}) {
        auto battle = Start({.player{{.skills{OwnSkills}}}, .waves{{{.hp = 99'999, .skills{}}, {.hp = 99'999, .skills{}}}}});
        Character &hero = Member(*battle, TeamId::Player, 0), &first = Member(*battle, TeamId::Enemy, 0);
        PlayTurn(*battle);
        if (isHeldBack) EXPECT_TRUE(Place(*battle, 3, first, first));
        else On(first, 1).at(0)->End(nullptr);
        battle->model->team(TeamId::Player).SelectTarget(1);
        PlayTurn(*battle);
        // Here the debuff returns: what held it back ends, or the skill's own factor gives it
        // again. That factor is taken from the skill because Place would make a new one instead of
        // using the one that gave it before.
        if (isHeldBack) On(first, 3).at(0)->End(nullptr);
        else
            EXPECT_TRUE(
                hero.skills[0]->GetFactorList()[0]->TryActivateSingleTargetWithoutTrigger(hero, first, nullptr, hero.model.stateCommand()));
        // By now the hero's effect belongs to the debuff on the second enemy, so the end of this
        // one must leave it alone.
        On(first, 1).at(0)->End(nullptr);
        EXPECT_EQ(On(hero, 2).size(), 1u) << isHeldBack;
    }
}

// What held it back before it was given anew has no part in how long it waits while its bearer is dead.
TEST_F(HeldEffects, LoseNoTurnsByADeath) {
    AddEffect(1, Category::GainElementAmountLimit, {int64_t(Element::Fire), 1000, 5, 1});
    AddEffect(2, Category::StatusEffectInvalidation, {0, 1000, 5});
    // The second member keeps the side from being empty when the hero dies.
    auto battle = Start({.player{{.skills{}, .factors{1, 2}}, {}}, .waves{{{.hp = 99'999, .skills{}}}}});
    Character& hero = Member(*battle, TeamId::Player, 0);
    PlayTurn(*battle);
    // Read straight from the list, as On would leave it out while factor 2 holds it back. The
    // reference is kept to look at the very same effect after it is given again and after the
    // death.
    const StatusEffect& limit = *hero.status->statusEffects().at(0);
    EXPECT_TRUE(limit.sourceFactor->TryActivateSingleTargetWithoutTrigger(hero, hero, nullptr, hero.model.stateCommand()));
    hero.Die(hero.model.stateCommand());
    EXPECT_EQ(limit.turnElapsed, 0);
}

TEST_F(HeldEffects, AreKeptAwaySoOften) {
    // The 3 is the condition below, the 2 how often it helps.
    AddEffect(1, Category::StatusEffectInhibitionOverlappable, {3, 2, 1, Infinity});
    AddCondition({.uid = 3, .parameters{Category::DebuffFixed}, .category = BATTLECONDITIONCATEGORY::FactorCategory});
    AddEffect(2, Category::DebuffFixed, {int64_t(StatusType::Attack), 10, 5}, 3, TargetType::EnemySingle);
    AddEffect(3, Category::DebuffFixed, {int64_t(StatusType::Defense), 10, 5}, 3, TargetType::EnemySingle);
    AddSkill({.uid = OwnSkills, .powerOnHits{1}, .factors{2, 3}});
    auto battle = Start({.player{{.hp = 9999, .skills{}, .factors{1}}}, .waves{{{.skills{OwnSkills}}}}});
    Character& hero = Member(*battle, TeamId::Player, 0);
    std::vector<size_t> debuffs;
    for (int turn = 0; turn < 3; ++turn) {
        PlayTurn(*battle);
        debuffs.push_back(On(hero, 2).size() + On(hero, 3).size());
    }
    // What counts is the use of a skill, not each debuff in it. Both debuffs are kept away in
    // turns one and two, and both land in the third; counted singly, the two of the first turn
    // would have used it up.
    EXPECT_EQ(debuffs, (std::vector<size_t>{0, 0, 2}));
}

TEST_F(HeldEffects, AreTakenAwayOneAfterAnother) {
    // One effect that meets condition 2, a debuff, is taken each turn. The remover is a buff
    // itself and so does not match.
    AddEffect(1, Category::ContinuousRemoveStatusEffect, {2, 1, Infinity});
    // They last without end, so a falling count can only come from the removal, not from turns
    // running out.
    for (uint32_t uid : {2, 3, 4}) AddEffect(uid, Category::DebuffFixed, {int64_t(StatusType::Attack), int64_t(uid), Infinity}, 3);
    auto battle = Start({.player{{.hp = 9999, .skills{}}}, .waves{{{.hp = 99'999, .skills{}}}}});
    Character& hero = Member(*battle, TeamId::Player, 0);
    for (uint32_t uid : {1, 2, 3, 4}) EXPECT_TRUE(Place(*battle, uid, hero, hero));
    for (size_t left : {2, 1, 0}) {
        PlayTurn(*battle);
        EXPECT_EQ(On(hero, 2).size() + On(hero, 3).size() + On(hero, 4).size(), left);
    }
}

TEST_F(HeldEffects, HoldBackAllButWhatTheyAreTiedTo) {
    // Factors 1 and 4 are alike but for their uid and their place in the skill.
    for (uint32_t uid : {1, 4}) AddEffect(uid, Category::BuffFixed, {int64_t(StatusType::Attack), 10, 5});
    AddEffect(2, Category::UniqueStatusEffect, {3, 0, 0, 0, 5, 0, 0, 0, 1}, 2);
    AddEffect(3, Category::StatusEffectInvalidation, {0, 1000, 5}, 2);
    // Factor 2 is tied to the first of the skill's factors, which is 1, and not to 4 that comes
    // right before it. It brings factor 3, which holds back 4 but must spare 1 and 2.
    AddSkill({.uid = OwnSkills, .powerOnHits{1}, .factors{1, 4, 2}});
    auto battle = Start({.player{{.skills{OwnSkills}}}, .waves{{{.hp = 99'999, .skills{}}}}});
    auto simulator = Follow(*battle);
    EXPECT_TRUE(battle->viewModel->team(TeamId::Player).members[0]->skills[0]->Select());
    simulator->SendSelection();
    simulator->UpdateAll();
    for (const Model* model : {battle->model.get(), battle->viewModel.get()}) {
        std::vector<size_t> on;
        for (uint32_t uid : {1, 2, 3, 4}) on.push_back(On(*model->team(TeamId::Player).members[0], uid).size());
        EXPECT_EQ(on, (std::vector<size_t>{1, 1, 1, 0})) << model->ToString();
    }
}

TEST_F(HeldEffects, CursesEndWithTheFirstOfThem) {
    AddEffect(1, Category::Curse, {1000, 100, 3, 0, 2}, 3);
    AddEffect(2, Category::Curse, {1000, 100, 3, 0, Infinity}, 3);
    AddEffect(3, Category::Curse, {1000, 100, 1, 0, 5}, 3);  // one that does not stack
    auto battle = Start({.player{{.hp = 1000, .skills{}}}, .waves{{{.hp = 99'999, .skills{}}}}});
    Character& hero = Member(*battle, TeamId::Player, 0);
    for (uint32_t uid : {1, 2, 3}) EXPECT_TRUE(Place(*battle, uid, hero, hero));
    // Each of the three takes 100 thousandths of the maximum: 1000 - 300 = 700. The one that does
    // not stack counts beside the others.
    EXPECT_EQ(hero.status->hpMax(), 700);
    for (int turn = 0; turn < 2; ++turn) PlayTurn(*battle);
    // Only factor 1 has run out after two turns, yet all the curses are gone. Had the others
    // stayed, the maximum would be 800.
    EXPECT_EQ(hero.status->hpMax(), 1000);
}

TEST_F(HeldEffects, WhereNobodyStandsTheBackupsBegin) {
    // The first side has nobody and the backup one unit. An empty first side must not be taken for
    // a lost battle: the backup's side takes the field, and the player is asked for a command.
    auto battle = Start({.player{}, .waves{{{.hp = 20, .skills{}}}}, .playerBackup{{.attack = 100}}});
    const Team& team = battle->model->team(TeamId::Player);
    EXPECT_EQ(team.sideIdOnField, ArmyId::Chaos);
    EXPECT_EQ(team.startingSideId, ArmyId::Chaos);
    EXPECT_FALSE(battle->model->progress->isBattleFinished);
    EXPECT_EQ(battle->model->stateId(), StateId::SelectCommand);
}

}  // namespace Orvane::Battle
