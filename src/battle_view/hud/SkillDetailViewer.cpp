#include "battle/actors/Character.h"
#include "battle_view/hud/SkillDetailViewer.h"

#include "battle/Progress.h"
#include "battle/skills/Skill.h"
#include "battle_view/hud/Controller.h"
#include "engine/Log.h"
#include "scenes/BattleUI.h"

namespace Orvane::Battle::UI {

using namespace UIElement::BattleUI;

SkillDetailViewer::SkillDetailViewer(BattleUISceneScript& screen) : screen(screen) { screen.GetElement(AnimGrp_uiBattle02_SkillDetail).SetActive(false); }

void SkillDetailViewer::Show(Skill&, bool isOnCommandSelection) {
    constexpr uint32_t SkillDetailDuration = 10001;
    if (isOnCommandSelection && screen.controller().IsOn(Option::HidesSkillDetail)) return;
    secondsLeft = isOnCommandSelection ? Constant::Rate(SkillDetailDuration) : -1;
    ++opening;
    const UIElementObject place = screen.GetElement(AnimGrp_uiBattle02_SkillDetail);
    place.SetActive(true);
    Pending("shows the card of a skill");
    if (!std::exchange(isShown, true)) place.PlayAnimation("In");
}

void SkillDetailViewer::Hide(std::function<void()> onHidden) {
    secondsLeft = -1;
    auto hidden = [onHidden = std::move(onHidden)] {
        if (onHidden) onHidden();
    };
    if (!std::exchange(isShown, false)) return hidden();
    const UIElementObject place = screen.GetElement(AnimGrp_uiBattle02_SkillDetail);
    place.PlayAnimation("Out", Owner::Nobody(), [this, self = Ref(this), place, hidden, now = opening] {
        if (self && now == opening && !isShown) place.SetActive(false);
        hidden();
    });
}

void SkillDetailViewer::Update(float deltaTime) {
    if (secondsLeft < 0) return;
    secondsLeft -= deltaTime;
    if (secondsLeft < 0) Hide();
}

}  // namespace Orvane::Battle::UI
