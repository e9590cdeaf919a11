// What concerns the battle as a whole, and abilities whose work is done outside it.
#include "battle/Model.h"
#include "battle/Progress.h"
#include "battle/actions/Action.h"
#include "battle/actors/Team.h"
#include "battle/factors/Placing.h"
#include "battle/skills/TargetUtility.h"

namespace Orvane::Battle {
namespace {

class EscapeFactor : public Factor {
public:
    using Factor::Factor;
    bool IsTriggerTypeMatched(FactorTriggerType trigger) const override { return trigger == FactorTriggerType::AfterHitOnSkill; }
    bool Activate(Character& self, Character& target) override {
        target.status->hp = 0;
        currentCommand().RegisterDead(&target);
        target.Escape();
        AddCommandEffect<EffectEscape>(&self, &target);
        if (currentAction) currentAction->OnAffected(target);
        return true;
    }
};

class ModifyReverseRushLevelFactor : public Factor {
public:
    using Factor::Factor;
    bool IsTriggerTypeMatched(FactorTriggerType trigger) const override { return trigger == FactorTriggerType::AfterHitOnSkill; }
    bool Activate(Character& self, Character& target) override {
        const bool isBoost = data->category == FACTORCATEGORY::ReverseRushLevelBoost;
        auto* effect = AddCommandEffect<EffectModifyReverseRushLevel>(&self, &target);
        effect->difference = isBoost ? GetCount(data, 0) : -GetCount(data, 0);
        if (target.team.IsAllHpEmptyOnField() || target.team.reverseRushes.isEmpty || effect->difference == 0) {
            effect->isNoEffect = true;
            return false;
        }
        target.team.reverseRushes.ModifyLevel(effect->difference);
        effect->directionTargets = GetDirectionTargets(target, isBoost);
        return true;
    }
};

class ExtendDeadlineTurnFactor : public Factor {
public:
    using Factor::Factor;
    bool IsTriggerTypeMatched(FactorTriggerType trigger) const override { return trigger == FactorTriggerType::EnterToBattle; }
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
    using Factor::Factor;
    bool Activate(Character&, Character&) override { return false; }
    std::optional<std::string> GetInnerCalculationParameterText(int, int symbolLevel) const override {
        const bool growsWithSymbol = data->category == FACTORCATEGORY::AntCoinGainRateBoost || data->category == FACTORCATEGORY::RaidScoreGainRateBoost;
        return growsWithSymbol ? std::optional(std::to_string(GetCount(data, 0) + GetCount(data, 1) * (symbolLevel - 1))) : std::nullopt;
    }
    std::optional<std::string> GetCharacterParameterText(int potential, int destinyBonusLevel) const override {
        int32_t value = GetCount(data, 0) + potential * GetCount(data, 1) + destinyBonusLevel * GetCount(data, 2);
        switch (data->category) {
            case FACTORCATEGORY::EventQuestItemDropValueBoost: return std::to_string(value);
            case FACTORCATEGORY::RodCoinGainRateBoost: return std::to_string(value / 10);
            default: return std::nullopt;
        }
    }
};

using Category = FACTORCATEGORY;
const FactorCategories battleLevel{
    {Category::Escape, Makes<EscapeFactor>},
    {Category::ReverseRushLevelBoost, Makes<ModifyReverseRushLevelFactor>, "i"},
    {Category::ReverseRushLevelReduction, Makes<ModifyReverseRushLevelFactor>, "i"},
    {Category::ExtendDeadlineTurn, Makes<ExtendDeadlineTurnFactor>, "i"},
    {Category::ExpGainRateBoost, Makes<RewardFactor>, "%i"},
    {Category::BondGainRateBoost, Makes<RewardFactor>, "%"},
    {Category::AntCoinGainRateBoost, Makes<RewardFactor>, "iii"},
    {Category::RaidScoreGainRateBoost, Makes<RewardFactor>, "iii"},
    {Category::EventQuestItemDropValueBoost, Makes<RewardFactor>, "iii"},
    {Category::RodCoinGainRateBoost, Makes<RewardFactor>, "%%%"},
    {Category::DownloadInformation, Makes<RewardFactor>},
};

}  // namespace
}  // namespace Orvane::Battle
