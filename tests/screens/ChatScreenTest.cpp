// Rooms as their readers see them.
#include "Play.h"
#include "StartDownloads.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "data/Temporary.h"
#include "engine/Clock.h"
#include "engine/ui/Controls.h"
#include "net/GlobalData.h"
#include "net/NetworkManager.h"
#include "net/api/Guild.h"
#include "net/api/Raid.h"
#include "sample/Game.h"
#include "sample/Raids.h"
#include "scenes/Chat.h"
#include "scenes/FriendChat.h"
#include "screens/chat/ChatSceneScript.h"
#include "screens/chat/FriendChatSceneScript.h"
#include "tables/Morva.h"
#include "tables/Scenes.h"
#include "tables/Text.h"
#include "ui/event/EventSystemController.h"
#include "ui/parts/OpenOver.h"

using namespace Orvane;
using namespace UIElement::Chat;
using enum ChatMessageType;

namespace {

// The chat screens run here against the sample server, whose chat database the tests also write to
// directly. The fixture signs in, joins a friends' room and a guild's, and waits for the
// downloaded texts; a test then fills a room, opens the screen, acts as the player and looks at
// what is shown, stored or sent. How a chat ended is kept in one field, which the callback given
// at opening sets. Failures come from cutting off requests to the database, and late answers from
// holding them, so the order of cutting, holding, tapping and letting go decides what a test
// proves.
const std::string Me = "100000001", Friends = "F100000001:100000002", Guild = "G1";

struct ChatScreen : testing::Test {
    Play play{{"Blank"}};
    // A reference into the play, which therefore has to be declared before it.
    Sample::Chat& database = play.server.chat;
    // Empty as long as the chat has not told how it ended.
    std::optional<ChatEnd> end;

    void SetUp() override {
        play.SignIn();
        // Both memberships are there before any screen opens; the tests of expulsion take the
        // guild's away again.
        database.AddMember(Me, Friends, "Friends");
        database.AddMember(Me, Guild, "Guild");
        StartDownloads(play);
        MessageManager::Instance().LoadGroup(MESSAGERESOURCE::downloadCommon);
        // The group loads over several frames, and the tests look for texts on the screen.
        play.Until([] { return MessageManager::Instance().IsLoadComplete(); });
    }
    // Someone else has said it so many seconds ago.
    void Say(const std::string& room, const std::string& text, int secondsAgo = 0, ChatMessageType type = Talk,
             const std::string& option = "") {
        struct Record {
            std::string userNo, userName, userIconID, message, messageOption, timestamp;
            int32_t messageType;
        };
        // Options are often JSON themselves and have to arrive as one string, so {"category":4} is
        // written with its quotes escaped.
        auto quote = [](const std::string& value) { return JsonMapper::ToJson(value); };
        // Whole seconds only: messages said within one second get the same time.
        const std::string time = DateTime{Now().seconds - secondsAgo}.ToString("yyyy-MM-ddTHH:mm:ss");
        database.AddMessage(room, R"({"userNo":"100000002","userName":"<b>Ben","userIconID":"10010000","messageType":)" +
                                      std::to_string(int(type)) + ",\"message\":" + quote(text) + ",\"messageOption\":" + quote(option) +
                                      ",\"timestamp\":\"" + time + "\"}");
    }
    // Nothing that has this word gets through.
    void CutOff(const std::string& word = "") {
        // The word is copied, since the function outlives this call. An empty word is found in
        // every body, so without one all requests to the database fail with 500; other paths go
        // through.
        play.server.interrupt = [word](const std::string& path, const std::string& body) {
            return path == "/database" && body.find(word) != body.npos ? std::optional(std::pair(500, std::string())) : std::nullopt;
        };
    }
    // It goes through the chat's own text and back, so that ages are counted on the same clock and
    // in the same whole seconds as the chat's.
    static DateTime Now() { return SkyledgeChatController::ParseTime(SkyledgeChatController::NowText()); }
    // Null while the screen is not loaded, which the waits below make use of.
    static ChatSceneScript* Screen() { return Global::sceneController().FindSceneBase<ChatSceneScript>(SceneId); }

