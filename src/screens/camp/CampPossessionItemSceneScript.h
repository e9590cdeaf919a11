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
    int GetFirstActiveTabIndex() override { return 0; }

protected:
    void OnPreAwake() override;
    void OnInEventPreStart() override;
    void OnInEventPost() override;

private:
    void ShowTab(int tab);
    void ShowItem(int index, int copy) const;

    std::vector<std::shared_ptr<Data::DataItem>> items;  // of the tab
    ReusingLayoutController list;
};

}  // namespace Orvane
