// Buffs and debuffs of every value, fixed or grown from the battle, and what makes buffs stronger.
#include "battle/effects/Buff.h"
#include "battle/Model.h"
#include "battle/actions/Action.h"
#include "battle/factors/Placing.h"
#include "battle/skills/TargetUtility.h"

namespace Orvane::Battle {
namespace {

// Who is immune to something cannot lose that.
bool IsFixedResistance(bool isGoodEffect, StatusType type, Character& target) {
    constexpr int32_t Immune = 1000;
    if (isGoodEffect) return false;
    // Other debuffs go through: the fixed threshold below concerns the two kinds of resistance
    // alone.
    if (!IsBadConditionResistanceRate(type) && !IsResistanceRate(type)) return false;
    // The comparison uses defaultValue, not a total with temporary changes. At 1000 the debuff is
    // refused, at 999 it may still go on.
    return target.status->values.GetStatusValueIntByType(type)->defaultValue >= Immune;
}

// Decides which half of an appended pair is filled: the integer amount by way of GrowValue, or the
// float rate by way of GrowRate. The other half is set to 0.
enum class Amount { Value, Rate };

// CreateStatusEffect picks the class and the layer of the buff, SetupStatusEffect then fills in
// the amounts for the bearer's parts, and CreateStatusEffectForView repeats the choice of class
// for the copy that is displayed.
class BuffFactor : public StatusEffectFactor {
public:
    // The flag for a static buff follows the one for unremovability.
    BuffFactor(Arena& arena, Data::Factor data, Places places, Amount amount, Growth growth, bool isGoodEffect)
        : StatusEffectFactor(arena, data, places), amount(amount), grown(growth), isGoodEffect(isGoodEffect) {}

    Growth growth() const override { return grown; }
    StatusType statusType() const { return StatusType(data.GetIntParameter(0)); }
    bool IsAttackParameterBuff() const override { return isGoodEffect && statusType() == StatusType::Attack; }
    // An HP buff answers to these two triggers alone and does not ask the base class. Other types
    // keep the base rule.
    bool IsTriggerTypeMatched(FactorTriggerType trigger) const override {
        if (statusType() != StatusType::HP) return StatusEffectFactor::IsTriggerTypeMatched(trigger);
        return trigger == FactorTriggerType::Initialized || trigger == FactorTriggerType::AfterHitOnSkill;
    }
    // The immunity test comes first, so for an immune target the base class is not asked at all.
    bool DetermineSuccess(Character& self, Character& target) override {
        return !IsFixedResistance(isGoodEffect, statusType(), target) && StatusEffectFactor::DetermineSuccess(self, target);
    }
    // Passing 0 brings back the row's own amount, since SetupAppendant takes 0 as not overwritten.
    void OverwriteParamater(int32_t value) override {
        if (grown.source == GrowthSource::None) overwritten = value;  // what follows the battle keeps to it
    }

    StatusEffect* CreateStatusEffect(Character&, Character& target) override {
        // The flag sits right behind unremovability: parameter 4 with the Short places, 9 with
        // Long. It outranks the test for a missing status effect row.
        const StatusValueType layer = data.GetBoolParameter(places.unremovability + 1) ? StatusValueType::Default
                                      : data->statusEffect == 0                        ? StatusValueType::Static
                                                                                       : StatusValueType::None;
        // HP needs classes of its own, and among them the layer decides. The cast gives both
        // branches of the conditional a common pointer type, which two sibling classes lack.
        Buff* buff = statusType() != StatusType::HP   ? arena.New<Buff>(*this, target)
                     : layer != StatusValueType::None ? arena.New<BuffHP>(*this, target)
                                                      : static_cast<Buff*>(arena.New<BuffHPWithDifferentialProcessing>(*this, target));
        // byCharacter starts empty here; the amounts come with SetupStatusEffect.
        buff->appendants = {.type = statusType(), .isGoodEffect = isGoodEffect, .layer = layer, .byCharacter = {}};
        return buff;
    }

    void SetupStatusEffect(StatusEffect& effect, Character& self) override {
        StatusEffectFactor::SetupStatusEffect(effect, self);
        Buff& buff = static_cast<Buff&>(effect);
        // The amounts are rebuilt inside Refresh. Clearing first keeps a repeated setup from
        // leaving entries of an earlier one behind.
        buff.Refresh([&] {
            buff.appendants.byCharacter.clear();
            TargetUtility::ProcessAllMorvaParts(*buff.character, [&](Character& part) { SetupAppendant(buff, part); });
        });
    }

