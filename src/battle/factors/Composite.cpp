// Factors that start others: several times, by a condition, at random, in turns.
#include "battle/Model.h"
#include "battle/actions/Action.h"
#include "battle/factors/Placing.h"

namespace Orvane::Battle {
namespace {

// Inner factors have to wait until the skill has hit, so other triggers are turned down without
// asking the base class.
class CompositeFactor : public Factor {
public:
    using Factor::Factor;
    bool IsTriggerTypeMatched(FactorTriggerType trigger) const override { return trigger == FactorTriggerType::AfterHitOnSkill; }
};

// As often as there are effects. Only the first rolls.
class ActivateFactorsByStatusEffectFactor : public CompositeFactor {
public:
    using CompositeFactor::CompositeFactor;
    void Setup() override {
        CompositeFactor::Setup();
        factor = CreateInnerFactor(0);
    }
    Growth growth() const override { return {GrowthSource::StatusEffects, 1, 3}; }
    // Shares out a limited number of repetitions, kept in the model, so that nested factors of
    // this kind cannot multiply without bound.
    bool Activate(Character& self, Character& target) override {
        CreateComplexCommandEffect();
        const int32_t most = self.model.repetitionsLeft;
        const int32_t count = std::min(GrowValue(growth(), &self, &target, currentAction), most);
        // Nothing to repeat counts as success, and the budget has not been touched yet.
        if (!factor || count < 1) return true;
        // With 100 left and a count of 5, what runs inside gets 20, so both levels together stay
        // within 100. As count is no greater than most, the share is at least 1.
        self.model.repetitionsLeft = most / count;
        auto activate = [&] { return factor->TryActivateSingleTargetWithoutTrigger(self, target, currentAction, currentEffectContainer); };
        // If the first activation fails, the others are not tried.
        if (activate()) {
            // The later activations skip the roll that the first has passed. The flag must be
            // taken back, since the same factor object serves later activations too.
            factor->isIgnoreDetermineSuccess = true;
            for (int32_t i = 1; i < count; ++i) activate();
            factor->isIgnoreDetermineSuccess = false;
        }
        // Restores the full budget, so that factors running after this one are not held to the
        // reduced share.
        self.model.repetitionsLeft = most;
        return true;
    }

private:
    // Stays null if no inner factor could be made; Activate then does nothing and succeeds.
    Factor* factor = nullptr;
};

// Tests its condition at the moment of activation and hands over to one of two factors, both
// prepared in Setup.
class ConditionalBranchFactor : public CompositeFactor {
public:
    using CompositeFactor::CompositeFactor;
    void Setup() override {
        CompositeFactor::Setup();
        factorOnTrue = CreateInnerFactor(OnTrue);
        factorOnFalse = CreateInnerFactor(OnFalse);
    }
    bool Activate(Character& self, Character& target) override {
        Condition* condition = ConditionAt(Tested);
        // Both branches are required, even the one that would not be taken. Failing here comes
        // before any command effect is created.
        if (!factorOnTrue || !factorOnFalse || !condition) return false;
        CreateComplexCommandEffect();
        // The result of the chosen branch becomes the result of the whole.
        return ActivateFactor(condition->IsTargetMatched(&self, &target, currentAction) ? *factorOnTrue : *factorOnFalse, self, target);
    }

private:
    Factor *factorOnTrue = nullptr, *factorOnFalse = nullptr;
    enum { Tested, OnTrue, OnFalse };
};

// Draws one factor from a weighted list. The queries below are asked of the whole list, since they
// do not know which one will be drawn.
class FactorActivationAtRandomFactor : public CompositeFactor {
public:
    using CompositeFactor::CompositeFactor;
    void Setup() override {
        CompositeFactor::Setup();
        // Parameters come in pairs of factor and weight, at 0 and 1 up to 8 and 9, which makes
        // five choices at most. The first missing factor ends the list, and later pairs are not
        // read.
        for (int i = 0; i < 10; i += 2) {
            Factor* factor = CreateInnerFactor(i);
            if (!factor) break;
            choices.push_back({factor, data.GetIntParameter(i + 1)});
            sumOfRates += choices.back().second;
        }
    }
    bool Activate(Character& self, Character& target) override {
        if (choices.empty()) return false;
        // The weights need not add up to 100, as the draw covers their actual sum.
        const int32_t drawn = self.random().Range(1, sumOfRates + 1);
        int32_t sum = 0;
        for (size_t i = 0; i < choices.size(); ++i) {
            sum += choices[i].second;
            // With weights 30, 50 and 20, a draw of 30 takes the first, 31 to 80 the second and 81
            // to 100 the third. A weight of 0 leaves the sum unchanged, so that choice is passed
            // over.
            if (sum < drawn) continue;
            CreateComplexCommandEffect();
            auto* effect = self.model.NewEffect<EffectChangeDirectionPattern>(*currentEffectContainer, &self, &self);
            // The position in the list also selects the direction pattern, so reordering the
            // choices changes what is played.
            effect->pattern = int32_t(i);
            effect->isSkillDirection = effect->isAppliedOnBeforePlay = true;
            // The inner factor needs the action and container of this one before it is tried, so
            // that its effects land in the same command effect.
            choices[i].first->SetupContext(currentAction, currentEffectContainer);
            return choices[i].first->TryActivate(&self, &target);
        }
        return false;
    }
    bool IsGoingOnProbably(const Character& owner) const override {
        return Any([&](Factor* factor) { return factor->IsGoingOnProbably(owner); });
    }
    bool IsAttackParameterBuff() const override {
        return Any([](Factor* factor) { return factor->IsAttackParameterBuff(); });
    }
    // Takes the first positive duration in list order, not the longest: 0, 3, 5 gives 3.
    int32_t GetStatusEffectTurnDuration() const override {
        for (auto& [factor, rate] : choices)
            if (int32_t duration = factor->GetStatusEffectTurnDuration(); duration >= 1) return duration;
        return 0;
    }

private:
    template <class Test>
    bool Any(Test test) const {
        return std::any_of(choices.begin(), choices.end(), [&](auto& choice) { return test(choice.first); });
    }
    std::vector<std::pair<Factor*, int32_t>> choices;
    int32_t sumOfRates = 0;
};

// --- Groups of effects, of which one is on

class StatusEffectSwitchStatusEffect : public StatusEffect, public IStatusEffectSwitchable {
public:
    using StatusEffect::StatusEffect;
    // Running totals that point just behind the last child of a group. Groups of two and three
    // effects give 2 and 5.
    std::vector<size_t> groupEnds;  // of all groups
    size_t currentIndex = 0;
    // The children begun by the last switch; NotifyStatusEffectSwitchFactor reads their messages
    // from here.
    std::vector<StatusEffect*> activeChildren;

