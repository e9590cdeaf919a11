#include "battle_view/hud/CharacterDetailViewer.h"

#include "engine/Log.h"

namespace Orvane::Battle::UI {

void ShowCharacterDetail(BattleUISceneScript&, Character&) { Pending("shows the details of one who fights"); }

}  // namespace Orvane::Battle::UI
