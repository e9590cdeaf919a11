// One effect of a story at a time. Its text is one of content/effects.
#pragma once

#include "story/ScenarioParts.h"

namespace Orvane {

class RunningEffect;

class ScenarioEffectController : public ScenarioUIParts {
public:
    using ScenarioUIParts::ScenarioUIParts;

    void Initialize() override { Release(); }
    void Release() override;
    void Play(uint32_t newId, SceneObject* node);  // 0: none
    void Stop();
    // A page asks for it: one that lasts goes on, another one begins anew.
    void Want(uint32_t wantedId, SceneObject* node);

private:
    uint32_t effectId = 0;
    bool isLoop = false;
    Ref<RunningEffect> effect;
};

// Makes what lasts of an effect, for as long as its node stands. None: there is no such resource.
RunningEffect* AddScenarioEffect(ScenarioSceneScript& scene, uint32_t resourceId, SceneObject& node, bool* isLoop = nullptr);

}  // namespace Orvane
