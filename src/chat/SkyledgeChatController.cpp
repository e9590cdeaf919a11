#include "chat/SkyledgeChatController.h"

#include "chat/Database.h"
#include "core/Global.h"
#include "core/Json.h"
#include "core/MessageManager.h"
#include "core/SceneObjectSingleton.h"
#include "core/SkyledgeAnalyticsController.h"
#include "core/SmutFilter.h"
#include "core/TransitionController.h"
#include "core/dialog/DialogManager.h"
#include "data/Character.h"
#include "data/LocalData.h"
#include "data/LocalSave.h"
#include "engine/Clock.h"
#include "net/GlobalData.h"
#include "net/NetworkManager.h"
#include "net/Utility.h"
#include "net/api/Achievement.h"
#include "net/api/User.h"
#include "tables/Accessor.h"
#include "tables/Scenes.h"
#include "tables/Guild.h"

namespace Orvane {
namespace {

using Data::LocalSave, Data::LocalSaveKey;

constexpr int Unreadable = 7043;  // in place of messages

Database& TheDatabase() { return SceneObjectSingleton<Database>::Instance(); }
std::string Uid() { return LocalSave::GetString(LocalSaveKey::SkyledgeUuid); }
std::string MessagesOf(const std::string& roomId) { return "chats/messages/" + roomId; }
std::string MembershipOf(const std::string& uid, const std::string& roomId) { return "chats/users/" + uid + "/rooms/" + roomId; }

// What a list shows of a message.
std::string GetPreviewText(const Snapshot& message) {
    if (message.Text("messageType") != std::to_string(int(ChatMessageType::Stamp))) return message.Text("message");
    const uint32_t stampId = uint32_t(std::strtoul(message.Text("message").c_str(), nullptr, 10));
    return MessageManager::GetMessage(RowOrEmpty(Accessor::Stamp, stampId).name, MessageType::Download) +
           MessageManager::GetMessage(int(Accessor::Chat[CHAT::SimpleStampText].textId), MessageType::Download);
}

std::vector<GvGSystemMessage> SelectSystemMessages(const Snapshot& messages, DateTime after) {
    std::vector<GvGSystemMessage> selected;
    for (const Snapshot& message : messages.children) {
        const std::string time = message.Text("timestamp");
        if (!time.empty() && message.Text("messageType") == std::to_string(int(ChatMessageType::GranWarsSystem)) && SkyledgeChatController::ParseTime(time) > after)
            selected.push_back({message.Text("message"), message.Text("messageOption"), time});
    }
    return selected;
}

}  // namespace

void SkyledgeChatController::Initialize() {
    getMessageRequestCount = getMessageLoginRequestCount = 0;
    if (std::exchange(isReady, true)) return;
    SkyledgeAnalyticsController::InitializeSkyledgeAnalytics(GlobalData::Instance().uuid);
}

// --- The account

void SkyledgeChatController::UserSetSkyledge(Owner owner, std::function<void()> callback) {
    auto end = [owner, callback = std::move(callback)] {
        if (owner.IsAlive()) callback();
    };
    if (Global::localData().isSetSkyledgeUuid) return end();
    // A failure does not matter: the next login asks for it again.
    auto tellServer = [end] {
        if (Uid().empty()) return end();
        ApiUserSetskyledge api;
        api.request.skyledge_uuid = Uid();
        Global::networkManager().Connect(api, Owner::Nobody(), [end](ApiUserSetskyledge&) { end(); }, end);
    };
    if (Uid().empty())
        CreateUser(Owner::Nobody(), tellServer);
    else
        tellServer();
}

void SkyledgeChatController::CreateUser(Owner owner, std::function<void()> callback) {
    GlobalData& session = GlobalData::Instance();
    if (session.skyledge_user.empty()) {
        session.skyledge_user = LocalSave::GetString(LocalSaveKey::SkyledgeUserId);
        session.skyledge_passward = LocalSave::GetString(LocalSaveKey::SkyledgePassword);
    }
    auto keep = [owner, callback = std::move(callback), user = session.skyledge_user, password = session.skyledge_passward](const std::string& uid) {
        LocalSave::SetString(LocalSaveKey::SkyledgeUserId, user);
        LocalSave::SetString(LocalSaveKey::SkyledgePassword, password);
        LocalSave::SetString(LocalSaveKey::SkyledgeUuid, uid);
        LocalSave::Save();
        if (owner.IsAlive()) callback();
    };
    if (!isReady) return keep("");
    TheDatabase().CreateAccount(session.skyledge_user, session.skyledge_passward, [keep, user = session.skyledge_user, password = session.skyledge_passward](const std::string& uid) {
        if (!uid.empty()) return keep(uid);
        TheDatabase().SignIn(user, password, keep);  // it may be there already
    });
}

void SkyledgeChatController::Login(const std::string& account, const std::string& password, Owner owner, std::function<void(bool)> callback, bool isOneTime) {
    if (!isReady || Uid().empty()) return callback(false);
    if (!isOneTime) isChatLogIn = true;
    TheDatabase().SignIn(account, password, [owner = std::move(owner), callback = std::move(callback)](const std::string& uid) {
        if (owner.IsAlive()) callback(!uid.empty());
    });
}

void SkyledgeChatController::SkyledgeLogout() {
    isChatLogIn = false;
    if (getMessageRequestCount < 1 && getMessageLoginRequestCount < 1 && gvgWatch == 0) SkyledgeLogoutOneTime();
}

void SkyledgeChatController::SkyledgeLogoutOneTime() {
    if (isReady && !isChatLogIn) TheDatabase().SignOut();
}

bool SkyledgeChatController::CheckMaintenanceChatServis() {
    constexpr uint32_t ChatService = 10;
    return std::ranges::count(GlobalData::Instance().maintenance_service_list, ChatService) > 0;
}

// --- Rooms and messages

void SkyledgeChatController::AddMessage(const std::string& roomId, const std::string& userNo, const std::string& userName, ChatMessageType type,
                                        const std::string& message, ChatRoomType roomType) {
    if (!isReady) return;
    if (type != ChatMessageType::Stamp && SmutFilter::IsNGWord(message, false)) return SmutFilter::ShowNGWordDialog();
    const auto avatar = Global::localData().GetOwnCharacter(int32_t(GlobalData::Instance().user_profile.avator_character_id));
    auto text = [](std::string_view value) { return JsonMapper::ToJson(std::string(value)); };
    Snapshot record;
    record.At("userNo").json = text(userNo);
    record.At("userName").json = text(userName);
    record.At("userIconID").json = text(std::to_string(avatar ? avatar->uid : 0));
    record.At("messageType").json = std::to_string(int(type));
    record.At("message").json = text(message);
    record.At("timestamp").json = text(NowText());
    TheDatabase().Set(MessagesOf(roomId) + "/" + Database::MakePushKey(), record.ToJson(), [self = Ref(this), roomType](bool isWritten) {
        if (isWritten && self) self->SendApiAchievementChatCount(roomType);
    });
}

void SkyledgeChatController::SendApiAchievementChatCount(ChatRoomType roomType) {
    if (roomType == ChatRoomType::None) return;
    constexpr int NotAffiliatedHeader = 8057, NotAffiliatedText = 8072;
    ApiAchievementChatcount api;
    api.request.chat_room_type = uint32_t(roomType);
    Global::networkManager().Connect(api, Owner::Nobody(), [](ApiAchievementChatcount& done) {
        if (done.Result() == ApiAchievementChatcount::ERROR_NOT_AFFILIATION)
            Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonOk, NotAffiliatedHeader, NotAffiliatedText, Owner::Nobody(),
                                                         [](DialogButton) { Global::transitionController().ChangeScene(SCENES::Home); });
        return done.Result() == ApiCore::SUCCESS || done.Result() == ApiAchievementChatcount::ERROR_NOT_AFFILIATION;
    });
}

