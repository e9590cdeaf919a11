/*
 * Changes the picture of a camera for as long as a clip runs, either by a radial blur or by shafts
 * of light. In every frame a clip looks for its camera, works out its values from the time since
 * its start and writes them to that camera. It keeps hold of what it wrote to, so that OnLeave can
 * reset it without searching again. OfLenses ties both to the words by which a timeline calls
 * them.
 */
#include "battle_view/camera/BattleCamera.h"
#include "battle_view/graphics/Actor.h"
#include "battle_view/graphics/RadialBlur.h"
#include "battle_view/timeline/Clips.h"
#include "engine/ui/Camera.h"
#include "engine/ui/Lens.h"

namespace Orvane {
namespace {

// What works on the picture of whichever camera shows the staging.
class LensClip : public BattleClip {
public:
    using BattleClip::BattleClip;

protected:
    // A camera of the staging itself goes before the one that shows the actors in battle.
    Camera* FindCamera() const {
        Camera* own = GetPlayer() ? GetPlayer()->FindCamera() : nullptr;
        return own ? own : Battle::GetActorCamera();
    }
};

// Outwards from its actor, or from a place in the picture.
class Blur : public LensClip {
public:
    explicit Blur(const ActionWords& words) : LensClip(words), node(words.Text("on")) {
        const Vector3 at = words.Vector("at", {0.5f, 0.5f, 0}), strength = words.Vector("strength", {0.1f, 0.1f, 0});
        // Turns a place from 0 to 1 into one from 1 to -1, with the direction reversed: 0.5 gives
        // 0, 0 gives 1 and 1 gives -1.
        course.blurCenterX = 1 - 2 * at.x, course.blurCenterY = 1 - 2 * at.y;
        course.directionX = strength.x, course.directionY = strength.y;
        course.startSampleNum = std::max(1, words.Whole("from", course.startSampleNum));
        course.endSampleNum = std::max(1, words.Whole("to", course.endSampleNum));
        course.animationOffset = words.Number("after");
        // A negative speed counts as 0, which holds the blur at its first moment.
        course.animationSpeed = std::max(0.f, words.Number("speed", 1));
        if (words.Has("returns")) course.animationType = RadialBlurCourse::AnimationType::PingPong;
    }
    void OnFrame(double seconds) override {
        Camera* camera = FindCamera();
        if (!camera) return;
        blur = &RadialBlur::Of(*camera);
        blur->SetEnabled(true);
        const Actor* actor = node.empty() ? nullptr : GetActor();
        // Measured anew in each frame, so the centre follows a moving actor or camera. If the node
        // is not found, the centre stays where it was last.
        if (const SceneObject* center = actor ? actor->SearchNode(node) : nullptr) course.CenterOn(*camera, center->GetPosition());
        // With an offset of 0.5 and a speed of 2, second 1.5 of the clip gives 2; before the
        // offset it is 0.
        const float now = std::max(float(seconds) - course.animationOffset, 0.f) * course.animationSpeed;
        const bool returns = course.animationType == RadialBlurCourse::AnimationType::PingPong;
        // There and back has to fit into the clip. In 2 seconds at speed 1 the length is 1, so one
        // second leads out and one back; at speed 2 it is 2, while the time runs to 4.
        const float length = float(end - start) * (returns ? course.animationSpeed / 2 : 1);
        blur->SetTimes(course.GetTime(now, length), length);
        course.Apply(*blur, 1);
    }
    void OnLeave() override {
        // Empty if no frame has found a camera.
        if (!blur) return;
        blur->SetBlurRatio(0);
        blur->SetEnabled(false);
    }

private:
    const std::string node;
    RadialBlurCourse course;
    Ref<RadialBlur> blur;
};

// Light falls in shafts from a place in the picture, past whatever stands before it.
class SunShafts : public LensClip {
public:
    explicit SunShafts(const ActionWords& words)
        : LensClip(words), at(words.Vector("at", {0.5f, 1, 0})), strength(words.Way("strength", {1, 0, 0})) {}
    void OnFrame(double seconds) override {
        camera = FindCamera();
        if (camera) SetLens(*camera, "shafts", {at.x, at.y, Pass(strength, seconds).x, 0});
    }
    void OnLeave() override {
        if (camera) ResetLens(*camera, "shafts");
    }

private:
    const Vector3 at;
    const std::pair<Vector3, Vector3> strength;
    Ref<Camera> camera;
};

}  // namespace

std::span<const TimelineClipKind> TimelineClips::OfLenses() {
    static constexpr TimelineClipKind kinds[] = {{"Blur", MakeTimelineClip<Blur>}, {"SunShafts", MakeTimelineClip<SunShafts>}};
    return kinds;
}

}  // namespace Orvane
