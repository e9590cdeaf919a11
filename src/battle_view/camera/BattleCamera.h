// The battle's camera: where everyone looks from, and what is done about those who stand in the way.
#pragma once

#include "battle/Types.h"
#include "data/Character.h"
#include "engine/SceneObject.h"

namespace Orvane::Battle {

class BattleActor;

class BattleObstacleManager {
public:
    enum class Strategy { ColorDarken, ColorClear, ColorClearTeam, ColorClearVG2, ColorClearAnotherSide, Invisible, Avoidance, AvoidanceForFriendSide };
    void SetParameter(BattleActor* attacker);
    void EnableObstacleControl(Strategy strategy);
    void DisableObstacleControl(Strategy strategy);
};

class BattleCamera : public Component {
public:
    std::unique_ptr<BattleObstacleManager> obstacleManager = std::make_unique<BattleObstacleManager>();

    void ApplySettings(bool hasPlayerMorva, bool hasEnemyMorva, Data::CharacterSize playerTeamSize, Data::CharacterSize enemyTeamSize);
    void UpdateDefaultCamera(const ViewModel& viewModel, bool isChangedCamera);
    void LockObstacleControl(bool isEnabled, BattleActor* locker);
    void ControlObstacle(bool isEnabled, bool hideAnotherSide);
    void ForceUnlockObstacleControl();
    bool IsFunctionPlaying() const { return false; }  // it moves
};

}  // namespace Orvane::Battle
