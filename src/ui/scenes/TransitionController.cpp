/*
 * Leads from one scene to another over many frames: fade out, atlas release, tips and download,
 * scene swap, music and fade in, with hooks called on the leaving and the entering screen. Start
 * hands Run to the runner, and Run steps Change for as long as its number equals lastChange, so a
 * newer request or Cancel stops an older one between two steps. What an overtaken change leaves
 * undone stays in downloadType, fadesInAtEnd and isShowTips for the next. Changes wait until
 * WaitForBasicUI has set up the fade. LateUpdate picks the one screen block to show.
 */
#include "core/TransitionController.h"

#include "assets/AssetBundleManager.h"
#include "assets/DownloadManager.h"
#include "assets/ResourceSystem.h"
#include "assets/sound/ExternalSound.h"
#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/MsgId.h"
#include "core/SceneBase.h"
#include "core/SceneController.h"
#include "data/DataUtility.h"
#include "data/LocalData.h"
#include "data/TipsContainer.h"
#include "engine/Guard.h"
#include "net/GlobalData.h"
#include "tables/Accessor.h"
#include "tables/Scenes.h"
#include "tables/System.h"
#include "ui/atlas/SpriteAtlasManager.h"
#include "ui/background/UIBackGroundManager.h"
#include "ui/basic/BasicUISceneScript.h"
#include "ui/basic/FadeController.h"
#include "ui/basic/ScreenBlockController.h"

namespace Orvane {
namespace {

constexpr const char* OwnKey = "TransitionController";
constexpr const char* SystemKey = "SystemLoading";

// Null while currentSceneId is 0, and callers have to expect that.
SceneBase* GetMainScript() {
    SceneController& scenes = Global::sceneController();
    return scenes.currentSceneId ? scenes.FindSceneBase(scenes.currentSceneId) : nullptr;
}

void ReleaseAtlases(uint32_t sceneId, int when) {
    for (std::string_view name : Accessor::SpriteAtlasReleaseSettings.GetSpriteAtlasNameArray(sceneId, when))
        Global::spriteAtlasManager().Release(std::string(name), true);
}

// Joins the kinds of the scene's rows whose executeType holds all the bits asked for. Two matching
// rows with downloadType 1 and 4 give 5; no matching row gives 0.
uint32_t GetDownloadType(uint32_t sceneId, uint8_t executeType) {
    uint32_t type = 0;
    for (const DOWNLOADSETTINGS& row : Accessor::DownloadSettings)
        if (row.sceneId == sceneId && (row.executeType & executeType) == executeType) type |= row.downloadType;
    return type;
}

}  // namespace

TransitionController::TransitionController() : fadeController(std::make_unique<FadeController>()) {}
TransitionController::~TransitionController() = default;

void TransitionController::Initialize() { runner.Add(WaitForBasicUI(), true); }

// The basic UI is looked up anew on each pass instead of being held across a yield, and a missing
// fade object just means another try next frame. isInitialized comes last, because Change, FadeIn
// and FadeOut take it as the sign that the fade can be used.
Steps TransitionController::WaitForBasicUI() {
    if (isInitialized) co_return;
    while (!BasicUISceneScript::Instance() || !BasicUISceneScript::Instance()->IsInitialized()) co_yield nextFrame;
    while (!fadeController->isInitialized()) {
        BasicUISceneScript& basic = *BasicUISceneScript::Instance();
        if (auto fade = basic.GetFadeObject()) fadeController->Initialize(basic.GetParentObject(), fade);
        co_yield nextFrame;
    }
    tipsContainer = std::make_unique<TipsContainer>();
    fadeController->Deactive();
    isInitialized = true;
}

void TransitionController::ChangeScene(uint32_t nextSceneId, Callback onFinished, uint32_t transitionType,
                                       std::vector<uint32_t> additiveSceneIds) {
    if (!CanChangeTo(nextSceneId)) return;
    Global::localData().ResetSceneBackTarget(Global::sceneController().currentSceneId, nextSceneId);
    Start({nextSceneId, std::move(onFinished), std::move(additiveSceneIds), transitionType, false});
}

void TransitionController::ChangeSceneForBackToCurrent(uint32_t nextSceneId, Callback onFinished, uint32_t transitionType,
                                                       std::vector<uint32_t> additiveSceneIds) {
    // Checked before the back target is written, so a refused scene leaves that target as it was.
    // ChangeScene then checks the same id again.
    if (!CanChangeTo(nextSceneId)) return;
    Global::localData().SetSceneBackTarget(nextSceneId, Global::sceneController().currentSceneId);
    ChangeScene(nextSceneId, std::move(onFinished), transitionType, std::move(additiveSceneIds));
}

// Unlike ChangeScene, this neither asks CanChangeTo nor touches the back target.
void TransitionController::ResetScene(uint32_t nextSceneId, Callback onFinished, uint32_t transitionType) {
    if (nextSceneId == SCENES::Title) Global::SetResetFlag(true);
    Start({nextSceneId, std::move(onFinished), {}, transitionType, true});
}

// Those that the tables do not know lead to the title.
bool TransitionController::CanChangeTo(uint32_t sceneId) const {
    // Refused are only ids within the range that have no scene; ids outside it pass.
    if (!SceneController::IsInRangeBySceneId(sceneId) || SceneController::HasScene(sceneId)) return true;
    ShowNotAvailable();
    return false;
}

void TransitionController::ShowNotAvailable(Owner owner, Callback onClosed) {
    constexpr int CannotBeOpened = 8201;
    Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonClose, MsgId::ServiceStopHeader, CannotBeOpened, std::move(owner),
                                                 {}, [onClosed = std::move(onClosed)](DialogButton) {
                                                     if (onClosed) onClosed();
                                                 });
}