    // Stores how far the player has read, through the same controller that the screens use. The
    // answer is not checked, only given a moment to arrive.
    void ReadUntil(const std::string& room, int secondsAgo) {
        auto& chat = SkyledgeChatController::Instance();
        chat.Login(true, Owner::Nobody(), [&, room, secondsAgo](bool) {
            chat.SetRoomTimeStamp(Sample::Chat::MakeUid(Me), room, DateTime{Now().seconds - secondsAgo}.ToString("yyyy-MM-ddTHH:mm:ss"));
        });
        play.Wait(0.2f);
    }
    // Gives the age of the stored position in seconds, or "?" if the room has none. The dash means
    // that no answer has come yet.
    std::string ReadPosition(const std::string& room) {
        std::string position = "-";
        auto& chat = SkyledgeChatController::Instance();
        chat.Login(true, Owner::Nobody(), [&](bool) {
            chat.GetRoomTimeStamp(room, Owner::Nobody(), [&](bool isFound, DateTime time) {
                position = isFound ? std::to_string(Now().seconds - time.seconds) : "?";
            });
        });
        play.Until([&] { return position != "-"; });
        return position;
    }
    void Open(ChatType type = ChatType::FriendChat, const std::string& room = Friends) {
        // A test may open the chat twice, and the end of the first time must not count for the
        // second.
        end.reset();
        ChatSceneScript::Open({.type = type, .room = room}, SCENES::Blank, Owner::Nobody(), [this](ChatEnd how) { end = how; });
        // The screen is asked for first, as it is null until loaded. Taps would be lost while the
        // event system is still off.
        play.Until([] { return Screen() && Screen()->IsOpen() && Screen()->ready() && EventSystemController::Instance().Enabled(); });
        play.Wait(0.3f);
    }
    // 1 is the top with the oldest lines, 0 the end with the newest.
    float GetScroll() { return Screen()->GetElement(ScrRect_Log_ScrollView).GetComponent<ScrollRect>()->GetNormalizedPosition().y; }
    // Waits for both the callback and the unloading, so that a chat opened next is not mistaken
    // for this one.
    void Leave() {
        play.Back();
        EXPECT_TRUE(play.Until([&] { return end.has_value() && !Screen(); }));
    }
};

}  // namespace

TEST_F(ChatScreen, OpensAtTheFirstUnreadLine) {
    for (int i = 0; i < 150; ++i) Say(Friends, "line " + std::to_string(i), 1000 - i);
    ReadUntil(Friends, 1000 - 119);
    Open();
    play.Sees("New messages");
    play.Sees("line 120");
    EXPECT_FALSE(play.Shows("line 119"));
    // The last line would be in sight if the chat had opened at its end.
    EXPECT_FALSE(play.Shows("line 149"));
    play.Picture("chat-unread");
    const float place = GetScroll();
    Say(Friends, "news");
    play.Wait(1.5f);
    EXPECT_FALSE(play.Shows("news")) << "the reader is not there yet";
    // A line added below moves the relative position a little; a jump to the end would move it
    // far.
    EXPECT_LT(GetScroll(), place + 0.05f);
    EXPECT_GT(Screen()->GetUnreadChatNum(), 10);

    Screen()->GetElement(ScrRect_Log_ScrollView).GetComponent<ScrollRect>()->SetNormalizedPosition({0, 1});
    play.Frames(3);
    // Of the 150 lines there at the opening, 50 to 149 are the newest hundred; the news came on
    // top of them.
    play.Sees("line 50");  // the newest hundred are held
    Screen()->GetElement(ScrRect_Log_ScrollView).GetComponent<ScrollRect>()->SetNormalizedPosition({0, 0});
    play.Frames(3);
    play.Sees("news");
    // Reaching the end reads everything, without a tap.
    EXPECT_EQ(Screen()->GetUnreadChatNum(), 0);
    Say(Friends, "more");
    play.Sees("more");  // the end is followed
    Leave();
    EXPECT_LE(std::atoi(ReadPosition(Friends).c_str()), 2) << "though two seconds had not passed";
}

