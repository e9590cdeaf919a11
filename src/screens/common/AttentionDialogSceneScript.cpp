#include "screens/common/AttentionDialogSceneScript.h"

#include "core/Global.h"
#include "data/MessageManager.h"
#include "scenes/AttentionDialog.h"
#include "ui/event/InputBackKeyController.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::AttentionDialog;

SCENE_SCRIPT(AttentionDialogSceneScript);

constexpr int Ok = 117;

void AttentionDialogSceneScript::OnInitialize() {
    attentionDialog = std::make_shared<DialogAttention>(*this);
    attentionDialog->Initialize();
}

DialogAttention::DialogAttention(UISceneBase& scene) : UIPartsBase(scene, Canvas_uiDialogAttention) {
    for (uint64_t button : {Btn_Dialog_BtnNEXTCenter, Btn_Dialog_BtnAGREER}) OnClick(button, [this] { Answer(true); });
    scene.eventDistributor.AddListenerById(Btn_Dialog_BtnDISAGREEL, [this](UIEvent&) { Answer(false); });  // and the back key
}

void DialogAttention::Initialize() { GetRoot().SetActive(false); }

void DialogAttention::OpenDialog(ButtonType buttonType, std::string_view title, std::string_view text) {
    isOpen = true;
    GetRoot().SetActive(true);
    GetElement(TxtLabel_Dialog_TextHeadline).SetText(title);
    GetElement(TxtLabel_Content_TextContent).SetText(text);
    GetElement(TxtLabel_Center_TextCenter).SetMessageId(Ok);
    const bool isQuestion = buttonType == ButtonType::ButtonYesNo;
    GetElement(Btn_Dialog_BtnAGREER).SetActive(isQuestion);
    GetElement(Btn_Dialog_BtnDISAGREEL).SetActive(isQuestion);
    GetElement(Btn_Dialog_BtnNEXTCenter).SetActive(!isQuestion);
    GetElement(AnimGrp_uiDialogAttention_Dialogset).PlayAnimation("In");
    Global::inputBackKeyController().Add(GetElement(Btn_Dialog_BtnDISAGREEL));
}

void DialogAttention::Answer(bool isPositive) {
    if (!std::exchange(isOpen, false)) return;
    Global::inputBackKeyController().Remove(GetElement(Btn_Dialog_BtnDISAGREEL));
    GetElement(AnimGrp_uiDialogAttention_Dialogset).PlayAnimation("Out", this, [this, isPositive] {
        GetRoot().SetActive(false);
        auto* owner = GetOwnerAs<IDialogAttention>();
        if (!owner) return;
        if (isPositive) owner->OnPressDialogAttentionButtonPositive();
        else owner->OnPressDialogAttentionButtonNegative();
    });
}

}  // namespace Orvane
