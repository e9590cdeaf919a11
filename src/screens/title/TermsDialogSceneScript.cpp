#include "screens/title/TermsDialogSceneScript.h"

#include "core/Global.h"
#include "core/Owned.h"
#include "core/SceneController.h"
#include "data/LocalSave.h"
#include "net/GlobalData.h"
#include "scenes/TermsDialog.h"
#include "ui/event/InputBackKeyController.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::TermsDialog;

SCENE_SCRIPT(TermsDialogSceneScript);

void TermsDialogSceneScript::Open(Owner owner, std::function<void()> onPositive, std::function<void()> onNegative) {
    Global::sceneController().EnsureLoaded(SceneId, [=] {
        if (!owner.IsAlive()) return;
        if (auto* dialog = Global::sceneController().FindSceneBase<TermsDialogSceneScript>(SceneId))
            dialog->OpenDialog(Owned(owner, onPositive), Owned(owner, onNegative));
        else
            onNegative();
    });
}

void TermsDialogSceneScript::SaveAgreement() {
    using Data::LocalSave, Data::LocalSaveKey;
    LocalSave::SetInt(LocalSaveKey::TermsVersion, int32_t(GlobalData::Instance().terms_version));
    LocalSave::SetBool(LocalSaveKey::TermsAgreed, true);
    LocalSave::Save();
}

void TermsDialogSceneScript::OnInitialize() {
    OnClick(Btn_Dialog_BtnAGREER, [this] { Answer(onPositive); });
    eventDistributor.AddListenerById(Btn_Dialog_BtnDISAGREEL, [this](UIEvent&) { Answer(onNegative); });  // and the back key
}

void TermsDialogSceneScript::OpenDialog(std::function<void()> positive, std::function<void()> negative) {
    onPositive = std::move(positive);
    onNegative = std::move(negative);
    GetElement(Canvas_uiDialogTerms).SetActive(true);
    GetElement(TxtLabel_Dialog_TextHeadline).SetMessageId(TermsHeader);
    GetElement(TxtLabel_Content_TextContent).SetMessageId(TermsText);  // the area scrolls with its height
    GetElement(AnimGrp_uiDialogTerms_Dialogset).PlayAnimation("In");
    Global::inputBackKeyController().Add(GetElement(Btn_Dialog_BtnDISAGREEL));
}

void TermsDialogSceneScript::Answer(std::function<void()> action) {
    if (!action) return;
    onPositive = onNegative = nullptr;
    Global::inputBackKeyController().Remove(GetElement(Btn_Dialog_BtnDISAGREEL));
    action();
    GetElement(AnimGrp_uiDialogTerms_Dialogset).PlayAnimation("Out", this, [this] {
        if (!onPositive) GetElement(Canvas_uiDialogTerms).SetActive(false);  // unless it was opened again
    });
}

}  // namespace Orvane
