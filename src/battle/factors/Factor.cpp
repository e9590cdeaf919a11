/*
 * Builds factors from their data records and runs them during a battle. A creator picks a maker by
 * category, and the new factor then learns its owner, which it passes on to its inner factors for
 * skills and symbols. Battle events reach the entry methods, which check the trigger type, store
 * the action and effect container as context, and go through TryActivate. That checks limits,
 * conditions and invalidators, picks the targets and activates for each one, while effects are
 * written into the stored container. The context lives in member fields, so it has to be set
 * before each activation. The last part scales numbers by battle quantities and describes
 * parameters as text.
 */
#include "battle/factors/Factor.h"
#include "battle/Model.h"
#include "battle/actions/Action.h"
#include "battle/actors/Character.h"
#include "battle/actors/Team.h"
#include "battle/command/Effect.h"
#include "battle/factors/StatusEffectFactor.h"
#include "battle/skills/Skill.h"
#include "battle/skills/TargetUtility.h"
#include "core/Format.h"

namespace Orvane::Battle {

namespace {

constexpr std::array LimitedPeriods = {Period::Turn, Period::Wave, Period::Battle};
// A factor with index 2 gives its inner factors 1002, 1102, 1202 and so on; an inner factor of the
// one at 1102 starts at 2102.
constexpr int32_t InnerFactorIndex = 1000, InnerFactorStep = 100;  // of a factor, from its own index

// In a static of the function, so that families may register before this file's own objects exist.
std::map<uint32_t, FactorCategory>& Categories() {
    static std::map<uint32_t, FactorCategory> categories;
    return categories;
}

// Decides by who was affected, testing self first, so a publisher struck by its own action counts
// as damaged or killed, not as the one who did it. If a publisher's hit leaves an enemy at 0 hp,
// the publisher gets KilledEnemy, the victim KilledByEnemy and the victim's friends
// FriendKilledByEnemy, while friends of the publisher get None.
FactorTriggerType TriggerOf(const Action& action, const Character& self, const ActionEffect& effect) {
    const Character& affected = *effect.affected;
    const bool isHit = effect.isAttacked && effect.isHit, isKilled = affected.status->hp < 1;
    auto choose = [&](FactorTriggerType killed, FactorTriggerType damaged, FactorTriggerType acted) {
        // The hit is asked before the hp, so someone at 0 hp whom this effect did not hit still
        // yields the acted variant.
        return !isHit ? acted : isKilled ? killed : damaged;
    };
    using enum FactorTriggerType;
    if (&affected == &self) return choose(KilledByEnemy, DamagedByEnemy, SelfActed);
    if (self.IsFriend(&affected)) return choose(FriendKilledByEnemy, FriendDamagedByEnemy, FriendActed);
    if (&self == &action.publisher) return choose(KilledEnemy, DamagedEnemy, EnemyActed);
    return None;
}

}  // namespace

// --- Making them

FactorCategories::FactorCategories(std::initializer_list<FactorCategory> categories) {
    // A category registered twice keeps the later entry.
    for (const FactorCategory& category : categories) Categories()[category.category] = category;
}

// Returns null for an unregistered category and for an id that is already being made, so callers
// must expect null.
Factor* FactorFactory::CreateById(Arena& arena, uint32_t uid) {
    Data::Factor data(uid);
    auto category = Categories().find(data->category);
    if (category == Categories().end()) return nullptr;
    // Makers can come back here for inner factors through CreateInnerFactor. The guard has to stay
    // in scope until the maker returns, so that a factor which contains itself ends in null
    // instead of endless recursion.
    UnderConstruction guard(arena, &Accessor::Factor, uid);
    return guard.isRepeated ? nullptr : category->second.maker(arena, data);
}

StatusEffectFactor* FactorFactory::CreateStatusEffectFactorById(Arena& arena, uint32_t uid) {
    if (Data::Factor(uid)->category == FACTORCATEGORY::ChangeVisual) return nullptr;  // it only shows that its bearer acts
    // The cast also gives null when the factor is of another kind or was not made at all.
    return dynamic_cast<StatusEffectFactor*>(CreateById(arena, uid));
}

void Factor::Setup() {
    // Remembers whether any period is limited, so that IsWithinActivationCountLimit can return at
    // once for a factor without limits.
    for (Period period : LimitedPeriods) hasActivationCountLimit |= data.GetActivationCountLimit(period) != uint32_t(Infinity);
    // Either condition may end up null, which the two condition checks below treat as matched.
    triggerCondition = ConditionFactory::CreateById(arena, data->triggerCondition);
    targetCondition = ConditionFactory::CreateById(arena, data->targetCondition);
}

void Factor::AddInnerFactor(Factor* factor) {
    // Null and repeated factors are dropped. The position in this list feeds the index handed to
    // each inner factor, so the order must stay the same between setting and unsetting an owner.
    if (factor && std::find(innerFactors.begin(), innerFactors.end(), factor) == innerFactors.end()) innerFactors.push_back(factor);
}

// The parameter holds the id of the inner factor. The result is null when that id could not be
// made, and nothing is added then.
Factor* Factor::CreateInnerFactor(int parameter) {
    Factor* inner = FactorFactory::CreateById(arena, data.GetUint32Parameter(parameter));
    AddInnerFactor(inner);
    return inner;
}

// Makes the condition when it is first asked for and keeps it under its parameter index, so later
// calls do not build another one. An index outside the container throws.
Condition* Factor::ConditionAt(int parameter) {
    auto& condition = conditions.at(size_t(parameter));
    if (!condition) condition = ConditionFactory::CreateById(arena, data.GetUint32Parameter(parameter));
    return *condition;
}

void Factor::SetContinuousSkill(ContinuousSkill& skill, int32_t factorIndex, bool isInner) {
    // The hook runs before ownerInfo is replaced, so it still sees the previous owner.
    OnSetContinuousSkill(skill, factorIndex);
    for (size_t i = 0; i < innerFactors.size(); ++i)
        innerFactors[i]->SetContinuousSkill(skill, factorIndex + InnerFactorIndex + InnerFactorStep * int32_t(i), true);
    // The whole record is replaced, so an owner set earlier, such as a symbol, does not linger
    // beside the skill.
    ownerInfo = {.type = FactorOwnerType::Skill, .continuousSkill = &skill, .isInner = isInner};
}

// Must be given the same factorIndex as SetContinuousSkill, since the indices of the inner factors
// are worked out again from it. ownerInfo is left as it was.
void Factor::UnsetContinuousSkill(ContinuousSkill& skill, int32_t factorIndex) {
    OnUnsetContinuousSkill(skill, factorIndex);
    for (size_t i = 0; i < innerFactors.size(); ++i)
        innerFactors[i]->UnsetContinuousSkill(skill, factorIndex + InnerFactorIndex + InnerFactorStep * int32_t(i));
}

void Factor::SetSymbol(const Data::Symbol& symbol, Character& character, int32_t factorIndex, bool isInner) {
    OnSetSymbol(symbol, character, factorIndex);
    for (size_t i = 0; i < innerFactors.size(); ++i)
        innerFactors[i]->SetSymbol(symbol, character, factorIndex + InnerFactorIndex + InnerFactorStep * int32_t(i), true);
    ownerInfo = {.type = FactorOwnerType::Symbol, .symbol = &symbol, .isInner = isInner};
}

// Changes only this factor's own record: no hook runs and inner factors are not told.
void Factor::SetCharacter(const Data::Character& character, bool isInner) {
    ownerInfo = {.type = FactorOwnerType::Character, .character = &character, .isInner = isInner};
}

// --- What wakes them

void Factor::SetupContext(Action* action, IEffectContainer* container, Character* originalTarget) {
    // These stay in place after the activation ends, until the next call replaces them.
    // Conditions, target selection and effect creation all read them.
    currentAction = action;
    currentEffectContainer = container;
    currentOriginalTarget = originalTarget;
}

// Overwritten trigger types replace the factor's own matching entirely instead of adding to it.
bool Factor::IsTriggerable(FactorTriggerType trigger) const {
    if (!data.HasOverwriteTriggerType()) return IsTriggerTypeMatched(trigger);
    // TriggerOf yields None for bystanders, and without this line an overwrite slot holding None
    // would match it.
    if (trigger == FactorTriggerType::None) return false;
    for (int i = 0; i < 4; ++i)
        if (data.GetOverwriteTriggerType(i) == trigger) return true;
    return false;
}

// For events without an action: the factor's bearer is both self and target, and effects go to the
// command of the current state.
bool Factor::Trigger(FactorTriggerType trigger, Character& self) {
    if (!IsTriggerable(trigger)) return false;
    SetupContext(nullptr, self.model.stateCommand());
    return TryActivate(&self, &self);
}

bool Factor::BeforeHitOnSkill(Action& action) {
    return IsTriggerable(FactorTriggerType::BeforeHitOnSkill) &&
           TryActivateWithAction(action, &action.publisher, action.targetInfo->mainTarget);
}

bool Factor::AfterHitOnSkill(Action& action) {
    return IsTriggerable(FactorTriggerType::AfterHitOnSkill) &&
           TryActivateWithAction(action, &action.publisher, action.targetInfo->mainTarget);
}

bool Factor::OnActionCompleted(Action& action, Character& self) {
    return IsTriggerable(FactorTriggerType::ActionDone) && TryActivateWithAction(action, &self, &self);
}

// The effect's affected character becomes the target, so for the friend and enemy triggers self
// and target differ.
bool Factor::OnCharacterAffectedByAction(Action& action, Character& self, ActionEffect& effect) {
    return IsTriggerable(TriggerOf(action, self, effect)) && TryActivateWithAction(action, &self, effect.affected);
}

bool Factor::OnActionPublished(Action& publishedAction, Character& self, Character& target, Command* command) {
    if (!IsTriggerable(FactorTriggerType::ActionPublished)) return false;
    // It is told where it happens: after what an action that runs has done so far, else before all that is to come.
    Action* acting = self.model.actingAction;
    // The caller's command wins, then that of the running action. With neither, told is null and a
    // command of its own is made for the effects.
    Command* told = command || !acting || !acting->hasCommand() ? command : &acting->command();
    Command* own = told ? nullptr : arena.New<Command>(self.model.stateId());
    SetupContext(nullptr, told ? told : own);
    OnActionPublishedInternal(publishedAction, self, target, command);
    // With all that it brings about: the state's own command comes last.
    Command*& ofState = self.model.stateMachine->currentState->command;
    // While this factor activates, the state's command is the one it writes to, so factors woken
    // meanwhile through Trigger add their effects to the same command. It must be put back before
    // returning, or later effects would land in the wrong place.
    Command* const last = std::exchange(ofState, &currentCommand());
    const bool isActivated = TryActivate(&self, &target);
    ofState = last;
    // An own command without effects is dropped, so nothing empty enters the queue.
    if (own && !own->effectList.empty()) {
        own->ProcessOnDamaged();
        own->FixCurrentEffect();
        self.model.commandContainer.EnqueueCommand(own);
    }
    return isActivated;
}

bool Factor::OnDown(bool isBegin, Character& self, Command* command) {
    if (!IsTriggerable(isBegin ? FactorTriggerType::DownBegin : FactorTriggerType::DownEnd)) return false;
    SetupContext(nullptr, command);
    // No action is involved, so target selection cannot use an action's target list here.
    return TryActivate(&self, &self);
}

bool Factor::OnTeamBonusActivate(FactorTriggerType trigger, Character& self) {
    if (!Trigger(trigger, self)) return false;
    using Type = EffectCutInActivate::Type;
    // Added after Trigger has succeeded, because Trigger sets the container this effect goes into,
    // and a factor that did not activate shows no cut-in.
    AddCommandEffect<EffectCutInActivate>(&self, &self,
                                          trigger == FactorTriggerType::GranSkillActivate   ? Type::GranSkill
                                          : trigger == FactorTriggerType::BonusCardActivate ? Type::BonusCard
                                                                                            : Type::BonusFlag);
    return true;
}

bool Factor::IsSoulSymnbolActivatable(Character& self) {
    return IsTriggerable(FactorTriggerType::SymbolActivate) && IsWithinActivationCountLimit(self) &&
           IsTriggerConditionMatched(self, self) && !self.status->effects().factorInvalidators.Any([&](IFactorInvalidator& invalidator) {
               // Only invalidators that target soul symbols are asked here, whereas TryActivate
               // asks all of them.
               return invalidator.targetsSoulSymbol() && invalidator.DetermineInvalidateFactor(*this, &self, currentAction);
           });
}

// It counts as activated even when it brought nothing about.
bool Factor::OnSoulSymbolActivate(Character& self, bool isActivated) {
    if (!IsSoulSymnbolActivatable(self)) return false;
    SetupContext(nullptr, self.model.stateCommand());
    // Counts exactly once: a successful TryActivate has already counted through OnActivated, so
    // only a failed or skipped attempt is counted here. With isActivated set, TryActivate is not
    // called at all.
    if (isActivated || !TryActivate(&self, &self)) CountActivation(self);
    AddCommandEffect<EffectCutInActivate>(&self, &self, EffectCutInActivate::Type::SoulSymbol);
    return true;
}

// --- Whether they may act

bool Factor::IsWithinActivationCountLimit(Character& self) {
    if (!hasActivationCountLimit) return true;
    isActivationCountLimitBoostable = false;
    const StatusEffectContainer& effects = self.status->effects();
    for (Period period : LimitedPeriods) {
        const uint32_t limit = data.GetActivationCountLimit(period);
        if (limit == uint32_t(Infinity)) continue;
        // An ignorer or booster ends the whole check, so later periods are not looked at. An
        // earlier one still counts: with the turn limit used up, false is returned before anyone
        // is asked about the wave.
        if (effects.factorConditionIgnorers.Any(
                [&](IFactorConditionIgnorable& ignorer) { return ignorer.DetermineIgnorableActivationCountLimit(*this, period); }))
            return true;
        if (effects.factorActivationCountBoosters.Any([&](IFactorActivationCountBoostable& booster) {
                return booster.DetermineFactorActivationCountBoost(*this, &self, period);
            }))
            return isActivationCountLimitBoostable = true;
        const uint32_t count = self.statistics.GetStatisticsByPeriod(period).activationCountByFactor.Of(this);
        // With a limit of 2 and one boosted activation, a count of 2 still passes because 2 is
        // below 3, and a count of 3 is refused.
        if (count && count >= limit + activationCountLimitBoostCount) return false;
    }
    return true;
}

// An ignorer on self is asked first, and a factor without a trigger condition passes. The target
// condition below works alike but is tested per target, not once per activation.
bool Factor::IsTriggerConditionMatched(Character& self, Character& target) {
    return self.status->effects().factorConditionIgnorers.Any(
               [&](IFactorConditionIgnorable& ignorer) { return ignorer.DetermineIgnorableTriggerCondition(*this); }) ||
           !triggerCondition || triggerCondition->IsTargetMatched(&self, &target, currentAction);
}

bool Factor::IsTargetConditionMatched(Character& self, Character& target) {
    return self.status->effects().factorConditionIgnorers.Any(
               [&](IFactorConditionIgnorable& ignorer) { return ignorer.DetermineIgnorableTargetCondition(*this); }) ||
           !targetCondition || targetCondition->IsTargetMatched(&self, &target, currentAction);
}

bool Factor::IsInvalidated(Character& self, Action* action) {
    return self.status->effects().factorInvalidators.Any(
        [&](IFactorInvalidator& invalidator) { return invalidator.DetermineInvalidateFactor(*this, &self, action); });
}

bool Factor::IsMatch(Condition* condition, bool useInnerFactor) {
    // A missing condition matches nothing here, unlike a missing trigger or target condition,
    // which lets everything pass.
    if (!condition) return false;
    return (useInnerFactor &&
            std::any_of(innerFactors.begin(), innerFactors.end(), [&](Factor* inner) { return inner->IsMatch(condition); })) ||
           condition->IsMatched({.factor = this});
}

// --- Acting

bool Factor::TryActivate(Character* self, Character* target) {
    // Failing a limit or the trigger condition is silent, while being invalidated below leaves an
    // effect that reports the failure. The order decides which of the two happens.
    if (!self || !target || !IsWithinActivationCountLimit(*self) || !IsTriggerConditionMatched(*self, *target)) return false;
    if (IsInvalidated(*self, currentAction)) {
        CreateEffectOnFailureToActivate(*self, *target);
        return false;
    }
    bool isSuccess;
    if (data.targetType() == TargetType::Self) {
        currentOriginalTarget = self;
        isSuccess = TryActivateSingleTarget(*self, *self);
    } else if (currentAction && (self == &currentAction->publisher || currentAction->isParticipatory()) &&
               !currentAction->publisher.IsEnemy(self)) {
        isSuccess = ActivateToActionTargets(*self);
    } else {
        isSuccess = ActivateToTargets(*self);
    }
    // Runs once per activation, however many targets there were, so striking three targets uses up
    // one count.
    OnActivated(isSuccess, *self);
    return isSuccess;
}

namespace {
// Whether each target's own hit decides.
bool IsActiveIndividual(const Data::Factor& data, const Action& action) {
    // For such a factor the miss of the whole action does not decide; ActivateToActionTargets asks
    // about each target instead.
    return ActivationConditionOfHit(data->activationConditionOfHit) == ActivationConditionOfHit::OnlyHit &&
           data.targetType() == TargetType::SameAsSkill && TargetsEnemy(action.targetInfo->type);
}

bool IsActiveWithAction(const Data::Factor& data, const Action& action) {
    // Factors aimed at friends run whether the action hit or not, whatever their hit condition
    // says.
    if (TargetsFriend(data.targetType()) || IsActiveIndividual(data, action)) return true;
    switch (ActivationConditionOfHit(data->activationConditionOfHit)) {
        case ActivationConditionOfHit::OnlyHit: return !action.isMiss;
        case ActivationConditionOfHit::Always: return true;
        case ActivationConditionOfHit::OnlyMiss: return action.isMiss;
    }
    return false;
}
}  // namespace

bool Factor::TryActivateWithAction(Action& action, Character* self, Character* target) {
    // The context is set before the hit check, because the effect for a missed action needs the
    // container too.
    SetupContext(&action, &action.command());
    if (IsActiveWithAction(data, action)) return TryActivate(self, target);
    if (self && target) CreateEffectOnActionMissed(*self, *target);
    return false;
}

// Skips only the trigger type. Limits, the trigger condition and invalidators still apply, unlike
// in TryActivateSingleTargetWithoutTrigger, which checks the target condition alone.
bool Factor::TryActivateWithoutTrigger(Character* self, Character* target, Action* action, IEffectContainer* container) {
    SetupContext(action, container);
    return TryActivate(self, target);
}

bool Factor::TryActivateSingleTarget(Character& self, Character& target) {
    if (!IsTargetConditionMatched(self, target) || !Activate(self, target)) return false;
    self.status->effects().factorActivators.ForEach([&](IFactorActivator& activator) {
        Factor* started = activator.DetermineActivateFactor(*this, &self, &target) ? activator.factor() : nullptr;
        // The flag stops factors that start each other. If A starts B and B starts A, then A runs,
        // B runs, A runs once more, and its attempt to start B again ends here.
        if (!started || std::exchange(started->isStartedByActivator, true)) return;
        ActivateFactor(*started, self, target);
        // Cleared afterwards so that the factor can be started again for the next target.
        started->isStartedByActivator = false;
    });
    return true;
}

bool Factor::TryActivateSingleTargetWithoutTrigger(Character& self, Character& target, Action* action, IEffectContainer* container) {
    SetupContext(action, container, &target);
    return TryActivateSingleTarget(self, target);
}

// The other factor takes over this one's context, so its effects land in the same container. It
// goes straight to its target condition: its limits are neither checked nor used up.
bool Factor::ActivateFactor(Factor& other, Character& self, Character& target) {
    other.SetupContext(currentAction, currentEffectContainer, currentOriginalTarget);
    return other.TryActivateSingleTarget(self, target);
}

bool Factor::ActivateToTargets(Character& self) {
    // GetRandom cannot return null here, since self is given.
    auto targets = TargetUtility::CreateTargetList(self, data.targetType(), nullptr, nullptr, *GetRandom(&self, nullptr), nullptr);
    if (!targets) return false;
    bool isSuccess = false;
    for (Character* target : AdjustTargetList(std::move(*targets))) {
        currentOriginalTarget = target;
        // The compound assignment does not short-circuit, so remaining targets are still handled
        // after the first success.
        isSuccess |= TryActivateSingleTarget(self, *target);
        if (currentEffectContainer) currentCommand().FixCurrentEffect();  // what one target suffers comes before the next
    }
    return isSuccess;
}

bool Factor::ActivateToActionTargets(Character& self) {
    Action& action = *currentAction;
    ActionTarget& aim = *action.targetInfo;
    auto* list = aim.GetTargetListByType(data.targetType());
    // When someone taunts, a factor aimed at enemies follows the skill's own list, so that its
    // targets agree with those of the skill.
    if (list && aim.taunter && data.targetType() != TargetType::SameAsSkill && TargetsEnemy(data.targetType()))
        list = aim.GetTargetListByType(TargetType::SameAsSkill);
    if (!list) return false;

    auto targets = AdjustTargetList(*list);
    const bool isIndividual = IsActiveIndividual(data, action);
    // Hits are asked per target only while AdjustTargetList kept the number of targets. If three
    // became one, the result of the whole action decides instead, and a miss ends it on the next
    // line.
    const bool isHitAsked = isIndividual && targets.size() == list->size();
    if (isIndividual && !isHitAsked && action.isMiss) return false;
    // Must come before the loop: it redirects the container, so the effects on all targets are
    // gathered in one complex effect.
    if (targets.size() > 1) CreateComplexCommandEffect();

    bool isSuccess = false;
    for (Character* target : targets) {
        // Stored before the substitution, so the effect keeps who was aimed at even when another
        // character takes it. The hit and the target condition are tested on the one who takes it.
        currentOriginalTarget = target;
        if (target->IsEnemy(&self)) target = aim.GetTarget(target);  // who takes it in the target's place
        if (isHitAsked && !action.CalculateHit(*target)) CreateEffectOnActionMissed(self, *target);
        else isSuccess |= TryActivateSingleTarget(self, *target);
        if (currentEffectContainer) currentCommand().FixCurrentEffect();
    }
    return isSuccess;
}

void Factor::OnActivated(bool isSuccess, Character& self) {
    if (isSuccess) CountActivation(self);
}

// What a booster lets through uses up none of the limits.
void Factor::CountActivation(Character& self) {
    self.statistics.OnFactorActivate(*this);
    // With a limit of 2 and one use counted, a boosted activation raises the count to 2 and the
    // allowance to 3, so one use remains as before.
    if (isActivationCountLimitBoostable) ++activationCountLimitBoostCount;
}

void Factor::SetupCommandEffect(Effect& effect, Character* self, Character* target) {
    effect.Set(self, target);
    // Has to follow Set, so that the stored original target is the one that stands.
    if (currentOriginalTarget) effect.originalTarget = currentOriginalTarget;
    effect.messageOnActivate = data->messageOnBegin;
    // The container must not be null here, so a context without one suits only factors that create
    // no effects this way.
    currentEffectContainer->AddEffect(&effect);
}

void Factor::CreateComplexCommandEffect() {
    auto* complex = arena.New<EffectComplex>(currentCommand());
    currentEffectContainer->AddEffect(complex);
    currentEffectContainer = complex;
}

MtRandom* Factor::GetRandom(Character* self, Character* target) const {
    // The action's generator comes first, so rolls made within an action draw from its sequence.
    // The result is null only when all three are missing.
    return currentAction ? &currentAction->random() : self ? &self->random() : target ? &target->random() : nullptr;
}

std::vector<Character*> Factor::GetDirectionTargets(Character& target, bool isGoodEffect) const {
    if (currentAction) {
        auto aims = [&](TargetType type) { return isGoodEffect ? TargetsFriend(type) : TargetsEnemy(type); };
        const auto* all = currentAction->targetInfo->GetTargetListByType(TargetType::SameAsSkill);
        // The skill's full list is returned only if the skill aims at the side the effect suits,
        // friends for a good one and enemies for a bad one, and the factor aims there too or
        // follows the skill. Otherwise the single target stands alone.
        if (all && aims(currentAction->targetInfo->type) && (data.targetType() == TargetType::SameAsSkill || aims(data.targetType())))
            return *all;
    }
    return {&target};
}

// Boosts of self and the skill less resistances of the target and the skill: 0.3 and 0.1 against
// 0.2 and 0.05 give 0.15. The result can be negative.
float Factor::CalculateSuccessRateBoost(Character& self, Character& target, Action* action) {
    const ActionParameterCalculatorContainer* ofSkill =
        action && !action->skill->continuousSkills.empty() ? &action->skill->currentContinuousSkill().actionParameterCalculators : nullptr;
    auto boost = [&](const ActionParameterCalculatorContainer& calculators) {
        return calculators.factorSuccessRateBoostCalculators.SumFromLast(
            [&](IFactorSuccessRateBoostable& booster) { return booster.CalculateFactorSuccessRateBoost(*this, &self, &target); });
    };
    auto resistance = [&](const ActionParameterCalculatorContainer& calculators) {
        return calculators.factorResistanceRateBoostCalculators.Sum(
            [&](IFactorResistanceRateBoostable& booster) { return booster.CalculateFactorResistanceRateBoost(*this, &self, &target); });
    };
    float success = boost(*self.actionParameterCalculators), reduction = resistance(*target.actionParameterCalculators);
    // Float addition depends on its order, so regrouping these terms can change the last digits of
    // the result.
    return ofSkill ? (success + boost(*ofSkill)) - (reduction + resistance(*ofSkill)) : success - reduction;
}

// --- Numbers that follow the battle

int32_t Factor::GetQuantity(const Growth& growth, Character* owner, Character* target, Action* action) {
    auto parameter = [&](int i) { return data.GetIntParameter(growth.at + i); };
    auto compared = [&](int i) { return ComparisonUtility::GetComparisonCharacter(ComparisonTarget(parameter(i)), owner, target, action); };
    auto statistics = [&](Character* character, Condition* condition) {
        return character ? StatisticsUtility::GetStatisticsValueByTypeInPeriodsWithCondition(*character, StatisticsType(parameter(0)),
                                                                                             Period(parameter(1)), condition)
                         : 0;
    };
    switch (growth.source) {
        case GrowthSource::StatusValue:
            if (Character* character = compared(1))
                return ConditionUtility::GetCurrentStatusValueIntByType(*character, StatusType(parameter(0)), action);
            return 0;
        // Own means the target here, not the owner. This source, like the destiny bonus, reads the
        // target directly, so it must not be null.
        case GrowthSource::OwnStatusValue:
            return ConditionUtility::GetCurrentStatusValueIntByType(*target, StatusType(parameter(0)), action);
        case GrowthSource::Statistics: {
            int32_t sum = 0;
            for (Character* character : ComparisonUtility::GetComparisonCharacters(ComparisonTarget(parameter(2)), owner, target, action))
                sum = WrappingAdd(sum, statistics(character, nullptr));
            return sum;
        }
        case GrowthSource::SingleStatistics: return statistics(compared(2), ConditionAt(growth.at + 3));
        case GrowthSource::OwnStatistics: return statistics(target, nullptr);
        case GrowthSource::StatusEffects:
            return ComparisonUtility::CountStatusEffectMatchedConditionByComparisonTargets(ComparisonTarget(parameter(1)), owner, target,
                                                                                           action, ConditionAt(growth.at));
        case GrowthSource::TeamStatus:
        case GrowthSource::ComparedTeamStatus: {
            Character* character = growth.source == GrowthSource::TeamStatus ? compared(1) : nullptr;
            Team* team = growth.source == GrowthSource::TeamStatus
                             ? (character ? &character->team : nullptr)
                             : ComparisonUtility::GetComparisonTeam(ComparisonTarget(parameter(1)), owner, target, action);
            // A negative index means that no condition narrows the count.
            Condition* counted = growth.condition < 0 ? nullptr : ConditionAt(growth.condition);
            return team ? TeamStatusUtility::GetCurrentTeamStatusValueIntByType(*team, TeamStatusType(parameter(0)), counted) : 0;
        }
        case GrowthSource::DestinyBonus:
            return Data::CharacterDestinyBonus::GetFixedLevel(target->data->destinyBonusStatus, target->data->destinyBonusLevel);
        // Includes the sources measured as rates, which GrowRate handles before it would come
        // here.
        default: return 0;
    }
}

int32_t Factor::GrowValue(const Growth& growth, Character* owner, Character* target, Action* action) {
    auto parameter = [&](int i) { return data.GetIntParameter(growth.limits + i); };
    if (growth.source == GrowthSource::None) return parameter(0);
    // The four parameters hold quantity, result, quantity, result, hence the order 0, 2, 1, 3.
    // With 0, 10, 100, 30, a quantity running from 0 to 100 takes the value from 10 to 30. Without
    // a source, the first parameter is itself the value.
    return MathUtility::LerpWithValueRange(GetQuantity(growth, owner, target, action), parameter(0), parameter(2), parameter(1),
                                           parameter(3));
}

float Factor::GrowRate(const Growth& growth, Character* owner, Character* target, Action* action) {
    auto rate = [&](int i) { return data.GetFloatParameter(growth.limits + i); };
    if (growth.source == GrowthSource::None) return rate(0);
    // Here the quantity is a fraction, so its bounds are read as floats too. For other sources,
    // below, the bounds are integers and only the results are rates.
    if (growth.isOfRate()) {
        Character* character =
            ComparisonUtility::GetComparisonCharacter(ComparisonTarget(data.GetIntParameter(growth.at + 1)), owner, target, action);
        const int32_t type = data.GetIntParameter(growth.at);
        float quantity = !character ? 0.0f
                         : growth.source == GrowthSource::TeamStatusRate
                             ? TeamStatusUtility::GetCurrentTeamStatusValueRateByType(character->team, TeamStatusType(type))
                             : ConditionUtility::GetStatusValueRateByType(*character, StatusType(type), action);
        return MathUtility::LerpWithRateRangeF(quantity, rate(0), rate(2), rate(1), rate(3));
    }
    return MathUtility::LerpWithRateRange(GetQuantity(growth, owner, target, action), data.GetIntParameter(growth.limits),
                                          data.GetIntParameter(growth.limits + 2), rate(1), rate(3));
}

// --- Descriptions

char Factor::GetKindOfParameter(int index) const {
    auto category = Categories().find(data->category);
    std::string_view texts = category != Categories().end() ? category->second.texts : "";
    // A negative index turns into a huge one in the cast and so also gives a blank, for which
    // CreateParameterText returns no text.
    return size_t(index) < texts.size() ? texts[size_t(index)] : ' ';
}

std::optional<std::string> Factor::CreateParameterText(int index) const {
    switch (GetKindOfParameter(index)) {
        case 'i': return std::to_string(data.GetIntParameter(index));
        case 'f': return Format("{0}", {data.GetFloatParameter(index)});
        case '%': return data.GetParameterAsPercentageString(index);
        // The status type that decides how the value is written is taken from parameter 0,
        // whichever index is described.
        case 's': return StatusUtility::GetParameterStringFromValue(StatusType(data.GetIntParameter(0)), data.GetIntParameter(index));
        default: return std::nullopt;
    }
}

// How much a number changes for each unit that it follows.
std::optional<std::string> Factor::GetInnerCalculationParameterText(int, int) const {
    const Growth grown = growth();
    if (grown.source == GrowthSource::None) return std::nullopt;
    const char kind = GetKindOfParameter(grown.limits + 1);
    auto difference = [&](int i, bool isOfRate) {
        // Subtracts the raw integers first and scales afterwards, since rates are stored in
        // thousandths: raw 100 and 300 differ by 0.2.
        float raw = float(data.GetInt64Parameter(grown.limits + i + 2) - data.GetInt64Parameter(grown.limits + i));
        return isOfRate ? raw / 1000.0f : raw;
    };
    // Change of the result over change of the quantity, in the layout GrowValue uses: a value
    // going from 100 to 200 while the quantity goes from 0 to 5 gives 20 per unit.
    const float slope = difference(1, kind == '%') / difference(0, grown.isOfRate());
    if (kind == '%') return std::to_string(MathUtility::GetPercentageFromFloat(slope));
    if (kind == 's') return StatusUtility::GetParameterStringFromValue(StatusType(data.GetIntParameter(0)), Truncate(slope));
    return std::to_string(Truncate(slope));
}

}  // namespace Orvane::Battle
