// Which party fights, and which of its sides begins: its eight members, their Zenbel, and what it is worth.
#pragma once

#include "screens/party/EditPartyIndex.h"
#include "screens/party_set/PartySet.h"
#include "ui/animation/UIAnimationQueue.h"

namespace Orvane {

class PartyZenbelBase;

class PartySelect : public UIPartsBase {
public:
    static constexpr int SideNum = 2, MemberNum = 4;

    // Told of the party whenever another one is shown, or it has changed.
    PartySelect(UISceneBase& scene, std::function<void(const Data::Party&)> onUpdateParty);

    void Initialize() override;  // once the panels of its members can be borrowed
    void Update(float) override { animationQueue.Update(); }
    void UpdateParty();
    void UpdateZenbelData();
    std::shared_ptr<Data::PartyMember> GetPartyMemberForDetail(int duplicateIndex) const;

protected:
    void OnRelease() override;

private:
    void SetupPartySet();
    void ShowCurrentIndex() const;
    void UpdatePartyMember(const Data::Party& party);
    void ArmyChange();
    void PartyChange(int next);
    void OnSwipe(UIEventType type);
    bool CanChangeSide() const;

    std::function<void(const Data::Party&)> onUpdateParty;
    std::array<std::array<std::shared_ptr<PartySet>, MemberNum>, SideNum> partySets;  // the side that begins comes first
    std::shared_ptr<PartyZenbelBase> partyZenbel;
    UI::Common::UIAnimationQueue animationQueue;
    EditPartyIndex editPartyIndex;
};

}  // namespace Orvane
