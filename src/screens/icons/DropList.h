// What was won, in a list of a screen. The most valuable comes first, and one after another.
#pragma once

#include "data/DataItem.h"
#include "net/records/Item.h"
#include "screens/icons/IconBase.h"

namespace Orvane {

class DropList {
public:
    DropList(UISceneBase& screen, uint64_t place) : screen(screen), place(place) {}  // copied for each; its group "In" brings it

    struct Marks {
        std::vector<uint32_t> newIds{};  // of what the player had never had
        std::vector<NwoItem> special{};  // what an event gave more of, which marks as many of them
        IconMark specialMark = IconMark::DropEffect;
    };
    void Show(const std::vector<std::shared_ptr<Data::DataItemAll>>& drops, Marks marks);
    void Update(float deltaTime);

private:
    UISceneBase& screen;
    const uint64_t place;
    float shownSeconds = 0;
    int count = 0, shownCount = 0;
};

}  // namespace Orvane
