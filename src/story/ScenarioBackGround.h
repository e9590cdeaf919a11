// Where a story plays: a picture, or a drawing whose parts move; what falls through its air; and the last one, which
// may fade away over the next.
#pragma once

#include "story/AnimationController.h"
#include "story/ScenarioEffectController.h"

namespace Orvane {

struct Sprite;

class ScenarioBackGround : public ScenarioUIParts {
public:
    explicit ScenarioBackGround(ScenarioSceneScript& parent);
    void Initialize() override;
    void Release() override;

    void SetupBackGround(uint32_t resourceId);  // the one that is shown already stays
    void SetScreenEffect(uint32_t resourceId);  // likewise; 0: none
    void SetupCrossFade();  // keeps what is shown now …
    void PlayCrossFade();   // … and lets it fade away
    void SkipAnimation();
    bool IsPlaying() const;

    AnimationController animation;
    ScenarioEffectController backGroundEffect;

private:
    void ReleaseBackGround();
    void ReleaseCrossFade();

    Ref<SceneObject> templateBG, fadeTemplateBG, screenEffect;
    uint32_t backGroundId = 0, screenEffectId = 0;
    int fades = 0;  // the end of an earlier one counts for nothing
};

}  // namespace Orvane
