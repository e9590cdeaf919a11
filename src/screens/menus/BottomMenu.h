// The strip at the foot of a screen: a back button and up to four tabs. It knows nothing of screens.
#pragma once

#include "ui/parts/UIPartsBase.h"

namespace Orvane {

struct BottomMenuTabSetting {
    std::variant<int32_t, std::string> message;  // a built-in one by its number, or the text itself
    std::function<void(int tab)> onClick;
    std::function<void(int tab)> onDisableClick;
    std::function<void(int tab, UIElementObject button)> onInitialize;  // whenever the strip shows it anew
    bool isInteractable = true;
};
// Shared with the screen, which may change a setting that it has handed out.
using BottomMenuTabs = std::shared_ptr<std::vector<BottomMenuTabSetting>>;

// One for each row, with its name:  MakeBottomMenuTabs(Tabs, &TabRow::name, [this](int tab) { ShowTab(tab); })
template <class Rows, class Name>
BottomMenuTabs MakeBottomMenuTabs(const Rows& rows, Name name, const std::function<void(int tab)>& onClick) {
    auto tabs = std::make_shared<std::vector<BottomMenuTabSetting>>();
    for (const auto& row : rows) {
        BottomMenuTabSetting& tab = tabs->emplace_back();
        tab.message = std::invoke(name, row);
        tab.onClick = onClick;
    }
    return tabs;
}

class BottomMenu : public UIPartsBase {
public:
    static constexpr int TabCount = 4;

    explicit BottomMenu(UISceneBase& scene);

    // With `useTabAslikeToggle`, the current tab is marked. Without a back button and tabs, the strip stays as
    // it is.
    void Open(bool useBackBtn, bool useTabAslikeToggle, int startIndex, BottomMenuTabs tabSetting, int backKeyPlace);

    void ChangeTab(int index);
    UIElementObject GetBackButton() const;
    UIElementObject GetTabButton(int index) const;
    void SetTabMessageId(int index, std::string_view text);
    void SetTabNumberIcon(int index, int64_t number);  // until the strip closes
    void SetTabPossibleIcon(int index, bool isPossible);

    std::function<void()> onClickBackButton;
    std::function<void()> onOpened;
    int currentTabIndex = 0;
    bool useTabAslikeToggle = false;
    BottomMenuTabs tabSetting;

protected:
    void OnOpened() override;
    void OnClose() override;
    void OnClosed() override { HideIcons(); }

private:
    int GetUsedTabs() const { return tabSetting ? std::min(int(tabSetting->size()), TabCount) : 0; }
    void OnEventTabButton(int index, UIEventType eventType);
    void ShowTabs();
    void UpdataTabSpacing();
    void RefreshTabAnimation();
    void HideIcons();
};

}  // namespace Orvane
