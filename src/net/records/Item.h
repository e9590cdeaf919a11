// Items.
#pragma once

#include "core/Record.h"

namespace Orvane {

// Item records, where amounts are 64-bit in NwoItem but 32-bit in NwoItemNumber. Integer division
// drops the remainder, so id 300000012 belongs to category 3.
struct NwoItem {
    int32_t category = 0;
    uint32_t item_id = 0;  // item id; its category is item_id / 100000000
    int64_t num = 0;
    uint32_t parameter = 0;
    int32_t drop_type = 0;
};

struct NwoItemCategory {
    int32_t category = 0;
    List<NwoItem> item_list;
};

struct NwoItemExpansion {
    Maybe<NwoItem> item;
    int32_t character_level = 0;
    int32_t symbol_level = 0;
};

struct NwoItemNumber {
    uint32_t item_id = 0;
    uint32_t num = 0;
};

}  // namespace Orvane
