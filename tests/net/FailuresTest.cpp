#include "BadServer.h"
#include "Play.h"
#include "core/Global.h"
#include "core/dialog/DialogManager.h"
#include "engine/Clock.h"
#include "engine/Http.h"
#include "net/GlobalData.h"
#include "net/NetworkManager.h"
#include "net/api/App.h"
#include "net/api/Home.h"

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
        X509_gmtime_adj(X509_getm_notAfter(certificate), 3600);
        X509_set_pubkey(certificate, key);
        X509_NAME_add_entry_by_txt(X509_get_subject_name(certificate), "CN", MBSTRING_ASC, reinterpret_cast<const uint8_t*>("localhost"), -1, -1, 0);
        X509_sign(certificate, key, EVP_sha256());
        server = std::make_unique<httplib::SSLServer>(certificate, key);
        server->Post(".*", [](const httplib::Request&, httplib::Response& response) { response.set_content("{}", "application/json"); });
        port = server->bind_to_any_port("127.0.0.1");
        thread = std::thread([this] { server->listen_after_bind(); });
        while (!server->is_running()) std::this_thread::yield();
    }
    ~Impostor() {
        server->stop();
        thread.join();
        X509_free(certificate);
        EVP_PKEY_free(key);
    }
};

const std::string Ok = "HTTP/1.1 200 OK\r\nContent-Length: 20\r\n\r\n";

struct Failures : testing::Test {
    Play play{{"Loading"}};
    NetworkManager& network = Global::networkManager();

    void SetHost(const std::string& host) { GlobalData::Instance().base_url = GlobalData::Instance().url = host; }
    std::string said;
    template <class Api = ApiAppInit>
    void Send(const std::string& name = "") {
        network.Connect(Api(), Owner::Nobody(), [this, name](Api&) { said += name + "done "; }, [this, name] { said += name + "given up "; });
    }
    std::string Said() { return std::exchange(said, {}); }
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
        size_t attempts;
    };
    auto answer = [&](int status, std::string body) {
        return [&, status, body] { play.server.interrupt = [=](auto&, auto&) { return std::pair(status, body); }; };
    };
    auto host = [&](std::string host, bool isOnline) {
        return [&, host, isOnline] {
            Singleton<Http>::Instance().isNetworkReachable = [=] { return isOnline; };
            SetHost(host);
        };
    };
    const Case cases[] = {
        {"an error of the server", answer(500, "sorry"), "89980101", 1},
        {"an error page", answer(200, "<html>"), "89980101", 1},
        {"a result that is no number", answer(200, R"({"result_code":"no"})"), "99990101", 1},
        {"a refusal", answer(200, R"({"result_code":"77","control_code":9})"), "00770101", 1},
        {"no server", host("http://127.0.0.1:1", true), "89980101", 0},
        {"no network", host("http://127.0.0.1:1", false), "89970101", 0},
        {"no such name", host("http://nowhere.invalid", true), "89980101", 0},
        {"a false certificate", host("https://localhost:" + std::to_string(impostor.port), true), "89980101", 0},
    };
    for (const Case& one : cases) {
        SCOPED_TRACE(one.name);
        SetHost(play.server.Address());
        play.server.interrupt = {};
        play.server.TakeRequests();
        one.arrange();
        Send();
        ASSERT_TRUE(DialogOpens());
        EXPECT_TRUE(play.Shows(one.number));
        EXPECT_EQ(play.server.TakeRequests().size(), one.attempts);
        EXPECT_EQ(Said(), "");
        Global::dialogManger().Release(true);
        network.Dispose();
        ASSERT_TRUE(DialogCloses());
        EXPECT_EQ(Said(), "") << "a restart forgets it";
    }
}
