/*
 * Exercises helpers that run code later or in steps, from promises and a state machine to task
 * queues and stop watches. The local state and task types write a letter or two for each call into
 * one string, so the tests compare the exact order of calls, including calls made from within
 * others. Time is stepped by hand or taken from a stopped clock, which makes the results
 * repeatable.
 */
#include "core/CountableAction.h"
#include "core/DelayAction.h"
#include "core/Promised.h"
#include "core/Singleton.h"
#include "core/StateMachine.h"
#include "core/StopWatchUtility.h"
#include "core/StreamingAssetsReader.h"
#include "core/TaskManager.h"
#include "engine/Clock.h"
#include "engine/World.h"

using namespace Orvane;

namespace {

enum class Id { None, A, B, C, Unknown };

struct Machine;
struct TestState : State<Id, TestState, Machine> {
    using State::State;
    void Enter(TestState* previous) override;
    void Exit(TestState* next) override;
    void Update(float deltaTime) override;
    char Name() const { return " ABC"[int(id)]; }
};

// For a state's id, onEnter and onUpdate name the state to change to from inside that very call.
// No state is made for Unknown, so changing to it leaves the machine at None.
struct Machine : StateMachine<Id, TestState, Machine> {
    std::string said;
    std::map<Id, Id> onEnter, onUpdate;
    std::shared_ptr<TestState> CreateState(Id id) override { return id != Id::Unknown ? std::make_shared<TestState>(*this, id) : nullptr; }
    std::string Said() { return std::exchange(said, {}); }
};

// A entered from B gives "A<B ", and A left for B gives "A>B "; a null neighbour shows as a dash.
std::string Call(char name, char call, TestState* other) { return {name, call, other ? other->Name() : '-', ' '}; }

void TestState::Enter(TestState* previous) {
    stateMachine.said += Call(Name(), '<', previous);
    if (auto next = stateMachine.onEnter.find(id); next != stateMachine.onEnter.end()) stateMachine.ChangeState(next->second);
    stateMachine.said += Name();  // still alive
}
void TestState::Exit(TestState* next) { stateMachine.said += Call(Name(), '>', next); }
void TestState::Update(float) {
    stateMachine.said += 'u';
    if (auto next = stateMachine.onUpdate.find(id); next != stateMachine.onUpdate.end()) stateMachine.ChangeState(next->second);
    stateMachine.said += Name();
}

struct Worker : Task<std::string> {
    Worker(std::string* said, char name, int steps, bool cancelable) : Task(said), name(name), steps(steps), cancelable(cancelable) {}
    bool isCancelable() const override { return cancelable; }
    void Initialize() override { *owner += {name, 'i'}; }
    // Notes the step, then tells whether it was the last: with steps at 2, the second call gives
    // true.
    bool Execute() override { return *owner += {name, 'x'}, --steps == 0; }
    void Finish() override { *owner += {name, '.'}; }
    char name;
    int steps;
    bool cancelable;
};

struct Workers : TaskManager<std::string> {
    std::string said;
    void FinishedAllTask() override { said += "all"; }
    void Add(char name, int steps, bool cancelable = false) { RegisterTask(std::make_shared<Worker>(&said, name, steps, cancelable)); }
    std::string Steps(int count) {
        for (int i = 0; i < count; ++i, said += ' ') Execute();
        return std::exchange(said, {});
    }
};

}  // namespace

TEST(Promises, AreKeptOnceWhateverHappens) {
    ManagerStore client;
    World& world = Singleton<World>::Instance();
    std::string said;
    auto ask = [&](Owner owner = Owner::Nobody()) {
        // The false at the end is the answer given when the promise is let go without having been
        // kept.
        return Promised(std::move(owner), [&](bool isBought) { said += isBought ? "yes " : "no "; }, false);
    };
    auto next = [&] {
        world.Frame(0);
        return std::exchange(said, {});
    };
    std::function<void(bool)> end = ask();
    end(true);
    end(true);
    end = ask();  // the first is over, the second in its place
    EXPECT_EQ(next(), "yes ");
    // Letting go does not call back on the spot: said stays empty until the next frame brings "no
    // ".
    end = nullptr;
    EXPECT_EQ(said, "") << "whoever lets go is not disturbed";
    EXPECT_EQ(next(), "no ");
    auto owner = std::make_shared<int>();
    end = ask(owner);
    owner = nullptr;
    // The assignment lets go of the promise whose owner has gone, and that one answers nobody.
    end = ask();
    EXPECT_EQ(next(), "");
    ForgetPromises();
    end = nullptr;
    EXPECT_EQ(next(), "") << "the game has started anew";
}

