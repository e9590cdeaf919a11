// The buttons of what a member can do. What they show they read from the mirror, each time they are refreshed.
#pragma once

#include "battle_view/hud/BattleUISceneScript.h"

namespace Orvane {
namespace UI {
class AnimationSynchronizer;
}
}  // namespace Orvane

namespace Orvane::Battle::UI {

class PlayerCharacterPanel;

// The ids of one button's parts.
struct SkillFace {
    uint64_t place, button, icon, selected, cooling, turns;
};

class SkillButton {
public:
    SkillButton(PlayerCharacterPanel& panel, int skillIndex);

    Skill* skill = nullptr;
    bool isSelectable = true;  // else it only shows

    void UpdateWithSkill(Skill* newSkill);
    void Refresh();
    void Show(bool showsAlways, bool isNowSelectable);
    void Hide();
    void UpdateSelection();
    void Select();
    bool IsForced() const;  // its owner charges it: it goes off by itself

private:
    UIElementObject Get(uint64_t elementId) const;
    void ShowTurns(int turns);
    void PlayUnlockDirection();
    void SetSelected(bool selected);

    PlayerCharacterPanel& panel;
    const SkillFace& face;
    const int skillIndex;
    bool isShown = false, isSelected = false;
    const Skill* unlockedSkill = nullptr;  // the last one that was seen to become usable here: others may only have been shown since
    int shownTurns = 0;
};

class ElementBlastButton {
public:
    explicit ElementBlastButton(PlayerCharacterPanel& panel);

    Skill* skill = nullptr;
    bool isSelectable = true;

    void UpdateWithSkill(Skill* newSkill);
    void Show(bool isNowSelectable);
    void Hide();
    void Refresh();
    void Select();
    bool Unselect();  // true: it was selected
    bool CanPress() const;

private:
    UIElementObject Get(uint64_t elementId) const;
    void PlayUnlockDirection();
    void SetSelected(bool selected);
    void ShowAura(bool isOn) const;

    PlayerCharacterPanel& panel;
    bool isShown = false, isSelected = false;
    const Skill* unlockedSkill = nullptr;  // as above
    int unlockedStage = -1;                // of a blast that grows; -1: it cannot be paid
};

}  // namespace Orvane::Battle::UI
