// A pool of element amounts that skills cost and gain: one for a whole team, or one for each member.
#pragma once

#include "battle/Types.h"

namespace Orvane::Battle {

class Elements {
public:
    explicit Elements(Element type = Element::All);

    Element type;  // `All`: shared by a team
    std::vector<Character*> owners;
    bool isModified = false;  // since an action last told those whom it concerns
    std::array<float, ElementNum> amounts, amountsOnPreviousCommandSelection{}, amountsOnTidemark, amountLimitDifferences{},
        amountsBeforeHitOnSkill{};

    bool isElementShered() const { return type == Element::All; }
    bool Contains(Element element) const { return element == Element::All || (IsValid(element) && (isElementShered() || element == type)); }
    bool IsOwner(const Character* character) const { return std::find(owners.begin(), owners.end(), character) != owners.end(); }
    float GetAmountByElement(Element element) const { return IsValid(element) ? amounts[size_t(ToIndex(element))] : 0.0f; }
    float GetAmountMaxByElement(Element element) const;
    float GetAmountByReferenceType(ReferenceElementAmountType type, Element element) const;
    float GetTotalAmount() const;
    float GetTotalAmountMax() const;

    float ModifyAmount(Element element, float difference);  // the change that was made
    void ModifyAmountByArray(const std::array<float, ElementNum>& differences);
    float ModifyAmountLimit(Element element, float difference);
    void ChangeType(Element newType);
    void AddInitialElementAmount(Command& command);
    void OverwriteInitialElementAmount(const std::array<float, ElementNum>& newAmounts) { amounts = amountsOnTidemark = newAmounts; }
    void OnCommandSelectionEnd() { amountsOnPreviousCommandSelection = amounts; }
    void PreserveElementAmountBeforeHitOnSkill() { amountsBeforeHitOnSkill = amounts; }
};

// Changes that the command records. `All` changes every element.
namespace ElementProcessor {
void ModifyElementAmount(Elements& elements, Element element, float difference, Character* agent, Character* target,
                         IEffectContainer& container, uint32_t messageOnActivate = 0);
// The target's status effects may turn the element into another.
void ModifyElementAmountWithAction(Elements& elements, Element element, float difference, Character* agent, Character* target,
                                   IEffectContainer& container, uint32_t messageOnActivate, Action* action);
void ModifyTeamElementAmount(Element element, float difference, Character* agent, Character* target, IEffectContainer& container,
                             uint32_t messageOnActivate = 0);
void ModifyTeamElementAmountWithAction(Element element, float difference, Character* target, IEffectContainer& container,
                                       uint32_t messageOnActivate, Action* action);
void ModifyElementAmountToTargetValue(Elements& elements, Element element, float targetValue, Character* agent, Character* target,
                                      IEffectContainer& container, bool isReducible);
void ModifyTeamElementAmountLimit(Element element, float difference, Character& target);
void ModifyElementAmountLimit(Elements& elements, Element element, float difference);
Element ConvertElement(Element element, float difference, Character& character, Action* action);
}  // namespace ElementProcessor

// What an action, or the damage of a status effect, changes of element amounts.
class ElementModifier {
public:
    explicit ElementModifier(Model& model) : model(model) {}
    virtual ~ElementModifier() = default;
    // Its own part, then what kills, fallen friends and crossed G-lines bring.
    bool RunElementModification(Character& agent, Command& command, IEffectContainer& container);

protected:
    virtual bool RunElementModificationInternal() { return true; }
    virtual void GainElementByKillEnemyInternal(Character& agent, Element targetElement, float difference);

    Model& model;
    Command* command = nullptr;
    IEffectContainer* effectContainer = nullptr;
};

}  // namespace Orvane::Battle
