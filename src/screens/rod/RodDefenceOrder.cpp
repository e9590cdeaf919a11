/*
 * Keeps the defending members in order on a local list and sorts it again after each change, so an
 * index passed in may point at someone else afterwards.
 */
#include "screens/rod/RodDefenceOrder.h"

namespace Orvane {

RodDefenceOrder::RodDefenceOrder(const Data::RodMembers& members) {
    // A member without a defence party starts at 0, whatever priority the record holds.
    for (const auto& member : members) places.push_back({member, member->defense_party.present ? member->defense_priority : 0});
    Sort();
}

// Set priorities come first, the smallest in front; the rest follow by greatest strength, latest
// login, then earliest joining.
void RodDefenceOrder::Sort() {
    std::ranges::stable_sort(places, {}, [](const Place& place) {
        const NwoRodGuildMember& member = *place.member;
        if (place.priority) return std::tuple(false, int64_t(place.priority), int64_t(0), int64_t(0));
        return std::tuple(true, -int64_t(member.defense_party.strength_value), -int64_t(member.last_login_at),
                          int64_t(member.join_guild_at));
    });
}

int32_t RodDefenceOrder::GetLast() const {
    int32_t last = 0;
    for (const Place& place : places) last = std::max(last, place.priority);
    return last;
}

// With 1, 2, 3, raising the third gives it 2 and its neighbour 3; a member at 0 takes GetLast() +
// 1 and displaces no one.
void RodDefenceOrder::Move(size_t index, int32_t step) {
    if (index >= places.size()) return;
    const Place before = places[index];
    if (!(step < 0 ? CanRise(before) : CanFall(before))) return;
    const int32_t next = before.priority ? before.priority + step : GetLast() + 1;
    for (Place& other : places)
        if (before.priority && other.priority == next) other.priority = before.priority;
    places[index].priority = next;
    Sort();
}

// Clearing the 2 of 1, 2, 3 turns the 3 into 2.
void RodDefenceOrder::Reset(size_t index) {
    if (index >= places.size()) return;
    const int32_t freed = std::exchange(places[index].priority, 0);
    for (Place& other : places)
        if (freed && other.priority > freed) --other.priority;
    Sort();
}

}  // namespace Orvane
