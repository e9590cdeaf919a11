/*
 * Loads the terms dialog on demand, shows it and hands the player's answer to one of two handlers.
 * Open joins them into a single answer and stores it before the dialog appears; the two buttons
 * then call it with true or false. Neither button saves the agreement, so the caller does that
 * with SaveAgreement.
 */
#include "screens/title/TermsDialogSceneScript.h"

#include "core/Global.h"
#include "core/Promised.h"
#include "core/SceneController.h"
#include "data/LocalSave.h"
#include "net/GlobalData.h"
#include "scenes/TermsDialog.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::TermsDialog;

SCENE_SCRIPT(TermsDialogSceneScript);

void TermsDialogSceneScript::Open(Owner owner, std::function<void()> onPositive, std::function<void()> onNegative) {
    Global::sceneController().EnsureLoaded(SceneId, owner, [answer = PromisedEither(owner, std::move(onPositive), std::move(onNegative))] {
        auto* screen = Global::sceneController().FindSceneBase<TermsDialogSceneScript>(SceneId);
        // The dialog is made in OnInitialize, so there is nothing to open before that has run.
        if (!screen || !screen->IsInitialized()) return;
        screen->onAnswer = answer;
        screen->dialog->Open();
        screen->GetElement(ScrRect_Dialog_ScrollView).ScrollToTop();
    });
}

void TermsDialogSceneScript::SaveAgreement() {
    using Data::LocalSave, Data::LocalSaveKey;
    LocalSave::SetInt(LocalSaveKey::TermsVersion, int32_t(GlobalData::Instance().terms_version));
    LocalSave::SetBool(LocalSaveKey::TermsAgreed, true);
    LocalSave::Save();
}

void TermsDialogSceneScript::OnInitialize() {
    dialog = std::make_shared<DialogPartsBase>(*this, Canvas_uiDialogTerms, AnimGrp_uiDialogTerms_Dialogset, Btn_Dialog_BtnDISAGREEL);
    GetElement(TxtLabel_Dialog_TextHeadline).SetMessageId(TermsHeader);
    GetElement(TxtLabel_Content_TextContent).SetMessageId(TermsText);  // the area scrolls with its height
    // The answer is taken out before it is called, so a handler that opens the dialog again does
    // not lose its new answer.
    dialog->CloseOnClick(Btn_Dialog_BtnAGREER, [this] { std::exchange(onAnswer, {})(true); });
    dialog->CloseOnClick(Btn_Dialog_BtnDISAGREEL, [this] { std::exchange(onAnswer, {})(false); });
}

}  // namespace Orvane
