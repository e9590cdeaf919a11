/*
 * Runs one of two panels, the question or the picture, and hands the player's answer to the
 * callback given to Show. UpdateDialog decides which panel applies, Show opens it, and Decide
 * closes it and reports. The picture is loaded in the background from OnInitialize, so Show may
 * have to wait for it, in which case OnPictureLoaded does the opening.
 */
#include "battle_view/BattleContinueDialogSceneScript.h"

#include "assets/ResourceSystem.h"
#include "battle/Progress.h"
#include "battle_view/ItemDropList.h"
#include "core/Global.h"
#include "core/Owned.h"
#include "data/ItemUtility.h"
#include "data/StringUtility.h"
#include "scenes/BattleContinueDialog.h"
#include "screens/shop/Shop.h"
#include "tables/Battle.h"
#include "tables/UISprite.h"
#include "ui/scenes/SceneScripts.h"
#include "ui/widgets/Utility.h"

namespace Orvane {

using namespace UIElement::BattleContinueDialog;

SCENE_SCRIPT(BattleContinueDialogSceneScript);

static int64_t CashPointRequired() { return Battle::Constant::Int(BATTLECONSTANT::CashPointRequiredToContinue); }

void BattleContinueDialogSceneScript::OnInitialize() {
    question = std::make_shared<DialogPartsBase>(*this, Canvas_Continue, AnimGrp_Continue_Dialogset);
    question->OnClick(Canvas_Continue, [] {});  // the back key answers nothing
    question->OnClick(Btn_Dialog_BtnRETURN, [this] { Decide(false); });
    question->OnClick(Btn_Dialog_BtnDECIDE, [this] { Decide(true); });
    picture = std::make_shared<DialogPartsBase>(*this, Canvas_Picture, AnimGrp_Picture_PictureSet, Btn_Dialog_BtnCLOSURE);
    picture->OnClick(Btn_Dialog_BtnCLOSURE, [this] { Decide(false); });
    Global::resourceSystem().RequestAsset(this, UI::Utility::GetTextureSpriteName(TEXTURE::BattleTutorial1),
                                          [this](std::shared_ptr<Asset> asset, const std::string&) {
                                              const auto* picture = dynamic_cast<const SpriteAsset*>(asset.get());
                                              OnPictureLoaded(picture ? picture->sprite : nullptr);
                                          });
}

// Without its picture the panel says the same in words.
void BattleContinueDialogSceneScript::OnPictureLoaded(std::shared_ptr<const Sprite> sprite) {
    // Set even without a sprite, so a failed load cannot leave Show waiting.
    isPictureReady = true;
    if (sprite) GetElement(Img_Dialog_Picture).ChangeSprite(std::move(sprite));
    if (std::exchange(waitsForPicture, false)) OpenPanel();
}

// A negative limit means no limit, and the count is hidden. With a limit of 3 and 1 continue used,
// the labels read 2 now and 1 afterwards; with 3 used, the picture takes over. CurrentPanel
// follows canContinue, so calling this while a panel is open could make Decide close the other
// one.
void BattleContinueDialogSceneScript::UpdateDialog(const Battle::Progress& progress) {
    const int32_t limit = progress.GetContinueLimit(), left = limit - progress.continueCount;
    canContinue = limit < 0 || left > 0;
    GetElement(AnimGrp_Dialog_Count).SetActive(limit >= 0);
    GetElement(TxtLabel_Count_CurrentCount).SetNumberToText(left);
    GetElement(TxtLabel_Count_RemainingCount).SetNumberToText(left - 1);
    ShowItemDropList(*this, GLayout_Viewport_List, progress);
}

void BattleContinueDialogSceneScript::UpdateCashPointInformation() {
    const int64_t points = ItemUtility::GetCashCurrency();
    GetElement(TxtLabel_PossessionSet01_CurrentPoints).SetNumberToText(points, StringUtility::MaxDigit::Digit9);
    GetElement(TxtLabel_PossessionSet01_RemainingPoints).SetNumberToText(points - CashPointRequired(), StringUtility::MaxDigit::Digit9);
}

// A call made while a panel is up or awaited is ignored, and its onClose is dropped.
void BattleContinueDialogSceneScript::Show(Owner owner, OnDialogClose onClose) {
    if (waitsForPicture || !CurrentPanel().IsHideAnimationEnd()) return;
    onDialogClose = Owned(std::move(owner), std::move(onClose));
    if (canContinue || isPictureReady) OpenPanel();
    else waitsForPicture = true;
}

void BattleContinueDialogSceneScript::OpenPanel() {
    UpdateCashPointInformation();
    CurrentPanel().Open();
}

void BattleContinueDialogSceneScript::Decide(bool continues) {
    if (isBuying) return;
    if (continues && ItemUtility::GetCashCurrency() < CashPointRequired()) {
        isBuying = true;
        // Too few points lead to the purchase dialog, and this one stays open. Whatever its
        // outcome, the points are refreshed and the buttons work again, so the player has to press
        // once more to continue.
        return CashPointUtility::OpenConfirmDialog(SceneId, false, this, [this](bool) {
            UpdateCashPointInformation();
            isBuying = false;
        });
    }
    // The callback is emptied before it runs, so one that calls Show again does not have its new
    // callback wiped.
    CurrentPanel().Close(this, [this, continues] { std::exchange(onDialogClose, nullptr)(continues); });
}

}  // namespace Orvane
