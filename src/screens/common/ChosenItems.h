// So many of each item, as the player gathers them to use them together.
#pragma once

#include "core/Record.h"
#include "data/DataItem.h"

namespace Orvane {

struct ChosenItems {
    struct Entry {
        uint32_t itemId = 0;
        int64_t held = 0, count = 0;
    };
    std::vector<Entry> entries;                   // an item may have several, for different uses
    std::function<bool(const Entry&)> isEnough{};  // no more of it is of any use; without it, all may be taken

    void Offer(const std::vector<uint32_t>& itemIds);  // as many as the player has; none is chosen yet
    bool CanAdd(size_t place) const;
    int64_t Change(size_t place, int64_t by);  // one after another, as far as it goes; answers how far that was
    void Clear();                              // they stay on offer
    int64_t Count() const;
    List<NwoItem> ToRecords() const;  // those that have been chosen
};

}  // namespace Orvane
