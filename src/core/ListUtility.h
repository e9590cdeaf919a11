// What the rules and screens do with lists.
#pragma once

#include "core/MtRandom.h"
#include "engine/Random.h"

namespace Orvane {

// The sort of battles: `compare(a, b)` is negative, 0 or positive and may draw random numbers on ties, so
// the order in which it is asked is part of a battle. Equal elements keep their order.
template <class T, class Compare>
void InsertionSort(std::vector<T>& list, Compare compare) {
    for (auto next = list.begin(); next != list.end(); ++next) {
        auto place = next;
        while (place != list.begin() && compare(*std::prev(place), *next) > 0) --place;
        std::rotate(place, next, std::next(next));
    }
}

// The first of these that is not 0 orders two elements.
template <class T>
using Comparisons = std::vector<std::function<int(const T&, const T&)>>;

namespace ListUtility {

// By comparisons that depend on nothing but the two elements.
template <class T>
void Sort(std::vector<T>& list, const std::type_identity_t<Comparisons<T>>& orders) {
    std::stable_sort(list.begin(), list.end(), [&](const T& a, const T& b) {
        for (const auto& compare : orders)
            if (int order = compare(a, b)) return order < 0;
        return false;
    });
}

template <class T>
void ReverseSort(std::vector<T>& list, const std::type_identity_t<Comparisons<T>>& orders) {
    Sort(list, orders);
    std::reverse(list.begin(), list.end());
}

template <class T>
void Shuffle(std::vector<T>& list) {
    for (size_t i = 0; i + 1 < list.size(); ++i) std::swap(list[i], list[size_t(RandomBetween(int64_t(i), int64_t(list.size()) - 1))]);
}

template <class T>
void ShuffleByMtRandom(std::vector<T>& list, MtRandom& random) {
    for (size_t i = 0; i + 1 < list.size(); ++i) std::swap(list[i], list[size_t(random.Range(int32_t(i), int32_t(list.size())))]);
}

template <class T>
bool Contains(const std::vector<T>& list, const std::type_identity_t<T>& value) {
    return std::find(list.begin(), list.end(), value) != list.end();
}

// The elements of `first`, repeats too, that `second` lacks.
template <class T>
std::vector<T> Except(std::vector<T> first, const std::vector<T>& second) {
    std::erase_if(first, [&](const T& value) { return Contains(second, value); });
    return first;
}

template <class T>
bool IsInRange(const std::vector<T>& list, int64_t index) {
    return index >= 0 && index < int64_t(list.size());
}

}  // namespace ListUtility

namespace ListExtension {

// The last of the greatest; the type's default for an empty list.
template <class T>
T Max(const std::vector<T>& list) {
    T greatest = list.empty() ? T() : list.front();
    for (const T& value : list)
        if (!(value < greatest)) greatest = value;
    return greatest;
}

// One occurrence for each element of `removed`.
template <class T>
void Remove(std::vector<T>& list, const std::vector<T>& removed) {
    for (const T& value : removed)
        if (auto found = std::find(list.begin(), list.end(), value); found != list.end()) list.erase(found);
}

template <class T, class Range>
void AddRangeSafe(std::vector<T>& list, const Range& added) {
    list.insert(list.end(), added.begin(), added.end());
}

// Appends what the list lacks, once.
template <class T>
void MergeRangeSafe(std::vector<T>& list, const std::vector<T>& added) {
    for (const T& value : added)
        if (!ListUtility::Contains(list, value)) list.push_back(value);
}

}  // namespace ListExtension

}  // namespace Orvane
