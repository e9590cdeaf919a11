// Reading every master table, whose texts are all checked, beside copying the same bytes: the ratio must stay below 20.
#include <benchmark/benchmark.h>

#include "core/Record.h"
#include "tables/TableFile.h"
#include "tables/TableList.h"

using namespace Orvane;

namespace {

// Walks a row by its type: arrays entry by entry, records field by field; what is neither is left
// as it is. Where a TableText lies it writes the place of a new text, counted from the start of
// the file, and appends that text to texts.
void PlaceTexts(const TypeInfo& type, char* bytes, std::string& texts) {
    if (type.kind == TypeInfo::Array)
        for (uint32_t at = 0; at < type.size; at += type.entrySize) PlaceTexts(*type.element, bytes + at, texts);
    if (type.kind != TypeInfo::Record) return;
    // A TableText is a record as well, so it is caught before its fields are walked. The offset is
    // taken before the text is appended: with 2 bytes in texts, the new one begins at
    // sizeof(TableHeader) + 2.
    if (type.record == &RecordOf<TableText>) {
        const auto offset = uint32_t(sizeof(TableHeader) + texts.size());
        std::memcpy(bytes, &offset, sizeof(offset));
        texts += "sprite_" + std::to_string(offset) + '\0';
        return;
    }
    for (const FieldInfo& field : type.record().fields) PlaceTexts(*field.type, bytes + field.offset, texts);
}

// The file is header, texts, rows, in this order, and the offsets of PlaceTexts hold only while
// the texts follow the header at once. Bytes that nobody sets are 1; the first four of a row get
// its number: 100000, 100007, 100014.
std::string MakeFile(const TypeInfo& record, uint32_t rows) {
    std::string texts = "T", records(size_t(rows) * record.size, '\1');
    texts += '\0';
    for (uint32_t i = 0; i < rows; ++i) {
        const uint32_t uid = 100000 + i * 7;
        std::memcpy(&records[size_t(i) * record.size], &uid, sizeof(uid));
        PlaceTexts(record, &records[size_t(i) * record.size], texts);
    }
    TableHeader header{};
    header.table_number = rows;
    header.table_recordsize = record.size;
    header.textarea_start = sizeof(header);
    header.textarea_size = uint32_t(texts.size());
    header.tabledata_start = uint32_t(sizeof(header) + texts.size());
    return std::string(reinterpret_cast<const char*>(&header), sizeof(header)) + texts + records;
}

// Made once, at the first call, and in the order of TableList, by which ReadTables pairs file and
// table.
const std::vector<std::string>& Files() {
    static const std::vector<std::string> files = [] {
        std::vector<std::string> made;
        for (const TableInfo& table : TableList()) made.push_back(MakeFile(*table.record, 1000));
        return made;
    }();
    return files;
}

void CopyTables(benchmark::State& state) {
    const std::vector<std::string>& files = Files();
    for (auto _ : state) {
        std::vector<std::string> copies;
        for (const std::string& file : files) copies.push_back(file);
        benchmark::DoNotOptimize(copies.data());
    }
}
BENCHMARK(CopyTables)->Unit(benchmark::kMillisecond);

void ReadTables(benchmark::State& state) {
    const std::vector<std::string>& files = Files();
    for (auto _ : state) {
        // New in each round, so that no round finds the texts of the one before.
        TextPool texts;
        std::vector<std::shared_ptr<const TableRows>> tables;
        for (size_t i = 0; i < files.size(); ++i) {
            const TableInfo& table = TableList()[i];
            TableFile read = TableFile::Read(files[i], *table.record, table.isKeyed, texts);
            if (!read.error.empty()) state.SkipWithError(read.error.c_str());
            tables.push_back(std::move(read.rows));
        }
        benchmark::DoNotOptimize(tables.data());
    }
}
BENCHMARK(ReadTables)->Unit(benchmark::kMillisecond);

}  // namespace
