/*
 * Turns C++ values into JSON and back, led by TypeInfo descriptions instead of code for each type.
 * Write and Reader::Read both branch on the kind and call themselves for fields, entries and
 * elements, which they reach by byte offsets from the start of the value. A value may have a flag
 * beside it that tells whether it is present; null stands for its absence. Reading fills the
 * caller's value in place, stops at the first mismatch and reports the path to it.
 */
#include "core/Json.h"

#include "engine/ParseNumber.h"

#include <simdjson.h>

namespace Orvane::JsonMapper {
namespace {

const void* At(const void* base, size_t offset) { return static_cast<const char*>(base) + offset; }
void* At(void* base, size_t offset) { return static_cast<char*>(base) + offset; }

// A flag that is false is not enough for texts and containers: if they hold something, they are
// written all the same. A record has no such sign, so its flag alone decides.
bool IsNothing(const void* value, const TypeInfo& type) {
    if (type.presentAt == TypeInfo::Always || *static_cast<const bool*>(At(value, type.presentAt))) return false;
    if (type.kind == TypeInfo::Record) return true;
    return type.kind == TypeInfo::String ? static_cast<const std::string*>(value)->empty() : !type.Entries(value).second;
}

// Loads and stores an integer of any size.
template <class Widest>
Widest LoadInteger(const void* value, uint32_t size) {
    // The argument merely carries the type. Widening from the narrow type keeps the sign: the byte
    // 0xFF is -1 as int8_t and 255 as uint8_t.
    auto as = [&](auto number) {
        std::memcpy(&number, value, sizeof(number));
        return Widest(number);
    };
    constexpr bool isSigned = std::is_signed_v<Widest>;
    switch (size) {
        case 1: return as(std::conditional_t<isSigned, int8_t, uint8_t>());
        case 2: return as(std::conditional_t<isSigned, int16_t, uint16_t>());
        case 4: return as(std::conditional_t<isSigned, int32_t, uint32_t>());
        default: return as(Widest());
    }
}
template <class Widest>
bool StoreInteger(void* value, uint32_t size, Widest number) {
    auto as = [&](auto narrow) {
        narrow = decltype(narrow)(number);
        // The way back shows whether the number fitted: 300 becomes 44 in a uint8_t, which
        // differs, so nothing is stored.
        if (Widest(narrow) != number) return false;
        std::memcpy(value, &narrow, sizeof(narrow));
        return true;
    };
    constexpr bool isSigned = std::is_signed_v<Widest>;
    switch (size) {
        case 1: return as(std::conditional_t<isSigned, int8_t, uint8_t>());
        case 2: return as(std::conditional_t<isSigned, int16_t, uint16_t>());
        case 4: return as(std::conditional_t<isSigned, int32_t, uint32_t>());
        default: return as(Widest());
    }
}

template <class Number>
void WriteNumber(std::string& json, Number number) {
    // Enough for the 20 characters of the longest 64-bit integer and the 24 of the longest double
    // in its shortest form.
    char digits[32];
    auto end = std::to_chars(digits, digits + sizeof(digits), number).ptr;
    json.append(digits, end);
}

// Most texts hold nothing that must be written in another way: they are taken over in one piece.
void WriteString(std::string& json, std::string_view text) {
    json += '"';
    // Everything before `written` is already in the JSON; the run behind it waits until a
    // character needs an escape or the text ends.
    size_t written = 0;
    for (size_t i = 0; i < text.size(); ++i) {
        const char c = text[i];
        // Without the cast, the bytes of UTF-8 letters would be negative where char is signed and
        // be taken for control characters.
        if (uint8_t(c) >= 0x20 && c != '"' && c != '\\') continue;
        json.append(text, written, i - written);
        written = i + 1;
        switch (c) {
            case '"': json += "\\\""; break;
            case '\\': json += "\\\\"; break;
            case '\n': json += "\\n"; break;
            case '\r': json += "\\r"; break;
            case '\t': json += "\\t"; break;
            default: {
                constexpr char hex[] = "0123456789abcdef";
                json.append("\\u00").append({hex[c >> 4], hex[c & 15]});
            }
        }
    }
    json.append(text, written).append(1, '"');
}

void WriteFields(std::string& json, const void* record, const RecordInfo& info) {
    // The fields of the base come first, in the same braces.
    if (info.base) WriteFields(json, info.toBase(const_cast<void*>(record)), info.base());
    for (auto& field : info.fields) {
        // The caller has just written '{', so any other last character means that a field stands
        // before this one, be it of the base or of this record. An index would not know about the
        // base's fields.
        if (json.back() != '{') json += ',';
        // The name is not escaped: it must hold no quote and no backslash.
        json.append(1, '"').append(field.name).append("\":");
        Write(json, At(record, field.offset), *field.type);
    }
}

void WriteEntries(std::string& json, const void* first, size_t count, const TypeInfo& type) {
    json += '[';
    for (size_t i = 0; i < count; ++i) {
        if (i) json += ',';
        Write(json, At(first, i * type.entrySize), *type.element);
    }
    json += ']';
}

void WriteMap(std::string& json, const void* map, const TypeInfo& type) {
    auto [first, count] = type.Entries(map);
    json += '{';
    for (size_t i = 0; i < count; ++i) {
        const void* entry = At(first, i * type.entrySize);
        if (i) json += ',';
        // JSON wants its keys in quotes. A text brings its own from WriteString; a number gets
        // them here, so the key 7 is written as "7".
        bool quoted = type.key->kind == TypeInfo::String;
        if (!quoted) json += '"';
        Write(json, entry, *type.key);
        json += quoted ? ":" : "\":";
        Write(json, At(entry, type.valueAt), *type.element);
    }
    json += '}';
}

using Element = simdjson::dom::element;

// Word by word, of which the last two may overlap: a call for each of a login's hundred thousand keys takes longer.
inline bool IsSame(std::string_view a, std::string_view b) {
    const size_t size = a.size();
    if (size != b.size()) return false;
    auto differ = [&](auto word, size_t at) {
        decltype(word) other;
        std::memcpy(&word, a.data() + at, sizeof(word));
        std::memcpy(&other, b.data() + at, sizeof(word));
        return word != other;
    };
    // From 4 to 7 bytes, two words of four cover all: for 6 bytes they start at 0 and 2.
    if (size < 8) return size < 4 ? a == b : !differ(uint32_t(), 0) && !differ(uint32_t(), size - 4);
    // Stops before the last word, which is then taken from the end: 20 bytes are compared at 0, 8
    // and 12.
    for (size_t at = 0; at + 8 < size; at += 8)
        if (differ(uint64_t(), at)) return false;
    return !differ(uint64_t(), size - 8);
}

// Walks the parsed JSON and the type descriptions side by side. Each method returns false on a
// mismatch, and the callers pass that on at once; on the way out `path` grows by a name per level.
class Reader {
public:
    bool Read(Element json, void* value, const TypeInfo& type) {
        const bool isNull = json.is_null();
        // Null fits each type. A value without a flag then stays as it was.
        if (!isNull && !ReadPresent(json, value, type)) return false;
        if (type.presentAt == TypeInfo::Always) return true;
        *static_cast<bool*>(At(value, type.presentAt)) = !isNull;
        // The text must be empty as well, or IsNothing would not take it for null when it is
        // written again.
        if (isNull && type.kind == TypeInfo::String) static_cast<std::string*>(value)->clear();
        return true;
    }

