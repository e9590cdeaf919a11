// The strip of banners in the global menu: one at a time, with arrows and a ball for each.
#pragma once

#include "ui/common/Banner.h"
#include "ui/parts/UIPartsBase.h"

namespace Orvane {

class CommonGlobalMenuBanner : public UIPartsBase {
public:
    explicit CommonGlobalMenuBanner(UISceneBase& scene);

    // `onEnd` runs when every picture has come or failed.
    void Setup(List<NwoBanner> banners, std::function<void()> onEnd);
    int numOfBanners() const { return bannerManager.GetBannerNum(true); }

    void Initialize() override;
    void Open() override;
    void Close() override;
    void Update(float deltaTime) override;
    void SetBaseObjectActive(bool isActive);

private:
    struct Shown {
        int copy;
        bool isLoaded = false;
    };
    UIElementObject GetBanner(int index) const;
    UIElementObject GetBall(int index) const;
    void OnBannerLoaded(int index, bool isLoaded, int countBefore, int indexBefore, const std::function<void()>& onEnd);
    void ShowBanner(int index);
    void ShowNextActiveBanner(int from, bool leftMove);
    void ClearBanners();

    BannerManager bannerManager;
    std::vector<Shown> shown;
    int currentIndex = 0;
    int waiting = 0;  // pictures still on their way
    int setup = 0;    // answers for an older list count no more
    float autoTimer = 0;
    bool isUpdateActive = false;
};

}  // namespace Orvane
