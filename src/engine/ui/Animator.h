// Plays motions on the parts below its object, one at a time:
//
//     auto& animator = figure.Add<Animator>(GetMotions("blade"));
//     animator.CrossFade("Attack1", 0.1f);
//     … animator.GetCurrentFrame() >= 12 …
//
// Its own object stays free for whoever moves the figure about.
#pragma once

#include "engine/Motion.h"
#include "engine/SceneObject.h"

namespace Orvane {

class FigurePart;

class Animator : public ComponentOf<Animator> {
public:
    Animator() = default;
    explicit Animator(std::shared_ptr<const Motions> motions) : motions(std::move(motions)) {}

    float speed = 1;

    // The new state is reported and begins to be seen at once. One that the figure does not know changes nothing.
    void CrossFade(std::string_view newState, float seconds, float normalizedTime = 0);
    void Play(std::string_view newState) { CrossFade(newState, 0); }

    bool Knows(std::string_view name) const { return motions && motions->Find(name); }
    bool IsInState(std::string_view name) const { return state == name; }
    const std::string& GetState() const { return state; }  // empty: it only stands
    const Motion* GetMotion() const { return motion; }
    // Both run on past the motion's length, whether it repeats or not.
    float GetNormalizedTime() const { return motion ? time / motion->seconds : 0; }
    float GetCurrentFrame() const { return motion ? time * Motion::FrameRate : -1; }
    float GetTotalFrame() const { return motion ? motion->seconds * Motion::FrameRate : -1; }  // below 0: nothing plays

    void Advance(float seconds);

protected:
    void OnEnable() override { Advance(0); }
    void Update() override;
    Schedule WhenToRun() const override { return {.update = Order::Animators}; }
    void OnCopied(const CopyMap& map) override;

private:
    struct Pose {
        float turn = 0, x = 0, y = 0, size = 1, alpha = 1;
        bool operator==(const Pose&) const = default;
    };
    struct Bound {  // a part that this figure has
        Ref<SceneObject> object;
        Ref<FigurePart> drawn;
        Vector3 position, scale;
        Quaternion rotation;
        bool isOutermost = false;  // the whole figure's turns begin here
        std::optional<Pose> shown;
    };
    Bound Remember(SceneObject& object) const;
    void Bind();
    void ReadPoses();
    void ShowLooks();

    std::shared_ptr<const Motions> motions;
    const Motion* motion = nullptr;
    std::string state;
    float time = 0;
    std::vector<Pose> poses, before;  // now, and when the fade began
    float fadeSeconds = 0, faded = 0;
    std::vector<Bound> bound;  // by the motions' parts
    Pose shownFigure;
};

}  // namespace Orvane
