/*
 * Registers the device for push messages and holds back work until that is done. Initialize hooks
 * the push events and asks for a token, whose arrival starts DeviceRegist; the registered event
 * then empties the queue of callbacks. Tags, read marks and outgoing messages pass through the
 * same queue, and are not kept if the token or the user id is missing when they are called.
 */
#include "data/KitraManeger.h"

#include "core/Json.h"
#include "core/Record.h"
#include "data/LocalSave.h"
#include "engine/Device.h"
#include "engine/Settings.h"

namespace Orvane {

namespace {

Device& TheDevice() { return Singleton<Device>::Instance(); }

struct UserInfo {
    Text mid;  // the message's id
};
}  // namespace

RECORD(UserInfo, mid);

void KitraManeger::Initialize() {
    // Sets the flag while reading it, so a second call cannot add the handlers twice.
    if (std::exchange(isInitialized, true)) return;
    Device::Push& push = TheDevice().push;
    push.onTokenReceived.Add(this, [this](const std::string& token) {
        deviceToken = token;
        DeviceRegist();
    });
    push.onRegistered.Add(this, [this] { OnDeviceTokenRegistered(); });
    push.onNotification.Add(this, [this](const std::string& userInfo) { OnRemoteNotificationReceived(userInfo); });
    TheDevice().RequestPushToken(Setting("push_sender_id"));
}

bool KitraManeger::DeviceRegist(std::function<void()> callback) {
    const std::string userId = Data::LocalSave::GetString(Data::LocalSaveKey::SkyledgeUserId);
    if (deviceToken.empty() || userId.empty()) return false;
    // Queued before the request goes out, so that it is in place however soon the registered event
    // comes.
    if (callback) deviceRegisteredCallbacks.push_back(std::move(callback));
    TheDevice().RegisterForPush({deviceToken, Setting("push_application_id"), Setting("push_secret_key"), userId});
    return true;
}

void KitraManeger::DeviceUnregist() { TheDevice().UnregisterFromPush(); }

void KitraManeger::TagRegist(int tag, int index) {
    DeviceRegist([tag, index] { TheDevice().push.tags[index] = tag; });
}

void KitraManeger::MessageCounter(const std::string& messageId) {
    DeviceRegist([messageId] { TheDevice().push.readMessages.push_back(messageId); });
}

void KitraManeger::MessageRegist(const std::string& to, const std::string& message, std::map<std::string, std::string> options) {
    DeviceRegist([=] { TheDevice().push.sentMessages.push_back({to, message, options}); });
}

void KitraManeger::OnDeviceTokenRegistered() {
    while (!deviceRegisteredCallbacks.empty()) {
        // Taken off the queue before it runs, so a callback may itself call DeviceRegist; whatever
        // that adds is run by this same loop.
        auto callback = std::move(deviceRegisteredCallbacks.front());
        deviceRegisteredCallbacks.pop_front();
        callback();
    }
}

void KitraManeger::OnRemoteNotificationReceived(const std::string& userInfo) {
    auto message = JsonMapper::ToObject<UserInfo>(userInfo);
    if (message && !message->mid.empty()) MessageCounter(message->mid);
}

}  // namespace Orvane