TEST_F(ChatScreen, NewRoomsHaveNoNews) {
    // No position was ever stored for this room, so an old line counts as known and not as unread.
    Say(Friends, "before you came", 500);
    Open();
    play.Sees("before you came");
    play.SeesNot("New messages");
    EXPECT_EQ(Screen()->GetUnreadChatNum(), 0);
    Leave();
    Open();
    // The second time it is left by its button instead of by going back, and the end has to be
    // told too.
    play.Tap(Btn_MainFrame_BtnCloses);
    EXPECT_TRUE(play.Until([&] { return end == ChatEnd::Left; }));
}

// A kill may have kept the reading from being told.
TEST_F(ChatScreen, WhoeverAnswersHasRead) {
    // The stored position is 100 seconds old, the friend's question 50 and the player's own answer
    // 40. The answer is the newest, so nothing before it may count as unread.
    ReadUntil(Friends, 100);
    Say(Friends, "Hello?", 50);
    database.AddMessage(
        Friends,
        R"({"userNo":"100000001","userName":"Mia","userIconID":"10010000","messageType":2,"message":"3000000002","messageOption":"","timestamp":")" +
            DateTime{Now().seconds - 40}.ToString("yyyy-MM-ddTHH:mm:ss") + "\"}");
    Borrow<ChatSceneScript>(SCENES::Chat, Owner::Nobody(), [](ChatSceneScript& chat) { chat.InChatRoom(Friends); });
    EXPECT_TRUE(play.Until([] { return Screen() && Screen()->ready() && Screen()->GetLastChatInfo(); }));
    EXPECT_EQ(Screen()->GetUnreadChatNum(), 0);
}

TEST_F(ChatScreen, SendsAtOnce) {
    Say(Friends, "Hi <size=90>there</size>", 5);
    Open();
    play.Sees("Hi");
    // A return after each bracket breaks the tag, so the letters are shown and not obeyed.
    EXPECT_EQ(play.Text(Txt_Said_Text_1, int(ChatLineKind::Theirs)), "Hi <\rsize=90>there<\r/size>") << "which shows as it was written";
    EXPECT_EQ(play.Text(Txt_Theirs_Name, int(ChatLineKind::Theirs)), "<\rb>Ben");
    play.Tap(Img_ChatColumn_Column);
    play.Type("Good evening");
    play.Tap(Btn_ChatColumn_BtnSend);
    play.Wait(0.3f);
    play.Sees("Good evening");
    // The field is emptied once the message is on its way.
    EXPECT_EQ(play.Text(Img_ChatColumn_Column).find("Good"), std::string::npos);
    play.Tap(Btn_ChatColumn_BtnStamp);
    play.Picture("chat-stamps");
    play.Tap(Btn_Stamps_Stamp, 1);
    play.Until([] { return Screen()->GetLastChatInfo()->type == Stamp; });
    // A stamp travels as its id in the place of the text.
    EXPECT_EQ(Screen()->GetLastChatInfo()->message, "3000000002");
    play.Wait(0.5f);
    play.Picture("chat-friend");

    // What has no way comes back.
    play.Tap(Img_ChatColumn_Column);
    play.Type("Are you there?");
    // Cut off only after typing and just before the tap, so that it is the sending that fails.
    CutOff();
    play.Tap(Btn_ChatColumn_BtnSend);
    play.Sees("The chat is not available right now.");
    // The way is free again before the dialog closes, so that a retry can get through.
    play.server.interrupt = {};
    play.Tap("Close");
    play.Sees("Are you there?");
    // Sent from the field without typing anew: the lost text was put back there.
    play.Tap(Btn_ChatColumn_BtnSend);
    play.Until([] { return Screen()->GetLastChatInfo()->message == "Are you there?"; });
    Leave();
}

TEST_F(ChatScreen, WhoLeftHearsOfALostMessage) {
    for (bool isStamp : {false, true}) {
        Open();
        if (isStamp) play.Tap(Btn_ChatColumn_BtnStamp);
        else play.Tap(Img_ChatColumn_Column), play.Type("See you!");
        CutOff();
        // The failing answer is held from before the tap, so that it arrives only when the screen
        // is gone.
        Sample::Hold late(play.server, "/database");
        if (isStamp) play.Tap(Btn_Stamps_Stamp, 1), play.Wait(0.5f);
        else play.Tap(Btn_ChatColumn_BtnSend);
        Leave();
        // Nobody can know of the failure yet, as the answer is still held.
        EXPECT_FALSE(play.Shows("The chat is not available right now."));
        // Now the failure comes, and the dialog has to appear although the chat that sent it has
        // been left.
        late.End();
        play.Sees("The chat is not available right now.");
        // The next round has to open its chat undisturbed.
        play.server.interrupt = {};
        play.Tap("Close");
        play.SeesNot("The chat is not available right now.");
    }
}

