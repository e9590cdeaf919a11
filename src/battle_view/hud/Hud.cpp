/*
 * Lets the AI pick the commands, then sends them, without any player.
 */
#include "battle_view/hud/Hud.h"

#include "battle/Mirror.h"

namespace Orvane::Battle {

void Hud::BeginCommandSelection(ViewModel& viewModel) {
    ModelMediator::SelectByAI(viewModel);
    ModelMediator::SendCommandSelection(viewModel);
}

}  // namespace Orvane::Battle
