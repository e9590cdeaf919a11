/*
 * Sends one request to the game server and turns whatever happens into a reply. ConnectingCore
 * repeats Attempt, which builds the JSON body, waits for the transfer over several frames and
 * passes its outcome to TakeReply, SetFailure or SetTimeOutError. Each of these leaves a
 * ResponseCore behind, so callers read the server's errors and the client's own in the same way.
 * Session keys come from GlobalData when the body is built, and a reply that could be read updates
 * them there. The EndpointType supplies what differs between endpoints: the path, the fields, and
 * how a response is made and deleted.
 */
#include "net/ApiCore.h"

#include "core/FilteredLog.h"
#include "core/Format.h"
#include "core/Json.h"
#include "core/Singleton.h"
#include "data/MessageManager.h"
#include "engine/Clock.h"
#include "engine/Guard.h"
#include "engine/Http.h"
#include "engine/ParseNumber.h"
#include "net/Endpoint.h"
#include "net/GlobalData.h"
#include "net/Reflection.h"
#include "net/Utility.h"

namespace Orvane {

RECORD(ResponseCore, result_code, control_code, title, text, option_messages, server_time, retrans_key, res_version, notice_achievement);

ResponseCore::ResponseCore() = default;
ResponseCore::~ResponseCore() = default;

namespace {

// What the client answers itself when a reply does not come.
struct Failure {
    int32_t result;
    int32_t control;
    List<int32_t> title, text;

