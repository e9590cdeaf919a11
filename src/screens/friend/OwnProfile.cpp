/*
 * Lays a queue of pending changes over the saved profile. Get replays them all on a copy, in
 * order, so the later wish wins; SendNext applies only the first one to the saved profile and
 * sends the result. Once that is answered the wish leaves the queue, the next one goes out, and
 * onAnswer lets the listeners read the new state. The requests belong to no screen.
 */
#include "screens/friend/OwnProfile.h"

#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/Json.h"
#include "core/SceneController.h"
#include "data/Character.h"
#include "data/DataUtility.h"
#include "data/ErrorReport.h"
#include "data/LocalData.h"
#include "data/SmutFilter.h"
#include "net/GlobalData.h"
#include "net/NetworkManager.h"
#include "net/api/User.h"
#include "screens/quest/QuestSceneScript.h"
#include "tables/Scenes.h"

namespace Orvane {

static NwoUserProfile& Saved() { return GlobalData::Instance().user_profile; }

static ApiUserSetprofile::Request GetRequest(const NwoUserProfile& profile) {
    return {profile.avator_character_id,
            profile.first_favorite_user_character_id,
            profile.second_favorite_user_character_id,
            profile.profile_comment,
            uint32_t(profile.birth_month),
            uint32_t(profile.birth_day),
            profile.gender,
            profile.element};
}

// Compares only what would be sent: the request as JSON, and the name, which has a request of its
// own.
static bool AreSame(const NwoUserProfile& one, const NwoUserProfile& other) {
    return one.name == other.name && JsonMapper::ToJson(GetRequest(one)) == JsonMapper::ToJson(GetRequest(other));
}

// The hero has another figure now.
static void ShowHeroOnQuests() {
    auto* quests = Global::sceneController().FindSceneBase<QuestSceneScript>(SCENES::Quest);
    for (uint32_t id : {Saved().avator_character_id, Saved().first_favorite_user_character_id, Saved().second_favorite_user_character_id})
        if (const auto unit = Global::localData().GetOwnCharacter(int32_t(id));
            quests && unit && DataUtility::IsHeroOfEpisode2(unit->baseId()))
            quests->ChangePlayerCharacter(unit->uid);
}

NwoUserProfile OwnProfile::Get() const {
    NwoUserProfile profile = Saved();
    for (const Wish& wish : wishes) wish(profile);
    return profile;
}

void OwnProfile::Change(Wish wish) {
    const NwoUserProfile before = Get();
    wishes.push_back(std::move(wish));
    // Measured against Get, not against the saved profile: with element 1 saved and 2 waiting, a
    // wish for 1 is a real change and stays. One without effect is dropped unsent. A size of 1
    // means that nothing was on its way; otherwise `settle` sends this one in its turn.
    if (AreSame(Get(), before)) wishes.pop_back();
    else if (wishes.size() == 1) SendNext();
}

void OwnProfile::SendNext() {
    if (wishes.empty()) return;
    NwoUserProfile wanted = Saved();
    wishes.front()(wanted);
    auto settle = [this] {
        wishes.pop_front();
        SendNext();
        onAnswer();
    };
    auto tell = [settle]<class Api>(Api& done) {
        // Settling comes first, so a refused wish is out of Get and the listeners have been told
        // before a dialog opens.
        settle();
        if (done.Result() == Api::ERROR_NGWORD) SmutFilter::ShowNGWordDialog();
        if (done.Result() == Api::ERROR_ENTERED_GRANWARS) Global::dialogManger().OpenApiErrorDialog(done, ErrorDialogType::ButtonReturn);
    };
    // A wish should change either the name or the other fields: when the name differs, only the
    // name is sent.
    if (wanted.name != Saved().name) {
        ApiUserUpdateusername api;
        api.request.name = wanted.name;
        auto take = [tell](ApiUserUpdateusername& done) {
            if (done.Result() == ApiCore::SUCCESS && done.response->update.present) {
                const Text& changed = done.response->update.name;
                // The name is kept in two records, and both must have it before `tell` wakes the
                // listeners.
                GlobalData::Instance().user_data.name = Saved().name = changed;
                ErrorReport::SetUserName(changed);
            }
            tell(done);
        };
        return Global::networkManager().Connect(api, Owner::Nobody(), take, settle);
    }
    ApiUserSetprofile api;
    api.request = GetRequest(wanted);
    // The gender is copied when the request is made, so that it can be compared with what is saved
    // once the answer is in.
    auto take = [tell, genderBefore = Saved().gender](ApiUserSetprofile& done) {
        tell(done);
        if (Saved().gender != genderBefore) ShowHeroOnQuests();
    };
    Global::networkManager().Connect(api, Owner::Nobody(), take, settle);
}

}  // namespace Orvane
