// Icons on which the player takes so many of each item: a touch takes one, the button on the icon's corner gives one back, and a held finger goes
// on, ever quicker.
//
//     chooser.emplace(items, [this] { ShowCost(); });                                       // whenever the player has changed them
//     for (size_t i = 0; i < items.entries.size(); ++i) chooser->Show(i, icons.DuplicateItem(place, SceneId, int(i)));
//     chooser->Update(GetWorld().deltaTime);                                                // in each frame
#pragma once

#include "assets/sound/SoundManager.h"
#include "screens/common/ChosenItems.h"
#include "screens/common/HoldToRepeat.h"
#include "screens/icons/ItemIcon.h"

namespace Orvane {

class ItemChooser : public Object {
public:
    ItemChooser(ChosenItems& items, std::function<void()> onChange, HoldToRepeat::Pace pace = HoldToRepeat::Usual)
        : items(items), onChange(std::move(onChange)), hold(pace) {}

    void Show(size_t place, ItemIcon& icon);  // the entry of this place
    void Refresh() const;  // after the items have changed elsewhere
    void Update(float deltaTime) { hold.Update(deltaTime); }
    void Stop() { hold.Stop(); }

private:
    bool Change(size_t place, int by);

    ChosenItems& items;
    std::function<void()> onChange;
    HoldToRepeat hold;
    std::vector<Ref<ItemIcon>> icons;  // by their places
    std::array<SoundHandle, 5> sounds;  // of a held finger, whose steps would drown all others
    size_t nextSound = 0;
};

}  // namespace Orvane
