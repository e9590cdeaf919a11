// The services of the device that the client reports to or asks. Here they stand on this machine and
// remember what they were told, for tests and for whoever wants to look.
#pragma once

#include "engine/Event.h"

namespace Orvane {

// A service of the world that runs in the window: memory gets short, and who can spare some frees it.
struct LowMemoryWarning {
    Event<> raised;
};

class Device : public Object {
public:
    Device();

    // What kind of device it is.
    std::string locale;  // "ja_JP"
    std::string operatingSystem;
    std::string model;
    std::string uniqueId;            // the same at every start
    std::string applicationVersion;  // of the installed package; a build from source has none

    // The system's browser. Only web addresses open. Where no browser does, `onFailure` hears of it soon.
    void OpenAddress(const std::string& address, std::function<void()> onFailure = {});
    std::vector<std::string> openedAddresses;
    bool hasBrowser = true;               // a system with a desktop knows better
    std::vector<std::string> shownPages;  // by the game itself

    void CopyToClipboard(const std::string& text);
    std::string GetClipboard() const;
    std::string clipboard;  // what the client put there

    // Notifications that the device shows when their time has come, also without the client.
    struct Notification {
        std::string message;
        int64_t due = 0;  // in Unix milliseconds
        std::string sound;
        int badge = 0;
    };
    std::map<int, Notification> notifications;

    // The push service. Its answers come with the next messages.
    struct Push {
        std::string userId;                  // of the last registration
        std::map<int, int> tags;             // value by index
        std::vector<std::string> readMessages;
        struct Message {
            std::string to, text;  // to users, or to every device of a system ("Android")
            std::map<std::string, std::string> options;
        };
        std::vector<Message> sentMessages;
        Event<std::string> onTokenReceived;
        Event<> onRegistered;
        Event<std::string> onNotification;   // a remote one, with its JSON text
    } push;
    void RequestPushToken(const std::string& senderId);
    struct PushRegistration {
        std::string token, applicationId, secretKey, userId;
    };
    void RegisterForPush(const PushRegistration& registration);
    void UnregisterFromPush();

    // The battery, as the device reports it: "1,80" while it charges, another first number while it does not.
    void ReceiveBattery(const std::string& state);
    bool isCharging = false;
    int batteryLevel = 0;
    Event<bool, int> onBattery;

    // The phone's store, played here: it takes no money. What was paid for is the client's to fetch until it says that it has
    // it, also after a kill. A receipt has three parts between commas, of which the last two, escaped as in web addresses, are the
    // payment's data and its signature.
    struct Store {
        enum class Kind { None, GooglePlay, AppleStore } kind = Kind::GooglePlay;
        enum class Buyer { Pays, Cancels, Fails, CannotPay } buyer = Buyer::Pays;
        bool isSlow = false;                         // what it says of a purchase waits meanwhile
        std::vector<std::string> purchases;          // product ids that were asked for
        Event<std::string, std::string> onMessage;   // a message's name and its text

        static std::string Sign(const std::string& data);
        static std::optional<std::pair<std::string, std::string>> Read(const std::string& receipt);  // data and signature
        std::vector<std::string> GetUnfinished() const;  // receipts
    } store;
    void StartPurchase(const std::string& productId);
    void QueryInventory();  // tells of all payments that were not finished, then that this is all: from what the device knows, so at once
    void FinishPurchase(const std::string& receipt);

    struct Report {
        std::string name;
        std::map<std::string, std::string> parameters;
        bool operator==(const Report&) const = default;
    };
    struct CrashReporter {
        std::string userId;
        std::map<std::string, std::string> keys;
        std::deque<std::string> log;  // the last lines
        std::vector<std::string> errors;
    } crashReporter;
    void Log(std::string line);
    struct Analytics {
        bool isReady = false;  // once the platform's own libraries have been checked
        std::string userId;
        std::map<std::string, std::string> userProperties;
        std::vector<Report> events;
    } analytics;
    std::vector<Report> attributionEvents;

    // What has come in from the services since, in its order. The client asks at the start of each frame.
    void DeliverMessages();

private:
    struct Opener {
        int process;
        double end;  // in real seconds. What has run until then has found a browser
        std::function<void()> onFailure;
    };
    void WatchOpeners();
    std::vector<Opener> openers;

    void Answer(std::function<void()> message) { messages.push_back(std::move(message)); }
    void AnswerFromStore(std::string name, std::string text = {}) { storeMessages.emplace_back(std::move(name), std::move(text)); }
    std::vector<std::function<void()>> messages;
    std::vector<std::pair<std::string, std::string>> storeMessages;
};

}  // namespace Orvane
