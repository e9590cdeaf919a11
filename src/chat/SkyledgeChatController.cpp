/*
 * Runs the chat on top of the database: accounts, rooms, messages and how far a member has read.
 * The name, password and uid of the account live in the local save, and a login must come before
 * reading or writing. Listeners of a room share one watch, which Tell spreads among them. Two
 * lists outlast a failed write: messages that may or may not have arrived, so that sending them
 * again does not double them, and read times, which the next reading of the same place makes good.
 */
#include "chat/SkyledgeChatController.h"

#include "chat/Database.h"
#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/Json.h"
#include "core/Owned.h"
#include "core/SceneObjectSingleton.h"
#include "core/SkyledgeAnalyticsController.h"
#include "core/TransitionController.h"
#include "data/Character.h"
#include "data/LocalData.h"
#include "data/LocalSave.h"
#include "data/MessageManager.h"
#include "data/SmutFilter.h"
#include "engine/Clock.h"
#include "engine/Guard.h"
#include "engine/Random.h"
#include "net/GlobalData.h"
#include "net/NetworkManager.h"
#include "net/Utility.h"
#include "net/api/Achievement.h"
#include "net/api/User.h"
#include "tables/Accessor.h"
#include "tables/Guild.h"
#include "tables/Scenes.h"

namespace Orvane {

using Data::LocalSave, Data::LocalSaveKey;

namespace {

constexpr int Unreadable = 7043;  // a message in place of those of a room
// Fixed width with the largest unit first, so these texts sort in the order of time.
constexpr std::string_view TimePattern = "yyyy-MM-ddTHH:mm:ss";

// The names of the members are the keys under which ReadMessage looks for them, so a change here
// needs the same change there.
struct MessageRecord {
    std::string userNo, userName, userIconID;
    int32_t messageType;
    std::string message, timestamp;
};
struct UserData {
    int32_t userNo;
    std::string userName;
};

Database& TheDatabase() { return SceneObjectSingleton<Database>::Instance(); }
std::string Uid() { return LocalSave::GetString(LocalSaveKey::SkyledgeUuid); }
std::string MessagesOf(const std::string& roomId) { return "chats/messages/" + roomId; }
// AddRoom writes a plain text here and SetRoomTimeStamp a child named timestamp.
// GetIsChatExpulsion takes anything at all in this place for membership.
std::string MembershipOf(const std::string& uid, const std::string& roomId) { return "chats/users/" + uid + "/rooms/" + roomId; }

// Nothing for one without a time.
std::optional<ChatMessage> ReadMessage(const Snapshot& record) {
    ChatMessage message;
    message.timestamp = record.Text("timestamp");
    message.time = SkyledgeChatController::ParseTime(message.timestamp);
    if (message.time == DateTime()) return std::nullopt;
    message.key = record.key;
    message.userNo = record.Text("userNo");
    message.userName = record.Text("userName");
    message.userIconID = record.Text("userIconID");
    const std::string type = record.Text("messageType");
    // Stays 0 when the text does not begin with a number. Text gives the digits whether the type
    // was stored as a number or as a string.
    int number = 0;
    std::from_chars(type.data(), type.data() + type.size(), number);
    message.type = ChatMessageType(number);
    message.message = record.Text("message");
    message.messageOption = record.Text("messageOption");
    return message;
}

std::vector<ChatMessage> ReadMessages(const Snapshot& records) {
    std::vector<ChatMessage> messages;
    for (const Snapshot& record : records.children)
        if (auto message = ReadMessage(record)) messages.push_back(*std::move(message));
    return messages;
}

std::vector<ChatMessage> ReadSystemMessages(const Snapshot& records, DateTime after) {
    std::vector<ChatMessage> messages = ReadMessages(records);
    std::erase_if(messages,
                  [&](const ChatMessage& message) { return message.type != ChatMessageType::GranWarsSystem || message.time <= after; });
    return messages;
}

// The offset depends on the real time, which is not known yet, so a first guess is made with the
// local time and then put right. Say the offset grows from 3600 to 7200 at 1000000. Local 1002000
// first gives 994800, where the offset is still 3600, and so the result is 998400.
int64_t ToUnixTime(DateTime local) {
    const int64_t about = local.seconds - Clock::LocalOffset(local.seconds);
    return local.seconds - Clock::LocalOffset(about);
}

// What a list shows of a message.
std::string GetPreviewText(const ChatMessage& message) {
    if (message.type != ChatMessageType::Stamp) return SmutFilter::Instance().NgWordHide(message.message, SmutFilter::Words);
    // A stamp carries its id as its text. What is no number becomes 0.
    const uint32_t stampId = uint32_t(std::strtoul(message.message.c_str(), nullptr, 10));
    return MessageManager::GetMessage(RowOrEmpty(Accessor::Stamp, stampId).name, MessageType::Download) +
           MessageManager::GetMessage(int(Accessor::Chat[CHAT::SimpleStampText].textId), MessageType::Download);
}

}  // namespace

RECORD(MessageRecord, userNo, userName, userIconID, messageType, message, timestamp);
RECORD(UserData, userNo, userName);

void SkyledgeChatController::Initialize() {
    // Only the first call starts the analytics. The flag stays set from then on, and CreateUser
    // and Login do nothing with the database before it is.
    if (!std::exchange(dependanciesResult, true)) SkyledgeAnalyticsController::InitializeSkyledgeAnalytics(GlobalData::Instance().uuid);
}

// The account.

void SkyledgeChatController::UserSetSkyledge(Owner owner, std::function<void()> callback) {
    auto end = Owned(std::move(owner), std::move(callback));
    // A failure does not matter: the next login asks for it again.
    auto tellServer = [end] {
        // Without a uid there is nothing to tell. This happens when CreateUser was refused or came
        // before Initialize; the callback still comes.
        if (Uid().empty()) return end();
        ApiUserSetskyledge api;
        api.request.skyledge_uuid = Uid();
        Global::networkManager().Connect(api, Owner::Nobody(), [end](ApiUserSetskyledge&) { end(); }, end);
    };
    // Each of the three ways ends in the callback: the server knows the uid already, or an account
    // has to be made first, or the uid is there and only the server has to hear of it.
    if (Global::localData().isSetSkyledgeUuid) end();
    else if (Uid().empty()) CreateUser(Owner::Nobody(), tellServer);
    else tellServer();
}

void SkyledgeChatController::CreateUser(Owner owner, std::function<void()> callback) {
    GlobalData& session = GlobalData::Instance();
    if (session.skyledge_user.empty()) {
        session.skyledge_user = LocalSave::GetString(LocalSaveKey::SkyledgeUserId);
        session.skyledge_passward = LocalSave::GetString(LocalSaveKey::SkyledgePassword);
    }
    // Copied, because `keep` runs when the reply is there, and must save the very name and
    // password that were sent.
    const std::string user = session.skyledge_user, password = session.skyledge_passward;
    auto keep = [=, callback = Owned(std::move(owner), std::move(callback))](const std::string& uid) {
        LocalSave::SetString(LocalSaveKey::SkyledgeUserId, user);
        LocalSave::SetString(LocalSaveKey::SkyledgePassword, password);
        // Saved even when it is empty. The name and password are kept beside it, so the next
        // attempt asks for the same account and not for another one.
        LocalSave::SetString(LocalSaveKey::SkyledgeUuid, uid);
        LocalSave::Save();
        callback();
    };
    if (!dependanciesResult) return keep("");
    TheDatabase().CreateAccount(user, password);  // it may be there already
    // No need to wait for the reply to the creation: the database does things in the order of
    // asking, and a refused creation does not keep the sign-in from being tried.
    TheDatabase().SignIn(user, password, keep);
}

void SkyledgeChatController::Login(bool isOneTime, Owner owner, std::function<void(bool)> callback) {
    if (!dependanciesResult || Uid().empty()) return callback(false);
    // A lasting login keeps the account in use between requests. A one-time login leaves the flag
    // alone, so it does not end a lasting one that is already there.
    if (!isOneTime) TheDatabase().staysSignedIn = true;
    TheDatabase().SignIn(LocalSave::GetString(LocalSaveKey::SkyledgeUserId), LocalSave::GetString(LocalSaveKey::SkyledgePassword),
                         [callback = Owned(std::move(owner), std::move(callback))](const std::string& uid) { callback(!uid.empty()); });
}

// The account is not dropped at once: the database forgets it when its queue is empty and nobody
// watches any more.
void SkyledgeChatController::SkyledgeLogout() { TheDatabase().staysSignedIn = false; }

bool SkyledgeChatController::CheckMaintenanceChatServis() {
    constexpr uint32_t ChatService = 10;
    return std::ranges::count(GlobalData::Instance().maintenance_service_list, ChatService) > 0;
}

// Rooms and messages.

static void SendApiAchievementChatCount(ChatRoomType roomType) {
    if (roomType == ChatRoomType::None) return;
    constexpr int NotAffiliatedHeader = 8057, NotAffiliatedText = 8072;
    ApiAchievementChatcount api;
    api.request.chat_room_type = uint32_t(roomType);
    Global::networkManager().Connect(api, Owner::Nobody(), [](ApiAchievementChatcount& done) {
        // Only the answer that the player belongs to no such group is dealt with here: a dialog
        // tells it, and closing that leads to the home scene. Any other failure returns false.
        if (done.Result() != ApiAchievementChatcount::ERROR_NOT_AFFILIATION) return done.Result() == ApiCore::SUCCESS;
        Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonOk, NotAffiliatedHeader, NotAffiliatedText, Owner::Nobody(),
                                                     [](DialogButton) { Global::transitionController().ChangeScene(SCENES::Home); });
        return true;
    });
}

