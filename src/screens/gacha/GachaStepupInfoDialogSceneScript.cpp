/*
 * Announces the next step and round after a draw, with a banner that may arrive later than the
 * text. Show() writes the text, hides the picture, requests the banner and opens; Update(), called
 * in each frame by the scene, puts the picture in once it is loaded.
 */
#include "screens/gacha/GachaStepupInfoDialogSceneScript.h"

#include "data/MessageManager.h"
#include "engine/World.h"
#include "scenes/GachaStepupInfoDialog.h"
#include "ui/parts/OpenOver.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::GachaStepupInfoDialog;

SCENE_SCRIPT(GachaStepupInfoDialogSceneScript);

void GachaStepupInfoDialogSceneScript::OpenDialog(uint32_t ownerSceneId, std::string banner, int step, int round) {
    // Captured by value, so the lambda has its own banner name and numbers whenever it runs.
    OpenOver<GachaStepupInfoDialogSceneScript>(SceneId, ownerSceneId,
                                               [=](GachaStepupInfoDialogSceneScript& screen) { screen.dialog->Show(banner, step, round); });
}

void GachaStepupInfoDialogSceneScript::OnUpdate() { dialog->Update(GetWorld().deltaTime); }

GachaStepupInfoDialog::GachaStepupInfoDialog(UISceneBase& scene)
    : DialogPartsBase(scene, Canvas_uiDialogGachaStepUpInfo01, AnimGrp_uiDialogGachaStepUpInfo01_Dialogset, Btn_Dialog_BtnDECIDE) {}

void GachaStepupInfoDialog::Show(const std::string& banner, int step, int round) {
    GetElement(Txt_TextSet_Text01).SetMessageId(MsgId::UIStepupGachaResultDialogNextStep, {{"StepNum", step}, {"RoundNum", round}});
    // Hidden until the new banner is there, so an earlier one is not seen meanwhile.
    GetElement(Img_StepUpSet_PanelStepUp).SetActive(false);
    awaited = banner;
    banners.LoadRequest(banner);
    Open();
}

void GachaStepupInfoDialog::Update(float) {
    if (awaited.empty() || !banners.IsLoaded()) return;
    // The exchange empties awaited, so this happens once per Show(). A null picture leaves the
    // panel hidden.
    const auto picture = banners.GetResource(std::exchange(awaited, {}));
    GetElement(Img_StepUpSet_PanelStepUp).SetActive(picture != nullptr);
    if (picture) GetElement(Img_StepUpSet_PanelStepUp).ChangeSprite(picture);
}

}  // namespace Orvane
