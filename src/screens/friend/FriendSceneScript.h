// Whom the player follows, who follows them, and a search by number (scene 40).
#pragma once

#include "net/records/Player.h"
#include "screens/common/PageButtons.h"
#include "screens/friend/PlayerDetailView.h"
#include "screens/menus/OutGameBottomMenuSceneScript.h"
#include "ui/lists/UIListView.h"

namespace Orvane {

class FriendSceneScript : public UISceneBase, public IBackButton, public IBottomMenuTab {
public:
    void OnBackEvent() override;
    BottomMenuTabs CreateBottomMenuTabSetting() override;
    int GetFirstActiveTabIndex() override { return int(tab); }

protected:
    void OnInitialize() override;
    // Entering the scene starts on the followed players, whichever tab was open before.
    void OnInEventPreStart() override { ShowTab(Tab::Follow); }

private:
    // The values index the table of tabs and come from the menu as plain ints, so a new tab needs
    // its row in the same place.
    enum class Tab { Follow, Follower, Search };
    struct Entry {
        NwoFriendProfile profile;
        int unread = 0;  // in the friends' chat
    };

    void ShowTab(Tab next);
    void Ask(int page);
    void Show(const List<NwoFriendProfile>& profiles, int count, int page);
    void SetupSearch();
    void Search();
    void CountUnread(uint32_t profileId);

    void Fill(int index, int copy);
    void Change(uint32_t profileId, const std::function<void(Entry& entry)>& change);
    template <class Action>
    void OnPress(uint64_t element, Action action);
    void OpenProfile(const NwoFriendProfile& profile);
    void OpenChat(const NwoFriendProfile& profile);

    // In the order of the list: a row's index is an index in here, so both must be changed
    // together, as Show does.
    std::vector<Entry> entries;
    // Empty until OnInitialize builds it for this scene, as are the two below.
    std::optional<UIListView> list;
    std::optional<PageButtons> pages;
    std::optional<PlayerDetailView> profileView;
    Tab tab = Tab::Follow;
    int asked = 0;  // answers to earlier questions come too late
};

}  // namespace Orvane
