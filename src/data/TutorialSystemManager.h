// The tutorial: what it shows next, and what it keeps the player from.
//
// It runs in phases, which the table `Tutorial` writes down as lists of commands: change to that screen, play that
// story, explain this, wait until the player has touched that. Each command is a task, and one task follows another.
// It goes on once a frame for as long as its scene is there, which is always, once the game has started.
#pragma once

#include "engine/Object.h"

namespace Orvane {

namespace Tutorial {
class EventBase;
class TutorialTaskManager;
}  // namespace Tutorial

class TutorialSystemManager {
public:
    TutorialSystemManager();
    ~TutorialSystemManager();
    TutorialSystemManager(const TutorialSystemManager&) = delete;

    uint32_t nowPhaseId = 0;  // 0: none runs
    bool IsRunningTutorial() const;

    void Startup();  // none runs; the list of tasks is read anew
    void StartGreaterPhase(uint32_t phaseId);  // or the later one that the player has reached
    void StartPhase(uint32_t phaseId);         // its tasks follow those that still wait
    void RestartPhase(uint32_t phaseId);       // in place of them; 0: of nothing
    // What is explained once to each player. False: it was already, or something else runs.
    bool StartFirstScreenPhase(uint32_t phaseId);
    void StartPhaseByQuestId(uint32_t questId);
    void StartPhaseByQuestIdEpTwo(uint32_t questId);
    bool StartPhaseByAntTutorial(uint32_t step);
    bool StartPhaseByZenbelTutorial(uint32_t step);

    void CancelTasks();  // those that can be: what tells the server of a phase's end stays
    void Reset();        // abandons all; the first tutorial goes on from its last saved phase when the game starts anew
    void FinishedAllTask();
    void TutorialPhaseFinish(uint32_t nextPhaseId);  // 0: none
    // Told once, when the phase ends; 0: the one that runs.
    void AddFinishedCallback(Owner owner, std::function<void()> callback, uint32_t phaseId = 0);
    void AddFinishedCallbackOnCurrentScene(Owner owner, std::function<void()> callback, uint32_t sceneId, uint32_t phaseId = 0);

    // What it may wait for. Those below tell it.
    enum Trigger : uint32_t {
        WaveEnd = 2000,
        TurnBegin = 3000,
        BattleEnd = 22000,
        LevelUpPlayed = 35000,
        SymbolGrown = 39000,
        QuestMapEntered = 46000,
        SystemReleaseRead = 47000,
        QuestStarted = 48000,
        TutorialPartyFormed = 76000,
        GachaAnswered = 77000,
        ZenbelFoodClosed = 85000,
        ZenbelSelectionBegun = 86000,
        ZenbelSelected = 87000,
        HeroChosen = 88000,
    };
    void TutorialTriggerFinished(uint32_t trigger);
    bool IsTriggerType(uint32_t trigger) const;
    void SetupTrigger(int32_t triggerId);  // a row of `TutorialTrigger`
    bool IsFinishedTrigger() const { return !eventTrigger; }
    void AddObserver(std::function<bool()> isInterrupted) { observers.push_back(std::move(isInterrupted)); }  // until the phase ends

    // The back key asks whether the player wants to end the game. What lies over the tutorial with a back key of its own
    // takes it for as long as it is open.
    bool EnabledBackEvent();
    void SetEnabledBackEvent(bool enabled) { takesBackKey = enabled; }
    void OnBackEvent();
    void CloseCommonDialogByTutorial();

    void RequestAntTutorialProgress(uint32_t step, Owner owner, std::function<void()> onFinished);

    enum class UserType { Episode1, Episode1EndTutorial, New };
    static UserType GetUserType();

    // The story that a task plays. One that has hidden itself goes on with a later task.
    enum class Story { None, Plays, IsHidden, Ended } story = Story::None;
    uint32_t skipScenarioId = 0;  // the first that may be skipped in a phase, which the server wants to know of
    bool isSkip = false;
    void SetSkipScenario(uint32_t scenarioId, bool isSkipped);
    Tutorial::TutorialTaskManager& taskManager() const { return *tasks; }

    void Update();

private:
    void UpdateTaskInternal();
    void FinishTrigger();

    std::unique_ptr<Tutorial::TutorialTaskManager> tasks;
    std::shared_ptr<Tutorial::EventBase> eventTrigger;
    std::vector<std::function<bool()>> observers;
    std::map<uint32_t, std::vector<std::function<void()>>> finishedCallbacks;
    bool takesBackKey = false;
    enum class QuitDialog { Open, Closing, Closed } quitDialog = QuitDialog::Closed;
};

}  // namespace Orvane
