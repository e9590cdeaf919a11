// How full the Zenbel's bowl is, how long that lasts, and how much faster everybody grows:
//
//     const UIFoodGauge gauge{*this, {.now = Img_FoodGauge_Now, .after = Img_FoodGauge_After, …}};
//     gauge.Show(room.GetBowl(), room.GetBowl(food, boost));
#pragma once

#include "screens/zenbel/ZenbelRoom.h"
#include "ui/widgets/UIComponents.h"

namespace Orvane {

struct FoodGaugeId {
    uint64_t now = 0, after = 0, rate = 0, seconds = 0, growth = 0, percent = 0, boost = 0;
};
class UIFoodGauge : public UIComponent<FoodGaugeId> {
public:
    using UIComponent::UIComponent;
    void Show(const ZenbelRoom::Bowl& now, const ZenbelRoom::Bowl& after) const;
    void Show(const ZenbelRoom::Bowl& now) const { Show(now, now); }

    static std::string WriteTime(int32_t seconds);  // -1: unknown
};

}  // namespace Orvane
