// What holds a step of a staging or the battle's start: each is asked once a frame, and none blocks.
//
//     waits.Add(DurationWait(0.25f));
//     hud.PlayTitle(title, waits.AddCallback("UI.Prog.Play"));
//     if (waits.Update(deltaTime)) NextStep();
#pragma once

#include "engine/Object.h"

namespace Orvane::Battle {

class BattleActor;

class Wait {
public:
    using Condition = std::function<bool(float timeElapsed)>;
    // Released by its condition, or after `timeoutDuration` seconds; 0: never by itself.
    Wait(std::string description, Condition isReleased, float timeoutDuration = 0)
        : description(std::move(description)), timeoutDuration(timeoutDuration), isReleased(std::move(isReleased)) {}

    std::string description;  // for whoever looks for what holds a battle
    float timeoutDuration;
    float timeElapsed = 0;
    bool isFinished = false;
    bool isTimeOut = false;

    bool Update(float deltaTime);

private:
    Condition isReleased;
};

Wait DurationWait(float seconds);
Wait FunctionReturnValueWait(std::function<bool()> function, bool expectedValue, std::string description = "FunctionReturnValueWait");
inline Wait LoadWait(std::function<bool()> isLoaded, std::string description) {
    return FunctionReturnValueWait(std::move(isLoaded), true, std::move(description));
}
// These three end by themselves after two minutes. Who is gone holds nobody.
Wait ActorPlayWait(BattleActor* actor);
Wait ActorInActionWait(BattleActor* actor);
Wait CameraWait();

class WaitContainer {
public:
    bool isFinished = false;  // as of the last update; an empty one is unfinished until then

    void Add(Wait wait);
    // A wait that ends when the answered callback is called, which may come late, often or never.
    std::function<void()> AddCallback(std::string description);
    bool Update(float deltaTime);
    void Clear();
    std::string CreateWaitString() const;

private:
    std::deque<Wait> waitList;  // a condition may add another
};

}  // namespace Orvane::Battle