    std::string path;  // where an error was found, from the inside out
    const char* expected = "";

private:
    bool Fail(const char* what) {
        expected = what;
        return false;
    }
    bool FailIn(std::string_view name) {
        // Called from the innermost level outwards: ".id" becomes ".2.id", then ".items.2.id".
        // Read takes the first dot away.
        path.insert(0, std::string(".").append(name));
        return false;
    }

    bool ReadPresent(Element json, void* value, const TypeInfo& type) {
        switch (type.kind) {
            case TypeInfo::Bool: return !json.get(*static_cast<bool*>(value)) || Fail("true or false");
            case TypeInfo::Signed: {
                int64_t number;
                // simdjson's get answers with an error code, 0 for success. The second test
                // refuses what the field's own size cannot hold.
                return (!json.get(number) && StoreInteger(value, type.size, number)) || Fail("a whole number in range");
            }
            case TypeInfo::Unsigned: {
                uint64_t number;
                return (!json.get(number) && StoreInteger(value, type.size, number)) || Fail("a whole number from 0, in range");
            }
            case TypeInfo::Real: {
                double number;
                if (json.get(number)) return Fail("a number");
                if (type.size == sizeof(float)) *static_cast<float*>(value) = float(number);
                else *static_cast<double*>(value) = number;
                return true;
            }
            case TypeInfo::String: return ReadText(json, static_cast<std::string*>(value));
            case TypeInfo::Json: return ReadAnything(json, static_cast<JsonValue*>(value));
            case TypeInfo::Record: return ReadRecord(json, value, type.record());
            case TypeInfo::List: return ReadList(json, value, type);
            case TypeInfo::Map: return ReadMap(json, value, type);
            case TypeInfo::Array: return ReadArray(json, value, type);
            case TypeInfo::Shared: return ReadShared(json, value, type);
        }
        return false;
    }

