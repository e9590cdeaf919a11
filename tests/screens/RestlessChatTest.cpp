// People who write, send stamps, expel each other and lose their connection, and a restless player among them. What is
// seen is what was said, in its order, and nothing is said twice.
#include "RestlessPlayer.h"

#include "StartDownloads.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "data/LocalSave.h"
#include "data/MessageManager.h"
#include "engine/Clock.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Graphics.h"
#include "net/GlobalData.h"
#include "scenes/Chat.h"
#include "scenes/FriendChat.h"
#include "screens/chat/ChatSceneScript.h"
#include "screens/chat/FriendChatSceneScript.h"
#include "tables/Scenes.h"
#include "tables/Text.h"
#include "ui/event/EventSystemController.h"
#include "ui/parts/OpenOver.h"

namespace Orvane {
namespace {

using Data::LocalSave, Data::LocalSaveKey;
using Texts = std::vector<std::string>;

// The name of the second room holds both ids, the player's and Ben's.
const std::string Me = "100000001", Rooms[] = {"G1", "F100000001:100000002"};
constexpr const char* Lost = "The chat is not available right now.";

// Each line of talk carries a numbered word such as "w12.", which FindWord can pick out of any
// text around it. ReadScreen collects these words from the chat as shown and ReadNewest from the
// server's own log, and the two lists must agree. What the player wrote is kept in sent and looked
// up in the log at the end.
class RestlessTalker : public RestlessPlayer {
protected:
    // Drawn once for each seed and read by OpenChat. Visits opens the chat with a ChatVisit, Stays
    // borrows the scene and enters rooms in it, Small uses the friend chat.
    enum class Way { Visits, Stays, Small };  // of using the chat

    void Begin(uint32_t seed) {
        Open(seed, {"Blank"});
        play->SignIn();
        for (const std::string& room : Rooms) play->server.chat.AddMember(Me, room, "Room");
        StartDownloads(*play);
        MessageManager::Instance().LoadGroup(MESSAGERESOURCE::downloadCommon);
        play->Until([] { return MessageManager::Instance().IsLoadComplete(); });
        // The earlier interrupt is copied into the new one and asked only about "/database", so
        // that just the chat's calls meet its trouble.
        play->server.interrupt = [decide = play->server.interrupt](const std::string& path, const std::string& body) {
            return path == "/database" ? decide(path, body) : std::nullopt;
        };
        // The rate is read at each call, so a change made in Act counts at once. The draws come
        // from lostAnswers, so the number of calls does not shift the draws that choose the
        // actions.
        play->server.loses = [this](const std::string& path) { return path == "/database" && lostAnswers.RandBoolWithRate(network->lost); };
        lostAnswers = MtRandom(seed);
        way = Way(Draw(0, 2));
        words = 0;
        isTold = false;
        sent.clear();
    }

    // --- The others
    static std::string GetTime() {  // by their own clocks
        // The local time is written without a zone and always has 19 characters, which is how
        // ReadNewest knows a proper time.
        const int64_t now = Clock::UnixSeconds();
        return DateTime{now + Clock::LocalOffset(now)}.ToString("yyyy-MM-ddTHH:mm:ss");
    }
    // The text and the option are quoted as JSON here, but more is put in as it stands, so it must
    // begin with a comma. The name carries a tag that is never closed.
    void Say(const std::string& room, int type, const std::string& text, const std::string& option = "", const std::string& more = "") {
        play->server.chat.AddMessage(room, R"({"userNo":"100000002","userName":"<b>Ben","userIconID":"10010000","messageType":)" +
                                               std::to_string(type) + ",\"message\":" + JsonMapper::ToJson(text) + ",\"messageOption\":" +
                                               JsonMapper::ToJson(option) + ",\"timestamp\":\"" + GetTime() + "\"" + more + "}");
    }
    // The full stop ends the word, so that a search for "w1." does not find "w12.".
    std::string NextWord() { return "w" + std::to_string(++words) + "."; }