void TransitionController::Start(Information information) {
    // Read at the time of the request, since currentSceneId may be another by the time Change uses
    // it.
    information.lastSceneId = Global::sceneController().currentSceneId;
    DecideDownload(information.lastSceneId, information.nextSceneId);
    if (downloadType != 0) {
        // Any pending download needs the Tips path, as Change calls Download only there. Both bits
        // together skip the tips screen; a Battle change loses FastTips again and so gets the
        // screen.
        information.type |= Tips | FastTips;
        if (information.type & Battle) information.type &= ~uint32_t(FastTips);
    }
    // An empty request takes no new number. It runs under that of the latest change, and so does
    // not overtake it.
    if (!information.IsEmpty()) {
        ++lastChange;
        isTransitioning = true;
    }
    const bool now = runner.Count() == 0;
    runner.Add(Run(std::move(information), lastChange), now);
}

// Kinds left over from an earlier request are kept until a download takes them.
void TransitionController::DecideDownload(uint32_t current, uint32_t next) {
    if (DataUtility::IsTutorial() && DataUtility::IsPrologueTutorial()) {
        downloadType = 0;
        return;
    }
    // Without the tables nothing can be added, but kinds already waiting are kept.
    if (!Accessor::IsValidateInstance()) return;
    downloadType |= GetDownloadType(next, DOWNLOADEXECUTETYPE::In) | GetDownloadType(current, DOWNLOADEXECUTETYPE::Out);
}

// A change that another one has overtaken ends here, wherever it stands.
Steps TransitionController::Run(Information information, int number) {
    // Has to be read before information is moved into Change.
    const bool leadsNowhere = information.IsEmpty();
    Steps change = Change(std::move(information), number);
    bool isRunning = true;
    // Tested before each step. If change 4 is waiting when a request raises lastChange to 5, 4 is
    // not advanced again, and the test after the loop leaves isTransitioning set for 5. A false
    // from Guarded ends the loop like a normal finish.
    while (number == lastChange) {
        if (!Guarded("A change of the screen", [&] { isRunning = change.Advance(); }) || !isRunning) break;
        co_yield nextFrame;
    }
    if (number == lastChange && !leadsNowhere) isTransitioning = false;
}

