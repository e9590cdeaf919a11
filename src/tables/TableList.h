// What each table is, for code that handles all of them alike.
#pragma once

#include "engine/Std.h"

namespace Orvane {

struct TypeInfo;

namespace TableNumber {
enum {
#define TABLE(Kind, name, record) name,
#include "tables/List.inc"
#undef TABLE
    Count
};
}  // namespace TableNumber

struct TableInfo {
    std::string_view name;        // "Skill"
    std::string_view recordName;  // "SKILL"
    bool isKeyed;                 // by uid
    const TypeInfo* record;
};

std::span<const TableInfo> TableList();  // in the order in which they load

// Numbers that have names: "None = 0, Default = 3", by the type that has them ("BATTLEFIELD").
std::span<const std::pair<std::string_view, std::string_view>> NamedNumbers();

}  // namespace Orvane
