#include "story/tutorial/TutorialDialogManagerEpisodeSecond.h"

#include "core/Global.h"
#include "core/Owned.h"
#include "core/Singleton.h"
#include "data/LocalData.h"
#include "data/TutorialSystemManager.h"
#include "story/tutorial/TutorialSceneScript.h"
#include "tables/Tutorial.h"

namespace Orvane::TutorialDialogManagerEpisodeSecond {

void OpenFirstScreenPhase(uint32_t phaseId, Owner owner, std::function<void(bool)> onFinished) {
    auto& tutorial = Singleton<TutorialSystemManager>::Instance();
    if (Global::localData().IsTutorialFinished(TUTORIALPHASEID::Ep2_FirstScreenSkipPhaseId)) return onFinished(false);
    if (auto* scene = Tutorial::TutorialSceneScript::Find()) scene->ResetLastDialogEventType();
    // A phase that explains nothing ends while it starts, and all callbacks with it.
    auto finish = [waits = std::make_shared<bool>(true), onFinished = std::move(onFinished)] {
        if (!std::exchange(*waits, false)) return;
        const auto* scene = Tutorial::TutorialSceneScript::Find();
        onFinished(scene && scene->GetLastDialogEventType() == Tutorial::TutorialDialog::EventType::Yes);
    };
    const bool isRunning = tutorial.IsRunningTutorial();
    tutorial.AddFinishedCallback(owner, finish, phaseId);
    if (isRunning) tutorial.TutorialPhaseFinish(phaseId);  // it comes next
    else if (!tutorial.StartFirstScreenPhase(phaseId) || !tutorial.IsRunningTutorial()) finish();
}

}  // namespace Orvane::TutorialDialogManagerEpisodeSecond