TEST_F(ChatScreen, EnterSendsNothingBehindADialog) {
    auto enter = [&] {
        // A frame passes between pressing and letting go, so that the key is seen as down.
        GetInput(play.client->world).KeyDown(Key::Enter), play.Frame(), GetInput(play.client->world).KeyUp(Key::Enter);
        play.Wait(0.5f);
    };
    Open();
    play.Tap(Img_ChatColumn_Column);
    play.Type("Again");
    CutOff();
    enter();
    play.Sees("The chat is not available right now.");
    // This one must do nothing. With the way still cut, a second sending would fail as well and
    // leave a second dialog behind.
    enter();
    play.server.interrupt = {};
    play.Tap("Close");
    play.SeesNot("The chat is not available right now.");
    play.Sees("Again");
    // Nothing has reached the room so far.
    EXPECT_FALSE(Screen()->GetLastChatInfo());
    play.Tap(Img_ChatColumn_Column);
    enter();
    EXPECT_TRUE(play.Until([] { return Screen()->GetLastChatInfo(); }));
    play.Type("More");  // the field is still the player's
    play.Sees("More");
    Leave();
}

TEST_F(ChatScreen, LongMessagesAreCut) {
    Open(ChatType::RodChat, Guild);
    std::string wide;
    for (int i = 0; i < 254; ++i) wide += "あ";
    play.Tap(Img_ChatColumn_Column);
    // The emoji is dropped. The 254 wide letters and abc make 257, and one is cut, which leaves
    // 256; letters count and not bytes, as each wide one takes three.
    play.Type("😀" + wide + "abc");
    // Empties the list, so that only what this sending asks for is counted below.
    play.server.TakeRequests();
    play.Tap(Btn_ChatColumn_BtnSend);
    EXPECT_TRUE(play.Until([] { return Screen()->GetLastChatInfo(); }));
    EXPECT_EQ(Screen()->GetLastChatInfo()->message, wide + "ab");
    EXPECT_EQ(Screen()->GetLastChatInfo()->type, Talk);
    play.Reply();
    EXPECT_EQ(std::ranges::count(play.server.TakeRequests(), "/api/achievement/chatcount"), 1);
    // The bubble has to grow with its lines; one that shrank its letters instead would stay low.
    EXPECT_GT(Screen()->GetElement(Node_Mine_Said, int(ChatLineKind::Mine)).GetSceneObject()->GetRect().height, 250)
        << "in letters that can be read";
    play.Picture("chat-long");
    play.Tap(Img_ChatColumn_Column);
    play.Type("😀😀");
    // With the emojis dropped there is nothing left to send.
    EXPECT_FALSE(Screen()->GetElement(Btn_ChatColumn_BtnSend).GetButton()->IsInteractable());
    Leave();
}

TEST_F(ChatScreen, TabsDivideWhatIsSaid) {
    Say(Guild, "talk", 60);
    Say(Guild, "welcome", 50, System);
    Say(Guild, "\n", 40, RodCommand);
    // This option is not JSON. The line has to be shown all the same, and its button must put up
    // with it.
    Say(Guild, "Save me!", 30, Rescue, "not a record");
    Say(Guild, "We strike", 20, GranWarsSystem, R"({"category":4})");
    Say(Guild, "They strike", 10, GranWarsSystem, R"({"category":7})");
    Open(ChatType::GvGChat, Guild);
    // Each of the five texts is checked on each tab, so one that shows where it should not fails
    // as much as one that is missing.
    auto check = [&](uint64_t tab, std::vector<std::string> seen) {
        play.Tap(tab);
        play.Frames(2);
        for (const char* text : {"talk", "welcome", "Save me!", "We strike", "They strike"})
            EXPECT_EQ(play.Shows(text), std::ranges::count(seen, text) > 0) << text << "\n" << play.Screen();
    };
    check(Tog_TabSet_ToggleTab01, {"talk", "welcome", "Save me!", "We strike", "They strike"});
    play.Picture("chat-war");
    play.Tap("Help");  // nothing: it does not say who calls
    // Only the two lines of the war belong here, although their categories differ.
    check(Tog_TabSet_ToggleTab03, {"We strike", "They strike"});
    check(Tog_TabSet_ToggleTab02, {"talk"});
    Leave();
}

