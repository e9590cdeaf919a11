// Web requests. They run beside the frames: the client calls `Update` once a frame, and whoever sent one asks
// its transfer how far it is.
//
//     auto transfer = http.Send({.url = address});
//     …
//     if (transfer->isDone && transfer->error.empty() && transfer->status == 200) Use(transfer->data);
#pragma once

#include "engine/Std.h"

namespace Orvane {

struct HttpRequest {
    std::string url;          // https; http only where the setting `allow_plain_http` lets it
    std::string body;         // sent as it is, with POST, when it has a content type
    std::string contentType;
    size_t largestAnswer = 64 << 20;  // in bytes; a longer one is an error
};

// Dropping the last hold on it ends the request.
class HttpTransfer {
public:
    ~HttpTransfer();

    bool isDone = false;
    int64_t status = 0;  // of the answer; 0 while there is none
    // Why there is no whole answer. A host that cannot be reached is the "destination host"; without any
    // network there is "No Internet". Empty for every answer, whatever its status.
    std::string error;
    std::string data;    // as far as it has arrived

private:
    friend class Http;
    struct Connection;
    std::unique_ptr<Connection> connection;
};

class Http {
public:
    Http();
    std::shared_ptr<HttpTransfer> Send(const HttpRequest& request);
    // Answers how many are still running. Waits until one of them gets on, for at most this time.
    int Update(int waitMilliseconds = 0);

    // Whether the device has a network at all.
    std::function<bool()> isNetworkReachable;

private:
    std::shared_ptr<void> connections;
};

}  // namespace Orvane
