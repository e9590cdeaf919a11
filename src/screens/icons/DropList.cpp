/*
 * Shows drops in a screen's list and brings them in one by one. Show sorts them and prepares each
 * place with its icon, but hidden; Update has to be called with the passing time and reveals the
 * places in order. A new Show starts the sequence again from the first.
 */
#include "screens/icons/DropList.h"

#include "data/DropItems.h"
#include "screens/icons/IconSetSceneScript.h"
#include "screens/party_set/UnitPanel.h"

namespace Orvane {

void DropList::Show(const std::vector<std::shared_ptr<Data::DataItemAll>>& drops, Marks marks) {
    const auto sorted = Data::DropItemListUtility::DropItemListSort(drops);
    count = int(sorted.size());
    shownCount = 0;
    shownSeconds = 0;
    screen.FillList(place, sorted.size(), [&](int i) {
        const Data::DataItemAll& drop = *sorted[size_t(i)];
        const UIElementObject own = screen.GetElement(place, i);
        own.SetActive(false);
        IconSetSceneScript* icons = IconSetSceneScript::Find();
        if (!icons) return;
        IconSet& set = icons->Duplicate(own.GetSceneObject(), screen.sceneId, i);
        FitInto(own, set.node);
        ItemIcon& icon = set.GetItemIcon();
        icon.Setup(ToIconData(drop));
        icon.ClearEventMarks();
        icon.SetMark(IconMark::New, std::ranges::count(marks.newIds, drop.itemId) > 0);
        // Item and amount must both match, and a match is used up: with two equal drops and one
        // special entry, only one drop gets the mark.
        const auto special =
            std::ranges::find_if(marks.special, [&](const NwoItem& one) { return one.item_id == drop.itemId && one.num == drop.num(); });
        icon.SetMark(marks.specialMark, special != marks.special.end());
        if (special != marks.special.end()) marks.special.erase(special);
    });
}

void DropList::Update(float deltaTime) {
    constexpr float SecondsPerItem = 0.06f;
    shownSeconds += deltaTime;
    // After 0.2 seconds 0.2 / 0.06 gives 3, so three places are out. A long frame reveals several
    // at once, and the minimum stops the loop at the last drop.
    for (const int due = std::min(int(shownSeconds / SecondsPerItem), count); shownCount < due; ++shownCount) {
        const UIElementObject own = screen.GetElement(place, shownCount);
        own.SetActive(true);
        own.PlayAnimation("In");
    }
}

}  // namespace Orvane
