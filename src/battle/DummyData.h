// A player and a battle that a developer wrote down, in place of the game server's. The settings name the files:
//     ./run --set dummy_player=sample/debug/Player.json --set dummy_battle=sample/debug/Quest.json
//
// The player is a reply to the login. A battle has the server's records too: `own_party` or `own_morva`, and
// against it `battle_wave`, `enemy_party` or `enemy_morva`. Or it is one that a device has saved: whoever reports
// a fault can hand in the file, and the battle goes on from there.
#pragma once

#include "engine/Std.h"

namespace Orvane::BattleSave {
class Battle;
}
namespace Orvane::Data {
class Battle;
}

namespace Orvane::DummyData {

void ApplyPlayer();  // nothing without the setting
std::shared_ptr<BattleSave::Battle> CreateBattle();  // none without the setting
// One that ships with the client, such as the tutorial's. Its own party is the player's until the battle is over.
std::shared_ptr<Data::Battle> ReadBattle(const std::string& path);

}  // namespace Orvane::DummyData
