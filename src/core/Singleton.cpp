/*
 * Managers sit in numbered slots, while a separate list keeps the order in which they came, so
 * that a store can end them backwards; stores nest, and each restores its predecessor.
 */
#include "core/Singleton.h"

namespace Orvane {
namespace {
ManagerStore* current = nullptr;
}

ManagerStore::ManagerStore() : before(std::exchange(current, this)) {}

ManagerStore::~ManagerStore() {
    closing = true;
    while (!order.empty()) {
        size_t slot = order.back();
        order.pop_back();
        slots[slot].reset();
    }
    current = before;
}

ManagerStore& ManagerStore::Current() {
    if (!current) throw std::logic_error("no client is running");
    return *current;
}

size_t ManagerStore::NextSlot() {
    static size_t next = 0;
    return next++;
}

void ManagerStore::Keep(size_t slot, std::shared_ptr<void> object) {
    if (slot >= slots.size()) slots.resize(slot + 1);
    // A replaced object counts as the newest: with 0, 1, 2 kept, a new 0 gives 1, 2, 0 and ends
    // first.
    std::erase(order, slot);
    if (object) order.push_back(slot);
    std::swap(slots[slot], object);  // the former one ends after it has left its place
}

void ManagerStore::RefuseWhileClosing() const {
    if (closing) throw std::logic_error("a manager was asked for while the client ends");
}

}  // namespace Orvane