bool SkyledgeChatController::AddMessage(const std::string& roomId, const std::string& userNo, const std::string& userName,
                                        ChatMessageType type, const std::string& message, ChatRoomType roomType, Owner owner,
                                        std::function<void(bool)> callback) {
    // Stamps are not tested, as their text is an id. False means that nothing was sent, and then
    // the callback does not come either.
    if (type != ChatMessageType::Stamp && SmutFilter::IsNGWord(message, false)) {
        SmutFilter::ShowNGWordDialog();
        return false;
    }
    const auto avatar = Global::localData().GetOwnCharacter(int32_t(GlobalData::Instance().user_profile.avator_character_id));
    const MessageRecord record{userNo, userName, std::to_string(avatar ? avatar->uid : 0), int32_t(type), message, NowText()};
    // Read back from the text, so that it has the same whole seconds as the message will have when
    // it returns from the server and is compared in Recognise.
    const DateTime now = ParseTime(record.timestamp);
    // If the same words of the same player in this room failed before, they go out under their old
    // id. Should the first attempt have arrived after all, the message still stands there once.
    // Anything else gets a new id.
    const Unsure sent = Recognise(roomId, userNo, message, now).value_or(Unsure{roomId, userNo, message, MakeGuid(), now});
    auto hear = [this, sent, roomType, tell = Owned(std::move(owner), std::move(callback))](bool isWritten) {
        if (isWritten) SendApiAchievementChatCount(roomType);
        else unsure.push_back(sent);
        tell(isWritten);
    };
    TheDatabase().Add(MessagesOf(roomId), JsonMapper::ToJson(record), hear, sent.id);
    // True only says that it is on its way; whether it was written is what the callback tells.
    return true;
}

