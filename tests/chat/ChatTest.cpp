// Talking with friends and guilds, over the database that they share.
#include "Play.h"
#include "StartDownloads.h"
#include "chat/Database.h"
#include "chat/SkyledgeChatController.h"
#include "core/Global.h"
#include "core/SceneObjectSingleton.h"
#include "data/Character.h"
#include "data/LocalData.h"
#include "data/LocalSave.h"
#include "data/MessageManager.h"
#include "engine/Clock.h"
#include "engine/Log.h"
#include "engine/Settings.h"
#include "net/BadServer.h"
#include "net/GlobalData.h"
#include "sample/Game.h"
#include "scenes/Home.h"
#include "tables/Text.h"
#include "ui/element/UIElementManager.h"

using namespace Orvane;
using Data::LocalSave, Data::LocalSaveKey;
using enum ChatMessageType;
using Options = SkyledgeChatController;

namespace {

// The room of two friends carries both their numbers after an F. Me is the player who is signed
// in, Other the one in whose name Say writes.
const std::string Me = "100000001", Other = "100000002", Guild = "G1", Friends = "F100000001:100000002";

// A signed-in game against the sample server, seen from both ends: chat is what the game uses,
// database is the server's own store behind it. Writing to database directly stands for what
// others do, without the checks that the player's own messages meet. The controller answers
// through callbacks, so the helpers below turn each question into a plain return value by running
// the game until the answer has come.
struct Chat : testing::Test {
    Play play{{"Blank"}};
    SkyledgeChatController& chat = SkyledgeChatController::Instance();
    Sample::Chat& database = play.server.chat;

    void SetUp() override { play.SignIn(); }
    void Open() {
        Do([&](auto end) { chat.UserSetSkyledge(Owner::Nobody(), end); });
    }
    // Waits until what it starts has ended.
    void Do(const std::function<void(std::function<void()> end)>& start) {
        bool hasEnded = false;
        start([&] { hasEnded = true; });
        EXPECT_TRUE(play.Until([&] { return hasEnded; }));
    }
    bool Login(bool isOneTime = false) {
        bool isLoggedIn = false;
        // The result must be stored before end is called, since end is what lets Do return.
        Do([&](auto end) { chat.Login(isOneTime, Owner::Nobody(), [&isLoggedIn, end](bool result) { isLoggedIn = result, end(); }); });
        return isLoggedIn;
    }
    // Takes the list of requests away, so it counts those since the last call, and a second path
    // asked for right afterwards finds nothing.
    int CountRequests(std::string_view path) { return int(std::ranges::count(play.server.TakeRequests(), path)); }

    // Someone else has said it so many seconds ago.
    void Say(const std::string& room, const std::string& text, int secondsAgo = 0, ChatMessageType type = Talk) {
        // The text goes into the JSON as it is, so it must hold no quotes or backslashes. The
        // sender is always Other, whatever the room.
        database.AddMessage(room, R"({"userNo":"100000002","userName":"Ben","userIconID":"0","messageType":)" + std::to_string(int(type)) +
                                      R"(,"message":")" + text + R"(","timestamp":")" + At(secondsAgo) + "\"}");
    }
    static std::string At(int secondsAgo) {
        // Starts from the controller's own idea of now, so that the times compare with those it
        // writes itself.
        return DateTime{SkyledgeChatController::ParseTime(SkyledgeChatController::NowText()).seconds - secondsAgo}.ToString(
            "yyyy-MM-ddTHH:mm:ss");
    }
    // "last|previous|unread"
    std::string Preview(const std::string& room, uint32_t options = Options::UnreadMessageOnly | Options::GetAtLeast2) {
        std::string said;
        Do([&](auto end) {
            chat.GetMessageOneTime(
                room, Owner::Nobody(),
                [&said, end](const SkyledgeChatController::Preview& preview) {
                    said = preview.last + "|" + preview.previous + "|" + std::to_string(preview.count);
                    end();
                },
                options);
        });
        return said;
    }
    std::string ReadPosition(const std::string& room) {
        std::string position;
        Do([&](auto end) {
            chat.GetRoomTimeStamp(room, Owner::Nobody(), [&position, end](bool isFound, DateTime time) {
                // Only the time of day is kept. A room that was never read gives 00:00:00, which
                // is different from a position that could not be read at all.
                position = isFound ? time.ToString("HH:mm:ss") : "unreadable";
                end();
            });
        });
        return position;
    }
    bool IsExpelled(const std::string& room) {
        bool isExpelled = false;
        Do([&](auto end) {
            chat.GetIsChatExpulsion(room, Owner::Nobody(), [&isExpelled, end](bool result) { isExpelled = result, end(); });
        });
        return isExpelled;
    }
    // What the database answers from now on; none: what it should.
    void AnswerWith(std::optional<std::pair<int, std::string>> answer) {
        play.server.interrupt = [answer](const std::string& path, const std::string&) {
            // Only requests to the database are answered this way; the game's other requests go
            // through, so the chat fails alone.
            return path == "/database" ? answer : std::nullopt;
        };
    }
};

}  // namespace

