/*
 * Runs web requests side by side on one curl multi handle. Send gives each transfer an easy handle
 * of its own and adds it; Update drives them all, and curl's callback appends what arrives to the
 * transfer's data meanwhile. A finished transfer gets its status or error, is marked done and
 * loses its connection. Curl holds only plain pointers to a transfer, so the connection takes its
 * easy handle out before the transfer is gone.
 */
#include "engine/Http.h"

#include "engine/Settings.h"

#include <curl/curl.h>
#include <ifaddrs.h>
#include <net/if.h>

namespace Orvane {
namespace {

void StartLibrary() {
    // The static keeps the result of the one start: after a failure each later call throws as
    // well.
    static const CURLcode started = curl_global_init(CURL_GLOBAL_DEFAULT);
    if (started != CURLE_OK) throw std::runtime_error("web requests are not available");
}

// A server there needs no network, and no proxy would find it.
bool IsOnThisMachine(std::string_view url) { return url.starts_with("http://127.0.0.1"); }

bool HasNetwork() {
    if (IsOnThisMachine(Setting("service_host"))) return true;
    ifaddrs* all = nullptr;
    // When the interfaces cannot be listed, a network is assumed.
    if (getifaddrs(&all) != 0) return true;
    bool found = false;
    for (const ifaddrs* one = all; one; one = one->ifa_next)
        found |=
            one->ifa_addr && one->ifa_addr->sa_family != AF_PACKET && (one->ifa_flags & IFF_RUNNING) && !(one->ifa_flags & IFF_LOOPBACK);
    freeifaddrs(all);
    return found;
}

// Keys and downloaded tables must not travel in the clear. A machine that plays its own server allows that one alone.
bool AllowsPlainHttp(std::string_view url) {
    const std::string& allowed = Setting("allow_plain_http");
    return allowed == "yes" || (url.starts_with(allowed) && url.substr(allowed.size()).starts_with('/'));
}

const char* DescribeFailure(CURLcode result, bool isNetworkReachable) {
    switch (result) {
        case CURLE_COULDNT_RESOLVE_HOST:
        case CURLE_COULDNT_RESOLVE_PROXY: return isNetworkReachable ? "Cannot resolve destination host" : "No Internet Connection";
        case CURLE_COULDNT_CONNECT: return isNetworkReachable ? "Cannot connect to destination host" : "No Internet Connection";
        case CURLE_UNSUPPORTED_PROTOCOL: return "The address is not protected; allow_plain_http permits that";
        case CURLE_WRITE_ERROR: return "The answer is too long";
        default: return curl_easy_strerror(result);
    }
}

}  // namespace

struct HttpTransfer::Connection {
    // A share in the multi handle, so that it outlives the Http while a transfer still has to
    // leave it.
    std::shared_ptr<void> all;
    CURL* easy = curl_easy_init();
    curl_slist* headers = nullptr;
    std::string body;
    size_t largestAnswer = 0;

    static size_t Receive(const char* bytes, size_t, size_t count, void* receiver) {
        auto& transfer = *static_cast<HttpTransfer*>(receiver);
        const size_t room = transfer.connection->largestAnswer - transfer.data.size();
        // Taking less than was offered makes curl stop with CURLE_WRITE_ERROR. With a limit of 100
        // and 90 bytes held, a piece of 11 ends the request.
        if (count > room) return 0;  // ends the request
        if (transfer.data.empty()) {
            curl_off_t announced = -1;
            curl_easy_getinfo(transfer.connection->easy, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &announced);
            // The announced length is only a hint, so it cannot reserve more than the limit
            // leaves.
            if (announced > 0) transfer.data.reserve(std::min(size_t(announced), room));
        }
        transfer.data.append(bytes, count);
        return count;
    }

