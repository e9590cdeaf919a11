/*
 * Turns a described value into bytes and back by walking its `TypeInfo`. `Writer` and `Reader`
 * take the same steps in the same order, so a change to one walk needs its twin in the other.
 * Numbers are stored as they lie in memory, texts and lists behind a four-byte count. `Write` puts
 * a checksum in front that starts from the hash `Layout` makes of the types. While reading, damage
 * is thrown as an exception, which `Read` turns into false.
 */
#include "core/BinaryFormatter.h"

#include "engine/Checksum.h"

namespace Orvane::BinaryFormatter {
namespace {

const void* At(const void* base, size_t offset) { return static_cast<const char*>(base) + offset; }
void* At(void* base, size_t offset) { return static_cast<char*>(base) + offset; }

// A number for the layout of a type and all that it holds.
class Layout {
public:
    explicit Layout(const TypeInfo& type) { Add(type); }
    uint64_t hash = Checksum("");

private:
    void Add(std::string_view text) { hash = Checksum(text, hash); }
    void Add(const TypeInfo& type) {
        // Two characters, kind and size: a plain number that grows from four bytes to eight
        // changes '4' into '8'. The cap of 64 keeps the second one at 'p' or below.
        Add(std::string{char('0' + type.kind), char('0' + (type.element ? 0 : std::min(type.size, 64u)))});
        if (type.key) Add(*type.key);
        if (type.element) Add(*type.element);
        if (type.record) Add(type.record());
    }
    void Add(const RecordInfo& record) {
        Add(record.name);
        // A record can hold its own type through a list or a shared pointer. The second meeting
        // adds just the name and ends here, or the walk would not end.
        if (!seen.insert(&record).second) return;
        if (record.base) Add(record.base());
        for (const FieldInfo& field : record.fields) {
            Add(field.name);
            Add(*field.type);
        }
    }
    std::set<const RecordInfo*> seen;
};

struct Writer {
    std::string bytes;
    std::map<const void*, uint32_t> shared;

    template <class Number>
    void Add(Number number) {
        bytes.append(reinterpret_cast<const char*>(&number), sizeof number);
    }

    void Add(const void* value, const TypeInfo& type) {
        // The flag goes first, and the content follows even when the value is absent, so the
        // reader needs no second path.
        if (type.presentAt != TypeInfo::Always) Add(*static_cast<const bool*>(At(value, type.presentAt)));
        switch (type.kind) {
            case TypeInfo::String: return AddText(*static_cast<const std::string*>(value));
            case TypeInfo::Json: return AddText(static_cast<const JsonValue*>(value)->text);
            case TypeInfo::Record: return AddFields(value, type.record());
            case TypeInfo::Array:
                // No count is written, since the type itself fixes the length.
                for (size_t at = 0; at < type.size; at += type.entrySize) Add(At(value, at), *type.element);
                return;
            case TypeInfo::List:
            case TypeInfo::Map: {
                auto [entries, count] = type.Entries(value);
                Add(uint32_t(count));
                for (size_t i = 0; i < count; ++i) {
                    const void* entry = At(entries, i * type.entrySize);
                    if (type.key) Add(entry, *type.key);
                    Add(At(entry, type.valueAt), *type.element);
                }
                return;
            }
            case TypeInfo::Shared: return AddShared(type.Entries(value).first, type);
            default: bytes.append(static_cast<const char*>(value), type.size);
        }
    }

    void AddText(std::string_view text) {
        Add(uint32_t(text.size()));
        bytes += text;
    }

    void AddFields(const void* record, const RecordInfo& info) {
        // The cast only serves the signature of `toBase`; nothing is changed through it. The
        // base's fields come before the record's own, as in `ReadFields`.
        if (info.base) AddFields(info.toBase(const_cast<void*>(record)), info.base());
        for (const FieldInfo& field : info.fields) Add(At(record, field.offset), *field.type);
    }

    // 0 for none, else the record's number; what it holds follows the first mention.
    void AddShared(const void* record, const TypeInfo& type) {
        if (!record) return Add(uint32_t(0));
        // The number is given before the content is written, so a record that leads back to itself
        // ends in a mention. Two fields with the same first record give 1, its content, then 1
        // alone.
        auto [place, isNew] = shared.try_emplace(record, uint32_t(shared.size() + 1));
        Add(place->second);
        if (isNew) Add(record, *type.element);
    }
};

struct Reader {
    std::string_view bytes;
    // The empty first entry stands for number 0, so a record's number is also its index.
    std::vector<std::pair<const TypeInfo*, std::shared_ptr<void>>> shared{{}};

