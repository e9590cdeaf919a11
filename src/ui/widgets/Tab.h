// Tabs: each shows its content in place of the others'.
//
//     tabs.AddTab(std::make_shared<Tab>(GetElement(Tog_Menu_Info), GetElement(Node_Menu_Info)));
//     tabs.RegisterSwitchEventListenerWith(eventDistributor);
//     tabs.SwitchByIndex(0);
#pragma once

#include "ui/event/UIEventDistributor.h"

namespace Orvane {

class Tab {
public:
    Tab(const UIElementObject& switchElement, const UIElementObject& contentRoot)
        : switchElement(switchElement), contentRoot(contentRoot) {}
    virtual ~Tab() = default;

    virtual void ShowContent() { SetContentVisible(true); }
    virtual void HideContent() { SetContentVisible(false); }
    virtual void SetContentVisible(bool visible);
    virtual void SetEnabled(bool isEnabled) { switchElement.SetActive(isEnabled); }

    UIElementObject switchElement, contentRoot;  // the toggle or button, and what it shows

private:
    bool isContentVisible = false;
};

class TabGroup : public Object {
public:
    void AddTab(std::shared_ptr<Tab> tab) { tabs.push_back(std::move(tab)); }
    void RegisterSwitchEventListenerWith(UIEventDistributor& distributor);
    void SwitchTo(Tab* tab);  // none: nothing is shown
    void SwitchByIndex(int index) { SwitchTo(tabs.at(size_t(index)).get()); }
    void OnHide() { SwitchTo(nullptr); }

private:
    std::vector<std::shared_ptr<Tab>> tabs;
    Tab* currentTab = nullptr;
};

}  // namespace Orvane
