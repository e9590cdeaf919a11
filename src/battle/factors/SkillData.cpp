// Skills and their use: cooldowns, costs, locks, and skills that are charged for some turns.
#include "battle/Mirror.h"
#include "battle/actions/Action.h"
#include "battle/actors/Morva.h"
#include "battle/effects/Support.h"
#include "battle/factors/Placing.h"
#include "battle/skills/TargetUtility.h"

namespace Orvane::Battle {
namespace {

using Calculators = ActionParameterCalculatorContainer;

// --- Cooldowns that run

class ModifySkillCooldownTurnFactor : public Factor {
public:
    ModifySkillCooldownTurnFactor(Arena& arena, Data::Factor data, Growth turns, int skillCondition, bool isContraction)
        : Factor(arena, data), turns(turns), skillCondition(skillCondition), isContraction(isContraction) {}
    bool IsTriggerTypeMatched(FactorTriggerType trigger) const override { return trigger == FactorTriggerType::AfterHitOnSkill; }
    Growth growth() const override { return turns; }
    // The record is added before the tests, so a use that changes nothing still reports itself. A
    // dead target or a difference of 0 is marked isNoEffect, while a target without a matching
    // skill is marked isFailure. True comes back only if at least one skill was shifted or had the
    // shift reserved.
    bool Activate(Character& self, Character& target) override {
        auto* effect = AddCommandEffect<EffectModifySkillCooldownTurn>(&self, &target);
        // The clamp bounds the grown value before it becomes an int32_t, and the sign comes last.
        // A grown value of 3 gives -3 for a contraction and 3 for an extension.
        const int32_t difference =
            MathUtility::Clamp(GrowValue(turns, &self, &target, currentAction), -Infinity, Infinity) * (isContraction ? -1 : 1);
        if (target.status->hp <= 0 || difference == 0) {
            effect->isNoEffect = true;
            return false;
        }
        effect->difference = difference;
        Condition* condition = ConditionAt(skillCondition);
        bool isAnyModified = false;
        for (Skill* skill : target.skillsContainedOptional) {
            if (skill->GetMaximumCooldownTurn() == 0 || (condition && !condition->IsSkillMatched(currentAction, skill))) continue;
            isAnyModified = true;
            // The skill now in use is not named in the record through SetSkill, since only a
            // reservation is made for it. currentAction may be null, and then each match is
            // shifted at once.
            if (currentAction && currentAction->skill->Equals(skill)) {
                skill->ReserveModifiedCooldownTurn(difference);  // its cooldown begins when this use is over
            } else {
                skill->ModifyCooldownTurn(difference);
                effect->SetSkill(skill);
            }
        }
        effect->isFailure = !isAnyModified;
        return isAnyModified;
    }

private:
    const Growth turns;
    const int skillCondition;
    const bool isContraction;
};

class ContinuousContractSkillCooldownTurnFactor : public StatusEffectFactor {
public:
    using StatusEffectFactor::StatusEffectFactor;
    enum { Turns = 1, FactorOnActivated = 4 };
    Factor* factorOnActivated = nullptr;
    void Setup() override {
        StatusEffectFactor::Setup();
        factorOnActivated = FactorFactory::CreateById(arena, data.GetUint32Parameter(FactorOnActivated));
    }
    StatusEffect* CreateStatusEffect(Character& self, Character& target) override;
};
struct StatusEffectContinuousModifySkillCooldownTurn : StatusEffect {
    using StatusEffect::StatusEffect;
    void BeginInternal() override {}
    // A bearer off the field is skipped, but that does not end the effect. For a Morva, Modify
    // runs once for each part passed on, and the condition is judged on that part, so one may be
    // shortened and another left alone.
    void OnTurnEnd() override {
        if (enabled && character->isOnField)
            TargetUtility::ProcessActiveMorvaParts(*character, appliesTo, [this](Character& part) { Modify(part); });
    }

private:
    void Modify(Character& target) {
        if (sourceFactor->condition && !sourceFactor->condition->IsCharacterMatched(&target)) return;
        Command* command = model().stateCommand();
        auto* effect = model().NewEffect<EffectModifySkillCooldownTurn>(*command, character, &target);
        effect->difference = -GetCount(sourceFactor->data, ContinuousContractSkillCooldownTurnFactor::Turns);
        for (Skill* skill : target.skillsContainedOptional) {
            if (skill->GetMaximumCooldownTurn() == 0) continue;
            skill->ModifyCooldownTurn(effect->difference);
            effect->SetSkill(skill);
        }
        // The follow-up is handed the causer and the bearer, not the part. It runs for each part
        // that passes the condition, even if none of the part's skills has a cooldown. The cast
        // holds because only that factor creates this effect.
        if (Factor* factor = static_cast<ContinuousContractSkillCooldownTurnFactor*>(sourceFactor)->factorOnActivated)
            factor->TryActivateSingleTargetWithoutTrigger(*causer, *character, nullptr, command);
    }
};
StatusEffect* ContinuousContractSkillCooldownTurnFactor::CreateStatusEffect(Character&, Character& target) {
    return arena.New<StatusEffectContinuousModifySkillCooldownTurn>(*this, target);
}

struct StatusEffectIgnoreSkillRecast : Lending<ISkillRecastIgnorable, &StatusEffectContainer::skillRecastIgnores> {
    using Lending::Lending;
    bool isEnabled() const override { return enabled; }
};

// --- What the bearer's skills need, cost and gain

enum class SkillValue { RequiredElementAmount, CooldownTurn, ElementConsumption, ElementGain, ElementGainRate, RequiredLevels };
// Passed as a template argument, so each combination of value and sign becomes a class of its own.
// A sign of 1 adds the amount, -1 subtracts it, and 0 reads no amount at all.
struct SkillValueChange {
    SkillValue value;
    int32_t sign = 1;  // 0: the value no longer counts
};

// One class answers the whole ISkillDataModifiable interface, though each effect is made for a
// single value. The getters for the other values return 0 or nullopt, which asks for no change.
// The one crossing is the element blast, whose consumption follows its required amount.
template <SkillValueChange change>
class SkillDataModificationStatusEffect : public Lending<ISkillDataModifiable, &Calculators::skillDataModifiers> {
public:
    using Lending::Lending;

