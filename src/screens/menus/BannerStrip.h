// Banners of which one is seen at a time, with arrows and a ball for each. It moves on by itself.
#pragma once

#include "screens/menus/Banner.h"
#include "ui/parts/UIPartsBase.h"

namespace Orvane {

class BannerStrip : public UIPartsBase {
public:
    struct Elements {
        uint64_t banner, image, ball;                // templates
        uint64_t arrowLeft, arrowRight;              // pressed
        uint64_t arrowLeftPicture, arrowRightPicture;  // seen
    };

    BannerStrip(UISceneBase& scene, uint64_t rootElementId, const Elements& elements);
    int numOfBanners() const { return bannerManager.GetBannerNum(true); }  // those that have arrived

protected:
    static constexpr float changeTime = 8;

    // In the order of their priorities, in place of those before. `onLoaded` runs for each that arrives or fails.
    void LoadBanners(List<NwoBanner> banners, std::function<void(int index)> onLoaded);
    void ShowBanner(int index);
    void ShowNextActiveBanner(int from, bool leftMove);
    void ShowArrows(bool isShown);
    void UpdateTimer(float deltaTime);
    void ClearBanners();

    int CountAll() const { return int(shown.size()); }  // also those that have failed

    int currentIndex = 0;
    int waiting = 0;  // pictures still on their way
    float autoTimer = 0;

private:
    struct Shown {
        int copy;
        bool isLoaded = false;
    };
    UIElementObject GetBanner(int index) const { return GetElement(elements.banner, shown[size_t(index)].copy); }
    UIElementObject GetBall(int index) const { return GetElement(elements.ball, shown[size_t(index)].copy); }

    const Elements elements;
    BannerManager bannerManager;
    std::vector<Shown> shown;
    int setup = 0;  // answers for an older list count no more
};

}  // namespace Orvane