TEST_F(Chat, AnAccountIsMadeOnce) {
    const std::string uid = LocalSave::GetString(LocalSaveKey::SkyledgeUuid),
                      password = LocalSave::GetString(LocalSaveKey::SkyledgePassword);
    EXPECT_EQ(LocalSave::GetString(LocalSaveKey::SkyledgeUserId).substr(0, 10), Me + "@");
    EXPECT_FALSE(uid.empty());
    // Signing in has already asked for the account once, before the test does anything.
    EXPECT_EQ(CountRequests("/api/user/setskyledge"), 1);

    // The device has forgotten it: it is there already.
    LocalSave::SetString(LocalSaveKey::SkyledgeUuid, "");
    EXPECT_FALSE(Login()) << "without asking";
    Open();
    // The same id comes back, so the existing account was found again and no second one made.
    EXPECT_EQ(LocalSave::GetString(LocalSaveKey::SkyledgeUuid), uid);
    EXPECT_TRUE(Login());
    EXPECT_EQ(CountRequests("/api/user/setskyledge"), 1);
    // With this set, the server need not be told again, and Open sends no such request.
    Global::localData().isSetSkyledgeUuid = true;  // as the next login tells
    Open();
    EXPECT_EQ(CountRequests("/api/user/setskyledge"), 0);

    LocalSave::SetString(LocalSaveKey::SkyledgePassword, "guessed");
    EXPECT_FALSE(Login());
    // The true password must not show in any line of the log, not even after the failed login with
    // a wrong one.
    for (const std::string& line : TakeLog()) EXPECT_EQ(line.find(password), line.npos) << line;
}

TEST_F(Chat, AStartGoesOnWithoutIt) {
    LocalSave::SetString(LocalSaveKey::SkyledgeUuid, "");
    // From a plain failure over an empty body to JSON of the wrong shape or type. After each one
    // Open must still come to its end, leave no id behind, and have the preview say that it could
    // not load, with nothing unread.
    const std::pair<int, std::string> answers[] = {{500, ""},   {200, ""},    {200, "[]"},
                                                   {200, "{}"}, {200, "[7]"}, {200, R"([{"isDone":"yes"}])"}};
    for (const auto& answer : answers) {
        AnswerWith(answer);
        Open();
        EXPECT_EQ(LocalSave::GetString(LocalSaveKey::SkyledgeUuid), "") << answer.second;
        EXPECT_EQ(Preview(Guild), "Messages could not be loaded.||0");
    }
    AnswerWith({});
    // Open must come to an end with a foreign id as well. Once that is cleared, the next one gets
    // the player an id again.
    LocalSave::SetString(LocalSaveKey::SkyledgeUuid, "player-" + Other);  // not the player's
    Open();
    LocalSave::SetString(LocalSaveKey::SkyledgeUuid, "");
    Open();
    EXPECT_NE(LocalSave::GetString(LocalSaveKey::SkyledgeUuid), "");
}

