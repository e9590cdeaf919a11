/*
 * Loads the master tables with their texts at the first ReadTable and keeps them for the whole
 * run, while ReadWorld parses its files anew at each call; both throw with the name of whatever
 * does not parse.
 */
#include "sample/Tables.h"

#include "core/Json.h"
#include "engine/Files.h"
#include "engine/Resources.h"
#include "tables/TableList.h"

namespace Orvane::Sample {

static TextPool& Texts() {
    static TextPool texts;
    return texts;
}

std::string_view ReadText(TableText text) { return Texts()[text.number]; }

// Read once, however many servers a process starts.
const TableRows& ReadTable(const TableBase& table) {
    static const auto tables = [] {
        std::vector<std::shared_ptr<const TableRows>> read;
        for (const TableInfo& info : TableList()) {
            const std::string name = "table/" + std::string(info.name);
            TableFile file = TableFile::Read(Resources::Load(name).value_or(""), *info.record, info.isKeyed, Texts());
            if (!file.error.empty()) throw std::runtime_error(name + ": " + file.error);
            // The rows have to stay in the order of TableList, because a table's number is its
            // index here.
            read.push_back(std::move(file.rows));
        }
        return read;
    }();
    return *tables[size_t(table.number)];
}

void ReadWorld(void* record, const TypeInfo& type) {
    // The files come in no fixed order, so no field may depend on which is read first.
    for (const auto& entry : std::filesystem::directory_iterator(JoinPath(Resources::Root(), "../world"))) {
        std::string error;
        if (!JsonMapper::Read(ReadFile(entry.path()).value_or(""), record, type, &error))
            throw std::runtime_error(entry.path().string() + ": " + error);
    }
}

}  // namespace Orvane::Sample
