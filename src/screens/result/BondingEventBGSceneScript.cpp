/*
 * Switches on the canvas that belongs to an army and plays its waiting animation.
 */
#include "screens/result/BondingEventBGSceneScript.h"

#include "scenes/BondingEventBG.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::BondingEventBG;

SCENE_SCRIPT(BondingEventBGSceneScript);

void BondingEventBGSceneScript::SetupArmyBG(ArmyId armyId) {
    constexpr std::pair<ArmyId, uint64_t> Lands[] = {
        {ArmyId::Neutral, Canvas_Neutral}, {ArmyId::Law, Canvas_Law}, {ArmyId::Chaos, Canvas_Chaos}};
    for (const auto& [army, canvas] : Lands) {
        // The others go off in the same pass, and an army without an entry leaves none on.
        GetElement(canvas).SetActive(army == armyId);
        if (army == armyId) GetElement(canvas).PlayAnimation("Wait");
    }
}

}  // namespace Orvane
