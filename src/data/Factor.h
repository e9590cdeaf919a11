// One effect of a skill, symbol, unit or bonus, as its row describes it. The battle makes its own object
// of each.
#pragma once

#include "data/BattleEnumerations.h"
#include "data/TableRow.h"
#include "tables/Factor.h"

namespace Orvane::Data {

class Factor : public ParameterRow<Accessor::Factor> {
public:
    using ParameterRow::ParameterRow;

    TargetType targetType() const { return TargetType((*this)->target); }
    std::string messageOnBegin() const;

    uint32_t GetActivationCountLimit(Period period) const { return GetActivationCountLimit(ToIndex(period)); }
    uint32_t GetActivationCountLimit(int index) const { return (*this)->activationCountLimits.at(size_t(index)); }

    // When the row names triggers of its own, those of its category do not count.
    FactorTriggerType GetOverwriteTriggerType(int index) const {
        return FactorTriggerType((*this)->overwriteTriggerType.at(size_t(index)));
    }
    bool HasOverwriteTriggerType() const;
};

class BattleCondition : public ParameterRow<Accessor::BattleCondition> {
public:
    using ParameterRow::ParameterRow;

    ComparisonTarget comparisonTargetType() const { return ComparisonTarget((*this)->comparisonTarget); }
    bool isOrCondition() const { return (*this)->isOrCondition == 1; }
    bool isNotCondition() const { return (*this)->isNotCondition == 1; }
};

}  // namespace Orvane::Data
