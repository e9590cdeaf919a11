/*
 * Holds the title's timeline at its first frame until PlayTimeline runs it, then reports its end
 * to the caller.
 */
#include "screens/title/GameTitleSceneScript.h"

#include "scenes/GameTitle.h"
#include "ui/animation/UIAnimationController.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::GameTitle;

SCENE_SCRIPT(GameTitleSceneScript);

void GameTitleSceneScript::OnInitialize() { GetElement(PD_uiGameTitle_Timeline).GetAnimationController().Sample("Play", 0, true); }

void GameTitleSceneScript::PlayTimeline(std::function<void()> onFinished) {
    auto finish = [onFinished = std::move(onFinished)] {
        if (onFinished) onFinished();
    };
    // Marked as played before the animation starts, so a second call during it finishes at once.
    if (std::exchange(hasPlayed, true)) finish();
    else GetElement(PD_uiGameTitle_Timeline).PlayAnimation("Play", this, finish);
}

}  // namespace Orvane
