/*
 * Tints the story through the cameras it puts on the background canvas and the cast canvas. Each
 * call of Set replaces the earlier look, and None clears both filters.
 */
#include "story/ScenarioSepiaEffect.h"

#include "battle_view/graphics/PostEffect.h"
#include "scenes/Event.h"
#include "story/ScenarioSceneScript.h"

namespace Orvane {

using namespace UIElement::Event;

namespace {

constexpr uint32_t Sepia = 7, Monochrome = 9;

}  // namespace

ScenarioSepiaEffect::ScenarioSepiaEffect(ScenarioSceneScript& parent) : ScenarioUIParts(parent) {
    // What a canvas shows is seen through the camera on it.
    if (SceneObject* canvas = GetObject(Canvas_BackGround)) bgSepiaEffect = &canvas->Add<Camera>();
    if (SceneObject* canvas = GetObject(Canvas_Cast)) actorSepiaEffect = &canvas->Add<Camera>();
}

void ScenarioSepiaEffect::Set(PostEffectType type) {
    using enum PostEffectType;
    const bool isWhole = type == SepiaWhole || type == MonochroWhole;
    // None also comes out as Monochrome here, but the value is not used, as both filters are then
    // off.
    const uint32_t effect = type == SepiaBackGround || type == SepiaWhole ? Sepia : Monochrome;
    auto filter = [&](Camera* camera, bool isOn) {
        if (!camera) return;
        if (isOn) PostEffect::SetEffect(*camera, effect);
        else camera->filter = {1, 1, 1, 0};
    };
    filter(bgSepiaEffect.Get(), type != None);
    // MonochroBackGround tints the first camera only, MonochroWhole both.
    filter(actorSepiaEffect.Get(), isWhole);
    GetElement(AnimGrp_moved_Textwindow).PlayAnimation(isWhole ? "Sepia" : "Default");
}

}  // namespace Orvane
