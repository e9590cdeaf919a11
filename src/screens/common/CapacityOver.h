// When the player holds more characters or symbols than there is room for.
#pragma once

#include "data/ItemUtility.h"

namespace Orvane::ItemUtility {

// Tells the player and offers both ways out. False: there is room, and nothing opens.
bool OpenCapacityOverDialog(CapacityOverType type, std::function<void()> onFinishedToOrganize, std::function<void()> onFinishedToExpansion);
bool CheckCharacterSymbolBox();  // true: there is room

}  // namespace Orvane::ItemUtility