    std::string_view Take(size_t size) {
        if (size > bytes.size()) throw std::length_error("the file ends too early");
        std::string_view taken = bytes.substr(0, size);
        bytes.remove_prefix(size);
        return taken;
    }

    template <class Number>
    Number TakeNumber() {
        Number number;
        // Copied rather than cast, because a number may start at any byte.
        std::memcpy(&number, Take(sizeof number).data(), sizeof number);
        return number;
    }

    void Read(void* value, const TypeInfo& type) {
        bool isPresent = type.presentAt == TypeInfo::Always || TakeNumber<char>() != 0;
        switch (type.kind) {
            case TypeInfo::String: *static_cast<std::string*>(value) = Take(TakeNumber<uint32_t>()); break;
            case TypeInfo::Json: static_cast<JsonValue*>(value)->text = Take(TakeNumber<uint32_t>()); break;
            // Compared instead of copied, as a bool must not hold a byte other than 0 or 1.
            case TypeInfo::Bool: *static_cast<bool*>(value) = TakeNumber<char>() != 0; break;
            case TypeInfo::Record: ReadFields(value, type.record()); break;
            case TypeInfo::Array:
                for (size_t at = 0; at < type.size; at += type.entrySize) Read(At(value, at), *type.element);
                break;
            case TypeInfo::List:
            case TypeInfo::Map: {
                uint32_t count = TakeNumber<uint32_t>();
                // Checked before `Refill` makes room, so a count of four billion in a short file
                // is refused and not allocated.
                if (count > bytes.size()) throw std::length_error("a list is longer than the file");
                void* entries = type.Refill(value, count);
                for (size_t i = 0; i < count; ++i) {
                    void* entry = At(entries, i * type.entrySize);
                    if (type.key) Read(entry, *type.key);
                    Read(At(entry, type.valueAt), *type.element);
                }
                break;
            }
            case TypeInfo::Shared: ReadShared(value, type); break;
            default: std::memcpy(value, Take(type.size).data(), type.size);
        }
        // Set after the content, which is read for an absent value too to keep the place in the
        // bytes.
        if (type.presentAt != TypeInfo::Always) *static_cast<bool*>(At(value, type.presentAt)) = isPresent;
    }

    void ReadFields(void* record, const RecordInfo& info) {
        if (info.base) ReadFields(info.toBase(record), info.base());
        for (const FieldInfo& field : info.fields) Read(At(record, field.offset), *field.type);
        // The base has already run its own hook by now, and the fields of both are filled.
        if (info.onDeserialized) info.onDeserialized(record);
    }

    void ReadShared(void* pointer, const TypeInfo& type) {
        uint32_t number = TakeNumber<uint32_t>();
        if (number == 0) return type.point(pointer, nullptr);
        if (number < shared.size()) {
            // The pointer is kept without its type, so handing it to a field of another type would
            // misread the memory.
            if (shared[number].first != &type) throw std::invalid_argument("a shared record is of another type");
            return type.point(pointer, shared[number].second);
        }
        constexpr size_t Most = 100'000;
        // A new record must take the next number. After two records the size is 3: 1 and 2 refer
        // back, 3 is new and 4 is refused.
        if (number != shared.size() || number > Most) throw std::invalid_argument("no such shared record");
        void* record = type.Refill(pointer, 1);
        // Listed before its content is read, so that records inside can point back to it. In such
        // a circle the inner record's hook runs while this one is still half filled.
        shared.emplace_back(&type, type.hold(pointer));
        Read(record, *type.element);
    }
};

}  // namespace

// First comes a number that both the layout and all bytes behind it answer for.
std::string Write(const void* value, const TypeInfo& type) {
    Writer writer;
    // Holds the place of the checksum, which can only be reckoned once the rest is written.
    writer.Add(uint64_t());
    writer.Add(value, type);
    const uint64_t checksum = Checksum(std::string_view(writer.bytes).substr(sizeof checksum), Layout(type).hash);
    std::memcpy(writer.bytes.data(), &checksum, sizeof checksum);
    // A member is not moved out by a plain return; without this the whole text would be copied.
    return std::move(writer.bytes);
}

bool Read(std::string_view bytes, void* value, const TypeInfo& type) {
    try {
        Reader reader{.bytes = bytes};
        if (reader.TakeNumber<uint64_t>() != Checksum(reader.bytes, Layout(type).hash)) return false;
        reader.Read(value, type);
        // Bytes left over count as damage as well. On false the value may already be partly
        // filled, so callers must drop it, as `Deserialize` does.
        return reader.bytes.empty();
    } catch (const std::exception&) {
        return false;
    }
}

}  // namespace Orvane::BinaryFormatter
