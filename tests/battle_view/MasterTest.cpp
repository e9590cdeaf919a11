// What only few can do is seen in its own light.
#include "ShownBattle.h"

#include "battle_view/actors/ActorContainer.h"
#include "battle_view/camera/BattleCamera.h"
#include "battle_view/direction/BattleDirection.h"
#include "engine/ui/Camera.h"

namespace Orvane::Battle {

TEST_F(ShownBattle, TheFieldDarkensAroundAMasterAndIsBrightAgain) {
    SetOwnParty(50);
    Start(Data::Battle::Quest(89, {Wave({30000700, 30000700, 30000700}, 50)}, 0));
    // Reaches the camera through the direction, so it may be called only while the battle is
    // shown.
    const auto veil = [this] { return view().direction->camera->mainCamera().veil.color.a; };
    const auto isMasterBright = [](const auto& actor) {
        return actor && actor->fsm.GetStateName() == "Gather" && actor->GetActor()->IsBeforeVeil();
    };
    // Waits for one moment at which all three hold: a command runs, the veil is above 0.4, and a
    // gathering player actor is drawn before it.
    Watch([&] {
        return view().stateId() == StateId::RunCommand && veil() > 0.4f &&
               std::ranges::any_of(view().direction->actorContainer->GetActorsOnField(TeamId::Player), isMasterBright);
    });
    // Watch also returns when the fight is over, so this tells a moment that was found from one
    // that never came.
    ASSERT_TRUE(IsFighting());
    Watch([&] { return view().stateId() == StateId::SelectCommand; });
    ASSERT_TRUE(IsFighting());
    // Exactly zero: a veil still fading when commands can be chosen again fails.
    EXPECT_EQ(0, veil());
}

}  // namespace Orvane::Battle
