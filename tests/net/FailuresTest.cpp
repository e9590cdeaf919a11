/*
 * Puts the request queue through refused, malformed, cut, slow and endless replies and through
 * hosts that cannot be reached. Send hands a request to NetworkManager, which talks to the server
 * in `play`, whose answers `interrupt` can replace, or to a BadServer or Impostor chosen with
 * SetHost. The callbacks write "done" or "given up" into `said`, and Said returns and empties it,
 * so an empty string means that nobody has been told anything since the last look. Frames have to
 * run between a Send and its outcome.
 */
#include "BadServer.h"
#include "Play.h"
#include "core/DialogManager.h"
#include "core/Global.h"
#include "engine/Clock.h"
#include "engine/Device.h"
#include "engine/Http.h"
#include "engine/Settings.h"
#include "net/GlobalData.h"
#include "net/NetworkManager.h"
#include "net/api/Ant.h"
#include "net/api/App.h"
#include "net/api/Home.h"
#include "tables/Scenes.h"

#include <httplib.h>
#include <openssl/pem.h>
#include <openssl/x509.h>

using namespace Orvane;

namespace {

// A server whose certificate nobody vouches for.
struct Impostor {
    EVP_PKEY* key = EVP_RSA_gen(2048);
    X509* certificate = X509_new();
    std::unique_ptr<httplib::SSLServer> server;
    std::thread thread;
    int port = 0;

    Impostor() {
        X509_gmtime_adj(X509_getm_notBefore(certificate), 0);
        // Valid for an hour from now, so that age is no reason to refuse it.
        X509_gmtime_adj(X509_getm_notAfter(certificate), 3600);
        X509_set_pubkey(certificate, key);
        X509_NAME_add_entry_by_txt(X509_get_subject_name(certificate), "CN", MBSTRING_ASC, reinterpret_cast<const uint8_t*>("localhost"),
                                   -1, -1, 0);
        // Signed with its own key. The name is that of the host in the address, which leaves the
        // missing issuer as the reason for a refusal.
        X509_sign(certificate, key, EVP_sha256());
        server = std::make_unique<httplib::SSLServer>(certificate, key);
        // An empty object counts as success elsewhere in these tests, so a client that accepted
        // the certificate would end in "done" and open no dialog.
        server->Post(".*", [](const httplib::Request&, httplib::Response& response) { response.set_content("{}", "application/json"); });
        port = server->bind_to_any_port("127.0.0.1");
        // The port is bound before the thread starts, so it is known when the constructor ends.
        // The wait below keeps a test from connecting to, or stopping, a server that does not run
        // yet.
        thread = std::thread([this] { server->listen_after_bind(); });
        while (!server->is_running()) std::this_thread::yield();
    }
    ~Impostor() {
        server->stop();
        // Has to come before the certificate and key are freed and before the members go:
        // destroying a thread that is still joinable ends the program.
        thread.join();
        X509_free(certificate);
        EVP_PKEY_free(key);
    }
};

// The length is that of the whole body, 2 for "{}", so a test that sends just a part of the result
// leaves the client waiting for the rest.
std::string Answer(const std::string& body) {
    return "HTTP/1.1 200 OK\r\nContent-Length: " + std::to_string(body.size()) + "\r\n\r\n" + body;
}

struct Failures : testing::Test {
    // Stays ahead of `network`: members are initialised in this order, and the manager is to be
    // fetched once the game is set up.
    Play play{{"Loading"}};
    NetworkManager& network = Global::networkManager();

    void SetHost(const std::string& host) { GlobalData::Instance().base_url = GlobalData::Instance().url = host; }
    std::string said;
    int attempts = 0;
    template <class Api = ApiAppInit>
    void Send(const std::string& name = "") {
        Api api;
        // Runs for each sending, so automatic retries count as well.
        api.onSending = [this](const std::string&) { ++attempts; };
        // `name` is captured by value, because the callbacks run in later frames, when Send has
        // long returned.
        network.Connect(api, Owner::Nobody(), [this, name](Api&) { said += name + "done "; }, [this, name] { said += name + "given up "; });
    }
    std::string Said() { return std::exchange(said, {}); }
    // The listener does not block, so frames run between the tries to let the queue connect. After
    // 100 tries it returns without a word.
    void Accept(BadServer& server) {
        for (int i = 0; i < 100 && !server.Accept(); ++i) play.Frame();
    }
    bool DialogOpens() {
        return play.Until([] { return Global::dialogManger().IsOpenedDialog(); }, 100);
    }
    bool DialogCloses() {
        return play.Until([] { return !Global::dialogManger().IsOpenDialog(); }, 100);
    }
};

}  // namespace

