/*
 * Moves an actor between two points in step with the frames of its animation, if wanted with a way
 * back, and keeps an actor's main target. Start stores both ways, and Update, called repeatedly,
 * places the actor by the current frame until it arrives. TryRestart then puts the way back in
 * place of the finished one.
 */
#include "battle_view/actors/ActorMove.h"

#include "battle_view/actors/BattleActor.h"
#include "battle_view/direction/BattleDirection.h"

namespace Orvane::Battle {

float ActorMove::MoveParameter::motionSpeed() const {
    // With a maxFrame of 30, a flameOnMove of 15 gives double speed; 0 leaves it at about 1. No
    // frames at all give 1 instead of a division by zero.
    const int frames = flameOnMove != 0 ? flameOnMove : int(maxFrame());
    return frames != 0 ? maxFrame() / float(frames) : 1;
}

bool ActorMove::Start(MoveParameter newParameter, MoveParameter newReturnParameter) {
    // A move under way is not disturbed; the caller learns from false that the new one was
    // dropped.
    if (isMoving) return false;
    parameter = std::move(newParameter);
    returnParameter = std::move(newReturnParameter);
    isMoving = true;
    return true;
}

float ActorMove::Easing(float t, float d, EaseType easeType) {
    constexpr float Pi = 3.14159265f;
    // Halfway, EaseIn1 gives 0.25, EaseOut1 0.75 and EaseInOut1 0.5.
    const float x = t / d;
    switch (easeType) {
        case EaseType::EaseIn1: return x * x;
        case EaseType::EaseOut1: return -x * (x - 2);
        case EaseType::EaseInOut1: return x < 0.5f ? 2 * x * x : -0.5f * ((2 * x - 1) * (2 * x - 3) - 1);
        case EaseType::EaseIn2: return 1 - std::cos(x * Pi / 2);
        case EaseType::EaseOut2: return std::sin(x * Pi / 2);
        case EaseType::EaseInOut2: return -0.5f * (std::cos(Pi * x) - 1);
        case EaseType::Linear: break;
    }
    return x;
}

void ActorMove::Update() {
    if (!isMoving) return;
    ActorAnimator* animator = actor.GetAnimator(false);
    if (animator && !animator->IsInState(parameter.animationName)) animator = nullptr;  // something else has come: it is there at once
    // Without a fitting animation both frames are -1, which skips the waiting and the easing
    // below.
    const float totalFrame = animator ? animator->GetTotalFrame() : -1;
    const float currentFrame = animator ? animator->GetCurrentFrame() : -1;
    if (totalFrame >= 0 && currentFrame < parameter.beginFrame) return;

    const Vector3 way = parameter.toVector - parameter.fromVector;
    if (totalFrame >= 0 && currentFrame < parameter.endFrame) {
        animator->speed = parameter.motionSpeed();
        const float covered = Easing(currentFrame - parameter.beginFrame, parameter.maxFrame(), parameter.easeType);
        // A way of no length counts as arrived at once.
        if (covered < 1 && way.Length() > 0) return actor.Move(parameter.fromVector + way * covered);
    }
    actor.Move(parameter.toVector);
    if (animator) animator->speed = 1;
    if (TryRestart(currentFrame, totalFrame)) return;
    if (BattleDirection* direction = BattleDirection::Instance(); direction && parameter.isReverse) direction->ResetRenderMode(actor);
    parameter = returnParameter = {};
    isMoving = false;
}

bool ActorMove::TryRestart(float currentFrame, float totalFrame) {
    if (!returnParameter.IsValid()) return false;
    // The way back needs an animation long enough for it and not yet past its end: at frame 25 of
    // 40, a return ending at 40 begins; at frame 40 it does not.
    const bool isInTime = returnParameter.endFrame <= totalFrame && currentFrame < totalFrame && currentFrame < returnParameter.endFrame;
    if (totalFrame >= 0 && !isInTime) return false;
    parameter = std::exchange(returnParameter, {});
    actor.fsm.currentState = ActorFsm::State::None;  // it strikes no more
    return true;
}

void ActorTarget::UpdateMainTarget() {
    // An empty list leaves both the target and the flag as they were.
    if (infoList.empty()) return;
    // The old target stays while it is still listed; otherwise the first entry takes over.
    isChangedMainTarget =
        std::none_of(infoList.begin(), infoList.end(), [&](const TargetInformation& info) { return info.actor == mainTarget; });
    if (isChangedMainTarget) mainTarget = infoList.front().actor;
}

}  // namespace Orvane::Battle
