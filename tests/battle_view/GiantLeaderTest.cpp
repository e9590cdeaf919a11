/*
 * Starts a raid against a giant, watches until its leader's figure can be seen, and checks that
 * the canvas it lies on has an order above 0.
 */
#include "ShownBattle.h"

#include "core/SceneController.h"
#include "engine/ui/Graphics.h"
#include "scenes/ActiveCharacter.h"
#include "screens/common/ActiveCharacterSceneScript.h"
#include "tables/Scenes.h"

namespace Orvane::Battle {

// The field would cover it where it stands on other screens.
TEST_F(ShownBattle, WhoeverLeadsAGiantIsSeenBeforeItActs) {
    SetOwnParty(20);
    Start(Data::Battle::Raid(83, Giant(50001600, 100)));
    const SceneObject* leader = nullptr;
    Watch([&] {
        // The scene may not be loaded yet. Until it is, leader stays null and the watch goes on.
        const auto* figures = Global::sceneController().FindSceneBase<ActiveCharacterSceneScript>(SCENES::ActiveCharacter);
        leader = figures ? figures->GetObject(UIElement::ActiveCharacter::Btn_uiComActiveCharacter01_characterR2Set) : nullptr;
        return leader && leader->IsActive();
    });
    ASSERT_TRUE(IsFighting() && leader) << Visited();
    EXPECT_LT(0, leader->GetAbove<Canvas>()->order);
}

}  // namespace Orvane::Battle
