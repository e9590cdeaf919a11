/*
 * Keeps one tab of a group current: a toggle's event leads to the switch, which hides the old
 * content before it shows the new.
 */
#include "ui/widgets/Tab.h"

namespace Orvane {

void Tab::SetContentVisible(bool visible) {
    switchElement.ToggleSilently(visible);
    if (std::exchange(isContentVisible, visible) != visible) contentRoot.SetActive(visible);
}

void TabGroup::RegisterSwitchEventListenerWith(UIEventDistributor& distributor) {
    for (const auto& tab : tabs)
        distributor.AddListenerByElement(tab->switchElement, [group = Ref(this), tab = tab.get()](UIEvent& event) {
            if (!group) return;
            if (event.eventType == UIEventType::On) group->SwitchTo(tab);
            // A tap on the current tab's toggle would turn it off while its content stays, so it
            // is put on again, silently, without another event.
            if (event.eventType == UIEventType::Off && tab == group->currentTab) tab->switchElement.ToggleSilently(true);
        });
}

void TabGroup::SwitchTo(Tab* tab) {
    if (tab == currentTab) return;
    if (currentTab) currentTab->HideContent();
    if (tab) tab->ShowContent();
    currentTab = tab;
}

}  // namespace Orvane
