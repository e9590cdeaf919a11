// The battle on the screen, for the tutorial to look at and to change.
#pragma once

namespace Orvane {

class BattleSceneScript;

namespace Tutorial {

BattleSceneScript* FindBattle();  // none before it has begun

}  // namespace Tutorial
}  // namespace Orvane
