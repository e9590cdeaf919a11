// The panel of a unit that one scene lends to others, who keep it for as long as it is shown. The scene tells them of presses,
// and opens the details of whoever is held.
#pragma once

#include "data/PartyMember.h"
#include "ui/parts/UIPartsBase.h"

namespace Orvane {

// Below a place of any screen, in its middle and as large as it allows.
void FitInto(const UIElementObject& place, const UIElementObject& card);

class UnitPanel : public UIPartsBase {
public:
    // A copy of this number, or with -1 the scene's own elements.
    UnitPanel(UISceneBase& scene, uint64_t rootId, uint64_t buttonId, int duplicateId);
    ~UnitPanel() override { Release(); }

    Event<UIEventType, UnitPanel&> onCharacterEvent;  // all that its button raises
    int duplicateId() const { return duplicateIndex; }

    void OnUIEvent(UIEvent& event) override;

protected:
    void OnRelease() override;

private:
    const uint64_t buttonId;
};

// The screen makes room for the details, and says who stands in a slot.
class IUsingDetailPartySet : public IUsingDetail {
public:
    virtual std::shared_ptr<Data::PartyMember> GetPartyMemberForDetail(int duplicateIndex) = 0;
};

class UnitPanelScene : public UISceneBase {
public:
    void OpenCharacterDetail(std::shared_ptr<Data::Character> unit);
    void OpenSymbolDetail(std::shared_ptr<Data::Symbol> symbol);

    void DeliverUIEvents(UIEventManagement events) override;

protected:
    void SetOwner(const Object* newOwner, IUsingDetailPartySet* newUsingDetail) { owner = newOwner, usingDetail = newUsingDetail; }
    void Add(UnitPanel& panel, const UIElementObject& place);
    UnitPanel* Find(int duplicateId) const;
    virtual bool IsChosenByClick() const { return true; }  // else a click opens the details, too
    virtual void OnClick(const UIEvent&) {}                // while there is an owner, as the next one
    virtual void OnLongPress(const UIEvent& event, const Data::PartyMember& member) = 0;

    std::vector<Ref<UnitPanel>> panels;  // some may be gone

private:
    AnyRef owner;  // of the interfaces
    IUsingDetailPartySet* usingDetail = nullptr;
};

}  // namespace Orvane
