// Shows what was drawn, one result after another: the light from which it comes, then its card, and what is new about it.
// A touch leads to the card, and from there to the next result.
//
//     auto shown = staging.Show(result, lights.lights[0].falling);
//     co_yield shown;
#pragma once

#include "core/Steps.h"
#include "screens/gacha/GachaData.h"
#include "ui/element/UISceneBase.h"

namespace Orvane {

class GachaResultStaging : public Object {
public:
    explicit GachaResultStaging(UISceneBase& screen) : screen(&screen) {}

    Steps Show(GachaResultData result, int newTone);  // of the light, as it came down
    void Hurry() { (isSeen ? goesOn : hurries) = true; }
    void Update(float deltaTime);  // the light behind it

private:
    std::function<bool()> SetCard(const PrizeData& prize, int slot);  // whether its picture is still on its way
    Steps ShowNew(PrizeData prize);
    Steps Wait(float seconds);

    Ref<UISceneBase> screen;
    bool hurries = false, isSeen = false, goesOn = false;
    int tone = 0;
    float time = 0, light = 0;  // how far the light has grown, 0 … 1
};

}  // namespace Orvane
