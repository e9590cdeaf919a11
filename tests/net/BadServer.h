// A server that does what servers should not: it says nothing until it is told to, and may stop in the middle.
#pragma once

#include "engine/Std.h"

#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

namespace Orvane {

class BadServer {
public:
    BadServer() {
        sockaddr_in address{.sin_family = AF_INET, .sin_port = 0, .sin_addr = {htonl(INADDR_LOOPBACK)}, .sin_zero = {}};
        socklen_t size = sizeof address;
        if (bind(listener, reinterpret_cast<sockaddr*>(&address), size) || listen(listener, 8) ||
            getsockname(listener, reinterpret_cast<sockaddr*>(&address), &size))
            throw std::runtime_error("no port for the test");
        port = ntohs(address.sin_port);
    }
    ~BadServer() {
        Close();
        close(listener);
    }
    std::string Address() const { return "http://127.0.0.1:" + std::to_string(port); }

    bool Accept() {  // the next one who asks, if there is one
        Close();
        client = accept4(listener, nullptr, nullptr, 0);
        return client >= 0;
    }
    void Say(std::string_view text) { std::ignore = send(client, text.data(), text.size(), MSG_NOSIGNAL); }
    void Close() {
        if (client >= 0) close(std::exchange(client, -1));
    }

    int port = 0;

private:
    int listener = socket(AF_INET, SOCK_STREAM | SOCK_NONBLOCK, 0);
    int client = -1;
};

}  // namespace Orvane
