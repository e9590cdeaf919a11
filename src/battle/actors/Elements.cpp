/*
 * Keeps pools of element amounts within their limits and records the changes made by a battle
 * command. Changes arrive through ElementProcessor, which turns a team-wide or all-element request
 * into single steps; a step clamps one amount in Elements and then writes an effect with the
 * change that really took place. The pool is thus altered at once, while the command keeps the
 * account of it. ElementModifier stands above this and, after a subclass has done its own part,
 * adds the gains for deaths and crossed G-lines.
 */
#include "battle/actors/Elements.h"

#include "battle/Model.h"
#include "battle/Progress.h"
#include "battle/actors/Character.h"
#include "battle/actors/Morva.h"
#include "battle/actors/Team.h"
#include "battle/command/Effect.h"
#include "data/ElementUtility.h"

namespace Orvane::Battle {

using ElementUtility::ElementAmountMax;
using ElementUtility::ElementAmountMin;

Elements::Elements(Element type) : type(type) {
    amounts.fill(ElementUtility::ElementAmountDefault());
    amountsOnTidemark.fill(ElementAmountMin);
}

float Elements::GetAmountMaxByElement(Element element) const {
    return ElementAmountMax + (IsValid(element) ? amountLimitDifferences[size_t(ToIndex(element))] : 0.0f);
}

// The reference picks one of three snapshots: the present amount, the highest reached, or the one
// kept before a hit. Unlike GetAmountByElement, it needs an element with a place in the arrays,
// for at() throws on an index outside them.
float Elements::GetAmountByReferenceType(ReferenceElementAmountType reference, Element element) const {
    size_t index = size_t(ToIndex(element));
    switch (reference) {
        case ReferenceElementAmountType::None: return amounts.at(index);
        case ReferenceElementAmountType::Tidemark: return amountsOnTidemark.at(index);
        case ReferenceElementAmountType::BeforeHitOnSkill: return amountsBeforeHitOnSkill.at(index);
    }
    return 0;
}

float Elements::GetTotalAmount() const {
    if (!isElementShered()) return GetAmountByElement(type);
    float total = 0;
    for (float amount : amounts) total += amount;
    return total;
}

float Elements::GetTotalAmountMax() const { return isElementShered() ? ElementAmountMax * ElementNum : ElementAmountMax; }

// The return value is what fitted, not what was asked for: with a maximum of 10, adding 3 to an
// amount of 9 applies and returns 1. Callers record this value, so an effect agrees with the pool.
float Elements::ModifyAmount(Element element, float difference) {
    if (!IsValid(element)) return 0;
    float& amount = amounts[size_t(ToIndex(element))];
    float applied = MathUtility::ClampF(amount + difference, ElementAmountMin, GetAmountMaxByElement(element)) - amount;
    amount += applied;
    isModified |= applied != 0;
    // The tidemark holds the highest amount reached and so rises but doesn't fall here, even when
    // the amount is spent.
    for (size_t i = 0; i < amounts.size(); ++i) amountsOnTidemark[i] = std::max(amountsOnTidemark[i], amounts[i]);
    return applied;
}

void Elements::ModifyAmountByArray(const std::array<float, ElementNum>& differences) {
    for (int i = 0; i < ElementNum; ++i)
        if (differences[size_t(i)] != 0) ModifyAmount(GetElementFromIndex(i), differences[size_t(i)]);
}

float Elements::ModifyAmountLimit(Element element, float difference) {
    if (!IsValid(element)) return 0;
    float& raise = amountLimitDifferences[size_t(ToIndex(element))];
    // Only a raise above the normal maximum is kept, so it stops at zero: a raise of 1 changed by
    // -3 becomes 0, and -1 is returned.
    float before = std::exchange(raise, std::max(raise + difference, 0.0f));
    float excess = GetAmountByElement(element) - GetAmountMaxByElement(element);
    // A lowered limit may leave the amount above it. The surplus goes through ModifyAmount so that
    // isModified is set as for any other loss.
    if (excess > 0) ModifyAmount(element, -excess);
    return raise - before;
}

void Elements::ChangeType(Element newType) {
    if (IsValid(newType) && IsValid(type)) {
        // The amount moves to the new element before the old one is reset, otherwise the default
        // would be carried over. It is cut to the maximum of the new element, whose limit may have
        // been raised differently.
        amounts[size_t(ToIndex(newType))] = std::min(GetAmountByElement(type), GetAmountMaxByElement(newType));
        // When the type stays the same, both indexes are one, and a reset would wipe out the
        // amount just written.
        if (newType != type) amounts[size_t(ToIndex(type))] = ElementUtility::ElementAmountDefault();
    }
    type = newType;
}

void Elements::AddInitialElementAmount(Command& command) {
    for (Character* owner : owners) {
        // Owners waiting off the field bring nothing. Those on it add to the element of their
        // status, so several owners can fill different elements of a shared pool.
        if (!owner->isOnField || owner->data->totalInitialElementAmount() <= 0) continue;
        Element element = owner->status->element;
        float applied = ModifyAmount(element, owner->data->totalInitialElementAmount());
        // A pool that is already full takes nothing, and then no effect is recorded.
        if (applied == 0) continue;
        auto* effect = owner->model.NewEffect<EffectModifyElementAmount>(command, owner, owner);
        effect->targetElement = element;
        effect->difference = applied;
    }
}

namespace ElementProcessor {
namespace {

constexpr std::array AllElements{Element::Fire, Element::Water, Element::Air, Element::Earth};

// The complex is hung into the container while still empty; callers fill it afterwards through the
// returned reference. The arena of the model holds it.
EffectComplex& AddComplex(Model& model, IEffectContainer& container) {
    auto* complex = model.arena.New<EffectComplex>(container.command());
    container.AddEffect(complex);
    return *complex;
}

// Records an effect even when clamping left nothing to apply; its difference is then 0.
EffectModifyElementAmount& ModifyOne(Elements& elements, Element element, float difference, Character* agent, Character* target,
                                     IEffectContainer& container) {
    float applied = elements.ModifyAmount(element, difference);
    auto* effect = target->model.NewEffect<EffectModifyElementAmount>(container, agent, target);
    effect->targetElement = element;
    effect->difference = applied;
    return *effect;
}

// Keeps the sum over four elements equal when one becomes all or all become one. A gain of 2 Fire
// turned into All gives 0.5 to each of the four, and 0.5 of All turned into Fire gives 2.
float FixDifferenceOnConverted(Element source, Element destination, float difference) {
    if (source != Element::All && destination == Element::All) return difference * 0.25f;
    if (source == Element::All && destination != Element::All) return difference * 4.0f;
    return difference;
}

// A shared pool takes any valid element, a personal one just its own type, and All reaches both
// kinds. The loop runs over a copy of the list, so a change to the team's list can't upset it, and
// empty places are skipped.
template <class Change>
void ForTeamPools(Element element, Character& target, Change change) {
    for (Elements* pool : std::vector(target.team.elementsList))
        if (pool && (element == Element::All || (IsValid(element) && (pool->isElementShered() || pool->type == element)))) change(*pool);
}

}  // namespace

void ModifyElementAmount(Elements& elements, Element element, float difference, Character* agent, Character* target,
                         IEffectContainer& container, uint32_t messageOnActivate) {
    // A request for nothing still leaves an effect, marked as having none, so the command shows
    // that it was tried. The message isn't attached to it.
    if (difference == 0) {
        target->model.NewEffect<EffectModifyElementAmount>(container, agent, target)->isNoEffect = true;
        return;
    }
    if (element != Element::All) {
        ModifyOne(elements, element, difference, agent, target, container).messageOnActivate = messageOnActivate;
        return;
    }
    EffectComplex& complex = AddComplex(target->model, container);
    for (Element one : AllElements) ModifyOne(elements, one, difference, agent, target, complex);
    // The four changes share one message. It is put on the last of them, so it doesn't appear four
    // times.
    complex.effectList.back()->messageOnActivate = messageOnActivate;
}

Element ConvertElement(Element element, float difference, Character& character, Action* action) {
    Element converted = element;
    // The converters aren't chained: they are all given the original element and amount, and the
    // last answer counts.
    character.status->effects().elementConverters.ForEach(
        [&](IElementConverter& converter) { converted = converter.ConvertElement(element, difference, &character, action); });
    return converted;
}

void ModifyElementAmountWithAction(Elements& elements, Element element, float difference, Character* agent, Character* target,
                                   IEffectContainer& container, uint32_t messageOnActivate, Action* action) {
    Element converted = ConvertElement(element, difference, *target, action);
    ModifyElementAmount(elements, converted, FixDifferenceOnConverted(element, converted, difference), agent, target, container,
                        messageOnActivate);
}

void ModifyTeamElementAmount(Element element, float difference, Character* agent, Character* target, IEffectContainer& container,
                             uint32_t messageOnActivate) {
    const auto& pools = target->team.elementsList;
    auto first = std::find_if(pools.begin(), pools.end(), [](Elements* pool) { return pool != nullptr; });
    // The first pool present tells whether the team shares. A shared pool writes straight into the
    // container, while personal pools are gathered in one complex, which is added even if no pool
    // takes the element.
    bool isShared = first != pools.end() && (*first)->isElementShered();
    IEffectContainer& into = isShared ? container : AddComplex(target->model, container);
    ForTeamPools(element, *target, [&](Elements& pool) {
        // The effect is shown on the target if the pool is its own or has no owner, otherwise on
        // the first owner, so a teammate's gain appears on that teammate.
        Character* shown = pool.IsOwner(target) || pool.owners.empty() ? target : pool.owners.front();
        ModifyElementAmount(pool, element, difference, agent, shown, into, messageOnActivate);
    });
}

void ModifyTeamElementAmountWithAction(Element element, float difference, Character* target, IEffectContainer& container,
                                       uint32_t messageOnActivate, Action* action) {
    // Conversion comes once and before the pools are chosen, because the converted element decides
    // which personal pools are reached.
    Element converted = ConvertElement(element, difference, *target, action);
    ModifyTeamElementAmount(converted, FixDifferenceOnConverted(element, converted, difference), target, target, container,
                            messageOnActivate);
}

void ModifyElementAmountToTargetValue(Elements& elements, Element element, float targetValue, Character* agent, Character* target,
                                      IEffectContainer& container, bool isReducible) {
    auto modify = [&](Element one, IEffectContainer& into) {
        float difference = targetValue - elements.GetAmountByElement(one);
        // Without isReducible the target value is a floor: an amount of 5 with a target of 3 gives
        // a difference of 0 and is recorded as no effect. With it, the amount falls by 2.
        ModifyElementAmount(elements, one, isReducible ? difference : std::max(difference, 0.0f), agent, target, into);
    };
    if (element != Element::All) return modify(element, container);
    EffectComplex& complex = AddComplex(target->model, container);
    for (Element one : AllElements) modify(one, complex);
}

// Limits change without an effect in a command, so no container is needed here.
void ModifyElementAmountLimit(Elements& elements, Element element, float difference) {
    if (difference == 0) return;
    if (element != Element::All) return void(elements.ModifyAmountLimit(element, difference));
    for (Element one : AllElements) elements.ModifyAmountLimit(one, difference);
}

void ModifyTeamElementAmountLimit(Element element, float difference, Character& target) {
    ForTeamPools(element, target, [&](Elements& pool) { ModifyElementAmountLimit(pool, element, difference); });
}

}  // namespace ElementProcessor

bool ElementModifier::RunElementModification(Character& agent, Command& newCommand, IEffectContainer& container) {
    // Both pointers must be set before the internal step, since the overridable methods take no
    // container and read these members. They stay set until the next run.
    command = &newCommand;
    effectContainer = &container;
    // A subclass that returns false also stops the gains below.
    if (!RunElementModificationInternal()) return false;

    if (float gain = model.progress->GetElementGainByKillEnemy(); gain != 0)
        for (Character* dead : std::vector(command->deadList))
            if (dead->IsEnemy(&agent)) GainElementByKillEnemyInternal(agent, dead->status->element, gain);
    // This gain goes to the team of whoever died, on either side, once for each death and in all
    // elements.
    if (float gain = model.progress->GetElementGainByFriendKilled(); gain != 0)
        for (Character* dead : std::vector(command->deadList))
            ElementProcessor::ModifyTeamElementAmount(Element::All, gain, dead, dead, *effectContainer);

    // Whoever brought a part below its line gains, except against the first form of Vorgath.
    auto gainByLine = [&](const MorvaPart& part) {
        // The side facing the part gains, whoever the agent was; its team character stands as both
        // agent and target.
        Character& gaining = *part.character.team.opposingTeam->teamCharacter;
        ElementProcessor::ModifyTeamElementAmount(Element::All, ElementUtility::ElementGainOnOverGLine(), &gaining, &gaining,
                                                  *effectContainer);
    };
    if (command->overGLinePart) {
        if (command->overGLinePart->character.data->IsVorgathFirst()) return true;
        gainByLine(*command->overGLinePart);
    }
    if (command->overSmallGLinePart) gainByLine(*command->overSmallGLinePart);
    return true;
}

void ElementModifier::GainElementByKillEnemyInternal(Character& agent, Element targetElement, float difference) {
    // An agent that finds no pool gains nothing.
    if (Elements* elements = agent.GetElements())
        ElementProcessor::ModifyElementAmount(*elements, targetElement, difference, &agent, &agent, *effectContainer);
}

}  // namespace Orvane::Battle
