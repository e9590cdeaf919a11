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
    // Of the screen that shows parties now. Its object goes with it.
    void SetInterface(const Object* owner, IPartySetClick* click, IUsingDetailPartySet* usingDetail);

    // Below an element of any screen; 0: stays where it is. The caller owns it.
    std::shared_ptr<PartySet> Duplicate(int duplicateId, uint64_t parentId, PartySet::ViewType viewType);
    void SetupPartyMember(const Data::PartyMember& member, int duplicateId);
    void SetupCharacter(const Data::Character* unit, int duplicateId);
    void OpenCharacterDetail(std::shared_ptr<Data::Character> unit);
    void OpenSymbolDetail(std::shared_ptr<Data::Symbol> symbol);

protected:
    void OnInitialize() override;
    void OnRelease() override;
};

}  // namespace Orvane