void SkyledgeChatController::AddUser(const std::string& uid, int32_t userNo, const std::string& userName) {
    if (!isReady || uid.empty()) return;
    Snapshot record;
    record.At("userNo").json = std::to_string(userNo);
    record.At("userName").json = JsonMapper::ToJson(userName);
    TheDatabase().Set("chats/users/" + uid, record.ToJson());
}

void SkyledgeChatController::AddRoom(const std::string& uid, const std::string& roomId, const std::string& roomName) {
    if (!isReady) return;
    TheDatabase().Set("chats/rooms/" + roomId, JsonMapper::ToJson(roomName));
    TheDatabase().Set(MembershipOf(uid, roomId), "\"true\"");
}

std::string SkyledgeChatController::GetFriendChatRoomName(uint32_t friendId) {
    const auto [lower, higher] = std::minmax({friendId, uint32_t(GlobalData::Instance().user_profile.profile_id)});
    return "F" + std::to_string(lower) + ":" + std::to_string(higher);
}

// --- Read positions

std::string SkyledgeChatController::NowText() {
    using namespace WebNetwork::Utility;
    return FromUnixTime(NowServerUnixTime()).ToString("yyyy-MM-ddTHH:mm:ss");
}

DateTime SkyledgeChatController::ParseTime(std::string_view text) {
    int year, month, day, hour, minute, second;
    const bool isTime = std::sscanf(std::string(text).c_str(), "%4d-%2d-%2dT%2d:%2d:%2d", &year, &month, &day, &hour, &minute, &second) == 6;
    return isTime ? DateTime::FromDate(year, month, day, hour, minute, second) : DateTime();
}

