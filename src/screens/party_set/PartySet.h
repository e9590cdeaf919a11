// The panel of one slot of a party: the unit with its level, element and stars, its two symbols, and what forbids or favours it.
// Screens copy it out of scene 57:
//
//     Borrow<PartySetSceneScript>(SCENES::PartySet, this, [this](PartySetSceneScript& sets) {
//         sets.Duplicate(0, Node_Party_Slot1, PartySet::ViewType::EditParty).SetupPartyMember(*side.memberData[0]);
//     });
#pragma once

#include "data/PartyMember.h"
#include "ui/parts/UIPartsBase.h"

namespace Orvane {

class PartySet : public UIPartsBase {
public:
    enum class ViewType { EditParty, EditRaidPreset, FriendUse, FriendReword, FriendSelect, RodAttack, RodDefense };

    // -1: the scene's own panel, where a screen has one; otherwise a copy of this number.
    PartySet(UISceneBase& scene, int duplicateId, ViewType viewType);

    void SetupPartyMember(const Data::PartyMember& member);
    void SetupCharacter(const Data::Character* unit);         // none: an empty slot
    void SetupRestoreCharacter(const Data::Character* unit);  // who may come back to it
    void SetWeaponIcon(const Data::Symbol* symbol);
    void SetSoulIcon(const Data::Symbol* symbol);
    void SetBonusFlagEffect(const Data::Character* unit, uint32_t bonusFlagId);  // a flag of the league favours it
    void SetViewType(ViewType type) { viewType = type; }                        // for later set-ups

    using OnEvent = std::function<void(UIEventType type, PartySet& set)>;
    OnEvent onCharacterEvent, onWeaponEvent, onSoulEvent;

    int duplicateId() const { return duplicateIndex; }
    const Data::Character* currentCharacter() const { return shown.get(); }

private:
    ViewType viewType;
    std::shared_ptr<Data::Character> shown;  // a copy; none: the slot is empty
};

}  // namespace Orvane