TEST_F(ChatScreen, ACallForHelpLeadsToTheRaid) {
    const std::string call =
        R"({"morvaRescueGuildId":1,"morvaRescueMorvaId":7,"morvaRescueUserProfileId":100000002,"morvaRescueMorvaName":"<b>Gorrmaw","morvaRescueMorvaRank":"3"})";
    Say(Guild, "Brannoch the Second of Lamp Hill calls for help against Gorrmaw.", 7, Rescue, call);
    Say(Guild, "Ben calls for help against Gorrmaw.", 5, Rescue, call);
    uint32_t morva = 0;
    play.server.Change([&](Sample::Game& game) {
        // Replaces the server's answer to note which giant was asked about. The variable outlives
        // the calls, as it belongs to the test.
        game.On<ApiGuildReceivemorvarescue>(
            [&](Sample::Player*, const ApiGuildReceivemorvarescue::Request& request, auto&) { morva = request.morva_id; });
    });
    Open(ChatType::GuildChat, Guild);
    play.Tap(Tog_TabSet_ToggleTab03);
    play.Wait(0.5f);
    play.Picture("chat-help");
    {
        // While the first answer is held, the button is tapped again. Leaving the block lets the
        // answer go, and only one question may come of it.
        Sample::Hold late(play.server, "/api/guild/receivemorvarescue");
        play.Tap("Help");
        // The first request has to be at the server before the second tap, or the two would not
        // overlap.
        play.Until([&] { return late.HasCome(); });
        play.Tap("Help");
    }
    play.Sees("Go and fight Gorrmaw, rank 3?");
    EXPECT_EQ(morva, 7u);
    play.Tap("Cancel");
    // Time enough for a second question to show up, had there been one.
    play.Wait(1);
    EXPECT_FALSE(play.Shows("Go and fight Gorrmaw")) << "asked once";
    Leave();
}

TEST_F(ChatScreen, WhoCallsForHelpSeesTheCall) {
    // The player needs a giant of her own before she can call for help against it.
    play.server.Change([](Sample::Game& game) { Sample::FindGiant(game.players.front()); });
    ApiRaidMorvarescue api;
    api.request.target_data_list = {{.rescue_type = MORVAENUMERATION::RescueTypeGuild, .target_id_list = {1}}};
    // The request is a local that the call refers to, so the test has to stay alive until it is
    // answered.
    Global::networkManager().Connect(api, Owner::Nobody(), [](ApiRaidMorvarescue& done) { EXPECT_EQ(done.Result(), ApiCore::SUCCESS); });
    play.Wait(0.2f);
    Open(ChatType::GuildChat, Guild);
    play.Tap(Tog_TabSet_ToggleTab03);
    play.Sees("Mia calls for help against ");
    EXPECT_FALSE(play.Shows("\"Help\"")) << "from others";
    Leave();
}

TEST_F(ChatScreen, WhoWasExpelledLeaves) {
    const std::string me = R"({"profileId":)" + Me + "}";
    // The option names whom the notice is about, here the player herself.
    Say(Guild, "Mia had left the guild.", 100, System, me);
    Open(ChatType::GuildChat, Guild);
    play.Wait(1);
    // The old notice was there before the opening. Players who left once and came back would
    // otherwise be thrown out each time.
    EXPECT_FALSE(end) << "that was long ago";
    Say(Guild, "Mia has left the guild.", 0, System, me);
    // The notice is read while she is still a member; the next test has it the other way round.
    play.Until([] { return Screen()->GetLastChatInfo()->message == "Mia has left the guild."; });
    database.RemoveMember(Me, Guild);
    play.Sees("You are no longer a member of");
    play.Tap("Close");
    EXPECT_TRUE(play.Until([&] { return end == ChatEnd::Expelled; }));
    EXPECT_NE(ReadPosition(Guild), "0");
}

