// What lies behind the stories and productions after a battle: the land of a unit's army.
#pragma once

#include "data/Enumerations.h"
#include "ui/element/UISceneBase.h"

namespace Orvane {

class BondingEventBGSceneScript : public UISceneBase {
public:
    void SetupArmyBG(ArmyId armyId);  // none for those who belong to several
};

}  // namespace Orvane
