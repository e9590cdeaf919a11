// A set and a map that are walked in the order in which their keys came. References and iterators stay
// good until their own entry goes.
#pragma once

#include "engine/Std.h"

namespace Orvane {

// What both share: the entries in order, and an index once there are many.
template <class Key, class Entry, const Key& (*KeyOf)(const Entry&)>
class Ordered {
    using Entries = std::list<Entry>;

public:
    using iterator = typename Entries::iterator;
    using const_iterator = typename Entries::const_iterator;

    Ordered() = default;
    Ordered(const Ordered& other) : entries(other.entries) { MakeIndex(); }
    Ordered(Ordered&& other) noexcept { swap(other); }
    Ordered& operator=(Ordered other) noexcept {
        swap(other);
        return *this;
    }
    void swap(Ordered& other) noexcept {
        entries.swap(other.entries);
        slots.swap(other.slots);
    }

    iterator begin() { return entries.begin(); }
    iterator end() { return entries.end(); }
    const_iterator begin() const { return entries.begin(); }
    const_iterator end() const { return entries.end(); }
    int Count() const { return int(entries.size()); }
    bool IsEmpty() const { return entries.empty(); }
    bool Contains(const Key& key) const { return Locate(key) != entries.end(); }

    bool Remove(const Key& key) {
        auto found = Locate(key);
        if (found == entries.end()) return false;
        Remove(found);
        return true;
    }

    // The entry after it, for loops that remove as they go.
    iterator Remove(const_iterator place) {
        if (!slots.empty()) Forget(KeyOf(*place));
        return entries.erase(place);
    }

    void Clear() {
        slots.clear();
        entries.clear();
    }

protected:
    static constexpr size_t Few = 8;

    iterator Locate(const Key& key) const {
        auto& list = const_cast<Entries&>(entries);
        if (slots.empty()) return std::find_if(list.begin(), list.end(), [&](const Entry& entry) { return KeyOf(entry) == key; });
        const Slot& slot = slots[SlotOf(key)];
        return slot.hash ? slot.place : list.end();
    }

    // The entry of that key, which is made when there is none yet.
    template <class Made>
    std::pair<iterator, bool> Place(Made&& made) {
        auto found = Locate(KeyOf(made));
        if (found != entries.end()) return {found, false};
        auto place = entries.insert(entries.end(), std::forward<Made>(made));
        if (entries.size() * 2 > slots.size()) MakeIndex();
        else slots[SlotOf(KeyOf(*place))] = {HashOf(KeyOf(*place)), place};
        return {place, true};
    }

private:
    struct Slot {
        size_t hash = 0;  // 0: free
        iterator place;
    };

    static size_t HashOf(const Key& key) { return std::hash<Key>()(key) * 0x9E3779B97F4A7C15 | 1; }
    size_t HomeOf(size_t hash) const { return hash >> 32 & (slots.size() - 1); }
    size_t After(size_t slot) const { return (slot + 1) & (slots.size() - 1); }

    // Where the key is, or the free slot where it belongs.
    size_t SlotOf(const Key& key) const {
        const size_t hash = HashOf(key);
        size_t slot = HomeOf(hash);
        while (slots[slot].hash && (slots[slot].hash != hash || !(KeyOf(*slots[slot].place) == key))) slot = After(slot);
        return slot;
    }

    // Those behind it move up, so that no search ends before it finds them.
    void Forget(const Key& key) {
        size_t gap = SlotOf(key);
        for (size_t slot = After(gap); slots[slot].hash; slot = After(slot)) {
            const size_t way = slot - HomeOf(slots[slot].hash), back = slot - gap;
            if ((way & (slots.size() - 1)) < (back & (slots.size() - 1))) continue;
            slots[gap] = slots[slot];
            gap = slot;
        }
        slots[gap] = {};
    }

    void MakeIndex() {
        slots.clear();
        if (entries.size() <= Few) return;
        slots.resize(std::bit_ceil(entries.size() * 3));
        for (auto place = entries.begin(); place != entries.end(); ++place) slots[SlotOf(KeyOf(*place))] = {HashOf(KeyOf(*place)), place};
    }

    Entries entries;
    std::vector<Slot> slots;  // by the key's hash; none while there are few
};

template <class Key>
const Key& KeyOfSet(const Key& entry) {
    return entry;
}

template <class Key, class Value>
const Key& KeyOfMap(const std::pair<const Key, Value>& entry) {
    return entry.first;
}

template <class Key>
class OrderedSet : public Ordered<Key, Key, KeyOfSet<Key>> {
    using Base = Ordered<Key, Key, KeyOfSet<Key>>;

public:
    OrderedSet() = default;
    OrderedSet(std::initializer_list<Key> keys) {
        for (const Key& key : keys) Add(key);
    }
    bool Add(Key key) { return this->Place(std::move(key)).second; }  // false: it was there

    typename Base::const_iterator begin() const { return Base::begin(); }
    typename Base::const_iterator end() const { return Base::end(); }
};

template <class Key, class Value>
class OrderedMap : public Ordered<Key, std::pair<const Key, Value>, KeyOfMap<Key, Value>> {
    using Entry = std::pair<const Key, Value>;

public:
    OrderedMap() = default;
    OrderedMap(std::initializer_list<Entry> entries) {
        for (const Entry& entry : entries) this->Place(entry);
    }
    bool Add(Key key, Value value) {  // false, and nothing changes: it was there
        return this->Place(Entry(std::move(key), std::move(value))).second;
    }
    Value& operator[](const Key& key) {
        auto found = this->Locate(key);
        return found != this->end() ? found->second : this->Place(Entry(key, Value())).first->second;
    }
    Value* Find(const Key& key) {
        auto found = this->Locate(key);
        return found != this->end() ? &found->second : nullptr;
    }
    const Value* Find(const Key& key) const { return const_cast<OrderedMap*>(this)->Find(key); }
};

}  // namespace Orvane
