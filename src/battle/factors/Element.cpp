// What changes element amounts: a character's, its whole team's, their limits, what skills gain, and the elements
// themselves.
#include "battle/Model.h"
#include "battle/Progress.h"
#include "battle/actions/Action.h"
#include "battle/actors/Elements.h"
#include "battle/actors/Team.h"
#include "battle/factors/Placing.h"
#include "core/Format.h"
#include "core/ListUtility.h"
#include "data/ElementUtility.h"

namespace Orvane::Battle {
namespace {

using Calculators = ActionParameterCalculatorContainer;
// Serves as the list to walk through, as the pool for random draws, and by its size of four as the
// measure of whether a team can fill all elements.
constexpr std::array AllElements{Element::Fire, Element::Water, Element::Air, Element::Earth};

// Turns an element that is meant relative to somebody into a real one. Whoever is missing, be it
// self, the action or its main target, counts as Element::None, so callers must test the result
// before they use it.
Element Resolve(Element type, const Character* self, const Character& target, const Action* action) {
    auto elementOf = [](const Character* character) { return character ? character->status->element : Element::None; };
    return GetElementFromElementType(type, elementOf(self), elementOf(&target), elementOf(action ? &action->publisher : nullptr),
                                     elementOf(action ? action->targetInfo->mainTarget : nullptr));
}

// --- Amounts

class ModifyElementAmountFactor : public Factor {
public:
    enum class Amount { Grown, Random, ToTargetValue, Consumption, OfExtremes };
    // Each category is one such rule, given as a template argument in the table below. For that
    // its members must stay public and of types that can be used in constant expressions.
    struct Rule {
        bool isTeam = false;
        bool isGain = true;
        Amount amount = Amount::Grown;
        Growth growth{GrowthSource::None, 0, 1};
        bool mustCompare = false;  // nothing happens when the comparison names nobody
    };
    ModifyElementAmountFactor(Arena& arena, Data::Factor data, Rule rule) : Factor(arena, data), rule(rule) {}
    const Rule rule;

    bool IsTriggerTypeMatched(FactorTriggerType trigger) const override { return trigger == FactorTriggerType::AfterHitOnSkill; }
    Growth growth() const override { return rule.growth; }
    // Counted in thousandths, and used by team rules other than OfExtremes.
    void OverwriteParamater(int32_t value) override { overwritten = value; }
    // Moving to a fixed value can go up or down, and a cost is a price rather than a harm, so
    // neither is called good or bad.
    Traits traits() const override {
        const bool isNeither = rule.amount == Amount::ToTargetValue || rule.amount == Amount::Consumption;
        return {.element = type(), .isGoodEffect = isNeither ? std::nullopt : std::optional(rule.isGain)};
    }

    bool Activate(Character& self, Character& target) override {
        const Element element = Resolve(type(), &self, target, currentAction);
        // Element::All is a legal answer for a team rule, but a single character's change needs
        // one real element.
        if (!IsValid(element) && !(rule.isTeam && element == Element::All)) return false;
        float difference = GetDifference(self, target, element);
        // The value replaces the difference with its sign, and the rule's own sign is not applied
        // again: -1500 becomes -1.5, and 1500 would be a gain even under a rule that reduces.
        if (rule.isTeam && overwritten != 0 && rule.amount != Amount::OfExtremes) difference = float(overwritten) / 1000.0f;
        // Must be asked before isTeam, because the rules of extremes are team rules too and would
        // otherwise change the named element directly.
        if (rule.amount == Amount::OfExtremes) {
            ModifyExtremes(self, target, element, difference);
        } else if (rule.isTeam) {
            ModifyTeam(target, element, difference);
        } else {
            ElementProcessor::ModifyElementAmountWithAction(*target.GetElements(), element, difference, &self, &target,
                                                            *currentEffectContainer, data->messageOnBegin, currentAction);
        }
        return true;
    }

