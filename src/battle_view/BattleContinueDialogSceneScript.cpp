#include "battle_view/BattleContinueDialogSceneScript.h"

#include "assets/ResourceSystem.h"
#include "battle/Progress.h"
#include "battle_view/ItemDropList.h"
#include "core/Global.h"
#include "core/Owned.h"
#include "core/SceneController.h"
#include "data/ItemUtility.h"
#include "data/StringUtility.h"
#include "scenes/BattleContinueDialog.h"
#include "screens/icons/IconSetSceneScript.h"
#include "screens/shop/Shop.h"
#include "tables/Battle.h"
#include "tables/UISprite.h"
#include "ui/event/InputBackKeyController.h"
#include "ui/scenes/SceneScripts.h"
#include "ui/widgets/Utility.h"

namespace Orvane {

using namespace UIElement::BattleContinueDialog;

SCENE_SCRIPT(BattleContinueDialogSceneScript);

static int64_t CashPointRequired() { return Battle::Constant::Int(BATTLECONSTANT::CashPointRequiredToContinue); }

void BattleContinueDialogSceneScript::Load(Owner owner, std::function<void(BattleContinueDialogSceneScript&)> onLoaded) {
    Global::sceneController().LoadSceneAdditive(SceneId, [owner = std::move(owner), onLoaded = std::move(onLoaded)] {
        auto* dialog = Global::sceneController().FindSceneBase<BattleContinueDialogSceneScript>(SceneId);
        if (dialog && owner.IsAlive()) onLoaded(*dialog);
    });
}

void BattleContinueDialogSceneScript::OnInitialize() {
    GetElement(Canvas_Continue).SetActive(false);
    GetElement(Canvas_Picture).SetActive(false);
    OnClick(Btn_Dialog_BtnRETURN, [this] { Decide(false); });
    OnClick(Btn_Dialog_BtnDECIDE, [this] { Decide(true); });
    eventDistributor.AddListenerById(Btn_Dialog_BtnCLOSURE, [this](UIEvent&) { Decide(false); });  // and the back key
    Global::resourceSystem().RequestAsset(this, UI::Utility::GetTextureSpriteName(TEXTURE::BattleTutorial1),
                                          [this](std::shared_ptr<Asset> asset, const std::string&) {
                                              const auto* picture = dynamic_cast<const SpriteAsset*>(asset.get());
                                              OnPictureLoaded(picture ? picture->sprite : nullptr);
                                          });
}

void BattleContinueDialogSceneScript::OnRelease() {
    if (IconSetSceneScript* icons = IconSetSceneScript::Find()) icons->DeleteIcon(SceneId);
}

// Without its picture the panel says the same in words.
void BattleContinueDialogSceneScript::OnPictureLoaded(std::shared_ptr<const Sprite> picture) {
    isPictureReady = true;
    if (picture) GetElement(Img_Dialog_Picture).ChangeSprite(std::move(picture));
    if (state == State::Load) OpenPanel();
}

const BattleContinueDialogSceneScript::Panel& BattleContinueDialogSceneScript::CurrentPanel() const {
    static constexpr Panel Question{Canvas_Continue, AnimGrp_Continue_Dialogset}, Picture{Canvas_Picture, AnimGrp_Picture_PictureSet};
    return canContinue ? Question : Picture;
}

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

void BattleContinueDialogSceneScript::Show(Owner owner, OnDialogClose onClose) {
    if (state != State::Idle) return;
    onDialogClose = Owned(std::move(owner), std::move(onClose));
    if (canContinue || isPictureReady) OpenPanel();
    else state = State::Load;
}

void BattleContinueDialogSceneScript::OpenPanel() {
    state = State::Show;
    UpdateCashPointInformation();
    GetElement(CurrentPanel().canvas).SetActive(true);
    if (!canContinue) Global::inputBackKeyController().Add(GetElement(Btn_Dialog_BtnCLOSURE));
    GetElement(CurrentPanel().dialog).PlayAnimation("In", this, [this] { state = State::Select; });
}

void BattleContinueDialogSceneScript::Decide(bool continues) {
    if (state != State::Select) return;
    if (continues && ItemUtility::GetCashCurrency() < CashPointRequired()) {
        state = State::ShortageOfCashPointDialog;  // the offer stays
        return CashPointUtility::OpenConfirmDialog(SceneId, false, this, [this](bool) {
            UpdateCashPointInformation();
            state = State::Select;
        });
    }
    state = State::Hide;
    Global::inputBackKeyController().Remove(GetElement(Btn_Dialog_BtnCLOSURE));
    GetElement(CurrentPanel().dialog).PlayAnimation("Out", this, [this, continues] {
        GetElement(CurrentPanel().canvas).SetActive(false);
        state = State::Idle;
        if (auto callback = std::exchange(onDialogClose, nullptr)) callback(continues);
    });
}

}  // namespace Orvane
