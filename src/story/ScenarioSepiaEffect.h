// Memories: the background, or all that is seen, in the brown or the grey of old pictures.
#pragma once

#include "story/ScenarioParts.h"

namespace Orvane {

class Camera;

class ScenarioSepiaEffect : public ScenarioUIParts {
public:
    enum class PostEffectType { None, SepiaBackGround, SepiaWhole, MonochroBackGround, MonochroWhole };

    explicit ScenarioSepiaEffect(ScenarioSceneScript& parent);
    void Initialize() override { Set(PostEffectType::None); }
    void Set(PostEffectType type);

private:
    Ref<Camera> bgSepiaEffect, actorSepiaEffect;
};

}  // namespace Orvane
