// The strip above the map: both teams, their points and how long the phase still lasts.
#pragma once

#include "screens/granwars/GranWarsFightUIData.h"
#include "ui/parts/UIPartsBase.h"

namespace Orvane {

class GranWarsFightHeader : public UIPartsBase {
public:
    GranWarsFightHeader(UISceneBase& scene, GranWarsFightUIData& data, std::function<bool()> onPhaseOver);
    void Update(float deltaTime) override;

protected:
    void OnOpen() override;

private:
    void ShowPoints();
    void ShowTime();

    GranWarsFightUIData& data;
    const std::function<bool()> onPhaseOver;  // false: it must be said again
    struct Points {
        float own = 0, enemy = 0;
    } from, shown, target;
    float counted = 1;  // of the way there
    int32_t shownSeconds = INT32_MIN;
    bool isPhaseOver = false;  // and has been said
};

}  // namespace Orvane
