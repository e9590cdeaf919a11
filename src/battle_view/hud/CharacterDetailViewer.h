// Opens what there is to know about one who fights, over the battle.
#pragma once

#include "battle_view/hud/BattleUISceneScript.h"

namespace Orvane::Battle::UI {

void ShowCharacterDetail(BattleUISceneScript& screen, Character& character);

}  // namespace Orvane::Battle::UI