    // These stand apart: what they need would slow down each number, of which a login has a hundred thousand.
    [[gnu::noinline]] bool ReadText(Element json, std::string* value) {
        std::string_view text;
        if (json.get(text)) return Fail("a text");
        // Copied, since the view points into the parser's memory, which the next parse on this
        // thread writes over.
        value->assign(text);
        return true;
    }

    [[gnu::noinline]] bool ReadAnything(Element json, JsonValue* value) {
        // Kept as compact JSON, which Write puts out again without looking into it.
        value->text = simdjson::minify(json);
        return true;
    }

    [[gnu::noinline]] bool ReadRecord(Element json, void* record, const RecordInfo& info) {
        simdjson::dom::object object;
        if (json.get(object)) return Fail("an object");
        // `next` is the field expected for the coming key. With fields a, b, c and keys a, c, b,
        // the first fits at once; c is searched for and moves `next` to the end, so b is searched
        // for too. Fields whose keys do not come keep their values.
        const FieldInfo* next = info.fields.data();  // keys mostly come in the order of the fields
        for (auto [key, value] : object) {
            const bool isNext = next != info.fields.data() + info.fields.size() && IsSame(next->name, key);
            const bool isRead = isNext ? Read(value, At(record, next->offset), *next->type) : ReadField(key, value, record, info, next);
            if (!isRead) return FailIn(key);
            next += isNext;
        }
        return true;
    }

    // Looks for the key among all fields; `next` becomes the one behind it.
    [[gnu::noinline]] bool ReadField(std::string_view key, Element json, void* record, const RecordInfo& info, const FieldInfo*& next) {
        for (const FieldInfo& field : info.fields) {
            if (field.name != key) continue;
            next = &field + 1;
            return Read(json, At(record, field.offset), *field.type);
        }
        // The base gets a `next` of its own, so a key found there does not move the place among
        // this record's fields.
        const FieldInfo* nextOfBase = nullptr;
        // A key that neither the record nor its bases know is passed over and is no error.
        return !info.base || ReadField(key, json, info.toBase(record), info.base(), nextOfBase);
    }

    [[gnu::noinline]] bool ReadShared(Element json, void* pointer, const TypeInfo& type) {
        return Read(json, type.Refill(pointer, 1), *type.element);
    }

    [[gnu::noinline]] bool ReadList(Element json, void* list, const TypeInfo& type) {
        simdjson::dom::array array;
        if (json.get(array)) return Fail("a list");
        // The count must be right before the first item is read: ReadItems writes straight into
        // the memory that Refill returns and checks no bounds.
        return ReadItems(array, type.Refill(list, CountOf(array)), type);
    }

    [[gnu::noinline]] bool ReadArray(Element json, void* first, const TypeInfo& type) {
        simdjson::dom::array array;
        // Fewer items than places are accepted, and the places left over keep their values. Four
        // items of 4 bytes do not fit into 12 bytes and are refused before anything is written.
        if (json.get(array) || CountOf(array) * type.entrySize > type.size) return Fail("a list of that length");
        return ReadItems(array, first, type);
    }

    bool ReadItems(simdjson::dom::array array, void* first, const TypeInfo& type) {
        size_t index = 0;
        for (Element item : array) {
            // The index serves as the name in the path, so an error in the third item is found
            // under "2".
            if (!Read(item, At(first, index * type.entrySize), *type.element)) return FailIn(std::to_string(index));
            ++index;
        }
        return true;
    }

    [[gnu::noinline]] bool ReadMap(Element json, void* map, const TypeInfo& type) {
        simdjson::dom::object object;
        if (json.get(object)) return Fail("an object");
        void* entry = type.Refill(map, CountOf(object));
        for (auto [key, value] : object) {
            // The key lies at the start of the entry and the value at `valueAt`, as WriteMap
            // expects them.
            if (!ReadKey(key, entry, *type.key) || !Read(value, At(entry, type.valueAt), *type.element)) return FailIn(key);
            entry = At(entry, type.entrySize);
        }
        return true;
    }

    // The reader's own count stops at 24 bits.
    template <class Container>
    static size_t CountOf(Container container) {
        constexpr size_t Uncounted = 0xFFFFFF;
        // From that limit on the items are counted one by one. A count too small would give Refill
        // too little room and let ReadArray accept too many.
        return container.size() < Uncounted ? container.size() : size_t(std::distance(container.begin(), container.end()));
    }

