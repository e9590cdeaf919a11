// The team's menu (scene 69), which leads to all that shapes a party: on three pages those for characters, symbols and Zenbel.
#pragma once

#include "screens/menus/OutGameBottomMenuSceneScript.h"
#include "ui/parts/PagedScreen.h"

namespace Orvane {

enum class CustomizePage { Party, Symbol, Zenbel };

class CharacterCustomizeSceneScript : public PagedScreen<CustomizePage>, public IBottomMenuTab {
public:
    static void SetStartPageType(CustomizePage page);  // for the next visit alone
    static void ReturnTo(CustomizePage page);           // for the screens that it leads to

    void OnBackEvent() override;
    BottomMenuTabs CreateBottomMenuTabSetting() override;
    int GetFirstActiveTabIndex() override { return int(GetCurrentPage()); }

protected:
    void OnInitialize() override;
    void OnInEventPost() override;
    void OnOutEventPre() override;
    void OnPageChanged() override;

private:
    void Leave(uint32_t sceneId, bool comesBack = false);
    void GoToFateBranch();

    std::set<CustomizePage> greeted;
    bool isLeaving = false;
};

}  // namespace Orvane
