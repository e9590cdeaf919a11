// The fifteen bad conditions, of which a character has one at a time; curses; and what makes them worse.
#include "battle/Controller.h"
#include "battle/Model.h"
#include "battle/Progress.h"
#include "battle/actors/Elements.h"
#include "battle/actors/Morva.h"
#include "battle/actors/Team.h"
#include "battle/effects/Buff.h"
#include "battle/effects/Support.h"
#include "battle/factors/ParameterText.h"
#include "battle/factors/Placing.h"
#include "battle/skills/TargetUtility.h"
#include "core/ListUtility.h"
#include "tables/Battle.h"

namespace Orvane::Battle {
namespace {

// What a type does beside its own class's work. Numbers are constants of the battle, 0: none.
struct Kind {
    // Frostbite, Sleepiness, AbsoluteZero and ActionCancel set this. It is handed out through
    // isCharacterInactivator, and the mirror copies it from the original instead of looking it up
    // here.
    bool isInactivator = false;
    // Read in OnStatusChangedInternal, where a first counted damage ends the condition.
    // AbsoluteZero lowers the same status as Sleepiness but leaves this unset, so being struck
    // does not end it that way.
    bool endsByDamage = false;
    uint32_t damageRate = 0, maximumDamage = 0;  // at every turn's end
    // None means that BeginInternal sets up no lowering at all, whatever the number below says.
    StatusType lowered = StatusType::None;
    uint32_t lowering = 0;
};

// Types without an entry, such as Pain, Paralysis, Confusion and ElementBlock, share one entry
// with all defaults. Both the map and that entry are static, so the returned reference stays valid
// for as long as the effects that hold it.
const Kind& KindOf(BadConditionType type) {
    using C = BATTLECONSTANT;
    // A type needs a row only if it differs from the defaults. Fields left out of a row keep
    // theirs, so a row that gives a damage rate and no lowering deals damage at the turn's end and
    // lowers nothing.
    static const std::map<BadConditionType, Kind> kinds{
        {BadConditionType::Flame, {.damageRate = C::FlameDamageRate, .maximumDamage = C::FlameMaximumDamage}},
        {BadConditionType::RagingFlame, {.damageRate = C::RagingFlameDamageRate, .maximumDamage = C::RagingFlameMaximumDamage}},
        {BadConditionType::DarkFlame, {.damageRate = C::DarkFlameDamageRate, .maximumDamage = C::DarkFlameMaximumDamage}},
        {BadConditionType::Poison, {.damageRate = C::PoisonDamageRate, .maximumDamage = C::PoisonMaximumDamage}},
        {BadConditionType::DeadlyPoison, {.damageRate = C::DeadlyPoisonDamageRate, .maximumDamage = C::DeadlyPoisonMaximumDamage}},
        {BadConditionType::Frostbite, {.isInactivator = true, .endsByDamage = true}},
        {BadConditionType::Sleepiness,
         {.isInactivator = true,
          .endsByDamage = true,
          .lowered = StatusType::ReceivingDamageReductionRate,
          .lowering = C::SleepinessDamageBoostRate}},
        {BadConditionType::AbsoluteZero,
         {.isInactivator = true, .lowered = StatusType::ReceivingDamageReductionRate, .lowering = C::AbsoluteZeroDamageBoostRate}},
        {BadConditionType::ActionCancel, {.isInactivator = true}},
        {BadConditionType::Dizziness, {.lowered = StatusType::Hit, .lowering = C::DizzinessHitRatePenalty}},
        {BadConditionType::Fear, {.lowered = StatusType::Hit, .lowering = C::FearHitRatePenalty}},
    };
    static const Kind other;
    auto kind = kinds.find(type);
    return kind != kinds.end() ? kind->second : other;
}

// Serves every type whose work can be told by its Kind, and is the base of the three that need
// more. A subclass that overrides BeginInternal or EndInternal has to call the one here, or the
// effect handler is not told of the condition.
class AnyBadCondition : public BadCondition {
public:
    using BadCondition::BadCondition;
    // Initialised after the base class, which has to have set badConditionType by then.
    const Kind& kind = KindOf(badConditionType);