    void SomebodyActs() {
        const std::string& room = Rooms[Draw(0, 1)];
        const std::string me = R"({"profileId":)" + Me + "}";
        switch (Draw(0, 11)) {
            // One message in four may get up to 500 letters more. They are all x, so they cannot
            // be mistaken for the start of a word.
            default: Tell("Ben writes"); return Say(room, 1, NextWord() + std::string(size_t(Draw(0, 3) ? 0 : Draw(0, 500)), 'x'));
            case 0: Tell("Ben sends a stamp"); return Say(room, 2, "3000000002");
            case 1:
                Tell("there is news");
                return Say(room, Draw(0, 1) ? 0 : Draw(3, 9), NextWord(), Draw(0, 1) ? R"({"category":4,"morvaRescueGuildId":1})" : "{[}");
            case 2:
                Tell("somebody writes strange things");
                // This goes around Say, as it has no proper time or is not even an object.
                // ReadNewest does not expect such a message on the screen.
                play->server.chat.AddMessage(room, Draw(0, 1) ? R"({"message":{"a":7},"timestamp":"never"})" : "[1,{}]");
                // The tags stay open and userIconID comes a second time, now as an object. The
                // word is still a proper one, so it has to be seen.
                return Say(room, 1, "<size=900><color=" + NextWord(), "", R"(,"userIconID":{"a":1},"other":[])");
            case 3: {
                const bool isTrue = Draw(0, 1);
                Tell(isTrue ? "the player is expelled" : "the player was expelled once");
                // The same notice is written in both cases, and only the membership tells whether
                // the player is really out.
                Say(room, 0, NextWord(), me);
                if (isTrue) play->server.chat.RemoveMember(Me, room);
                return;
            }
            case 4: Tell("the player is no longer a member"); return play->server.chat.RemoveMember(Me, room);
            case 5:
            case 6: Tell("the player is a member"); return play->server.chat.AddMember(Me, room, "Room");
            case 7:
                Tell("many write");
                // Up to 130 at once, more than the 100 that ExpectTheTruth expects of a newly
                // opened chat, so the oldest may have to drop out.
                for (int i = Draw(1, 130); i > 0; --i) Say(room, 1, NextWord());
                return;
        }
    }

    // --- The player
    static ChatSceneScript* Screen() { return Global::sceneController().FindSceneBase<ChatSceneScript>(SCENES::Chat); }

    void OpenChat(const std::string& room) {
        if (play->Shows(Lost)) return;  // it covers all that leads there
        Tell("opens " + room);
        if (way == Way::Small) {
            Borrow<FriendChatSceneScript>(SCENES::FriendChat, Owner::Nobody(),
                                          [room](FriendChatSceneScript& chat) { chat.Open(room, {}); });
        } else if (way == Way::Stays) {
            // The type is drawn as the callback is made, not when it runs, so the order of the
            // draws does not depend on when the scene is there.
            Borrow<ChatSceneScript>(SCENES::Chat, Owner::Nobody(),
                                    [room, type = Draw(0, 1) ? ChatType::GvGChat : ChatType::RodChat](ChatSceneScript& chat) {
                                        chat.InChatRoom(room);
                                        chat.OnBeginUI(type);
                                    });
        } else {
            ChatVisit visit{.type = ChatType(Draw(1, 4)), .room = room};
            if (visit.type == ChatType::GuildChat) {
                visit.guild.emplace().guildName = "The Lamplighters";
                visit.members.resize(3);
                for (int i = 0; i < 3; ++i) visit.members[size_t(i)].userId = 300000001 + uint32_t(i);
            }
            ChatSceneScript::Open(visit, SCENES::Blank, Owner::Nobody(), {});
        }
    }
    // Or sends again what has come back.
    void Write() {
        const auto controls = FindControls();
        const auto found = std::ranges::find(controls, "Column", &SceneObject::name);
        if (found == controls.end()) return;
        // The field can vanish while frames run, so the Ref is asked again after each of them
        // before it is used.
        const Ref field((*found)->Get<InputField>());
        if (field->GetText().empty()) {
            TapName("Column");
            Frame();
            if (field && field->GetText().empty()) GetInput(play->client->world).Type(NextWord());  // else something has just come back
            Frame();
        } else {
            // The word was noted as sent when the field let go of it. It is taken out here and
            // noted again below if the field empties once more, so one word stands in the list
            // once.
            std::erase(sent, field->GetText());  // it has come back
        }
        const std::string text = field ? field->GetText() : "";
        Tell("sends " + text);
        if (Draw(0, 1)) TapName("BtnSend");
        else PressKey(Key::Enter);
        Frame();
        // Only an emptied field means that the chat has accepted the text. If the text is still
        // there, nothing was promised and the test does not look for it.
        if (field && field->GetText().empty() && !text.empty()) sent.push_back(text);
    }
    void Act() {
        switch (Draw(0, 13)) {
            case 0:
            case 1: return OpenChat(Rooms[Draw(0, 1)]);
            case 2:
            case 3:
            case 4: return Write();
            case 5: Tell("goes back"); return PressKey(Key::Back);
            case 6: {
                Tell("scrolls");
                const Vector2 middle = GetScreen(play->client->world).size * 0.5f;
                return Press(middle, middle + Vector2{0, random.RangeF(-300, 300)}, 0);
            }
            case 7:
                Tell("comes to another network");
                // Each rate is drawn by itself, so failures, delays and losses may come alone or
                // together.
                network->failures = Draw(0, 2) ? 0 : 0.5f;
                network->delays = Draw(0, 2) ? 0 : 0.5f;
                network->lost = Draw(0, 2) ? 0 : 0.5f;
                return;
            case 8: Tell("gets the late reply"); return network->Release();
            case 9: Tell("waits"); return Wait(random.RangeF(0, 5));
            case 10: Tell("waits long"); return Clock::Advance(11);
            case 11: TapName("BtnStamp"); return;
            default: {
                const auto controls = FindControls();
                if (controls.empty()) return;
                SceneObject* control = controls[size_t(Draw(0, int32_t(controls.size()) - 1))];
                if (control->name == "BtnDenialL02") return;  // to the title
                Tell("taps " + control->GetPath());
                // The place is measured once, because the first press may remove the control
                // before the second.
                const Vector2 place = MiddleOf(*control);
                Press(place, place, 0);
                if (!Draw(0, 3)) Press(place, place, 0);
            }
        }
    }