    bool ReadKey(std::string_view key, void* value, const TypeInfo& type) {
        if (type.kind == TypeInfo::String) {
            static_cast<std::string*>(value)->assign(key);
            return true;
        }
        // Numbers as keys come as text, in the quotes WriteMap gave them. They must fit the key's
        // size like any other integer.
        auto whole = [&](auto number) {
            const auto read = ParseNumber<decltype(number)>(key);
            return read && StoreInteger(value, type.size, *read);
        };
        return (type.kind == TypeInfo::Signed ? whole(int64_t()) : whole(uint64_t())) || Fail("a whole number as key");
    }
};

}  // namespace

void Write(std::string& json, const void* value, const TypeInfo& type) {
    if (IsNothing(value, type)) {
        json += "null";
        return;
    }
    switch (type.kind) {
        case TypeInfo::Bool: json += *static_cast<const bool*>(value) ? "true" : "false"; break;
        case TypeInfo::Signed: WriteNumber(json, LoadInteger<int64_t>(value, type.size)); break;
        case TypeInfo::Unsigned: WriteNumber(json, LoadInteger<uint64_t>(value, type.size)); break;
        case TypeInfo::Real: {
            double number = type.size == sizeof(float) ? *static_cast<const float*>(value) : *static_cast<const double*>(value);
            // JSON has no infinity and no NaN.
            if (std::isfinite(number)) WriteNumber(json, number);
            else json += "null";
            break;
        }
        case TypeInfo::String: WriteString(json, *static_cast<const std::string*>(value)); break;
        // Goes in as it stands, so it must be JSON already.
        case TypeInfo::Json: json += static_cast<const JsonValue*>(value)->text; break;
        case TypeInfo::Record:
            json += '{';
            WriteFields(json, value, type.record());
            json += '}';
            break;
        case TypeInfo::List: {
            auto [first, count] = type.Entries(value);
            WriteEntries(json, first, count, type);
            break;
        }
        // A fixed array keeps no count: all its places are written, used or not.
        case TypeInfo::Array: WriteEntries(json, value, type.size / type.entrySize, type); break;
        case TypeInfo::Map: WriteMap(json, value, type); break;
        case TypeInfo::Shared:
            if (void* record = type.Entries(value).first) Write(json, record, *type.element);
            else json += "null";
            break;
    }
}

bool Read(std::string_view json, void* value, const TypeInfo& type, std::string* error) {
    // `root` points into this parser and holds until the next parse on the same thread.
    thread_local simdjson::dom::parser parser;  // keeps its memory: a login reply has millions of marks
    Element root;
    if (auto failure = parser.parse(json.data(), json.size()).get(root)) {
        if (error) *error = simdjson::error_message(failure);
        return false;
    }
    Reader reader;
    // On a mismatch, what was read before it stays in `value`; a caller that needs the old state
    // has to read into a fresh one.
    if (reader.Read(root, value, type)) return true;
    // Gives "items.2.id is not a whole number in range", or "the whole is not an object" if the
    // mismatch is at the root.
    if (error) *error = (reader.path.empty() ? "the whole" : reader.path.substr(1)) + " is not " + reader.expected;
    return false;
}

// Expects compact JSON, as Write makes it: spaces and line breaks already there would be kept
// beside the new ones.
std::string Indented(std::string_view json) {
    std::string text;
    size_t depth = 0;
    bool quoted = false;
    auto line = [&] { text.append("\n").append(depth * 2, ' '); };
    for (size_t i = 0; i < json.size(); ++i) {
        char c = json[i];
        if (quoted) {
            text += c;
            // The character behind a backslash is taken along unseen, so an escaped quote does not
            // end the text.
            if (c == '\\' && i + 1 < json.size()) text += json[++i];
            else quoted = c != '"';
            continue;
        }
        quoted = c == '"';
        bool opens = c == '{' || c == '[';
        bool closes = c == '}' || c == ']';
        // Without the test of the depth, a closing bracket too many would take it below zero, to a
        // huge indentation.
        if (closes && depth) {
            --depth;
            // Empty brackets stay together as {} or []; the opening one has left out its line
            // break for the same reason.
            if (text.back() != '{' && text.back() != '[') line();
        }
        text += c;
        if (opens) ++depth;
        bool nextCloses = i + 1 < json.size() && (json[i + 1] == '}' || json[i + 1] == ']');
        if (c == ',' || (opens && !nextCloses)) line();
        if (c == ':') text += ' ';
    }
    return text;
}

}  // namespace Orvane::JsonMapper
