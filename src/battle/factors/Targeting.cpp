// Whom skills aim at, and when they run.
#include "battle/Controller.h"
#include "battle/Model.h"
#include "battle/actions/Action.h"
#include "battle/effects/Support.h"
#include "battle/factors/Placing.h"
#include "battle/skills/TargetUtility.h"

namespace Orvane::Battle {
namespace {

using Calculators = ActionParameterCalculatorContainer;

// --- Another kind of target

struct ModifySkillTargetFactor : SkillLending<ITargetTypeModifiable, &Calculators::targetTypeModifiers> {
    using SkillLending::SkillLending;
    // The row's first parameter replaces the type as it stands, with no check that foes stay foes;
    // TargetTypeModificationStatusEffect below does check. An action that does not match keeps its
    // type.
    TargetType ModifyTargetType(Action* action, Character*) override {
        return IsTargetMatched(&action->publisher, nullptr, action) ? TargetType(data.GetIntParameter(0)) : action->targetInfo->type;
    }
};

// It never turns an attack into something for friends.
struct TargetTypeModificationStatusEffect : OneOfAKind<Lending<ITargetTypeModifiable, &Calculators::targetTypeModifiers>> {
    using OneOfAKind::OneOfAKind;
    uint32_t uniqueKey() const override { return row()->category; }
    // A From of None fits whatever the action aims at. The new type then counts only if it agrees
    // with the current one both on reaching enemies and on reaching friends; if either answer
    // differs, the current type stays.
    TargetType ModifyTargetType(Action* action, Character*) override {
        const TargetType current = action->targetInfo->type, from = TargetType(row().GetIntParameter(From)),
                         to = TargetType(row().GetIntParameter(To));
        const bool isMeant = from == TargetType::None || from == current;
        return isMeant && TargetsEnemy(to) == TargetsEnemy(current) && TargetsFriend(to) == TargetsFriend(current) ? to : current;
    }
    // Parameters 0 and 1 of the row; the table at the end puts duration and unremovability at 2
    // and 3.
    enum { From, To };
};

// --- More or fewer random targets

enum class MoreTargets { Fixed, Fewer, AtRandom, ByStatusEffect };
struct ModifyRandomTargetFactor : SkillLending<IRandomTargetTypeModifiable, &Calculators::randomTargetTypeModifiers> {
    ModifyRandomTargetFactor(Arena& arena, Data::Factor data, MoreTargets kind) : SkillLending(arena, data), kind(kind) {}
    // The result is a difference, so 0 changes nothing. AtRandom draws from the publisher's
    // generator at each call: asking twice may give two answers and moves the generator on.
    int32_t GetRandomTargetCountDifference(Action* action, Character*) override {
        Character& publisher = action->publisher;
        if (!IsTargetMatched(&publisher, nullptr, action)) return 0;
        switch (kind) {
            case MoreTargets::Fewer: return -GetCount(data, Number);
            case MoreTargets::AtRandom: return publisher.random().Range(GetCount(data, Number), GetCount(data, Most) + 1);
            // Most is the cap: with Most at 3, five matching effects give 3 and two give 2.
            case MoreTargets::ByStatusEffect:
                return std::min(publisher.status->CountStatusEffectMatchedCondition(ConditionAt(Counted)), GetCount(data, Most));
            default: return GetCount(data, Number);
        }
    }
    // Number and Counted are the same place read in two ways: a count for three of the kinds, a
    // condition for ByStatusEffect.
    enum { Number = 0, Counted = 0, Most = 1 };
    const MoreTargets kind;
};

// The sign is fixed at compile time, so the row holds a plain count in both cases: 2 becomes 2 or
// -2.
template <int sign>
struct RandomTargetTypeModificationStatusEffect : Lending<IRandomTargetTypeModifiable, &Calculators::randomTargetTypeModifiers> {
    using Lending::Lending;
    int32_t GetRandomTargetCountDifference(Action*, Character*) override { return GetCount(row(), 0) * sign; }
};

// --- Only those who meet a condition

class FilterSkillTargetActionTarget : public ActionTarget {
public:
    FilterSkillTargetActionTarget(Action& action, Condition* condition) : ActionTarget(action), condition(condition) {}

protected:
    // Under a taunt on a single enemy, the condition decides only whether the skill has anyone to
    // aim at. That is asked with the skill's own type; if nobody meets it there is no list.
    // Otherwise the list is made unfiltered, since a filter could drop a taunter who does not meet
    // the condition.
    std::optional<Targets> CreateTargetListInternal(TargetType listType) override {
        auto create = [&](TargetType of, Condition* filter) {
            return TargetUtility::CreateTargetList(action.publisher, of, mainTarget, filter, action.random(), action.GetHitTargets());
        };
        if (listType != TargetType::EnemySingle || !taunter) return create(listType, condition);
        const auto meant = create(type, condition);
        return meant && !meant->empty() ? create(listType, nullptr) : std::nullopt;
    }

private:
    Condition* const condition;
};
struct FilterSkillTargetFactor : Factor {
    using Factor::Factor;
    // Activating it does nothing; its whole work is the target object made below.
    bool Activate(Character&, Character&) override { return false; }
    ActionTarget* CreateActionTarget(Action& action) override { return arena.New<FilterSkillTargetActionTarget>(action, ConditionAt(0)); }
};

// --- Whoever placed it

struct StatusEffectTaunted : Lending<ITaunt, &StatusEffectContainer::taunts> {
    using Lending::Lending;
    Character* taunter() const override { return causer; }
};

// --- Another time in the turn. What comes too late for this turn waits for the next.

class ActionTimingModificationStatusEffect : public OneOfAKind<StatusEffect>, public IActionTimingModifiable {
public:
    ActionTimingModificationStatusEffect(StatusEffectFactor& factor, Character& target) : OneOfAKind(factor, target) {
        isDurationTurnModifiable = !factor.data.GetBoolParameter(IsDurationFixed);
    }
    // The gap from 2 to 4 belongs to Timing below: condition 2, duration 3, unremovability 4.
    // Group and Priority follow as 6 and 7. Moving one means moving the others with it.
    enum { From, To, IsDurationFixed = 5, Group, Priority };
    ActivationLimit limit{*this};
    bool isOneTime = false;
    // Compared by address in OnActionDoneInternal, so that the action which placed the effect does
    // not use it up.
    const Action* cause = nullptr;

