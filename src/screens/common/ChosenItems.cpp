/*
 * Keeps how many of each offered item the player has chosen, within what is held. Offer sets up
 * the entries, Change moves one count and asks CanAdd before each step up, and ToRecords turns the
 * result into records for a request.
 */
#include "screens/common/ChosenItems.h"

#include "data/ItemUtility.h"
#include "net/records/Item.h"

namespace Orvane {

void ChosenItems::Offer(const std::vector<uint32_t>& itemIds) {
    entries.clear();
    for (uint32_t itemId : itemIds) entries.push_back({itemId, ItemUtility::GetItemCount(itemId)});
}

bool ChosenItems::CanAdd(size_t place) const {
    if (place >= entries.size()) return false;
    const Entry& wanted = entries[place];
    int64_t taken = 0;
    // Entries of the same item share one stock. With 5 held and counts of 3 and 1, 4 are taken and
    // either entry may grow by one; after that neither can.
    for (const Entry& entry : entries)
        if (entry.itemId == wanted.itemId) taken += entry.count;
    return taken < wanted.held && !(isEnough && isEnough(wanted));
}

int64_t ChosenItems::Change(size_t place, int64_t by) {
    if (place >= entries.size()) return 0;
    int64_t& count = entries[place].count;
    const int64_t before = count;
    if (by < 0) count = std::max<int64_t>(count + by, 0);
    // Goes up singly because each step can use up the stock or satisfy isEnough. Going down stops
    // at 0: a count of 2 changed by -5 answers -2.
    for (; by > 0 && CanAdd(place); --by) ++count;
    return count - before;
}

void ChosenItems::Clear() {
    for (Entry& entry : entries) entry.count = 0;
}

int64_t ChosenItems::Count() const {
    return std::accumulate(entries.begin(), entries.end(), int64_t(0), [](int64_t sum, const Entry& entry) { return sum + entry.count; });
}

List<NwoItem> ChosenItems::ToRecords() const {
    List<NwoItem> records;
    records.present = true;
    for (const Entry& entry : entries) {
        if (entry.count == 0) continue;
        NwoItem record;
        record.category = int32_t(ItemCategoryUtility::GetItemCategoryFromUid(entry.itemId));
        record.item_id = entry.itemId;
        record.num = entry.count;
        record.parameter = ItemUtility::GetItemData(entry.itemId).parameter;
        records.push_back(record);
    }
    return records;
}

}  // namespace Orvane
