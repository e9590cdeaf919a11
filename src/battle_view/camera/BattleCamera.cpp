/*
 * Keeps one view, `now`, and puts it on the camera object. Each frame LateUpdate first lets Follow
 * blend `now` from `left` to `goal` while isFollowing is set, then lets the functions of the
 * container write their own view through ChangePosition. Most calls that choose a view go through
 * ResetCameraSettings first, which stops the following, the current function and the obstacle
 * control, so whatever a view needs must be switched on after it. The obstacle control is shared
 * too, and an actor that has locked it keeps it unchanged through such resets.
 */
#include "battle_view/camera/BattleCamera.h"

#include "battle/Mirror.h"
#include "battle/actors/Character.h"
#include "battle/actors/Morva.h"
#include "battle/actors/Team.h"
#include "battle_view/actors/ActorContainer.h"
#include "battle_view/camera/CameraSettings.h"
#include "battle_view/direction/BattleDirection.h"
#include "battle_view/graphics/BattleFieldPostEffect.h"
#include "battle_view/graphics/GraphicUtility.h"
#include "battle_view/graphics/SortingLayer.h"
#include "engine/World.h"
#include "engine/draw/Painter.h"
#include "engine/ui/Camera.h"

namespace Orvane::Battle {

namespace FocusTypeUtility {
// True also for focus types that are not listed, so a new one leaves the obstacles alone until it
// is added here. Effect, AttackerParty and Core, for example, take the default.
bool IgnoreObstacleControl(FocusType type) {
    switch (type) {
        case FocusType::Attacker:
        case FocusType::Target:
        case FocusType::AttackerNode:
        case FocusType::AttackerPartyHideOther:
        case FocusType::TargetPartyHideOther:
        case FocusType::AttackerHideOther:
        case FocusType::TargetHideOther: return false;
        default: return true;
    }
}
bool IsTargetedSelf(FocusType type) {
    return type == FocusType::Attacker || type == FocusType::AttackerNode || type == FocusType::AttackerHideOther;
}
}  // namespace FocusTypeUtility

BattleCamera::BattleCamera(std::string_view cameraTemplate) : cameraTemplate(cameraTemplate), settings(GetCameraSettings(cameraTemplate)) {}

// The camera hangs on Main and Main on Root, so that a shake or a clip can move Root while the
// view itself stays as it is on Main. The obstacle manager and the functions must exist before
// SetDefaultCamera, because its reset uses both.
void BattleCamera::OnCreate() {
    rootObject = &GetSceneObject()->AddChild("Root");
    SceneObject& object = rootObject->AddChild("Main");
    mapCamera = &object.Add<Camera>();
    mapCamera->orthographic = false;
    object.Add<BattleFieldPostEffect>();
    obstacleManager = std::make_unique<BattleObstacleManager>();
    functionContainer = std::make_unique<CameraFunctionContainer>(*this, *rootObject);
    // A view to begin with, without a Morva and for the smallest team setting used here;
    // ApplySettings replaces it.
    lineUpView = defaultView = ToView(settings.GetDefaultCameraTransform(false, false, CharacterSize::SizeS));
    mapCamera->fieldOfView = float(settings.GetFieldOfViewByBattleType(false, false));
    SetDefaultCamera();
    // SetDefaultCamera has just begun a blend. Setting it to its end and following for no time
    // puts the camera at the goal at once.
    blended = 1;
    Follow(0);
}

// Follow comes before the functions, so a function that sets a position has the last word in the
// frame. The projection is adjusted after both.
void BattleCamera::LateUpdate() {
    const float deltaTime = GetWorld().deltaTime;
    if (isFollowing) Follow(deltaTime);
    functionContainer->Update(deltaTime);
    GraphicUtility::ModifyProjection(*mapCamera, GraphicUtility::ProjectionMode::Battle);
}

// The first timeline camera that still exists and is active wins. If none is, the battle's own
// camera answers, even while the list is not empty.
Camera* BattleCamera::GetCurrentMapCamera() const {
    for (const auto& camera : timelineCameras)
        if (camera && camera->GetSceneObject()->IsActive()) return camera.Get();
    return mapCamera.Get();
}

// --- Where it is

void BattleCamera::Apply() {
    SceneObject& object = *mapCamera->GetSceneObject();
    const Quaternion rotation = Quaternion::FromEuler(now.rotation);
    // An unchanged view is not placed again.
    if (object.GetPlacement().position == now.position && object.GetPlacement().rotation == rotation) return;
    object.Place([&](Placement& place) { place.position = now.position, place.rotation = rotation; });
}

// Moves `now` on a smooth curve: after 0.075 s blended is 0.25 and t is 0.0625 * 2.5 = 0.156,
// after 0.15 s both are 0.5. Once blended is 1, `now` equals `goal` in every frame, so anything
// else that moves the camera has to clear isFollowing first.
void BattleCamera::Follow(float deltaTime) {
    constexpr float BlendTime = 0.3f;
    // The goal moves with the object. When nobody is followed any more it stays at the last place.
    if (followed) goal.position = followed->GetPosition() + followOffset;
    blended = std::min(1.f, blended + deltaTime / BlendTime);
    const float t = blended * blended * (3 - 2 * blended);
    // Angles are blended as plain numbers, so from 350 to 10 degrees the camera turns through 180
    // and not over 0.
    now = {Lerp(left.position, goal.position, t), Lerp(left.rotation, goal.rotation, t)};
    Apply();
}

// Sets the view at once. It leaves `goal` alone, so it lasts only while isFollowing is off.
void BattleCamera::ChangePosition(Vector3 position, Vector3 rotation) {
    // A height of 0 or less becomes 1, while 0.2 stays 0.2.
    if (position.y <= 0) position.y = 1;
    now = {position, rotation};
    Apply();
}

// Leaves `now` untouched, so the next view can start from where the camera stands. Obstacle
// control goes off only if no actor holds the lock.
void BattleCamera::ResetCameraSettings() {
    isFollowing = false;
    ControlObstacle(false, false);
    functionContainer->Reset();
    isFocusTypeChanged = false;
}

// --- The usual view

void BattleCamera::ApplySettings(bool newHasPlayerMorva, bool newHasEnemyMorva, CharacterSize newPlayerTeamSize,
                                 CharacterSize newEnemyTeamSize) {
    hasPlayerMorva = newHasPlayerMorva;
    hasEnemyMorva = newHasEnemyMorva;
    playerTeamSize = newPlayerTeamSize;
    enemyTeamSize = newEnemyTeamSize;
    // One view serves both teams, so the higher of the two sizes chooses it. lineUpView keeps it
    // for the time when defaultView is replaced.
    lineUpView = defaultView =
        ToView(settings.GetDefaultCameraTransform(hasPlayerMorva, hasEnemyMorva, std::max(playerTeamSize, enemyTeamSize)));
    mapCamera->fieldOfView = float(settings.GetFieldOfViewByBattleType(hasPlayerMorva, hasEnemyMorva));
    SetDefaultCamera();
    // A new line-up is shown without a blend: the next Follow lands on the goal.
    blended = 1;
}

// The other view is used only if exactly one side has a Morva and it is down. In every other case
// defaultView returns to lineUpView, which also drops a position set by ForceSetDefaultPosition.
// Without isChangedCamera the new view is only stored, and waits for the next return to it.
void BattleCamera::UpdateDefaultCamera(const ViewModel& viewModel, bool isChangedCamera) {
    const Team &player = viewModel.team(TeamId::Player), &enemy = viewModel.team(TeamId::Enemy);
    const auto isDown = [](const Team& team) { return team.morva && team.morva->isDown(); };
    const bool seesDownedMorva = player.hasMorva() != enemy.hasMorva() && (isDown(player) || isDown(enemy));
    defaultView = seesDownedMorva ? ToView(settings.morvaDownCamera) : lineUpView;
    if (isChangedCamera) SetDefaultCamera();
}

// Goes back from the present view within the blend time of Follow. isFollowing has to be set after
// the reset, which clears it.
void BattleCamera::SetDefaultCamera() {
    ResetCameraSettings();
    followed = nullptr;
    left = now;
    goal = defaultView;
    blended = 0;
    isFollowing = true;
}

// --- Others

void BattleCamera::SetFixCamera(Vector3 position, bool isAttackerMorva, FocusType focusType, PartyHideMode hidePartySide) {
    // The reset must come first, since it would switch off the obstacle control that is enabled
    // below.
    ResetCameraSettings();
    ChangePosition(position, settings.GetZoomCameraRotation(isAttackerMorva));
    // Which side is to be hidden makes no difference here, only whether one is.
    if (!FocusTypeUtility::IgnoreObstacleControl(focusType)) ControlObstacle(true, hidePartySide != PartyHideMode::None);
}

// ReturnToDefault is one of the types that ignore obstacles, so this view hides nobody by itself.
void BattleCamera::SetPlayerSideCamera() {
    SetFixCamera(GetPartyZoomPosition(false, playerTeamSize), hasPlayerMorva, FocusType::ReturnToDefault, PartyHideMode::None);
}
void BattleCamera::SetEnemySideCamera() {
    SetFixCamera(GetPartyZoomPosition(true, enemyTeamSize), hasEnemyMorva, FocusType::ReturnToDefault, PartyHideMode::None);
}
// The team that is not looked at is the one given to the alpha control. It comes second because
// the reset within SetPlayerSideCamera ends a team alpha control that is running.
void BattleCamera::SetPlayerSideCameraWithTeamAlphaControl() {
    SetPlayerSideCamera();
    EnableTeamAlphaControl(TeamId::Enemy);
}
void BattleCamera::SetEnemySideCameraWithTeamAlphaControl() {
    SetEnemySideCamera();
    EnableTeamAlphaControl(TeamId::Player);
}

// The offset is added to the position, but its rotation is taken as it is.
void BattleCamera::SetReverseRushCamera(Vector3 position) {
    ResetCameraSettings();
    const Resource::CameraTransform& offset = settings.reverseRushOffset;
    ChangePosition(position + offset.position, offset.rotation);
}

// Without a valid size the one from ApplySettings is used: the enemy's on the right, the player's
// otherwise.
Vector3 BattleCamera::GetPartyZoomPosition(bool isRight, CharacterSize size) const {
    const CharacterSize known = IsValid(size) ? size : isRight ? enemyTeamSize : playerTeamSize;
    return settings.GetPartyCameraTransform(hasPlayerMorva, hasEnemyMorva, known, isRight).position;
}
// An invalid size gives a zero offset, so a caller can add the result without asking.
Vector3 BattleCamera::GetCharacterZoomOffset(CharacterSize size) const {
    return IsValid(size) ? settings.GetCharacterOffset(size) : Vector3();
}
Vector3 BattleCamera::GetPartyZoomOffset(CharacterSize size) const { return IsValid(size) ? settings.GetPartyOffset(size) : Vector3(); }
Vector3 BattleCamera::GetTargetFootZoomOffset(CharacterSize size) const {
    return IsValid(size) ? settings.GetTargetFootOffset(size) : Vector3();
}

// --- Views that move

void BattleCamera::SetFollowCamera(SceneObject& track, bool isEnemySide, bool isAttackerMorva) {
    const Vector3 offset = TrackCamera::DefaultFollowOffset;
    SetFollowCameraWithFollowOffset(track, {isEnemySide ? -offset.x : offset.x, offset.y, offset.z}, isAttackerMorva);
}

// Does not go through ResetCameraSettings, so obstacle control stays as it was. ChangeFunction
// must come before SetTrack: if the track function is already the current one, stopping it clears
// the object that is followed. The movement itself is done by Follow, hence isFollowing.
void BattleCamera::SetFollowCameraWithFollowOffset(SceneObject& track, Vector3 newFollowOffset, bool isAttackerMorva) {
    functionContainer->ChangeFunction(functionContainer->track);
    goal.rotation = settings.GetZoomCameraRotation(isAttackerMorva);
    functionContainer->track.SetTrack(track, newFollowOffset);
    isFollowing = true;
}

// The actors are only stored here; the view changes with the next update of the functions.
void BattleCamera::SetAutoFitCamera(std::vector<Ref<BattleActor>> actors) {
    ResetCameraSettings();
    functionContainer->ChangeFunction(functionContainer->autoFit);
    functionContainer->autoFit.actors = std::move(actors);
    functionContainer->autoFit.SetEnabled(true);
}

// The way starts at `now`, which the reset has kept. The obstacle control that the reset ends is
// switched on again by the last leg, if the focus type wants it.
void BattleCamera::SetMoveCameraFromCurrentToEnd(Vector3 end, const ApproachMove& move, bool isAttackerMorva, FocusType focusType) {
    ResetCameraSettings();
    functionContainer->ChangeFunction(functionContainer->moveFromBeginToEnd);
    functionContainer->moveFromBeginToEnd.SetCurrentToEnd(end, settings.GetZoomCameraRotation(isAttackerMorva), move, focusType);
}

// The end is the default view as it is now. On arrival the function calls SetDefaultCamera, which
// takes over the following.
void BattleCamera::SetMoveCameraFromCurrentToDefault(const ApproachMove& move) {
    ResetCameraSettings();
    functionContainer->ChangeFunction(functionContainer->moveFromBeginToEnd);
    functionContainer->moveFromBeginToEnd.SetCurrentToDefault(defaultView.position, defaultView.rotation, move);
}

void BattleCamera::SetAnimationCamera(std::shared_ptr<const CameraClip> clip) {
    // This call is needed for its effect as well: it ends a running shake, which moves the same
    // root object as the clip.
    if (!functionContainer->CheckFunctionEnabled(functionContainer->animationCamera)) return;
    ResetCameraSettings();
    functionContainer->ChangeFunction(functionContainer->animationCamera);
    functionContainer->animationCamera.SetAnimationClip(std::move(clip));
}

// Does nothing while an animation clip plays. It leaves the current function running, as the shake
// is updated beside it.
void BattleCamera::Shake(std::string_view name, float oscillationDuration, float frequency, float amplitude, float blendInTime,
                         float blendOutTime) {
    if (functionContainer->CheckFunctionEnabled(functionContainer->shake))
        functionContainer->shake.SetShake(name, {oscillationDuration, frequency, amplitude, blendInTime, blendOutTime});
}

// --- A colour over the field

void BattleCamera::SetFade(Color beginColor, Color endColor, float fadeTime, FadePlaneSortingLayer sortingLayer,
                           std::vector<Ref<BattleActor>> excludeActors) {
    functionContainer->fade.SetFade({beginColor, endColor, fadeTime, int(sortingLayer), std::move(excludeActors)});
}

// An inactive plane stays but becomes fully transparent. The layers stand in the order of
// FadePlaneSortingLayer, and `at` throws for a number outside them.
void BattleCamera::SetFadePlane(bool active, Color color, FadePlaneSortingLayer sortingLayer, bool setRadius) {
    static constexpr std::array layers{SortingLayer::Default, SortingLayer::BattleOrtho, SortingLayer::HitEffect};
    Camera::Veil& veil = mapCamera->veil;
    veil.color = active ? color : Color{0, 0, 0, 0};
    veil.layer = layers.at(size_t(sortingLayer));
    if (setRadius) veil.look = nullptr;
}

// The flag tells a running fade to keep the look set here. The next SetFade clears it.
void BattleCamera::SetBlackHole(Vector3 center, float radius, float blur) {
    functionContainer->fade.blackHole = true;
    mapCamera->veil.look = std::make_shared<Look>(Look{"Hole", {{"circle", {center.x, center.y, radius, blur}}}, nullptr});
}

// --- Who stands in the way

static bool IsVG2Battle() {
    const BattleDirection* direction = BattleDirection::Instance();
    return direction && std::ranges::any_of(direction->actorContainer->GetActorsOnField(TeamId::Enemy), [](const auto& actor) {
               return actor && actor->character && actor->character->data && actor->character->data->IsVorgathSecond();
           });
}

// While an actor holds the lock this does nothing at all, neither on nor off. Hiding the other
// side goes before the special strategy of IsVG2Battle. Switching off also ends a team alpha
// control.
void BattleCamera::ControlObstacle(bool isEnabled, bool hideAnotherSide) {
    using enum BattleObstacleManager::Strategy;
    if (obstacleControlLocker) return;
    const auto strategy = hideAnotherSide ? ColorClearAnotherSide : IsVG2Battle() ? ColorClearVG2 : ColorClear;
    if (isEnabled) return obstacleManager->EnableObstacleControl(strategy);
    obstacleManager->DisableObstacleControl(strategy);
    if (isTeamAlphaControlled) DisableTeamAlphaControl();
}

// The first actor to lock keeps the lock: a second one is ignored, and only the holder can release
// it. Releasing does not switch the obstacle control off.
void BattleCamera::LockObstacleControl(bool isEnabled, BattleActor* locker) {
    if (isEnabled && !obstacleControlLocker) obstacleControlLocker = locker;
    else if (!isEnabled && obstacleControlLocker == locker) obstacleControlLocker = nullptr;
}

void BattleCamera::ForceUnlockObstacleControl() {
    if (!obstacleControlLocker) return;
    // The lock must be cleared first, or ControlObstacle would return without doing anything.
    obstacleControlLocker = nullptr;
    ControlObstacle(false, false);
}

// Works regardless of the lock. The team is set before the strategy that uses it is enabled.
void BattleCamera::EnableTeamAlphaControl(TeamId teamId) {
    obstacleManager->SetTeamAlphaParameter(teamId);
    obstacleManager->EnableObstacleControl(BattleObstacleManager::Strategy::ColorClearTeam);
    isTeamAlphaControlled = true;
}

void BattleCamera::DisableTeamAlphaControl() {
    obstacleManager->DisableObstacleControl(BattleObstacleManager::Strategy::ColorClearTeam);
    obstacleManager->SetTeamAlphaParameter(TeamId::None);
    isTeamAlphaControlled = false;
}

// --- Asked by everyone

BattleCamera& AddBattleCamera(SceneObject& stage, std::string_view cameraTemplate) {
    return stage.AddChild("Camera").Add<BattleCamera>(cameraTemplate);
}

// Gives null while there is no battle direction or it has no camera, so callers have to check.
Camera* GetActorCamera() {
    const BattleDirection* direction = BattleDirection::Instance();
    return direction && direction->camera ? direction->camera->GetCurrentMapCamera() : nullptr;
}

// Asks whether timeline cameras are registered, not whether one of them is active.
bool IsTimelineCamera() {
    const BattleDirection* direction = BattleDirection::Instance();
    return direction && direction->camera && direction->camera->IsTimelineCamera();
}

}  // namespace Orvane::Battle
