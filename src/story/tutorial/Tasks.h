// What the tasks of the tutorial do. `TutorialTask.cpp` lists them by their commands.
#pragma once

#include "core/Steps.h"
#include "engine/Std.h"

namespace Orvane::Tutorial {

class TaskBase;

// Screens, stories and dialogs.
Steps ChangeScene(TaskBase* task);
Steps ChangeToCharacterCustomize(TaskBase* task);
Steps WaitLoadScene(TaskBase* task);
Steps WaitLoadQuestFromBattle(TaskBase* task);
Steps WaitFinishedTransition(TaskBase* task);
Steps LoadSceneGroup(TaskBase* task);
Steps PlayScenario(TaskBase* task);
Steps PlayTutorialDialog(TaskBase* task);
Steps PlayTutorialQuestion(TaskBase* task);
Steps PlayChapterTitle(TaskBase* task);
Steps PlayGameTitle(TaskBase* task);
Steps PlayPrologue(TaskBase* task);
Steps PlayFinalTimeLine(TaskBase* task);
Steps SelectCharacter(TaskBase* task);

// The account, and what the server is told.
Steps CreateUser(TaskBase* task);
Steps LogIn(TaskBase* task);
Steps Download(TaskBase* task);
Steps SendProgress(TaskBase* task);
Steps SendAntProgress(TaskBase* task);
Steps SendZenbelProgress(TaskBase* task);
Steps ClearPrologue(TaskBase* task);
Steps DrawFirstGacha(TaskBase* task);
Steps ShowTutorialGachaResult(TaskBase* task);

// Battles, and whether the tutorial can go on.
Steps StartBattle(TaskBase* task);
Steps StartBattleEpTwo(TaskBase* task);
void ChangeFactors(TaskBase& task);
void LockSideChange(TaskBase& task);
void TurnAutoModeOff(TaskBase& task);
Steps BranchByBattleResult(TaskBase* task);
void BranchByRaidHeld(TaskBase& task);
Steps BranchByInvalidParty(TaskBase* task);

}  // namespace Orvane::Tutorial
