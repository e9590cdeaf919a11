// Tables are lists of rows, and rows name their fields; what a row leaves out is 0. For a number may
// stand a name: one of the row's own type ("uid": "Home"), of the table that the field refers to
// ("skill": "emberCut", which is that row's "label"), or of any other ("BATTLEFIELD.Default"). Rows
// without a uid are known by their place; a label there says which place it must be. Where a field
// refers to a text, the text itself stands there ("name": "Ember Cut"); for a built-in one, also the name by
// which code knows it ("UICommonYes").
#include "Content.h"
#include "core/Json.h"
#include "core/MsgId.h"
#include "core/Record.h"
#include "tables/References.h"
#include "tables/TableFile.h"
#include "tables/TableList.h"

namespace Orvane {
namespace {

using Row = Map<std::string, JsonValue>;
using Names = std::unordered_map<std::string_view, int64_t>;

struct BadValue : std::runtime_error {
    using std::runtime_error::runtime_error;
};

template <class T>
T Parse(const JsonValue& value, const char* expected) {
    if (auto parsed = JsonMapper::ToObject<T>(value.text)) return *std::move(parsed);
    throw BadValue(std::string(expected) + " is expected, not " + value.text);
}

Names ParseNames(std::string_view constants) {
    Names names;
    for (auto part : std::views::split(constants, ',')) {
        std::string_view text(part.begin(), part.end());
        const size_t start = text.find_first_not_of(' '), end = text.find(" = ");
        int64_t number = 0;
        std::from_chars(text.data() + end + 3, text.data() + text.size(), number);
        names.emplace(text.substr(start, end - start), number);
    }
    return names;
}

struct Table {
    const TableInfo& info;
    std::string file;
    std::vector<Row> rows;
    std::unordered_map<std::string, int64_t> labels;
    std::unordered_set<int64_t> keys;  // uids, or places in the table
};

class TableBuilder {
public:
    explicit TableBuilder(ContentBuild& build) : build(build) {
        for (auto& [type, constants] : NamedNumbers())
            if (!constants.empty()) numbers.emplace(type, ParseNames(constants));
        for (const TableInfo& info : TableList()) Read(info);
    }

    void WriteAll() {
        for (const Table& table : tables) Write(table);
    }

private:
    void Read(const TableInfo& info) {
        Table& table = tables.emplace_back(info, "tables/" + std::string(info.name) + ".json");
        byName.emplace(info.name, &table);
        std::string error;
        auto rows = JsonMapper::ToObject<std::vector<Row>>(build.Read(table.file), &error);
        if (!rows) return build.Fail(table.file, error);
        table.rows = std::move(*rows);
        ForEachRow(table, [&](Row& row, size_t number) {
            int64_t key = int64_t(number);
            if (const JsonValue* uid = row.Find("uid")) key = Number(*uid, info.recordName, "uid");
            if (!table.keys.insert(key).second) throw BadValue("uid " + std::to_string(key) + " is taken");
            if (const JsonValue* label = row.Find("label")) {
                auto name = Parse<std::string>(*label, "a name");
                if (!table.labels.emplace(name, key).second) throw BadValue("the label " + name + " is taken");
                if (const int64_t* named = Named(info.recordName, name); named && *named != key)
                    throw BadValue(name + " belongs to row " + std::to_string(*named));
            }
        });
    }

    void ForEachRow(const Table& table, const std::function<void(Row&, size_t)>& visit) {
        for (size_t i = 0; i < table.rows.size(); ++i) {
            try {
                visit(const_cast<Row&>(table.rows[i]), i);
            } catch (const BadValue& error) {
                build.Fail(table.file, "row " + std::to_string(i + 1) + ": " + error.what());
            }
        }
    }

    int64_t Number(const JsonValue& value, std::string_view record, std::string_view field) {
        if (value.text == "true" || value.text == "false") return value.text == "true";
        if (value.text.starts_with('"')) return NamedNumber(Parse<std::string>(value, "a name"), record, field);
        const auto number = Parse<int64_t>(value, "a number");
        auto target = number != 0 && field != "uid" ? byName.find(ReferenceOf(record, field)) : byName.end();
        if (target != byName.end() && !target->second->keys.contains(number))
            throw BadValue("table " + std::string(target->first) + " has no row " + std::to_string(number));
        return number;
    }

    const int64_t* Named(std::string_view type, std::string_view name) const {
        auto names = numbers.find(type);
        if (names == numbers.end()) return nullptr;
        auto found = names->second.find(name);
        return found != names->second.end() ? &found->second : nullptr;
    }

    // Each text gets a number of its own, above those of the message files.
    int64_t TextNumber(const std::string& messageFile, const std::string& text) {
        if (text.empty()) return 0;
        const auto place = texts.emplace(text, FirstText + int(texts.size())).first;
        build.texts[messageFile].emplace(place->second, text);
        return place->second;
    }

