// The steps of an offer that gets better with each of them: those that are over, the next one, and the rounds to come.
#pragma once

#include "screens/gacha/GachaRounds.h"
#include "ui/parts/UIPartsBase.h"

namespace Orvane {

class ResourceCacheSubdivisional;

class GachaStepupView : public UIPartsBase {
public:
    GachaStepupView(UISceneBase& screen, const ResourceCacheSubdivisional& pictures);
    std::function<void(const NwoGachaButton& button)> onLookAtChoice;

    void Show(const NwoGachaParam& shown);

private:
    void ShowRounds();
    void ShowSteps(int32_t round);
    void ShowFeatured();
    void ShowRanking();

    const ResourceCacheSubdivisional& pictures;
    NwoGachaParam gacha;
    int32_t shownRound = 0;
};

}  // namespace Orvane
