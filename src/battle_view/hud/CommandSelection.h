// The player's choice of one turn: a skill for each member, an enemy to strike, or the rush of the whole side. All of
// it is chosen on the mirror; the fight button sends it to the battle.
#pragma once

#include "battle_view/hud/BattleUISceneScript.h"

namespace Orvane::Battle::UI {

class RushLevels;

class CommandSelection : public Object {
public:
    explicit CommandSelection(Controller& controller) : controller(controller) {}

    bool isSelectionEnd = false;  // the turn may begin once its hide animations have ended too
    bool isVisible = false;
    bool isAutomatic = false;
    int hideAnimationCount = 0;
    bool CanLeave() const { return isSelectionEnd && hideAnimationCount == 0; }
    std::vector<Character*> elementBlastSelectedCharacters;  // in the order of their choice

    bool IsEnabled() const;  // the view waits for a choice
    void BeginSelection();
    void Show();
    void Hide();
    void EndSelection();
    void SelectAutomatically();
    void OnAutoToggled(bool isOn);
    void SelectSkillByAI();  // suggests what the player may change

    void OnSelectSkill(Skill& skill);
    void OnSelectSkillTarget(Skill& skill, int memberIndex);
    void OnSelectElementBlast(Character& owner);
    void ReverseRush();
    void UpdateOnSkillSelection(const Character& owner);

private:
    void OnSideChangeDirectionEnd();
    void OnSelectedElementBlast(Character& owner);
    void ResetSelectionInhibited(Skill& elementBlast);
    void UpdateSkillButtons(const Character& owner);
    BattleUISceneScript* screen() const;

    Controller& controller;
};

// The fight button, the rush's, and which side must fight when only one may.
class CommandMenu : public Object {
public:
    explicit CommandMenu(BattleUISceneScript& screen);
    ~CommandMenu() override;

    void SetInteractable(bool isInteractable);
    void Show();
    void Hide(std::function<void()> onHidden);
    void HideButtons();  // the battle is over
    void OnBeginCommandSelection();

private:
    void OpenReverseRush();
    void ExplainReverseRush();
    void ShowBackupMembers();
    void OnReverseRushAnswered(bool isCanceled);
    bool CanReverseRush() const;

    BattleUISceneScript& screen;
    std::unique_ptr<RushLevels> rushLevels;
    bool showsReverseRush = true, isReverseRushOpen = false, hasBackupMembersShown = false;
};

}  // namespace Orvane::Battle::UI