// The number that the player reads begins with the result.
TEST_F(Failures, EachHasItsDialog) {
    Impostor impostor;
    struct Case {
        const char* name;
        std::function<void()> arrange;
        const char* number;
        int attempts;
    };
    // Returns a function instead of acting at once, since the table is built before its first case
    // runs. Status and body are copied into it for that reason.
    auto answer = [&](int status, std::string body) {
        return [&, status, body] { play.server.interrupt = [=](auto&, auto&) { return std::pair(status, body); }; };
    };
    auto host = [&](std::string host, bool isOnline) {
        return [&, host, isOnline] {
            // The loop below sets back the host and `interrupt` but not this, so whatever a case
            // puts here also holds for the cases after it.
            Singleton<Http>::Instance().isNetworkReachable = [=] { return isOnline; };
            SetHost(host);
        };
    };
    // The cases send the same request, so the numbers share the ending 0101 and differ in the four
    // digits before it: result 77 gives 00770101. Hosts that cannot be reached are tried three
    // times while the device is online; an answer, a false certificate or a missing network ends
    // it after one.
    const Case cases[] = {
        {"an error of the server", answer(500, "sorry"), "89980101", 1},
        {"an error page", answer(200, "<html>"), "89980101", 1},
        {"a result that is no number", answer(200, R"({"result_code":"no"})"), "99990101", 1},
        {"a refusal", answer(200, R"({"result_code":"77","control_code":9})"), "00770101", 1},
        {"no server", host("http://127.0.0.1:1", true), "89980101", 3},
        {"no network", host("http://127.0.0.1:1", false), "89970101", 1},
        {"no such name", host("http://nowhere.invalid", true), "89980101", 3},
        {"a false certificate", host("https://localhost:" + std::to_string(impostor.port), true), "89980101", 1},
    };
    for (const Case& one : cases) {
        SCOPED_TRACE(one.name);
        SetHost(play.server.Address());
        play.server.interrupt = {};
        attempts = 0;
        one.arrange();
        Send();
        ASSERT_TRUE(DialogOpens());
        EXPECT_TRUE(play.Shows(one.number));
        EXPECT_EQ(attempts, one.attempts);
        EXPECT_EQ(Said(), "");
        // Takes the dialog away without a button and empties the queue, so neither callback may
        // run.
        Global::dialogManger().Release(true);
        network.Dispose();
        ASSERT_TRUE(DialogCloses());
        EXPECT_EQ(Said(), "") << "a restart forgets it";
    }
}

// Many a desktop names one to all its programs.
TEST_F(Failures, NoProxyIsAskedForThisMachine) {
    ::setenv("http_proxy", "http://127.0.0.1:1", 1);
    ::setenv("no_proxy", "", 1);
    Send();
    play.Until([&] { return !said.empty(); });
    ::unsetenv("http_proxy");
    ::setenv("no_proxy", "*", 1);
    // Had the proxy been asked, the request would have gone to port 1, where the table above
    // expects no server.
    EXPECT_EQ(Said(), "done ");
}

TEST_F(Failures, ASilentServerGetsMoreTimeWithEachRetry) {
    BadServer server;
    SetHost(server.Address());
    // From here time moves only through Advance, so the limits can be met to the second.
    Clock::StopAt(1700000000);
    Send("first ");
    Send("second ");
    // The limit grows by 15 seconds up to 60 and stays there. In the second round 44 seconds pass
    // without a pause, and one more brings the dialog.
    for (double limit : {30, 45, 60, 60}) {
        Accept(server);
        Clock::Advance(limit - 1);
        play.Frame();
        EXPECT_FALSE(network.IsPauseState());
        Clock::Advance(1);
        play.Frames(30);
        EXPECT_TRUE(play.Shows("89990101"));
        ASSERT_TRUE(play.Tap("Retry"));
    }
    EXPECT_EQ(Said(), "");
    // The fourth Retry has opened a fifth connection. Accept closes the one before it, so the
    // answer goes to the current try.
    Accept(server);
    server.Say(Answer("{}"));
    play.Until([&] { return !said.empty(); });
    EXPECT_EQ(Said(), "first done ");
    // The second request connects only now, after the first has been answered.
    Accept(server);
    server.Say(Answer("{}"));
    play.Until([&] { return !said.empty(); });
    EXPECT_EQ(Said(), "second done ");
}