    bool isIgnoredEffect() const override { return change.sign == 0; }
    bool isConsumableWithoutConsumptionModification() const override { return change.value == SkillValue::RequiredElementAmount; }
    bool needsInitialization() const override { return change.value == SkillValue::RequiredLevels; }
    int32_t GetRequiredElementAmountDifference(Skill& skill) override { return Difference(SkillValue::RequiredElementAmount, skill); }
    // With a reduction of 20 in the required amount, an element blast gets -20 here as well as in
    // GetRequiredElementAmountDifference. Without this it would be ready earlier and still be
    // asked for its full cost. For other skill types the two values stay apart.
    int32_t GetElementConsumptionDifference(Skill& skill) override {
        if (skill.data.type() == SkillType::ElementBlast && change.value == SkillValue::RequiredElementAmount)  // it costs what it needs
            return Difference(SkillValue::RequiredElementAmount, skill);
        return Difference(SkillValue::ElementConsumption, skill);
    }
    int32_t GetCooldownTurnDifference(Skill& skill) override { return Difference(SkillValue::CooldownTurn, skill); }
    // A flat change is the amount times the sign. A rate is turned into a difference: with a gain
    // of 20, a rate of 1.5 gives 20 * 1.5 - 20 = 10, and 0.8 gives -4. The sign plays no part for
    // rates, so the gain and reduce categories share one class.
    float GetElementGainDifference(Skill& skill) override {
        if (change.value == SkillValue::ElementGain && IsModifiable(skill)) return row().GetFloatParameter(Amount) * float(change.sign);
        if (change.value != SkillValue::ElementGainRate || !IsModifiable(skill)) return 0;
        const float gain = skill.currentData()->elementGain;
        return gain * row().GetFloatParameter(Amount) - gain;
    }
    // nullopt means that this effect has nothing to say about the levels, which differs from an
    // empty list. Parameters 3 to 9 are read up to the first 0, so 5, 10, 0 gives two levels, and
    // seven is the most.
    std::optional<std::vector<int32_t>> GetRequiredLevels(Skill& skill) override {
        if (change.value != SkillValue::RequiredLevels || !IsModifiable(skill)) return std::nullopt;
        std::vector<int32_t> levels;
        for (int i = Levels; i < 10 && row().GetIntParameter(i) != 0; ++i) levels.push_back(row().GetIntParameter(i));
        return levels;
    }
    void OnElementConsumptionIgnored() override { isUsed = true; }

