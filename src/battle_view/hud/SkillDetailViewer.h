// The card of a skill: for some seconds after it was chosen, and for as long as its button is held.
#pragma once

#include "battle_view/hud/BattleUISceneScript.h"
#include "ui/parts/UIPartsBase.h"

namespace Orvane::Battle::UI {

class SkillDetailViewer : public UIPartsBase {
public:
    explicit SkillDetailViewer(BattleUISceneScript& screen);

    void Show(Skill& skill, bool isOnCommandSelection);
    void Hide(std::function<void()> onHidden = {});
    void Update(float deltaTime) override;

private:
    BattleUISceneScript& screen;
    float secondsLeft = -1;  // below 0: until it is told
};

}  // namespace Orvane::Battle::UI