TEST_F(Failures, ASlowServerMayTakeItsTime) {
    BadServer server;
    SetHost(server.Address());
    Clock::StopAt(1700000000);
    Send();
    Accept(server);
    const std::string body = R"({"result_code":"0"})", answer = Answer(body);
    // Sends the head alone; the body follows one character at a time.
    server.Say(answer.substr(0, answer.size() - body.size()));
    for (char c : body) {
        server.Say({&c, 1});
        // Lets the client take in the character before the clock jumps. Otherwise two waits of 29
        // seconds could add up to 58 and pass the limit of 30.
        Singleton<Http>::Instance().Update(1000);
        // 19 characters at 29 seconds each make 551 seconds in all, so the limit has to apply to
        // the silence between them and not to the whole reply.
        Clock::Advance(29);
        play.Frame();
    }
    play.Until([&] { return !said.empty(); });
    EXPECT_EQ(Said(), "done ");
}

TEST_F(Failures, ACutReplyIsNone) {
    BadServer server;
    SetHost(server.Address());
    Send();
    Accept(server);
    // The head takes 39 of the 60 characters, so 21 of the 37 in the body arrive. The result is
    // among them, but it must not count.
    server.Say(Answer(R"({"result_code":"0","retrans_key":"k"})").substr(0, 60));
    server.Close();
    ASSERT_TRUE(DialogOpens());
    EXPECT_TRUE(play.Shows("89980101"));
    EXPECT_TRUE(GlobalData::Instance().retrans_key == nullptr);
}

// A retry may fail before its dialog has closed. That close must neither let the others go on nor drop them.
TEST_F(Failures, EachDialogAnswersForItsOwnFailure) {
    Singleton<Http>::Instance().isNetworkReachable = [] { return false; };
    SetHost("http://127.0.0.1:1");
    Send("first ");
    // Another type than the first request, so that HasRequestApi can tell whether this one is
    // still waiting.
    Send<ApiHomeGetnow>("second ");
    ASSERT_TRUE(DialogOpens());
    for (int i = 0; i < 3; ++i) {
        ASSERT_TRUE(play.Tap("Retry"));
        // The pause has to hold while the old dialog is on its way out and again when the next one
        // stands; a gap between them would let the second request go.
        ASSERT_TRUE(play.Until([&] { return network.IsPauseState(); }, 10));
        ASSERT_TRUE(play.Until([] { return !Global::dialogManger().IsOpenedDialog(); }, 100));
        ASSERT_TRUE(DialogOpens());
        EXPECT_TRUE(network.IsPauseState());
        EXPECT_TRUE(network.HasRequestApi<ApiHomeGetnow>());
    }
    EXPECT_EQ(Said(), "");
}

TEST_F(Failures, WhoeverWaitsIsToldWhenARequestIsGivenUp) {
    struct Screen : Object {};
    auto screen = std::make_unique<Screen>();
    play.server.interrupt = [](auto&, auto&) { return std::pair(200, std::string(R"({"result_code":"77","control_code":9})")); };
    Send("kept ");
    network.Connect(ApiAppInit(), screen.get(), [&](ApiAppInit&) { said += "gone "; }, [&] { said += "gone "; });
    ASSERT_TRUE(DialogOpens());
    EXPECT_EQ(Said(), "");
    // The second request would now succeed and say "gone", were its owner still there.
    play.server.interrupt = {};
    // Ends the owner while its request is still in the queue, so neither of its callbacks may run.
    screen.reset();
    ASSERT_TRUE(play.Tap("Confirm"));
    ASSERT_TRUE(DialogCloses());
    // Waits for the ownerless request to leave the queue too, so that a late "gone" would be seen.
    play.Until([&] { return !network.HasRequestApi<ApiAppInit>(); });
    EXPECT_EQ(Said(), "kept given up ");
}

