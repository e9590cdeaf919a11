/*
 * Binds the two start-up requests to their fields, paths and codes. Both are sent with the
 * player's uuid and switch off resVersion and auth, as they come before a session id is at hand.
 */
#include "net/api/App.h"

#include "net/Endpoint.h"

namespace Orvane {

SECTION(ApiAppInit, Request, uuid);
SECTION(ApiAppInit, Replace, url, res_url, time_out, banner_time_out, asset_time_out, weburl_credit, weburl_terms, weburl_rights_expression,
        weburl_inquiry, weburl_id_registration, weburl_forget_password, weburl_acquired_point, weburl_forget_tolmekid, weburl_offcial_site,
        weburl_support, weburl_privacy_policy, weburl_transactions, weburl_home_notice_button, server_revision, table_revision,
        asset_revision, env_verification, maintenance_service_list, terms_version, evaluation_url, wiki_url, store_url,
        ant_box_gacha_detail);
REPLY(ApiAppInit, replace);
// The only endpoint here with startsService = true. The code stays a string: written as a number,
// 0101 would be octal and mean 65.
ENDPOINT(ApiAppInit, .path = "/api/app/init", .code = "0101", .resVersion = false, .auth = false, .startsService = true);

SECTION(ApiAppGetsessionid, Request, uuid);
SECTION(ApiAppGetsessionid, Replace, session_id);
REPLY(ApiAppGetsessionid, replace);
ENDPOINT(ApiAppGetsessionid, .path = "/api/app/getsessionid", .code = "0102", .resVersion = false, .auth = false);

}  // namespace Orvane
