// Tries out the chat's database: three test users talk in two rooms, which lie beside those of the game.
//
//     tests/rooms/ROOM                its name
//     tests/users/UID                 userno, username, and the rooms that the user belongs to
//     tests/messages/ROOM/KEY         a message: userNo, userName, userIconID, messageType, message, timestamp
#include "chat/Database.h"
#include "chat/SkyledgeChatController.h"
#include "core/Format.h"
#include "core/Json.h"
#include "debug/DebugMenu.h"
#include "engine/Clock.h"
#include "engine/Settings.h"
#include "engine/ui/Controls.h"
#include "net/GlobalData.h"
#include "scenes/DebugChatTest.h"
#include "screens/title/WebApiServerInitializer.h"
#include "ui/element/UISceneBase.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::DebugChatTest;

namespace {

// Holds for the steps and for the messages separately, so the log can show up to 2000 lines.
constexpr size_t MaxMessageCount = 1000;

// The dbUserId and password are what a user signs in with; dbUid is what the database answers, and
// is empty until OnLogin has succeeded.
struct UserData {
    int32_t userNo = 0;
    std::string userName = {}, dbUserId = {}, dbPassword = {}, dbUid = {};
};
struct RoomData {
    std::string roomId, roomName;
};
struct MessageData {
    int32_t userNo = 0;
    std::string userName = {};
    int32_t userIconID = 0, messageType = 0;
    std::string message = {}, timestamp = {};
};

const std::array<RoomData, 2> Rooms{{{"G10000001", "ギルドA"}, {"G10000002", "ギルドB"}}};

UserData MakeUser(int number) {
    // Number 2 gives userNo 10000002 and the name user0002.
    UserData user{.userNo = 10000000 + number, .userName = Format("user{0:0000}", {number})};
    user.dbUserId = std::to_string(user.userNo) + "@" + Setting("chat_test_domain");
    std::istringstream passwords(Setting("chat_test_passwords"));
    // The setting is a list of words parted by spaces, and each round overwrites the last, so user
    // 2 ends with the second word. If there are too few words, the last one read stays.
    for (int i = 0; i < number; ++i) passwords >> user.dbPassword;
    return user;
}

// So that what somebody has written cannot colour or enlarge the log.
std::string WithoutTags(std::string text) {
    // Puts a carriage return behind each '<', so "<b>" is no longer a tag. The position moves past
    // the '<' before the insertion; otherwise the search would find the same one forever.
    for (size_t at = 0; (at = text.find('<', at)) != std::string::npos;) text.insert(++at, 1, '\r');
    return text;
}

}  // namespace

// SetMessageLogs reads fields by these names, so a member cannot be renamed without changing it
// there too, and messages already stored keep the old name.
RECORD(MessageData, userNo, userName, userIconID, messageType, message, timestamp);

// Choosing a user fills in the account, and OnLogin adds the uid that OnAddUser and OnAddRoom need
// for their paths. Choosing a room starts a watch, and each snapshot from it replaces the messages
// in the log. Answers from the database arrive later through callbacks, so these copy what they
// need to know about the user of that moment.
class DebugChatTestSceneScript : public UISceneBase {
protected:
    void OnInitialize() override {
        database = &GetSceneObject()->AddChild("Database").Add<Database>();
        // Logging out turns this off, and OnLogin turns it on again.
        database->staysSignedIn = true;
        Offer(Img_Menu_UserNoDropDown, {"No user", "user0001", "user0002", "user0003"}, &DebugChatTestSceneScript::OnUserNo);
        Offer(Img_Menu_RoomNoDropDown, {"No room", Rooms[0].roomName, Rooms[1].roomName}, &DebugChatTestSceneScript::OnRoomNo);
        OnClick(Btn_Menu_OnNewAccount, [this] { OnNewAccount(); });
        OnClick(Btn_Menu_OnLogin, [this] { OnLogin(); });
        OnClick(Btn_Menu_OnAddUser, [this] { OnAddUser(); });
        OnClick(Btn_Menu_OnAddRoom, [this] { OnAddRoom(); });
        OnClick(Btn_uiDebugChatTest_OnSendMessage, [this] { OnSendMessage(); });
        OnClick(Btn_Menu_OnLogout, [this] { OnLogout(); });
        OnClick(Btn_Menu_OnLogClear, [this] {
            steps.clear();
            messages.clear();
            ShowLog();
        });
        OnClick(Btn_Menu_Home, LeaveTool);
        FindService();
    }

private:
    void Offer(uint64_t element, std::vector<std::string> options, void (DebugChatTestSceneScript::*choose)(int)) {
        auto* list = GetElement(element).GetComponent<Dropdown>();
        if (!list) return;
        list->options = std::move(options);
        // The first option is set before the listener is added and without a signal, so opening
        // the scene chooses nobody and no room.
        list->SetValueSilently(0);
        list->onValueChanged.Add(this, [this, choose](int value) { (this->*choose)(value); });
    }

