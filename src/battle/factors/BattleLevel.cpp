// What concerns the battle as a whole, and abilities whose work is done outside it.
#include "battle/Model.h"
#include "battle/Progress.h"
#include "battle/actions/Action.h"
#include "battle/actors/Team.h"
#include "battle/factors/Placing.h"

namespace Orvane::Battle {
namespace {

class EscapeFactor : public Factor {
public:
    using Factor::Factor;
    bool IsTriggerTypeMatched(FactorTriggerType trigger) const override { return trigger == FactorTriggerType::AfterHitOnSkill; }
    // Takes the target out without any damage being dealt: its hit points are set to zero and it
    // is registered as dead before it escapes. There may be no current action, and then none is
    // told.
    bool Activate(Character& self, Character& target) override {
        target.status->hp = 0;
        currentCommand().RegisterDead(&target);
        target.Escape();
        AddCommandEffect<EffectEscape>(&self, &target);
        if (currentAction) currentAction->OnAffected(target);
        return true;
    }
};

// One class for raising and lowering; the table's flag decides the sign.
class ModifyReverseRushLevelFactor : public Factor {
public:
    ModifyReverseRushLevelFactor(Arena& arena, Data::Factor data, bool isBoost) : Factor(arena, data), isBoost(isBoost) {}
    bool IsTriggerTypeMatched(FactorTriggerType trigger) const override { return trigger == FactorTriggerType::AfterHitOnSkill; }
    bool Activate(Character& self, Character& target) override {
        // The effect is added before anything is checked, so that a try without result is still
        // reported, marked as having no effect.
        auto* effect = AddCommandEffect<EffectModifyReverseRushLevel>(&self, &target);
        // A count of 2 becomes +2 for a boost and -2 for a reduction.
        effect->difference = isBoost ? GetCount(data, 0) : -GetCount(data, 0);
        if (target.team.IsAllHpEmptyOnField() || target.team.reverseRushes.isEmpty || effect->difference == 0) {
            effect->isNoEffect = true;
            return false;
        }
        target.team.reverseRushes.ModifyLevel(effect->difference);
        // Set only when the level was really modified; the cases that return above leave it
        // untouched.
        effect->directionTargets = GetDirectionTargets(target, isBoost);
        return true;
    }

private:
    const bool isBoost;
};

class ExtendDeadlineTurnFactor : public Factor {
public:
    using Factor::Factor;
    bool IsTriggerTypeMatched(FactorTriggerType trigger) const override { return trigger == FactorTriggerType::EnterToBattle; }
    // The deadline belongs to the whole battle, so the target matters only for the effect. The
    // parameter is passed on unchecked, whatever its sign.
    bool Activate(Character& self, Character& target) override {
        auto* effect = AddCommandEffect<EffectModifyDeadlineTurn>(&self, &target);
        effect->difference = data.GetIntParameter(0);
        self.model.progress->ModifyDeadlineTurn(effect->difference);
        return true;
    }
};

// The server settles what they promise; descriptions show their numbers.
class RewardFactor : public Factor {
public:
    // Decides which of the two text methods answers; the other one gives nothing, and Never
    // silences both.
    enum class Grows { Never, WithSymbol, WithCharacter };
    RewardFactor(Arena& arena, Data::Factor data, Grows grows, int32_t unit = 1) : Factor(arena, data), grows(grows), unit(unit) {}
    // Nothing happens in the battle itself, so it never counts as activated.
    bool Activate(Character&, Character&) override { return false; }
    // Level 1 shows the initial number alone. With 10 and 5 per level, level 3 shows 10 + 5 * 2 =
    // 20.
    std::optional<std::string> GetInnerCalculationParameterText(int, int symbolLevel) const override {
        if (grows != Grows::WithSymbol) return std::nullopt;
        return std::to_string(GetCount(data, Initial) + GetCount(data, PerLevel) * (symbolLevel - 1));
    }
    // With 100, 20 per potential and 5 per bonus level, potential 3 and bonus level 2 make 170,
    // shown as 17 for a unit of 10. The sum is divided as a whole, and the unit must not be zero.
    std::optional<std::string> GetCharacterParameterText(int potential, int destinyBonusLevel) const override {
        if (grows != Grows::WithCharacter) return std::nullopt;
        return std::to_string(
            (GetCount(data, Initial) + potential * GetCount(data, PerPotential) + destinyBonusLevel * GetCount(data, PerDestinyBonus)) /
            unit);
    }

private:
    // PerLevel and PerPotential share index 1, since a factor grows in one way only.
    // PerDestinyBonus follows at 2.
    enum { Initial, PerLevel = 1, PerPotential = 1, PerDestinyBonus };
    const Grows grows;
    const int32_t unit;
};

using Category = FACTORCATEGORY;
using Grows = RewardFactor::Grows;
// The values after the class are handed to its constructor. RodCoinGainRateBoost alone gives a
// unit, so its sum is divided by 10 for display.
const FactorCategories battleLevel{
    {Category::Escape, Makes<EscapeFactor>},
    {Category::ReverseRushLevelBoost, Makes<ModifyReverseRushLevelFactor, true>, "i"},
    {Category::ReverseRushLevelReduction, Makes<ModifyReverseRushLevelFactor, false>, "i"},
    {Category::ExtendDeadlineTurn, Makes<ExtendDeadlineTurnFactor>, "i"},
    {Category::ExpGainRateBoost, Makes<RewardFactor, Grows::Never>, "%i"},
    {Category::BondGainRateBoost, Makes<RewardFactor, Grows::Never>, "%"},
    {Category::AntCoinGainRateBoost, Makes<RewardFactor, Grows::WithSymbol>, "iii"},
    {Category::RaidScoreGainRateBoost, Makes<RewardFactor, Grows::WithSymbol>, "iii"},
    {Category::EventQuestItemDropValueBoost, Makes<RewardFactor, Grows::WithCharacter>, "iii"},
    {Category::RodCoinGainRateBoost, Makes<RewardFactor, Grows::WithCharacter, 10>, "%%%"},
    {Category::DownloadInformation, Makes<RewardFactor, Grows::Never>},
};

}  // namespace
}  // namespace Orvane::Battle
