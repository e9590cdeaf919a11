/*
 * Checks a table file and copies its records into memory, with an optional index by uid. Read
 * tests the header, copies the records that fit, then goes through them in order, swapping each
 * text offset for a number of the text pool and entering the uid. The first bad record ends the
 * walk, and the rows before it stay in the table beside the error. Find uses the same probing that
 * built the index, so SlotOf serves both.
 */
#include "tables/TableFile.h"

#include "core/Record.h"

namespace Orvane {
namespace {

template <class T>
T Load(const void* bytes) {
    T value;
    // File bytes may start at any address, so they are copied, not read through a cast pointer.
    std::memcpy(&value, bytes, sizeof(T));
    return value;
}

bool IsWithin(const TableHeader& header, size_t fileSize) {
    for (uint32_t value : {header.textarea_start, header.textarea_size, header.tabledata_start, header.tabledata_size,
                           header.reltable_start, header.keytable_start})
        if (value > fileSize) return false;
    return true;
}

bool IsUtf8(std::string_view text) {
    // Reads past the end give 0, which is no continuation byte, so a character cut off by the end
    // fails.
    auto byte = [&](size_t i) { return i < text.size() ? uint8_t(text[i]) : uint8_t(0); };
    for (size_t i = 0; i < text.size();) {
        if (i + 8 <= text.size() && !(Load<uint64_t>(text.data() + i) & 0x8080808080808080)) {
            i += 8;
            continue;
        }
        const uint8_t first = byte(i);
        if (first < 0x80) {
            ++i;
            continue;
        }
        if (first < 0xC2 || first > 0xF4) return false;
        const size_t length = first < 0xE0 ? 2 : first < 0xF0 ? 3 : 4;
        // The second byte rules out long forms, surrogates and what lies beyond the last character.
        const uint8_t low = first == 0xE0 ? 0xA0 : first == 0xF0 ? 0x90 : 0x80;
        const uint8_t high = first == 0xED ? 0x9F : first == 0xF4 ? 0x8F : 0xBF;
        if (byte(i + 1) < low || byte(i + 1) > high) return false;
        for (size_t k = 2; k < length; ++k)
            if ((byte(i + k) & 0xC0) != 0x80) return false;
        i += length;
    }
    return true;
}

// Where the texts of a record lie, those of its inner records included.
void CollectTexts(const TypeInfo& type, uint32_t offset, std::vector<uint32_t>& offsets) {
    if (type.kind == TypeInfo::Array)
        for (uint32_t at = 0; at < type.size; at += type.entrySize) CollectTexts(*type.element, offset + at, offsets);
    if (type.kind != TypeInfo::Record) return;
    // A text is itself a record, so it must be caught before the loop below goes into its fields.
    if (type.record == &RecordOf<TableText>) return offsets.push_back(offset);
    for (const FieldInfo& field : type.record().fields) CollectTexts(*field.type, offset + field.offset, offsets);
}

// Turns the text offsets of a file into numbers of the pool.
struct Texts {
    std::string_view file;
    uint32_t areaSize;
    TextPool& pool;
    std::vector<std::string_view> found;

