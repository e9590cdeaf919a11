// Carries an actor along a straight line while one of its motions plays, in step with that motion's frames.
#pragma once

#include "battle_view/direction/DirectionParameters.h"

namespace Orvane::Battle {

class ActorMove {
public:
    explicit ActorMove(BattleActor& actor) : actor(actor) {}
    enum class EaseType { Linear, EaseIn1, EaseOut1, EaseInOut1, EaseIn2, EaseOut2, EaseInOut2 };

    struct MoveParameter {
        std::string animationName;  // "": no move
        bool isReverse = false;     // back to the actor's own place
        Vector3 toVector, fromVector;
        float beginFrame = 0, endFrame = 0;
        int flameOnMove = 0;  // how many frames it shall take; 0: as many as the motion has for it
        EaseType easeType = EaseType::Linear;

        bool IsValid() const { return !animationName.empty(); }
        float maxFrame() const { return endFrame - beginFrame; }
        float motionSpeed() const;
    };

    bool isMoving = false;

    // False: it still moves. The way back, if any, begins by itself when the way out has ended.
    bool Start(MoveParameter newParameter, MoveParameter newReturnParameter);
    bool Start(MoveParameter newParameter) { return Start(std::move(newParameter), MoveParameter()); }
    void Update();
    static float Easing(float t, float d, EaseType easeType);

private:
    bool TryRestart(float currentFrame, float totalFrame);

    BattleActor& actor;
    MoveParameter parameter, returnParameter;
};

// Whom an actor's action aims at.
class ActorTarget {
public:
    Ref<BattleActor> mainTarget;
    std::vector<TargetInformation> infoList;  // of the blow that comes next
    Actors directionTargets, hitTargets;      // of the whole command
    bool isChangedMainTarget = false;

    void UpdateMainTarget();  // stays who is still among those of the blow
    void Clear() { *this = {}; }
};

}  // namespace Orvane::Battle
