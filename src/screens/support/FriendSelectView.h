// What the player sees before a battle: what awaits the party, the party itself, and whoever may help it.
#pragma once

#include "screens/party_set/PartyPanelView.h"
#include "screens/support/SupportMemberList.h"

namespace Orvane {

class FriendSelectView : public UIPartsBase {
public:
    // A press tells with whom the party shall go; none: alone.
    FriendSelectView(UISceneBase& scene, std::function<void(std::shared_ptr<Data::SupportCharacter>)> onDecide);

    void Initialize() override;  // once icons and panels can be borrowed
    void Update(float deltaTime) override;
    void ShowBoostCount();  // how often at once the quest is played

    const std::shared_ptr<SupportMemberList> supportMemberSelect;
    const std::shared_ptr<PartyPanelView> partySelect;

protected:
    void OnRelease() override;

private:
    void OnUpdateParty(const Data::Party& party);
    void SetupQuestTrend();
    bool ShowQuestTrend() const;
    bool ShowMorvaTrend() const;
};

}  // namespace Orvane
