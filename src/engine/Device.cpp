/*
 * Plays a device's services on this machine, with a file for the store and the desktop for browser
 * and clipboard. Answers to requests are not given inside the request: they queue in `messages` or
 * `storeMessages`, and `DeliverMessages` hands them out. Unfinished receipts live in the store's
 * file alone, so they outlast the process.
 */
#include "engine/Device.h"

#include "engine/Checksum.h"
#include "engine/Clock.h"
#include "engine/Files.h"
#include "engine/Guard.h"
#include "engine/Paths.h"
#include "engine/UrlText.h"

#include <SDL.h>
#include <fcntl.h>
#include <spawn.h>
#include <sys/utsname.h>
#include <sys/wait.h>
#include <unistd.h>

#include <random>

namespace Orvane {

namespace {

constexpr size_t CrashLogLines = 64;

std::string Environment(const char* name) {
    const char* value = std::getenv(name);
    return value ? value : "";
}

// With a window there is a desktop, whose browser and clipboard serve the player.
bool HasDesktop() {
    // Before SDL's video has started there is no desktop either.
    const char* driver = SDL_WasInit(SDL_INIT_VIDEO) ? SDL_GetCurrentVideoDriver() : nullptr;
    return driver && driver != std::string_view("offscreen") && driver != std::string_view("dummy");
}

bool IsWebAddress(std::string_view address) {
    auto begins = [&](std::string_view scheme) {
        return address.size() > scheme.size() &&
               std::equal(scheme.begin(), scheme.end(), address.begin(), [](char a, char b) { return a == std::tolower(uint8_t(b)); });
    };
    return begins("https://") || begins("http://");
}

}  // namespace

Device::Device() {
    // The first that is not empty wins, so `LC_ALL` goes before `LANG`.
    for (const char* name : {"LC_ALL", "LC_MESSAGES", "LANG"})
        if (locale.empty()) locale = Environment(name);
    utsname system{};
    uname(&system);
    operatingSystem = std::string(system.sysname) + " " + system.release;
    model = system.machine;
    // 16 hexadecimal digits and the closing zero.
    std::array<char, 17> digits;
    std::snprintf(digits.data(), digits.size(), "%016zx", std::hash<std::string>()("client" + ReadFile("/etc/machine-id").value_or("")));
    uniqueId = digits.data();
}

void Device::OpenAddress(const std::string& address, std::function<void()> onFailure) {
    if (!IsWebAddress(address)) return LogWarning("An address that is not of the web was not opened.");
    // Noted before anything is opened, so the list also holds addresses that no browser showed.
    openedAddresses.push_back(address);
    if (!HasDesktop()) {
        if (!hasBrowser) Answer(std::move(onFailure));
        return;
    }
    // SDL's own way would start this, too, but not hear that there is no browser.
    constexpr double LongestSearch = 3;
    // `posix_spawnp` takes pointers to writable characters, hence the copies.
    std::string program = "xdg-open", argument = address;
    char* const arguments[] = {program.data(), argument.data(), nullptr};
    posix_spawn_file_actions_t files;
    posix_spawn_file_actions_init(&files);
    posix_spawn_file_actions_addopen(&files, STDERR_FILENO, "/dev/null", O_WRONLY, 0);  // it would write down addresses that hold secrets
    pid_t process = 0;
    const bool hasStarted = posix_spawnp(&process, program.c_str(), &files, nullptr, arguments, environ) == 0;
    posix_spawn_file_actions_destroy(&files);
    if (!hasStarted) return Answer(std::move(onFailure));
    // Even a successful opener must be kept, for `WatchOpeners` has to collect its exit.
    openers.push_back({process, Clock::RealSeconds() + LongestSearch, std::move(onFailure)});
}

// One may run for as long as the browser that it has started.
void Device::WatchOpeners() {
    // `waitpid` gives 0 while the program runs. Past its end an opener loses only its callback; it
    // stays listed until it exits, or it would remain as a zombie. An exit status other than 0
    // within the time means that no browser opened.
    std::erase_if(openers, [this](Opener& opener) {
        if (Clock::RealSeconds() > opener.end) opener.onFailure = {};
        int status = 0;
        if (waitpid(opener.process, &status, WNOHANG) == 0) return false;
        if (status != 0) Answer(std::move(opener.onFailure));
        return true;
    });
}

void Device::CopyToClipboard(const std::string& text) {
    clipboard = text;
    if (HasDesktop()) SDL_SetClipboardText(text.c_str());
}

// On a desktop this may be another program's text, not what `CopyToClipboard` was last given.
std::string Device::GetClipboard() const {
    if (!HasDesktop()) return clipboard;
    // SDL's text has to go back through `SDL_free`; the result is copied before that happens.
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
    // The last `%c` catches what follows the numbers: "1,80" reads two values, "1,80x" three and
    // is refused. A refused state leaves the old one in place.
    if (std::sscanf(state.c_str(), "%d,%d%c", &charging, &level, &rest) != 2) return LogError("Invalid Battery String:" + state);
    isCharging = charging == 1;
    batteryLevel = level;
    onBattery(isCharging, batteryLevel);
}

// --- The store

static std::string StoreFile() { return JoinPath(Storage().persistent, "store"); }

std::string Device::Store::Sign(const std::string& data) { return "1," + std::to_string(Checksum(data)); }

std::optional<std::pair<std::string, std::string>> Device::Store::Read(const std::string& receipt) {
    // Exactly two commas: those within the data and the signature must arrive escaped.
    if (std::ranges::count(receipt, ',') != 2) return {};
    const size_t first = receipt.find(','), second = receipt.find(',', first + 1);
    auto read = [](std::string part) {
        // Before the unescaping, so that an escaped plus survives: "a+b%2Bc" becomes "a b+c".
        std::ranges::replace(part, '+', ' ');  // as in a form
        return UnescapeUrl(part);
    };
    return std::pair(read(receipt.substr(first + 1, second - first - 1)), read(receipt.substr(second + 1)));
}

// One receipt a line, read anew at each call; without a file there are none.
std::vector<std::string> Device::Store::GetUnfinished() const {
    std::vector<std::string> receipts;
    std::istringstream lines(ReadFile(StoreFile()).value_or(""));
    for (std::string line; std::getline(lines, line);) receipts.push_back(line);
    return receipts;
}

// The product is noted whatever the buyer then does. Only one who pays gets a receipt.
void Device::StartPurchase(const std::string& productId) {
    store.purchases.push_back(productId);
    switch (store.buyer) {
        case Store::Buyer::Pays: break;
        case Store::Buyer::Cancels: return AnswerFromStore("OnPurchaseFinishedCancel");
        case Store::Buyer::Fails: return AnswerFromStore("OnPurchaseFinishedFailed");
        case Store::Buyer::CannotPay: return AnswerFromStore("OnPurchaseFinishedBillingUnavailable");
    }
    std::random_device number;
    // Random, so that two purchases of one product differ; `FinishPurchase` tells receipts apart
    // by their whole text.
    const std::string order = std::to_string(number()) + "-" + std::to_string(number());
    const std::string data = R"({"orderId":")" + order + R"(","productId":")" + productId + R"("})";
    const std::string receipt = order + "," + EscapeUrl(data) + "," + EscapeUrl(Store::Sign(data));
    // Written before the success is told: if the client is killed in between, `QueryInventory`
    // still finds the receipt.
    if (!WriteFile(StoreFile(), ReadFile(StoreFile()).value_or("") + receipt + "\n")) return AnswerFromStore("OnPurchaseFinishedFailed");
    AnswerFromStore("OnPurchaseFinishedSuccessBefore", receipt);
    AnswerFromStore("OnPurchaseFinishedSuccess", receipt);
}

void Device::QueryInventory() {
    // The file is read at delivery, so what was finished since the request is not told again. This
    // goes through `messages`, which a slow store does not hold back.
    Answer([this] {
        for (const std::string& receipt : store.GetUnfinished()) store.onMessage("OnPurchaseFinishedSuccessBefore", receipt);
        store.onMessage("QueryInventoryCallback", "");
    });
}

// Rewrites the file without this receipt; an unknown one changes nothing.
void Device::FinishPurchase(const std::string& receipt) {
    std::string left;
    for (const std::string& one : store.GetUnfinished())
        if (one != receipt) left += one + "\n";
    WriteFile(StoreFile(), left);
}

void Device::Log(std::string line) {
    crashReporter.log.push_back(std::move(line));
    if (crashReporter.log.size() > CrashLogLines) crashReporter.log.pop_front();
}

void Device::DeliverMessages() {
    // First, so that a failure found now is told in this same call.
    WatchOpeners();
    // Taken before any message runs, so a purchase that a message starts is answered at the next
    // call. A slow store's answers stay queued in their order.
    const auto fromStore = store.isSlow ? decltype(storeMessages)() : std::exchange(storeMessages, {});
    // The queue is emptied before the loop, because a message may add answers, and growing the
    // list would break the iteration. Those wait for the next call.
    for (const auto& message : std::exchange(messages, {})) Guarded("A message of the device", message);
    for (const auto& [name, text] : fromStore) store.onMessage(name, text);
}

}  // namespace Orvane
