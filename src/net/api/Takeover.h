// Moving an account to another device.
#pragma once

#include "net/ApiCore.h"
#include "net/records/Player.h"

namespace Orvane {

// Asks for the transfer password record and the tolmek_id. It has no Request, so there are no
// fields for the caller to fill in.
struct ApiTakeoverpasswordGet : ApiCore {
    // Error numbers belong to one call, so compare them with the enum of the call that was sent.
    // The same name can have another value elsewhere: ERROR_PASSWORD_EXPIRED is 3 here but 2 in
    // ApiTakeoverpasswordCheck, where 3 is ERROR_PASSWORD_USED.
    enum : int32_t {
        ERROR_PASSWORD_USED = 2,
        ERROR_PASSWORD_EXPIRED = 3,
        // The 24 ERROR_QELT_AUTH names run in the same order in each enum that has them, but from
        // another first value: 4 here, 1 in the collaborateaccount calls and 2 in the
        // takeovertolmekid calls. ERROR_QELT_AUTH_OTP_REQUIRED is therefore 9, 6 and 7 in turn.
        ERROR_QELT_AUTH_UNEXPECTED_ERROR = 4,
        ERROR_QELT_AUTH_INVALID_PARAMETER = 5,
        ERROR_QELT_AUTH_BACKEND_SERVICE_ERROR = 6,
        ERROR_QELT_AUTH_AUTHENTICATION_FAILED = 7,
        ERROR_QELT_AUTH_AUTHENTICATION_RESET = 8,
        ERROR_QELT_AUTH_OTP_REQUIRED = 9,
        ERROR_QELT_AUTH_OTP_PASSWORD_LOCKED = 10,
        ERROR_QELT_AUTH_USER_NOT_FOUND = 11,
        ERROR_QELT_AUTH_USER_BLOCKED = 12,
        ERROR_QELT_AUTH_NO_USER_PROFILE = 13,
        ERROR_QELT_AUTH_NO_PARENTAL_CONSENT = 14,
        ERROR_QELT_AUTH_CREDENTIAL_NOT_FOUND = 15,
        ERROR_QELT_AUTH_DUPLICATE_USER = 16,
        ERROR_QELT_AUTH_DUPLICATE_CREDENTIAL = 17,
        ERROR_QELT_AUTH_TOLMEK_ID_USER_NOT_REGISTERED = 18,
        ERROR_QELT_AUTH_TOLMEK_ID_USER_LOCKED = 19,
        ERROR_QELT_AUTH_TOLMEK_ID_TEMP_PASSWORD_EXPIRED = 20,
        ERROR_QELT_AUTH_TOLMEK_ID_INVALID_USER = 21,
        ERROR_QELT_AUTH_TOLMEK_ID_USER_SUSPENDED = 22,
        ERROR_QELT_AUTH_TOLMEK_ID_USER_EXPIRED = 23,
        ERROR_QELT_AUTH_TOLMEK_ID_NOT_PURCHASED_RIGHT = 24,
        ERROR_QELT_AUTH_TOLMEK_ID_UNDER_MAINTENANCE = 25,
        ERROR_QELT_AUTH_TOLMEK_ID_SERVICE_NOT_REGISTERED = 26,
        ERROR_QELT_AUTH_TOLMEK_ID_OTP_SERVICE_IS_NO_LONGER_SUPPORTED = 27
    };
    struct Replace {
        // Maybe allows for a reply with no password record, so test it before reading.
        Maybe<NwoTakeoverPassword> password_data;
        Text tolmek_id;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiTakeoverpasswordGet();

    // Null when the call object is built, so reading the reply has to wait until this has been
    // set.
    Response* response = nullptr;
};

// Issues a transfer password and returns it in the same record type as ApiTakeoverpasswordGet, so
// code that shows the password can serve both calls.
struct ApiTakeoverpasswordIssue : ApiCore {
    // The value 1 has no name in ApiTakeoverpasswordGet, whose list starts at 2, so this error
    // belongs to issuing alone.
    enum : int32_t { ERROR_PASSWORD_ISSUED = 1 };
    struct Replace {
        Maybe<NwoTakeoverPassword> password_data;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiTakeoverpasswordIssue();

