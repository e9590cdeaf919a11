#include "engine/Device.h"

#include "engine/Files.h"
#include "engine/Guard.h"

#include <SDL.h>
#include <sys/utsname.h>

namespace Orvane {

namespace {

constexpr size_t CrashLogLines = 64;

std::string Environment(const char* name) {
    const char* value = std::getenv(name);
    return value ? value : "";
}

// With a window there is a desktop, whose browser and clipboard serve the player.
bool HasDesktop() {
    const char* driver = SDL_WasInit(SDL_INIT_VIDEO) ? SDL_GetCurrentVideoDriver() : nullptr;
    return driver && driver != std::string_view("offscreen") && driver != std::string_view("dummy");
}

bool IsWebAddress(std::string_view address) {
    auto begins = [&](std::string_view scheme) {
        return address.size() > scheme.size() && std::equal(scheme.begin(), scheme.end(), address.begin(), [](char a, char b) {
            return a == std::tolower(uint8_t(b));
        });
    };
    return begins("https://") || begins("http://");
}

}  // namespace

Device::Device() {
    for (const char* name : {"LC_ALL", "LC_MESSAGES", "LANG"})
        if (locale.empty()) locale = Environment(name);
    utsname system{};
    uname(&system);
    operatingSystem = std::string(system.sysname) + " " + system.release;
    model = system.machine;
    std::array<char, 17> digits;
    std::snprintf(digits.data(), digits.size(), "%016zx", std::hash<std::string>()("client" + ReadFile("/etc/machine-id").value_or("")));
    uniqueId = digits.data();
}

bool Device::OpenAddress(const std::string& address) {
    if (!IsWebAddress(address)) {
        LogWarning("An address that is not of the web was not opened.");
        return false;
    }
    openedAddresses.push_back(address);
    return !HasDesktop() || SDL_OpenURL(address.c_str()) == 0;
}

void Device::CopyToClipboard(const std::string& text) {
    clipboard = text;
    if (HasDesktop()) SDL_SetClipboardText(text.c_str());
}

std::string Device::GetClipboard() const {
    if (!HasDesktop()) return clipboard;
    std::unique_ptr<char, decltype(&SDL_free)> text(SDL_GetClipboardText(), SDL_free);
    return text ? text.get() : "";
}

void Device::RequestPushToken(const std::string&) {
    Answer([this] { push.onTokenReceived(uniqueId); });
}

void Device::RegisterForPush(const PushRegistration& registration) {
    push.userId = registration.userId;
    Answer([this] { push.onRegistered(); });
}

void Device::UnregisterFromPush() { push.userId.clear(); }

void Device::ReceiveBattery(const std::string& state) {
    int charging = 0, level = 0;
    char rest = 0;
    if (std::sscanf(state.c_str(), "%d,%d%c", &charging, &level, &rest) != 2) return LogError("Invalid Battery String:" + state);
    isCharging = charging == 1;
    batteryLevel = level;
    onBattery(isCharging, batteryLevel);
}

void Device::StartPurchase(const std::string& productId) {
    store.purchases.push_back(productId);
    Answer([this, receipt = "local," + productId + "," + std::to_string(store.purchases.size())] {
        store.onMessage("OnPurchaseFinishedSuccessBefore", receipt);
        store.onMessage("OnPurchaseFinishedSuccess", receipt);
    });
}

void Device::QueryInventory() {
    Answer([this] { store.onMessage("QueryInventoryCallback", ""); });
}

void Device::Log(std::string line) {
    crashReporter.log.push_back(std::move(line));
    if (crashReporter.log.size() > CrashLogLines) crashReporter.log.pop_front();
}

void Device::DeliverMessages() {
    for (const auto& message : std::exchange(messages, {})) Guarded("A message of the device", message);
}

}  // namespace Orvane
