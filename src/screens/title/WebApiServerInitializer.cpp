/*
 * Sends the app-init request and turns its outcome into `state` and into settings in GlobalData.
 * Initialize returns without waiting, so callers have to watch `state`; the reply later leads to
 * Apply or to Fail. Apply spreads addresses, revisions and timeouts, while Fail keeps the
 * maintenance texts and the pages that go with them.
 */
#include "screens/title/WebApiServerInitializer.h"

#include "core/Global.h"
#include "engine/Http.h"
#include "net/GlobalData.h"
#include "net/NetworkManager.h"
#include "net/Utility.h"
#include "net/api/App.h"

namespace Orvane {

void WebApiServerInitializer::Initialize() {
    // Allows one request at a time. From any other state a call asks again, so Offline and Error
    // can be retried.
    if (state == State::Running) return;
    if (!Singleton<Http>::Instance().isNetworkReachable()) {
        state = State::Offline;
        return;
    }
    state = State::Running;
    ApiAppInit api;
    api.request.uuid = GlobalData::Instance().uuid;
    Global::networkManager().Connect(
        api, this,
        [this](ApiAppInit& done) {
            // A successful reply without its `replace` part goes to Fail and ends as Error, since
            // Apply takes nearly everything from that part.
            if (done.Result() == ApiCore::SUCCESS && done.response->replace.present) {
                state = State::Success;
                Apply(done);
            } else {
                Fail(done);
            }
        },
        [this] { state = State::Error; });
}

// Changes GlobalData and the timeouts but no member, so it can also serve a reply that was fetched
// elsewhere.
void WebApiServerInitializer::Apply(const ApiAppInit& api) {
    const ApiAppInit::Replace& reply = api.response->replace;
    GlobalData& data = GlobalData::Instance();
    // Unlike the page addresses below, these are taken over even when they are empty.
    data.url = reply.url;
    data.res_url = reply.res_url;
    data.SetResVersion(api.response->res_version);
    data.server_time = api.response->server_time;
    data.maintenance_service_list = reply.maintenance_service_list;
    WebNetwork::Utility::TimeoutLimit().Replace(reply.time_out);
    WebNetwork::Utility::BannerTimeoutLimit().Replace(reply.banner_time_out);
    WebNetwork::Utility::AssetTimeoutLimit().Replace(reply.asset_time_out);
    // An address that the server leaves out stays as it is.
    const std::pair<std::string&, const Text&> pages[] = {
        {data.weburl_credit, reply.weburl_credit},
        {data.weburl_terms, reply.weburl_terms},
        {data.weburl_rights_expression, reply.weburl_rights_expression},
        {data.weburl_inquiry, reply.weburl_inquiry},
        {data.weburl_id_registration, reply.weburl_id_registration},
        {data.weburl_transactions, reply.weburl_transactions},
        {data.weburl_forget_password, reply.weburl_forget_password},
        {data.weburl_acquired_point, reply.weburl_acquired_point},
        {data.weburl_forget_tolmekid, reply.weburl_forget_tolmekid},
        {data.weburl_official_site, reply.weburl_offcial_site},
        {data.weburl_support, reply.weburl_support},
        {data.weburl_privacy_policy, reply.weburl_privacy_policy},
        {data.weburl_wiki, reply.wiki_url},
        {data.weburl_store, reply.store_url},
        {data.weburl_evaluation, reply.evaluation_url},
        {data.ant_box_gacha_detail, reply.ant_box_gacha_detail},
    };
    for (const auto& [target, value] : pages)
        if (!value.empty()) target = value;
    data.server_revision = reply.server_revision;
    data.table_revision = reply.table_revision;
    data.asset_revision = reply.asset_revision;
    data.terms_version = reply.terms_version;
    data.storeReviewFlag = reply.env_verification;
}

void WebApiServerInitializer::Fail(ApiAppInit& api) {
    if (api.Result() != ApiCore::ERROR_MAINTENANCE) {
        state = State::Error;
        return;
    }
    GlobalData& data = GlobalData::Instance();
    data.url = data.base_url;
    // The support pages that work meanwhile.
    std::string* const pages[] = {&data.weburl_rights_expression, &data.weburl_inquiry, &data.weburl_privacy_policy};
    // Messages 2, 3 and 4 belong to pages 0, 1 and 2, so message 3 replaces weburl_inquiry. An
    // empty message leaves the address as it is.
    for (size_t i = 0; i < std::size(pages); ++i)
        if (std::string page = api.GetOptionMessages(i + 2); !page.empty()) *pages[i] = std::move(page);
    maintenanceTitle = api.ErrorTitle();
    maintenanceMessage = api.ErrorText();
    // Set last, so whoever sees Maintenance finds title and message filled in.
    state = State::Maintenance;
}

}  // namespace Orvane
