// What all requests to the game server share. Each endpoint is a struct of its own in net/api/, which adds
// its `request` and its typed `response`:
//
//     ApiCharacterChangelock api;
//     api.request.target_user_character_id = character.id;
//     Global::networkManager().Connect(api, this, [this](ApiCharacterChangelock& api) { … });
//
// A reply's parts (`api.response->replace`, `insert`, `update`, `delete_`) read as empty when it lacks them.
#pragma once

#include "core/Record.h"
#include "core/Steps.h"

namespace Orvane {

struct NwoAchievement;
struct EndpointType;

struct ResponseCore {
    ResponseCore();
    ~ResponseCore();

    Text result_code = "0";
    int64_t control_code = 0;    // selects the error dialog
    List<int32_t> title;         // a message: [id], or [type, id]
    List<int32_t> text;          // the same
    List<Text> option_messages;  // 0 a store's address, 1 a text in place of `text`, 3 a web page
    int64_t server_time = 0;
    Text retrans_key;
    Text res_version;
    List<NwoAchievement> notice_achievement;
};

class ApiCore {
public:
    // Results that any endpoint may give; each adds its own, where the same number means another thing.
    enum : int32_t {
        SUCCESS = 0,
        ERROR_OFFLINE = 8997,
        ERROR_HTTP_STATUS = 8998,
        ERROR_TIMEOUT = 8999,
        ERROR_VALIDATION = 9001,
        ERROR_APPLI_VERSION = 9002,
        ERROR_RES_VERSION = 9003,
        ERROR_AUTH = 9004,
        ERROR_BAN = 9005,
        ERROR_MAINTENANCE = 9006,
        ERROR_UNKNOWN = 9999,
    };

    int32_t Result() const;
    std::string_view ApiCode() const;
    std::string_view Name() const;  // of the endpoint, as "ApiUserLogin"

    // The common part of the reply. One that says "network error" takes its place while there is none.
    ResponseCore& Reply();
    std::string ErrorTitle();
    std::string ErrorText();
    std::string GetErrorText(const std::vector<uint32_t>& numbers);  // with the codes that the support asks for, and these
    std::string GetOptionMessages(size_t index);
    std::string ToString();  // for the log

    // Sends it, up to three times while the host cannot be reached. It always ends with a reply.
    Steps ConnectingCore();
    std::string GetPOSTDATA();  // what would be sent now. It holds keys: never log it.

    // For what must be sent again after a restart, exactly as it was: keep what `onSending` tells, and hand
    // it back here. Only the auth_key becomes the current one. `missing` holds fields for texts without them.
    std::function<void(const std::string& json)> onSending;
    bool SetupRetransmission(std::string_view saved, const Map<std::string, JsonValue>& missing = {});

    int64_t responseCode = 0;  // the HTTP status of the last attempt
    int32_t retryCount = 0;    // retries by the player, each of which waits longer

protected:
    explicit ApiCore(const EndpointType& type);

private:
    Steps Attempt();
    void TakeReply(std::string_view json);
    void SetReply(ResponseCore* reply);
    void SetUnknownError();
    void SetTimeOutError();
    void SetFailure(std::string_view error);

    const EndpointType* type;
    std::string host;
    std::string savedRequest;  // sent in place of the fields
    std::shared_ptr<ResponseCore> reply;
    bool autoRetry = false;
};

}  // namespace Orvane
