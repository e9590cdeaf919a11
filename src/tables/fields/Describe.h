// FIELDS(SKILL, uid, iconName, name, …) describes a record: all its fields in their order.
#pragma once

#include "tables/Fields.h"
#include "tables/TableText.h"

namespace Orvane {

// Splits a member type into what it holds and how many: int32_t gives count 0, std::array<int32_t,
// 3> gives int32_t with count 3. The 0 keeps a single value apart from an array of one.
template <class T>
struct Elements {
    using Type = T;
    static constexpr uint16_t count = 0;
};
template <class T, size_t N>
struct Elements<std::array<T, N>> {
    using Type = T;
    static constexpr uint16_t count = N;
};

template <class Member>
constexpr Field Describe(std::string_view name, size_t offset) {
    using T = typename Elements<Member>::Type;
    Field field{name, FieldType::Record, uint16_t(offset), sizeof(T), Elements<Member>::count, nullptr};
    // A type that is not listed, bool and enums included, takes the last branch as a nested record
    // and needs a TypeOf of its own. Only that function's address is stored; nothing is called
    // here.
    if constexpr (std::is_same_v<T, uint8_t>) field.type = FieldType::UInt8;
    else if constexpr (std::is_same_v<T, int16_t>) field.type = FieldType::Int16;
    else if constexpr (std::is_same_v<T, uint16_t>) field.type = FieldType::UInt16;
    else if constexpr (std::is_same_v<T, int32_t>) field.type = FieldType::Int32;
    else if constexpr (std::is_same_v<T, uint32_t>) field.type = FieldType::UInt32;
    else if constexpr (std::is_same_v<T, int64_t>) field.type = FieldType::Int64;
    else if constexpr (std::is_same_v<T, uint64_t>) field.type = FieldType::UInt64;
    else if constexpr (std::is_same_v<T, float>) field.type = FieldType::Float;
    else if constexpr (std::is_same_v<T, TableText>) field.type = FieldType::Text;
    else field.record = &TypeOf<T>;
    return field;
}

template <class Record>
constexpr std::string_view ConstantsOf() {
    if constexpr (requires { Record::constants; }) return Record::constants;
    return {};
}

// Whether the fields follow each other with no more than padding between them.
template <class Record>
constexpr bool CoverRecord(std::span<const Field> fields) {
    size_t end = 0;
    for (const Field& field : fields) {
        // A swapped order gives an offset below `end`. With an alignment of 8, a field at 8 after
        // an end of 4 leaves 4 bytes, which may be padding; one at 16 leaves 12 and is rejected.
        if (field.offset < end || field.offset - end >= alignof(Record)) return false;
        end = field.offset + field.size * std::max<size_t>(field.count, 1);
    }
    return sizeof(Record) - end < alignof(Record);
}

}  // namespace Orvane

// Row gives DESCRIBE_MEMBER, which is passed only a member's name, the record to look it up in.
// The table is static constexpr, so the returned reference stays valid.
#define FIELDS(record, ...)                                                                               \
    template <>                                                                                           \
    const RecordType& TypeOf<record>() {                                                                  \
        using Row = record;                                                                               \
        static constexpr Field fields[] = {FOR_EACH(DESCRIBE_MEMBER, __VA_ARGS__)};                       \
        static_assert(CoverRecord<Row>(fields), "a field of " #record " is missing or out of its order"); \
        static constexpr RecordType type{#record, sizeof(Row), fields, ConstantsOf<Row>()};               \
        return type;                                                                                      \
    }
#define DESCRIBE_MEMBER(member) Describe<decltype(Row::member)>(#member, offsetof(Row, member)),

#define FOR_EACH(macro, ...) EXPAND(FOR_EACH_NEXT(macro, __VA_ARGS__))
// PARENTHESES turns into () only after the scan has passed FOR_EACH_AGAIN, so the next name waits
// for the next scan. A macro that named itself directly would be left unexpanded.
#define FOR_EACH_NEXT(macro, first, ...) macro(first) __VA_OPT__(FOR_EACH_AGAIN PARENTHESES(macro, __VA_ARGS__))
#define FOR_EACH_AGAIN() FOR_EACH_NEXT
#define PARENTHESES ()
// 4 x 4 x 4 gives 64 passes through EXPAND1 alone, each good for one more name, which covers the
// 49 names of QUEST. A list too long for the passes leaves FOR_EACH_AGAIN in the array and does
// not compile.
#define EXPAND(...) EXPAND3(EXPAND3(EXPAND3(EXPAND3(__VA_ARGS__))))
#define EXPAND3(...) EXPAND2(EXPAND2(EXPAND2(EXPAND2(__VA_ARGS__))))
#define EXPAND2(...) EXPAND1(EXPAND1(EXPAND1(EXPAND1(__VA_ARGS__))))
#define EXPAND1(...) __VA_ARGS__
