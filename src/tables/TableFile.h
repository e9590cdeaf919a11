// The binary format of the master tables: a header, texts that end with a zero, and records of one size.
// Files come from outside: everything in them is checked.
#pragma once

#include "tables/TableText.h"

namespace Orvane {

struct TypeInfo;

struct TableHeader {
    uint32_t table_number;      // records
    uint32_t table_recordsize;  // from one record to the next
    uint32_t textarea_start;    // offsets count from the start of the file
    uint32_t textarea_size;
    uint32_t tabledata_start;
    uint32_t tabledata_size;
    uint32_t reltable_start;
    uint32_t reltable_num;
    uint32_t keytable_start;
    uint32_t tablename;  // these two count from the start of the texts
    uint32_t groupname;
    uint16_t reference;
    uint16_t relocated;
};
static_assert(sizeof(TableHeader) == 48);

namespace TableHeaderValidation {
// Whether this is a plain table file. One that fails is taken for an enciphered one.
bool IsValidateHeader(std::string_view file);
}  // namespace TableHeaderValidation

// The rows of one table, as the file had them. They never change.
class TableRows {
public:
    uint32_t GetSize() const { return count; }
    const void* At(uint32_t number) const { return number < count ? rows.get() + size_t(number) * rowSize : nullptr; }
    const void* Find(uint32_t uid) const;

private:
    friend struct TableFile;
    struct Slot {
        uint32_t uid = 0;
        uint32_t place = 0;  // 1 + the row's number; 0: free
    };
    bool IndexRow(uint32_t number);     // false: its uid is taken
    size_t SlotOf(uint32_t uid) const;  // its own, or the free one where it belongs

    std::unique_ptr<std::byte[]> rows;
    uint32_t count = 0;
    uint32_t rowSize = 0;
    std::vector<Slot> slots;  // by the uid's hash
    uint32_t hashShift = 31;
};

struct TableFile {
    // After an error these are the rows before the bad one, or none when the header was at fault.
    std::shared_ptr<const TableRows> rows;
    std::string error;

    static TableFile Read(std::string_view file, const TypeInfo& record, bool keyed, TextPool& texts = TextPool::Shared());
};

}  // namespace Orvane
