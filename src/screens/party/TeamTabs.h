// Leads from one of the screens that put teams together to the other, at their foot: while the menu that leads to both is still
// to come, and unless another screen waits for the player.
#pragma once

#include "screens/menus/OutGameBottomMenuSceneScript.h"

namespace Orvane {

class TeamTabs : public IBottomMenuTab {
public:
    BottomMenuTabs CreateBottomMenuTabSetting() override;
    int GetFirstActiveTabIndex() override;
};

}  // namespace Orvane