TEST_F(Chat, WaitsNoLongerThanTenSeconds) {
    BadServer silent;
    OverrideSetting("chat_host", silent.Address());
    // From here time passes only through Advance; the frames merely let the game notice it.
    Clock::StopAt(Clock::UnixSeconds());
    std::string said;
    auto ask = [&](const std::string& name) {
        chat.GetMessageOneTime(Guild, Owner::Nobody(), [&said, name](const SkyledgeChatController::Preview&) { said += name; });
    };
    ask("a");
    play.Frames(3);
    Clock::Advance(6);
    ask("b");  // behind the other
    play.Frames(3);
    EXPECT_EQ(said, "");
    Clock::Advance(4);
    play.Frames(3);
    EXPECT_EQ(said, "a");
    // b was asked at second 6 and gives up at 16, only 6 seconds after a did. So its ten seconds
    // count from the asking and not from its turn in the queue.
    Clock::Advance(6);
    play.Frames(3);
    EXPECT_EQ(said, "ab");
    const std::string uid = LocalSave::GetString(LocalSaveKey::SkyledgeUuid);
    chat.CreateUser(Owner::Nobody(), [&] { said += "c"; });
    play.Frames(3);
    Clock::Advance(10);
    play.Frames(3);
    EXPECT_EQ(said, "abc") << "a start has waited long enough";
    // Puts back the id from before CreateUser, so that the last preview asks with the account that
    // is known to work.
    LocalSave::SetString(LocalSaveKey::SkyledgeUuid, uid);
    OverrideSetting("chat_host", "");
    EXPECT_EQ(Preview(Guild), "||0") << "it is back";
}

TEST_F(Chat, PreviewsWhatIsNew) {
    EXPECT_EQ(Preview(Guild), "||0");
    Say(Guild, "one", 300);
    Say(Guild, "two", 200);
    Say(Guild, "three", 100);
    // Neither this message nor the next has a time that can be read. Both are left out of the
    // preview and of the count, which stays at 3 of 5.
    database.AddMessage(Guild, R"({"message":"without a time","userNo":"1"})");
    database.AddMessage(Guild, R"({"message":"at no time","timestamp":"1999-99-99T99:99:99","messageType":{"a":[1]}})");
    EXPECT_EQ(Preview(Guild), "three|two|3");
    ASSERT_TRUE(Login());
    const std::string uid = LocalSave::GetString(LocalSaveKey::SkyledgeUuid);
    // Read up to 150 seconds ago: only "three", from 100 seconds ago, is newer. "two" is still
    // shown, because the default options ask for at least two messages, but it no longer counts as
    // unread.
    chat.SetRoomTimeStamp(uid, Guild, At(150));
    EXPECT_EQ(Preview(Guild), "three|two|1");
    chat.SetRoomTimeStamp(uid, Guild, At(50));
    // Without GetAtLeast2 nothing that has been read is filled in, so the preview is empty.
    EXPECT_EQ(Preview(Guild, Options::UnreadMessageOnly), "||0");
    database.AddMessage(
        Guild,
        R"({"userNo":")" + Me + R"(","userName":"Mia","userIconID":"0","messageType":1,"message":"mine","timestamp":")" + At(30) + "\"}");
    EXPECT_EQ(Preview(Guild), "mine|three|0") << "nobody has their own words to read";

    StartDownloads(play);
    // A stamp is sent as a number; the words shown for it come from these texts, which must be
    // loaded first.
    MessageManager::Instance().LoadGroup(MESSAGERESOURCE::downloadCommon);
    play.Until([] { return MessageManager::Instance().IsLoadComplete(); });
    Say(Guild, "3000000002", 20, Stamp);
    EXPECT_EQ(Preview(Guild), "Thank you! (stamp)|mine|1");
    // This option leaves out the previous message, while Default gives the same as the two options
    // of the helper together.
    EXPECT_EQ(Preview(Guild, Options::LeastMessageOnly), "Thank you! (stamp)||1");
    EXPECT_EQ(Preview(Guild, Options::Default), "Thank you! (stamp)|mine|1");
    Say(Guild, "Oh, shit", 10);
    // Stamp and text are both unread by now, yet the count is 1: with this option only the newest
    // message is looked at.
    EXPECT_EQ(Preview(Guild, Options::LeastMessageOnly), "Oh, \u25A0\u25A0\u25A0||1") << "as the chat itself shows it";
    EXPECT_EQ(Preview(Friends), "Messages could not be loaded.||0") << "the player does not belong there";

    GlobalData::Instance().maintenance_service_list = {10};
    AnswerWith(std::pair(500, ""));
    EXPECT_EQ(Preview(Guild), "Messages could not be loaded.||0");
}

