#include "core/Steps.h"

#include "engine/Log.h"

namespace Orvane {
namespace {

using Frame = std::coroutine_handle<Steps::promise_type>;

// Ends a flow that throws, and it alone.
bool AdvanceGuarded(const Steps& flow) {
    try {
        return flow.Advance();
    } catch (const std::exception& error) {
        LogError(std::string("A flow ended with an error: ") + error.what());
    }
    return false;
}

Steps WaitFor(Word word) {
    while (!word) co_yield nextFrame;
}

}  // namespace

Steps Steps::promise_type::get_return_object() {
    return Steps(std::shared_ptr<promise_type>(this, [](promise_type* frame) { Frame::from_promise(*frame).destroy(); }));
}

Steps::promise_type::Waiting Steps::promise_type::yield_value(Steps& other) noexcept {
    nested = other;
    return {this};
}

Steps::promise_type::Waiting Steps::promise_type::yield_value(Word& word) {
    if (word) return {this, true};
    nested = WaitFor(word);
    return {this};
}

void Steps::promise_type::Waiting::await_resume() const {
    Steps ended = std::exchange(flow->nested, {});
    if (ended && ended.frame->error) std::rethrow_exception(ended.frame->error);
}

bool Steps::Step() const {
    Frame handle = Frame::from_promise(*frame);
    if (handle.done()) return false;
    handle.resume();
    return !handle.done();
}

// The innermost running flow takes a step; a flow whose nested one ends goes on in the same call. A
// nested flow starts in the call that hands it over.
bool Steps::Advance() const {
    Steps held = *this;  // the segment may drop every other hold
    if (!held) return false;
    auto advanceNested = [](const Steps& nested) {
        try {
            return nested && nested.Advance();
        } catch (...) {
            return false;  // the waiting flow gets the error when it goes on
        }
    };
    if (advanceNested(held.frame->nested)) return true;
    if (!held.Step()) {
        if (held.frame->error) std::rethrow_exception(held.frame->error);
        return false;
    }
    advanceNested(held.frame->nested);
    return true;
}

void EnumeratorController::Add(Steps target, bool update) {
    if (update && !AdvanceGuarded(target)) return;
    operations.push_back(std::move(target));
}

void EnumeratorController::Insert(Steps target, bool update) {
    if (update && !AdvanceGuarded(target)) return;
    operations.insert(operations.begin(), std::move(target));
}

void EnumeratorController::Remove(const Steps& target) {
    auto found = std::ranges::find(operations, target);
    if (found != operations.end()) operations.erase(found);
}

void EnumeratorController::RemoveAt(int index) {
    if (index >= 0 && index < Count()) operations.erase(operations.begin() + index);
}

void EnumeratorController::Update() {
    const int countAtStart = Count();
    int index = 0;
    for (int advances = 0; index < countAtStart && index < Count() && advances != oneShotMaxCount;) {
        Steps flow = operations[size_t(index)];
        if (AdvanceGuarded(flow)) {
            ++index;
            ++advances;
            continue;
        }
        Remove(flow);
        if (oneShotMaxCount != NoLimit) ++advances;
    }
}

}  // namespace Orvane
