/*
 * Moves, turns, scales and fades the parts of a figure by the curves of a motion. `Advance` does
 * the work: it finds the parts once, reads their poses for the present time, blends them with the
 * poses from before a change, and places what differs from what is shown. `CrossFade` picks the
 * motion and notes where the blend starts. The lists of poses and of bound parts share one index,
 * whose first places follow the motions' parts.
 */
#include "engine/ui/Animator.h"

#include "engine/FindRecursive.h"
#include "engine/World.h"
#include "engine/ui/Figure.h"
#include "engine/ui/Graphics.h"

namespace Orvane {
namespace {

constexpr std::string_view Whole = "figure", Hidden = "hidden";

// A turn about the z axis; a quaternion takes half the angle, so 90 degrees gives 0.707 for both z
// and w.
Quaternion Turned(float degrees) { return {0, 0, std::sin(degrees * Degree / 2), std::cos(degrees * Degree / 2)}; }

}  // namespace

void Animator::CrossFade(std::string_view newState, float seconds, float normalizedTime) {
    const Motion* found = motions ? motions->Find(newState) : nullptr;
    if (!found) return;
    // These may be blended themselves, so a fade that is broken off goes on from what is seen.
    before = poses;
    fadeSeconds = before.empty() ? 0 : seconds;
    faded = 0;
    motion = found;
    state = newState;
    time = normalizedTime * motion->seconds;
    // Without a fade the new pose is shown now; with one it begins at the next `Advance`.
    if (fadeSeconds <= 0 && IsActive()) Advance(0);
}

// Behind a veil what repeats stands still. Its time goes on for those who wait for it, and from where it stands it comes
// back gently.
void Animator::Update() {
    const float seconds = GetWorld().deltaTime * speed;
    const bool rests = motion && motion->end == Motion::End::Repeats && !poses.empty() && IsVeiled(*GetSceneObject());
    if (!rests) return Advance(seconds);
    constexpr float Return = 0.2f;
    // Repeated each frame behind the veil, so the fade stands at its beginning when the veil goes,
    // and starts from the poses left standing.
    before = poses;
    fadeSeconds = Return;
    faded = 0;
    time += seconds;
}

void Animator::Advance(float seconds) {
    if (!motions) return;
    if (bound.empty()) Bind();
    time += seconds;
    ReadPoses();
    if (faded < fadeSeconds) {
        faded += seconds;
        // Starts and ends softly: after a quarter of the time t is 0.0625 * 2.5, about 0.16.
        const float part = Clamp01(faded / fadeSeconds), t = part * part * (3 - 2 * part);
        for (size_t i = 0; i < poses.size(); ++i)
            poses[i] = {Lerp(before[i].turn, poses[i].turn, t), Lerp(before[i].x, poses[i].x, t), Lerp(before[i].y, poses[i].y, t),
                        Lerp(before[i].size, poses[i].size, t), Lerp(before[i].alpha, poses[i].alpha, t)};
    }
    const auto whole = std::ranges::find(motions->parts, Whole);
    const Pose figure = whole == motions->parts.end() ? Pose{} : poses[size_t(whole - motions->parts.begin())];
    const bool hasTurned = !(figure == std::exchange(shownFigure, figure));
    const Quaternion turn = Turned(figure.turn);
    for (size_t i = 0; i < bound.size(); ++i) {
        Bound& part = bound[i];
        const Pose& pose = poses[i];
        // Parts that stay as they are cost nothing, but an outermost one must also follow a change
        // of the whole figure.
        if (!part.object || (part.shown == pose && !(part.isOutermost && hasTurned))) continue;
        // A part not shown yet counts as having alpha 1 and size 1, so it gets no CanvasGroup
        // until it fades.
        const Pose last = std::exchange(part.shown, pose).value_or(Pose());
        if (pose.alpha != last.alpha) part.object->GetOrAdd<CanvasGroup>().alpha = pose.alpha;
        part.object->Place([&](Placement& place) {
            // Counted from the place it was built at, not from the last one, so that frames do not
            // add up.
            place.position = part.position + Vector3(pose.x, pose.y);
            place.rotation = part.rotation * Turned(pose.turn);
            if (pose.size != last.size) place.scale = {part.scale.x * pose.size, part.scale.y * pose.size, part.scale.z};
            if (!part.isOutermost) return;
            // Turns the part's place about the figure's origin, then shifts it: at 90 degrees (10,
            // 0) becomes (0, 10). Deeper parts get this through their parents.
            place.position = turn * place.position + Vector3(figure.x, figure.y);
            place.rotation = turn * place.rotation;
        });
    }
    ShowLooks();
}

// As it was built.
Animator::Bound Animator::Remember(SceneObject& object) const {
    const Placement& place = object.GetPlacement();
    return {&object, object.Get<FigurePart>(), place.position, place.scale, place.rotation, object.GetParent() == GetSceneObject(), {}};
}

void Animator::Bind() {
    for (const std::string& name : motions->parts) {
        SceneObject* object = name == Whole ? nullptr : FindRecursive(*GetSceneObject(), name);
        // A part that is not found still takes its place, or the motions' indices would point to
        // the wrong parts.
        bound.push_back(object ? Remember(*object) : Bound());
    }
    // Outermost parts that no motion names turn with the whole figure as well.
    for (SceneObject* child : GetSceneObject()->GetChildren())
        if (child->Get<FigurePart>() && std::ranges::find(bound, child, [](const Bound& part) { return part.object.Get(); }) == bound.end())
            bound.push_back(Remember(*child));
}

void Animator::ReadPoses() {
    poses.assign(bound.size(), {});
    for (size_t i = 0; i < motions->stand.size(); ++i) {
        const Motions::Stance& stance = motions->stand[i];
        // The stance comes first; the motion then overwrites the values it has curves for.
        poses[i] = {stance.turn, stance.x, stance.y, stance.size, stance.alpha};
    }
    if (!motion) return;
    // At 2.5 seconds a repeating motion of 1 second is read at 0.5, another one at its end.
    const float at = motion->end == Motion::End::Repeats ? std::fmod(time, motion->seconds) : std::min(time, motion->seconds);
    for (const Motion::Course& course : motion->courses) {
        Pose& pose = poses[course.part];
        float* const values[] = {&pose.turn, &pose.x, &pose.y, &pose.size, &pose.alpha};  // in the kinds' order
        *values[course.kind] = course.curve.Evaluate(at);
    }
}

void Animator::ShowLooks() {
    const bool isOver = !motion || (motion->end == Motion::End::Returns && time >= motion->seconds);
    const float at = !motion ? 0 : motion->end == Motion::End::Repeats ? std::fmod(time, motion->seconds) : time;
    for (size_t i = 0; i < motions->parts.size(); ++i) {
        if (!bound[i].drawn) continue;
        std::string_view look = motions->stand[i].look;
        if (!isOver)
            for (const Motion::Look& change : motion->looks)
                if (change.part == i && change.time <= at) look = change.name;
        bound[i].drawn->SetEnabled(look != Hidden);
        bound[i].drawn->Show(look);
    }
}

void Animator::OnCopied(const CopyMap& map) {
    for (Bound& part : bound) {
        // The copied references still point into the original figure until the map leads them to
        // the copy's parts.
        map.Follow(part.object);
        map.Follow(part.drawn);
    }
}

}  // namespace Orvane