TEST(StateMachine, ChangesAtOnce) {
    Machine machine;
    machine.Update(1);
    EXPECT_EQ(machine.currentStateId(), Id::None);
    auto listener = std::make_shared<int>();
    machine.onChangeState.Add(listener, [&](Id id) { machine.said += "e" + std::to_string(int(id)) + " "; });

    machine.ChangeState(Id::A);
    EXPECT_EQ(machine.Said(), "A<- Ae1 ");
    machine.ChangeState(Id::A);
    EXPECT_EQ(machine.Said(), "A>A A<A Ae1 ");

    machine.onUpdate[Id::A] = Id::B;
    machine.Update(1);
    // The change happens inside Update: B is entered and told of before A's own Update writes its
    // last letter.
    EXPECT_EQ(machine.Said(), "uA>B B<A Be2 A");

    machine.ChangeState(Id::None);
    machine.Said();
    machine.onEnter[Id::B] = Id::C;
    machine.ChangeState(Id::B);  // passes through B, which nobody is told of
    // The inner change tells of C (3) first. The outer one then reports where the machine stands
    // by now, which is C again and not B.
    EXPECT_EQ(machine.Said(), " >B B<  B>C C<B Ce3 Be3 ");

    machine.ChangeState(Id::Unknown);
    EXPECT_EQ(machine.Said(), "C>- e0 ");
    listener.reset();
    machine.ChangeState(Id::A);
    EXPECT_EQ(machine.Said(), "A<- A");
}

TEST(CountableAction, RunsOnceWhenAllHaveCalled) {
    int runs = 0;
    std::vector<std::function<void()>> completions;
    auto start = [&](Owner owner) {
        CountableAction action(std::move(owner), [&runs] { ++runs; });
        // Lock keeps the action from running while completions are still being handed out. The
        // second Unlock must not stand in for the completion that is still open.
        action.Lock();
        completions = {action.Increment(), action.Increment()};
        completions[0]();
        action.Unlock();
        action.Unlock();
    };
    start(Owner::Nobody());
    EXPECT_EQ(runs, 0);
    completions[1]();
    completions[1]();
    EXPECT_EQ(runs, 1);

    auto owner = std::make_shared<int>();
    start(owner);
    owner.reset();
    completions[1]();
    EXPECT_EQ(runs, 1);
}

TEST(DelayAction, RunsOnceAfterItsDelay) {
    DelayActionContainer actions;
    std::string said;
    // The first action falls due at the third update, at 1.2; the second, added during that update
    // with no delay, runs in the fourth.
    actions.Add([&] { said += "a", actions.Add([&] { said += "b"; }, 0); }, 1);
    auto aborted = actions.Add([&] { said += "never"; }, 1);
    for (int i = 0; i < 5; ++i, said += '|') {
        actions.Update(0.4f);
        if (i == 1) aborted->Abort();
    }
    EXPECT_EQ(said, "||a|b||");
    EXPECT_TRUE(actions.IsEmpty());
}

TEST(TaskManager, RunsTasksOneAfterAnother) {
    Workers workers;
    workers.Add('A', 1);
    workers.Add('B', 2);
    // Finishing a task and initializing the next share one step. With nothing left, a further step
    // reports "all" again.
    EXPECT_EQ(workers.Steps(5), "Ai AxA.Bi Bx BxB.all all ");
    workers.Add('A', 9);
    workers.Add('C', 1, true);
    workers.Add('D', 1);
    workers.Steps(1);
    // Drops C, the one task that may be cancelled. A still runs its nine steps: eight times "Ax "
    // makes the 24 characters skipped below.
    workers.CancelTasks();
    workers.Stop();
    EXPECT_EQ(workers.Steps(1), " ");
    workers.Start();
    EXPECT_EQ(workers.Steps(10).substr(24), "AxA.Di DxD.all ");
    workers.Add('E', 1);
    workers.ResetTask();
    EXPECT_FALSE(workers.IsReamingTask());
}

TEST(StopWatchUtility, TellsOnceWhenALimitHasPassed) {
    ManagerStore client;
    Clock::StopAt(0);
    std::string said;
    auto say = [&](int64_t milliseconds) { said += std::to_string(milliseconds) + " "; };
    StopWatchUtility::Begin("a", say);
    StopWatchUtility::BeginForLimitOver("b", 100, say);
    // Updates come at 0, 60 and 120 ms: the third is past 100 and tells 120, and the one after the
    // loop, at 180, stays silent.
    for (int i = 0; i < 3; ++i, Clock::Advance(0.06)) StopWatchUtility::Update("b");
    StopWatchUtility::Update("b");
    // Restarts the time but keeps the callback given before, so the span from 180 to 240 tells 60.
    StopWatchUtility::Begin("a");
    Clock::Advance(0.06);
    StopWatchUtility::End("a");
    StopWatchUtility::End("a");
    EXPECT_EQ(said, "120 60 ");
    Clock::Run();
}

TEST(StreamingAssetsReader, ReadsWhatShips) {
    std::string text;
    auto read = [&](std::string bytes) { text += bytes.substr(0, 8); };
    // The absent name and the one that climbs out of the folder add nothing to the text.
    for (const char* name : {"settings.txt", "none", "../README.md"}) EXPECT_FALSE(StreamingAssetsReader::ReadBytes(name, read).Advance());
    EXPECT_EQ(text, "# Values");
}
