// Growth tables have rows at some levels only; what lies between is interpolated. A unit's rows follow
// each other from its `growthId` and share a `patternID`.
#pragma once

#include "core/MathUtility.h"
#include "tables/Table.h"

namespace Orvane {

// The rows around a level. They are good until the table loads again.
template <class Row>
struct GrowthRows {
    const Row* from = nullptr;  // the last one at or below the level
    const Row* to = nullptr;    // the first above it; at the end of the rows, `from` once more
    float rate = 0;             // how far between them

    explicit operator bool() const { return from != nullptr; }

    template <class Number>
    int32_t Value(Number Row::* column) const {
        const int32_t value = int32_t(from->*column), next = int32_t(to->*column);
        return value == next ? value : MathUtility::Lerp(value, next, rate);  // most columns of a symbol stay 0
    }

    // The experience at which the level is reached, when the need rises steadily from row to row.
    int32_t TotalExp(int32_t level) const {
        if (!from) return 0;
        if (from->level == to->level) return int32_t(from->totalExp);
        int32_t steps = level - from->level;
        int32_t need = int32_t(from->requiredExp);
        int32_t rise = WrappingMultiply(WrappingSubtract(int32_t(to->requiredExp), need), steps) / (to->level - from->level);
        int32_t twice = WrappingSubtract(WrappingMultiply(steps, WrappingAdd(rise, WrappingMultiply(2, need))), rise);
        return WrappingAdd(int32_t(from->totalExp), twice / 2);
    }
};

enum class GrowthPattern { Own, WholeTable };

// Nothing when the level lies below the first row. The table's row 0 only ever marks a start.
template <class Table, class Row>
GrowthRows<Row> FindGrowth(const Table& table, const Row* first, int32_t level, GrowthPattern pattern = GrowthPattern::Own) {
    GrowthRows<Row> rows;
    for (const Row* row = first; row && row != table.end(); ++row) {
        if (pattern == GrowthPattern::Own && row->patternID != first->patternID) break;
        rows.to = row;
        if (row->level > level) break;
        rows.from = row;
    }
    if (!rows.from || rows.from == table.begin()) return {};
    if (rows.from->level != rows.to->level) rows.rate = float(level - rows.from->level) / float(rows.to->level - rows.from->level);
    return rows;
}

}  // namespace Orvane