    // This must make the same choice as CreateStatusEffect, by type and then by layer. A new buff
    // class has to be added in both places.
    StatusEffect* CreateStatusEffectForView(StatusEffect& effect) override {
        Buff& buff = static_cast<Buff&>(effect);
        if (statusType() != StatusType::HP) return arena.New<BuffForView<Buff>>(buff);
        if (buff.appendants.layer != StatusValueType::None) return arena.New<BuffForView<BuffHP>>(buff);
        return arena.New<BuffForView<BuffHPWithDifferentialProcessing>>(buff);
    }

private:
    // Works out the amount for one part. The part stands on both sides of the growth, so a grown
    // buff can differ from part to part.
    void SetupAppendant(Buff& buff, Character& target) {
        // The boosters belong to whoever caused the buff, not to its bearer. Without a causer the
        // boost is 0.
        const Registry<IBuffBoostable>* boosters = buff.causer ? &buff.causer->status->effects().buffBoosters : nullptr;
        if (amount == Amount::Value) {
            int32_t value = overwritten ? overwritten : GrowValue(grown, &target, &target, currentAction);
            int32_t boost =
                boosters
                    ? boosters->Sum([&](IBuffBoostable& one) { return one.CalculateBuffBoostValue(statusType(), *this, isGoodEffect); })
                    : 0;
            // Amounts are stored with their sign. A buff of 300 with a boost of 50 gives 350, a
            // debuff of 300 without a boost gives 0 - 300 = -300. The limits at 0 keep a buff from
            // lowering a value and a debuff from raising it.
            buff.SetAppendValue(target, isGoodEffect ? std::max(WrappingAdd(value, boost), 0) : std::min(WrappingSubtract(boost, value), 0),
                                0);
        } else {
            // An overwritten rate comes in thousandths: 250 becomes 0.25.
            float rate = overwritten ? float(overwritten) / 1000.0f : GrowRate(grown, &target, &target, currentAction);
            float boost =
                boosters ? boosters->Sum([&](IBuffBoostable& one) { return one.CalculateBuffBoostRate(statusType(), *this, isGoodEffect); })
                         : 0.0f;
            buff.SetAppendValue(target, 0, isGoodEffect ? std::max(rate + boost, 0.0f) : std::min(boost - rate, 0.0f));
        }
    }

