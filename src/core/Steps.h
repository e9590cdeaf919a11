// Long flows as coroutines, advanced once a frame.
//
//     Steps GameStart::Run() {
//         auto preLogin = PreLogin();
//         co_yield preLogin;                                        // waits for that flow
//         while (!Accessor::IsLoadComplete()) co_yield nextFrame;   // waits a frame
//         Word closed;
//         ShowNews(this, closed);
//         co_yield closed;                                          // waits until it has been said
//     }
//
// A flow that another waits for must have a name (g++ 12 destroys the arguments of an unnamed one
// twice). Write them as functions that take their arguments by value, never as lambdas with captures.
#pragma once

#include "engine/Std.h"

namespace Orvane {

struct NextFrame {};
inline constexpr NextFrame nextFrame;

// What a flow waits for from somebody else, who takes it for a callback.
class Word {
public:
    operator std::function<void()>() const {
        return [waiting = std::weak_ptr(said)] {
            if (auto word = waiting.lock()) *word = true;
        };
    }
    void Say() const { *said = true; }
    explicit operator bool() const { return *said; }

private:
    std::shared_ptr<bool> said = std::make_shared<bool>(false);
};

// A running flow. Copies mean the same flow; the last one to go frees it.
class Steps {
public:
    struct promise_type;

    Steps() = default;
    explicit operator bool() const { return frame != nullptr; }
    bool operator==(const Steps&) const = default;

    // Runs the next segment, or that of the innermost flow it waits for. False: it has ended.
    // What a segment throws ends its flow and goes on to the flow that waits for it, else to the caller.
    bool Advance() const;

private:
    explicit Steps(std::shared_ptr<promise_type> frame) : frame(std::move(frame)) {}
    bool Step() const;
    std::shared_ptr<promise_type> frame;
};

struct Steps::promise_type {
    struct Waiting {
        promise_type* flow;
        bool isOver = false;
        bool await_ready() const noexcept { return isOver; }
        void await_suspend(std::coroutine_handle<>) const noexcept {}
        void await_resume() const;
    };

    Steps get_return_object();
    std::suspend_always initial_suspend() const noexcept { return {}; }
    std::suspend_always final_suspend() const noexcept { return {}; }
    std::suspend_always yield_value(NextFrame) const noexcept { return {}; }
    Waiting yield_value(Steps& other) noexcept;
    Waiting yield_value(Word& word);
    void return_void() const noexcept {}
    void unhandled_exception() noexcept { error = std::current_exception(); }

    Steps nested;
    std::exception_ptr error;
};

// Advances its flows once for each `Update`. A limit of 1 makes it a strict queue.
class EnumeratorController {
public:
    static constexpr int NoLimit = -1;

    explicit EnumeratorController(int oneShotMaxCount = NoLimit) : oneShotMaxCount(oneShotMaxCount) {}

    // With `update`, the first segment runs at once, and a flow that ends in it is not kept.
    void Add(Steps target, bool update);
    void Insert(Steps target, bool update);  // in front
    void Remove(const Steps& target);
    void RemoveAt(int index);
    void Clear() { operations.clear(); }
    int Count() const { return int(operations.size()); }
    void Update();

private:
    std::vector<Steps> operations;
    int oneShotMaxCount;
};

}  // namespace Orvane
