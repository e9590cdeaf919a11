// The panels that several of the lobby's states show.
#pragma once

#include "screens/common/EventPeriod.h"
#include "screens/rod/RodTopSceneScript.h"

namespace Orvane {

namespace RodTopPanels {
void ShowAvatar(const UIElementObject& place, uint32_t characterId, bool looksLeft);  // whom a guild has chosen
}

// How far the league is, until when, and the buttons for what can always be looked at.
class RodTopPartsHeader : public UIPartsBase {
public:
    explicit RodTopPartsHeader(RodTopSceneScript& lobby);

    void Update(float deltaTime) override;
    void ShowPeriod();

protected:
    void OnOpen() override;

private:
    void ShowButtons();
    bool HasCampaign() const;

    RodTopSceneScript& lobby;
    PeriodCountdown countdown;
};

}  // namespace Orvane
