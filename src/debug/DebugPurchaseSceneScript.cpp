// Tries out the push service in the name of any user, the device's own notifications, what the store has not finished, and
// the list of forbidden words.
#include "core/DateTime.h"
#include "data/KitraManeger.h"
#include "data/SmutFilter.h"
#include "debug/DebugMenu.h"
#include "debug/Masked.h"
#include "engine/Clock.h"
#include "engine/Device.h"
#include "engine/Settings.h"
#include "engine/ui/Controls.h"
#include "scenes/DebugPurchase.h"
#include "ui/element/UISceneBase.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::DebugPurchase;

namespace {

Device& TheDevice() { return Singleton<Device>::Instance(); }

// "a = 1, b=2": what has no value is left out. None when a name stands there twice.
std::optional<std::map<std::string, std::string>> ReadOptions(std::string text) {
    // Takes out the spaces within values too: "a = big one" is read as "bigone".
    std::erase(text, ' ');
    std::map<std::string, std::string> options;
    for (auto part : std::views::split(text, ',')) {
        const std::string_view item(part.begin(), part.end());
        const size_t equals = item.find('=');
        // A part without '=' is passed over, as is the empty one after a trailing comma.
        if (equals == item.npos) continue;
        const std::string_view value = item.substr(equals + 1);
        // The value ends at a second '=', so "a=1=2" gives 1, and "a=" gives an empty value.
        // `emplace` doesn't overwrite: for "a=1,a=2" it reports that the name is taken, and the
        // whole text is refused.
        if (!options.emplace(item.substr(0, equals), value.substr(0, value.find('='))).second) return {};
    }
    return options;
}

}  // namespace

// The push buttons depend on each other: first a token is requested, then the device is registered
// with it, and only then can something be sent. `deviceToken` and `isRegistered` keep track of
// that, and CheckRegistered asks them. Both begin empty with each new page, whatever was
// registered before. Answers arrive through the two listeners that OnInitialize adds.
class DebugPurchaseSceneScript : public UISceneBase {
protected:
    void OnInitialize() override {
        Device::Push& push = TheDevice().push;
        push.onTokenReceived.Add(this, [this](const std::string& token) {
            deviceToken = token;
            // The token is kept whole for registering, but only its masked form is written to the
            // page.
            Log("デバイストークンを受け取った=\n" + Masked(token));
        });
        push.onRegistered.Add(this, [this] {
            // Others can register the device too, so this counts only while a registration begun
            // by Register is open, and only once for each.
            if (std::exchange(isRegistering, false)) {
                isRegistered = true;
                Log("デバイストークンの登録終了");
            }
        });
        OnClick(Btn_Buttons_debugButton1, [this] { Log("購入の未完了: " + std::to_string(TheDevice().store.GetUnfinished().size())); });
        OnClick(Btn_Buttons_debugButton5, [this] {  // as the game's own reminders come
            // The callback may be called after the page has gone, so it holds a Ref and does
            // nothing once that is empty.
            auto notify = [self = Ref(this)] {
                if (self) self->NotifyHere("kitraManegerで送信");
            };
            // This goes by what KitraManeger answers, not by the page's own `isRegistered`.
            if (!KitraManeger::Instance().DeviceRegist(notify)) Log(NotRegistered);
        });
        OnClick(Btn_Buttons_debugButton6, [this] {
            if (const std::string text = Read(Img_Fields_sendMessageIF); !text.empty())
                Log(SmutFilter::Instance().NgWordHide(text, SmutFilter::Both));
        });
        OnClick(Btn_Buttons_debugButton11, [this] {
            Log("デバイストークンを要求");
            // The token doesn't come back from this call but through onTokenReceived.
            TheDevice().RequestPushToken(Setting("push_sender_id"));
        });
        OnClick(Btn_Buttons_debugButton12, [this] { Register(); });
        OnClick(Btn_Buttons_debugButton13, [this] {
            if (!CheckRegistered()) return;
            Log("デバイス登録の解除");
            TheDevice().UnregisterFromPush();
            isRegistered = false;
        });
        OnClick(Btn_Buttons_debugButton14, [this] { Send(Img_Fields_sendUidIF, "相手のUIDがありません", "メッセージ登録(GUID) "); });
        OnClick(Btn_Buttons_debugButton21,
                [this] { Send(Img_Fields_sendSoltreidIF, "相手のSoltreIDがありません", "メッセージ登録(SoltreID) "); });
        OnClick(Btn_Buttons_debugButton22, [this] {
            // GetGUID runs before the line is put together, so a missing id is reported above it,
            // and the tags are set all the same.
            Log("タグ登録 1,2, " + GetGUID());
            for (int tag : {1, 2}) TheDevice().push.tags[tag] = tag;
        });
        OnClick(Btn_Buttons_debugButton23, [this] {
            Log("タグの個別登録 1,1, " + GetGUID());
            TheDevice().push.tags[1] = 1;
        });
        OnClick(Btn_Buttons_debugButton24, [this] { SendToAll(); });
        OnClick(Btn_Buttons_debugButton31, [this] {
            // The notification is local, yet this button asks for a registered device first.
            if (CheckRegistered()) NotifyHere(ReadMessage("test"));
        });
        OnClick(Btn_Log_clearButton, [this] {
            // The stored text has to go as well, or the next Log would bring the old lines back.
            text.clear();
            GetElement(Txt_Viewport_message).SetText("");
        });
        OnClick(Btn_Buttons_returnButton, LeaveTool);
    }

private:
    static constexpr const char* NotRegistered = "デバイスが登録されていない";

