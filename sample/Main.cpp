// Plays a program against the sample game's server:   orvane_server PROGRAM [ITS WORDS...]
#include "engine/Files.h"
#include "engine/Paths.h"
#include "engine/Settings.h"
#include "sample/Game.h"
#include "sample/News.h"
#include "sample/Server.h"

#include <spawn.h>
#include <sys/wait.h>

#include <csignal>

// A handler given to std::signal cannot capture anything, so the child's process id has to live
// out here. It is 0 until posix_spawn fills it, and kill with 0 would reach the whole process
// group, so the handlers are set only after the spawn.
static pid_t game = 0;

int main(int count, char** words) {
    if (count < 2) {
        std::fprintf(stderr, "orvane_server PROGRAM [ITS WORDS...]\n");
        return 2;
    }
    try {
        using namespace Orvane;
        std::vector<char*> others(words + 2, words + count);
        // Removes each occurrence of the option and tells whether there was one, so the started
        // program does not see it.
        auto take = [&](std::string_view option) { return std::erase_if(others, [&](const char* word) { return word == option; }) > 0; };
        const bool isSettled = take("--settled"), isQuick = take("--quick");
        std::string data = "--data", folder = Storage().persistent;
        // Both options give "settled-quick", --quick alone "new-quick". With neither, the usual
        // folder itself is used.
        if (isSettled || isQuick) folder = JoinPath(folder, std::string(isSettled ? "settled" : "new") + (isQuick ? "-quick" : ""));
        constexpr std::string_view Players = "sample-players.json";
        const auto named = std::find(others.begin(), others.end(), data);
        // A --data at the very end has no folder after it and does not count as naming one.
        const bool isNamed = named != others.end() && named + 1 != others.end();
        if (isNamed) {
            // Whoever names a folder has all of their game there. Earlier versions left the hero in the usual one.
            std::error_code ignored;
            const std::string own = JoinPath(named[1], Players);
            // The copy needs a folder that has preferences but no players' file, so a file already
            // there is not overwritten. With nothing to read, it is skipped.
            const bool isKnown =
                std::filesystem::exists(JoinPath(named[1], "preferences"), ignored) && !std::filesystem::exists(own, ignored);
            const auto players = isKnown ? ReadFile(JoinPath(folder, Players)) : std::nullopt;
            if (players && !WriteFile(own, *players)) throw std::runtime_error(own + " cannot be written.");
            folder = named[1];
        }
        if (std::ranges::count(others, std::string_view("--battle")))
            folder = JoinPath(folder, "tried");  // the player's own battle may be interrupted
        // The argument points into folder's own characters, so folder must not change from here
        // on.
        if (isNamed) named[1] = folder.data();
        else others.insert(others.begin(), {data.data(), folder.data()});
        UseStorageFolder(folder);
        Sample::Server server(JoinPath(folder, Players));
        server.announcesMissions = true;
        server.isQuick = isQuick;
        if (std::ranges::count(others, std::string_view("--tools"))) OverrideSetting("answers_tools", "yes");
        server.Change([](Sample::Game& game) {
            game.isLively = true;
            WelcomeWithNews(game);
        });
        server.beginning = isSettled ? Sample::Server::Beginning::Veteran : Sample::Server::Beginning::Tutorial;
        // The argument list holds bare pointers, so these texts need variables that outlive the
        // spawn.
        std::string host = "service_host=" + server.Address(), set = "--set", allow = "allow_plain_http=" + server.Address();
        std::vector<char*> arguments{words[1], set.data(), host.data(), set.data(), allow.data()};
        arguments.insert(arguments.end(), others.begin(), others.end());
        arguments.push_back(nullptr);
        // posix_spawn returns its error number instead of setting errno, hence strerror(error).
        if (int error = posix_spawn(&game, words[1], nullptr, nullptr, arguments.data(), environ))
            throw std::runtime_error(std::string(words[1]) + ": " + std::strerror(error));
        // Whoever ends this program means the game, which would go on without its server.
        for (int each : {SIGHUP, SIGINT, SIGTERM}) std::signal(each, [](int signal) { kill(game, signal); });
        int status = 0;
        waitpid(game, &status, 0);
        // The game's own exit code is passed on; an end by signal becomes 1.
        return WIFEXITED(status) ? WEXITSTATUS(status) : 1;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "orvane_server: %s\n", error.what());
        return 1;
    }
}