void SkyledgeChatController::SetRoomTimeStamp(const std::string& uid, const std::string& roomId, const std::string& timeStamp) {
    if (!isReady) return;
    const std::string membership = MembershipOf(uid, roomId);
    TheDatabase().Get({.path = membership}, [membership, timeStamp](const Snapshot* entry) {
        if (!entry) return;
        const std::string before = entry->Text("timestamp");
        if (before.empty() || ParseTime(timeStamp) >= ParseTime(before)) TheDatabase().Set(membership + "/timestamp", JsonMapper::ToJson(timeStamp));
    });
}

void SkyledgeChatController::GetRoomTimeStamp(const std::string& roomId, Owner owner, std::function<void(bool, DateTime)> callback) {
    if (!isReady) return callback(false, {});
    TheDatabase().Get({.path = MembershipOf(Uid(), roomId) + "/timestamp"}, [owner = std::move(owner), callback = std::move(callback)](const Snapshot* time) {
        if (owner.IsAlive()) callback(time != nullptr, time ? ParseTime(time->Text()) : DateTime());
    });
}

void SkyledgeChatController::GetIsChatExpulsion(const std::string& roomId, Owner owner, std::function<void(bool)> callback) {
    if (!isReady) return callback(false);
    TheDatabase().Get({.path = "chats/users/" + Uid() + "/rooms"}, [roomId, owner = std::move(owner), callback = std::move(callback)](const Snapshot* rooms) {
        if (owner.IsAlive()) callback(rooms && !rooms->Find(roomId));
    });
}

// --- New messages

int SkyledgeChatController::SetCallbackGetMessage(const std::string& roomId, Owner owner, OnMessage callback) {
    if (!isReady) return 0;
    if (auto old = currentMessagesRef.find(roomId); old != currentMessagesRef.end()) TheDatabase().StopWatching(old->second);
    callbackGetMessage = {{nextListener, std::move(owner), std::move(callback)}};
    currentMessagesRef[roomId] = TheDatabase().Watch(MessagesOf(roomId), Database::Change::ChildAdded, [self = Ref(this)](const Snapshot& message) {
        if (!self) return;
        self->latestSnapshot = std::make_shared<Snapshot>(message);
        for (const Listener& listener : std::vector(self->callbackGetMessage))
            if (listener.owner.IsAlive()) listener.callback(message);
    });
    return nextListener++;
}

