// The battle's camera: from where everyone looks, who is drawn before a veil, and what is done about those who stand in
// the way. It follows the usual view, or somebody, by itself; or one of its functions moves it.
#pragma once

#include "battle/Types.h"
#include "battle_view/camera/CameraFunctions.h"
#include "battle_view/camera/Obstacles.h"
#include "data/Character.h"
#include "engine/SceneObject.h"

namespace Orvane {
class Camera;
}

namespace Orvane::Battle {

class BattleActor;

// What a view is about.
enum class FocusType {
    Attacker,
    Effect,
    Target,
    AttackerParty,
    TargetParty,
    ReturnToDefault,
    AttackerNode,
    Core,
    AttackerPartyHideOther,
    TargetPartyHideOther,
    AttackerHideOther,
    TargetHideOther,
};
namespace FocusTypeUtility {
bool IgnoreObstacleControl(FocusType type);
bool IsTargetedSelf(FocusType type);
}  // namespace FocusTypeUtility

class BattleCamera : public Component {
public:
    explicit BattleCamera(std::string_view cameraTemplate);
    const std::string cameraTemplate;  // of a special battle; empty: the usual one
    using CharacterSize = Data::CharacterSize;
    enum class PartyHideMode { None, PlayerSide, EnemySide };
    enum class FadePlaneSortingLayer { Default, BattleOrtho, HitEffect };

    std::unique_ptr<BattleObstacleManager> obstacleManager;
    std::unique_ptr<CameraFunctionContainer> functionContainer;
    std::vector<Ref<Camera>> timelineCameras;  // while a timeline shows its own pictures
    bool isFocusTypeChanged = false;
    bool IsFunctionPlaying() const { return functionContainer->IsPlaying(); }  // it moves

    Camera& mainCamera() const { return *mapCamera; }
    Camera* GetCurrentMapCamera() const;
    bool IsTimelineCamera() const { return !timelineCameras.empty(); }
    void SetActive(bool isActive) { GetSceneObject()->SetActive(isActive); }

    // --- The usual view.
    void ApplySettings(bool hasPlayerMorva, bool hasEnemyMorva, CharacterSize playerTeamSize, CharacterSize enemyTeamSize);
    void UpdateDefaultCamera(const ViewModel& viewModel, bool isChangedCamera);  // a giant that is down is seen from elsewhere
    void SetDefaultCamera();
    Vector3 GetDefaultVCPosition() const { return defaultView.position; }
    void ForceSetDefaultPosition(Vector3 position) { defaultView.position = position; }

    // --- Others. Rotations are degrees.
    void ChangePosition(Vector3 position, Vector3 rotation);
    Vector3 GetPosition() const { return now.position; }
    Vector3 GetRotation() const { return now.rotation; }
    void SetFixCamera(Vector3 position, bool isAttackerMorva, FocusType focusType, PartyHideMode hidePartySide);
    void SetPlayerSideCamera();
    void SetEnemySideCamera();
    void SetPlayerSideCameraWithTeamAlphaControl();
    void SetEnemySideCameraWithTeamAlphaControl();
    void SetReverseRushCamera(Vector3 position);
    Vector3 GetPartyZoomPosition(bool isRight, CharacterSize size) const;
    Vector3 GetCharacterZoomOffset(CharacterSize size) const;  // none without a size
    Vector3 GetPartyZoomOffset(CharacterSize size) const;
    Vector3 GetTargetFootZoomOffset(CharacterSize targetSize) const;

    // --- Views that move.
    void SetFollowCamera(SceneObject& track, bool isEnemySide, bool isAttackerMorva);
    void SetFollowCameraWithFollowOffset(SceneObject& track, Vector3 followOffset, bool isAttackerMorva);
    void SetAutoFitCamera(std::vector<Ref<BattleActor>> actors);
    void SetMoveCameraFromCurrentToEnd(Vector3 end, const ApproachMove& move, bool isAttackerMorva, FocusType focusType);
    void SetMoveCameraFromCurrentToDefault(const ApproachMove& move);
    void SetAnimationCamera(std::shared_ptr<const CameraClip> clip);
    void Shake(std::string_view name, float oscillationDuration, float frequency = 1, float amplitude = 1, float blendInTime = 0,
               float blendOutTime = 0);

    // --- A colour over the field, with those who matter before it.
    void SetFade(Color beginColor, Color endColor, float fadeTime, FadePlaneSortingLayer sortingLayer,
                 std::vector<Ref<BattleActor>> excludeActors);
    void SetFadePlane(bool active, Color color, FadePlaneSortingLayer sortingLayer, bool setRadius);
    void SetBlackHole(Vector3 center, float radius, float blur);  // in heights of the picture, from its middle

    // --- Who stands in the way. An actor may keep what it has set up until its command ends.
    void ControlObstacle(bool isEnabled, bool hideAnotherSide);
    void LockObstacleControl(bool isEnabled, BattleActor* locker);
    void ForceUnlockObstacleControl();
    void EnableTeamAlphaControl(TeamId teamId);
    void DisableTeamAlphaControl();

protected:
    void OnCreate() override;
    void LateUpdate() override;
    Schedule WhenToRun() const override { return {.lateUpdate = Order::Cameras}; }

private:
    friend class TrackCamera;
    struct View {
        Vector3 position, rotation;
    };
    void ResetCameraSettings();
    void Follow(float deltaTime);
    void Apply();
    static View ToView(const Resource::CameraTransform& transform) { return {transform.position, transform.rotation}; }

    const Resource::CameraSettingsBattleResource& settings;
    Ref<SceneObject> rootObject;  // shakes; the camera hangs on it
    Ref<Camera> mapCamera;
    View now, defaultView, lineUpView;
    // While no function moves it: where it goes by itself.
    bool isFollowing = true;
    View goal;
    Ref<SceneObject> followed;
    Vector3 followOffset;
    View left;  // from where it goes
    float blended = 1;

    bool hasPlayerMorva = false, hasEnemyMorva = false;
    CharacterSize playerTeamSize = CharacterSize::SizeS, enemyTeamSize = CharacterSize::SizeS;
    Ref<BattleActor> obstacleControlLocker;
    bool isTeamAlphaControlled = false;
};

// Makes the camera below the battle's stage.
BattleCamera& AddBattleCamera(SceneObject& stage, std::string_view cameraTemplate = {});

Camera* GetActorCamera();  // the one that sees the running battle now; none without one
bool IsTimelineCamera();

}  // namespace Orvane::Battle
