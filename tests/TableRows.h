// Rows of a test's own in a master table of the running client:
//     SetRows(Accessor::NGName, {NGNAME{1, TextOf("bad")}});
#pragma once

#include "core/Record.h"
#include "tables/Accessor.h"
#include "tables/Text.h"

namespace Orvane {

// The text just added is the last of the shared pool: if that leaves 8 entries, its index is 7.
inline TableText TextOf(std::string_view text) {
    TextPool::Shared().Add(std::array{text});
    return {TextPool::Shared().GetSize() - 1};
}

// Puts header, texts and records one behind the other. The texts are turned into offsets in a
// copy, so the caller's rows keep their pool indexes.
template <class Record>
std::string MakeTableFile(const std::vector<Record>& rows) {
    std::string texts = "T";
    texts += '\0';
    auto place = [&](TableText text) {
        if (text.empty()) return uint32_t(0);
        texts.append(text.View()) += '\0';
        // Counted from the start of the file: after a header of H bytes and the first two of the
        // texts, "bad" makes them 6 long and gets H + 6 - 3 - 1 = H + 2.
        return uint32_t(sizeof(TableHeader) + texts.size() - text.View().size() - 1);
    };
    std::string records(reinterpret_cast<const char*>(rows.data()), rows.size() * sizeof(Record));
    for (size_t row = 0; row < records.size(); row += sizeof(Record))
        for (const FieldInfo& field : RecordOf<Record>().fields)
            if (field.type->record == &RecordOf<TableText>) {
                TableText text;
                std::memcpy(&text, &records[row + field.offset], sizeof(text));
                // From here on the field holds a file offset instead of a pool index.
                const uint32_t offset = place(text);
                std::memcpy(&records[row + field.offset], &offset, sizeof(offset));
            }
    TableHeader header{};
    header.table_number = uint32_t(rows.size());
    header.table_recordsize = sizeof(Record);
    header.textarea_start = sizeof(TableHeader);
    header.textarea_size = uint32_t(texts.size());
    header.tabledata_start = header.textarea_start + header.textarea_size;
    header.tabledata_size = uint32_t(records.size());
    std::string file(reinterpret_cast<const char*>(&header), sizeof(header));
    return file + texts + records;
}

// type_identity_t keeps the rows out of the deduction, so a braced list takes its record type from
// the table.
template <template <class> class Table, class Record>
void SetRows(const Table<Record>& table, std::type_identity_t<std::vector<Record>> rows) {
    ASSERT_TRUE(Accessor::Instance().Attach(table.number, MakeTableFile(rows)));
}

}  // namespace Orvane
