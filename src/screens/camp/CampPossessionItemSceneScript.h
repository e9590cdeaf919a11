// All that the player carries (scene 174), in three lists: valuables, materials, and what must be used in time.
#pragma once

#include "screens/menus/OutGameBottomMenuSceneScript.h"
#include "ui/lists/ReusingLayoutController.h"

namespace Orvane {

namespace Data {
struct DataItem;
}

class CampPossessionItemSceneScript : public UISceneBase, public IBackButton, public IBottomMenuTab {
public:
    void OnBackEvent() override;
    BottomMenuTabs CreateBottomMenuTabSetting() override;
    int GetFirstActiveTabIndex() override { return tab; }

protected:
    void OnPreAwake() override;
    void OnInEventPreStart() override;
    void OnInEventPost() override;

private:
    void ShowTab(int next);
    void ShowItem(int index, int copy) const;

    int tab = 0;
    std::vector<std::shared_ptr<Data::DataItem>> items;  // of the tab
    ReusingLayoutController list;
};

}  // namespace Orvane
