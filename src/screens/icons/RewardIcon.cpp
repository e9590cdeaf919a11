#include "screens/icons/RewardIcon.h"

#include "data/Character.h"
#include "data/ItemUtility.h"
#include "net/records/Item.h"

namespace Orvane {

// Units come with the stars with which they begin.
IconData ToIconData(const NwoItem& reward, int32_t level) {
    const auto entry = ItemUtility::ConvertToItemOrZenbedOrCharacter(reward.item_id, reward.num, std::max(level, 1), 1);
    if (!entry.character) return ToIconData(entry);
    return std::make_shared<Data::Character>(entry.character->uid, entry.character->level, entry.character->minRarity(), 0);
}

}  // namespace Orvane
