/*
 * Stopwatches live in one map of the current client. A start adds one or sets its clock back, and
 * an end takes it out and reports the time. A limit is noticed only when Update is called for its
 * key.
 */
#include "core/StopWatchUtility.h"

#include "core/Singleton.h"
#include "engine/Clock.h"

namespace Orvane::StopWatchUtility {

namespace {

struct StopWatch {
    Action finishAction;
    Action limitOverAction;
    int64_t limit = 0;  // 0: none
    bool isLimitCalled = false;
    double start = Clock::RealSeconds();

    int64_t Milliseconds() const { return std::llround((Clock::RealSeconds() - start) * 1000); }
};

struct StopWatches : Singleton<StopWatches> {
    std::unordered_map<std::string, StopWatch> running;
};

void Start(const std::string& key, StopWatch stopWatch) {
    // An existing entry keeps its actions and limit, since emplace leaves it alone; only its clock
    // and its limit flag begin anew.
    auto [place, isNew] = StopWatches::Instance().running.emplace(key, std::move(stopWatch));
    if (isNew) return;
    place->second.start = Clock::RealSeconds();
    place->second.isLimitCalled = false;
}

}  // namespace

void Begin(const std::string& key, Action finishAction) { Start(key, {.finishAction = std::move(finishAction), .limitOverAction = {}}); }

void BeginForLimitOver(const std::string& key, int64_t limit, Action limitOverAction) {
    Start(key, {.finishAction = {}, .limitOverAction = std::move(limitOverAction), .limit = limit});
}

void BeginForProgressTime(const std::string& key) { StopWatches::Instance().running.try_emplace(key); }

void Update(const std::string& key) {
    auto found = StopWatches::Instance().running.find(key);
    if (found == StopWatches::Instance().running.end()) return;
    StopWatch& stopWatch = found->second;
    // The limit itself is still within bounds: with 500, the action runs from 501 milliseconds on.
    if (stopWatch.isLimitCalled || stopWatch.limit == 0 || stopWatch.Milliseconds() <= stopWatch.limit) return;
    stopWatch.isLimitCalled = true;
    // A copy is called, so the action may end this very stopwatch.
    if (auto action = stopWatch.limitOverAction) action(stopWatch.Milliseconds());
}

void End(const std::string& key) {
    // Taken out first, so the action may begin the same key again; an unknown key does nothing.
    auto ended = StopWatches::Instance().running.extract(key);
    if (ended && ended.mapped().finishAction) ended.mapped().finishAction(ended.mapped().Milliseconds());
}

}  // namespace Orvane::StopWatchUtility