int SkyledgeChatController::AttachCallbackGetMessage(const std::string& roomId, Owner owner, OnMessage callback) {
    if (!currentMessagesRef.contains(roomId)) return SetCallbackGetMessage(roomId, std::move(owner), std::move(callback));
    callbackGetMessage.push_back({nextListener, std::move(owner), callback});
    const int number = nextListener++;
    if (const auto latest = latestSnapshot) callback(*latest);
    return number;
}

void SkyledgeChatController::DetachCallbackGetMessage(const std::string& roomId, int number) {
    if (std::erase_if(callbackGetMessage, [&](const Listener& listener) { return listener.number == number; }) && callbackGetMessage.empty())
        DeleteCallbackGetMessage(roomId);
}

void SkyledgeChatController::DeleteCallbackGetMessage(const std::string& roomId) {
    if (!isReady) return;
    callbackGetMessage.clear();
    latestSnapshot = nullptr;
    if (auto watch = currentMessagesRef.extract(roomId)) TheDatabase().StopWatching(watch.mapped());
}

// --- Single reads

void SkyledgeChatController::LoginOneTime(bool marks, std::function<void(bool)> callback) {
    ++getMessageLoginRequestCount;
    Login(LocalSave::GetString(LocalSaveKey::SkyledgeUserId), LocalSave::GetString(LocalSaveKey::SkyledgePassword), this,
          [this, callback = std::move(callback)](bool isLoggedIn) {
              --getMessageLoginRequestCount;
              if (isLoggedIn) ++getMessageRequestCount;
              callback(isLoggedIn);
          }, !marks);
}

// The last read signs out.
void SkyledgeChatController::EndRead() {
    --getMessageRequestCount;
    if (getMessageRequestCount < 1 && getMessageLoginRequestCount < 1) SkyledgeLogoutOneTime();
}

void SkyledgeChatController::GetMessageOneTime(const std::string& roomId, Owner owner, OnMessages callback, uint32_t options) {
    auto tell = [owner = std::move(owner), callback = std::move(callback)](const Snapshot* messages, DateTime readTime) {
        if (owner.IsAlive()) callback(messages, readTime);
    };
    if (CheckMaintenanceChatServis()) return tell(nullptr, {});
    LoginOneTime(false, [this, roomId, options, tell](bool isLoggedIn) {
        if (!isLoggedIn) return tell(nullptr, {});
        ReadMessages(roomId, options, [self = Ref(this), tell](const Snapshot* messages, DateTime readTime) {
            tell(messages, readTime);
            if (self) self->EndRead();
        });
    });
}

void SkyledgeChatController::ReadMessages(const std::string& roomId, uint32_t options, OnMessages callback) {
    TheDatabase().Get({.path = MembershipOf(Uid(), roomId) + "/timestamp"}, [=](const Snapshot* position) {
        const DateTime readTime = position ? ParseTime(position->Text()) : DateTime();
        DatabaseQuery query{.path = MessagesOf(roomId)};
        if (options & (UnreadMessageOnly | LeastMessageOnly)) query.orderBy = "timestamp";
        if (options & UnreadMessageOnly)
            query.startAt = DateTime{readTime.seconds + 1}.ToString("yyyy-MM-ddTHH:mm:ss");
        else if (options & LeastMessageOnly)
            query.last = 1;
        const size_t atLeast = options & GetAtLeastN ? options & 0xFFF : 0;
        TheDatabase().Get(query, [=](const Snapshot* messages) {
            if (!messages || query.orderBy.empty() || messages->children.size() >= atLeast) return callback(messages, messages ? readTime : DateTime());
            TheDatabase().Get({.path = query.path, .orderBy = "timestamp", .last = int32_t(atLeast)},
                              [=](const Snapshot* latest) { callback(latest, latest ? readTime : DateTime()); });
        });
    });
}

