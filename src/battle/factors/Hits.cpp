// How many hits a skill has, and whom further ones strike.
#include "battle/Model.h"
#include "battle/actions/Action.h"
#include "battle/factors/Placing.h"
#include "battle/skills/TargetUtility.h"
#include "core/ListUtility.h"

namespace Orvane::Battle {
namespace {

using Category = FACTORCATEGORY;

// The kind decides which places of the data are read and which way the condition works. Fixed has
// no case of its own in the switches below but falls under default.
enum class MoreHits { Fixed, AtRandom, ByStatusEffect, ByStatusValue, ByStatusValueRate };

class AppendNumberOfHitsFactor
    : public SkillLending<IAppendableNumberOfHits, &ActionParameterCalculatorContainer::appendNumberOfHitsCalculators> {
public:
    AppendNumberOfHitsFactor(Arena& arena, Data::Factor data, MoreHits kind) : SkillLending(arena, data), kind(kind) {}
    int32_t CalculateAppendNumberOfHits(Action* action, Character* target) override {
        Character& publisher = action->publisher;
        // The fixed one works where its condition holds, the others where it does not.
        if (targetCondition && targetCondition->IsTargetMatched(&publisher, target, action) != (kind == MoreHits::Fixed)) return 0;
        switch (kind) {
            // One is added so that the highest number can come up too: with 1 and 3 the outcome is
            // 1, 2 or 3.
            case MoreHits::AtRandom: return publisher.random().Range(GetCount(data, Number), GetCount(data, Most) + 1);
            case MoreHits::ByStatusEffect:
                // Counts on the one who acts, not on the target, up to a ceiling: five matching
                // effects with a most of 3 give 3.
                return std::min(publisher.status->CountStatusEffectMatchedCondition(ConditionAt(Counted)), GetCount(data, Most));
            case MoreHits::ByStatusValue:
                // The growth may give a negative number, which takes hits away, so the clamp works
                // on both sides.
                return MathUtility::Clamp(GrowValue({GrowthSource::OwnStatusValue, Type, LowerLimit}, &publisher, &publisher, action),
                                          -MostHits, MostHits);
            case MoreHits::ByStatusValueRate:
                return StepByRate(ConditionUtility::GetStatusValueRateByType(publisher, StatusType(data.GetIntParameter(Type)), action));
            default: return GetCount(data, Number);
        }
    }
    // A ceiling for the number of hits, found without asking the condition or rolling. By rate the
    // larger end is taken, because the number may also fall as the rate rises.
    int32_t EstimateMaxAppendNumberOfHits(Action*) override {
        switch (kind) {
            case MoreHits::AtRandom:
            case MoreHits::ByStatusEffect: return GetCount(data, Most);
            case MoreHits::ByStatusValue: return GetCount(data, AtUpperLimit);
            case MoreHits::ByStatusValueRate: return std::max(GetCount(data, AtLowerLimit), GetCount(data, AtUpperLimit));
            default: return GetCount(data, Number);
        }
    }

private:
    // The three enums lay different meanings on the same places: place 0 is a number, a condition
    // or a status type, depending on the kind.
    enum { Number = 0, Most = 1 };   // of a fixed number, or one at random
    enum { Counted = 0 };            // of one by status effects, then the most
    enum { Type, LowerLimit, AtLowerLimit, UpperLimit, AtUpperLimit };
    const MoreHits kind;

    // The numbers between the two share the rates between the limits in equal bands.
    int32_t StepByRate(float rate) const {
        // The limits are stored in thousandths: 200 means a rate of 0.2.
        const float lowerLimit = float(data.GetIntParameter(LowerLimit)) * 0.001f,
                    upperLimit = float(data.GetIntParameter(UpperLimit)) * 0.001f;
        const int32_t lower = GetCount(data, AtLowerLimit), upper = GetCount(data, AtUpperLimit), distance = std::abs(lower - upper);
        // The lower number holds below its limit, the upper one from its limit on. If the two are
        // equal or neighbours there is nothing between them, so the lower one holds up to the
        // upper limit; this also keeps the division below from a zero divisor.
        if (rate < lowerLimit) return lower;
        if (rate >= upperLimit) return upper;
        if (distance < 2) return lower;
        // With 1 hit below 0.2 and 4 from 0.8, the distance is 3 and a step is 0.3: rates from 0.2
        // give 2, from 0.5 give 3. With 4 falling to 1 the same bands give 3, then 2.
        const float step = (upperLimit - lowerLimit) / float(distance - 1);
        // The band stops at distance - 2, so that rounding close to the upper limit cannot reach
        // the upper number early.
        int32_t band = 0;
        while (band < distance - 2 && rate >= lowerLimit + step * float(band + 1)) ++band;
        return lower <= upper ? lower + band + 1 : lower - band - 1;
    }
};

// Strikes on, volley after volley, against others: as long as it kills, or as its element is strong.
class RepeatAttackFactor : public Factor {
public:
    RepeatAttackFactor(Arena& arena, Data::Factor data, bool isOnKill) : Factor(arena, data), isOnKill(isOnKill) {}
    const bool isOnKill;  // else on a strong element
    // Does nothing when activated; the factor works through the action target it creates.
    bool Activate(Character&, Character&) override { return false; }
    ActionTarget* CreateActionTarget(Action& action) override;
    // On a kill the target's hp must have reached zero, so this has to be asked after the hit has
    // landed.
    bool CanRepeat(const Character& owner, const Character& target, Action& action) const {
        return isOnKill ? target.status->hp < 1 : owner.GetAttackEffectivityAgainst(target, &action) == AttackEffectivity::Weak;
    }
};

class RepeatAttackActionTarget : public ActionTarget {
public:
    RepeatAttackActionTarget(Action& action, RepeatAttackFactor& factor) : ActionTarget(action), factor(factor) {}

