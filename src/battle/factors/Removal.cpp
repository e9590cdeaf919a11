// What takes status effects off, or changes how long they last.
#include "battle/Model.h"
#include "battle/actions/Action.h"
#include "battle/factors/Placing.h"
#include "battle/skills/TargetUtility.h"
#include "core/ListUtility.h"

namespace Orvane::Battle {
namespace {

using Effects = std::vector<StatusEffect*>;

// A Morva's effects are one list. Those of a single part are reached when that part was among the targets.
class MorvaTargets {
public:
    // Returns the list without the overlapping parts, and keeps the full one for `Reaches`, which
    // could not tell from the short list which parts were hit. It has to run before `Reaches` is
    // asked. Without a Morva the kept list is cleared, so that none from an earlier use lingers.
    std::vector<Character*> Adjust(const std::vector<Character*>& list) {
        const bool hasMorva = std::any_of(list.begin(), list.end(), [](const Character* target) { return target->isMorva(); });
        original = hasMorva ? std::optional(list) : std::nullopt;
        return TargetUtility::RemoveOverlappedMorvaCharacterFromList(list);
    }
    bool Reaches(const StatusEffect& effect) const {
        // Only effects that belong to a single part are held against the kept list. If parts A and
        // B exist and just A was targeted, an effect of B alone stays out of reach.
        return !original || !effect.hasIndividuality() ||
               std::any_of(original->begin(), original->end(), [&](Character* target) { return effect.Targets(target); });
    }
    std::optional<std::vector<Character*>> original;
};

bool IsProtected(StatusEffect& effect, Character& bearer, Action* action, Character* remover) {
    return bearer.status->effects().statusEffectProtectors.Any(
        [&](IStatusEffectProtectable& protector) { return protector.IsStatusEffectProtectable(effect, action, remover); });
}

// Closes a round of asking `IsProtected`. Ordinary removal calls it once after all candidates,
// even if none was kept; removal by statistics calls it after each take that was warded off.
void EndProtection(Character& bearer, Action* action) {
    bearer.status->effects().statusEffectProtectors.ForEachFromLast(
        [&](IStatusEffectProtectable& protector) { protector.OnRemoveEffectEnd(action); });
}

// The last of them stay candidates.
void Cut(Effects& candidates, int32_t count) { candidates.erase(candidates.begin(), candidates.end() - std::max(count, 0)); }

// `Activate` gathers the effects that match, cuts them down to the number allowed and takes them
// off. Derived factors change the number, the order that decides who stays a candidate, or the
// taking itself, but not the gathering.
class RemoveStatusEffectFactor : public Factor {
public:
    // What it looks for, and how many it takes.
    struct Sought {
        uint32_t condition = 0;  // its kind, 0: the row that the first parameter names
        int parameters = 0;      // that condition's are the row's first ones
        int count = 1;           // a parameter; -1: one
    };
    RemoveStatusEffectFactor(Arena& arena, Data::Factor data, Sought sought) : Factor(arena, data), sought(sought) {}

    void Setup() override {
        Factor::Setup();
        // Settles what to look for before any `Activate`. Either the row names a condition, or one
        // is built from the row's first parameters: with `Sought{Kind::FactorCategory, 1}`
        // parameter 0 goes to the condition and parameter 1 is the count.
        if (!sought.condition) {
            removeCondition = ConditionAt(0);
            return;
        }
        std::vector<int64_t> parameters;
        for (int i = 0; i < sought.parameters; ++i) parameters.push_back(data.GetInt64Parameter(i));
        removeCondition = arena.New<Condition>(sought.condition, std::move(parameters));
    }
    bool IsTriggerTypeMatched(FactorTriggerType trigger) const override { return trigger == FactorTriggerType::AfterHitOnSkill; }
    std::vector<Character*> AdjustTargetList(std::vector<Character*> list) override { return targets.Adjust(list); }
    void CreateEffectOnActionMissed(Character& self, Character& target) override {
        AddCommandEffect<EffectRemoveStatusEffect>(&self, &target)->isNoEffect = true;
    }