    // --- The truth
    struct Message {
        // The order of the fields is the order of sorting: by time, then by key. Times have whole
        // seconds, so many messages share one and the key decides.
        std::string time, key, text;
        auto operator<=>(const Message&) const = default;
    };
    // Asks the server's chat directly, with the account the game has saved, so the bad network has
    // no part in the answer. The messages keep the order in which the server lists them.
    std::vector<Message> ReadRoom(const std::string& room) {
        const DatabaseCall call{.action = "get",
                                .account = LocalSave::GetString(LocalSaveKey::SkyledgeUserId),
                                .password = LocalSave::GetString(LocalSaveKey::SkyledgePassword),
                                .query = {.path = "chats/messages/" + room}};
        const auto replies =
            JsonMapper::ToObject<std::vector<DatabaseReply>>(play->server.chat.Answer(JsonMapper::ToJson(std::vector{call})));
        std::vector<Message> messages;
        for (const Snapshot& message : Snapshot::FromJson(room, replies->at(0).value.text).children)
            messages.push_back({message.Text("timestamp"), message.key, message.Text("message")});
        return messages;
    }
    Texts ReadNewest(const std::string& room, int most) {
        std::vector<Message> messages = ReadRoom(room);
        // The list is cut before it is sorted or filtered. Of 130 messages with a limit of 100 the
        // first 30 go, and a strange message or a stamp among the rest still takes up a place.
        if (messages.size() > size_t(most)) messages.erase(messages.begin(), messages.end() - most);
        std::ranges::sort(messages);
        Texts words;
        // Stamps have no word and "never" is not 19 characters long, so neither is expected on the
        // screen.
        for (const Message& message : messages)
            if (const std::string word = FindWord(message.text); message.time.size() == 19 && !word.empty()) words.push_back(word);
        return words;
    }
    // Gives the first w that is followed by digits and a full stop, or nothing. In
    // "<size=900><color=w7." that is "w7.", while "w7" alone does not count.
    static std::string FindWord(const std::string& text) {
        for (size_t at = 0; (at = text.find('w', at)) != text.npos; ++at) {
            const size_t end = text.find_first_not_of("0123456789", at + 1);
            if (end != text.npos && end > at + 1 && text[end] == '.') return text.substr(at, end + 1 - at);
        }
        return "";
    }
    // From the first to the last, as somebody who scrolls.
    Texts ReadScreen() {
        Texts words;
        Play& game = *play;
        auto* view = Screen()->GetElement(UIElement::Chat::ScrRect_Log_ScrollView).GetComponent<ScrollRect>();
        const float whole = Screen()->GetElement(UIElement::Chat::Node_Viewport_Content).GetSceneObject()->GetRect().height;
        // A step is about 150 units as a share of the height. At a height of 600 it is 0.25, which
        // gives stops at 1, 0.75, 0.5, 0.25 and 0. Content lower than 150 gets a step of 1, so
        // both ends are still visited and nothing is divided by zero.
        const float step = 150 / std::max(whole, 150.f);
        for (float place = 1; place > -step; place -= step) {
            view->SetNormalizedPosition({0, std::max(place, 0.f)});
            game.Frames(2);
            // Sorted from the greatest height down, so the words come out from top to bottom
            // whatever the order of the objects.
            std::map<float, std::string, std::greater<>> seen;
            Screen()->GetElement(UIElement::Chat::Node_Viewport_Content).GetSceneObject()->ForEach<TextGraphic>([&](TextGraphic& text) {
                const std::string word = text.IsActive() ? FindWord(text.GetText()) : "";
                if (!word.empty()) seen[MiddleOf(*text.GetSceneObject()).y] = word;
            });
            std::set<std::string> different;
            // Within one stop a word may appear only once. Neighbouring stops overlap, so a word
            // known from an earlier stop is expected and just not added again.
            for (const auto& [height, word] : seen) EXPECT_TRUE(different.insert(word).second) << word << " is seen twice.";
            for (const auto& [height, word] : seen)
                if (std::ranges::count(words, word) == 0) words.push_back(word);
        }
        return words;
    }