TEST_F(Failures, AnOldGameIsSentToItsStore) {
    play.server.interrupt = [](auto&, auto&) {
        return std::pair(200, std::string(R"({"result_code":"9002","control_code":1,"option_messages":["https://store.example/orvane"]})"));
    };
    Send();
    ASSERT_TRUE(DialogOpens());
    ASSERT_TRUE(play.Tap("To Store"));
    play.server.interrupt = {};
    play.IsAt(SCENES::Title);
    // The address comes from the reply's option_messages and is opened once.
    EXPECT_EQ(Singleton<Device>::Instance().openedAddresses, std::vector<std::string>{"https://store.example/orvane"});
    EXPECT_FALSE(network.IsPauseState());
    EXPECT_EQ(Said(), "given up ");
}

TEST_F(Failures, TheStoreIsReadWhereNoBrowserOpensIt) {
    Singleton<Device>::Instance().hasBrowser = false;
    // This reply carries no address, so the one from the session is shown.
    GlobalData::Instance().weburl_store = "https://store.example/orvane";
    play.server.interrupt = [](auto&, auto&) { return std::pair(200, std::string(R"({"result_code":"9002","control_code":1})")); };
    Send();
    ASSERT_TRUE(DialogOpens());
    play.Tap("To Store");
    play.Sees("https://store.example/orvane");
    play.Wait(0.5f);
    play.Picture("no-browser-for-the-store");
    // The request stays undecided while the address can be read; it is given up after Close.
    EXPECT_EQ(Said(), "");
    play.Tap("Close");
    play.server.interrupt = {};
    play.IsAt(SCENES::Title);
    EXPECT_EQ(Said(), "given up ");
}

TEST_F(Failures, ANewResourceVersionIsOfferedOnce) {
    Send();
    play.Until([&] { return !said.empty(); });
    play.server.resourceVersion = "2";
    Send();
    ASSERT_TRUE(DialogOpens());
    // The new version is not taken over while the player has yet to answer.
    EXPECT_EQ(GlobalData::Instance().res_version(), "1");
    ASSERT_TRUE(play.Tap("Back"));
    ASSERT_TRUE(DialogCloses());
    // Drops whatever the second request has said, so that the wait below is for the third.
    Said();
    Send();
    play.Until([&] { return !said.empty(); });
    // Leaves time for a dialog that might open after the reply.
    play.Frames(10);
    EXPECT_FALSE(Global::dialogManger().IsOpenDialog());
}

TEST_F(Failures, SomeAreLeftToTheCaller) {
    play.server.interrupt = [](auto&, auto&) { return std::pair(200, std::string(R"({"result_code":"5","control_code":3})")); };
    network.Connect(ApiAppInit(), Owner::Nobody(), [&](ApiAppInit& api) {
        said += std::to_string(api.Result()) + " ";
        EXPECT_TRUE(api.GetErrorText({}).starts_with("5"));
        // Each number fills four digits: 42 becomes 0042 and 7 becomes 0007.
        EXPECT_TRUE(api.GetErrorText({42, 7}).ends_with("00420007")) << "the numbers that the caller adds";
        // True tells the queue that the caller has dealt with the failure, which spares the player
        // the dialog. The next test returns false and gets it.
        return api.Result() == 5;
    });
    play.Until([&] { return !said.empty(); });
    EXPECT_EQ(Said(), "5 ");
    play.Frames(5);
    EXPECT_FALSE(network.IsPauseState());
    EXPECT_FALSE(Global::dialogManger().IsOpenDialog());
}

TEST_F(Failures, AreExplainedWhereTheCallerDoesNot) {
    play.server.interrupt = [](auto&, auto&) {
        // The first message is empty; the text of the dialog is the second.
        return std::pair(200, std::string(R"({"result_code":"5","control_code":3,"option_messages":["","The well is dry."]})"));
    };
    network.Connect(ApiAppInit(), Owner::Nobody(), [](ApiAppInit&) { return false; }, [&] { said += "given up "; });
    Send("next ");
    play.Sees("The well is dry.");
    EXPECT_EQ(Said(), "");
    play.server.interrupt = {};
    play.Tap("Confirm");
    // Waits for "done" and not for just anything, since "given up" comes first and the next
    // request still has to be answered.
    play.Until([&] { return said.ends_with("done "); });
    EXPECT_EQ(Said(), "given up next done ");
}

// One step a frame: posted, answered, removed; then the next.
TEST_F(Failures, LeaveTheOrderAlone) {
    // Lets the game settle, and the line below then drops the requests made until here, so the
    // count starts at zero.
    play.Frames(20);
    play.server.TakeRequests();
    Send("a ");
    Send("b ");
    std::vector<std::string> frames;
    for (int i = 0; i < 5; ++i) {
        play.Frame();
        play.Reply();
        // Notes how many requests reached the server in this frame and then what was said: "0a
        // done " is no request and the first answer. The empty frame after it is the removal, and
        // "b" is posted in the fourth.
        frames.push_back(std::to_string(play.server.TakeRequests().size()) + Said());
    }
    EXPECT_EQ(frames, (std::vector<std::string>{"1", "0a done ", "0", "1", "0b done "}));
}

TEST_F(Failures, ABattleStartIsSentAgainAsItWas) {
    GlobalData& session = GlobalData::Instance();
    session.auth_key = "new";
    session.retrans_key = "k9";
    ApiAntBattlestart api;
    // Neither text holds a request that could be sent again.
    EXPECT_FALSE(api.SetupRetransmission("null"));
    EXPECT_FALSE(api.SetupRetransmission(""));
    ASSERT_TRUE(api.SetupRetransmission(R"({"auth_key":"old","retrans_key":"k7","battle_id":3000000000})"));
    // The login key is replaced by the session's, but k7 stays although the session holds k9: it
    // marks this as the same request. The battle's id is larger than a signed 32-bit number and
    // has to come through unchanged.
    EXPECT_EQ(api.GetPOSTDATA(), R"({"auth_key":"new","retrans_key":"k7","battle_id":3000000000})");
    // The added fields fill gaps only: "x" keeps its 1.5, while "y" goes in as JSON and not as a
    // quoted string.
    ASSERT_TRUE(api.SetupRetransmission(R"({"x":[1.5]})", {{"x", {"2"}}, {"y", {"[3]"}}}));
    EXPECT_EQ(api.GetPOSTDATA(), R"({"x":[1.5],"auth_key":"new","y":[3]})");
}

// Keys, tables and all else: only the one address that is allowed hears of anything.
TEST_F(Failures, NothingTravelsInTheClear) {
    const std::string host = "127.0.0.1:" + std::to_string(play.server.port);
    // Tells whether the server saw a request. Dispose empties the queue, so a request that was
    // held back cannot turn up in the next try.
    auto reaches = [&](const std::string& address) {
        SetHost(address);
        play.server.TakeRequests();
        Send();
        play.Wait(0.1f);
        network.Dispose();
        return !play.server.TakeRequests().empty();
    };
    OverrideSetting("allow_plain_http", "no");
    for (const std::string& address : {"http://" + host, "HTTP://" + host, host}) EXPECT_FALSE(reaches(address)) << address;
    // Allowing one address opens no other, even on the same machine.
    OverrideSetting("allow_plain_http", "http://127.0.0.1:1");
    EXPECT_FALSE(reaches("http://" + host));
    OverrideSetting("allow_plain_http", play.server.Address());
    EXPECT_TRUE(reaches("http://" + host));
}

TEST_F(Failures, AnEndlessReplyIsGivenUp) {
    BadServer server;
    Http& http = Singleton<Http>::Instance();
    // The limit is 1,048,576 bytes. The parts below have 65,536 each, so 16 fill it and the next
    // one exceeds it, well before the loop ends at 100.
    const auto transfer = http.Send({.url = server.Address(), .largestAnswer = 1 << 20});
    while (!server.Accept()) http.Update(10);
    // Without a Content-Length the size is not known beforehand, so the limit has to be noticed
    // while the body comes in.
    server.Say("HTTP/1.1 200 OK\r\n\r\n");
    for (int parts = 0; parts < 100 && !transfer->isDone; ++parts) {
        server.Say(std::string(1 << 16, ' '));
        http.Update();
    }
    EXPECT_EQ(transfer->error, "The answer is too long");
}
