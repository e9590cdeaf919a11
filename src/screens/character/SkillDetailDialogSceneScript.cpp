/*
 * Shows one skill card inside a dialog. Each Open wraps its skill in a function that fills a card,
 * and Show runs it on a card copied from the borrowed card scene. An invalid skill or a missing
 * owner leaves the dialog closed.
 */
#include "screens/character/SkillDetailDialogSceneScript.h"

#include "data/GranSkill.h"
#include "scenes/SkillDetailDialog.h"
#include "screens/character/SkillDetail.h"
#include "tables/Scenes.h"
#include "ui/parts/OpenOver.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::SkillDetailDialog;

SCENE_SCRIPT(SkillDetailDialogSceneScript);

void SkillDetailDialogSceneScript::OnInitialize() {
    dialog =
        std::make_shared<DialogPartsBase>(*this, Canvas_uiDialogSkillDetail, AnimGrp_uiDialogSkillDetail_Dialogset, Btn_Dialog_BtnCenter);
}

void SkillDetailDialogSceneScript::Open(std::shared_ptr<const Data::Character> owner, Data::Skill skill) {
    // The function holds the owner itself, since Apply takes a reference and may run after this
    // call has returned.
    if (owner && skill.IsValid()) Show([owner = std::move(owner), skill](SkillDetail& card) { card.Apply(skill, *owner); });
}

void SkillDetailDialogSceneScript::Open(const Data::GranSkill& skill) {
    if (skill.IsValid()) Show([skill](SkillDetail& card) { card.ApplyGranSkill(skill); });
}

void SkillDetailDialogSceneScript::Show(std::function<void(SkillDetail&)> fill) {
    Borrow<SkillDetailSceneScript>(SCENES::SkillDetail, this, [this, fill = std::move(fill)](SkillDetailSceneScript& cards) {
        SkillDetail& card = cards.Duplicate(GetObject(Node_Dialog_Content), SceneId, 0);
        // Filled before card and dialog open, so that neither appears with the template's content.
        fill(card);
        card.Open();
        dialog->Open();
    });
}

}  // namespace Orvane