TEST_F(Chat, ReadingNeverGoesBack) {
    ASSERT_TRUE(Login());
    const std::string uid = LocalSave::GetString(LocalSaveKey::SkyledgeUuid);
    EXPECT_EQ(ReadPosition(Guild), "00:00:00");
    // Only the first of these counts. The second is earlier, and the last two are no times at all;
    // none of them may move the position back or clear it.
    for (const char* time : {"2026-01-05T10:00:00", "2026-01-05T09:00:00", "tomorrow", ""}) chat.SetRoomTimeStamp(uid, Guild, time);
    EXPECT_EQ(ReadPosition(Guild), "10:00:00");
    chat.SetRoomTimeStamp(uid, Guild, "2026-01-05T11:00:00");
    // The later time was handed over just before the logout and must still be written. It can be
    // read again only after the next login.
    chat.SkyledgeLogout();  // what was begun is still done
    play.Wait(0.2f);
    EXPECT_EQ(ReadPosition(Guild), "unreadable") << "nobody is signed in";
    ASSERT_TRUE(Login());
    EXPECT_EQ(ReadPosition(Guild), "11:00:00");
}

TEST_F(Chat, TellsEachMessageOnce) {
    ASSERT_TRUE(Login());
    std::string said, late;
    auto hear = [](std::string& heard) { return [&heard](const ChatMessage& message) { heard += message.message + " "; }; };
    // The number returned is what DetachCallbackGetMessage needs later to take away this listener
    // and not the other in the same room.
    const int first = chat.AttachCallbackGetMessage(Guild, Owner::Nobody(), hear(said));
    play.Wait(1.5f);
    Say(Guild, "a");
    Say(Guild, "b");
    play.Wait(1.5f);
    EXPECT_EQ(said, "a b ");
    // While the database fails, "c" is written. Once it answers again, "c" must come before "d",
    // neither lost nor told twice.
    AnswerWith(std::pair(500, ""));
    Say(Guild, "c");
    play.Wait(3);
    AnswerWith({});
    Say(Guild, "d");
    // Makes the second room the player's own, so that "elsewhere" is kept out because nobody
    // listens there, not because it is forbidden.
    database.AddMember(Me, Friends, "Ben");
    Say(Friends, "elsewhere");
    play.Wait(3);
    EXPECT_EQ(said, "a b c d ");

    const int second = chat.AttachCallbackGetMessage(Guild, Owner::Nobody(), hear(late));
    // A new listener hears the latest known message inside the call itself, with no frame in
    // between, and nothing older.
    EXPECT_EQ(late, "d ") << "at once";
    chat.DetachCallbackGetMessage(Guild, first);
    Say(Guild, "e");
    play.Wait(1.5f);
    chat.DetachCallbackGetMessage(Guild, second);
    Say(Guild, "f");
    play.Wait(1.5f);
    // said ends with "d", as its listener was detached before "e". late has the "d" from its start
    // and then "e". Nobody is left for "f".
    EXPECT_EQ(said + late, "a b c d d e ");
}

