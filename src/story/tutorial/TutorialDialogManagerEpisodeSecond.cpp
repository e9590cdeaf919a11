/*
 * Runs a tutorial phase for a screen and hands the player's last dialog answer to the caller. The
 * phase either follows the tutorial that is running or is started afresh, and both ways end in the
 * same `finish`.
 */
#include "story/tutorial/TutorialDialogManagerEpisodeSecond.h"

#include "core/Global.h"
#include "core/Owned.h"
#include "core/Singleton.h"
#include "data/LocalData.h"
#include "data/TutorialSystemManager.h"
#include "story/tutorial/TutorialSceneScript.h"
#include "story/tutorial/TutorialTask.h"
#include "tables/Tutorial.h"

namespace Orvane::TutorialDialogManagerEpisodeSecond {

void OpenFirstScreenPhase(uint32_t phaseId, Owner owner, std::function<void(bool)> onFinished) {
    auto& tutorial = Singleton<TutorialSystemManager>::Instance();
    const Data::LocalData& player = Global::localData();
    if (player.IsTutorialFinished(TUTORIALPHASEID::Ep2_FirstScreenSkipPhaseId) || player.IsTutorialFinished(phaseId) ||
        !tutorial.taskManager().HasTasks(phaseId))
        return onFinished(false);
    // Otherwise a yes from an earlier dialog could be read as the answer to this phase.
    if (auto* scene = Tutorial::TutorialSceneScript::Find()) scene->ResetLastDialogEventType();
    // The flag is shared by all copies of the lambda. If the phase ends while it starts, the
    // registered copy reports and the direct call below does nothing.
    auto finish = [waits = std::make_shared<bool>(true), onFinished = std::move(onFinished)] {
        if (!std::exchange(*waits, false)) return;
        const auto* scene = Tutorial::TutorialSceneScript::Find();
        onFinished(scene && scene->GetLastDialogEventType() == Tutorial::TutorialDialog::EventType::Yes);
    };
    if (tutorial.IsRunningTutorial()) {
        tutorial.TutorialPhaseFinish(phaseId);  // it comes next, unless something else has begun there
        if (tutorial.nowPhaseId == phaseId) tutorial.AddFinishedCallback(owner, finish, phaseId);
        else finish();
        return;
    }
    tutorial.AddFinishedCallback(owner, finish, phaseId);  // it may end while it starts
    if (!tutorial.StartFirstScreenPhase(phaseId) || !tutorial.IsRunningTutorial()) finish();
}

}  // namespace Orvane::TutorialDialogManagerEpisodeSecond
