/*
 * Builds the login requests, sends them through the request queue and spreads a successful reply
 * over the session, the local data and the save. The prelogin goes first, because its reply lets
 * the auth key be derived; the login then applies the player's data, and the bonus check sends the
 * same kind of login again after the tutorial. The last two share isCallApiToGetLoginBonusList:
 * the login sets it outside the tutorial, and the bonus check asks only while it is false. Both
 * send as nobody and tie just the callbacks to the caller's owner.
 */
#include "screens/title/LoginFunctionUtility.h"

#include "battle/BattleSave.h"
#include "core/Advertise.h"
#include "core/Global.h"
#include "core/Owned.h"
#include "data/Battle.h"
#include "data/DataUtility.h"
#include "data/GeneralUtility.h"
#include "data/KitraManeger.h"
#include "data/LocalData.h"
#include "data/LocalSave.h"
#include "data/LoginData.h"
#include "data/NotificationManager.h"
#include "data/Party.h"
#include "data/StringUtility.h"
#include "engine/Device.h"
#include "net/GlobalData.h"
#include "net/NetworkManager.h"
#include "net/Utility.h"
#include "net/api/User.h"

namespace Orvane::LoginFunctionUtility {
namespace {

using Data::LocalSave;
using Data::LocalSaveKey;

// Only filled and valid slots count, so an empty slot does not pull the average down. The division
// is on integers: levels 10, 11 and 13 give 34 / 3 = 11. A party without a valid character gives 0
// rather than a division by zero.
int32_t GetAverageLevel(const Data::Party& party) {
    int32_t sum = 0, count = 0;
    for (const auto& character : party.GetAllCharacters()) {
        if (!character || !character->isValid()) continue;
        sum += character->level;
        ++count;
    }
    return count ? sum / count : 0;
}

// Reads the local data, so both callers apply the login reply before they call it. For parties it
// sends the best average, not the best character: averages of 12 and 30 send 30. An empty
// collection sends no token, while parties without a valid character still send 0.
void ReportMilestones(uint32_t attributionId) {
    const Data::LocalData& player = Global::localData();
    AdvertiseBase& advertise = Global::advertise();
    advertise.SendToken(Milestone::USER_ID, int(attributionId));
    int32_t highest = 0;
    for (const auto& party : player.parties)
        if (party) highest = std::max(highest, GetAverageLevel(*party));
    if (!player.parties.empty()) advertise.SendToken(Milestone::CHARA_LEVEL, highest);
    // Without this reset the party average would be carried over into the zenbel maximum.
    highest = 0;
    for (const auto& [id, zenbel] : player.zenbels) highest = std::max(highest, zenbel->level);
    if (!player.zenbels.IsEmpty()) advertise.SendToken(Milestone::ZENBEL_LEVEL, highest);
}

}  // namespace

template <class Request>
void DescribeDevice(Request& request) {
    request.device_id = Singleton<Device>::Instance().uniqueId;
    request.device_token = KitraManeger::Instance().deviceToken;
    request.language_code = GeneralUtility::GetSystemLanguageString();
    request.region = GeneralUtility::GetLocalCultureString();
    // Whole hours only: an offset of 19800 is sent as 5, as the fraction is cut off.
    request.localtime = int32_t(GeneralUtility::GetLocalTimeOffset() / 3600);
    request.device_name = GeneralUtility::GetDeviceModelName();
    request.operating_system = GeneralUtility::GetOperatingSystem();
}
// The template's body stands in this source file, so other files can link only against the request
// types instantiated here. A new request type needs its own line.
template void DescribeDevice(ApiUserLogin::Request&);
template void DescribeDevice(ApiUserCreate::Request&);

void CallApiPrelogin(Owner owner, std::function<void()> onSuccess, OnError onError, std::function<void()> onGivenUp) {
    ApiUserPrelogin api;
    api.request.uuid = GlobalData::Instance().uuid;
    // The code is copied into a string because the local request ends with this function, while
    // the handler may run later.
    auto fail = [onError, code = std::string(api.ApiCode())](int32_t result) { onError(result, code); };
    Global::networkManager().Connect(
        api, owner,
        [onSuccess, fail](ApiUserPrelogin& api) {
            if (api.Result() != ApiCore::SUCCESS) return fail(api.Result());
            GlobalData& session = GlobalData::Instance();
            session.auth_key = WebNetwork::Utility::GetAuthKey(session.session_key, session.token_key);
            onSuccess();
        },
        onGivenUp);
}

// What the reply brings is the player's, whichever screen asked for it.
void CallApiLogin(Owner owner, std::function<void()> onSuccess, OnError onError, std::function<void()> onGivenUp) {
    ApiUserLogin api;
    DescribeDevice(api.request);
    const uint32_t battleId = LocalSave::GetUint(LocalSaveKey::BattleId);
    // The load stands first, as the battle data is read only after it has succeeded. A battle that
    // can be resumed is named by type and id; with a battle id of 0 the stored type goes out
    // alone; an id whose battle cannot be resumed sets neither field.
    if (Global::LoadBattleSaveData(battleId) && Global::battleSaveData().CanResume()) {
        api.request.battle_type = int32_t(Global::battleData()->type);
        api.request.battle_id = Global::battleData()->id;
    } else if (battleId == 0) {
        api.request.battle_type = LocalSave::GetInt(LocalSaveKey::BattleType);
    }
    api.request.is_tutorial = DataUtility::IsTutorial();
    // Follows the tutorial state just sent to the server, so a login during the tutorial leaves it
    // false and CheckLoginBonus will still ask later.
    Global::localData().isCallApiToGetLoginBonusList = !api.request.is_tutorial;
    auto fail = [onError = Owned(owner, std::move(onError)), code = std::string(api.ApiCode())](int32_t result) { onError(result, code); };
    Global::networkManager().Connect(
        api, Owner::Nobody(),
        [onSuccess = Owned(owner, std::move(onSuccess)), fail](ApiUserLogin& api) {
            const ApiUserLogin::Replace& reply = api.response->replace;
            if (api.Result() != ApiCore::SUCCESS) return fail(api.Result());
            // A success without this block has nothing to apply, so it is reported as a failure
            // before any local data is touched.
            if (!api.response->replace.present) return fail(ApiCore::ERROR_UNKNOWN);
            Global::ApplyLocalDataByApiUserLogin(api);
            LocalSave::SetString(LocalSaveKey::UserProfileId, StringUtility::GetProfileIdText(reply.user_data.profile_id));
            LocalSave::Save();
            GlobalData::Instance().push_notice = reply.push_notice_data;
            // Comes after the data, the save and the session are filled, so the caller can rely on
            // all three.
            onSuccess();
            ReportMilestones(reply.attribution_id);
            NotificationManager::Instance().UserLogin();
        },
        Owned(owner, std::move(onGivenUp)));
}

// Calls onEnd at once when there is nothing to fetch. Otherwise onEnd runs after success, failure
// and giving up alike, so the caller goes on without learning which it was.
void CheckLoginBonus(Owner owner, std::function<void()> onEnd) {
    Data::LocalData& player = Global::localData();
    if (player.isCallApiToGetLoginBonusList || DataUtility::IsTutorial()) return onEnd();
    // Set before sending, so that a second call made while the request is under way does not send
    // another.
    player.isCallApiToGetLoginBonusList = true;
    auto end = Owned(std::move(owner), std::move(onEnd));
    ApiUserLogin api;
    DescribeDevice(api.request);
    Global::networkManager().Connect(
        api, Owner::Nobody(),
        [end](ApiUserLogin& api) {
            const bool isUsable = api.Result() == ApiCore::SUCCESS && api.response->replace.present;
            if (isUsable) Global::ApplyLocalDataByApiUserLogin(api);
            end();
            if (isUsable) ReportMilestones(api.response->replace.attribution_id);
        },
        end);
}

}  // namespace Orvane::LoginFunctionUtility
