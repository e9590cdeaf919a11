// What the skills of the sample's creatures promise, they do.
#include "Play.h"
#include "PlayedByComputer.h"
#include "SampleBattles.h"
#include "battle/Progress.h"
#include "battle/actions/Action.h"
#include "battle/actors/Character.h"
#include "battle/actors/Team.h"
#include "battle/effects/StatusEffect.h"
#include "battle/factors/StatusEffectFactor.h"
#include "battle/skills/Damage.h"
#include "battle/skills/Skill.h"
#include "data/Zenbel.h"
#include "tables/Factor.h"

namespace Orvane::Battle {
namespace {

// Shared ground for the tests that need a battle: they fill the global party and quest data, build
// a BattleRoot, open a simulator on it and then read the model. The raw pointers enemy and hero
// lead into that battle's model, so they hold only until battle is replaced. A test that compares
// two battles must carry values across, not pointers.
class SampleFactors : public testing::Test, protected SampleBattles {
protected:
    // Opens a new battle against a single wave, with enemy as the first of the enemy team and hero
    // as the first player on the field. The creature whose skills are to be examined therefore has
    // to come first in the list.
    void Meet(std::initializer_list<int32_t> enemies) {
        SetOwnParty(20);
        Global::SetBattleData(Data::Battle::Quest(1, {Wave(enemies, 20)}, 0));
        battle = std::make_unique<BattleRoot>();
        simulator = OpenBattle(*battle);
        enemy = battle->model->team(TeamId::Enemy).members.front();
        hero = battle->model->team(TeamId::Player).membersOnField.front();
    }
    // Goes through the skills of enemy in order and returns the first factor of that category, or
    // nullptr when none has it. Callers test the pointer before they activate the factor.
    Factor* Find(uint32_t category) const {
        for (const Skill* skill : enemy->skills)
            for (Factor* factor : skill->GetFactorList())
                if (factor->data->category == category) return factor;
        return nullptr;
    }

