// Lends bare panels of units to the screens of results, which fill them.
#pragma once

#include "screens/party_set/UnitPanel.h"

namespace Orvane {

class ResultCharacterSet final : public UnitPanel {
public:
    ResultCharacterSet(UISceneBase& scene, int duplicateId);
};

class ResultCharacterSetSceneScript : public UnitPanelScene {
public:
    void SetInterface(const Object* owner, IUsingDetailPartySet* usingDetail) { SetOwner(owner, usingDetail); }
    std::shared_ptr<ResultCharacterSet> Duplicate(int duplicateId, const UIElementObject& place);  // the caller keeps it

protected:
    void OnLongPress(const UIEvent& event, const Data::PartyMember& member) override;
};

}  // namespace Orvane
