// The player's party on the raid's top screen, which is also the one for quick battles. Its scene says where it stands:
//
//     PartyPanel  PartyPanel  top left 644x434+14+200
#pragma once

#include "data/PartyMember.h"
#include "ui/parts/UIPartsBase.h"

namespace Orvane {

class RaidPartySelect : public UIPartsBase {
public:
    explicit RaidPartySelect(UISceneBase& scene);

    void Initialize() override;  // once the panels of its members can be borrowed (scene 57)
    void Update(float deltaTime) override;
    void OnUIEvent(UIEvent& event) override;  // all events of the screen may come here
    void UpdateParty();
    void UpdateZenbelData();
    void SetOnChange(std::function<void()> callback);  // another party was chosen
    std::shared_ptr<Data::PartyMember> GetPartyMemberForDetail(int duplicateIndex) const;

protected:
    void OnRelease() override;  // the server learns which party it is
};

}  // namespace Orvane
