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

class PartySetSceneScript : public UnitPanelScene {
public:
    // Of the screen that shows parties now; either may be none. They count for as long as the owner is there.
    void SetInterface(const Object* owner, IPartySetClick* newClick, IUsingDetailPartySet* usingDetail) {
        click = newClick;
        SetOwner(owner, usingDetail);
    }

    // In the middle of a place on any screen, and as large as that allows. The caller keeps it for as long as it is shown; a panel
    // that another screen has left under the same number goes.
    std::shared_ptr<PartySet> Duplicate(int duplicateId, const UIElementObject& place, PartySet::ViewType viewType);
    void SetupPartyMember(const Data::PartyMember& member, int duplicateId);
    void SetupCharacter(const Data::Character* unit, int duplicateId);

    // What is no longer shown, for a while: the player goes back and forth between parties.
    void KeepPicture(std::shared_ptr<const Sprite> picture);

protected:
    void OnUpdate() override;
    bool IsChosenByClick() const override { return click; }
    void OnClick(const UIEvent& event) override;
    void OnLongPress(const UIEvent& event, const Data::PartyMember& member) override;

private:
    IPartySetClick* click = nullptr;
    std::vector<std::shared_ptr<const Sprite>> keptPictures;
};

}  // namespace Orvane