// Nobody is unsure of it any more. An older message may have the same words.
std::optional<SkyledgeChatController::Unsure> SkyledgeChatController::Recognise(const std::string& roomId, const std::string& userNo,
                                                                                const std::string& message, DateTime time) {
    // Finding one also takes it off the list. With "hi" unsure since 12:00:05, a "hi" of 12:00:01
    // in the log changes nothing, while one of 12:00:05 or later settles it. AddMessage uses what
    // is returned; the readers of messages only want it gone.
    const auto found = std::ranges::find_if(unsure, [&](const Unsure& one) {
        return std::tie(one.roomId, one.userNo, one.message) == std::tie(roomId, userNo, message) && time >= one.since;
    });
    if (found == unsure.end()) return std::nullopt;
    Unsure sent = std::move(*found);
    unsure.erase(found);
    return sent;
}

void SkyledgeChatController::AddUser(const std::string& uid, int32_t userNo, const std::string& userName) {
    // Without a uid the path would name the place of all users.
    if (!uid.empty()) TheDatabase().Set("chats/users/" + uid, JsonMapper::ToJson(UserData{userNo, userName}));
}

void SkyledgeChatController::AddRoom(const std::string& uid, const std::string& roomId, const std::string& roomName) {
    TheDatabase().Set("chats/rooms/" + roomId, JsonMapper::ToJson(roomName));
    // The value is a JSON string with the word true in it, not a boolean.
    TheDatabase().Set(MembershipOf(uid, roomId), "\"true\"");
}

