// How teams and their people are shown, wherever the guild war lists them.
#pragma once

#include "ui/element/UIElementObject.h"

namespace Orvane::GranWarsView {

// Each place of a screen has a number of its own. The scene `EmblemSet` must be there.
void ShowEmblem(const UIElementObject& place, uint32_t frame, uint32_t emblem, int number);
constexpr int GetTeamText(uint32_t teamNumber) { return teamNumber == 1 ? 2897 : 2898; }

}  // namespace Orvane::GranWarsView
