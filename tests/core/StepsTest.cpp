/*
 * Checks in which frame each part of a Steps coroutine runs under EnumeratorController. Small
 * flows append marks to a string, and Play writes a bar after each Update, so one expected string
 * shows both order and timing. The flows keep raw pointers to that string, so it must stay in
 * place for as long as they run.
 */
#include "core/Steps.h"
#include "engine/Log.h"

using namespace Orvane;

namespace {

// Yields between segments but not after the last, so a flow of n segments ends within its nth
// resumption.
Steps Speak(std::string* said, std::string name, int segments) {
    for (int i = 1; i <= segments; ++i) {
        *said += name + std::to_string(i) + " ";
        if (i < segments) co_yield nextFrame;
    }
}

Steps SpeakWithNested(std::string* said, std::string name, std::string nestedName, int nestedSegments) {
    *said += name + "1 ";
    co_yield nextFrame;
    *said += name + "2 ";
    auto nested = Speak(said, nestedName, nestedSegments);
    // The nested flow is a local of this coroutine's frame, so it outlasts the wait.
    co_yield nested;
    *said += name + "3 ";
}

Steps SpeakWhenTold(std::string* said, Word word) {
    *said += "waits ";
    co_yield word;
    *said += "hears ";
    // The same word is awaited twice, to show whether it stays told after the first wait.
    co_yield word;
    *said += "knows ";
}

Steps Throw() {
    co_yield nextFrame;
    throw std::runtime_error("lost");
}

Steps Catch(std::string* said) {
    auto nested = Throw();
    try {
        co_yield nested;
    } catch (const std::runtime_error& error) {
        *said += error.what();
    }
}

// kept is taken by value and so lives in the coroutine's frame. Reading it after Clear works only
// if the running flow's frame has not been destroyed yet.
Steps ClearRunner(EnumeratorController* runner, std::shared_ptr<std::string> kept, std::string* said) {
    runner->Clear();
    *said += *kept;
    // With nothing to yield, this keyword alone makes the function a coroutine.
    co_return;
}

Steps SpeakAndAdd(std::string* said, EnumeratorController* runner) {
    *said += "B1 ";
    runner->Add(Speak(said, "C", 1), false);
    co_yield nextFrame;
    *said += "B2 ";
}

struct Play {
    explicit Play(int limit = EnumeratorController::NoLimit) : runner(limit) {}
    std::string Frames(int count) {
        for (int i = 0; i < count; ++i) {
            runner.Update();
            said += "| ";
        }
        // Hands over the text and leaves said empty, so the next call reports new frames only.
        return std::exchange(said, {});
    }
    EnumeratorController runner;
    std::string said;
};

}  // namespace

TEST(Steps, ALimitOfOneMakesAQueue) {
    Play play(1);
    play.runner.Add(SpeakWithNested(&play.said, "A", "n", 2), false);
    play.runner.Add(Speak(&play.said, "B", 2), false);
    // B starts only in the frame after A's end. Within A, n1 shares a frame with A2, and A3
    // follows n2 at once.
    EXPECT_EQ(play.Frames(5), "A1 | A2 n1 | n2 A3 | B1 | B2 | ");
    EXPECT_EQ(play.runner.Count(), 0);
}

TEST(Steps, ANestedFlowThatEndsAtOnceCostsAFrame) {
    Play play;
    play.runner.Add(SpeakWithNested(&play.said, "A", "n", 1), false);
    EXPECT_EQ(play.Frames(3), "A1 | A2 n1 | A3 | ");
}

TEST(Steps, WithoutLimitTheNextFlowStartsInTheFrameOfAnEndedOne) {
    Play play;
    play.runner.Add(Speak(&play.said, "A", 1), false);
    play.runner.Add(Speak(&play.said, "B", 2), false);
    play.runner.Add(Speak(&play.said, "C", 1), true);  // ends in its first segment
    EXPECT_EQ(play.runner.Count(), 2);
    // C1 comes first because Add with true runs the first segment before any Update.
    EXPECT_EQ(play.Frames(2), "C1 A1 B1 | B2 | ");
}

TEST(Steps, WithoutLimitAFlowThatIsAddedMeanwhileRunsInTheSameFrame) {
    Play play;
    play.runner.Add(Speak(&play.said, "A", 1), false);
    play.runner.Add(SpeakAndAdd(&play.said, &play.runner), false);
    EXPECT_EQ(play.Frames(2), "A1 B1 C1 | B2 | ");
}

TEST(Steps, AnErrorEndsItsFlowAloneOrReachesTheOneThatWaits) {
    Play play;
    play.runner.Add(Throw(), false);
    play.runner.Add(Catch(&play.said), false);
    // Drops earlier messages, so the comparison below sees this test's alone.
    TakeLog();
    EXPECT_EQ(play.Frames(3), "| lost| | ");
    // Only the flow that nobody waits for is logged; Catch handles the same error itself.
    EXPECT_EQ(TakeLog(), std::vector<std::string>{"A flow ended with an error: lost"});
    EXPECT_EQ(play.runner.Count(), 0);
}

TEST(Steps, WaitForAWord) {
    std::string said;
    EnumeratorController runner;
    Word word;
    // Must be made before word is moved into the flow, as it is the test's only way left to tell
    // it.
    const std::function<void()> tell = word;
    runner.Add(SpeakWhenTold(&said, std::exchange(word, {})), true);
    runner.Update();
    EXPECT_EQ(said, "waits ");
    tell();
    runner.Update();
    // One call satisfies both waits, so the flow runs to its end in a single Update.
    EXPECT_EQ(said, "waits hears knows ");
    tell();  // once more, when nobody waits
}

TEST(Steps, AFlowMayClearItsOwnRunner) {
    Play play;
    play.runner.Add(ClearRunner(&play.runner, std::make_shared<std::string>("alive "), &play.said), false);
    play.runner.Add(Speak(&play.said, "B", 1), false);
    // B is cleared before its first segment and never speaks.
    EXPECT_EQ(play.Frames(2), "alive | | ");
}
