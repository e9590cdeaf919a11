// A running battle as text, for the pages of the battle debugger and for tests.
#pragma once

#include "battle/Types.h"

namespace Orvane::BattleText {

std::string OfModel(const Battle::Model& model);  // or of its mirror
std::string OfCommand(const Battle::Command* command);
std::string OfEffects(const Battle::Command* command, int currentEffectIndex);  // the one that plays is yellow
std::string GetEffectName(const Battle::Effect& effect);

}  // namespace Orvane::BattleText
