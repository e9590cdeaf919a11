// The switches in the corner: the computer plays, the speed, the options. In the first battles also the way past them.
#pragma once

#include "battle_view/hud/BattleUISceneScript.h"

namespace Orvane::Battle::UI {

enum class FastMode;

class SystemMenu : public Object {
public:
    explicit SystemMenu(BattleUISceneScript& screen);

    void Initialize();
    void Show();
    void SetAutomatic(bool isAutomatic);        // as if the player had switched it
    void ShowFastMode(FastMode mode) const;
    void SetButtonsInteractable(bool isInteractable);  // while commands are chosen
    // Banners that cover the menu lift these buttons above themselves.
    void ChangeButtonParent(uint64_t canvas);
    void ResetButtonParent();

private:
    void OpenOptions();
    void OnOptionsClosed();
    void AskToSkipTutorial();

    BattleUISceneScript& screen;
    std::optional<Vector3> placeInRow;  // of the lifted button
    enum class Options { Idle, Loading, Shown } options = Options::Idle;
};

}  // namespace Orvane::Battle::UI
