// A camera's finished picture runs outwards from a point, as when something bursts. An effect or a clip of a timeline
// moves its values; without one it costs nothing.
#pragma once

#include "engine/SceneObject.h"

namespace Orvane {

class Camera;

class RadialBlur : public Component {
public:
    static RadialBlur& Of(Camera& camera);  // its own; switched off until somebody needs it

    float blurCenterX = 0.5f, blurCenterY = 0.5f;  // fractions of the picture, from its upper right
    float directionX = 0, directionY = 0;          // how far, on each axis: -1 to 1
    int SampleNum = 1, StartSampleNum = 1, EndSampleNum = 1;
    float blurRatio = 0;  // how much of it is seen: -1 to 1
    float time = 0, MaxTime = 0;

    void SetCenter(float x, float y) { blurCenterX = x, blurCenterY = y; }
    void SetDirection(float x, float y);  // as people write it: 10 is all, and -40
    void SetSampleNum(int start, int end);
    void SetBlurRatio(float ratio) { blurRatio = std::clamp(ratio, -1.f, 1.f); }
    void SetTimes(float now, float max) { time = now, MaxTime = max; }

protected:
    void LateUpdate() override;
    void OnDisable() override;
    Schedule WhenToRun() const override { return {.lateUpdate = Order::Cameras + 1}; }
};

// How a blur goes on, whoever leads it.
struct RadialBlurCourse {
    float blurCenterX = 0, blurCenterY = 0;  // from the middle to the left and downwards: -1 to 1
    bool invertBlurCenterX = false;
    float directionX = 0.1f, directionY = 0.1f;
    int startSampleNum = 1, endSampleNum = 6;
    enum class AnimationType { Linear, PingPong } animationType = AnimationType::Linear;
    float animationOffset = 0, animationSpeed = 1;

    void CenterOn(const Camera& camera, Vector3 place);
    float GetTime(float now, float length) const;  // within the length, there and back where it says so
    void Apply(RadialBlur& blur, float ratio) const;
};

// On an effect: blurs around it, after a while and for a while.
class RadialBlurController : public ComponentOf<RadialBlurController> {
public:
    RadialBlurCourse course;
    bool setTemplatePostionToCenter = true;
    float startTime = 10;         // seconds
    float AnimationLength = 10;   // tenths of a frame
    bool StopTime = false;        // it stands still, with this much of it seen:
    float blurRatio = 0;

protected:
    void OnStart() override;
    void OnEnable() override;
    void Update() override;
    void OnDisable() override;
    Schedule WhenToRun() const override { return {.update = Order::Particles + 1}; }

private:
    Ref<Camera> mainCamera;
    Ref<RadialBlur> radialBlur;
    float TimeNow = 0, currentTime = 0;
    bool isActive = false;
};

}  // namespace Orvane
