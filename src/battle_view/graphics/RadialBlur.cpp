/*
 * Blurs a camera's picture outwards from a point by handing values to its lens. RadialBlur holds
 * the values and passes them on in LateUpdate; RadialBlurCourse works out centre, time and
 * samples; RadialBlurController runs a course from an effect. The blur is shared by all who ask
 * for the same camera, so whoever switches it on has to switch it off.
 */
#include "battle_view/graphics/RadialBlur.h"

#include "battle_view/camera/BattleCamera.h"
#include "engine/World.h"
#include "engine/ui/Camera.h"
#include "engine/ui/Graphics.h"
#include "engine/ui/Lens.h"

namespace Orvane {

RadialBlur& RadialBlur::Of(Camera& camera) {
    if (auto* own = camera.GetSceneObject()->Get<RadialBlur>()) return *own;
    auto& made = camera.GetSceneObject()->Add<RadialBlur>();
    made.SetEnabled(false);
    return made;
}

void RadialBlur::SetDirection(float x, float y) {
    // The two directions have different scales: 5 gives 0.5, -10 gives -0.25, and 20 is held at 1.
    const auto convert = [](float value) { return std::clamp(value / (value < 0 ? 40 : 10), -1.f, 1.f); };
    directionX = convert(x), directionY = convert(y);
}

void RadialBlur::SetSampleNum(int start, int end) {
    SampleNum = StartSampleNum = std::max(1, start);
    EndSampleNum = std::max(1, end);
}

void RadialBlur::LateUpdate() {
    auto* camera = GetSceneObject()->Get<Camera>();
    if (!camera) return;
    // Takes up the count that the last frame left, so SetSampleNum has to come before each frame,
    // as Apply does it; otherwise the growth would pile up.
    StartSampleNum = std::max(1, SampleNum);
    const float part = MaxTime > 0 ? std::max(time / MaxTime, 0.f) : 0;
    // From 1 to 6 samples at half time: 1 + floor(2.5) = 3.
    SampleNum = blurRatio == 0 ? 1 : std::max(1, StartSampleNum + int(std::floor(float(EndSampleNum - StartSampleNum) * part)));
    // One sample is no blur. The lens is reset, but the component stays enabled.
    if (SampleNum == 1) return OnDisable();
    const Rect& area = camera->viewport;
    SetLens(*camera, "blur",
            {area.x + (1 - blurCenterX) * area.width, area.y + (1 - blurCenterY) * area.height, std::clamp(directionX, -1.f, 1.f),
             std::clamp(directionY, -1.f, 1.f)});
    SetLens(*camera, "samples", {float(SampleNum), blurRatio, 0, 0});
}

void RadialBlur::OnDisable() {
    for (const char* value : {"blur", "samples"})
        if (auto* camera = GetSceneObject()->Get<Camera>()) ResetLens(*camera, value);
}

// --- Its course

void RadialBlurCourse::CenterOn(const Camera& camera, Vector3 place) {
    const Vector2 screen = GetScreen(camera.GetWorld()).size;
    const Vector3 seen = camera.Project(place);
    const Rect& area = camera.viewport;
    const Vector2 at{(seen.x / screen.x - area.x) / area.width, (seen.y / screen.y - area.y) / area.height};
    // A place at 0.75 of the width gives -0.5; Apply makes 0.25 of it, and LateUpdate turns that
    // back into 0.75.
    blurCenterX = (1 - at.x) * 2 - 1;
    blurCenterY = (1 - at.y) * 2 - 1;
}

float RadialBlurCourse::GetTime(float now, float length) const {
    if (animationType == AnimationType::Linear || length <= 0) return now;
    // PingPong goes there and back once. With a length of 10, 4 stays 4, 14 becomes 6, and beyond
    // 20 it rests at 0.
    if (now > 2 * length) return 0;
    const int turns = int(now / length);
    const float rest = now - length * float(turns);
    return turns % 2 == 1 ? length - rest : rest;
}

void RadialBlurCourse::Apply(RadialBlur& blur, float ratio) const {
    blur.SetBlurRatio(ratio);
    blur.SetCenter(((invertBlurCenterX ? -blurCenterX : blurCenterX) + 1) / 2, (blurCenterY + 1) / 2);
    blur.SetDirection(directionX, directionY);
    blur.SetSampleNum(startSampleNum, endSampleNum);
}

// --- Led by an effect

void RadialBlurController::OnStart() {
    mainCamera = Battle::GetActorCamera();
    if (mainCamera) radialBlur = &RadialBlur::Of(*mainCamera);
}

void RadialBlurController::OnEnable() {
    TimeNow = currentTime = 0;
    isActive = false;
}

void RadialBlurController::Update() {
    if (!mainCamera || !radialBlur) return;
    currentTime += GetWorld().deltaTime;
    const float end = std::max(AnimationLength, 0.f) + course.animationOffset;
    if (TimeNow > end) return OnDisable();
    // Waits as long as somebody else has the camera's blur switched on.
    if (currentTime >= startTime && !radialBlur->IsEnabled()) {
        isActive = true;
        radialBlur->SetEnabled(true);
    }
    if (!isActive) return;
    if (setTemplatePostionToCenter) course.CenterOn(*mainCamera, GetSceneObject()->GetPosition());
    // Counts frames, not seconds: 0.1 each at a timeScale of 1, so a length of 10 lasts about 100
    // frames.
    if (!StopTime) TimeNow += GetWorld().timeScale / 10;
    const float now = std::max(TimeNow - course.animationOffset, 0.f) * std::max(course.animationSpeed, 0.f);
    radialBlur->SetTimes(course.GetTime(now, AnimationLength), AnimationLength);
    if (!StopTime) blurRatio = TimeNow < end ? 1 : 0;
    course.Apply(*radialBlur, blurRatio);
}

void RadialBlurController::OnDisable() {
    // Only the controller that switched the blur on may end it, and only once, though Update calls
    // this too.
    if (!std::exchange(isActive, false) || !radialBlur) return;
    radialBlur->SetBlurRatio(0);
    radialBlur->SetEnabled(false);
}

}  // namespace Orvane