    // Fixed rather than read from the row, so the lasting and the one-time kind share one key.
    uint32_t uniqueKey() const override { return FACTORCATEGORY::ModifyActionTimingStatusEffect; }
    int32_t groupId() const override { return sourceFactor->data.GetIntParameter(Group); }
    int32_t overwritePriority() const override { return sourceFactor->data.GetIntParameter(Priority); }

    // Starts from the timing in the skill's data, not from the one it has now, so a change already
    // applied is not changed again. A row without a condition fits all skills, and a From of
    // Invalid fits all timings.
    ActionTiming ModifyActionTiming(Skill& skill) override {
        const auto own = ActionTiming(skill.data->timing), from = ActionTiming(sourceFactor->data.GetIntParameter(From));
        if (sourceFactor->condition && !sourceFactor->condition->IsSkillMatched(nullptr, &skill)) return own;
        return from == ActionTiming::Invalid || from == own ? ActionTiming(sourceFactor->data.GetIntParameter(To)) : own;
    }

    void BeginInternal() override {}
    // The change applies at once only if a skill is selected, is not the one running, and can
    // still move to its new time; otherwise it waits for OnTurnEnd. The modifier is set before
    // republishing so that the new action is published with the skills already updated.
    void ProcessOnBeginInternal(Action* currentAction, Command& command) override {
        Skill* selected = character->selectedSkill;
        const bool isRunning = currentAction && currentAction->skill == selected;
        needsApplyOnTurnEnd = !selected || isRunning || !IsPossibleNow(*selected, ModifyActionTiming(*selected), command);
        if (needsApplyOnTurnEnd) return;
        SetModifier(this);
        Republish(*selected, command);
    }
    void EndInternal(IEffectContainer* container) override {
        // Kept before the flags are cleared below: an effect ended by its own use must not publish
        // the skill again.
        const bool isUsedUp = isEndingByUse;
        StatusEffect::EndInternal(container);
        needsApplyOnTurnEnd = isEndingByUse = false;
        // If it was never applied, or another has taken its place, there is nothing to undo.
        if (character->status->effects().actionTimingModifier != this) return;
        Skill* selected = character->selectedSkill;
        // Asked while the modifier still stands, because IsPossibleNow wants a timing that differs
        // from the skill's present one. Once the modifier is gone the two could be equal and the
        // skill would not be moved back. Without a container there is no command to publish under.
        const bool isPossible =
            !isUsedUp && container && selected && IsPossibleNow(*selected, ActionTiming(selected->data->timing), container->command());
        SetModifier(nullptr);
        if (isPossible) Republish(*selected, container->command());
    }
    // The flag is cleared only when the effect is enabled; a disabled one keeps it and tries again
    // at a later turn end. Nothing is republished here.
    void OnTurnEnd() override {
        limit.OnTurnEnd();
        if (enabled && std::exchange(needsApplyOnTurnEnd, false)) SetModifier(this);
    }
    // A use counts only for the one-time kind, when the action was completed, is not the cause,
    // and its skill really had its timing modified. The flag must be set before EndIfUsedUp, as
    // ending the effect leads to EndInternal, which reads it.
    void OnActionDoneInternal(Action& action, Character& self) override {
        if (!isOneTime || action.isAborted || &action == cause) return;
        if (!action.skill->status.isModifiedTimingByActionTimingModifier) return;
        isEndingByUse = limit.Use(&action, &self, character);
        limit.EndIfUsedUp(&action);
    }

private:
    // The adjusted timing must differ from the present one and must not lie before the timing
    // being run. If timing 3 is running, a move to 2 is too late, while 3 or 4 is still possible.
    bool IsPossibleNow(Skill& selected, ActionTiming modified, const Command& command) const {
        if (command.stateId != StateId::RunCommand || character->hasActedOnThisTurn) return false;
        const ActionTiming adjusted = BattleActionTimingUtility::AdjustTimingBySkill(selected, modified);
        return adjusted != selected.timing() && adjusted >= model().characterController->actionContainer.GetCurrentActionTiming(&command);
    }
    // Null takes the modifier away. The skills are updated after the pointer changes, so that
    // their status follows it.
    void SetModifier(IActionTimingModifiable* modifier) {
        character->status->effects().actionTimingModifier = modifier;
        for (Skill* skill : character->skillsContainedOptional) skill->UpdateStatus();
    }
    // The old action is aborted first, or the skill would stand published under both timings.
    static void Republish(Skill& selected, Command& command) {
        selected.Abort();
        selected.PublishActionWithoutSelection(false, &command);
    }
    // The first marks a change put off to the turn end; the second is set by a use and lets
    // EndInternal tell that end from others.
    bool needsApplyOnTurnEnd = false, isEndingByUse = false;
};

struct ModifyActionTimingStatusEffectFactor : PlacingFactor<ActionTimingModificationStatusEffect> {
    ModifyActionTimingStatusEffectFactor(Arena& arena, Data::Factor data, Places places, bool isOneTime)
        : PlacingFactor(arena, data, places), isOneTime(isOneTime) {}
    using Effect = ActionTimingModificationStatusEffect;
    const bool isOneTime;
    // The overwrite test comes first: if an effect of the group cannot be overwritten, the success
    // check is not made at all.
    bool DetermineSuccess(Character& self, Character& target) override {
        return target.status->effectHandler->CanOverwriteStatusEffect(data->category, data.GetIntParameter(Effect::Group),
                                                                      data.GetIntParameter(Effect::Priority)) &&
               PlacingFactor::DetermineSuccess(self, target);
    }
    // Runs before each begin or refresh, so a refresh gives back the single use and takes the
    // current action as the new cause.
    void SetupStatusEffect(StatusEffect& effect, Character& self) override {
        PlacingFactor::SetupStatusEffect(effect, self);
        auto& timing = static_cast<Effect&>(effect);
        timing.limit.Initialize(1);
        timing.cause = currentAction;
        timing.isOneTime = isOneTime;
    }
};

using Category = FACTORCATEGORY;
using P = StatusEffectFactor::Places;
constexpr P Timing{.turnDuration = 3, .unremovability = 4, .condition = 2};
constexpr P RandomTargets{.turnDuration = 1, .unremovability = 2};
// Ties each category to what makes it. Four random target categories share one factor, told apart
// by MoreTargets; the two timing ones differ only in the last flag, isOneTime.
const FactorCategories targeting{
    {Category::ModifySkillTarget, Makes<ModifySkillTargetFactor>},
    {Category::ModifySkillTargetStatusEffect, Places<TargetTypeModificationStatusEffect, P{.turnDuration = 2, .unremovability = 3}>},
    {Category::RandomTargetBoost, Makes<ModifyRandomTargetFactor, MoreTargets::Fixed>, "i"},
    {Category::RandomTargetReduction, Makes<ModifyRandomTargetFactor, MoreTargets::Fewer>, "i"},
    {Category::RandomTargetBoostAtRandom, Makes<ModifyRandomTargetFactor, MoreTargets::AtRandom>, "ii"},
    {Category::RandomTargetBoostByStatusEffect, Makes<ModifyRandomTargetFactor, MoreTargets::ByStatusEffect>, " i"},
    {Category::RandomTargetBoostStatusEffect, Places<RandomTargetTypeModificationStatusEffect<1>, RandomTargets>, "i"},
    {Category::RandomTargetReductionStatusEffect, Places<RandomTargetTypeModificationStatusEffect<-1>, RandomTargets>, "i"},
    {Category::FilterSkillTarget, Makes<FilterSkillTargetFactor>},
    {Category::Taunt, Places<StatusEffectTaunted, P{.turnDuration = 1, .unremovability = 2, .successRate = 0}>, "%"},
    {Category::ModifyActionTimingStatusEffect, Makes<ModifyActionTimingStatusEffectFactor, Timing, false>},
    {Category::ModifyActionTimingOneTimeStatusEffect, Makes<ModifyActionTimingStatusEffectFactor, Timing, true>},
};

}  // namespace
}  // namespace Orvane::Battle
