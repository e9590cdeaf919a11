/*
 * Binds the account-transfer calls to the server: for each one it names the fields of the request
 * and reply sections, the sections a reply may hold, and the path and code it is sent under. The
 * field lists repeat the structs in the header, so the two are changed together. Two routes end in
 * an execute call: one starts from a profile id and password, the other from a tolmek_id login
 * that may need a one-time password. In both, a check step returns the session_id that execute
 * sends back.
 */
#include "net/api/Takeover.h"

#include "net/Endpoint.h"

namespace Orvane {

SECTION(ApiTakeoverpasswordGet, Replace, password_data, tolmek_id);
REPLY(ApiTakeoverpasswordGet, replace);
ENDPOINT(ApiTakeoverpasswordGet, .path = "/api/takeoverpassword/get", .code = "2001");

SECTION(ApiTakeoverpasswordIssue, Replace, password_data);
REPLY(ApiTakeoverpasswordIssue, replace);
ENDPOINT(ApiTakeoverpasswordIssue, .path = "/api/takeoverpassword/issue", .code = "2002");

SECTION(ApiTakeoverpasswordCheck, Request, new_uuid, profile_id, password);
SECTION(ApiTakeoverpasswordCheck, Replace, session_id, user_data);
REPLY(ApiTakeoverpasswordCheck, replace);
// Auth and resVersion are off for the check and execute calls, which carry new_uuid in the request
// instead. Only the checks also clear changesPlayer: they hand back user_data and leave the move
// itself to execute.
ENDPOINT(ApiTakeoverpasswordCheck, .path = "/api/takeoverpassword/check", .code = "2003", .resVersion = false, .auth = false,
         .changesPlayer = false);

SECTION(ApiTakeoverpasswordExecute, Request, new_uuid, session_id, device_id, device_token, language_code);
SECTION(ApiTakeoverpasswordExecute, Replace, token_key, skyledge_user, skyledge_password, tutorial_progress_key, tutorial_progress_key2,
        quest_party_number, raid_party_number, ant_party_number, skyledge_uuid);
REPLY(ApiTakeoverpasswordExecute, replace);
ENDPOINT(ApiTakeoverpasswordExecute, .path = "/api/takeoverpassword/execute", .code = "2004", .resVersion = false, .auth = false,
         .timeoutControl = 1, .timeoutTitle = 7065, .timeoutText = 7066);

SECTION(ApiCollaborateaccountGet, Replace, common_point, tolmek_id);
REPLY(ApiCollaborateaccountGet, replace);
ENDPOINT(ApiCollaborateaccountGet, .path = "/api/collaborateaccount/get", .code = "2201");

SECTION(ApiCollaborateaccountRegister, Request, tolmek_id, tolmek_id_password);
SECTION(ApiCollaborateaccountRegister, Replace, credential);
REPLY(ApiCollaborateaccountRegister, replace);
ENDPOINT(ApiCollaborateaccountRegister, .path = "/api/collaborateaccount/register", .code = "2202");

SECTION(ApiCollaborateaccountRegisterotp, Request, credential_id, credential_token, otp);
// There is no REPLY line because the response is a plain ResponseCore with no sections to list.
ENDPOINT(ApiCollaborateaccountRegisterotp, .path = "/api/collaborateaccount/registerotp", .code = "2203");

SECTION(ApiTakeovertolmekidCheck, Request, new_uuid, tolmek_id, tolmek_id_password);
SECTION(ApiTakeovertolmekidCheck, Replace, credential, session_id, user_data);
REPLY(ApiTakeovertolmekidCheck, replace);
ENDPOINT(ApiTakeovertolmekidCheck, .path = "/api/takeovertolmekid/check", .code = "2401", .resVersion = false, .auth = false,
         .changesPlayer = false);

SECTION(ApiTakeovertolmekidCheckotp, Request, new_uuid, credential_id, credential_token, otp);
SECTION(ApiTakeovertolmekidCheckotp, Replace, session_id, user_data);
REPLY(ApiTakeovertolmekidCheckotp, replace);
ENDPOINT(ApiTakeovertolmekidCheckotp, .path = "/api/takeovertolmekid/checkotp", .code = "2402", .resVersion = false, .auth = false,
         .changesPlayer = false);

SECTION(ApiTakeovertolmekidExecute, Request, new_uuid, session_id, device_id, device_token, language_code);
SECTION(ApiTakeovertolmekidExecute, Replace, token_key, skyledge_user, skyledge_password, tutorial_progress_key, tutorial_progress_key2,
        quest_party_number, raid_party_number, ant_party_number, skyledge_uuid);
REPLY(ApiTakeovertolmekidExecute, replace);
// The timeout settings match those of ApiTakeoverpasswordExecute, which keeps the last step of
// both routes alike.
ENDPOINT(ApiTakeovertolmekidExecute, .path = "/api/takeovertolmekid/execute", .code = "2403", .resVersion = false, .auth = false,
         .timeoutControl = 1, .timeoutTitle = 7065, .timeoutText = 7066);

}  // namespace Orvane
