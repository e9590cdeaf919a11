// What players ask the server about each other. Where a search or a follow was refused, the player reads why before the
// callback hears of it; nobody hears of what the request queue settles itself but `onGivenUp`.
#pragma once

#include "engine/Event.h"
#include "net/api/Friend.h"

namespace Orvane::FriendNetwork {

template <class Api>
using Callback = std::function<void(Api& done)>;

void RequestGetFollowList(int32_t page, Owner owner, Callback<ApiFriendGetfollowlist> callback, std::function<void()> onGivenUp = {});
void RequestGetFollowerList(int32_t page, Owner owner, Callback<ApiFriendGetfollowerlist> callback, std::function<void()> onGivenUp = {});
void RequestFriendSearch(uint32_t profileId, Owner owner, Callback<ApiFriendSearch> callback, std::function<void()> onGivenUp = {});
void RequestFriendFollow(uint32_t profileId, Owner owner, Callback<ApiFriendFollow> callback, std::function<void()> onGivenUp = {});
void RequestFriendRemove(uint32_t profileId, Owner owner, Callback<ApiFriendRemove> callback, std::function<void()> onGivenUp = {});

// Follows or stops following. The callback takes how they stand to each other now.
void ChangeFollowState(const NwoFriendProfile& profile, Owner owner, std::function<void(const NwoFriendProfile& changed)> callback);
Event<const NwoFriendProfile&>& onFollowStateChanged();  // told after the callback, whoever has asked
constexpr bool IsFollowed(int32_t followState) { return followState % 2 == 1; }  // alone, or by each other
constexpr bool IsFriend(int32_t followState) { return followState == 3; }

}  // namespace Orvane::FriendNetwork
