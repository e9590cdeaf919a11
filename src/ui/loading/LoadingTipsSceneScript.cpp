/*
 * Works out how far a change of the screen has come and shows it on a gauge beside a random tip.
 * OnUpdate reads the counters of the scene controller and the download manager each frame and
 * keeps the highest value so far.
 */
#include "ui/loading/LoadingTipsSceneScript.h"

#include "assets/DownloadManager.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/TipsContainer.h"
#include "scenes/LoadingTips.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

// Unloading and loading count alike: 1 of 2 unloaded and 1 of 3 loaded make 2 / 5, so 40.
float Loading::Utility::GetSceneProgressByPercent() {
    const SceneController& scenes = Global::sceneController();
    const int total = scenes.unLoadMaxCount + scenes.loadMaxCount;
    return total == 0 ? 100 : Clamp01(float(scenes.unLoadedNowCount + scenes.loadedNowCount) / float(total)) * 100;
}

// A downloaded file weighs as much as a scene: 90 of 100 files and 0 of 5 scenes give 90 / 105,
// about 0.86.
float Loading::Utility::GetLoadingTipsProgress() {
    const DownloadManager& downloads = Global::downloadManager();
    const SceneController& scenes = Global::sceneController();
    const int total = downloads.downloadMaxCount + scenes.unLoadMaxCount + scenes.loadMaxCount;
    const int done = downloads.downloadedNowCount + scenes.unLoadedNowCount + scenes.loadedNowCount;
    return total == 0 ? 0 : Clamp01(float(done) / float(total));
}

using namespace UIElement::LoadingTips;

SCENE_SCRIPT(LoadingTipsSceneScript);

void LoadingTipsSceneScript::OnInitialize() {
    GetElement(AnimGrp_uicomBgSet08).PlayAnimation("In");
    GetElement(Img_Gage01G1_Gagemask).SetGauge(0);
    const auto& tips = Global::transitionController().tipsContainer;
    if (!tips) return;  // no change of the screen has asked for it
    const Tips tip = tips->GetTipsAtRandom();
    GetElement(TxtLabel_BgTop_TextHeadline).SetDownloadMessageId(tip.titleId());
    GetElement(Txt_uiDialogTips_TextContent).SetDownloadMessageId(tip.textId());
}

void LoadingTipsSceneScript::OnUpdate() {
    const bool isChanging = Global::sceneController().isChangeSceneRunning;
    // A change that is not running counts as finished only if it was seen running before;
    // otherwise the gauge would be full before the start. The maximum hides the drop when the
    // totals grow, as from 5 / 10 to 5 / 20.
    progress = std::max(progress, hasSeenChange && !isChanging ? 1 : Loading::Utility::GetLoadingTipsProgress());
    hasSeenChange |= isChanging;
    GetElement(Img_Gage01G1_Gagemask).SetGauge(progress);
    GetElement(Img_Gage01G1_Loadingplumble).SetActive(!Global::transitionController().IsActiveConnecting());
}

}  // namespace Orvane
