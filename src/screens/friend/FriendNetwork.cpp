#include "screens/friend/FriendNetwork.h"

#include "core/DialogManager.h"
#include "core/Global.h"
#include "net/NetworkManager.h"

namespace Orvane::FriendNetwork {

template <class Api>
static void Connect(const Api& api, Owner owner, Callback<Api> callback, std::function<void()> onGivenUp) {
    constexpr bool tellsRefusal = std::is_same_v<Api, ApiFriendSearch> || std::is_same_v<Api, ApiFriendFollow>;
    Global::networkManager().Connect(
        api, std::move(owner),
        [callback = std::move(callback)](Api& done) {
            if (tellsRefusal && done.Result() != ApiCore::SUCCESS) Global::dialogManger().OpenApiErrorDialog(done, ErrorDialogType::ButtonClose);
            if (callback) callback(done);
        },
        std::move(onGivenUp));
}

template <class Api>
static void AskForPage(int32_t page, Owner owner, Callback<Api> callback, std::function<void()> onGivenUp) {
    Api api;
    api.request.page_number = page;
    Connect(api, std::move(owner), std::move(callback), std::move(onGivenUp));
}
template <class Api>
static void AskAbout(uint32_t profileId, Owner owner, Callback<Api> callback, std::function<void()> onGivenUp) {
    Api api;
    api.request.profile_id = profileId;
    Connect(api, std::move(owner), std::move(callback), std::move(onGivenUp));
}

void RequestGetFollowList(int32_t page, Owner owner, Callback<ApiFriendGetfollowlist> callback, std::function<void()> onGivenUp) {
    AskForPage(page, std::move(owner), std::move(callback), std::move(onGivenUp));
}
void RequestGetFollowerList(int32_t page, Owner owner, Callback<ApiFriendGetfollowerlist> callback, std::function<void()> onGivenUp) {
    AskForPage(page, std::move(owner), std::move(callback), std::move(onGivenUp));
}
void RequestFriendSearch(uint32_t profileId, Owner owner, Callback<ApiFriendSearch> callback, std::function<void()> onGivenUp) {
    AskAbout(profileId, std::move(owner), std::move(callback), std::move(onGivenUp));
}
void RequestFriendFollow(uint32_t profileId, Owner owner, Callback<ApiFriendFollow> callback, std::function<void()> onGivenUp) {
    AskAbout(profileId, std::move(owner), std::move(callback), std::move(onGivenUp));
}
void RequestFriendRemove(uint32_t profileId, Owner owner, Callback<ApiFriendRemove> callback, std::function<void()> onGivenUp) {
    AskAbout(profileId, std::move(owner), std::move(callback), std::move(onGivenUp));
}

void ChangeFollowState(const NwoFriendProfile& profile, Owner owner, std::function<void(const NwoFriendProfile&)> callback) {
    auto apply = [callback = std::move(callback)](auto& done) {
        if (done.Result() == ApiCore::SUCCESS && done.response->replace.present && done.response->replace.profile_data.present)
            callback(done.response->replace.profile_data);
    };
    if (IsFollowed(profile.follow_state)) RequestFriendRemove(profile.profile_id, std::move(owner), apply);
    else RequestFriendFollow(profile.profile_id, std::move(owner), apply);
}

}  // namespace Orvane::FriendNetwork
