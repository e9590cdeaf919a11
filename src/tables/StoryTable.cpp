/*
 * Reads one story's steps by place, without a uid index, and keeps the earlier rows when the read
 * reports an error.
 */
#include "tables/StoryTable.h"

#include "core/Record.h"

namespace Orvane {

bool StoryTable::Attach(std::string_view file, std::string* error) {
    TableFile read = TableFile::Read(file, Described::Of<SCENARIOEDITORBASE>::type, false);
    if (error) *error = read.error;
    if (!read.error.empty()) return false;
    rows = std::move(read.rows);
    return true;
}

}  // namespace Orvane