    // Without a title before it, nobody knows yet where the database is.
    void FindService() {
        ChatLog("Checking Skyledge dependencies...");
        // Either a host in the settings or an address from the game's server is enough; only when
        // both are empty is the service started.
        if (!Setting("chat_host").empty() || !GlobalData::Instance().url.empty()) return ChatLog("Initializing Skyledge complete.");
        ChatLog("Could not resolve all Skyledge dependencies: asking the game's server for it");
        service.Initialize();
    }

    // --- The log: what was done, and below it the room as it is now.

    void ChatLog(const std::string& line) {
        steps.push_back(line);
        if (steps.size() > MaxMessageCount) steps.pop_front();
        ShowLog();
    }

    void ShowLog() {
        std::string text;
        // The steps come first and the messages of the room below them, and the whole text is
        // built anew each time.
        for (const auto* lines : {&steps, &messages})
            for (const std::string& line : *lines) text += line + "\n";
        GetElement(TxtLabel_chatLogViewport_chatLogText).SetText(text);
        if (auto* scroll = GetElement(ScrRect_Log_chatLog).GetComponent<ScrollRect>()) scroll->SetNormalizedPosition({0, 0});
    }

    void SetMessageLogs(const Snapshot& room) {
        // A snapshot holds the whole room, so the lines are replaced and not added to. The
        // parameter hides the member of the same name here.
        messages.clear();
        for (const Snapshot& record : room.children) {
            const DateTime time = SkyledgeChatController::ParseTime(record.Text("timestamp"));
            // A record whose time cannot be read is left out.
            if (time == DateTime()) continue;
            const std::string name = record.Text("userName");
            // The whole line is cleaned, names included, before the bold tags are added, so only
            // the tags from here take effect.
            std::string line = WithoutTags("[" + time.ToString("yyyy/MM/dd HH:mm:ss") + "] <" + name + ">(" + record.Text("userNo") +
                                           ") : " + record.Text("message"));
            // Messages count as one's own by the name of the user chosen when the snapshot
            // arrives.
            messages.push_back(name == user.userName ? "<b>" + line + "</b>" : line);
            if (messages.size() > MaxMessageCount) messages.pop_front();
        }
        ShowLog();
    }

    // --- Who, and where

    void OnUserNo(int value) {
        if (value < 1 || value > 3) return;
        // This replaces the whole record, and with it the uid, so a newly chosen user has to log
        // in before adding anything.
        user = MakeUser(value);
        ChatLog("User " + user.userName);
        // A fresh watch brings the room again, so that the bold lines follow the new user.
        if (room) WatchRoom();
    }

    void OnRoomNo(int value) {
        // The old room's watch and messages go first, so that choosing "No room" leaves neither
        // behind.
        StopWatching();
        room.reset();
        if (value < 1 || value > int(Rooms.size())) return;
        // Option 0 is "No room", so option 1 is the first entry of Rooms.
        room = Rooms[size_t(value) - 1];
        ChatLog("Room " + room->roomName);
        WatchRoom();
    }

    // Needs a chosen room; callers check that first.
    std::string MessagesOfRoom() const { return "tests/messages/" + room->roomId; }

    void WatchRoom() {
        // Ending the old watch first keeps a single one alive, however often this is called after
        // a login or a change of user.
        database->StopWatching(watching);
        watching = database->Watch(MessagesOfRoom(), Database::Change::Value, [this](const Snapshot& found) { SetMessageLogs(found); });
    }