    // Overwrites only these four fields; the reply's others stay as they are.
    void Fill(ResponseCore& reply) const {
        reply.result_code = std::to_string(result);
        reply.control_code = control;
        reply.title = title;
        reply.text = text;
    }
};

const Failure Offline{ApiCore::ERROR_OFFLINE, 8, {1200}, {3837}};
const Failure Unreachable{ApiCore::ERROR_HTTP_STATUS, 10, {1200}, {1201}};
const Failure Unusable{ApiCore::ERROR_UNKNOWN, 12, {1200}, {1201}};

bool IsNetworkReachable() { return Singleton<Http>::Instance().isNetworkReachable(); }

// One number is the message's id; two are its type and id, so {0, 1234} asks for message 1234 of
// type 0.
std::string GetText(const List<int32_t>& message) {
    if (message.empty()) return {};
    return message.size() == 1 ? MessageManager::GetMessage(message[0]) : MessageManager::GetMessage(message[1], MessageType(message[0]));
}

}  // namespace

// The list is made on first use, so endpoints may be added while other files' static variables are
// still being set up.
static std::vector<const EndpointType*>& AllEndpoints() {
    static std::vector<const EndpointType*> all;
    return all;
}
// Keeps only the address, so the type must live as long as the list. The result lets the call
// initialise a variable.
bool ListEndpoint(const EndpointType& type) {
    AllEndpoints().push_back(&type);
    return true;
}
const std::vector<const EndpointType*>& ListEndpoints() { return AllEndpoints(); }

// The host is chosen once, here: a later change of the addresses in GlobalData does not reach this
// request.
ApiCore::ApiCore(const EndpointType& type)
    : type(&type), host(type.endpoint.startsService ? GlobalData::Instance().base_url : GlobalData::Instance().url) {}

// The reply.

int32_t ApiCore::Result() const {
    // Before any reply this gives ERROR_UNKNOWN. Once Reply() has filled the gap, it gives
    // ERROR_HTTP_STATUS.
    if (!reply) return ERROR_UNKNOWN;
    if (const auto result = ParseNumber<int32_t>(reply->result_code)) return *result;
    throw std::invalid_argument("a result that is no number: " + reply->result_code);
}

std::string_view ApiCore::ApiCode() const { return type->endpoint.code; }
std::string_view ApiCore::Name() const { return type->name; }

ResponseCore& ApiCore::Reply() {
    if (!reply) SetUnknownError();
    return *reply;
}

std::string ApiCore::GetOptionMessages(size_t index) {
    const List<Text>& messages = Reply().option_messages;
    return index < messages.size() ? std::string(messages[index]) : "";
}

std::string ApiCore::ErrorTitle() { return GetText(Reply().title); }

std::string ApiCore::ErrorText() {
    std::string own = GetOptionMessages(1);
    return own.empty() ? GetText(Reply().text) : own;
}

std::string ApiCore::GetErrorText(const std::vector<uint32_t>& numbers) {
    if (numbers.empty()) return Reply().result_code + std::string(ApiCode());
    std::string text = ErrorText() + Format("{0:0000}, {1}", {Result(), ApiCode()});
    for (uint32_t number : numbers) text += Format("{0:0000}", {number});
    return text;
}

std::string ApiCore::ToString() {
    return Format("({1}) {0}, {2}:[{3}]{4}", {Name(), Reply().result_code, Reply().control_code, ErrorTitle(), ErrorText()});
}

// Takes ownership. ResponseCore has no virtual destructor, so the endpoint's own function must
// delete it. The pointer is shown to the endpoint at once, since the reset may have freed the
// former reply.
void ApiCore::SetReply(ResponseCore* response) {
    reply.reset(response, type->deleteResponse);
    type->showResponse(*this, response);
}

void ApiCore::SetUnknownError() {
    const Endpoint& endpoint = type->endpoint;
    SetReply(type->newResponse());
    Failure{ERROR_HTTP_STATUS, endpoint.unknownControl, {0, 1234}, {0, 1236}}.Fill(*reply);
}

void ApiCore::SetTimeOutError() {
    const Endpoint& endpoint = type->endpoint;
    SetReply(type->newResponse());
    Failure{ERROR_TIMEOUT, endpoint.timeoutControl, {0, endpoint.timeoutTitle}, {0, endpoint.timeoutText}}.Fill(*reply);
}

// The error's text decides; an HTTP status has none.
void ApiCore::SetFailure(std::string_view error) {
    // This stays when nothing below applies, as for "no host", or for a status of 500 without a
    // text while the network is reachable.
    SetUnknownError();
    auto says = [&](std::string_view words) { return error.find(words) != error.npos; };
    if (says("No Internet")) {
        Offline.Fill(*reply);
    } else if (says("Unknown")) {
        Unusable.Fill(*reply);
    } else if (says("destination host") && IsNetworkReachable()) {
        Unreachable.Fill(*reply);
        // The only failure that ConnectingCore repeats by itself: the device has a network, but
        // the host did not answer.
        autoRetry = true;
    } else if ((says("destination host") || error.empty()) && !IsNetworkReachable()) {
        Offline.Fill(*reply);
    }
}

void ApiCore::TakeReply(std::string_view json) {
    // Owns the response until SetReply takes it, so that a failed reading frees it and leaves the
    // earlier reply in place.
    std::unique_ptr<ResponseCore, void (*)(ResponseCore*)> received(type->newResponse(), type->deleteResponse);
    std::string error;
    if (!JsonMapper::Read(json, received.get(), *type->response, &error)) {
        LogWarning("The reply to " + std::string(Name()) + " cannot be read: " + error);
        // After an earlier attempt's reply, its texts stay.
        if (reply) reply->result_code = std::to_string(ERROR_UNKNOWN);
        else SetUnknownError();
        return;
    }
    // Result() would throw on such a code, so it is replaced here, along with the control code and
    // the texts.
    if (!ParseNumber<int32_t>(received->result_code)) Unusable.Fill(*received);
    SetReply(received.release());
    // Runs for replies that report an error too, not just for successes.
    GlobalData::Instance().UpdateResponse(*reply, type->endpoint.keepsAchievements);
}

// The request.

std::string ApiCore::GetPOSTDATA() {
    // A saved request goes out as it is; the fields and the session are not consulted.
    if (!savedRequest.empty()) return savedRequest;
    GlobalData& session = GlobalData::Instance();
    std::string json = "{";
    auto add = [&](std::string_view key, const Text& value) {
        if (json.size() > 1) json += ',';
        json.append("\"").append(key).append("\":").append(JsonMapper::ToJson(value));
    };
    const std::string& resVersion = session.res_version();
    if (type->endpoint.appVersion) add("app_ver", session.app_version());
    if (type->endpoint.resVersion) add("res_ver", resVersion.empty() ? Text() : Text(resVersion));
    if (type->endpoint.auth) add("auth_key", session.auth_key);
    // Added for every endpoint, so the object is never empty and the comma before the request's
    // fields is always right.
    add("retrans_key", session.retrans_key);
    if (!type->request) return json + "}";
    std::string fields;
    JsonMapper::Write(fields, type->requestOf(*this), *type->request);
    // Joins two objects: the fields lose their opening brace, and their closing one ends the
    // whole. `{"retrans_key":"k"` and `{"id":5}` become `{"retrans_key":"k","id":5}`.
    return json + "," + fields.substr(1);
}

// Returns false for a text that cannot be read or is null, and then leaves the request unchanged.
// The saved retrans_key is kept; `missing` never replaces a field that is there.
bool ApiCore::SetupRetransmission(std::string_view saved, const Map<std::string, JsonValue>& missing) {
    auto fields = JsonMapper::ToObject<Map<std::string, JsonValue>>(saved);
    if (!fields || *fields == nullptr) return false;
    (*fields)["auth_key"].text = JsonMapper::ToJson(GlobalData::Instance().auth_key);
    for (const auto& [key, value] : missing)
        if (!fields->Find(key)) fields->emplace_back(key, value);
    savedRequest = JsonMapper::ToJson(*fields);
    // For whoever wants to know what it was about.
    if (type->request) JsonMapper::Read(savedRequest, type->requestOf(*this), *type->request);
    return true;
}

Steps ApiCore::ConnectingCore() {
    // The count includes the first attempt. When all are used up, the last one's failure stays as
    // the reply.
    for (int32_t left = WebNetwork::Utility::AUTO_RETRY_COUNT_FOR_SERVER_API; left > 0; --left) {
        auto attempt = Attempt();
        co_yield attempt;
        if (!autoRetry) co_return;
    }
}

Steps ApiCore::Attempt() {
    // Left over from the attempt before, this would cause a retry even after a success.
    autoRetry = false;
    responseCode = 0;
    if (host.empty()) {
        LogWarning(std::string(Name()) + " has no host to go to.");
        SetFailure("no host");
        co_return;
    }
    const std::string body = GetPOSTDATA();
    // Called before the sending and once for each attempt, so a listener may hear the same request
    // several times.
    if (onSending) onSending(body);
    const double begin = Clock::RealSeconds();
    const float limit = WebNetwork::Utility::TimeoutLimit().At(retryCount);
    const std::shared_ptr<HttpTransfer> transfer =
        Singleton<Http>::Instance().Send({host + std::string(type->endpoint.path), body, "application/json"});
    // The limit is for silence, not for the whole transfer. With 10 seconds, data that arrives
    // after 8 moves the deadline to 18.
    double deadline = Clock::RealSeconds() + limit;
    size_t received = 0;
    while (!transfer->isDone && Clock::RealSeconds() < deadline) {
        if (transfer->data.size() > received) {
            received = transfer->data.size();
            deadline = Clock::RealSeconds() + limit;
        }
        co_yield nextFrame;
    }
    responseCode = transfer->status;
    // Asked first, since a transfer that is not done may hold part of a reply, which must not be
    // read.
    if (!transfer->isDone) SetTimeOutError();
    else if (!transfer->error.empty() || transfer->status != 200) SetFailure(transfer->error);
    else TakeReply(transfer->data);
    Debug::Log(LogFilter::Network, LogLevel::Info,
               Format("{0}: {1} after {2} ms", {type->endpoint.path, Result(), std::lround((Clock::RealSeconds() - begin) * 1000)}));
    // Only a success may change the player's data; other results are just logged.
    if (Result() != SUCCESS) LogInfo(ToString());
    else if (type->endpoint.changesPlayer) Guarded("Applying a reply", [this] { ReflectReply(*type, *reply); });
}

}  // namespace Orvane
