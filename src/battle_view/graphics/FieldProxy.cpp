/*
 * Builds a battle's stage out of its figure asset, keeps the light it throws on the fighters, and
 * makes the wipe that uncovers the next stage. The asset name has to be set before Initialize,
 * which asks for the resource by it; Show then makes the scene objects and runs the callback. The
 * flags for a Morva battle and for forced colour may be set earlier, since they are kept in
 * members. EnableWipe and DisableWipe bracket one sweep: its curtain stays for the next one, its
 * camera does not.
 */
#include "battle_view/graphics/FieldProxy.h"

#include "battle_view/camera/BattleCamera.h"
#include "battle_view/direction/BattleDirection.h"
#include "battle_view/graphics/BattleFieldPostEffect.h"
#include "battle_view/graphics/SortingLayer.h"
#include "battle_view/graphics/WipeControl.h"
#include "core/Format.h"
#include "engine/ui/Figure.h"
#include "engine/ui/Lens.h"
#include "ui/Air.h"

namespace Orvane {

using Battle::BattleDirection;

namespace {

// Tint in Materials.cpp turns 0.5 into 1, so this grey changes nothing in a picture.
constexpr Color Neutral{0.5f, 0.5f, 0.5f, 1};

// Between the stage and the fighters, over all that the usual camera sees.
void AddAir(SceneObject& parent, const std::string& kind) {
    SceneObject& air = parent.AddChild("air");
    air.Add<WorldGroup>().layer = SortingLayer::Stage;
    air.Place([](Placement& place) {
        place.position = {0, 1, 4};
        // 1700 by 900 at a hundredth makes 17 by 9 units of the stage.
        place.scale = {0.01f, 0.01f, 1};
        place.hasRect = true;
        place.sizeDelta = {1700, 900};
    });
    FillWithAir(air, kind);
}

}  // namespace

void FieldProxy::SetAssetNameByStageId(uint32_t stageId) { assetName = Format("st_{0:00000}", {stageId}); }

void FieldProxy::Initialize() { resource = CreateResource(assetName + ".ab", assetName); }

// Also true while there is no figure, so it does not tell that a stage stands.
bool FieldProxy::HasPictures() const {
    return !figure || std::ranges::all_of(figure->parts, [](const Figure::Part& part) {
        return std::ranges::all_of(part.looks, [](const auto& look) { return look->texture->IsReady(); });
    });
}

void FieldProxy::Show() {
    if (const auto asset = std::dynamic_pointer_cast<FigureAsset>(resource->GetResource())) {
        stage = &GetSceneObject()->AddChild(assetName);
        stage->Place([](Placement& place) {
            place.position = Middle;
            place.scale = {-1, 1, 1};  // drawn as it is seen, and the camera sees x grow to the left
        });
        auto& group = stage->Add<WorldGroup>();
        group.layer = SortingLayer::Stage;
        group.isFlat = false;
        figure = asset->figure;
        AddFigure(*stage, *figure);
        light = asset->figure->light;
        if (const Figure::Mark* sun = asset->figure->FindMark("sun")) AddSun(*sun);
        if (!asset->figure->air.empty()) AddAir(*stage, asset->figure->air);
        hiddenOnMorvaBattle = stage->Find("tall");
        // Catches up on a SetMorvaBattle that came before there was a part to hide.
        SetMorvaBattle(isMorvaBattle);
    }
    // Runs even if the resource held no FigureAsset, so whoever waits goes on, but may find no
    // stage.
    if (onCreatedCallback) onCreatedCallback();
}

// Without a part name the sun hangs on the stage itself; with a name that is not found there is no
// flare.
void FieldProxy::AddSun(const Figure::Mark& sun) {
    SceneObject* sky = sun.part.empty() ? stage.Get() : stage->Find(sun.part);
    if (!sky) return;
    SceneObject& light = sky->AddChild("sun");
    light.SetLocalPosition(sun.position);
    lensFlares.push_back(&light.Add<LensFlare>());
    SwitchPostEffect();
}

// Only ever switches on: a stage without flares leaves the camera's settings as they are.
void FieldProxy::SwitchPostEffect() const {
    BattleFieldPostEffect* effect = lensFlares.empty() ? nullptr : BattleFieldPostEffect::Instance();
    if (!effect) return;
    effect->SwitchFlare(true);
    effect->SwitchBloom(true);
}

// With true, each flare's component is toggled. With false, flares of brightness 1 and 0.5 are
// first set to 0 while the list keeps {1, 0.5}; the next call gives them back by index.
void FieldProxy::SwithLensFlare(bool enableAnimation) {
    bool wasOut = false;
    for (size_t i = 0; i < lensFlares.size(); ++i) {
        if (!lensFlares[i]) continue;
        LensFlare& flare = *lensFlares[i];
        if (enableAnimation) {
            flare.SetEnabled(!flare.IsEnabled());
        } else if (flare.brightness != 0) {
            lensFlareBrightness.push_back(std::exchange(flare.brightness, 0.f));
        } else {
            wasOut = true;
            if (i < lensFlareBrightness.size()) flare.brightness = lensFlareBrightness[i];
        }
    }
    // Values left here would stand before those of the next dark staging, and the index would then
    // find the old ones.
    if (wasOut) lensFlareBrightness.clear();
}

Color FieldProxy::GetColorCorrect() const { return stage && (stage->IsActive() || forceColorCorrect) ? light : Neutral; }

// Not remembered, unlike SetMorvaBattle: before Show there is no stage to switch.
void FieldProxy::SetVisible(bool enable) {
    if (stage) stage->SetActive(enable);
}

void FieldProxy::SetMorvaBattle(bool isMorva) {
    isMorvaBattle = isMorva;
    if (hiddenOnMorvaBattle) hiddenOnMorvaBattle->SetActive(!isMorva);
}

// As the battle's camera looks, but nobody stands there yet.
void FieldProxy::SetupWipeCamera(bool isEnabled) {
    // False changes nothing here; DisableWipe is what takes the camera away.
    const BattleDirection* direction = BattleDirection::Instance();
    if (!isEnabled || !direction || !direction->camera) return;
    if (!wipe) {
        SceneObject& canvas = GetSceneObject()->AddChild("Wipe");
        canvas.Add<Canvas>();
        SceneObject& curtain = canvas.AddChild("Curtain");
        curtain.Place([](Placement& place) {
            place.anchorMin = {0, 0};
            place.anchorMax = {1, 1};
        });
        wipe = &curtain.Add<WipeControl>();
        wipe->catchesTouches = false;
        canvas.SetActive(false);
    }
    if (wipe->endCamera) return;
    const Camera& main = direction->camera->mainCamera();
    auto& end = GetSceneObject()->AddChild("end camera").Add<Camera>();
    end.orthographic = false;
    end.fieldOfView = main.fieldOfView;
    end.depth = main.depth + 1;
    // A mask with the bit of Stage alone, which keeps what lies on other layers out of this
    // picture.
    end.layers = 1u << SortingLayer::Stage;
    end.GetSceneObject()->SetLocalRotation(main.GetSceneObject()->GetPlacement().rotation);
    SetWindow(end, {});
    wipe->endCamera = &end;
    wipe->endPosition = direction->camera->GetDefaultVCPosition();
}

void FieldProxy::EnableWipe() {
    SetupWipeCamera(true);
    if (!wipe || !wipe->endCamera) return;
    // The curtain may have a finished sweep behind it, so it has to start from 0 before its canvas
    // is shown.
    wipe->Reset();
    wipe->GetSceneObject()->GetParent()->SetActive(true);
}

void FieldProxy::DisableWipe() {
    if (!wipe) return;
    if (wipe->endCamera) wipe->endCamera->GetSceneObject()->Destroy();
    wipe->GetSceneObject()->GetParent()->SetActive(false);
}

Color Battle::GetColorCorrect() {
    const BattleDirection* direction = BattleDirection::Instance();
    return direction && direction->field ? direction->field->GetColorCorrect() : Neutral;
}

}  // namespace Orvane