    void StopWatching() {
        database->StopWatching(watching);
        messages.clear();
        ShowLog();
    }

    // --- What the buttons do

    void OnNewAccount() {
        if (user.dbUserId.empty()) return;
        ChatLog("NewAccount " + user.dbUserId);
        // The result of this call is not looked at; whether the account can be used shows in the
        // sign-in that follows.
        database->CreateAccount(user.dbUserId, user.dbPassword);  // it may be there already
        // The uid is only logged here. OnLogin is what stores it, so adding a user or a room still
        // needs a login.
        database->SignIn(user.dbUserId, user.dbPassword, [this, who = user.dbUserId](const std::string& uid) {
            ChatLog(uid.empty() ? "The account was not created" : "Skyledge user created successfully: " + who + " (" + uid + ")");
        });
    }

    void OnLogin() {
        if (user.dbUserId.empty()) return;
        ChatLog("Login " + user.dbUserId);
        database->staysSignedIn = true;
        database->SignIn(user.dbUserId, user.dbPassword, [this, who = user.userNo](const std::string& uid) {
            ChatLog(uid.empty() ? "The login failed: has the account been made?"
                                : "User signed in successfully: " + std::to_string(who) + " (" + uid + ")");
            // Another user may have been chosen while the answer was under way, and must not get
            // this uid. A failed login stores an empty one, which blocks OnAddUser and OnAddRoom.
            if (who == user.userNo) user.dbUid = uid;
            if (room && !uid.empty()) WatchRoom();
        });
    }

    void Write(const std::string& path, const std::string& value) {
        ChatLog(path + ":" + value);
        // Values are written as JSON strings, so even the user number and "true" are stored as
        // text.
        database->Set(path, JsonMapper::ToJson(value), [this, path](bool isWritten) {
            if (!isWritten) ChatLog("<color=#ff0000>Not written: " + path + "</color>");
        });
    }

    void OnAddUser() {
        if (user.dbUid.empty()) return;
        Write("tests/users/" + user.dbUid + "/userno", std::to_string(user.userNo));
        Write("tests/users/" + user.dbUid + "/username", user.userName);
    }

    void OnAddRoom() {
        if (user.dbUid.empty() || !room) return;
        // The name of the room and the membership are two separate writes; either can fail without
        // the other, and each failure gets its own line.
        Write("tests/rooms/" + room->roomId, room->roomName);
        Write("tests/users/" + user.dbUid + "/rooms/" + room->roomId, "true");
    }

    void OnSendMessage() {
        auto* field = GetElement(Img_uiDebugChatTest_messageInputField).GetComponent<InputField>();
        // A message of nothing but blanks is not sent.
        if (!field || !room || field->GetText().find_first_not_of(" \t\r\n") == std::string::npos) return;
        // The icon and the message type are not set and go out as 0.
        const MessageData message{.userNo = user.userNo,
                                  .userName = user.userName,
                                  .message = field->GetText(),
                                  .timestamp = DateTime{Clock::UnixSeconds()}.ToString("yyyy-MM-ddTHH:mm:ss")};
        database->Add(MessagesOfRoom(), JsonMapper::ToJson(message), [this, field = Ref(field), sent = message.message](bool isWritten) {
            if (!isWritten) return ChatLog("<color=#ff0000>Not sent: " + WithoutTags(sent) + "</color>");
            // The field is emptied only if it still holds what was sent, so that anything typed
            // during the wait is kept. The Ref is tested because the field may be gone by then.
            if (field && field->GetText() == sent) field->SetText("");
        });
    }

    void OnLogout() {
        if (user.dbUserId.empty()) return;
        StopWatching();
        database->staysSignedIn = false;
        // Only the uid is dropped. User and room stay chosen, so a new login can pick up the watch
        // where it was.
        user.dbUid.clear();
        ChatLog("Logout " + user.dbUserId);
    }

    Ref<Database> database;
    WebApiServerInitializer service;
    UserData user;
    std::optional<RoomData> room;
    // The number of the latest watch. It is not reset when that watch ends, so StopWatching may be
    // handed the same number twice, or 0 before the first one.
    int watching = 0;
    std::deque<std::string> steps, messages;
};
SCENE_SCRIPT(DebugChatTestSceneScript);

}  // namespace Orvane
