/*
 * Waits are polled: a container's Update passes the frame's time to each Wait, whose condition
 * sees its own running total and whose finish is kept for good. The functions here build such
 * conditions over the clock, a given function, an actor or the camera. AddCallback turns the same
 * polling into a signal from outside, through a flag shared with the callback it hands out.
 */
#include "battle_view/direction/Waits.h"

#include "battle_view/actors/BattleActor.h"
#include "battle_view/camera/BattleCamera.h"
#include "battle_view/direction/BattleDirection.h"
#include "engine/Log.h"

namespace Orvane::Battle {

namespace {
constexpr float LongestPlay = 120;
}

bool Wait::Update(float deltaTime) {
    if (isFinished) return true;
    timeElapsed += deltaTime;
    isFinished = isReleased(timeElapsed);
    // The condition is asked first, so a wait released in the very frame its time runs out does
    // not count as timed out. A timeout of 0 switches this test off.
    if (!isFinished && timeoutDuration > 0 && timeElapsed >= timeoutDuration) {
        LogWarning("Nobody waits any longer: " + description);
        isFinished = isTimeOut = true;
    }
    return isFinished;
}

Wait DurationWait(float seconds) {
    return {"DurationWait", [seconds](float timeElapsed) { return timeElapsed >= seconds; }};
}

Wait FunctionReturnValueWait(std::function<bool()> function, bool expectedValue, std::string description) {
    return {std::move(description), [function = std::move(function), expectedValue](float) { return function() == expectedValue; }};
}

Wait ActorPlayWait(BattleActor* actor) {
    return {"ActorPlayWait", [actor = Ref(actor)](float) { return !actor || !actor->isPlaying(); }, LongestPlay};
}

Wait ActorInActionWait(BattleActor* actor) {
    return {"ActorInActionWait", [actor = Ref(actor)](float) { return !actor || !actor->isInAction(); }, LongestPlay};
}

Wait CameraWait() {
    return {"CameraWait",
            [](float) {
                const BattleDirection* direction = BattleDirection::Instance();
                return !direction || !direction->camera || !direction->camera->IsFunctionPlaying();
            },
            LongestPlay};
}

void WaitContainer::Add(Wait wait) {
    // An unfinished newcomer reopens a finished container, while a finished one changes nothing.
    isFinished &= wait.isFinished;
    waitList.push_back(std::move(wait));
}

// A callback that everybody has dropped can never be called: whoever was to call it has ended, too.
std::function<void()> WaitContainer::AddCallback(std::string description) {
    auto isCalledBack = std::make_shared<bool>(false);
    Add({std::move(description), [held = std::weak_ptr(isCalledBack)](float) {
             auto called = held.lock();
             return !called || *called;
         }});
    return [isCalledBack] { *isCalledBack = true; };
}

bool WaitContainer::Update(float deltaTime) {
    isFinished = true;
    // The size is read anew each round, as a condition may add a wait, which is then asked in this
    // same pass. The loop goes on past an unfinished wait so that the later ones' time runs too.
    for (size_t i = 0; i < waitList.size(); ++i)
        if (!waitList[i].Update(deltaTime)) isFinished = false;
    return isFinished;
}

void WaitContainer::Clear() {
    isFinished = false;
    waitList.clear();
}

std::string WaitContainer::CreateWaitString() const {
    std::string text;
    for (const Wait& wait : waitList) text += (wait.isFinished ? "FIN  " : "WAIT ") + wait.description + "\r\n";
    return text;
}

}  // namespace Orvane::Battle
