// State graphs name the usual look and sound of a blow. Here it becomes what this blow deserves: a miss, a critical
// one, or one on an exposed core. Which names are the usual ones stands with the effects.
#pragma once

#include "battle_view/direction/DirectionParameters.h"

namespace Orvane::Battle::DirectionConverters {

// "": it is not to be played. Other names stay as they are.
std::string ConvertEffect(const std::string& effectName, const TargetInformation* target);
std::string ConvertSound(const std::string& cueName, const BattleActor& agent);

// What comes in addition, or in place of the usual.
void PlayEffect(const TargetInformation& target);
void PlaySound(const BattleActor& agent);

}  // namespace Orvane::Battle::DirectionConverters
