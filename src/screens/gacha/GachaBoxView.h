// A chest: how much is left in it, and the best that it still holds.
#pragma once

#include "net/records/Gacha.h"
#include "ui/parts/UIPartsBase.h"

namespace Orvane {

class GachaBoxView : public UIPartsBase {
public:
    explicit GachaBoxView(UISceneBase& screen);
    void Show(const NwoGachaParam& gacha);

    static bool HoldsLuckyChance(const NwoGachaParam& gacha);  // in any of its steps

private:
    void ShowPickUp(const NwoGachaBoxPrize& step);
};

}  // namespace Orvane
