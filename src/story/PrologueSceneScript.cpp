/*
 * Plays the opening timeline once, and beside it a chain of subtitles in which the end of one
 * animation starts the next. Only the timeline's end calls back the caller; the subtitles have no
 * say in it. A screen mask is on from before the scene awakes until it unloads.
 */
#include "story/PrologueSceneScript.h"

#include "core/Owned.h"
#include "scenes/Prologue.h"
#include "ui/basic/ScreenMask.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::Prologue;

SCENE_SCRIPT(PrologueSceneScript);

void PrologueSceneScript::OnPreAwake() {
    UISceneBase::OnPreAwake();
    ScreenMask::ScreenMaskOn();
}

void PrologueSceneScript::OnUnloadEventPre() {
    UISceneBase::OnUnloadEventPre();
    ScreenMask::ScreenMaskOff();
}

void PrologueSceneScript::PlayTimeline(Owner owner, std::function<void()> onFinished) {
    onFinishedCallback = Owned(std::move(owner), std::move(onFinished));
    // A second call plays nothing but still reports the end, so its caller is not left waiting.
    if (std::exchange(hasPlayed, true)) return OnFinishedTimeline();
    GetElement(PD_ev00001_Timeline).PlayAnimation("Play", this, [this] { OnFinishedTimeline(); });
    GetElement(Canvas_ev00001_ScenariosubTitle01).SetActive(true);
    PlaySubtitle(0);
}

void PrologueSceneScript::PlaySubtitle(size_t number) {
    constexpr std::string_view groups[] = {"Start", "End", "Start2", "End2"};
    // Number 4, after "End2", ends the chain.
    if (number == std::size(groups)) return;
    GetElement(AnimGrp_ScenariosubTitle01_Sinariopartstop).PlayAnimation(groups[number], this, [this, number] {
        PlaySubtitle(number + 1);
    });
}

void PrologueSceneScript::OnFinishedTimeline() {
    // Emptied before it is called, so it runs once at most and may itself set a new one through
    // `PlayTimeline`.
    if (const auto finished = std::exchange(onFinishedCallback, {})) finished();
}

}  // namespace Orvane