TEST_F(Chat, PlayersSpeakForThemselves) {
    ASSERT_TRUE(Login());
    std::string said;
    chat.AttachCallbackGetMessage(Guild, Owner::Nobody(), [&](const ChatMessage& message) {
        said += message.userName + ": " + message.message + " (" + message.userNo + ", " + message.userIconID + ") ";
    });
    // Quotes, backslash and line break must come back unchanged, so the text has to be escaped on
    // its way into the JSON.
    chat.AddMessage(Guild, Me, "Mia", Talk, "Hi \"all\"\\\n", ChatRoomType::Guild);
    chat.AddMessage(Guild, Me, "Mia", Stamp, "3000000001", ChatRoomType::None);
    play.Wait(1.5f);
    // AddMessage is given no icon; it comes from the player's own character.
    const std::string icon = std::to_string(Global::localData().GetOwnCharacter(1)->uid);
    EXPECT_EQ(said, "Mia: Hi \"all\"\\\n (" + Me + ", " + icon + ") Mia: 3000000001 (" + Me + ", " + icon + ") ");
    // Two messages were sent, but only one counts for the achievement.
    EXPECT_EQ(CountRequests("/api/achievement/chatcount"), 1);

    said.clear();
    // None of the following may have an effect: speaking under another number, sending the two
    // system types, writing to a room the player is not in, joining it on one's own, or moving
    // another player's reading position.
    chat.AddMessage(Guild, Other, "Ben", Talk, "I give up", ChatRoomType::Guild);
    chat.AddMessage(Guild, Me, "Mia", System, "The server closes", ChatRoomType::Guild);
    chat.AddMessage(Guild, Me, "Mia", GranWarsSystem, "We have won", ChatRoomType::Guild);
    chat.AddMessage("G2", Me, "Mia", Talk, "Let me in", ChatRoomType::Guild);
    chat.AddRoom(LocalSave::GetString(LocalSaveKey::SkyledgeUuid), "G2", "Others");
    chat.AddUser(LocalSave::GetString(LocalSaveKey::SkyledgeUuid), 7, "Queen");
    chat.SetRoomTimeStamp("player-" + Other, Guild, At(0));
    // Goes past the controller to the database client, since the rules must hold for bare paths
    // too: empty ones, whole branches, an existing message, the player's own list of rooms and
    // paths that are too deep.
    auto& raw = SceneObjectSingleton<Database>::Instance();
    for (const char* path :
         {"", "/", "chats", "chats/messages", "chats/messages/G1/0", "chats/users/player-100000001/rooms/G1", "x/y/z/u/v/w"}) {
        raw.Set(path, "\"2030-01-01T00:00:00\"", [&](bool isWritten) { EXPECT_FALSE(isWritten) << path; });
        raw.Add(path, "{}", [&](bool isWritten) { EXPECT_FALSE(isWritten) << path; });
    }
    raw.Get({.path = "chats/users"}, [](const Snapshot* found) { EXPECT_FALSE(found); });
    play.Wait(1.5f);
    EXPECT_EQ(said, "");
    EXPECT_EQ(CountRequests("/api/achievement/chatcount"), 0);
    // Asking to join "G2" has not helped: who is not a member counts as expelled. The same answer
    // comes for the guild once the server has removed the player.
    EXPECT_TRUE(IsExpelled("G2"));
    EXPECT_FALSE(IsExpelled(Guild));
    database.RemoveMember(Me, Guild);
    EXPECT_TRUE(IsExpelled(Guild));

    chat.AddMessage(Guild, Me, "Mia", Talk, "<b>bold</b>", ChatRoomType::Guild);
    play.Sees("Close");
}

