// A restless player among the Zenbel.
#include "RestlessPlayer.h"

#include "core/Global.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/LocalData.h"
#include "sample/Player.h"
#include "screens/zenbel/ZenbelStrengthenSceneScript.h"
#include "tables/Accessor.h"
#include "tables/Item.h"
#include "tables/Scenes.h"

using namespace Orvane;

namespace {

// Puts a restless player on the strengthening screen of one Zenbel. Kits, candy and level 25 are
// arranged on the server before ComesHome, so that they are there when the player enters, and the
// local data must be filled before the screen is given its Zenbel from it.
TEST_F(RestlessPlayer, RaisesZenbel) {
    ForSeeds(3, 60, [this](uint32_t seed) {
        PlayRound(seed, [this] {
            play->server.furnish = [](Sample::Player& player, Sample::Gains& gains) {
                for (const ITEMZENBELABILITYKIT& kit : Accessor::ItemZenbelAbilityKit) player.Give(kit.uid, 2, gains);
                player.Give(ITEMSPECIAL::ZenbelCandyHalf, 20, gains);
                for (NwoZenbel& zenbel : player.state.zenbel_list) zenbel.level = 25;
            };
            EXPECT_TRUE(ComesHome()) << Story();
            Global::transitionController().ChangeSceneForBackToCurrent(SCENES::ZenbelStrengthen, [] {
                // The screen does not choose a Zenbel here but is handed number 1. The search may
                // find no such screen, and then nothing is set.
                auto* screen = Global::sceneController().FindSceneBase<ZenbelStrengthenSceneScript>(SCENES::ZenbelStrengthen);
                if (screen) screen->zenbel = Global::localData().GetOwnZenbel(1);
            });
            Wait(2);
        });
    });
}

}  // namespace
