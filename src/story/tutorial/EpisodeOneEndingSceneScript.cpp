/*
 * Scrolls a long roll of names over the screen, with a button to skip it. Play loads the scene and
 * hands it the callback. From then on OnUpdate advances a single clock, which places the roll,
 * hides the button and ends the scene; skipping just sets this clock to its end.
 */
#include "story/tutorial/EpisodeOneEndingSceneScript.h"

#include "assets/sound/SoundManager.h"
#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/MsgId.h"
#include "core/Owned.h"
#include "core/SceneController.h"
#include "engine/World.h"
#include "scenes/EpisodeOneEnding.h"
#include "tables/Scenes.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::EpisodeOneEnding;

SCENE_SCRIPT(EpisodeOneEndingSceneScript);

namespace {

constexpr float Duration = 40;
// 40 * 0.95 = 38, so the button is gone for the last two seconds.
constexpr float SkipButtonEnableTimeRate = 0.95f;  // then it is over soon anyway

}  // namespace

void EpisodeOneEndingSceneScript::Play(Owner owner, std::function<void()> onFinished) {
    Global::sceneController().EnsureLoaded(SCENES::EpisodeOneEnding, owner, [owner, onFinished = std::move(onFinished)] {
        // An empty callback stays null, which tells OnEnd to unload the scene itself.
        auto finish = onFinished ? Owned(owner, onFinished) : nullptr;
        if (auto* screen = Global::sceneController().FindSceneBase<EpisodeOneEndingSceneScript>(SCENES::EpisodeOneEnding))
            screen->onFinished = finish;
        else if (finish) finish();
    });
}

void EpisodeOneEndingSceneScript::OnInitialize() {
    OnClick(Btn_uiStaffRoll_BtnSkip, [this] { AskToSkip(); });
    // Places the roll at its start before the first frame is shown.
    OnUpdate();
}

void EpisodeOneEndingSceneScript::OnUpdate() {
    SceneObject* roll = GetObject(PD_uiStaffRoll_Timeline);
    // With nothing to scroll the scene ends at once.
    if (!roll) return OnEnd();
    if (!isPaused) time += GetWorld().deltaTime;
    // From below the screen to above it.
    const float way = (roll->GetRect().height + roll->GetParent()->GetRect().height) / 2;
    roll->Place([&](Placement& place) { place.position.y = Lerp(-way, way, Clamp01(time / Duration)); });
    if (time >= Duration * SkipButtonEnableTimeRate) GetElement(Btn_uiStaffRoll_BtnSkip).SetActive(false);
    if (time >= Duration) OnEnd();
}

void EpisodeOneEndingSceneScript::AskToSkip() {
    isPaused = true;
    Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonDecidePrev, MsgId::UIClearPartOneEndingSkipDialogTitle,
                                                 MsgId::UIClearPartOneEndingSkipDialogContent, this, [this](DialogButton button) {
                                                     isPaused = false;
                                                     // The next OnUpdate finds the time reached and ends
                                                     // the scene.
                                                     if (button == DialogButton::Positive) time = Duration;
                                                 });
}

void EpisodeOneEndingSceneScript::OnEnd() {
    // OnUpdate may come here again in later frames; the flag lets the end happen once.
    if (std::exchange(isFinalized, true)) return;
    SoundManager::Instance().StopBGM();
    if (const auto finish = std::exchange(onFinished, nullptr)) finish();
    else Global::sceneController().UnloadScene(SceneId);
}

}  // namespace Orvane
