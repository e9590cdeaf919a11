#include "battle_view/camera/BattleCamera.h"

#include "engine/Log.h"

namespace Orvane::Battle {

void BattleObstacleManager::SetParameter(BattleActor*) {}
void BattleObstacleManager::EnableObstacleControl(Strategy) { Pending("darkens who does not take part"); }
void BattleObstacleManager::DisableObstacleControl(Strategy) {}

void BattleCamera::ApplySettings(bool, bool, Data::CharacterSize, Data::CharacterSize) { Pending("looks from where all can be seen"); }
void BattleCamera::UpdateDefaultCamera(const ViewModel&, bool) {}
void BattleCamera::LockObstacleControl(bool, BattleActor*) {}
void BattleCamera::ControlObstacle(bool, bool) {}
void BattleCamera::ForceUnlockObstacleControl() {}

}  // namespace Orvane::Battle
