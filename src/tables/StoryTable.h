// The steps of one story. Each story brings a table file of its own.
#pragma once

#include "tables/Scenario.h"
#include "tables/TableFile.h"

namespace Orvane {

class StoryTable {
public:
    // False, with the reason, when the file is unusable.
    bool Attach(std::string_view file, std::string* error = nullptr);

    uint32_t GetSize() const { return rows ? rows->GetSize() : 0; }
    const SCENARIOEDITORBASE* begin() const { return rows ? static_cast<const SCENARIOEDITORBASE*>(rows->At(0)) : nullptr; }
    const SCENARIOEDITORBASE* end() const { return begin() + GetSize(); }
    const SCENARIOEDITORBASE* Find(uint32_t step) const { return step < GetSize() ? begin() + step : nullptr; }

private:
    std::shared_ptr<const TableRows> rows;
};

}  // namespace Orvane
