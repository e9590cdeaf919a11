/*
 * Shows one chosen prize with its name and icon, and calls the given function if the player
 * decides on it. OpenDialog opens the scene over its owner and passes both to Show, which stores
 * the function and fills the dialog before opening it. The decide button set up in the constructor
 * later takes that function out and runs it.
 */
#include "screens/gacha/GachaChoiceConfirmDialogSceneScript.h"

#include "data/Character.h"
#include "data/DataItem.h"
#include "data/MessageUtility.h"
#include "data/Symbol.h"
#include "scenes/GachaChoiceConfirmDialog.h"
#include "screens/icons/IconSetSceneScript.h"
#include "ui/parts/OpenOver.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::GachaChoiceConfirmDialog;

SCENE_SCRIPT(GachaChoiceConfirmDialogSceneScript);

void GachaChoiceConfirmDialogSceneScript::OpenDialog(uint32_t ownerSceneId, IconData prize, std::function<void()> onDecide) {
    OpenOver<GachaChoiceConfirmDialogSceneScript>(SceneId, ownerSceneId,
                                                  [prize = std::move(prize), onDecide = std::move(onDecide)](auto& screen) {
                                                      // While the dialog is showing, a further request is
                                                      // dropped and the first prize and its function stay.
                                                      if (!screen.dialog->IsShow()) screen.dialog->Show(prize, onDecide);
                                                  });
}

GachaChoiceConfirmDialog::GachaChoiceConfirmDialog(UISceneBase& scene)
    : DialogPartsBase(scene, Canvas_uiDialogGachaStepup01, AnimGrp_uiDialogGachaStepup01_Dialogset, Btn_Dialog_BtnRETURN) {
    CloseOnClick(Btn_Dialog_BtnDECIDE, [this] {
        // The member is emptied before the call, so one Show leads to at most one call, and a
        // function that sets a new `onDecide` does not have it wiped afterwards.
        if (const auto decide = std::exchange(onDecide, nullptr)) decide();
    });
}

void GachaChoiceConfirmDialog::Show(const IconData& prize, std::function<void()> newOnDecide) {
    onDecide = std::move(newOnDecide);
    const auto* unit = GetIf<Data::Character>(prize);
    const auto* symbol = GetIf<Data::Symbol>(prize);
    const auto* item = GetIf<Data::DataItem>(prize);
    // A prize of none of these three kinds gets an empty name, though its icon is still requested
    // below.
    GetElement(Txt_UnitChoiceSet_TextName)
        .SetText(unit     ? MessageUtility::GetCharacterAnotherFullName(unit->uid)
                 : symbol ? symbol->name()
                 : item   ? item->name()
                          : "");
    IconSetSceneScript::Show(GetElement(CanvasGroup_Dialog_UnitChoiceSet), 0, prize);
    Open();
}

}  // namespace Orvane