    // The base goes first, so the skills are refreshed when the effect already stands. The flag is
    // cleared because the same instance may begin again after it has ended.
    void BeginInternal() override {
        isUsed = false;
        Lending::BeginInternal();
        UpdateSkills();
    }
    void EndInternal(IEffectContainer* container) override {
        Lending::EndInternal(container);
        UpdateSkills();
    }
    void OnActionDoneInternal(Action& action, Character&) override { EndIfUsed(&action); }
    void OnStatusChangedInternal(Action* action) override { EndIfUsed(action); }

private:
    static constexpr int32_t Everything = 100;  // of any of these values

    bool IsModifiable(Skill& skill) const { return !sourceFactor->condition || sourceFactor->condition->IsSkillMatched(nullptr, &skill); }
    // An ignoring effect gives -100 whatever the parameters hold, so a cost of 80 ends at or below
    // 0 unless other changes raise it past 100. A reducing one with a count of 3 gives -3.
    int32_t Difference(SkillValue value, Skill& skill) const {
        if (change.value != value || !IsModifiable(skill)) return 0;
        return isIgnoredEffect() ? -Everything : GetCount(row(), Amount) * change.sign;
    }
    void UpdateSkills() {
        TargetUtility::ProcessAllMorvaParts(*character, [this](Character& part) {
            for (Skill* skill : part.skillsContainedOptional) {
                skill->UpdateStatus();
                if (needsInitialization()) skill->Initialize();
            }
        });
    }
    // The flag is cleared before End is called, so a hook that End sets off cannot end the effect
    // a second time. A status change without an action is recorded in the state command.
    void EndIfUsed(Action* action) {
        if (std::exchange(isUsed, false)) End(action ? &action->command() : model().stateCommand());
    }
    bool isUsed = false;
    // These are parameter indices. The ignoring and the required-level effects keep their duration
    // at 1, which does not clash with Amount because they never read an amount.
    enum { Amount = 1, Levels = 3 };
};

// --- Locks. The condition names the owners that they spare.

bool IsLocked(Skill& skill, bool isNormalAttackLocked, Condition* spared) {
    if (!isNormalAttackLocked && skill.data.type() == SkillType::NormalAttack) return false;
    // The condition works backwards here: an owner that matches is spared, and without a condition
    // nobody is.
    return !spared || !spared->IsTargetMatched(&skill.owner, nullptr, nullptr);
}

struct SkillLockFactor : SkillLending<ISkillLock, &Calculators::skillLocks> {
    using SkillLending::SkillLending;
    bool isLockEnabled() const override { return true; }
    bool IsSkillLockable(Skill& skill) override { return IsLocked(skill, data.GetBoolParameter(0), targetCondition); }
};
struct StatusEffectSkillLock : Lending<ISkillLock, &StatusEffectContainer::skillLocks> {
    using Lending::Lending;
    bool isLockEnabled() const override { return enabled; }
    bool IsSkillLockable(Skill& skill) override {
        return IsLocked(skill, row().GetBoolParameter(LocksNormalAttacks), sourceFactor->condition);
    }
    enum { LocksNormalAttacks = 1 };
};

// --- Charging: its bearer waits, then another skill goes off. The cooldown of the first begins only then.

void HeatupSourceSkill(ReactionSkill& charged, IEffectContainer* container) {
    Skill* source = charged.sourceSkill;
    if (!source || !charged.owner.isOnField) return;
    // reserved is what modification has added to the plain cooldown: 4 against a plain 6 gives -2.
    // The record shows only that -2, while the source skill is heated up with the whole 4.
    const int32_t cooldown = charged.GetModifiedCooldownTurn(), reserved = cooldown - charged.status.cooldownTurn;
    // The copy for the view passes no container, so it starts the cooldown without recording the
    // change a second time.
    if (container && reserved != 0) {
        auto* effect = charged.model.NewEffect<EffectModifySkillCooldownTurn>(*container, &source->owner, &source->owner);
        effect->difference = reserved;
        effect->SetSkill(source);
    }
    if (cooldown != 0) source->HeatupOnSkillUsed(cooldown);
}

// From its start the effect is listed as a publisher of actions and reports its bearer as
// inactive. When enough turns have gone by, PublishAction hands out the charged skill; when that
// action is done the effect ends, and EndInternal starts the source skill's cooldown. A small down
// ends it early with the same result, whereas an end off the field starts no cooldown.
class StatusEffectSkillCharge : public StatusEffect, public IActionPublishable {
public:
    StatusEffectSkillCharge(StatusEffectFactor& factor, Character& target, ReactionSkill& reactionSkill)
        : StatusEffect(factor, target), reactionSkill(reactionSkill) {
        // This effect counts as an inactivator of its own bearer, so the charged skill is told to
        // disregard it; otherwise the charge would stand in the way of its own release.
        reactionSkill.ignoreInactivator = this;
    }
    ReactionSkill& reactionSkill;

