/*
 * Prepares changes of the main scene before handing them to the transition controller: where
 * needed it asks whether the target can be reached and sets the filter for the bundles to
 * download. The way into battle has two steps, by the blank scene, with callbacks chained so that
 * one arrival starts the next change. For battle the filter is lifted again on arrival.
 */
#include "screens/boot/TransitionUtility.h"

#include "assets/BannerResourceManager.h"
#include "assets/DownloadManager.h"
#include "assets/ResourceCache.h"
#include "battle/BattleSave.h"
#include "battle_view/PreBattleDownloadFilter.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "screens/quest/QuestUtility.h"
#include "tables/Scenes.h"
#include "ui/atlas/SpriteAtlasManager.h"

namespace Orvane::TransitionUtility {
namespace {

// Edits the set of names in place, removing before adding, so a name that both steps concern ends
// up in it. Without saved battle data the names stay as they are.
void OnPreBattleDownloadFilter(OrderedSet<std::string>& bundleNames) {
    const BattleSave::Battle& save = Global::battleSaveData();
    if (!save.battleData) return;
    const PreBattleDownloadFilter filter(*save.battleData, save.partyData.get());
    filter.Remove(bundleNames);
    filter.Add(bundleNames);
}

}  // namespace

void ShowQuestResults() { Global::transitionController().ChangeScene(SCENES::QuestComplete, {}, TransitionController::FadeOutAtStart); }

void ChangeQuestScene(uint32_t transitionType, std::function<void()> onFinished, std::vector<uint32_t> additiveSceneIds) {
    // Refused without a word: onFinished is not called, and nothing has been changed yet.
    if (!Global::transitionController().CanChangeTo(SCENES::Quest)) return;
    SceneController& scenes = Global::sceneController();
    if (!scenes.IsLoadOutGameCommon()) scenes.LoadOutGameCommon();
    Global::downloadManager().SetDownloadFileFilter(QuestUtility::ApplyQuestDownloadFilter);
    Global::transitionController().ChangeScene(SCENES::Quest, std::move(onFinished), transitionType, std::move(additiveSceneIds));
}

void ChangeBattleScene(std::function<void()> onFinished, uint32_t transitionType, std::vector<uint32_t> additiveSceneIds) {
    // Where the battle cannot be entered the player goes home instead, and onFinished is dropped.
    if (!Global::transitionController().CanChangeTo(SCENES::Battle)) return Global::transitionController().ChangeScene(SCENES::HomeNavi);
    Global::spriteAtlasManager().Reset();
    Global::bannerResourceManager().Reset();
    Global::resourceCache().UnloadAll();
    Global::downloadManager().SetDownloadFileFilter(OnPreBattleDownloadFilter);
    // Runs once the battle scene is there. The filter has to hold until then, since it decides
    // what is fetched on the way.
    auto arrive = [onFinished = std::move(onFinished)] {
        Global::downloadManager().SetDownloadFileFilter({});
        Global::sceneController().UnloadOutGameCommon();
        if (onFinished) onFinished();
    };
    auto enter = [arrive = std::move(arrive), transitionType, additiveSceneIds = std::move(additiveSceneIds)] {
        Global::transitionController().ChangeScene(SCENES::Battle, arrive, transitionType, additiveSceneIds);
    };
    // Already on the blank scene, so the detour is spared.
    if (Global::sceneController().currentSceneId == SCENES::Blank) return enter();
    Global::transitionController().ChangeScene(SCENES::Blank, enter, TransitionController::FadeOutAtStart);
}

void LeaveFor(uint32_t nextSceneId, std::function<void()> change) {
    // Only a change to the scene already shown needs the detour: from quest to quest goes by the
    // blank scene, from home to quest runs change at once.
    if (nextSceneId != Global::sceneController().currentSceneId) return change();
    Global::transitionController().ChangeScene(SCENES::Blank, std::move(change), TransitionController::FadeOutAtStart);
}

}  // namespace Orvane::TransitionUtility
