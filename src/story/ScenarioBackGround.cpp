/*
 * Shows a backdrop in one of three forms, a black panel, a still picture or an animated figure,
 * with a screen effect and an older backdrop that fades out. A change with a fade needs this
 * order: SetupCrossFade takes what is shown to the fade layer, SetupBackGround fills the main
 * place, PlayCrossFade fades the old one and clears its layer. The ids of the backdrop and the
 * screen effect are kept only when something was found to show, so a request that found nothing
 * can be repeated.
 */
#include "story/ScenarioBackGround.h"

#include "assets/Asset.h"
#include "core/Global.h"
#include "data/Enumerations.h"
#include "engine/ui/Animator.h"
#include "engine/ui/Effect.h"
#include "engine/ui/Figure.h"
#include "engine/ui/Graphics.h"
#include "scenes/Event.h"
#include "story/ScenarioActor.h"
#include "story/ScenarioBgManeger.h"
#include "story/ScenarioPlayer.h"
#include "story/ScenarioResourceManager.h"
#include "story/ScenarioSceneScript.h"
#include "tables/Accessor.h"
#include "tables/Scenario.h"
#include "ui/animation/UIAnimationController.h"

namespace Orvane {

using namespace UIElement::Event;

namespace {

constexpr float Spare = 1.06f;  // beyond the screen's edges, for what moves

}  // namespace

ScenarioBackGround::ScenarioBackGround(ScenarioSceneScript& parent)
    : ScenarioUIParts(parent), animation({GetObject(Node_moved_Root)}), backGroundEffect(parent) {
    if (SceneObject* cover = GetObject(Node_moved_Cover)) cover->Add<ScenarioBgManeger>().scale = Spare;
}

void ScenarioBackGround::Initialize() {
    Release();
    animation.Initialize();
}

void ScenarioBackGround::Release() {
    ReleaseBackGround();
    SetScreenEffect(0);
    ReleaseCrossFade();
    backGroundEffect.Release();
}

void ScenarioBackGround::ReleaseBackGround() {
    backGroundId = 0;
    GetElement(Img_Cover_Picture).SetVisible(false);
    GetElement(Node_BackGround_Black).SetActive(false);
    if (templateBG) templateBG->Destroy();
    templateBG = nullptr;
}

void ScenarioBackGround::SetupBackGround(uint32_t resourceId) {
    if (resourceId == backGroundId || Global::scenarioPlayer().timing() == PlayTiming::Gacha) return;
    const uint32_t type = RowOrEmpty(Accessor::ScenarioResources, resourceId).resourceType;
    // A resource of another kind is turned down before anything is released, so the present
    // backdrop stays.
    if (type < SCENARIOCONSTANT::ResourceTextureBG || type > SCENARIOCONSTANT::ResourceTemplateBG) return;
    ReleaseBackGround();
    if (const SceneObject* last = GetObject(Node_Cover_Fade); last && !last->IsActive())
        animation.Initialize();  // else both move on together
    if (resourceId == SCENARIORESOURCES::FullBlackBG || resourceId == SCENARIORESOURCES::HalfBlackBG) {
        GetElement(Node_BackGround_Black).SetActive(true);
        GetElement(AnimGrp_BackGround_Black).PlayAnimation(resourceId == SCENARIORESOURCES::FullBlackBG ? "On_Full" : "On_Half");
    } else if (type == SCENARIOCONSTANT::ResourceTemplateBG) {
        const auto drawing = parent.resourceManager->GetResource<FigureAsset>(resourceId);
        SceneObject* place = GetObject(Node_Cover_Template);
        // The old backdrop is gone by now and backGroundId is 0, so the same id is tried again at
        // the next call.
        if (!drawing || !place) return;
        templateBG = &place->AddChild("Drawing");
        AddFigure(*templateBG, *drawing->figure);
        templateBG->SetLocalScale(Vector3{1, 1, 1} * ScenarioActor::UnitSize);
        templateBG->Add<Animator>(GetMotions(drawing->figure->kind)).Play("Stay");
    } else {
        const auto picture = parent.resourceManager->GetResource<SpriteAsset>(resourceId);
        if (!picture) return;
        GetElement(Img_Cover_Picture).ChangeSprite(picture->sprite);
        GetElement(Img_Cover_Picture).SetVisible(true);
    }
    backGroundId = resourceId;
}

void ScenarioBackGround::SetScreenEffect(uint32_t resourceId) {
    if (resourceId == screenEffectId) return;
    if (screenEffect) screenEffect->Destroy();
    screenEffect = nullptr;
    // Cleared first, so that id 0 just removes the effect, and one that cannot be made leaves none
    // behind.
    screenEffectId = 0;
    SceneObject* node = GetObject(Node_moved_ScreenEffect);
    const RunningEffect* effect = resourceId && node ? AddScenarioEffect(parent, resourceId, *node) : nullptr;
    if (!effect) return;
    screenEffect = effect->GetSceneObject();
    screenEffectId = resourceId;
}

void ScenarioBackGround::SetupCrossFade() {
    ReleaseCrossFade();
    const auto* shown = GetElement(Img_Cover_Picture).GetComponent<Image>();
    const UIElementObject picture = GetElement(Img_Fade_FadePicture);
    // The fade layer gets a picture only if one was visible; for a black panel or a figure,
    // ReleaseBackGround has hidden it.
    picture.SetActive(shown && shown->IsEnabled());
    if (shown && shown->IsEnabled()) picture.ChangeSprite(shown->sprite);
    if (templateBG) {
        // Moved, not copied: with templateBG empty, the next ReleaseBackGround cannot destroy the
        // figure that is fading.
        fadeTemplateBG = std::exchange(templateBG, nullptr);
        fadeTemplateBG->SetParent(GetObject(Node_Fade_FadeTemplate));
    }
    GetElement(Node_Cover_Fade).SetActive(true);
    // An earlier fade out may have left the group transparent.
    if (SceneObject* fade = GetObject(Node_Cover_Fade)) fade->GetOrAdd<CanvasGroup>().alpha = 1;
}

void ScenarioBackGround::PlayCrossFade() {
    // The count is taken when the fade starts, and its end acts only if that count still stands.
    // If SetupCrossFade raises it from 3 to 4 meanwhile, the end of fade 3 leaves the new layer
    // alone.
    GetElement(Node_Cover_Fade).PlayAnimation("Out", this, [this, number = fades] {
        if (number == fades) ReleaseCrossFade();
    });
}

void ScenarioBackGround::ReleaseCrossFade() {
    ++fades;
    GetElement(Node_Cover_Fade).SetActive(false);
    if (fadeTemplateBG) fadeTemplateBG->Destroy();
    fadeTemplateBG = nullptr;
}

void ScenarioBackGround::SkipAnimation() {
    GetElement(Node_Cover_Fade).GetAnimationController().Skip();
    animation.Skip();
}

bool ScenarioBackGround::IsPlaying() const {
    // The black panel's and the figure's own animations are not counted.
    return GetElement(Node_Cover_Fade).GetAnimationController().IsPlaying() || !animation.IsFinish(0);
}

}  // namespace Orvane