std::string SkyledgeChatController::GetFriendChatRoomName(uint32_t friendId) {
    // Sorted, so both friends arrive at the same room: 42 and 7 give F7:42 whoever asks. The list
    // form of minmax returns copies; with two arguments it would return references to temporaries.
    const auto [lower, higher] = std::minmax({friendId, uint32_t(GlobalData::Instance().user_profile.profile_id)});
    return "F" + std::to_string(lower) + ":" + std::to_string(higher);
}

// Read positions.

std::string SkyledgeChatController::NowText() {
    using namespace WebNetwork::Utility;
    return FromUnixTime(NowServerUnixTime()).ToString(TimePattern);
}

DateTime SkyledgeChatController::ParseTime(std::string_view text) {
    int year = 0, month = 0, day = 0, hour = 0, minute = 0, second = 0;
    // Fields that cannot be read stay 0. The test below writes the time out again and wants the
    // very same text, so 2024-1-5T10:00:00 and a time with something behind it both give
    // DateTime(), which means no time everywhere in this code.
    std::sscanf(std::string(text).c_str(), "%4d-%2d-%2dT%2d:%2d:%2d", &year, &month, &day, &hour, &minute, &second);
    const DateTime time = DateTime::FromDate(year, month, day, hour, minute, second);
    return time.ToString(TimePattern) == text ? time : DateTime();
}

void SkyledgeChatController::SetRoomTimeStamp(const std::string& uid, const std::string& roomId, const std::string& timeStamp) {
    const std::string place = MembershipOf(uid, roomId) + "/timestamp";
    TheDatabase().Set(place, JsonMapper::ToJson(timeStamp), [=, this](bool isWritten) {
        // Several failed writes leave the latest time only. A place not yet in the map starts with
        // DateTime(), which any real time exceeds.
        if (!isWritten) unwritten[place] = std::max(unwritten[place], ParseTime(timeStamp));
    });
}

void SkyledgeChatController::GetRoomTimeStamp(const std::string& roomId, Owner owner, std::function<void(bool, DateTime)> callback) {
    GetReadTime(roomId, Owned(std::move(owner), std::move(callback)));
}

void SkyledgeChatController::GetReadTime(const std::string& roomId, std::function<void(bool, DateTime)> callback) {
    const std::string uid = Uid();
    TheDatabase().Get({.path = MembershipOf(uid, roomId) + "/timestamp"}, [=, this](const Snapshot* found) {
        // A failed read leaves the unwritten time where it is, for the next attempt.
        if (!found) return callback(false, {});
        DateTime time = ParseTime(found->Text());
        // Taken out in any case; if writing it fails once more, SetRoomTimeStamp puts it back.
        // With 10:00 on the server and 10:05 unwritten, 10:05 is written and also told to the
        // caller.
        const auto late = unwritten.extract(MembershipOf(uid, roomId) + "/timestamp");
        const bool isMember = time != DateTime();  // else writing it would make them one
        if (late && isMember && late.mapped() > time) SetRoomTimeStamp(uid, roomId, (time = late.mapped()).ToString(TimePattern));
        callback(true, time);
    });
}

void SkyledgeChatController::GetIsChatExpulsion(const std::string& roomId, Owner owner, std::function<void(bool)> callback) {
    TheDatabase().Get({.path = MembershipOf(Uid(), roomId)},
                      [callback = Owned(std::move(owner), std::move(callback))](const Snapshot* membership) {
                          // Expelled means that the place was read and holds nothing. A read that
                          // failed says no, so a bad connection expels nobody.
                          callback(membership && !membership->Exists());
                      });
}

// New messages.

