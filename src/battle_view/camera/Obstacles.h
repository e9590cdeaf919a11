// Who stands between the camera and what it shows: they are darkened, fade, hide or step aside until the view has passed.
#pragma once

#include "data/BattleEnumerations.h"
#include "engine/Object.h"

namespace Orvane::Battle {

class BattleActor;

class BattleObstacleManager {
public:
    enum class Strategy {
        ColorDarken,
        ColorClear,
        ColorClearTeam,
        ColorClearVG2,
        ColorClearAnotherSide,
        Invisible,
        Avoidance,
        AvoidanceForFriendSide
    };

    void SetParameter(BattleActor* attacker);  // whom the camera is about to look at, and whom it attacks
    void SetTeamAlphaParameter(TeamId newTeamId) { teamId = newTeamId; }
    void EnableObstacleControl(Strategy strategy);
    void DisableObstacleControl(Strategy strategy);

private:
    using Actors = std::vector<Ref<BattleActor>>;
    Actors FindObstacles(Strategy strategy) const;
    Actors FindOnFarSide(bool isVG2) const;
    Actors FindOnMeleeAttack() const;
    Actors FindAmongFriends() const;
    BattleActor* GetTarget() const;

    Ref<BattleActor> attacker;
    Actors targets;
    Ref<BattleActor> bystander;  // is darkened, though it is a target
    bool isSingleTarget = false;
    TeamId teamId = TeamId::None;
};

}  // namespace Orvane::Battle
