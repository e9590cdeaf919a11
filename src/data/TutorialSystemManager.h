// The tutorial: what it shows next, and what it keeps the player from.
#pragma once

#include "engine/Std.h"

namespace Orvane {

class TutorialSystemManager {
public:
    uint32_t nowPhaseId = 0;  // 0: none runs

    bool IsRunningTutorial() const { return nowPhaseId != 0; }

    void Startup();  // none runs; the list of tasks is read anew
    void StartGreaterPhase(uint32_t phaseId);  // or the later one that the player has reached
    void Reset();
    void StartPhase(uint32_t phaseId);
    void StartPhaseByQuestIdEpTwo(uint32_t questId);  // of quests that teach something
    bool EnabledBackEvent();
    void SetEnabledBackEvent(bool enabled);
    void OnBackEvent();
    void CancelTasks();  // those that can be
    // What it waits for, before it goes on.
    enum Trigger { WaveEnd = 2000, TurnBegin = 3000, BattleEnd = 22000 };
    bool IsTriggerType(Trigger trigger) const;
    void TutorialTriggerFinished(Trigger trigger);
};

}  // namespace Orvane
