// Lends the panels of party members to other screens, and opens the details of whoever is held on one.
#pragma once

#include "screens/party_set/PartySet.h"

namespace Orvane {

class IPartySetClick {
public:
    virtual ~IPartySetClick() = default;
    virtual void OnClickPartySetPanel(int duplicateIndex) = 0;
    virtual void OnClickWeaponIcon(int duplicateIndex) = 0;
    virtual void OnClickSoulIcon(int duplicateIndex) = 0;
};

// The screen makes room for the details, and says who stands in a slot.
class IUsingDetailPartySet : public IUsingDetail {
public:
    virtual std::shared_ptr<Data::PartyMember> GetPartyMemberForDetail(int duplicateIndex) = 0;
};

class PartySetSceneScript : public UISceneBase {
public:
    // Of the screen that shows parties now; either may be none. They count for as long as the owner is there.
    void SetInterface(const Object* owner, IPartySetClick* click, IUsingDetailPartySet* usingDetail);

    // In the middle of a place on any screen, and as large as that allows. The caller keeps it for as long as it is shown; a panel
    // that another screen has left under the same number goes.
    std::shared_ptr<PartySet> Duplicate(int duplicateId, const UIElementObject& place, PartySet::ViewType viewType);
    void SetupPartyMember(const Data::PartyMember& member, int duplicateId);
    void SetupCharacter(const Data::Character* unit, int duplicateId);
    void OpenCharacterDetail(std::shared_ptr<Data::Character> unit);
    void OpenSymbolDetail(std::shared_ptr<Data::Symbol> symbol);

    void DeliverUIEvents(UIEventManagement events) override;

private:
    PartySet* Find(int duplicateId) const;
    void OnClick(const UIEvent& event);
    void OnLongPress(const UIEvent& event);

    std::vector<Ref<PartySet>> partySets;
    AnyRef owner;
    IPartySetClick* click = nullptr;
    IUsingDetailPartySet* usingDetail = nullptr;
};

}  // namespace Orvane
