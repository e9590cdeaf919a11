/*
 * Remembers for what each scene was opened, and forgets it once the scene is neither the next one
 * nor one that a way back leads to.
 */
#include "data/Visit.h"

#include "core/Global.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/LocalData.h"

namespace Orvane {

void Visits::GoTo(uint32_t sceneId, std::any what) {
    if (!Global::transitionController().CanChangeTo(sceneId)) return;
    // A scene has at most one visit, and appending the new one makes it the latest.
    End(sceneId);
    open.emplace_back(sceneId, std::move(what));
    Global::localData().SetSceneBackTarget(sceneId, Global::sceneController().currentSceneId);
    Global::transitionController().ChangeScene(sceneId);
}

void Visits::End(uint32_t sceneId) {
    std::erase_if(open, [=](const auto& visit) { return visit.first == sceneId; });
}

void Visits::EndWhatIsLeft(uint32_t nextSceneId) {
    std::erase_if(open, [=](const auto& visit) { return visit.first != nextSceneId && !Global::localData().IsSetSceneBackTarget(visit.first); });
}

}  // namespace Orvane
