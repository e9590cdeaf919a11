// What protects a character in other ways: surviving, invincibility, covers, counters, effects that stay.
#include "battle/Model.h"
#include "battle/actions/Action.h"
#include "battle/actors/Team.h"
#include "battle/effects/Support.h"
#include "battle/factors/Placing.h"
#include "battle/skills/TargetUtility.h"
#include "core/ListUtility.h"

namespace Orvane::Battle {
namespace {

// --- Surviving what would kill

class GutsFactor : public StatusEffectFactor {
public:
    GutsFactor(Arena& arena, Data::Factor data, Places places, bool isContinuous)
        : StatusEffectFactor(arena, data, places), isContinuous(isContinuous) {}
    // Places in the factor's data. The last is the start of a run: Setup reads inner factors from
    // place 5 up to 9.
    enum { SuccessRate = 1, IsUnignorable = 3, FactorsOnActivated = 5 };
    // Set by the table at the end: false for Guts, which ends once it is used up, true for
    // ContinuousGuts, which stays and counts anew after each turn.
    const bool isContinuous;
    std::vector<Factor*> factorsOnActivated;

    // A place for which CreateInnerFactor gives null is passed over, so OnActivatedGuts can use
    // the list without checking its entries.
    void Setup() override {
        StatusEffectFactor::Setup();
        for (int i = FactorsOnActivated; i < 10; ++i)
            if (Factor* factor = CreateInnerFactor(i)) factorsOnActivated.push_back(factor);
    }
    StatusEffect* CreateStatusEffect(Character& self, Character& target) override;
    void SetupStatusEffect(StatusEffect& effect, Character& self) override;
};

// Once, or once a turn.
class StatusEffectGutsByFactor : public StatusEffectGuts {
public:
    using StatusEffectGuts::StatusEffectGuts;
    // The cast holds because GutsFactor::CreateStatusEffect is what makes these effects, and it
    // passes itself as the source.
    GutsFactor& factor() const { return static_cast<GutsFactor&>(*sourceFactor); }

    bool isIgnorable() const override { return !sourceFactor->data.GetBoolParameter(GutsFactor::IsUnignorable); }
    // The two parts add up to 110, 100, 10 or 0. Being continuous outweighs having inner factors:
    // a continuous one without them has 100, a single one with them 10.
    int32_t priority() const override { return (factor().isContinuous ? 100 : 0) + (factor().factorsOnActivated.empty() ? 0 : 10); }
    // Both counts go back to zero together, so that no difference between them is left over for
    // the next turn.
    void OnTurnEnd() override {
        if (factor().isContinuous) activationCount = previousActivationCount = 0;
    }

protected:
    float successRate() const override { return sourceFactor->data.GetFloatParameter(GutsFactor::SuccessRate); }
    // A continuous effect stays even when its activations are used up, since OnTurnEnd will give
    // them back. The other kind ends as part of the action that used it up.
    void EndOnOverActivationCountLimit(Action* action) override {
        if (!factor().isContinuous) EndWithAction(action);
    }
    // The inner factors act in the causer's name on the character that survived, within the same
    // action and command. Target types that are selectable go the single target way, which
    // dereferences the causer, so there must be one; the others find their targets from the
    // pointers.
    void OnActivatedGuts(Action* action) override {
        for (Factor* activated : factor().factorsOnActivated) {
            if (IsSelectable(activated->data.targetType()))
                activated->TryActivateSingleTargetWithoutTrigger(*causer, *character, action, CommandOf(action));
            else activated->TryActivateWithoutTrigger(causer, character, action, CommandOf(action));
        }
    }
};

StatusEffect* GutsFactor::CreateStatusEffect(Character&, Character& target) { return arena.New<StatusEffectGutsByFactor>(*this, target); }
// The cast relies on CreateStatusEffect making a kind of StatusEffectGuts. Counting starts at zero
// after the base has set the effect up.
void GutsFactor::SetupStatusEffect(StatusEffect& effect, Character& self) {
    StatusEffectFactor::SetupStatusEffect(effect, self);
    auto& guts = static_cast<StatusEffectGuts&>(effect);
    guts.activationCount = guts.previousActivationCount = 0;
}

struct StatusEffectInvincible : Lending<IInvincible, &StatusEffectContainer::invincibles> {
    using Lending::Lending;
    // The flag of the effect alone decides; no condition or rate is asked here.
    bool isEnabled() const override { return enabled; }
};

// --- Effects that others cannot take off

class StatusEffectProtectionFactor : public StatusEffectFactor {
public:
    StatusEffectProtectionFactor(Arena& arena, Data::Factor data, Places places, bool isRolled)
        : StatusEffectFactor(arena, data, places), isRolled(isRolled) {}
    // One place with two meanings: a float rate if isRolled, otherwise a whole number as the
    // limit.
    enum { RateOrLimit = 1 };
    const bool isRolled;  // else a limit says how often it protects
    StatusEffect* CreateStatusEffect(Character& self, Character& target) override;
    // Drops a roll left from before, so that it does not decide for the effect being set up now.
    void SetupStatusEffect(StatusEffect& effect, Character& self) override {
        StatusEffectFactor::SetupStatusEffect(effect, self);
        result.reset();
    }
    // The condition comes first, so an effect that does not match neither rolls nor uses up a
    // roll. The first match rolls and the rest share its result: with a rate of 0.5 and three
    // matching effects, all three stay or none does. The unrolled kind says yes here and leaves
    // its limit to the status effect.
    bool Protects(StatusEffect& effect, Character* remover) {
        if (condition && !effect.IsMatch(condition)) return false;
        if (!isRolled) return true;
        if (!result) result = GetRandom(remover, remover)->RandBoolWithRate(data.GetFloatParameter(RateOrLimit));
        return *result;
    }
    // Kept in the factor, so that the effects made by it share the roll, until OnRemoveEffectEnd
    // or a new setup clears it.
    std::optional<bool> result;  // one roll for all that somebody tries to take off
};

class StatusEffectProtection : public StatusEffect, public IStatusEffectProtectable {
public:
    using StatusEffect::StatusEffect;
    StatusEffectProtectionFactor& factor() const { return static_cast<StatusEffectProtectionFactor&>(*sourceFactor); }

