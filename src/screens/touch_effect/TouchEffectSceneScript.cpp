#include "engine/World.h"
#include "engine/ui/Input.h"
#include "scenes/TouchEffect.h"
#include "ui/animation/UIAnimationController.h"
#include "ui/element/UISceneBase.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::TouchEffect;

// Shows a little light wherever a finger comes down, from a pool of six.
class TouchEffectSceneScript : public UISceneBase {
    static constexpr int TouchEffectDuplicateNum = 5;

    void OnInitialize() override {
        effects.push_back(GetElement(AnimGrp_UIEfTouch_EfTouchSet));
        for (int i = 0; i < TouchEffectDuplicateNum; ++i) effects.push_back(DuplicateObject(AnimGrp_UIEfTouch_EfTouchSet, i));
        for (const UIElementObject& effect : effects) effect.SetActive(false);
    }

    void OnUpdate() override {
        for (const Touch& touch : GetInput(GetWorld()).touches)
            if (touch.phase == Touch::Phase::Began) PlayEffect(touch.position);
    }

    // With more fingers than lights, the last ones go without.
    void PlayEffect(Vector2 position) {
        const UIElementObject effect = effects.front();
        if (effect.GetAnimationController().IsPlaying()) return;
        std::ranges::rotate(effects, effects.begin() + 1);
        effect.SetActive(true);
        effect.SetPos(position);
        effect.PlayAnimation("App", this, [effect] { effect.SetActive(false); });
    }

    std::vector<UIElementObject> effects;  // the longest unused first
};
SCENE_SCRIPT(TouchEffectSceneScript);

}  // namespace Orvane