    // Plans all volleys in advance, as if each would lead to the next. OnHit later cuts the plan
    // short where the chain breaks.
    void CreateTargetListByHit() override {
        // A copy, since struck targets are erased from it below.
        Targets candidates = opposingTeam().survivorsOnField;
        std::erase_if(candidates, [](const Character* candidate) { return TargetUtility::IsDownedMorvaSubPart(*candidate); });
        // At least 1, because the hit index is divided by it.
        volley = std::max<int32_t>(action.skill->currentData()->numberOfHits, 1);
        int32_t hits = EstimateNumberOfHits();
        // On a kill each volley needs a new opponent. With 2 hits a volley and 3 repeats, 8 hits
        // are estimated, but against 3 opponents 6 remain.
        if (factor.isOnKill) hits = std::min(hits, volley * int32_t(candidates.size()));
        grid.Resize(std::max(hits, 0), 1);
        hitTargets.emplace();
        const Targets* first = GetTargetListByType(TargetType::EnemySingle);
        Character* target = first && !first->empty() ? first->front() : mainTarget;
        for (int hit = 0; hit < grid.numberOfHits; ++hit) {
            // The first volley keeps the chosen target, later ones draw at random. On a kill the
            // target is then erased, so it cannot be drawn twice; on a strong element the same one
            // may come up again.
            if (hit > 0 && hit % volley == 0) target = TargetUtility::SelectSingleAtRandom(candidates, action.random());
            if (hit % volley == 0 && factor.isOnKill) std::erase(candidates, target);
            grid.At(hit, 0) = target;
            // The grid holds one entry for each hit, hitTargets each character once and no null.
            if (target && !ListUtility::Contains(*hitTargets, target)) hitTargets->push_back(target);
        }
        if (mainTarget) mainTarget->OnSingleTargeted(action);
    }

    void OnHit(int hitIndex) override {
        // The chain is judged at the end of a volley, and not after the very last hit. With
        // volleys of 2 and 6 hits that is after indices 1 and 3.
        if (hitIndex == grid.numberOfHits - 1 || (hitIndex + 1) % volley != 0) return;
        // The first volley is judged by the main target, later ones by whoever the grid holds.
        Character* struck = hitIndex < volley ? mainTarget : grid.At(hitIndex, 0);
        if (struck && factor.CanRepeat(action.publisher, *struck, action)) {
            auto* effect = action.model.arena.New<EffectDecorateDamageDirection>();
            effect->Set(&action.publisher, struck);
            effect->decorationType = EffectDecorateDamageDirection::DecorationType::RepeatAttack;
            action.command().AddSideEffect(effect);
            return;
        }
        // The chain is broken: the planned hits that remain lose their target, and hitTargets is
        // built again from the hits made so far, so that nobody counts as hit who was not reached.
        for (int hit = hitIndex + 1; hit < grid.numberOfHits; ++hit) grid.At(hit, 0) = nullptr;
        hitTargets->clear();
        for (int hit = 0; hit <= hitIndex; ++hit)
            if (!ListUtility::Contains(*hitTargets, grid.At(hit, 0))) hitTargets->push_back(grid.At(hit, 0));
    }

protected:
    // Sets the member as well as the result: whatever type is passed in, the action aims at a
    // single enemy.
    TargetType ModifyTargetType(ActionParameterCalculatorContainer&, TargetType) override { return type = TargetType::EnemySingle; }
    // With 2 hits and 3 repeats this gives 2 * (3 + 1) = 8. If somebody covers the main target
    // there are no repeats and 2 remain. A team scapegoat who is the main target itself does not
    // count as a cover.
    int32_t EstimateNumberOfHits() override {
        const int32_t own = action.skill->currentData()->numberOfHits;
        const bool isCovered = singleScapegoat || (teamScapegoat && teamScapegoat != mainTarget) || HasSingleScapegoat(mainTarget);
        return isCovered ? own : own * (GetCount(factor.data, 0) + 1);
    }
    void CloneTargetListByHit() override {}

private:
    RepeatAttackFactor& factor;
    int32_t volley = 1;  // hits on each
};

// Each action gets a target of its own, since grid and volley change as it runs. The factor is
// held by reference and must outlive it.
ActionTarget* RepeatAttackFactor::CreateActionTarget(Action& action) { return arena.New<RepeatAttackActionTarget>(action, *this); }

const FactorCategories hits{
    {Category::AppendNumberOfHits, Makes<AppendNumberOfHitsFactor, MoreHits::Fixed>, "i"},
    {Category::AppendNumberOfHitsAtRandom, Makes<AppendNumberOfHitsFactor, MoreHits::AtRandom>, "ii"},
    {Category::AppendNumberOfHitsByStatusValue, Makes<AppendNumberOfHitsFactor, MoreHits::ByStatusValue>, " ssii"},
    {Category::AppendNumberOfHitsByStatusValueRate, Makes<AppendNumberOfHitsFactor, MoreHits::ByStatusValueRate>, " ssii"},
    {Category::AppendNumberOfHitsByStatusEffect, Makes<AppendNumberOfHitsFactor, MoreHits::ByStatusEffect>, " i"},
    {Category::RepeatAttakOnKill, Makes<RepeatAttackFactor, true>, "i"},
    {Category::RepeatAttakOnWeak, Makes<RepeatAttackFactor, false>, "i"},
};

}  // namespace
}  // namespace Orvane::Battle
