#include "story/tutorial/TutorialFinalTimeLineSceneScript.h"

#include "scenes/TutorialFinalTimeLine.h"
#include "ui/animation/UIAnimationController.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::TutorialFinalTimeLine;

SCENE_SCRIPT(TutorialFinalTimeLineSceneScript);

void TutorialFinalTimeLineSceneScript::OnInitialize() { GetElement(PD_ev00003_Timeline).GetAnimationController().Sample("Play", 0, true); }

void TutorialFinalTimeLineSceneScript::PlayTimeline(std::function<void()> onFinished) {
    GetElement(PD_ev00003_Timeline).PlayAnimation("Play", this, std::move(onFinished));
}

}  // namespace Orvane
