/*
 * Works out what a symbol adds to its wearer, with `statusRules` tying each status type to its
 * field, its growth columns and its unit. `CalculateByLevel` has to come first:
 * `CalculateBonusValue` takes shares of the values that it stores, so new values call for new
 * bonuses too. The text of a bonus shows its raw value, while the sums use the multiplied one. A
 * status without a rule is skipped or reads as zeros.
 */
#include "data/SymbolStatus.h"

#include "data/Growth.h"
#include "data/MessageManager.h"
#include "data/NumberText.h"
#include "net/records/Unit.h"
#include "tables/Accessor.h"
#include "tables/Symbol.h"

namespace Orvane {
RECORD(Data::SymbolOptionBonus, uid, status, isFixed, value);
RECORD(Data::SymbolLimitedAbility, defaultFacterId, limitedFacterId, beginDate, endDate);
}  // namespace Orvane

namespace Orvane::Data {
namespace {

using Growth = SYMBOLGROWTH;

// Where each status lies, which columns it comes from, and in which units the table counts.
struct StatusRule {
    StatusType type;
    SymbolStatusValue SymbolStatus::* status;
    // Null where symbols have no value of their own; `CalculateByLevel` then stores 0.
    uint16_t Growth::* value;
    uint16_t Growth::* antBonus;
    uint16_t Growth::* morvaBonus;
    // Applies to the columns and, through `GetAppendValue`, to fixed bonuses, so that both can be
    // summed in one unit.
    int32_t multiplier;
};

constexpr StatusRule statusRules[] = {
    {StatusType::HP, &SymbolStatus::hp, &Growth::hp, &Growth::hpAntBonus, &Growth::hpMorvaBonus, 1},
    {StatusType::Attack, &SymbolStatus::attack, &Growth::attack, &Growth::attackAntBonus, &Growth::attackMorvaBonus, 1},
    {StatusType::Defense, &SymbolStatus::defense, &Growth::defense, &Growth::defenseAntBonus, &Growth::defenseMorvaBonus, 1},
    {StatusType::Agility, &SymbolStatus::agility, &Growth::agility, &Growth::agilityAntBonus, &Growth::agilityMorvaBonus, 1},
    {StatusType::CriticalRateBoost, &SymbolStatus::criticalRate, nullptr, &Growth::criticalRateAntBonus, &Growth::criticalRateMorvaBonus,
     10},
    {StatusType::BadConditionResistanceRateBoost, &SymbolStatus::badConditionResistanceRate, nullptr,
     &Growth::badConditionResistanceRateAntBonus, &Growth::badConditionResistanceRateMorvaBonus, 10},
    {StatusType::ElementGainValue, &SymbolStatus::elementGainValue, nullptr, &Growth::elementGainValueAntBonus,
     &Growth::elementGainValueMorvaBonus, 100},
};

const StatusRule* FindRule(StatusType type) {
    auto rule = std::ranges::find(statusRules, type, &StatusRule::type);
    return rule == std::end(statusRules) ? nullptr : &*rule;
}

}  // namespace

// The status is not passed in but read from the table row of `uid`.
SymbolOptionBonus::SymbolOptionBonus(uint32_t uid, int32_t value, bool isFixed)
    : uid(uid), status(StatusType(RowOrEmpty(Accessor::SymbolOptionBonus, uid).statusType)), isFixed(isFixed), value(value) {}

SymbolOptionBonus::SymbolOptionBonus(const NwoSymbolOptionBonus& bonus)
    : SymbolOptionBonus(bonus.option_bonus_id, bonus.value, bonus.is_fixed) {}

// Symbols have no such values of their own, which a share could be taken of.
static bool HasNoOwnValue(StatusType status) {
    return status == StatusType::ElementGainValue || status == StatusType::CriticalRateBoost ||
           status == StatusType::BadConditionResistanceRateBoost;
}

// A share of a value that `CalculateByLevel` leaves at 0 would add nothing, so these statuses
// count as fixed whatever the flag says.
bool SymbolOptionBonus::IsFixed() const { return isFixed || HasNoOwnValue(status); }

// Differs from `!IsFixed()`: a critical rate bonus is added as a fixed amount, yet its text
// carries a percent sign.
bool SymbolOptionBonus::IsPercentage() const { return HasNoOwnValue(status) ? status != StatusType::ElementGainValue : !isFixed; }

// A critical rate bonus of 5 has 5 in its text and adds 5 * 10 = 50.
int32_t SymbolOptionBonus::GetAppendValue() const {
    const StatusRule* rule = FindRule(status);
    return WrappingMultiply(value, rule ? rule->multiplier : 1);
}

std::string SymbolOptionBonus::ToStr() const {
    std::string number = status == StatusType::ElementGainValue ? TenthsText(value) : std::to_string(value);
    return MessageManager::GetMessage(MsgId::UICommonPlus) + number +
           (IsPercentage() ? MessageManager::GetMessage(MsgId::UICommonPercent) : "");
}

SymbolLimitedAbility::SymbolLimitedAbility(const NwoSymbolLimitedAbility& ability)
    : defaultFacterId(uint32_t(ability.factor_id)),
      limitedFacterId(uint32_t(ability.overwrite_factor_id)),
      beginDate(ability.start_date),
      endDate(ability.end_date) {}

void SymbolStatus::CalculateByLevel(const GrowthRows<SYMBOLGROWTH>& rows) {
    for (const StatusRule& rule : statusRules) {
        auto read = [&](uint16_t Growth::* column) { return column ? rule.multiplier * rows.Value(column) : 0; };
        SymbolStatusValue& status = this->*rule.status;
        status.value = read(rule.value);
        status.antBonus = read(rule.antBonus);
        status.morvaBonus = read(rule.morvaBonus);
        // One status with such a bonus is enough to mark the whole symbol.
        hasAntBonus |= status.antBonus > 0;
        hasMorvaBonus |= status.morvaBonus > 0;
    }
}

void SymbolStatus::CalculateBonusValue(std::span<const SymbolOptionBonus> bonuses) {
    // Starting from 0 lets a second call replace the bonuses instead of adding them twice.
    for (const StatusRule& rule : statusRules) (this->*rule.status).optionBonus = 0;
    for (const SymbolOptionBonus& bonus : bonuses) {
        const StatusRule* rule = FindRule(bonus.status);
        // An empty slot ends here: its status is `None`, which has no rule.
        if (!rule) continue;
        SymbolStatusValue& status = this->*rule->status;
        // Each share is cut to a whole number before it is added: 15 percent of 230 is 34.5 and
        // counts as 34, so two such bonuses give 68, not 69.
        status.optionBonus += bonus.IsFixed() ? bonus.GetAppendValue() : Truncate(float(status.value) * bonus.GetAppendRate());
    }
}

SymbolStatusValue SymbolStatus::GetStatusValue(StatusType type) const {
    const StatusRule* rule = FindRule(type);
    return rule ? this->*rule->status : SymbolStatusValue();
}

}  // namespace Orvane::Data