    Response* response = nullptr;
};

// First step of the password route, made for the new device. The reply brings user_data, which
// describes the account found, and a session_id to pass on to ApiTakeoverpasswordExecute.
struct ApiTakeoverpasswordCheck : ApiCore {
    enum : int32_t { ERROR_PASSWORD_INCORRECT = 1, ERROR_PASSWORD_EXPIRED = 2, ERROR_PASSWORD_USED = 3 };
    struct Request {
        Text new_uuid;            // GUID made once per new device, sent again on retries
        // Typed digits have to be turned into a number first and must fit 0 to 4294967295. A 0 may
        // also mean that nothing was set.
        uint32_t profile_id = 0;  // as typed by the player
        Text password;
    };
    struct Replace {
        // Ties this check to the execute call after it, so keep it until
        // ApiTakeoverpasswordExecute has been sent, retries included.
        Text session_id;
        Maybe<NwoUser> user_data;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiTakeoverpasswordCheck();

    Request request;
    Response* response = nullptr;
};

// Second step of the password route, which completes the transfer. It needs the session_id from
// ApiTakeoverpasswordCheck, so the check has to come first, and both send the same new_uuid.
// Unlike the check, it has no error enum of its own.
struct ApiTakeoverpasswordExecute : ApiCore {
    struct Request {
        Text new_uuid;       // GUID made once per new device, sent again on retries
        Text session_id;
        Text device_id;
        Text device_token;
        Text language_code;  // the transfer dialog sends null
    };
    struct Replace {
        // Login details for the new device. ApiUserCreate also hands out token_key and
        // skyledge_user, so a moved account starts from much the same data as a newly made one.
        Text token_key;
        Text skyledge_user;
        Text skyledge_password;
        // Both keys also come with ApiUserLogin and ApiTutorialProgress, and they are 64 bits
        // wide, so a 32-bit variable could cut them short.
        int64_t tutorial_progress_key = 0;
        int64_t tutorial_progress_key2 = 0;
        int32_t quest_party_number = 0;  // not read by the client
        int32_t raid_party_number = 0;   // not read by the client
        int32_t ant_party_number = 0;    // not read by the client
        Text skyledge_uuid;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiTakeoverpasswordExecute();

    Request request;
    Response* response = nullptr;
};

// Returns the common point record and the tolmek_id. Like ApiTakeoverpasswordGet, it has no
// request fields.
struct ApiCollaborateaccountGet : ApiCore {
    // These values are three lower than the same names in ApiTakeoverpasswordGet:
    // ERROR_QELT_AUTH_USER_NOT_FOUND is 8 here and 11 there.
    enum : int32_t {
        ERROR_QELT_AUTH_UNEXPECTED_ERROR = 1,
        ERROR_QELT_AUTH_INVALID_PARAMETER = 2,
        ERROR_QELT_AUTH_BACKEND_SERVICE_ERROR = 3,
        ERROR_QELT_AUTH_AUTHENTICATION_FAILED = 4,
        ERROR_QELT_AUTH_AUTHENTICATION_RESET = 5,
        ERROR_QELT_AUTH_OTP_REQUIRED = 6,
        ERROR_QELT_AUTH_OTP_PASSWORD_LOCKED = 7,
        ERROR_QELT_AUTH_USER_NOT_FOUND = 8,
        ERROR_QELT_AUTH_USER_BLOCKED = 9,
        ERROR_QELT_AUTH_NO_USER_PROFILE = 10,
        ERROR_QELT_AUTH_NO_PARENTAL_CONSENT = 11,
        ERROR_QELT_AUTH_CREDENTIAL_NOT_FOUND = 12,
        ERROR_QELT_AUTH_DUPLICATE_USER = 13,
        ERROR_QELT_AUTH_DUPLICATE_CREDENTIAL = 14,
        ERROR_QELT_AUTH_TOLMEK_ID_USER_NOT_REGISTERED = 15,
        ERROR_QELT_AUTH_TOLMEK_ID_USER_LOCKED = 16,
        ERROR_QELT_AUTH_TOLMEK_ID_TEMP_PASSWORD_EXPIRED = 17,
        ERROR_QELT_AUTH_TOLMEK_ID_INVALID_USER = 18,
        ERROR_QELT_AUTH_TOLMEK_ID_USER_SUSPENDED = 19,
        ERROR_QELT_AUTH_TOLMEK_ID_USER_EXPIRED = 20,
        ERROR_QELT_AUTH_TOLMEK_ID_NOT_PURCHASED_RIGHT = 21,
        ERROR_QELT_AUTH_TOLMEK_ID_UNDER_MAINTENANCE = 22,
        ERROR_QELT_AUTH_TOLMEK_ID_SERVICE_NOT_REGISTERED = 23,
        ERROR_QELT_AUTH_TOLMEK_ID_OTP_SERVICE_IS_NO_LONGER_SUPPORTED = 24
    };
    struct Replace {
        // Can be missing on its own, so its absence says nothing about tolmek_id.
        Maybe<NwoCommonPoint> common_point;
        Text tolmek_id;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiCollaborateaccountGet();

