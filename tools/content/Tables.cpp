// Tables are lists of rows, and rows name their fields; what a row leaves out is 0.
//
//     {"label": "emberCut", "uid": 1001, "name": "Ember Cut", "target": "EnemySingle", "factors": ["burn"]}
//     {"like": "emberCut", "label": "emberCut2", "uid": 1002, "level": 2}
//
// For a number may stand a name: the label of a row in the table that the field refers to, or a constant of
// that table or enumeration; anywhere else it takes its table or type along ("StatusType.Attack"). Where a
// field refers to a text, the text itself stands there; for a built-in one, also the name by which code
// knows it ("UICommonYes"). A row without a uid is known by its place; where code has a name for that place,
// its label must be that name. "like" takes over the fields of an earlier row.
//
// Stories are tables of the same kind, one file each, written as plays; their texts become a message file of the same name.
//
// The sample game's world (sample/world) holds no tables: there, "Character.Mirela" stands for a number.
#include "Content.h"
#include "EnumNames.h"
#include "core/Json.h"
#include "core/MsgId.h"
#include "core/Record.h"
#include "data/BattleEnumerations.h"
#include "data/Character.h"
#include "tables/References.h"
#include "tables/Scenario.h"
#include "tables/TableFile.h"
#include "tables/TableList.h"

#include <regex>

namespace Orvane {
namespace {

using Row = Map<std::string, JsonValue>;
using Names = std::unordered_map<std::string_view, int64_t>;

const std::string StoryFolder = "stories/";

// Says what is wrong with one value. ForEachRow catches just this type and goes on with the next
// row, so checks on a row's content must throw it.
struct BadValue : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// `text` is the value's raw JSON, so a string still has its quotes there; Number and Read tell
// names from numbers by them.
template <class T>
T Parse(const JsonValue& value, const char* expected) {
    if (auto parsed = JsonMapper::ToObject<T>(value.text)) return *std::move(parsed);
    throw BadValue(std::string(expected) + " is expected, not " + value.text);
}

// In "Fire = 1, Ice = 2" the second part is " Ice = 2": its name runs from 1 to 4 and its number
// starts at 7. The keys are views into `constants`, which must outlive the result.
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

// The tables that together hold what a field refers to.
std::vector<std::string_view> TablesOf(std::string_view target) {
    // Labels are sought in this order, so the first table that has one wins. All of these must be
    // in TableList, as Number looks them up without a check.
    if (target != "Item") return {target};
    return {"ItemNumeric",
            "ItemStack",
            "ItemStackEnemy",
            "ItemStackExchange",
            "ItemStackSymbolFragment",
            "ItemConsumable",
            "ItemSpecial",
            "ItemZenbelAbilityKit",
            "ItemCharacter",
            "ItemSet",
            "Symbol",
            "SymbolSet",
            "Zenbel",
            "ZenbelSet",
            "Stamp"};
}

struct Table {
    std::string_view name, recordName;
    const TypeInfo& record;
    std::string source, target;
    std::string messages;  // the file that its texts belong to
    std::vector<Row> rows;
    std::unordered_map<std::string, std::pair<int64_t, size_t>> labels;  // the row's uid or place, and its place
    std::unordered_set<int64_t> keys;
};

class TableBuilder {
public:
    // All rows are read before anything is written, so a field may refer to a row of a later
    // table. A uid is resolved while reading; where it refers to another table, that one must come
    // earlier in TableList.
    explicit TableBuilder(ContentBuild& build) : build(build) {
        for (auto& [type, constants] : NamedNumbers())
            if (!constants.empty()) numbers.emplace(type, ParseNames(constants));
        // Namespaces are dropped, so Data::CharacterSize is filed as "CharacterSize". If
        // NamedNumbers has brought a type of the same name, its constants stay, because emplace
        // does not replace them.
        AddEnumeration<ActionTiming, ActivationConditionOfHit, ArmyId, BadConditionType, BattleType, Data::CharacterSize, CommonEffectType,
                       ComparisonTarget, Element, FactorTriggerType, Data::FateBranchType, Period, SkillAIType, SkillEffectType, SkillType,
                       Data::SpecialCharacterType, StatusEffectType, StatusType, TargetType, ZodiacSign>();

        for (const TableInfo& info : TableList()) {
            const std::string name(info.name);
            tables.push_back(
                {info.name, info.recordName, *info.record, "tables/" + name + ".json", "table/" + name, "downloadCommon", {}, {}, {}});
            // A deque keeps its elements in place while others are added at the end. In a vector,
            // the stories added below could move the tables and break these pointers.
            byName.emplace(info.name, &tables.back());
        }
        // Stories all bear the same table name, so they stay out of byName; no field can refer to
        // their rows.
        for (const std::string& story : build.List("stories"))
            if (story != "README")
                tables.push_back({"ScenarioEditorBase",
                                  "SCENARIOEDITORBASE",
                                  Described::Of<SCENARIOEDITORBASE>::type,
                                  StoryFolder + story,
                                  "story/" + story,
                                  story,
                                  {},
                                  {},
                                  {}});
        for (Table& table : tables) Read(table);
    }

