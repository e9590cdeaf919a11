// What panels of missions have in common: those of the home screen, of a guild, of raids.
#pragma once

#include "ui/element/UIElementObject.h"

namespace Orvane {

class IconBase;
struct Sprite;

namespace MissionPanel {

std::string GetNumberText(int panel);  // "01" for the first
std::string GetProgressText(uint32_t progress, uint32_t target, uint32_t unitType, bool isFraction);

// Each index keeps its icon. The answer is the one that shows the reward, or none without the pool of icons.
struct Reward {
    uint32_t itemId = 0, num = 0, level = 0, rarity = 0;
};
IconBase* ShowReward(const UIElementObject& place, int iconIndex, const Reward& reward, bool canBePressed);
void ShowBanner(const UIElementObject& header, std::shared_ptr<const Sprite> banner);  // none: not that of the board before
// Those of the home screen's dialog.
void SetActiveReward(int iconIndex, bool isActive);

}  // namespace MissionPanel
}  // namespace Orvane
