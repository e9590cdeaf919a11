// Asks for the player's own figure and its element (scene 309). Nothing is sent: the caller gets them.
#pragma once

#include "ui/parts/DialogScene.h"

namespace Orvane {

struct PlayerFigure {
    uint32_t gender = 1, element = 1;
    bool operator==(const PlayerFigure&) const = default;
};

class PlayerSetDialog : public DialogPartsBase {
public:
    explicit PlayerSetDialog(UISceneBase& scene);
    void Show(PlayerFigure figure, std::function<void(PlayerFigure chosen)> onDecided);

private:
    void Choose(PlayerFigure figure);
    void Confirm();

    PlayerFigure current, chosen;
    std::function<void(PlayerFigure)> onDecidedCallback;
};

class PlayerSetDialogSceneScript : public DialogSceneScript<PlayerSetDialog> {
public:
    static void ShowDialog(PlayerFigure current, uint32_t ownerSceneId, Owner owner, std::function<void(PlayerFigure chosen)> onDecided);
};

}  // namespace Orvane
