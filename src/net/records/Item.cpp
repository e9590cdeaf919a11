/*
 * Gives RECORD the item structs' members in header order; keep both in step.
 */
#include "net/records/Item.h"

namespace Orvane {

RECORD(NwoItem, category, item_id, num, parameter, drop_type);
RECORD(NwoItemCategory, category, item_list);
RECORD(NwoItemExpansion, item, character_level, symbol_level);
RECORD(NwoItemNumber, item_id, num);

}  // namespace Orvane