    Response* response = nullptr;
};

// Links the account to a tolmek_id in one step or two. Without a credential in the reply no
// one-time password is asked for; with one, the player's one-time password goes out through
// ApiCollaborateaccountRegisterotp.
struct ApiCollaborateaccountRegister : ApiCore {
    enum : int32_t {
        ERROR_QELT_AUTH_UNEXPECTED_ERROR = 1,
        ERROR_QELT_AUTH_INVALID_PARAMETER = 2,
        ERROR_QELT_AUTH_BACKEND_SERVICE_ERROR = 3,
        ERROR_QELT_AUTH_AUTHENTICATION_FAILED = 4,
        ERROR_QELT_AUTH_AUTHENTICATION_RESET = 5,
        ERROR_QELT_AUTH_OTP_REQUIRED = 6,
        ERROR_QELT_AUTH_OTP_PASSWORD_LOCKED = 7,
        ERROR_QELT_AUTH_USER_NOT_FOUND = 8,
        ERROR_QELT_AUTH_USER_BLOCKED = 9,
        ERROR_QELT_AUTH_NO_USER_PROFILE = 10,
        ERROR_QELT_AUTH_NO_PARENTAL_CONSENT = 11,
        ERROR_QELT_AUTH_CREDENTIAL_NOT_FOUND = 12,
        ERROR_QELT_AUTH_DUPLICATE_USER = 13,
        ERROR_QELT_AUTH_DUPLICATE_CREDENTIAL = 14,
        ERROR_QELT_AUTH_TOLMEK_ID_USER_NOT_REGISTERED = 15,
        ERROR_QELT_AUTH_TOLMEK_ID_USER_LOCKED = 16,
        ERROR_QELT_AUTH_TOLMEK_ID_TEMP_PASSWORD_EXPIRED = 17,
        ERROR_QELT_AUTH_TOLMEK_ID_INVALID_USER = 18,
        ERROR_QELT_AUTH_TOLMEK_ID_USER_SUSPENDED = 19,
        ERROR_QELT_AUTH_TOLMEK_ID_USER_EXPIRED = 20,
        ERROR_QELT_AUTH_TOLMEK_ID_NOT_PURCHASED_RIGHT = 21,
        ERROR_QELT_AUTH_TOLMEK_ID_UNDER_MAINTENANCE = 22,
        ERROR_QELT_AUTH_TOLMEK_ID_SERVICE_NOT_REGISTERED = 23,
        ERROR_QELT_AUTH_TOLMEK_ID_OTP_SERVICE_IS_NO_LONGER_SUPPORTED = 24,
        // Follows the 24 shared authentication errors and has the same value in
        // ApiCollaborateaccountRegisterotp. In the takeovertolmekid checks 25 is a different
        // error, the last of the shared ones.
        ERROR_ALREADY_COLLABORATE = 25
    };
    struct Request {
        Text tolmek_id;
        Text tolmek_id_password;
    };
    struct Replace {
        Maybe<NwoQeltCredential> credential;  // present: a one-time password is needed
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiCollaborateaccountRegister();