Steps TransitionController::Change(Information information, int number) {
    // What one screen does in its hook may lead elsewhere.
    auto tell = [this, number](const Ref<SceneBase>& screen, void (SceneBase::*hook)()) {
        // Run looks at the number only between steps, so it is compared here too: a hook that
        // starts another change silences the later hooks of this one within the same step.
        if (screen && number == lastChange) Guarded("A screen that comes or goes", [&] { (screen.Get()->*hook)(); });
    };
    while (!isInitialized) co_yield nextFrame;
    const Ref<SceneBase> leaving = GetMainScript();
    tell(leaving, &SceneBase::OutEventPre);
    // An empty request ends here, having done no more than call OutEventPre.
    if (information.IsEmpty()) co_return;

    // Added to the member, not kept locally, so that a fade in owed by an overtaken change is
    // still done by the next. On HomeNavi the test at the end stops before std::exchange, which
    // leaves the flag set for the following scene.
    fadesInAtEnd |= (information.type & FadeInAtEnd) != 0;
    // With Tips the loading block waits until after the fade out, and is then asked for only if no
    // tips screen is up.
    if (!(information.type & Tips)) SetActiveLoading(OwnKey, true);
    // Only a change whose type is exactly Fade counts. A pending download adds Tips in Start, so
    // such a change gets no shared ground.
    const bool isShort = information.type == Fade && !information.isReset;
    BasicUISceneScript::SetGround(
        isShort ? UIBackGroundManager::Instance().FindShared(Global::sceneController().currentSceneId, information.nextSceneId) : nullptr);
    if (information.type & FadeOutAtStart) {
        auto fade = RunFade(false);
        co_yield fade;
    }
    // Comes after the fade out, if there is one, and before the swap.
    ReleaseAtlases(information.nextSceneId, Accessor::SpriteAtlasReleaseSettings.InScene);
    ReleaseAtlases(information.lastSceneId, Accessor::SpriteAtlasReleaseSettings.OutScene);
    tell(leaving, &SceneBase::OutEventPost);

    if ((information.type & (Tips | FastTips)) == Tips) {
        auto show = ShowTips();
        co_yield show;
    }
    if (information.type & Tips) {
        if (!isShowTips) SetActiveLoading(OwnKey, true);  // the dark alone would look like the end
        auto download = Download();
        co_yield download;
    }
    auto swap = SwapScenes(information);
    co_yield swap;
    while (Global::sceneController().isChangeSceneRunning) co_yield nextFrame;
    // Takes down a tips screen, if one is up, before the entering screen gets its first hook.
    auto hide = HideTips();
    co_yield hide;

    // Looked up only after the swap, when currentSceneId names the new scene. Without a script the
    // hooks and the wait for readiness are skipped, but music and fade still run.
    const Ref<SceneBase> entering = GetMainScript();
    tell(entering, &SceneBase::InEventPre);
    while (entering && !entering->IsReadyToStart()) co_yield nextFrame;
    tell(entering, &SceneBase::InEventPreStart);
    auto music = ExternalSound::ChangeBGMAtTransition(Global::sceneController().currentSceneId);
    co_yield music;
    // The way home is dark by itself: the cover stays until the screen that it leads to.
    if (Global::sceneController().currentSceneId != SCENES::HomeNavi && std::exchange(fadesInAtEnd, false)) {
        auto fade = RunFade(true);
        co_yield fade;
    }
    tell(entering, &SceneBase::InEventPost);
}

// The flag is shared because the fade may call back after an overtaken change has destroyed this
// coroutine. FadeIn and FadeOut drop the callback before isInitialized, so waiting here relies on
// Change having waited for that first.
Steps TransitionController::RunFade(bool isIn) {
    auto isDone = std::make_shared<bool>(false);
    auto done = [isDone] { *isDone = true; };
    if (isIn) FadeIn(done);
    else FadeOut(done);
    while (!*isDone) co_yield nextFrame;
}

Steps TransitionController::SwapScenes(Information information) {
    SceneController& scenes = Global::sceneController();
    // Shared for the same reason as in RunFade: the scene controller may finish after this
    // coroutine is gone.
    auto isSwapped = std::make_shared<bool>(false);
    auto onFinished = [isSwapped, callback = information.onFinished] {
        *isSwapped = true;
        // Runs after the flag is set, so the wait does not depend on what the callback does.
        Guarded("The callback of a scene change", callback);
    };
    if (information.isReset) scenes.ResetScene(information.nextSceneId, onFinished);
    else scenes.ChangeScene(information.nextSceneId, onFinished, information.additiveSceneIds);
    while (!*isSwapped) co_yield nextFrame;
}

// Kinds that an overtaken change has not fetched yet come with the next one.
Steps TransitionController::Download() {
    if (downloadType == 0 || GlobalData::Instance().res_url.empty()) {  // without a service there is nothing to fetch
        downloadType = 0;
        co_return;
    }
    auto start = Global::resourceSystem().CoInitialize();
    co_yield start;
    // Taken only after the wait for the resource system. If a change with kinds 5 is overtaken
    // during that wait, 5 stays, and a next change that needs 2 fetches 7.
    const uint32_t type = std::exchange(downloadType, 0);
    DownloadManager& downloads = Global::downloadManager();
    if (AssetBundleManager::Instance().IsNeedDownloadAssetBundles(type)) {
        auto isFinished = std::make_shared<bool>(false);
        downloads.StartDownload([isFinished] { *isFinished = true; }, type);
        while (!*isFinished) co_yield nextFrame;
    }
    // Emptied whether or not anything had to be downloaded.
    downloads.SetDownloadFileFilter({});
}

Steps TransitionController::ShowTips() {
    // Removes a tips screen left by an overtaken change before another is loaded.
    auto hide = HideTips();
    co_yield hide;
    // Set before loading begins, so that HideTips or Cancel also unloads a scene whose loading was
    // cut short.
    isShowTips = true;
    auto isLoaded = std::make_shared<bool>(false);
    // The lambda holds a bare pointer into isLoaded, so the flag must stay owned until loading is
    // over.
    Global::sceneController().LoadSceneAdditive(SCENES::LoadingTips, isLoaded, [loaded = isLoaded.get()] { *loaded = true; });
    while (!*isLoaded) co_yield nextFrame;
    // Needed besides the same call in FadeIn, which leaves the loading block alone while HomeNavi
    // is the current scene.
    SetActiveLoading(OwnKey, false);
    auto show = RunFade(true);
    co_yield show;
}

