// What a symbol adds to the unit that wears it.
#pragma once

#include "core/Record.h"
#include "data/Enumerations.h"

namespace Orvane {
struct NwoSymbolOptionBonus;
struct NwoSymbolLimitedAbility;
struct SYMBOLGROWTH;
template <class Row>
struct GrowthRows;
}  // namespace Orvane

namespace Orvane::Data {

struct SymbolStatusValue {
    int32_t value = 0;
    int32_t optionBonus = 0;
    int32_t antBonus = 0;    // counts in the player-versus-player courses
    int32_t morvaBonus = 0;  // counts against Morva

    int32_t totalValue() const { return value + optionBonus; }
};

// A bonus that a symbol was made with: a fixed amount, or a share of the symbol's own value.
struct SymbolOptionBonus {
    uint32_t uid = 0;  // 0: an empty slot
    StatusType status = StatusType::None;
    bool isFixed = false;
    int32_t value = 0;

    SymbolOptionBonus() = default;
    SymbolOptionBonus(uint32_t uid, int32_t value, bool isFixed);
    explicit SymbolOptionBonus(const NwoSymbolOptionBonus& bonus);

    bool IsValid() const { return uid != 0; }
    bool IsFixed() const;
    bool IsPercentage() const;  // in its text
    int32_t GetAppendValue() const;
    float GetAppendRate() const { return float(value) / 100.0f; }
    std::string ToStr() const;
};

struct SymbolLimitedAbility {
    uint32_t defaultFacterId = 0;  // outside its period
    uint32_t limitedFacterId = 0;  // takes its place in the period; 0: none
    int64_t beginDate = 0;
    int64_t endDate = 0;

    SymbolLimitedAbility() = default;
    explicit SymbolLimitedAbility(const NwoSymbolLimitedAbility& ability);
};

struct SymbolStatus {
    SymbolStatusValue hp, attack, defense, agility, elementGainValue, criticalRate, badConditionResistanceRate;
    bool hasAntBonus = false;
    bool hasMorvaBonus = false;

    void CalculateByLevel(const GrowthRows<SYMBOLGROWTH>& rows);
    void CalculateBonusValue(std::span<const SymbolOptionBonus> bonuses);

    SymbolStatusValue GetStatusValue(StatusType type) const;  // zeros for one that symbols never raise
    int32_t GetTotalValue(StatusType type) const { return GetStatusValue(type).totalValue(); }
    int32_t GetTotalValueWithAntBonus(StatusType type) const { return GetTotalValue(type) + GetStatusValue(type).antBonus; }
    int32_t GetTotalValueWithMorvaBonus(StatusType type) const { return GetTotalValue(type) + GetStatusValue(type).morvaBonus; }
};

}  // namespace Orvane::Data