    Request request;
    Response* response = nullptr;
};

// Second step of linking, needed only when ApiCollaborateaccountRegister returned a credential.
// The credential id and token show which login attempt the one-time password belongs to.
struct ApiCollaborateaccountRegisterotp : ApiCore {
    // Matches ApiCollaborateaccountRegister number for number, so one handler can deal with the
    // errors of both steps as long as the two lists stay equal.
    enum : int32_t {
        ERROR_QELT_AUTH_UNEXPECTED_ERROR = 1,
        ERROR_QELT_AUTH_INVALID_PARAMETER = 2,
        ERROR_QELT_AUTH_BACKEND_SERVICE_ERROR = 3,
        ERROR_QELT_AUTH_AUTHENTICATION_FAILED = 4,
        ERROR_QELT_AUTH_AUTHENTICATION_RESET = 5,
        ERROR_QELT_AUTH_OTP_REQUIRED = 6,
        ERROR_QELT_AUTH_OTP_PASSWORD_LOCKED = 7,
        ERROR_QELT_AUTH_USER_NOT_FOUND = 8,
        ERROR_QELT_AUTH_USER_BLOCKED = 9,
        ERROR_QELT_AUTH_NO_USER_PROFILE = 10,
        ERROR_QELT_AUTH_NO_PARENTAL_CONSENT = 11,
        ERROR_QELT_AUTH_CREDENTIAL_NOT_FOUND = 12,
        ERROR_QELT_AUTH_DUPLICATE_USER = 13,
        ERROR_QELT_AUTH_DUPLICATE_CREDENTIAL = 14,
        ERROR_QELT_AUTH_TOLMEK_ID_USER_NOT_REGISTERED = 15,
        ERROR_QELT_AUTH_TOLMEK_ID_USER_LOCKED = 16,
        ERROR_QELT_AUTH_TOLMEK_ID_TEMP_PASSWORD_EXPIRED = 17,
        ERROR_QELT_AUTH_TOLMEK_ID_INVALID_USER = 18,
        ERROR_QELT_AUTH_TOLMEK_ID_USER_SUSPENDED = 19,
        ERROR_QELT_AUTH_TOLMEK_ID_USER_EXPIRED = 20,
        ERROR_QELT_AUTH_TOLMEK_ID_NOT_PURCHASED_RIGHT = 21,
        ERROR_QELT_AUTH_TOLMEK_ID_UNDER_MAINTENANCE = 22,
        ERROR_QELT_AUTH_TOLMEK_ID_SERVICE_NOT_REGISTERED = 23,
        ERROR_QELT_AUTH_TOLMEK_ID_OTP_SERVICE_IS_NO_LONGER_SUPPORTED = 24,
        ERROR_ALREADY_COLLABORATE = 25
    };
    struct Request {
        Text credential_id;
        Text credential_token;
        // Text keeps leading zeros: 012345 stays six characters, where a number would become
        // 12345.
        Text otp;
    };
    using Response = ResponseCore;

    ApiCollaborateaccountRegisterotp();

    Request request;
    Response* response = nullptr;
};

// First step of the tolmek_id route, with two ways on. A credential of type 100 means that
// ApiTakeovertolmekidCheckotp comes next; otherwise the session_id goes straight to
// ApiTakeovertolmekidExecute.
struct ApiTakeovertolmekidCheck : ApiCore {
    enum : int32_t {
        // With 1 taken by this error, the shared ones sit one higher than in the
        // collaborateaccount calls: ERROR_QELT_AUTH_INVALID_PARAMETER is 3 here and 2 there.
        ERROR_TOLMEK_ID_UNLINKED = 1,
        ERROR_QELT_AUTH_UNEXPECTED_ERROR = 2,
        ERROR_QELT_AUTH_INVALID_PARAMETER = 3,
        ERROR_QELT_AUTH_BACKEND_SERVICE_ERROR = 4,
        ERROR_QELT_AUTH_AUTHENTICATION_FAILED = 5,
        ERROR_QELT_AUTH_AUTHENTICATION_RESET = 6,
        ERROR_QELT_AUTH_OTP_REQUIRED = 7,
        ERROR_QELT_AUTH_OTP_PASSWORD_LOCKED = 8,
        ERROR_QELT_AUTH_USER_NOT_FOUND = 9,
        ERROR_QELT_AUTH_USER_BLOCKED = 10,
        ERROR_QELT_AUTH_NO_USER_PROFILE = 11,
        ERROR_QELT_AUTH_NO_PARENTAL_CONSENT = 12,
        ERROR_QELT_AUTH_CREDENTIAL_NOT_FOUND = 13,
        ERROR_QELT_AUTH_DUPLICATE_USER = 14,
        ERROR_QELT_AUTH_DUPLICATE_CREDENTIAL = 15,
        ERROR_QELT_AUTH_TOLMEK_ID_USER_NOT_REGISTERED = 16,
        ERROR_QELT_AUTH_TOLMEK_ID_USER_LOCKED = 17,
        ERROR_QELT_AUTH_TOLMEK_ID_TEMP_PASSWORD_EXPIRED = 18,
        ERROR_QELT_AUTH_TOLMEK_ID_INVALID_USER = 19,
        ERROR_QELT_AUTH_TOLMEK_ID_USER_SUSPENDED = 20,
        ERROR_QELT_AUTH_TOLMEK_ID_USER_EXPIRED = 21,
        ERROR_QELT_AUTH_TOLMEK_ID_NOT_PURCHASED_RIGHT = 22,
        ERROR_QELT_AUTH_TOLMEK_ID_UNDER_MAINTENANCE = 23,
        ERROR_QELT_AUTH_TOLMEK_ID_SERVICE_NOT_REGISTERED = 24,
        ERROR_QELT_AUTH_TOLMEK_ID_OTP_SERVICE_IS_NO_LONGER_SUPPORTED = 25
    };
    struct Request {
        Text new_uuid;  // GUID made once per new device, sent again on retries
        Text tolmek_id;
        Text tolmek_id_password;
    };
    struct Replace {
        // In ApiCollaborateaccountRegister the presence of a credential is enough to ask for the
        // one-time password; here its type has to be looked at as well.
        Maybe<NwoQeltCredential> credential;  // type 100: a one-time password is needed
        Text session_id;
        Maybe<NwoUser> user_data;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiTakeovertolmekidCheck();

