// What stands around the courses: how the player is doing, and the ways to missions, chest and banners.
#pragma once

#include "screens/ant/AntTopSceneScript.h"
#include "screens/common/EventPeriod.h"

namespace Orvane {

// Each shows anew in `Setup` what the server or the player has changed.
class AntPartsPlayerInfo : public UIPartsBase {
public:
    explicit AntPartsPlayerInfo(AntTopSceneScript& top);
    void Setup();

private:
    AntTopSceneScript& top;
};

class AntPartsBannerSet : public UIPartsBase {
public:
    explicit AntPartsBannerSet(AntTopSceneScript& top);
    void Setup();

private:
    AntTopSceneScript& top;
};

// Only in a special season.
class AntPartsSpBannerSet : public UIPartsBase {
public:
    explicit AntPartsSpBannerSet(AntTopSceneScript& top);
    void Update(float deltaTime) override;

protected:
    void OnOpen() override;

private:
    AntTopSceneScript& top;
    PeriodCountdown countdown;
};

}  // namespace Orvane
