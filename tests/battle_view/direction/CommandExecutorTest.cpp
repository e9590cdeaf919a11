/*
 * Checks in which order DirectionCommandExecutor shows the effects of one command. A recording HUD
 * keeps pointers to the effects it is asked to play, and their distance from the start of the
 * array gives back their numbers. The test calls both sorts, by place and then by turns with the
 * double, before the first effect is activated.
 */
#include "battle_view/direction/CommandExecutor.h"

#include "battle/BattleFixture.h"
#include "battle/actors/StatusEffectContainer.h"
#include "battle/command/Command.h"
#include "battle_view/actors/ActorContainer.h"
#include "battle_view/actors/Placement.h"
#include "battle_view/direction/BattleDirection.h"
#include "battle_view/hud/Hud.h"
#include "engine/World.h"

namespace Orvane::Battle {
namespace {

struct Seen : Hud {
    struct : EffectActivator {
        std::vector<const Effect*> effects;
        bool PlayMessage(EffectPlayMessage& effect) override {
            effects.push_back(&effect);
            return true;
        }
    } activator;
    EffectActivator& effectActivator() override { return activator; }
};

struct CommandExecutors : BattleFixture {
    struct : IClone {
        int32_t number() const override { return 1; }
        bool isRandomizedTarget() const override { return false; }
    } clone;
};

// Three blows at three enemies, and the same again by a double. The first enemy stands behind the others.
TEST_F(CommandExecutors, ShowBlowsByPlaceAndInTurnsWithADouble) {
    const auto battle = Start({.player{{}}, .waves{{{}, {}, {}}}});
    Follow(*battle);
    auto& mirror = static_cast<ViewModel&>(*battle->viewModel);
    World world;
    SceneObject& stage = world.OpenScene("Battle").AddRoot("Stage");
    ObjectReference places(stage);
    // Enemy 1 stands nearest to the middle, then 2, then 0.
    for (size_t i = 0; i < 3; ++i) places.rightSides[i]->SetPosition({std::array{-3.f, -1.f, -2.f}[i], 0, 20});
    places.rightSideEnabledNumber = 3;
    places.Update();
    Seen hud;
    BattleDirection& direction = BattleDirection::CreateInstance();
    direction.view.viewModel = &mirror;
    direction.view.objectReference = &places;
    direction.view.hud = &hud;

    Character& agent = *mirror.team(TeamId::Player).members[0];
    agent.status->effects().clone = &clone;
    Command command(StateId::RunCommand);
    command.agent = &agent;
    command.isHitCountAdditionByClone = true;
    std::vector<EffectPlayMessage> effects(8);
    for (int i = 0; i < 8; ++i) {
        // Effect i goes to enemy (i + 2) % 3, so 1 to 3 hit enemies 0, 1, 2 and 4 to 6 hit them
        // again for the double. By place the blows are 2, 3, 1 and 5, 6, 4; taken in turns they
        // give 2, 5, 3, 6, 1, 4. Effect 0 comes before the hits and 7 after them.
        effects[size_t(i)].Set(&agent, mirror.team(TeamId::Enemy).members[size_t(i + 2) % 3]);
        command.AddEffect(&effects[size_t(i)]);
    }
    command.effectIndexOfHitBegin = 1;
    command.effectIndexOfHitEnd = 6;

    DirectionCommandExecutor executor(direction);
    ASSERT_TRUE(executor.Execute(&command));
    executor.SortHitEffectIndicesIntoOrderOfPlacement();
    executor.SortHitEffectIndicesIntoOrderOfHitIncludeClone();
    executor.ActivateEffectsBeforeHit();
    EXPECT_EQ(6, executor.GetNumberOfHitsLeft());
    for (int i = 0; i < 6; ++i) executor.ActivateEffect(false);
    EXPECT_EQ(0, executor.GetNumberOfHitsLeft());
    std::vector<int> order;
    for (const Effect* effect : hud.activator.effects) order.push_back(int(static_cast<const EffectPlayMessage*>(effect) - effects.data()));
    EXPECT_EQ((std::vector{0, 2, 5, 3, 6, 1, 4}), order);
    executor.Abort();
    EXPECT_EQ(7u, hud.activator.effects.size()) << "what is left counts without being shown";
    // The clone is a member of the fixture, so the character gives up its pointer before the
    // battle is torn down.
    agent.status->effects().clone = nullptr;
}

}  // namespace
}  // namespace Orvane::Battle
