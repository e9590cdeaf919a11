// The sample game's server as a program: orvane_server [port]. It ends with its standard input, so that it
// never outlives the game that started it.
#include "sample/Server.h"

int main(int count, char** words) {
    try {
        Orvane::Sample::Server server(count > 1 ? std::atoi(words[1]) : 0);
        std::printf("%s\n", server.Address().c_str());
        std::fflush(stdout);
        while (std::getchar() != EOF) {}
        return 0;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "orvane_server: %s\n", error.what());
        return 1;
    }
}
