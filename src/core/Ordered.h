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
        index.swap(other.index);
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
        index.erase(KeyOf(*place));
        return entries.erase(place);
    }

    void Clear() {
        index.clear();
        entries.clear();
    }

protected:
    static constexpr size_t Few = 8;

    iterator Locate(const Key& key) const {
        auto& list = const_cast<Entries&>(entries);
        if (index.empty()) return std::find_if(list.begin(), list.end(), [&](const Entry& entry) { return KeyOf(entry) == key; });
        auto found = index.find(key);
        return found != index.end() ? found->second : list.end();
    }

    // The entry of that key, which is made when there is none yet.
    template <class Made>
    std::pair<iterator, bool> Place(Made&& made) {
        auto found = Locate(KeyOf(made));
        if (found != entries.end()) return {found, false};
        auto place = entries.insert(entries.end(), std::forward<Made>(made));
        if (!index.empty())
            index.emplace(KeyOf(*place), place);
        else
            MakeIndex();
        return {place, true};
    }

private:
    void MakeIndex() {
        if (entries.size() <= Few) return;
        for (auto place = entries.begin(); place != entries.end(); ++place) index.emplace(KeyOf(*place), place);
    }

    Entries entries;
    std::unordered_map<Key, iterator> index;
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
