// The party that runs the course, as in other battles, and what belongs to it here.
#pragma once

#include "screens/ant/AntTopSceneScript.h"
#include "screens/party_set/PartyPanelView.h"

namespace Orvane {

class AntPartsPartySet : public UIPartsBase {
public:
    explicit AntPartsPartySet(AntTopSceneScript& top);
    void Initialize() override;
    void Update(float deltaTime) override { panel.Update(deltaTime); }

    PartyPanelView panel;

protected:
    void OnRelease() override { panel.Release(); }
};

}  // namespace Orvane