void SkyledgeChatController::GetMessageOneTime(const std::string& roomId, Owner owner, std::function<void(const Preview&)> callback, uint32_t options) {
    auto show = [callback = std::move(callback)](const Snapshot* messages, DateTime readTime) {
        Preview preview;
        if (!messages) preview.last = MessageManager::GetMessage(Unreadable);
        for (const Snapshot& message : messages ? messages->children : std::vector<Snapshot>()) {
            const std::string time = message.Text("timestamp");
            if (time.empty()) continue;
            preview.previous = std::exchange(preview.last, GetPreviewText(message));
            const DateTime sent = ParseTime(time);
            preview.lastTime = sent.seconds - Clock::LocalOffset(sent.seconds);
            preview.count += readTime == DateTime() || sent > readTime;
        }
        callback(preview);
    };
    GetMessageOneTime(roomId, std::move(owner), OnMessages(show), options);
}

void SkyledgeChatController::GetMessageLog(const std::string& roomId, Owner owner, std::function<void(const Snapshot*)> callback) {
    if (!isReady) return callback(nullptr);
    TheDatabase().Get({.path = MessagesOf(roomId)}, [owner = std::move(owner), callback = std::move(callback)](const Snapshot* messages) {
        if (owner.IsAlive()) callback(messages);
    });
}

// --- Guild wars

void SkyledgeChatController::GetGvGSystemMessageOneTime(const std::string& roomId, const std::string& after, Owner owner, OnSystemMessages callback) {
    auto tell = [owner = std::move(owner), callback = std::move(callback)](const std::vector<GvGSystemMessage>* messages) {
        if (owner.IsAlive()) callback(messages);
    };
    if (CheckMaintenanceChatServis()) {
        const std::vector<GvGSystemMessage> none;
        return tell(&none);
    }
    auto read = [this, roomId, after, tell](bool isLoggedIn) {
        if (!isLoggedIn) return tell(nullptr);
        TheDatabase().Get({.path = MessagesOf(roomId)}, [self = Ref(this), after, tell](const Snapshot* messages) {
            if (messages) {
                const auto selected = SelectSystemMessages(*messages, ParseTime(after));
                tell(&selected);
            } else {
                tell(nullptr);
            }
            if (self) self->EndRead();
        });
    };
    if (getMessageRequestCount < 1) return LoginOneTime(true, read);
    ++getMessageRequestCount;  // signed in for another read
    read(true);
}

void SkyledgeChatController::SetGvGSystemMessageCallback(const std::string& roomId, const std::string& after, Owner owner, OnSystemMessages callback) {
    if (CheckMaintenanceChatServis()) return;
    auto watch = [this, roomId, after, owner, callback](bool isLoggedIn) {
        if (!isLoggedIn) return callback(nullptr);
        DeleteGvGSystemMessageCallback();
        gvgWatch = TheDatabase().Watch(MessagesOf(roomId), Database::Change::Value, [owner, callback, last = ParseTime(after)](const Snapshot& messages) mutable {
            const auto selected = SelectSystemMessages(messages, last);
            for (const GvGSystemMessage& message : selected) last = std::max(last, ParseTime(message.timestamp));
            if (owner.IsAlive()) callback(&selected);
        });
    };
    if (isChatLogIn) return watch(true);
    Login(LocalSave::GetString(LocalSaveKey::SkyledgeUserId), LocalSave::GetString(LocalSaveKey::SkyledgePassword), owner, watch, false);
}

void SkyledgeChatController::DeleteGvGSystemMessageCallback() {
    if (gvgWatch != 0) TheDatabase().StopWatching(std::exchange(gvgWatch, 0));
    SkyledgeLogoutOneTime();
}

}  // namespace Orvane