    bool isEnabled() const override { return enabled; }
    Individuality individuality() const override { return appliesTo; }
    bool shouldEndOnCharacterInactive() const override { return true; }
    bool isCharacterInactivator() const override { return true; }
    void BeginInternal() override { character->status->effects().actionPublishers.Add(this); }
    void EndInternal(IEffectContainer* container) override {
        StatusEffect::EndInternal(container);
        HeatupSourceSkill(reactionSkill, container);
    }
    void PublishAction(Character& publisher, Command&) override {
        // The count is compared less one: a count of 1 can go off with 0 turns elapsed, and a
        // count of 3 with 2.
        if (enabled && &publisher == character && turnElapsed >= GetCount(sourceFactor->data, Turns) - 1)
            chargedAction = reactionSkill.PublishActionWithoutSelection(true, nullptr);
    }
    // Compared by address, so other actions that finish during the charge do not end it.
    void OnActionDoneInternal(Action& action, Character&) override {
        if (&action == chargedAction) End(&action.command());
    }
    void OnTurnEnd() override {
        if (enabled && !character->isOnField) End(model().stateCommand());
    }
    void OnDownBegin(Command* command) override {
        if (character->downProcessor && character->downProcessor->isSmall) End(command);
    }

private:
    const Action* chargedAction = nullptr;
    enum { Turns = 1 };
};

struct StatusEffectSkillChargeForView : StatusEffectForView {
    using StatusEffectForView::StatusEffectForView;
    bool isCharacterInactivator() const override { return true; }
    void EndInternal(IEffectContainer* container) override {
        StatusEffectForView::EndInternal(container);
        if (looks.charged) HeatupSourceSkill(static_cast<ReactionSkill&>(*looks.charged), nullptr);
    }
};

class SkillChargeFactor : public StatusEffectFactor {
public:
    using StatusEffectFactor::StatusEffectFactor;
    void Setup() override {
        StatusEffectFactor::Setup();
        for (size_t i = 0; i < additional.size(); ++i) {
            additional[i] = FactorFactory::CreateStatusEffectFactorById(arena, data.GetUint32Parameter(int(i) + Additional));
            AddInnerFactor(additional[i]);
        }
    }
    // The charge has no turn limit because it ends through its release, leaving the field or a
    // small down. This and IsRemovable answer for the two places that the table sets to -1.
    int32_t GetTurnDuration() const override { return Infinity; }
    bool IsRemovable() const override { return false; }
    bool IsDeadRemovable() const override { return true; }
    bool showsFollowingSkill() const override { return true; }
    // The parameter is an offset, not an id: skill 1200 with an offset of 5 leads to 1205.
    uint32_t GetFollowingSkillId(uint32_t originalSkillId) const override { return originalSkillId + data.GetUint32Parameter(0); }
    Skill* GetFollowingSkill(Character& owner) const override {
        auto* charge = static_cast<StatusEffectSkillCharge*>(FindInstance(owner));
        return charge ? &charge->reactionSkill : nullptr;
    }
    Factor* GetInnerFactor(int index) const override { return size_t(index) < additional.size() ? additional[size_t(index)] : nullptr; }
    // The action in progress is needed because its skill gives the id of the following one and is
    // kept as the source whose cooldown waits. A null result makes Activate report no effect.
    StatusEffect* CreateStatusEffect(Character& self, Character& target) override {
        if (!currentAction) return nullptr;
        auto* skill = arena.Make<ReactionSkill>(target, GetFollowingSkillId(currentAction->skill->id()), currentAction->skill);
        if (skill->continuousSkills.empty()) return nullptr;  // nothing would ever go off
        auto* charge = arena.New<StatusEffectSkillCharge>(*this, target, *skill);
        for (StatusEffectFactor* factor : additional)
            if (factor) factor->CreateChildStatusEffect(self, target, *charge);
        return charge;
    }
    StatusEffect* CreateStatusEffectForView(StatusEffect& effect) override { return arena.New<StatusEffectSkillChargeForView>(effect); }
    StatusEffectLooks GetLooks(StatusEffect& effect) const override {
        return {.isOnActor = true, .isPose = true, .charged = &static_cast<StatusEffectSkillCharge&>(effect).reactionSkill};
    }

private:
    std::array<StatusEffectFactor*, 3> additional{};
    enum { Additional = 3 };
};

using Category = FACTORCATEGORY;
using P = StatusEffectFactor::Places;
using V = SkillValue;
template <SkillValueChange change>
constexpr FactorMaker Modifies =
    MirroredPlaces<SkillDataModificationStatusEffect<change>, P{.turnDuration = 2, .unremovability = 3, .condition = 0}>;
template <SkillValue value>
constexpr FactorMaker Ignores = MirroredPlaces<SkillDataModificationStatusEffect<SkillValueChange{value, 0}>,
                                               P{.turnDuration = 1, .unremovability = 2, .overlapLimit = 3, .condition = 0}>;
// The places in a row are parameter indices and must agree with the enums inside the classes.
// Modifies, for example, leaves out index 1 because the amount is read there.
const FactorCategories skillData{
    {Category::ContractSkillCooldownTurn, Makes<ModifySkillCooldownTurnFactor, Growth{}, 1, true>, "i"},
    {Category::ExtendSkillCooldownTurn, Makes<ModifySkillCooldownTurnFactor, Growth{}, 1, false>, "i"},
    {Category::ContractSkillCooldownTurnByStatisticsValue,
     Makes<ModifySkillCooldownTurnFactor, Growth{GrowthSource::SingleStatistics, 1, 5}, 0, true>, "     iiii"},
    {Category::ContinuousContractSkillCooldownTurn,
     Makes<ContinuousContractSkillCooldownTurnFactor, P{.turnDuration = 2, .unremovability = 3, .condition = 0}>, " i"},
    {Category::IgnoreSkillRecast, MirroredPlaces<StatusEffectIgnoreSkillRecast, P{.turnDuration = 0, .unremovability = 1}>},

    {Category::GainSkillDataRequiredElementAmountStatusEffect, Modifies<SkillValueChange{V::RequiredElementAmount}>, " i"},
    {Category::ReduceSkillDataRequiredElementAmountStatusEffect, Modifies<SkillValueChange{V::RequiredElementAmount, -1}>, " i"},
    {Category::GainSkillDataCooldownTurnStatusEffect, Modifies<SkillValueChange{V::CooldownTurn}>, " i"},
    {Category::ReduceSkillDataCooldownTurnStatusEffect, Modifies<SkillValueChange{V::CooldownTurn, -1}>, " i"},
    {Category::GainSkillDataConsumeElementAmountStatusEffect, Modifies<SkillValueChange{V::ElementConsumption}>, " i"},
    {Category::ReduceSkillDataConsumeElementAmountStatusEffect, Modifies<SkillValueChange{V::ElementConsumption, -1}>, " i"},
    {Category::GainSkillDataElementGainValueStatusEffect, Modifies<SkillValueChange{V::ElementGain}>, " i"},
    {Category::ReduceSkillDataElementGainValueStatusEffect, Modifies<SkillValueChange{V::ElementGain, -1}>, " i"},
    {Category::GainSkillDataElementGainRateStatusEffect, Modifies<SkillValueChange{V::ElementGainRate}>, " %"},
    {Category::ReduceSkillDataElementGainRateStatusEffect, Modifies<SkillValueChange{V::ElementGainRate}>, " %"},
    {Category::IgnoreSkillDataRequiredElementAmountStatusEffectOverlappable, Ignores<V::RequiredElementAmount>},
    {Category::IgnoreSkillDataCooldownTurnStatusEffectOverlappable, Ignores<V::CooldownTurn>},
    {Category::IgnoreSkillDataConsumeElementAmountStatusEffectOverlappable, Ignores<V::ElementConsumption>},
    {Category::ModifySkillDataRequiredLevelStatusEffect,
     MirroredPlaces<SkillDataModificationStatusEffect<SkillValueChange{V::RequiredLevels}>,
                    P{.turnDuration = 1, .unremovability = 2, .condition = 0}>},

    {Category::SkillCharge, Makes<SkillChargeFactor, P{.turnDuration = -1, .unremovability = -1, .individuality = 2}>},
    {Category::SkillLock, Makes<SkillLockFactor>},
    {Category::SkillLockStatusEffect, MirroredPlaces<StatusEffectSkillLock, P{.turnDuration = 2, .unremovability = 3, .condition = 0}>},
};

}  // namespace
}  // namespace Orvane::Battle
