// What waits for the player, and what they have received (scene 14), page by page with the newest first.
#pragma once

#include "net/records/Notice.h"
#include "screens/menus/OutGameBottomMenuSceneScript.h"

namespace Orvane {

class PresentBoxSceneScript : public UISceneBase, public IBackButton, public IBottomMenuTab, public IUsingDetail {
public:
    void OnBackEvent() override;
    BottomMenuTabs CreateBottomMenuTabSetting() override;
    int GetFirstActiveTabIndex() override { return int(tab); }

protected:
    void OnPreAwake() override;
    void OnInitialize() override;
    void OnInEventPreStart() override;

private:
    enum Tab { Present, History, TabCount };

    void ShowTab(Tab next);
    void Fill();
    void FillRow(int row, const NwoPresent& present, int64_t date);
    void GoToPage(int page);
    int CountEntries() const;
    int CountPages() const;
    std::vector<NwoPresent> GetPresentsOfPage() const;

    void Receive(std::vector<NwoPresent> wanted);
    void Report(const std::vector<NwoPresent>& wanted);

    std::vector<NwoPresent> presents;         // sorted
    std::vector<NwoPresentHistory> received;  // sorted
    std::vector<uint32_t> seen;               // those that were shown as new
    Tab tab = Present;
    int pages[TabCount] = {};
    bool isWaiting = false;  // for the server
};

}  // namespace Orvane