int SkyledgeChatController::AttachCallbackGetMessage(const std::string& roomId, Owner owner, OnMessage callback,
                                                     std::optional<std::string> after) {
    LiveRoom& room = liveRooms[roomId];
    const int number = nextListener++;
    // The callback is copied, not moved, because a later listener is called with it further down.
    room.listeners.push_back({number, std::move(owner), callback});
    // The first listener starts the watch, and only its `after` counts. Those who come later are
    // told the latest message at once, before they have their number, since the watch itself only
    // tells new ones. That message is copied, as the callback may detach and remove the room.
    if (room.watch == 0)
        room.watch = TheDatabase().Watch(
            MessagesOf(roomId), Database::Change::ChildAdded, [this, roomId](const Snapshot& added) { Tell(roomId, added); },
            std::move(after));
    else if (const auto latest = room.latest) callback(*latest);
    return number;
}

void SkyledgeChatController::Tell(const std::string& roomId, const Snapshot& added) {
    const auto message = ReadMessage(added);
    if (!message) return;
    // Seen in the room, so it did arrive: if it was unsure, it no longer is, and the same words
    // sent again make a new message.
    Recognise(roomId, message->userNo, message->message, message->time);
    LiveRoom& room = liveRooms[roomId];
    // Set before anybody is told, so a listener attached from within a callback gets this message
    // from here.
    room.latest = message;
    // A copy, because a callback may attach or detach listeners, or delete the room altogether.
    for (const Listener& listener : std::vector(room.listeners))
        if (listener.owner.IsAlive()) Guarded("A listener of the chat", listener.callback, *message);
}

void SkyledgeChatController::DetachCallbackGetMessage(const std::string& roomId, int number) {
    auto room = liveRooms.find(roomId);
    if (room == liveRooms.end()) return;
    std::erase_if(room->second.listeners, [&](const Listener& listener) { return listener.number == number; });
    // The last listener to go ends the watch and takes the latest message with it; the next to
    // come starts afresh.
    if (room->second.listeners.empty()) DeleteCallbackGetMessage(roomId);
}

void SkyledgeChatController::DeleteCallbackGetMessage(const std::string& roomId) {
    if (const auto room = liveRooms.extract(roomId)) TheDatabase().StopWatching(room.mapped().watch);
}

// Single reads.

void SkyledgeChatController::ReadRoom(const std::string& roomId, uint32_t options, OnMessages callback) {
    // The read time comes first because the query for unread messages starts from it. If it could
    // not be read it is DateTime(), and then every message counts as unread.
    GetReadTime(roomId, [=](bool, DateTime readTime) {
        auto tell = [=](const Snapshot* records) {
            if (!records) return callback(nullptr, {});
            const std::vector<ChatMessage> messages = ReadMessages(*records);
            callback(&messages, readTime);
        };
        DatabaseQuery query{.path = MessagesOf(roomId)};
        if (options & (UnreadMessageOnly | LeastMessageOnly)) query.orderBy = "timestamp";
        // One second on, since what was written at the read time itself counts as read: read at
        // 10:00:00, it asks from 10:00:01. Unread wins when both options are set.
        if (options & UnreadMessageOnly) query.startAt = DateTime{readTime.seconds + 1}.ToString(TimePattern);
        else if (options & LeastMessageOnly) query.last = 1;
        // The low 12 bits hold the number. With 20 wanted and 3 unread, the first read is thrown
        // away and the newest 20 are read instead. With 0 the first read always stands.
        const int32_t atLeast = options & GetAtLeastN && !query.orderBy.empty() ? int32_t(options & 0xFFF) : 0;
        TheDatabase().Get(query, [=](const Snapshot* records) {
            if (!records || int32_t(records->children.size()) >= atLeast) return tell(records);
            TheDatabase().Get({.path = query.path, .orderBy = "timestamp", .last = atLeast}, tell);
        });
    });
}

void SkyledgeChatController::GetMessageOneTime(const std::string& roomId, Owner owner, OnMessages callback, uint32_t options) {
    auto tell = Owned(std::move(owner), std::move(callback));
    if (CheckMaintenanceChatServis()) return tell(nullptr, {});
    // Each read is asked for within the callback of the one before. The queue is thus never empty
    // in between, and the database does not give up a one-time account halfway.
    Login(true, Owner::Nobody(), [=, this](bool isLoggedIn) {
        if (isLoggedIn) ReadRoom(roomId, options, tell);
        else tell(nullptr, {});
    });
}