    // How much the amount changes for each unit that it follows.
    std::optional<std::string> GetInnerCalculationParameterText(int, int) const override {
        if (rule.growth.source == GrowthSource::None) return std::nullopt;
        // Four parameters in a row describe two points: a limit and its amount, then another limit
        // and its amount.
        auto limit = [&](int i) { return float(data.GetIntParameter(rule.growth.limits + i)); };
        // The rise between the two points for each unit. With limits 0 and 5 and amounts 1.0 and
        // 3.0 it is 2.0 / 5 = 0.4. The limits must differ, since their distance is the divisor.
        const float slope =
            (data.GetFloatParameter(rule.growth.limits + 3) - data.GetFloatParameter(rule.growth.limits + 1)) / (limit(2) - limit(0));
        const bool isByStatusEffect = rule.growth.source == GrowthSource::StatusEffects;
        // The text is rounded by kind of rule. A slope of 1.25 reads 1 for a team by status
        // effects or a character by team status, 1.25 for a character by status effects, and 1.2
        // for a team by the other sources.
        if (isByStatusEffect == rule.isTeam) return std::to_string(Truncate(slope));
        return Format("{0}", {isByStatusEffect ? slope : float(Truncate(slope * 10)) / 10});
    }

private:
    Element type() const { return Element(data.GetIntParameter(Type)); }

    // The sign is applied to grown amounts and extremes alone. The other kinds bring their
    // direction with them and return early.
    float GetDifference(Character& self, Character& target, Element element) {
        const float sign = rule.isGain ? 1.0f : -1.0f;
        switch (rule.amount) {
            case Amount::Random: return GetRandom(&self, &target)->RangeF(data.GetFloatParameter(Number), data.GetFloatParameter(Most));
            // The way from the present amount to the wanted one: towards 3 it is 1.5 from 1.5, and
            // -1 from 4.
            case Amount::ToTargetValue: return data.GetFloatParameter(Number) - target.GetElements()->GetAmountByElement(element);
            case Amount::Consumption: return -GetConsumption(self, target, element);
            default: break;
        }
        // The parameter after growth.at names whom to compare with. If nobody answers to it, the
        // difference is 0 and GrowRate is not asked.
        if (rule.mustCompare && !ComparisonUtility::GetComparisonCharacter(ComparisonTarget(data.GetIntParameter(rule.growth.at + 1)),
                                                                           &self, &target, currentAction))
            return 0;
        return sign * GrowRate(rule.growth, &self, &target, currentAction);
    }

    // Only the user pays, so a skill that reaches several characters costs nothing for the others.
    // Without an action there is no skill to pay for.
    float GetConsumption(Character& self, Character& target, Element element) {
        if (&self != &target || !currentAction) return 0;
        const float consumption = data.GetFloatParameter(Number);
        // Modifiers work on a cost of one real element. For all elements, or a user without
        // calculators, the plain number stands.
        if (!self.actionParameterCalculators || element == Element::All) return consumption;
        Skill& skill = *currentAction->skill;
        // A character's own cost goes through the calculator as a whole. For a team the
        // differences are summed up here instead.
        if (!rule.isTeam) return self.actionParameterCalculators->CalculateElementConsumption(consumption, skill, true);
        const int32_t difference = self.actionParameterCalculators->skillDataModifiers.Sum([&](ISkillDataModifiable& modifier) {
            return modifier.isConsumableWithoutConsumptionModification() ? 0 : modifier.GetElementConsumptionDifference(skill);
        });
        // A cost cannot turn into a gain: 2 with modifiers of -1 and -2 would be -1 and becomes 0.
        return std::max(consumption + float(difference), 0.0f);
    }

    void ModifyTeam(Character& target, Element element, float difference) {
        ElementProcessor::ModifyTeamElementAmountWithAction(element, difference, &target, *currentEffectContainer, data->messageOnBegin,
                                                            currentAction);
    }