    // At least 1, so that the modulo for the next index cannot divide by zero.
    size_t maxCount() const { return std::max<size_t>(groupEnds.size(), 1); }
    // Starts the current group and then makes this effect the one that a switch of the character
    // will reach.
    void BeginInternal() override {
        SwitchStatusEffect(int32_t(currentIndex));
        character->status->effects().statusEffectSwitcher = this;
    }
    // Left empty on purpose of the groups: children are begun by SwitchStatusEffect, and beginning
    // them here would turn on all groups at once.
    void BeginChildren() override {}
    bool CanBegin(StatusEffect&) const override { return true; }
    void EndInternal(IEffectContainer* container) override {
        // Another switcher may have taken the place meanwhile, and that one must stay registered.
        if (character->status->effects().statusEffectSwitcher == this) character->status->effects().statusEffectSwitcher = nullptr;
        StatusEffect::EndInternal(container);
    }
    void SwitchStatusEffect(int32_t index) override {
        // The cast turns a negative index into a huge one, so this single test refuses both ends
        // of the range.
        if (size_t(index) >= groupEnds.size()) return;
        // Ends the children of all groups before the new one begins, so effects of two groups are
        // not on together.
        for (StatusEffect* child : children) child->EndByParent(nullptr);
        activeChildren.clear();
        // With ends 2 and 5, index 1 begins children 2, 3 and 4. This relies on the children
        // standing in the order of the factors. The limit by children.size() covers the case that
        // fewer children exist than the groups count.
        for (size_t i = index == 0 ? 0 : groupEnds[size_t(index) - 1]; i < std::min(groupEnds[size_t(index)], children.size()); ++i) {
            children[i]->Begin();
            activeChildren.push_back(children[i]);
        }
        currentIndex = size_t(index);
    }
};

// Takes over the groups and the current index, but not activeChildren, whose pointers belong to
// the original's children.
struct StatusEffectSwitchStatusEffectForView : StatusEffectSwitchStatusEffect {
    explicit StatusEffectSwitchStatusEffectForView(const StatusEffectSwitchStatusEffect& original)
        : StatusEffectSwitchStatusEffect(original.data.uid, original.character) {
        InitializeForView(original);
        groupEnds = original.groupEnds;
        currentIndex = original.currentIndex;
    }
    // The displayed copy must not write a command effect of its own when it ends.
    void CreateEndCommandEffect(IEffectContainer&) override {}
};

// One empty parameter ends a group, two end the list.
class StatusEffectSwitchFactor : public StatusEffectFactor {
public:
    using StatusEffectFactor::StatusEffectFactor;
    // Reads A, B, empty, C, empty, empty as two groups with the ends 2 and 3; the second empty
    // parameter in a row adds no factor and stops the loop.
    void Setup() override {
        StatusEffectFactor::Setup();
        for (int i = Groups; i < 10; ++i) {
            if (StatusEffectFactor* factor = FactorFactory::CreateStatusEffectFactorById(arena, data.GetUint32Parameter(i)))
                factors.push_back(factor);
            else if (!groupEnds.empty() && groupEnds.back() == factors.size()) break;
            else groupEnds.push_back(factors.size());
        }
        // Closes the last group when the parameters run out without an empty one behind it.
        if (!factors.empty() && (groupEnds.empty() || groupEnds.back() != factors.size())) groupEnds.push_back(factors.size());
    }
    // Creates the children of all groups at once. They wait in the effect until their group is
    // switched on.
    StatusEffect* CreateStatusEffect(Character& self, Character& target) override {
        auto* effect = arena.New<StatusEffectSwitchStatusEffect>(*this, target);
        effect->groupEnds = groupEnds;
        for (StatusEffectFactor* factor : factors) factor->CreateChildStatusEffect(self, target, *effect);
        return effect;
    }
    StatusEffect* CreateStatusEffectForView(StatusEffect& effect) override {
        return arena.New<StatusEffectSwitchStatusEffectForView>(static_cast<StatusEffectSwitchStatusEffect&>(effect));
    }
    Factor* GetInnerFactor(int index) const override { return size_t(index) < factors.size() ? factors[size_t(index)] : nullptr; }

private:
    std::vector<StatusEffectFactor*> factors;
    std::vector<size_t> groupEnds;
    // Positions 0 and 1 hold the duration and the unremovability, as set in the table below.
    enum { Groups = 2 };
};

// Moves the target's switcher to a given group or to the next one, then reports the new mode and
// the messages of the effects that came on.
class NotifyStatusEffectSwitchFactor : public CompositeFactor {
public:
    using CompositeFactor::CompositeFactor;
    bool Activate(Character& self, Character& target) override {
        // The cast requires that whatever registers as switcher is a
        // StatusEffectSwitchStatusEffect.
        auto* switcher = static_cast<StatusEffectSwitchStatusEffect*>(target.status->effects().statusEffectSwitcher);
        if (!switcher) return false;
        // Stepping wraps round: with three groups, index 2 is followed by 0.
        const int32_t next =
            data.GetBoolParameter(IsFixed) ? data.GetIntParameter(Mode) : int32_t((switcher->currentIndex + 1) % switcher->maxCount());
        // Stepping stays in range by itself; this catches a fixed mode that the switcher does not
        // have.
        if (next < 0 || size_t(next) >= switcher->maxCount()) return false;
        // Stored before the switch, so the new mode is already in place when the children begin.
        target.status->effects().modeIndex = next;
        switcher->SwitchStatusEffect(next);
        CreateComplexCommandEffect();
        AddCommandEffect<EffectStatusEffectSwitch>(&self, &target)->modeIndex = next;
        // Has to follow the switch, which refills activeChildren.
        for (StatusEffect* effect : switcher->activeChildren) {
            // The message of the factor takes precedence over that of the effect's own row; 0
            // means none, and then nothing is played.
            const uint32_t ofFactor = effect->sourceFactor ? effect->sourceFactor->data->messageOnBegin : 0;
            if (const uint32_t message = ofFactor ? ofFactor : effect->data->messageOnBegin)
                AddCommandEffect<EffectPlayMessage>(&self, &target)->messageOnActivate = message;
        }
        return true;
    }

private:
    enum { IsFixed, Mode };
};

using Category = FACTORCATEGORY;
// The switch is a status effect and so needs places for duration and unremovability; the others
// act at once and have none.
const FactorCategories composites{
    {Category::ActivateFactorsByStatusEffect, Makes<ActivateFactorsByStatusEffectFactor>, "   iiii"},
    {Category::ConditionalBranch, Makes<ConditionalBranchFactor>},
    {Category::FactorActivationAtRandom, Makes<FactorActivationAtRandomFactor>, " i i i i i"},
    {Category::StatusEffectSwitch, Makes<StatusEffectSwitchFactor, StatusEffectFactor::Places{.turnDuration = 0, .unremovability = 1}>},
    {Category::NotifyStatusEffectSwitch, Makes<NotifyStatusEffectSwitchFactor>},
};

}  // namespace
}  // namespace Orvane::Battle
