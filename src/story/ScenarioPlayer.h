// Where everybody asks for a story. There is one request at a time; the story scene carries it out and, when the
// story has ended, the player leads on: into the battle, to the quest's results, or nowhere.
//
//     Global::scenarioPlayer().PlayOnCurrentScene(id, PlayTiming::Bonding, true, {.owner = this, .end = [this] { … }});
#pragma once

#include "engine/Object.h"

namespace Orvane {

enum class PlayTiming;
class ScenarioSceneScript;

// Without an owner of their own, they concern nobody in particular.
struct ScenarioCallbacks {
    Owner owner = Owner::Nobody();
    std::function<void()> begin{};  // whenever it begins to be seen, also after a pause
    std::function<void()> end{};
    std::function<void()> pause{};  // it has hidden itself, until `Resume`
    std::function<void()> skip{};   // before the end or the pause that the player has skipped to
};

class ScenarioPlayer {
public:
    // On a screen of its own. False: there is no such story, and nothing has changed.
    bool PlayWithChangeScene(uint32_t scenarioId, PlayTiming timing, bool viewTips = false, ScenarioCallbacks callbacks = {});
    // Over the present screen. Without `isAutoPlay` it gets ready and waits for `PlayRequest`.
    bool PlayOnCurrentScene(uint32_t scenarioId, PlayTiming timing, bool isAutoPlay = true, ScenarioCallbacks callbacks = {});
    void PlayRequest();
    void Resume();

    // For screens that play many stories: keeps the story scene loaded.
    void Load();
    void Unload();  // and forgets the request
    void Release() { request = {}; }

    bool isPlayable() const { return request.playableId != 0; }
    uint32_t playableId() const { return request.playableId; }
    bool isAllowPlay() const { return request.isAllowPlay; }
    PlayTiming timing() const { return request.timing; }
    ScenarioSceneScript* sceneScript() const;  // none while its scene is not loaded

    // What the story scene tells.
    void StartCall();
    void PausedPlaying(bool isSkipped);
    void ClosedCall(bool isSkipped);

private:
    struct Callback {
        Owner owner = Owner::Nobody();
        std::function<void()> action;
        bool operator()() const;  // false: nobody hears it
    };
    struct Request {
        uint32_t playableId = 0;
        bool isAllowPlay = false;
        PlayTiming timing{};
        Callback begin, end, pause, skip;
        uint32_t music = 0;  // what was heard before it began
    };
    bool Setup(uint32_t scenarioId, PlayTiming timing, bool isAutoPlay, ScenarioCallbacks callbacks);
    static void LeadOn(PlayTiming timing, bool isSkipped, bool isHeard);
    static void ReadQuest(bool isSkipped);

    Request request;
};

}  // namespace Orvane
