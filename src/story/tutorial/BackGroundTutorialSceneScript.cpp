/*
 * Opens the tutorial's sky up to a chosen step.
 */
#include "story/tutorial/BackGroundTutorialSceneScript.h"

#include "scenes/BackGroundTutorial.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

SCENE_SCRIPT(BackGroundTutorialSceneScript);

void BackGroundTutorialSceneScript::PlayAnim(AnimType animType) {
    // On_03 has the value 2, so "On_01", "On_02" and "On_03" are played.
    for (int step = 0; step <= int(animType); ++step)
        GetElement(UIElement::BackGroundTutorial::AnimGrp_uicomBgSet15_HomeBg).PlayAnimation("On_0" + std::to_string(step + 1));
}

}  // namespace Orvane
