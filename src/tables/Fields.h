// What the fields of the records are called and where they lie: for finding the texts of a row, for
// building table files from content, and for dumps.
#pragma once

#include "engine/Std.h"

namespace Orvane {

enum class FieldType : uint8_t { UInt8, Int16, UInt16, Int32, UInt32, Int64, UInt64, Float, Text, Record };

struct RecordType;

struct Field {
    std::string_view name;
    FieldType type;
    uint16_t offset;
    uint16_t size;                  // of one element
    uint16_t count;                 // 0: not an array
    const RecordType& (*record)();  // the type of a field that is a record itself
};

struct RecordType {
    std::string_view name;
    uint16_t size;
    std::span<const Field> fields;
    std::string_view constants;  // "None = 0, Default = 3"

    bool IsKeyed() const { return fields[0].name == "uid"; }
};

// Defined by the record's `FIELDS` line in fields/.
template <class Record>
const RecordType& TypeOf();

}  // namespace Orvane
