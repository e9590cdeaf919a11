// The card of a skill: for some seconds after it was chosen, and for as long as its button is held.
#pragma once

#include "battle_view/hud/BattleUISceneScript.h"

namespace Orvane::Battle::UI {

class SkillDetailViewer : public Object {
public:
    explicit SkillDetailViewer(BattleUISceneScript& screen);

    void Show(Skill& skill, bool isOnCommandSelection);
    void Hide(std::function<void()> onHidden = {});
    void Update(float deltaTime);

private:
    BattleUISceneScript& screen;
    bool isShown = false;
    float secondsLeft = -1;  // below 0: until it is told
    int opening = 0;         // a new one overtakes the end of the one before
};

}  // namespace Orvane::Battle::UI
