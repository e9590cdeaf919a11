// The panel of one slot of a party: the unit with its level, element and stars, its two symbols, and what forbids or favours it.
// Screens copy it out of scene 57, and it is there for as long as they keep it:
//
//     Borrow<PartySetSceneScript>(SCENES::PartySet, this, [this](PartySetSceneScript& sets) {
//         set = sets.Duplicate(0, GetElement(Node_Party_Slot1), PartySet::ViewType::EditParty);
//         set->SetupPartyMember(*side.memberData[0]);
//     });
#pragma once

#include "screens/party_set/UnitPanel.h"

namespace Orvane {

class PartySet final : public UnitPanel {
public:
    enum class ViewType { EditParty, EditRaidPreset, FriendUse, FriendReword, FriendSelect, RodAttack, RodDefense };

    PartySet(UISceneBase& scene, int duplicateId, ViewType viewType);

    void SetupPartyMember(const Data::PartyMember& member);
    void SetupCharacter(const Data::Character* unit);         // none: an empty slot
    void SetupRestoreCharacter(const Data::Character* unit);  // who may come back to it
    void SetWeaponIcon(const Data::Symbol* symbol) const;
    void SetSoulIcon(const Data::Symbol* symbol) const;
    void SetBonusFlagEffect(const Data::Character* unit, uint32_t bonusFlagId) const;  // a flag of the league favours it
    void SetViewType(ViewType type) { viewType = type; }                              // for later set-ups

    Event<UIEventType, UnitPanel&> onWeaponEvent, onSoulEvent;  // a screen that only wants presses implements `IPartySetClick`

    void OnUIEvent(UIEvent& event) override;
    bool RequestPicture();  // if it lacks one

private:
    struct SymbolPlace;
    bool CanChangeSymbols() const;
    void SetEmpty(bool isEmpty) const;
    void SetImage(uint32_t characterUid);
    void ShowUnit(const Data::Character& unit) const;
    void ShowWhatForbids(const Data::Character& unit) const;
    void SetSymbolIcon(const SymbolPlace& place, const Data::Symbol* symbol) const;

    ViewType viewType;
    uint32_t pictureUid = 0;  // whose picture is shown, or on its way
    bool isPictureDue = false;
    Ref<SceneObject> picture;
};

}  // namespace Orvane
