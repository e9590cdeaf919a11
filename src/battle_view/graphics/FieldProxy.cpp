#include "battle_view/graphics/FieldProxy.h"

#include "battle_view/direction/BattleDirection.h"
#include "battle_view/graphics/SortingLayer.h"
#include "battle_view/graphics/WipeControl.h"
#include "core/Format.h"
#include "engine/ui/Figure.h"
#include "ui/Air.h"

namespace Orvane {
namespace {

constexpr Color Neutral{0.5f, 0.5f, 0.5f, 1};

// Between the stage and the fighters, over all that the usual camera sees.
void AddAir(SceneObject& parent, const std::string& kind) {
    SceneObject& air = parent.AddChild("air");
    air.Add<WorldGroup>().layer = SortingLayer::Stage;
    air.Place([](Placement& place) {
        place.position = {0, 1, 4};
        place.scale = {0.01f, 0.01f, 1};
        place.hasRect = true;
        place.sizeDelta = {1700, 900};
    });
    FillWithAir(air, kind);
}

}  // namespace

void FieldProxy::SetAssetNameByStageId(uint32_t stageId) { assetName = Format("st_{0:00000}", {stageId}); }

void FieldProxy::Initialize() { resource = CreateResource(assetName + ".ab", assetName); }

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
        AddFigure(*stage, *asset->figure);
        light = asset->figure->light;
        if (!asset->figure->air.empty()) AddAir(*stage, asset->figure->air);
        hiddenOnMorvaBattle = stage->Find("tall");
        SetMorvaBattle(isMorvaBattle);
    }
    if (onCreatedCallback) onCreatedCallback();
}

Color FieldProxy::GetColorCorrect() const { return stage && (stage->IsActive() || forceColorCorrect) ? light : Neutral; }

void FieldProxy::SetVisible(bool enable) {
    if (stage) stage->SetActive(enable);
}

void FieldProxy::SetMorvaBattle(bool isMorva) {
    isMorvaBattle = isMorva;
    if (hiddenOnMorvaBattle) hiddenOnMorvaBattle->SetActive(!isMorva);
}

void FieldProxy::SetupWipeCamera(bool isEnabled) {
    if (!isEnabled) return;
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
    }
    wipe->Cover();
}

void FieldProxy::EnableWipe() {
    if (!wipe) SetupWipeCamera(true);
    wipe->Complete();
}

void FieldProxy::DisableWipe() {
    if (wipe) wipe->Reveal();
}

Color Battle::GetColorCorrect() {
    const BattleDirection* direction = BattleDirection::Instance();
    return direction && direction->field ? direction->field->GetColorCorrect() : Neutral;
}

}  // namespace Orvane