// Also those of a change that was overtaken.
Steps TransitionController::HideTips() {
    if (!isShowTips) co_return;
    auto hide = RunFade(false);
    co_yield hide;
    // Cleared only after the fade out. A change overtaken during that fade leaves it true, and the
    // next one hides the tips.
    isShowTips = false;
    UnloadLoadingScenes();
}

// Raising the number stops the running change before its next step. Run then no longer clears
// isTransitioning, so it is done here. The tips are unloaded at once, without a fade, and
// downloadType is kept.
void TransitionController::Cancel() {
    ++lastChange;
    isTransitioning = fadesInAtEnd = false;
    ResetScreenBlocks();
    Global::sceneController().Cancel();
    if (std::exchange(isShowTips, false)) UnloadLoadingScenes();
}

// Leaves lastChange alone, so a change under way goes on, unlike with Cancel.
void TransitionController::Release() {
    isTransitioning = false;
    ResetScreenBlocks();
    downloadType = 0;
}

// Before the fade is set up this returns without calling onFinish.
void TransitionController::FadeOut(Callback onFinish) {
    if (!isInitialized) return;
    fadeController->BlackOut(std::move(onFinish), "FadeOut");
}

void TransitionController::FadeIn(Callback onFinish, bool isUnloadLoadingScene) {
    if (!isInitialized) return;
    if (Global::sceneController().currentSceneId != SCENES::HomeNavi) SetActiveLoading(OwnKey, false);
    // The ground and, if asked for, the loading scenes go only once the picture is fully back;
    // onFinish comes last and may be empty.
    fadeController->BlackIn(
        [this, isUnloadLoadingScene, onFinish = std::move(onFinish)] {
            fadeController->Deactive();
            BasicUISceneScript::SetGround(nullptr);
            if (isUnloadLoadingScene) UnloadLoadingScenes();
            if (onFinish) onFinish();
        },
        "FadeIn");
}

void TransitionController::UnloadLoadingScenes() {
    if (isInitialized) Global::sceneController().UnloadSceneArray({SCENES::Loading, SCENES::LoadingTips});
}

bool TransitionController::IsTransitionFadeInFinished() const { return fadeController->IsFadeInFinished(); }

// Screen blocks.

void TransitionController::RegisterScreenBlockController(ScreenBlockType type, ScreenBlockController* controller) {
    // Only the pointer is kept, so the controller must not be null and must outlive its use here.
    // Registering a type again replaces the earlier one.
    screenBlocks[int(type)] = controller;
}

// Null for a type that has not been registered; the setters below then do nothing.
ScreenBlockController* TransitionController::GetScreenBlock(ScreenBlockType type) const {
    auto* found = screenBlocks.Find(int(type));
    return found ? *found : nullptr;
}

void TransitionController::SetActiveConnecting(const std::string& key, bool active) {
    if (auto* block = GetScreenBlock(ScreenBlockType::Connecting)) block->SetActiveRequest(key, active);
}

void TransitionController::SetActiveLoading(const std::string& key, bool active) {
    if (auto* block = GetScreenBlock(ScreenBlockType::Loading)) block->SetActiveRequest(key, active);
}

void TransitionController::SetSystemActiveLoading(bool active) {
    if (auto* block = GetScreenBlock(ScreenBlockType::Loading)) block->SetSystemActiveRequest(SystemKey, active);
}

bool TransitionController::IsActiveScreenBlock(ScreenBlockType type) const {
    auto* block = GetScreenBlock(type);
    return block && block->IsActive();
}

void TransitionController::ResetScreenBlocks() {
    for (const auto& [type, block] : screenBlocks) block->Reset();
}

// Of the blocks that are asked for, the one with the highest order is seen; the first on a tie.
void TransitionController::LateUpdate() {
    ScreenBlockController* chosen = nullptr;
    // A block that is still active counts even when its request has ended. With orders 10, 20 and
    // 20 the first 20 is chosen.
    for (const auto& [type, block] : screenBlocks)
        if ((block->IsActive() || block->IsRequestActive()) && (!chosen || block->Order > chosen->Order)) chosen = block;
    for (const auto& [type, block] : screenBlocks)
        if (block != chosen) block->UpdateDeactive();
    // Comes after the loop above, so the other blocks are put away even while ScreenBlockVisible
    // is false.
    if (!chosen || !ScreenBlockVisible) return;
    // The tips screen stands in the loading block's place.
    const bool isBehindTips = isShowTips && chosen->IsRequestActive() && chosen == GetScreenBlock(ScreenBlockType::Loading);
    if (!isBehindTips) chosen->UpdateActive();
}

}  // namespace Orvane
