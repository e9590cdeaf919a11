// The panel of one slot of a party: the unit with its level, element and stars, its two symbols, and what forbids or favours it.
// Screens copy it out of scene 57, and it is there for as long as they keep it:
//
//     Borrow<PartySetSceneScript>(SCENES::PartySet, this, [this](PartySetSceneScript& sets) {
//         set = sets.Duplicate(0, GetElement(Node_Party_Slot1), PartySet::ViewType::EditParty);
//         set->SetupPartyMember(*side.memberData[0]);
//     });
#pragma once

#include "data/PartyMember.h"
#include "ui/parts/UIPartsBase.h"

namespace Orvane {

class PartySet : public UIPartsBase {
public:
    enum class ViewType { EditParty, EditRaidPreset, FriendUse, FriendReword, FriendSelect, RodAttack, RodDefense };

    PartySet(UISceneBase& scene, int duplicateId, ViewType viewType);
    ~PartySet() override { Release(); }

    void SetupPartyMember(const Data::PartyMember& member);
    void SetupCharacter(const Data::Character* unit);         // none: an empty slot
    void SetupRestoreCharacter(const Data::Character* unit);  // who may come back to it
    void SetWeaponIcon(const Data::Symbol* symbol);
    void SetSoulIcon(const Data::Symbol* symbol);
    void SetBonusFlagEffect(const Data::Character* unit, uint32_t bonusFlagId);  // a flag of the league favours it
    void SetViewType(ViewType type) { viewType = type; }                        // for later set-ups

    // Every event of its buttons. A screen that only wants presses implements `IPartySetClick`.
    Event<UIEventType, PartySet&> onCharacterEvent, onWeaponEvent, onSoulEvent;

    int duplicateId() const { return duplicateIndex; }

    void OnUIEvent(UIEvent& event) override;

protected:
    void OnRelease() override;

private:
    struct SymbolPlace;
    bool CanChangeSymbols() const;
    void SetEmpty(bool isEmpty) const;
    void SetSymbolCover(bool isCovered) const;
    void SetImage(uint32_t characterUid);
    void ShowUnit(const Data::Character& unit) const;
    void ShowWhatForbids(const Data::Character& unit) const;
    void SetSymbolIcon(const SymbolPlace& place, const Data::Symbol* symbol) const;

    ViewType viewType;
    uint32_t shownUid = 0;  // 0: the slot is empty
    Ref<SceneObject> picture;
};

}  // namespace Orvane