    bool Activate(Character& self, Character& target) override {
        CreateComplexCommandEffect();
        auto* record = AddCommandEffect<EffectRemoveStatusEffect>(&self, &target);
        // The record is already added by now, so a target without hp still gets one, marked as
        // having no effect. The parent factor is not told in this case.
        if (target.status->hp <= 0) {
            record->isNoEffect = true;
            return false;
        }
        Effects candidates;
        // Gathered into a list of their own, so that ending effects later does not disturb this
        // walk.
        for (StatusEffect* effect : target.status->statusEffects())
            if (effect->enabled && effect->isRemovable && targets.Reaches(*effect) && effect->IsMatch(removeCondition))
                candidates.push_back(effect);
        const int32_t count = GetRemoveCountMax(self, target);
        // The order matters only when some must be left out. Otherwise there is no sorting, and in
        // the base class no random number is drawn.
        if (count != Infinity && count < int32_t(candidates.size())) {
            Sort(candidates, self, target);
            // Drops from the front: of 5 candidates with a count of 2, the first 3 go and the last
            // 2 remain.
            Cut(candidates, count);
        }
        // The factor is used for one target after another, so what was protected on the last one
        // must be forgotten before `RemoveEffects` sets this again.
        isProtected = false;
        const int32_t removed = RemoveEffects(candidates, count, self, target);
        // To the parent a removal that was warded off counts as done, although this method then
        // returns false if nothing else came off.
        NotifyParentFactor(removed > 0 || isProtected);
        if (removed == 0) {
            record->isNoEffect = true;
            return false;
        }
        if (currentAction) currentAction->OnAffected(target);
        return true;
    }

protected:
    // Parameter 0 may be a real count, so it is a negative number that stands for always one.
    virtual int32_t GetRemoveCountMax(Character&, Character&) { return sought.count < 0 ? 1 : data.GetIntParameter(sought.count); }
    virtual void Sort(Effects& candidates, Character& self, Character& target) {
        ListUtility::ShuffleByMtRandom(candidates, *GetRandom(&self, &target));
    }
    // The candidates are already cut to the count, and a protected one is not made up for: with a
    // count of 2 and one of them kept, just one is removed.
    virtual int32_t RemoveEffects(const Effects& candidates, int32_t, Character& self, Character& target) {
        int32_t removed = 0;
        for (StatusEffect* effect : candidates) {
            if (Protect(*effect, self, target)) continue;
            effect->End(currentEffectContainer);
            ++removed;
        }
        EndProtection(target, currentAction);
        return removed;
    }
    bool Protect(StatusEffect& effect, Character& self, Character& target) {
        const bool isKept = IsProtected(effect, target, currentAction, &self);
        isProtected |= isKept;
        return isKept;
    }

private:
    const Sought sought;
    Condition* removeCondition = nullptr;
    MorvaTargets targets;
    bool isProtected = false;
};

// As many as a statistic allows. Who protects some lowers their number, whichever they are.
class RemoveStatusEffectByStatisticsValueFactor : public RemoveStatusEffectFactor {
public:
    RemoveStatusEffectByStatisticsValueFactor(Arena& arena, Data::Factor data) : RemoveStatusEffectFactor(arena, data, Sought{}) {}
    Growth growth() const override { return {GrowthSource::SingleStatistics, 1, 5}; }

protected:
    int32_t GetRemoveCountMax(Character& self, Character& target) override { return GrowValue(growth(), &self, &target, currentAction); }
    void Sort(Effects& candidates, Character&, Character&) override {
        // Ascending, so that the cut keeps those with the greatest `continuationTurn`: 3, 1, 2
        // becomes 1, 2, 3, and a count of 2 leaves 2 and 3. Equal ones keep their order.
        std::stable_sort(candidates.begin(), candidates.end(),
                         [](auto* a, auto* b) { return a->continuationTurn() < b->continuationTurn(); });
    }
    int32_t RemoveEffects(const Effects& candidates, int32_t count, Character& self, Character& target) override {
        int32_t total = 0;
        // Each pass stands for one removal and asks about the candidates until one is protected. A
        // warded-off pass uses up one of the count without ending anything. With a count of 3 and
        // one such pass, two effects are ended below.
        for (int32_t i = 0; i < count; ++i) {
            if (std::none_of(candidates.begin(), candidates.end(), [&](StatusEffect* effect) { return Protect(*effect, self, target); }))
                continue;
            // Inside the loop, so that the protectors hear of this take before the next pass asks
            // them again.
            EndProtection(target, currentAction);
            ++total;
        }
        // Protection is not asked for again: what is left of the count is taken from the front of
        // the list, even if that effect was the one protected above.
        for (StatusEffect* effect : candidates) {
            if (total >= count) break;
            // Ending one effect may have put out another. That one is passed over and does not
            // count.
            if (!effect->enabled) continue;
            effect->End(currentEffectContainer);
            ++total;
        }
        // Includes the takes that were warded off, so `Activate` sees a number above 0 even if
        // these were all.
        return total;
    }
};

// At every turn's end.
class StatusEffectContinuousRemoveStatusEffect : public StatusEffect {
public:
    using StatusEffect::StatusEffect;
    // Nothing is removed when the effect is placed; the first time is the end of a turn.
    void BeginInternal() override {}
    void OnTurnEnd() override {
        if (!enabled || !character->isOnField) return;
        // No action is going on at this time, so the effects go to the state command, and the
        // protectors are asked with a null action and the bearer as remover.
        IEffectContainer& container = *model().stateCommand();
        // Made before anything is known of the outcome, so a turn without a removal leaves a
        // record too. The last line of the method marks it.
        auto* record = model().NewEffect<EffectRemoveStatusEffect>(container, character, character);
        Effects candidates;
        for (StatusEffect* effect : character->status->statusEffects())
            if (effect->enabled && effect->isRemovable && effect->Targets(character) && effect->IsMatch(sourceFactor->condition))
                candidates.push_back(effect);
        const int32_t count = sourceFactor->data.GetIntParameter(Count);
        if (count != Infinity && count < int32_t(candidates.size())) {
            ListUtility::ShuffleByMtRandom(candidates, character->random());
            Cut(candidates, count);
        }
        bool isRemoved = false;
        for (StatusEffect* effect : candidates) {
            // One that is kept is not replaced by another candidate, since the rest were already
            // cut away.
            if (IsProtected(*effect, *character, nullptr, character)) continue;
            effect->End(&container);
            isRemoved = true;
        }
        EndProtection(*character, nullptr);
        record->isNoEffect = !isRemoved;
    }

private:
    enum { Count = 1 };
};

// --- How long they last

class ModifyStatusEffectDurationTurnFactor : public Factor {
public:
    ModifyStatusEffectDurationTurnFactor(Arena& arena, Data::Factor data, int sign) : Factor(arena, data), sign(sign) {}
    bool IsTriggerTypeMatched(FactorTriggerType trigger) const override { return trigger == FactorTriggerType::AfterHitOnSkill; }
    std::vector<Character*> AdjustTargetList(std::vector<Character*> list) override { return targets.Adjust(list); }
    bool Activate(Character& self, Character& target) override {
        auto* record = AddCommandEffect<EffectModifyStatusEffectDurationTurn>(&self, &target);
        Condition* condition = ConditionAt(0);
        // Two turns with a sign of -1 give -2. Set before the checks, so that a record without
        // effect carries the difference as well.
        record->difference = GetCount(data, Turns) * sign;
        if (target.status->hp <= 0 || !condition || record->difference == 0) {
            record->isNoEffect = true;
            return false;
        }
        const bool isForced = data.GetBoolParameter(IsForced);
        // Walks a copy, because an effect that is shortened may run out and leave the bearer's
        // list on the way.
        for (StatusEffect* effect : Effects(target.status->statusEffects())) {
            if (!effect->enabled || !targets.Reaches(*effect) || !effect->IsMatch(condition) || !effect->IsDurationTurnModifiable(isForced))
                continue;
            // Noted before the change, which may already end the effect.
            if (effect->twin) record->modified.push_back(effect->twin);
            effect->ModifyDurationTurnWithCheckExpiration(record->difference);
        }
        // True once the checks above are passed, even if no effect matched. Which ones were
        // changed is told by the twins in the record.
        return true;
    }

private:
    MorvaTargets targets;
    enum { Turns = 1, IsForced };
    const int sign;
};

// Of every effect that its bearer gets from now on, or places.
template <auto list>
struct StatusEffectModifyDurationTurn : Lending<IDurationTurnModifier, list> {
    using Lending<IDurationTurnModifier, list>::Lending;
    bool isForced() const override { return this->row().GetBoolParameter(IsForced); }
    // The modifier changes nothing itself but answers with a number of turns for the effect in
    // question. A 0 leaves that effect as it is.
    int32_t GetDurationTurnDifference(StatusEffect& effect) override {
        return effect.IsMatch(this->sourceFactor->condition) ? GetCount(this->row(), Turns) : 0;
    }
    // 2 and 3 are taken by `Lasting`, for this effect's own duration and unremovability.
    enum { Turns = 1, IsForced = 4 };
};
using ModifiesOnTaken = StatusEffectModifyDurationTurn<&StatusEffectContainer::statusEffectDurationTurnOnTakenModifiers>;
using ModifiesOnCaused = StatusEffectModifyDurationTurn<&StatusEffectContainer::statusEffectDurationTurnOnCausedModifiers>;

using Category = FACTORCATEGORY;
using P = StatusEffectFactor::Places;
using Kind = BATTLECONDITIONCATEGORY;
using Sought = RemoveStatusEffectFactor::Sought;
template <Sought sought>
constexpr FactorMaker Removes = Makes<RemoveStatusEffectFactor, sought>;
// Shared by the effects that stay on their bearer. Their condition is parameter 0, which is why
// their own parameters begin at 1.
constexpr P Lasting{.turnDuration = 2, .unremovability = 3, .condition = 0};
// A condition without parameters, as for `RemoveAvoidance`, leaves parameter 0 free for the count.
// `CureBadCondition` gives ten parameters to its condition and has no count, so it takes one
// effect. Extending and contracting are one class with opposite signs.
const FactorCategories removals{
    {Category::RemoveStatusEffect, Removes<Sought{}>, " i"},
    {Category::RemoveStatusEffectByType, Removes<Sought{Kind::StatusEffectType, 1}>, " i"},
    {Category::RemoveStatusEffectByFactorCategory, Removes<Sought{Kind::FactorCategory, 1}>, " i"},
    {Category::RemoveStatusEffectByStatisticsValue, Makes<RemoveStatusEffectByStatisticsValueFactor>, "     iiii"},
    {Category::RemoveAvoidance, Removes<Sought{Kind::Avoidance, 0, 0}>, "i"},
    {Category::CureBadCondition, Removes<Sought{Kind::BadCondition, 10, -1}>},
    {Category::Unmark, Removes<Sought{Kind::Marked, 1}>, " i"},
    {Category::ContinuousRemoveStatusEffect, Places<StatusEffectContinuousRemoveStatusEffect, Lasting>, " i"},
    {Category::ExtendStatusEffect, Makes<ModifyStatusEffectDurationTurnFactor, 1>, " i"},
    {Category::ContractStatusEffect, Makes<ModifyStatusEffectDurationTurnFactor, -1>, " i"},
    {Category::ExtendStatusEffectDurationTurnOnTaken, Places<ModifiesOnTaken, Lasting>, " i"},
    {Category::ExtendStatusEffectDurationTurnOnCaused, Places<ModifiesOnCaused, Lasting>, " i"},
};

}  // namespace
}  // namespace Orvane::Battle
