/*
 * Loads the scenes that lie over a battle, builds the battle in the first `Update` and drives it
 * each frame until the screen is left. The root holds the view model and the view model holds the
 * hud; the scene has only plain pointers to these two, so `viewModel` is cleared whenever the root
 * goes. An exception while building or updating leads to `Stop`, which drops the battle and opens
 * the way back to the title. A view model that wants to begin again gets a newly built battle in
 * the next frame.
 */
#include "battle_view/BattleSceneScript.h"

#include "battle/Model.h"
#include "battle_view/flow/ShownViewModel.h"
#include "battle_view/hud/Controller.h"
#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/MsgId.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/ErrorReport.h"
#include "data/MessageManager.h"
#include "engine/Log.h"
#include "engine/World.h"
#include "tables/Scenes.h"
#include "ui/basic/ScreenMask.h"
#include "ui/scenes/MultiSceneLoader.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

SCENE_SCRIPT(BattleSceneScript);

namespace {

constexpr uint32_t DownloadedMessages = 3, BattleMessages = 1003;

// Called before a battle and after it, so that a report made outside one does not carry the type
// and state of the last.
void ForgetBattleInReports() {
    ErrorReport::KeyValue::SetString(ErrorReportKey::BattleType, "NONE");
    ErrorReport::KeyValue::SetString(ErrorReportKey::BattleState, "NONE");
}

}  // namespace

BattleTexts::BattleTexts() {
    MessageManager::Instance().LoadOverwriteGroup(DownloadedMessages);
    MessageManager::Instance().LoadGroup(BattleMessages);
}

// Unloads in the reverse order of loading.
BattleTexts::~BattleTexts() {
    MessageManager::Instance().UnloadGroup(BattleMessages);
    MessageManager::Instance().UnloadGroup(DownloadedMessages);
}

// Defined here and not in the header, because deleting what the `unique_ptr` members hold needs
// the full types, which the header only declares.
BattleSceneScript::BattleSceneScript() = default;
BattleSceneScript::~BattleSceneScript() = default;

void BattleSceneScript::OnPreAwake() {
    ForgetBattleInReports();
    sceneLoader = std::make_unique<MultiSceneLoader>();
    sceneLoader->LoadSceneAdditive(SCENES::BattleUI);
    sceneLoader->LoadSceneAdditiveAutoUnload(SCENES::IconSet);
    sceneLoader->LoadSceneAdditiveAutoUnload(SCENES::SkillDetail);
    sceneLoader->LoadSceneAdditive(SCENES::Event);
}

// Entry waits until the additive scenes have been loaded.
bool BattleSceneScript::IsInEventStart() { return !sceneLoader->isLoading(); }

// The battle's first staging fades it in, and waits until here for it.
void BattleSceneScript::OnInEventPre() {
    SceneBase::OnInEventPre();
    hasArrived = true;
    Global::transitionController().SetActiveLoading("TransitionController", true);
}

void BattleSceneScript::UnloadBeforeLoadResultScene() { sceneLoader->UnloadAll(); }

// Behind the change it stands as it is.
void BattleSceneScript::OnOutEventPre() {
    SceneBase::OnOutEventPre();
    isLeft = true;
}

void BattleSceneScript::OnOutEventPost() {
    SceneBase::OnOutEventPost();
    ScreenMask::ScreenMaskOff();
    sceneLoader = nullptr;
}

// The plain pointer is cleared before the root that it depends on, and the texts go only after the
// battle that may use them.
void BattleSceneScript::OnFinalize() {
    SceneBase::OnFinalize();
    viewModel = nullptr;
    battleRoot = nullptr;
    sceneLoader = nullptr;
    texts.reset();
    ForgetBattleInReports();
}

// A battle that breaks stands still for ever: the player gets out of it, and finds it as it was at the last turn's end.
void BattleSceneScript::Update() {
    if (isLeft) return;
    try {
        // The flag is set before `BeginBattle` runs, so a beginning that throws is not tried again
        // in the next frame.
        if (!std::exchange(isBegun, true)) BeginBattle();
        // Tried in each frame until the UI scene is there and initialized. `battleRoot` is tested
        // first because `hud` keeps its old value after a battle has been dropped.
        if (battleRoot && !hud->IsLoaded() &&
            !viewModel->isSimulated())  // whoever catches up may have to leave the screen to another battle
            if (auto* screen = Global::sceneController().FindSceneBase<BattleUISceneScript>(SCENES::BattleUI);
                screen && screen->IsInitialized())
                hud->SetBattleUISceneScript(*screen);
        if (battleRoot) battleRoot->Update(GetWorld().deltaTime);
        // Looked at only after the root's `Update` has returned, so the battle is not destroyed
        // while its own code is running.
        if (viewModel && viewModel->beginsAgain) {
            viewModel = nullptr;
            battleRoot = nullptr;
            isBegun = false;
        }
    } catch (const std::exception& error) {
        Stop(error.what());
    }
}

void BattleSceneScript::BeginBattle() {
    // On a second beginning this first unloads the earlier battle's texts, then loads them again.
    texts.emplace();
    if (!Global::battleData()) return Stop("There is no battle to fight");
    battleRoot = std::make_unique<Battle::BattleRoot>();
    auto shown = std::make_unique<Battle::ShownViewModel>(*battleRoot, *GetSceneObject());
    viewModel = shown.get();
    battleRoot->viewModel = std::move(shown);
    auto controller = std::make_unique<Battle::UI::Controller>(*viewModel);
    hud = controller.get();
    viewModel->hud = std::move(controller);
    // The first wait ends when the hud has loaded, for which `Update` hands it the UI scene. The
    // second ends when the screen has arrived, or at once if no transition is running.
    viewModel->loadWaits.Add(Battle::LoadWait([this] { return hud->IsLoaded(); }, "UI.Controller"));
    viewModel->loadWaits.Add(Battle::LoadWait([this] { return hasArrived || !Global::transitionController().isTransitioning; }, "Arrival"));
    viewModel->Initialize();
}

// Leaves no root and `isBegun` still set, so `Update` has nothing more to drive. The fade-in is
// needed because the battle may break before its first staging, which would otherwise have
// uncovered the screen.
void BattleSceneScript::Stop(std::string_view reason) {
    LogError("The battle has stopped: " + std::string(reason));
    ErrorReport::Error(reason);
    viewModel = nullptr;
    battleRoot = nullptr;
    Global::transitionController().FadeIn();
    Global::dialogManger().OpenErrorDialogAtReturnToTitle(MessageManager::GetMessage(MsgId::CommonErrorHeader),
                                                          MessageManager::GetMessage(MsgId::BattleContinueError), {}, SCENES::Title);
}

}  // namespace Orvane
