/*
 * Runs small state graphs written as text and checks where they end up and what their actions have
 * said. Play reads the text with the two kinds of action below and starts a player on it, which
 * the tests then drive by time and events. The actions write into their owner's list, and Said
 * joins and empties it, so a test sees just what has come since it last asked.
 */
#include "engine/StateGraph.h"

#include "engine/Log.h"

namespace Orvane {
namespace {

struct Somebody : Object {
    std::vector<std::string> said;
};

struct Say : StateAction {
    explicit Say(const ActionWords& words) : text(words.Text()), event(words.Text("tells")) {}
    void OnEnter() override {
        static_cast<Somebody&>(player->owner).said.push_back(text);
        // The change this event causes is over before SendEvent returns, so OnExit may have run by
        // the time Finish is called.
        if (!event.empty()) player->SendEvent(event);
        Finish();
    }
    void OnExit() override { static_cast<Somebody&>(player->owner).said.push_back("no more " + text); }
    const std::string text, event;
};

struct Rest : StateAction {
    explicit Rest(const ActionWords& words) : seconds(words.Number("for")) {}
    void OnUpdate(float deltaTime) override {
        if ((seconds -= deltaTime) <= 0) Finish();
    }
    float seconds;
};

constexpr StateActionKind kinds[]{{"Say", MakeStateAction<Say>}, {"Rest", MakeStateAction<Rest>}};

struct StateGraphs : testing::Test {
    Somebody somebody;
    // Declared after its owner, so it is destroyed while the owner still exists.
    std::unique_ptr<StateGraphPlayer> player;

    void Play(std::string_view text) {
        player = std::make_unique<StateGraphPlayer>(std::make_shared<StateGraph>(ReadStateGraph(text, kinds)), somebody);
        player->Start();
    }
    std::string Said() {
        std::string all;
        for (const std::string& one : std::exchange(somebody.said, {})) all += (all.empty() ? "" : ", ") + one;
        return all;
    }
};

TEST_F(StateGraphs, GoOnWhenAllActionsHaveEnded) {
    Play(R"(
Wait
  Rest for 0.5
  Rest for 0.2   // both at once
  then Talk
Talk
  Say hello
)");
    player->Update(0.3f);
    EXPECT_EQ("Wait", player->GetState()->name);
    // The first step left 0.2 of the 0.5 seconds; this one takes that to -0.1, and only now have
    // both ended.
    player->Update(0.3f);
    EXPECT_EQ("Talk", player->GetState()->name);
    EXPECT_EQ("hello", Said());
}

// Who is told something has done it when the teller goes on.
TEST_F(StateGraphs, ChangeBeforeTheEventReturnsAndLeaveOutWhatIsOvertaken) {
    Play(R"(
Stay
  on Hit, Kick: Cry
Cry
  Say ow, tells Hit
  Say never
  on Hit: Run
Run like Cry
  on Hit: Stay
)");
    EXPECT_FALSE(player->SendEvent("Praise"));
    EXPECT_TRUE(player->SendEvent("Kick"));
    // Kick enters Cry, whose Hit leads to Run, whose copied Say tells Hit again and leads to Stay.
    // Each "ow" is left before the next state begins, and "never" is not reached.
    EXPECT_EQ("ow, no more ow, ow, no more ow", Said());
    EXPECT_EQ("Stay", player->GetState()->name);
}

TEST_F(StateGraphs, GoingInCirclesStops) {
    Play("A\n  then B\nB\n  then A\n");
    EXPECT_FALSE(TakeLog().empty());
}

TEST(StateGraph, NamesTheDamagedLine) {
    for (const char* text : {"  Say lost", "A\n  Sing", "A\n  then B", "A\nA", "A like B", "A\n  Rest for ever", "A\n  Rest for 1, till 2",
                             "A\n  Rest long", "A\n  on X: B"})
        EXPECT_THROW(ReadStateGraph(text, kinds), std::runtime_error) << text;
}

}  // namespace
}  // namespace Orvane
