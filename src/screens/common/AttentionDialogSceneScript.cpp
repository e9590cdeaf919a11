/*
 * Shows a headline and a scrolling text with either one centre button or a pair to agree and
 * disagree. A press closes the dialog and passes through Answer to the owner, if that implements
 * IDialogAttention; the centre button counts as agreement.
 */
#include "screens/common/AttentionDialogSceneScript.h"

#include "assets/sound/SoundManager.h"
#include "scenes/AttentionDialog.h"
#include "tables/Sound.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::AttentionDialog;

SCENE_SCRIPT(AttentionDialogSceneScript);

constexpr int Ok = 117;

DialogAttention::DialogAttention(UISceneBase& scene)
    : DialogPartsBase(scene, Canvas_uiDialogAttention, AnimGrp_uiDialogAttention_Dialogset, Btn_Dialog_BtnDISAGREEL) {
    for (uint64_t button : {Btn_Dialog_BtnNEXTCenter, Btn_Dialog_BtnAGREER}) CloseOnClick(button, [this] { Answer(true); });
    CloseOnClick(Btn_Dialog_BtnDISAGREEL, [this] { Answer(false); });
}

void DialogAttention::OpenDialog(ButtonType buttonType, std::string_view title, std::string_view text) {
    GetElement(TxtLabel_Dialog_TextHeadline).SetText(title);
    GetElement(TxtLabel_Content_TextContent).SetText(text);
    GetElement(TxtLabel_Center_TextCenter).SetMessageId(Ok);
    const bool isQuestion = buttonType == ButtonType::ButtonYesNo;
    GetElement(Btn_Dialog_BtnAGREER).SetActive(isQuestion);
    GetElement(Btn_Dialog_BtnDISAGREEL).SetActive(isQuestion);
    GetElement(Btn_Dialog_BtnNEXTCenter).SetActive(!isQuestion);
    Open();
    // A longer text read before may have left the view scrolled down, so each opening starts at
    // the top again.
    GetElement(ScrRect_Dialog_ScrollView).ScrollToTop();
    SoundManager::Instance().PlaySound(SOUNDCUE::SE_popup);
}

// Without an owner of that kind the answer is dropped, though the dialog closes all the same.
void DialogAttention::Answer(bool isPositive) {
    auto* owner = GetOwnerAs<IDialogAttention>();
    if (!owner) return;
    if (isPositive) owner->OnPressDialogAttentionButtonPositive();
    else owner->OnPressDialogAttentionButtonNegative();
}

}  // namespace Orvane
