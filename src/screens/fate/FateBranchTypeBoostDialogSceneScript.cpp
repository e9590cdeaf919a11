/*
 * Shows what level each form has and what the chosen spheres would make of it, and runs a callback
 * if the player agrees. Open reads the plan at once and keeps only the wrapped callback, which the
 * button set up in OnInitialize runs later. BoostLevel draws the level of one form, and the type
 * boost page uses it too.
 */
#include "screens/fate/FateBranchTypeBoostDialogSceneScript.h"

#include "data/FateBranchUtility.h"
#include "scenes/FateBranchTypeBoostDialog.h"
#include "screens/growth/TypeBoostPlan.h"
#include "screens/icons/IconSetSceneScript.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::FateBranchTypeBoostDialog;

SCENE_SCRIPT(FateBranchTypeBoostDialogSceneScript);

// The text of the after label also remembers the last call: it is read before it is overwritten,
// so Up plays when a rise first appears and not whenever it grows. Level 20 boosted to 35 sets the
// bars to 0.2 and 0.35.
void BoostLevel::Show(const UISceneBase& scene, int copy, int32_t level, int32_t boosted) const {
    constexpr float Full = 100;
    const UIElementObject rise = scene.GetElement(after, copy);
    const bool rises = boosted > level, rose = !rise.GetTextString().empty();
    scene.GetElement(now, copy).SetText(FateBranchUtility::GetBoostLevelStr(float(level)));
    scene.GetElement(nowBar, copy).SetGauge(float(level) / Full);
    scene.GetElement(afterBar, copy).SetGauge(float(boosted) / Full);
    rise.SetActive(rises);
    rise.SetText(rises ? FateBranchUtility::GetBoostLevelStr(float(boosted)) : "");
    if (rises && !rose) rise.PlayAnimation("Up");
}

void FateBranchTypeBoostDialogSceneScript::OnInitialize() {
    dialog = std::make_shared<DialogPartsBase>(*this, Canvas_uiDialogTypeBoost01, AnimGrp_uiDialogTypeBoost01_Dialog, Btn_Dialog_BtnRETURN);
    dialog->CloseOnClick(Btn_Dialog_BtnDECIDE, [this] {
        // Taken out of the member first, so one Open leads to one call at most.
        if (const auto callback = std::exchange(decide, nullptr)) callback();
    });
}

void FateBranchTypeBoostDialogSceneScript::Open(const TypeBoostPlan& plan, Owner owner, std::function<void()> onDecide) {
    constexpr BoostLevel Level{TxtLabel_Level_Now, TxtLabel_Level_After, Img_Bar_Now, Img_Bar_After};
    // While the dialog is up, a second Open is ignored and its callback dropped.
    if (dialog->IsShow()) return;
    // The answer may come after the owner has gone, and onDecide may use that owner.
    decide = [owner = std::move(owner), onDecide = std::move(onDecide)] {
        if (owner.IsAlive()) onDecide();
    };
    bool isTooMuch = false;
    FillList(Node_ParameterPos_ParameterSet, TypeBoostPlan::Forms, [&](int form) {
        const TypeBoostPlan::Form now = plan.GetForm(form), boosted = plan.GetBoosted(form);
        GetElement(Node_ParameterPos_ParameterSet, form).SetActive(now.unit != nullptr);
        if (!now.unit) return;
        IconSetSceneScript::Show(GetElement(Node_ParameterSet_UnitPos, form), form, now.unit);
        Level.Show(*this, form, now.level, boosted.level);
        GetElement(Img_ParameterSet_Disabled, form).SetActive(boosted.level == now.level);
        isTooMuch |= boosted.isTooMuch;
    });
    // One form marked isTooMuch is enough for the warning. FillList must have visited the forms by
    // now, since the flag is read right here.
    GetElement(Node_Dialog_TextAttention).SetActive(isTooMuch);
    dialog->Open();
}

}  // namespace Orvane
