// A friends' room after an evening of a thousand messages. The aims: it opens in less than 300 ms, and a frame of scrolling
// takes less than 0.5 ms.
#include <benchmark/benchmark.h>

#include "core/Global.h"
#include "core/SceneController.h"
#include "engine/ui/Controls.h"
#include "scenes/Chat.h"
#include "screens/chat/ChatSceneScript.h"
#include "tables/Scenes.h"
#include "tests/Play.h"

using namespace Orvane;

namespace {

// A signed-in player whose room on the sample server is filled before the chat is first opened.
struct Evening {
    const std::string room = "F100000001:100000002";
    Play play{{"Blank"}};

    Evening() {
        play.SignIn();
        // The messages below get 0 to 199 extra letters, starting over every 200, so that short
        // and long ones are mixed.
        play.server.chat.AddMember("100000001", room, "Friends");
        for (int i = 0; i < 1000; ++i)
            play.server.chat.AddMessage(
                room, R"({"userNo":"100000002","userName":"Ben","userIconID":"0","messageType":1,"message":"line )" + std::to_string(i) +
                          std::string(size_t(i % 200), 'x') + R"(","timestamp":"2026-01-05T10:00:00"})");
    }
    // Null while the chat is not open. It is looked up anew each time, as the screen does not
    // outlive its closing.
    static ChatSceneScript* Find() { return Global::sceneController().FindSceneBase<ChatSceneScript>(SCENES::Chat); }
    void Open() {
        ChatSceneScript::Open({.type = ChatType::FriendChat, .room = room}, SCENES::Blank, Owner::Nobody(), {});
        // Opening is over only when a last message is there, not as soon as the scene exists. The
        // null check has to come first.
        play.Until([] { return Find() && Find()->IsInitialized() && Find()->GetLastChatInfo(); });
    }
};

void ChatOpens(benchmark::State& state) {
    Evening evening;
    for (auto _ : state) {
        evening.Open();
        state.PauseTiming();
        // The way back is not timed. It waits until the screen is gone, so that the next Open
        // builds it again.
        evening.play.Wait(0.5f);
        evening.play.Back();
        evening.play.Until([] { return !Evening::Find(); });
        state.ResumeTiming();
    }
}
BENCHMARK(ChatOpens)->Unit(benchmark::kMillisecond)->Iterations(5);

void ChatScrolls(benchmark::State& state) {
    Evening evening;
    evening.Open();
    evening.play.Wait(0.5f);
    // Taken once, which holds because the chat stays open through the whole loop.
    auto* view = Evening::Find()->GetElement(UIElement::Chat::ScrRect_Log_ScrollView).GetComponent<ScrollRect>();
    float place = 0;
    for (auto _ : state) {
        // A hundredth of the log per frame, so it is crossed in about 100 frames and then begun
        // again from 0.
        place = place > 1 ? 0 : place + 0.01f;
        view->SetNormalizedPosition({0, place});
        evening.play.Frames(1);
    }
}
BENCHMARK(ChatScrolls)->Unit(benchmark::kMicrosecond);

}  // namespace