    // `text` is the record, and the label gets all of it again with each line. Without a scroll
    // view the line is still written.
    void Log(const std::string& line) {
        text += line + "\n";
        GetElement(Txt_Viewport_message).SetText(text);
        if (auto* scroll = GetElement(ScrRect_Log_LogScroll).GetComponent<ScrollRect>()) scroll->SetNormalizedPosition({0, 0});
    }

    // A field that is missing from the scene reads like one in which nothing was typed.
    std::string Read(uint64_t element) const {
        const auto* field = GetElement(element).GetComponent<InputField>();
        return field ? field->GetText() : "";
    }
    std::string ReadMessage(std::string_view otherwise) const {
        const std::string written = Read(Img_Fields_sendMessageIF);
        return written.empty() ? std::string(otherwise) : written;
    }
    // Only reports that the value is missing and returns it empty; the caller decides. Send stops
    // without a receiver, while Register goes on.
    std::string ReadOrLog(uint64_t element, std::string_view missing) {
        std::string value = Read(element);
        if (value.empty()) Log(std::string(missing));
        return value;
    }
    std::string GetGUID() { return ReadOrLog(Img_Fields_selfUidIF, "UIDがありません"); }

    bool CheckToken() {
        if (deviceToken.empty()) Log("デバイストークンがない");
        return !deviceToken.empty();
    }
    // Asks for the token first, so a failure writes one message: either the token is missing or
    // the device isn't registered.
    bool CheckRegistered() {
        if (!CheckToken()) return false;
        if (!isRegistered) Log(NotRegistered);
        return isRegistered;
    }

    void Register() {
        if (!CheckToken()) return;
        // The ampersand belongs to single names: `application` and `key` are references, `user` is
        // a string of its own.
        const std::string &application = Setting("push_application_id"), &key = Setting("push_secret_key"), user = GetGUID();
        const std::string service = ReadOrLog(Img_Fields_soltreIdIF, "SoltreIdがありません");
        Log("デバイス情報をKitraへ登録 " + application + ", " + Masked(key) + ", " + user + ", " + service);
        // Set before the call, so that an answer that comes while it still runs is counted.
        isRegistering = true;
        TheDevice().RegisterForPush({deviceToken, application, key, user});
    }

    void Send(uint64_t receiver, std::string_view missing, const std::string& what) {
        if (!CheckRegistered()) return;
        const std::string to = ReadOrLog(receiver, missing), message = ReadMessage("test"), launchOption = Read(Img_Fields_launchOptIF);
        // ReadOrLog has already written why nothing is sent. An empty launch option, by contrast,
        // is sent as it is.
        if (to.empty()) return;
        Log(what + to + ", " + message + ", " + launchOption);
        TheDevice().push.sentMessages.push_back({to, message, {{"launchOption", launchOption}}});
    }

    void SendToAll() {
        if (!CheckRegistered()) return;
        const std::string message = ReadMessage("no message"), written = Read(Img_Fields_optionIF);
        const auto options = ReadOptions(written);
        // A name given twice, as in "a=1,a=2", stops everything before a message is added.
        if (!options) return Log("An option stands there twice: " + written);
        Log("通知登録," + message + ",Android," + written);
        // "Android" stands where Send puts the single receiver.
        TheDevice().push.sentMessages.push_back({"Android", message, *options});
    }

    // By this device, in a minute.
    void NotifyHere(const std::string& message) {
        const int64_t due = Clock::UnixMilliseconds() + 60'000;
        // The number goes up before it is used, so the first is 1001 and each press adds a
        // notification instead of replacing the last.
        TheDevice().notifications[++localPushID] = {message, due, {}, 0};
        // `due` is in milliseconds and the date is made from seconds. The local offset is for the
        // logged text only; the notification keeps `due` without it.
        const int64_t local = due / 1000 + Clock::LocalOffset(due / 1000);
        Log("ローカル通知登録, " + message + ", " + std::to_string(localPushID) + ", " + DateTime{local}.ToString("yyyy/MM/dd HH:mm:ss"));
    }

    std::string text, deviceToken;
    // `isRegistering` lasts from Register to the next onRegistered; `isRegistered` lasts from then
    // until the device is unregistered here.
    bool isRegistering = false, isRegistered = false;
    int localPushID = 1000;  // far from those of the game's own notifications
};
SCENE_SCRIPT(DebugPurchaseSceneScript);

}  // namespace Orvane
