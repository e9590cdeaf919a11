// The player's party on the raids' top screen, with which quick battles are fought.
#pragma once

#include "screens/party_set/PartyPanelView.h"

namespace Orvane {

class RaidPartySelect : public PartyPanelView {
public:
    explicit RaidPartySelect(UISceneBase& scene);

    void OnUIEvent(UIEvent& event) override { events.Distribute(event); }  // only while the player chooses
    void SetOnChange(std::function<void()> callback) { onChange = std::move(callback); }

private:
    UIEventDistributor events;
};

}  // namespace Orvane