    // Heals the network, lets go of what was held back and then closes one thing in each step,
    // until no chat is seen, no control is left and input is enabled. After 60 steps it gives up
    // with a failure.
    void LeaveAll() {
        network->failures = network->delays = network->lost = 0;
        network->Release();
        for (int step = 0; step < 60; ++step) {
            Wait(1);
            // Noted before the tap below closes the message.
            isTold |= play->Shows(Lost);
            const auto* small = Global::sceneController().FindSceneBase<FriendChatSceneScript>(SCENES::FriendChat);
            // A chat that stays loaded is still found after it was closed, so being there is not
            // enough and it must also be open or active.
            const bool isSeen = (Screen() && Screen()->IsOpen()) ||
                                (small && small->GetElement(UIElement::FriendChat::Canvas_uiFriendChat).GetSceneObject()->IsActive());
            if (!isSeen && FindControls().empty() && EventSystemController::Instance().Enabled()) return;
            if (TapText("Close") || TapText("Retry")) continue;
            PressKey(Key::Back);
        }
        ADD_FAILURE() << "The chat does not end." << Story();
    }

    void ExpectTheTruth(const std::string& room) {
        // The player may have been expelled during the story and could not read the room then.
        play->server.chat.AddMember(Me, room, "Room");
        Global::sceneController().UnloadScene(SCENES::Chat);  // that may have stayed
        Wait(1);
        ChatSceneScript::Open({.type = ChatType::GvGChat, .room = room}, SCENES::Blank, Owner::Nobody(), {});
        if (!play->Until([] { return Screen() && Screen()->IsOpen() && Screen()->ready(); })) {
            ADD_FAILURE() << "The chat does not open." << Story();
            return;
        }
        Wait(3);
        play->Tap(UIElement::Chat::Tog_TabSet_ToggleTab01);
        play->Frames(3);
        // A newly opened chat shows the newest 100 messages. The ten that come while it is open
        // are added to them, so up to 110 are expected afterwards and none may have been pushed
        // out.
        constexpr int Held = 100, News = 10;
        EXPECT_EQ(ReadScreen(), ReadNewest(room, Held)) << Story();
        network->failures = 0.5f;
        for (int i = 0; i < News; ++i) Say(room, 1, NextWord()), Wait(random.RangeF(0, 1));
        // Calls fail at half the rate only while the news comes in. Then the chat gets three
        // seconds on a good network to catch up before it is compared.
        network->failures = 0;
        Wait(3);
        EXPECT_EQ(ReadScreen(), ReadNewest(room, Held + News)) << Story();
        LeaveAll();
    }

    MtRandom lostAnswers{0};
    Way way = Way::Visits;
    int words = 0;
    bool isTold = false;  // that something has not arrived
    // What the field has let go of and not given back.
    Texts sent;
};

TEST_F(RestlessTalker, SeesWhatWasSaid) {
    ForSeeds(3, 60, [this](uint32_t seed) {
        Begin(seed);
        for (int actions = Draw(20, 120); actions > 0 && !HasFailure(); --actions) {
            if (Draw(0, 1)) SomebodyActs();
            else Act();
            Wait(random.RangeF(0, 0.6f));
            isTold |= play->Shows(Lost);  // before the player closes it
        }
        if (!HasFailure()) LeaveAll();
        std::string said;
        for (const std::string& room : Rooms) {
            if (!HasFailure()) ExpectTheTruth(room);
            // Both rooms go into one text, because sent does not remember where a word was
            // written.
            for (const Message& message : ReadRoom(room)) said += message.text + "\n";
        }
        for (const std::string& word : sent) {
            const size_t first = said.find(word);
            // A missing word is forgiven if the player was told at some time that the chat is not
            // available. A word that arrived twice is never forgiven.
            if (first == said.npos) EXPECT_TRUE(isTold) << word << " is lost." << Story();
            else EXPECT_EQ(said.find(word, first + 1), said.npos) << word << " was sent twice." << Story();
        }
        Close();
    });
}

}  // namespace
}  // namespace Orvane
