/*
 * Fills the session from the settings when it is constructed, and later takes from replies what
 * they have in common. UpdateResponse passes on the server time, keeps the key for the next
 * request, and hands achievements to the screen or to a list for later. A resource version has two
 * stages: the first one is current at once, a different one waits in new_res_version until
 * UpdateResVersion makes it current.
 */
#include "net/GlobalData.h"

#include "core/Global.h"
#include "data/AchievementProgressManager.h"
#include "data/GeneralUtility.h"
#include "data/StringUtility.h"
#include "engine/Preferences.h"
#include "engine/Settings.h"
#include "net/ApiCore.h"
#include "net/Utility.h"
#include "net/records/Shop.h"

namespace Orvane {

GlobalData::GlobalData()
    : weburl_help(Setting("weburl_help")),
      weburl_credit(Setting("weburl_credit")),
      weburl_terms(Setting("weburl_terms")),
      weburl_rights_expression(Setting("weburl_rights_expression")),
      weburl_inquiry(Setting("weburl_inquiry")),
      weburl_id_registration(Setting("weburl_id_registration")),
      weburl_transactions(Setting("weburl_transactions")),
      weburl_forget_password(Setting("weburl_forget_password")),
      weburl_acquired_point(Setting("weburl_acquired_point")),
      weburl_forget_tolmekid(Setting("weburl_forget_tolmekid")),
      weburl_official_site(Setting("weburl_official_site")),
      weburl_support(Setting("weburl_support")),
      weburl_privacy_policy(Setting("weburl_privacy_policy")),
      weburl_wiki(Setting("weburl_wiki")),
      weburl_evaluation(Setting("weburl_evaluation")),
      weburl_maintenance(Setting("weburl_maintenance")),
      weburl_home_notice_button(Setting("weburl_home_notice_button")),
      weburl_store(Setting("weburl_store")),
      skyledge_uuid(Setting("skyledge_uuid")) {
    LoadServerUrl();
}

GlobalData::~GlobalData() = default;

void GlobalData::LoadServerUrl() { base_url = Setting("service_host"); }

void GlobalData::SaveServerUrl(const std::string& address) const {
    Preferences& preferences = Singleton<Preferences>::Instance();
    preferences.SetString("Orvane_server_url_key", address);
    preferences.Flush();
}

const std::string& GlobalData::app_version() {
    // Built on the first call and then kept: version "1.2" with identity "34" gives "1.2@34".
    if (appVersion.empty()) appVersion = Version::GetAppVersion() + "@" + Setting("build_identity");
    return appVersion;
}

void GlobalData::SetResVersion(const std::string& version) {
    if (version.empty()) return;
    // With "a" current, "b" only waits and res_version() still answers "a"; a further "a" does not
    // withdraw it.
    if (resVersion.empty()) resVersion = version;
    else if (version != resVersion) new_res_version = version;
}

void GlobalData::UpdateResVersion() {
    // The exchange also empties new_res_version, so resVersionChange() answers false from here on.
    if (!new_res_version.empty()) resVersion = std::exchange(new_res_version, {});
}

void GlobalData::UpdateResponse(const ResponseCore& reply, bool cacheAchievement) {
    WebNetwork::Utility::SetServerTime(reply.server_time);
    // A reply without a key leaves the previous one for the next request.
    if (reply.retrans_key != nullptr) retrans_key = reply.retrans_key;
    SetResVersion(reply.res_version);
    if (reply.notice_achievement == nullptr) return;
    // The kept list is replaced, not extended, by a later reply that brings achievements.
    if (cacheAchievement) cacheAchievementList = reply.notice_achievement;
    else Global::achievementProgressManager().ShowAchievementProgress(reply.notice_achievement);
}

std::string GlobalData::GetUserName() const { return StringSurrogateUtility::DeleteCrLf(user_profile.name); }

void GlobalData::SetVipDays(int32_t days) {
    vip_days = days;
    vip_received_server_time = WebNetwork::Utility::NowServerDateTime().seconds;
}

}  // namespace Orvane
