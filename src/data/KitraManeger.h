// The player's registration with the push service. Whatever the service is asked for, it first gets a new
// registration and the request waits until that is confirmed.
#pragma once

#include "core/Singleton.h"
#include "engine/Object.h"

namespace Orvane {

class KitraManeger : public Object, public Singleton<KitraManeger> {
public:
    void Initialize();  // when the service has started; once is enough

    // False: the device has no token yet or the player no push id, and the callback is dropped.
    bool DeviceRegist(std::function<void()> callback = {});
    void DeviceUnregist();

    void TagRegist(int tag, int index);
    void MessageCounter(const std::string& messageId);  // the player has opened this message
    void MessageRegist(const std::string& to, const std::string& message, std::map<std::string, std::string> options = {});

    std::string deviceToken;  // empty until the service has given one

private:
    void OnDeviceTokenRegistered();
    void OnRemoteNotificationReceived(const std::string& userInfo);

    std::deque<std::function<void()>> deviceRegisteredCallbacks;
    bool isInitialized = false;
};

}  // namespace Orvane
