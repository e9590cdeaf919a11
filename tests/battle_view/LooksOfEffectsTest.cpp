// What lasts on somebody shows in how they fight.
#include "ShownBattle.h"

#include "battle_view/actors/ActorContainer.h"
#include "battle_view/actors/SpecialActors.h"
#include "battle_view/direction/BattleDirection.h"
#include "battle_view/direction/CommandExecutor.h"

namespace Orvane::Battle {

class LooksOfEffects : public ShownBattle {
protected:
    // Sends three of the same enemy against the own party and tells whether some enemy actor
    // satisfied isSought before the fight was over. The |= does not stop at the first match, so
    // within one look isSought runs for each actor there, and expectations placed inside it are
    // checked on all of them.
    bool Meets(int32_t enemy, const std::function<bool(BattleActor& actor)>& isSought) {
        SetOwnParty(60);
        Start(Data::Battle::Quest(86, {Wave({enemy, enemy, enemy}, 90)}, 0));
        bool isMet = false;
        Watch([&] {
            // Watch may look before there is a direction or an actor container, so both are tested
            // first.
            if (view().direction && view().direction->actorContainer)
                for (const auto& actor : view().direction->actorContainer->GetActorsOnField(TeamId::Enemy))
                    isMet |= actor && isSought(*actor);
            // Ends the watch at the first match; without one the fight runs out and the result
            // stays false.
            return isMet;
        });
        return isMet;
    }
};

TEST_F(LooksOfEffects, WhoeverEvadesStepsAside) {
    EXPECT_TRUE(Meets(30001500, [](BattleActor& actor) { return actor.fsm.GetStateName() == "Avoid"; }));
}

TEST_F(LooksOfEffects, WhoeverTakesBlowsForOthersBlocks) {
    EXPECT_TRUE(Meets(30001700, [this](BattleActor& actor) {
        const bool isToCome = view().direction->GetActiveCommandExecutor().GetNumberOfHitsLeft() > 0;
        // Checked on each look up to the first Block, where Meets stops: nobody may be going home
        // while hits are still to come.
        EXPECT_FALSE(isToCome && actor.fsm.GetStateName() == "GoHome") << "however long a master gathers strength";
        return actor.fsm.GetStateName() == "Block";
    }));
}

// Who took a step then would walk out of the blast's own picture.
TEST_F(LooksOfEffects, NobodyCoversFromABlast) {
    SetOwnParty(30);
    Start(Data::Battle::Quest(88, {Wave({30001700, 30001700, 30000200}, 40)}, 0));
    bool hasCovered = false;
    Watch([&] {
        const BattleDirection* direction = BattleDirection::Instance();
        // The prefix takes in each state whose name begins with Cover, and empty places among the
        // actors are skipped.
        const auto isCovering = [](const auto& actor) { return actor && actor->fsm.GetStateName().starts_with("Cover"); };
        if (direction && std::ranges::any_of(direction->actorContainer->GetActorsOnField(TeamId::Enemy), isCovering)) {
            EXPECT_FALSE(direction->IsElementBlastDirection());
            hasCovered = true;
        }
        // Never ends the watch early, so covering is checked through the whole fight and not just
        // the first time.
        return false;
    });
    // Without this the test would pass in a fight where nobody covered at all.
    EXPECT_TRUE(hasCovered);
}

TEST_F(LooksOfEffects, WhoeverIsArmouredBracesItself) {
    EXPECT_TRUE(Meets(30001600, [](BattleActor& actor) { return actor.fsm.GetStateName() == "Block"; }));
}

TEST_F(LooksOfEffects, ManyFlamesAreSeenAsTwo) {
    EXPECT_TRUE(Meets(30001300, [](BattleActor& actor) {
        auto* unit = dynamic_cast<BattleActorClone*>(&actor);
        return unit && unit->clone && unit->clone->isVisible;
    }));
}

TEST_F(LooksOfEffects, OnlyADoubleStrikesFromBesideTheUnit) {
    EXPECT_TRUE(Meets(30001300, [](BattleActor& actor) {
        const auto* unit = dynamic_cast<BattleActorClone*>(&actor);
        const BattleActor* target = actor.targetInfo.mainTarget.Get();
        // Measured only at a strike with a target; other looks return false and the watch goes on.
        if (!unit || !target || actor.fsm.GetStateName() != "Strike") return false;
        const Vector3 way = actor.GetSceneObject()->GetPosition() - target->positions.GetActiveInitialPosition();
        // The gap is both radii plus 0.25, so radii of 0.5 and 0.6 ask for 1.35. The absolute
        // value allows either side of the target.
        EXPECT_NEAR(actor.positions.GetActiveRadius() + target->positions.GetActiveRadius() + 0.25f, std::abs(way.x), 0.01f);
        EXPECT_NEAR(0, way.z, 0.01f);
        return true;
    }));
}

}  // namespace Orvane::Battle
