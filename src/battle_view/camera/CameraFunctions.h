// Ways of moving the battle's camera over several frames. One leads the view at a time; the shake and the fade run
// beside it.
#pragma once

#include "assets/BattleResources.h"
#include "engine/Curve.h"
#include "engine/SceneObject.h"

namespace Orvane::Battle {

class BattleActor;
class BattleCamera;
enum class FocusType;

class CameraFunction {
public:
    explicit CameraFunction(BattleCamera& camera) : camera(camera) {}
    virtual ~CameraFunction() = default;

    bool isPlaying = false;
    virtual void SetEnabled(bool isEnabled) { isPlaying = isEnabled; }
    virtual void Update(float deltaTime) = 0;

protected:
    BattleCamera& camera;
};

// Keeps a group of actors in the picture, from one side to the other.
class AutoFitCamera final : public CameraFunction {
public:
    using CameraFunction::CameraFunction;
    std::vector<Ref<BattleActor>> actors;
    void Update(float deltaTime) override;
};

// From where it is to somewhere else: a slow beginning, a leap, a slow end.
struct ApproachMove {
    float fromApproachLength = 0, toApproachLength = 0;
    float fromApproachTime = 0, toApproachTime = 0;
    float continuousTime = 0;  // 0: the leap takes no time
};
class MoveFromBeginToEndCamera final : public CameraFunction {
public:
    using CameraFunction::CameraFunction;
    static constexpr float ContinuousTime = 0.25f;
    void SetCurrentToEnd(Vector3 end, Vector3 rotationEnd, const ApproachMove& move, FocusType newFocusType);
    void SetCurrentToDefault(Vector3 end, Vector3 rotationEnd, const ApproachMove& move);
    void Update(float deltaTime) override;

private:
    static constexpr size_t LegNum = 3;
    struct Leg {
        Vector3 begin, end, rotationBegin, rotationEnd;
        float time = 0;
    };
    void SetLegs(Vector3 end, Vector3 rotationEnd, const ApproachMove& move);

    std::array<Leg, LegNum> legs;
    size_t currentLeg = 0;
    float currentTime = 0;
    bool returnToDefault = false;
    FocusType focusType{};
};

class TrackCamera final : public CameraFunction {
public:
    using CameraFunction::CameraFunction;
    static constexpr Vector3 DefaultFollowOffset{-0.6f, 2.4f, 8};
    void SetTrack(SceneObject& track, Vector3 followOffset);
    void SetEnabled(bool isEnabled) override;
    void Update(float) override {}  // the camera follows by itself
};

class FadeCamera final : public CameraFunction {
public:
    using CameraFunction::CameraFunction;
    struct Fade {
        Color begin, end;
        float time = 0;
        int sortingLayer = 0;  // BattleCamera::FadePlaneSortingLayer
        std::vector<Ref<BattleActor>> excludeActors;
    };
    bool blackHole = false;  // somebody else decides about the hole
    void SetFade(Fade newFade);
    void Update(float deltaTime) override;

private:
    Fade fade;
    float controlTime = 0;
};

// These two move what the camera hangs on.
class ShakeCamera final : public CameraFunction {
public:
    ShakeCamera(BattleCamera& camera, SceneObject& root) : CameraFunction(camera), root(&root) {}
    struct Shake {
        float oscillationDuration = 0, frequency = 1, amplitude = 1, blendInTime = 0, blendOutTime = 0;
    };
    void SetShake(std::string_view name, const Shake& newShake);
    void SetEnabled(bool isEnabled) override;
    void Update(float deltaTime) override;

private:
    void Initialize();
    Vector3 GetShakePosition(float time) const;

    Ref<SceneObject> root;
    Shake shake;
    std::span<const Curve> curves;
    float timeElapsed = 0;
    bool isBlendIn = false, isBlendOut = false;
};

using Resource::CameraClip;
class AnimationCamera final : public CameraFunction {
public:
    AnimationCamera(BattleCamera& camera, SceneObject& root) : CameraFunction(camera), root(&root) {}
    void SetAnimationClip(std::shared_ptr<const CameraClip> newClip);  // none: it stays where it is
    void SetEnabled(bool isEnabled) override;
    void Update(float deltaTime) override;

private:
    Ref<SceneObject> root;
    std::shared_ptr<const CameraClip> clip;
    float time = 0;
};

class CameraFunctionContainer {
public:
    CameraFunctionContainer(BattleCamera& camera, SceneObject& root);

    AutoFitCamera autoFit;
    MoveFromBeginToEndCamera moveFromBeginToEnd;
    TrackCamera track;
    FadeCamera fade;
    ShakeCamera shake;
    AnimationCamera animationCamera;

    CameraFunction* currentCameraFunction = nullptr;
    void ChangeFunction(CameraFunction& function);
    void Reset();  // the current one stops, and stays the current one
    void Update(float deltaTime);
    // A flight goes before a shake: it ends one that plays, and while it plays no other begins.
    bool CheckFunctionEnabled(const CameraFunction& function);

    bool IsPlaying() const { return currentCameraFunction && currentCameraFunction->isPlaying; }
    bool IsFadePlaying() const { return fade.isPlaying; }
    bool IsBlackHodel() const { return fade.blackHole; }
    bool IsMoveFromBeginToEndPlaying() const { return moveFromBeginToEnd.isPlaying; }
};

}  // namespace Orvane::Battle
