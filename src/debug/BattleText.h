// A running battle as text, for the pages of the battle debugger and for tests.
#pragma once

#include "battle/Types.h"

namespace Orvane::Battle {
class BattleDirection;
class ShownViewModel;
}  // namespace Orvane::Battle

namespace Orvane::BattleText {

std::string OfModel(const Battle::Model& model);  // or of its mirror
std::string OfCommand(const Battle::Command* command);
std::string OfEffects(const Battle::Command* command, int currentEffectIndex);  // the one that plays is yellow

// Of a battle on its screen: what its start waits for, what plays, and how everyone stands.
std::string OfViewModel(const Battle::ShownViewModel& viewModel);
std::string OfPlayingCommand(const Battle::BattleDirection& direction);
std::string OfPlayingEffects(const Battle::BattleDirection& direction);
std::string OfActors(const Battle::BattleDirection& direction, TeamId teamId);
std::string GetEffectName(const Battle::Effect& effect);

}  // namespace Orvane::BattleText