    void WriteAll() {
        for (const Table& table : tables) Write(table);
    }

    // The match includes the quotes, so "Character.Mirela" gives way to a bare number. A string of
    // this form that is no known name throws BadValue. At the end `rest` is what follows the last
    // match.
    std::string ResolveNames(const std::string& text) {
        static const std::regex named(R"re("([A-Z]\w+\.\w+)")re");
        std::string resolved, rest = text;
        for (std::sregex_iterator name(text.begin(), text.end(), named), end; name != end; ++name) {
            resolved += name->prefix().str() + std::to_string(NumberOf((*name)[1], ""));
            rest = name->suffix();
        }
        return resolved + rest;
    }

private:
    template <class... Enum>
    void AddEnumeration() {
        (numbers.emplace(EnumTypeName<Enum>(), EnumNames<Enum>()), ...);
    }

    void Read(Table& table) {
        std::string error, text = build.Read(table.source);
        try {
            if (table.source.starts_with(StoryFolder)) text = ReadStory(text);
        } catch (const std::exception& problem) {
            return build.Fail(table.source, problem.what());
        }
        auto rows = JsonMapper::ToObject<std::vector<Row>>(text, &error);
        if (!rows) return build.Fail(table.source, error);
        table.rows = std::move(*rows);
        ForEachRow(table, [&](const Row& row, size_t place) {
            // Without a uid, the key is the row's place counted from 0, while error messages count
            // rows from 1.
            int64_t key = int64_t(place);
            const JsonValue* uid = row.Find("uid");
            if (uid) key = Number(*uid, table.recordName, "uid");
            if (!table.keys.insert(key).second) throw BadValue("uid " + std::to_string(key) + " is taken");

            const JsonValue* label = row.Find("label");
            // A uid written as a name is the row's label too, unless it has one of its own.
            if (!label && uid && uid->text.starts_with('"')) label = uid;
            if (!label) return;
            auto name = Parse<std::string>(*label, "a name");
            if (!table.labels.emplace(name, std::pair(key, place)).second) throw BadValue("the label " + name + " is taken");
            // If the label is also a constant of this record, code uses that constant's number for
            // the row, so the two must agree.
            if (const int64_t* named = Constant(table.recordName, name); named && *named != key)
                throw BadValue(name + " belongs to row " + std::to_string(*named));
        });
    }

    void ForEachRow(const Table& table, const std::function<void(const Row&, size_t)>& visit) {
        for (size_t i = 0; i < table.rows.size(); ++i) {
            try {
                visit(table.rows[i], i);
            } catch (const BadValue& error) {
                build.Fail(table.source, "row " + std::to_string(i + 1) + ": " + error.what());
            }
        }
    }

