/*
 * Builds the friend requests and hands them to the network manager. The public request functions
 * fill in a page number or a profile id and go through one template, which shows the error dialog
 * for refused searches and follows before it passes the answer on. Changing the follow state adds
 * a guard per profile against a second request, then updates the user's follow count, tells the
 * caller and raises a shared event.
 */
#include "screens/friend/FriendNetwork.h"

#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/Owned.h"
#include "net/GlobalData.h"
#include "net/NetworkManager.h"

namespace Orvane::FriendNetwork {

template <class Api>
static void Connect(const Api& api, Owner owner, Callback<Api> callback, std::function<void()> onGivenUp) {
    constexpr bool tellsRefusal = std::is_same_v<Api, ApiFriendSearch> || std::is_same_v<Api, ApiFriendFollow>;
    Global::networkManager().Connect(
        api, std::move(owner),
        [callback = std::move(callback)](Api& done) {
            // A refused list or removal opens no dialog here; the callback gets the failed result
            // and has to check it.
            if (tellsRefusal && done.Result() != ApiCore::SUCCESS)
                Global::dialogManger().OpenApiErrorDialog(done, ErrorDialogType::ButtonClose);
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

// Whose answer is still to come. What was asked for lets go of it in the end.
using Asked = std::map<uint32_t, std::weak_ptr<void>>;

Event<const NwoFriendProfile&>& onFollowStateChanged() { return Singleton<Event<const NwoFriendProfile&>>::Instance(); }

void ChangeFollowState(const NwoFriendProfile& profile, Owner owner, std::function<void(const NwoFriendProfile&)> callback) {
    // A profile not asked about yet gets an empty weak pointer here, which counts as expired, so
    // the first press goes through.
    std::weak_ptr<void>& asked = Singleton<Asked>::Instance()[profile.profile_id];
    if (!asked.expired()) return;  // a second press would find the contrary
    const std::shared_ptr<void> answer = std::make_shared<bool>();
    asked = answer;
    // The callback holds the lasting reference to `answer`. Once the request lets go of it,
    // answered or given up, the weak pointer expires and the profile can be asked about again.
    auto apply = [answer, tell = Owned(std::move(owner), std::move(callback))](auto& done) {
        if (done.Result() != ApiCore::SUCCESS || !done.response->replace.present) return;
        // The count is taken over even where the reply carries no profile; only the caller and the
        // event need one.
        GlobalData::Instance().user_profile.follow_count = done.response->replace.follow_count;
        const auto& changed = done.response->replace.profile_data;
        if (!changed.present) return;
        tell(changed);
        onFollowStateChanged()(changed);
    };
    // The request belongs to nobody, so the count and the event don't depend on the asking screen,
    // whose owner is bound to `tell` alone. State 3 is odd and sends a removal, state 2 is even
    // and sends a follow.
    if (IsFollowed(profile.follow_state)) RequestFriendRemove(profile.profile_id, Owner::Nobody(), apply);
    else RequestFriendFollow(profile.profile_id, Owner::Nobody(), apply);
}

}  // namespace Orvane::FriendNetwork
