/*
 * Opens the details scene for one character, at once if that scene is loaded, otherwise when its
 * loading ends, and tells it whether to hold facts back.
 */
#include "battle_view/hud/CharacterDetailViewer.h"
#include "battle/actors/Character.h"

#include "battle/Mirror.h"
#include "battle/actors/Team.h"
#include "battle_view/BattleDetailsSceneScript.h"
#include "battle_view/hud/Controller.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "tables/Scenes.h"

namespace Orvane::Battle::UI {

void ShowCharacterDetail(BattleUISceneScript& screen, Character& character) {
    const BattleType type = screen.viewModel().battleType();
    const bool isOpen = character.team.isPlayerTeam() || type == BattleType::Ant || type == BattleType::Rod;  // else it keeps its secrets
    // Runs now or after the load, so whether the character is open is settled beforehand, while
    // the character is only referred to and must still exist then.
    auto show = [&character, isOpen] {
        auto* details = Global::sceneController().FindSceneBase<BattleDetailsSceneScript>(SCENES::BattleDetails);
        if (details && details->IsInitialized()) details->Show(character, !isOpen);
    };
    if (Global::sceneController().IsLoadComplete(SCENES::BattleDetails, true)) show();
    else screen.LoadSceneAdditive(SCENES::BattleDetails, &screen.controller(), show);  // who is shown goes with the battle
}

}  // namespace Orvane::Battle::UI
