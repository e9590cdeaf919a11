/*
 * Binds the push notice settings call to its path and code and lists its seven request flags.
 */
#include "net/api/PushNotice.h"

#include "net/Endpoint.h"

namespace Orvane {

SECTION(ApiPushnoticeSet, Request, stamina_notice_flg, raid_stamina_notice_flg, raid_event_notice_flg, ant_notice_flg, operation_notice_flg,
        zenbel_notice_flg, rod_battlestart_notice_flg);
ENDPOINT(ApiPushnoticeSet, .path = "/api/pushnotice/set", .code = "2301");

}  // namespace Orvane