    // The highest of the team's amounts, or the lowest, as far as the element names them.
    void ModifyExtremes(Character& self, Character& target, Element element, float difference) {
        // Shares its parameter with the upper end of the random range, which works because no rule
        // uses both.
        const bool isMax = !data.GetBoolParameter(IsOfLowest);
        // One entry for each pool and each element in it, so the same element can appear several
        // times in a team whose members have pools of their own.
        std::vector<std::pair<Element, float>> amounts;
        for (const Elements* pool : target.team.elementsList)
            for (Element one : AllElements)
                if (pool->Contains(one)) amounts.push_back({one, pool->GetAmountByElement(one)});
        // Starts from the opposite bound, so the first real amount replaces it or equals it.
        float extreme = isMax ? ElementUtility::ElementAmountMin : ElementUtility::ElementAmountMax;
        // The extreme is sought among all elements, whichever one is named. With Fire 3, Water 3
        // and Air 1, the highest for All are Fire and Water, for Water it is Water alone, and for
        // Air there is none.
        for (auto& [one, amount] : amounts) extreme = isMax ? std::max(extreme, amount) : std::min(extreme, amount);

        std::vector<Element> chosen;
        // Exact comparison is sound, as the extreme is a copy of one of these amounts. Each
        // element is chosen once, because ModifyTeam already reaches the whole team.
        for (auto& [one, amount] : amounts)
            if ((element == Element::All || element == one) && amount == extreme && !ListUtility::Contains(chosen, one))
                chosen.push_back(one);
        // Leaves a record even when the named element is not at the extreme. The loop below then
        // has nothing to do.
        if (chosen.empty()) target.model.NewEffect<EffectModifyElementAmount>(*currentEffectContainer, &self, &target)->isNoEffect = true;
        // Several changes belong to one effect of the skill, so the group is opened before the
        // first of them.
        if (chosen.size() > 1) CreateComplexCommandEffect();
        for (Element one : chosen) ModifyTeam(target, one, difference);
    }

    int32_t overwritten = 0;  // by a Zenbel's ability; 0: not
    enum { Type, Number, Most, IsOfLowest = 2 };
};

// --- Limits. Each pool gets back what it really lost.

class StatusEffectModifyElementAmountLimit : public StatusEffect {
public:
    using StatusEffect::StatusEffect;
    // Resolved already when the factor creates the effect. Element::All stays as it is and is
    // spread over the pools on begin.
    Element element = Element::None;
    float difference = 0;