// The notice can then be read by members alone.
TEST_F(ChatScreen, WhoWasExpelledBeforeItWasSaidLeavesToo) {
    Say(Guild, "Good evening", 50);
    Open(ChatType::GuildChat, Guild);
    play.Sees("Good evening");
    // Removed before the notice is written, so she cannot read it. That the room is closed to her
    // has to be enough.
    database.RemoveMember(Me, Guild);
    Say(Guild, "Mia has left the guild.", 0, System, R"({"profileId":)" + Me + "}");
    play.Sees("You are no longer a member of");
    play.Tap("Close");
    EXPECT_TRUE(play.Until([&] { return end == ChatEnd::Expelled; }));
}

TEST_F(ChatScreen, AGuildStandsBesideItsTalk) {
    Say(Guild, "Good evening, all", 5);
    Data::DataGuild guild;
    guild.guildName = "The <i>Lamplighters";
    guild.displayID = "LAMP0001";
    guild.memberNumber = 12;
    guild.activeTimeStyle = Data::DataGuild::GuildTimeStyleEnum::Night;
    std::vector<Data::DataGuildMember> members(12);
    for (int i = 0; i < 12; ++i) {
        members[size_t(i)].userId = 300000001 + uint32_t(i);
        members[size_t(i)].userName = "Member " + std::to_string(i);
        members[size_t(i)].userPictureId = 10010000;
        members[size_t(i)].userRank = 10 + i;
        // Member 7 was there a minute ago, the others two hours or more, so he has to come first
        // although he is eighth in the list.
        members[size_t(i)].userLastLoginAt = int32_t(Clock::UnixSeconds()) - (i == 7 ? 60 : 7200 + i);
    }
    // Opened by hand, as the fixture's way takes no guild and no members.
    ChatSceneScript::Open({.type = ChatType::GuildChat, .room = Guild, .guild = guild, .members = members}, SCENES::Blank, Owner::Nobody(),
                          [this](ChatEnd how) { end = how; });
    play.Sees("Good evening, all");
    play.Sees("ID: LAMP0001");
    play.Wait(0.6f);
    play.Picture("chat-guild");
    EXPECT_EQ(play.Text(Txt_GuildusereSet_Textname, 0), "Member 7") << "who was there last";
    play.Tap(Btn_Content_GuildusereSet, 0);
    // Member 7 has the id 300000001 + 7, shown with commas.
    play.Sees("300,000,008");
    // Going back closes only the member's card; the chat stays until it is left below.
    play.Back();
    play.SeesNot("300,000,008");
    Leave();
}

TEST_F(ChatScreen, ADonationLeadsOn) {
    Say(Guild, "Ben asks for sword fragments.", 5, Share);
    Open(ChatType::GuildChat, Guild);
    play.Tap(Tog_TabSet_ToggleTab01);
    play.Tap("Give");
    play.Sees("Go and see who needs them?");
    play.Tap("Confirm");
    // The chat closes itself here and only tells where to go; the way there is its caller's.
    EXPECT_TRUE(play.Until([&] { return end == ChatEnd::ToSymbolDonation; }));
}

TEST_F(ChatScreen, WithoutTheServiceNothingOpens) {
    for (bool isMaintained : {false, true}) {
        // In the first round the service itself says no. In the second it says yes, and the entry
        // in the maintenance list is what keeps the chat shut.
        SkyledgeChatController::Instance().dependanciesResult = isMaintained;
        if (isMaintained) GlobalData::Instance().maintenance_service_list = {10};
        end.reset();
        // The fixture's way would wait for a screen that is ready, which never comes here.
        ChatSceneScript::Open({.type = ChatType::FriendChat, .room = Friends}, SCENES::Blank, Owner::Nobody(),
                              [this](ChatEnd how) { end = how; });
        play.Sees("The chat is not available right now.");
        play.Sees("8996");
        play.Tap("Close");
        EXPECT_TRUE(play.Until([&] { return end.has_value() && !Screen(); }));
        // Input was locked for the opening and has to be free again after the failure.
        EXPECT_TRUE(EventSystemController::Instance().Enabled());
    }
}