    bool isCharacterInactivator() const override { return kind.isInactivator; }
    bool isEnabledDurationTurnAtDetail() const override { return false; }

    void BeginInternal() override {
        character->status->effectHandler->BeginBadCondition(this);
        // This is one flag and not a count, so the end of an ElementBlock lifts the block
        // outright. That fits only because a character has one bad condition at a time.
        if (badConditionType == BadConditionType::ElementBlock) character->status->effects().isSkillElementGainBlocked = true;
        // From here on only for kinds that lower a status. For the others lowered stays empty,
        // though EndInternal still reverts and clears it.
        if (kind.lowered == StatusType::None) return;
        lowered = {.type = kind.lowered, .isGoodEffect = false, .layer = StatusValueType::None, .byCharacter = {}};
        // The two lowered statuses are written to different halves of the appendant: the damage
        // reduction as a whole number in the first, Hit as a rate in the second. Pushing the
        // reduction down, below zero if need be, is what makes the bearer take more damage. A new
        // kind that lowers another status goes the way of Hit unless this test is widened.
        const bool isValue = kind.lowered == StatusType::ReceivingDamageReductionRate;  // kept in thousandths
        // Each part gets its own entry, so that the lowering holds whichever part is struck. Apply
        // comes after the loop, once all entries are there.
        TargetUtility::ProcessAllMorvaParts(*character, [&](Character& part) {
            lowered.Set(part, isValue ? BuffAppendants::Appendant{-Constant::Int(kind.lowering), 0}
                                      : BuffAppendants::Appendant{0, -Constant::Rate(kind.lowering)});
        });
        lowered.Apply();
    }
    // Revert has to run while byCharacter still holds the entries made in BeginInternal; clearing
    // first would take them from it and leave the status lowered.
    void EndInternal(IEffectContainer* container) override {
        if (badConditionType == BadConditionType::ElementBlock) character->status->effects().isSkillElementGainBlocked = false;
        BadCondition::EndInternal(container);
        lowered.Revert();
        lowered.byCharacter.clear();
        character->status->effectHandler->EndBadContidtion(container);
    }
    // Acts only on the kinds that damage ends. Damage that has not yet been counted in
    // damagedCount when this is called does not end the condition.
    void OnStatusChangedInternal(Action* action) override {
        if (kind.endsByDamage && damagedCount > 0) EndWithAction(action);
    }
    // Deals the continuous damage in a fixed order: every part is damaged, then the causer's
    // elements are modified, then the command handles what the damage led to, and last the parts
    // are told of their changed status. No action stands behind this damage, hence the state
    // command and OnChangedWithoutAction.
    void OnTurnEnd() override {
        // Kinds without a rate leave at once, and so does a condition that has already ended or
        // whose bearer is off the field.
        if (!kind.damageRate || !enabled || !character->isOnField) return;
        Command& command = *model().stateCommand();
        IEffectContainer& container = GetEffectContainer(command);
        StatusEffectDamageAttacker attacker(model(), StatusEffectDamageAttacker::Kind::Continuous);
        // Both passes share this filter, so damage and notice are limited by the same appliesTo.
        // Each pass looks for the active parts anew.
        auto forEachPart = [&](const TargetUtility::Process& process) {
            TargetUtility::ProcessActiveMorvaParts(*character, appliesTo, process);
        };
        // The amount is worked out for each part by itself. The maximum therefore bounds the
        // damage to one part and not the sum: with three active parts up to three times the
        // maximum can be dealt.
        forEachPart([&](Character& part) {
            int32_t amount = DamageProcessor::CalculateBadConditionDamageAmount(part, Constant::Rate(kind.damageRate),
                                                                                Constant::Int(kind.maximumDamage));
            DamageProcessor::Damage(attacker, amount, causer, part, &part, container);
        });
        // The causer can be null, and then there is nobody whose elements could be modified; the
        // damage above is dealt all the same.
        if (causer) ElementModifier(model()).RunElementModification(*causer, command, command);
        command.ProcessOnDamaged();
        forEachPart([](Character& part) { part.status->OnChangedWithoutAction(); });
    }

private:
    BuffAppendants lowered;
};

// Asks the effect for enabled on every query instead of keeping a copy, so the lock opens as soon
// as the effect is disabled, even before it is taken out of skillLocks. It holds a plain reference
// and must not outlive the effect.
struct LocksAllButNormalAttacks : ISkillLock {
    explicit LocksAllButNormalAttacks(const StatusEffect& effect) : effect(effect) {}
    const StatusEffect& effect;
    bool isLockEnabled() const override { return effect.enabled; }
    bool IsSkillLockable(Skill& skill) override { return skill.data.type() != SkillType::NormalAttack; }
};

// Has no entry among the kinds, so the lock is all it adds to the shared begin and end.
class BadConditionParalysis : public AnyBadCondition {
public:
    using AnyBadCondition::AnyBadCondition;
    void BeginInternal() override {
        AnyBadCondition::BeginInternal();
        // The container gets a pointer to a member of this effect, so EndInternal has to remove
        // that same pointer.
        character->status->effects().skillLocks.Add(&lock);
    }
    void EndInternal(IEffectContainer* container) override {
        AnyBadCondition::EndInternal(container);
        character->status->effects().skillLocks.Remove(&lock);
    }

private:
    // The lock merely stores the reference, so it can be bound here while the effect is still
    // being built.
    LocksAllButNormalAttacks lock{*this};
};

// Its bearer does something else than it was told, to someone else.
class BadConditionConfusion : public AnyBadCondition, public ISkillModifiable {
public:
    using AnyBadCondition::AnyBadCondition;
    // There is one place for a skill modifier, not a list: a later one replaces this one.
    // EndInternal passes itself to RemoveSkillSelect to say whose modification is over.
    void BeginInternal() override {
        AnyBadCondition::BeginInternal();
        character->status->effects().skillModifiable = this;
    }
    void EndInternal(IEffectContainer* container) override {
        AnyBadCondition::EndInternal(container);
        character->status->effectHandler->RemoveSkillSelect(this);
    }
    // Handles a confusion that strikes after the bearer has chosen its skill but before it has
    // acted. The chosen skill is aborted before the other is selected and published into the
    // running command. Skills chosen later go through ModifySkill instead.
    void ProcessOnBeginInternal(Action*, Command& command) override {
        Skill* selected = character->selectedSkill;
        if (character->hasActedOnThisTurn || !selected) return;
        // The timing of the running command is passed on so that no skill is drawn whose moment in
        // this turn has gone by.
        Skill* other = SelectSkillAtRandom(*selected, model().characterController->actionContainer.GetCurrentActionTiming(&command));
        // With no candidate, or when the draw falls on the same skill, the choice stands and
        // nothing is aborted.
        if (!other || other == selected) return;
        selected->Abort();
        character->SelectSkill(other);
        other->PublishActionWithoutSelection(false, &command);
    }
    bool isModifiable() const override { return enabled; }
    // Null comes back in three cases: nothing was selected, no skill could be drawn, or the draw
    // gave the selected one. A result that is not null is thus a skill other than the selected
    // one.
    Skill* ModifySkill(Skill* selected, ActionTiming timing) override {
        Skill* other = selected ? SelectSkillAtRandom(*selected, timing) : nullptr;
        return other == selected ? nullptr : other;
    }
    // The side is kept and only the one on it is drawn: a type that targets friends stays with the
    // bearer's team, any other goes to the opposing team. The draw leaves nobody out, so it can
    // fall on the target that was meant anyway.
    Character* ModifySelectableSingleTarget(Skill& selected, TargetType type) override {
        const Team& team = TargetsFriend(type) ? selected.owner.team : *selected.owner.team.opposingTeam;
        return TargetUtility::SelectSingleAtRandom(team.survivorsOnField, selected.owner.random());
    }

private:
    // Draws from the owner's selectable skills, with the selected one among them. Callers have to
    // expect both null and the skill they passed in.
    static Skill* SelectSkillAtRandom(Skill& selected, ActionTiming timing) {
        auto isInTime = [&](Skill& skill) {
            const bool isBlast = skill.currentData().type() == SkillType::ElementBlast;
            // Without a valid timing an ElementBlast is barred even if it is the selected skill.
            // With one, a blast can be drawn only if it was already selected, and each skill's
            // adjusted timing must not lie before the given one.
            if (timing == ActionTiming::Invalid) return !isBlast;
            return BattleActionTimingUtility::AdjustTimingBySkill(skill, skill.timing()) >= timing && (&skill == &selected || !isBlast);
        };
        std::vector<Skill*> candidates;
        for (Skill* skill : selected.owner.skills)
            if (skill && skill->status.isSelectableOnCommandSelection && isInTime(*skill) && skill->CanSelect())
                candidates.push_back(skill);
        // The upper bound of Range is exclusive: three candidates give an index of 0, 1 or 2. The
        // test for empty comes first because there would be no valid index to draw.
        return candidates.empty() ? nullptr : candidates[size_t(selected.owner.random().Range(0, int32_t(candidates.size())))];
    }
};

// Hurts its bearer when it strikes, once for each action.
class BadConditionPain : public AnyBadCondition, public IDamager {
public:
    using AnyBadCondition::AnyBadCondition;
    // Takes the place of the turn's end damage, which Pain has no rate for. The list has to be
    // emptied each turn; the actions in it are only compared by address, never followed.
    void OnTurnEnd() override { reactedActions.clear(); }
    // Finds who struck, filters, and then deals damage with this effect as the damager, so the
    // IDamager methods below decide how the damage is treated.
    void OnEnemyAffectedByAction(Action& action, ActionEffect& effect) override {
        // In a participatory action published by a friend the bearer itself pays. Otherwise the
        // publisher does, and the next tests drop it unless it is the bearer or a Morva on the
        // bearer's side.
        Character* damaged = action.isParticipatory() && character->IsFriend(&action.publisher) ? character : &action.publisher;
        if (action.skill->data.type() == SkillType::ReverseRush) return;
        if (damaged != character && !(damaged->isMorva() && character->IsFriend(damaged))) return;
        // An effect that did not attack returns before the action is noted. An action whose first
        // effect only supports can therefore still hurt the bearer with a later one that strikes.
        if (ListUtility::Contains(reactedActions, &action) || !effect.isAttacked) return;
        // Has to be set before Damage is called, since OnAttacked follows this pointer. The action
        // is also noted beforehand, so that a call for the same action during the damage would not
        // react again.
        currentAction = &action;
        reactedActions.push_back(&action);
        int32_t amount = DamageProcessor::CalculateBadConditionDamageAmount(*damaged, Constant::Rate(BATTLECONSTANT::PainDamageRate),
                                                                            Constant::Int(BATTLECONSTANT::PainMaximumDamage));
        DamageProcessor::Damage(*this, amount, causer, *damaged, damaged, action.command());
        if (causer) ElementModifier(model()).RunElementModification(*causer, action.command(), action.command());
    }
    bool isAccumulable() const override { return false; }
    EffectAttack* CreateCommandEffect(Command&) override { return model().arena.New<EffectAttack>(); }
    bool CanAttack(Character& target) override { return target.IsAlive(); }
    bool DetermineSuccess(Character*, Character&) override { return true; }
    bool CalculateHit(Character&) override { return true; }
    // Pain is not to kill: the amount is cut down so that the target survives.
    int32_t FixDamageAmount(int32_t damageAmount, Character*, Character& target) override {
        return DamageProcessor::ClampDamageAmountToSurvive(damageAmount, target);
    }
    // Reports the damage to the action that set it off, so it counts as something that happened
    // within that action.
    void OnAttacked(Character& attacked, int32_t damageAmount, bool) override { currentAction->OnDamaged(attacked, damageAmount); }

private:
    // Null until the first reaction, and afterwards left at the latest one. It is meaningful only
    // while Damage runs.
    Action* currentAction = nullptr;
    std::vector<const Action*> reactedActions;
};

// Keeps the mirror's bearer from being told to act, or to use its skills; the rest stands in the commands.
class BadConditionForView : public BadCondition, public ISkillModifiable {
public:
    // The inactivating trait is taken from the original's answer, so the table of kinds stays the
    // one place that decides it.
    explicit BadConditionForView(const BadCondition& original)
        : BadCondition(original.data.uid, original.character, original.badConditionType), isInactivator(original.isCharacterInactivator()) {
        InitializeForView(original);
    }
    bool isCharacterInactivator() const override { return isInactivator; }
    bool isEnabledDurationTurnAtDetail() const override { return false; }
    void CreateEndCommandEffect(IEffectContainer&) override {}
    // Repeats only those parts of the beginning that bear on commands: the lock and the modifier.
    // It lowers no status. The count is raised here because the mirror does not pass through
    // SetupStatusEffect, where the original is counted.
    void BeginInternal() override {
        StatusEffectContainer& effects = character->status->effects();
        character->status->effectHandler->BeginBadCondition(this);
        if (badConditionType == BadConditionType::Paralysis) effects.skillLocks.Add(&lock);
        if (badConditionType == BadConditionType::Confusion) effects.skillModifiable = this;
        ++effects.badConditionCountByType[badConditionType];
    }
    // The lock and the modifier are removed whatever the type, though only Paralysis and Confusion
    // put them there, so both removals have to put up with finding nothing. No container is
    // passed, as the mirror has no effects to report.
    void EndInternal(IEffectContainer*) override {
        BadCondition::EndInternal(nullptr);
        character->status->effectHandler->EndBadContidtion(nullptr);
        character->status->effects().skillLocks.Remove(&lock);
        character->status->effectHandler->RemoveSkillSelect(this);
    }
    // The mirror says that the skill is subject to change but never names another one or a target.
    // The draws are left to BadConditionConfusion, and none are spent here.
    bool isModifiable() const override { return true; }
    Skill* ModifySkill(Skill*, ActionTiming) override { return nullptr; }
    Character* ModifySelectableSingleTarget(Skill&, TargetType) override { return nullptr; }

private:
    const bool isInactivator;
    LocksAllButNormalAttacks lock{*this};
};

// Decides whether the condition takes hold, makes the fitting effect and sets its duration. State
// passes between the steps: DetermineSuccess leaves the random source that SetupStatusEffect draws
// the duration from.
class BadConditionFactor : public StatusEffectFactor {
public:
    BadConditionFactor(Arena& arena, Data::Factor data, Places places, Growth rate) : StatusEffectFactor(arena, data, places), rate(rate) {}
    BadConditionType type() const { return BadConditionType(data.GetIntParameter(0)); }
    Traits traits() const override { return {.badCondition = type()}; }
    Growth growth() const override { return rate; }

