// Status effects that act on others: they keep new ones away, suspend those that stand, or carry several. And
// those that keep a character, or a team's rush, from acting.
#include "battle/Model.h"
#include "battle/actions/Action.h"
#include "battle/actors/Team.h"
#include "battle/effects/Support.h"
#include "battle/factors/Placing.h"
#include "battle/skills/TargetUtility.h"

namespace Orvane::Battle {
namespace {

// --- Keeping new ones away

struct StatusEffectInhibition : Lending<IStatusEffectInhibitor, &StatusEffectContainer::statusEffectInhibitors> {
    using Lending::Lending;
    // Says whether a count of uses applies. The overlappable kind below answers true.
    bool hasActivationCountLimit() const override { return false; }
    // The condition is held against the incoming factor itself, not against the characters, so
    // whoever places it makes no difference here.
    bool DetermineInhibition(StatusEffectFactor& factor, Character*, Character*) override {
        return factor.IsMatch(sourceFactor->condition, false);
    }
};

// Keeps away the same effects as its base, but each one that it stops is charged to a limit.
struct StatusEffectOverlappableInhibition : StatusEffectInhibition {
    using StatusEffectInhibition::StatusEffectInhibition;
    ActivationLimit limit{*this};
    bool hasActivationCountLimit() const override { return true; }
    bool DetermineInhibition(StatusEffectFactor& factor, Character* self, Character* target) override {
        // The limit is asked first and charged last, so a factor that does not match costs
        // nothing, and once the limit is spent new effects pass.
        if (!limit.IsActivatable() || !StatusEffectInhibition::DetermineInhibition(factor, self, target)) return false;
        limit.Use(factor.currentAction, self, target);
        return true;
    }
    // A spent limit ends the effect here, not in DetermineInhibition, which merely notes the use.
    void OnStatusChangedInternal(Action* action) override { limit.EndIfUsedUp(action); }
    void OnTurnEnd() override { limit.OnTurnEnd(); }
};

struct StatusEffectInhibitionOverlappableFactor : PlacingFactor<StatusEffectOverlappableInhibition> {
    using PlacingFactor::PlacingFactor;
    // The limit of a fresh effect has no count until this runs. The cast holds because this factor
    // places effects of that one type.
    void SetupStatusEffect(StatusEffect& effect, Character& self) override {
        PlacingFactor::SetupStatusEffect(effect, self);
        static_cast<StatusEffectOverlappableInhibition&>(effect).limit.Initialize(data.GetIntParameter(MostActivations));
    }
    enum { MostActivations = 1 };
};

// --- Suspending those that stand, on the mirror as well

class StatusEffectInvalidation : public StatusEffect {
public:
    using StatusEffect::StatusEffect;
    // The battle's effect chooses and suspends, then hands its choice to its twin. On the mirror
    // nothing is chosen: the twin suspends what CopyFrom has given it.
    void BeginInternal() override {
        if (!model().isForView()) Choose();
        // Counted by index, because a Suspend that ends this effect empties the list during the
        // loop, and an iterator would be left dangling.
        for (size_t i = 0; i < invalidatedEffects.size(); ++i) {  // none are left when one takes this along
            StatusEffect* effect = invalidatedEffects[i];
            effect->Suspend(nullptr);
            effect->heldBy = this;
        }
        // Comes after the loop, since CopyFrom takes over just those that are suspended and held
        // by this effect.
        if (twin) static_cast<StatusEffectInvalidation*>(twin)->CopyFrom(*this);
    }
    // Brings back what this effect still holds. One whose heldBy names another by now is left to
    // that one.
    void EndInternal(IEffectContainer* container) override {
        StatusEffect::EndInternal(container);
        if (isEndingOnOverlappedForView()) return;  // the new one holds the same
        // The mirror has yet to count the turn that ends, and would bring back for a moment what has run out.
        if (twin) static_cast<StatusEffectInvalidation*>(twin)->turnsHeld = turnElapsed;
        // The list is emptied before the first Resume, so coming back here finds nothing to do
        // twice. On a twin with turnsHeld 2 and turnElapsed 1, an effect with a continuationTurn
        // of 2 resumes with 2 turns gone, and one with 5 resumes with 1, the mirror's own count.
        for (StatusEffect* effect : std::exchange(invalidatedEffects, {}))
            if (effect->heldBy == this) effect->Resume(effect->continuationTurn() <= turnsHeld ? turnsHeld : turnElapsed, container);
    }
    // An effect without a twin is passed over, as the mirror has nothing to suspend for it.
    void CopyFrom(const StatusEffectInvalidation& original) {
        for (const StatusEffect* effect : original.invalidatedEffects)
            if (effect->twin && effect->isSuspending && effect->heldBy == &original) invalidatedEffects.push_back(effect->twin);
    }

private:
    // Collects whole effects that are enabled, stem from a factor and match the condition. Without
    // a condition all of these are taken.
    void Choose() {
        invalidatedEffects.clear();
        // Links are compared with the outermost carrier, so an invalidation that is itself carried
        // spares what is linked to its carrier.
        const StatusEffect* whole = this;
        while (whole->parent) whole = whole->parent;
        for (StatusEffect* effect : character->status->statusEffects())
            if (effect->enabled && !effect->parent && effect->sourceFactor && effect->linked != whole &&  // they live and die together
                !Invalidates(*effect) &&  // a part goes and comes with its whole
                (!sourceFactor->condition || effect->IsMatch(sourceFactor->condition)))
                invalidatedEffects.push_back(effect);
    }
    // One of these, or one that carries one: they would suspend each other in turn.
    static bool Invalidates(const StatusEffect& effect) {
        // Looks down through children of children, so a carrier with an invalidation at any depth
        // is spared as well.
        return (effect.sourceFactor && effect.sourceFactor->data->category == FACTORCATEGORY::StatusEffectInvalidation) ||
               std::any_of(effect.children.begin(), effect.children.end(), [](const StatusEffect* child) { return Invalidates(*child); });
    }
    // Pointers without ownership: on the battle's side to the bearer's effects, on the mirror to
    // their twins.
    std::vector<StatusEffect*> invalidatedEffects;
    int32_t turnsHeld = 0;  // of a twin: by the battle's count
};

// --- Carrying others

struct StatusEffectUniqueStatusEffect : StatusEffect {
    using StatusEffect::StatusEffect;
    // Has no effect of its own to start. What it does to the bearer is done by the children that
    // its factor hangs on it.
    void BeginInternal() override {}
    void FinalizeEventInternal(Action* action) override {
        Condition* condition = sourceFactor->condition;
        // The bearer is tested as both self and target. Without an action the end is recorded in
        // the command of the model's state.
        if (condition && condition->shouldMatchedOnFinalizeEvent() && condition->IsTargetMatched(character, character, action))
            End(action ? &action->command() : model().stateCommand());
    }
};

class UniqueStatusEffectFactor : public StatusEffectFactor {
public:
    using StatusEffectFactor::StatusEffectFactor;
    // An id that yields no factor is skipped, so places in the list can differ from those in the
    // row. If the second of three ids gives nothing, the third is found at index 1.
    void Setup() override {
        StatusEffectFactor::Setup();
        for (int i = 0; i < 3; ++i)
            if (StatusEffectFactor* factor = FactorFactory::CreateStatusEffectFactorById(arena, data.GetUint32Parameter(i)))
                carried.push_back(factor);
        linkedFactorId = data.GetUint32Parameter(LinkedFactor);
    }
    bool IsDeadRemovable() const override { return true; }
    // The condition works in reverse: a match refuses the effect. The same condition can end a
    // standing one in FinalizeEventInternal.
    bool DetermineSuccess(Character& self, Character& target) override {
        return !(condition && condition->IsTargetMatched(&self, &target, currentAction)) &&
               StatusEffectFactor::DetermineSuccess(self, target);
    }
    // Each child is created with this effect as its parent, which is why an invalidation takes or
    // leaves the whole and not single parts.
    StatusEffect* CreateStatusEffect(Character& self, Character& target) override {
        auto* effect = arena.New<StatusEffectUniqueStatusEffect>(*this, target);
        for (StatusEffectFactor* factor : carried) factor->CreateChildStatusEffect(self, target, *effect);
        return effect;
    }
    // A negative index becomes a huge one through the cast and gives null, like one past the end.
    Factor* GetInnerFactor(int index) const override { return size_t(index) < carried.size() ? carried[size_t(index)] : nullptr; }
    StatusEffectLooks GetLooks(StatusEffect&) const override {
        const int32_t begin = data.GetIntParameter(BeginAction), end = data.GetIntParameter(EndAction);
        // One of the two actions is enough to make it a pose.
        return {.isOnActor = true, .isPose = begin > 0 || end > 0, .beginAction = begin, .endAction = end};
    }

private:
    std::vector<StatusEffectFactor*> carried;
    enum { BeginAction = 6, EndAction, LinkedFactor };
};

// --- Keeping its bearer from acting

struct StatusEffectInactivation : StatusEffect {
    // The bearer is held back by what isCharacterInactivator answers, so there is nothing to set
    // on begin or to undo on end.
    StatusEffectInactivation(StatusEffectFactor& factor, Character& target) : StatusEffect(factor, target) {
        isDurationTurnModifiable = false;
    }
    bool isCharacterInactivator() const override { return true; }
    void BeginInternal() override {}
};
// --- Keeping a team from rushing

class TeamStatusEffectSideChangeLocked : public TeamStatusEffect {
public:
    TeamStatusEffectSideChangeLocked(Team& team, const Factor& factor) : team(team), factor(factor) {}
    bool isEnabled() const override { return enabled; }
    const Factor* sourceFactor() const override { return &factor; }
    // Also called on an effect that is already running, whose turns then start over with the new
    // duration.
    void Initialize(int32_t newDuration) override {
        turnElapsed = 0;
        durationTurn = newDuration;
    }
    void Begin() override {
        // A renewal passes through here too. Leaving when already enabled keeps the team from
        // listing the effect twice.
        if (std::exchange(enabled, true)) return;
        team.status.statusEffects.push_back(this);
        team.status.isReverseRushLocked = true;
    }
    void End(IEffectContainer* container) override {
        if (!std::exchange(enabled, false)) return;
        team.status.isReverseRushLocked = false;
        // Without a container the lock is lifted all the same, just with no record of it.
        if (!container) return;
        auto* effect = team.model.NewEffect<EffectTeamStatusEffectEnd>(*container, nullptr, nullptr);
        effect->targetTeam = &team;
        effect->sourceFactor = const_cast<Factor*>(&factor);
    }
    void OnTurnEnd() override {
        // With a duration of 2 the first turn end counts to 1 and the second ends the lock.
        // Infinity counts on but does not end.
        if (enabled && ++turnElapsed >= durationTurn && durationTurn != Infinity) End(team.model.stateCommand());
    }

private:
    Team& team;
    const Factor& factor;
    bool enabled = false;
    int32_t turnElapsed = 0, durationTurn = 0;
};

class SideChangeLockFactor : public TeamStatusEffectFactor {
public:
    using TeamStatusEffectFactor::TeamStatusEffectFactor;
    TeamStatusEffect* CreateStatusEffect(Team& team) override { return arena.New<TeamStatusEffectSideChangeLocked>(team, *this); }
    bool IsTriggerTypeMatched(FactorTriggerType trigger) const override {
        return trigger == FactorTriggerType::EnterToBattle || trigger == FactorTriggerType::AfterHitOnSkill;
    }
    void CreateEffectOnActionMissed(Character& self, Character& target) override { CreateRecord(self, target.team)->isNoEffect = true; }
    // The record is made before the tests, so each way out leaves one behind that tells whether it
    // had no effect, failed or took hold.
    bool Activate(Character& self, Character& target) override {
        // Triggered outside an action there may be no container yet, and CreateRecord needs one.
        if (!currentEffectContainer) SetupContext(nullptr, target.model.stateCommand());
        auto* record = CreateRecord(self, target.team);
        if (target.team.IsAllHpEmptyOnField()) {
            record->isNoEffect = true;
            return false;
        }
        record->durationTurn = data.GetIntParameter(Turns);
        // The chance is drawn before the duration is looked at. Turning the two around would save
        // a draw and shift the random numbers that follow.
        if (!GetRandom(&self, &target)->RandBoolWithRate(data.GetFloatParameter(SuccessRate)) || record->durationTurn <= 0) {
            record->isFailure = true;
            return false;
        }
        // Each team has one effect, created at the first success and used again from then on, so a
        // second lock renews the first instead of stacking.
        TeamStatusEffect*& effect = effects[size_t(ToIndex(target.team.id))];
        if (!effect) effect = CreateStatusEffect(target.team);
        effect->Initialize(record->durationTurn);
        effect->Begin();
        if (currentAction) currentAction->OnAffected(target);
        record->directionTargets = GetDirectionTargets(target, false);
        return true;
    }

private:
    EffectTeamStatusEffectBegin* CreateRecord(Character& self, Team& team) {
        auto* record = AddCommandEffect<EffectTeamStatusEffectBegin>(&self, nullptr);
        record->targetTeam = &team;
        record->sourceFactor = this;
        return record;
    }
    std::array<TeamStatusEffect*, 2> effects{};
    enum { SuccessRate, Turns };
};

using Category = FACTORCATEGORY;
using P = StatusEffectFactor::Places;
// The places must stay clear of the parameters that the classes read themselves.
// UniqueStatusEffect has its carried ids at 0 to 2, then condition, duration and unremovability at
// 3 to 5, and its enum goes on at 6.
const FactorCategories controls{
    {Category::StatusEffectInhibition, Places<StatusEffectInhibition, P{.turnDuration = 1, .unremovability = 2, .condition = 0}>},
    {Category::StatusEffectInhibitionOverlappable,
     Makes<StatusEffectInhibitionOverlappableFactor, P{.turnDuration = 3, .unremovability = 4, .overlapLimit = 2, .condition = 0}>},
    {Category::StatusEffectInvalidation,
     MirroredPlaces<StatusEffectInvalidation, P{.turnDuration = 2, .unremovability = 3, .successRate = 1, .condition = 0}>},
    {Category::UniqueStatusEffect, Makes<UniqueStatusEffectFactor, P{.turnDuration = 4, .unremovability = 5, .condition = 3}>},
    {Category::Inactivation, MirroredPlaces<StatusEffectInactivation, P{.turnDuration = 0, .unremovability = 1}>},
    {Category::SideChangeLock, Makes<SideChangeLockFactor>, "%i"},
};

}  // namespace
}  // namespace Orvane::Battle
