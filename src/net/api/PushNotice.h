// Push notices.
#pragma once

#include "net/ApiCore.h"

namespace Orvane {

// Sends all seven switches together and gets no sections back.
struct ApiPushnoticeSet : ApiCore {
    // Every flag starts false, so fill in all of them, not just the one that changed.
    struct Request {
        bool stamina_notice_flg = false;
        bool raid_stamina_notice_flg = false;
        bool raid_event_notice_flg = false;
        bool ant_notice_flg = false;
        bool operation_notice_flg = false;
        bool zenbel_notice_flg = false;
        bool rod_battlestart_notice_flg = false;
    };
    using Response = ResponseCore;

    ApiPushnoticeSet();

    Request request;
    Response* response = nullptr;
};

}  // namespace Orvane
