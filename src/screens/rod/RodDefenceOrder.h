// In which order the members of a guild defend it. Its leader moves them, and the server hears of it when that is done.
#pragma once

#include "data/DataRod.h"

namespace Orvane {

struct RodDefenceOrder {
    struct Place {
        Data::RodMember member;
        int32_t priority;  // from 1; 0: none
    };
    std::vector<Place> places;  // the first to defend comes first, those without a priority follow by their strength

    explicit RodDefenceOrder(const Data::RodMembers& members);

    int32_t GetLast() const;  // the largest priority
    bool CanRise(const Place& place) const { return place.priority != 1; }
    bool CanFall(const Place& place) const { return place.priority == 0 || place.priority != GetLast(); }
    // Whoever has no priority yet gets the last one, either way.
    void Raise(size_t index) { Move(index, -1); }
    void Lower(size_t index) { Move(index, 1); }
    void Reset(size_t index);  // those behind move up

private:
    void Move(size_t index, int32_t step);
    void Sort();
};

}  // namespace Orvane