    // Turns a field's JSON into its number: true and false give 1 and 0, a string is looked up as
    // a name, and a plain number is checked against the keys of the table that the field refers
    // to.
    int64_t Number(const JsonValue& value, std::string_view record, std::string_view field) {
        std::string_view target = ReferenceOf(record, field);
        // A uid that refers to nothing may be a name among the constants filed under its record.
        if (field == "uid" && target.empty()) target = record;
        if (value.text == "true" || value.text == "false") return value.text == "true";
        if (value.text.starts_with('"')) return NumberOf(Parse<std::string>(value, "a name"), target);

        const auto number = Parse<int64_t>(value, "a number");
        // 0 means no row and passes. Targets that are no table, such as enumerations, are not
        // checked.
        if (number != 0 && byName.contains(TablesOf(target)[0]) &&
            std::ranges::none_of(TablesOf(target), [&](std::string_view table) { return byName[table]->keys.contains(number); }))
            throw BadValue(std::string(target) + " has no row " + std::to_string(number));
        return number;
    }

    // Texts come first, because any words may stand there. Otherwise a label or constant of the
    // target wins, and only then is the name split at its first dot: "StatusType.Attack" looks for
    // Attack in StatusType.
    int64_t NumberOf(const std::string& name, std::string_view target) {
        if (target == "Text") return TextNumber(name, current ? current->messages : "");
        if (target == "BuiltInText") {
            const int known = MsgId::FromName(name);
            // 0 means that the words are no name in code; they are then the text itself and go to
            // uiCommon.
            return known ? known : TextNumber(name, "uiCommon");
        }
        for (std::string_view table : TablesOf(target))
            if (const int64_t* number = Find(table, name)) return *number;
        if (size_t dot = name.find('.'); dot != name.npos)
            if (const int64_t* number = Find(name.substr(0, dot), name.substr(dot + 1))) return *number;
        throw BadValue("nothing is called '" + name + "'");
    }

    // In a table, the rows' labels come before its record's constants; other types have constants
    // only. Null means an unknown name.
    const int64_t* Find(std::string_view type, const std::string& name) {
        auto table = byName.find(type);
        if (table == byName.end()) return Constant(type, name);
        auto label = table->second->labels.find(name);
        return label != table->second->labels.end() ? &label->second.first : Constant(table->second->recordName, name);
    }

    const int64_t* Constant(std::string_view type, std::string_view name) const {
        auto names = numbers.find(type);
        if (names == numbers.end()) return nullptr;
        auto found = names->second.find(name);
        return found != names->second.end() ? &found->second : nullptr;
    }

    // Each text gets a number of its own, above those of the message files.
    int64_t TextNumber(const std::string& text, const std::string& messages) {
        if (text.empty()) return 0;
        // A text that comes again keeps its number, as emplace does not replace it: the first gets
        // 1000000, the next new one 1000001. The number is then entered in the message file of
        // each user.
        const auto place = texts.emplace(text, FirstText + int(texts.size())).first;
        build.texts[messages].emplace(place->second, text);
        return place->second;
    }

    struct Output {
        std::string texts;
        std::unordered_map<std::string, uint32_t> places;

        // Gives a text's place counted from the start of the file, or 0 for an empty text; equal
        // texts share one. After "Skill" the next text starts 6 bytes further on, as a zero byte
        // ends each.
        uint32_t PlaceOf(const std::string& text) {
            if (text.empty()) return 0;
            auto [place, isNew] = places.emplace(text, uint32_t(sizeof(TableHeader) + texts.size()));
            if (isNew) texts.append(text).push_back('\0');
            return place->second;
        }
    };

    void Write(const Table& table) {
        current = &table;
        Output output;
        output.PlaceOf(std::string(table.name));
        std::string records;
        ForEachRow(table, [&](const Row&, size_t place) {
            std::string record(table.record.size, '\0');
            WriteRow(table, place, record.data(), output);
            records += record;
        });
        // Rounds up to a multiple of 8: 13 bytes become 16, and 16 stay 16. The sizes below must
        // be taken after this, since the records start right behind the texts.
        output.texts.resize((output.texts.size() + 7) / 8 * 8);
        const auto textSize = uint32_t(output.texts.size()), start = uint32_t(sizeof(TableHeader)) + textSize;
        const TableHeader header{.table_number = uint32_t(table.rows.size()),
                                 .table_recordsize = table.record.size,
                                 .textarea_start = sizeof(TableHeader),
                                 .textarea_size = textSize,
                                 .tabledata_start = start,
                                 .tabledata_size = uint32_t(records.size()),
                                 .reltable_start = start,
                                 .reltable_num = 0,
                                 .keytable_start = start,
                                 .tablename = 0,
                                 .groupname = 0,
                                 .reference = 0,
                                 .relocated = 0};
        const std::string_view headerBytes(reinterpret_cast<const char*>(&header), sizeof(header));
        build.Write(table.target, std::string(headerBytes) + output.texts + records);
    }

