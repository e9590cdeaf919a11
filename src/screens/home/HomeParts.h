// The parts of the home screen: its banners, its background and the buttons at its side.
#pragma once

#include "screens/menus/BannerStrip.h"

namespace Orvane {

class HomeSceneScript;

class HomeBanner : public BannerStrip {
public:
    explicit HomeBanner(UISceneBase& scene);
    void Setup(List<NwoBanner> banners);
    void Update(float deltaTime) override;
};

// Day and night, by the player's clock.
class HomeBg : public UIPartsBase {
public:
    enum class BgState { None, Noon, Night };

    explicit HomeBg(UISceneBase& scene) : UIPartsBase(scene) {}
    void Update(float deltaTime) override;
    static BgState GetState(int hour);

private:
    BgState currentBgState = BgState::None;
};

class HomeStateSubMenu : public UIPartsBase {
public:
    explicit HomeStateSubMenu(HomeSceneScript& home);
    void Initialize() override;
};

}  // namespace Orvane