TEST_F(ChatScreen, AnEveningOfAThousandStaysQuick) {
    for (int i = 0; i < 1000; ++i) Say(Friends, "old " + std::to_string(i), 3000 - i);
    Open();
    // Up to 199 letters are added, so the lines differ in length and cannot all have one height.
    for (int i = 0; i < 1000; ++i) Say(Friends, "line " + std::to_string(i) + std::string(size_t(i % 200), 'x'), 0);
    play.Wait(2);
    play.Sees("line 999");
}

// A chat that stays loaded goes from room to room, also while answers of the one before are on their way.
TEST_F(ChatScreen, NothingOfOneRoomComesToAnother) {
    Say(Friends, "secret", 5);
    Say(Guild, "public", 5);
    // Both positions start far back, so that the end of the test can tell whether reading moved
    // them.
    ReadUntil(Friends, 100);
    ReadUntil(Guild, 100);
    FriendChatSceneScript* small = nullptr;
    Borrow<FriendChatSceneScript>(SCENES::FriendChat, Owner::Nobody(),
                                  [&](FriendChatSceneScript& chat) { (small = &chat)->Open(Friends, {}); });
    play.Sees("secret");
    play.Tap(UIElement::FriendChat::Img_ChatColumn_Column);
    play.Type("for you alone");
    // Only the request with these words fails; the rest of the traffic is merely late.
    CutOff("for you alone");
    {
        // Holds everything to the database, so the sending, the position and the guild's lines are
        // all on their way when the room changes.
        Sample::Hold late(play.server, "/database");
        play.Tap("Send");
        play.Back();
        // The same script is used again without being unloaded.
        small->Open(Guild, {});
        play.Wait(0.5f);
        // The friends' lines have to go at once, before any of the guild's have come.
        EXPECT_FALSE(play.Shows("secret"));
    }
    // The loss is told although the room it happened in has been left.
    play.Sees("The chat is not available right now.");
    play.server.interrupt = {};
    play.Tap("Close");
    play.Sees("public");
    // The lost text must not be put into the field of the other room.
    EXPECT_FALSE(play.Shows("for you alone") || play.Shows("secret")) << play.Screen();
    play.Back();
    play.Wait(1);
    EXPECT_LE(std::atoi(ReadPosition(Friends).c_str()), 20) << "which was lost on its way at first";
    EXPECT_LE(std::atoi(ReadPosition(Guild).c_str()), 20);
}

// Where it stays loaded below a screen, as in the league.
TEST_F(ChatScreen, TakesItsStampsAlong) {
    Borrow<ChatSceneScript>(SceneId, Owner::Nobody(), [](ChatSceneScript& chat) {
        chat.InChatRoom(Guild);
        chat.OnBeginUI(ChatType::RodChat);
    });
    play.Tap(Btn_ChatColumn_BtnStamp);
    play.Sees("Stamps");
    // Called directly, as the chat is not the topmost screen's to close here: it takes back its
    // stamps and stays.
    Screen()->OnBackEvent();  // the menu at the foot is not covered
    play.SeesNot("Stamps");
}

TEST_F(ChatScreen, WhoIsCalledAwayHasReadAll) {
    Say(Friends, "news", 5);
    ReadUntil(Friends, 100);
    Open();
    play.Sees("news");
    // Unloaded from outside, so neither button nor back is there to save the position.
    Global::sceneController().UnloadScene(SceneId);
    play.Until([] { return !Screen(); });
    EXPECT_LE(std::atoi(ReadPosition(Friends).c_str()), 20);
}

TEST_F(ChatScreen, AllThatIsLostComesBack) {
    Open();
    CutOff();
    {
        // All three are sent before the first answer, so each fails with the others still open.
        Sample::Hold late(play.server, "/database");
        for (const char* text : {"One", "Two", "Three"}) {
            play.Tap(Img_ChatColumn_Column);
            play.Type(text);
            play.Tap(Btn_ChatColumn_BtnSend);
        }
    }
    play.Sees("The chat is not available right now.");
    // Lets the other failures come in while the dialog stands; one closing has to do for all
    // three.
    play.Wait(0.5f);
    play.server.interrupt = {};
    play.Tap("Close");
    play.SeesNot("The chat is not available right now.");
    play.Sees("One Two Three");
    // A single tap sends all that came back, and it is split again into the messages it was.
    play.Tap(Btn_ChatColumn_BtnSend);
    EXPECT_TRUE(play.Until([] { return Screen()->GetLastChatInfo() && Screen()->GetLastChatInfo()->message == "Three"; }))
        << "each by itself";
    Leave();
}

