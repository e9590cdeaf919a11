// What something costs in Sulmet, what the player has, and the button that pays. It stands in a scene as the fragment `PriceBar`:
//
//     Footer  PriceBar  bottom right 600x72+30+100
//
//     const PriceBar price{*this, PRICE_BAR_ELEMENTS(Btn_Footer_BtnDECIDE)};
//     price.Show(model.GetCost(Strengthening::Level), model.isCanPlay);
#pragma once

#include "ui/element/UISceneBase.h"

namespace Orvane {

class PriceBar {
public:
    struct Elements {
        uint64_t needed, held, decide;
    };
    PriceBar(UISceneBase& scene, const Elements& elements) : scene(&scene), elements(elements) {}

    void Show(int64_t sulmet, bool canDecide) const;  // red when it is more than there is

private:
    Ref<UISceneBase> scene;
    Elements elements;
};

// By the names that the fragment gives them.
#define PRICE_BAR_ELEMENTS(DECIDE) {.needed = Txt_Cost_Needed, .held = Txt_Purse_Held, .decide = DECIDE}

}  // namespace Orvane