void SkyledgeChatController::GetMessageLog(const std::string& roomId, int32_t newest, Owner owner,
                                           std::function<void(const std::vector<ChatMessage>*)> callback) {
    // It does not log in itself, so an account must be in use already. A `newest` of 0 asks for
    // all messages.
    TheDatabase().Get({.path = MessagesOf(roomId), .last = newest},
                      [=, this, callback = Owned(std::move(owner), std::move(callback))](const Snapshot* records) {
                          const auto messages = records ? ReadMessages(*records) : std::vector<ChatMessage>();
                          for (const ChatMessage& message : messages) Recognise(roomId, message.userNo, message.message, message.time);
                          // Null tells a failed read from a room without messages.
                          callback(records ? &messages : nullptr);
                      });
}

void SkyledgeChatController::GetMessageOneTime(const std::string& roomId, Owner owner, std::function<void(const Preview&)> callback,
                                               uint32_t options) {
    // Nobody has their own words to read, also when they left before these had arrived.
    const std::string account = LocalSave::GetString(LocalSaveKey::SkyledgeUserId);
    // The name of the account up to the @ is compared with the author's number; a name without one
    // is taken whole.
    auto show = [callback = std::move(callback), own = account.substr(0, account.find('@'))](const std::vector<ChatMessage>* messages,
                                                                                             DateTime readTime) {
        Preview preview;
        if (!messages) preview.last = MessageManager::GetMessage(Unreadable);
        for (const ChatMessage& message : messages ? *messages : std::vector<ChatMessage>()) {
            // Each message pushes the one before it back, so the last two remain. With A read, B
            // new and C one's own, `last` is C, `previous` is B and `count` is 1. After a failed
            // read there is only the text that stands in for them.
            preview.previous = std::exchange(preview.last, GetPreviewText(message));
            preview.lastTime = ToUnixTime(message.time);
            preview.count += message.time > readTime && message.userNo != own;
        }
        callback(preview);
    };
    // The conversion picks the overload that logs in and reads; this one only makes a preview of
    // what that finds.
    GetMessageOneTime(roomId, std::move(owner), OnMessages(show), options);
}

// Guild wars.

void SkyledgeChatController::GetGvGSystemMessageOneTime(const std::string& roomId, DateTime after, Owner owner, OnSystemMessages callback) {
    auto tell = [after, callback = Owned(std::move(owner), std::move(callback))](const Snapshot* records) {
        // A failed read and a room without news look the same to the caller: an empty list.
        callback(records ? ReadSystemMessages(*records, after) : std::vector<ChatMessage>());
    };
    if (CheckMaintenanceChatServis()) return tell(nullptr);
    Login(false, Owner::Nobody(), [=](bool isLoggedIn) {
        // The whole room is read, and the kind and the time are sorted out here.
        if (isLoggedIn) TheDatabase().Get({.path = MessagesOf(roomId)}, tell);
        else tell(nullptr);
    });
}

void SkyledgeChatController::SetGvGSystemMessageCallback(const std::string& roomId, DateTime after, Owner owner,
                                                         OnSystemMessages callback) {
    // During maintenance the callback does not come at all, unlike after a refused login, which
    // gives an empty list.
    if (CheckMaintenanceChatServis()) return;
    Login(false, owner, [=, this](bool isLoggedIn) {
        if (!isLoggedIn) return callback({});
        // There is one such watch at a time, so a new one takes the place of the old.
        DeleteGvGSystemMessageCallback();
        gvgWatch = TheDatabase().Watch(MessagesOf(roomId), Database::Change::Value, [=, last = after](const Snapshot& records) mutable {
            // The watch hands over the whole room at every change. `last` moves on with the newest
            // message told, so the next round leaves out what has been told. The list is empty
            // when something else in the room has changed.
            const auto messages = ReadSystemMessages(records, last);
            // The largest time and not that of the last message, as the records come in the order
            // of their keys.
            for (const ChatMessage& message : messages) last = std::max(last, message.time);
            if (owner.IsAlive()) callback(messages);
        });
    });
}

// Watches are numbered from 1, so stopping 0 does nothing and this can be called at any time.
void SkyledgeChatController::DeleteGvGSystemMessageCallback() { TheDatabase().StopWatching(std::exchange(gvgWatch, 0)); }

}  // namespace Orvane