TEST_F(ChatScreen, AMessageWhoseAnswerGotLostStandsThereOnce) {
    Open();
    play.Tap(Img_ChatColumn_Column);
    play.Type("Hello?");
    // The server takes the message in and only its answer is lost, unlike with CutOff, where it
    // never gets there.
    play.server.loses = [](const std::string& path) { return path == "/database"; };
    play.Tap(Btn_ChatColumn_BtnSend);
    play.Sees("The chat is not available right now.");
    play.Tap("Close");
    // The second attempt carries the same message, which the room already holds.
    play.Tap(Btn_ChatColumn_BtnSend);  // again, before it is seen
    play.Sees("The chat is not available right now.");
    play.server.loses = {};
    play.Tap("Close");
    play.Until([] { return Screen()->GetLastChatInfo(); });
    play.Wait(0.5f);
    // Once the message is found in the room, the copy put back into the field has to go.
    EXPECT_EQ(Screen()->GetElement(Img_ChatColumn_Column).GetComponent<InputField>()->GetText(), "") << "it has arrived";
    play.Tap(Img_ChatColumn_Column);
    play.Type("Hello?");  // somebody may ask twice
    play.Tap(Btn_ChatColumn_BtnSend);
    play.Wait(2);
    const std::string screen = play.Screen();
    EXPECT_NE(screen.find("Hello?"), screen.rfind("Hello?"));
    // The first and the last find differ, and the one after the first is the last: there are
    // exactly two, one for each time it was meant.
    EXPECT_EQ(screen.find("Hello?", screen.find("Hello?") + 1), screen.rfind("Hello?")) << screen;
    Leave();
}

TEST_F(ChatScreen, ALostMessageIsNoOlderOneOfTheSameWords) {
    // The player's own message with the same words, but 5000 seconds old.
    database.AddMessage(Friends,
                        R"({"userNo":")" + Me +
                            R"(","userName":"Mia","userIconID":"0","messageType":1,"message":"Hello","messageOption":"","timestamp":")" +
                            DateTime{Now().seconds - 5000}.ToString("yyyy-MM-ddTHH:mm:ss") + "\"}");
    // Without the room's lines the screen cannot know of the old message when the new one is lost.
    CutOff("\"get\"");  // the room cannot be read yet
    Open();
    play.Tap(Img_ChatColumn_Column);
    play.Type("Hello");
    CutOff();
    play.Tap(Btn_ChatColumn_BtnSend);
    play.Sees("The chat is not available right now.");
    play.server.interrupt = {};
    play.Tap("Close");
    Clock::StopAt(Clock::UnixSeconds());
    // The clock is stopped and moved on by hand, so that the next reading of the room is due.
    Clock::Advance(3);
    EXPECT_TRUE(play.Until([] { return Screen()->GetLastChatInfo(); }));
    // The old message has now been read, but must not pass for the lost one: the text stays in the
    // field to be sent again.
    EXPECT_EQ(Screen()->GetElement(Img_ChatColumn_Column).GetComponent<InputField>()->GetText(), "Hello");
}

TEST_F(ChatScreen, TwoFriendsHaveASmallOneToo) {
    Say(Friends, "one", 5);
    // Two lines with equal times must both be shown, so the time alone cannot tell messages apart.
    Say(Friends, "two", 5);  // in the same second
    bool hasReturned = false;
    Borrow<FriendChatSceneScript>(SCENES::FriendChat, Owner::Nobody(),
                                  [&](FriendChatSceneScript& chat) { chat.Open(Friends, [&] { hasReturned = true; }); });
    play.Sees("one");
    play.Sees("two");
    play.Tap(UIElement::FriendChat::Img_ChatColumn_Column);
    play.Type("three");
    play.Tap("Send");
    play.Sees("three");
    play.Picture("chat-small");
    play.Back();
    // Going back calls the function given at opening.
    EXPECT_TRUE(play.Until([&] { return hasReturned; }));
}
