// The strip of banners in the global menu.
#pragma once

#include "screens/menus/BannerStrip.h"

namespace Orvane {

class CommonGlobalMenuBanner : public BannerStrip {
public:
    explicit CommonGlobalMenuBanner(UISceneBase& scene);

    // `onEnd` runs when every picture has come or failed.
    void Setup(List<NwoBanner> banners, std::function<void()> onEnd);

    void Initialize() override;
    void Update(float deltaTime) override;
    void Show(bool isWanted);  // it needs banners, too

protected:
    void OnOpen() override;
    void OnClosed() override;
};

}  // namespace Orvane