    int32_t priority() const override { return factor().isRolled ? 1 : 0; }
    void BeginInternal() override { character->status->effectHandler->AddStatusEffectProtector(this); }
    // Takes back what BeginInternal registered, so that an ended effect is no longer asked for
    // protection.
    void EndInternal(IEffectContainer* container) override {
        StatusEffect::EndInternal(container);
        character->status->effects().statusEffectProtectors.Remove(this);
    }
    // Asking has a side effect: it counts towards the limit. Of several overlapping effects, just
    // the one that FindStatusEffectShouldRemove names answers, so one attempt does not wear them
    // all down. With a limit of 2, a first action that tries to remove three effects counts once
    // and all three stay; a second action brings the count to 2 and marks the end, yet is still
    // held off. Without an action each question counts by itself. A limit of 0 or less is never
    // used up.
    bool IsStatusEffectProtectable(StatusEffect& effect, Action* action, Character* remover) override {
        if (isOverlappable && sourceFactor->FindStatusEffectShouldRemove(*character) != this) return false;
        if (!Targets(character) || !factor().Protects(effect, remover)) return false;
        const int32_t limit = factor().isRolled ? 0 : sourceFactor->data.GetIntParameter(StatusEffectProtectionFactor::RateOrLimit);
        if (limit > 0 && !(action && ListUtility::Contains(protectedActions, action))) {
            if (action) protectedActions.push_back(action);
            shouldEnd |= ++protectionCount >= limit;
        }
        return true;
    }
    // The end waits until the removal is over, so that the last permitted action is held off for
    // all its effects. The flag is cleared before End is called. Without an action the state
    // command takes the ending.
    void OnRemoveEffectEnd(Action* action) override {
        factor().result.reset();
        if (std::exchange(shouldEnd, false)) End(action ? &action->command() : model().stateCommand());
    }
    // Forgets which actions were counted, but not how many: the limit runs across turns.
    void OnTurnEnd() override { protectedActions.clear(); }

private:
    std::vector<Action*> protectedActions;
    int32_t protectionCount = 0;
    bool shouldEnd = false;
};
StatusEffect* StatusEffectProtectionFactor::CreateStatusEffect(Character&, Character& target) {
    return arena.New<StatusEffectProtection>(*this, target);
}

// --- Taking hits for others

struct Cover : StatusEffect {
    using StatusEffect::StatusEffect;
    bool shouldEndOnCharacterInactive() const override { return true; }
};

// For whoever of its team is aimed at alone.
class StatusEffectCoverSingle : public Cover {
public:
    using Cover::Cover;
    // A second begin must not add a second listener, hence the flag. The listener stays on the
    // team's event, so it asks at each call whether the effect is enabled, and the effect has to
    // live as long as the event can fire.
    void BeginInternal() override {
        if (std::exchange(isListening, true)) return;
        character->team.onSingleTargetedEvent.push_back([this](Character& targeted, Action& action) {
            if (enabled) TakePlace(targeted, *action.targetInfo);
        });
    }

private:
    // Gives way to a taunter, a team scapegoat or a single one already set for the target. Among
    // several covers the one with the least hp wins, and a tie keeps the earlier: after one with
    // 300 hp, one with 200 takes over, but a further one with 200 does not.
    void TakePlace(Character& targeted, ActionTarget& aim) {
        if (&targeted == character || aim.taunter || aim.teamScapegoat || aim.HasSingleScapegoat(&targeted) || !character->isOnField)
            return;
        if (aim.singleScapegoat && aim.singleScapegoat->status->hp >= character->status->hp) return;
        aim.SetSingleScapegoat(character);
    }
    bool isListening = false;
};

// For the one that bears the effect linked to it.
class StatusEffectCoverSingleTargeted : public Cover {
public:
    StatusEffectCoverSingleTargeted(StatusEffectFactor& factor, Character& target) : Cover(factor, target) {
        isDurationTurnModifiable = false;
    }
    // Whom to cover is not known until the effects are linked, so registering is left to Register,
    // called through onLinked.
    void BeginInternal() override {}
    void EndInternal(IEffectContainer* container) override {
        Unregister();
        StatusEffect::EndInternal(container);
    }
    // Takes off any former registration first, so that linking again leaves no old one behind.
    // Without a link nobody is covered.
    void Register() {
        Unregister();
        if (!linked) return;
        covered = linked->character;
        character->team.status.RegisterScapegoatWithTarget(character, covered);
    }

private:
    // Works from the remembered character, not from the link, so it takes off exactly what was
    // registered. A second call finds null and does nothing.
    void Unregister() {
        if (Character* former = std::exchange(covered, nullptr)) character->team.status.UnregisterScapegoatWithTarget(character, former);
    }
    Character* covered = nullptr;
};

class CoverSingleTargetedFactor : public PlacingFactor<StatusEffectCoverSingleTargeted> {
public:
    using PlacingFactor::PlacingFactor;
    bool HasIndividuality() const override { return true; }
    // Set during setup, so that the callback is in place before the link is made.
    void SetupStatusEffect(StatusEffect& effect, Character& self) override {
        PlacingFactor::SetupStatusEffect(effect, self);
        effect.onLinked = [cover = static_cast<StatusEffectCoverSingleTargeted*>(&effect)] { cover->Register(); };
    }
};

// For its whole team.
struct StatusEffectCoverTeam : Cover {
    using Cover::Cover;
    // Appended at the end; no order by hp is made here.
    void BeginInternal() override { character->team.status.scapegoatSortedByHp.push_back(character); }
    void EndInternal(IEffectContainer* container) override {
        std::erase(character->team.status.scapegoatSortedByHp, character);
        StatusEffect::EndInternal(container);
    }
};
struct CoverTeamFactor : PlacingFactor<StatusEffectCoverTeam> {
    using PlacingFactor::PlacingFactor;
    bool HasIndividuality() const override { return true; }
};

using Category = FACTORCATEGORY;
using P = StatusEffectFactor::Places;
// These places fit around the enum of GutsFactor: 0, 2 and 4 here, 1, 3 and 5 to 9 there. Changing
// one side means checking the other.
constexpr P Guts{.turnDuration = 0, .unremovability = 2, .individuality = 4};
constexpr P Rolled{.turnDuration = 1, .unremovability = 2, .successRate = 0, .notifiesActor = true};
// The text after a maker has a sign at the place of the parameter it describes: " %" has its sign
// at place 1, where the rate is read. The overlappable protection has an extra overlapLimit at 2,
// which moves its later places up by one.
const FactorCategories guards{
    {Category::Guts, Makes<GutsFactor, Guts, false>, " %"},
    {Category::ContinuousGuts, Makes<GutsFactor, Guts, true>, " %"},
    {Category::Invincible, Places<StatusEffectInvincible, P{.turnDuration = 0, .unremovability = 1}>},
    {Category::StatusEffectProtection,
     Makes<StatusEffectProtectionFactor, P{.turnDuration = 2, .unremovability = 3, .individuality = 4, .condition = 0}, true>, " %"},
    {Category::StatusEffectProtectionOverlappable,
     Makes<StatusEffectProtectionFactor, P{.turnDuration = 3, .unremovability = 4, .individuality = 5, .overlapLimit = 2, .condition = 0},
           false>,
     " i"},
    {Category::CoverSingle, Places<StatusEffectCoverSingle, P{.turnDuration = 0, .unremovability = 1}>},
    {Category::CoverSingleTargeted, Makes<CoverSingleTargetedFactor, Rolled>, "%"},
    {Category::CoverTeam, Makes<CoverTeamFactor, Rolled>, "%"},
};

}  // namespace
}  // namespace Orvane::Battle