    // Writes the model's fields first, then the row's own over them in the same bytes. A model may
    // have a model too; as each must stand earlier, the recursion ends. For emberCut2, uid 1001
    // gives way to 1002 and the target stays EnemySingle.
    void WriteRow(const Table& table, size_t place, char* bytes, Output& output) {
        if (const JsonValue* like = table.rows[place].Find("like")) {
            auto model = table.labels.find(Parse<std::string>(*like, "a label"));
            if (model == table.labels.end() || model->second.second >= place) throw BadValue("no earlier row is called " + like->text);
            WriteRow(table, model->second.second, bytes, output);
        }
        WriteRecord(table.rows[place], table.record, bytes, output);
    }

    // Touches only the fields that the row names; the others keep their zeros or the model's
    // values, within nested records too.
    void WriteRecord(const Row& row, const TypeInfo& type, char* bytes, Output& output) {
        const RecordInfo& record = type.record();
        for (auto& [name, value] : row) {
            if (name == "label" || name == "like") continue;
            auto field = std::ranges::find(record.fields, name, &FieldInfo::name);
            if (field == record.fields.end()) throw BadValue("there is no field '" + name + "'");
            try {
                WriteValue(value, *field->type, bytes + field->offset, record.name, name, output);
            } catch (const BadValue& error) {
                // Each level puts its field in front, so the message shows the path to a nested
                // value, outermost first.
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
            // Clears what a model has left: 3, 5, 7 replaced by a list of just 9 becomes 9, 0, 0,
            // not 9, 5, 7.
            std::memset(bytes, 0, type.size);
            for (size_t i = 0; i < elements.size(); ++i)
                WriteValue(elements[i], *type.element, bytes + i * type.entrySize, record, field, output);
        } else if (type.kind == TypeInfo::Real) {
            put(float(Parse<double>(value, "a number")));
        } else if (type.kind != TypeInfo::Record) {
            const int64_t number = Number(value, record, field);
            // A signed type has one bit less for the value. In one signed byte, 7 bits let 127 and
            // -128 pass, as ~-128 is 127, while 128 >> 7 is 1 and fails. From 63 bits on, the
            // shift is skipped: the number fits, and shifting by 64 would be undefined.
            const int bits = int(type.size) * 8 - (type.kind == TypeInfo::Signed);
            if ((number < 0 && type.kind == TypeInfo::Unsigned) || (bits < 63 && (number < 0 ? ~number : number) >> bits))
                throw BadValue(std::to_string(number) + " does not fit");
            std::memcpy(bytes, &number, type.size);  // little-endian, as the files are
        } else if (type.record == &RecordOf<TableText>) {
            // The record holds the text's place in the file, not its bytes.
            put(output.PlaceOf(Parse<std::string>(value, "a text")));
        } else {
            WriteRecord(Parse<Row>(value, "a record"), type, bytes, output);
        }
    }

    static constexpr int FirstText = 1000000;

    ContentBuild& build;
    std::deque<Table> tables;
    std::unordered_map<std::string_view, Table*> byName;  // without the stories
    std::unordered_map<std::string_view, Names> numbers;
    std::unordered_map<std::string, int> texts;
    const Table* current = nullptr;
};

}  // namespace

void BuildTables(ContentBuild& build) {
    TableBuilder tables(build);
    tables.WriteAll();
    for (const std::string& name : build.List("../sample/world")) {
        const std::string file = "../sample/world/" + name + ".json";
        try {
            // Names are resolved before Write is called, so a file with an unknown name is not
            // written.
            build.Write("../world/" + name + ".json", tables.ResolveNames(build.Read(file)));
        } catch (const BadValue& error) {
            build.Fail(file, error.what());
        }
    }
}

}  // namespace Orvane