    const Amount amount;
    const Growth grown;
    const bool isGoodEffect;
    // Meant as a magnitude: SetupAppendant adds the minus sign for debuffs itself.
    int32_t overwritten = 0;  // by a Zenbel's ability; 0: not
};

// --- One that follows its bearer's values while it is on

struct DynamicBuff : Buff {
    using Buff::Buff;
    void OnStatusChangedInternal(Action* action) override;
};

// Gives the starting amounts, and Calculate also serves the running buff, which calls it again
// whenever its bearer's status changes.
class DynamicBuffFactor : public StatusEffectFactor {
public:
    DynamicBuffFactor(Arena& arena, Data::Factor data, Places places, Amount amount)
        : StatusEffectFactor(arena, data, places), amount(amount) {}
    Growth growth() const override { return {GrowthSource::OwnStatusValue, 1, 2}; }
    // Stays false even if parameter 0 names the attack, unlike in BuffFactor.
    bool IsAttackParameterBuff() const override { return false; }
    StatusEffect* CreateStatusEffect(Character&, Character& target) override {
        auto* buff = arena.New<DynamicBuff>(*this, target);
        buff->appendants.type = StatusType(data.GetIntParameter(0));
        return buff;
    }
    void SetupStatusEffect(StatusEffect& effect, Character& self) override {
        StatusEffectFactor::SetupStatusEffect(effect, self);
        // A buff that is already on keeps its amounts, because
        // DynamicBuff::OnStatusChangedInternal looks after them from then on.
        if (effect.enabled) return;
        Buff& buff = static_cast<Buff&>(effect);
        buff.appendants.byCharacter.clear();
        TargetUtility::ProcessAllMorvaParts(*buff.character, [&](Character& part) {
            if (buff.Targets(&part)) buff.appendants.Set(part, Calculate(part));
        });
    }
    StatusEffect* CreateStatusEffectForView(StatusEffect& effect) override {
        return arena.New<BuffForView<Buff>>(static_cast<Buff&>(effect));
    }
    // Setup and later updates both come through here with no action, so stored and new amounts are
    // worked out on the same basis and can be compared.
    BuffAppendants::Appendant Calculate(Character& target) {
        if (amount == Amount::Value) return {GrowValue(growth(), &target, &target, nullptr), 0};
        return {0, GrowRate(growth(), &target, &target, nullptr)};
    }

private:
    const Amount amount;
};

// Recalculates the buff part by part. Without an action the changes are reported to the model's
// state command. The cast below requires that the buff was made by a DynamicBuffFactor.
void DynamicBuff::OnStatusChangedInternal(Action* action) {
    Command* command = action ? &action->command() : model().stateCommand();
    TargetUtility::ProcessAllMorvaParts(*character, [&](Character& part) {
        const auto stored = appendants.Of(part), next = static_cast<DynamicBuffFactor*>(sourceFactor)->Calculate(part);
        // An unchanged amount ends the work for this part, so no change is made and no command
        // effect is written for it.
        if ((next.value == stored.value && next.rate - stored.rate == 0) || !Targets(&part)) return;
        Change(part, next);
        // The buff itself has changed by now; what is skipped without a twin or a command is just
        // the report. The return leaves the lambda, so the remaining parts are still handled.
        if (!twin || !command) return;
        auto* effect = model().NewEffect<EffectModifyBuff>(*command, character, &part);
        // The effect refers to the twin, not to this buff, and carries the new totals rather than
        // the difference.
        effect->buff = static_cast<Buff*>(twin);
        effect->value = next.value;
        effect->rate = next.rate;
    });
}

// --- What makes its bearer's buffs stronger

template <Amount amount>
struct StatusEffectBuffBoost : Lending<IBuffBoostable, &StatusEffectContainer::buffBoosters> {
    using Lending::Lending;
    // A booster of rates answers 0 here, and one of values answers 0 below, so fixed amounts and
    // rates are not mixed in the sums of SetupAppendant.
    int32_t CalculateBuffBoostValue(StatusType type, Factor& factor, bool isGoodEffect) override {
        return amount == Amount::Value && Boosts(type, factor, isGoodEffect) ? row().GetIntParameter(Boosting) : 0;
    }
    float CalculateBuffBoostRate(StatusType type, Factor& factor, bool isGoodEffect) override {
        return amount == Amount::Rate && Boosts(type, factor, isGoodEffect) ? row().GetFloatParameter(Boosting) : 0.0f;
    }

private:
    // Debuffs are not boosted. The condition is optional and is tested on the factor that makes
    // the buff, not on a character.
    bool Boosts(StatusType type, Factor& factor, bool isGoodEffect) const {
        return isGoodEffect && int32_t(type) == row().GetIntParameter(Boosted) &&
               (!sourceFactor->condition || factor.IsMatch(sourceFactor->condition));
    }
    enum { Boosted, Boosting };
};

using Category = FACTORCATEGORY;
using P = StatusEffectFactor::Places;
using S = GrowthSource;
// These are parameter positions, not durations. The grown buffs use up more parameters, which
// moves the duration from 2 to 7.
constexpr P Short{.turnDuration = 2, .unremovability = 3}, Long{.turnDuration = 7, .unremovability = 8},
    Dynamic{.turnDuration = 6, .unremovability = 7};
// The boosted type and the boost take positions 0 and 1, so the condition follows at 2.
constexpr P Boost{.turnDuration = 3, .unremovability = 4, .condition = 2};
template <Amount amount, P places, Growth growth, bool isGoodEffect = true>
constexpr FactorMaker Buffs = Makes<BuffFactor, places, amount, growth, isGoodEffect>;

// Fixed, grown, good and bad buffs share one class and differ in template arguments. The places
// must fit the growth: a row read with Short instead of Long would take its duration from a growth
// parameter.
const FactorCategories buffs{
    {Category::BuffFixed, Buffs<Amount::Value, Short, Growth{S::None, 0, 1}>, " s"},
    {Category::BuffRate, Buffs<Amount::Rate, Short, Growth{S::None, 0, 1}>, " %"},
    {Category::DebuffFixed, Buffs<Amount::Value, Short, Growth{S::None, 0, 1}, false>, " s"},
    {Category::DebuffRate, Buffs<Amount::Rate, Short, Growth{S::None, 0, 1}, false>, " %"},
    {Category::BuffFixedByStatisticsValue, Buffs<Amount::Value, Long, Growth{S::OwnStatistics, 1, 3}>, "   iiii"},
    {Category::BuffRateByStatisticsValue, Buffs<Amount::Rate, Long, Growth{S::OwnStatistics, 1, 3}>, "   i%i%"},
    {Category::BuffFixedByStatusEffect, Buffs<Amount::Value, Long, Growth{S::StatusEffects, 1, 3}>, "   ssss"},
    {Category::BuffRateByStatusEffect, Buffs<Amount::Rate, Long, Growth{S::StatusEffects, 1, 3}>, "   i%i%"},
    {Category::BuffFixedByTeamStatus, Buffs<Amount::Value, Long, Growth{S::TeamStatus, 1, 3}>, "   ssss"},
    {Category::BuffRateByTeamStatus, Buffs<Amount::Rate, Long, Growth{S::TeamStatus, 1, 3}>, "   i%i%"},
    {Category::BuffFixedByCharacterData, Buffs<Amount::Value, Long, Growth{S::DestinyBonus, 1, 3}>, "   ssss"},
    {Category::BuffRateByCharacterData, Buffs<Amount::Rate, Long, Growth{S::DestinyBonus, 1, 3}>, "   i%i%"},
    {Category::DynamicBuffFixedByStatusValue, Makes<DynamicBuffFactor, Dynamic, Amount::Value>, "  iiii"},
    {Category::DynamicBuffRateByStatusValue, Makes<DynamicBuffFactor, Dynamic, Amount::Rate>, "  i%i%"},
    {Category::BuffFixedBoost, Places<StatusEffectBuffBoost<Amount::Value>, Boost>, " i"},
    {Category::BuffRateBoost, Places<StatusEffectBuffBoost<Amount::Rate>, Boost>, " %"},
};

}  // namespace
}  // namespace Orvane::Battle