    // The mirror takes the resolved element, so it need not ask again who stood where in the
    // action.
    void CopyFrom(const StatusEffectModifyElementAmountLimit& original) {
        element = original.element;
        difference = original.difference;
    }
    // The limit is changed on the whole team's pools, not just on the bearer's. What each pool
    // reports as applied is kept, since it can be less than what was asked.
    void BeginInternal() override {
        for (Elements* pool : character->team.elementsList)
            for (Element one : AllElements)
                if (element == Element::All || (element == one && pool->Contains(one)))
                    changes.push_back({pool, one, pool->ModifyAmountLimit(one, difference)});
    }
    // Gives back the applied part, not the difference: a pool asked for -2 that could lose just 1
    // gets 1 back. The list is emptied first, so a second end changes nothing.
    void EndInternal(IEffectContainer* container) override {
        StatusEffect::EndInternal(container);
        for (auto& [pool, one, applied] : std::exchange(changes, {})) {
            // Taking back a raised limit can cut the amounts beneath it, so they are remembered
            // before the limit moves.
            const auto amounts = pool->amounts;
            pool->ModifyAmountLimit(one, -applied);
            if (isEndingOnOverlappedForView()) pool->amounts = amounts;  // the limit comes back at once
        }
    }
    // While its bearer is dead it waits, and its turns go on.
    void OnCharacterDied(Command* command) override {
        // An effect that goes with death ends here. Any other is suspended, which takes its limit
        // off the team, and the turn is noted for the return.
        if (!enabled) return;
        if (isDeadRemovable) return End(command);
        Suspend(nullptr);
        turnCountOnSuspended = model().progress->turnCount;
    }
    void OnCharacterResurrected(Command* command) override {
        // The turns spent dead are handed over as elapsed: dead in turn 3 and back in turn 5, it
        // resumes with 2 of its turns gone.
        if (isSuspending) Resume(model().progress->turnCount - turnCountOnSuspended, command);
    }

private:
    // One pool's share for one element. An effect on all elements makes four of these for each
    // pool.
    struct Change {
        Elements* pool;
        Element element;
        float applied;
    };
    std::vector<Change> changes;
    int32_t turnCountOnSuspended = 0;
};

struct ModifyElementAmountLimitFactor : MirroredPlacingFactor<StatusEffectModifyElementAmountLimit> {
    ModifyElementAmountLimitFactor(Arena& arena, Data::Factor data, Places places, int sign)
        : MirroredPlacingFactor(arena, data, places), sign(sign) {}
    // An element that cannot be resolved gives no effect at all. The number in the row is positive
    // for both directions, and the sign from the table turns a 2 into -2 for a reduction.
    StatusEffect* CreateStatusEffect(Character& self, Character& target) override {
        const Element element = Resolve(Element(data.GetIntParameter(Type)), &self, target, currentAction);
        if (!IsValid(element) && element != Element::All) return nullptr;
        auto* effect = arena.New<StatusEffectModifyElementAmountLimit>(*this, target);
        effect->element = element;
        effect->difference = data.GetFloatParameter(Number) * float(sign);
        return effect;
    }
    enum { Type, Number };
    const int sign;
};

// --- What skills gain

template <bool isOfRate, int sign>
struct StatusEffectElementGainBoost : Lending<IElementGainBoostable, &Calculators::elementGainBoostCalculators> {
    using Lending::Lending;
    // Rates and values sit in the same list of calculators. Each kind answers 0 to the question
    // that is not its own, so it adds nothing there.
    float CalculateElementGainRateBoost(Action* action, Character* target) override { return isOfRate ? Boost(action, target) : 0.0f; }
    float CalculateElementGainValueBoost(Action* action, Character* target) override { return isOfRate ? 0.0f : Boost(action, target); }

private:
    // A value of 0 is settled without testing the condition. The one who gains is tested as both
    // self and target.
    float Boost(Action* action, Character* target) const {
        const float value = row().GetFloatParameter(0) * sign;
        return value != 0 && IsConditionMatched(target, target, action) ? value : 0.0f;
    }
};

struct StatusEffectElementConversion : Lending<IElementConverter, &StatusEffectContainer::elementConverters> {
    StatusEffectElementConversion(StatusEffectFactor& factor, Character& target) : Lending(factor, target) {
        isDurationTurnModifiable = false;
    }
    // Turns gains of one element into another and leaves losses alone. From Water to Fire, a gain
    // of Water arrives as Fire, while a loss of Water stays Water. Element::None as the source
    // takes in any element. An action can forbid it, but a gain without an action is converted.
    Element ConvertElement(Element element, float difference, Character* self, Action* action) override {
        const auto source = Element(row().GetIntParameter(From));
        const bool isConverted = (source == Element::None || element == source) && IsConditionMatched(self, self, action) &&
                                 difference >= 0 && (!action || action->element->isConvertable);
        return isConverted ? Element(row().GetIntParameter(To)) : element;
    }
    enum { From, To };
};

struct StatusEffectElementBlastLock : Lending<ISkillLock, &StatusEffectContainer::skillLocks> {
    using Lending::Lending;
    bool isLockEnabled() const override { return enabled; }
    // Locks by the type of the skill, so the bearer's other skills stay usable.
    bool IsSkillLockable(Skill& skill) override { return skill.data.type() == SkillType::ElementBlast; }
};

// --- The elements themselves

class ChangeElementFactor : public Factor {
public:
    ChangeElementFactor(Arena& arena, Data::Factor data, bool isAtRandom) : Factor(arena, data), isAtRandom(isAtRandom) {}
    bool IsTriggerTypeMatched(FactorTriggerType trigger) const override { return trigger == FactorTriggerType::AfterHitOnSkill; }
    bool Activate(Character& self, Character& target) override {
        // Recorded before the outcome is known, so a change that fails shows as one without
        // effect.
        auto* effect = AddCommandEffect<EffectChangeElement>(&self, &target);
        // A target without hp gets no element, which leads to the same record as drawing the one
        // it already has.
        const Element element = target.status->hp > 0 ? GetTargetElement(self, target) : Element::None;
        if (!IsValid(element) || element == target.status->element) {
            effect->isNoEffect = true;
            return false;
        }
        target.ChangeElement(element);
        effect->element = element;
        return true;
    }

private:
    // The fixed kind reads the element relative to the compared character, who takes the place of
    // self in Resolve. If there is nobody to compare with, the result is None and nothing changes.
    Element GetTargetElement(Character& self, Character& target) const {
        if (!isAtRandom) {
            const Character* compared =
                ComparisonUtility::GetComparisonCharacter(ComparisonTarget(data.GetIntParameter(Compared)), &self, &target, currentAction);
            return compared ? Resolve(Element(data.GetIntParameter(Type)), compared, target, currentAction) : Element::None;
        }
        std::vector candidates(AllElements.begin(), AllElements.end());
        // Takes at most one of four out, so something is left to draw. Without this flag the
        // present element can be drawn, and the change has no effect.
        if (data.GetBoolParameter(IsAlwaysAnother)) std::erase(candidates, target.status->element);
        return candidates[size_t(target.random().Range(0, int32_t(candidates.size())))];
    }
    // Two layouts in one enum: the random kind reads its flag where the fixed kind has its type.
    enum { Type = 0, Compared = 1, IsAlwaysAnother = 0 };
    const bool isAtRandom;
};

// Each survivor of a team gets another element than the others. Of a shared pool, the amounts go with them.
class ChangeTeamElementAtRandomFactor : public Factor {
public:
    using Factor::Factor;
    bool IsTriggerTypeMatched(FactorTriggerType trigger) const override {
        return trigger == FactorTriggerType::AfterHitOnSkill || trigger == FactorTriggerType::DownEnd;
    }
    bool Activate(Character& self, Character& target) override {
        CreateComplexCommandEffect();
        // A copy, so the walk below does not depend on what changing elements does to the team's
        // list.
        const std::vector<Character*> survivors = target.team.survivorsOnField;
        Elements& elements = *target.GetElements();
        // Fewer than four survivors can each be given an element that is not their own. With four
        // or more that is not enforced. Amounts move along just when all draw on one pool, where
        // an element's amount would otherwise stay behind.
        const bool isAlone = survivors.size() < AllElements.size(), keepsAmounts = isAlone && elements.isElementShered();
        // Taken before the first change. If Fire with 3 and Water with 1 trade places, the first
        // sets Water to 3, and the second must still find the old 1 for Fire.
        const auto amounts = elements.amounts;
        auto setAmount = [&](Element element, float amount, Character* of) {
            ElementProcessor::ModifyElementAmountToTargetValue(elements, element, amount, &self, of, *currentEffectContainer, true);
        };

        std::vector candidates(AllElements.begin(), AllElements.end());
        for (Character* survivor : survivors) {
            // With more than four survivors the elements run out, and the rest keep theirs.
            if (candidates.empty()) break;
            const Element before = survivor->status->element;
            // Sets the survivor's own element aside for its draw. Three survivors use up two
            // elements before the last draw, so even then one is left.
            const bool isExcluded = isAlone && std::erase(candidates, before) > 0;
            const auto drawn = candidates.begin() + survivor->random().Range(0, int32_t(candidates.size()));
            const Element element = *drawn;
            auto* effect = AddCommandEffect<EffectChangeElement>(&self, survivor);
            // Happens with four or more survivors, where the own element was not set aside.
            if (element == before) {
                effect->isNoEffect = true;
            } else {
                if (keepsAmounts && IsValid(before)) setAmount(element, amounts[size_t(ToIndex(before))], survivor);
                survivor->ChangeElement(element);
                effect->element = element;
            }
            // Must come before the push_back, which could invalidate the iterator. With Fire,
            // Water and Air, Fire may draw Air from Water, Air and Earth. Air is then gone and
            // Fire returns, so Water can draw Fire or Earth.
            candidates.erase(drawn);
            if (isExcluded) candidates.push_back(before);
        }
        // What is left belongs to no survivor now. Its amount has moved on with its former owner
        // or was unused, so it goes back to the default.
        if (keepsAmounts)
            for (Element element : candidates) setAmount(element, ElementUtility::ElementAmountDefault(), &target);
        return true;
    }
};

using Category = FACTORCATEGORY;
using P = StatusEffectFactor::Places;
using S = GrowthSource;
using Amount = ModifyElementAmountFactor::Amount;
using Rule = ModifyElementAmountFactor::Rule;
// Makes one maker for each rule, so a new category of this kind needs a row in the table and no
// class.
template <Rule rule>
constexpr FactorMaker Modifies = Makes<ModifyElementAmountFactor, rule>;
// The last number is where the two points of the growth begin. Statistics need two more parameters
// before them, so theirs start at 5 instead of 3.
constexpr Growth ByStatusEffect{S::StatusEffects, 1, 3}, ByTeamStatus{S::TeamStatus, 1, 3},
    ByComparedTeamStatus{S::ComparedTeamStatus, 1, 3}, ByStatistics{S::SingleStatistics, 1, 5};
// Both keep duration and unremovability at 2 and 3. The limits use parameter 1 for their number,
// where the boosts have their condition.
constexpr P Limit{.turnDuration = 2, .unremovability = 3}, GainBoost{.turnDuration = 2, .unremovability = 3, .condition = 1};
// Own and team rules differ in more than isTeam: by team status, a team's amount follows
// ComparedTeamStatus and a character's follows TeamStatus. The character's loss by status effects
// is the one rule with mustCompare.
const FactorCategories elements{
    {Category::GainElementAmount, Modifies<Rule{}>, " f"},
    {Category::RandomGainElementAmount, Modifies<Rule{.amount = Amount::Random}>, " ii"},
    {Category::ReduceElementAmount, Modifies<Rule{.isGain = false}>, " f"},
    {Category::ModifyElementAmountToTargetValue, Modifies<Rule{.amount = Amount::ToTargetValue}>, " i"},
    {Category::GainElementAmountByStatusEffect, Modifies<Rule{.growth = ByStatusEffect}>, "   i%i%"},
    {Category::ReduceElementAmountByStatusEffect, Modifies<Rule{.isGain = false, .growth = ByStatusEffect, .mustCompare = true}>,
     "   i%i%"},
    {Category::GainElementAmountByTeamStatusValue, Modifies<Rule{.growth = ByTeamStatus}>, "   i%i%"},
    {Category::ReduceElementAmountByTeamStatusValue, Modifies<Rule{.isGain = false, .growth = ByTeamStatus}>, "   i%i%"},
    {Category::ConsumeElementAmount, Modifies<Rule{.isGain = false, .amount = Amount::Consumption}>, " f"},

    {Category::GainTeamElementAmount, Modifies<Rule{.isTeam = true}>, " f"},
    {Category::ReduceTeamElementAmount, Modifies<Rule{.isTeam = true, .isGain = false}>, " f"},
    {Category::GainTeamElementAmountByStatusEffect, Modifies<Rule{.isTeam = true, .growth = ByStatusEffect}>, "   i%i%"},
    {Category::ReduceTeamElementAmountByStatusEffect, Modifies<Rule{.isTeam = true, .isGain = false, .growth = ByStatusEffect}>, "   i%i%"},
    {Category::GainTeamElementAmountByTeamStatusValue, Modifies<Rule{.isTeam = true, .growth = ByComparedTeamStatus}>, "   i%i%"},
    {Category::ReduceTeamElementAmountByTeamStatusValue, Modifies<Rule{.isTeam = true, .isGain = false, .growth = ByComparedTeamStatus}>,
     "   i%i%"},
    {Category::GainTeamElementAmountByStatisticsValue, Modifies<Rule{.isTeam = true, .growth = ByStatistics}>, "     i%i%"},
    {Category::ReduceTeamElementAmountByStatisticsValue, Modifies<Rule{.isTeam = true, .isGain = false, .growth = ByStatistics}>,
     "     i%i%"},
    {Category::ConsumeTeamElementAmount, Modifies<Rule{.isTeam = true, .isGain = false, .amount = Amount::Consumption}>, " f"},
    {Category::GainTeamElementAmountWithCondition, Modifies<Rule{.isTeam = true, .amount = Amount::OfExtremes}>, " f"},
    {Category::ReduceTeamElementAmountWithCondition, Modifies<Rule{.isTeam = true, .isGain = false, .amount = Amount::OfExtremes}>, " f"},

    {Category::GainElementAmountLimit, Makes<ModifyElementAmountLimitFactor, Limit, 1>, " f"},
    {Category::ReduceElementAmountLimit, Makes<ModifyElementAmountLimitFactor, Limit, -1>, " f"},
    {Category::ElementGainRateBoost, Places<StatusEffectElementGainBoost<true, 1>, GainBoost>, "%"},
    {Category::ElementGainRateReduction, Places<StatusEffectElementGainBoost<true, -1>, GainBoost>, "%"},
    {Category::ElementGainValueBoost, Places<StatusEffectElementGainBoost<false, 1>, GainBoost>, "f"},
    {Category::ElementGainValueReduction, Places<StatusEffectElementGainBoost<false, -1>, GainBoost>, "f"},
    {Category::ElementGainConversion, Places<StatusEffectElementConversion, P{.turnDuration = 3, .unremovability = 4, .condition = 2}>},
    {Category::ElementBlastLock, MirroredPlaces<StatusEffectElementBlastLock, P{.turnDuration = 0, .unremovability = 1}>},
    {Category::ChangeElement, Makes<ChangeElementFactor, false>},
    {Category::ChangeElementAtRandom, Makes<ChangeElementFactor, true>},
    {Category::ChangeTeamElementAtRandom, Makes<ChangeTeamElementAtRandomFactor>},
};

}  // namespace
}  // namespace Orvane::Battle
