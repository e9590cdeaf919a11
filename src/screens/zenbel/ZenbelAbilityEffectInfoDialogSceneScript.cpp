/*
 * Fills the dialog with the level and ability gauges of one Zenbel, opens it, and then lists its
 * abilities as icons. The values are read once on showing, so a later change to the Zenbel does
 * not appear until it is shown again.
 */
#include "screens/zenbel/ZenbelAbilityEffectInfoDialogSceneScript.h"

#include "data/ZenbelStrengthenUtility.h"
#include "scenes/ZenbelAbilityEffectInfoDialog.h"
#include "ui/parts/OpenOver.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::ZenbelAbilityEffectInfoDialog;
using namespace ZenbelStrengthenUtility;

SCENE_SCRIPT(ZenbelAbilityEffectInfoDialogSceneScript);

// The callback holds its own copy of the Zenbel, so the caller's need not outlive this call.
void ZenbelAbilityEffectInfoDialogSceneScript::Open(const Zenbel& zenbel) {
    Borrow<ZenbelAbilityEffectInfoDialogSceneScript>(SceneId, Owner::Nobody(), [zenbel](auto& screen) { screen.Show(zenbel); });
}

void ZenbelAbilityEffectInfoDialogSceneScript::OnInitialize() {
    dialog = std::make_shared<DialogPartsBase>(*this, Canvas_uiDialogAbilityEffect01, AnimGrp_uiDialogAbilityEffect01_Dialog,
                                               Btn_Dialog_BtnRETURN);
    dialog->Initialize();
}

void ZenbelAbilityEffectInfoDialogSceneScript::Show(const Zenbel& zenbel) {
    const bool isAtEnd = zenbel.isLimitLevel() && zenbel.isMaxLevel();
    const int32_t before = zenbel.CalculateTotalExp(zenbel.level), next = zenbel.CalculateTotalExp(zenbel.level + 1);
    GetElement(TxtLabel_Level_Numbers).SetText(std::to_string(zenbel.level) + " / " + std::to_string(zenbel.levelMax));
    // Experience counts from the start of the present level: with 350 gained, 300 for this level
    // and 500 for the next, the gauge gets 50 of 200. At the highest level it is simply full.
    GetElement(Img_Gage01_Gagemask)
        .SetGauge(zenbel.isMaxLevel() ? 1 : CalcFillAamount(float(zenbel.characterExp - before), float(next - before)));
    GetElement(Img_Gage01Now_Gagemask).SetGauge(CalcFillAamount(float(zenbel.abilityExp), float(Zenbel::AbilityExpLimit())));
    GetElement(Img_Gage01_Max).SetActive(isAtEnd);
    // The ability gauge counts as finished only when the levels are at their end too.
    GetElement(Img_Gage01Now_Max).SetActive(isAtEnd && HasLearntAll(zenbel));
    dialog->Open();
    // The list is built now and kept by the callback, which takes one icon for each entry.
    IconSetSceneScript::Load(this, [this, abilities = GetZenbelAbilityList(zenbel)](IconSetSceneScript& icons) {
        FillList(Node_Icons_Icon, abilities.size(), [&](int i) {
            icons.DuplicateItem(GetObject(Node_Icons_Icon, i), SceneId, i).Setup(std::make_shared<ZenbelAbility>(abilities[size_t(i)]));
        });
    });
}

}  // namespace Orvane