    bool Place(std::byte* field) {
        const uint32_t offset = Load<uint32_t>(field);
        uint32_t number = TextPool::Empty;
        if (offset != 0 && areaSize != 0) {
            if (offset >= file.size()) return false;
            const char* begin = file.data() + offset;
            const size_t limit = std::min<size_t>(areaSize, file.size() - offset);
            const void* end = std::memchr(begin, 0, limit);
            // Without a final zero, a text may fill the whole area size but not run off the file.
            // With an area of 100 and a file of 1000, offset 800 then gives 100 bytes, while
            // offset 990 is refused.
            if (!end && limit < areaSize) return false;
            std::string_view text(begin, end ? size_t(static_cast<const char*>(end) - begin) : limit);
            if (!IsUtf8(text)) return false;
            if (!text.empty()) {
                // Numbers the text as if found were already in the pool: with 500 there and two
                // found, this one is 502. Nothing else may add to the pool until Read has added
                // found.
                number = pool.GetSize() + uint32_t(found.size());
                found.push_back(text);
            }
        }
        std::memcpy(field, &number, sizeof(number));
        return true;
    }
};

}  // namespace

// A name must have at least one byte, and the texts must end within the file.
bool TableHeaderValidation::IsValidateHeader(std::string_view file) {
    if (file.size() < sizeof(TableHeader)) return false;
    const auto header = Load<TableHeader>(file.data());
    if (!IsWithin(header, file.size()) || size_t(header.textarea_start) + header.textarea_size > file.size()) return false;
    auto isName = [&](uint32_t name) { return name < header.textarea_size && header.textarea_size - name < file.size(); };
    return isName(header.tablename) && isName(header.groupname);
}

size_t TableRows::SlotOf(uint32_t uid) const {
    // The top bits of the product choose the slot, and a taken slot leads to the next, wrapping at
    // the end. The search ends because Read leaves more than half of the slots free.
    size_t slot = uid * 0x9E3779B1u >> hashShift;
    while (slots[slot].place && slots[slot].uid != uid) slot = (slot + 1) & (slots.size() - 1);
    return slot;
}

const void* TableRows::Find(uint32_t uid) const {
    if (slots.empty()) return nullptr;
    const Slot& slot = slots[SlotOf(uid)];
    // place is the row number plus 1, so that 0 can mark a free slot and uid 0 remains a usable
    // key.
    return slot.place ? rows.get() + size_t(slot.place - 1) * rowSize : nullptr;
}

bool TableRows::IndexRow(uint32_t number) {
    const uint32_t uid = Load<uint32_t>(rows.get() + size_t(number) * rowSize);
    Slot& slot = slots[SlotOf(uid)];
    if (slot.place) return false;
    slot = {uid, number + 1};
    return true;
}

TableFile TableFile::Read(std::string_view file, const TypeInfo& record, bool keyed, TextPool& pool) {
    TableHeader header{};
    if (file.size() >= sizeof(header)) header = Load<TableHeader>(file.data());
    if (!IsWithin(header, file.size())) return {{}, "its header points outside the file"};
    // Longer records are accepted and their surplus dropped. With a single record the step to the
    // next is not used.
    if (header.table_number > 1 && header.table_recordsize < record.size) return {{}, "its records are too short"};

    auto rows = std::make_shared<TableRows>();
    TableFile result{rows, {}};
    TableRows& table = *rows;
    table.rowSize = record.size;

    // The last record may end before its surplus bytes do.
    const std::string_view data = file.substr(header.tabledata_start);
    size_t fitting = data.size() < record.size ? 0 : 1;
    // With records of 36 bytes stored 40 apart, 116 bytes hold 1 + (116 - 36) / 40 = 3.
    if (fitting && header.table_recordsize) fitting += (data.size() - record.size) / header.table_recordsize;
    const uint32_t count = uint32_t(std::min<size_t>(fitting, header.table_number));
    if (count < header.table_number) result.error = "record " + std::to_string(count) + " ends behind the file";

    table.rows = std::make_unique_for_overwrite<std::byte[]>(size_t(count) * record.size);
    if (header.table_recordsize == record.size) std::memcpy(table.rows.get(), data.data(), size_t(count) * record.size);
    else
        for (size_t i = 0; i < count; ++i)
            std::memcpy(table.rows.get() + i * record.size, data.data() + i * header.table_recordsize, record.size);

    if (keyed && count) {
        // Gives a power of two above twice the count: 5 rows have bit width 3, so the shift is 28
        // and there are 16 slots.
        table.hashShift = 31 - uint32_t(std::bit_width(count));
        table.slots.resize(size_t(1) << (32 - table.hashShift));
    }
    std::vector<uint32_t> textOffsets;
    CollectTexts(record, 0, textOffsets);
    Texts texts{file, header.textarea_size, pool, {}};
    // count rises only after a row has passed, so a bad row stays outside the table.
    for (; table.count < count; ++table.count) {
        std::byte* row = table.rows.get() + size_t(table.count) * record.size;
        const bool textsAreSound = std::ranges::all_of(textOffsets, [&](uint32_t offset) { return texts.Place(row + offset); });
        if (!textsAreSound) result.error = "record " + std::to_string(table.count) + " has a bad text";
        else if (keyed && !table.IndexRow(table.count)) result.error = "record " + std::to_string(table.count) + " repeats a uid";
        else continue;
        break;
    }
    // Needed after an error too, as accepted rows already hold these numbers.
    pool.Add(texts.found);
    return result;
}

}  // namespace Orvane
