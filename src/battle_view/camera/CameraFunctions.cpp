/*
 * Each function computes its part of the picture from the time that has passed, and the container
 * decides which of them run. The group view and the move write the view through ChangePosition,
 * tracking only tells the camera whom to follow, and the shake and the clip move the root object
 * above it. Since those two share the root, CheckFunctionEnabled keeps them from running together.
 * A function has to be made the current one with ChangeFunction before it is started, because
 * ChangeFunction stops the one before, even if it is the same.
 */
#include "battle_view/camera/CameraFunctions.h"

#include "battle_view/actors/ActorContainer.h"
#include "battle_view/camera/BattleCamera.h"
#include "battle_view/camera/CameraSettings.h"
#include "battle_view/direction/BattleDirection.h"
#include "battle_view/effects/EffectPlayer.h"
#include "engine/ui/Camera.h"
#include "engine/ui/Graphics.h"

namespace Orvane::Battle {

// --- A group in the picture

void AutoFitCamera::Update(float) {
    // Without actors the view stays as it is.
    if (actors.empty()) return;
    constexpr float Margin = 0.5f;
    struct Extent {
        float x = 0, z = 0, width = 0;
    };
    // Both are set by the first actor, so they hold a value after the loop.
    std::optional<Extent> least, most;
    for (const auto& actor : actors) {
        Extent extent;  // who is gone counts as the field's origin
        if (actor) {
            const Vector3 place = actor->GetSceneObject()->GetPosition();
            extent = {place.x, place.z, actor->ActorProxy::GetRadius() + Margin};
        }
        // Edges are compared, not centres: an actor at x 3 with width 2 reaches 5 and goes beyond
        // one at x 4 with width 0.5.
        if (!least || extent.x - extent.width < least->x - least->width) least = extent;
        if (!most || extent.x + extent.width > most->x + most->width) most = extent;
    }
    // Where the lines from both outermost points along the picture's edges meet.
    const Vector2 screen = GetScreen(camera.GetWorld()).size;
    // How far the camera must stand back for each unit to the side. The field of view is vertical,
    // so the picture's width to height is divided out: 90 degrees on a square picture give 1.
    const float slope = 1 / std::tan(camera.mainCamera().fieldOfView * Degree / 2) / (screen.x / screen.y);
    const float a = most->x + most->width, b = least->x - least->width;
    // Solves z = most.z + slope * (a - x) and z = least.z + slope * (x - b) for the camera's
    // place. With a = 4, b = -4, both depths 0 and slope 2, x is 0 and z is 8.
    const float x = (a + b + (most->z - least->z) / slope) / 2, z = most->z + slope * (a - x);
    // The nearer it is, the lower.
    constexpr float NearHeight = 2.2f, NearDepth = 26;
    const Vector3 usual = camera.GetDefaultVCPosition();
    // A straight line from 2.2 at depth 26 to the usual height at the usual depth. If the usual
    // view had height 4.2 at depth 36, depth 31 would give 3.2.
    const float height = NearHeight + (usual.y - NearHeight) * (z - NearDepth) / (usual.z - NearDepth);
    camera.ChangePosition({x, height, z}, {8, 180, 0});
}

// --- From here to there

// The first and the last leg have lengths of their own. On a shorter way the last one takes what is left, so that the
// camera never swings back.
void MoveFromBeginToEndCamera::SetLegs(Vector3 end, Vector3 rotationEnd, const ApproachMove& move) {
    // Gives the four points between the three legs. With approach lengths 2 and 3, a way of 10 is
    // cut at 2 and 7; a way of 4 is cut at 2 and 2, so the leap covers nothing. A way of length 0
    // gets no direction, which avoids a division by zero.
    const auto split = [&](Vector3 from, Vector3 to) {
        const float length = (to - from).Length(), first = std::min(move.fromApproachLength, length),
                    last = std::min(move.toApproachLength, length - first);
        const Vector3 way = length > 0 ? (to - from) * (1 / length) : Vector3();
        return std::array{from, from + way * first, to - way * last, to};
    };
    // The turn is cut with the same lengths, read as degrees.
    const auto places = split(camera.GetPosition(), end), turns = split(camera.GetRotation(), rotationEnd);
    // Of continuousTime only zero or not zero counts: the leap takes either no time or
    // ContinuousTime.
    const std::array times{move.fromApproachTime, move.continuousTime == 0 ? 0 : ContinuousTime, move.toApproachTime};
    for (size_t i = 0; i < LegNum; ++i) legs[i] = {places[i], places[i + 1], turns[i], turns[i + 1], times[i]};
    currentLeg = 0;
    currentTime = 0;
    SetEnabled(true);
}

void MoveFromBeginToEndCamera::SetCurrentToEnd(Vector3 end, Vector3 rotationEnd, const ApproachMove& move, FocusType newFocusType) {
    returnToDefault = false;
    focusType = newFocusType;
    SetLegs(end, rotationEnd, move);
}

// ReturnToDefault makes Update leave the obstacles alone at the end.
void MoveFromBeginToEndCamera::SetCurrentToDefault(Vector3 end, Vector3 rotationEnd, const ApproachMove& move) {
    returnToDefault = true;
    focusType = FocusType::ReturnToDefault;
    SetLegs(end, rotationEnd, move);
}

// Runs one timed leg per frame, but passes through legs without time in the same frame, so a leap
// of no time is never seen as a stop. Time left over when a leg ends is dropped, and the next leg
// starts from 0.
void MoveFromBeginToEndCamera::Update(float deltaTime) {
    while (currentLeg < LegNum) {
        // Refers to the leg of this round, so the position below is still its end after currentLeg
        // has moved on.
        const Leg& leg = legs[currentLeg];
        currentTime += deltaTime;
        const bool isSkipped = leg.time <= 0;
        const float rate = isSkipped ? 1 : std::min(currentTime / leg.time, 1.f);
        if (rate >= 1) {
            currentTime = 0;
            ++currentLeg;
        }
        camera.ChangePosition(Lerp(leg.begin, leg.end, rate), Lerp(leg.rotationBegin, leg.rotationEnd, rate));
        if (!isSkipped) break;
    }
    const bool isLastLeg = currentLeg + 1 >= LegNum;
    if (currentLeg == LegNum) {
        // If the camera does not return to the default, it stays at the end, because nothing
        // follows any more.
        SetEnabled(false);
        if (returnToDefault) camera.SetDefaultCamera();
    }
    // Called in each frame from the moment the last leg is next, so obstacles are handled before
    // the camera arrives.
    if (isLastLeg && !FocusTypeUtility::IgnoreObstacleControl(focusType)) camera.ControlObstacle(!returnToDefault, false);
}

// --- After somebody

void TrackCamera::SetTrack(SceneObject& track, Vector3 followOffset) {
    // The camera's own Follow reads these, which is why Update has nothing to do.
    camera.followed = &track;
    camera.followOffset = followOffset;
    camera.blended = 1;  // it is there at once
    SetEnabled(true);
}

// However the tracking ends, the camera must let go of the object. The goal keeps its last
// position.
void TrackCamera::SetEnabled(bool isEnabled) {
    CameraFunction::SetEnabled(isEnabled);
    if (!isEnabled) camera.followed = nullptr;
}

// --- A colour over the field

void FadeCamera::SetFade(Fade newFade) {
    fade = std::move(newFade);
    // Cleared before Update(0), so that a new fade removes the look of an earlier hole.
    blackHole = false;
    if (fade.time <= 0) return;
    controlTime = fade.time;
    SetEnabled(true);
    Update(0);  // it is there in this frame
}

// controlTime counts down: with a time of 2, after 0.5 s it is 1.5 and the colour is a quarter of
// the way. At 0 or below the end colour is taken exactly.
void FadeCamera::Update(float deltaTime) {
    controlTime -= deltaTime;
    const Color color = Lerp(fade.begin, fade.end, controlTime <= 0 ? 1 : Clamp01(1 - controlTime / fade.time));
    // Decides for the veil, the actors and the effects alike. A fade that ends in a visible colour
    // therefore leaves all three as they are when it stops.
    const bool isVisible = color.a > 0.001f;
    camera.SetFadePlane(isVisible, color, BattleCamera::FadePlaneSortingLayer(fade.sortingLayer), !blackHole);
    for (const auto& actor : fade.excludeActors)
        if (actor) actor->SetRenderMode(isVisible ? ActorRenderMode::ExcludeFromFade : ActorRenderMode::ExcludeFromFadeEnd);
    // Effects of actors that are not excluded go to the Default layer while the veil is visible,
    // and back to Effect when it is not.
    if (const BattleDirection* direction = BattleDirection::Instance())
        for (TeamId team : {TeamId::Player, TeamId::Enemy})
            for (const auto& actor : direction->actorContainer->GetActorsOnField(team))
                if (actor && std::ranges::find(fade.excludeActors, actor) == fade.excludeActors.end())
                    actor->effectPlayer->SetSortingLayer(isVisible ? "Default" : "Effect");
    if (controlTime <= 0) SetEnabled(false);
}

// --- What shakes it

static bool AreSame(Vector3 a, Vector3 b) { return (a - b).Length() < 1e-5f; }

void ShakeCamera::Initialize() {
    timeElapsed = 0;
    if (root) root->SetLocalPosition({});
}

// Needs the x, y and z curves, so it may be called only once SetShake has found some.
Vector3 ShakeCamera::GetShakePosition(float time) const {
    return Vector3(curves[0].Evaluate(time), curves[1].Evaluate(time), curves[2].Evaluate(time)) * shake.amplitude;
}

void ShakeCamera::SetShake(std::string_view name, const Shake& newShake) {
    // Ends a shake that is running, so the new one starts at time 0 with the root at its origin. A
    // name without curves thus leaves the camera still.
    SetEnabled(false);
    shake = newShake;
    curves = GetCameraShakes().GetCurves(name);
    if (curves.empty()) return;
    // Curves that begin at rest need no blending in, and those that end at rest none out.
    isBlendIn = !AreSame(GetShakePosition(0), {});
    isBlendOut = !AreSame(GetShakePosition(shake.oscillationDuration), {});
    SetEnabled(true);
}

void ShakeCamera::SetEnabled(bool isEnabled) {
    CameraFunction::SetEnabled(isEnabled);
    if (!isEnabled) Initialize();
}

void ShakeCamera::Update(float deltaTime) {
    // While blending out the curves are no longer read; what is left of the last position is
    // scaled down in each frame. With a duration of 1 and a blend of 0.2, the factor at 0.9 is
    // 0.5.
    const float time = timeElapsed, blendOutBegin = shake.oscillationDuration - shake.blendOutTime;
    // Stopping also puts the root back to its origin.
    if (time > shake.oscillationDuration || !root) return SetEnabled(false);
    if (isBlendIn && time < shake.blendInTime) root->SetLocalPosition(root->GetLocalPosition() * (time / shake.blendInTime));
    else if (isBlendOut && time > blendOutBegin)
        root->SetLocalPosition(root->GetLocalPosition() * (1 - (time - blendOutBegin) / shake.blendOutTime));
    else root->SetLocalPosition(GetShakePosition(time * shake.frequency));
    timeElapsed += deltaTime;
}

void AnimationCamera::SetAnimationClip(std::shared_ptr<const CameraClip> newClip) {
    clip = std::move(newClip);
    time = 0;
    if (clip) SetEnabled(true);
}

// Stopping drops the clip and puts the root back, so the camera returns to its plain view.
void AnimationCamera::SetEnabled(bool isEnabled) {
    CameraFunction::SetEnabled(isEnabled);
    if (isEnabled || !root) return;
    clip = nullptr;
    root->Place([](Placement& place) { place.position = {}, place.rotation = {}; });
}

// Has no end of its own: it runs until the container stops it. The clip is read without a check,
// since only SetAnimationClip starts this, and only with a clip.
void AnimationCamera::Update(float deltaTime) {
    time += deltaTime;
    const auto at = [&](const std::array<Curve, 3>& curves) {
        return Vector3(curves[0].Evaluate(time), curves[1].Evaluate(time), curves[2].Evaluate(time));
    };
    root->Place([&](Placement& place) {
        place.position = at(clip->position);
        place.rotation = Quaternion::FromEuler(at(clip->rotation));
    });
}

// --- All of them

CameraFunctionContainer::CameraFunctionContainer(BattleCamera& camera, SceneObject& root)
    : autoFit(camera), moveFromBeginToEnd(camera), track(camera), fade(camera), shake(camera, root), animationCamera(camera, root) {}

// Only makes the function the current one; it plays once its own setter has enabled it.
void CameraFunctionContainer::ChangeFunction(CameraFunction& function) {
    Reset();
    currentCameraFunction = &function;
}

// Shake and fade go on, unless one of them has been made the current one.
void CameraFunctionContainer::Reset() {
    if (currentCameraFunction) currentCameraFunction->SetEnabled(false);
}

// The current function may stop itself or reset the container during its update, as the pointer
// stays and only isPlaying changes.
void CameraFunctionContainer::Update(float deltaTime) {
    if (IsPlaying()) currentCameraFunction->Update(deltaTime);
    if (shake.isPlaying) shake.Update(deltaTime);
    if (fade.isPlaying) fade.Update(deltaTime);
}

// More than a question: for any function other than the shake it ends a running shake and says
// yes.
bool CameraFunctionContainer::CheckFunctionEnabled(const CameraFunction& function) {
    if (&function == &shake) return !animationCamera.isPlaying;
    if (shake.isPlaying) shake.SetEnabled(false);
    return true;
}

}  // namespace Orvane::Battle
