/*
 * Tells the player the current gem count in a dialog and offers a way to the cash point dialog.
 * ShowDialog() opens the scene over its owner, the constructor wires the buttons, and OnOpen()
 * fills in the text.
 */
#include "screens/gacha/GachaShortageDialogSceneScript.h"

#include "data/ItemUtility.h"
#include "data/MessageManager.h"
#include "scenes/GachaShortageDialog.h"
#include "screens/shop/Shop.h"
#include "ui/parts/OpenOver.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::GachaShortageDialog;

SCENE_SCRIPT(GachaShortageDialogSceneScript);

void GachaShortageDialogSceneScript::ShowDialog(uint32_t ownerSceneId) {
    OpenOver<GachaShortageDialogSceneScript>(SceneId, ownerSceneId, [](GachaShortageDialogSceneScript& screen) { screen.dialog->Open(); });
}

ShortageDialog::ShortageDialog(UISceneBase& scene)
    : DialogPartsBase(scene, Canvas_uiDialogGachaShortage, AnimGrp_uiDialogGachaShortage_Dialogset, Btn_Dialog_BtnCLOSE) {
    // The owner's id is read when the button is pressed, not when it is wired here.
    CloseOnClick(Btn_Dialog_BtnShop,
                 [this] { CashPointUtility::ShowCashPointDialog(GetParent()->ownerSceneId, Owner::Nobody(), {}, false); });
}

void ShortageDialog::OnOpen() {
    // Set at each opening, so a dialog shown again does not repeat an old count.
    GetElement(TxtLabel_Dialog_TextName).SetMessageId(MsgId::UIGachaShortageDialogText, {{"Num", ItemUtility::GetCashCurrency()}});
}

}  // namespace Orvane