    ~Connection() {
        // The order counts: the easy handle leaves the multi handle before its cleanup, and the
        // headers are freed after the handle that points to them.
        curl_multi_remove_handle(all.get(), easy);
        curl_easy_cleanup(easy);
        curl_slist_free_all(headers);
    }
};

// Stands here because the unique_ptr needs the whole Connection to delete it.
HttpTransfer::~HttpTransfer() = default;

Http::Http() : isNetworkReachable(HasNetwork) {
    StartLibrary();
    connections = {curl_multi_init(), &curl_multi_cleanup};
}

std::shared_ptr<HttpTransfer> Http::Send(const HttpRequest& request) {
    auto transfer = std::make_shared<HttpTransfer>();
    transfer->connection.reset(
        new HttpTransfer::Connection{.all = connections, .body = request.body, .largestAnswer = request.largestAnswer});
    HttpTransfer::Connection& connection = *transfer->connection;
    CURL* easy = connection.easy;
    const char* protocols = AllowsPlainHttp(request.url) ? "http,https" : "https";
    curl_easy_setopt(easy, CURLOPT_URL, request.url.c_str());
    if (IsOnThisMachine(request.url)) curl_easy_setopt(easy, CURLOPT_PROXY, "");
    curl_easy_setopt(easy, CURLOPT_DEFAULT_PROTOCOL, "https");
    curl_easy_setopt(easy, CURLOPT_PROTOCOLS_STR, protocols);
    // A redirect may lead only to https, even where the first address was allowed plain http.
    curl_easy_setopt(easy, CURLOPT_REDIR_PROTOCOLS_STR, "https");
    curl_easy_setopt(easy, CURLOPT_FOLLOWLOCATION, 1L);
    curl_easy_setopt(easy, CURLOPT_MAXREDIRS, 10L);
    // Empty offers every encoding that curl knows. Curl unpacks the answer first, so the limit
    // counts unpacked bytes.
    curl_easy_setopt(easy, CURLOPT_ACCEPT_ENCODING, "");
    curl_easy_setopt(easy, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(easy, CURLOPT_QUICK_EXIT, 1L);  // a name that is still being looked up holds nobody back
    curl_easy_setopt(easy, CURLOPT_PRIVATE, transfer.get());
    curl_easy_setopt(easy, CURLOPT_WRITEFUNCTION, &HttpTransfer::Connection::Receive);
    curl_easy_setopt(easy, CURLOPT_WRITEDATA, transfer.get());
    if (!request.contentType.empty()) {
        connection.headers = curl_slist_append(nullptr, ("Content-Type: " + request.contentType).c_str());
        connection.headers = curl_slist_append(connection.headers, "Expect:");  // no asking before the body is sent
        curl_easy_setopt(easy, CURLOPT_HTTPHEADER, connection.headers);
        curl_easy_setopt(easy, CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(connection.body.size()));
        // Curl does not copy these bytes, hence the connection's own copy of the body: the request
        // may be gone by the time they are sent.
        curl_easy_setopt(easy, CURLOPT_POSTFIELDS, connection.body.data());
    }
    curl_multi_add_handle(connections.get(), easy);
    return transfer;
}

int Http::Update(int waitMilliseconds) {
    if (waitMilliseconds > 0) curl_multi_poll(connections.get(), nullptr, 0, waitMilliseconds, nullptr);
    int running = 0;
    curl_multi_perform(connections.get(), &running);
    for (int left = 0; const CURLMsg* message = curl_multi_info_read(connections.get(), &left);) {
        if (message->msg != CURLMSG_DONE) continue;
        HttpTransfer* transfer = nullptr;
        curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &transfer);
        curl_easy_getinfo(message->easy_handle, CURLINFO_RESPONSE_CODE, &transfer->status);
        if (message->data.result != CURLE_OK) transfer->error = DescribeFailure(message->data.result, isNetworkReachable());
        transfer->isDone = true;
        // Comes last: it frees the easy handle and makes the message invalid, from which status
        // and error are read.
        transfer->connection.reset();
    }
    return running;
}

}  // namespace Orvane
