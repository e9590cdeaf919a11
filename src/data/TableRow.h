// Small values that name a row of a master table and read it each time, so that they outlive its reload.
//
//     Factor factor(uid);
//     factor->statusEffect                          // a column; 0 when there is no such row
//     factor.GetFloatParameter(AttackFactor::Power)
#pragma once

#include "tables/Accessor.h"

namespace Orvane::Data {

template <const auto& Table>
class TableRow {
public:
    explicit TableRow(uint32_t uid = 0) : uid(uid) {}

    bool IsValid() const { return uid != 0; }  // whether it names one, not whether the table has it
    const auto* operator->() const { return &RowOrEmpty(Table, uid); }
    auto operator<=>(const TableRow&) const = default;

    uint32_t uid;
};

// Rows with numbered parameters, whose meaning their category decides. An index is a plain number or a
// member of the category's own enumeration.
template <const auto& Table>
class ParameterRow : public TableRow<Table> {
public:
    using TableRow<Table>::TableRow;

    template <class Index>
    int64_t GetInt64Parameter(Index index) const {
        const auto* row = Table.Find(this->uid);
        return row ? row->parameters.at(size_t(int32_t(index))) : 0;
    }
    template <class Index>
    int32_t GetIntParameter(Index index) const {
        return int32_t(GetInt64Parameter(index));
    }
    template <class Index>
    uint32_t GetUint32Parameter(Index index) const {
        return uint32_t(GetInt64Parameter(index));
    }
    template <class Index>
    float GetFloatParameter(Index index) const {  // stored in thousandths
        return float(GetInt64Parameter(index)) / 1000.0f;
    }
    template <class Index>
    bool GetBoolParameter(Index index) const {
        return GetInt64Parameter(index) == 1;
    }
    template <class Index>
    std::string GetParameterAsPercentageString(Index index) const {
        return std::to_string(GetIntParameter(index) / 10);
    }
};

}  // namespace Orvane::Data
