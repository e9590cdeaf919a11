// Whom the player may take along: units that others lend, and those who wait at the quest. Each was offered for an element, or
// for all of them, and is found under that tab.
#pragma once

#include "data/Enumerations.h"
#include "ui/lists/ReusingListBase.h"

namespace Orvane {

struct NwoSupportUser;
class UnitIcon;
namespace Data {
class Party;
class SupportCharacter;
class Symbol;
}  // namespace Data
template <class T>
class List;

struct SupportMemberData {
    std::shared_ptr<Data::SupportCharacter> supportCharacter;
    std::shared_ptr<const NwoSupportUser> user{};  // who lends it; none: it is the quest's own
};

// What the current party is worth with a helper in place of its fourth member. Without one: with all who are in it.
uint32_t GetStrengthWith(const Data::Party& party, const Data::SupportCharacter* support);

class SupportMemberSet {
public:
    void Initialize(UISceneBase& parent, int duplicateIndex);
    void Apply(const SupportMemberData& data);
    void UpdateButtonInteractable(const SupportMemberData& data, ArmyId side, bool isRuleConditionPassedParty);

private:
    UIElementObject Get(uint64_t element) const { return screen->GetElement(element, copy); }
    void ShowIcon(const Data::SupportCharacter& support);
    void ShowUser(const SupportMemberData& data) const;
    void ShowSymbol(const struct SymbolIcon& icon, const Data::Symbol* symbol) const;

    Ref<UISceneBase> screen;
    Ref<UnitIcon> unitIcon;
    int copy = 0;
    bool isRuleConditionPassed = false;
};

class SupportMemberList : public ReusingListBase<SupportMemberSet, SupportMemberData> {
public:
    // A press tells the helper, also of a panel that is out of use.
    SupportMemberList(UISceneBase& scene, std::function<void(std::shared_ptr<Data::SupportCharacter>)> onPress);

    void SetupSupportUserList(const List<NwoSupportUser>& users);
    void UpdateParty(const Data::Party& party, bool isRuleConditionPassedIgnoreSupport);
    void ChangeSupportMemberData(Element element);
    void Update(float deltaTime) override;

protected:
    void InitializedPanel(int panel) override;

private:
    void OnPanelEvent(const UIEvent& event);
    void UpdateElementTab() const;

    std::function<void(std::shared_ptr<Data::SupportCharacter>)> onPress;
    std::map<Element, std::vector<SupportMemberData>> supportMemberDict;  // by the element for which they were offered
    Element currentElement = Element::All;
    ArmyId currentSide = ArmyId::Law;  // of the party, which a helper must fit
    bool isRuleConditionPassedParty = true;
};

}  // namespace Orvane
