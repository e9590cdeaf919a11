// What the raid screens share: the tabs at their foot, which lead from one to the next, and the way home.
#pragma once

#include "screens/menus/OutGameBottomMenuSceneScript.h"

namespace Orvane {

class RaidSceneBase : public UISceneBase, public IBackButton, public IBottomMenuTab {
public:
    static bool IsOwnMorvaCreated();  // the player's own roams, until they have heard of its end
    static bool IsOwnMorvaOver();     // it has fallen, or its time has passed

    BottomMenuTabs CreateBottomMenuTabSetting() override;
    int GetFirstActiveTabIndex() override;
    void OnBackEvent() override;

protected:
    void OnPreAwake() override;  // loads the header
    virtual bool CanLeave() const { return true; }

private:
    struct Tab {
        uint32_t sceneId;
        int messageId;
    };
    const std::vector<Tab>& GetTabs();  // as they were when the screen came
    void BottomMenuUIEvent(int index);

    std::vector<Tab> tabs;
};

}  // namespace Orvane
