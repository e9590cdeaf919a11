// What the records of the master tables are made of. A record has exactly the layout of its rows in the
// table files, so that rows are read in one go: keep the fields' order and types.
#pragma once

#include "tables/Table.h"

// Numbers that code and content call by name. The text is how the content builder learns the names.
#define CONSTANTS(...)                     \
    static constexpr uint32_t __VA_ARGS__; \
    static constexpr const char* constants = #__VA_ARGS__
