// Service start-up.
#pragma once

#include "net/ApiCore.h"

namespace Orvane {

// Holds the data of the two requests made at service start. ApiAppInit fetches the settings,
// addresses and revisions, and ApiAppGetsessionid fetches a session id; both identify the caller
// by uuid alone. Each reply sits in an optional Replace section behind a pointer that is null at
// first.
struct ApiAppInit : ApiCore {
    struct Request {
        Text uuid;
    };
    struct Replace {
        Text url;
        Text res_url;
        // The three time-outs are lists, not single numbers, so check the length before taking an
        // element.
        List<uint32_t> time_out;
        List<uint32_t> banner_time_out;
        List<uint32_t> asset_time_out;
        Text weburl_credit;
        Text weburl_terms;
        Text weburl_rights_expression;
        Text weburl_inquiry;
        Text weburl_id_registration;
        Text weburl_forget_password;
        Text weburl_acquired_point;
        Text weburl_forget_tolmekid;
        Text weburl_offcial_site;
        Text weburl_support;
        Text weburl_privacy_policy;
        Text weburl_transactions;
        Text weburl_home_notice_button;
        // The revisions are text, unlike the numeric terms_version; ordering them as strings would
        // put "10" before "9".
        Text server_revision;
        Text table_revision;
        Text asset_revision;
        bool env_verification = false;
        List<uint32_t> maintenance_service_list;
        uint32_t terms_version = 0;
        Text evaluation_url;        // GlobalData.weburl_evaluation, only when not empty
        Text wiki_url;
        Text store_url;             // GlobalData.weburl_store, only when not empty
        Text ant_box_gacha_detail;  // GlobalData.ant_box_gacha_detail, only when not empty
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiAppInit();

    Request request;
    Response* response = nullptr;
};

struct ApiAppGetsessionid : ApiCore {
    struct Request {
        Text uuid;
    };
    struct Replace {
        Text session_id;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiAppGetsessionid();

    Request request;
    Response* response = nullptr;
};

}  // namespace Orvane
