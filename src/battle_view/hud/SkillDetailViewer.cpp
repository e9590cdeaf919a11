#include "battle_view/hud/SkillDetailViewer.h"

#include "battle/Progress.h"
#include "battle_view/hud/Controller.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "scenes/BattleUI.h"
#include "screens/character/SkillDetail.h"
#include "tables/Scenes.h"

namespace Orvane::Battle::UI {

using namespace UIElement::BattleUI;

SkillDetailViewer::SkillDetailViewer(BattleUISceneScript& screen) : UIPartsBase(screen, AnimGrp_uiBattle02_SkillDetail), screen(screen) {
    SetActive(false);
}

void SkillDetailViewer::Show(Skill& skill, bool isOnCommandSelection) {
    constexpr uint32_t SkillDetailDuration = 10001;
    if (isOnCommandSelection && screen.controller().IsOn(Option::HidesSkillDetail)) return;
    auto* cards = Global::sceneController().FindSceneBase<SkillDetailSceneScript>(SCENES::SkillDetail);
    if (!cards || !cards->IsInitialized()) return;
    secondsLeft = isOnCommandSelection ? Constant::Rate(SkillDetailDuration) : -1;
    SkillDetail& card = cards->Duplicate(GetRoot().GetSceneObject(), SceneId, 0);
    card.ApplyByCurrentData(skill);
    card.Open();
    Open();
}

void SkillDetailViewer::Hide(std::function<void()> onHidden) {
    secondsLeft = -1;
    Close(Owner::Nobody(), std::move(onHidden));
}

void SkillDetailViewer::Update(float deltaTime) {
    if (secondsLeft < 0) return;
    secondsLeft -= deltaTime;
    if (secondsLeft < 0) Hide();
}

}  // namespace Orvane::Battle::UI
