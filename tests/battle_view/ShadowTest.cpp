// Somebody's Shadow is seldom what it seems to be.
#include "ShownBattle.h"

#include "battle_view/actors/ActorContainer.h"
#include "battle_view/direction/BattleDirection.h"

namespace Orvane::Battle {

struct Shadow : ShownBattle {
    static constexpr int32_t Uid = 30002200;
    // Watches until an enemy on the field fits, and returns the last one that fits in that frame.
    // The result is null if the battle leaves its screen or a check fails first, so callers assert
    // it.
    const BattleActor* Meet(const std::function<bool(const BattleActor& actor)>& isSought) {
        const BattleActor* met = nullptr;
        Watch([&] {
            if (view().direction && view().direction->actorContainer)
                for (const auto& actor : view().direction->actorContainer->GetActorsOnField(TeamId::Enemy))
                    if (actor && actor->isReady && isSought(*actor)) met = actor.Get();
            return met != nullptr;
        });
        return met;
    }
};

TEST_F(Shadow, LiesWhileItPretendsToBeDead) {
    SetOwnParty(42);
    Start(Data::Battle::Quest(87, {Wave({Uid, Uid, Uid}, 50)}, 0));
    const auto pretends = [this](const BattleActor& actor) {
        return view().stateId() == StateId::SelectCommand && !actor.isDead && actor.condition.isUniqueIdle();
    };
    // The actor is sought anew in each round, since KillAndResume unloads the scene that the
    // former one belonged to.
    for (const char* time : {"when it has fallen", "when the battle is resumed"}) {
        const BattleActor* actor = Meet(pretends);
        ASSERT_TRUE(actor) << time;
        EXPECT_EQ("PretendingDead", actor->condition.GetMotionName()) << time;
        KillAndResume();
    }
}

TEST_F(Shadow, IsSeenAsWhatCastIt) {
    SetOwnParty(50);
    Start(Data::Battle::Quest(88, {Wave({Uid, Uid, Uid}, 44)}, 0));
    const BattleActor* actor = Meet([](const BattleActor& each) { return each.modeIndex != 0; });
    ASSERT_TRUE(actor);
    play.Wait(0.1f);
    // The qualified call takes ActorProxy's own radius, even if BattleActor overrides it.
    EXPECT_GT(actor->ActorProxy::GetRadius(), 0.5f) << "the sentry is much wider";
}

TEST_F(Shadow, BecomesItselfAgain) {
    SetOwnParty(50);
    Start(Data::Battle::Quest(88, {Wave({Uid}, 44)}, 0));
    ASSERT_TRUE(Meet([this](const BattleActor&) { return view().stateId() == StateId::SelectCommand; }));
    BattleActor& actor = *view().direction->actorContainer->GetActorsOnField(TeamId::Enemy)[0];
    const float own = actor.ActorProxy::GetRadius();
    // Mode 1 must give another radius and mode 0 exactly the first one again. The frame between
    // setting and reading lets the actor take up the mode.
    for (int mode : {1, 0}) {
        actor.modeIndex = mode;
        play.Frame();
        EXPECT_EQ(mode == 0, actor.ActorProxy::GetRadius() == own) << mode;
    }
}

}  // namespace Orvane::Battle