    Play play;
    // Members are destroyed in reverse order of declaration, so at the end of a test the simulator
    // goes before the battle it was opened on.
    std::unique_ptr<BattleRoot> battle;
    std::unique_ptr<Simulator> simulator;
    Character *enemy = nullptr, *hero = nullptr;
};

// Checks the factor table itself, without a battle. The row names the somebody in the parameter
// right after the one at growth.at: for a team's rate with at = 2, parameters[2] is the
// TeamStatusType and parameters[3] the ComparisonTarget.
TEST_F(SampleFactors, WhatGrowsWithSomebodyNamesThem) {
    Arena arena;
    for (const FACTOR& row : Accessor::Factor) {
        const Factor* factor = FactorFactory::CreateById(arena, row.uid);
        // The factory may give nullptr for a row; a default Growth then stands in, so that nothing
        // is read through the null pointer.
        const Growth growth = factor ? factor->growth() : Growth{};
        const bool isOfTeam = growth.source == GrowthSource::TeamStatus || growth.source == GrowthSource::TeamStatusRate;
        if (!isOfTeam && growth.source != GrowthSource::StatusValue && growth.source != GrowthSource::StatusRate) continue;
        const auto compared = ComparisonTarget(row.parameters[size_t(growth.at) + 1]);
        EXPECT_TRUE(compared == ComparisonTarget::Owner || compared == ComparisonTarget::Target) << "factor " << row.uid;
        if (growth.source == GrowthSource::TeamStatusRate) {
            EXPECT_EQ(TeamStatusType(row.parameters[size_t(growth.at)]), TeamStatusType::TotalElementAmount) << "factor " << row.uid;
        }
    }
}

// Measures each ability as the difference between two battles that are alike except for the
// ability's value, once for each side's Zenbel.
TEST_F(SampleFactors, AZenbelStrengthensItsOwnSideAsMuchAsItSays) {
    constexpr uint32_t Health = 1, KeenEyes = 5;
    // Sets the party up afresh on each call, so that an ability given in an earlier run does not
    // linger, and returns the status of the player's members in team order. The caller relies on
    // that order to subtract one run from the other by index.
    auto look = [&](uint32_t ability, size_t itsSide, uint32_t value, StatusType status) {
        SetOwnParty(20);
        Global::localData().parties[0]->sides[itsSide].zenbel->abilities =
            Data::ZenbelAbilityContainer({NwoZenbelAbility{.ability_id = ability, .value = value}}, {});
        Global::SetBattleData(Data::Battle::Quest(1, {Wave({30000100}, 20)}, 0));
        battle = std::make_unique<BattleRoot>();
        simulator = OpenBattle(*battle);
        std::vector<int32_t> values;
        for (const Character* member : battle->model->team(TeamId::Player).members) values.push_back(member->status->values.Get(status));
        return values;
    };
    for (const auto& [ability, value, status, promised] :
         {std::tuple(Health, 200u, StatusType::HP, 200), {KeenEyes, 10u, StatusType::CriticalRateBoost, 100}})
        for (size_t itsSide : {0, 1}) {
            // The run with value 0 is the baseline: it takes out whatever the members have without
            // the ability.
            const auto before = look(ability, itsSide, 0, status), after = look(ability, itsSide, value, status);
            // Members 0 to 3 give i / 4 = 0 and members 4 to 7 give 1, which is their side. Health
            // must add 200, give or take 40, to its own side and 0, give or take 40, to the other;
            // a KeenEyes value of 10 must show as 100, give or take 20.
            for (size_t i = 0; i < after.size(); ++i)  // the first four begin; talents add to health
                EXPECT_NEAR(after[i] - before[i], i / 4 == itsSide ? promised : 0, promised / 5)
                    << ability << " of side " << itsSide << " for " << i;
        }
}

TEST_F(SampleFactors, AWeaponForAnElementHelpsWhoeverBegins) {
    constexpr uint32_t KilnHeart = 200000011;
    // Gives the weapon to the same member in both runs and changes only which side starts.
    auto attackOfDessa = [&](ArmyId begins) {
        SetOwnParty(20);
        Data::Party& party = *Global::localData().parties[0];
        party.startingSideId = begins;
        party.sides[1].memberData[1]->weaponSymbol = std::make_shared<Data::Symbol>(KilnHeart);
        Global::SetBattleData(Data::Battle::Quest(1, {Wave({30000100}, 20)}, 0));
        battle = std::make_unique<BattleRoot>();
        simulator = OpenBattle(*battle);
        const auto& members = battle->model->team(TeamId::Player).members;
        // The member is looked up by uid and not by index, so the comparison does not depend on
        // where the starting side puts her in the list. The result of find is dereferenced at
        // once, so Chaos[1] has to be in the party.
        return (*std::ranges::find(members, uint32_t(Chaos[1]), [](const Character* one) { return one->data->uid; }))
            ->status->values.attack();
    };
    EXPECT_EQ(attackOfDessa(ArmyId::Law), attackOfDessa(ArmyId::Chaos));
}

// What a symbol does all the time, it still does for somebody who fell and was called back. (A last stand has had its chance.)
TEST_F(SampleFactors, SymbolsGoOnHelpingWhoeverRisesAgain) {
    Arena arena;
    for (const SYMBOLGROWTH& row : Accessor::SymbolGrowth)
        for (uint32_t ability : row.abilities) {
            const StatusEffectFactor* factor = FactorFactory::CreateStatusEffectFactorById(arena, ability);
            // Abilities that make no status effect come back as nullptr and are passed over, as
            // are effects that run out after some turns.
            if (factor && factor->GetTurnDuration() == Infinity && factor->data->category != FACTORCATEGORY::Guts)
                EXPECT_FALSE(factor->IsDeadRemovable()) << ability;
        }
}

// The first wave is set up with 1 against a party of 60 so that it falls within a few turns, and
// the effect is counted before and after the second, final wave arrives.
TEST_F(SampleFactors, ALastEffortIsMadeInTheFinalWave) {
    constexpr uint32_t LastEffort = 20, Effort = 2653;
    SetOwnParty(60);
    Global::localData().parties[0]->sides[0].zenbel->abilities =
        Data::ZenbelAbilityContainer({NwoZenbelAbility{.ability_id = LastEffort, .value = 25}}, {});
    Global::SetBattleData(Data::Battle::Quest(1, {Wave({30000100}, 1), Wave({30000100}, 60)}, 0));
    battle = std::make_unique<BattleRoot>();
    simulator = OpenBattle(*battle);
    const Team& team = battle->model->team(TeamId::Player);
    // Counts members, not effects: somebody who carries the effect twice still counts once. It
    // looks for the uid of the factor behind the effect, which is a different number from the
    // ability's id.
    auto countEfforts = [&] {
        return std::ranges::count_if(team.members, [&](const Character* member) {
            return std::ranges::any_of(member->status->statusEffects(), [&](const StatusEffect* effect) {
                return effect->enabled && effect->sourceFactor->data.uid == Effort;
            });
        });
    };
    EXPECT_EQ(countEfforts(), 0);
    // Five turns are the limit, so a wave that will not fall ends in the failed check below and
    // not in an endless loop.
    for (int turn = 0; turn < 5 && battle->model->progress->waveIndex == 0; ++turn) PlayTurn(*battle, *simulator);
    EXPECT_EQ(battle->model->progress->waveIndex, 1);
    // Four is one side of the party: the ability was given to the Zenbel of sides[0] alone.
    EXPECT_EQ(countEfforts(), 4);
}

TEST_F(SampleFactors, ABurningHeartGrowsWithItsSide) {
    // Opens a new battle, activates the boost on its owner and returns the summed rate as a plain
    // number, which outlives the battle. The creature that grows leads both lists, because Meet
    // takes enemy from the front.
    auto grow = [&](std::initializer_list<int32_t> enemies) {
        Meet(enemies);
        Factor* factor = Find(FACTORCATEGORY::SkillPowerBoostByTeamStatusValueStatusEffect);
        EXPECT_TRUE(factor && factor->TryActivateSingleTargetWithoutTrigger(*enemy, *enemy, nullptr, battle->model->stateCommand()));
        return enemy->actionParameterCalculators->powerBoostCalculators.Sum(
            [&](ISkillPowerBoostable& one) { return one.CalculateSkillPowerBoostRate(nullptr, enemy, hero); });
    };
    const float alone = grow({30001900}), withFriends = grow({30001900, 30000100, 30000100});
    EXPECT_GT(withFriends, alone);
}

TEST_F(SampleFactors, StokedFiresBurnTheOtherSide) {
    Meet({30001300});
    auto damageOf = [](Character* character) { return DamageProcessor::CalculateBadConditionDamageAmount(*character, 0.1f, 0); };
    // Both amounts are taken before the factor acts. Afterwards the hero's must have risen, while
    // that of the factor's owner must be the same as before.
    const int32_t ofHero = damageOf(hero), own = damageOf(enemy);
    Factor* stoke = Find(FACTORCATEGORY::BadConditionDamageBoost);
    ASSERT_TRUE(stoke && stoke->TryActivateWithoutTrigger(enemy, enemy, nullptr, battle->model->stateCommand()));
    EXPECT_GT(damageOf(hero), ofHero);
    EXPECT_EQ(damageOf(enemy), own);
}

// Most have acted already when the blow falls, and rushes come before all blows.
TEST_F(SampleFactors, LocksStillHoldWhenTheirVictimsChooseAgain) {
    // Lays the given locks on the hero in a new battle and then ends the turn for the hero's team.
    // A lock that lasted only for the current turn would be gone by the time the caller looks.
    auto strike = [&](int32_t with, std::initializer_list<uint32_t> categories) {
        Meet({with});
        for (uint32_t category : categories) {
            Factor* factor = Find(category);
            EXPECT_TRUE(factor && factor->TryActivateSingleTargetWithoutTrigger(*enemy, *hero, nullptr, battle->model->stateCommand()))
                << category;
        }
        hero->team.OnTurnEnd();
    };
    strike(30001600, {FACTORCATEGORY::SkillLockStatusEffect});
    EXPECT_TRUE(std::ranges::any_of(hero->skills, &Skill::IsLocked));
    strike(30001600, {FACTORCATEGORY::ElementBlastLock});
    EXPECT_TRUE(hero->elementBlast->IsLocked());
    // Both factors go into one battle, since each strike starts over: the first shows on the hero,
    // the second on the status of the whole team.
    strike(30001800, {FACTORCATEGORY::Inactivation, FACTORCATEGORY::SideChangeLock});
    EXPECT_FALSE(hero->IsActive());
    EXPECT_TRUE(hero->team.status.isReverseRushLocked);
}

TEST_F(SampleFactors, WhoeverNeedNotRestStillNeedNotWhenChoosing) {
    constexpr uint32_t LendTheMoon = 3171, Cheat = 4000900020;
    for (uint32_t uid : {LendTheMoon, Cheat}) {
        Meet({30002000});
        // Made straight from the table by uid, so the factor need not belong to a skill of this
        // enemy.
        Factor* factor = FactorFactory::CreateById(*battle->arena, uid);
        ASSERT_TRUE(factor && factor->TryActivateSingleTargetWithoutTrigger(*enemy, *enemy, nullptr, battle->model->stateCommand()));
        // A skill whose maximum is 1 might be ready by itself once the turn has ended, and the
        // check below would then prove nothing. The enemy must have a longer one, as the result is
        // dereferenced unchecked.
        Skill& used = **std::ranges::find_if(enemy->skills, [](const Skill* skill) { return skill->GetMaximumCooldownTurn() > 1; });
        used.SetCooldownTurn(used.GetMaximumCooldownTurn());
        enemy->team.OnTurnEnd();
        // Both halves matter: turns are still left on the cooldown, and yet the skill counts as
        // ready.
        EXPECT_TRUE(used.cooldownTurn > 0 && used.IsCompletedCooldown()) << uid;
    }
}

// What a guild's Morva, a course's card or a league's flag gives.
TEST_F(SampleFactors, BonusesOfAWholeBattleOutlastAFall) {
    Meet({30000100});
    Command* command = battle->model->stateCommand();
    // Kills the hero, calls him back and returns the three values that the bonuses are looked for
    // in.
    auto fallAndRise = [&] {
        hero->Die(command);
        hero->Resurrect(command);
        const StatusValueContainer& values = hero->status->values;
        return std::array{values.attack(), values.Get(StatusType::Defense), values.Get(StatusType::Agility)};
    };
    // The baseline is taken after a fall as well, so whatever the fall itself changes is on both
    // sides of the comparison.
    auto before = fallAndRise();
    using enum FactorTriggerType;
    for (const FACTOR& row : Accessor::Factor) {
        const auto trigger = FactorTriggerType(row.overwriteTriggerType[0]);
        if (trigger != GranSkillActivate && trigger != BonusCardActivate && trigger != BonusFlagActivate) continue;
        Factor* factor = FactorFactory::CreateById(*battle->arena, row.uid);
        // Without its condition the row cannot turn the hero down as a target.
        factor->targetCondition = nullptr;
        EXPECT_TRUE(factor->TryActivateSingleTargetWithoutTrigger(*hero, *hero, nullptr, command)) << row.uid;
        const auto after = fallAndRise();
        EXPECT_NE(before, after) << row.uid;
        // Bonuses pile up on the one hero, so each row is measured against the state the row
        // before it left. A change in any one of the three values is enough.
        before = after;
    }
}

TEST_F(SampleFactors, HeavyPlateHoldsBestAgainstTheNextBlow) {
    constexpr uint32_t HeavyPlate = 31037;
    Meet({30001600});
    for (Factor* factor :
         (*std::ranges::find(enemy->skills, HeavyPlate, [](const Skill* skill) { return skill->initialData.uid; }))->GetFactorList())
        EXPECT_TRUE(factor->TryActivateSingleTargetWithoutTrigger(*enemy, *enemy, nullptr, battle->model->stateCommand()));
    // Works out how much of a blow is held off, then tells the effects about the action, as a real
    // blow would. The order matters: the first result has to be read before the effects learn that
    // a blow has come.
    auto reduceBlow = [&] {
        Skill& blow = *hero->skills.front();
        auto* action = battle->arena->Make<Action>(blow, blow.timing(), false);
        const float reduction = AttackProcessor::CalculateReceivingDamageRate(&blow, action, hero, *enemy);
        // Loops over a copy, so that an effect may drop out of the list while it is being told.
        for (StatusEffect* effect : std::vector(enemy->status->statusEffects())) effect->OnStatusChanged(action);
        return reduction;
    };
    const float first = reduceBlow();
    // The second blow is worked out here, after the first has been stored, and must be held off by
    // over 0.25 less.
    EXPECT_GT(first, reduceBlow() + 0.25f);
}

// Of those that share a row, only the one that ends first acts.
TEST_F(SampleFactors, WhatActsAloneSharesItsRowWithNothingElse) {
    using Category = FACTORCATEGORY;
    constexpr uint32_t actAlone[] = {Category::Curse,
                                     Category::ReceivingDamageReductionStatusEffectOverlappable,
                                     Category::ReceivingDamageReductionOneTimeStatusEffectOverlappable,
                                     Category::StatusEffectProtectionOverlappable,
                                     Category::StatusEffectInhibitionOverlappable,
                                     Category::FactorSuccessRateBoostStatusEffectOverlappable,
                                     Category::SkillPowerBoostStatusEffectOverlappable};
    for (const FACTOR& row : Accessor::Factor)
        if (std::ranges::count(actAlone, row.category))
            EXPECT_EQ(std::ranges::count(Accessor::Factor, row.statusEffect, &FACTOR::statusEffect), 1) << row.uid;
}

TEST_F(SampleFactors, TheHeaviestOfFourStandsInTheWind) {
    Meet({30001500});
    Skill* wind = enemy->skills.back();
    auto* action = battle->arena->Make<Action>(*wind, wind->timing(), false);
    enemy->status->hp = 1;  // hurt, it reaches all of them
    ASSERT_TRUE(action->targetInfo->SelectTarget());
    const auto& heroes = hero->team.membersOnField;
    auto defence = [](const Character* one) { return one->status->values.Get(StatusType::Defense); };
    // A copy, because the strongest is erased from it and the team's own list must stay whole.
    // With defences of 50, 80, 60 and 70 the first, third and fourth are expected, in that order,
    // since the comparison heeds order too.
    auto struck = heroes;
    std::erase(struck, *std::ranges::max_element(struck, {}, defence));
    EXPECT_EQ(struck, *action->targetInfo->GetTargetList());
}

TEST_F(SampleFactors, TheFallenAreCalledOnceThereAreAny) {
    // She stands second in the wave: the first of each team is killed below, and she has to live
    // to call.
    constexpr int32_t Witch = 30002000;  // Hathra stands on the side of chaos
    SetOwnParty(20, Chaos, Law);
    Global::SetBattleData(Data::Battle::Quest(1, {Wave({30000100, Witch}, 20)}, 0));
    battle = std::make_unique<BattleRoot>();
    simulator = OpenBattle(*battle);
    // Counts the skills on both sides that can be selected now and hold a Resurrection factor.
    auto countCalls = [&] {
        int calls = 0;
        for (const Team* team : battle->model->teams())
            for (const Character* member : team->membersOnField)
                for (Skill* skill : member->skills)
                    calls += skill->CanSelect() && std::ranges::any_of(skill->GetFactorList(), [](const Factor* factor) {
                                 return factor->data->category == FACTORCATEGORY::Resurrection;
                             });
        return calls;
    };
    EXPECT_EQ(countCalls(), 0);
    for (const Team* team : battle->model->teams()) team->membersOnField.front()->Die(nullptr);
    // One fell on each side, so one call opens up on each.
    EXPECT_EQ(countCalls(), 2);
}

}  // namespace
}  // namespace Orvane::Battle