    // Everything that rules the condition out is tested before the roll, so a hopeless try draws
    // no random number.
    bool DetermineSuccess(Character& self, Character& target) override {
        constexpr int32_t Immune = 1000;
        random = GetRandom(&self, &target);
        if (!BadConditionUtility::IsValid(type())) return false;
        // The resistance is found by counting on from FlameResistanceRate: type 1 reads that
        // status itself, type 4 the third one after it. The resistances in StatusType must
        // therefore keep the order of BadConditionType, and the type has to be checked as valid
        // first.
        const StatusValue& resistance =
            *target.status->values.GetStatusValueIntByType(StatusType(int(StatusType::FlameResistanceRate) - 1 + int(type())));
        // Immunity is judged by the default value, in thousandths, while the roll below uses the
        // fixed rate.
        if (resistance.defaultValue >= Immune) return false;
        const BadCondition* current = target.status->badCondition();
        if (current && !BadConditionUtility::CanOverwrite(type(), current->badConditionType)) return false;

        const float success = GrowRate(rate, &self, &target, currentAction);
        const float difference = self.status->values.GetRate(StatusType::BadConditionSuccessRateBoost) -
                                 target.status->values.GetRate(StatusType::BadConditionResistanceRateBoost);
        const auto& counts = target.status->effects().badConditionCountByType;
        auto count = counts.find(type());
        // Each earlier bad condition of the same type on this target makes the next one less
        // likely. A type not yet counted gives no penalty.
        const float penalty =
            float(count != counts.end() ? count->second : 0) * Constant::Rate(BATTLECONSTANT::SuccessRatePenaltyByBadConditionHitCount);
        // With a boost of 0.2, a difference of 0.1 and a penalty of 0.2 the factor is 1.1. A
        // success of 0.5 against a resistance of 0.2 then gives 0.5 * 1.1 * 0.8 = 0.44. A negative
        // factor fails without a draw. Keep the grouping: floating point sums taken in another
        // order can differ in the last digits and tip a roll.
        const float factor = ((CalculateSuccessRateBoost(self, target, currentAction) + difference) + 1.0f) - penalty;
        return factor >= 0 && random->RandBoolWithRate((success * factor) * (1.0f - resistance.fixedRate()));
    }
    StatusEffect* CreateStatusEffect(Character&, Character& target) override {
        switch (type()) {
            case BadConditionType::Paralysis: return arena.New<BadConditionParalysis>(*this, target, type());
            case BadConditionType::Confusion: return arena.New<BadConditionConfusion>(*this, target, type());
            case BadConditionType::Pain: return arena.New<BadConditionPain>(*this, target, type());
            default: return arena.New<AnyBadCondition>(*this, target, type());
        }
    }
    // The duration is drawn before the base class sets the effect up, so that GetTurnDuration
    // already gives the new value there.
    void SetupStatusEffect(StatusEffect& effect, Character& self) override {
        const STATUSEFFECT& row = *effect.data.operator->();
        const int32_t lower = row.lowerLimitOfDurationTurn, upper = row.upperLimitOfDurationTurn;
        // Both limits are included: 2 and 4 become Range(2, 5) and give 2, 3 or 4. An upper limit
        // below the lower one means no range, and the factor's own duration holds.
        durationTurn = upper < lower || !random ? StatusEffectFactor::GetTurnDuration() : random->Range(lower, upper + 1);
        StatusEffectFactor::SetupStatusEffect(effect, self);
        // Raised after the roll of this try, so it weighs only on later ones.
        ++effect.character->status->effects().badConditionCountByType[type()];
    }
    int32_t GetTurnDuration() const override { return durationTurn.value_or(StatusEffectFactor::GetTurnDuration()); }
    // The cast relies on CreateStatusEffect making nothing but kinds of BadCondition.
    StatusEffect* CreateStatusEffectForView(StatusEffect& effect) override {
        return arena.New<BadConditionForView>(static_cast<BadCondition&>(effect));
    }

private:
    const Growth rate;
    MtRandom* random = nullptr;
    std::optional<int32_t> durationTurn;  // of the last one; drawn where the effect's row gives a range
};

struct StatusEffectBadConditionDamageBoost
    : Lending<IBadConditionDamageBoostable, &ActionParameterCalculatorContainer::badConditionDamageBoostCalculators> {
    using Lending::Lending;
    float CalculateBadConditionDamageBoostRate(Action*, Character*) override { return row().GetFloatParameter(DamageRate); }
    float CalculateBadConditionDamageLimitBoostRate(Action*, Character*) override { return row().GetFloatParameter(LimitRate); }
    // The rates start at 1 because the table below places the success rate at 0.
    enum { DamageRate = 1, LimitRate };
};

// Tells of all that stand on the bearer together.
struct CurseForView : BuffForView<BuffHPWithDifferentialProcessing> {
    using BuffForView::BuffForView;
    // Reads the entry of the bearer alone; what the curse does to other parts is not in the text.
    std::optional<std::string> CreateParameterText(int) const override {
        const auto appendant = appendants.Of(*character);
        return ParameterText::OfOverlapped(*this, appendant.value, appendant.rate);
    }
};

// Lowers the maximum of hit points, and again with each further one. All of them end together.
class CurseFactor : public StatusEffectFactor {
public:
    using StatusEffectFactor::StatusEffectFactor;
    // Unlike a bad condition, a curse has no check against one already there and no penalty for
    // repetition. A rate of 0.4 with a boost of 0.5 against a resistance of 0.25 gives 0.4 * 1.5 *
    // 0.75 = 0.45.
    bool DetermineSuccess(Character& self, Character& target) override {
        const StatusValue& resistance = *target.status->values.GetStatusValueIntByType(StatusType::CurseResistanceRate);
        if (resistance.defaultValue >= 1000) return false;
        float rate = data.GetFloatParameter(SuccessRate) * (CalculateSuccessRateBoost(self, target, currentAction) + 1.0f);
        return GetRandom(&self, &target)->RandBoolWithRate(rate * (1.0f - resistance.fixedRate()));
    }
    // The entries are left empty here and filled in SetupStatusEffect.
    StatusEffect* CreateStatusEffect(Character&, Character& target) override {
        auto* curse = arena.New<BuffHPWithDifferentialProcessing>(*this, target);
        curse->appendants = {.type = StatusType::HP, .isGoodEffect = false, .layer = StatusValueType::None, .byCharacter = {}};
        return curse;
    }
    void SetupStatusEffect(StatusEffect& effect, Character& self) override {
        StatusEffectFactor::SetupStatusEffect(effect, self);
        auto& curse = static_cast<Buff&>(effect);
        curse.Refresh([&] {
            TargetUtility::ProcessAllMorvaParts(*curse.character,
                                                [&](Character& part) { curse.SetAppendValue(part, 0, -data.GetFloatParameter(Lowering)); });
        });
        // A further curse takes over the clock of the one with the fewest turns left. If that has
        // a duration of 3 with 1 elapsed, the new one gets the same and both have 2 to go. The
        // search can return the new effect itself, which then keeps its own numbers.
        if (StatusEffect* first = FindStatusEffectRemainedTurnShortest(*effect.character); first && first != &effect) {
            effect.durationTurn = first->durationTurn;
            effect.turnElapsed = first->turnElapsed;
        }
    }
    StatusEffect* CreateStatusEffectForView(StatusEffect& effect) override {
        auto* twin = arena.New<CurseForView>(static_cast<Buff&>(effect));
        // The original's elapsed turns may have been taken over from an earlier curse, so a twin
        // that started from nothing would show too many left.
        twin->turnElapsed = effect.turnElapsed;
        return twin;
    }

private:
    enum { SuccessRate, Lowering };
};

using Category = FACTORCATEGORY;
using P = StatusEffectFactor::Places;
using S = GrowthSource;
// These numbers are parameter indices. Growth by statistics starts one place later, at 4 instead
// of 3, and so its duration and unremovability below move on by one as well.
constexpr P Grown{.turnDuration = 7, .unremovability = 8};
// A row has to agree with the layout of its category's parameters: the same class serves five
// categories, and only the places and the growth tell it where to read.
const FactorCategories badConditions{
    {Category::BadCondition, Makes<BadConditionFactor, P{.turnDuration = 1, .unremovability = 3}, Growth{S::None, 0, 2}>, "  %"},
    {Category::BadConditionByStatusValue, Makes<BadConditionFactor, Grown, Growth{S::StatusValue, 1, 3}>, "   i%i%"},
    {Category::BadConditionByStatusValueRate, Makes<BadConditionFactor, Grown, Growth{S::StatusRate, 1, 3}>, "   %%%%"},
    {Category::BadConditionByStatisticsValue,
     Makes<BadConditionFactor, P{.turnDuration = 8, .unremovability = 9}, Growth{S::Statistics, 1, 4}>, "    i%i%"},
    {Category::BadConditionByStatusEffect, Makes<BadConditionFactor, Grown, Growth{S::StatusEffects, 1, 3}>, "   i%i%"},
    {Category::BadConditionDamageBoost,
     Places<StatusEffectBadConditionDamageBoost, P{.turnDuration = 3, .unremovability = 4, .successRate = 0}>, "%%%"},
    {Category::Curse, Makes<CurseFactor, P{.turnDuration = 4, .unremovability = 5, .overlapLimit = 2, .additionalFactor = 3}>, "%%"},
};

}  // namespace
}  // namespace Orvane::Battle
