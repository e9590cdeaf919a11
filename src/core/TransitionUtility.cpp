/*
 * Wraps scene changes with what must happen first: the quest scene needs the common out-game part
 * loaded, and a change that would end in the current scene passes through the blank one. Both hand
 * the change to the shared transition controller. HasScene asks the world's source for a scene by
 * its name.
 */
#include "core/TransitionUtility.h"

#include "core/Global.h"
#include "core/SceneController.h"
#include "engine/Log.h"
#include "engine/World.h"
#include "tables/Accessor.h"
#include "tables/Scenes.h"

namespace Orvane::TransitionUtility {

void ChangeQuestScene(uint32_t transitionType, std::function<void()> onFinished, std::vector<uint32_t> additiveSceneIds) {
    SceneController& scenes = Global::sceneController();
    if (!scenes.IsLoadOutGameCommon()) scenes.LoadOutGameCommon();
    Pending("downloads only what the open quests need");
    Global::transitionController().ChangeScene(SCENES::Quest, std::move(onFinished), transitionType, std::move(additiveSceneIds));
}

void LeaveFor(uint32_t nextSceneId, std::function<void()> change) {
    // Any other target needs no detour, so the change runs at once, before this returns.
    if (nextSceneId != Global::sceneController().currentSceneId) return change();
    Global::transitionController().ChangeScene(SCENES::Blank, std::move(change), TransitionController::FadeOutAtStart);
}

bool HasScene(uint32_t sceneId) {
    const auto& source = Singleton<World>::Instance().source;
    // With no lookup set in the source, the answer is false for any scene.
    return source.has && source.has(std::string(SceneController::GetSceneNameBySceneId(sceneId)));
}

}  // namespace Orvane::TransitionUtility