TEST_F(Chat, GuildWarsAreToldInOrder) {
    // Taken once, so that both limits below are measured from the same moment.
    const DateTime now = SkyledgeChatController::ParseTime(At(0));
    Say(Guild, "old", 100, GranWarsSystem);
    Say(Guild, "begun", 50, GranWarsSystem);
    Say(Guild, "talk", 40);
    Say(Guild, "hit", 30, GranWarsSystem);
    std::string once, live;
    auto hear = [](std::string& heard) {
        return [&heard](const std::vector<ChatMessage>& messages) {
            for (const ChatMessage& message : messages) heard += message.message + " ";
            heard += "| ";
        };
    };
    // Only messages later than the given time are told: "old" lies on the limit of 100 seconds and
    // "begun" on that of 50, so both are left out there. "talk" is missing because it is of
    // another type.
    chat.GetGvGSystemMessageOneTime(Guild, {now.seconds - 100}, Owner::Nobody(), hear(once));
    chat.SetGvGSystemMessageCallback(Guild, {now.seconds - 50}, Owner::Nobody(), hear(live));
    play.Wait(1.5f);
    Say(Guild, "won", 10, GranWarsSystem);
    chat.SkyledgeLogout();  // it goes on
    play.Wait(1.5f);
    // After this the live listener is silent, so "over" must not appear.
    chat.DeleteGvGSystemMessageCallback();
    Say(Guild, "over", 5, GranWarsSystem);
    play.Wait(1.5f);
    EXPECT_EQ(once, "begun hit | ");
    EXPECT_EQ(live, "hit | won | ");
    GlobalData::Instance().maintenance_service_list = {10};
    chat.GetGvGSystemMessageOneTime(Guild, {}, Owner::Nobody(), hear(once));
    // During maintenance the answer comes inside the call, as an empty list, so only the bar is
    // added.
    EXPECT_EQ(once, "begun hit | | ");
}

TEST_F(Chat, TheHomeScreenShowsThatAFriendHasWritten) {
    namespace Home = UIElement::Home;
    auto isSeen = [](uint64_t element) {
        const SceneObject* object = UIElementGlobalManager::Instance().GetElement(element).GetSceneObject();
        return object && object->IsActive();
    };
    // The waits of 5 seconds below are longer than this, so at least one round of polling falls
    // into each.
    play.server.pollingInterval = 3;
    play.ComeHome("Ben");
    play.client->world.source.has = [](std::string_view) { return true; };  // also those that are still to come
    play.server.Change([](Sample::Game& game) {
        Sample::Player &mia = game.players.front(), &ben = game.players.back();
        // The friendship is entered on both sides before the rooms are joined, so that both
        // players belong to the room in which Say writes.
        mia.friends.push_back(ben.state.user_data.profile_id);
        ben.friends.push_back(mia.state.user_data.profile_id);
        for (const Sample::Player& player : game.players) game.JoinRooms(player);
    });
    play.Wait(5);
    // Being friends is not enough: the sign must wait for a message, and this rules out that it
    // was there all along.
    EXPECT_FALSE(isSeen(Home::Img_MenuSub02_Iconexclamation));
    Say(Friends, "Hi");
    play.Wait(5);
    EXPECT_TRUE(isSeen(Home::Img_MenuSub02_Iconexclamation));
    play.Picture("home-written");
}

// Whoever writes such a text into a room must not stop the game of all who read it.
TEST(Snapshot, ReadsNoDeeperThanTheChatGoes) {
    std::string json = "1";
    // Wraps from the inside out, giving a thousand objects in each other. Such a text must yield a
    // snapshot that does not exist, while the small one below is still read through its levels.
    for (int depth = 0; depth < 1000; ++depth) json = "{\"a\":" + json + "}";
    EXPECT_FALSE(Snapshot::FromJson("room", json).Exists());
    EXPECT_TRUE(Snapshot::FromJson("room", R"({"a":{"b":{"c":1}}})").Find("a")->Find("b")->Exists());
}
