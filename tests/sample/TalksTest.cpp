// What players say is theirs, and outlives the server.
#include "SampleGame.h"
#include "net/api/Guild.h"
#include "net/api/Home.h"
#include "sample/Game.h"
#include "sample/People.h"
#include "sample/Raids.h"
#include "sample/Rivals.h"
#include "tables/Guild.h"
#include "tables/Morva.h"

using namespace Orvane;

namespace {

// Talks to the server's chat directly in handmade JSON and checks whose name a message bears, what
// a call for help shows, that talk survives a restart, and that a new guild stays silent. MakeCall
// signs a request with the player's account and password and names the guild's room; MakeMessage
// makes the value for an "add", and a "get" returns the room as text to be searched. The chat is
// reached inside Change, which hands over the server's game. The stamp test stands apart and
// compares the session with the table.
std::string MakeCall(const Sample::Player& mia, const std::string& action, const std::string& value = "null", int32_t guild = 1) {
    return R"([{"action":")" + action + R"(","account":")" + mia.GetChatAccount() + R"(","password":")" + mia.chatPassword +
           R"(","query":{"path":"chats/messages/G)" + std::to_string(guild) + R"("},"value":)" + value + "}]";
}
// The name is the one claimed, while the number is really the player's. The text goes in as it is,
// so it must hold no quotes or backslashes.
std::string MakeMessage(const Sample::Player& mia, const std::string& name, const std::string& text) {
    return R"({"message":")" + text + R"(","messageType":"1","timestamp":"2026-01-01T00:00:00","userIconID":"0","userName":")" + name +
           R"(","userNo":")" + mia.GetNumber() + "\"}";
}

}  // namespace

TEST_F(SampleGame, NobodySpeaksInTheNameOfSomebodyElse) {
    play.server.Change([](Sample::Game& game) {
        const Sample::Player& mia = game.players.front();
        // Both messages carry Mia's own account and password; only the claimed name differs.
        for (const char* name : {"Mia", "Wren"})
            game.server.chat.Answer(MakeCall(mia, "add", MakeMessage(mia, name, std::string("I am ") + name)));
        const std::string said = game.server.chat.Answer(MakeCall(mia, "get"));
        EXPECT_NE(said.find("I am Wren"), said.npos) << said;
        EXPECT_EQ(said.find(R"("userName":"Wren")"), said.npos) << said;
    });
}

TEST_F(SampleGame, WhoCallsForHelpNamesTheRankThatRaidsShow) {
    play.server.Change([](Sample::Game& game) {
        Sample::Player& mia = game.players.front();
        Sample::GetDeeds(mia, 1).joinedAt = 1;
        CallGuild(game.server.chat, mia, 1, {.kind = MORVA::Orvela, .level = 41});
        const std::string said = game.server.chat.Answer(MakeCall(mia, "get"));
        // The call is JSON inside a JSON string, hence the backslashes before the inner quotes.
        // Level 41 has to show as rank A.
        EXPECT_NE(said.find(R"(\"morvaRescueMorvaRank\":\"A\")"), said.npos) << said;
    });
}

TEST(SampleTalks, OutliveTheServer) {
    std::unique_ptr<Sample::Server> server;  // it outlives the client, for whose connections it would wait
    Play play({"Loading"});
    const std::string file = play.folder / "players";
    // Made only now because its file lies in the folder of play, though the pointer is declared
    // first.
    server = std::make_unique<Sample::Server>(file);
    // Both addresses must lead to this server before SignIn sends anything.
    GlobalData::Instance().base_url = GlobalData::Instance().url = server->Address();
    play.SignIn();
    std::string get, said;
    server->Change([&](Sample::Game& game) {
        const Sample::Player& mia = game.players.front();
        // Kept as text and used again after the restart, so the player's account and password must
        // have been saved as well.
        get = MakeCall(mia, "get");
        game.server.chat.Answer(MakeCall(mia, "add", MakeMessage(mia, "Mia", "See you tomorrow.")));
    });
    ApiHomeGetnow api;
    Send(play, api);  // with which all is saved
    server->Change([&](Sample::Game& game) { said = game.server.chat.Answer(get); });
    EXPECT_NE(said.find("tomorrow"), said.npos) << said;
    // The first server is still running, so the second gets a file of its own.
    std::filesystem::copy_file(file, file + "+");
    Sample::Server restarted(file + "+");
    restarted.Change([&](Sample::Game& game) {
        // No client signs in to the second server, so the greetings are run by hand. They must add
        // nothing to what was said.
        for (const auto& greet : game.atLogin) greet(game.players.front());
        EXPECT_EQ(game.server.chat.Answer(get), said);
        // "G1" is the room that the path in MakeCall names for guild 1.
        Sample::Say(game.server.chat, "G1", Sample::FirstPerson, Sample::Now(), "Good morning.");
        const std::string next = game.server.chat.Answer(get);
        EXPECT_GT(next.find("Good morning."), next.find("tomorrow"));
    });
}

// Not even their founders, whom nobody is there to welcome.
TEST_F(SampleGame, NobodySpeaksInAGuildBeforeItIsFounded) {
    const int32_t guild = FoundGuild(AutoAccept);
    Clock::Advance(600);
    play.server.Change([&](Sample::Game& game) {
        const Sample::Player& mia = game.players.front();
        const std::string get = MakeCall(mia, "get", "null", guild);
        // Without the time that passed and this call, a silent room would prove little.
        game.Speak(get);
        const std::string said = game.server.chat.Answer(get);
        // The word is a key in a message and part of the path as well, so the answer must not
        // repeat the path either.
        EXPECT_EQ(said.find("message"), said.npos) << said;
    });
}

TEST_F(SampleGame, EverybodyOwnsTheUsualStamps) {
    // A stamp with flag 1 must be in the list exactly once, and one with flag 0 not at all.
    for (const STAMP& stamp : Accessor::Stamp)
        EXPECT_EQ(std::ranges::count(session.stamp_id_list, stamp.uid), stamp.defaultFlag) << stamp.uid;
}
