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

    // The system's browser. Only web addresses open; false: this one did not.
    bool OpenAddress(const std::string& address);
    std::vector<std::string> openedAddresses;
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

    // The store. It charges nobody and delivers at once.
    struct Store {
        bool canMakePayments = true;
        std::vector<std::string> purchases;          // product ids
        Event<std::string, std::string> onMessage;   // a message's name and its text
    } store;
    void StartPurchase(const std::string& productId);
    void QueryInventory();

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
    void Answer(std::function<void()> message) { messages.push_back(std::move(message)); }
    std::vector<std::function<void()>> messages;
};

}  // namespace Orvane