    Request request;
    Response* response = nullptr;
};

// Middle step for an account that needs a one-time password. It sends the credential id and token
// back with the otp, and its reply brings the session_id and user_data that the route needs to go
// on.
struct ApiTakeovertolmekidCheckotp : ApiCore {
    // Same names and values as in ApiTakeovertolmekidCheck, so the two lists have to be changed
    // together if they share a handler.
    enum : int32_t {
        ERROR_TOLMEK_ID_UNLINKED = 1,
        ERROR_QELT_AUTH_UNEXPECTED_ERROR = 2,
        ERROR_QELT_AUTH_INVALID_PARAMETER = 3,
        ERROR_QELT_AUTH_BACKEND_SERVICE_ERROR = 4,
        ERROR_QELT_AUTH_AUTHENTICATION_FAILED = 5,
        ERROR_QELT_AUTH_AUTHENTICATION_RESET = 6,
        ERROR_QELT_AUTH_OTP_REQUIRED = 7,
        ERROR_QELT_AUTH_OTP_PASSWORD_LOCKED = 8,
        ERROR_QELT_AUTH_USER_NOT_FOUND = 9,
        ERROR_QELT_AUTH_USER_BLOCKED = 10,
        ERROR_QELT_AUTH_NO_USER_PROFILE = 11,
        ERROR_QELT_AUTH_NO_PARENTAL_CONSENT = 12,
        ERROR_QELT_AUTH_CREDENTIAL_NOT_FOUND = 13,
        ERROR_QELT_AUTH_DUPLICATE_USER = 14,
        ERROR_QELT_AUTH_DUPLICATE_CREDENTIAL = 15,
        ERROR_QELT_AUTH_TOLMEK_ID_USER_NOT_REGISTERED = 16,
        ERROR_QELT_AUTH_TOLMEK_ID_USER_LOCKED = 17,
        ERROR_QELT_AUTH_TOLMEK_ID_TEMP_PASSWORD_EXPIRED = 18,
        ERROR_QELT_AUTH_TOLMEK_ID_INVALID_USER = 19,
        ERROR_QELT_AUTH_TOLMEK_ID_USER_SUSPENDED = 20,
        ERROR_QELT_AUTH_TOLMEK_ID_USER_EXPIRED = 21,
        ERROR_QELT_AUTH_TOLMEK_ID_NOT_PURCHASED_RIGHT = 22,
        ERROR_QELT_AUTH_TOLMEK_ID_UNDER_MAINTENANCE = 23,
        ERROR_QELT_AUTH_TOLMEK_ID_SERVICE_NOT_REGISTERED = 24,
        ERROR_QELT_AUTH_TOLMEK_ID_OTP_SERVICE_IS_NO_LONGER_SUPPORTED = 25
    };
    struct Request {
        Text new_uuid;  // GUID made once per new device, sent again on retries
        Text credential_id;
        Text credential_token;
        Text otp;
    };
    struct Replace {
        // When this step is used, ApiTakeovertolmekidExecute takes its session_id from here and
        // not from the first check.
        Text session_id;
        Maybe<NwoUser> user_data;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiTakeovertolmekidCheckotp();

    Request request;
    Response* response = nullptr;
};

// Last step of the tolmek_id route, after either check has given a session_id. The fields and
// types are the same as in ApiTakeoverpasswordExecute, but the structs are unrelated C++ types, so
// code for both has to be a template or copy the fields one by one.
struct ApiTakeovertolmekidExecute : ApiCore {
    struct Request {
        Text new_uuid;       // GUID made once per new device, sent again on retries
        Text session_id;
        Text device_id;
        Text device_token;
        Text language_code;  // the transfer dialog sends null
    };
    struct Replace {
        Text token_key;
        Text skyledge_user;
        Text skyledge_password;
        int64_t tutorial_progress_key = 0;
        int64_t tutorial_progress_key2 = 0;
        int32_t quest_party_number = 0;  // not read by the client
        int32_t raid_party_number = 0;   // not read by the client
        int32_t ant_party_number = 0;    // not read by the client
        Text skyledge_uuid;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiTakeovertolmekidExecute();

    Request request;
    Response* response = nullptr;
};

}  // namespace Orvane