    int64_t NamedNumber(const std::string& name, std::string_view record, std::string_view field) {
        const std::string_view target = field == "uid" ? record : ReferenceOf(record, field);
        if (const int known = target == "BuiltInText" ? MsgId::FromName(name) : 0) return known;
        if (target == "Text") return TextNumber("downloadCommon", name);
        if (target == "BuiltInText") return TextNumber("uiCommon", name);
        if (auto table = byName.find(target); table != byName.end()) {
            auto label = table->second->labels.find(name);
            if (label != table->second->labels.end()) return label->second;
            if (auto number = Named(table->second->info.recordName, name)) return *number;
        }
        if (auto number = Named(target, name)) return *number;
        if (size_t dot = name.find('.'); dot != std::string::npos)
            if (auto number = Named(std::string_view(name).substr(0, dot), std::string_view(name).substr(dot + 1))) return *number;
        throw BadValue("nothing is called '" + name + "'");
    }

    struct Output {
        std::string texts;
        std::unordered_map<std::string, uint32_t> places;

        uint32_t PlaceOf(const std::string& text) {
            if (text.empty()) return 0;
            auto [place, isNew] = places.emplace(text, uint32_t(sizeof(TableHeader) + texts.size()));
            if (isNew) texts.append(text).push_back('\0');
            return place->second;
        }
    };

    void Write(const Table& table) {
        Output output;
        output.PlaceOf(std::string(table.info.name));
        std::string records;
        ForEachRow(table, [&](Row& row, size_t) {
            std::string record(table.info.record->size, '\0');
            WriteRecord(row, *table.info.record, record.data(), output);
            records += record;
        });
        output.texts.resize((output.texts.size() + 7) / 8 * 8);
        const auto textSize = uint32_t(output.texts.size()), start = uint32_t(sizeof(TableHeader)) + textSize;
        const TableHeader header{.table_number = uint32_t(table.rows.size()), .table_recordsize = table.info.record->size,
                                 .textarea_start = sizeof(TableHeader), .textarea_size = textSize,
                                 .tabledata_start = start, .tabledata_size = uint32_t(records.size()),
                                 .reltable_start = start, .reltable_num = 0, .keytable_start = start,
                                 .tablename = 0, .groupname = 0, .reference = 0, .relocated = 0};
        const std::string_view headerBytes(reinterpret_cast<const char*>(&header), sizeof(header));
        build.Write("table/" + std::string(table.info.name), std::string(headerBytes) + output.texts + records);
    }

    void WriteRecord(const Row& row, const TypeInfo& type, char* bytes, Output& output) {
        const RecordInfo& record = type.record();
        for (auto& [name, value] : row) {
            if (name == "label") continue;
            auto field = std::ranges::find(record.fields, name, &FieldInfo::name);
            if (field == record.fields.end()) throw BadValue("there is no field '" + name + "'");
            try {
                WriteValue(value, *field->type, bytes + field->offset, record.name, name, output);
            } catch (const BadValue& error) {
                throw BadValue(name + ": " + error.what());
            }
        }
    }

    void WriteValue(const JsonValue& value, const TypeInfo& type, char* bytes, std::string_view record, std::string_view field,
                    Output& output) {
        auto put = [&](auto number) { std::memcpy(bytes, &number, sizeof(number)); };
        if (type.kind == TypeInfo::Array) {
            auto elements = Parse<std::vector<JsonValue>>(value, "a list");
            const size_t room = type.size / type.entrySize;
            if (elements.size() > room) throw BadValue("only " + std::to_string(room) + " fit");
            for (size_t i = 0; i < elements.size(); ++i)
                WriteValue(elements[i], *type.element, bytes + i * type.entrySize, record, field, output);
        } else if (type.kind == TypeInfo::Real) {
            put(float(Parse<double>(value, "a number")));
        } else if (type.kind != TypeInfo::Record) {
            const int64_t number = Number(value, record, field);
            const int bits = int(type.size) * 8 - (type.kind == TypeInfo::Signed);
            if ((number < 0 && type.kind == TypeInfo::Unsigned) || (bits < 63 && (number < 0 ? ~number : number) >> bits))
                throw BadValue(std::to_string(number) + " does not fit");
            std::memcpy(bytes, &number, type.size);  // little-endian, as the files are
        } else if (type.record == &RecordOf<TableText>) {
            put(output.PlaceOf(Parse<std::string>(value, "a text")));
        } else {
            WriteRecord(Parse<Row>(value, "a record"), type, bytes, output);
        }
    }

    static constexpr int FirstText = 1000000;

    ContentBuild& build;
    std::unordered_map<std::string, int> texts;
    std::deque<Table> tables;
    std::unordered_map<std::string_view, Table*> byName;
    std::unordered_map<std::string_view, Names> numbers;
};

}  // namespace

void BuildTables(ContentBuild& build) { TableBuilder(build).WriteAll(); }

}  // namespace Orvane
