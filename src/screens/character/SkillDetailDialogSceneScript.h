// The card of one skill in a dialog:
//
//     OpenOver<SkillDetailDialogSceneScript>(SCENES::SkillDetailDialog, SceneId, [=](auto& dialog) { dialog.Open(unit, skill); });
#pragma once

#include "data/Skill.h"
#include "ui/parts/DialogScene.h"

namespace Orvane {

namespace Data {
class Character;
class GranSkill;
}  // namespace Data
class SkillDetail;

class SkillDetailDialogSceneScript : public UISceneBase {
public:
    void Open(std::shared_ptr<const Data::Character> owner, Data::Skill skill);
    void Open(const Data::GranSkill& skill);

    std::shared_ptr<DialogPartsBase> dialog;

protected:
    void OnInitialize() override;

private:
    void Show(std::function<void(SkillDetail& card)> fill);
};

}  // namespace Orvane
